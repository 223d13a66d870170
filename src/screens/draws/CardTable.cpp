/*
 * Lays out, deals, turns and clears the cards of a draw. turnOver stores places and prizes, and
 * turnNext then takes one pair at a time: an omen, the flip with the face put on half way, and
 * shown, which goes on at once or waits for a reveal to be closed. goOn leads back to turnNext
 * until either list is used up, and then the caller's function runs. A place holds a prize exactly
 * while it counts as face up, and two flags tell the scenes when a request or a show is under way.
 */
#include "screens/draws/CardTable.h"

#include "core/Layers.h"
#include "core/gameAudio.h"
#include "core/pages.h"
#include "engine/anim/Armature.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/announcements.h"
#include "model/art.h"
#include "model/inventory.h"
#include "model/qualities.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"
#include "widgets/fitHeight.h"

#include <algorithm>
#include <numbers>

namespace {

// Seconds for a quarter turn; a card takes two of them, one to its edge and one from it.
constexpr double half = 0.1; // of a card's turn
constexpr int lightsZ = 10;  // above the cards

Vec2 middle(const Node& node) { return {node.size().width / 2, node.size().height / 2}; }

} // namespace

CardTable::CardTable(std::string name, std::string_view layoutFile, ThirdCoin third)
    : BaseScene(std::move(name)), layout_(add(buildLayout(layoutFile))) {
    showCurrencies(layout_.get<Widget>("pl_currencies"), third);
    Screen::bind(layout_.get<Widget>("btn_jia_03"), [] { openRecharge([] { game.popScene(); }); });
    fitHeight(layout_.get<Widget>("pl_cards"));
    layout_.get<Widget>("img_light").run(forever(rotateBy(10, 90)));
    double way = 60;
    // Each cloud drifts the other way and farther than the one before: 60, then -84, then 117.6.
    for (const char* cloud : {"img_cloud1", "img_cloud2", "img_cloud3"}) {
        layout_.get<Widget>(cloud).run(forever(sequence({moveBy(9, {way, 0}), moveBy(9, {-way, 0})})));
        way *= -1.4;
    }
    // The layout decides how many places there are: the search runs from pl_card1 until a number
    // is missing, so a gap would hide the places after it. Names count from 1, but tapped gets the
    // index from 0, taken before the place is added.
    while (Widget* place = layout_.find<Widget>("pl_card" + std::to_string(places_.size() + 1))) {
        place->onTap([this, number = int(places_.size())] { tapped(number); });
        places_.push_back({place});
    }
    // Renewed with each update, so announcements are held back while an answer is awaited or cards
    // turn. onCleanup has to clear it, as no update will do so afterwards.
    onUpdate([this](double) { announcementsWait = isAsking_ || isTurning_; });
}

void CardTable::onCleanup() {
    BaseScene::onCleanup();
    announcementsWait = false;
    for (const std::string& picture : art_) textures.remove(picture);
    for (const char* picture :
         {"res/bigphoto/pc_shoukabeijing_320_480_rgb.png", "res/bigphoto/tx_jiesuan_xuanzhuanguang02.png",
          "res/bigphoto/pc_choujiang_baiyun.png", "res/card/zhuangtai/kabei.png", "res/card/zhuangtai/zengsong.png"})
        textures.remove(picture);
    armatureFiles.remove("res/animation/ue026/ue026.ExportJson"); // the glow of golden frames
    game.removeSceneRes("dianjiangScene");
}

// The pointer leads into places_ and is good only until the place is laid, turned back or dressed
// again.
const Reward* CardTable::prizeAt(int place) const {
    const std::optional<Reward>& prize = places_[std::size_t(place)].prize;
    return prize ? &*prize : nullptr;
}

// Looks at the first count places only, which must not be more than the layout has.
std::vector<int> CardTable::faceDown(int count) const {
    std::vector<int> places;
    for (int place = 0; place < count; ++place)
        if (!prizeAt(place)) places.push_back(place);
    return places;
}

// ---- face down ----------------------------------------------------------------------------------------------------

