#pragma once

#include "engine/ui/Widget.h"
#include "model/rewards.h"
#include "tables/Mall.h"

#include <functional>
#include <string>

// A barter of an event: what it gives, what it costs, and how often the player may still do it.
//
//   Widget& row = list.append(getExchangeRow({.gives = won, .costs = {leaves}, .left = 3, .limit = 5},
//                                            [this, id] { exchange(id); }));
//   setExchangesLeft(row, left, limit); // after each exchange
//   showCosts(row, costs);              // in every row, as what one pays with may be short now

struct ExchangeOffer {
    Rewards gives{}, costs{}; // of what it gives the row shows the first
    int left = 0, limit = 0;
    std::string text{}; // without one: the name of what it gives
};

Ref<Widget> getExchangeRow(const ExchangeOffer& look, std::function<void()> exchange);
void setExchangesLeft(Widget& row, int left, int limit); // at 0 the button looks spent: a tap may tell why
void showCosts(Widget& row, const Rewards& costs);       // red where the player lacks them

int exchangeLimit(const MallRow& goods); // at the player's VIP rank
Reward costOf(const MallRow& goods);     // the tokens for one exchange
bool isShort(const Reward& cost);
