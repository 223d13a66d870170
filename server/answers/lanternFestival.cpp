#include "server/answers/festivals.h"
#include "server/dealings.h"
#include "tables/LanternRiddle.h"

// Lantern festival.

namespace {

// The next festival goes on with the riddle after the last one.
struct Riddles {
    int number = 0;
    FIELDS(number)
};
struct RiddlesToday {
    int free = 3;
    bool isGuessed = false;
    FIELDS(free, isGuessed)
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

template <class Answer> void showRiddle(LocalServer::Account& account, Answer& answer) {
    const Riddles& mine = account.of<Riddles>();
    answer.uiRiddleID = (tb::LanternRiddle.begin() + mine.number % int(tb::LanternRiddle.count()))->ID;
    answer.uiFreeLeftGuessTimes = account.today<RiddlesToday>().free;
    answer.uiPreviewRewardID = prizeOf(mine).ID;
    answer.uiIsGuessed = account.today<RiddlesToday>().isGuessed;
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
    showRiddle(account, answer);
}

ANSWER(YuanXiaoGuss) {
    demandDayOf(DF::ACTIVITYTPYE::A_YUANXIAO);
    demand(!std::exchange(account.today<RiddlesToday>().isGuessed, true), taken);
    const PanicbuyRow& prize = prizeOf(account.of<Riddles>());
    if (const auto won = rewardOf(prize)) pay(account, {*won});
    answer.uiRewardID = prize.ID;
}

ANSWER(YuanXiaoGussRefresh) {
    constexpr int price = 100;
    demandDayOf(DF::ACTIVITYTPYE::A_YUANXIAO);
    RiddlesToday& mine = account.today<RiddlesToday>();
    PlayerRecord& role = player(account);
    if (mine.free == 0 && role.m_uiMoney < price) throw Refused{noDiamonds};
    if (mine.free == 0)
        role.m_uiMoney -= price;
    else
        --mine.free;
    ++account.of<Riddles>().number;
    mine.isGuessed = false;
    showRiddle(account, answer);
    answer.uiLeftDiamonds = role.m_uiMoney;
}
