/*
 * Sends the requests for items, cards, camps, equipment and spirits, and checks what their answers
 * change in the player's record. Most tests note a value, ask, and compare the record afterwards;
 * some hand ask a function that makes a change to the client's record which belongs to the
 * request. refusal serves the cases where the server has to say no. The last test pushes answers
 * without any request, to see how the client takes unusual ones.
 */
#include "model/equipment.h"
#include "model/growth.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "tables/Compose.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

namespace {
enum Result { noItems = 21, cardIsLocked = 54 };
}

TEST_F(AnswersTest, ItemsAreUsedOpenedAndSold) {
    const std::int64_t campExp = player().m_uiCampExp;
    // Set in both records, so that client and server reckon from the same value. It lies close
    // enough to the limit for the item to run into it: stamina stops at 999.
    player().m_uiStamina = player(*account).m_uiStamina = 980;
    ask(BagItemUse{"I033"_id, 1});
    EXPECT_EQ(player().m_uiStamina, 999);
    ask(BagItemUse{"I042"_id, 1});
    EXPECT_EQ(player().m_uiCampExp, campExp + tb::Item["I042"_id].AddEffect);
    ask(BagItemUse{"IB01"_id, 1});
    // The table gives the effect in hours, the record counts seconds.
    EXPECT_NEAR(roleDate->iBossRemainTime, tb::Item["IB01"_id].AddEffect * 3600, 5);

    for (const CharId chest : {"I021"_id, "I027"_id, "I093"_id, "ET01"_id, "I139"_id, "GA25"_id})
        if (tb::Item.find(chest))
            for (int i = 0; i < 5; ++i) ask(BagItemUse{chest, 1});
    EXPECT_EQ(getItemNum("I027"_id), 995);
    EXPECT_EQ(getItemNum("I028"_id), 995) << "a hammer for each jar";

    // The whole stock is sold, so that using I039 afterwards must be refused for want of items.
    const std::vector<ItemInfo> sold{{"I039"_id, 1000}, {"I040"_id, 1000}};
    const std::int64_t gold = player().m_uiGold;
    const auto& sale = ask(BagItemSell{2, sold}, [&] {
        for (const ItemInfo& item : sold) deleteItem(item.m_uiItemID, item.m_uiNum);
    });
    EXPECT_EQ(sale.uiGold, player().m_uiGold - gold) << "the screen shows what the sale has brought";
    EXPECT_EQ(refusal(BagItemUse{"I039"_id, 1}), noItems);
}

TEST_F(AnswersTest, CardsAreSoldComposedAndTakenApart) {
    ask(cardProtect{7, 0});
    ask(CardSell{2, {7, 8}});
    EXPECT_EQ(getBagInfo(7), nullptr);
    ask(cardProtect{9, 1});
    // One locked card is enough to refuse the whole sale, although card 10 stands first in the
    // list.
    EXPECT_EQ(refusal(CardSell{2, {10, 9}}), cardIsLocked);

    const auto& recipes = ask(QueryComposeCard{}).kComCard;
    const auto possible = std::ranges::find(recipes, 1, &ComposableCard::bCan);
    ASSERT_NE(possible, recipes.end());
    const CharId made = possible->uiCardID;
    const int before = getCardNum(made);
    const auto& composed = ask(ComposeCard{made});
    EXPECT_EQ(getCardNum(made), before + 1);
    // Compares two yes-or-no answers: the first slot used up must be empty, unless the new card
    // has moved into that very slot.
    EXPECT_EQ(getBagInfo(composed.uiCardSlot.front()) == nullptr,
              composed.uiCardSlot.front() != composed.kCard.m_iSlotId);

    const std::int64_t fragments = getItemNum("I039"_id);
    const ExchangeRow& goods = tb::Exchange["H001"_id];
    ask(FragmentDeal{0, goods.ID.number(), 1});
    EXPECT_EQ(getItemNum("I039"_id), fragments - goods.ItemCounts);
    // Deal 0 buys the card for fragments, deal 1 takes a card apart. The latter needs a slot
    // rather than an ID, and the last one listed for this card is used.
    ask(FragmentDeal{1, std::uint32_t(getCardSlot(goods.ID).back())});
}

TEST_F(AnswersTest, ACardGrowsAndKeepsItsLock) {
    // Walks over a copy, since growing changes the player's own list. The copied card also keeps
    // the old level for the comparison. The first card with materials ends the test; without one
    // it fails.
    for (const CardInfo& card : std::vector(player().m_kCards)) {
        const auto materials = getEvolveMaterial(card.m_iSlotId);
        if (materials.empty()) continue;
        ask(cardProtect{card.m_iSlotId, 1});
        ask(CardLvUp{card.m_iSlotId, materials.front().m_iSlotId});
        EXPECT_EQ(getBagInfo(card.m_iSlotId)->m_uiCardLv, card.m_uiCardLv + 1);
        EXPECT_EQ(getBagInfo(card.m_iSlotId)->m_uiCardLock, 1);
        return;
    }
    FAIL() << "no card can grow";
}

