#include "screens/guide/detours.h"

#include "model/draws.h"
#include "model/growth.h"
#include "model/inventory.h"

#include <algorithm>

using namespace gameUtil;

namespace {

struct Detour {
    int step;
    CharId draw; // what the step has to be paid for; none: the growth of the workshop's pupil
    int otherwise;
};
constexpr Detour detours[] = {
    // A hero is drawn, then one grows in the workshop.
    {10603, commonDraw, 10607},
    {10604, commonDraw, 10606},
    {10608, {}, 10614},
    {10611, {}, 10613},
    {10609, {}, 10613},
    {10610, {}, 10613},
    {10612, {}, 10613},
    // The draws of the three nations.
    {60101, "RK06"_id, 60103},
    {60102, "RK06"_id, 60103},
    {70101, "RK12"_id, 70103},
    {70102, "RK12"_id, 70103},
    {80101, "RK13"_id, 80103},
    {80102, "RK13"_id, 80103},
};

bool canDraw(CharId pool) { return drawIsFree(pool) || player().m_uiMoney >= drawPrice(pool); }

bool pupilCanGrow() {
    return std::ranges::any_of(getCardSlot("W126"_id), [](int slot) {
        return isCanEvolveUp(slot) && player().m_uiGold >= getUpgradeGold(slot, evolveCard(slot));
    });
}

} // namespace

int detourFrom(int step) {
    const auto detour = std::ranges::find(detours, step, &Detour::step);
    if (detour == std::end(detours)) return 0;
    return (detour->draw ? canDraw(detour->draw) : pupilCanGrow()) ? 0 : detour->otherwise;
}
