/*
 * Gathers the nations flagged in the schedule rows for one activity and the current weekday, and
 * falls back to a fixed list when none is flagged.
 */
#include "server/nationsOfToday.h"

#include "server/calendar.h"

#include <utility>

std::vector<ECardNation> nationsOfToday(EACTIVITYTYPE where) {
    using enum ECardNation;
    std::vector<ECardNation> nations;
    for (const NationArenaSchemeRow& row : tb::NationArenaScheme) {
        // The remainder turns a day 7 into 0 and leaves 1 to 6 alone.
        if (row.ACTIVITYTYPE != where || row.WeekDay != dayOfWeek() % 7) continue;
        for (const auto& [nation, fights] : {std::pair{WeiGuo, row.WeiGuoActived},
                                             {ShuGuo, row.ShuGuoActived},
                                             {WuGUO, row.WuGuoActived},
                                             {HuangJin, row.HuangJinActived},
                                             {DongZhuo, row.DongActived},
                                             {Ye, row.YeActived}})
            if (fights) nations.push_back(nation);
    }
    // NanMan and Yuan have no flag above, so they come in by this fallback only.
    return nations.empty() ? std::vector{WeiGuo, ShuGuo, WuGUO, HuangJin, DongZhuo, NanMan, Ye, Yuan} : nations;
}
