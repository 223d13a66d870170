/*
 * Robs and composes boss fragments through requests, then compares the stock, gold, friend points
 * and letters that come of them. Role state exists twice, as the account's record and as the
 * client's, so a value forced by a test is written to both. Fragments are added to the account
 * alone, and counts reach the client with a later answer.
 */
#include "model/bossFragments.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/arena.h"
#include "server/answers/bossFragments.h"
#include "tables/BossCompose.h"
#include "tests/support/AnswersTest.h"

#include <algorithm>

namespace {

enum Result { noFriendPoints = 19, noLevel = 23, noFragments = 8459 };

} // namespace

TEST_F(AnswersTest, BossFragmentsAreSeizedAndComposed) {
    ask(GetBossInfo{});
    const BossComposeRow& boss = tb::BossCompose["A001"_id];
    EXPECT_EQ(refusal(BossSuiPianHeCheng{boss.ID}), noFragments);

    const auto rivals = ask(BossSuiQiangDuo{boss.Materials.back()}).BattlePlayerInfo;
    EXPECT_GT(rivals.at(0).uiLootRate, rivals.at(1).uiLootRate) << "robots hold on to what they have";
    // A large stock, because the loop below goes on fighting until the last material drops and
    // pays for those fights too.
    player().m_uiFriend = player(*account).m_uiFriend = 100'000;
    roleDate->iBossRemainTime = account->role->iBossRemainTime = 7200;
    const std::int64_t gold = player().m_uiGold;
    ask(BossSuiFight{1, 1});
    EXPECT_GE(player().m_uiGold, gold + 5 * 1000);
    // One request here stands for five fights: five times the price is paid, and at least five
    // times 1000 gold comes in.
    EXPECT_EQ(player().m_uiFriend, 100'000 - 5 * getSundryNum("A015"_id));
    EXPECT_EQ(roleDate->iBossRemainTime, 0) << "whoever fights gives the truce up";
    while (getBossSuiPianNum(boss.Materials.back()) == 0) ask(BossSuiFight{1, 1});

    const std::int64_t exp = player().m_uiEXP;
    // Without experience the level is too low. It is put back afterwards, as the next composition
    // has to succeed.
    for (PlayerRecord* role : bothSides()) role->m_uiEXP = 0;
    EXPECT_EQ(refusal(BossSuiPianHeCheng{boss.ID}), noLevel);
    for (PlayerRecord* role : bothSides()) role->m_uiEXP = exp;

    const auto held = getBossSuiPianNum(boss.Materials.back());
    ask(BossSuiPianHeCheng{boss.ID});
    EXPECT_EQ(getBossSuiPianNum(boss.Materials.back()), held - 1);
    for (const CharId fragment : boss.Materials) addBossFragment(*account, fragment, 5);
    ask(BossSuiPianHeCheng{boss.ID});
    // Refused with the same code as an empty stock, although five of each material were added
    // before the last composition.
    EXPECT_EQ(refusal(BossSuiPianHeCheng{boss.ID}), noFragments) << "the boss has left this form";
    player().m_uiFriend = player(*account).m_uiFriend = 99;
    EXPECT_EQ(refusal(BossSuiFight{0, 1}), noFriendPoints);
}

TEST_F(AnswersTest, FragmentsThatNoFormNeedsComeBackAsTokens) {
    const CharId fragment = "A001"_id, token = "I012"_id;
    account->role->uiBossId = roleDate->uiBossId = {"A010"_id}; // the next form is the last that needs any: five
    addBossFragment(*account, fragment, 10);
    const std::int64_t tokens = getItemNum(token);
    ask(GetBossInfo{});
    // One held and ten added make 11; the last form keeps 5, so 6 turn into tokens.
    EXPECT_EQ(getItemNum(token), tokens + 6) << "the player had one already";
    EXPECT_EQ(getBossSuiPianNum(fragment), 5);
    EXPECT_TRUE(ask(GetBossInfo{}).AddItemInfo.empty()) << "once";
}

TEST_F(AnswersTest, ATruceKeepsRobbersFromTheFragments) {
    using enum DF::MAILTYPE;
    addBossFragment(*account, "A001"_id, 100);
    // Sets the clock to 21:00, so that each whole day added later ends at that hour again.
    clock.advance(21 * anHour - secondOfDay());
    const auto lostIn = [this](int nights, bool hasTruce) {
        const std::int64_t before = [this] {
            ask(GetBossInfo{});
            return getBossSuiPianNum("A001"_id) + getBossSuiPianNum("A002"_id);
        }();
        for (int night = 0; night < nights; ++night) {
            // Twelve hours don't outlast a day, so the truce is renewed before each night.
            account->role->iBossRemainTime = roleDate->iBossRemainTime = hasTruce ? 12 * anHour : 0;
            clock.advance(aDay);
            ask(GetMail{});
        }
        ask(GetBossInfo{});
        return before - getBossSuiPianNum("A001"_id) - getBossSuiPianNum("A002"_id);
    };
    const auto letters = [](DF::MAILTYPE kind) { return std::ranges::count(GetMailData->mails, kind, &Mail::eType); };
    EXPECT_EQ(lostIn(20, true), 0);
    EXPECT_GT(letters(SMT_BOSSSUIPIANBAAHU), 0) << "who came in vain";
    const std::int64_t lost = lostIn(20, false);
    EXPECT_GT(lost, 0);
    // The run under truce lost nothing, so the letters of this kind all belong to the second run,
    // one for each fragment.
    EXPECT_EQ(letters(SMT_BOSSSUIPIANQIANGDUO), lost) << "each is told";
}
