/*
 * Checks the figures behind a card's power: its growth by level, the formula that makes one number
 * of five attributes, and what bonds, beauties, equipment, bosses and spirits add. The tests put
 * small rows of their own in place of the game's tables, so that the expected sums can be worked
 * out by hand. The parts are tested one by one first, then together in a camp.
 */
#include "model/power.h"
#include "tables/BossCompose.h"
#include "tables/Harem.h"
#include "tables/LuckySkill.h"
#include "tables/redcardlevel.h"
#include "tables/redcardup.h"
#include "tables/xianling.h"
#include "tests/model/Player.h"

using enum Attribute;

namespace {

constexpr CharId hero = "T001"_id, friendOfHero = "T002"_id, thirdFriend = "T003"_id, gold = "T008"_id, red = "T009"_id;

// A card with round numbers for the power formula. Its level factors are 1 and it is given no
// growth, so at camp level 1 and card level 0 its attributes are the base values.
CardRow fighter(CharId id, ECardNation nation = ECardNation::ShuGuo) {
    return {.ID = id,
            .Quality = EQuality::GoldQuality,
            .CardNation = nation,
            .Attack = 320,
            .HP = 500,
            .Speed = 100,
            .Crit = 0.5,
            .Dodge = 0.5,
            .LvCoAttack = 1,
            .LvCoHP = 1,
            .LvCoSpeed = 1,
            .LvCoCrit = 1,
            .LvCoDodge = 1};
}

// Adds growth in WuFang, the attribute that the growth test reads: base 100, 10 for each camp
// level, a factor of 2, and 0.1 for each step of the card's level.
CardRow growing(CharId id, EQuality quality) {
    CardRow row = fighter(id);
    row.Quality = quality;
    row.WuFang = 100;
    row.AccWuFang = 10;
    row.AccCoWuFang = 0.1;
    row.LvCoWuFang = 2;
    row.StCoWuFang = 0.1;
    return row;
}

} // namespace

class PowerTest : public PlayerTest {
protected:
    // Three cards for the bond, one of them from another nation, then the leader without a nation,
    // and two growing cards that differ in quality.
    const OwnRows<CardRow> cards{tb::Card,
                                 {fighter(hero), fighter(friendOfHero), fighter(thirdFriend, ECardNation::WeiGuo),
                                  fighter(leader, ECardNation::None), growing(gold, EQuality::GoldQuality),
                                  growing(red, EQuality::RedQuality)}};
    const OwnRows<LuckySkillRow> bonds{tb::LuckySkill,
                                       {{.ID = "L901"_id,
                                         .Activated = 1,
                                         .HeroCount = 3,
                                         .ID1 = {hero},
                                         .ID2 = {friendOfHero},
                                         .ID3 = {thirdFriend},
                                         .AttackRate = 0.3}}};
};

// (100 + 10 * (1 + 0.1 * (L - 2)) * (L - 1)) * 2 * (1 + 0.1 * step)
TEST_F(PowerTest, AttributesGrowWithTheCampAndTheCard) {
    const std::tuple<int, int, double> cases[] = {
        {1, 0, 200},   // 100 * 2
        {1, 6, 340},   // 100 * 2 * 1.7: level 6 counts 7
        {5, 6, 516.8}, // (100 + 10 * 1.3 * 4) * 2 * 1.7
        {0, 0, 184},   // (100 - 10 * 0.8) * 2
    };
    for (const auto& [campLv, cardLv, value] : cases)
        EXPECT_NEAR(getPersonAddition(gold, campLv, cardLv, WuFang), value, 1e-9) << campLv << " " << cardLv;

    // A red card takes its step from a table instead. GrowType 2 picks the second of the three
    // numbers, 20, and 0.1 * 20 gives the 2 in the sum below.
    const OwnRows ups(tb::redcardup, {redcardupRow{.ID = red, .GrowType = 2}});
    const OwnRows levels(tb::redcardlevel, {redcardlevelRow{.ID = "A001"_id, .CardLv = 6, .GrowType = {{8, 20, 0}}}});
    EXPECT_NEAR(getPersonAddition(red, 1, 6, WuFang), 600, 1e-9); // 100 * 2 * (1 + 2)
    EXPECT_NEAR(getPersonAddition(red, 1, 5, WuFang), 300, 1e-9) << "without a row the level itself counts";
}

