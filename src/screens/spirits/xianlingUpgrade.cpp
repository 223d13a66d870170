/*
 * Shows the player's spirits in three views and feeds the one on the altar. grow() puts a spirit
 * there: show() copies it into grows_, lays out its food and refreshes stats and experience, and
 * then the growth tab opens. feed() sends what was picked, and the answer goes through tellGain()
 * and back into show(). open() switches the panels by view_, which also decides what the list
 * holds and how its buttons read.
 */
#include "core/Layers.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/params/activities.h"
#include "screens/spirits/SpiritList.h"
#include "screens/spirits/SpiritMeal.h"
#include "widgets/RisingTexts.h"
#include "widgets/Screen.h"
#include "widgets/StatLines.h"
#include "widgets/altar.h"
#include "widgets/growingList.h"

#include <algorithm>

// The player's spirits, and the altar where one of them grows by eating equipment and other spirits.
//
//   SpiritList        the list, which the picker shows too
//   SpiritMeal        what the growing one is fed
//   xianlingLayout    where spirits come from: the prayers, a page of the activity centre
//   xianlingSelect    the picker of a camp
class xianlingUpgrade : public Screen {
public:
    xianlingUpgrade() : Screen("res/gui/daochu/XianLing.json") {
        leaves("btn_back");
        button("btn_pray", [this] { pray(); });
        button("btn_centre", [this] { open(View::choosing); });
        button("btn_feed", [this] { feed(); });
        fitScene(get<Widget>("pl_scene"));
        turnRings(get<Widget>("pl_altar"));
        tabs_.choose(int(View::all));
    }
    void uncovered() override { // a camp may have taken it meanwhile, or its food is sold
        // grows_ is a copy, so the current record is looked up by its slot id. show() also lays
        // the food anew, which drops what had been picked.
        const auto* spirit = rowWith(player().m_kMechines, &MeachineInfo::m_iSlotId, grows_.m_iSlotId);
        if (spirit) show(*spirit);
        open(view_);
    }

private:
    // The first two values are the tab numbers of tabs_, in its order. choosing has no tab and is
    // reached by btn_centre, so it stays last.
    enum class View { all, growth, choosing };

    void open(View view) {
        // Set before the list is filled: showAll() draws on listed() and row(), and both go by
        // view_.
        view_ = view;
        get<Widget>("pl_tabs").setVisible(view != View::choosing);
        get<Widget>("btn_choosing").setVisible(view == View::choosing);
        get<Widget>("pl_spirits").setVisible(view != View::growth);
        get<Widget>("pl_growth").setVisible(view == View::growth);
        if (view != View::growth) return spirits_.showAll();
        get<ListView>("lvw_food").setOffset(0);
        // With nobody on the altar, the growth view offers candidates in the strip where show()
        // otherwise puts the one chosen.
        if (grows_.m_iSlotId == emptySlot) offerSpirits();
    }

    // ---- who grows ------------------------------------------------------------------------------------------------
    SpiritList::Spirits listed() const { return view_ == View::choosing ? growingOnes() : player().m_kMechines; }
    SpiritList::Spirits growingOnes() const { // those who may still, but for the one on the altar
        SpiritList::Spirits spirits = player().m_kMechines;
        // Spirits without a table row are left out too, as their next level and stats could not be
        // looked up.
        std::erase_if(spirits, [this](const MeachineInfo& one) {
            return one.m_iSlotId == grows_.m_iSlotId || isGrown(one) || !spiritRow(one);
        });
        return spirits;
    }
    static bool isGrown(const MeachineInfo& spirit) { return spirit.m_uiMeachineLv >= highestSpiritLv; }

    Ref<Widget> row(const MeachineInfo& spirit) {
        Ref<Widget> row = SpiritList::row(spirit);
        Button& choose = row->get<Button>("btn_choose");
        choose.setTitle(view_ == View::choosing ? "选择" : "成长");
        if (isGrown(spirit))
            choose.setEnabled(false);
        else
            bind(choose, [this, spirit] { grow(spirit); });
        return row;
    }

    void offerSpirits() {
        constexpr std::size_t atOnce = 16;
        // The maker below takes its own copy of this list, so it does not depend on this local
        // still being there when an icon is made.
        SpiritList::Spirits spirits = growingOnes();
        SpiritList::sort(spirits, [](const MeachineInfo& one) { return campOfSpirit(one.m_iSlotId) != 0; });
        fillList(
            get<ListView>("lvw_chosen"), spirits.size(),
            [this, spirits](std::size_t i) {
                Ref<Widget> icon = SpiritList::icon(spirits[i]);
                bind(*icon, [this, spirit = spirits[i]] { grow(spirit); });
                return icon;
            },
            atOnce);
    }

    void grow(const MeachineInfo& spirit) {
        // show() comes first, because open() looks at grows_: were it still empty, the strip would
        // be filled with candidates again.
        show(spirit);
        tabs_.choose(int(View::growth));
    }

