#include "engine/base/files.h"
#include "engine/base/random.h"
#include "model/messages/shops.h"
#include "server/dealings.h"
#include "server/recharged.h"

#include <algorithm>

// Recharge. Nobody pays here: whoever asks for an order gets the diamonds.

namespace {

// How often each product was bought.
struct Recharges {
    Ledger<std::string, int> bought{};
    FIELDS(bought)
};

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
    answer.uiLifeLongCard = account.of<Recharges>().bought["B005"] > 0;
}

// Nobody pays here: whoever asks for an order gets the diamonds.
ANSWER(getOrderID) {
    Ledger<std::string, int>& recharges = account.of<Recharges>().bought;
    const auto offered = products(recharges);
    const auto product = std::ranges::find(offered, request.proId, &RechargeProduct::ID);
    demand(product != offered.end(), noPurchases);
    ++recharges[product->ID];
    answer.orderId = "order" + std::to_string(chance::between(100'000, 999'999));

    PlayerRecord& role = player(account);
    const Recharge::Answer bought{.uiAddMoney = product->Amount + product->Diamonds, .uiAddVipExp = product->Amount};
    role.m_uiMoney += *bought.uiAddMoney;
    role.m_uiVipEXP += *bought.uiAddVipExp;
    account.today<RechargedToday>().diamonds += *bought.uiAddVipExp;
    if (role.m_dwGetFR == 1) role.m_dwGetFR = 0;
    const orderTui::Answer order{0, answer.orderId, product->ID, product->RMB, product->Amount};
    director.post([&server, bought, order] {
        server.push<orderTui>(order);
        server.push<Recharge>(bought);
    });
}

// The client's word that an order has come; nothing is said to it.
static const Answering orderReceived(orderTui::info(), [](auto&&...) { return std::string(); });
