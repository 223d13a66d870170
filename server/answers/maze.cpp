/*
 * Lets the player roll a die around a loop of squares, collect what lies there and be ranked by
 * the day's laps. Requests for the maze go through mazeOf, which brings map and free rolls up to
 * date before they are read. A roll is paid for first, then walked, and its finds are paid at the
 * end. The position outlasts the day, while laps and chosen rolls are counted by day. At midnight
 * the laps are turned into a place and its reward.
 */
#include "model/maze.h"

#include "engine/base/random.h"
#include "model/levels.h"
#include "model/messages/battle.h"
#include "server/Tries.h"
#include "server/answers/festivals.h"
#include "server/answers/sideRoads.h"
#include "server/dealings.h"
#include "server/nationsOfToday.h"
#include "server/people.h"
#include "server/ranking.h"
#include "tables/mazemapTB.h"

#include <algorithm>

// The maze: a loop of twenty squares that holds other things after each lap.

namespace {

constexpr int squares = 20, secondsToARoll = 3600;

// The square counts from 1 and the events from 0, so square 1 holds events[0]. A change of map
// replaces the events but leaves the player on the same square.
struct Maze {
    int square = 1;
    CharId map{}; // that they lie on
    std::vector<CharId> events{};
    Tries rolls{}; // the free ones
    FIELDS(square, map, events, rolls)
};
struct MazeToday {
    int laps = 0, chosenRolls = 0;
    FIELDS(laps, chosenRolls)
};

// The maps take turns by day, the same one for all players: with three rows, day 7 gives index 1,
// the second row.
const mazemapTBRow& mapOf(std::int64_t day) {
    return *std::next(tb::mazemapTB.begin(), day % std::int64_t(tb::mazemapTB.count()));
}

// A square that moves on never leads to another one.
std::vector<CharId> freshEvents(CharId map) {
    using enum EEVENTTYPE;
    constexpr EEVENTTYPE treasure{1};
    // The order of kinds is fixed and only the event within a kind is drawn. The two YIDONG
    // squares are 7 and 17, ten apart either way round, so a Step below ten from one cannot reach
    // the other.
    constexpr EEVENTTYPE kinds[squares]{PUTONG, DAOJU,   ZHANDOU, PUTONG,  DAOJU,    KAIPAI, YIDONG,
                                        PUTONG, ZHANDOU, DAOJU,   ZHANDOU, treasure, DAOJU,  KAIPAI,
                                        PUTONG, ZHANDOU, YIDONG,  DAOJU,   PUTONG,   DAOJU};
    std::vector<CharId> events;
    for (const EEVENTTYPE kind : kinds) {
        std::vector<CharId> fitting;
        for (const storysTBRow& event : tb::storysTB)
            if (event.EVENTTYPE == kind && (!event.MapID || event.MapID == map)) fitting.push_back(event.ID);
        // An event without a MapID fits every map. The table must hold at least one fitting row
        // for each kind, or there is nothing to draw from.
        events.push_back(chance::oneOf(fitting));
    }
    return events;
}

Maze& mazeOf(LocalServer::Account& account) {
    Maze& maze = account.of<Maze>();
    const CharId map = mapOf(dayNumber()).ID;
    // The exchange stores today's map and returns the former one. A new maze has no map yet, so
    // its first use draws events as well.
    if (std::exchange(maze.map, map) != map) maze.events = freshEvents(map);
    // Credits the time gone by, so it must run before anyone reads how many free rolls are used.
    maze.rolls.comeBack(secondsToARoll);
    return maze;
}

// A lap pays its item and changes the squares. Whoever lands on a square that moves on lands once more.
Rewards walk(Maze& maze, MazeToday& today, int steps) {
    Rewards found;
    while (steps > 0) {
        maze.square += steps;
        // From square 18 a roll of 5 gives 23, which becomes square 3 of a new lap. One
        // subtraction is enough as long as a move is no longer than the loop.
        if (maze.square > squares) {
            maze.square -= squares;
            found.push_back({.id = mapOf(dayNumber()).LoopItemID});
            ++today.laps;
            // The squares change before the landing is read, so the event comes from the new lap
            // and not from the one just finished.
            maze.events = freshEvents(maze.map);
        }
        const storysTBRow& event = tb::storysTB[maze.events.at(std::size_t(maze.square - 1))];
        for (const Reward& reward : rewardsOf(event)) found.push_back(reward);
        // The event's own Step drives the next turn of the loop; a Step of 0 ends the walk.
        steps = event.Step;
    }
    return found;
}

// Others walk at most fifteen laps a day.
std::vector<MiGongPaiHang::Rank> walkers(const std::string& name, int laps) {
    std::vector<MiGongPaiHang::Rank> all;
    // The laps follow the order of people: the first gets 15, the second 14, and so on down by
    // one.
    for (const OtherPlayer& one : people()) all.push_back({0, one.m_acPlayerName, 15 - int(all.size())});
    // A player without a lap is not ranked, which is why payWalkers turns back before it asks for
    // a place.
    if (laps > 0) all.push_back({0, name, laps});
    rank(all, &MiGongPaiHang::Rank::Loop);
    return all;
}

// The map's own treasure for the first ten, for everybody else the box of another lap.
std::vector<RankReward> rankRewards(const mazemapTBRow& map) {
    std::vector<RankReward> bands{{.RankFrom = 1, .RankTo = 1},
                                  {.RankFrom = 2, .RankTo = 3},
                                  {.RankFrom = 4, .RankTo = 10},
                                  {.RankFrom = 11, .RankTo = 100}};
    for (std::size_t i = 0; i < bands.size(); ++i) {
        const bool isTreasure = i < 3;
        // Reward slots are filled from index 1. The bands get 3, 2 and 1 of the treasure, and the
        // last band one lap item.
        bands[i].TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_ITEM;
        bands[i].RewardID[1] = isTreasure ? map.RewardID : map.LoopItemID;
        bands[i].Counts[1] = isTreasure ? 3 - int(i) : 1;
    }
    return bands;
}

// Charges for one roll in one of three ways: a chosen number costs diamonds by how many were
// chosen today, a free roll is used up if one is left, and otherwise a fixed price is due. A
// chosen roll never uses a free one.
void payRoll(LocalServer::Account& account, Maze& maze, MazeToday& today, bool isChosen) {
    constexpr int vipToChoose = 5;
    PlayerRecord& role = player(account);
    if (isChosen) {
        demand(vipRankOf(account) >= vipToChoose, noVip);
        // The price stops rising at the time named by A022; later chosen rolls look up that same
        // row.
        const int times = std::min(today.chosenRolls + 1, getSundryNum("A022"_id));
        spend(role.m_uiMoney, need(getDiamondWithTimes(times, EChangeToType::CHANGERTO_ROLL), noTimes).ConsumeDiamond,
              noDiamonds);
        ++today.chosenRolls;
    } else if (maze.rolls.used < getSundryNum("A023"_id)) {
        ++maze.rolls.used;
    } else {
        spend(role.m_uiMoney, getSundryNum("A021"_id), noDiamonds);
    }
}

} // namespace

