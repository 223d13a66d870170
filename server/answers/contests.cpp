#include "server/answers/contests.h"

#include "engine/base/clock.h"
#include "model/messages/arena.h"
#include "server/answers/Mailbox.h"
#include "server/dealings.h"
#include "server/fight/battles.h"

#include <algorithm>
#include <utility>

// The contests between servers.

namespace {
constexpr int secondsOfARound = 300, secondsOfADay = 86400;
}

Course::Round Course::round() const {
    if (begun == 0 || isOver()) return notBegun;
    return Round(std::min<std::int64_t>((wallTime::seconds() - begun) / secondsOfARound, done));
}
int Course::toNext() const {
    const Round now = round();
    if (now == notBegun) return secondsOfADay;
    const int end = now == done ? secondsOfADay : (now + 1) * secondsOfARound;
    return int(begun + end - wallTime::seconds());
}
void Course::begin() { begun = wallTime::seconds(); }
bool Course::isOver() const { return begun != 0 && wallTime::seconds() - begun >= secondsOfADay; }

void payBet(LocalServer& server, LocalServer::Account& account, std::uint32_t on, std::int64_t& gold) {
    constexpr int factor = 3;
    const std::int64_t staked = std::exchange(gold, 0);
    if (staked <= 0 || on != people().front().m_uiCID) return;
    const Mail& letter =
        account.of<Mailbox>().add(DF::MAILTYPE::SMT_SYSTEM_MESSAGE, "主公慧眼！押注的勇士夺冠，彩金奉上。",
                                  {{DF::MAILATTACHTYPE::SAT_GOLD_GIFT, 0, factor * staked}});
    announce(server, account, letter);
}

BriefReport report(int index, const OtherPlayer& a, const OtherPlayer& b) {
    return {.reportId = std::uint32_t(index + 1),
            .index = index,
            .charIdA = a.m_uiCID,
            .areaIdA = 1,
            .nameA = a.m_acPlayerName,
            .charIdB = b.m_uiCID,
            .areaIdB = 1,
            .nameB = b.m_acPlayerName,
            .winnerId = a.m_uiCID,
            .areaIdwin = 1};
}

GroupRecord fightOfReport(std::uint32_t id) {
    const OtherPlayer& a = people().at(std::size_t(id) - 1);
    GroupRecord wave = fightPlayers(troopOf(a), troopOf(people()[7]), id);
    wave.charIdA = a.m_uiCID;
    return wave;
}

const std::vector<PlaceReward>& placeRewards() {
    using Type = DF::MAILATTACHTYPE;
    static const std::vector<PlaceReward> all{
        {"冠军", {{Type::SAT_DIAMOND_GIFT, 0, 500}, {Type::SAT_ITEM_GIFT, "I383"_id.number(), 5}}},
        {"亚军", {{Type::SAT_DIAMOND_GIFT, 0, 300}, {Type::SAT_ITEM_GIFT, "I383"_id.number(), 3}}},
        {"四强", {{Type::SAT_GOLD_GIFT, 0, 50'000}, {Type::SAT_ITEM_GIFT, "I383"_id.number(), 2}}},
        {"八强", {{Type::SAT_GOLD_GIFT, 0, 20'000}}}};
    return all;
}

namespace {

constexpr std::size_t areas = 3;

WholeBattleFighter fighter(std::size_t i) {
    const OtherPlayer& one = people()[i];
    return {1, one.m_uiCID, one.m_acPlayerName, "桃园结义", one.m_uiLeaderID};
}

// What a player has done in one of the two contests: enrolled, after which the last eight are known, and bet.
struct Contest {
    Course course{};
    std::vector<WholeBattleBet> bets = std::vector<WholeBattleBet>(areas);
    FIELDS(course, bets)
};
struct Contests {
    Contest heroes{}, teams{};
    FIELDS(heroes, teams)
    Contest& of(DF::EWholeBattleType type) { return type == DF::EWholeBattleType::EWHB_SINGLE_BATTLE ? heroes : teams; }
};

void show(LocalServer& server, LocalServer::Account& account, Contest& contest, WholeBattleState& state) {
    using enum DF::EWholeBattleStatus;
    constexpr DF::EWholeBattleStatus statuses[]{EWHB_ENROL_OPEN, EWHB_EIGHT_FIGHT, EWHB_FOUR_FIGHT, EWHB_FINAL_FIGHT,
                                                EWHB_FINAL_DONE};
    const Course::Round round = contest.course.round();
    if (round == Course::done)
        for (WholeBattleBet& bet : contest.bets) payBet(server, account, bet.BetCharId, bet.Gold);
    state.WholeBattleStatus = statuses[round + 1];
    state.LeftSecond = contest.course.toNext();
    state.TotalBetInfo = contest.bets;
    state.TotalTop4Fighter.assign(areas, std::vector<WholeBattleFighter>(4));
    state.TotalTop2Fighter.assign(areas, std::vector<WholeBattleFighter>(2));
    state.TotalFinalWinner.resize(areas);
    std::vector<WholeBattleFighter> eight;
    for (std::size_t i = 0; i < 8; ++i) eight.push_back(fighter(i));
    state.TotalTop8Fighter.assign(areas, eight);
    const auto four = winnersOf(eight), two = winnersOf(four);
    if (round >= Course::four) state.TotalTop4Fighter.assign(areas, four);
    if (round >= Course::two) state.TotalTop2Fighter.assign(areas, two);
    if (round == Course::done) state.TotalFinalWinner.assign(areas, two.front());
    const std::vector<CardSlot> alone{{0}, {}, {}, {}, {}};
    const std::vector<int> order{1, 2, 3, 4, 5};
    state.Camp = alone;
    state.Backup.resize(DF::CAMP_TIBU_NUM);
    state.BattleForm = order;
    state.TotalCamp.assign(3, alone);
    state.TotalBattleForm.assign(3, order);
}

} // namespace

ANSWER(YingXiongHuiEnter) { show(server, account, account.of<Contests>().heroes, answer); }
ANSWER(YingXiongHuiBaoMing) { account.of<Contests>().heroes.course.begin(); }
ANSWER(QunYingHuiEnter) { show(server, account, account.of<Contests>().teams, answer); }
ANSWER(QunYingHuiBaoMing) { account.of<Contests>().teams.course.begin(); }

ANSWER(BattleGuessBet) {
    std::int64_t& gold = player(account).m_uiGold;
    if (gold < request.uiGold) throw Refused{noGold};
    account.of<Contests>().of(request.uiBattleType).bets.at(std::size_t(request.uiBattleArea)) = {
        request.uiBetAreaId, request.uiBetCharId, request.uiGold};
    answer.uiRemainGold = gold -= request.uiGold;
}

ANSWER(QunYingReward) { answer.akWholeBattleInfo = placeRewards(); }

ANSWER(QunXiongRiZhi) {
    using Area = DF::EWholeBattleArea;
    answer.BattleLogInfo = {{2026,
                             5,
                             1,
                             {{Area::EWHB_JUNIOR_AREA, "桃园结义", people()[2].m_acPlayerName},
                              {Area::EWHB_MIDDLE_AREA, "官渡之战", people()[1].m_acPlayerName},
                              {Area::EWHB_SENIOR_AREA, "赤壁烽火", people()[0].m_acPlayerName}}}};
}

ANSWER(ReportList) { answer.briefReports.push_back(report(0, people()[0], people()[7])); }
ANSWER(ReportView) { answer = fightOfReport(request.uiReportId); }
