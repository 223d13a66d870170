/*
 * Keeps effects past the end of their action and fades them when their step has come, their buff
 * bit is lost, a newer one replaces them or the battle moves on. All removal goes through end,
 * which takes the condition.
 */
#include "battle/zuEffectManager.h"

#include <algorithm>

template <class Which> void zuEffectManager::end(Which which) {
    std::erase_if(all_, [&](const Kept& kept) {
        if (!which(kept)) return false;
        for (const Effect& effect : kept.effects) effect.fadeAway(0.2);
        return true;
    });
}

// The old entry is ended before the new one is added, or the new one would match itself. Entries
// without an owner are never replaced.
void zuEffectManager::keep(Kept kept) {
    if (kept.owner)
        end([&](const Kept& old) {
            return old.owner == kept.owner.get() && old.buff == kept.buff && old.bit == kept.bit;
        });
    all_.push_back(std::move(kept));
}

// A step of 0 or less ends nothing by time, but lost bits and fallen owners still count.
void zuEffectManager::update(double step) {
    end([step](const Kept& kept) {
        const bool isLost = kept.bit && (!kept.owner || kept.owner->isDead || !kept.owner->hasBuf(*kept.bit));
        return isLost || (step > 0 && kept.endStep <= step);
    });
}

// Growth stops at 1.4: from 1.3 with a growth of 0.2 it reaches 1.4, not 1.5.
void zuEffectManager::lifeChanges(const cardData& owner) {
    constexpr double most = 1.4;
    for (const Kept& kept : all_)
        if (kept.growth > 0 && kept.owner == &owner)
            for (const Effect& effect : kept.effects)
                if (effect) effect->setScale(std::min(effect->scale().y + kept.growth, most));
}

bool zuEffectManager::holds(const Effect& effect) const {
    return std::ranges::any_of(all_, [&](const Kept& kept) {
        return std::ranges::any_of(kept.effects,
                                   [&](const Effect& one) { return one && one.operator->() == effect.operator->(); });
    });
}

void zuEffectManager::leaveBehind(const Node& ground) {
    end([&](const Kept& kept) {
        return std::ranges::any_of(kept.effects, [&](const Effect& one) { return one && one->parent() == &ground; });
    });
}

void zuEffectManager::clear() {
    end([](const Kept&) { return true; });
}
