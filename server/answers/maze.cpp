#include "engine/base/random.h"
#include "model/messages/battle.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/mazemapTB.h"
#include "tables/storysTB.h"

#include <algorithm>

// The maze.

namespace {

using Kind = DF::DROPTYPE;

constexpr int squares = 20;

struct Maze {
    int square = 1, rolls = 0, chosenRolls = 0, laps = 0;
    FIELDS(square, rolls, chosenRolls, laps)
};

std::vector<CharId> mazeEvents() {
    std::vector<CharId> events;
    for (const storysTBRow& event : tb::storysTB)
        if (events.size() < squares) events.push_back(event.ID);
    return events;
}

Rewards rewardsOf(const storysTBRow& event) {
    Rewards rewards;
    const auto add = [&](Kind kind, CharId id, int count, int lv = 0) {
        if (count > 0) rewards.push_back({.kind = kind, .id = id, .num = count, .lv = lv});
    };
    add(Kind::ESTAGEDROPTYPE_ITEM, event.ItemID, event.ItemCount);
    add(Kind::ESTAGEDROPTYPE_EQUIP, event.EuqipID, event.EquipCount, event.EquipLV);
    add(Kind::ESTAGEDROPTYPE_CARD, event.CardID, event.CardCount, event.CardLV);
    add(Kind::ESTAGEDROPTYPE_GOLD, {}, event.Gold);
    add(Kind::ESTAGEDROPTYPE_DIAMOND, {}, event.Diamonds);
    return rewards;
}

} // namespace

ANSWER(MiGongHuoDong) {
    const Maze& maze = account.of<Maze>();
    answer.uiMapID = tb::mazemapTB.begin()->ID;
    answer.EventInfos = mazeEvents();
    answer.uiStep = maze.square;
    answer.uiFreeCount = maze.rolls;
    answer.uiLoops = maze.laps;
    answer.uiShenRollCount = maze.chosenRolls;
    answer.RewardInfos = {{.RankFrom = 1, .RankTo = 10}, {.RankFrom = 11, .RankTo = 100}};
    for (auto& reward : answer.RewardInfos) {
        reward.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_ITEM;
        reward.RewardID[1] = "I040"_id;
        reward.Counts[1] = reward.RankFrom == 1 ? 50 : 10;
    }
    answer.aeValidNation = {ECardNation::WeiGuo, ECardNation::ShuGuo, ECardNation::WuGUO};
}

ANSWER(MiGongShaiZi) {
    constexpr int chosenPrice = 50;
    Maze& maze = account.of<Maze>();
    const bool isChosen = request.iType == 1;
    if (isChosen) spend(player(account).m_uiMoney, chosenPrice, noDiamonds);
    ++(isChosen ? maze.chosenRolls : maze.rolls);
    answer.uiRollNum = isChosen ? request.uiNum : chance::between(1, 6);
    maze.square += answer.uiRollNum;
    if (maze.square > squares) ++maze.laps;
    maze.square = (maze.square - 1) % squares + 1;
    answer.EventInfos = mazeEvents();
    const Rewards found = rewardsOf(tb::storysTB[answer.EventInfos.at(std::size_t(maze.square - 1))]);
    for (const Reward& reward : found) answer.RewardInfos.push_back(boxed(reward, BoxLayout::loot));
    pay(account, ::rewardsOf(answer.RewardInfos, BoxLayout::loot));
    answer.uiFreeCount = maze.rolls;
    answer.uiLoops = maze.laps;
    answer.uiMoney = player(account).m_uiMoney;
}

ANSWER(MiGongPaiHang) {
    if (request.uiQueryRank > 1) return; // one page holds them all
    for (const OtherPlayer& one : people()) {
        const int rank = int(answer.kRanks.size()) + 1;
        answer.kRanks.push_back({rank, one.m_acPlayerName, std::max(30 - rank, 1)});
    }
}
