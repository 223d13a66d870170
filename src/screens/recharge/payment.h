#pragma once

#include "core/AnyJson.h"
#include "model/messages/shops.h"

// What the channel's store is told of a purchase: the names are the store's.
struct PaymentRequest {
    std::optional<std::string> pro_id{}; // as this channel calls the product
    std::string app_user_id{}, sdk_user_id{}, price{}, pro_name{};
    std::string goods_count = "1";
    std::string role_id{}, role_name{};
    int role_level{};
    AnyJson memo{}; // the order once more, for some channels
    std::string order_id{}, area_id{};
    std::int64_t balance{};
    int role_vip_level{};
    std::string party_name = "魏";
    std::string server_name{};
    AnyJson param{};
    FIELDS(pro_id, app_user_id, sdk_user_id, price, pro_name, goods_count, role_id, role_name, role_level, memo,
           order_id, area_id, balance, role_vip_level, party_name, server_name, param)
};
PaymentRequest paymentFor(const RechargeProduct& product, const getOrderID::Answer& order);