void CardTable::lay(int place, std::string_view back) {
    Widget& here = placeAt(place);
    // Forgetting the prize is what makes the place count as face down again; turn and scale are
    // reset because a flip or gather may have left them changed.
    places_[std::size_t(place)].prize.reset();
    here.removeChildren();
    here.setTurn(0);
    here.setScale(1);
    Image& card = here.add(make<Image>(back));
    card.setPosition(middle(here));
    // Pictures of any size are fitted to the width of the place: one of 300 on a place of 150 gets
    // a scale of 0.5.
    card.setScale(here.size().width / card.size().width);
    Image& glow = here.add(make<Image>("res/card/zhuangtai/bianguang.png"));
    glow.setBlend(Blend::add);
    glow.setPosition(middle(here));
    glow.setScale(here.size().width / 250);
    glow.run(forever(sequence({fadeTo(0.8, 255), fadeTo(0.8, 124)})));
}

void CardTable::deal(std::string_view back, int first, int count) {
    // Ten cards fit into this half second: the tenth starts after 0.27 and lands at 0.49. More
    // cards would still be flying when the lock opens.
    isTurning_ = true; // nobody draws from a table that has yet to be seen
    after(0.5, [this] { isTurning_ = false; });
    const Vec2 deck = layout_.get<Widget>("pl_cards").worldBox().centre();
    for (int place = first; place < first + count; ++place) {
        placeAt(place).stopActions(); // it may still be shrinking away
        lay(place, back);
        for (const Ref<Node>& part : placeAt(place).children()) {
            // Card and glow have scales of their own from lay. Each is read before it is shrunk to
            // 0.3 of it, so that the part can grow back to just that size.
            const double scale = part->scale().x;
            part->setPosition(placeAt(place).toLocal(deck));
            part->setScale(scale * 0.3);
            part->run(sequence({delay(0.03 * (place - first)), spawn({easeOut(moveTo(0.22, middle(placeAt(place))), 2),
                                                                      easeOut(scaleTo(0.22, scale), 2)})}));
        }
    }
}

// The prize is forgotten at once, so faceDown counts the place from now on. The back is put on
// while the card stands on its edge, and the turn of 270 has to come after lay, which sets it to
// 0. The back's name is copied, since the view may be gone when the call runs.
void CardTable::turnBack(int place, std::string_view back) {
    places_[std::size_t(place)].prize.reset();
    placeAt(place).run(sequence({turnTo(half, 0, 90), call([this, place, back = std::string(back)] {
                                     lay(place, back);
                                     placeAt(place).setTurn(270);
                                 }),
                                 turnTo(half, 270, 90)}));
}

void CardTable::gather(std::function<void()> then) {
    for (const Place& place : places_) place.widget->run(scaleTo(0.2, 0.1));
    after(0.2, std::move(then));
}

// ---- face up ------------------------------------------------------------------------------------------------------

void CardTable::dress(int place, const Reward& prize) {
    // The prize is noted even when faceOf gives nothing; the place is then empty but counts as
    // face up.
    Widget& here = placeAt(place);
    places_[std::size_t(place)].prize = prize;
    here.removeChildren();
    const Ref<Widget> face = faceOf(prize, here.size());
    if (!face) return;
    face->setAnchor({0.5, 0.5});
    face->setPosition(middle(here));
    here.add(face);
    // Art of cards that stand in a camp is not listed, so onCleanup does not remove it while
    // others may need it.
    if (prize.kind == RewardKind::card && std::ranges::count(getCampCardID(), prize.id) == 0)
        art_.push_back(getCardSrcWithLv(prize.id, prize.lv));
}

// Everything is stored before turnNext, which reads it. With no places or no prizes, ended runs
// straight away, before this returns.
void CardTable::turnOver(std::vector<int> places, Rewards prizes, std::function<void()> ended) {
    turning_ = std::move(places);
    prizes_ = std::move(prizes);
    ended_ = std::move(ended);
    next_ = 0;
    isTurning_ = true;
    turnNext();
}

// The shorter list sets the end: 5 places with 3 prizes turn 3 cards. The flags are cleared before
// ended_ is called, so it finds the table free.
void CardTable::turnNext() {
    if (next_ >= turning_.size() || next_ >= prizes_.size()) {
        isTurning_ = isAsking_ = false;
        return ended_();
    }
    const int place = turning_[next_];
    const Reward prize = prizes_[next_++];
    // Set before the animation begins, so the place no longer counts as face down while its back
    // can still be seen.
    places_[std::size_t(place)].prize = prize;
    Widget& here = placeAt(place);
    // Raised above its neighbours, as it grows while it turns; the call at the end lowers it
    // again.
    here.setZ(1);
    here.run(sequence({omen(place, prize), flip(place, prize), call([this, place, prize] {
                           placeAt(place).setZ(0);
                           shown(place, prize);
                       })}));
}

