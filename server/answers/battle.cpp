/*
 * Leads a stage from its first wave to its spoils. BattleStart checks and charges the entry on the
 * first wave only and fights; the fight gathers damage, stars and cards in the account's
 * StageBattle, which BattleDrop turns into rewards and progress and then empties. BattleRevive
 * lets a lost battle go on, and SaoDang takes the spoils of a stage with three stars without any
 * fight. Gold is credited first and corrected afterwards, so the record and the haul that is told
 * must change together.
 */
#include "model/messages/battle.h"

#include "core/DF/levels.h"
#include "core/DF/limits.h"
#include "model/levels.h"
#include "model/stages.h"
#include "server/answers/festivals.h"
#include "server/answers/sideRoads.h"
#include "server/dealings.h"
#include "server/doubled.h"
#include "server/fight/battles.h"
#include "server/people.h"
#include "server/spoils.h"
#include "tables/Bless.h"
#include "tables/Stage.h"

#include <algorithm>
#include <cmath>

// Battles and stages.

namespace {

// The first boss stage is a lesson: from there on one revival is free, there or where a boss first wins. So is the
// first fight for whoever has no token. Who comes to it much later, because the lesson was missed, pays like everybody.
struct BossLesson {
    // The lesson was begun in time, its free fight is used up, its free revival is used up. None
    // of them is ever set back.
    bool hasBegun{}, wasGiven{}, hasRisen{};
    FIELDS(hasBegun, wasGiven, hasRisen)
};
constexpr CharId bossLesson = "B000"_id;

// Adds a row for a stage not met before. The reference holds only until the list grows again.
StageInfo& progressOf(PlayerRecord& role, CharId stage) {
    StageInfo* known = rowWith(role.m_kStageInfo, &StageInfo::uiStageID, stage);
    return known ? *known : role.m_kStageInfo.emplace_back(StageInfo{stage});
}

// Only looks, unlike progressOf(): an unknown stage counts as 0 wins and gets no row.
int winsToday(PlayerRecord& role, CharId stage) {
    const StageInfo* known = rowWith(role.m_kStageInfo, &StageInfo::uiStageID, stage);
    return known ? known->uiWinDay : 0;
}

void countBattle(LocalServer::Account& account, EStageType stage) {
    const ActingFor theirs(account);
    countBattle(stage);
}

// Between two floors of the tower the line-up may change places.
void keepOrder(PlayerRecord& role, EStageType stage, const std::vector<int>& order) {
    // The new order must hold the same members as the old one; anything else is ignored.
    if (stage == EStageType::StageHundred && std::ranges::is_permutation(order, role.m_uiBattleForm))
        role.m_uiBattleForm = order;
}

bool isGivenFree(LocalServer::Account& account, const StageRow& stage) {
    const ItemInfo* tokens = rowWith(player(account).m_kItems, &ItemInfo::m_uiItemID, stage.NeedItemID);
    const bool hasSome = tokens && tokens->m_uiNum >= stage.ConsumeCounts;
    // The flag must come last: it is set only when the stage is the lesson and the tokens do not
    // suffice, so no other fight uses up the gift.
    return stage.ID == bossLesson && !hasSome && !std::exchange(account.of<BossLesson>().wasGiven, true);
}

void bless(LocalServer::Account& account, EStageType type, Haul& haul) {
    const BlessRow* blessing = blessingFor(account, type);
    if (!blessing || blessing->BlessStyle != EBlessStyle::BLESSSTYLE_REWARD_GOLD) return;
    // The plain gold is on the record already, so only the rest is added: 1000 with a factor of 2
    // adds 1000, and the haul then tells 2000. It must run before the haul is multiplied.
    player(account).m_uiGold += haul.gold * (blessing->Param - 1);
    haul.gold *= blessing->Param;
}

// Dragons shed gold and boars teach the camps, as much as the blows are worth: what the stage promises for the usual
// damage there, and twice that for four times as much.
void payBlows(LocalServer::Account& account, const StageRow& stage, std::int64_t damage, Haul& haul, Spoils& answer) {
    constexpr double usual = 2.5; // for each point of combat power that the stage asks for
    // With 5000 gold and 1000 power asked for, a damage of 2500 is worth 5000, one of 10000 is
    // worth 10000, and none is worth nothing.
    const auto worth = std::int64_t(stage.Gold * std::sqrt(double(damage) / (usual * stage.Recommend)));
    PlayerRecord& role = player(account);
    // Replaces the gold paid so far, the blessed part included, by the worth of the blows: for
    // 5000 paid and 8000 earned the record gets 3000 more. On the other stage the same worth goes
    // to camp experience and the gold stays.
    if (stage.StageType == EStageType::StageGold)
        role.m_uiGold += worth - std::exchange(haul.gold, worth);
    else
        answer.uiCampExpPool = role.m_uiCampExp += worth;
}

std::vector<CardInfo> giveCards(LocalServer::Account& account, EStageType type, const std::vector<CharId>& cards) {
    const int times = type == EStageType::StageCommon  ? timesToday(Output::cards)
                      : type == EStageType::StageElite ? timesToday(Output::eliteCards)
                                                       : 1;
    std::vector<CardInfo> given;
    // The whole list is given again each time: two cards on a doubled day make four entries.
    for (int i = 0; i < times; ++i)
        for (const CharId card : cards) {
            const Reward left = giveInSlot(account, {.kind = RewardKind::card, .id = card});
            given.push_back({.m_iSlotId = left.slot.value_or(0), .m_uiCardId = card});
        }
    return given;
}

} // namespace

