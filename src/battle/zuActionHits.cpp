/*
 * Carries out on the cards what a battle record says. Life is changed in changeLife, which notes
 * in changes_ what was really gained or lost. The first doDamageSeq of an action also starts its
 * child actions, and lifeToCome reads their notes to work out what the record still holds for a
 * card. A death is spread over frames: the hit schedules fall, which plays the breaking apart and
 * later has the card check itself. Effects that must stay are handed to scene_->lasting with an
 * end step or a buff bit.
 */
#include "battle/fightMainScene.h"
#include "battle/zuAction.h"
#include "engine/base/random.h"
#include "model/messages/GroupRecord.h"
#include "tables/Buffer.h"
#include "tables/Skill.h"

#include <algorithm>
#include <cmath>

using namespace FU;

// What a record does to the cards, and how it is seen: hits, heals, marks, and what outlasts them.

namespace {
Vec2 wordPlace(const cardData& card) { return card.position() + Vec2{0, card.isBoss ? 100.0 : 0}; }
} // namespace

// ---- hits ---------------------------------------------------------------------------------------------------------

void zuAction::changeLife(cardData& card, double change) {
    // The note is the difference in currentHp and not the requested change, so it holds even where
    // changeHp applies another amount.
    const std::int64_t before = card.currentHp;
    card.changeHp(change, isKillEverything);
    changes_[&card] += card.currentHp - before;
    scene_->lasting.lifeChanges(card);
}

// Life changes before anything is shown, so an invisible target still loses life and still counts
// as fallen. A boss gets the number and the wince, but no tint, coins or fall.
void zuAction::doDamageSeq(const Hit& hit, std::string_view hurt, bool showsDeath) {
    cardData& target = *hit.target;
    // Only the first hit starts the children. That must come before started_ is searched, or a
    // critical child would not be found and the blow not shown as doubled.
    const bool isFirst = !std::exchange(hasHit_, true);
    if (isFirst) startChildren(true);
    const bool isDoubled =
        isFirst && std::ranges::any_of(started_, [](const Ref<zuAction>& child) { return child->isCritHit(); });
    // Taken before the change, so that further hits on a dead card do not count its fall again.
    const bool wasDead = target.isDead;
    changeLife(target, -hit.damage);
    if (target.isDead && !wasDead) countFall(target);
    if (!target.model->isVisible()) return;
    // A CritHit action shows no blow of its own; the first blow of the action that started it
    // appears doubled instead.
    if (!isCritHit()) showBlow(hit, hurt, isDoubled);
    if (target.isBoss) return;
    if (target.kind == cardData::Kind::goldDragon && hit.damage > 1) dropCoins(target.position(), hit.damage);
    target.model->cardArmatureNode().run(
        sequence({tintTo(_frameTimeDef, colors::white), tintTo(_frameTimeDef, {255, 0, 0}),
                  tintTo(_frameTimeDef, colors::white)}));
    // falls stays set until fall() is through, so several hits on a dead card schedule one fall.
    // The captured references keep action and card alive until then.
    if (showsDeath && target.isDead && !std::exchange(target.falls, true))
        later(3, [self = Ref(this), card = Ref(&target)] { self->fall(card); }); // the blow is seen first
}

bool zuAction::isCritHit() const { return ownRow_ && ownRow_->SkillType == ESkillType::CritHit; }

// The body is left for whatever has fallen. Only afterwards are bosses, clones and the deeds of
// assisting cards sorted out, which add nothing to killCounts.
void zuAction::countFall(const cardData& fallen) {
    scene_->field.leaveBody(fallen, damageOf(fallen).Dr);
    const bool counts = !fallen.isBoss && fallen.kind != cardData::Kind::clone;
    if (!counts || !actionCardData || actionDefine->bAssCard) return;
    ++actionCardData->killCounts;
    if (actionDefine->bActCardF && hasHitEverybody()) scene_->field.playCardKillSound(*actionCardData);
}

