/*
 * Rides until the reported moves are gone, waits out the reported seconds and rides again; a
 * second test pushes meetings that were not requested and measures what they add to the record.
 */
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/battle.h"
#include "model/stages.h"
#include "tables/Adventures.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheRiderRestsWhenAllMovesAreUsed) {
    constexpr int noMoves = 30;
    // The number of moves is read once, before the first ride, so exactly that many go through and
    // the next one must be refused.
    for (int left = ask(RidingAlone{true}).uiMoveTimes; left > 0; --left) ask(RidingAlone{false});
    EXPECT_EQ(refusal(RidingAlone{false}), noMoves);
    clock.advance(ask(RidingAlone{true}).uiLeftSecs);
    ask(RidingAlone{false});
}

// On the road gold and camp experience are multiplied: by the folds of VIP 9, and by the level 60.
TEST_F(AnswersTest, MeetingsPayByRankAndLevel) {
    ASSERT_EQ(getVipRank(), 9);
    ASSERT_EQ(getPlayerLv(), 60);
    // The purse is a reference into the live record: it reads the old amount before the push and
    // the new one after the frames.
    const auto gain = [this](ERewardType kind, const std::int64_t& purse) {
        const AdventuresRow& met = *std::ranges::find(tb::Adventures, kind, &AdventuresRow::RewardType);
        const std::int64_t before = purse;
        server.push<RidingAlone>({.uiAdventureId = met.ID, .uiAddMoney = 100});
        frames(0.1);
        return double(purse - before) / met.Amount;
    };
    EXPECT_EQ(gain(ERewardType::RWT_GOLD, player().m_uiGold), 2.1) << "1000 twice, and 100";
    EXPECT_EQ(gain(ERewardType::RWT_CAMP_EXP, player().m_uiCampExp), 2 * 60);
}
