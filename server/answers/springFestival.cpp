#include "server/answers/festivals.h"
#include "server/dealings.h"
#include "server/people.h"

// Spring festival.

namespace {

std::vector<FestivalDay> daysOf(const Festivals& mine, int track) {
    constexpr int today = 3;
    std::vector<FestivalDay> days;
    for (const ContinueRewardRow& row : tb::ContinueReward)
        if (row.TypeInNum == track)
            days.push_back({row.Serial, row.ID, mine.taken.has(row.ID) ? 3 : row.Serial <= today ? 2 : 1});
    return days;
}

void claimDay(LocalServer::Account& account, CharId id, ChunJieChongZhiGet::Answer& answer) {
    const ContinueRewardRow* day = tb::ContinueReward.find(id);
    if (!day || !account.of<Festivals>().taken.add(id)) throw Refused{taken};
    answer.uiActivityID = id;
    answer.uiDay = day->Serial;
    pay(account, rewardsOf(*day));
}

} // namespace

ANSWER(ChunJieChongZhiEnter) {
    answer.uiDay = 3;
    answer.uiBuyDiamondsToday = 300;
    answer.kContinueRechargeStatus = daysOf(account.of<Festivals>(), 1);
}
ANSWER(ChunJieChongZhiGet) { claimDay(account, request.uiActivityID, answer); }
ANSWER(ChunJieHongBaoEnter) { answer.kNewYearGiftStatus = daysOf(account.of<Festivals>(), 2); }
ANSWER(ChunJieHongBaoGet) { claimDay(account, request.uiActivityID, answer); }

ANSWER(ChunJieGiftEnter) {
    const bool isLantern = request.uiActivityListID / 10 == std::uint32_t(DF::ACTIVITYTPYE::A_YUANXIAO);
    answer.uiActivityID = goodsOf(isLantern ? EGoodsState::GS_YUANXIAOXIANDING : EGoodsState::GS_CHUNJIEXIANDING).ID;
}

ANSWER(ChunJieGiftBuy) {
    const MallRow& pack = tb::Mall[request.uiActivityID];
    const int price = pack.Price * (request.uiBuyCount == 1 ? 1 : 9);
    if (player(account).m_uiMoney < price) throw Refused{noDiamonds};
    player(account).m_uiMoney -= price;
    pay(account, {{.id = pack.TargetID, .num = request.uiBuyCount}});
    answer.uiRewardID = pack.ID;
    answer.uiBuyCount = request.uiBuyCount;
}
