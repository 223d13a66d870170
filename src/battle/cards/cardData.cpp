/*
 * Keeps one fighter's life, buffs and place, and has its model show each change. Life comes in as
 * a difference through changeHp or as a stated value through setCurrentHp, which alone brings the
 * dead back. Buffs come as a complete mask through addBufferWith; the stored bits then decide the
 * pose, the resting layer and whether life can sink to 0.
 */
#include "battle/cards/cardData.h"

#include "battle/cards/bossModelNew.h"
#include "battle/cards/pigModel.h"
#include "battle/field/hitWords.h"
#include "tables/CardCut.h"

#include <algorithm>

using namespace FU;

namespace {

constexpr double _bufferAutoUpdateTime = 5, _bufferWordStayTime = 0.4, _cloneCardScaleFactor = 0.95;

bool isBossCard(CharId cardID) { return tb::CardCut[cardID].ActorType == EActorType::Boss; }

Ref<cardModel> modelOf(const cardData::Who& who) {
    const double scale = who.kind == cardData::Kind::clone ? _cloneCardScaleFactor
                         : who.posIndex == 5               ? _roleCardScaleFactor
                                                           : _normalCardScaleFactor;
    // The table goes before the kind, so a boss's clone has a boss's body, too.
    if (isBossCard(who.cardID)) return make<bossModelNew>(who.camp, who.cardID);
    if (who.kind == cardData::Kind::pig) return make<pigModel>(who.camp, scale, who.cardID);
    if (who.kind == cardData::Kind::goldDragon) return make<dragonModel>(who.camp, who.cardID);
    return make<cardModel>(who.camp, scale, who.cardID, std::max(who.cardLV, 1));
}

} // namespace

cardData::cardData(const Who& who, Node& map, Vec2 place)
    : camp(who.camp), posIndex(who.posIndex), cardID(who.cardID), cardLV(std::max(who.cardLV, 1)), kind(who.kind),
      isBoss(isBossCard(who.cardID)), currentHp(who.totalHP), totalHP(who.totalHP), home(place), model(modelOf(who)),
      untilBufferPose_(_bufferAutoUpdateTime) {
    map.add(model, restingLayer());
    model->setPosition(home);
    if (who.isUnknown) model->setCardShow();
    if (who.isHidden) show(false);
    model->onUpdate([this](double seconds) { // a long idle card falls back into the pose of its buff
        if (!model->isPlaying("idle")) untilBufferPose_ = _bufferAutoUpdateTime;
        // The time runs only while a buffed card idles; any other movement sets it back to the
        // full five seconds.
        if (!bufferBits || !model->isIdle() || (untilBufferPose_ -= seconds) > 0) return;
        updateModelBufferActions();
    });
}

// ---- life ---------------------------------------------------------------------------------------------------------

int cardData::leastHp() const { return hasBuf(EBufBit::undying) && !isDead && totalHP > 0 ? 1 : 0; }

void cardData::changeHp(double change, bool isKillEverything) {
    // With 30 life, a hit of 50 leaves an undying card 1, but 0 if it kills everything. Fractions
    // of the change are cut off.
    currentHp = std::clamp<std::int64_t>(currentHp + std::int64_t(change), isKillEverything ? 0 : leastHp(), totalHP);
    isDead = isDead || currentHp == 0;
    if (isDead) killCounts = 0;
    model->updateHp(share());
}

void cardData::setCurrentHp(std::int64_t life) {
    if (auto* pig = dynamic_cast<pigModel*>(model.get())) { // the last two digits say how it comes back
        // A life of 205 ends in 05, so the pig changes to show 5; 213 changes nothing. This needs
        // isDead as it was before the revival below.
        if (isDead && life % 100 / 10 == 0) pig->changePigShow(int(life % 10));
        // Raised first, or the clamp below would cut the stated life.
        totalHP = std::max(totalHP, life);
    }
    // This comes before the clamp because leastHp protects only the living. A revived card that
    // isn't there yet stays invisible.
    if (isDead && life > 0) {
        isDead = false;
        model->setVisible(isThere_);
    }
    currentHp = std::clamp<std::int64_t>(life, leastHp(), totalHP);
    if (currentHp == 0) {
        isDead = true;
        // Counts stated deaths; one brought about by changeHp sets only isDead.
        ++deadTimes;
    }
    model->updateHp(share());
}

void cardData::setTotalHp(std::int64_t life) {
    // The total goes first, since setCurrentHp clamps to it.
    totalHP = life;
    setCurrentHp(life);
}

void cardData::show(bool on) {
    isThere_ = on;
    model->setVisible(isThere());
}

