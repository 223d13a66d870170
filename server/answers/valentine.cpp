#include "server/answers/festivals.h"
#include "server/dealings.h"
#include "server/people.h"

// Valentine's day.

namespace {

struct Valentine {
    bool sentFlowers = false;
    FIELDS(sentFlowers)
};

} // namespace

ANSWER(QingRenJieEnter) {
    answer.uiActivityID = goodsOf(EGoodsState::GS_VALENTINE).ID;
    answer.uiIsGet = account.of<Festivals>().taken.has(answer.uiActivityID);
}

ANSWER(QingRenJieGet) {
    if (!account.of<Festivals>().taken.add(request.uiActivityID)) throw Refused{taken};
    answer.uiRewardID = request.uiActivityID;
    pay(account, {{.kind = DF::DROPTYPE::ESTAGEDROPTYPE_EQUIP, .id = tb::Mall[answer.uiRewardID].TargetID}});
}

ANSWER(ValentineFriendList) {
    answer.uiIsFree = account.today<Valentine>().sentFlowers;
    for (const OtherPlayer& one : people())
        answer.kFriendInfo.push_back({one.m_uiCID, one.m_acPlayerName, 0, 0, one.m_uiLeaderID});
    RankReward best{.ActivityType = 100, .RankFrom = 1, .RankTo = 10};
    best.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_CARD;
    best.RewardID[1] = "H002"_id;
    answer.uiRankRewardRes = {best};
}

ANSWER(ValentineGiftList) {
    answer.mails = {{people()[3].m_acPlayerName, {{DF::MAILATTACHTYPE::SAT_CARD_GIFT, "H030"_id.number(), 0}}}};
    answer.uiSendCount = account.today<Valentine>().sentFlowers;
}

ANSWER(ValentineRankList) {
    answer.uiExtractType = 100;
    for (int i = 0; i < 5; ++i) answer.kRanks.push_back({i + 1, people()[std::size_t(i)].m_acPlayerName, 20 - 3 * i});
}

// The flowers bring both a card; the first ones are free.
ANSWER(ValentineSongLi) {
    constexpr int price = 200;
    Valentine& mine = account.today<Valentine>();
    PlayerRecord& role = player(account);
    const OtherPlayer* beloved = person(request.uiFriendID);
    if (!beloved || (mine.sentFlowers && role.m_uiMoney < price)) throw Refused{noDiamonds};
    if (mine.sentFlowers) role.m_uiMoney -= price;
    mine.sentFlowers = true;
    answer.uiMoney = role.m_uiMoney;
    answer.uiFriendID = beloved->m_uiCID;
    answer.uiFriendName = beloved->m_acPlayerName;
    answer.uiSendCount = 1;
    answer.uiData = {"V001"_id};
    answer.uiSelfData = {"V002"_id};
    if (const auto card = rewardOf(tb::Panicbuy["V002"_id])) pay(account, {*card});
}
