/*
 * Works out what won stages bring and books it on the player's record. win takes the stamina, adds
 * up experience, gold and drops in a Haul, pays the things, then writes the new totals into the
 * answer, while the caller gets the gains back. bossFragmentsOf is a separate draw that books its
 * own fragment.
 */
#include "server/spoils.h"

#include "engine/base/random.h"
#include "model/levels.h"
#include "model/rewards.h"
#include "server/answers/bossFragments.h"
#include "server/answers/sideRoads.h"
#include "server/dealings.h"
#include "server/doubled.h"
#include "server/fight/troops.h"
#include "tables/Account.h"
#include "tables/BossFragmentDropRate.h"
#include "tables/LuckySkill.h"

#include <algorithm>
#include <cmath>

bool isLesson(CharId stage) { return stage >= "N001"_id && stage <= "N007"_id; }

namespace {

std::int64_t toNextLevel(const PlayerRecord& role) {
    const int level = getRoleLvByExp(role.m_uiEXP);
    return tb::Account[level].TotleExp - role.m_uiEXP;
}

int timesOf(const StageRow& stage, bool isEquip, CharId thing) {
    constexpr CharId refiningStone = "I501"_id, dumpling = "I201"_id;
    if (stage.StageType == EStageType::StageYang && thing == dumpling) return chance::between(5, 10); // a full basket
    if (stage.StageType == EStageType::StageCommon && thing == refiningStone) return timesToday(Output::refiningStones);
    return stage.StageType == EStageType::StageElite && isEquip ? timesToday(Output::eliteEquips) : 1;
}

// Each of the stage's four things falls by its own chance.
void dropThings(const StageRow& stage, Haul& haul) {
    for (int place = 1; place <= 4; ++place) {
        // One draw decides about the whole pile: at a probability of 100 it falls whatever is
        // drawn, and timesOf then says how many copies there are.
        if (!stage.Item[place] || chance::between(1, 100) > stage.Probability[place]) continue;
        const bool isEquip = stage.DropType[place] == EDropType::DropEquip;
        std::vector<CharId>& things = isEquip ? haul.equips : haul.items;
        things.insert(things.end(), std::size_t(timesOf(stage, isEquip, stage.Item[place])), stage.Item[place]);
    }
}

double goldByBonds(LocalServer::Account& account) {
    // completeBonds has no account among its arguments, so this has to live until the loop is
    // done. The bonds add up: 0.1 and 0.2 make a factor of 1.3.
    const ActingFor theirs(account);
    double factor = 1;
    for (const CharId bond : completeBonds()) factor += tb::LuckySkill[bond].GoldDropAcc;
    return factor;
}

} // namespace

Haul win(LocalServer::Account& account, const StageRow& stage, int times, Spoils& answer) {
    PlayerRecord& role = player(account);
    spend(role.m_uiStamina, std::int64_t(stage.PowerExpend) * times, noStamina);
    // Null when the stage has no entry yet. The entry isn't written here, so the caller must
    // record the win after this call, not before, for the first-win rules below to hold.
    const StageInfo* progress = rowWith(role.m_kStageInfo, &StageInfo::uiStageID, stage.ID);
    if (stage.StageType == EStageType::StageGirl) spendHaremCharge(account);
    // Read before the experience is added, so all the wins pay by the level at the start: Exp 10
    // at level 25 gives 750 for three wins.
    const int level = getRoleLvByExp(role.m_uiEXP);
    Haul haul{.exp = std::int64_t(stage.Exp) * level * times,
              .gold = std::int64_t(std::round(stage.Gold * times * goldByBonds(account)))};
    // A lesson that gives 30 where 100 are missing gives 100; one that gives more keeps its own
    // amount.
    if (isLesson(stage.ID) && !progress) haul.exp = std::max(haul.exp, toNextLevel(role));
    // The chest of a nation's stage comes with the first win of the day.
    const bool isEmpty = stage.StageType == EStageType::StageGuoJia && progress && progress->uiWinDay > 0;
    for (int i = 0; i < times && !isEmpty; ++i) dropThings(stage, haul);
    // Leaves for the dragon-boat festival grow around the bosses.
    constexpr int leaves = 3;
    if (stage.StageType == EStageType::StageBoss)
        haul.items.insert(haul.items.end(), std::size_t(leaves * times), "I150"_id);
    // The harem opens with the last lesson: a present that lifts the first beauty a level.
    if (stage.ID == "N007"_id && !progress) haul.items.push_back("I053"_id);

    Rewards things;
    for (const CharId item : haul.items) things.push_back({.kind = RewardKind::item, .id = item});
    for (const CharId equip : haul.equips) things.push_back({.kind = RewardKind::equip, .id = equip});
    pay(account, things);
    role.m_uiEXP += haul.exp;
    role.m_uiGold += haul.gold;
    role.m_uiCampExp += haul.exp;
    answer.uiStamina = role.m_uiStamina;
    answer.uiCampExpPool = role.m_uiCampExp;
    tellPower(account, answer);
    return haul;
}

std::vector<BattleDrop::BossFragment> bossFragmentsOf(LocalServer::Account& account, const StageRow& stage) {
    const ActingFor theirs(account);
    const auto offered = BossFragmentDrop(stage.ID);
    const auto row = std::ranges::find(tb::BossFragmentDropRate, offered, &BossFragmentDropRateRow::Drops);
    if (offered.empty() || row == tb::BossFragmentDropRate.end()) return {};
    // The row was found by its whole list of drops, so an index drawn from its weights, one for
    // each drop, fits offered as well.
    const CharId fragment = offered[drawnByWeight(row->DropNums)];
    addBossFragment(account, fragment, 1);
    return {{fragment, 1}};
}
