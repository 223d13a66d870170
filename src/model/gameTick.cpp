#include "core/DF/limits.h"
#include "core/events/player.h"
#include "core/game.h"
#include "core/lr.h"
#include "core/perLogin.h"
#include "core/session.h"
#include "engine/base/clock.h"
#include "model/PlayerRecord.h"
#include "model/newDay.h"

#include <algorithm>

// What comes with time: the heartbeat, stamina, banquets and a new day. All of it goes by moments, so a device that has
// slept finds everything as if it had been awake.

namespace {

constexpr int beatInterval = 60;
constexpr int staminaSeconds = 300;

struct Ticking {
    int toBeat = beatInterval;
    std::optional<std::int64_t> ServerTime; // of the last look at the stamina, on the wall's clock
} ticking;

// The last of each that has come to the player. The record of the login holds what came before.
struct Seen {
    std::optional<std::int64_t> day, meal;
};
PerLogin<Seen> seen;

void beat(int passed) {
    ticking.toBeat -= passed;
    if (ticking.toBeat > 0) return;
    while (ticking.toBeat <= 0) ticking.toBeat += beatInterval;
    if (game.isBeat) lr.req(Beat{});
}

void lookAtTheClock() {
    if (!AccountLoginData || !hasPlayer()) return;
    const ServerTime now = AccountLoginData->serverTime;
    const std::int64_t day = now.day(), meal = mealOf(day, now);
    const bool isNewDay = day > seen.day.value_or(day), isServed = meal > seen.meal.value_or(meal);
    if (isNewDay) beginDay();
    if (isServed) serveBanquet();
    seen = Seen{day, meal};
    if (isNewDay || isServed) game.dispatch(PlayerChanged{});
}

void regainStamina() {
    const std::int64_t now = wallTime::seconds();
    if (!ticking.ServerTime || *ticking.ServerTime > now) ticking.ServerTime = now;
    const std::int64_t passed = now - *ticking.ServerTime;
    if (passed < staminaSeconds) return;
    ticking.ServerTime = now;
    if (!hasPlayer() || player().m_uiStamina >= DF::STAMINA_REGAINED) return;
    player().m_uiStamina =
        int(std::min<std::int64_t>(player().m_uiStamina + passed / staminaSeconds, DF::STAMINA_REGAINED));
    game.dispatch(UiTiliMsg{});
}

void tick(int passed) {
    beat(passed);
    lookAtTheClock();
    regainStamina();
}

} // namespace

// The server tells of a new day too, before its first answer: what is forgotten twice was empty.
void beginDay() {
    const std::int64_t today = AccountLoginData ? AccountLoginData->serverTime.day() : 0;
    const std::int64_t before = std::exchange(seen.day, today).value_or(today);
    forgetDay();
    if (weekOf(today) > weekOf(before)) forgetWeek();
    game.dispatch(NewDay{});
}

AT_STARTUP(gameTick) {
    ticking = {};
    game.timer.forever(tick);
}
