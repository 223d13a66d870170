/*
 * Settles how a wave ends before it is fought. fateOf() weighs the powers of both sides into a
 * loss, which decides victory, stars and the number of falls; leave() then spreads the remaining
 * life over the winners. All chance comes from the seed and the wave, so the same terms give the
 * same fate.
 */
#include "server/fight/Fate.h"

#include <algorithm>

namespace {

// Some fall, the others keep their part of what is left.
std::array<double, 5> leave(const Troop& troop, double loss, int falls, Dice& dice) {
    std::vector<std::pair<double, std::size_t>> byLot;
    double life = 0;
    for (std::size_t i = 0; i < 5; ++i) {
        const Fighter& fighter = troop.fighters.at(std::size_t(troop.order.at(i) - 1));
        constexpr std::size_t leader = 4; // stands longest
        // Fractions stay below 1, so a lot of 2 sorts the leader last.
        if (fighter.life > 0) byLot.emplace_back(i == leader ? 2 : dice.fraction(), i);
        life += fighter.life;
    }
    std::ranges::sort(byLot);
    std::array<double, 5> left{};
    double lost = 0;
    for (std::size_t n = 0; n < byLot.size(); ++n) {
        const double own = troop.fighters[std::size_t(troop.order[byLot[n].second] - 1)].life;
        // A negative number of falls comes only with nobody alive, and then this loop doesn't run.
        if (n < std::size_t(falls))
            lost += own;
        else if (life > lost)
            left[byLot[n].second] = std::clamp((1 - loss) * life / (life - lost) * dice.between(0.8, 1.2), 0.06, 0.92);
    }
    return left;
}

int count(const Troop& troop) {
    return int(std::ranges::count_if(troop.fighters, [](const Fighter& fighter) { return fighter.life > 0; }));
}

} // namespace

Fate fateOf(const Troop& friends, const Troop& enemies, const Terms& terms) {
    constexpr double unharmed = 0.8, oneFallen = 0.91;
    // Drawn from the seed alone, so luck is the same in each wave.
    const double luck = Dice(terms.seed).between(0.92, 1.08);
    Dice dice(terms.seed * 31 + std::uint64_t(terms.wave));

    double life = 0, left = 0; // of the enemies
    for (std::size_t i = 0; i < 5; ++i) {
        const double whole = enemies.fighters.at(std::size_t(enemies.order.at(i) - 1)).life;
        life += whole;
        left += whole * terms.enemiesLeft[i];
    }
    // With 900 against 1000, even luck and unhurt enemies, the loss is 0.9: two stars and one
    // fallen.
    Fate fate{.loss = enemies.power * left / std::max(life * friends.power * luck, 1.0)};
    const bool isForDamage = terms.kind == EStageType::StagePigs || terms.kind == EStageType::StageGold;
    if (terms.isSure || isForDamage) fate.loss = std::min(fate.loss, 0.6);
    if (terms.bossLife) return {.loss = 1, .isWon = false}; // the friends fall, and take of it what they can
    fate.isWon = fate.loss < 1;
    if (!fate.isWon) { // the enemies keep what the friends couldn't take
        fate.stars = 0;
        const double taken = 1 / fate.loss;
        // A loss of 2 means half was taken: of five enemies two fall. One is always spared, since
        // the winners must keep somebody.
        fate.left[0] = leave(enemies, taken, std::min(int(taken * count(enemies)), count(enemies) - 1), dice);
        return fate;
    }
    fate.stars = fate.loss <= unharmed ? 3 : fate.loss <= oneFallen ? 2 : 1;
    const int falls = fate.stars == 3 ? 0 : fate.stars == 2 ? 1 : fate.loss < 0.96 ? 2 : 3;
    fate.left[1] = leave(friends, fate.loss, std::min(falls, count(friends) - 1), dice);
    return fate;
}