void cardData::becomeBoss(Ref<bossHpBar> bar, Node& bossUI, Vec2 place) {
    constexpr double _saberBossCardScaleFactor = 1.6;
    model->showHpOn(bar, bossUI);
    // Fills the new bar with the present share; without this it would look full until the next
    // hit.
    model->updateHp(share());
    model->setAllScales(_saberBossCardScaleFactor);
    // Whatever later sends the card home must bring it to this place and not to its old one.
    home = place;
    model->setPosition(home);
}

Ref<cardData> cardData::cloneSelf(Node& map, Vec2 place) const {
    // The clone starts with full life and no buffs. The caller has to keep the reference, because
    // the model leaves the map along with its cardData.
    const Ref<cardData> clone = make<cardData>(Who{camp, posIndex, cardID, cardLV, totalHP, Kind::clone}, map, place);
    clone->words = words;
    clone->model->setColor(isEnemy() ? Color{200, 150, 150} : Color{150, 150, 200});
    clone->model->setOpacity(180);
    return clone;
}

// ---- buffs --------------------------------------------------------------------------------------------------------

void cardData::addBufferWith(std::uint64_t mask, bool keepsPose, const SkillRow* skill) {
    if (mask != bufferBits && words && !isDead) {
        double delay = 0;
        int z = 100;
        for (int bit = 0; bit < int(EBufBit::Count); ++bit) {
            // Only bits that are new get a word: with 0011 before and 0110 now, just 0100 does.
            // The old mask must therefore still be in place here.
            if (!hasBuff(mask & ~bufferBits, EBufBit(bit))) continue;
            // Words start 0.4 seconds apart, and each lies beneath the one before it.
            words->placeBufferWordWithPos(position(), EBufBit(bit), delay, z--, skill);
            delay += _bufferWordStayTime;
        }
    }
    // The model hears of real changes only, whereas the pose below is checked even if the mask is
    // the same.
    if (std::exchange(bufferBits, mask) != mask) model->updateBuffers(mask);
    if (!keepsPose) updateModelBufferActions();
}

void cardData::delAllBuffer() {
    if (isBoss) return;
    bufferBits = 0;
    model->updateBuffers(0);
    model->playAction("idle", Armature::Loop::byFile);
    model->setPosition(home);
}

void cardData::updateModelBufferActions() {
    if (isBoss) return;
    untilBufferPose_ = _bufferAutoUpdateTime;
    std::string_view pose = "idle";
    for (const BufferEffect& effect : _bufferSrc()) // the highest bit has the last word
        if (hasBuff(bufferBits, effect.buff)) pose = effect.pose;
    // Both together have a pose of their own, which overrides the one found in the loop.
    if (hasBuf(EBufBit::dizzy) && hasBuf(EBufBit::speedDown)) pose = "buffer1";
    const bool isInOne = model->cardArmatureNode().movement().starts_with("ani_ty_buf");
    // Without a buff's pose to show, only a buff's movement is replaced by idling, so that an
    // attack under way isn't broken off.
    if (model->isPlaying(pose) || (pose == "idle" && !isInOne)) return; // other poses end by themselves
    model->playAction(pose, Armature::Loop::forever);
}

// ---- place --------------------------------------------------------------------------------------------------------

Vec2 cardData::getModelPos(_cardPosStyle style) const {
    if (isBoss) return model->position();
    if (style == _cardPosStyle::Normal) return home;
    // Home without the offset is the point from which a side's places are measured; half the
    // offset puts the card midway. For an offset of {100, 40} it moves by {-50, -20}.
    const Vec2 drawn = home - offsetOf(camp, posIndex) * 0.5;
    return style == _cardPosStyle::ExposedAll ? drawn : drawn + Vec2{0, offsetOf(camp, 5).y};
}

// Channelled and channelling cards stay above the others, as does what circles over a dizzy one's head. A boss towers
// behind them.
int cardData::restingLayer() const {
    if (isBoss) return Layer::L_StillUnit - 1;
    // The order matters: a card that has both bits lies on the layer of the spelled.
    if (hasBuf(EBufBit::spelled)) return Layer::L_ActionSpelled;
    if (hasBuf(EBufBit::channels)) return Layer::L_ActionSpeller;
    const bool isBelowOthers = isEnemy() == (posIndex <= 2);
    const bool isDizzy = hasBuf(EBufBit::dizzy) || hasBuf(EBufBit::speedDown);
    // The comparison adds one layer for dizzy or slowed cards in the enemy's places 1 and 2 and in
    // the friends' places from 3 on.
    return Layer::L_StillUnit + (isBelowOthers && isDizzy);
}

Vec2 cardData::placeToTheRight() const {
    if (isBoss) return model->position();
    const Vec2 own = offsetOf(camp, posIndex);
    // Swaps its own offset for that of the neighbour to the right, then shifts by a twentieth of
    // its own. Places count from 1, the table from 0.
    return home - own + offsetOf(camp, _rightOf.at(std::size_t(posIndex - 1))) + own * 0.05;
}
