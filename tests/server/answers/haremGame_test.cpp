/*
 * Plays the harem's reels: which spins win, what holding a reel costs, and when the spins run out.
 * The client's EnterHaremShakeData keeps the spins left and HaremShakeMsgData the last reels, so
 * EnterHaremShake has to be asked before any spin. The middle entry of a reel, index 1, is the one
 * that counts.
 */
#include "model/harem.h"
#include "model/messages/harem.h"
#include "tests/support/AnswersTest.h"

#include <algorithm>
#include <map>
#include <ranges>
#include <set>

namespace {
enum Result { noItems = 21, noTimes = 29 };
}

TEST_F(AnswersTest, TheFirstSpinLosesAndTheNextOneWinsWithAHeldReel) {
    ask(EnterHaremShake{});
    const int free = EnterHaremShakeData->uiFreeTimes;
    EXPECT_TRUE(ask(HaremShakeMsg{{0, 0, 0, 0}}).uiLottryIds.empty());
    const std::uint32_t held = HaremShakeMsgData->ShakeRet[1][1];
    const std::vector<CharId> card = ask(HaremShakeMsg{{0, 1, 0, 0}}).uiLottryIds;
    EXPECT_EQ(HaremShakeMsgData->ShakeRet[1][1], held);
    EXPECT_EQ(EnterHaremShakeData->uiFreeTimes, free - 2);
    ASSERT_FALSE(card.empty());
    player().HaremGuaItem = card;
    ask(HaremGuaItem{card});
    EXPECT_EQ(refusal(HaremGuaItem{card}), noItems) << "once";
    const std::int64_t diamonds = player().m_uiMoney;
    ask(HaremShakeMsg{{1, 1, 1, 0}});
    // Three reels are held and one of them is free, so 150 is the price of the other two.
    EXPECT_EQ(player().m_uiMoney, diamonds - 150) << "the first lock is free";
}

TEST_F(AnswersTest, ThreeOfABeautyWinACardAndAPairPleasesWhoLivesThere) {
    for (PlayerRecord* role : bothSides()) {
        // One beauty stays, so that front() below is the resident. The harem level is worked out
        // again because it depends on who lives there, and both sides must agree on it.
        std::erase_if(role->m_kConcubines, [](const Concubine& girl) { return girl.uiCardID != "H081"_id; });
        role->m_uiHaremLv = haremLevelOf(*role);
    }
    const std::uint32_t resident = player().m_kConcubines.front().uiBeautyId.number();
    std::set<std::uint32_t> seen;
    std::size_t cards = 0, favours = 0;
    ask(EnterHaremShake{});
    while (EnterHaremShakeData->uiFreeTimes + EnterHaremShakeData->uiCostTimes > 0) {
        const HaremShakeMsg::Answer& spin = ask(HaremShakeMsg{{0, 0, 0, 0}});
        std::map<std::uint32_t, int> times;
        for (const auto& reel : spin.ShakeRet) seen.insert(reel[1]), ++times[reel[1]];
        const int most = std::ranges::max(times | std::views::values);
        EXPECT_EQ(!spin.uiLottryIds.empty(), most >= 3);
        // On truth values this reads as "favour needs a pair": a pair of the resident without
        // favour passes, favour without a pair fails.
        EXPECT_LE(spin.uiAddFavor > 0, times[resident] >= 2);
        cards += most >= 3;
        favours += spin.uiAddFavor > 0;
    }
    EXPECT_EQ(seen.size(), 6u) << "also those who live elsewhere";
    EXPECT_GT(cards, 0u);
    EXPECT_GT(favours, 0u);
    // The loop has used up the free and the paid spins together, so one more must be refused.
    EXPECT_EQ(refusal(HaremShakeMsg{{0, 0, 0, 0}}), noTimes);
}
