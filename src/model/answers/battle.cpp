/*
 * Books the answers about battles, the line-up, the campaign and the tower. A battle is booked in
 * two steps: BattleStart stores the fight and charges for entering, and BattleDrop brings the
 * spoils and progress of a win. Whether a request was sent decides much here, as fights also
 * arrive that nobody asked for. The revival flag links BattleRevive to the BattleStart that
 * follows it.
 */
#include "model/messages/battle.h"

#include "core/events/player.h"
#include "core/game.h"
#include "core/gameAudio.h"
#include "core/lr.h"
#include "core/notices.h"
#include "model/answers/totals.h"
#include "model/battles.h"
#include "model/formations.h"
#include "model/haremTroop.h"
#include "model/inventory.h"
#include "model/meetings.h"
#include "model/messages/harem.h"
#include "model/stages.h"
#include "model/tower.h"

#include <algorithm>

using namespace answers;

namespace {

// The card flipped at a tower's fifth floor. The boosts among them belong to the battle alone.
void payFanPai(CharId id) {
    // An id that the table doesn't know pays nothing.
    if (const fanPaiRow* card = tb::fanPai.find(id)) applyRewards(rewardsOf(*card));
}

// Camp type 0 is the line-up itself and any other type means the substitutes. A camp keeps both
// the slot and the card in it, so the two must change together. The result tells whether the place
// exists, which CardBattle needs for the sound.
bool place(const CardBattle::Placement& placement) {
    if (placement.uiCampType != 0) {
        BackupCamp* substitute = rowWith(player().m_kBackupCamp, &BackupCamp::index, placement.uiCampIndex);
        if (substitute) substitute->cardSlot = placement.uiCardSlotIndex;
        return substitute;
    }
    CampInfo* camp = campAt(placement.uiCampIndex);
    if (!camp) return false;
    camp->m_uiCardIndex = placement.uiCardSlotIndex;
    camp->m_uiCardId = getCardIdWithSlot(placement.uiCardSlotIndex);
    return true;
}

void soundOfPlacing() {
    // One answer may place several cards, and each queues its own callback. Stopping the sound
    // first keeps them from piling up.
    if (Scene* scene = game.getCurScene())
        scene->after(0.05, [] {
            gameAudio.stopSound();
            gameAudio.playSoundKey("UE017");
        });
}

// ---- settlement ---------------------------------------------------------------------------------------------------

// Some things come several times, by the kind of stage.
bool isCommon(const StageRow* stage) { return stage && stage->StageType == EStageType::StageCommon; }
bool isElite(const StageRow* stage) { return stage && stage->StageType == EStageType::StageElite; }
void useUpBlessing(const StageRow& stage) { // by one battle of the campaign
    if (isCommon(&stage) || isElite(&stage)) player().m_uiBlessID = {};
}
// Rates serve as loop counts below. A negative one gives no copies, and a huge one ends at
// MAX_LIMIT_SLOT.
int times(int rate) { return std::clamp(rate, 0, MAX_LIMIT_SLOT); }

void addDrops(const Spoils& spoils, const StageRow* stage) {
    // On a common stage with a rate of 2, three cards are added as six. Stages that are neither
    // common nor elite, and unknown ones, give one copy.
    const int copies = isCommon(stage) ? spoils.uiDropRateCommenCard : isElite(stage) ? spoils.uiDropRateEliteCard : 1;
    for (const CardInfo& card : spoils.kCards)
        for (int i = 0; i < times(copies); ++i) addCard(card.m_uiCardId, card.m_uiCardLv);
    Rewards drops = rewardsOf(spoils.uiDropItem);
    // Compares by the order of RewardKind: whatever stands after campExp is dropped, so moving or
    // inserting kinds there changes what is booked.
    std::erase_if(drops, [](const Reward& drop) { return drop.kind > RewardKind::campExp; });
    applyRewards(drops);
}

// Only I501 on common stages is multiplied, in a single call with the whole amount; a rate of 0
// gives none. Equipment is multiplied on elite stages, piece by piece. Empty ids are skipped in
// both lists.
void addThings(const Spoils& spoils, const std::vector<CharId>& items, const std::vector<CharId>& equips,
               const StageRow* stage) {
    for (const CharId item : items)
        if (const int stones = isCommon(stage) && item == "I501"_id ? spoils.uiDropRateCommenStone : 1;
            item && stones > 0)
            addAnyItem(item, stones);
    for (const CharId equip : equips)
        for (int i = 0; equip && i < times(isElite(stage) ? spoils.uiDropRateEliteEquip : 1); ++i)
            addEquipWithOutSlot(equip, 0);
}

// Stamina and the camp's pool arrive as balances, experience and gold as gains. The gains are
// passed in separately because the two kinds of spoils name these fields differently.
void takeTotals(const Spoils& spoils, const std::optional<std::int64_t>& exp, const std::optional<std::int64_t>& gold) {
    PlayerRecord& role = player();
    total(role.m_uiStamina, spoils.uiStamina);
    gain(role.m_uiEXP, exp);
    gain(role.m_uiGold, gold);
    total(role.m_uiCampExp, spoils.uiCampExpPool);
    power(spoils);
}

// A wave that comes without having been asked for is fought anew after a revival, or a copy of the last one.
struct Revival {
    bool isUnderWay = false;
};
PerLogin<Revival> revival;

// Known progress is overwritten and new progress appended. For a stage that isn't in the table
// only known progress changes, and nothing advances.
void countWin(const StageInfo& progress, const StageRow* stage) {
    if (stage) advanceTo(*stage);
    if (stage && stage->StageType == EStageType::StageGirl && HaremStageExpendData)
        --HaremStageExpendData->uiLeftCounts;
    if (StageInfo* known = getStageInfo(progress.uiStageID))
        *known = progress;
    else if (stage)
        player().m_kStageInfo.push_back(progress);
}

} // namespace

