/*
 * Works out everything from the level of the leader's camp, read once when the page is built: the
 * level before is that minus one, and both strengths are computed afresh, not remembered. The
 * features come from two tables, one naming them for each level and one holding their texts and
 * pictures. The panel then springs up from below.
 */
#include "core/DF/colors.h"
#include "core/hardCoded.h"
#include "engine/base/missing.h"
#include "model/harem.h"
#include "model/levels.h"
#include "model/power.h"
#include "tables/LevelList.h"
#include "tables/LevelTips.h"
#include "widgets/Screen.h"

#include <algorithm>
#include <cmath>

// What a new level has brought: the leader's strength before and after it, and three features that open now or soon.
class updateShowLayout : public Screen {
public:
    updateShowLayout() : Screen("res/gui/daochu/shengjitishi.json") {
        button("btn_close", [this] { close(); });
        showRise("pl_level", "common_dengji", lv_ - 1, lv_);
        showRise("pl_attack", "common_gongji", strength(Attribute::Attack, lv_ - 1), strength(Attribute::Attack, lv_));
        showRise("pl_hp", "title_xueliang", strength(Attribute::HP, lv_ - 1), strength(Attribute::HP, lv_));
        showFeatures();
        riseIntoView();
    }

private:
    static std::int64_t strength(Attribute attribute, int campLv) {
        // Both strengths use today's grade from the harem, so the difference on view comes from
        // the level alone.
        const int grade = getLeaderLvWithHaremLv(player().m_uiHaremLv).RoleLv;
        return std::int64_t(std::floor(getPersonAddition(player().m_uiLeaderCard, campLv, grade, attribute)));
    }

    void showRise(std::string_view place, std::string_view title, std::int64_t before, std::int64_t now) {
        Widget& row = get<Widget>(place);
        row.says("lbl_title", hardCoded(title));
        row.says("lbl_old", "%d", before);
        row.says("lbl_new", "%d", now);
        // The arrow moves 5 to the right and back, a round of 0.2 seconds, and so never drifts
        // from its place.
        row.get<Widget>("img_arrow").run(forever(sequence({moveBy(0.1, {5, 0}), moveBy(0.1, {-5, 0})})));
    }

    void showFeatures() {
        const auto news = std::ranges::find(tb::LevelList, lv_, &LevelListRow::Level);
        // A level without a row brings no features; the cells stay as the layout has them and the
        // light doesn't turn.
        if (news == tb::LevelList.end()) return;
        for (std::size_t i = 0; i < std::min<std::size_t>(news->List.size(), 3); ++i) {
            const auto feature = std::ranges::find(tb::LevelTips, news->List[i], &LevelTipsRow::IndexID);
            // The cell goes with the position in the list. If the second feature is unknown, the
            // second cell is left alone and the third still fills the third.
            if (feature == tb::LevelTips.end()) continue;
            Widget& cell = get<Widget>("pl_feature" + std::to_string(i + 1));
            cell.says("lbl_title", feature->Title);
            cell.says("lbl_content", feature->Content);
            cell.says("lbl_status", feature->Tip);
            // Without the file the cell keeps the picture of its layout.
            if (resourceExists(feature->Icon)) cell.get<Image>("img_icon").setPicture(feature->Icon);
            // The status first holds the feature's tip; only one that is also in the level's Open
            // list has it replaced by the green words.
            if (std::ranges::count(news->Open, feature->IndexID) == 0) continue;
            cell.says("lbl_status", hardCoded("title_yikaiqi")).setTextColor(DF::FONT_COLOR_GREEN);
        }
        get<Widget>("img_light").run(forever(rotateBy(1, 90)));
    }

    void riseIntoView() {
        Widget& panel = get<Widget>("pl_rise");
        // The resting place must be read before the panel is moved half a screen down, since the
        // animation ends there.
        const Vec2 home = panel.position();
        panel.setPosition(home - Vec2{0, director.visibleSize().height / 2});
        panel.run(easeElasticOut(moveTo(1.2, home)));
    }

    const int lv_ = getCampLv(0); // the leader's camp has the player's level
};

PAGE(updateShowLayout)