ANSWER(MiGongHuoDong) {
    const Maze& maze = mazeOf(account);
    const MazeToday& today = account.today<MazeToday>();
    answer.uiMapID = mapOf(dayNumber()).ID;
    answer.EventInfos = maze.events;
    answer.uiStep = maze.square;
    // This is the number of free rolls used, not of those left.
    answer.uiFreeCount = maze.rolls.used;
    answer.iRemainTime = maze.rolls.toNext(secondsToARoll);
    answer.uiLoops = today.laps;
    answer.uiShenRollCount = today.chosenRolls;
    answer.RewardInfos = rankRewards(mapOf(dayNumber()));
    answer.aeValidNation = nationsOfToday(EACTIVITYTYPE::MiGongXunBao);
}

ANSWER(MiGongShaiZi) {
    Maze& maze = mazeOf(account);
    MazeToday& today = account.today<MazeToday>();
    const bool isChosen = request.iType == 1;
    // Comes before the walk, so a refused payment leaves square, laps and events as they were.
    payRoll(account, maze, today, isChosen);
    // A chosen number outside the die is brought to its nearest face: 0 becomes 1 and 9 becomes 6.
    answer.uiRollNum = isChosen ? std::clamp(request.uiNum, 1, 6) : chance::between(1, 6);
    for (const Reward& reward : walk(maze, today, answer.uiRollNum))
        answer.RewardInfos.push_back(boxed(reward, BoxLayout::loot));
    // Paid from the boxed list in the answer, so what the player sees and what he receives have
    // one source.
    pay(account, rewardsOf(answer.RewardInfos, BoxLayout::loot));
    answer.EventInfos = maze.events;
    answer.uiFreeCount = maze.rolls.used;
    answer.iRemainTime = maze.rolls.toNext(secondsToARoll);
    answer.uiLoops = today.laps;
    answer.uiMoney = player(account).m_uiMoney;
}

ANSWER(MiGongPaiHang) {
    if (request.uiQueryRank > 1) return; // one page holds them all
    answer.kRanks = walkers(player(account).m_acPlayerName, account.today<MazeToday>().laps);
}

AT_MIDNIGHT(payWalkers) {
    const int laps = account.today<MazeToday>().laps;
    if (laps == 0) return;
    const std::string& name = player(account).m_acPlayerName;
    const int own = placeOf(name, walkers(name, laps));
    // Uses the map of account.day, the day the laps belong to, since a new day already has another
    // map.
    payRank(server, account, rankRewards(mapOf(account.day)), own, DF::MAILTYPE::SMT_GIFT_MESSAGE,
            "昨日迷宫寻宝，主公名列第" + std::to_string(own) + "，奖励奉上。");
}
