/*
 * Fills a scrolling list with one row for each place of a contest: the place's text and, in a list
 * inside the row, an icon for each reward read from its attachment.
 */
#include "widgets/PlaceRewards.h"

#include "engine/ui/Layout.h"
#include "model/rewards.h"
#include "widgets/icons.h"

PlaceRewards::PlaceRewards() : Screen("res/gui/daochu/mingcijiangli.json") {
    for (const char* way : {"btn_close", "btn_back"}) button(way, [this] { close(); });
}

void PlaceRewards::show(const std::vector<PlaceReward>& places) {
    ListView& list = get<ListView>("lvw_rewards");
    // A further call replaces the rows of the one before.
    list.clear();
    for (const PlaceReward& place : places) {
        Widget& row = list.append(buildLayout("res/gui/daochu/mingcijiangli_danwei.json"));
        row.says("lbl_place", place.acMailContent);
        for (const Reward& reward : rewardsOf(place.kAttachMent))
            row.get<ListView>("lvw_icons").append(getRewardNode(reward));
    }
    list.jumpToPercent(0);
}
