/*
 * Runs the line-up part of the national arena's page. show() takes the server's state, writes it
 * into the troop behind lineUp_ and sets what can be seen and edited; the grid and the pages
 * opened from here work on that same lineUp_. enrol() fills in the troop, sends it and locks the
 * editor with the answer.
 */
#include "screens/nationArena/LineUpEditor.h"

#include "core/pages.h"
#include "model/nations.h"
#include "widgets/ask.h"

// The grid is built from lineUp_, so lineUp_ must be declared before grid_.
LineUpEditor::LineUpEditor(Screen& page)
    : page_(page),
      grid_(page.get<Widget>("pl_formation"),
            {.order = lineUp_.troop->kBattleForm,
             .slotOf = [troop = lineUp_.troop](int camp) { return troop->kCamp.at(std::size_t(camp - 1)).uiCardSlot; },
             .pick =
                 [this](int camp) {
                     pages::push("shangZhenLayout", LineUpPlace{lineUp_, camp});
                 },
             .mayEdit = [this] { return isOpen_; },
             .namesCards = true}) {
    fillField(page_.get<Widget>("pl_field"));
    Screen::bind(page_.get<Widget>("btn_substitutes"), [this] {
        pages::push("tibuLayout", LineUpSubstitutes{lineUp_, !isOpen_});
    });
    Screen::bind(page_.get<Widget>("btn_enrol"), [this] {
        ask(
            "是否报名参加国家擂台？", [this] { enrol(); }, {}, "ZhuJiu");
    });
}

void LineUpEditor::show(const ArenaInfo::Answer& state) {
    allow(state);
    *lineUp_.troop = soundFormation({state.kCamp, state.kBackup, state.aiBattleForm});
    grid_.setOrder(lineUp_.troop->kBattleForm);
    const bool isClosed = state.eNationArenaStatus == NationArenaStatus::closed;
    setOpen(!isClosed && state.eNAPlayerStatus == 0);
    for (const char* part : {"pl_formation", "btn_substitutes", "btn_enrol", "pl_nations"})
        page_.get<Widget>(part).setVisible(!isClosed);
    page_.get<Widget>("pl_waiting").setVisible(isClosed);
}

void LineUpEditor::allow(const ArenaInfo::Answer& state) {
    constexpr std::size_t all = 7; // or eight with the house of Yuan
    lineUp_.nationTab = state.aeValidNation;
    lineUp_.onlyBeauties = state.uiOnlyGirlBattle == 1;
    std::string names;
    for (const ECardNation nation : lineUp_.nationTab) names += std::string(" ") + nationName(nation);
    // The later line wins: seven nations read as all of them, but a battle for beauties only
    // replaces even that. Without any name the label keeps its text.
    if (lineUp_.nationTab.size() >= all) names = "全部";
    if (lineUp_.onlyBeauties) names = "女将";
    if (!names.empty()) page_.says("lbl_nations", names);
}

void LineUpEditor::setOpen(bool on) {
    isOpen_ = on;
    Button& enrol = page_.get<Button>("btn_enrol");
    enrol.setEnabled(on);
    enrol.setTitle(on ? "报名" : "已报名");
}

void LineUpEditor::enrol() {
    StoredFormation& troop = *lineUp_.troop;
    // Comes before the refresh and the sending, as both use the troop passed in here.
    UseDefineZhenRong(troop.kCamp, troop.kBackup, lineUp_.nationTab, lineUp_.onlyBeauties);
    grid_.refresh();
    page_.send(
        ArenaEnrol{troop.kCamp, troop.kBackup, grid_.order()}, [this](const ArenaEnrol::Answer&) { setOpen(false); },
        silently);
}
