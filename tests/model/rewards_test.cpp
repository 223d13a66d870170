/*
 * Checks how the different descriptions of a reward, from loot and chests to activities, mail,
 * goods and tasks, become one list of Reward entries, and what applyRewards then puts into the
 * bags and purses. The sources lay out their numbers differently, so most tests feed one of them
 * and compare the list as text. Making a list changes nothing for the player until it is applied.
 * The rest check which fragments a boss stage drops and which cards the mall's draws hold.
 */
#include "model/rewards.h"
#include "tables/BaoXiang.h"
#include "tables/BossCompose.h"
#include "tables/BossFragmentDropRate.h"
#include "tables/Harem.h"
#include "tables/Task.h"
#include "tests/model/Player.h"

using Box = DF::BOXITEMTPYE;

class RewardsTest : public PlayerTest {
protected:
    // Box entries and attachments carry an id as a plain number.
    static std::int64_t packed(CharId id) { return id.number(); }

    // One line for each entry that a player would see.
    static std::vector<std::string> shown(const Rewards& rewards) {
        // A line is kind, id, amount and level, as in "1 H002 x1 +3". Kinds appear as their enum
        // numbers, and a reward without an id leaves two spaces, as in "4  x50 +0".
        std::vector<std::string> lines;
        for (const Reward& reward : rewards)
            lines.push_back(std::to_string(int(reward.kind)) + " " + reward.id.text() + " x" +
                            std::to_string(reward.num) + " +" + std::to_string(reward.lv));
        return lines;
    }
};

TEST_F(RewardsTest, LootNamesCopiesAndLevels) {
    // In loot a card or equipment is followed by id, copies and level, an item by id and amount, a
    // currency by its amount alone. Type 77 is unknown and must be passed over without spoiling
    // the rest.
    const Rewards loot = rewardsOf({{Box::B_CARD, packed("H002"_id), 3, 2},
                                    {Box::B_ITEM, packed("I501"_id), 20},
                                    {Box::B_EQUIP, packed("E201"_id), 2, 4},
                                    {Box::B_DIAMOND, 50},
                                    {Box::B_GOLD, 700},
                                    {Box::B_CAMPEXP, 90},
                                    {Box(77), 1}},
                                   BoxLayout::loot);
    applyRewards(loot);
    // Three copies become three cards with slots of their own, each at level 2. Slot 0 isn't among
    // them.
    EXPECT_EQ(getCardSlot("H002"_id), (std::vector{1, 2, 3}));
    EXPECT_EQ(getBagInfo(3)->m_uiCardLv, 2);
    EXPECT_EQ(getItemNum("I501"_id), 20);
    EXPECT_EQ(getEquipSlot("E201"_id), (std::vector{0, 1}));
    EXPECT_EQ(getEquipInfo(1)->m_uiEquipLv, 4);
    // Diamonds go into m_uiMoney and gold into m_uiGold.
    EXPECT_EQ(std::tuple(role().m_uiMoney, role().m_uiGold, role().m_uiCampExp), std::tuple(50, 700, 90));
}

TEST_F(RewardsTest, AChestNamesTheSlotsOfTheServer) {
    // Here the number before the id is a slot, not an amount: the card must land in slot 30 and
    // the equipment in slot 40. Items keep the order of loot, id and then amount.
    const Rewards chest = rewardsOf({{Box::B_CARD, 30, packed("H002"_id)},
                                     {Box::B_EQUIP, 40, packed("E201"_id)},
                                     {Box::B_ITEM, packed("I501"_id), 5},
                                     {Box::B_CAMPEXP, 90},
                                     {Box::B_DIAMOND, 50}},
                                    BoxLayout::chest);
    // Experience for the camps is left out of a chest, though loot grants it, so four lines come
    // from five entries and m_uiCampExp stays 0.
    EXPECT_EQ(shown(chest), (std::vector<std::string>{"1 H002 x1 +0", "2 E201 x1 +0", "0 I501 x5 +0", "4  x50 +0"}));
    applyRewards(chest);
    EXPECT_EQ(getCardIdWithSlot(30), "H002"_id);
    ASSERT_TRUE(getEquipInfo(40));
    EXPECT_EQ(std::tuple(role().m_uiMoney, role().m_uiGold, role().m_uiCampExp), std::tuple(50, 0, 0));
}

TEST_F(RewardsTest, TheIdsOfAnActivityDecide) {
    // The lists belong together by position. H002 has count 2 and level 3 and gives two cards; the
    // empty id gives none in spite of its 9; H003 and I040 have no count and give nothing; the
    // equipment without a row is dropped.
    const RewardInfo info{.uiRewardCardIDs = {"H002"_id, {}, "H003"_id},
                          .uiRewardCardCounts = {2, 9}, // H003 has none
                          .uiRewardCardLVs = {3},
                          .uiRewardItemIDs = {"I501"_id, "I040"_id},
                          .uiRewardItemCounts = {20},
                          .uiRewardEquipIDs = {"E201"_id, "????"_id},
                          .uiRewardEquipCounts = {1, 1},
                          .uiMoneys = 8,
                          .uiGolds = 9};
    EXPECT_EQ(shown(rewardsOf(info)), (std::vector<std::string>{"1 H002 x1 +3", "1 H002 x1 +3", "0 I501 x20 +0",
                                                                "2 E201 x1 +0", "4  x8 +0", "3  x9 +0"}));
    EXPECT_EQ(shown(getRewardTab(info)).front(), "0 I501 x20 +0") << "a day's preview begins with the items";
    // The one card is the one the player starts with.
    EXPECT_EQ(role().m_kCards.size(), 1u) << "looking at it gives nothing";
}

