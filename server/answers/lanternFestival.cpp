#include "server/answers/festivals.h"
#include "server/dealings.h"
#include "tables/LanternRiddle.h"

// Lantern festival.

namespace {

struct Riddles {
    int number = 0, free = 3;
    bool isGuessed = false;
    FIELDS(number, free, isGuessed)
};

constexpr CharId dumpling = "I201"_id;

// What riddles bring, one after the other.
const PanicbuyRow& prizeOf(const Riddles& mine) {
    constexpr int pool = 200;
    std::vector<const PanicbuyRow*> prizes;
    for (const PanicbuyRow& row : tb::Panicbuy)
        if (row.LotteryType == pool) prizes.push_back(&row);
    return *prizes[std::size_t(mine.number) % prizes.size()];
}

template <class Answer> void showRiddle(const Riddles& mine, Answer& answer) {
    answer.uiRiddleID = (tb::LanternRiddle.begin() + mine.number % int(tb::LanternRiddle.count()))->ID;
    answer.uiFreeLeftGuessTimes = mine.free;
    answer.uiPreviewRewardID = prizeOf(mine).ID;
    answer.uiIsGuessed = mine.isGuessed;
}

} // namespace

ANSWER(YuanXiaoDuiHuanEnter) {
    answer.ExchangeInfos = exchangesOf(account.today<Festivals>(), EGoodsState::GS_YUANXIAODUIHUAN);
    answer.uiYuanXiaoCount = countOf(account, dumpling);
}

ANSWER(YuanXiaoDuiHuan) {
    demandDayOf(DF::ACTIVITYTPYE::A_YUANXIAO);
    Festivals& mine = account.today<Festivals>();
    const MallRow& hero = need(tb::Mall.find(request.uiExchangeID), noMore);
    demand(hero.GoodsState == EGoodsState::GS_YUANXIAODUIHUAN, noMore);
    demand(exchange(account, mine, hero), noItems);
    answer.uiExchangeID = hero.ID;
    answer.uiExchangeCount = ++mine.exchanges[hero.ID];
    answer.uiYuanXiaoCount = countOf(account, dumpling);
}

ANSWER(YuanXiaoGussEnter) {
    answer.uiActivityID = "YX01"_id;
    showRiddle(account.today<Riddles>(), answer);
}

ANSWER(YuanXiaoGuss) {
    demandDayOf(DF::ACTIVITYTPYE::A_YUANXIAO);
    Riddles& mine = account.today<Riddles>();
    demand(!std::exchange(mine.isGuessed, true), taken);
    const PanicbuyRow& prize = prizeOf(mine);
    if (const auto won = rewardOf(prize)) pay(account, {*won});
    answer.uiRewardID = prize.ID;
}

ANSWER(YuanXiaoGussRefresh) {
    constexpr int price = 100;
    demandDayOf(DF::ACTIVITYTPYE::A_YUANXIAO);
    Riddles& mine = account.today<Riddles>();
    PlayerRecord& role = player(account);
    if (mine.free == 0 && role.m_uiMoney < price) throw Refused{noDiamonds};
    if (mine.free == 0)
        role.m_uiMoney -= price;
    else
        --mine.free;
    ++mine.number;
    mine.isGuessed = false;
    showRiddle(mine, answer);
    answer.uiLeftDiamonds = role.m_uiMoney;
}
