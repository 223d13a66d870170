/*
 * Pairs a fixed table of outputs with the multipliers in the answer and makes a row for each pair
 * that has one of at least 1. The pairing is by position alone: entry i of the answer belongs to
 * outputs[i], so reordering the table would put multipliers on the wrong rows. A row's button
 * leads to where its output is earned and closes the centre.
 */
#include "engine/ui/Layout.h"
#include "screens/activities/ActivityPage.h"
#include "screens/tasks/goTo.h"

#include <algorithm>
#include <iterator>

namespace {

struct Output {
    const char *title, *text, *picture;
    int way; // of goTo
};
constexpr int harem = 3, stages = 4, training = 2, mine = 9;
// Each text takes exactly one number through its %d, the multiplier that addRow() passes.
constexpr Output outputs[]{
    {"练兵经验翻倍", "活动期间，练兵经验为原来的%d倍。", "junyingjingyan", training},
    {"采矿金钱翻倍", "活动期间，采矿金钱为原来的%d倍。", "caikuang", mine},
    {"讨好经验翻倍", "活动期间，讨好经验为原来的%d倍。", "hougong", harem},
    {"普通副本卡牌掉落翻倍", "活动期间，普通副本卡牌掉落数量为原来的%d倍。", "guanka", stages},
    {"普通副本精炼石掉落翻倍", "活动期间，普通副本精炼石掉落数量为原来的%d倍。", "guanka", stages},
    {"精英副本卡牌掉落翻倍", "活动期间，精英副本卡牌掉落数量为原来的%d倍。", "guanka", stages},
    {"精英副本装备掉落翻倍", "活动期间，精英副本装备掉落数量为原来的%d倍。", "guanka", stages}};

} // namespace

// The centre's page of the days on which some things come in larger numbers: which ones, and the way to them.
class DoubleDropLayout : public ActivityPage {
public:
    using Param = AcitvityNewInfoMsg::Answer;

    explicit DoubleDropLayout(const Param& event) : ActivityPage("res/gui/daochu/xinbanhuodong_01.json") {
        // The page takes the bare answer as its parameter, without an ActivityTBRow, so it makes
        // up its own for the head.
        showInfo({.Desc = "活动期间内，产出翻几番，超高收益，根本停不下来！",
                  .BackgroudIcon = "hdbj104.png",
                  .TitleIcon = "hdbt104.png"});
        get<Image>("img_ground").setPicture("res/bigphoto/pc_shoukabeijing_320_480_rgb.png");
        showTimeLeft(event.ileftSec);
        // Entries without a counterpart on the other side are dropped: nine multipliers for these
        // seven outputs give seven pairs.
        const std::size_t count = std::min(event.uiActivityDetailInfo.size(), std::size(outputs));
        // Two passes put the multiplied outputs first. Multipliers 1, 2, 1, 3 list the second and
        // fourth, then the first and third. A multiplier below 1 fits neither pass and gets no
        // row.
        for (const bool isMultiplied : {true, false})
            for (std::size_t i = 0; i < count; ++i) {
                const int multiplier = event.uiActivityDetailInfo[i].multiplier;
                if (isMultiplied ? multiplier > 1 : multiplier == 1) addRow(outputs[i], multiplier);
            }
    }

private:
    void addRow(const Output& output, int multiplier) {
        constexpr double width = 486; // the guide's are wider
        Widget& row = get<ListView>("lvw_rows").append(buildLayout("res/gui/daochu/gonglue_zijiemian01.json"));
        row.setSize({width, row.size().height});
        row.says("lbl_title", output.title);
        row.get<Image>("icon_touxiang").setPicture("res/icons/reicon/" + std::string(output.picture) + ".png");
        if (multiplier > 1)
            row.says("lbl_text", output.text, multiplier);
        else
            row.says("lbl_text", "活动暂未开启");
        Widget& go = row.get<Widget>("btn_go");
        // An output at its usual rate is still listed, but its button leads nowhere until the
        // multiplier is above 1.
        go.setEnabled(multiplier > 1);
        go.onTap([this, way = output.way] {
            // When goTo() returns false, the centre stays open and the player remains on this
            // page.
            if (goTo(way)) closeCentre();
        });
    }
};

ACTIVITY_PAGE(DoubleDropLayout, AcitvityNewInfoMsg, ACTIVITY_TYPE_MOREDROP)
