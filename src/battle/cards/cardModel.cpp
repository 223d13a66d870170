/*
 * Builds a battlefield card on the bones of one armature and changes its pose, pictures, life and
 * buffs. The constructor makes the armature, then buildCard hangs the pictures on it and starts
 * the idle pose. Portrait, frame and badge reach bones "3", "4" and "1" through put, which also
 * records them so that setGhost can tint them. updateBuffers turns a bit mask into lights, opacity
 * and a transformed portrait; rest goes back to the size and opacity kept in ownScale_ and
 * restOpacity_.
 */
#include "battle/cards/cardModel.h"

#include "battle/field/skillFiles.h"
#include "engine/base/missing.h"
#include "engine/base/random.h"
#include "model/art.h"
#include "tables/CardCut.h"

#include <algorithm>
#include <array>

using namespace FU;

namespace {

constexpr Size portraitSize{160, 250}; // at any size of the file

Ref<Sprite> picture(std::string_view path, Size size) {
    Ref<Sprite> sprite = make<Sprite>(path);
    sprite->setSize(size);
    return sprite;
}

// Whom a transforming buff turns somebody into.
constexpr std::pair<std::string_view, std::string_view> _cardTransform[] = {
    {"H009", "A022"}, {"W421", "A022"}, {"H083", "A023"}, {"H043", "A051"}, {"H090", "A052"}, {"H051", "A060"}};
std::string actorPicture(std::string_view code) { return "res/card/actor/" + std::string(code) + ".png"; }

// A card's own row wins over that of its source: one without a row whose SrcID is W421 gets A022
// in the second step. An empty result means that neither has a row, and updateBuffers then shows
// the card's own portrait.
std::string transformed(CharId card) {
    for (int step = 0; step < 2 && card; ++step) { // as itself, then as the card that it is drawn after
        const auto row = std::ranges::find(_cardTransform, card.text(), [](const auto& one) { return one.first; });
        if (row != std::end(_cardTransform)) return actorPicture(row->second);
        card = tb::CardCut[card].SrcID;
    }
    return "";
}

} // namespace

// ---- its parts ----------------------------------------------------------------------------------------------------

cardModel::cardModel(Camp camp, double scale, CharId cardID, int cardLV, std::string_view armature)
    : camp(camp), ownScale_(scale), cardID_(cardID), cardLV_(cardLV), arm_(makeArmature(armature)) {
    add(arm_);
    setScale(scale);
}

cardModel::cardModel(Camp camp, double scale, CharId cardID, int cardLV)
    : cardModel(camp, scale, cardID, cardLV, _cardModelJsonSrc) {
    const CardCutRow& row = tb::CardCut[cardID];
    // A card drawn after another takes portrait and badge from that one's row, but its frame keeps
    // its own quality unless that is the empty value.
    const CardCutRow& look = tb::CardCut.find(row.SrcID) ? tb::CardCut[row.SrcID] : row;
    const auto as = row.ActorType == EActorType::ZhuJue ? ShownAs::leader : ShownAs::card;
    buildCard({getCardSrcWithLv(look.ID, cardLV, as),
               getCardBacSrc(row.Quality == EQuality{} ? look.Quality : row.Quality),
               getOccupationRes(cardLV, look.Occupation, look.Quality)});
}

cardModel::~cardModel() {
    // The large bar hangs in the boss's UI, not under the card, so it would stay on the screen
    // when the card goes.
    if (bar_) bar_->removeFromParent();
}

void cardModel::buildCard(const Look& look) {
    wear(look);
    Bone shade = arm_->addBone("shade", "", -1); // stays on the ground when the card leaps
    shade.setDisplay(make<Sprite>("res/fight/shade.png"));
    shade.setOffset({5, -8});
    blood_ = make<Sprite>("res/fight/blood.png");
    bloodBack_ = make<Sprite>("res/fight/bloodback.png");
    // With the anchor at the left end, half the width back centres the bar, and updateHp shortens
    // it from the right: one 120 wide starts at -60.
    blood_->setAnchor({0, 0.5});
    blood_->setPosition({-blood_->size().width / 2, 0});
    for (const auto& [name, sprite, z] : {std::tuple{"bloodback", bloodBack_, 4}, {"blood", blood_, 5}}) {
        Bone bone = arm_->addBone(name, "4", z);
        bone.setOffset({0, -145});
        bone.setDisplay(sprite);
    }
    arm_->addBone("special", "4", 1000);
    for (const char* bone : {"3", "4", "1"}) arm_->bone(bone).setScale(Vec2{1, 1} * pictureScale());
    playAction("idle", Armature::Loop::byFile);
}

