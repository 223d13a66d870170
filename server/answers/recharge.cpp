#include "engine/base/files.h"
#include "engine/base/random.h"
#include "model/levels.h"
#include "model/messages/shops.h"
#include "server/answers/Mailbox.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/recharged.h"

#include <algorithm>

// Where diamonds are bought. Nobody pays with real money here: players have pocket money, some more each day, and keep
// what they save.

namespace {

enum Refusal { noPocketMoney = 8489 };

struct PocketMoney {
    std::int64_t day = 0; // until which it has come
    int yuan = 0;
    FIELDS(day, yuan)
};

// More each day, and the more the higher the player's level. Old customers begin with as much as they have spent
// before.
int& pocketMoney(LocalServer::Account& account) {
    constexpr int atFirst = 30, eachDay = 10, levelsToAYuan = 2, diamondsAYuan = 10;
    PocketMoney& money = account.of<PocketMoney>();
    const PlayerRecord& role = player(account);
    if (money.day == 0)
        money.yuan = atFirst + int(role.m_uiVipEXP) / diamondsAYuan;
    else
        money.yuan += (eachDay + getRoleLvByExp(role.m_uiEXP) / levelsToAYuan) * int(dayNumber() - money.day);
    money.day = dayNumber();
    return money.yuan;
}

// How often each product was bought.
struct Recharges {
    Ledger<std::string, int> bought{};
    std::int64_t monthEnds = 0; // the last day of the card for a month
    FIELDS(bought, monthEnds)
};
constexpr const char *month = "B001", *life = "B005"; // the cards that bring diamonds each day

struct Offer : RechargeProduct {
    std::string IDString{};
    int Recharge_Pro{}; // the table's own name
    using Extends = RechargeProduct;
    FIELDS(IDString, Recharge_Pro)
};

std::vector<RechargeProduct> products(Ledger<std::string, int>& recharges) {
    std::vector<RechargeProduct> all;
    const auto offers = fromJson<std::vector<Offer>>(files::read("src/res/RechargeRes.json").value_or("[]"));
    for (Offer offer : offers.value()) {
        if (offer.IDString.size() != 4) continue; // the others belong to a channel's store
        offer.ID = offer.IDString;
        offer.RechargePro = offer.Recharge_Pro;
        offer.Count = recharges[offer.ID];
        all.push_back(offer);
    }
    return all;
}

} // namespace

ANSWER(RechargeEnter) {
    answer.rechargeInfo = products(account.of<Recharges>().bought);
    answer.uiLifeLongCard = account.of<Recharges>().bought[life] > 0;
}

AT_MIDNIGHT(payCards) {
    constexpr int diamonds = 100;
    Recharges& recharges = account.of<Recharges>();
    const bool hasMonth = dayNumber() <= recharges.monthEnds, hasLife = recharges.bought[life] > 0;
    if (!hasMonth && !hasLife) return;
    const std::string cards = !hasLife ? "月卡" : !hasMonth ? "终身卡" : "月卡、终身卡";
    announce(server, account,
             account.of<Mailbox>().add(DF::MAILTYPE::SMT_RECHARGE_MESSAGE, "今日的" + cards + "钻石已送到。",
                                       {{DF::MAILATTACHTYPE::SAT_DIAMOND_GIFT, 0, (hasMonth + hasLife) * diamonds}}));
}

ANSWER(getOrderID) {
    Ledger<std::string, int>& recharges = account.of<Recharges>().bought;
    const auto offered = products(recharges);
    const auto product = std::ranges::find(offered, request.proId, &RechargeProduct::ID);
    demand(product != offered.end(), noPurchases);
    int& money = pocketMoney(account);
    if (money < product->RMB) // the refusal doesn't tell how much there is
        server.push<ChatPush>({.eMessageType = MessageType::announcement,
                               .acChat = "#1主公的零用钱还有#3" + std::to_string(money) + "#1元"});
    spend(money, std::int64_t(product->RMB), noPocketMoney);
    ++recharges[product->ID];
    if (product->ID == month) {
        constexpr int days = 30;
        std::int64_t& ends = account.of<Recharges>().monthEnds;
        ends = std::max(ends, dayNumber()) + days;
    }
    answer.orderId = "order" + std::to_string(chance::between(100'000, 999'999));

    const ActingFor theirs(account);
    PlayerRecord& role = player();
    const bool isDoubled = product->ReChargeTpye == 0 && product->Count < product->DoubleTimes;
    const Recharge::Answer bought{.uiAddMoney = product->Amount * (isDoubled ? 2 : 1) + product->Diamonds,
                                  .uiAddVipExp = product->Amount};
    role.m_uiMoney += *bought.uiAddMoney;
    addVipExp(*bought.uiAddVipExp);
    account.today<RechargedToday>().diamonds += *bought.uiAddVipExp;
    if (role.m_dwGetFR == 1) role.m_dwGetFR = 0;
    server.pushAfter<orderTui>({0, answer.orderId, product->ID, product->RMB, product->Amount});
    server.pushAfter<Recharge>(bought); // before anything else tells the new total
}

// The client's word that an order has come; nothing is said to it.
static const Answering orderReceived(orderTui::info(), [](auto&&...) { return std::string(); });
