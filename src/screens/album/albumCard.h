#pragma once

#include "engine/ui/Widget.h"
#include "tables/Card.h"

// A card as the album shows it: without colour until the player has had it.
Ref<Widget> makeAlbumCard();
void fillAlbumCard(Widget& cell, const CardRow& card, int cardLv, const std::string& art);
void setAlbumCardGrey(Widget& cell, bool on);
