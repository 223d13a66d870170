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
    std::optional<std::int64_t> stamina; // when it was last looked at, on the wall's clock
} ticking;

// The last of each that has come to the player.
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

void begin(std::int64_t day) {
    const std::int64_t before = std::exchange(seen.day, day).value_or(day);
    forgetDay();
    if (weekOf(day) > weekOf(before)) forgetWeek();
    game.dispatch(NewDay{});
    game.dispatch(PlayerChanged{});
}

void lookAtTheClock(int passed) {
    constexpr int aFewSeconds = 10;
    if (!AccountLoginData || !hasPlayer()) return;
    ServerTime& now = AccountLoginData->serverTime;
    if (now < passed && passed <= aFewSeconds) now = 0; // each day is seen from its first second
    noteLogin();
    const std::int64_t day = now.day(), meal = mealOf(day, now);
    if (day > *seen.day) begin(day);
    if (meal > std::exchange(seen.meal, meal).value_or(meal)) {
        serveBanquet();
        game.dispatch(PlayerChanged{});
    }
}

void regainStamina() {
    const std::int64_t now = wallTime::seconds();
    if (!ticking.stamina || *ticking.stamina > now) ticking.stamina = now;
    const std::int64_t passed = now - *ticking.stamina;
    if (passed < staminaSeconds) return;
    ticking.stamina = now;
    if (!hasPlayer() || player().m_uiStamina >= DF::STAMINA_REGAINED) return;
    player().m_uiStamina =
        int(std::min<std::int64_t>(player().m_uiStamina + passed / staminaSeconds, DF::STAMINA_REGAINED));
    game.dispatch(UiTiliMsg{});
}

void tick(int passed) {
    beat(passed);
    lookAtTheClock(passed);
    regainStamina();
}

} // namespace

void noteLogin() {
    if (!AccountLoginData || seen.day) return;
    const ServerTime& now = AccountLoginData->serverTime;
    seen.day = now.day();
    seen.meal = mealOf(now.day(), now);
}

void beginDay() {
    constexpr int slowness = 600; // of the client's clock: it may still show the evening before
    if (!AccountLoginData) return begin(0);
    const ServerTime& now = AccountLoginData->serverTime;
    begin(now.day() + (now + slowness >= 86400));
}

AT_STARTUP(gameTick) {
    ticking = {};
    game.timer.forever(tick);
}