ANSWER(BattleStart) {
    const StageRow& stage = tb::Stage[request.uiStageID];
    // A group of 0 counts as the first wave.
    const int wave = std::max(request.uiGroup, 1);
    const bool isTower = stage.StageType == EStageType::StageHundred;
    // The tower begins above the floor jumped to: after a jump to 10, wave 11 is the first. Later
    // waves skip all that is asked, taken and counted at the entry.
    const bool isFirst = wave == (isTower ? account.role->towerProgressInfo.uiJumpTo + 1 : 1);
    if (stage.StageType == EStageType::StageNian && isFirst) demandDayOf(GameEvent::springFestival);
    if (stage.StageType == EStageType::StageYang && isFirst) demandDayOf(GameEvent::lanterns);
    // Wins are limited, not tries, so a lost battle may be fought again.
    if (isFirst) demand(winsToday(player(account), stage.ID) < stage.LevelUpperLimit, noFights);
    if (isFirst && stage.NeedItemID && !isGivenFree(account, stage))
        takeItem(player(account), stage.NeedItemID, stage.ConsumeCounts);
    if (isFirst && stage.StageType == EStageType::StageGuoJia) countNationFight(account);
    if (isFirst && stage.StageType == EStageType::StageGirl) demandHaremCharge(account);
    if (isFirst) countBattle(account, stage.StageType);
    constexpr int nextLesson = DF::LEVEL_LIMIT_HAREMHAOGAN;
    if (stage.ID == bossLesson && getRoleLvByExp(player(account).m_uiEXP) < nextLesson)
        account.of<BossLesson>().hasBegun = true;
    // Comes before the fight, so that the record has the new order when it begins.
    keepOrder(player(account), stage.StageType, request.uiOrder);
    answer = fightStage(account, request, isFirst);
    if (isTower) answer.uiLeftMoney = climb(account, wave, answer.bWin);
}

