/*
 * Lets the player guess riddles and trade dumplings for heroes during the lantern festival. One
 * running number in Riddles picks both the riddle and its prize, so the page can show beforehand
 * what a right answer will pay. RiddlesToday holds the free changes and whether today's riddle has
 * been guessed. The number moves on at midnight after a guess, or at once when the player asks for
 * another riddle.
 */
#include "server/answers/festivals.h"
#include "server/dealings.h"
#include "tables/LanternRiddle.h"
#include "tables/Panicbuy.h"

// The lantern festival: its riddles, and heroes for sweet dumplings.

namespace {

// The next festival goes on where the last one has ended.
struct Riddles {
    // It only grows and is wrapped where it is used: with 20 riddles, number 23 shows the one at
    // position 3.
    int number = 0;
    FIELDS(number)
};
struct RiddlesToday {
    int free = 3;
    bool isGuessed = false;
    FIELDS(free, isGuessed)
};

constexpr CharId dumpling = "I201"_id;

const LanternRiddleRow& riddleOf(const Riddles& mine) {
    return *(tb::LanternRiddle.begin() + mine.number % int(tb::LanternRiddle.count()));
}

// What riddles bring, one after the other. The right answer brings what the page has shown, the wrong one less.
const PanicbuyRow& prizeOf(const Riddles& mine, bool isRight) {
    const LanternRiddleRow& riddle = riddleOf(mine);
    const auto& prizes = tb::PanicbuyOfPool.all(isRight ? riddle.PreRewardType : riddle.RewardType);
    // The pool wraps by its own size, apart from the riddles: number 7 in a pool of 5 takes the
    // prize at position 2.
    return *prizes.at(std::size_t(mine.number) % prizes.size());
}

// A template, as the page and the change of riddle answer with different types that share these
// fields.
template <class Answer> void showRiddle(LocalServer::Account& account, Answer& answer) {
    const Riddles& mine = account.of<Riddles>();
    answer.uiRiddleID = riddleOf(mine).ID;
    answer.uiFreeLeftGuessTimes = account.today<RiddlesToday>().free;
    answer.uiPreviewRewardID = prizeOf(mine, true).ID;
    answer.uiIsGuessed = account.today<RiddlesToday>().isGuessed;
}

} // namespace

ANSWER(YuanXiaoDuiHuanEnter) {
    answer.ExchangeInfos = exchangesOf(account.today<Festivals>(), EGoodsState::GS_YUANXIAODUIHUAN);
    answer.uiYuanXiaoCount = countOf(account, dumpling);
}

ANSWER(YuanXiaoDuiHuan) {
    demandDayOf(GameEvent::lanterns);
    Festivals& mine = account.today<Festivals>();
    const MallRow& hero = need(tb::Mall.find(request.uiExchangeID), noMore);
    demand(hero.GoodsState == EGoodsState::GS_YUANXIAODUIHUAN, noMore);
    // The trade must succeed before it is counted below, so a refused one doesn't add to the day's
    // exchanges.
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
    demandDayOf(GameEvent::lanterns);
    // The flag is set and its old value tested in one step, so a second guess is refused. A wrong
    // answer uses up the guess as well.
    demand(!std::exchange(account.today<RiddlesToday>().isGuessed, true), taken);
    const Riddles& mine = account.of<Riddles>();
    // The number must not move here: prizeOf would then pay something other than the page has
    // shown.
    const PanicbuyRow& prize = prizeOf(mine, request.uiAnswerID == riddleOf(mine).CorrectIndex);
    if (const auto won = rewardOf(prize)) pay(account, {*won});
    answer.uiRewardID = prize.ID;
}

// The flag counts as 0 or 1, so a riddle that was guessed, rightly or wrongly, gives way to the
// next, and one left alone stays. This reads the record of the ending day and must run before it
// starts over.
AT_MIDNIGHT(leaveSolvedRiddle) { account.of<Riddles>().number += account.today<RiddlesToday>().isGuessed; }

ANSWER(YuanXiaoGussRefresh) {
    constexpr int price = 100;
    demandDayOf(GameEvent::lanterns);
    RiddlesToday& mine = account.today<RiddlesToday>();
    PlayerRecord& role = player(account);
    // The refusal comes before any change, so a player who can't pay keeps riddle and guess as
    // they were.
    if (mine.free == 0 && role.m_uiMoney < price) throw Refused{noDiamonds};
    if (mine.free == 0)
        role.m_uiMoney -= price;
    else
        --mine.free;
    ++account.of<Riddles>().number;
    // The new riddle may be guessed even if today's guess was already spent.
    mine.isGuessed = false;
    showRiddle(account, answer);
    answer.uiLeftDiamonds = role.m_uiMoney;
}
