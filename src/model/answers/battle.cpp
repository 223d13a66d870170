#include "model/messages/battle.h"

#include "core/events.h"
#include "core/game.h"
#include "core/gameAudio.h"
#include "core/notices.h"
#include "engine/base/log.h"
#include "model/answers/totals.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/harem.h"
#include "model/stages.h"
#include "tables/Adventures.h"
#include "tables/VipExp.h"
#include "tables/fanPai.h"

#include <algorithm>

using namespace answers;
using namespace gameUtil;

namespace {

constexpr CharId strengtheningStone = "I501"_id;

// The card flipped at a tower's fifth floor. The boosts among them belong to the battle alone.
void payFanPai(CharId id) {
    const fanPaiRow* card = tb::fanPai.find(id);
    if (!card) return;
    switch (card->DrawType) {
    case EDrawType::DT_ZUANSHI: player().m_uiMoney += std::int64_t(card->Value); return;
    case EDrawType::DT_JINBI: player().m_uiGold += std::int64_t(card->Value); return;
    case EDrawType::DT_CARD: return addCard(card->RelateID);
    case EDrawType::DT_ITEM: return addItem(card->RelateID, 1);
    default: return;
    }
}

const VipExpRow* vipRow() {
    const int rank = getVipRank();
    const auto row = std::ranges::find(tb::VipExp, rank, &VipExpRow::Level);
    return row == tb::VipExp.end() ? nullptr : &*row;
}

void payAdventure(const AdventuresRow& met) {
    const VipExpRow* vip = vipRow();
    switch (met.RewardType) {
    case ERewardType::RWT_DIAMOND: player().m_uiMoney += met.Amount; return;
    case ERewardType::RWT_GOLD: player().m_uiGold += std::int64_t(met.Amount) * (vip ? vip->GoldFolds : 1); return;
    case ERewardType::RWT_CAMP_EXP:
        player().m_uiCampExp += std::int64_t(met.Amount) * (vip ? vip->CampExpFolds : 1) * getPlayerLv();
        return;
    case ERewardType::RWT_TIEM: return addItem(met.ItemID, met.Amount);
    case ERewardType::RWT_CARD: return addCard(met.ItemID);
    default: return;
    }
}

void place(const CardBattle::Placement& placement) {
    PlayerRecord& role = player();
    if (placement.uiCampType != 0) {
        if (BackupCamp* substitute = rowWith(role.m_kBackupCamp, &BackupCamp::index, placement.uiCampIndex))
            substitute->cardSlot = placement.uiCardSlotIndex;
    } else if (placement.uiCampIndex >= 0 && std::size_t(placement.uiCampIndex) < role.m_kCamp.size()) {
        CampInfo& camp = role.m_kCamp[std::size_t(placement.uiCampIndex)];
        camp.m_uiCardIndex = placement.uiCardSlotIndex;
        camp.m_uiCardId = getCardIdWithSlot(placement.uiCardSlotIndex);
    } else {
        return logs::warning("there is no camp " + std::to_string(placement.uiCampIndex));
    }
    if (placement.uiCardSlotIndex == emptySlot || !game.getCurScene()) return;
    game.getCurScene()->after(0.05, [] {
        gameAudio.stopSound();
        gameAudio.playSoundKey("UE017");
    });
}

// ---- settlement ---------------------------------------------------------------------------------------------------

// What a won stage and a sweep have in common. Some drops come several times, by the kind of stage.
struct Spoils {
    const std::vector<CardInfo>& cards;
    const std::vector<DropItem>& drops;
    const std::vector<CharId>&items, &equips;
    int commonCard, eliteCard, commonStone, eliteEquip;
};

void addSpoils(const Spoils& spoils, EStageType stage) {
    const bool common = stage == EStageType::StageCommon, elite = stage == EStageType::StageElite;
    const int copies = common ? spoils.commonCard : elite ? spoils.eliteCard : 1;
    for (const CardInfo& card : spoils.cards)
        for (int i = 0; i < std::min(copies, MAX_LIMIT_SLOT); ++i) addCard(card.m_uiCardId, card.m_uiCardLv);
    applyRewards(rewardsOf(spoils.drops));
    for (const CharId item : spoils.items)
        if (item) addAnyItem(item, common && item == strengtheningStone ? spoils.commonStone : 1);
    for (const CharId equip : spoils.equips)
        for (int i = 0; equip && i < std::min(elite ? spoils.eliteEquip : 1, MAX_LIMIT_SLOT); ++i)
            addEquipWithOutSlot(equip, 0);
}

// The campaign moves on when this stage lies beyond the furthest one so far.
void advance(CharId& furthest, const StageRow& won) {
    const StageRow* before = tb::Stage.find(furthest);
    if (before && std::pair(won.Chapter, won.Stage) > std::pair(before->Chapter, before->Stage)) furthest = won.ID;
}

void countWin(const StageInfo& progress, const StageRow* stage) {
    PlayerRecord& role = player();
    if (stage && stage->StageType == EStageType::StageCommon) advance(role.m_uiStageID, *stage);
    if (stage && stage->StageType == EStageType::StageElite) advance(role.m_uiStageExID, *stage);
    if (stage && stage->StageType == EStageType::StageGirl && HaremStageExpendData)
        --HaremStageExpendData->uiLeftCounts;
    if (StageInfo* known = getStageInfo(progress.uiStageID))
        *known = progress;
    else if (stage)
        role.m_kStageInfo.push_back(progress);
}

} // namespace

