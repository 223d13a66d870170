/*
 * Builds the album's card from its layout, fills it and greys it. Parts are found by name, so the
 * widget passed in must be such a card or hold one.
 */
#include "screens/album/albumCard.h"

#include "engine/ui/Layout.h"
#include "model/art.h"

Ref<Widget> makeAlbumCard() { return buildLayout("res/gui/daochu/jikace_danwei.json"); }

void fillAlbumCard(Widget& cell, const CardRow& card, int cardLv, const std::string& art) {
    cell.says("lbl_heroname", card.Name);
    cell.get<Image>("img_biankuang").setPicture(getCardBacSrc(card.Quality));
    cell.get<Image>("img_renwu").setPicture(art);
    cell.get<Image>("img_zhiyehuizhang").setPicture(getOccupationRes(cardLv, card.Occupation, card.Quality));
}

void setAlbumCardGrey(Widget& cell, bool on) {
    // Only the pictures turn grey; the name keeps its colour.
    for (const char* part : {"img_biankuang", "img_renwu", "img_zhiyehuizhang"}) cell.get<Widget>(part).setGrey(on);
}
