/*
 * Gives the shows of actions their building blocks: points on the field, angles and scales, moving
 * nodes, armature effects, poses and sounds. Most effects go through play, which fills in from the
 * actor and the action's own art whatever a Stand leaves open. Some methods wait for what they
 * start, such as playActionAndWait; others only schedule it and return, such as playActionLater.
 * Places are worked out from the cards and the field at the time of the call, so a point does not
 * follow a card that moves later.
 */
#include "battle/fightMainScene.h"
#include "battle/zuAction.h"
#include "core/gameAudio.h"
#include "engine/base/missing.h"
#include "engine/base/random.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "model/messages/GroupRecord.h"
#include "tables/Skill.h"

#include <algorithm>
#include <cmath>

using namespace FU;

// What shows are made with: places, pictures, poses and sounds.

namespace {

// The last three characters are replaced, so the table must name files with a three-letter ending:
// hit.wav becomes hit.mp3. Names of three characters or fewer give an empty string, which
// playEffect skips.
std::string soundOf(const SkillRow& skill, char kind) {
    const std::string& file = kind == 'P'   ? skill.SelfSoundEffect
                              : kind == 'S' ? skill.ProSoundEffect
                                            : skill.PostSoundEffect;
    return file.size() > 3 ? file.substr(0, file.size() - 3) + "mp3" : "";
}
// A way of no length would divide by zero, so it counts as pointing along y. towards() thus still
// returns a point at the wanted distance when the goal is the actor's own place.
Vec2 unit(Vec2 way) { return way.length() > 0 ? way * (1 / way.length()) : Vec2{0, 1}; }

} // namespace

// ---- where --------------------------------------------------------------------------------------------------------

Vec2 zuAction::getMidPosWithCardData() const { return getMidPosWithCardData(targetCardData); }
// The average of the positions: cards at x 100 and 300 give 200. Without cards it is the middle of
// the field, which also avoids dividing by zero.
Vec2 zuAction::getMidPosWithCardData(const std::vector<cardData*>& cards) const {
    if (cards.empty()) return findMinPos();
    Vec2 sum;
    for (const cardData* card : cards) sum = sum + card->position();
    return sum * (1.0 / double(cards.size()));
}
Vec2 zuAction::findMinPos() const { return {Director::designWidth / 2, scene_->field.getCenterPosY()}; }
// The height is the average of a whole row, places 1 and 2 in front or 3 to 5 behind. A clone
// counts as front whatever its place, unless byPlace is set.
Vec2 zuAction::findRollPos(const cardData& card, bool byPlace) const {
    const bool isFront = card.posIndex <= 2 || (!byPlace && card.kind == cardData::Kind::clone);
    const auto y = [&card](int position) { return offsetOf(card.camp, position).y; };
    return findStrokePos(card.camp) + Vec2{0, isFront ? (y(1) + y(2)) / 2 : (y(3) + y(4) + y(5)) / 3};
}
Vec2 zuAction::findStrokePos(Camp camp) const {
    return {Director::designWidth / 2, scene_->field.getCenterPosWithCamp(camp)};
}
// Half the visible height from the middle of the field, added for the enemy and subtracted for
// friends.
Vec2 zuAction::findEdgePos(Camp camp) const {
    return findMinPos() + Vec2{0, director.visibleSize().height / (camp == enemy ? 2 : -2)};
}
// Each offset is 10 to 40 to either side, so x ends up 10 to 90 short of the design width and y
// close to the middle.
Vec2 zuAction::findStickPos() const {
    const auto apart = [] { return chance::between(10, 40) * (chance::between(0, 1) ? 1.0 : -1.0); };
    return findMinPos() + Vec2{Director::designWidth / 2 - 50 + apart(), apart()};
}
// In front means towards the other camp, so the sign depends on the side. A negative distance
// gives a point behind the card, as facingFromBehind uses it.
Vec2 zuAction::inFront(const cardData& card, double distance) const {
    return card.position() + Vec2{0, card.isEnemy() ? -distance : distance};
}
Vec2 zuAction::towards(Vec2 point, double distance) const {
    return actor().position() + unit(point - actor().position()) * distance;
}
// Splits the way into count equal parts and takes the same spot in each. From 0 to 100 with count
// 4, where 0.5 gives 12.5, 37.5, 62.5 and 87.5; where 0 begins at from, and where 1 ends at to.
std::vector<Vec2> zuAction::along(Vec2 from, Vec2 to, int count, double where) {
    std::vector<Vec2> points;
    for (int i = 0; i < count; ++i) points.push_back(from + (to - from) * ((i + where) / count));
    return points;
}
// Rounded up so that the pieces cover the whole way: 250 with pieces of 100 needs 3. A short way
// still gets least.
int zuAction::pieces(Vec2 from, Vec2 to, double length, int least) {
    return std::max(int(std::ceil((to - from).length() / length)), least);
}