// X = 500 / (1 - 0.5) * (100 * 320 * (0.5 * 1.5 + 0.5) / 1000) = 1000 * 40; its root over 4 is 50; 50 ^ 1.2 * 3.5 =
// 382.7
TEST_F(PowerTest, PowerIsMadeOfFiveAttributes) {
    EXPECT_EQ(getShenBing({.cardId = hero}), 382);
    // This is the figure before the last part of the formula, the power of 1.2 and the factor 3.5.
    // The full one, 382.7, is cut to 382.
    EXPECT_EQ(getCardShenBing(hero, 0), 50);
    CardRow ghost = fighter(hero);
    // Taken as it stands, the formula would divide by 1 - 1.2 = -0.2 and then draw the root of a
    // negative number.
    ghost.Dodge = 1.2;
    const OwnRows own(tb::Card, {ghost});
    EXPECT_GT(getShenBing({.cardId = hero}), 0) << "whoever dodges everything still has a figure";
}

TEST_F(PowerTest, ABondGivesAsMuchAsStandTogether) {
    stand(2, hero);
    // A member alone gets nothing, not a third of the rate.
    EXPECT_EQ(getLuckAddition(2, Attack), 0);
    sit(1, friendOfHero);
    // The rate is shared by head: 0.3 * 2 / 3. A card on a seat counts as well as one that stands
    // in a camp.
    EXPECT_NEAR(getLuckAddition(2, Attack), 0.2, 1e-9); // two of three
    stand(3, thirdFriend);
    EXPECT_NEAR(getLuckAddition(3, Attack), 0.3, 1e-9);
    stand(4, hero); // a fourth member adds no more, but a second copy counts twice
    EXPECT_NEAR(getLuckAddition(3, Attack), 0.3, 1e-9);
    // The hero is there twice, so the full rate of 0.3 comes twice for him, while the third friend
    // above stays at 0.3.
    EXPECT_NEAR(getLuckAddition(2, Attack), 0.6, 1e-9);
    EXPECT_EQ(getLuckAddition(2, HP), 0);
    EXPECT_EQ(getLuckAddition(5, Attack), 0);
}

TEST_F(PowerTest, BeautiesHelpTheLeaderAndTheFirstOfThemHerNation) {
    const OwnRows own(
        tb::Harem,
        {HaremRow{.ID = "A001"_id, .CardID = "H081"_id, .Level = 1, .Attack = 5},
         {.ID = "A002"_id, .CardID = "H081"_id, .Level = 2, .Attack = 7},
         {.ID = "A003"_id, .CardID = "H081"_id, .Level = 3, .Attack = 9},
         {.ID = "B001"_id, .CardID = "H106"_id, .Level = 1, .Attack = 40, .CardNation = ECardNation::ShuGuo},
         {.ID = "C001"_id, .CardID = "H107"_id, .Level = 1, .Attack = 80, .CardNation = ECardNation::ShuGuo}});
    // The last id has no row in tb::Harem and must add nothing.
    for (const CharId girl : {"A002"_id, "B001"_id, "C001"_id, "????"_id})
        role().m_kConcubines.push_back({.uiBeautyId = girl});
    // A beauty brings the rows of her card up to her own level: A002 is level 2 and gives 5 + 7,
    // without the 9 of level 3. The leader gets this from each beauty, whatever nation her row
    // names.
    EXPECT_EQ(getHaremAddition(1, Attack, ECardNation::None), 5 + 7 + 40 + 80);
    // Both B001 and C001 belong to this nation, but the 80 of the second doesn't count for other
    // cards.
    EXPECT_EQ(getHaremAddition(2, Attack, ECardNation::ShuGuo), 40);
    EXPECT_EQ(getHaremAddition(2, Attack, ECardNation::WeiGuo), 0);
    EXPECT_EQ(getHaremAddition(2, Attack, ECardNation::None), 0);
}