    void show(const MeachineInfo& spirit) {
        grows_ = spirit;
        ListView& chosen = get<ListView>("lvw_chosen");
        fillList(chosen, 1, [spirit](std::size_t) { return SpiritList::icon(spirit); });
        Widget& altar = get<Widget>("pl_spirit");
        altar.removeChildren();
        altar.add(SpiritList::icon(spirit));
        get<Widget>("img_add").setVisible(false);
        get<Widget>("lbl_hint").setVisible(false);
        // The food is laid before showExp() runs, since that asks meal_ for the experience, which
        // must belong to the new spirit and not to the last one.
        const bool hasFood = meal_.lay(spirit);
        get<Widget>("lbl_noFood").setVisible(!hasFood);
        get<Widget>("btn_feed").setEnabled(hasFood);
        showStats();
        showExp();
    }

    // ---- what it has, and what the next level brings --------------------------------------------------------------
    static StatLines statsAt(const MeachineInfo& spirit, int lv) {
        // A level the table does not have gives no lines, and showStats() takes this as the sign
        // that there is no next level.
        const xianlingRow* row = tb::xianlingAt.find(spirit.m_uiMeachineId, lv);
        return row ? statsOf(*row) : StatLines{};
    }

    void showStats() {
        const int lv = grows_.m_uiMeachineLv;
        if (isGrown(grows_))
            says("lbl_level", "等级 Max");
        else
            says("lbl_level", "等级 %d~%d", lv, lv + 1);
        const StatLines now = statsAt(grows_, lv), next = statsAt(grows_, lv + 1);
        for (std::size_t i = 0; i < 2; ++i) {
            // Both lines are emptied first, so a spirit with one stat does not keep the second
            // line of the spirit before it. A stat of 20 that grows to 25 reads 20~25; without a
            // next level it ends in (Max).
            Text& line = says("lbl_stat" + std::to_string(i + 1), "");
            if (i >= now.size()) continue;
            const std::string value = shortNumber(now[i].value);
            line.setText(now[i].word + " " + value +
                         (i < next.size() ? "~" + shortNumber(next[i].value) : std::string("(Max)")));
        }
    }

    void showExp() {
        const xianlingRow* next = tb::xianlingAt.find(grows_.m_uiMeachineId, grows_.m_uiMeachineLv + 1);
        says("lbl_exp", "%d", meal_.exp());
        if (next) says("lbl_exp", "%d/%d", meal_.exp(), next->MeachineExp);
        // Also run by meal_ whenever the picked food changes, so the bar shows what the meal would
        // give. With 150 of 200 it stands at 75; 260 of 200 would be 130 and is held at 100,
        // though the label still says 260/200. Without a next level the bar is full.
        get<LoadingBar>("bar_exp").setPercent(next ? std::min(100.0 * meal_.exp() / next->MeachineExp, 100.0) : 100);
    }

    // ---- growing --------------------------------------------------------------------------------------------------
    void feed() {
        if (meal_.isEmpty()) return say("请选择材料~");
        if (isGrown(grows_)) return say("仙灵最高%d级~", highestSpiritLv);
        send(meal_.request(), [this](const XianLingShengJi::Answer& answer) {
            // The answer brings just level and experience, so the rest is taken from grows_.
            // tellGain() must run before show(), which overwrites the old values it compares with.
            MeachineInfo grown = grows_;
            grown.m_uiMeachineLv = answer.uiMeachineLV;
            grown.m_uiMeachineExp = answer.uiMeachineExp;
            tellGain(grown);
            show(grown);
            flashGrowth(get<Widget>("btn_centre"));
        });
    }

    void tellGain(const MeachineInfo& grown) {
        // Without a new level the gain in experience is told. Otherwise levels and stats are told
        // instead: from level 3 to 5 that is 2 levels, and for each stat the difference between
        // the rows of levels 3 and 5.
        const int levels = grown.m_uiMeachineLv - grows_.m_uiMeachineLv;
        if (levels == 0) return news_.sayChange("仙灵经验: ", grown.m_uiMeachineExp - grows_.m_uiMeachineExp);
        news_.sayChange("仙灵等级: ", levels);
        const StatLines before = statsAt(grows_, grows_.m_uiMeachineLv), after = statsAt(grown, grown.m_uiMeachineLv);
        // Stats are paired by position, so both levels must list them in the same order. If a row
        // is missing, its list is empty and no stat is told.
        for (std::size_t i = 0; i < std::min(before.size(), after.size()); ++i)
            news_.sayChange(after[i].word + ": ", after[i].value - before[i].value);
    }

    void pray() {
        pages::show("ActivityLayout", ActivityTab{EOpenningActivityType::ACTIVITY_TYPE_BLESS_TREE}, Layers::page);
        leave();
    }

    View view_ = View::all;
    // emptySlot means that nobody is on the altar yet.
    MeachineInfo grows_{.m_iSlotId = emptySlot}; // as it was last shown
    RisingTexts& news_ = add(make<RisingTexts>(), Layers::toast);
    SpiritMeal meal_{get<ListView>("lvw_food"), [this] { showExp(); }};
    SpiritList spirits_{get<Widget>("pl_spirits"),
                        {[this] { return listed(); },
                         [](const MeachineInfo& one) { return campOfSpirit(one.m_iSlotId) != 0; },
                         [this](const MeachineInfo& one) { return row(one); }}};
    ChoiceGroup tabs_{*this, {"btn_spirits", "btn_growth"}, [this](int tab) { open(View(tab)); }};
};

PAGE(xianlingUpgrade)