double zuAction::turnTo(Vec2 point) const { return rotationOf(point - actor().position()); }
// isFlip() is used as a factor on the way before the angle is taken, as mirrored() uses it on the
// scale. turnTo leaves it out and gives the plain angle.
double zuAction::facing(Vec2 point) const { return rotationOf((point - actor().position()) * actor().model->isFlip()); }
double zuAction::facingFromBehind(Vec2 point) const {
    return rotationOf((point - inFront(actor(), -100)) * actor().model->isFlip());
}
void zuAction::face(Vec2 point) const { actor().model->setRotation(facing(point)); }
void zuAction::faceFront() const { actor().model->setRotation(0); }
void zuAction::standAt(Vec2 point) const { actor().model->setPosition(point); }

double zuAction::artScale() const { return actor().model->getAllScales() * ResScale; }
double zuAction::artScale(const cardData& card) const { return card.model->getAllScales() * ResScale; }
double zuAction::mirrored() const { return artScale() * actor().model->isFlip(); }

// An unknown skill counts as 1, so callers can multiply by it unchecked.
double zuAction::scaleOf(CharId skill) {
    const SkillRow* row = tb::Skill.find(skill);
    return row ? row->ResScale : 1;
}

// ---- what the player sees and hears -------------------------------------------------------------------------------

Moment zuAction::move(Node& node, Vec2 point, double frames, double spin) const {
    // The spin runs beside the move for the same time. The returned Moment is that of the move
    // alone.
    if (spin != 0) node.run(rotateBy(frames * _frameTimeDef, spin));
    return runOn(&node, {moveTo(frames * _frameTimeDef, point)});
}
// The time follows from the distance: 300 units at speed 600 take half a second. speed must not be
// 0.
Moment zuAction::moveAt(Node& node, Vec2 point, double speed) const {
    return runOn(&node, {moveTo((point - node.position()).length() / speed, point)});
}
void zuAction::CreateMbEffectOnCard(const cardData& card, std::string_view art, double factor) {
    play("mb", {.at = card.position(), .scale = card.model->getAllScales() * factor, .art = art});
}

void zuAction::setAttackedWoundEffect(const cardData& card, double turn) {
    play("", {.at = card.position(), .turn = turn, .scale = 1.5 * card.model->getAllScales(), .art = "ty032"});
}
void zuAction::CreateSheepBoom(Vec2 at, double factor) {
    play("zs", {.at = at, .scale = factor * scaleOf("S238"_id), .z = Layer::L_ActionEffect + 1, .art = "s238"});
}

void zuAction::flashOn(const cardData& card) {
    if (!card.isBoss) CreateMbEffectOnCard(card, "ty002", scaleOf("AT02"_id));
}
void zuAction::raiseTargets() const {
    for (const cardData* card : targetCardData) card->model->setZ(Layer::L_ActionUnit);
}

// Returns at once; back2 is scheduled for the frame in which shoot2 ends.
void zuAction::shootAndStepBack() const {
    playAction("shoot2");
    playActionLater("back2", getCardActionEndFrame("shoot2"));
}

// Two fainter copies of the card follow the same way, starting first and second frames late. Each
// removes itself at the end, so the caller has nothing to clean up.
void zuAction::leaveAfterimages(Vec2 end, double first, double second, double frames, double spin) const {
    const cardModel& card = *actor().model;
    for (const auto& [opacity, late] : {std::pair{170, first}, {90, second}}) {
        cardModel& image = card.copyCardModel();
        image.setRotation(card.rotation());
        image.setOpacityToArm(opacity);
        image.run(sequence({delay(late * _frameTimeDef),
                            spawn({moveTo(frames * _frameTimeDef, end), rotateBy(frames * _frameTimeDef, spin)}),
                            removeSelf()}));
    }
}

