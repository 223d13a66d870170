/*
 * Draws life as a stack of strips and measures it in layers. The subclasses turn a share of life
 * into such a fill and hand it to moveTo, which slides the drawn fill there frame by frame through
 * showFill and calls arrived at the goal.
 */
#include "battle/cards/bossHpBar.h"

#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>

bossHpBar::bossHpBar(int layers) : fill_(layers) {
    Sprite& back = add(make<Sprite>("bossbloodback.png"));
    back.setAnchor({0, 0.5});
    for (int i = 1; i <= layers; ++i) {
        layers_.push_back(make<Sprite>("x_" + std::to_string(i) + ".png"));
        add(layers_.back(), i).setAnchor({0, 0.5});
        layers_.back()->setPosition({20, -5});
    }
    count_ = make<Label>("", TextStyle{.font = "res/fonts/heiti.ttf", .size = 28, .outline = 2});
    add(count_, 100).setAnchor({1, 0.5});
    count_->setPosition({back.size().width * 0.93, -4});
    setCount(layers);
    const Size screen = director.visibleSize();
    setPosition({(screen.width - back.size().width) / 2, screen.height * 0.95});
}

void bossHpBar::setCount(int layers) { count_->setText(layers > 0 ? "X" + std::to_string(layers) : ""); }

void bossHpBar::showFill(double fill) {
    fill_ = fill;
    for (int i = 0; i < layers(); ++i) {
        Sprite& layer = *layers_[std::size_t(i)];
        const Size whole = layer.frame().size();
        // A fill of 2.4 leaves the first two strips whole, cuts the third to 40% of its width and
        // the rest to nothing.
        layer.setSource({0, 0, whole.width * std::clamp(fill - i, 0.0, 1.0), whole.height});
    }
}

// Ever faster, so that a heavy blow is seen as one and yet soon over.
void bossHpBar::moveTo(double goal) {
    // The starting speed would cover the way in half a second. It grows by a fifth per frame's
    // length of time, so a slow frame counts for several.
    onUpdate([this, goal, speed = std::abs(goal - fill_) / 0.5](double seconds) mutable {
        speed *= std::pow(1.2, seconds / Director::frameSeconds);
        const double step = speed * seconds, way = goal - fill_;
        // The last step takes the goal itself, so that the exact comparison below holds.
        showFill(std::abs(way) <= step ? goal : fill_ + std::copysign(step, way));
        if (fill_ != goal) return;
        arrived();
        onUpdate({});
    });
}

int layeredHpBar::layersFor(std::int64_t totalHP) {
    const double life = double(std::max<std::int64_t>(totalHP, 1));
    // A life of 300000 gives about 3.1 + 5, so 9 layers.
    return std::clamp(int(std::ceil(std::pow(life, 0.09) + life / 60000)), 5, 10);
}
layeredHpBar::layeredHpBar(std::int64_t totalHP) : bossHpBar(layersFor(totalHP)) {}

void layeredHpBar::updateHp(double share) {
    const double goal = std::clamp(share, 0.0, 1.0) * layers();
    // The number changes at once, ahead of the strips, and stays at 1 even when no life is left.
    setCount(std::clamp(int(std::ceil(goal)), 1, layers()));
    moveTo(goal);
}

// A form that there isn't counts as the first.
saberHpBar::saberHpBar(int form)
    : bossHpBar(form >= 1 && form <= _saberMaxLevel ? _saberMaxLevel + 1 - form : _saberMaxLevel) {}

// The first form has three layers: at half its life the goal is 2.5, at none 2. The number follows
// on arrival, when 2.5 still counts as 3.
void saberHpBar::updateHp(double share) { moveTo(layers() - 1 + std::clamp(share, 0.0, 1.0)); }
void saberHpBar::arrived() { setCount(int(std::ceil(fill()))); }
