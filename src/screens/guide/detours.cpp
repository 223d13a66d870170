/*
 * Tells which tutorial step replaces one that the player can't carry out now. Each entry of the
 * table pairs a step with a condition, asked afresh at every call, and with the step to take if it
 * fails. The conditions read player(), so there must be one; Guild checks this before it asks.
 */
#include "screens/guide/detours.h"

#include "model/draws.h"
#include "model/formations.h"
#include "model/growth.h"
#include "model/inventory.h"

#include <algorithm>

namespace {

bool canDraw(CharId pool) { return drawIsFree(pool) || player().m_uiMoney >= drawPrice(pool); }
bool drawsCommon() { return canDraw(commonDraw); }
bool drawsShu() { return canDraw("RK06"_id); }
bool drawsWu() { return canDraw("RK12"_id); }
bool drawsWei() { return canDraw("RK13"_id); }

bool pupilCanGrow() {
    // One slot must meet both conditions; without any such card the answer is no.
    return std::ranges::any_of(getCardSlot("W126"_id), [](int slot) {
        return isCanEvolveUp(slot) && player().m_uiGold >= getUpgradeGold(slot, evolveCard(slot));
    });
}

bool someHeroIsFree() {
    return std::ranges::any_of(
        player().m_kCards, [](const CardInfo& card) { return card.m_iSlotId != 0 && !isCardBattle(card.m_iSlotId); });
}

struct Detour {
    int step;
    bool (*isPossible)();
    int otherwise;
};
// No substitute is itself a listed step, so Guild's loop ends after one detour. Entries that led
// back to each other would keep it running for as long as their conditions fail.
constexpr Detour detours[] = {
    // The fourth and the fifth camp.
    {10107, someHeroIsFree, 10109},
    {10108, someHeroIsFree, 10109},
    {90300, someHeroIsFree, 90302},
    {90301, someHeroIsFree, 90302},
    // A hero is drawn, then one grows in the workshop.
    {10603, drawsCommon, 10607},
    {10604, drawsCommon, 10606},
    {10608, pupilCanGrow, 10614},
    {10611, pupilCanGrow, 10613},
    {10609, pupilCanGrow, 10613},
    {10610, pupilCanGrow, 10613},
    {10612, pupilCanGrow, 10613},
    // The draws of the three nations.
    {60101, drawsShu, 60103},
    {60102, drawsShu, 60103},
    {70101, drawsWu, 70103},
    {70102, drawsWu, 70103},
    {80101, drawsWei, 80103},
    {80102, drawsWei, 80103},
};

} // namespace

int detourFrom(int step) {
    const auto detour = std::ranges::find(detours, step, &Detour::step);
    return detour == std::end(detours) || detour->isPossible() ? 0 : detour->otherwise;
}
