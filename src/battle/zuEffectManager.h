#pragma once

#include "battle/zuAction.h"

// Effects that outlive their action: auras on cards, fields, marks. The server's clock ends them.
class zuEffectManager {
public:
    struct Owner { // a new one of the same buff on the same card takes the place of the old
        const cardData* card = nullptr;
        CharId buff{};
        friend bool operator==(const Owner&, const Owner&) = default;
    };
    void keep(const Effect& effect, double endStep) { all_.push_back({effect, endStep, {}}); }
    void keep(const Effect& effect, double endStep, Owner owner) {
        end([&](const Kept& kept) { return kept.owner == owner; });
        all_.push_back({effect, endStep, owner});
    }
    void update(double step) {
        end([step](const Kept& kept) { return kept.endStep <= step; });
    }
    void clear() {
        end([](const Kept&) { return true; });
    }

private:
    struct Kept {
        Effect effect;
        double endStep;
        Owner owner;
    };
    template <class Which> void end(Which which) {
        std::erase_if(all_, [&](const Kept& kept) { return which(kept) && (kept.effect.fadeAway(0.2), true); });
    }
    std::vector<Kept> all_;
};
