/*
 * Plays the national arena and the contest between servers by moving the clock: enrolment first,
 * the last eight after 600 seconds, the end 900 seconds later. Bets and line-ups are placed at the
 * right stage, and letters, reports and the log are read after it. Where an outcome must be known
 * beforehand, foresee runs ahead, and the test then goes on from the moment before. Slots in a
 * line-up must not pass to another card when theirs is gone.
 */
#include "model/inventory.h"
#include "model/messages/arena.h"
#include "model/messages/cards.h"
#include "model/messages/shops.h"
#include "model/messages/social.h"
#include "server/people.h"
#include "tests/support/AnswersTest.h"

#include <algorithm>
#include <set>

TEST_F(AnswersTest, TheNationalArenaKeepsItsLineUpAndBet) {
    ArenaInfo::Answer state = ask(ArenaInfo{});
    state.kCamp[1].uiCardSlot = 7;
    // Enrols with the state just received, changed in one place, so that the place can be
    // recognised after the last eight are known.
    const ArenaEnrol lineUp{state.kCamp, state.kBackup, state.aiBattleForm};
    ask(lineUp);
    EXPECT_NE(refusal(lineUp), 0) << "once";
    EXPECT_NE(refusal(ArenaGuessBet{2001, 50'000}), 0) << "the last eight aren't known yet";
    clock.advance(600);
    state = ask(ArenaInfo{});
    EXPECT_EQ(state.kCamp[1].uiCardSlot, 7);
    ask(ArenaGuessBet{state.akTop8Fighter.at(3).uiCID, 50'000});
    EXPECT_NE(refusal(ArenaGuessBet{state.akTop8Fighter[4].uiCID, 50'000}), 0) << "only one";
    // The refused second bet has left the first one standing.
    EXPECT_EQ(ask(ArenaInfo{}).uiBetCharId, state.akTop8Fighter[3].uiCID);
}

TEST_F(AnswersTest, AContestBeginsAnewWhenTheClockWasAhead) {
    ask(YingXiongHuiEnter{});
    // The contest was begun at a time that now lies 100 days ahead. Entering again must open a
    // fresh enrolment with its full 300 seconds instead of waiting for that time.
    clock.setWall(clock.wallMilliseconds() - 100 * 86'400'000LL);
    EXPECT_EQ(ask(YingXiongHuiEnter{}).WholeBattleStatus, DF::EWholeBattleStatus::EWHB_ENROL_OPEN);
    EXPECT_EQ(ask(YingXiongHuiEnter{}).LeftSecond, 300);
}

TEST_F(AnswersTest, AContestBetweenServersKeepsItsLineUpAndPaysABetInEachArea) {
    using enum DF::EWholeBattleArea;
    const auto type = DF::EWholeBattleType::EWHB_SINGLE_BATTLE;
    EXPECT_EQ(ask(YingXiongHuiEnter{}).WholeBattleStatus, DF::EWholeBattleStatus::EWHB_ENROL_OPEN);
    const std::vector<int> order{2, 1, 3, 4, 5};
    // Five places with the last left empty, an order that differs from the plain 1 to 5, and ten
    // empty places behind them.
    ask(YingXiongHuiBaoMing{{0, 1, 2, 3, emptySlot}, order, std::vector<int>(10, emptySlot)});
    EXPECT_EQ(ask(YingXiongHuiEnter{}).BattleForm, order);
    EXPECT_NE(refusal(BattleGuessBet{type, EWHB_JUNIOR_AREA, 2001, 1, 50'000}), 0) << "nobody stands there yet";

    clock.advance(600);
    // Looks 900 seconds ahead to learn who wins. The clock is back at the betting stage
    // afterwards, which is why the same 900 seconds are advanced again below.
    const YingXiongHuiEnter::Answer end = foresee([this] {
        clock.advance(900);
        return ask(YingXiongHuiEnter{});
    });
    // Index 1 is the middle area, in the list of winners as in that of bets.
    const WholeBattleFighter favourite = end.TotalFinalWinner.at(1);
    ask(BattleGuessBet{type, EWHB_MIDDLE_AREA, favourite.CharID, favourite.AreaID, 100'000});
    EXPECT_NE(refusal(BattleGuessBet{type, EWHB_MIDDLE_AREA, favourite.CharID, favourite.AreaID, 100'000}), 0);
    EXPECT_EQ(ask(YingXiongHuiEnter{}).TotalBetInfo.at(1).Gold, 100'000);
    EXPECT_EQ(ask(ReportList{0, EWHB_JUNIOR_AREA, type}).briefReports.size(), 3u) << "the player's own fights";
    EXPECT_NE(refusal(ReportList{7, EWHB_MIDDLE_AREA, type}), 0) << "the final isn't fought yet";

    const std::size_t letters = ask(GetMail{}).mails.size();
    clock.advance(900);
    const std::uint32_t champion = ask(YingXiongHuiEnter{}).TotalFinalWinner.at(1).CharID;
    // The contest must end as foreseen, or the bet below would be on a loser and the sums would
    // mean nothing.
    ASSERT_EQ(champion, favourite.CharID);
    const std::vector<Mail> mails = ask(GetMail{}).mails;
    ASSERT_EQ(mails.size(), letters + 2) << "what the bet has won, and thanks for taking part";
    const std::int64_t gold = player().m_uiGold;
    // New letters are appended, so the old count is the index of the first new one, which carries
    // the prize.
    ask(UseMail{mails[letters].mailId, MailUse::take});
    const auto strength = [](const WholeBattleFighter& one) { return person(one.CharID)->m_uiShenbing; };
    const auto stronger = std::ranges::count_if(end.TotalTop8Fighter.at(1),
                                                [&](const auto& one) { return strength(one) > strength(favourite); });
    // The stake was 100,000. The strongest of the eight brings 150,000; one with two stronger
    // rivals brings 150,000 + 2 * 100,000 = 350,000.
    EXPECT_EQ(player().m_uiGold, gold + 150'000 + 100'000 * stronger) << "an outsider brings more";
    const BriefReport final = ask(ReportList{7, EWHB_MIDDLE_AREA, type}).briefReports.at(0);
    EXPECT_EQ(final.winnerId, champion);
    // The report tells the fight from the side of charIdA, so it is a win just when that one is
    // the champion.
    EXPECT_EQ(ask(ReportView{final.reportId, EWHB_MIDDLE_AREA, type}).bWin, final.charIdA == champion)
        << "as it was told";
}

TEST_F(AnswersTest, TheNextCardDoesNotTakeASoldOnesPlaceInAContest) {
    const std::vector<int> none(10, emptySlot);
    ask(YingXiongHuiEnter{});
    // Slot 7 is enrolled in both contests before its card is sold; the draw then has to fill that
    // very slot.
    ask(YingXiongHuiBaoMing{{0, 7, emptySlot, emptySlot, emptySlot}, {1, 2, 3, 4, 5}, none});
    ArenaInfo::Answer arena = ask(ArenaInfo{});
    arena.kCamp[1].uiCardSlot = 7;
    ask(ArenaEnrol{arena.kCamp, arena.kBackup, arena.aiBattleForm});
    ask(cardProtect{7, 0});
    ask(CardSell{1, {7}});
    ask(CardLottery{"RK04"_id, 1, 1, 0});
    ASSERT_TRUE(getBagInfo(7));
    EXPECT_EQ(ask(YingXiongHuiEnter{}).Camp.at(1).uiCardSlot, emptySlot);
    EXPECT_EQ(ask(ArenaInfo{}).kCamp.at(1).uiCardSlot, emptySlot);
}

TEST_F(AnswersTest, ABetOnTheNationsChampionDoublesAndAnyOtherHalves) {
    ask(ArenaInfo{});
    clock.advance(600);
    const auto eight = ask(ArenaInfo{}).akTop8Fighter;
    std::multiset<std::int64_t> paid;
    // Each of the eight gets the bet in a future of its own, starting from the same moment, so one
    // contest can be tried with all outcomes of the bet.
    for (const auto& fighter : eight)
        paid.insert(foresee([&] {
            ask(ArenaGuessBet{fighter.uiCID, 50'000});
            clock.advance(900);
            ask(ArenaInfo{});
            // Read after the stake has been paid, so the difference is the whole payment: 100,000
            // or 25,000 for a stake of 50,000.
            const std::int64_t gold = player().m_uiGold;
            ask(UseMail{ask(GetMail{}).mails.back().mailId, MailUse::take});
            return player().m_uiGold - gold;
        }));
    EXPECT_EQ(paid.count(100'000), 1u);
    // A multiset keeps equal payments apart, so the halves can be counted: all but one.
    EXPECT_EQ(paid.count(25'000), eight.size() - 1);
}

TEST_F(AnswersTest, AContestGoesOnToItsChampionAndPaysTheBet) {
    const ArenaInfo::Answer state = ask(ArenaInfo{});
    ask(ArenaEnrol{state.kCamp, state.kBackup, state.aiBattleForm});
    clock.advance(600);
    const std::uint32_t favourite = ask(ArenaInfo{}).akTop8Fighter.at(0).uiCID;
    ask(ArenaGuessBet{favourite, 50'000});
    const std::size_t letters = ask(GetMail{}).mails.size();
    // After 300 seconds four are left, and 600 more bring the end.
    clock.advance(300);
    EXPECT_EQ(ask(ArenaInfo{}).auiTop4Fighter.size(), 4u);
    clock.advance(600);
    const ArenaInfo::Answer end = ask(ArenaInfo{});
    EXPECT_EQ(std::ranges::count(end.auiTop2Fighter, end.uiFinalWinner), 1);
    const std::vector<Mail> mails = ask(GetMail{}).mails;
    // The player enrolled as well as bet, hence two letters.
    ASSERT_EQ(mails.size(), letters + 2) << "what comes of the bet, and of the place";
    // Whether the favourite wins isn't settled here, so the wording expected follows the outcome.
    const char* words = end.uiFinalWinner == favourite ? "双倍彩金" : "退还一半";
    EXPECT_TRUE(
        std::ranges::any_of(mails, [&](const Mail& one) { return one.Content.find(words) != std::string::npos; }));
    clock.advance(86'400);
    // Sent by hand, with a tenth of a second of frames for the answer to arrive in ArenaInfoData.
    ASSERT_TRUE(lr.req(ArenaInfo{}));
    frames(0.1);
    EXPECT_EQ(ArenaInfoData->eNationArenaStatus, NationArenaStatus::enrol) << "the next one is open";
}

TEST_F(AnswersTest, ChampionsWhoWereSeenWinEnterTheLog) {
    const auto type = DF::EWholeBattleType::EWHB_SINGLE_BATTLE;
    ask(YingXiongHuiEnter{});
    const std::size_t before = ask(QunXiongRiZhi{type}).BattleLogInfo.size();
    // 600 seconds to the last eight and 900 to the end, in one step.
    clock.advance(1500);
    const std::vector<WholeBattleFighter> champions = ask(YingXiongHuiEnter{}).TotalFinalWinner;
    const std::vector<QunXiongRiZhi::Contest> log = ask(QunXiongRiZhi{type}).BattleLogInfo;
    ASSERT_EQ(log.size(), before + 1);
    // The newest contest stands at the front, its champions in the same order of areas as the
    // winners.
    for (std::size_t area = 0; area < champions.size(); ++area)
        EXPECT_EQ(log.front().kChampionInfo.at(area).acCharName, champions[area].CharName);
}

TEST_F(AnswersTest, OnSaturdaysAllBeautiesMayFight) {
    while (dayOfWeek() != 6) clock.advance(24 * 3600);
    const ArenaInfo::Answer& state = ask(ArenaInfo{});
    EXPECT_EQ(state.uiOnlyGirlBattle, 1);
    // A girl may fight if her card's nation is among the valid ones, and it must be listed just
    // once.
    for (const Concubine& girl : player().m_kConcubines)
        EXPECT_EQ(std::ranges::count(state.aeValidNation, tb::Card[girl.uiCardID].CardNation), 1)
            << girl.uiCardID.text();
}

TEST_F(AnswersTest, WhoeverIsMadeOfAnEnrolledHeroDoesNotTakeHisPlaceInAContest) {
    const auto recipes = ask(QueryComposeCard{}).kComCard;
    const ComposableCard recipe = *std::ranges::find(recipes, 1, &ComposableCard::bCan);
    const std::vector<int> none(10, emptySlot);
    ask(YingXiongHuiEnter{});
    // The hero enrolled is the recipe's first material, which composing uses up. His place must be
    // empty even if the new card lands in his slot.
    ask(YingXiongHuiBaoMing{{0, recipe.kStuffCards[0], emptySlot, emptySlot, emptySlot}, {1, 2, 3, 4, 5}, none});
    ask(ComposeCard{recipe.uiCardID});
    EXPECT_EQ(ask(YingXiongHuiEnter{}).Camp.at(1).uiCardSlot, emptySlot);
}
