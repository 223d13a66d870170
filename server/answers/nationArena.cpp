/*
 * Plays a knockout of eight on a timed course: enrolment, the rounds, then rewards. Requests go
 * through arenaOf, which clears the previous course when a new one begins. The bracket is set by
 * fightWith, and the phase then decides how much of it the player is told and whether he may enrol
 * or bet. Once the course is done, payNationArena settles the bet and the place a single time.
 */
#include "model/formations.h"
#include "model/messages/arena.h"
#include "server/Knockout.h"
#include "server/answers/Mailbox.h"
#include "server/answers/contests.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/fight/battles.h"
#include "server/nationsOfToday.h"
#include "tables/Arena.h"

#include <algorithm>
#include <array>

// The national arena. The player, once enrolled, leads the last of the eight groups and fights on from there.

namespace {

enum Refusal { enrolledAlready = 8224, notNow = 8225, badReport = 8227, badStake = 8230, hasBet = 8231 };

// The knockout is filled even if the player never enrols, so there are always fights to watch and
// bet on.
struct NationArena {
    std::optional<ArenaEnrol> enrolled{};
    Knockout knockout{}; // of the best of each group
    ArenaGuessBet bet{};
    bool isPaid = false;
    Course course{};
    FIELDS(enrolled, knockout, bet, isPaid, course)

    void fightWith(const OtherPlayer& lastOfEight) {
        // The first seven of people keep their seats; only the last one is open, for the player or
        // whoever fills in.
        std::vector<OtherPlayer> best(people().begin(), people().begin() + Knockout::eight - 1);
        best.push_back(lastOfEight);
        knockout.begin(std::move(best));
    }
    // left holds the eight fighters at 0 to 7, the winners of the first round from 8, those of the
    // second from 12, and the champion at the end.
    std::vector<std::uint32_t> leftFrom(std::ptrdiff_t first, std::ptrdiff_t count) const {
        return {knockout.left.begin() + first, knockout.left.begin() + first + count};
    }
};

NationArena& arenaOf(LocalServer::Account& account) {
    NationArena& arena = account.of<NationArena>();
    if (arena.course.begin() || arena.knockout.left.empty()) {
        // Enrolment, bet and the paid mark start afresh, while the course is carried over so that
        // its timing is kept.
        arena = {.course = arena.course};
        // The eighth of people holds the last seat until the player enrols.
        arena.fightWith(people()[Knockout::eight - 1]);
    }
    return arena;
}

bool isForBeauties() { // alone: on Saturdays
    constexpr int saturday = 6;
    return dayOfWeek() == saturday;
}

// The champion's is the last.
std::vector<PlaceReward> places() {
    using Gift = DF::MAILATTACHTYPE;
    std::vector<PlaceReward> all;
    for (const ArenaRow& row : tb::Arena)
        all.push_back(
            {row.Desc,
             {{Gift::SAT_GOLD_GIFT, 0, row.Golds}, {Gift::SAT_ITEM_GIFT, row.ItemID1.number(), row.Counts1}}});
    return all;
}

// Twice the stake for whoever knew the champion, half of it for all others.
void payBet(LocalServer& server, LocalServer::Account& account, const NationArena& arena) {
    // A stake of 0 means that no bet was made, and no letter is written.
    if (arena.bet.uiGold == 0) return;
    const bool isWon = arena.bet.uiBetCharId == arena.knockout.left.back();
    const Mail& letter = account.of<Mailbox>().add(
        DF::MAILTYPE::SMT_SYSTEM_MESSAGE,
        isWon ? "主公慧眼！押注的勇士夺冠，双倍彩金奉上。" : "押注的勇士惜败，退还一半赌注。",
        {{DF::MAILATTACHTYPE::SAT_GOLD_GIFT, 0, isWon ? 2 * arena.bet.uiGold : arena.bet.uiGold / 2}});
    announce(server, account, letter);
}

} // namespace

// As soon as heroes go: others take their slots.
AS_TIME_PASSES(dismissFromNationArena) {
    // Reads the stored arena directly, since arenaOf might begin a new course in the middle of
    // this clean-up.
    const ActingFor theirs(account);
    if (std::optional<ArenaEnrol>& lineUp = account.of<NationArena>().enrolled)
        for (std::vector<CardSlot>* places : {&lineUp->kCamp, &lineUp->kBackup}) leaveOutMissing(*places);
}

AS_TIME_PASSES(payNationArena) {
    // Not through arenaOf: that could begin the next course and wipe the results before they are
    // paid.
    NationArena& arena = account.of<NationArena>();
    const bool isOver = !arena.knockout.left.empty() && arena.course.phase() == Course::done;
    // The exchange is reached only when the course is over. It sets the mark at once, so later
    // calls find it set and pay nothing more.
    if (!isOver || std::exchange(arena.isPaid, true)) return;
    payBet(server, account, arena);
    // The bet is settled above this line because a player may bet without having enrolled.
    if (!arena.enrolled) return;
    // Each round moves the reward one row on: three rounds give index 4. at() throws if the table
    // has no such row.
    PlaceReward place = places().at(1 + arena.knockout.roundsOf(account.id));
    place.acMailContent = "煮酒论英雄" + place.acMailContent;
    payPlace(server, account, place);
}

