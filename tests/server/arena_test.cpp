/*
 * Plays the contests between players and the fights for boss fragments against the test server.
 * Where a screen of the game would book a result, a callback given to ask does it, so that the
 * client's record can keep up with the server's. Limits are reached by repeating requests or by
 * setting a balance just before the call, and the result code tells which limit refused.
 */
#include "model/bossFragments.h"
#include "model/inventory.h"
#include "model/messages/arena.h"
#include "tables/BossCompose.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

namespace {

enum Result { noFriendPoints = 19, noTimes = 29, noPrestige = 8241, noFragments = 8459 };

// Looks up the player's row in the last ladder answer. QueryArena has to be answered first and the
// player must be in the list, because the result is used without a check; a later answer may
// replace the row.
const LadderPlayer& ownRow() {
    return *rowWith(roleQueryArenaData->pkSimPlayer, &LadderPlayer::m_uiCID, player().m_uiCID);
}

} // namespace

TEST_F(AnswersTest, TheLadderIsClimbedAndPrestigeSpent) {
    ask(QueryArena{});
    const int rank = ownRow().m_uiArenaRanking;
    // The id is copied, so all fifteen fights go against the same rival even if the list changes.
    const std::uint32_t rival = roleQueryArenaData->pkSimPlayer[2].m_uiCID;
    for (int fight = 1; fight <= 15; ++fight) {
        const std::int64_t diamonds = player().m_uiMoney;
        const auto& battle = ask(ArenaBattle{rival, player().m_uiBattleForm}, [] { addVitality("V004"_id); });
        EXPECT_EQ(fightGroupData->bWin, battle.bWin);
        // Compares two truths: whether diamonds were spent, and whether this is the eleventh fight
        // or a later one.
        EXPECT_EQ(player().m_uiMoney<diamonds, fight> 10) << "ten fights are free";
    }
    EXPECT_EQ(refusal(ArenaBattle{rival, {}}), noTimes);
    ask(QueryArena{});
    // The rival stood at index 2, the third row, and beating that player brings place 3.
    EXPECT_EQ(ownRow().m_uiArenaRanking, 3) << "was " << rank;

    while (roleQueryArenaData->uiLeftTimes > 0) ask(ArenaLottery{});
    EXPECT_EQ(roleQueryArenaData->uiReputation, 0);
    ask(ArenaLottery{}); // the free one
    EXPECT_EQ(refusal(ArenaLottery{}), noPrestige);
}

TEST_F(AnswersTest, ContestsKeepTheirLineUpsAndBets) {
    const auto line = ask(ArenaInfo{}).kCamp;
    // The server is told to refuse with 1; setting 0 again lets the later requests through.
    server.refuse("ArenaInfo", 1);
    refusal(ArenaInfo{});
    server.refuse("ArenaInfo", 0);
    EXPECT_EQ(nationArenaFormation.kCamp.size(), line.size()) << "a refused request leaves the line-up alone";

    // Changed on the client alone and then sent. That slot 7 is still there after another
    // ArenaInfo shows that the server has kept it.
    nationArenaFormation.kCamp[1].uiCardSlot = 7;
    ask(ArenaEnrol{nationArenaFormation.kCamp, nationArenaFormation.kBackup, nationArenaFormation.aiBattleForm});
    const auto fighters = ask(ArenaInfo{}).akTop8Fighter;
    EXPECT_EQ(nationArenaFormation.kCamp[1].uiCardSlot, 7);
    ask(ArenaGuessBet{fighters.at(3).uiCID, 50'000});
    EXPECT_EQ(ask(ArenaInfo{}).uiBetCharId, fighters[3].uiCID);

    const auto area = DF::EWholeBattleArea::EWHB_MIDDLE_AREA;
    const auto& state = ask(YingXiongHuiEnter{});
    // Copied out of the answer, because the request for the bet and the next YingXiongHuiEnter
    // come before its last use.
    const WholeBattleFighter favourite = state.TotalTop8Fighter.at(std::size_t(area)).at(0);
    ask(BattleGuessBet{DF::EWholeBattleType::EWHB_SINGLE_BATTLE, area, favourite.CharID, favourite.AreaID, 100'000});
    EXPECT_EQ(ask(YingXiongHuiEnter{}).TotalBetInfo.at(std::size_t(area)).Gold, 100'000);
}

TEST_F(AnswersTest, BossFragmentsAreSeizedAndComposed) {
    ask(GetBossInfo{});
    const BossComposeRow& boss = tb::BossCompose["A001"_id];
    EXPECT_EQ(refusal(BossSuiPianHeCheng{boss.ID}), noFragments);

    // The fragment to fight for is chosen first; the fight that follows refers to this choice.
    ask(BossSuiQiangDuo{boss.Materials.back()});
    const std::int64_t gold = player().m_uiGold;
    ask(BossSuiFight{1, 1});
    // The fight brings five fragments, with 1000 gold for each.
    EXPECT_EQ(getBossSuiPianNum(boss.Materials.back()), 5);
    EXPECT_EQ(player().m_uiGold, gold + 5 * 1000);

    // Composing uses up one of the fragments, 5 - 1 = 4, and the callback adds the boss to the
    // client's own list.
    ask(BossSuiPianHeCheng{boss.ID}, [&] { roleDate->uiBossId.push_back(boss.ID); });
    EXPECT_EQ(getBossSuiPianNum(boss.Materials.back()), 4);
    // 99 friend points, set on both sides, are too few for the fight that is paid with them.
    player().m_uiFriend = player(*account).m_uiFriend = 99;
    EXPECT_EQ(refusal(BossSuiFight{0, 1}), noFriendPoints);
}

TEST_F(AnswersTest, AFightWithTheWorldBossIsBookedByItsResultScreen) {
    const std::int64_t hp = ask(GetSaberInfo{}).uiBossHp;
    ask(FightBoss{1}, [] {
        const FightBoss::Answer& result = *FightBossData;
        // Gold and diamonds arrive as new balances and are assigned, while experience arrives as a
        // gain and is added.
        player().m_uiGold = result.uiRestGold;
        player().m_uiMoney = result.uiRestMoney;
        player().m_uiCampExp += result.uiExp;
        for (const auto& item : result.kItems) addItem(item.uiItemId, item.uiItemNum);
    });
    ASSERT_TRUE(fightGroupData);
    EXPECT_EQ(ask(GetSaberInfo{}).uiBossHp, hp - FightBossData->uiDamage);
    // A mark to recognise the old battle by: the refused fight must not overwrite it.
    fightGroupData->iType = 5;
    server.refuse("FightBoss", 43);
    refusal(FightBoss{1});
    EXPECT_EQ(fightGroupData->iType, 5) << "a refused fight took the place of the last battle";
}
