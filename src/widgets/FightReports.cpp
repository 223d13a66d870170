/*
 * Lists fights in rows made by a callback and hands the report of a tapped one to watch(), which
 * the derived screen supplies.
 */
#include "widgets/FightReports.h"

#include "engine/ui/Layout.h"
#include "widgets/growingList.h"

#include <utility>

FightReports::FightReports() : Screen("res/gui/daochu/tishi05_0_0_0.json"), list_(get<ListView>("lvw_reports")) {
    button("btn_close", [this] { close(); });
}

void FightReports::onEnter() {
    Screen::onEnter();
    list_.jumpToPercent(0);
}

void FightReports::show(std::vector<Fight> fights) {
    list_.clear();
    get<Widget>("lbl_empty").setVisible(fights.empty());
    // Counted before the move below, since the order in which a call's arguments are evaluated
    // isn't fixed.
    const std::size_t count = fights.size();
    fillList(list_, count, [this, fights = std::move(fights)](std::size_t i) {
        const Fight& fight = fights[i];
        Ref<Widget> row = buildLayout("res/gui/daochu/dkshouji01_150.json");
        row->says("lbl_number", "第%d场", fight.number);
        row->says("lbl_winner", fight.winner);
        row->says("lbl_loser", fight.loser);
        // The report is copied into the handler, which so needs nothing of the list of fights.
        bind(row->get<Widget>("Button_1"), [this, report = fight.report] { watch(report); });
        return row;
    });
}
