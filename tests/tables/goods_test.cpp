// What screens take for granted about the rows of shops, rewards and growth, beyond what holds for every table.
#include "tables/BaoXiang.h"
#include "tables/ExchangeX.h"
#include "tables/Gifts.h"
#include "tables/GongLveSon.h"
#include "tables/GongLveSystem.h"
#include "tables/Harem.h"
#include "tables/HaremLevel.h"
#include "tables/Item.h"
#include "tables/Mall.h"
#include "tables/RuKou.h"
#include "tables/Task.h"
#include "tables/VipExp.h"
#include "tables/Vitality.h"
#include "tables/fanPai.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <set>

namespace {

TEST(Goods, EveryFifthFloorOfTheTowerHasOneRewardAndOneCard) {
    // Keeps duplicates, so that two rewards for one floor count as 2 instead of melting into one.
    std::multiset<int> floors;
    for (const TaskRow* task : tb::TaskOfType.all(ETaskType::TT_ChongYiBaiCeng))
        floors.insert(task->TaskConditionValue);
    for (int floor = 5; floor <= 130; floor += 5) {
        EXPECT_EQ(floors.count(floor), 1u) << floor;
        const auto& cards = tb::fanPaiOfFloor.all(floor);
        ASSERT_EQ(cards.size(), 1u) << floor;
        EXPECT_EQ(cards[0]->DrawType, EDrawType::DT_CARD);
    }
    // 130 / 5 = 26. As each of those floors has one reward, this total leaves no room for one on
    // another floor, such as 7 or 135.
    EXPECT_EQ(floors.size(), 26u);
}

TEST(Goods, VitalityFillsItsChests) {
    int points = 0;
    for (const VitalityRow& act : tb::Vitality) points += act.Reward;
    // The sum of all acts equals what the last chest asks for, so that chest opens only to someone
    // who has done everything. An act that is added or changed has to keep the sum at 120.
    EXPECT_EQ(points, 120);
    const std::pair<CharId, int> chests[] = {{"Q001"_id, 20}, {"Q002"_id, 50}, {"Q003"_id, 100}, {"Q004"_id, 120}};
    for (const auto& [id, value] : chests) EXPECT_EQ(tb::Task[id].TaskConditionValue, value) << id.text();
    // Together with the four IDs above, this rules out a further chest that those values wouldn't
    // cover.
    EXPECT_EQ(tb::TaskOfType.all(ETaskType::TT_JiFenHuanJiangLi).size(), 4u);
    EXPECT_EQ(tb::TaskOfType.find(ETaskType::TT_ZhouJiFenHuanJiangLi)->TaskConditionValue, 600);
}

// Exactly one pack fewer than VipExp has rows must sort before B001. With 17 rows, indices 0 to 15
// lie below B001 and index 16 is B001 itself, so a new pack with a lower ID would shift the
// others.
TEST(Goods, TheLowestGiftPacksAreThoseOfTheVipLevels) {
    std::vector<CharId> packs;
    for (const GiftsRow& pack : tb::Gifts) packs.push_back(pack.ID);
    std::ranges::sort(packs);
    // Guards the two indices below against running past the end.
    ASSERT_GE(packs.size(), tb::VipExp.count());
    EXPECT_LT(packs[tb::VipExp.count() - 2], "B001"_id);
    EXPECT_EQ(packs[tb::VipExp.count() - 1], "B001"_id); // the first recharge
}

TEST(Goods, RisingPricesHaveNoGap) {
    using enum EChangeToType;
    // Where another table limits the purchases, the last count is taken from there. Raising such a
    // limit without adding prices fails here.
    const std::pair<EChangeToType, int> counts[] = {{CHANGERTO_GOLD, tb::VipExp[16].ChargedMineCount},
                                                    {CHANGERTO_CAMPEXP, tb::VipExp[16].ChargedTrainingCount},
                                                    {CHANGERTO_FAVOR, tb::VipExp[16].HaremChargeTimes},
                                                    {CHANGERTO_STAMINA, tb::Mall["A003"_id].PurchaseLimit[15]},
                                                    {CHANGERTO_STONE, tb::Mall["A018"_id].PurchaseLimit[15]},
                                                    {CHANGERTO_FLOWER, 200},
                                                    {CHANGERTO_QIFU, 200},
                                                    {CHANGERTO_ROLL, 200}};
    for (const auto& [kind, last] : counts) {
        // Starting at 1 rules out a free first purchase. After that a price may stay but not fall:
        // 10, 10, 20 passes, while 20, 10 fails at the second.
        int price = 1;
        for (int n = 1; n <= last; ++n) {
            // No row would be a gap, and two would leave the price open.
            const auto& rows = tb::ExchangeXOf.all(kind, n);
            ASSERT_EQ(rows.size(), 1u) << int(kind) << " " << n;
            EXPECT_GE(rows[0]->ConsumeDiamond, price) << int(kind) << " " << n;
            price = rows[0]->ConsumeDiamond;
        }
    }
}

TEST(Goods, EachFestivalFindsItsGoods) {
    const std::pair<EGoodsState, EGoodsStyle> packs[] = {{EGoodsState::GS_CHUNJIEXIANDING, EGoodsStyle::GSY_ITEM},
                                                         {EGoodsState::GS_YUANXIAOXIANDING, EGoodsStyle::GSY_ITEM},
                                                         {EGoodsState::GS_VALENTINE, EGoodsStyle::GSY_EQUIP}};
    for (const auto& [state, style] : packs) {
        // find() gives a single row, so a second pack of the same state would leave it unclear
        // which one is shown. The assertion also keeps the line below from using a null row.
        ASSERT_EQ(tb::MallOfState.all(state).size(), 1u) << int(state);
        EXPECT_EQ(tb::MallOfState.find(state)->GoodsStyle, style) << int(state);
    }
    EXPECT_GT(tb::MallOfState.all(EGoodsState::GS_YUANXIAODUIHUAN).size(), 3u);
}

TEST(Goods, BeautiesGrowWithoutAGap) {
    std::set<CharId> beauties;
    for (const HaremRow& row : tb::Harem) beauties.insert(row.CardID);
    EXPECT_GE(beauties.size(), 12u);
    for (const CharId card : beauties) {
        EXPECT_NE(card.text()[0], 'W');
        // Levels must come as 1, 2, 3 in the order of the look-up, not merely be present: 1, 2, 4
        // fails at the third row, and so does 2, 1 at the first.
        int level = 0;
        for (const HaremRow* row : tb::HaremOfCard.all(card)) {
            EXPECT_EQ(row->Level, ++level) << row->ID.text();
            EXPECT_GT(row->Exp, 0) << row->ID.text();
        }
    }
    // Begins at 2 because each level is compared with the one before it. The rise is strict, so
    // two equal values fail.
    for (int n = 2; n <= int(tb::HaremLevel.count()); ++n)
        EXPECT_GT(tb::HaremLevel[n].HaremLv, tb::HaremLevel[n - 1].HaremLv);
}

TEST(Goods, EveryPoolAndChestHoldsSomething) {
    // The two loops work together: an item's TreasureID, if it has one, names a pool that exists,
    // and no pool is empty, so every chest leads to some content.
    for (const RuKouRow& pool : tb::RuKou) EXPECT_FALSE(tb::BaoXiangOfPool.all(pool.ID).empty()) << pool.ID.text();
    for (const ItemRow& item : tb::Item)
        EXPECT_TRUE(!item.TreasureID || tb::RuKou.find(item.TreasureID)) << item.ID.text();
}

TEST(Goods, TheGuideNamesEveryEntryOnce) {
    std::multiset<int> named;
    for (const GongLveSystemRow& chapter : tb::GongLveSystem)
        named.insert(chapter.Attribute.begin(), chapter.Attribute.end());
    for (const GongLveSonRow& entry : tb::GongLveSon) EXPECT_EQ(named.count(entry.IndexID), 1u) << entry.IndexID;
    // The loop finds entries that the guide misses or names twice. With distinct IndexIDs, equal
    // sizes then show that no chapter names an entry that doesn't exist.
    EXPECT_EQ(named.size(), tb::GongLveSon.count());
}

} // namespace