HANDLER(BattleStart) { fightGroupData = answer; }

HANDLER(BattleDrop) {
    answer.isUsedFlag = false;
    if (answer.result != 0 || !answer.kStage) return;
    const StageRow* stage = tb::Stage.find(answer.kStage->uiStageID);
    addSpoils({answer.kCards, answer.uiDropItem, answer.uiItemID, answer.uiEquipID, answer.uiDropRateCommenCard,
               answer.uiDropRateEliteCard, answer.uiDropRateCommenStone, answer.uiDropRateEliteEquip},
              stage ? stage->StageType : EStageType::StageBoss);
    countWin(*answer.kStage, stage);
    PlayerRecord& role = player();
    total(role.m_uiFriend, answer.uiFriendPoint);
    total(role.m_uiStamina, answer.uiStamina);
    gain(role.m_uiEXP, answer.uiExp);
    gain(role.m_uiGold, answer.uiGold);
    answer.dropCampExp = answer.uiCampExpPool.value_or(role.m_uiCampExp) - role.m_uiCampExp;
    total(role.m_uiCampExp, answer.uiCampExpPool);
    power(answer);
}

HANDLER(SaoDang) {
    const StageRow* stage = tb::Stage.find(answer.stageId);
    if (answer.result != 0 || !stage) return;
    removeAnyItem(stage->WipeOutNeedItemID, std::int64_t(answer.uiTimes) * stage->WipeOutItemCounts);
    addSpoils({answer.kCards, answer.uiDropItem, answer.arrItemId, answer.arrEquipId, answer.uiDropRateCommenCard,
               answer.uiDropRateEliteCard, answer.uiDropRateCommenStone, answer.uiDropRateEliteEquip},
              stage->StageType);
    PlayerRecord& role = player();
    total(role.m_uiStamina, answer.uiStamina);
    gain(role.m_uiEXP, answer.exp);
    gain(role.m_uiGold, answer.gold);
    total(role.m_uiCampExp, answer.uiCampExpPool);
    power(answer);
    if (StageInfo* progress = getStageInfo(answer.stageId)) ++progress->uiWinDay;
}

// ---- line-up ------------------------------------------------------------------------------------------------------

HANDLER(CardBattle) {
    if (answer.result != 0) return;
    for (const CardBattle::Placement& placement : answer.akCardSetoutInfo) place(placement);
    power(answer);
}

HANDLER(cardFomation) {
    if (answer.result == 0) say("保存成功");
}

HANDLER(GetBattleInfo) {
    if (answer.eTroopType == TroopType::harem)
        player().haremBattle = TroopFormation{answer.eTroopType, answer.kCamp, answer.kBackup, answer.aiBattleForm};
}

// ---- campaign -----------------------------------------------------------------------------------------------------

HANDLER(BlessPk) {
    if (answer.result != 0) return;
    player().m_uiBlessID = answer.uiBlessID;
    total(player().m_uiGold, answer.uiGold);
}

HANDLER(GuoJiaGuanQia) {
    if (answer.result == 0) total(player().m_kNationStageRedFlag, answer.RedFlag);
}

HANDLER(GuoJiaGuanQiaBless) {
    if (answer.result != 0) return;
    total(player().m_uiMoney, answer.Money);
    game.dispatch(UpdateSmallData{});
}

HANDLER(TowerProgressInfo) {
    roleDate->towerProgressInfo = {answer.uiProgress, answer.uiJumpTo, answer.uiCTimes, answer.uiFTimes};
}
HANDLER(TowerAccountRet) { payFanPai(answer.uiFanPaiDropId); }

HANDLER(TowerFanpan) {
    if (answer.result != 0) return;
    for (const CharId card : answer.uiData) payFanPai(card);
}

HANDLER(RidingAlone) {
    if (answer.result != 0) return;
    gain(player().m_uiGold, answer.uiAddMoney);
    gain(player().m_uiCampExp, answer.uiAddCampExp);
    if (const AdventuresRow* met = tb::Adventures.find(answer.uiAdventureId)) payAdventure(*met);
}

HANDLER(MiGongShaiZi) {
    if (answer.result != 0) return;
    applyRewards(rewardsOf(answer.RewardInfos, BoxLayout::loot));
    total(player().m_uiMoney, answer.uiMoney);
}
