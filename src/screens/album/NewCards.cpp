/*
 * Shows cards one at a time under a light animation whose cues move them. The constructor puts an
 * album card into each of two holders, card_ and the glow_ that flares over it. next() fills both
 * and calls play(), and the light's end leads back to next(), as a tap does. After the last card
 * the screen closes and calls ended_.
 */
#include "screens/album/NewCards.h"

#include "core/gameAudio.h"
#include "model/art.h"
#include "model/inventory.h"
#include "screens/album/albumCard.h"
#include "widgets/icons.h"
#include "widgets/rarity.h"

namespace {

constexpr const char* lightFile = "res/animation/ue028/ue028.ExportJson";

} // namespace

NewCards::NewCards(std::vector<VolumeCard> cards, std::function<void()> ended)
    : Screen("res/gui/daochu/jikace_xinka.json"), cards_(std::move(cards)), ended_(std::move(ended)),
      card_(get<Widget>("pl_card")), glow_(get<Widget>("pl_glow")) {
    for (Widget* holder : {&card_, &glow_}) {
        Widget& card = holder->add(makeAlbumCard());
        card.setPosition({holder->size().width / 2, holder->size().height / 2});
        // Fits the card to its holder's width: a card 160 wide in a holder of 320 is scaled by 2.
        card.setScale(holder->size().width / card.size().width);
        card.get<Widget>("ImageView_1327").setVisible(false);
    }
    glow_.get<Image>("img_biankuang").setBlend(Blend::add);
    get<Widget>("pl_touch").onTap([this] { next(); });
    next();
}

void NewCards::onCleanup() {
    Screen::onCleanup();
    armatureFiles.remove(lightFile);
}

void NewCards::next() {
    // A tap can come in the middle of a move, which would otherwise go on with the next card.
    card_.stopActions();
    glow_.stopActions();
    if (next_ == cards_.size()) {
        // Moved into a local before close(), so that the call doesn't depend on a member of a
        // closed screen.
        const std::function<void()> ended = std::move(ended_);
        close();
        if (ended) ended();
        return;
    }
    const VolumeCard& shown = cards_[next_++];
    const CardRow& card = getCardForID(shown.uiCardId);
    for (Widget* each : {&card_, &glow_}) fillAlbumCard(*each, card, shown.uiCardLv, getCardSrc(card.ID));
    showNation(get<Image>("img_nation"), card.CardNation);
    // Only cards above blue keep the light after its cue "last".
    isNoble_ = card.Quality > EQuality::BlueQuality;
    showRarity(says("lbl_name", card.Name), card.Quality);
    play();
}

// The light's cues move the card; one without cues leaves it as it is.
void NewCards::play() {
    gameAudio.playSoundKey("UE037");
    // Card and glow start from the same state each time, because a tap may have left them small,
    // enlarged or half faded.
    setAlbumCardGrey(card_, true);
    card_.setScale(1);
    glow_.setVisible(false);
    glow_.setScale(1);
    glow_.setOpacity(100);
    // The old light goes first, or its cues would move the new card as well.
    if (light_) light_->removeFromParent();
    Armature& light = add(makeArmature(lightFile), 20);
    light_ = &light;
    light.setPosition(toLocal(card_.worldBox().centre()));
    light.onEvent([this, &light](const std::string& cue) {
        if (cue == "narrow") card_.run(scaleTo(0.4, 0.1));
        if (cue == "enlarge") {
            setAlbumCardGrey(card_, false);
            glow_.setVisible(true);
            card_.run(scaleTo(0.3, 1));
        }
        if (cue == "shadows") glow_.run(spawn({scaleTo(0.4, 1.8), fadeTo(0.4, 0)}));
        if (cue == "last" && !isNoble_) light.setVisible(false);
    });
    light.onComplete([this] {
        // Brings the colour back even if no "enlarge" cue came.
        setAlbumCardGrey(card_, false);
        card_.after(0.4, [this] { next(); });
    });
    light.play("ue028");
}
