#include "model/inventory.h"
#include "model/messages/arena.h"
#include "model/messages/social.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

TEST_F(AnswersTest, ContestsKeepTheirLineUpsAndBets) {
    const auto line = ask(ArenaInfo{}).kCamp;
    server.refuse("ArenaInfo", 1);
    refusal(ArenaInfo{});
    server.refuse("ArenaInfo", 0);
    EXPECT_EQ(nationArenaFormation.kCamp.size(), line.size()) << "a refused request leaves the line-up alone";

    nationArenaFormation.kCamp[1].uiCardSlot = 7;
    ask(ArenaEnrol{nationArenaFormation.kCamp, nationArenaFormation.kBackup, nationArenaFormation.aiBattleForm});
    const auto fighters = ask(ArenaInfo{}).akTop8Fighter;
    EXPECT_EQ(nationArenaFormation.kCamp[1].uiCardSlot, 7);
    ask(ArenaGuessBet{fighters.at(3).uiCID, 50'000});
    EXPECT_EQ(ask(ArenaInfo{}).uiBetCharId, fighters[3].uiCID);

    const auto area = DF::EWholeBattleArea::EWHB_MIDDLE_AREA;
    const auto& state = ask(YingXiongHuiEnter{});
    const WholeBattleFighter favourite = state.TotalTop8Fighter.at(std::size_t(area)).at(0);
    ask(BattleGuessBet{DF::EWholeBattleType::EWHB_SINGLE_BATTLE, area, favourite.CharID, favourite.AreaID, 100'000});
    EXPECT_EQ(ask(YingXiongHuiEnter{}).TotalBetInfo.at(std::size_t(area)).Gold, 100'000);
}

TEST_F(AnswersTest, AContestGoesOnToItsChampionAndPaysTheBet) {
    ask(ArenaEnrol{});
    const std::uint32_t favourite = ask(ArenaInfo{}).akTop8Fighter.at(0).uiCID;
    ask(ArenaGuessBet{favourite, 50'000});
    const std::size_t letters = ask(GetMail{}).mails.size();
    clock.advance(300);
    EXPECT_EQ(ask(ArenaInfo{}).auiTop4Fighter.size(), 4u);
    clock.advance(600);
    EXPECT_EQ(ask(ArenaInfo{}).uiFinalWinner, favourite);
    EXPECT_EQ(ask(GetMail{}).mails.size(), letters + 1) << "the bet is won";
    clock.advance(86'400);
    ASSERT_TRUE(lr.req(ArenaInfo{}));
    frames(0.1);
    EXPECT_EQ(ArenaInfoData->eNationArenaStatus, NationArenaStatus::enrol) << "the next one is open";
}