TEST_F(AnswersTest, TheBarracksTrainAndExchange) {
    const int campLv = player().kCampPro[1].uiLv;
    // Takes the levels of all camps from the answer into the client's record.
    ask(CampUp{1}, [] { player().kCampPro = *CampUpData->kCampPro; });
    EXPECT_EQ(player().kCampPro[1].uiLv, campLv + 1);

    const std::int64_t gold = player().m_uiGold;
    // Each exchange also counts as an act of its own, V014 for gold and V015 for camp experience,
    // and each has its own daily counter.
    const auto& mined = ask(DiamondExchange{1}, [] { addVitality("V014"_id); });
    EXPECT_EQ(player().m_uiGold, gold + *mined.uiExParam);
    ask(DiamondExchange{2}, [] { addVitality("V015"_id); });
    EXPECT_EQ(player().m_uiExGoldDayNum, 1);
    EXPECT_EQ(player().m_uiExCmapExpDayNum, 1);
    ask(ChangeProSkill{{"H001"_id, {}, {}, {}}});
}

TEST_F(AnswersTest, EquipmentIsWornStrengthenedComposedAndTakenApart) {
    const auto wearable = std::ranges::find_if(player().m_kEquips, [](const EquipInfo& equip) {
        return getEquipForID(equip.m_uiEquipId).EquipType == EEquipType::ET_WuQi && isEquipCanQH(equip.m_iSlotId);
    });
    ASSERT_NE(wearable, player().m_kEquips.end());
    // A copy, because the sword's own record changes and finally disappears in the steps below.
    const EquipInfo sword = *wearable;
    ask(changeEuqip{1, 0, sword.m_iSlotId});
    // Measured while the sword is worn but not yet strengthened. Strengthening must lift the power
    // above this, and losing the worn sword must bring it below.
    const std::int64_t power = player().m_uiShenbing;
    ask(equipQianghua{sword.m_iSlotId});
    EXPECT_EQ(getEquipInfo(sword.m_iSlotId)->m_uiEquipLv, sword.m_uiEquipLv + 1);
    EXPECT_GT(player().m_uiShenbing, power);
    ask(equipFenJie{sword.m_iSlotId});
    // Taking a worn sword apart has to clear its place in the camp too, or the camp would point to
    // equipment that is gone.
    EXPECT_EQ(player().m_kCamp[1].m_akEquips[0].m_uiEquipIndex, emptySlot);
    EXPECT_LT(player().m_uiShenbing, power);

    const int sold = player().m_kEquips.front().m_iSlotId;
    ask(EquipSell{1, {sold}});
    EXPECT_EQ(getEquipInfo(sold), nullptr);
}

TEST_F(AnswersTest, SpiritsStandInCampsAndEatEachOther) {
    const std::int64_t power = player().m_uiShenbing;
    ask(XianLingShangZheng{1, 0, 3});
    EXPECT_NE(player().m_uiShenbing, power);
    const auto eat = [] {
        // The same bound of 10 picks the spirits for the meal below; both must agree, or the
        // client would remove others than the server does. The spirit in slot 3 stays, as it is
        // the one that eats.
        std::erase_if(player().m_kMechines, [](const MeachineInfo& spirit) { return spirit.m_iSlotId >= 10; });
    };
    XianLingShengJi meal{.uiLvUpSolt = 3};
    for (const MeachineInfo& spirit : player().m_kMechines)
        if (spirit.m_iSlotId >= 10) {
            // Types and values are parallel lists, one pair for each spirit eaten.
            meal.iType.push_back(2);
            meal.iValue.push_back(spirit.m_iSlotId);
        }
    ask(meal, eat);
    EXPECT_EQ(player().m_kCamp[1].m_akMeachines[0].m_uiMeachineLv, XianLingShengJiData->uiMeachineLV);
    ask(XianLingShangZheng{1, 0, emptySlot});
    EXPECT_EQ(player().m_kCamp[1].m_akMeachines[0].m_uiMeachineIndex, emptySlot);
}

// Answers as no screen has asked for them.
TEST_F(AnswersTest, OddAnswersOfTheBag) {
    server.push<BagItemUse>({.uiItemId = "I027"_id, .uiItemNum = 1, .akWares = std::vector<BoxItem>{}});
    frames(0.1);
    EXPECT_EQ(getItemNum("I027"_id), 999);
    EXPECT_EQ(getItemNum("I028"_id), 999) << "an empty chest costs its key all the same";

    const int princesses = getCardNum("H103"_id);
    server.push<cardBox>({.result = 1, .uiPrinCessId = "H103"_id});
    frames(0.1);
    EXPECT_EQ(getCardNum("H103"_id), princesses + 1) << "whatever the result";

    // The whole record is compared as text, so a change anywhere in it shows. Camp 9, equipment
    // type -1, spirit place 8 and card slot 777 must each be passed over without a trace.
    const std::string before = toJson(player());
    server.push<changeEuqip>({.uiCampIndex = 9, .uiEquipIndex = 3});
    server.push<changeEuqip>({.uiCampIndex = 1, .uiEquipType = -1, .uiEquipIndex = 3});
    server.push<XianLingShangZheng>({.uiCampIndex = 1, .uiMeachineIndex = 8, .uiMeachineSlot = 3});
    server.push<cardProtect>({.uiCardSlot = 777, .uiLockType = 1});
    frames(0.1);
    EXPECT_EQ(toJson(player()), before) << "there are no such places";
}