// Doubling wins over a plain critical hit. hasCrit_ is updated before the blink reads it, so a
// blow that is both blinks with 10, except on a boss.
void zuAction::showBlow(const Hit& hit, std::string_view hurt, bool isDoubled) {
    cardData& target = *hit.target;
    const int critical = isDoubled ? 2 : hit.isCritical ? 1 : 0;
    scene_->field.words.placeBloodWordWithPos(wordPlace(target), hit.damage, hit.isDodged, critical,
                                              actionDefine->EX % 4);
    hasCrit_ = hasCrit_ || hit.isCritical;
    if (critical == 2) scene_->field.view.blinkScreen(hasCrit_ && !target.isBoss ? 10 : 0);
    if (!isPlayAttackedAni) return;
    target.model->wince(hurt, actionCardData && !actionDefine->bAssCard ? actionCardData->posIndex : 0);
    if (!target.isBoss) target.model->setZ(Layer::L_AttackedEffect);
}

// Nobody else will fall: what the actor has done can be called out, before the show is over.
bool zuAction::hasHitEverybody() const {
    // With a father or started children, more than this record decides who falls, so the answer is
    // no. Otherwise a negative lifeToCome means that damage is still to be dealt.
    if (father_ || !started_.empty()) return false;
    return std::ranges::none_of(scene_->field.everybody(), [this](const cardData* card) {
        return card->kind != cardData::Kind::clone && lifeToCome(*card) < 0;
    });
}

// The harder the gold dragon is hit, the more coins it loses.
void zuAction::dropCoins(Vec2 at, double damage) {
    // A row holds for damage below its bound and the first match wins, so the bounds must rise and
    // the damage stay under the last. 7'000 passes the 5'000 row and takes 2 to 3 coins, 3 to 4
    // with the one that drops in any case.
    struct Purse {
        double damage;
        int least, most, lowest;
    };
    constexpr Purse purses[] = {
        {5'000, 1, 2, -600}, {10'000, 2, 3, -600}, {50'000, 3, 4, -650}, {100'000, 5, 7, -700}, {1e18, 8, 9, -750}};
    const Purse& purse = *std::ranges::find_if(purses, [damage](const Purse& one) { return damage < one.damage; });
    const auto coin = [this, at](Vec2 away, double scale, double speed, double seconds) {
        play("", {.at = at + away, .scale = scale, .z = Layer::L_ActionEffect1, .speed = speed, .art = "ty_jb"});
        // later counts frames, so the seconds are divided by the length of one.
        later(seconds / _frameTimeDef, [] { playFightSound("coin"); });
    };
    const auto tenths = [](int low, int high) { return chance::between(low, high) / 10.0; };
    coin({double(chance::between(-200, 200)), double(chance::between(-200, 15))}, tenths(10, 19), 1.5, 0.02);
    for (int left = chance::between(purse.least, purse.most); left > 0; --left)
        coin({double(chance::between(-300, 300)), double(chance::between(purse.lowest, 30))}, tenths(8, 13),
             1 + tenths(2, 6), tenths(2, 7));
}

// Breaks apart in the way of the skill that struck it, also when the next action or the next wave has begun.
void zuAction::fall(const Ref<cardData>& card) {
    // Without a skill row the effect for property 1 is looked up. A null result shows nothing, but
    // the card is still checked after 4 frames.
    const CardDeadEffect* way = _cardDeadEffects(skillRes ? skillRes->SkillProp : 1);
    if (way && card->isDead && card->model->isVisible()) {
        const double scale = card->model->getAllScales();
        const Effect effect =
            play("", {.at = card->position(), .scale = scale, .z = Layer::L_AttackedEffect, .art = way->art});
        if (!card->isEnemy()) effect->setScale(Vec2{double(way->scaleX), double(way->scaleY)} * scale);
    }
    // Done whether or not an effect was shown; otherwise falls would stay set and the card could
    // not be scheduled to fall again.
    later(way ? way->holdFrames : 4, [card] {
        card->falls = false;
        card->checkDead();
    });
}

