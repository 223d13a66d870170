#include "engine/base/random.h"
#include "model/inventory.h"
#include "model/messages/activities.h"
#include "model/messages/shops.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/sundry.h"

// The lucky wheel, and what it pays for many turns.

namespace {

struct Wheel {
    int spins = 0;
    std::int64_t pool = 50'000;
    Once<int> claimed{}; // steps of the reward for many turns
    FIELDS(spins, pool, claimed)
};

CharId luckyStone() { return tb::sundry["A039"_id].ItemID; }

std::optional<Reward> rewardOf(const WheelPrize& prize) {
    return ::rewardOf(
        BaoXiangRow{.ItemID = prize.uiGoodsID, .BaoXiangType = prize.uiType, .Value = int(prize.uiCount)});
}

std::vector<WheelPrize> wheel() {
    using enum EBaoXiangType;
    return {{BX_KAIPAI, "ZB01"_id, 1, 1}, {BX_DAOJU, "I501"_id, 10},      {BX_JINBI, {}, 100'000},
            {BX_DAOJU, "ZB02"_id, 1, 1},  {BX_TURNPLATE, {}, 1},          {BX_ZUANSHI, {}, 50},
            {BX_DAOJU, "I040"_id, 5},     {BX_ZHUANGBEI, "ZB03"_id, 1, 1}};
}

} // namespace

ANSWER(BigWheelEnter) {
    const Wheel& mine = account.of<Wheel>();
    answer.kTurnPlateInfo = wheel();
    answer.akRewardInfo = {{people().front().m_acPlayerName, "I040"_id, EBaoXiangType::BX_DAOJU, 5}};
    answer.uiLuckyStoneCount = int(countOf(account, luckyStone()));
    answer.uiTurnPlateCount = mine.spins;
    answer.uiTotalMoney = mine.pool;
    answer.uiLeftTime = 86400;
}

namespace {

// Turns the wheel once and notes in the answer what was hit. The share of the pool is paid at once.
std::optional<Reward> spin(LocalServer::Account& account, BigWheelGet::Answer& answer) {
    WheelPrize& hit = answer.kTurnPlateInfo[std::size_t(chance::between(0, 7))];
    ++hit.auiRewardFlag;
    if (hit.uiType == EBaoXiangType::BX_TURNPLATE) {
        std::int64_t& pool = account.of<Wheel>().pool;
        const std::int64_t share = pool / 2;
        pool -= share;
        player(account).m_uiMoney += share;
        answer.kBigMoneyInfo.push_back({share});
        return std::nullopt;
    }
    if (hit.uiIsBag != 1) return rewardOf(hit);
    const BaoXiangRow& drawn = *chance::oneOf(tb::BaoXiangOfPool.all(hit.uiGoodsID));
    answer.kLotteryBagInfo.push_back({drawn.BaoXiangType, drawn.ItemID, drawn.Value});
    return ::rewardOf(drawn);
}

} // namespace

// The page books the prizes by itself; the total holds only the pool's diamonds already.
ANSWER(BigWheelGet) {
    constexpr int withStone = 1, onePrice = 88, tenPrice = 800;
    PlayerRecord& role = player(account);
    if (request.uiType == withStone)
        takeItem(role, luckyStone(), request.uiCount);
    else
        spend(role.m_uiMoney, request.uiCount == 1 ? onePrice : tenPrice, noDiamonds);

    answer.kTurnPlateInfo = wheel();
    Rewards won;
    for (int i = 0; i < request.uiCount; ++i)
        if (const auto prize = spin(account, answer)) won.push_back(*prize);
    answer.uiPersonMoney = role.m_uiMoney;
    pay(account, won);
    Wheel& mine = account.of<Wheel>();
    answer.uiTotalMoney = mine.pool;
    answer.uiTurnPlateCount = mine.spins += request.uiCount;
}

ANSWER(TotalRewardPool) {
    answer.uiTurnPlateCount = account.of<Wheel>().spins;
    for (int step = 1; step <= 4; ++step)
        answer.akRewardInfo.push_back({.m_uiSerial = step,
                                       .m_uiReciveCounts = 25 * step,
                                       .uiRewardAmount = 100,
                                       .uiRewardGetFlag = account.of<Wheel>().claimed.has(step),
                                       .m_uiGoldRewardCounts = 10'000 * step,
                                       .m_uiDiamondRewardCounts = 20 * step,
                                       .kItemInfo = {{"I040"_id, step}}});
}

ANSWER(TotalRewardPoolGet) {
    answer.uiRewardAmount = 99;
    if (!account.of<Wheel>().claimed.add(request.uiSerial)) throw Refused{alreadyTaken};
    pay(account, {{.id = "I040"_id, .num = request.uiSerial},
                  {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_GOLD, .num = 10'000 * request.uiSerial},
                  {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_DIAMOND, .num = 20 * request.uiSerial}});
}