void cardModel::wear(const Look& look) {
    // All three names start alike. A puff still on its way reads next_ when it ends, and so lands
    // on this portrait.
    portrait_ = shown_ = next_ = look.portrait;
    Ref<Sprite> badge = picture(look.badge, {36, 36});
    badge->setPosition({-58, 102});
    put("3", picture(look.portrait, portraitSize));
    put("4", picture(look.frame, portraitSize));
    put("1", badge);
}

void cardModel::put(const std::string& bone, Ref<Sprite> picture) {
    arm_->bone(bone).setDisplay(picture);
    pictures_[bone] = picture;
    // A picture put on a ghost comes in full colour, so the tint runs again, after pictures_ has
    // the new one.
    if (paleLight_) setGhost(true);
}

// ---- poses --------------------------------------------------------------------------------------------------------

void cardModel::turnRound(bool on) {
    // The armature's -1 turns the movement by half a circle; the same sign on the picture bones
    // cancels it (-1 * -1 = 1), so portrait, frame and badge stay upright.
    const double sign = on ? -1 : 1;
    arm_->setScale(sign);
    for (const char* bone : {"3", "4", "1"}) arm_->bone(bone).setScale(Vec2{sign, sign} * pictureScale());
}

Armature* cardModel::playAction(std::string_view key, Armature::Loop loop) {
    const CardActionName* pose = _cardActionNames(key);
    if (!pose) return nullptr;
    turnRound(pose->isFlip == (camp == enemy ? CardActionName::forEnemies : CardActionName::forFriends));
    arm_->play(pose->rName, loop);
    if (key.starts_with("buffer") && key != "buffer7") arm_->jumpToFrame(chance::between(1, 5)); // not all in step
    // Undoes the turn before idle starts, or the card would idle with its movement reversed.
    arm_->onComplete([this] {
        turnRound(false);
        arm_->play(_cardActionNames("idle")->rName, Armature::Loop::byFile);
    });
    return arm_.get();
}

bool cardModel::isPlaying(std::string_view pose) const { return arm_->movement() == _cardActionNames(pose)->rName; }
bool cardModel::isIdle() const { return isPlaying("idle") && actionCount() == 0; }

void cardModel::fade(Ref<Action> action) {
    // One fade at a time, since two would pull at the same opacity. It runs on the armature and
    // not on the card, which is why rest has to stop it separately from the card's own actions.
    if (fade_) arm_->stop(*fade_);
    fade_ = action;
    arm_->run(action);
}

void cardModel::setAllScales(double scale) {
    ownScale_ = scale;
    setScale(scale);
}

void cardModel::rest(Vec2 place) {
    stopActions();
    if (fade_) arm_->stop(*std::exchange(fade_, nullptr));
    setPosition(place);
    setRotation(0);
    setScale(ownScale_);
    setOpacityToArm(restOpacity_);
}

// ---- life ---------------------------------------------------------------------------------------------------------

void cardModel::updateHp(double share) {
    if (bar_) return bar_->updateHp(share);
    if (!blood_) return;
    // Cut from the whole frame at each call, so that shares don't multiply: 0.25 of a frame 120
    // wide leaves 30, whatever was shown before.
    const Size whole = blood_->frame().size();
    blood_->setSource({0, 0, whole.width * std::clamp(share, 0.0, 1.0), whole.height});
}

void cardModel::hideBlood() {
    if (!blood_) return;
    blood_->setVisible(false);
    bloodBack_->setVisible(false);
}

void cardModel::showHpOn(Ref<bossHpBar> bar, Node& bossUI) {
    hideBlood();
    if (bar_) bar_->removeFromParent();
    bar_ = bar;
    bossUI.add(bar, Layer::L_Blood);
}

// ---- looks and buffs ----------------------------------------------------------------------------------------------

