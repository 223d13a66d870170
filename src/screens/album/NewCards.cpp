#include "screens/album/NewCards.h"

#include "core/gameAudio.h"
#include "model/art.h"
#include "model/inventory.h"
#include "screens/album/albumCard.h"

using namespace gameUtil;

NewCards::NewCards(std::vector<VolumeCard> cards, std::function<void()> ended)
    : Screen("res/gui/daochu/jikace_xinka.json"), cards_(std::move(cards)), ended_(std::move(ended)),
      card_(get<Widget>("pl_card")), glow_(get<Widget>("pl_glow")) {
    for (Widget* holder : {&card_, &glow_}) {
        Widget& card = holder->add(makeAlbumCard());
        card.setPosition({holder->size().width / 2, holder->size().height / 2});
        card.setScale(holder->size().width / card.size().width);
        card.get<Widget>("ImageView_1327").setVisible(false);
    }
    glow_.get<Image>("img_biankuang").setBlend(Blend::add);
    get<Widget>("pl_touch").onTap([this] { next(); });
    next();
}

void NewCards::next() {
    card_.stopActions();
    glow_.stopActions();
    if (next_ == cards_.size()) {
        const std::function<void()> ended = std::move(ended_);
        close();
        if (ended) ended();
        return;
    }
    const VolumeCard& shown = cards_[next_++];
    const CardRow& card = getCardForID(shown.uiCardId);
    for (Widget* each : {&card_, &glow_}) fillAlbumCard(*each, card, shown.uiCardLv);
    get<Image>("img_nation").setPicture(getCardNationPng(card.CardNation));
    says("lbl_name", card.Name);
    get<Text>("lbl_name").setTextColor(getColor(card.Quality));
    play();
}

void NewCards::play() {
    gameAudio.playSoundKey("UE037");
    setAlbumCardGrey(card_, true);
    card_.setScale(1);
    glow_.setVisible(false);
    glow_.setScale(1);
    glow_.setOpacity(100);
    card_.run(sequence({delay(0.2), scaleTo(0.4, 0.1), ::call([this] { setAlbumCardGrey(card_, false); }),
                        scaleTo(0.3, 1), ::call([this] {
                            glow_.setVisible(true);
                            glow_.run(spawn({scaleTo(0.4, 1.8), fadeTo(0.4, 0)}));
                        }),
                        delay(0.8), ::call([this] { next(); })}));
}
