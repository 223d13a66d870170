#include "model/messages/shops.h"
#include "server/dealings.h"
#include "tables/Gifts.h"

// The gifts of VIP levels and of the first recharge.

namespace {

struct VipGifts {
    std::vector<GetVipGiftsInfo::Gift> gifts = std::vector<GetVipGiftsInfo::Gift>(15);
    FIELDS(gifts)
};

} // namespace

ANSWER(GetVipGiftsInfo) { answer.VipInfos = account.of<VipGifts>().gifts; }

ANSWER(GetVipGift) {
    GetVipGiftsInfo::Gift& gift = account.of<VipGifts>().gifts.at(std::size_t(request.uiVipLevel - 1));
    demand(vipRankOf(account) >= request.uiVipLevel, noVip);
    demand(gift.uiStatus == 0, alreadyTaken);
    pay(account, rewardsOfGift(std::next(tb::Gifts.begin(), request.uiVipLevel - 1)->ID));
    answer.uiStatus = gift.uiStatus = 1;
    answer.uiVipLevel = request.uiVipLevel;
}

ANSWER(FirstCharge) {
    constexpr int waits = 0, taken = 2;
    PlayerRecord& role = player(account);
    demand(role.m_dwGetFR == waits, alreadyTaken);
    role.m_dwGetFR = taken;
    pay(account, rewardsOfGift(request.uiGiftId));
    answer.uiGiftId = request.uiGiftId;
}

ANSWER(GetGifts) { demand(request.acGiftCode.size() == 10, noItems); }
