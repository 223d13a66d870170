/*
 * Plays the arena against the server: fights on the ladder, the charts, and the lottery that is
 * paid with prestige. QueryArenaData keeps the last view of the ladder. A fight does not refresh
 * the ranks in it for these checks, so QueryArena is asked again before they are read, whereas the
 * lottery's answers update the prestige and the draws left, on which the loops depend.
 */
#include "model/harem.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/arena.h"
#include "model/slotGame.h"
#include "tables/BaoXiang.h"
#include "tables/VipExp.h"
#include "tests/support/AnswersTest.h"

#include <algorithm>

namespace {

enum Result { noTimes = 29, noPrestige = 8241, alreadyWorshipped = 8242 };

// Needs an earlier QueryArena whose list contains the player. The reference points into that
// answer, so it is read at once and not kept.
const LadderPlayer& ownRow() { return *rowWith(QueryArenaData->pkSimPlayer, &LadderPlayer::m_uiCID, player().m_uiCID); }

} // namespace

TEST_F(AnswersTest, TheLadderIsClimbedAndPrestigeSpent) {
    ask(QueryArena{});
    const int rank = ownRow().m_uiArenaRanking;
    const std::uint32_t champion = QueryArenaData->pkSimPlayer.front().m_uiCID;
    // The list starts with rank 1 at index 0, so the player directly above is at rank - 2: for
    // rank 5 that is index 3, rank 4.
    const std::uint32_t rival = QueryArenaData->pkSimPlayer.at(std::size_t(rank - 2)).m_uiCID;
    const auto challenge = [this](std::uint32_t other) -> const auto& {
        return ask(ArenaBattle{other, player().m_uiBattleForm});
    };
    EXPECT_FALSE(challenge(champion).bWin);
    ask(QueryArena{});
    EXPECT_EQ(ownRow().m_uiArenaRanking, rank) << "a defeat changes nothing";
    constexpr int free = 10;
    const int paid = getVipPrivileges().ArenaChargeTimes;
    std::int64_t prestige = QueryArenaData->uiReputation;
    // Starts at 2 because the defeat by the champion has used the first free fight.
    for (int fight = 2; fight <= free + paid; ++fight) {
        const std::int64_t diamonds = player().m_uiMoney;
        const auto& battle = challenge(rival);
        EXPECT_EQ(fightGroupData->bWin, battle.bWin);
        prestige += battle.bWin ? 10 : 5;
        // Two comparisons, in spite of the spacing: whether diamonds went down must equal whether
        // the fight number is above free. The tenth fight costs nothing, the eleventh does.
        EXPECT_EQ(player().m_uiMoney<diamonds, fight> free);
    }
    EXPECT_EQ(refusal(ArenaBattle{rival, {}}), noTimes);
    ask(QueryArena{});
    EXPECT_EQ(ownRow().m_uiArenaRanking, rank - 1);
    EXPECT_EQ(QueryArenaData->uiReputation, prestige) << "as the results have told it";

    while (QueryArenaData->uiLeftTimes > 0) ask(ArenaLottery{});
    // Ten draws at 100 each until uiLeftTimes has run out.
    EXPECT_EQ(QueryArenaData->uiReputation, prestige - 1000);
    ask(ArenaLottery{}); // the free one
    while (QueryArenaData->uiReputation >= 100) ask(ArenaLottery{});
    EXPECT_EQ(refusal(ArenaLottery{}), noPrestige);

    ask(ArenaAdore{champion});
    EXPECT_EQ(refusal(ArenaAdore{champion}), alreadyWorshipped);
}

TEST_F(AnswersTest, ChartsTellHowFarAndHowMuchFurtherThanYesterday) {
    constexpr int powers = 2, stages = 3;
    ask(Rank{1, stages});
    EXPECT_EQ(RankData->kSelfChart.iScore, player().m_uiStageID.number());
    for (const Rank::Row& row : RankData->kChart) EXPECT_EQ(row.iRiseOrder, 0) << "there is no yesterday";

    clock.advance(24 * 3600);
    const Rank::Row before = ask(Rank{1, powers}).kSelfChart;
    // Somebody already in first place could not rise.
    ASSERT_GT(before.iOrder, 1);
    const std::string overtaken = RankData->kChart.front().name;
    // One point more than the leader brings the player to the top. From place 8 that is a rise of
    // 7, and the former leader falls by one.
    player(*account).m_uiShenbing = player().m_uiShenbing = int(RankData->kChart.front().iScore) + 1;
    ask(Rank{1, powers});
    EXPECT_EQ(RankData->kSelfChart.iRiseOrder, before.iOrder - 1);
    EXPECT_EQ(RankData->kChart.at(1).name, overtaken);
    EXPECT_EQ(RankData->kChart.at(1).iRiseOrder, -1);
}

// The harem's roster sends the player there for them.
TEST_F(AnswersTest, TheArenasLotteryHasEachBeautyWhoBelongsToNoNation) {
    const std::vector<const BaoXiangRow*> prizes = tb::BaoXiangOfPool.all("RK10"_id);
    for (const CharId beauty : beautiesOnReels())
        EXPECT_EQ(std::ranges::count(prizes, beauty, &BaoXiangRow::ItemID), 1) << beauty.text();

    // She is taken from both copies and the harem level is worked out anew, so that her return is
    // worth exactly one level.
    for (PlayerRecord* role : bothSides()) {
        std::erase_if(role->m_kConcubines, [](const Concubine& girl) { return girl.uiCardID == "H082"_id; });
        role->m_uiHaremLv = haremLevelOf(*role);
    }
    const int before = player().m_uiHaremLv;
    const CharId prize = (*std::ranges::find(prizes, "H082"_id, &BaoXiangRow::ItemID))->ID;
    // Pushed as an answer, since a real draw would leave the prize to chance.
    server.push<ArenaLottery>({.uiItemID = prize});
    frames(0.1);
    EXPECT_EQ(player().m_uiHaremLv, before + 1) << "as soon as she comes";
}
