#include "core/DF/limits.h"
#include "core/events/player.h"
#include "core/game.h"
#include "core/lr.h"
#include "core/session.h"
#include "engine/base/clock.h"
#include "model/PlayerRecord.h"
#include "model/countdowns.h"

#include <algorithm>

// What passes with time: the heartbeat, the server's clock, countdowns and stamina.

namespace {

constexpr int beatInterval = 60;
constexpr int secondsOfDay = 86400;
constexpr int staminaSeconds = 300;

struct Ticking {
    int toBeat = beatInterval;
    std::optional<std::int64_t> ServerTime; // of the last look at the stamina, on the wall's clock
} ticking;

void countDown(int& seconds, int passed) { seconds = seconds > 0 ? std::max(seconds - passed, 0) : seconds; }
void countDown(std::optional<int>& seconds, int passed) {
    if (seconds) countDown(*seconds, passed);
}

void beat(int passed) {
    ticking.toBeat -= passed;
    if (ticking.toBeat > 0) return;
    while (ticking.toBeat <= 0) ticking.toBeat += beatInterval;
    if (game.isBeat) lr.req(Beat{});
}

void passServerTime(int passed) {
    if (!AccountLoginDate) return;
    int& now = AccountLoginDate->serverTime;
    now += passed;
    if (now >= secondsOfDay) now = 0;
    if (now == 0 && roleDate) roleDate->uiFriendPointDailyValue = 0;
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
    passServerTime(passed);
    for (std::optional<int>* left :
         {&countdowns.putongDianjiangTime, &countdowns.shuguoDianjiangTime, &countdowns.wuguoDianjiangTime,
          &countdowns.weiguoDianjiangTime, &countdowns.shenbingTime, &countdowns.areanTime, &countdowns.aFamousTime})
        countDown(*left, passed);
    regainStamina();
    if (!roleDate) return;
    countDown(roleDate->iBossRemainTime, passed);
    for (std::optional<int>* left : {&roleDate->uiTimelyExtractRemainTime, &roleDate->iCommonActivityBeginLeftSec,
                                     &roleDate->iCommonActivityEndLeftSec})
        countDown(*left, passed);
}

} // namespace

AT_STARTUP(gameTick) {
    ticking = {};
    game.timer.forever(tick);
}
