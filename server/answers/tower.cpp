#include "model/tower.h"

#include "core/DF/limits.h"
#include "model/messages/battle.h"
#include "server/answers/sideRoads.h"
#include "server/dealings.h"
#include "server/fight/troops.h"

#include <algorithm>

// The tower. A climb begins above the floor that the last one's sprints have opened.

namespace {

struct Climb {
    int floor = 0, chest = 0, sprint = 0; // the floor whose chest was opened last
    std::vector<CharId> cards{};          // from the chests: some strengthen whoever climbs on
    FIELDS(floor, chest, sprint, cards)
};

void payTry(LocalServer::Account& account) {
    constexpr int price = 100;
    TowerProgress& tower = account.role->towerProgressInfo;
    if (tower.uiFTimes > 0) {
        --tower.uiFTimes;
    } else {
        spend(tower.uiCTimes, 1, noTimes);
        spend(player(account).m_uiMoney, price, noDiamonds);
    }
}

} // namespace

std::int64_t climb(LocalServer::Account& account, int floor, bool isWon) {
    PlayerRecord& role = player(account);
    TowerProgress& tower = account.role->towerProgressInfo;
    Climb& climb = account.of<Climb>();
    if (floor == tower.uiJumpTo + 1) {
        payTry(account);
        climb = {};
    }
    climb.floor = floor;
    if (isWon) tower.uiProgress = role.m_uiTowerPro = std::max(tower.uiProgress, floor);
    return role.m_uiMoney;
}

void strengthenClimber(LocalServer::Account& account, int floor, Troop& climber) {
    if (floor == account.role->towerProgressInfo.uiJumpTo + 1) return; // a new climb
    for (const CharId card : account.of<Climb>().cards) boost(climber, tb::fanPai[card]);
}

// Asked for between two climbs.
ANSWER(TowerProgressInfo) {
    TowerProgress& tower = account.role->towerProgressInfo;
    Climb& climb = account.of<Climb>();
    if (climb.floor > 0) tower.uiJumpTo = std::min({climb.sprint, tower.uiProgress, DF::TOWER_LAYER_NUMBER - 1});
    climb = {};
    answer.uiProgress = tower.uiProgress;
    answer.uiJumpTo = tower.uiJumpTo;
    answer.uiCTimes = tower.uiCTimes;
    answer.uiFTimes = tower.uiFTimes;
}

// The chest of each fifth floor. Cards lie only on their own.
ANSWER(TowerAccount) {
    Climb& climb = account.of<Climb>();
    if (std::exchange(climb.chest, climb.floor) == climb.floor && climb.floor > 0) { // the answer was lost
        answer.uiFanPaiDropId = climb.cards.back();
        return;
    }
    std::vector<const fanPaiRow*> rows;
    std::vector<int> weights;
    for (const fanPaiRow& row : tb::fanPai) {
        if (row.Open != 1 || (row.AppearLevel != 0 && row.AppearLevel != climb.floor)) continue;
        rows.push_back(&row);
        weights.push_back(row.Probability);
    }
    demand(!rows.empty(), noItems);
    const fanPaiRow& card = *rows[drawnByWeight(weights)];
    if (card.DrawType == EDrawType::DT_CHONGCI) climb.sprint += int(card.Value);
    climb.cards.push_back(card.ID);
    answer.uiFanPaiDropId = card.ID;
    pay(account, rewardsOf(card));
}
