/*
 * Runs two contests, one for a single line-up and one for several teams, from enrolment through
 * group fights and a knockout of eight to prizes and a log. Each account holds its own Contests,
 * whose Course tells the phase. show() puts up a new run and so must come before enrol(), which
 * freezes the teams and settles the player's bracket at once; later phases merely reveal more of
 * it. payContests hands out bets and prizes once per run. Group fights aren't stored but fought
 * again from the same seed whenever they are needed.
 */
#include "server/answers/contests.h"

#include "model/levels.h"
#include "model/messages/arena.h"
#include "server/Knockout.h"
#include "server/answers/Mailbox.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/fight/battles.h"
#include "tables/WholeBattle.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <utility>

// The contests between servers.

BriefReport report(int index, const OtherPlayer& a, const OtherPlayer& b) {
    // Fills in `a` as the winner and 1 as every area; groupReport and addReports overwrite what
    // differs.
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

OtherPlayer enrolledAs(const PlayerRecord& role, const std::vector<int>& cardSlots, const std::vector<int>& order) {
    OtherPlayer self = seenByOthers(role, cardSlots);
    self.m_uiBattleForm = order;
    // The troop's power is kept in this field, by which beginKnockout and payBet compare entrants.
    self.m_uiShenbing = int(troopOf(role, cardSlots).power);
    return self;
}

void payPlace(LocalServer& server, LocalServer::Account& account, const PlaceReward& place) {
    std::vector<Attachment> gifts;
    for (const ActivityAttachment& gift : place.kAttachMent)
        gifts.push_back({gift.eType, gift.uiParam1, gift.uiParam2});
    announce(server, account,
             account.of<Mailbox>().add(DF::MAILTYPE::SMT_SYSTEM_MESSAGE,
                                       "恭喜主公荣获“" + place.acMailContent + "”，奖励奉上。", gifts));
}

// ---- the two contests ---------------------------------------------------------------------------------------------

namespace {

using Type = DF::EWholeBattleType;
using Area = DF::EWholeBattleArea;
// An Area's number is used as the index into knockouts, bets and the champions of a run, so these
// lists need this length and order.
constexpr std::size_t areas = 3;

enum Refusals { notNow = 8436, hasBet = 8231, badStake = 8230, noReport = 8228 };

// What a player has done in one of the two: the line-ups are kept for the next time.
struct Contest {
    Course course{};
    std::vector<Knockout> knockouts{};               // by area
    std::vector<OtherPlayer> teams{};                // of the player, once enrolled
    Area area{};                                     // where they fight
    std::vector<std::vector<int>> camps{}, orders{}; // of each team
    std::vector<int> substitutes{};
    // Has an entry for each area from the start, so that indexing by area works before any bet is
    // placed.
    std::vector<WholeBattleBet> bets = std::vector<WholeBattleBet>(areas);
    // Set when the run is paid out and cleared by show() when the next one is put up.
    bool isPaid = false;
    std::vector<QunXiongRiZhi::Contest> past{}; // with their champions, the last one first
    // Repeats the members by name, so a new one has to be added here as well.
    FIELDS(course, knockouts, teams, area, camps, orders, substitutes, bets, isPaid, past)
};
// One record for each contest. of() gives `teams` for any type but the single battle.
struct Contests {
    Contest heroes{}, teams{};
    FIELDS(heroes, teams)
    Contest& of(Type type) { return type == Type::EWHB_SINGLE_BATTLE ? heroes : teams; }
};

// The last eight of an area, strong against weak. Whoever is strongest in the senior area isn't in the junior one.
std::vector<OtherPlayer> lastEight(Area area) {
    // Neighbours in this list meet: 0 with 7, 3 with 4, then 1 with 6, 2 with 5. The two strongest
    // stand in different halves and can meet no earlier than the final.
    constexpr std::array<std::size_t, 8> strengths{0, 7, 3, 4, 1, 6, 2, 5};
    // How many of the strongest are skipped: area number 2 takes ranks 0 to 7 of people(), number
    // 1 takes 2 to 9 and number 0 takes 4 to 11.
    const std::size_t strongest = (areas - 1 - std::size_t(area)) * 2;
    std::vector<OtherPlayer> eight;
    for (const std::size_t strength : strengths) eight.push_back(people().at(strongest + strength));
    return eight;
}

constexpr std::array homes{"桃园结义", "官渡之战", "赤壁烽火"};
// Counted from 1 and derived from the id, so a player keeps the same home everywhere: id 10 gives
// 10 % 3 + 1 = 2, which is homes[1].
std::uint32_t homeOf(const OtherPlayer& one) { return one.m_uiCID % std::uint32_t(homes.size()) + 1; }

WholeBattleFighter fighterFrom(const OtherPlayer& one) {
    const std::uint32_t home = homeOf(one);
    return {home, one.m_uiCID, one.m_acPlayerName, homes[home - 1], one.m_uiLeaderID};
}

Area areaOf(LocalServer::Account& account) {
    constexpr int middleFrom = 70, seniorFrom = 90;
    // getPlayerLv takes no account and reads the level of the player set here.
    const ActingFor theirs(account);
    const int level = getPlayerLv();
    return level >= seniorFrom   ? Area::EWHB_SENIOR_AREA
           : level >= middleFrom ? Area::EWHB_MIDDLE_AREA
                                 : Area::EWHB_JUNIOR_AREA;
}

void showRounds(const Contest& contest, WholeBattleState& state) {
    const Course::Phase phase = contest.course.phase();
    for (const Knockout& knockout : contest.knockouts) {
        // A knockout numbers its fighters through all rounds: 0 to 7 are the last eight, 8 to 11
        // the last four, 12 and 13 the finalists, 14 the champion.
        const auto round = [&](std::size_t first, std::size_t count, Course::Phase from) {
            std::vector<WholeBattleFighter> fighters(count); // nobody yet
            // The phase is tested inside the loop, so a round not yet reached keeps its full
            // number of blank fighters and the lists have the same length in every phase.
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

int fightsAMatch(Type type) { return type == Type::EWHB_SINGLE_BATTLE ? 1 : 3; } // team by team

// ---- the player's own way -----------------------------------------------------------------------------------------

constexpr std::size_t groupFights = 3;

// Group rivals come from the far end of people(), index 0 being the very last, while lastEight
// draws from the front.
const OtherPlayer& rivalInGroup(std::size_t index) { return people()[people().size() - 1 - index]; }

GroupRecord groupFight(const Contest& contest, std::size_t index) {
    // One team fights all three times; three teams fight once each. There must be at least one, or
    // the remainder divides by zero, so callers check for enrolment first.
    const OtherPlayer& team = contest.teams[index % contest.teams.size()];
    // The seed is the start of the run plus the index. Nothing is stored, so prizes, lists and
    // replays agree only as long as they all come through here with the same teams.
    GroupRecord fight =
        fightPlayers(troopOf(team), troopOf(rivalInGroup(index)), std::uint64_t(contest.course.begun) + index);
    fight.charIdA = team.m_uiCID;
    return fight;
}

std::size_t groupWins(const Contest& contest) {
    std::size_t won = 0;
    for (std::size_t i = 0; i < groupFights; ++i) won += groupFight(contest, i).bWin;
    return won;
}

// Whoever wins all fights of the group stage takes the place of the weakest among the last eight.
void beginKnockout(Contest& contest, Type type) {
    std::vector<OtherPlayer> eight = lastEight(contest.area);
    // Short of all three wins, the bracket is filled with the same eight as without the player.
    if (groupWins(contest) == groupFights) {
        // erase returns the place where the weakest stood, and the player goes in right there.
        // With one line-up that makes 8 - 1 + 1 = 8, and nobody else changes seat.
        const auto weakest = eight.erase(std::ranges::min_element(eight, {}, &OtherPlayer::m_uiShenbing));
        eight.insert(weakest, contest.teams.begin(), contest.teams.end());
    }
    // Replaces the bracket that show() put up for this area. at() throws if there is none yet.
    contest.knockouts.at(std::size_t(contest.area)).begin(std::move(eight), fightsAMatch(type));
}

// ---- the log ------------------------------------------------------------------------------------------------------

void keep(Contest& contest, std::int64_t day, const std::vector<OtherPlayer>& champions) {
    constexpr std::size_t kept = 20;
    // `day` counts days since the epoch, which sys_days turns into a calendar date.
    const std::chrono::year_month_day date{std::chrono::sys_days(std::chrono::days(day))};
    QunXiongRiZhi::Contest past{int(date.year()), int(unsigned(date.month())), int(unsigned(date.day()))};
    // The position in `champions` is the area's number, so callers must pass them in that order.
    for (std::size_t area = 0; area < champions.size(); ++area) {
        const WholeBattleFighter champion = fighterFrom(champions[area]);
        past.kChampionInfo.push_back({Area(area), champion.AreaName, champion.CharName});
    }
    contest.past.insert(contest.past.begin(), past);
    // The newest is in front, so the oldest drop off. min keeps a short log from being padded: 5
    // entries stay 5, 21 become 20.
    contest.past.resize(std::min(contest.past.size(), kept));
}

// Before the player's time there was one a week, on Sundays.
void inventPast(Contest& contest) {
    constexpr int weeks = 4;
    const std::int64_t lastSunday = dayNumber() - dayOfWeek();
    // Goes from the oldest week to the latest, because keep() puts each new entry in front.
    for (int week = weeks - 1; week >= 0; --week) {
        std::vector<OtherPlayer> champions;
        // The sum of week number and area, modulo 3, picks seat 0, 2 or 4 of the eight, which are
        // strengths 0, 3 and 1. So champions change from week to week and differ in rank between
        // areas.
        for (std::size_t area = 0; area < areas; ++area)
            champions.push_back(lastEight(Area(area)).at(2 * ((std::size_t(lastSunday / 7 - week) + area) % 3)));
        keep(contest, lastSunday - 7 * week, champions);
    }
}

void keepChampions(Contest& contest) {
    std::vector<OtherPlayer> champions;
    for (const Knockout& knockout : contest.knockouts) champions.push_back(knockout.fighter(Knockout::champion));
    // Whole days since the start are taken off today: after two and a half days, two. A run whose
    // end is noticed late is thus not logged under the day of noticing.
    keep(contest, dayNumber() - (wallTime::seconds() - contest.course.begun) / aDay, champions);
}

// ---- what it brings -----------------------------------------------------------------------------------------------

// The champion's is the last.
std::vector<PlaceReward> placesOf(Type type) {
    using Gift = DF::MAILATTACHTYPE;
    // The first letter of a row's ID tells which contest it belongs to. The table's order is kept,
    // since payContest uses the position as the place reached.
    const char contest = type == Type::EWHB_SINGLE_BATTLE ? 'A' : 'B';
    std::vector<PlaceReward> places;
    for (const WholeBattleRow& row : tb::WholeBattle) {
        if (row.ID.text()[0] != contest) continue;
        PlaceReward& place = places.emplace_back(row.Desc);
        place.kAttachMent = {{Gift::SAT_GOLD_GIFT, 0, row.Golds},
                             {Gift::SAT_ITEM_GIFT, row.ItemID1.number(), row.Counts1}};
        // Coins are attached only where the row grants some, so no gift of zero appears.
        if (row.HeroMoney > 0) place.kAttachMent.push_back({Gift::SAT_YINGXIONG, 0, row.HeroMoney});
        if (row.GroupHeroMoney > 0) place.kAttachMent.push_back({Gift::SAT_QUNYING, 0, row.GroupHeroMoney});
    }
    return places;
}

// Whoever believes in an outsider gets more.
void payBet(LocalServer& server, LocalServer::Account& account, const WholeBattleBet& bet, const Knockout& knockout) {
    const OtherPlayer& champion = knockout.fighter(Knockout::champion);
    // An area without a bet has no gold in it and ends here, as does a bet on anybody but the
    // champion.
    if (bet.Gold <= 0 || bet.BetCharId != champion.m_uiCID) return;
    // The stake was taken when the bet was made, so this factor includes its return. Each of the
    // eight who is stronger than the champion adds 1: with two such, 1000 gold bring 3.5 * 1000 =
    // 3500.
    double factor = 1.5;
    for (std::size_t place = 0; place < Knockout::eight; ++place)
        factor += knockout.fighter(place).m_uiShenbing > champion.m_uiShenbing;
    const Mail& letter =
        account.of<Mailbox>().add(DF::MAILTYPE::SMT_SYSTEM_MESSAGE, "主公慧眼！押注的勇士夺冠，彩金奉上。",
                                  {{DF::MAILATTACHTYPE::SAT_GOLD_GIFT, 0, std::int64_t(factor * double(bet.Gold))}});
    announce(server, account, letter);
}

void payContest(LocalServer& server, LocalServer::Account& account, Type type) {
    Contest& contest = account.of<Contests>().of(type);
    const bool isOver = !contest.knockouts.empty() && contest.course.phase() == Course::done;
    // exchange runs only once the contest is over, because || stops before it otherwise. It marks
    // the run as paid before any letter goes out, so later calls return here.
    if (!isOver || std::exchange(contest.isPaid, true)) return;
    // The log and the bets come before the test for teams: they also concern players who didn't
    // enrol.
    keepChampions(contest);
    for (std::size_t area = 0; area < areas; ++area)
        payBet(server, account, contest.bets[area], contest.knockouts[area]);
    if (contest.teams.empty()) return;
    const std::size_t rounds = contest.knockouts.at(std::size_t(contest.area)).roundsOf(account.id);
    // Position in the prize table. In the knockout it is 1 plus the rounds, so 1 round gives 2 and
    // 4 rounds give 5. Outside it, two group wins give 1 and fewer give 0, the comparison being
    // used as a number.
    const std::size_t place = rounds > 0 ? 1 + rounds : groupWins(contest) + 1 == groupFights;
    payPlace(server, account, placesOf(type).at(place));
}

// ---- how it stands ------------------------------------------------------------------------------------------------

void show(LocalServer::Account& account, Type type, WholeBattleState& state) {
    Contest& contest = account.of<Contests>().of(type);
    // begin() stands first so that it is called every time, even when there are no knockouts yet.
    if (contest.course.begin() || contest.knockouts.empty()) {
        // Wipes the bets, teams and brackets that payContest reads, so a finished run has to be
        // paid before this. Camps, orders and substitutes stay as they were.
        contest.isPaid = false;
        contest.teams.clear();
        contest.bets.assign(areas, {});
        contest.knockouts.assign(areas, {});
        for (std::size_t area = 0; area < areas; ++area)
            contest.knockouts[area].begin(lastEight(Area(area)), fightsAMatch(type));
    }
    if (contest.past.empty()) inventPast(contest);
    if (contest.camps.empty()) { // the leader alone, who leads each team
        const std::size_t teams = type == Type::EWHB_SINGLE_BATTLE ? 1 : 3;
        // Slot 0 is the leader, which is why a vacant place needs emptySlot and can't be 0.
        contest.camps.assign(teams, {0, emptySlot, emptySlot, emptySlot, emptySlot});
        contest.orders.assign(teams, {1, 2, 3, 4, 5});
        contest.substitutes.assign(DF::CAMP_TIBU_NUM, emptySlot);
    }
    showRounds(contest, state);
    // The client's status counts one higher than Course::Phase, so the order of the two enums must
    // stay in step.
    state.WholeBattleStatus = DF::EWholeBattleStatus(contest.course.phase() + 1);
    state.LeftSecond = contest.course.toNext();
    // Once enrolled, the area is the one fixed then, even if the player has since reached a level
    // that belongs to another.
    state.WHBPlayerEnrolArea = contest.teams.empty() ? areaOf(account) : contest.area;
    state.TotalBetInfo = contest.bets;
    // The single fields carry the first team, the Total ones all teams; both contests answer with
    // the same structure.
    state.Camp = places(contest.camps.front());
    state.Backup = places(contest.substitutes);
    state.BattleForm = contest.orders.front();
    for (const std::vector<int>& team : contest.camps) state.TotalCamp.push_back(places(team));
    state.TotalBattleForm = contest.orders;
}

void enrol(LocalServer::Account& account, Type type, std::vector<std::vector<int>> camps,
           std::vector<std::vector<int>> orders) {
    Contest& contest = account.of<Contests>().of(type);
    // Each camp needs its own order, since the loop below reads both by the same index.
    demand(contest.course.phase() == Course::enrolment && !camps.empty() && camps.size() == orders.size(), notNow);
    contest.camps = std::move(camps);
    contest.orders = std::move(orders);
    contest.area = areaOf(account);
    // Enrolling again while enrolment is open replaces the earlier teams.
    contest.teams.clear();
    for (std::size_t i = 0; i < contest.camps.size(); ++i)
        contest.teams.push_back(enrolledAs(player(account), contest.camps[i], contest.orders[i]));
    // The group fights are decided here already, long before their phase; the phases only govern
    // what is shown.
    beginKnockout(contest, type);
}

// As soon as heroes go: others take their slots.
void dismissMissing(const PlayerRecord& role, Contest& contest) {
    // The leader's slot 0 has no need of a row. A place that is already empty counts as gone too
    // and is simply set to emptySlot again. Enrolled teams are copies and aren't touched.
    const auto isGone = [&](int slot) { return slot != 0 && !rowWith(role.m_kCards, &CardInfo::m_iSlotId, slot); };
    for (std::vector<int>& camp : contest.camps) std::ranges::replace_if(camp, isGone, emptySlot);
    std::ranges::replace_if(contest.substitutes, isGone, emptySlot);
}

// ---- reports ------------------------------------------------------------------------------------------------------

constexpr std::uint32_t inGroups = 1'000'000, perMatch = 10; // in a report's number

BriefReport groupReport(const Contest& contest, std::size_t index) {
    const OtherPlayer &self = contest.teams.front(), &rival = rivalInGroup(index);
    BriefReport fight = report(int(index), self, rival);
    fight.reportId = inGroups + std::uint32_t(index);
    // report() has named the player as winner, so only a defeat needs correcting.
    if (!groupFight(contest, index).bWin) fight.winnerId = rival.m_uiCID;
    return fight;
}

void addReports(const Knockout& knockout, std::size_t match, int fights, std::vector<BriefReport>& list) {
    // Match 0 is between fighters 0 and 1, match 4 between 8 and 9, the first pair of the last
    // four.
    const OtherPlayer &a = knockout.fighter(2 * match), &b = knockout.fighter(2 * match + 1);
    for (int i = 0; i < fights; ++i) {
        // The index is the length of the list before this entry, so numbering runs on when several
        // matches are added to one list.
        BriefReport& fight = list.emplace_back(report(int(list.size()), a, b));
        fight.reportId = std::uint32_t(match) * perMatch + std::uint32_t(i);
        fight.areaIdA = homeOf(a);
        fight.areaIdB = homeOf(b);
        // bWin is seen from the side of `a`, the fighter with the even number.
        const bool isFirsts = knockout.fight(match, std::size_t(i)).bWin;
        fight.winnerId = isFirsts ? a.m_uiCID : b.m_uiCID;
        fight.areaIdwin = isFirsts ? fight.areaIdA : fight.areaIdB;
    }
}

} // namespace

AS_TIME_PASSES(dismissFromContests) {
    Contests& contests = account.of<Contests>();
    for (Contest* contest : {&contests.heroes, &contests.teams}) dismissMissing(player(account), *contest);
}

AS_TIME_PASSES(payContests) {
    payContest(server, account, Type::EWHB_SINGLE_BATTLE);
    payContest(server, account, Type::EWHB_TEAM_BATTLE);
}

ANSWER(YingXiongHuiEnter) { show(account, Type::EWHB_SINGLE_BATTLE, answer); }
ANSWER(QunYingHuiEnter) { show(account, Type::EWHB_TEAM_BATTLE, answer); }

ANSWER(YingXiongHuiBaoMing) {
    enrol(account, Type::EWHB_SINGLE_BATTLE, {request.auiCampCardSlot}, {request.aiBattleForm});
    // Stored only after enrol has accepted the request, so a refused one leaves the old
    // substitutes.
    account.of<Contests>().heroes.substitutes = request.auiBackupCardSlot;
}
ANSWER(QunYingHuiBaoMing) { enrol(account, Type::EWHB_TEAM_BATTLE, request.auiCampCardSlot, request.aiBattleForm); }

ANSWER(BattleGuessBet) {
    Contest& contest = account.of<Contests>().of(request.uiBattleType);
    WholeBattleBet& bet = contest.bets.at(std::size_t(request.uiBattleArea));
    // Bets are taken only while the last eight stand and no later round is shown.
    demand(contest.course.phase() == Course::eight, notNow);
    // One bet per area and run: BetCharId 0 means none yet, and show() resets it.
    demand(bet.BetCharId == 0, hasBet);
    demand(request.uiGold > 0, badStake);
    spend(player(account).m_uiGold, request.uiGold, noGold);
    bet = {request.uiBetAreaId, request.uiBetCharId, request.uiGold};
    answer.uiRemainGold = player(account).m_uiGold;
}

ANSWER(QunYingReward) {
    answer.akWholeBattleInfo = placesOf(request.uiBattleType);
    // The table ends with the champion's prize; the client gets it first.
    std::ranges::reverse(answer.akWholeBattleInfo);
}

ANSWER(QunXiongRiZhi) { answer.BattleLogInfo = account.of<Contests>().of(request.uiBattleType).past; }

ANSWER(ReportList) {
    const Contest& contest = account.of<Contests>().of(request.uiBattleType);
    const std::size_t fought = Knockout::matchesFought(contest.course.phase());
    const int fights = fightsAMatch(request.uiBattleType);
    demand(!contest.knockouts.empty(), noReport);
    const Knockout& knockout = contest.knockouts.at(std::size_t(request.uiBattleArea));
    // A positive uiType asks for one match, counted from 1, so 1 means match 0. Anything else asks
    // for the player's own fights.
    if (request.uiType > 0) {
        demand(std::size_t(request.uiType) <= fought, noReport);
        return addReports(knockout, std::size_t(request.uiType - 1), fights, answer.briefReports);
    }
    // Nothing is listed until the group phase is past, although the results are already settled.
    if (contest.teams.empty() || contest.course.phase() <= Course::groups) return;
    for (std::size_t i = 0; i < groupFights; ++i) answer.briefReports.push_back(groupReport(contest, i));
    for (std::size_t match = 0; match < fought; ++match)
        if (knockout.isIn(match, account.id)) addReports(knockout, match, fights, answer.briefReports);
}

ANSWER(ReportView) {
    const Contest& contest = account.of<Contests>().of(request.uiBattleType);
    const std::uint32_t id = request.uiReportId;
    if (id >= inGroups) {
        demand(!contest.teams.empty() && id < inGroups + groupFights, noReport);
        answer = groupFight(contest, id - inGroups);
        return;
    }
    // Undoes the numbering of addReports: 42 / 10 is match 4, and 42 % 10 is fight 2.
    const std::size_t match = id / perMatch, area = std::size_t(request.uiBattleArea);
    demand(match < Knockout::matches && area < contest.knockouts.size(), noReport);
    answer = contest.knockouts[area].fight(match, id % perMatch);
}
