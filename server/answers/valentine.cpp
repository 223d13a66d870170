/*
 * Keeps a day's flowers for each player: how many went out and to whom, and what came back.
 * Sending charges the player, counts the flower and pays the drawn prizes; opening the friend list
 * or the gift list calls receive, which turns those counts into return gifts with a letter each.
 * The number sent also places the player among nine fixed rivals, and payFlowers rewards that
 * place at midnight. All of it lives in account.today, so payFlowers has to run before the day's
 * notes are cleared.
 */
#include "server/answers/Mailbox.h"
#include "server/answers/festivals.h"
#include "server/answers/friends.h"
#include "server/dealings.h"
#include "server/people.h"
#include "server/ranking.h"
#include "tables/Panicbuy.h"

// Valentine's day. Flowers bring both sides a hero, and each friend sends some back once a day.

namespace {

struct Valentine {
    int sent = 0;
    Ledger<std::uint32_t, int> sentTo{}, receivedFrom{}; // by the friend
    std::vector<ValentineGiftList::Gift> received{};
    FIELDS(sent, sentTo, receivedFrom, received)
};

constexpr int heroes = 100; // the pool

// Rewards are filled in at index 1 and 2. The diamonds shrink with the lower end of the band: 2000
// / 1 gives 2000, 2000 / 3 gives 666 and 2000 / 10 gives 200.
RankReward band(int from, int to, ETEWARD_TYPE kind, CharId id, int count) {
    RankReward reward{.ActivityType = heroes, .RankFrom = from, .RankTo = to};
    reward.TEWARD_TYPE[1] = kind;
    reward.RewardID[1] = id;
    reward.Counts[1] = count;
    reward.TEWARD_TYPE[2] = ETEWARD_TYPE::TEWARD_TYPE_DIAMON;
    reward.Counts[2] = 2000 / to;
    return reward;
}

std::vector<RankReward> rankRewards() {
    using enum ETEWARD_TYPE;
    return {band(1, 1, TEWARD_TYPE_CARD, "H002"_id, 1), band(2, 3, TEWARD_TYPE_CARD, "H012"_id, 1),
            band(4, 10, TEWARD_TYPE_ITEM, "I040"_id, 20)};
}

std::vector<RankRow> givers(LocalServer::Account& account) {
    std::vector<RankRow> all;
    // The rivals have fixed counts of 30, 27 and so on down to 6. With the player that makes ten
    // rows, so the last band, 4 to 10, covers every place below the third.
    for (int i = 0; i < 9; ++i) all.push_back({0, people()[std::size_t(i)].m_acPlayerName, 30 - 3 * i});
    all.push_back({0, player(account).m_acPlayerName, account.today<Valentine>().sent});
    rank(all, &RankRow::count);
    return all;
}

// Friends think about it: their flowers are there when the player looks again.
void receive(LocalServer& server, LocalServer::Account& account) {
    constexpr std::size_t most = 5;
    Valentine& mine = account.today<Valentine>();
    for (const auto& [id, count] : mine.sentTo.rows) {
        const OtherPlayer* beloved = person(id);
        // A friend answers once a day however many flowers came, and the list stops at five gifts.
        // A count of zero means that no flower went there, so a row alone isn't enough.
        if (!beloved || count == 0 || mine.received.size() == most || mine.receivedFrom[id] > 0) continue;
        ++mine.receivedFrom[id];
        const Attachment hero{DF::MAILATTACHTYPE::SAT_CARD_GIFT, prizeFrom(heroes).RewardID.number(), 0};
        mine.received.push_back({beloved->m_acPlayerName, {hero}});
        announce(server, account,
                 account.of<Mailbox>().add(DF::MAILTYPE::SMT_QINGREN_MESSAGE, "一束鲜花，一份心意。", {hero}, beloved));
    }
}

} // namespace

ANSWER(QingRenJieEnter) {
    answer.uiActivityID = goodsOf(EGoodsState::GS_VALENTINE).ID;
    answer.uiIsGet = account.today<Festivals>().taken.has(answer.uiActivityID);
}

ANSWER(QingRenJieGet) {
    demandDayOf(GameEvent::valentine);
    const MallRow& gift = goodsOf(EGoodsState::GS_VALENTINE);
    demand(request.uiActivityID == gift.ID, notYet);
    // Comes after the checks of day and id, so a refused request doesn't use up the gift.
    demand(account.today<Festivals>().taken.add(gift.ID), taken);
    answer.uiRewardID = gift.ID;
    pay(account, {{.kind = RewardKind::equip, .id = gift.TargetID}});
}

ANSWER(ValentineFriendList) {
    receive(server, account);
    Valentine& mine = account.today<Valentine>();
    answer.uiIsFree = mine.sent > 0;
    answer.uiRevCount = int(mine.received.size());
    for (const FriendInfo& one : friendsOf(account))
        answer.kFriendInfo.push_back({one.m_uiCID, one.m_acPlayerName, mine.sentTo[one.m_uiCID],
                                      mine.receivedFrom[one.m_uiCID], one.m_uiLeaderID});
    answer.uiRankRewardRes = rankRewards();
}

ANSWER(ValentineGiftList) {
    receive(server, account);
    answer.mails = account.today<Valentine>().received;
    answer.uiSendCount = account.today<Valentine>().sent;
}

ANSWER(ValentineRankList) {
    answer.uiExtractType = heroes;
    answer.kRanks = givers(account);
}

AT_MIDNIGHT(payFlowers) {
    if (account.today<Valentine>().sent == 0) return;
    const int own = placeOf(player(account).m_acPlayerName, givers(account));
    payRank(server, account, rankRewards(), own, DF::MAILTYPE::SMT_QINGRENRANK_MESSAGE,
            "情人节落幕，主公送花名列第" + std::to_string(own) + "，奖励奉上。");
}

// The first flowers of the day are free.
ANSWER(ValentineSongLi) {
    constexpr int price = 200, surprise = 25;
    demandDayOf(GameEvent::valentine);
    Valentine& mine = account.today<Valentine>();
    const FriendInfo& beloved = need(rowWith(friendsOf(account), &FriendInfo::m_uiCID, request.uiFriendID), notYet);
    // Tested before the count goes up: with sent at 0 nothing is spent, and from then on each
    // flower costs 200.
    if (mine.sent > 0) spend(player(account).m_uiMoney, price, noDiamonds);
    ++mine.sent;
    answer.uiMoney = player(account).m_uiMoney;
    answer.uiFriendID = beloved.m_uiCID;
    answer.uiFriendName = beloved.m_acPlayerName;
    answer.uiSendCount = ++mine.sentTo[beloved.m_uiCID];
    answer.uiData = {prizeFrom(heroes).ID};
    // sent already includes this flower, so the 25th, the 50th and so on bring two draws instead
    // of one.
    for (int i = 0; i < (mine.sent % surprise == 0 ? 2 : 1); ++i) {
        const PanicbuyRow& won = prizeFrom(heroes);
        answer.uiSelfData.push_back(won.ID);
        if (const auto hero = rewardOf(won)) pay(account, {*hero});
    }
    answer.uiRevCount = mine.receivedFrom[beloved.m_uiCID];
}
