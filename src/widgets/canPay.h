#pragma once

#include "widgets/icons.h"

#include <any>
#include <cstdint>
#include <functional>

// Whether the player has that much. If not, what helps opens, or a word says what is missing:
//
//   if (canPay(Coin::diamond, price)) lr.req(MallBuy{id});
bool canPay(Coin coin, std::int64_t price);

// Opens the recharge, unless the server has closed it. A page that it can't lie on gives way first:
//
//   button("btn_recharge", [this] { openRecharge([this] { close(); }); });
void openRecharge(const std::function<void()>& giveWay = {}, const std::any& param = {});

// For a refusal by the server: where it is for want of gold, the way to more opens. False for any other.
bool offerGoldAfter(int result);
