/*
 * Raises the favour of beauties, bought with diamonds, given through presents or earned at
 * banquets, and pays out the rewards of the levels they reach. Those three answers go through
 * favour(), which moves the beauty to her new row, then call raiseLeader and last tellPower, so
 * that both see the new state. Favours keeps the lifetime count and the claimed rewards,
 * FavoursOfToday the count that sets the day's limit and price. Charges for harem stages are a
 * separate account of tries that come back with time.
 */
#include "model/messages/harem.h"

#include "engine/base/random.h"
#include "model/harem.h"
#include "model/levels.h"
#include "server/Tries.h"
#include "server/answers/harem.h"
#include "server/dealings.h"
#include "server/doubled.h"
#include "tables/Harem.h"

#include <algorithm>

// The harem: presents and favour, banquets, and what levels of favour bring.

namespace {

// The lifetime count of courts sets how much favour a court brings, while the count in
// FavoursOfToday sets its price. Both go up together in HaremAddFavorRet.
struct Favours {
    int courts = 0;
    Once<CharId> claimed{}; // rewards of favour levels
    FIELDS(courts, claimed)
};
struct FavoursOfToday {
    int courts = 0;
    FIELDS(courts)
};

} // namespace

// Favour lifts a beauty from row to row.
Concubine& favour(PlayerRecord& role, CharId beauty, std::int64_t amount) {
    // She is looked up by the row she stands on now, and that id changes when she rises. A caller
    // that needs her id afterwards must take it from the returned reference.
    Concubine& girl = need(rowWith(role.m_kConcubines, &Concubine::uiBeautyId, beauty), noCard);
    const auto& levels = tb::HaremOfCard.all(girl.uiCardID);
    std::int64_t left = girl.uiFavor + amount;
    auto level = std::ranges::find(levels, girl.uiBeautyId, &HaremRow::ID);
    // Each step up costs the Exp of the row she leaves, and the rest is carried on. With rows of
    // 100 and 200, a favour of 50 and an amount of 100 make 150: she moves to the second row and
    // keeps 50. The last row is never left, and her present row must be among those of her card.
    while (std::next(level) != levels.end() && left >= (*level)->Exp) {
        left -= (*level)->Exp;
        ++level;
    }
    girl.uiBeautyId = (*level)->ID;
    // The cap matters on the last row, where the loop stops however much is left. On the others
    // the rest is already below Exp.
    girl.uiFavor = int(std::min<std::int64_t>(left, (*level)->Exp));
    girl.LvUpExp = (*level)->Exp;
    role.m_uiHaremLv = haremLevelOf(role);
    return girl;
}

ANSWER(HaremInfo) {
    constexpr CharId starters[] = {"H081"_id, "H087"_id, "H095"_id};
    PlayerRecord& role = player(account);
    // Any other index just shows the page. The index counts from 1, so 2 picks the second starter,
    // and owning one of the three already rules out another choice.
    if (request.uiIndex >= 1 && request.uiIndex <= 3) { // the first visit
        for (const CharId starter : starters)
            demand(!rowWith(role.m_kConcubines, &Concubine::uiCardID, starter), alreadyTaken);
        const Reward card{.kind = RewardKind::card, .id = starters[request.uiIndex - 1]};
        answer.kCard = {.m_iSlotId = giveInSlot(account, card).slot.value_or(0), .m_uiCardId = card.id};
        role.m_uiBeautyId = need(tb::HaremOfCard.find(card.id), noCard).ID;
    }
    const Favours& favours = account.of<Favours>();
    const FavoursOfToday& today = account.today<FavoursOfToday>();
    answer.cConcubines = role.m_kConcubines;
    // The role gets the same number as the answer, so its record agrees with the page. The spins
    // are counted by the slot game.
    answer.uiLeftFreeTimes = role.m_uiHaremLotteryTimes = vipOf(account).KiddleRideFreeTimes - spinsToday(account);
    answer.uiRemainPapapaNums = role.m_uiRemainPapapaNums;
    answer.uiAddFavorLeftTimes = vipOf(account).HaremChargeTimes - today.courts;
    answer.uiAddFavorTotalTimes = favours.courts;
}

