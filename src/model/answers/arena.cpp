/*
 * Books the answers about the ladder, contests and bosses. Fights are put into fightGroupData, and
 * what they won or cost goes into the player's record. Some amounts are differences to add or
 * spend and others are new balances for total(), so each field has to be booked in its own way.
 * Data that belongs to a screen is updated only if it has been loaded, but the prizes are booked
 * regardless.
 */
#include "model/messages/arena.h"

#include "core/Layers.h"
#include "core/game.h"
#include "core/lr.h"
#include "core/pages.h"
#include "model/answers/totals.h"
#include "model/bossFragments.h"
#include "model/inventory.h"
#include "tables/BaoXiang.h"
#include "tables/BossCompose.h"

#include <algorithm>

using namespace answers;

namespace {

// An empty list shows nothing, so callers can pass on whatever the answer holds.
void takeAdded(const std::vector<AddedItem>& items) {
    if (items.empty()) return;
    Rewards added;
    for (const AddedItem& item : items)
        added.push_back({.kind = RewardKind::item, .id = item.uiItemID, .num = item.uiItemNum});
    applyRewards(added);
    showRewards(added, "碎片兑换挑战令");
}

// Gold and experience are gains here, not balances, and are added. A camp experience box is booked
// directly from its uiParam1; the others go through rewardsOf().
void take(const Seizure& fight) {
    player().m_uiGold += fight.uiGold;
    player().m_uiEXP += fight.uiExp;
    if (fight.uiFargmentID) addBossItem(fight.uiFargmentID, fight.uiFargmentCount);
    if (fight.LootDrops.empty()) return; // of several the player turns one card
    const BoxItem& loot = fight.LootDrops.front();
    if (loot.eChestType == DF::BOXITEMTPYE::B_CAMPEXP)
        player().m_uiCampExp += loot.uiParam1;
    else
        applyRewards(rewardsOf({loot}, BoxLayout::chest));
}

} // namespace

// ---- the ladder ---------------------------------------------------------------------------------------------------

HANDLER(ArenaBattle) {
    fightGroupData = answer;
    // uiPayMoney is what the fight cost, so it is spent rather than taken as the balance.
    spend(player().m_uiMoney, answer.uiPayMoney);
    addVitality("V004"_id);
}

HANDLER(ArenaLottery) {
    // The counters matter only to a loaded ladder, but the prize below is booked either way.
    if (QueryArenaData) {
        QueryArenaData->uiLeftTimes = answer.uiLeftTimes;
        QueryArenaData->uiReputation = answer.uiCurReputation;
    }
    const BaoXiangRow* prize = tb::BaoXiang.find(answer.uiItemID);
    if (const auto won = prize ? rewardOf(*prize) : std::nullopt) applyRewards({*won});
}

HANDLER(ArenaExchange) {
    // The bought item is added even when the ladder's data isn't there to take the new reputation.
    if (QueryArenaData) QueryArenaData->uiReputation = answer.uiReputation;
    addAnyItem(answer.uiID);
}

// ---- contests -----------------------------------------------------------------------------------------------------

HANDLER(ArenaReportView) { fightGroupData = answer; }
HANDLER(ReportView) { fightGroupData = answer; }

HANDLER(ArenaGuessBet) { total(player().m_uiGold, answer.uiGold); }

HANDLER(BattleGuessBet) { total(player().m_uiGold, answer.uiRemainGold); }

// ---- bosses -------------------------------------------------------------------------------------------------------

HANDLER(FightBoss) {
    // Gold and money arrive as what is left, but the experience as a gain, which goes to the
    // camp's pool rather than to the player's own experience.
    fightGroupData = answer;
    total(player().m_uiGold, answer.uiRestGold);
    total(player().m_uiMoney, answer.uiRestMoney);
    player().m_uiCampExp += answer.uiExp;
    for (const FightBoss::Item& item : answer.kItems) addItem(item.uiItemId, item.uiItemNum);
}

// Types other than 1 and 2 have no screen and are passed over, as is news that comes before there
// is a main scene.
HANDLER(GetBossResult) {
    if (!game.mainScene) return;
    const char* screen = answer.uiBossType == 1   ? "KillBossResult"
                         : answer.uiBossType == 2 ? "KillBossResult_Green"
                                                  : nullptr;
    if (!screen) return;
    if (const Ref<Node> page = pages::make(screen, answer)) game.mainScene->add(page, Layers::news);
}

HANDLER(GetBossInfo) {
    total(roleDate->iBossRemainTime, answer.iBossRemainTime);
    takeAdded(answer.AddItemInfo);
}

HANDLER(BossSuiPianHeCheng) {
    power(answer);
    total(player().m_uiGold, answer.Gold);
    const auto sent = lr.sent<BossSuiPianHeCheng>();
    // The request names the form that was raised and the answer the form that came of it. The new
    // one takes the old one's place in the list, or is appended if the old one isn't owned.
    // Without the request the answer's own id is looked up, so the boss isn't listed twice.
    std::vector<CharId>& owned = roleDate->uiBossId; // each boss in its highest form
    const auto before = std::ranges::find(owned, sent ? sent->uiBossID : answer.uiBossID);
    if (before == owned.end())
        owned.push_back(answer.uiBossID);
    else
        *before = answer.uiBossID;
    // Materials and their numbers are paired by index, and the shorter list ends the loop. The
    // recipe is that of the new form.
    if (const BossComposeRow* boss = tb::BossCompose.find(answer.uiBossID))
        for (std::size_t i = 0; i < boss->Materials.size() && i < boss->MaterialNums.size(); ++i)
            deleteBossItem(boss->Materials[i], boss->MaterialNums[i]);
    if (GetBossInfoData) total(GetBossInfoData->FragmentInfo, answer.FragmentInfo);
    takeAdded(answer.AddItemInfo);
}

// One answer may hold several fights; each is booked in turn.
HANDLER(BossSuiFight) {
    fightGroupData = answer;
    total(roleDate->iBossRemainTime, answer.iBossRemainTime);
    total(player().m_uiFriend, answer.uiFriendValue);
    for (const Seizure& fight : answer.RewardInfo) take(fight);
}
