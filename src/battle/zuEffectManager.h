#pragma once

#include "battle/Effect.h"
#include "battle/cards/cardData.h"

#include <limits>
#include <optional>

// Effects that outlast their action: auras on cards, fields, channelled spells. Each action's clean-up says what time
// it is on the server's clock and so ends those whose time has come.
class zuEffectManager {
public:
    struct Kept {
        std::vector<Effect> effects{};
        double endStep = std::numeric_limits<double>::infinity();
        Weak<cardData> owner{};
        CharId buff{};                // a new one of the same on the same card takes the place of the old
        std::optional<EBufBit> bit{}; // ends when the owner loses it or falls
        double growth = 0;            // each time the owner's life changes
        Ref<Coroutine> loop{};        // that makes its effects
    };
    void keep(Kept kept);
    void update(double step);
    void lifeChanges(const cardData& owner);
    bool holds(const Effect& effect) const;
    void leaveBehind(const Node& ground); // what lies there, and on no card: the battle goes on elsewhere
    void clear();

private:
    template <class Which> void end(Which which);
    std::vector<Kept> all_;
};
