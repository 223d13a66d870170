#include "server/answers/contests.h"

#include "model/levels.h"
#include "model/messages/arena.h"
#include "server/Knockout.h"
#include "server/answers/Mailbox.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/fight/battles.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <utility>

// The contests between servers.

BriefReport report(int index, const OtherPlayer& a, const OtherPlayer& b) {
    return {.index = index,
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
    std::vector<Knockout> knockouts{}; // by area
    bool isEnrolled = false, isThanked = false;
    std::vector<std::vector<int>> camps{}, orders{}; // of each team
    std::vector<int> substitutes{};
    std::vector<WholeBattleBet> bets = std::vector<WholeBattleBet>(areas);
    FIELDS(course, knockouts, isEnrolled, isThanked, camps, orders, substitutes, bets)
};
struct Contests {
    Contest heroes{}, teams{};
    FIELDS(heroes, teams)
    Contest& of(Type type) { return type == Type::EWHB_SINGLE_BATTLE ? heroes : teams; }
};

// The last eight of an area, strong against weak. Whoever is strongest in the senior area isn't in the junior one.
std::vector<OtherPlayer> lastEight(Area area) {
    constexpr std::array<std::size_t, 8> strengths{0, 7, 3, 4, 1, 6, 2, 5};
    const std::size_t strongest = (areas - 1 - std::size_t(area)) * 2;
    std::vector<OtherPlayer> eight;
    for (const std::size_t strength : strengths) eight.push_back(people().at(strongest + strength));
    return eight;
}

constexpr std::array homes{"桃园结义", "官渡之战", "赤壁烽火"};
std::uint32_t homeOf(const OtherPlayer& one) { return one.m_uiCID % std::uint32_t(homes.size()) + 1; }

WholeBattleFighter fighterFrom(const OtherPlayer& one) {
    const std::uint32_t home = homeOf(one);
    return {home, one.m_uiCID, one.m_acPlayerName, homes[home - 1], one.m_uiLeaderID};
}

Area areaOf(LocalServer::Account& account) {
    constexpr int middleFrom = 70, seniorFrom = 90;
    const ActingFor theirs(account);
    const int level = gameUtil::getPlayerLv();
    return level >= seniorFrom   ? Area::EWHB_SENIOR_AREA
           : level >= middleFrom ? Area::EWHB_MIDDLE_AREA
                                 : Area::EWHB_JUNIOR_AREA;
}

void showRounds(const Contest& contest, WholeBattleState& state) {
    const Course::Phase phase = contest.course.phase();
    for (const Knockout& knockout : contest.knockouts) {
        const auto round = [&](std::size_t first, std::size_t count, Course::Phase from) {
            std::vector<WholeBattleFighter> fighters(count); // nobody yet
            for (std::size_t i = 0; phase >= from && i < count; ++i)
                fighters[i] = fighterFrom(knockout.fighter(first + i));
            return fighters;
        };
        state.TotalTop8Fighter.push_back(round(0, 8, Course::eight));
        state.TotalTop4Fighter.push_back(round(8, 4, Course::four));
        state.TotalTop2Fighter.push_back(round(12, 2, Course::two));
        state.TotalFinalWinner.push_back(round(14, 1, Course::done).front());
    }
}

std::vector<CardSlot> places(const std::vector<int>& slots) {
    std::vector<CardSlot> all;
    for (const int slot : slots) all.push_back({slot});
    return all;
}

// By letter, once. Whoever believes in an outsider gets more.
void payBet(LocalServer& server, LocalServer::Account& account, WholeBattleBet& bet, const Knockout& knockout) {
    const std::int64_t staked = std::exchange(bet.Gold, 0);
    const std::uint32_t champion = knockout.left.back();
    if (staked <= 0 || bet.BetCharId != champion) return;
    const auto stronger = std::ranges::count_if(
        knockout.left.begin(), knockout.left.begin() + Knockout::eight,
        [champion](std::uint32_t one) { return person(one)->m_uiShenbing > person(champion)->m_uiShenbing; });
    const double factor = 1.5 + double(stronger);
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

int fightsAMatch(Type type) { return type == Type::EWHB_SINGLE_BATTLE ? 1 : 3; } // team by team

void show(LocalServer& server, LocalServer::Account& account, Type type, WholeBattleState& state) {
    Contest& contest = account.of<Contests>().of(type);
    if (contest.course.begin() || contest.knockouts.empty()) {
        contest.isEnrolled = contest.isThanked = false;
        contest.bets.assign(areas, {});
        contest.knockouts.assign(areas, {});
        for (std::size_t area = 0; area < areas; ++area)
            contest.knockouts[area].begin(lastEight(Area(area)), fightsAMatch(type));
    }
    if (contest.camps.empty()) { // the leader alone, who leads each team
        const std::size_t teams = type == Type::EWHB_SINGLE_BATTLE ? 1 : 3;
        contest.camps.assign(teams, {0, emptySlot, emptySlot, emptySlot, emptySlot});
        contest.orders.assign(teams, {1, 2, 3, 4, 5});
        contest.substitutes.assign(DF::CAMP_TIBU_NUM, emptySlot);
    }
    const Course::Phase phase = contest.course.phase();
    showRounds(contest, state);
    if (phase == Course::done) {
        payForTakingPart(server, account, type, contest);
        for (std::size_t area = 0; area < areas; ++area)
            payBet(server, account, contest.bets[area], contest.knockouts[area]);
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

constexpr std::uint32_t ownFights = 1'000'000, perMatch = 10; // in a report's number

// The player's own fights in the group stage, as they went.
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

// A contest a week, on Sundays.
ANSWER(QunXiongRiZhi) {
    constexpr int weeks = 4;
    const std::int64_t lastSunday = dayNumber() - dayOfWeek();
    for (int week = 0; week < weeks; ++week) {
        const std::chrono::year_month_day date{std::chrono::sys_days(std::chrono::days(lastSunday - 7 * week))};
        QunXiongRiZhi::Contest& past =
            answer.BattleLogInfo.emplace_back(int(date.year()), int(unsigned(date.month())), int(unsigned(date.day())));
        for (std::size_t area = 0; area < areas; ++area) {
            const std::size_t lot = (std::size_t(lastSunday / 7 - week) + area) % 3;
            const WholeBattleFighter champion = fighterFrom(lastEight(Area(area)).at(2 * lot));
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
    const std::size_t match = std::size_t(request.uiType - 1), area = std::size_t(request.uiBattleArea);
    demand(match < Knockout::matchesFought(phase) && area < contest.knockouts.size(), noReport);
    const Knockout& knockout = contest.knockouts[area];
    const OtherPlayer &a = knockout.fighter(2 * match), &b = knockout.fighter(2 * match + 1);
    for (int i = 0; i < fightsAMatch(request.uiBattleType); ++i) {
        BriefReport& fight = answer.briefReports.emplace_back(report(i, a, b));
        fight.reportId = std::uint32_t(match) * perMatch + std::uint32_t(i);
        fight.areaIdA = homeOf(a);
        fight.areaIdB = homeOf(b);
        const bool isFirsts = knockout.fight(match, std::size_t(i)).bWin;
        fight.winnerId = isFirsts ? a.m_uiCID : b.m_uiCID;
        fight.areaIdwin = isFirsts ? fight.areaIdA : fight.areaIdB;
    }
}

ANSWER(ReportView) {
    const Contest& contest = account.of<Contests>().of(request.uiBattleType);
    const std::uint32_t id = request.uiReportId;
    if (id >= ownFights) {
        answer = ownFight(account, contest, id - ownFights);
        return;
    }
    const std::size_t match = id / perMatch, area = std::size_t(request.uiBattleArea);
    demand(match < Knockout::matches && area < contest.knockouts.size(), noReport);
    answer = contest.knockouts[area].fight(match, id % perMatch);
}
