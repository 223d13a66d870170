/*
 * Draws slots of a weighted wheel, pays what they hold and lets a pool of diamonds grow with the
 * turns. BigWheelGet takes the price, calls spin for each turn, which writes the hits into the
 * answer, and then pays from that answer at once. The turns also add up in Turns, where they open
 * the steps of a second reward: TotalRewardPoolGet pays a step on demand, and endTurns sends what
 * was left when the round is over. Wheel stays with the account, while Turns belong to the round
 * of the event.
 */
#include "model/wheel.h"

#include "model/inventory.h"
#include "server/answers/activityCentre.h"
#include "server/answers/festivals.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/BaoXiang.h"
#include "tables/ContinueReward.h"
#include "tables/sundry.h"

#include <algorithm>

// The lucky wheel, and what it pays for many turns.

namespace {

// A turn puts in what the pool loses on average, so it stays about as it begins.
struct Wheel {
    std::int64_t pool = 2000;
    std::vector<WheelWin> log{}; // the latest first
    FIELDS(pool, log)
};

// They count until the event ends.
struct Turns {
    int spins = 0;
    Once<int> claimed{}; // steps of the reward for many turns
    FIELDS(spins, claimed)
};
Turns& turnsOf(LocalServer::Account& account) { return account.round<Turns>(GameEvent::wheel); }

CharId luckyStone() { return tb::sundry["A039"_id].ItemID; }

// By the wheel's slots; the fifth is half of the pool.
const std::vector<int> chances{40, 150, 350, 150, 5, 135, 90, 80};

// The order must match chances, as the index drawn there picks the slot here. The weights add up
// to 1000, so the fifth slot with its 5 comes up once in 200 turns on average.
std::vector<WheelPrize> wheel() {
    using enum EBaoXiangType;
    return {{BX_KAIPAI, "ZB01"_id, 1, 1}, {BX_XIANLING, "A001"_id, 1},    {BX_JINBI, {}, 100'000},
            {BX_DAOJU, "ZB02"_id, 1, 1},  {BX_TURNPLATE, {}, 1},          {BX_ZUANSHI, {}, 50},
            {BX_WING, "ZB06"_id, 1, 1},   {BX_ZHUANGBEI, "ZB03"_id, 1, 1}};
}

// What the others have won before the player came.
std::vector<WheelWin> logOf(const Wheel& mine) {
    using enum EBaoXiangType;
    // Works on a copy, so the lines of the others aren't stored with the player's own.
    std::vector<WheelWin> log = mine.log;
    const std::vector<WheelWin> others{
        {people()[0].m_acPlayerName, "I040"_id, BX_DAOJU, 5},    {people()[3].m_acPlayerName, {}, BX_JINBI, 100'000},
        {people()[6].m_acPlayerName, "CB01"_id, BX_WING, 1},     {people()[9].m_acPlayerName, {}, BX_ZUANSHI, 50},
        {people()[1].m_acPlayerName, "A001"_id, BX_XIANLING, 1}, {people()[4].m_acPlayerName, "H001"_id, BX_KAIPAI, 1},
        {people()[7].m_acPlayerName, "I501"_id, BX_DAOJU, 10},   {people()[2].m_acPlayerName, {}, BX_JINBI, 100'000}};
    log.insert(log.end(), others.begin(), others.end());
    return log;
}

} // namespace

ANSWER(BigWheelEnter) {
    const Wheel& mine = account.of<Wheel>();
    answer.kTurnPlateInfo = wheel();
    answer.akRewardInfo = logOf(mine);
    answer.uiLuckyStoneCount = int(countOf(account, luckyStone()));
    answer.uiTurnPlateCount = turnsOf(account).spins;
    answer.uiTotalMoney = mine.pool;
    answer.uiLeftTime = secondsLeft(GameEvent::wheel);
}

namespace {

void note(LocalServer::Account& account, const WheelPrize& won) {
    constexpr std::size_t kept = 10;
    std::vector<WheelWin>& log = account.of<Wheel>().log;
    log.insert(log.begin(), {player(account).m_acPlayerName, won.uiGoodsID, won.uiType, won.uiCount});
    if (log.size() > kept) log.pop_back();
}

// Turns the wheel once and notes in the answer what was hit.
void spin(LocalServer::Account& account, BigWheelGet::Answer& answer) {
    WheelPrize& hit = answer.kTurnPlateInfo[drawnByWeight(chances)];
    // Raised by one for each hit, because several turns of one request may stop at the same slot.
    ++hit.auiRewardFlag;
    if (hit.uiType == EBaoXiangType::BX_TURNPLATE) {
        std::int64_t& pool = account.of<Wheel>().pool;
        // Rounds down, so an odd diamond stays in the pool. 2000 gives 1000, and a second hit in
        // the same request gives 500 from what is left.
        const std::int64_t share = pool / 2;
        pool -= share;
        answer.kBigMoneyInfo.push_back({share});
        note(account, {EBaoXiangType::BX_ZUANSHI, {}, share});
        return;
    }
    // A copy, because a bag's content takes its place below while the slot in the answer has to
    // stay as the wheel shows it.
    WheelPrize prize = hit;
    if (hit.uiIsBag == 1) {
        const BaoXiangRow& drawn = rowFrom(hit.uiGoodsID);
        prize = {drawn.BaoXiangType, drawn.ItemID, drawn.Value};
        answer.kLotteryBagInfo.push_back(prize);
    }
    note(account, prize);
}

} // namespace

// Of the prizes the total holds only the pool's diamonds already.
ANSWER(BigWheelGet) {
    constexpr int onePrice = 88, tenPrice = 800;
    PlayerRecord& role = player(account);
    if (request.uiType == BigWheelGet::forStone)
        takeItem(role, luckyStone(), request.uiCount);
    else
        spend(role.m_uiMoney, request.uiCount == 1 ? onePrice : tenPrice, noDiamonds);

    answer.kTurnPlateInfo = wheel();
    for (int i = 0; i < request.uiCount; ++i) spin(account, answer);
    // The price is already gone from the purse here, and pay hasn't run yet; after it the sum
    // would hold the other diamonds won as well.
    answer.uiPersonMoney = role.m_uiMoney + poolWins(answer);
    pay(account, wonAt(answer));
    Wheel& mine = account.of<Wheel>();
    // Added after the turns, so a hit on the pool shares what was there before this request.
    mine.pool += tb::sundry["A043"_id].Value * request.uiCount;
    answer.akRewardInfo = logOf(mine);
    answer.uiTotalMoney = mine.pool;
    answer.uiTurnPlateCount = turnsOf(account).spins += request.uiCount;
}

namespace {

// What a step pays, as often as the whole server may have it.
TotalRewardPool::Tier tierOf(const ContinueRewardRow& step, const Turns& mine) {
    // Counts as 0 or 1 in the subtraction below: a total of 5 shows as 4 once this player has
    // claimed.
    const bool isClaimed = mine.claimed.has(step.Serial);
    TotalRewardPool::Tier tier{.m_uiSerial = step.Serial,
                               .m_uiReciveCounts = step.ReciveCounts,
                               .uiRewardAmount = step.TotalGetCount - isClaimed,
                               .uiRewardGetFlag = isClaimed,
                               .m_uiGoldRewardCounts = step.GoldRewardCounts,
                               .m_uiDiamondRewardCounts = step.DiamondRewardCounts};
    for (std::size_t i = 0; i < step.ItemID.size(); ++i)
        tier.kItemInfo.push_back({step.ItemID[i], step.ItemRewardCounts.at(i)});
    for (const CharId equip : step.EquipIDs) tier.kEquipInfo.push_back({equip, 1});
    for (const CharId card : step.CardIDs) tier.kCardInfo.push_back({card, 1});
    return tier;
}

constexpr int manyTurns = 3; // the group of these rewards

} // namespace

// Gathers the steps that are reached but not claimed. It marks nothing itself, so the centre can
// ask as often as it likes and the steps stay open.
static Rewards unfetched(LocalServer::Account& account) {
    const Turns& mine = turnsOf(account);
    Rewards waiting;
    for (const ContinueRewardRow* step : tb::ContinueRewardOf.all(manyTurns))
        if (step->ReciveCounts <= mine.spins && !mine.claimed.has(step->Serial))
            append(waiting, rewardsOf(tierOf(*step, mine)));
    return waiting;
}
static const WaitsInCentre atWheel(EOpenningActivityType::ACTIVITY_TYPE_XINGYUNZHUANPAN, unfetched);

AT_MIDNIGHT(endTurns) {
    if (hasEnded(account, GameEvent::wheel)) sendUnfetched(server, account, "上一轮幸运转盘", unfetched(account));
}

ANSWER(TotalRewardPool) {
    const Turns& mine = turnsOf(account);
    answer.uiTurnPlateCount = mine.spins;
    for (const ContinueRewardRow* step : tb::ContinueRewardOf.all(manyTurns))
        answer.akRewardInfo.push_back(tierOf(*step, mine));
}

ANSWER(TotalRewardPoolGet) {
    Turns& mine = turnsOf(account);
    const auto& steps = tb::ContinueRewardOf.all(manyTurns);
    const auto step = std::ranges::find(steps, request.uiSerial, &ContinueRewardRow::Serial);
    // The search result is tested first, since the step is read through it right after. A step not
    // yet reached is refused before it could be marked as claimed.
    demand(step != steps.end() && mine.spins >= (*step)->ReciveCounts, noTimes);
    demand(mine.claimed.add(request.uiSerial), alreadyTaken);
    // Built after the claim is marked, so the amount left is already one lower.
    const TotalRewardPool::Tier tier = tierOf(**step, mine);
    answer.uiRewardAmount = tier.uiRewardAmount;
    pay(account, rewardsOf(tier));
}