int zuAction::hitsOn(const cardData& target) const { return damageOf(target).Ti; }
// DBs runs parallel to targetCardData, so a card's place among the targets picks its entry. A
// place beyond the end of DBs gives a default Damage.
zuAction::Damage zuAction::damageOf(const cardData& target) const {
    const auto number = std::size_t(std::ranges::find(targetCardData, &target) - targetCardData.begin());
    return number < DBs.size() ? DBs[number] : Damage{};
}

// share splits a recorded damage over several blows: with Da 900, three calls with a third each
// take 300. The shares must add up to 1 for the whole damage to be dealt.
void zuAction::doDamage(cardData& target, double share, std::string_view hurt, bool showsDeath) {
    doDamageSeq({.target = &target, .damage = damageOf(target).Da * share}, hurt, showsDeath);
}
void zuAction::doDamageAll(std::string_view hurt) {
    for (cardData* card : targetCardData) doDamage(*card, 1, hurt);
}
void zuAction::doDamageAllSeq() {
    for (const Hit& hit : damageSeqS_) doDamageSeq(hit);
}

// Damage counts as positive, so a heal is a negative Da: -200 with a Ti of 3 gives 600 life.
void zuAction::doHealth(cardData& target) { doHealthWithNoBag(target, -damageOf(target).Da * damageOf(target).Ti); }
// Changes of 5 or less get no number. The sign is turned because the word takes losses as
// positive, as in showBlow.
void zuAction::doHealthWithNoBag(cardData& target, double life) {
    changeLife(target, life);
    if (std::abs(life) > 5) scene_->field.words.placeBloodWordWithPos(wordPlace(target), -life);
}

// Negative is damage still to deal, positive is life still to give. With 700 in the record, 900
// now and 100 already taken by a child, 700 - 100 - 900 leaves -300 for this action. Dead cards
// and places past the end of the list give 0; posIndex counts from 1.
double zuAction::lifeToCome(const cardData& card) const {
    const std::vector<std::int64_t>& life = lifeOf(card.camp);
    if (card.isDead || std::size_t(card.posIndex) > life.size()) return 0;
    std::int64_t beside = 0; // what follows from this action may have come already, and is in a record of its own
    for (const Ref<zuAction>& child : started_)
        if (const auto change = child->changes_.find(&card); change != child->changes_.end()) beside += change->second;
    return double(life[std::size_t(card.posIndex - 1)] + beside - card.currentHp);
}
// Brings the card to its recorded life at once. A loss passes without number, kill count or fall,
// unlike in damageCard.
void zuAction::updateHp(cardData& card, bool shows) {
    const double change = lifeToCome(card);
    if (shows && change > 0) scene_->field.words.placeBloodWordWithPos(wordPlace(card), -change);
    changeLife(card, change);
}
// Nothing happens at 0, because even an empty hit would use up hasHit_ and start the children.
void zuAction::damageCard(cardData& card) {
    const double change = lifeToCome(card);
    if (change != 0) doDamageSeq({.target = &card, .damage = -change});
}
// share is taken of what is still missing at each call: of 600, two calls with 0.5 give 300 and
// then 150. A last call with 1 gives the rest.
void zuAction::updateHpFAll(double share) {
    for (const Ref<cardData>& card : scene_->field.sideOf(actor().camp))
        if (card && lifeToCome(*card) > 1) doHealthWithNoBag(*card, lifeToCome(*card) * share);
}

// ---- buffs --------------------------------------------------------------------------------------------------------

