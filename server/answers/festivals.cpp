/*
 * Holds what the festivals do in the same way: keeping the state of the week, trading goods,
 * drawing prizes by weight and sending letters. The letters all pass through attachmentsOf, which
 * turns rewards into what the mailbox takes. Limits and stocks are checked here, while counting an
 * exchange is left to the caller.
 */
#include "server/answers/festivals.h"

#include "model/inventory.h"
#include "server/answers/Mailbox.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "tables/Panicbuy.h"

#include <algorithm>

// What all festivals share.

void demandDayOf(GameEvent festival) { demand(isOn(festival), over); }

// The state is tied to the round of the event, so callers should fetch it through here rather than
// keep their own.
FestivalWeek& festivalWeek(LocalServer::Account& account) {
    return account.round<FestivalWeek>(GameEvent::festivalWeek);
}

std::vector<Attachment> attachmentsOf(const Rewards& rewards) {
    using Type = DF::MAILATTACHTYPE;
    std::vector<Attachment> all;
    for (const Reward& reward : rewards) {
        const bool isCard = reward.kind == RewardKind::card, isEquip = reward.kind == RewardKind::equip;
        const Type type = isCard                               ? Type::SAT_CARD_GIFT
                          : isEquip                            ? Type::SAT_EQUIP_GIFT
                          : reward.kind == RewardKind::diamond ? Type::SAT_DIAMOND_GIFT
                          : reward.kind == RewardKind::gold    ? Type::SAT_GOLD_GIFT
                                                               : Type::SAT_ITEM_GIFT;
        // For cards and equipment the number field carries the level; for all else it is the
        // amount.
        all.push_back({type, reward.id.number(), isCard || isEquip ? reward.lv : reward.num});
    }
    return all;
}

void payRank(LocalServer& server, LocalServer::Account& account, const std::vector<RankReward>& bands, int rank,
             DF::MAILTYPE kind, const std::string& text) {
    // The first band that holds the place wins, both ends included. A place outside all bands,
    // such as 0 or -1, brings no letter.
    const auto band = std::ranges::find_if(
        bands, [rank](const RankReward& one) { return one.RankFrom <= rank && rank <= one.RankTo; });
    if (band != bands.end())
        announce(server, account, account.of<Mailbox>().add(kind, text, attachmentsOf(rewardsOf(*band))));
}

void sendUnfetched(LocalServer& server, LocalServer::Account& account, const std::string& event,
                   const Rewards& rewards) {
    if (rewards.empty()) return;
    Rewards sum; // of all but cards and equipment
    for (const Reward& reward : rewards) {
        // Equal things are added up, so 1, 2 and 3 of one item become a single attachment of 6.
        // Cards and equipment stay apart, because attachmentsOf sends their level in place of the
        // number and a sum would be lost.
        const auto same = std::ranges::find_if(sum, [&reward](const Reward& one) {
            return one.kind == reward.kind && one.id == reward.id && one.kind != RewardKind::card &&
                   one.kind != RewardKind::equip;
        });
        if (same == sum.end())
            sum.push_back(reward);
        else
            same->num += reward.num;
    }
    announce(server, account,
             account.of<Mailbox>().add(DF::MAILTYPE::SMT_GIFT_MESSAGE, event + "的奖励，未领取的已补送。",
                                       attachmentsOf(sum)));
}

// The table must have at least one row of this state, as the result of the search is dereferenced
// at once.
const MallRow& goodsOf(EGoodsState state) { return *std::ranges::find(tb::Mall, state, &MallRow::GoodsState); }

std::vector<ExchangeInfo> exchangesOf(Festivals& mine, EGoodsState state) {
    std::vector<ExchangeInfo> all;
    for (const MallRow& row : tb::Mall)
        if (row.GoodsState == state) all.push_back({row.ID, mine.exchanges[row.ID]});
    return all;
}

bool exchange(LocalServer::Account& account, Festivals& mine, const MallRow& goods) {
    // With a limit of 3, the counts 0, 1 and 2 pass. A used-up limit is refused here, but missing
    // goods return false, so that the caller chooses the refusal.
    demand(mine.exchanges[goods.ID] < goods.PurchaseLimit[vipRankOf(account)], noMore);
    // The calls below name no account; this object tells them whose things are meant and must live
    // until they are done.
    const ActingFor theirs(account);
    if (getItemNum(goods.NeededItemID) < goods.NeededItemCounts) return false;
    deleteItem(goods.NeededItemID, goods.NeededItemCounts);
    applyRewards(rewardsOf(kindOf(goods.GoodsStyle), goods.TargetID, 1));
    return true;
}

const PanicbuyRow& prizeFrom(int pool) {
    const std::vector<const PanicbuyRow*>& prizes = tb::PanicbuyOfPool.all(pool);
    std::vector<int> weights;
    // The weights stand in the same order as the prizes, so that the index drawn fits both.
    for (const PanicbuyRow* prize : prizes) weights.push_back(prize->Probability);
    return *prizes.at(drawnByWeight(weights));
}

// A part's handle is the festival's number and its own. They last until midnight; the last one begins at ten.
ANSWER(FestivalActivityList) {
    const int end = secondsLeft(eventOf(request.uiActivityType));
    for (int part = 1; part <= 4; ++part) {
        // Begin is in seconds from now, and 0 once the part is running. At 6:00 there are 18 hours
        // left: parts 1 to 3 have begun and last 18 more, while part 4, which is 14 hours long,
        // begins in four.
        const int length = aDay - (part == 4 ? 10 * anHour : 0), begin = std::max(end - length, 0);
        answer.kActivityInfo.push_back(
            {part, std::uint32_t(10 * int(request.uiActivityType) + part), begin, end - begin});
    }
}