HANDLER(BattleStart) {
    fightGroupData = answer;
    total(player().m_uiMoney, answer.uiLeftMoney); // after a try of the tower
    const auto request = lr.sent<BattleStart>();
    // The flag is read and cleared only when there is no request. So a defeat counts if the battle
    // was asked for or follows a revival, but a mere copy doesn't count again.
    if ((request || std::exchange(revival.isUnderWay, false)) && !answer.bWin) countDefeat(answer.stageID);
    if (!request) return;
    const StageRow& stage = tb::Stage[request->uiStageID];
    if (!answer.bWin) useUpBlessing(stage); // a win does so with its settlement
    // What follows is the price of entering, so it is charged with the first wave only, won or
    // lost.
    if (request->uiGroup != FU::firstWave(stage.ID)) return;
    TowerProgress& tower = roleDate->towerProgressInfo;
    // uiFTimes is used up before uiCTimes: from 1 and 3, the first try leaves 0 and 3, the next 0
    // and 2.
    if (stage.StageType == EStageType::StageHundred) --(tower.uiFTimes > 0 ? tower.uiFTimes : tower.uiCTimes);
    if (stage.NeedItemID) removeAnyItem(stage.NeedItemID, stage.ConsumeCounts);
    countBattle(stage.StageType);
}

HANDLER(BattleDrop) {
    const StageRow* stage = answer.kStage ? tb::Stage.find(answer.kStage->uiStageID) : nullptr;
    addDrops(answer, stage);
    // Spoils without a stage are only drops. Progress, gains and balances belong to a won stage.
    if (!answer.kStage) return;
    addThings(answer, answer.uiItemID, answer.uiEquipID, stage);
    countWin(*answer.kStage, stage);
    if (stage) useUpBlessing(*stage);
    total(player().m_uiFriend, answer.uiFriendPoint);
    // Must come before takeTotals(), which brings the pool up to date. With 1000 in the pool and
    // 1200 in the answer the gain is 200; afterwards the difference would be lost.
    if (answer.uiCampExpPool) answer.dropCampExp = *answer.uiCampExpPool - player().m_uiCampExp;
    takeTotals(answer, answer.uiExp, answer.uiGold);
}

HANDLER(SaoDang) {
    const StageRow* stage = tb::Stage.find(answer.stageId);
    // The price grows with the number of runs: 5 runs at 2 items each take 10. The cast comes
    // first so that the product is worked out in 64 bits.
    if (stage) removeAnyItem(stage->WipeOutNeedItemID, std::int64_t(answer.uiTimes) * stage->WipeOutItemCounts);
    addDrops(answer, stage);
    addThings(answer, answer.arrItemId, answer.arrEquipId, stage);
    takeTotals(answer, answer.exp, answer.gold);
    if (stage) countBattle(stage->StageType);
    if (StageInfo* progress = getStageInfo(answer.stageId)) ++progress->uiWinDay;
}

