#include "core/pages.h"
#include "engine/ui/Layout.h"
#include "model/messages/arena.h"
#include "screens/main/uiNavi.h"
#include "tables/Stage.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/RankBoard.h"
#include "widgets/Screen.h"

// Who leads on this server: three charts, read page by page, and where the player stands.
class rankLayout : public Screen {
public:
    rankLayout() : Screen("res/gui/daochu/paihangbang.json"), list_(get<ListView>("lvw_rows")) {
        leaves("btn_back");
        onReply<Rank>([this](const Rank::Answer& answer) {
            if (answer.result == 0) show(answer);
        });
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

    void ask() {
        if (lr.req(Rank{list_.count() + 1, chart_})) asked_ = chart_;
    }

    void show(const Rank::Answer& answer) {
        if (asked_ != chart_) return ask(); // the player has turned to another chart meanwhile
        fill(get<Widget>("pl_own"), answer.kSelfChart);
        for (const Rank::Row& row : answer.kChart) {
            const bool isOwn = row.iOrder == answer.kSelfChart.iOrder;
            Widget& line = list_.append(buildLayout("res/gui/daochu/paihangbang_danwei01.json"));
            line.get<Widget>("img_own").setVisible(isOwn);
            fill(line, isOwn ? answer.kSelfChart : row);
        }
    }

    void fill(Widget& line, const Rank::Row& row) {
        gameUtil::showRank(line, row.iOrder);
        line.says("lbl_name", row.name);
        line.says("lbl_score", scoreOf(row));
        line.says("lbl_change", row.iRiseOrder > 0 ? "↑" : row.iRiseOrder < 0 ? "↓" : "—");
        line.get<Text>("lbl_change")
            .setTextColor(row.iRiseOrder > 0   ? Color{47, 122, 58}
                          : row.iRiseOrder < 0 ? Color{192, 32, 21}
                                               : Color{122, 92, 58});
    }

    std::string scoreOf(const Rank::Row& row) const {
        const StageRow* stage = chart_ == stageChart ? tb::Stage.find(CharId(std::uint32_t(row.iScore))) : nullptr;
        if (!stage) return std::to_string(row.iScore);
        return std::to_string(stage->Chapter) + "-" + std::to_string(stage->Stage);
    }

    ChoiceGroup tabs_{*this, {"btn_power", "btn_stage", "btn_level"}, [this](int tab) { show(powerChart + tab); }};
    ListView& list_;
    int chart_ = 0, asked_ = 0;
};

PAGE(rankLayout)
