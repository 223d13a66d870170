#include "model/messages/battle.h"
#include "server/answers/sideRoads.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/fanPai.h"

#include <algorithm>

// The tower.

std::int64_t climb(LocalServer::Account& account, int floor, bool isWon) {
    constexpr int price = 100;
    PlayerRecord& role = player(account);
    TowerProgress& tower = account.role->towerProgressInfo;
    if (floor == tower.uiJumpTo + 1 && tower.uiFTimes > 0) {
        --tower.uiFTimes;
    } else if (floor == tower.uiJumpTo + 1) {
        spend(tower.uiCTimes, 1, noTimes);
        spend(role.m_uiMoney, price, noDiamonds);
    }
    if (isWon) tower.uiProgress = role.m_uiTowerPro = std::max(tower.uiProgress, floor);
    return role.m_uiMoney;
}

ANSWER(TowerProgressInfo) {
    const TowerProgress& tower = account.role->towerProgressInfo;
    answer.uiProgress = tower.uiProgress;
    answer.uiJumpTo = tower.uiJumpTo;
    answer.uiCTimes = tower.uiCTimes;
    answer.uiFTimes = tower.uiFTimes;
}

ANSWER(TowerAccount) {
    const fanPaiRow& card = anyRow(tb::fanPai);
    answer.uiFanPaiDropId = card.ID;
    pay(account, rewardsOf(kindOf(card.DrawType), card.RelateID, card.RelateID ? 1 : std::int64_t(card.Value)));
}