TEST_F(PowerTest, BossesHelpWhomTheyAdmit) {
    // Attacks of 1, 10, 100 and 1000 let each sum tell which bosses took part. A001 has 8, 4 and 2
    // in its conditions and reaches every card tried here; each of the others narrows one
    // condition.
    const OwnRows own(tb::BossCompose,
                      {BossComposeRow{.ID = "A001"_id, .Attack = 1, .CardNation = 8, .Occupation = 4, .Sex = 2},
                       {.ID = "A002"_id, .Attack = 10, .CardNation = 1, .Occupation = 4, .Sex = 2},
                       {.ID = "A003"_id, .Attack = 100, .CardNation = 8, .Occupation = 2, .Sex = 2},
                       {.ID = "A004"_id, .Attack = 1000, .CardNation = 8, .Occupation = 4, .Sex = 0}});
    roleDate->uiBossId = {"A001"_id, "A002"_id, "A003"_id, "A004"_id, "????"_id};
    EXPECT_EQ(getBossSuiPianAddition(hero, Attack), 1);
    EXPECT_EQ(getBossSuiPianAddition(thirdFriend, Attack), 11); // of Wei
    CardRow woman = fighter(hero);
    // A boss's Sex of 0 admits a card whose CardSex is 1, so the two columns can't be compared
    // directly.
    woman.CardSex = 1;
    woman.Occupation = EOccupation::Min;
    const OwnRows women(tb::Card, {woman});
    // 1 + 100 + 1000: she meets the narrowed occupation and sex, but A002 wants another nation.
    EXPECT_EQ(getBossSuiPianAddition(hero, Attack), 1101);
}

// Harem 40 + own 320 * (1 + 0.2) + equipment (218 + 3 * 22) + boss 10 + spirit 200
TEST_F(PowerTest, ACampAddsAllItHasToItsCard) {
    const OwnRows beauties(
        tb::Harem,
        {HaremRow{.ID = "B001"_id, .CardID = "H106"_id, .Level = 1, .Attack = 40, .CardNation = ECardNation::ShuGuo}});
    const OwnRows equips(tb::Equip, {EquipRow{.ID = "E201"_id, .Attack = 218, .StrAttack = 22}});
    const OwnRows bosses(tb::BossCompose,
                         {BossComposeRow{.ID = "A001"_id, .Attack = 10, .CardNation = 8, .Occupation = 4, .Sex = 2}});
    const OwnRows spirits(tb::xianling,
                          {xianlingRow{.ID = "A001"_id, .MeachineID = "A001"_id, .MeachineLv = 1, .Attack = 100},
                           {.ID = "A002"_id, .MeachineID = "A001"_id, .MeachineLv = 2, .Attack = 200, .Speed = -1}});
    stand(2, hero);
    sit(1, friendOfHero);
    role().m_kConcubines = {{.uiBeautyId = "B001"_id}};
    role().m_kEquips = {{.m_iSlotId = 7, .m_uiEquipId = "E201"_id, .m_uiEquipLv = 3}};
    roleDate->uiBossId = {"A001"_id};
    // Camp 2 is entry 1 of the list. Slot 7 holds the equipment; slot 8 is named here but nothing
    // lies in it, so it adds nothing.
    role().m_kCamp[1].m_akEquips = {{emptySlot}, {7}, {8}};
    // One of the three counts: the first has no slot, and the last names a level 9 that has no
    // row. That leaves the 200 of level 2.
    role().m_kCamp[1].m_akMeachines = {{emptySlot, "A001"_id, 1}, {3, "A001"_id, 2}, {4, "A001"_id, 9}};

    EXPECT_NEAR(getProWithIndex(2, Attack), 40 + 384 + 284 + 10 + 200, 1e-9);
    EXPECT_EQ(getXianLingAddition(2, Speed), 0) << "no spirit takes anything away";
    // Passing the index is what brings in the camp's additions; without it the same card has its
    // bare 382.
    EXPECT_EQ(getShenBingCamp(2), getShenBing({.cardId = hero, .campLv = 1, .cardLv = 0, .index = 2}));
    EXPECT_EQ(getShenBing({.cardId = hero}), 382) << "in a list the card counts alone";
    EXPECT_EQ(getProWithIndex(3, Attack), 0);
    EXPECT_EQ(getShenBingCamp(3), 0);
    // The leader has neither the bond nor the equipment of camp 2, but beauties and bosses reach
    // him too.
    EXPECT_NEAR(getProWithIndex(1, Attack), 40 + 320 + 10, 1e-9);
}
