/*
 * Fills a log with three days of December 2026, the latest first, one fight each.
 */
#include "model/messages/arena.h"
#include "tests/pages/sample.h"

SAMPLE(RiZhiLayout) {
    QunXiongRiZhi::Answer log;
    for (const int day : {24, 17, 10})
        log.BattleLogInfo.push_back(
            {2026, 12, day, {{DF::EWholeBattleArea::EWHB_JUNIOR_AREA, "桃园结义", "长坂坡前赵子龙"}}});
    return log;
}
