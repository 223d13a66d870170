/*
 * Builds the request that goes to the channel's store, from the product, the server's order, the
 * login and the player. The small functions above paymentFor settle what differs between channels:
 * the product's name, the account number and the form of the memo.
 */
#include "screens/recharge/payment.h"

#include "core/config.h"
#include "core/session.h"
#include "engine/base/format.h"
#include "model/levels.h"
#include "screens/login/loginState.h"

#include <map>

namespace {

// Only one channel has names of its own, where A002 becomes 9, for example. A product missing from
// its list gives no name at all, and the other channels get the id unchanged.
std::optional<std::string> storesName(const std::string& product) {
    static const std::map<std::string, std::string> own{{"A001", "3"}, {"A002", "9"}, {"A003", "4"},
                                                        {"A004", "5"}, {"A005", "6"}, {"A006", "7"},
                                                        {"A007", "8"}, {"B001", "1"}, {"B002", "2"}};
    if (!config.isChannel({"wemk"})) return product;
    const auto found = own.find(product);
    return found == own.end() ? std::nullopt : std::optional(found->second);
}

// The numeric account id comes first. When it is 0, one channel falls back on the account's name
// and the others on the configured id.
std::string accountNumber() {
    if (AccountLoginData->dwAccId != 0) return std::to_string(AccountLoginData->dwAccId);
    return config.isChannel({"parn"}) ? AccountLoginData->acAccount : config.config_uuId;
}

struct OrderMemo {
    std::string orderId{};
    FIELDS(orderId)
};
// Two channels take the order as a bare JSON string, and one as an object with the field orderId.
std::string memoOf(const std::string& order) {
    if (config.isChannel({"yarbo", "ribek"})) return toJson(order);
    return config.isChannel({"semb"}) ? toJson(OrderMemo{order}) : R"("")";
}

} // namespace

PaymentRequest paymentFor(const RechargeProduct& product, const getOrderID::Answer& order) {
    const std::string area = std::to_string(serverIndex); // as chosen, before a server that has gone gives way
    return {.pro_id = storesName(product.ID),
            .app_user_id = accountNumber(),
            .sdk_user_id = AccountLoginData->acAccount,
            .price = shortNumber(product.RMB),
            .pro_name = product.Name,
            .role_id = std::to_string(player().m_uiCID),
            .role_name = player().m_acPlayerName,
            .role_level = getCampLv(0),
            .memo = {memoOf(order.orderId)},
            .order_id = order.orderId,
            .area_id = area,
            .balance = player().m_uiMoney,
            .role_vip_level = getVipRank(),
            .server_name = chosenServer().acName,
            .param = order.param};
}
