/*
 * Tests what spirits are fed and how they are prayed for. The feeding tests set up the player's
 * belongings, open the growth page through openGrowth and work on the rows of lvw_food; the prayer
 * test goes from the same page to the prayers. Checks compare the player's record with what the
 * page offered or priced before the tap.
 */
#include "engine/ui/Scroll.h"
#include "model/inventory.h"
#include "model/messages/shops.h"
#include "model/spirits.h"
#include "tests/support/VeteranTest.h"

namespace {

class SpiritsTest : public VeteranTest {
protected:
    void openGrowth() { // of the weakest spirit in the team, the third that is offered
        pages::push("xianlingUpgrade");
        frames(3);
        // A copy, so it can still be compared after feeding or erasing has changed the vector.
        spirit = player().m_kMechines[0];
        ASSERT_EQ(spirit.m_uiMeachineLv, 1);
        tap("btn_growth");
        frames(0.5);
        tap(director.running()->get<ListView>("lvw_chosen").row(2));
        frames(0.5);
    }
    ListView& food() const { return director.running()->get<ListView>("lvw_food"); }
    MeachineInfo spirit;
};

} // namespace

TEST_F(SpiritsTest, WhatASpiritIsFedIsGoneAndItsPlaceInTheTeamStays) {
    player().m_kEquips = {{700, "E201"_id, 0}, {701, "E201"_id, 3}}; // the second has been strengthened
    account->role->player->m_kEquips = player().m_kEquips;
    openGrowth();
    const std::vector<SpiritFood> offered = foodFor(spirit.m_iSlotId);
    // Of the two pieces put into the bag just one is offered as food; the strengthened one, level
    // 3, stays out.
    ASSERT_EQ(std::ranges::count(offered, SpiritFood::equipment, &SpiritFood::kind), 1);
    const std::size_t spirits = player().m_kMechines.size();
    tap("btn_feed");
    EXPECT_FALSE(heard("XianLingShengJi")) << "nothing is picked";
    // A tap on a picked row drops it again: 0, 1, 2 and then 1 leave rows 0 and 2. The experience
    // gained must therefore be that of offered[0] and offered[2], which are one spirit and piece
    // 700.
    for (const int piece : {0, 1, 2, 1}) tap(food().row(piece)); // the second one goes back
    tap("btn_feed");
    frames(1);
    const MeachineInfo& grown = player().m_kMechines[0];
    EXPECT_EQ(grown.m_uiMeachineExp, offered[0].exp + offered[2].exp);
    EXPECT_EQ(player().m_kMechines.size(), spirits - 1);
    EXPECT_FALSE(getEquipInfo(700));
    EXPECT_EQ(player().m_kCamp[0].m_akMeachines[0].m_uiMeachineLv, grown.m_uiMeachineLv);
    EXPECT_EQ(foodFor(spirit.m_iSlotId).size(), offered.size() - 2);
}

TEST_F(SpiritsTest, WhatWasSoldMeanwhileIsNoFoodAnyMore) {
    openGrowth();
    ASSERT_GT(food().count(), 0);
    pages::push("bagLayout");
    frames(0.5);
    // Spares the growing spirit itself, so the page has a subject to return to but nothing left to
    // feed it.
    std::erase_if(player().m_kMechines, [this](const MeachineInfo& one) { return one.m_iSlotId != spirit.m_iSlotId; });
    player().m_kEquips.clear();
    tap("btn_back");
    frames(0.5);
    EXPECT_EQ(food().count(), 0);
}

TEST_F(SpiritsTest, TenPrayersCostDiamondsAndNeedRoom) {
    pages::push("xianlingUpgrade");
    frames(1);
    tap("btn_pray");
    frames(2);
    const std::int64_t diamonds = player().m_uiMoney;
    const std::size_t spirits = player().m_kMechines.size();
    const std::string price = director.running()->get<Text>("lbl_price10").text();
    tap("btn_pray10");
    frames(4);
    EXPECT_EQ(player().m_kMechines.size(), spirits + 10);
    EXPECT_EQ(std::to_string(diamonds - player().m_uiMoney), price);
    EXPECT_EQ(director.running()->get<Text>("lbl_purple").text(), "再祈福10次\n必得紫色仙灵")
        << "each tenth brings one";
    // Fills the bag to its limit, so the next prayer is refused and the total stays at the ten
    // made before.
    player().m_kMechines.resize(spiritRoom);
    tap("btn_pray1");
    frames(0.2);
    EXPECT_TRUE(says("仙灵背包满啦~"));
    EXPECT_EQ(QiFuActivityEnterData->uiTotalCount, 10);
}
