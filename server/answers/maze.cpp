#include "engine/base/random.h"
#include "model/maze.h"

#include "engine/base/clock.h"
#include "model/levels.h"
#include "model/messages/battle.h"
#include "server/Tries.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/mazemapTB.h"

#include <algorithm>

// The maze: a loop of twenty squares that holds other things after each lap.

namespace {

constexpr int squares = 20, freeRolls = 10, secondsToARoll = 3600;

struct Maze {
    int square = 1;
    std::vector<CharId> events{};
    Tries rolls{}; // the free ones
    FIELDS(square, events, rolls)
};
struct MazeToday {
    int laps = 0, chosenRolls = 0;
    FIELDS(laps, chosenRolls)
};

const mazemapTBRow& mapOfToday() {
    return *std::next(tb::mazemapTB.begin(), wallTime::local().day % int(tb::mazemapTB.count()));
}

// A square that moves on never leads to another one.
std::vector<CharId> freshEvents() {
    using enum EEVENTTYPE;
    constexpr EEVENTTYPE kinds[squares]{PUTONG, DAOJU,   ZHANDOU, PUTONG,  DAOJU,  KAIPAI, YIDONG,
                                        PUTONG, ZHANDOU, DAOJU,   ZHANDOU, PUTONG, DAOJU,  KAIPAI,
                                        PUTONG, ZHANDOU, YIDONG,  DAOJU,   PUTONG, DAOJU};
    std::vector<CharId> events;
    for (const EEVENTTYPE kind : kinds) {
        std::vector<CharId> fitting;
        for (const storysTBRow& event : tb::storysTB)
            if (event.EVENTTYPE == kind) fitting.push_back(event.ID);
        events.push_back(chance::oneOf(fitting));
    }
    return events;
}

Maze& mazeOf(LocalServer::Account& account) {
    Maze& maze = account.of<Maze>();
    if (maze.events.empty()) maze.events = freshEvents();
    maze.rolls.comeBack(secondsToARoll);
    return maze;
}

// A lap pays its item and changes the squares. Whoever lands on a square that moves on lands once more.
Rewards walk(Maze& maze, MazeToday& today, int steps) {
    Rewards found;
    while (steps > 0) {
        maze.square += steps;
        if (maze.square > squares) {
            maze.square -= squares;
            found.push_back({.id = mapOfToday().LoopItemID});
            ++today.laps;
            maze.events = freshEvents();
        }
        const storysTBRow& event = tb::storysTB[maze.events.at(std::size_t(maze.square - 1))];
        for (const Reward& reward : rewardsOf(event)) found.push_back(reward);
        steps = event.Step;
    }
    return found;
}

void payRoll(LocalServer::Account& account, Maze& maze, MazeToday& today, bool isChosen) {
    constexpr int price = 50, vipToChoose = 5, dearest = 200;
    PlayerRecord& role = player(account);
    if (isChosen) {
        demand(vipRankOf(account) >= vipToChoose, noVip);
        const int times = std::min(today.chosenRolls + 1, dearest);
        spend(role.m_uiMoney,
              need(gameUtil::getDiamondWithTimes(times, EChangeToType::CHANGERTO_ROLL), noTimes).ConsumeDiamond,
              noDiamonds);
        ++today.chosenRolls;
    } else if (maze.rolls.used < freeRolls) {
        ++maze.rolls.used;
    } else {
        spend(role.m_uiMoney, price, noDiamonds);
    }
}

} // namespace

ANSWER(MiGongHuoDong) {
    const Maze& maze = mazeOf(account);
    const MazeToday& today = account.today<MazeToday>();
    answer.uiMapID = mapOfToday().ID;
    answer.EventInfos = maze.events;
    answer.uiStep = maze.square;
    answer.uiFreeCount = maze.rolls.used;
    answer.iRemainTime = maze.rolls.toNext(secondsToARoll);
    answer.uiLoops = today.laps;
    answer.uiShenRollCount = today.chosenRolls;
    answer.RewardInfos = {{.RankFrom = 1, .RankTo = 10}, {.RankFrom = 11, .RankTo = 100}};
    for (auto& reward : answer.RewardInfos) {
        reward.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_ITEM;
        reward.RewardID[1] = "I040"_id;
        reward.Counts[1] = reward.RankFrom == 1 ? 50 : 10;
    }
    answer.aeValidNation = {ECardNation::WeiGuo, ECardNation::ShuGuo, ECardNation::WuGUO};
}

ANSWER(MiGongShaiZi) {
    Maze& maze = mazeOf(account);
    MazeToday& today = account.today<MazeToday>();
    const bool isChosen = request.iType == 1;
    payRoll(account, maze, today, isChosen);
    answer.uiRollNum = isChosen ? std::clamp(request.uiNum, 1, 6) : chance::between(1, 6);
    for (const Reward& reward : walk(maze, today, answer.uiRollNum))
        answer.RewardInfos.push_back(boxed(reward, BoxLayout::loot));
    pay(account, rewardsOf(answer.RewardInfos, BoxLayout::loot));
    answer.EventInfos = maze.events;
    answer.uiFreeCount = maze.rolls.used;
    answer.iRemainTime = maze.rolls.toNext(secondsToARoll);
    answer.uiLoops = today.laps;
    answer.uiMoney = player(account).m_uiMoney;
}

ANSWER(MiGongPaiHang) {
    if (request.uiQueryRank > 1) return; // one page holds them all
    for (const OtherPlayer& one : people()) {
        const int rank = int(answer.kRanks.size()) + 1;
        answer.kRanks.push_back({rank, one.m_acPlayerName, std::max(30 - rank, 1)});
    }
}
