/*
 * Moves the picture of the battle: random jolts of the map or of the whole screen, and a glide of
 * this node towards a group of cards and back. The shakes are countdowns that go on only when
 * updateShake is called, while a glide is an action that runs by itself. They don't get in each
 * other's way, as a jolt places the map or the screen and a glide places this node.
 */
#include "battle/field/battleView.h"

#include "battle/cards/cardData.h"
#include "engine/base/random.h"
#include "engine/scene/Director.h"

using namespace FU;

battleView::battleView(Ref<battleMap> map) : map_(map), shakeCenter_(map->position()) {
    setAnchor({0, 0});
    setSize(director.visibleSize());
    add(map_);
}

// ---- shakes -------------------------------------------------------------------------------------------------------

Vec2 battleView::Shake::next(Vec2 center, double seconds) {
    left -= seconds;
    // The step that uses up the time gives back the centre itself, so a shake leaves no offset
    // behind.
    if (left <= 0) return center;
    const auto jolt = [this] { return double(chance::between(-int(level), int(level))); };
    return center + Vec2{jolt(), jolt()};
}

void battleView::quickShakeScene(double seconds, double level) { mapShake_ = {seconds, level}; }
void battleView::blinkScreen(int strength) {
    // A strength of 10 gives 0.1 + 10 / 50 = 0.3 seconds at a level from 17 to 20.
    quickShakeScene(0.1 + strength / 50.0, chance::between(strength + 7, strength + 10));
}
void battleView::shakeScreen(double seconds, double level) { screenShake_ = {seconds, level}; }

void battleView::stopShake() {
    if (mapShake_.left > 0) map_->setPosition(shakeCenter_);
    mapShake_ = {};
}

void battleView::updateShake(double seconds) {
    if (mapShake_.left > 0) map_->setPosition(mapShake_.next(shakeCenter_, seconds));
    if (Node* screen = parent() ? parent()->parent() : nullptr; screen && screenShake_.left > 0)
        screen->setPosition(screenShake_.next({}, seconds));
}

// ---- the last blow ------------------------------------------------------------------------------------------------

void battleView::move(double seconds, Vec2 way, double depth) {
    if (move_) stop(*move_);
    move_ = progress(seconds, [this, from = position(), fromDepth = this->depth(), way, depth](double share) {
        setPosition(from + (way - from) * share);
        setDepth(fromDepth + (depth - fromDepth) * share);
    });
    run(move_);
}

void battleView::moveScreenForASTK(const std::vector<cardData*>& targets, double center, std::string_view special) {
    if (targets.empty()) return;
    std::vector<int> positions;
    Vec2 aim;
    for (const cardData* card : targets) {
        positions.push_back(card->posIndex);
        // The shares add up to the middle of the group: x at 100 and 300 gives 50 + 150 = 200.
        aim = aim + card->position() * (1.0 / double(targets.size()));
    }
    const AstkMove row = _astkMoveOffset(positions, special);
    const Vec2 point = aim + Vec2{row.x, targets.front()->isEnemy() ? -row.y : row.y};
    move(row.depth / 1600, Vec2{Director::designWidth / 2, center} - point, row.depth);
}

void battleView::resetScreen() {
    if (move_ || depth() > 0) move(depth() / 1700, {}, 0);
}
