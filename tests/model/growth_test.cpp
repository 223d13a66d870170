/*
 * Checks how cards grow: what a level weighs, which cards can be used up for the next step and in
 * which order, and what red cards take in items instead. The fixture supplies small tables for the
 * red cards. Cards are then owned, placed or locked in the player's state, and the model is asked
 * by slot. The card's quality and the level it would reach decide which rule applies.
 */
#include "model/growth.h"
#include "tables/GroupUp.h"
#include "tables/Upgrade.h"
#include "tables/redcardlevel.h"
#include "tables/redcardup.h"
#include "tests/model/Player.h"

namespace {

constexpr CharId guanYu = "H002"_id, redGuanYu = "H402"_id; // gold and red
constexpr CharId zhangFei = "H003"_id;                      // gold too
constexpr CharId zhaoYun = "H001"_id;                       // purple

} // namespace

class GrowthTest : public PlayerTest {
protected:
    static std::vector<int> materials(int slot) {
        std::vector<int> slots;
        for (const CardInfo& card : getEvolveMaterial(slot)) slots.push_back(card.m_iSlotId);
        return slots;
    }
    // Writes costs as text such as "R003 x2", which keeps their order and makes a failed
    // comparison readable. Gold is told by its type, not by an id.
    static std::vector<std::string> price(const std::vector<Cost>& costs) {
        std::vector<std::string> lines;
        for (const Cost& cost : costs) {
            const bool gold = cost.tType == DF::MAILATTACHTYPE::SAT_GOLD_GIFT;
            lines.push_back((gold ? "gold" : cost.id.text()) + " x" + std::to_string(cost.num));
        }
        return lines;
    }

    // FanBeiType names the column of counts that redLevel fills, and the counts pair with NeedID
    // by position: 2 and 3 mean two R003 and three R004.
    const OwnRows<redcardupRow> ups{
        tb::redcardup,
        {{.ID = redGuanYu, .NeedID = {"R003"_id, "R004"_id}, .FanBeiType = 2, .GrowType = 1, .NeedGold = 500}}};
    static redcardlevelRow redLevel(CharId id, int cardLv, std::vector<int> counts) {
        redcardlevelRow row{.ID = id, .CardLv = cardLv, .GrowType = {{cardLv + 2}}};
        row.FanBeiType[2] = counts;
        return row;
    }
    const OwnRows<redcardlevelRow> levels{
        tb::redcardlevel,
        {redLevel("A001"_id, 0, {2, 3}), redLevel("A002"_id, 1, {4, 5}), redLevel("A003"_id, 200, {6, 7})}};
};

TEST_F(GrowthTest, StepsCountMoreTheHigherTheyAre) {
    // The index is the level. The weight rises by 1 up to level 5, by 2 up to level 10 and by 3 to
    // 18 at level 11; level 12 is out of range and weighs 0.
    const double steps[] = {0, 1, 2, 3, 4, 5, 7, 9, 11, 13, 15, 18, 0};
    for (int cardLv = 0; cardLv <= 12; ++cardLv) EXPECT_EQ(getMapLevel(cardLv), steps[cardLv]) << cardLv;
    EXPECT_EQ(getMapLevel(-1), 0);
    // Level 1 has a row whose growth is 1 + 2 = 3. Level 7 has none and counts as itself, as does
    // a card without red rows.
    EXPECT_EQ(getHongMapLevel(redGuanYu, 1), 3);
    EXPECT_EQ(getHongMapLevel(redGuanYu, 7), 7);
    EXPECT_EQ(getHongMapLevel("H503"_id, 1), 1);
}

TEST_F(GrowthTest, TheNextLevelDecidesWhatServesAsMaterial) {
    // The levels lie on both sides of the limits 5 and 6, so a bound that is off by one changes a
    // list below.
    const int young = own(guanYu, 4), middle = own(guanYu, 5), high = own(guanYu, 10);
    const int copyAt6 = own(guanYu, 6), other = own(zhangFei, 5), otherAt6 = own(zhangFei, 6);
    own(zhaoYun, 0); // of another quality
    EXPECT_EQ(materials(young), (std::vector{middle, other})) << "to 5: the same quality up to 5";
    EXPECT_EQ(materials(middle), (std::vector{young, copyAt6, high})) << "to 6: copies alone";
    EXPECT_EQ(materials(high), std::vector{copyAt6}) << "to 11: copies from 6 to 10";
    EXPECT_EQ(materials(otherAt6), std::vector{other});
    // The leader's slot offers no material.
    EXPECT_EQ(materials(0), std::vector<int>());
    EXPECT_EQ(evolveCard(high), 11);
    // 11 is the highest level here, so evolving again leaves it there.
    EXPECT_EQ(evolveCard(own(guanYu, 11)), 11);
}

