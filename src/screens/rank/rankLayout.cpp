/*
 * Shows three charts in one list that grows as the player scrolls. Choosing a tab clears the list
 * and asks for the first rows, and pulling past the bottom asks for the following ones. Each
 * answer also renews the player's own line. The chart in chart_ decides what is asked for, which
 * answers are accepted and how a score is written.
 */
#include "engine/draw/effects.h"
#include "engine/ui/Layout.h"
#include "model/messages/arena.h"
#include "tables/Stage.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/RankBoard.h"
#include "widgets/Screen.h"

// Who leads on this server: three charts, read page by page, and where the player stands.
class rankLayout : public Screen {
public:
    rankLayout() : Screen("res/gui/daochu/paihangbang.json"), list_(get<ListView>("lvw_rows")) {
        leaves("btn_back");
        list_.onScroll([this](ScrollEvent event) {
            if (event == ScrollEvent::bouncedBottom) ask();
        });
        tabs_.choose(0);
    }

private:
    static constexpr int powerChart = 2, stageChart = 3; // the levels' is 4

    void show(int chart) {
        chart_ = chart;
        list_.clear();
        ask();
    }

    // Nothing tells of a chart that can't be had.
    void ask() {
        // The rows already listed tell where to go on: an empty list asks from place 1, one with
        // 20 rows from place 21.
        insist(
            Rank{list_.count() + 1, chart_},
            [this, chart = chart_](const Rank::Answer& answer) {
                // Rows of the old chart would otherwise be mixed into the new list. The request
                // made here takes its chart and its first place from the page as it is now.
                if (chart != chart_) return ask(); // the player has turned to another one meanwhile
                show(answer);
            },
            silently);
    }

    void show(const Rank::Answer& answer) {
        fill(get<Widget>("pl_own"), answer.kSelfChart);
        for (const Rank::Row& row : answer.kChart) {
            // The player's row is found by its place in the chart, and is then filled from
            // kSelfChart, so that it agrees with the line in pl_own.
            const bool isOwn = row.iOrder == answer.kSelfChart.iOrder;
            Widget& line = list_.append(buildLayout("res/gui/daochu/paihangbang_danwei01.json"));
            line.get<Widget>("img_own").setVisible(isOwn);
            fill(line, isOwn ? answer.kSelfChart : row);
            if (row.iOrder == 1) lightUp(isOwn ? line : line.get<Widget>("img_crest"));
        }
    }

    // Fire around the first: their crest, or the whole row if it is the player's own.
    static void lightUp(Widget& place) {
        const auto fire = [&place](const char* file, double height, double turn = 0) {
            Particles& sparks = place.add(make<Particles>(file));
            sparks.setPosition({place.size().width / 2, height});
            sparks.setRotation(turn);
        };
        const double top = place.size().height;
        fire("res/animation/ue021/ue021_01.plist", 0);
        fire("res/animation/ue021/ue021_02.plist", top / 2);
        fire("res/animation/ue021/ue021_03.plist", 0);
        // The same fire as at the bottom edge, turned upside down for the top one.
        fire("res/animation/ue021/ue021_01.plist", top, 180);
    }

    void fill(Widget& line, const Rank::Row& row) {
        showRank(line, row.iOrder);
        line.says("lbl_name", row.name);
        line.says("lbl_score", scoreOf(row));
        line.says("lbl_change", row.iRiseOrder > 0 ? "↑" : row.iRiseOrder < 0 ? "↓" : "—");
        line.get<Text>("lbl_change")
            .setTextColor(row.iRiseOrder > 0   ? Color{47, 122, 58}
                          : row.iRiseOrder < 0 ? Color{192, 32, 21}
                                               : Color{122, 92, 58});
    }

    // On the stage chart the score is a stage's id, written as chapter and stage, such as 3-5. An
    // id that isn't in the table is shown as the plain number, like the scores of the other
    // charts.
    std::string scoreOf(const Rank::Row& row) const {
        const StageRow* stage = chart_ == stageChart ? tb::Stage.find(CharId(std::uint32_t(row.iScore))) : nullptr;
        if (!stage) return std::to_string(row.iScore);
        return std::to_string(stage->Chapter) + "-" + std::to_string(stage->Stage);
    }

    // The tabs follow the order of the chart numbers: tab 0 asks for chart 2, tab 1 for 3 and tab
    // 2 for 4.
    ChoiceGroup tabs_{*this, {"btn_power", "btn_stage", "btn_level"}, [this](int tab) { show(powerChart + tab); }};
    ListView& list_;
    int chart_ = 0;
};

PAGE(rankLayout)
