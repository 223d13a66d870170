/*
 * Books the answers of the harem: beauties, the harem's level, the times left, money and things
 * won. A new list of beauties goes through takeBeauties, which also renews the level, and a change
 * of leader or power through takeLeaderAndPower. Where an answer brings a level of its own, it has
 * to be set after takeBeauties, or it would be overwritten.
 */
#include "model/messages/harem.h"

#include "model/answers/totals.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "model/rewards.h"
#include "tables/BaoXiang.h"
#include "tables/Harem.h"

using namespace answers;

namespace {

void takeBeauties(const std::optional<std::vector<Concubine>>& beauties) {
    total(player().m_kConcubines, beauties);
    player().m_uiHaremLv = getHaremBeautyLvs();
}

template <class Answer> void takeLeaderAndPower(const Answer& answer) {
    // A leader that is absent or zero leaves the present one in place.
    if (answer.uiLeaderCardId && *answer.uiLeaderCardId) changeLeaderId(*answer.uiLeaderCardId);
    power(answer);
}

} // namespace

HANDLER(HaremInfo) {
    // A slot other than 0 means that a card was given; if the harem table knows that card, its row
    // also sets m_uiBeautyId.
    if (answer.kCard && answer.kCard->m_iSlotId != 0) { // the first visit
        addCard(answer.kCard->m_uiCardId, answer.kCard->m_uiCardLv, answer.kCard->m_iSlotId);
        if (const HaremRow* beauty = tb::HaremOfCard.find(answer.kCard->m_uiCardId)) player().m_uiBeautyId = beauty->ID;
    }
    total(player().m_uiHaremLotteryTimes, answer.uiLeftFreeTimes);
    total(player().m_uiRemainPapapaNums, answer.uiRemainPapapaNums);
    takeBeauties(answer.cConcubines);
}

HANDLER(HaremAddFavorRet) {
    total(player().m_uiMoney, answer.uiMoney);
    // An empty list would count as given and wipe out the beauties held, so it is not passed on.
    if (!answer.cConcubines.empty()) takeBeauties(answer.cConcubines);
    takeLeaderAndPower(answer);
    if (!HaremInfoData) return;
    HaremInfoData->uiAddFavorLeftTimes = answer.uiAddFavorLeftTimes;
    HaremInfoData->uiAddFavorTotalTimes = answer.uiAddFavorTotalTimes;
}

HANDLER(HaremItemUse) {
    deleteItem(answer.uiItemID, 1);
    addVitality("V002"_id);
    takeBeauties(answer.cConcubines);
    total(player().m_uiHaremLv, answer.uiHaremLv);
    takeLeaderAndPower(answer);
}

HANDLER(HaremPapapa) {
    total(player().m_uiStamina, answer.uiStamina);
    takeBeauties(answer.cConcubines);
    total(player().m_uiRemainPapapaNums, answer.uiRemainPapapaNums);
    takeLeaderAndPower(answer);
}

HANDLER(HaremGetGold) {
    spend(player().m_uiMoney, answer.uiMoney);
    gain(player().m_uiGold, answer.uiGolds);
}

HANDLER(HaremShakeMsg) {
    if (EnterHaremShakeData) {
        EnterHaremShakeData->uiFreeTimes = answer.uiFreeTimes;
        EnterHaremShakeData->uiCostTimes = answer.uiCostTimes;
    }
    addVitality("V001"_id);
    total(player().m_uiMoney, answer.uiLeftMoney);
    takeBeauties(answer.cConcubines);
    if (answer.uiCampShenbing && answer.uiShenbing) power(answer);
}

HANDLER(HaremGuaItem) {
    // The list is emptied as it is taken, so a second answer can't pay the same chests again. A
    // chest pays either diamonds by its Value or one item; other types pay nothing.
    for (const CharId chest : std::exchange(player().HaremGuaItem, {})) {
        const BaoXiangRow* prize = tb::BaoXiang.find(chest);
        if (!prize) continue;
        if (prize->BaoXiangType == EBaoXiangType::BX_ZUANSHI) player().m_uiMoney += prize->Value;
        if (prize->BaoXiangType == EBaoXiangType::BX_DAOJU) addItem(prize->ItemID, 1);
    }
}

HANDLER(HaremHaoGanGet) { getHaremUnlockItem(answer.uiBeautyId); }
