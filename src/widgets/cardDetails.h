#pragma once

#include "core/Layers.h"
#include "model/params/cards.h"

struct CardInfo;

// Opens the page about a card, or about one of the player's own. Beginners have none: says whether it has opened.
bool showCardDetails(const CardDetails& card, int z = Layers::page);
bool showCardDetails(const CardInfo& owned);
