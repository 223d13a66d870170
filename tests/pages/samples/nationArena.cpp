/*
 * Puts twelve reports into ArenaReportListData, which differ only in their index, then returns the
 * parameter that asks for the player's own.
 */
#include "model/messages/arena.h"
#include "model/params/arena.h"
#include "tests/pages/sample.h"

SAMPLE(zhanbaoLayout) {
    ArenaReportList::Answer answer;
    for (int i = 0; i < 12; ++i)
        answer.briefReports.push_back(
            {.reportId = 1, .index = i, .charIdA = 1, .nameA = "白马银枪客", .nameB = "赤兔"});
    ArenaReportListData = answer;
    return NationReports{NationReports::own, 300};
}
