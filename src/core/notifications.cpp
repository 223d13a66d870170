#include "core/config.h"
#include "core/game.h"
#include "engine/base/clock.h"
#include "engine/native/bridge.h"

namespace {

constexpr std::int64_t hour = 3'600'000, day = 24 * hour, never = 10 * 365 * day; // milliseconds

struct Call {
    int id;
    const char *key, *title, *body;
    std::int64_t afterNoon;
};

constexpr Call calls[] = {
    {77561, "NOTIFI_1", "宴饮的时间到了~", "主公~后宫的酒宴备好了~你再不来Lirra就先开动了！", 0},
    {77562, "NOTIFI_2", "宴饮的时间到了~", "主公！你的好友骂队友的潘凤溜进酒宴准备偷吃，快来阻止他~T0T", 6 * hour},
    // Put off for ten years, so that they don't show.
    {77563, "0", "吾王降临", "主人，吾王降临即将开启！快进入游戏挑战超人气美女boss！", never},
    {77564, "0", "吾王降临", "主人，异次元之王来袭！吾王降临已经开启，快来挑战！", never},
};

} // namespace

// A phone calls the player back at the hours at which the harem's banquets return.
AT_STARTUP(localNotifications) {
    if (config.targetPlatform == 0) return;
    const std::int64_t now = wallTime::milliseconds(), noon = wallTime::noonMilliseconds();
    for (const Call& call : calls)
        bridge().system->scheduleNotification({.id = call.id,
                                               .title = call.title,
                                               .key = call.key,
                                               .ticker = call.title,
                                               .body = call.body,
                                               .now = now,
                                               .delay = noon + call.afterNoon - now,
                                               .interval = day});
}
