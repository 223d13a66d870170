/*
 * Checks what favour in the harem does: it raises the leader's level and quality, decides how many
 * skills may be used and brings gifts, and beauties count by their state. Most tests put rows of
 * their own into the harem tables, set the player's state and read the results back. The first one
 * uses the grades as they are.
 */
#include "core/DF/rewards.h"
#include "model/harem.h"
#include "tables/Harem.h"
#include "tests/model/Player.h"

using enum EQuality;

class HaremTest : public PlayerTest {
protected:
    // Makes a row of one and the same beauty; with just an id and a number it unlocks nothing.
    static HaremRow level(CharId id, int number, DF::UNLOCKTPYE unlocks = DF::UNLOCKTPYE::U_NONE, CharId what = {},
                          int count = 0) {
        return {.ID = id,
                .CardID = "H081"_id,
                .Level = number,
                .UnlockTpye = int(unlocks),
                .RelativeID = what,
                .RelativeCount = count};
    }
};

TEST_F(HaremTest, FavourRaisesTheLeader) {
    // A grade holds until the next one begins: 4 and 9 give the same, 10 starts another. Beyond
    // the last, at 10001, the result falls back to level 0 and green.
    const std::tuple<int, int, EQuality> cases[] = {
        {0, 0, GreenQuality}, {2, 1, GreenQuality},     {4, 0, BlueQuality},     {9, 0, BlueQuality},
        {10, 1, BlueQuality}, {10000, 11, GoldQuality}, {10001, 0, GreenQuality}};
    for (const auto& [haremLv, roleLv, quality] : cases) {
        const HaremLevelRow grade = getLeaderLvWithHaremLv(haremLv);
        EXPECT_EQ(std::pair(grade.RoleLv, grade.Quality), std::pair(roleLv, quality)) << haremLv;
    }
}

TEST_F(HaremTest, ANobleLeaderUsesMoreSkills) {
    role().m_uiSkillsCardIds = {{}, "H002"_id, {}, {}};
    const auto own = getCardForID(leader).Skills, lent = getCardForID("H002"_id).Skills;
    // Quality counts before the last number: green allows 1 skill despite its 3, purple 4 despite
    // its 1. In the blue rows 2, 4 and 5 allow 2, 3 and 4 skills.
    const OwnRows grades(tb::HaremLevel, {HaremLevelRow{0, GreenQuality, 3},
                                          {1, BlueQuality, 0},
                                          {2, BlueQuality, 2},
                                          {3, BlueQuality, 4},
                                          {4, BlueQuality, 5},
                                          {5, PurpleQuality, 1}});
    for (const auto& [haremLv, skills] : {std::pair(0, 1u), {1, 4u}, {2, 2u}, {3, 3u}, {4, 4u}, {5, 4u}}) {
        role().m_uiHaremLv = haremLv;
        EXPECT_EQ(getLeaderSkills().size(), skills) << haremLv;
    }
    // A slot that names a card lends that card's skill at the same position, so H002 gives its
    // second one. Empty slots keep the leader's own skill.
    EXPECT_EQ(getLeaderSkills(), (std::vector{own[0], lent[1], own[2], own[3]}));
    role().m_uiSkillsCardIds.clear();
    EXPECT_EQ(getLeaderSkills(), std::vector<CharId>{}) << "whose slots are unknown";
}

TEST_F(HaremTest, EachLevelOfFavourHasItsGift) {
    using enum DF::UNLOCKTPYE;
    const OwnRows own(tb::Harem, {level("A001"_id, 1), level("A002"_id, 2, U_EQUIP, "E201"_id, 5),
                                  level("A003"_id, 3, U_GOLD, {}, 70), level("A004"_id, 4, U_DIAMOND, {}, 8),
                                  level("A005"_id, 5, U_ITEM, "I501"_id, 3), level("A006"_id, 6, U_CARD, "H002"_id, 3),
                                  level("A007"_id, 7, U_SKILL, {}, 2)});
    for (const HaremRow& row : tb::Harem) getHaremUnlockItem(row.ID);
    // An unknown id gives nothing, so the totals below come from the seven rows alone.
    getHaremUnlockItem("????"_id);
    // For equipment and cards RelativeCount is the level of the single piece given: one E201 at 5,
    // one H002 at 3. For gold, diamonds and items it is the amount.
    EXPECT_EQ(getEquipInfo(0)->m_uiEquipLv, 5);
    EXPECT_EQ(std::pair(role().m_uiGold, role().m_uiMoney), std::pair(70l, 8l));
    EXPECT_EQ(getItemNum("I501"_id), 3);
    EXPECT_EQ(getCardNum("H002"_id), 1);
    EXPECT_EQ(getBagInfo(1)->m_uiCardLv, 3);
    EXPECT_EQ(getHaremUnlockSkill("A001"_id).size(), 6u);
    // The id of any row will do to find the beauty's highest level; this one is her second.
    EXPECT_EQ(getBeautyMaxLv("A002"_id), 7);
    EXPECT_EQ(getHaremObjForCardId("H081"_id)->ID, "A001"_id);
    EXPECT_TRUE(cardIsInHarem("H281"_id)) << "小乔 grown up";
    EXPECT_FALSE(cardIsInHarem("H002"_id));
}

TEST_F(HaremTest, BeautiesCountByTheirPlaceInTheHarem) {
    HaremRow loved = level("A002"_id, 2);
    loved.IsNeedChangeShow = 1;
    const OwnRows own(tb::Harem, {level("A001"_id, 1), loved});
    // The last number tells the state: 2 for the beauty who counts, 1 for the one who still waits.
    // The waiting one adds neither a level nor a head to the sums.
    role().m_kConcubines = {{"A001"_id, "H081"_id, 0, 2}, {"????"_id, "H103"_id, 0, 1}};
    EXPECT_EQ(getHaremBeautyLvs(), 1);
    EXPECT_EQ(getBeautyActivityNum(), 1);
    EXPECT_TRUE(isGiveBeautyCard("H081"_id));
    EXPECT_FALSE(isGiveBeautyCard("H103"_id)) << "she waits to be taken in";
    EXPECT_EQ(getHaremFaceLv("H081"_id, 5), 0);
    EXPECT_EQ(getHaremFaceLv("H081"_id, 6), 1);
    role().m_kConcubines[0].uiBeautyId = "A002"_id;
    // This row has IsNeedChangeShow set, which gives 2 even at 0. The row before gave 0 at 5 and 1
    // at 6.
    EXPECT_EQ(getHaremFaceLv("H081"_id, 0), 2);
    // The total starts at 50000 and grows by 10 a purchase: 50000 + 15000 * 10 = 200000, where it
    // stops.
    for (const auto& [purchases, favour] : {std::pair(0, 50000), {1, 50010}, {15000, 200000}, {15001, 200000}})
        EXPECT_EQ(getFavorTotal(purchases), favour);
}