ANSWER(BattleDrop) {
    if (!request.uiStageID) return; // against another player, who leaves nothing
    const StageRow& stage = tb::Stage[request.uiStageID];
    StageBattle& battle = account.of<StageBattle>();
    const bool wasFought = battle.lastWave.uiStageID == stage.ID;
    // The stored answer is sent again as it was, so that asking twice pays once.
    if (wasFought && !battle.settlement.empty()) { // the first answer was lost on its way
        answer = fromJson<BattleDrop::Answer>(battle.settlement).value();
        return;
    }
    Haul haul = win(account, stage, 1, answer);
    // Must come before payBlows(), which sets the gold anew and reckons with what the blessing has
    // added.
    bless(account, stage.StageType, haul);
    if (stage.StageType == EStageType::StagePigs || stage.StageType == EStageType::StageGold)
        payBlows(account, stage, battle.all.damage, haul, answer);
    answer.kCards = giveCards(account, stage.StageType, battle.all.cards);
    answer.uiTotalDamage = battle.all.damage;
    answer.uiBossReward = bossFragmentsOf(account, stage);
    answer.uiItemID = haul.items;
    answer.uiEquipID = haul.equips;
    answer.uiExp = haul.exp;
    answer.uiGold = haul.gold;
    answer.uiStar = battle.all.stars;
    PlayerRecord& role = player(account);
    answer.uiFriendPoint = role.m_uiFriend;
    // Relies on the order of the stage types: those up to StageElite use up the drawn blessing,
    // the others leave it.
    if (stage.StageType <= EStageType::StageElite) role.m_uiBlessID = {};
    StageInfo& progress = progressOf(role, stage.ID);
    // The best result stays: one star after three leaves three.
    progress.uiStar = std::max(progress.uiStar, battle.all.stars);
    ++progress.uiWinTotal;
    ++progress.uiWinDay;
    answer.kStage = progress;
    {
        const ActingFor theirs(account);
        advanceTo(stage);
    }
    // Emptied only now, as damage, stars and cards were read from it above. What is stored next
    // bears the stage's id, by which a repeated question is known.
    battle = {};
    if (wasFought) battle = {.lastWave = {stage.ID}, .settlement = toJson(answer)};
}

ANSWER(SaoDang) {
    const StageRow& stage = tb::Stage[request.uiStageID];
    StageInfo& progress = need(rowWith(player(account).m_kStageInfo, &StageInfo::uiStageID, stage.ID), noThreeStars);
    demand(progress.uiStar == 3, noThreeStars);
    // The wins so far and all the sweeps asked for must fit together: with 8 wins and a limit of
    // 10, two pass and three are refused as a whole.
    demand(progress.uiWinDay + request.uiTimes <= stage.LevelUpperLimit, noFights);
    takeItem(player(account), stage.WipeOutNeedItemID, std::int64_t(stage.WipeOutItemCounts) * request.uiTimes);
    const Haul haul = win(account, stage, request.uiTimes, answer);
    countBattle(account, stage.StageType);
    // The cards are asked for anew for each sweep, so one sweep may bring others than the next.
    for (int i = 0; i < request.uiTimes; ++i)
        std::ranges::move(giveCards(account, stage.StageType, cardsLeftIn(stage)), std::back_inserter(answer.kCards));
    answer.stageId = stage.ID;
    answer.uiTimes = request.uiTimes;
    answer.arrItemId = haul.items;
    answer.arrEquipId = haul.equips;
    answer.exp = haul.exp;
    answer.gold = haul.gold;
    ++progress.uiWinDay;
}

ANSWER(BattleRevive) {
    const StageBattle& battle = account.of<StageBattle>();
    if (request.bIsRestart && battle.isLost) {
        BossLesson& lesson = account.of<BossLesson>();
        // Without the lesson begun the flag stays untouched, and the revival is paid.
        const bool isFree = lesson.hasBegun && !std::exchange(lesson.hasRisen, true);
        // The price doubles from 20 to 40, 80 and 160, then stays at 200. The inner limit keeps
        // the shift small however often somebody revives.
        if (!isFree) spend(player(account).m_uiMoney, std::min(20 << std::min(battle.revivals, 4), 200), noDiamonds);
        // The battle goes on as a BattleStart answer, sent after this one. If nothing was lost or
        // no restart is wanted, only the diamonds are told.
        server.pushAfter<BattleStart>(fightAgain(account, !isFree));
    }
    answer.uiMoney = player(account).m_uiMoney;
}

ANSWER(AssistanceFriend) {
    for (const OtherPlayer& one : people())
        answer.helpT.push_back({one.m_uiCID, one.m_uiLeaderID, one.m_acPlayerName, one.m_uiShenbing});
}

ANSWER(BlessPk) {
    PlayerRecord& role = player(account);
    spend(role.m_uiGold, DF::WISH_GOLD, noGold);
    // A new blessing replaces one that is still unused.
    answer.uiBlessID = role.m_uiBlessID = drawBlessing(BlessedRoad::campaign);
    answer.uiGold = role.m_uiGold;
    countAct(account, "V012"_id);
}