TEST_F(RewardsTest, ABossStageDropsFragmentsOfTheQualityToBeComposed) {
    using enum EQuality;
    // The composed boss is purple, and the drop rows ask for blue or purple fragments of two boss
    // types.
    const OwnRows bosses(tb::BossCompose,
                         {BossComposeRow{.ID = "A001"_id, .BOSSTYPE = EBOSSTYPE::YanDi, .Quality = PurpleQuality}});
    const OwnRows rates(tb::BossFragmentDropRate,
                        {BossFragmentDropRateRow{"B100"_id, EBOSSTYPE::YanDi, 0, BlueQuality, {"A001"_id}},
                         {"B101"_id, EBOSSTYPE::YanDi, 0, PurpleQuality, {"A002"_id, "A003"_id}},
                         {"B102"_id, EBOSSTYPE::GuiHanDi, 0, BlueQuality, {"A004"_id}}});
    // No boss is owned yet, so the blue row still gives its fragments.
    EXPECT_EQ(BossFragmentDrop("B100"_id), std::vector{"A001"_id});
    // A stage without a row drops nothing.
    EXPECT_EQ(BossFragmentDrop("N001"_id), std::vector<CharId>());
    roleDate->uiBossId = {"A001"_id};
    EXPECT_EQ(BossFragmentDrop("B100"_id), std::vector<CharId>()) << "this boss has outgrown them";
    EXPECT_EQ(BossFragmentDrop("B101"_id), (std::vector{"A002"_id, "A003"_id}));
    // The comparison is made within one BOSSTYPE: the purple YanDi doesn't stop the blue fragments
    // of GuiHanDi.
    EXPECT_EQ(BossFragmentDrop("B102"_id), std::vector{"A004"_id});
}

TEST_F(RewardsTest, OnlyTheMallsDrawsCount) {
    const auto prize = [](CharId pool, EBaoXiangType type, CharId card) {
        return BaoXiangRow{.ID = card, .RuKouID = pool, .ItemID = card, .BaoXiangType = type};
    };
    // The first two prizes differ in their pool but not in their type, so the type alone can't
    // decide.
    const OwnRows own(tb::BaoXiang, {prize("RK05"_id, EBaoXiangType::BX_KAIPAI, "H001"_id),
                                     prize("RK06"_id, EBaoXiangType::BX_KAIPAI, "H002"_id),
                                     prize("RK04"_id, EBaoXiangType::BX_DAOJU, "H003"_id)});
    EXPECT_TRUE(isInBaoXiang("H001"_id));
    EXPECT_FALSE(isInBaoXiang("H002"_id));
    EXPECT_FALSE(isInBaoXiang("H003"_id));
}

TEST_F(RewardsTest, OneNumberIsAnAmountOfThingsAndALevelOfCards) {
    using enum DF::MAILATTACHTYPE;
    const auto gift = [](DF::MAILATTACHTYPE type, std::int64_t id, std::int64_t number) {
        const auto reward = rewardOf(Attachment{type, id, number});
        return reward ? shown({*reward})[0] : "";
    };
    EXPECT_EQ(gift(SAT_ITEM_GIFT, packed("I501"_id), 7), "0 I501 x7 +0");
    EXPECT_EQ(gift(SAT_CARD_GIFT, packed("H002"_id), 7), "1 H002 x1 +7");
    EXPECT_EQ(gift(SAT_STAMINA_GIFT, 0, 7), "7  x7 +0");
    // An attachment that grants nothing yields no reward at all, rather than an empty one.
    EXPECT_EQ(gift(SAT_FRIEND_INV, 12, 7), "");

    EXPECT_EQ(rewardsOf(kindOf(EGoodsStyle::GSY_CARD), "H002"_id, 3).size(), 3u);
    // Cards take one entry for each copy, so a huge amount is cut off at 901 entries. Stamina
    // below keeps its amount in a single entry.
    EXPECT_EQ(rewardsOf(kindOf(EGoodsStyle::GSY_CARD), "H002"_id, 1'000'000).size(), 901u);
    EXPECT_EQ(shown(rewardsOf(kindOf(EGoodsStyle::GSY_STAMINA), {}, 3)), std::vector<std::string>{"7  x3 +0"});
    EXPECT_TRUE(rewardsOf(kindOf(ERewardGoodsStyle::None), "H002"_id, 3).empty());
}

TEST_F(RewardsTest, StarsBringTheOtherBeautiesThanThePlayersFirst) {
    const TaskRow& task = tb::Task["A403"_id]; // three of them
    ASSERT_EQ(task.CardIDs.size(), 3u);
    // The player's beauty is kept as the id of a Harem row, while the task names cards, so the row
    // is looked up by its card.
    const auto first = std::ranges::find(tb::Harem, task.CardIDs[1], &HaremRow::CardID);
    role().m_uiBeautyId = first->ID;
    std::vector<CharId> cards;
    for (const Reward& reward : rewardsOf(task))
        if (reward.kind == RewardKind::card) cards.push_back(reward.id);
    // The card in the middle is hers and is left out; the others keep their order.
    EXPECT_EQ(cards, (std::vector{task.CardIDs[0], task.CardIDs[2]}));
}

TEST_F(RewardsTest, TasksPayGoldAndThenDiamonds) { // the tower shows the last of them
    std::vector<RewardKind> kinds;
    for (const Reward& reward : rewardsOf(tb::Task["A401"_id])) kinds.push_back(reward.kind);
    using enum RewardKind;
    // The order matters here and is the reverse of an activity's, which puts diamonds before gold.
    EXPECT_EQ(kinds, (std::vector{item, item, gold, diamond}));
}
