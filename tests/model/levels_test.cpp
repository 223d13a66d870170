/*
 * Checks how experience turns into a player level and a VIP rank, and how these two decide the
 * open camps, the bag limits and when a bag is full. The tests write into the shared role() and
 * then ask the rules. Limits are compared with the tables, thresholds with written numbers.
 */
#include "model/levels.h"
#include "tables/Account.h"
#include "tables/VipExp.h"
#include "tests/model/Player.h"

class LevelsTest : public PlayerTest {
protected:
    // The player's level and VIP rank, each with the least experience that has it.
    static void be(int playerLv, int vipRank = 0) {
        // A row's total is where its level ends, so level L begins at the total of row L - 1:
        // be(2) sets Account[1].TotleExp, which is 10. Level 1 has no row before it and begins at
        // 0.
        role().m_uiEXP = playerLv == 1 ? 0 : tb::Account[playerLv - 1].TotleExp;
        role().m_uiVipEXP = vipRank == 0 ? 0 : tb::VipExp[vipRank].TotalExp;
    }
};

TEST_F(LevelsTest, LevelsEndWhereTheirTotalIsReached) {
    const std::pair<std::int64_t, int> levels[] = {{0, 1}, {9, 1}, {10, 2}, {39, 2}, {40, 3}, {89, 3}, {90, 4}};
    for (const auto& [exp, playerLv] : levels) EXPECT_EQ(getRoleLvByExp(exp), playerLv) << exp;
    EXPECT_EQ(getRoleLvByExp(1'000'000'000'000), int(tb::Account.count()));

    const std::pair<std::int64_t, int> ranks[] = {{0, 0}, {9, 0}, {10, 1}, {199, 1}, {200, 2}, {499, 2}, {500, 3}};
    for (const auto& [exp, rank] : ranks) EXPECT_EQ(getVipRankByVipExp(exp), rank) << exp;
    EXPECT_EQ(getVipRankByVipExp(1'000'000'000'000), int(tb::VipExp.count()) - 1);
}

TEST_F(LevelsTest, CampsOpenWithThePlayersLevel) {
    const std::pair<int, int> cases[] = {{1, 1}, {2, 1}, {3, 2}, {4, 2}, {5, 3}, {7, 3}, {8, 4}, {24, 4}, {25, 5}};
    for (const auto& [playerLv, camps] : cases) {
        be(playerLv);
        EXPECT_EQ(getUpCardNum(), camps) << playerLv;
    }
    role().kCampPro[2].uiLv = 17;
    EXPECT_EQ(getCampLv(2), 17);
    EXPECT_EQ(getCampLv(9), 0);
}

TEST_F(LevelsTest, LevelsGrantRoomAndVipRanksMoreOfItForCards) {
    be(20, 3);
    const AccountRow& row = tb::Account[20];
    EXPECT_EQ(getCardBagLimit(), row.CardBagLimit + tb::VipExp[4].ExtraCardBagNum); // the first row is VIP 0
    EXPECT_EQ(getItemBagLimit(), row.ItemCountLimit);
    // The column names cross over: ItemBagLimit is the room for equipment, ItemCountLimit the room
    // for items.
    EXPECT_EQ(getEquipBagLimit(), row.ItemBagLimit);
    EXPECT_EQ(getFriendCountLimit(), row.FriendCountLimit);
}

TEST_F(LevelsTest, ABagIsFullAtItsLimit) {
    while (int(role().m_kCards.size()) < getCardBagLimit() - 1) own("H001"_id);
    EXPECT_FALSE(cardBagIsFull());
    own("H001"_id);
    EXPECT_TRUE(cardBagIsFull());
}

TEST_F(LevelsTest, ItemsFillTheirBagByStacks) {
    constexpr CharId item = "I501"_id;
    // Fills all stacks but one. With stacks of 10 and a limit of 5, most is 40; one more item
    // begins the fifth stack, and a begun stack counts as a whole one.
    const int stack = tb::Item[item].AddCount, most = stack * (getItemBagLimit() - 1);
    ASSERT_GT(stack, 1);
    EXPECT_FALSE(itemBagIsFull());
    role().m_kItems = {{item, most}}; // one stack is left
    EXPECT_FALSE(itemBagIsFull());
    EXPECT_TRUE(itemBagIsFull(item, 1)) << "what is bought counts with what is held";
    EXPECT_FALSE(itemBagIsFull("I040"_id, 1)) << "what nobody holds yet takes no stack";
    role().m_kItems[0].m_uiNum = most + 1;
    EXPECT_TRUE(itemBagIsFull());
}