HANDLER(BattleRevive) {
    total(player().m_uiMoney, answer.uiMoney);
    const auto request = lr.sent<BattleRevive>();
    if (!request) return; // a copy
    // A restart lets the next BattleStart count though no request goes with it. The defeat that
    // was already counted is taken back, so a revived battle that is lost again counts once.
    revival.isUnderWay = request->bIsRestart;
    if (revival.isUnderWay) countDefeat(request->uiStageID, -1);
}

// ---- line-up ------------------------------------------------------------------------------------------------------

HANDLER(CardBattle) {
    // place() comes first in the condition, so emptying a slot still takes effect; it only makes
    // no sound.
    for (const CardBattle::Placement& placement : answer.akCardSetoutInfo)
        if (place(placement) && placement.uiCardSlotIndex != emptySlot) soundOfPlacing();
    power(answer);
}

HANDLER(cardFomation) {
    // The answer doesn't carry the order, so it is taken from the request.
    if (const auto request = lr.sent<cardFomation>()) player().m_uiBattleForm = request->iOrder;
    say("保存成功");
}

HANDLER(GetBattleInfo) {
    // Only the harem's formation is kept from this answer; other troop types are ignored here.
    if (answer.eTroopType == TroopType::harem)
        player().haremBattle = TroopFormation{answer.eTroopType, answer.kCamp, answer.kBackup, answer.aiBattleForm};
}

HANDLER(setBattleInfo) { // its answer counts: some may no longer be let in
    // The harem's troop has its own way of being taken over, while the maze and the nation store
    // the plain formation under their own names.
    const StoredFormation kept{answer.kCamp, answer.kBackup, answer.aiBattleForm};
    if (answer.eTroopType == TroopType::harem)
        takeHaremTroop({answer.eTroopType, answer.kCamp, answer.kBackup, answer.aiBattleForm});
    if (answer.eTroopType == TroopType::maze) saveBuZhen(mazeTroop, kept);
    if (answer.eTroopType == TroopType::nation) saveBuZhen(nationTroop, kept);
}

// ---- campaign -----------------------------------------------------------------------------------------------------

HANDLER(BlessPk) {
    // The blessing stays until useUpBlessing() clears it after a common or elite battle.
    player().m_uiBlessID = answer.uiBlessID;
    addVitality("V012"_id);
    total(player().m_uiGold, answer.uiGold);
}

HANDLER(GuoJiaGuanQia) { total(player().m_kNationStageRedFlag, answer.RedFlag); }

HANDLER(GuoJiaGuanQiaBless) {
    total(player().m_uiMoney, answer.Money);
    addVitality("V012"_id);
    game.dispatch(UpdateSmallData{});
}

// What the tower's answers name counts whatever their result: the server has booked it.
HANDLER_OF_ALL(TowerProgressInfo) {
    TowerProgress& tower = roleDate->towerProgressInfo;
    total(tower.uiProgress, answer.uiProgress);
    total(tower.uiJumpTo, answer.uiJumpTo);
    total(tower.uiCTimes, answer.uiCTimes);
    total(tower.uiFTimes, answer.uiFTimes);
    // Copied last, so that it gets the progress just taken over.
    player().m_uiTowerPro = tower.uiProgress;
}

HANDLER_OF_ALL(TowerAccountRet) { payFanPai(answer.uiFanPaiDropId); }

HANDLER(TowerFanpan) {
    for (const CharId card : answer.uiData) payFanPai(card);
}

HANDLER(RidingAlone) {
    // Both amounts are gains. What the adventure itself pays is added on top, if the table knows
    // it.
    gain(player().m_uiGold, answer.uiAddMoney);
    gain(player().m_uiCampExp, answer.uiAddCampExp);
    if (const AdventuresRow* met = tb::Adventures.find(answer.uiAdventureId)) applyRewards(rewardsOf(*met));
}

HANDLER(MiGongShaiZi) {
    // The rewards are booked first, so the balance in the answer has the last word on money.
    applyRewards(rewardsOf(answer.RewardInfos, BoxLayout::loot));
    total(player().m_uiMoney, answer.uiMoney);
}
