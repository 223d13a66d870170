#pragma once

#include "engine/ui/Widget.h"

// Stamina, gold and diamonds at the head of a page, always as the player's record has them. Its look is the layout
// piece "currencyBar"; the plus signs lead to more of each, "btn_jia_03" wherever the page says.
//
//   {"use": "currencyBar", "name": "pl_currencies", "top": 0}
//   showCurrencies(get<Widget>("pl_currencies"));

enum class ThirdCoin { diamonds, friendship }; // friendship points where they are what is paid
void showCurrencies(Widget& bar, ThirdCoin third = ThirdCoin::diamonds);
