#include "core/pages.h"
#include "engine/ui/Layout.h"
#include "model/messages/arena.h"
#include "screens/main/uiNavi.h"
#include "tables/Stage.h"
#include "widgets/Screen.h"

// Who leads on this server: three charts, read page by page, and where the player stands.
class rankLayout : public Screen {
public:
    rankLayout() : Screen("res/gui/daochu/paihangbang.json"), list_(get<ListView>("lvw_rows")) {
        leaves("btn_back");
        for (const Chart& chart : charts) button(chart.tab, [this, &chart] { choose(chart); });
        onReply<Rank>([this](const Rank::Answer& answer) {
            if (answer.result == 0) show(answer);
        });
        list_.onScroll([this](ScrollEvent event) {
            if (event == ScrollEvent::bouncedBottom) ask();
        });
        choose(charts[0]);
    }

private:
    struct Chart {
        const char* tab;
        int eChartType;
    };
    static constexpr Chart charts[]{{"btn_power", 2}, {"btn_stage", 3}, {"btn_level", 4}};
    static constexpr int stageChart = 3;

    void choose(const Chart& chart) {
        chart_ = chart.eChartType;
        for (const Chart& other : charts) get<Widget>(other.tab).setBright(other.eChartType != chart_);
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
        constexpr int crests = 3;
        const bool hasCrest = row.iOrder >= 1 && row.iOrder <= crests;
        line.get<Widget>("img_crest").setVisible(hasCrest);
        if (hasCrest)
            line.get<Image>("img_crest")
                .setPicture("res/icons/word/pc_paiming_0" + std::to_string(row.iOrder) + ".png");
        line.get<Text>("lbl_order").setText(hasCrest ? "" : std::to_string(row.iOrder));
        line.get<Text>("lbl_name").setText(row.name);
        line.get<Text>("lbl_score").setText(scoreOf(row));
        line.get<Text>("lbl_change").setText(row.iRiseOrder > 0 ? "↑" : row.iRiseOrder < 0 ? "↓" : "—");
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

    ListView& list_;
    int chart_ = 0, asked_ = 0;
};

PAGE(rankLayout)