ANSWER(ArenaInfo) {
    NationArena& arena = arenaOf(account);
    using enum NationArenaStatus;
    // Indexed by the phase, so the order here must match that of Course::Phase.
    constexpr NationArenaStatus statuses[]{enrol, closed, topEight, topFour, topTwo, done};
    const Course::Phase phase = arena.course.phase();
    answer.eNationArenaStatus = statuses[phase];
    answer.eNAPlayerStatus = arena.enrolled.has_value();
    answer.uiLeftSecond = arena.course.toNext();
    // Later phases add to what earlier ones told: in the phase of two, the eight and the four are
    // sent as well. Results still to come are held back.
    if (phase >= Course::eight)
        for (const OtherPlayer& one : arena.knockout.fighters)
            answer.akTop8Fighter.push_back({one.m_uiCID, one.m_uiLeaderID, one.m_acPlayerName});
    if (phase >= Course::four) answer.auiTop4Fighter = arena.leftFrom(8, 4);
    if (phase >= Course::two) answer.auiTop2Fighter = arena.leftFrom(12, 2);
    if (phase == Course::done) answer.uiFinalWinner = arena.knockout.left.back();
    answer.uiBetCharId = arena.bet.uiBetCharId;
    answer.uiGold = arena.bet.uiGold;
    answer.aeValidNation = nationsOfToday(EACTIVITYTYPE::GuoJiaLeiTai);
    answer.uiOnlyGirlBattle = isForBeauties();
    if (isForBeauties()) answer.aeValidNation.push_back(ECardNation::None); // to which half of them belong
    if (arena.enrolled) {
        answer.kCamp = arena.enrolled->kCamp;
        answer.kBackup = arena.enrolled->kBackup;
        answer.aiBattleForm = arena.enrolled->aiBattleForm;
        return;
    }
    // Without an enrolment the line-up still gets its full length, five places in the camp and
    // CAMP_TIBU_NUM in reserve.
    answer.kCamp = {{0}, {}, {}, {}, {}};
    answer.kBackup.resize(DF::CAMP_TIBU_NUM);
    answer.aiBattleForm = {4, 3, 5, 2, 1};
}

ANSWER(ArenaEnrol) {
    NationArena& arena = arenaOf(account);
    demand(!arena.enrolled, enrolledAlready);
    demand(arena.course.phase() == Course::enrolment, notNow);
    arena.enrolled = request;
    std::vector<int> slots;
    for (const CardSlot& camp : request.kCamp) slots.push_back(camp.uiCardSlot);
    // Begins the knockout again with the player in the last seat. This is possible only during
    // enrolment, before bets are taken, so no bet can rest on the former bracket.
    arena.fightWith(enrolledAs(player(account), slots, request.aiBattleForm));
}

ANSWER(ArenaGuessBet) {
    NationArena& arena = arenaOf(account);
    demand(arena.course.phase() == Course::eight, notNow);
    // One bet for each course. As 0 stands for no bet, the stake must be above 0, or this check
    // would let the player bet again.
    demand(arena.bet.uiGold == 0, hasBet);
    demand(request.uiGold > 0, badStake);
    spend(player(account).m_uiGold, request.uiGold, noGold);
    arena.bet = request;
    answer.uiGold = player(account).m_uiGold;
}

ANSWER(ArenaReportList) {
    constexpr int firstMatch = 11;
    const NationArena& arena = arenaOf(account);
    const Knockout& knockout = arena.knockout;
    const std::uint32_t self = player(account).m_uiCID;
    for (std::size_t match = 0; match < Knockout::matchesFought(arena.course.phase()); ++match) {
        // Neighbours in left meet: match 0 takes entries 0 and 1, match 4 takes 8 and 9, the
        // winners of matches 0 and 1.
        const OtherPlayer &a = knockout.fighter(2 * match), &b = knockout.fighter(2 * match + 1);
        const bool isOwn = a.m_uiCID == self || b.m_uiCID == self;
        // Type 0 asks for the player's own fights, any other for a single match: 11 is match 0 and
        // 17 is match 6.
        if (request.iType == 0 ? !isOwn : request.iType != firstMatch + int(match)) continue;
        BriefReport fight = report(int(answer.briefReports.size()), a, b);
        // Reports are numbered from 1, and ArenaReportView takes the one off again.
        fight.reportId = std::uint32_t(match + 1);
        // Winners follow the eight in the order of the matches, so match 6 finds the champion at
        // entry 14.
        fight.winnerId = knockout.left[Knockout::eight + match];
        answer.briefReports.push_back(fight);
    }
}

ANSWER(ArenaReportView) {
    demand(request.uiReportId >= 1 && request.uiReportId <= Knockout::matches, badReport);
    answer = arenaOf(account).knockout.fight(request.uiReportId - 1);
}

ANSWER(ArenaReward) {
    answer.akNationRewardInfo = places();
    // The table ends with the champion, while the answer begins with him.
    std::ranges::reverse(answer.akNationRewardInfo);
}