// The face replaces the back at 90 degrees, when the card is seen edge-on, and the second half
// starts from 270 so that the face does not appear mirrored.
Ref<Action> CardTable::flip(int place, const Reward& prize) {
    const auto sound = [] {
        gameAudio.stopSound();
        gameAudio.playSoundKey("UE021");
    };
    const auto face = [this, place, prize] {
        dress(place, prize);
        burst(place, prize);
    };
    return sequence({call(sound), delay(0.1), spawn({turnTo(half, 0, 90), scaleTo(half, 1.15)}), call(face),
                     spawn({turnTo(half, 270, 90), scaleTo(half, 1)})});
}

// For a noble prize the chain stops here until the reveal calls closed; without that call no
// further card would turn.
void CardTable::shown(int place, const Reward& prize) {
    turned();
    if (!isNoble(prize)) return goOn();
    pages::show("commEffect", Reveal{.reward = prize, .slot = slotOf(place), .closed = [this] { goOn(); }},
                Layers::popup);
}

// Asking ends with the first card, while isTurning_ stays on until turnNext finds nothing left.
void CardTable::goOn() {
    isAsking_ = false;
    turnNext();
}

// ---- lights -------------------------------------------------------------------------------------------------------

Reveal::Slot CardTable::slotOf(int place) const { return {placeAt(place).worldBox().centre(), 0.5}; }

// The light is a child of the table and not of the card, so it neither turns with the card nor
// goes when the card's children are removed. Size is the width wanted: 120 with a picture 60 wide
// gives a scale of 2.
Widget& CardTable::light(int place, std::string_view picture, Color color, double size) {
    Widget& table = layout_.get<Widget>("pl_cards");
    Image& light = table.add(make<Image>(picture), lightsZ);
    light.setBlend(Blend::add);
    light.setColor(color);
    light.setPosition(table.toLocal(slotOf(place).point));
    light.setScale(size / light.size().width);
    return light;
}

// The best cards tremble in their own light before they turn, and a drum tells of them.
Ref<Action> CardTable::omen(int place, const Reward& prize) {
    // Lesser cards get an action that takes no time, so the sequence in turnNext is the same for
    // all.
    if (qualityOf(prize) < EQuality::OrangeQuality) return delay(0);
    // Five shakes of 0.1 seconds and the return to 0 make 0.52 seconds, after which the flip
    // begins; the glow lasts 0.7 and fades into it.
    return sequence({call([this, place, color = getColor(qualityOf(prize))] {
                         gameAudio.playSoundKey("UE016");
                         Widget& glow = light(place, "res/card/zhuangtai/guang.png", color, 120);
                         glow.run(sequence({scaleTo(0.5, 0.85), fadeOut(0.2), removeSelf()}));
                     }),
                     repeat(5, sequence({rotateTo(0.05, 4), rotateTo(0.05, -4)})), rotateTo(0.02, 0)});
}

// Light and sparks in the colour of what has come.
void CardTable::burst(int place, const Reward& prize) {
    const EQuality quality = qualityOf(prize);
    const Color color = getColor(quality);
    const double size = placeAt(place).size().height;
    Widget& flash = light(place, "res/card/zhuangtai/guang.png", color, size);
    flash.run(sequence({spawn({scaleTo(0.35, flash.scale().x * 1.8), fadeOut(0.35)}), removeSelf()}));
    // The better the prize, the more sparks: a quality of 5 gives 20, which are 18 degrees apart
    // and fly by turns 0.55 and 0.75 of the card's height.
    const int sparks = 4 * int(quality);
    for (int i = 0; i < sparks; ++i) {
        const double angle = 2 * std::numbers::pi * i / sparks;
        const Vec2 way = Vec2{std::cos(angle), std::sin(angle)} * (size * (i % 2 ? 0.75 : 0.55));
        Widget& spark = light(place, "res/particles/spark.png", color, 26);
        spark.run(sequence({spawn({easeOut(moveBy(0.45, way), 2), rotateBy(0.45, 180), fadeOut(0.45)}), removeSelf()}));
    }
}
