/*
 * Fills lists of ranks: a board that asks for more when pulled at its bottom, the crest or number
 * of a row, and the rows of reward bands. The count of rows is the board's only record of how far
 * it has been read. Rows therefore have to come without gaps, or the next question begins at a
 * wrong rank.
 */
#include "widgets/RankBoard.h"

#include "engine/ui/Layout.h"
#include "widgets/RewardStrip.h"

#include <utility>

RankBoard::RankBoard(ListView& list, int most, std::function<void(int)> ask) : list_(list), ask_(std::move(ask)) {
    // The listener keeps this object's address, so the board must stay where it was built. With
    // most = 50, a pull at 20 rows asks from rank 21, and at 50 rows nothing is asked.
    list_.onScroll([this, most](ScrollEvent event) {
        if (event == ScrollEvent::bouncedBottom && list_.count() < most) this->ask();
    });
}

Widget& RankBoard::add(int rank, const std::string& name, const std::string& score) {
    Widget& row = list_.append(buildLayout("res/gui/daochu/paihangbang_danwei01_0.json"));
    showRank(row, rank);
    row.says("lbl_name", name);
    row.says("lbl_score", score);
    return row;
}

void showRank(Widget& row, int rank) {
    constexpr int crests = 3;
    // Any rank outside 1 to 3, even 0, shows as a number.
    const bool hasCrest = rank >= 1 && rank <= crests;
    row.get<Widget>("img_crest").setVisible(hasCrest);
    if (hasCrest) row.get<Image>("img_crest").setPicture("res/icons/word/pc_paiming_0" + std::to_string(rank) + ".png");
    row.says("lbl_order", hasCrest ? "" : std::to_string(rank));
}

void showRankRewards(ListView& list, const std::vector<RankReward>& bands) {
    list.clear();
    for (const RankReward& band : bands) {
        Widget& row = list.append(buildLayout("res/gui/daochu/paihang_di.json"));
        const std::string last = band.RankFrom == band.RankTo ? "" : "~" + std::to_string(band.RankTo);
        // The row is already in the list, so the numbering starts at 1: a second band from 2 to 3
        // reads "2.第2~3名赠送".
        row.says("lbl_band", "   %d.第%d%s名赠送", list.count(), band.RankFrom, last);
        row.get<Panel>("pl_rewards")
            .add(make<RewardStrip>(rewardsOf(band), RewardStrip::Look{.icon = 56, .times = "*"}));
    }
}
