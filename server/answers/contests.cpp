#include "server/answers/contests.h"

#include "model/levels.h"
#include "model/messages/arena.h"
#include "server/answers/Mailbox.h"
#include "server/dealings.h"
#include "server/fight/battles.h"

#include <algorithm>
#include <array>
#include <utility>

// The contests between servers.

// ---- reports ------------------------------------------------------------------------------------------------------

namespace {

constexpr std::uint32_t firstOfThem = 2001, perRival = 10, perFighter = 1000; // the places in a report's number

std::uint32_t placeOf(const OtherPlayer& one) { return one.m_uiCID - firstOfThem; }

// The first of many possible fights that ends as it was told.
GroupRecord fightWonBy(const OtherPlayer& a, const OtherPlayer& b, std::uint64_t seed) {
    constexpr int tries = 20;
    GroupRecord fight;
    for (int i = 0; i < tries && !fight.bWin; ++i)
        fight = fightPlayers(troopOf(a), troopOf(b), seed + std::uint64_t(i) * 100'000);
    fight.charIdA = a.m_uiCID;
    return fight;
}

GroupRecord fightOfReport(std::uint32_t id) {
    return fightWonBy(people().at(id / perFighter), people().at(id % perFighter / perRival), id);
}

} // namespace

// Its number names both, so that it can be seen again.
BriefReport report(int index, const OtherPlayer& a, const OtherPlayer& b) {
    return {.reportId = placeOf(a) * perFighter + placeOf(b) * perRival + std::uint32_t(index),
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

const std::vector<PlaceReward>& placeRewards() {
    using Type = DF::MAILATTACHTYPE;
    static const std::vector<PlaceReward> all{
        {"冠军", {{Type::SAT_DIAMOND_GIFT, 0, 500}, {Type::SAT_ITEM_GIFT, "I383"_id.number(), 5}}},
        {"亚军", {{Type::SAT_DIAMOND_GIFT, 0, 300}, {Type::SAT_ITEM_GIFT, "I383"_id.number(), 3}}},
        {"四强", {{Type::SAT_GOLD_GIFT, 0, 50'000}, {Type::SAT_ITEM_GIFT, "I383"_id.number(), 2}}},
        {"八强", {{Type::SAT_GOLD_GIFT, 0, 20'000}}}};
    return all;
}

// ---- the two contests ---------------------------------------------------------------------------------------------

namespace {

using Type = DF::EWholeBattleType;
using Area = DF::EWholeBattleArea;
constexpr std::size_t areas = 3;

enum Refusals { notNow = 8436, hasBet = 8231, badStake = 8230, noReport = 8228 };

// What a player has done in one of the two: the line-ups are kept for the next time.
struct Contest {
    Course course{};
    bool isEnrolled = false, isThanked = false;
    std::vector<std::vector<int>> camps{}, orders{}; // of each team
    std::vector<int> substitutes{};
    std::vector<WholeBattleBet> bets = std::vector<WholeBattleBet>(areas);
    FIELDS(course, isEnrolled, isThanked, camps, orders, substitutes, bets)
};
struct Contests {
    Contest heroes{}, teams{};
    FIELDS(heroes, teams)
    Contest& of(Type type) { return type == Type::EWHB_SINGLE_BATTLE ? heroes : teams; }
};

// Who is left of the last eight: of each pair the first.
template <class Fighter> std::vector<Fighter> winnersOf(const std::vector<Fighter>& round) {
    std::vector<Fighter> winners;
    for (std::size_t i = 0; i < round.size(); i += 2) winners.push_back(round[i]);
    return winners;
}

// The last eight of an area, strong against weak. Whoever is strongest in the senior area isn't in the junior one.
std::vector<OtherPlayer> lastEight(Area area) {
    constexpr std::array<std::size_t, 8> strengths{0, 7, 3, 4, 1, 6, 2, 5};
    const std::size_t strongest = (areas - 1 - std::size_t(area)) * 2;
    std::vector<OtherPlayer> eight;
    for (const std::size_t strength : strengths) eight.push_back(people().at(strongest + strength));
    return eight;
}

std::vector<WholeBattleFighter> fighters(const std::vector<OtherPlayer>& players) {
    constexpr std::array homes{"桃园结义", "官渡之战", "赤壁烽火"};
    std::vector<WholeBattleFighter> all;
    for (const OtherPlayer& one : players) {
        const std::uint32_t home = placeOf(one) % std::uint32_t(homes.size());
        all.push_back({home + 1, one.m_uiCID, one.m_acPlayerName, homes[home], one.m_uiLeaderID});
    }
    return all;
}

Area areaOf(LocalServer::Account& account) {
    constexpr int middleFrom = 70, seniorFrom = 90;
    const ActingFor theirs(account);
    const int level = gameUtil::getPlayerLv();
    return level >= seniorFrom   ? Area::EWHB_SENIOR_AREA
           : level >= middleFrom ? Area::EWHB_MIDDLE_AREA
                                 : Area::EWHB_JUNIOR_AREA;
}

void showRounds(Course::Phase phase, WholeBattleState& state) {
    for (std::size_t area = 0; area < areas; ++area) {
        const auto eight = fighters(lastEight(Area(area))), four = winnersOf(eight), two = winnersOf(four);
        using None = std::vector<WholeBattleFighter>;
        state.TotalTop8Fighter.push_back(phase >= Course::eight ? eight : None(8));
        state.TotalTop4Fighter.push_back(phase >= Course::four ? four : None(4));
        state.TotalTop2Fighter.push_back(phase >= Course::two ? two : None(2));
        state.TotalFinalWinner.push_back(phase == Course::done ? two.front() : WholeBattleFighter{});
    }
}

std::vector<CardSlot> places(const std::vector<int>& slots) {
    std::vector<CardSlot> all;
    for (const int slot : slots) all.push_back({slot});
    return all;
}

// By letter, once. The strongest wins as a rule, so it brings little more than the stake.
void payBet(LocalServer& server, LocalServer::Account& account, WholeBattleBet& bet,
            const WholeBattleFighter& champion) {
    constexpr double factor = 1.2;
    const std::int64_t staked = std::exchange(bet.Gold, 0);
    if (staked <= 0 || bet.BetCharId != champion.CharID) return;
    const Mail& letter =
        account.of<Mailbox>().add(DF::MAILTYPE::SMT_SYSTEM_MESSAGE, "主公慧眼！押注的勇士夺冠，彩金奉上。",
                                  {{DF::MAILATTACHTYPE::SAT_GOLD_GIFT, 0, std::int64_t(factor * double(staked))}});
    announce(server, account, letter);
}

constexpr std::int64_t coinsForAll = 125;

void payForTakingPart(LocalServer& server, LocalServer::Account& account, Type type, Contest& contest) {
    if (!contest.isEnrolled || std::exchange(contest.isThanked, true)) return;
    contestCoins(account, type) += coinsForAll;
    const std::string coins = type == Type::EWHB_SINGLE_BATTLE ? "英雄币" : "群雄币";
    const std::string text =
        "感谢主公参赛！" + std::to_string(coinsForAll) + coins + "已存入大赛的兑换商店，另附薄礼。";
    announce(server, account,
             account.of<Mailbox>().add(DF::MAILTYPE::SMT_SYSTEM_MESSAGE, text,
                                       {{DF::MAILATTACHTYPE::SAT_GOLD_GIFT, 0, 10'000}}));
}

void show(LocalServer& server, LocalServer::Account& account, Type type, WholeBattleState& state) {
    Contest& contest = account.of<Contests>().of(type);
    if (contest.course.begin()) {
        contest.isEnrolled = contest.isThanked = false;
        contest.bets.assign(areas, {});
    }
    if (contest.camps.empty()) { // the leader alone, who leads each team
        const std::size_t teams = type == Type::EWHB_SINGLE_BATTLE ? 1 : 3;
        contest.camps.assign(teams, {0, emptySlot, emptySlot, emptySlot, emptySlot});
        contest.orders.assign(teams, {1, 2, 3, 4, 5});
        contest.substitutes.assign(DF::CAMP_TIBU_NUM, emptySlot);
    }
    const Course::Phase phase = contest.course.phase();
    showRounds(phase, state);
    if (phase == Course::done) {
        payForTakingPart(server, account, type, contest);
        for (std::size_t area = 0; area < areas; ++area)
            payBet(server, account, contest.bets[area], state.TotalFinalWinner[area]);
    }
    state.WholeBattleStatus = DF::EWholeBattleStatus(phase + 1);
    state.LeftSecond = contest.course.toNext();
    state.WHBPlayerEnrolArea = areaOf(account);
    state.TotalBetInfo = contest.bets;
    state.Camp = places(contest.camps.front());
    state.Backup = places(contest.substitutes);
    state.BattleForm = contest.orders.front();
    for (const std::vector<int>& team : contest.camps) state.TotalCamp.push_back(places(team));
    state.TotalBattleForm = contest.orders;
}

Contest& enrol(LocalServer::Account& account, Type type) {
    Contest& contest = account.of<Contests>().of(type);
    demand(contest.course.phase() == Course::enrolment, notNow);
    contest.isEnrolled = true;
    return contest;
}

// The player's own fights in the group stage, as they went.
constexpr std::uint32_t ownFights = 1'000'000;

GroupRecord ownFight(LocalServer::Account& account, const Contest& contest, std::uint32_t index) {
    const std::size_t team = index % contest.camps.size(), rival = people().size() - 1 - index;
    GroupRecord fight =
        fightPlayers(troopOf(player(account), contest.camps[team]), troopOf(people()[rival]), index + 1);
    fight.charIdA = account.id;
    return fight;
}

BriefReport ownReport(LocalServer::Account& account, const Contest& contest, int index) {
    const OtherPlayer rival = people()[people().size() - 1 - std::size_t(index)];
    BriefReport all = report(index, rival, rival);
    all.reportId = ownFights + std::uint32_t(index);
    all.charIdA = account.id;
    all.nameA = player(account).m_acPlayerName;
    if (ownFight(account, contest, std::uint32_t(index)).bWin) all.winnerId = account.id;
    return all;
}

} // namespace

ANSWER(YingXiongHuiEnter) { show(server, account, Type::EWHB_SINGLE_BATTLE, answer); }
ANSWER(QunYingHuiEnter) { show(server, account, Type::EWHB_TEAM_BATTLE, answer); }

ANSWER(YingXiongHuiBaoMing) {
    Contest& contest = enrol(account, Type::EWHB_SINGLE_BATTLE);
    contest.camps = {request.auiCampCardSlot};
    contest.orders = {request.aiBattleForm};
    contest.substitutes = request.auiBackupCardSlot;
}

ANSWER(QunYingHuiBaoMing) {
    Contest& contest = enrol(account, Type::EWHB_TEAM_BATTLE);
    contest.camps = request.auiCampCardSlot;
    contest.orders = request.aiBattleForm;
}

ANSWER(BattleGuessBet) {
    Contest& contest = account.of<Contests>().of(request.uiBattleType);
    WholeBattleBet& bet = contest.bets.at(std::size_t(request.uiBattleArea));
    demand(contest.course.phase() == Course::eight, notNow);
    demand(bet.BetCharId == 0, hasBet);
    demand(request.uiGold > 0, badStake);
    spend(player(account).m_uiGold, request.uiGold, noGold);
    bet = {request.uiBetAreaId, request.uiBetCharId, request.uiGold};
    answer.uiRemainGold = player(account).m_uiGold;
}

ANSWER(QunYingReward) {
    const bool isSingle = request.uiBattleType == Type::EWHB_SINGLE_BATTLE;
    const auto coins = isSingle ? DF::MAILATTACHTYPE::SAT_YINGXIONG : DF::MAILATTACHTYPE::SAT_QUNYING;
    std::int64_t amount = 16 * coinsForAll;
    for (PlaceReward place : placeRewards()) {
        place.kAttachMent.push_back({coins, 0, amount});
        answer.akWholeBattleInfo.push_back(std::move(place));
        amount /= 2;
    }
    answer.akWholeBattleInfo.push_back({"参与奖", {{coins, 0, coinsForAll}}});
}

// A contest a week.
ANSWER(QunXiongRiZhi) {
    constexpr int weeks = 4;
    for (int week = 0; week < weeks; ++week) {
        QunXiongRiZhi::Contest& past = answer.BattleLogInfo.emplace_back(2026, 5, 24 - 7 * week);
        for (std::size_t area = 0; area < areas; ++area) {
            const WholeBattleFighter champion = fighters(lastEight(Area(area))).at(std::size_t(week % 3) * 2);
            past.kChampionInfo.push_back({Area(area), champion.AreaName, champion.CharName});
        }
    }
}

ANSWER(ReportList) {
    const Contest& contest = account.of<Contests>().of(request.uiBattleType);
    const Course::Phase phase = contest.course.phase();
    if (request.uiType == 0) {
        constexpr int ownFightsInGroups = 3;
        for (int i = 0; contest.isEnrolled && phase > Course::groups && i < ownFightsInGroups; ++i)
            answer.briefReports.push_back(ownReport(account, contest, i));
        return;
    }
    constexpr int semiFinals = 5, final = 7;
    demand(phase >= (request.uiType >= final        ? Course::done
                     : request.uiType >= semiFinals ? Course::two
                                                    : Course::four),
           noReport);
    std::vector<OtherPlayer> round = lastEight(request.uiBattleArea);
    if (request.uiType >= semiFinals) round = winnersOf(round);
    if (request.uiType >= final) round = winnersOf(round);
    const int pair = request.uiType - (request.uiType >= final ? final : request.uiType >= semiFinals ? semiFinals : 1);
    for (int i = 0; i < int(contest.camps.size()); ++i) // team by team
        answer.briefReports.push_back(report(i, round.at(std::size_t(pair) * 2), round.at(std::size_t(pair) * 2 + 1)));
    for (BriefReport& one : answer.briefReports) {
        const auto pairs = fighters({*person(one.charIdA), *person(one.charIdB)});
        one.areaIdA = one.areaIdwin = pairs.front().AreaID;
        one.areaIdB = pairs.back().AreaID;
    }
}

ANSWER(ReportView) {
    const Contest& contest = account.of<Contests>().of(request.uiBattleType);
    answer = request.uiReportId >= ownFights ? ownFight(account, contest, request.uiReportId - ownFights)
                                             : fightOfReport(request.uiReportId);
}
