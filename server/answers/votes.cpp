#include "engine/base/clock.h"
#include "model/messages/harem.h"
#include "server/answers/Mailbox.h"
#include "server/answers/mall.h"
#include "server/calendar.h"
#include "server/dealings.h"

#include <algorithm>
#include <array>

// Votes for the beauties of the season: a purchase is a vote. They stand in three groups, one each time.

namespace {

std::vector<const MallRow*> contestantsOn(std::int64_t day) {
    using enum EGoodsState;
    constexpr std::array groups{GS_RENQINVSHEN1, GS_RENQINVSHEN2, GS_RENQINVSHEN3};
    return tb::MallOfState.all(groups[std::size_t(numberOf(GameEvent::support, day)) % groups.size()]);
}

int votesFor(LocalServer::Account& account, const MallRow& girl) {
    return girl.PurchaseLimit[vipRankOf(account)] - purchasesLeft(account, girl);
}

} // namespace

AT_MIDNIGHT(thankVoters) {
    constexpr int ardent = 10; // whoever has given so many gets the beauties' box, others a lantern
    if (festivalOf(account.day) != DF::ACTIVITYTPYE::A_LIANSAI) return;
    int votes = 0;
    for (const MallRow* girl : contestantsOn(account.day)) votes += votesFor(account, *girl);
    if (votes == 0) return;
    const CharId thanks = votes >= ardent ? "I120"_id : "I121"_id;
    announce(server, account,
             account.of<Mailbox>().add(DF::MAILTYPE::SMT_GIFT_MESSAGE, "人气女神评选落幕，多谢主公一路应援！",
                                       {{DF::MAILATTACHTYPE::SAT_ITEM_GIFT, thanks.number(), 1}}));
}

ANSWER(GetSupportInfo) {
    for (const MallRow* girl : contestantsOn(dayNumber())) {
        answer.mallPayInfos.push_back({girl->ID, purchasesLeft(account, *girl)});
        answer.kSupportRank.push_back(
            {girl->ID, 520 - 40 * std::int64_t(answer.kSupportRank.size()) + votesFor(account, *girl)});
    }
    std::ranges::stable_sort(answer.kSupportRank, std::ranges::greater{}, &GetSupportInfo::Votes::uiNum);
    const LocalDate today = wallTime::local(); // the vote lasts a day
    answer.DKBeginTime = std::to_string(today.month) + "月" + std::to_string(today.day) + "日0点";
    answer.DKEndTime = "24点";
}