void cardModel::changeShowTo(std::string_view portrait) {
    if (!resourceExists(portrait)) return;
    shown_ = next_ = portrait;
    put("3", picture(portrait, portraitSize));
}

void cardModel::puff(Node& on, Vec2 at, double scale) {
    Armature& smoke = on.add(makeArmature(skillFile("s238")), Layer::L_ActionEffect);
    smoke.setPosition(at);
    smoke.setScale(scale);
    smoke.play("s238zs");
    smoke.onComplete([&smoke] { smoke.removeFromParent(); });
}

void cardModel::transformTo(std::string_view portrait) {
    // Compared with the picture on its way, not with the one seen: updateBuffers asks again with
    // each mask, and the same wish must not puff anew.
    if (portrait == next_ || !resourceExists(portrait)) return;
    next_ = portrait;
    puff(*this, {}, 1);
    // The copy keeps the view that changeShowTo gets from pointing into next_, which it
    // overwrites.
    arm_->after(3 * _frameTimeDef, [this] { changeShowTo(std::string(next_)); }); // `rest` stops the card's own plans
}

void cardModel::setCardShow() { put("3", picture("res/card/actor/wenhao.png", portraitSize)); }

void cardModel::setGhost(bool on) {
    // paleLight_ doubles as the flag for being a ghost. A second call with true adds no second
    // light and just repeats the tint, which put relies on.
    if (on && !paleLight_) {
        paleLight_ = picture("res/particles/glow.png", _cardSize * 2.4);
        paleLight_->setBlend(Blend::add);
        paleLight_->setColor({190, 210, 255});
        add(paleLight_, -1);
    }
    if (!on && paleLight_) std::exchange(paleLight_, nullptr)->removeFromParent();
    for (const auto& [bone, picture] : pictures_) {
        picture->setColor(on ? Color{50, 50, 50} : colors::white);
        picture->setOpacity(on ? 100 : 255);
    }
}

Node& cardModel::bufferEffect(const BufferEffect& effect) {
    Ref<Node>& node = effectNodes_[effect.buff];
    if (node) return *node;
    const Ref<Armature> light = makeArmature(skillFile(effect.art));
    light->setScale(effect.scale);
    light->play(effect.art, Armature::Loop::forever);
    node = light;
    // On the card itself a light stays out of the armature's poses. On a bone under "4" it moves
    // with the frame, at 1 below the life bar's 4 and 5, or at 10 above them.
    if (effect.place == BufferEffect::BPS_TOP) {
        add(light, int(effect.buff));
    } else {
        arm_->addBone("buffer" + std::to_string(int(effect.buff)), "4", effect.place == BufferEffect::BPS_MID ? 1 : 10)
            .setDisplay(light);
    }
    return *node;
}

void cardModel::updateBuffers(std::uint64_t mask) {
    for (const BufferEffect& effect : _bufferSrc()) {
        const bool isOn =
            hasBuff(mask, effect.buff) && !(effect.buff == EBufBit::speedDown && hasBuff(mask, EBufBit::dizzy));
        if (isOn || effectNodes_.contains(effect.buff)) bufferEffect(effect).setVisible(isOn);
    }
    // Kept for rest, which brings a hidden card back to 180 rather than to 255.
    restOpacity_ = hasBuff(mask, EBufBit::hidden) ? 180 : 255;
    setOpacityToArm(restOpacity_);
    // Sheep wins over transformed. With neither, or with no row in the table, the card's own
    // portrait comes back.
    const std::string other = hasBuff(mask, EBufBit::sheep)         ? actorPicture("A021")
                              : hasBuff(mask, EBufBit::transformed) ? transformed(cardID_)
                                                                    : "";
    transformTo(other.empty() ? portrait_ : other);
}

// ---- copies -------------------------------------------------------------------------------------------------------

Ref<cardModel> cardModel::copyCardModelWithOutParent() const {
    // The copy's ownScale_ becomes the size that the card has at this moment, not the one it rests
    // at.
    Ref<cardModel> copy = make<cardModel>(camp, getAllScales(), cardID_, cardLV_);
    copy->setZ(z());
    return copy;
}

cardModel& cardModel::copyCardModel() const {
    cardModel& copy = parent()->add(copyCardModelWithOutParent(), z());
    copy.setPosition(position());
    return copy;
}