ANSWER(HaremAddFavorRet) {
    Favours& favours = account.of<Favours>();
    FavoursOfToday& today = account.today<FavoursOfToday>();
    PlayerRecord& role = player(account);
    demand(today.courts < vipOf(account).HaremChargeTimes, noTimes);
    // The price is that of the court about to be held: with two held today, the third step is
    // looked up. A step without a price row is refused like a used-up limit.
    const ExchangeXRow& price = need(getDiamondWithTimes(today.courts + 1, EChangeToType::CHANGERTO_FAVOR), noTimes);
    spend(role.m_uiMoney, price.ConsumeDiamond, noDiamonds);
    answer.uiCrit = multiplierOf(price);
    // The amount is taken from the lifetime count before it goes up, so the first court ever reads
    // step 0. The critical multiplier and the day's multiplier both apply on top.
    favour(role, request.uiBeautyID, getFavorTotal(favours.courts) * answer.uiCrit * timesToday(Output::favour));
    ++today.courts;
    ++favours.courts;
    answer.cConcubines = role.m_kConcubines;
    answer.uiMoney = role.m_uiMoney;
    answer.uiAddFavorLeftTimes = vipOf(account).HaremChargeTimes - today.courts;
    answer.uiAddFavorTotalTimes = favours.courts;
    raiseLeader(role);
    answer.uiLeaderCardId = role.m_uiLeaderCard;
    tellPower(account, answer);
}

ANSWER(HaremItemUse) {
    PlayerRecord& role = player(account);
    constexpr int giftForBeauties = 5;
    // Other items have an AddEffect of their own kind, so just those that belong to beauties may
    // pass as favour.
    demand(tb::Item[request.m_uiItemId].BelongTo == giftForBeauties, noItems);
    takeItem(role, request.m_uiItemId, 1);
    // The answer names the row she stands on after the present, which differs from the requested
    // one if she has risen.
    answer.uiBeautyID = favour(role, request.m_uiBeautyId, tb::Item[request.m_uiItemId].AddEffect).uiBeautyId;
    countAct(account, "V002"_id);
    answer.uiItemID = request.m_uiItemId;
    answer.cConcubines = role.m_kConcubines;
    raiseLeader(role);
    answer.uiHaremLv = role.m_uiHaremLv;
    answer.uiLeaderCardId = role.m_uiLeaderCard;
    tellPower(account, answer);
}

ANSWER(HaremPapapa) {
    constexpr int stamina = 60, pleasure = 3000;
    PlayerRecord& role = player(account);
    // The banquet is spent first, so a player with none left gets neither stamina nor favour.
    spend(role.m_uiRemainPapapaNums, 1, noTimes);
    pay(account, {{.kind = RewardKind::stamina, .num = stamina}});
    favour(role, request.m_uiBeautyId, pleasure);
    answer.uiStamina = role.m_uiStamina;
    answer.cConcubines = role.m_kConcubines;
    answer.uiRemainPapapaNums = role.m_uiRemainPapapaNums;
    raiseLeader(role);
    answer.uiLeaderCardId = role.m_uiLeaderCard;
    tellPower(account, answer);
}

ANSWER(HaremGetGold) {
    constexpr int gold = 5000;
    player(account).m_uiGold += gold;
    answer.uiGolds = gold;
    answer.uiMoney = 0;
}

namespace {

constexpr int secondsToACharge = 3600;

struct HaremCharges {
    Tries tries{};
    FIELDS(tries)
};

} // namespace

// Charges regained since the last look are credited before the limit is checked. Otherwise a
// player who has waited long enough would still be refused.
void demandHaremCharge(LocalServer::Account& account) {
    Tries& tries = account.of<HaremCharges>().tries;
    tries.comeBack(secondsToACharge);
    demand(tries.used < DF::MAX_LIMIT_HAREMSTAGENUM, noCharges);
}

// The check is made again here, so the count can't pass the limit even if the caller has not asked
// before.
void spendHaremCharge(LocalServer::Account& account) {
    demandHaremCharge(account);
    ++account.of<HaremCharges>().tries.used;
}

ANSWER(HaremStageExpend) {
    Tries& tries = account.of<HaremCharges>().tries;
    tries.comeBack(secondsToACharge);
    answer.uiLeftCounts = DF::MAX_LIMIT_HAREMSTAGENUM - tries.used;
    answer.uiNextRevertSeconds = tries.toNext(secondsToACharge);
}

ANSWER(HaremHaoGan) { answer.uiData = account.of<Favours>().claimed.all; }

ANSWER(HaremHaoGanGet) {
    // The request names the row whose reward is wanted, not the beauty's present one. Her card
    // links the two: at level 3 she can claim the rows of levels 1, 2 and 3, each once.
    const HaremRow& level = tb::Harem[request.uiBeautyId];
    const Concubine& girl = need(rowWith(player(account).m_kConcubines, &Concubine::uiCardID, level.CardID), noCard);
    demand(tb::Harem[girl.uiBeautyId].Level >= level.Level, noLevel);
    // The claim is noted after the level check, so asking too early doesn't use it up. A row
    // without a reward is still marked as claimed.
    demand(account.of<Favours>().claimed.add(level.ID), alreadyTaken);
    if (const auto reward = rewardOf(level)) pay(account, {*reward});
    answer.uiBeautyId = level.ID;
}
