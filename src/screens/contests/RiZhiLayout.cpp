/*
 * Lists past champions from a log that is handed over when the page opens, so changing the area
 * asks the server for nothing. Each choice of area empties the list and fills it again from the
 * same log.
 */
#include "engine/ui/Layout.h"
#include "model/messages/arena.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/Screen.h"

// The champions of earlier contests between servers, area by area.
class RiZhiLayout : public Screen {
public:
    using Param = QunXiongRiZhi::Answer;

    explicit RiZhiLayout(const Param& log) : Screen("res/gui/daochu/RiZhi.json"), log_(log) {
        button("btn_close", [this] { close(); });
        areas_.choose(0);
    }

private:
    void show(DF::EWholeBattleArea area) {
        ListView& list = get<ListView>("lvw_champions");
        list.clear();
        for (const QunXiongRiZhi::Contest& contest : log_.BattleLogInfo)
            for (const QunXiongRiZhi::Champion& champion : contest.kChampionInfo) {
                // A contest holds champions of several areas, so each one is checked; a contest
                // without a champion in this area adds no row.
                if (champion.uiBattleArea != area) continue;
                Widget& row = list.append(buildLayout("res/gui/daochu/RiZhi_danwei.json"));
                row.says("lbl_date", "%d.%d.%d", contest.Year, contest.Month, contest.Day);
                row.says("lbl_server", champion.acAreaName);
                row.says("lbl_name", champion.acCharName);
            }
        // Judged by the rows really added, so a log with contests but no champion for this area
        // also shows the label.
        get<Widget>("lbl_empty").setVisible(list.count() == 0);
    }

    const Param log_;
    // The index of the button is cast straight to the area, so the three names must stay in the
    // order of the enum's values.
    ChoiceGroup areas_{
        *this, {"btn_junior", "btn_middle", "btn_senior"}, [this](int area) { show(DF::EWholeBattleArea(area)); }};
};

PAGE(RiZhiLayout)
