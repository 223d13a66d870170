/*
 * Uses, opens and sells items through the server, then pushes answers straight to the client to
 * see how it copes with unusual ones. Both tests rely on the stock the player starts with, 1000
 * each of the jar I027 and its hammer I028.
 */
#include "model/equipment.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "tests/support/AnswersTest.h"

namespace {
enum Result { noItems = 21, staminaFull = 32 };
}

TEST_F(AnswersTest, ItemsAreUsedOpenedAndSold) {
    const std::int64_t campExp = player().m_uiCampExp;
    // 980 is close enough to the limit that one item reaches it: the gain is cut off at 999, and
    // from there the next one is refused.
    player().m_uiStamina = player(*account).m_uiStamina = 980;
    ask(BagItemUse{"I033"_id, 1});
    EXPECT_EQ(player().m_uiStamina, 999);
    EXPECT_EQ(refusal(BagItemUse{"I033"_id, 1}), staminaFull);
    player().m_uiStamina = player(*account).m_uiStamina = 1500; // from times before there was a limit
    ask(BagItemUse{"I042"_id, 1});
    EXPECT_EQ(player().m_uiCampExp, campExp + tb::Item["I042"_id].AddEffect);
    EXPECT_EQ(player().m_uiStamina, 1500) << "nothing takes away what is there";
    ask(BagItemUse{"IB01"_id, 1});
    // The table gives hours, the role counts seconds: 2 would become 7200. The tolerance covers
    // the time that passes meanwhile.
    EXPECT_NEAR(roleDate->iBossRemainTime, tb::Item["IB01"_id].AddEffect * 3600, 5);

    // Chests that the table does not have are passed over.
    for (const CharId chest : {"I021"_id, "I027"_id, "I093"_id, "ET01"_id, "I139"_id, "GA25"_id})
        if (tb::Item.find(chest))
            for (int i = 0; i < 5; ++i) ask(BagItemUse{chest, 1});
    EXPECT_EQ(getItemNum("I027"_id), 995);
    EXPECT_EQ(getItemNum("I028"_id), 995) << "a hammer for each jar";

    const std::vector<ItemInfo> sold{{"I039"_id, getItemNum("I039"_id)}, {"I040"_id, getItemNum("I040"_id)}};
    const std::int64_t gold = player().m_uiGold;
    const auto& sale = ask(BagItemSell{2, sold});
    // The answer carries the gain, not the new total.
    EXPECT_EQ(sale.uiGold, player().m_uiGold - gold) << "the screen shows what the sale has brought";
    EXPECT_EQ(refusal(BagItemUse{"I039"_id, 1}), noItems);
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

    // The whole player is compared as text, so a stray write to any field it contains would show.
    const std::string before = toJson(player());
    server.push<changeEuqip>({.uiCampIndex = 9, .uiEquipIndex = 3});
    server.push<changeEuqip>({.uiCampIndex = 1, .uiEquipType = -1, .uiEquipIndex = 3});
    server.push<XianLingShangZheng>({.uiCampIndex = 1, .uiMeachineIndex = 8, .uiMeachineSlot = 3});
    server.push<cardProtect>({.uiCardSlot = 777, .uiLockType = 1});
    frames(0.1);
    EXPECT_EQ(toJson(player()), before) << "there are no such places";
}
