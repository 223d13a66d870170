/*
 * Lists the fights of an arena match from ArenaReportListData, which has to be filled before the
 * popup is built. Each report is turned into a row with the winner in front, and watching a row
 * asks for its replay.
 */
#include "core/pages.h"
#include "core/util.h"
#include "model/messages/arena.h"
#include "model/params/arena.h"
#include "widgets/Countdown.h"
#include "widgets/FightReports.h"

// The fights of one match of the national arena, or the player's own.
class zhanbaoLayout : public FightReports {
public:
    using Param = NationReports;

    explicit zhanbaoLayout(const Param& param = {}) {
        if (param.index == NationReports::own) says("title", "我的战报");
        if (param.secondsLeft > 0)
            Countdown(get<Text>("lbl_time"), param.secondsLeft, {.before = "距离下一轮 ", .format = util::timeFmt});
        if (ArenaReportListData) show(fights(ArenaReportListData->briefReports));
    }

private:
    static std::vector<Fight> fights(const std::vector<BriefReport>& reports) {
        std::vector<Fight> all;
        for (const BriefReport& one : reports) {
            // The winner's name goes first: if winnerId is not charIdA, the two names change
            // places. Indices count from 0 and rows from 1, so index 0 is shown as fight 1.
            const bool isFirst = one.winnerId == one.charIdA;
            all.push_back(
                {one.index + 1, isFirst ? one.nameA : one.nameB, isFirst ? one.nameB : one.nameA, one.reportId});
        }
        return all;
    }

    void watch(std::uint32_t report) override { replay(ArenaReportView{report}, silently); }
};

PAGE(zhanbaoLayout)
