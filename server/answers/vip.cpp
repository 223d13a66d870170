/*
 * Pays out gifts that a player may have once, and the daily things of a VIP rank. Whoever claims a
 * gift is checked against a mark kept with the account, and the mark is set along with the
 * payment. The things of a rank and of a code go out as letters through Mailbox and announce, the
 * others straight through pay.
 */
#include "model/messages/shops.h"
#include "server/answers/Mailbox.h"
#include "server/answers/bulletin.h"
#include "server/dealings.h"

// The gifts of VIP levels, of the first recharge and of codes.

namespace {

enum Refusal { noSuchCode = 8312, codeIsUsed = 8319 };

struct VipGifts {
    std::vector<GetVipGiftsInfo::Gift> gifts = std::vector<GetVipGiftsInfo::Gift>(15);
    FIELDS(gifts)
};
struct GiftCode {
    bool isUsed = false;
    FIELDS(isUsed)
};

} // namespace

// Each day's things of a rank come by letter.
AT_MIDNIGHT(payVips) {
    const VipExpRow& rank = vipOf(account);
    std::vector<Attachment> things;
    for (int n = 1; n <= 5; ++n)
        if (rank.ItemID[n] && rank.ItemCount[n] > 0)
            things.push_back({DF::MAILATTACHTYPE::SAT_ITEM_GIFT, rank.ItemID[n].number(), rank.ItemCount[n]});
    if (things.empty()) return;
    announce(server, account,
             account.of<Mailbox>().add(DF::MAILTYPE::SMT_GIFT_MESSAGE, rank.Message + "已送到。", things));
}

ANSWER(GetVipGiftsInfo) { answer.VipInfos = account.of<VipGifts>().gifts; }

ANSWER(GetVipGift) {
    // Level 1 stands at index 0 and level 15 at index 14. Any other level makes at() throw before
    // something is paid; level 0 wraps round to a huge index.
    GetVipGiftsInfo::Gift& gift = account.of<VipGifts>().gifts.at(std::size_t(request.uiVipLevel - 1));
    demand(vipRankOf(account) >= request.uiVipLevel, noVip);
    demand(gift.uiStatus == 0, alreadyTaken);
    pay(account, rewardsOfVipPack(request.uiVipLevel));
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

// The code that the news tells, once for each player. Its gift comes by letter.
ANSWER(GetGifts) {
    using Type = DF::MAILATTACHTYPE;
    demand(request.acGiftCode == giftCode, noSuchCode);
    // exchange marks the code as used and hands back the old mark, so a second try finds true and
    // is refused. The code is compared first, so a mistyped one doesn't use it up.
    demand(!std::exchange(account.of<GiftCode>().isUsed, true), codeIsUsed);
    announce(
        server, account,
        account.of<Mailbox>().add(DF::MAILTYPE::SMT_GIFT_MESSAGE, "礼包码兑换的好礼已送到。",
                                  {{Type::SAT_GOLD_GIFT, 0, 10'000}, {Type::SAT_ITEM_GIFT, "I036"_id.number(), 5}}));
}
