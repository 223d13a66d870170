/*
 * Fills one layout for three activities from a fixed table of target pages, samples and refusals.
 * The tab's kind picks the entry in the constructor, and show_ refers to it from then on. go()
 * checks the conditions of that kind one after another, and only when all hold does leaveFor()
 * close the centre and open the target page.
 */
#include "core/DF/levels.h"
#include "core/notices.h"
#include "model/gates.h"
#include "model/levels.h"
#include "model/params/entrance.h"
#include "model/rewards.h"
#include "screens/activities/ActivityPage.h"
#include "screens/activities/ownActivities.h"
#include "widgets/icons.h"

#include <algorithm>

namespace {

using Kind = EOpenningActivityType;
using namespace ownActivities;

// Where each leads, and what one can win there.
struct Show {
    Kind kind;
    // tooEarly is empty for the arena, because go() says it only to those who come for a boss.
    const char *page, *tooEarly;
    std::vector<Reward> samples;
};

const Show& showOf(Kind kind) {
    // Static, because the page keeps a reference to one of these entries for its whole life.
    static const std::vector<Show> all{
        {nationArena, "ZhuJiu", "", {{RewardKind::item, "I383"_id}, {RewardKind::gold}}},
        {noonBoss,
         "WorldBossSaber",
         "还没到吾王开启时间",
         {{RewardKind::item, "I420"_id}, {RewardKind::equip, "F410"_id}, {RewardKind::equip, "E407"_id}}},
        {eveningBoss,
         "WorldBossGreen",
         "还没到绿魔开启时间",
         {{RewardKind::item, "I438"_id}, {RewardKind::equip, "E409"_id}, {RewardKind::gold}}}};
    for (const Show& show : all)
        if (show.kind == kind) return show;
    // An unlisted kind gets the arena's entry. The page then goes by show_.kind, not by the kind
    // it was given.
    return all.front();
}

} // namespace

// The centre's page of the national arena and of the two daily world bosses: what they are, and the way there.
class SpecialActivityLayout : public ActivityPage {
public:
    using Param = ActivityTab;

    explicit SpecialActivityLayout(const Param& tab = {nationArena})
        : ActivityPage("res/gui/daochu/WuWangHuoDong.json"), show_(showOf(tab.kind)) {
        for (const ActivityTBRow* row : tb::ActivityTBOfKind.all(show_.kind)) showInfo(*row);
        for (const Reward& sample : show_.samples)
            get<Panel>("pl_rewards")
                .add(sample.kind == RewardKind::gold ? getMiniIconForPath("res/icons/item/icon_jinqian.png", "金钱")
                                                     : getRewardNode({.kind = sample.kind, .id = sample.id, .num = 0}));
        get<Widget>("btn_go").onTap([this] { go(); });
    }

    // The scene covers its frame, whose shape is the screen's, without being drawn out.
    void onEnter() override {
        ActivityPage::onEnter();
        Widget& scene = get<Widget>("img_background");
        const Size frame = get<Widget>("pl_scene").size(), own = scene.size();
        // The larger ratio fills both sides and lets one overhang: a scene of 600x400 in a frame
        // of 600x800 grows by 2 to 1200x800. Entering again gives a ratio of 1 and changes
        // nothing.
        const double scale = std::max(frame.width / own.width, frame.height / own.height);
        scene.setSize({own.width * scale, own.height * scale});
    }

private:
    void go() {
        if (show_.kind == nationArena) {
            // The level is checked before the switch, so a player below it hears of the level even
            // on a day when the arena is shut.
            if (getPlayerLv() < DF::LEVEL_LIMIT_NATIONAREAN) return notice("HARDMSG_0113", DF::LEVEL_LIMIT_NATIONAREAN);
            if (!getModuleSwitch("ZJLYX")) return say("今天暂不开放煮酒论英雄");
            return leaveFor(PageEntrance{2});
        }
        // Here the hour goes first and the switch second; a boss's page is opened with an empty
        // parameter.
        if (!isBossHour(show_.kind)) return say(show_.tooEarly);
        if (!getModuleSwitch("WordBossEnter")) return notice("HARDMSG_0138");
        leaveFor({});
    }

    void leaveFor(const std::any& param) {
        closeCentre();
        pages::push(show_.page, param);
    }

    const Show& show_;
};

ACTIVITY_PAGE(SpecialActivityLayout, NoRequest, nationArena, noonBoss, eveningBoss)
