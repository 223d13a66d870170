/*
 * Opens the leader's page as a veteran and checks that a beauty's skill fills one slot at a time
 * and that the harem's level shows in the badge.
 */
#include "engine/ui/Scroll.h"
#include "server/roles.h"
#include "tables/Harem.h"
#include "tests/support/GameTest.h"

TEST_F(GameTest, ABeautyLendsTheLeaderOneSkillAlone) {
    enterAs(veteranRole("子龙"));
    // Cleared for the player and on the server alike, so that both start with four empty slots.
    player().m_uiSkillsCardIds = player(*account).m_uiSkillsCardIds = {};
    Concubine& first = player().m_kConcubines.at(0);
    const CharId card = tb::Harem[first.uiBeautyId].CardID;
    // Climbs to the highest row of the same card, so that her skill is sure to be open.
    for (const HaremRow& level : tb::Harem) // as fond of the player as she can be
        if (level.CardID == card && level.Level > tb::Harem[first.uiBeautyId].Level) first.uiBeautyId = level.ID;
    pages::show("leaderMsg", {}, 100);
    frames(1);
    const auto use = [this](const char* slot) { // the first beauty's skill
        tap("btn_change");
        frames(1);
        tap(slot);
        Widget& row = director.running()->get<ListView>("lvw_skills").row(0);
        const Vec2 point = row.get<Widget>("btn_tianjiajineng").worldBox().centre();
        director.touchBegan(point);
        director.touchEnded(point);
        frames(1);
    };
    use("btn_skill1");
    const CharId lender = player().m_uiSkillsCardIds.at(0);
    ASSERT_TRUE(lender);
    use("btn_skill3");
    tap("btn_queding");
    frames(1);
    // Choosing the same lender for the third slot has to clear the first, as she lends one skill
    // alone.
    EXPECT_EQ(player().m_uiSkillsCardIds, (std::vector<CharId>{{}, {}, lender, {}}));
}

TEST_F(GameTest, TheHaremRaisesTheLeadersBadge) {
    enterAs(veteranRole("子龙"));
    player().m_uiHaremLv = 36; // makes the leader blue +6
    pages::show("leaderMsg", {}, 100);
    frames(1);
    const Widget& page = director.running()->get<Widget>("leaderMsg");
    EXPECT_EQ(page.get<Image>("img_zhiyehuizhang").picture(), "res/card/zhiye/silver/wang.png");
}