// An empty art means the action's own file and stem. Without a position the effect stands at the
// origin of the node it hangs on, or else where the actor is.
Effect zuAction::play(std::string_view suffix, const Stand& stand) {
    const std::string stem = stand.art.empty() ? stem_ : std::string(stand.art);
    const std::string file = stand.art.empty() ? file_ : skillFile(stand.art);
    Ref<Armature> effect = makeArmature(file);
    // On a node, only ResScale is used, since a child is scaled along with its parent. On the
    // field, the actor's own scale has to be multiplied in.
    const double scale = stand.scale ? *stand.scale : stand.on ? ResScale : artScale();
    effect->setScale(Vec2{stand.flips ? -scale : scale, scale});
    effect->setRotation(stand.turn);
    for (const char* bone : {"word", "sign"}) effect->bone(bone).keepUpright();
    effect->bone("word").setVisible(stem == stem_); // borrowed art has another skill's name on it
    effect->setSpeed(stand.speed);
    effect->setPosition(stand.at ? *stand.at : stand.on ? Vec2{} : actor().position());
    (stand.on ? *stand.on : scene_->field.uiLayoutMap()).add(effect, stand.z);
    // Movements are looked up with the stem first: s238 with zs tries s238zs, and plain zs if the
    // armature lacks it.
    const std::string movement = stem + std::string(suffix);
    effect->play(effect->has(movement) ? movement : std::string(suffix),
                 stand.loops ? Armature::Loop::forever : Armature::Loop::once);
    const Effect made(effect, stand.stays);
    // Looping and staying effects do not go away by themselves, so they are noted here for the
    // action to find again.
    if (stand.loops || stand.stays) endless_.push_back(made);
    return made;
}

// Holds up the show until the effect has ended; an assisting card skips both.
void zuAction::setProSpellEffect() {
    if (actionDefine->bAssCard) return;
    wait(play("", {.scale = actor().model->getAllScales(), .speed = 1.2, .art = "ty010"}).ended());
}

// more is in frames, counted from the end of the pose.
void zuAction::playActionAndWait(std::string_view pose, double more) {
    playAction(pose);
    waitAMoment(getCardActionEndFrame(pose) + more);
}
// The card may be gone when the time comes, so it is held weakly. The pose is copied because a
// string_view might no longer point to anything by then.
void zuAction::playActionLater(std::string_view pose, double frames) const {
    later(frames, [card = Weak<cardModel>(actor().model), pose = std::string(pose)] {
        if (card) card->playAction(pose);
    });
}

// The sound of skillRes comes first, but only if its file exists, unless both rows are the same.
// The action's own row is the last resort and is played without that check. The first match ends
// the search.
void zuAction::playEffect(char kind) const {
    for (const SkillRow* skill : {skillRes, ownRow_})
        if (const std::string file = skill ? soundOf(*skill, kind) : "";
            !file.empty() && (skill == ownRow_ || resourceExists(file)))
            return void(gameAudio.playSound(file));
}
void zuAction::playEffectS(CharId skill, char kind) {
    if (const SkillRow* row = tb::Skill.find(skill)) gameAudio.playSound(soundOf(*row, kind));
}
void zuAction::simplePlayEffectWith(std::string_view name) {
    gameAudio.playSound("res/sound/skill/" + std::string(name) + ".mp3");
}

// Returns at once. The banner swells for 0.4 seconds, fades for 0.9 while growing a little more,
// and then removes itself.
void zuAction::playBigWord(const std::string& text) const {
    const Size screen = director.visibleSize();
    Node& banner = scene_->field.base7().add(make<Node>());
    banner.setPosition({screen.width / 2, screen.height / 2});
    banner.add(make<Sprite>("res/fight/ui/pc_jinengdi.png")).setScale(Vec2{1, 1.1});
    banner.add(make<Label>(text, 40, Color{254, 254, 218}), 1);
    banner.setScale(0.8);
    banner.run(sequence({easeExpoOut(scaleTo(0.4, 1.6)), spawn({fadeOut(0.9), scaleTo(0.9, 1.65)}), removeSelf()}));
}

void zuAction::shake(double seconds, double level) const { scene_->field.view.quickShakeScene(seconds, level); }