TEST_F(GrowthTest, TheLeastMissedComeFirst) {
    constexpr CharId famous = "T001"_id, unknown = "T002"_id, twin = "T003"_id;
    const OwnRows cards(tb::Card, {CardRow{.ID = famous, .Quality = EQuality::GoldQuality, .Leader = 9},
                                   {.ID = unknown, .Quality = EQuality::GoldQuality, .Leader = 5},
                                   {.ID = twin, .Quality = EQuality::GoldQuality, .Leader = 9}});
    // Cards in the bag come before those that stand somewhere. Among them the lower level goes
    // first, then the lower Leader, then the lower id: first precedes second although it was added
    // later.
    const int grown = own(famous), camp = stand(2, unknown), substitute = sit(1, famous);
    const int higher = own(unknown, 1), second = own(twin), first = own(famous), least = own(unknown);
    // Both would rank beside least if their locks didn't keep them out of the list.
    for (const int lock : {1, 4}) { // kept by the player, lent to the harem
        const int slot = own(unknown);
        getBagInfo(slot)->m_uiCardLock = lock;
    }
    EXPECT_EQ(materials(grown), (std::vector{least, first, second, higher, camp, substitute}));
}

TEST_F(GrowthTest, RedCardsGrowByThings) {
    EXPECT_EQ(isHaveHongKaUp(guanYu), redGuanYu);
    EXPECT_EQ(isHaveHongKaUp(zhaoYun), CharId()) << "grows, but not into a red card";
    const int ready = own(guanYu, 11), red = own(redGuanYu, 0), last = own(redGuanYu, 200);
    // A row's CardLv is the level to be reached. The gold card at 11 turns red at level 0 and pays
    // 2 and 3; the red one at 0 pays the 4 and 5 of level 1.
    EXPECT_EQ(price(getRedStep(ready)), (std::vector<std::string>{"R003 x2", "R004 x3", "gold x500"}));
    EXPECT_EQ(price(getRedStep(red)), (std::vector<std::string>{"R003 x4", "R004 x5", "gold x500"}));
    getBagInfo(red)->m_uiCardLv = 199;
    EXPECT_EQ(price(getRedStep(red)).front(), "R003 x6");
    // No row lies beyond level 200, so there is no further step and no cost.
    EXPECT_TRUE(getRedStep(last).empty());
    // Once the next step leads to a red card, items take the place of cards as material.
    EXPECT_TRUE(getEvolveMaterial(ready).empty());

    role().m_kItems = {{"R003"_id, 2}, {"R004"_id, 2}};
    EXPECT_FALSE(isCanEvolveUp(ready));
    role().m_kItems[1].m_uiNum = 3;
    EXPECT_TRUE(isCanEvolveUp(ready)) << "gold is the screen's to ask for";
    EXPECT_FALSE(isCanEvolveUp(last));
}

TEST_F(GrowthTest, OtherwiseACardGrowsWhenThereIsMaterial) {
    const int card = own(guanYu);
    // A card doesn't count as its own material.
    EXPECT_FALSE(isCanEvolveUp(card));
    own(zhangFei);
    EXPECT_TRUE(isCanEvolveUp(card));
    // The price depends on quality as well as level: both rows are for level 1, and the gold card
    // must get 90000. A level without a row and a slot without a card cost 0.
    const OwnRows prices(tb::Upgrade, {UpgradeRow{"A001"_id, EQuality::BlueQuality, 1, 5000},
                                       {"A002"_id, EQuality::GoldQuality, 1, 90000}});
    EXPECT_EQ(getUpgradeGold(card, 1), 90000);
    EXPECT_EQ(getUpgradeGold(card, 2), 0);
    EXPECT_EQ(getUpgradeGold(500, 1), 0);
    EXPECT_EQ(isCanFaYu("H081"_id), "H181"_id);
    EXPECT_EQ(isCanFaYu(guanYu), CharId());
}