void zuAction::addBuffer(cardData& card, bool keepsPose) {
    const auto& masks = card.isEnemy() ? actionDefine->EBufBits : actionDefine->FBufBits;
    if (card.isBoss || std::size_t(card.posIndex) > masks.size()) return;
    const unsigned place = 1u << (card.posIndex - 1);
    // resisting_ has a bit for each place on the targets' side, place 3 having the value 4.
    // Clearing it makes the word appear once; the mask is applied all the same.
    if (card.isEnemy() != actionDefine->bTarCardF && resisting_ & place) {
        resisting_ &= ~place;
        scene_->field.words.placeBufferWordWithPos(card.position(), EBufBit::immune, 0, Layer::L_Top3, skillRes);
    }
    card.addBufferWith(masks[std::size_t(card.posIndex - 1)], keepsPose, skillRes);
}
void zuAction::addBufferAll() {
    // Later calls do nothing. The two methods below neither read nor set this flag, so a call
    // after them goes over their cards again.
    if (std::exchange(bufHasBeenAdd, true)) return;
    for (const Camp camp : {friends, enemy}) addBufferWithCamp(camp);
}
void zuAction::addBufferAllToTarget() {
    for (cardData* card : targetCardData) addBuffer(*card);
}
void zuAction::addBufferWithCamp(Camp camp) {
    for (const Ref<cardData>& card : scene_->field.sideOf(camp))
        if (card) addBuffer(*card);
}

// ---- what outlasts the action -------------------------------------------------------------------------------------

double zuAction::bufferSteps() const { return skillRes ? std::floor(skillRes->BufferTime / msPerStep) : 0; }

// The aura hangs on the card's own node, at its origin, and so moves with the card.
void zuAction::addSpeBufToManaged(cardData& card, std::string_view suffix, double opacity, std::string_view art) {
    const Effect aura =
        play(suffix, {.at = Vec2{}, .scale = getSkillSrcScale(), .loops = true, .on = card.model.get(), .art = art});
    aura->setOpacity(0);
    aura->run(fadeTo(0.3, opacity));
    addSpeBufToManaged(aura, card);
}
// endStep counts on the clock of ExcTime: 40 with 6 buffer steps ends at 46. bufferSteps() is
// above 0 only with a skill row, so skillRes can be used unchecked. Without a lasting buff the
// effect fades after a moment.
void zuAction::addSpeBufToManaged(const Effect& effect, cardData& owner) {
    if (bufferSteps() > 0 && tb::Buffer.find(skillRes->Buff))
        return scene_->lasting.keep({.effects = {effect},
                                     .endStep = actionDefine->ExcTime + bufferSteps(),
                                     .owner = &owner,
                                     .buff = skillRes->Buff});
    waitAMoment();
    effect.fadeAway(0.6);
}
// False means that nothing was kept and the effects are still the caller's to end. They get no
// owner, so a newer one does not replace them.
bool zuAction::addBufEffectToEFM(const std::vector<Effect>& effects) const {
    if (bufferSteps() <= 0 || actionDefine->ExcTime <= 0) return false;
    scene_->lasting.keep({.effects = effects, .endStep = actionDefine->ExcTime + bufferSteps()});
    return true;
}
// Without an endStep, time does not end this effect; it goes when the actor loses lifeUp or falls.
// Until then changeLife makes it grow through lifeChanges.
void zuAction::addFeedBacSkill(const Effect& effect, double growth) {
    if (!actor().hasBuf(EBufBit::lifeUp)) {
        effect.fadeAway(0.5);
        return;
    }
    effect->setOpacity(200);
    scene_->lasting.keep({.effects = {effect}, .owner = &actor(), .bit = EBufBit::lifeUp, .growth = growth});
}
// The rounds run in a coroutine held by the kept entry, so the action may count as over while they
// go on. Ref(this) keeps it alive for them, and _skillMaxTimes bounds their number.
void zuAction::channel(std::function<void()> round) {
    if (!actor().hasBuf(EBufBit::channels)) return;
    scene_->lasting.keep({.owner = &actor(),
                          .bit = EBufBit::channels,
                          .loop = Coroutine::start([self = Ref(this), round = std::move(round)] {
                              self->isOver_ = true; // it no longer holds up the battle
                              self->guardShow([&] {
                                  for (int i = 0; i < _skillMaxTimes; ++i) round();
                              });
                          })});
}
