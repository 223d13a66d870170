/*
 * Carries a contest page through its phases: `ask` fetches the state, `show` stores the phase,
 * starts the countdown and lays out what belongs to it, and the countdown's end asks again.
 * Entering the page and uncovering it both lead to `resume`, which asks only if nothing is known
 * or the next phase is due. The editor, the shop and the bracket share the page, and `turn`
 * decides which of them is seen from the chosen tab and from whether there is a bracket.
 */
#include "screens/contests/ContestPage.h"

#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "model/gates.h"
#include "model/params/dialogs.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <utility>

using enum DF::EWholeBattleStatus;

std::vector<int> slotsOf(const std::vector<CardSlot>& places) {
    std::vector<int> slots;
    for (const CardSlot& place : places) slots.push_back(place.uiCardSlot);
    return slots;
}

// The editor gets a question instead of a flag, so it follows the phase as it changes. The tabs
// take two callbacks: what to do on a change, and whether the tab may be opened at all, which
// tells the player why not.
ContestPage::ContestPage(const Contest& contest)
    : Screen(contest.layout), contest_(contest),
      editor_(get<Widget>("pl_contest"), [this] { return phase_ == EWHB_ENROL_OPEN; }),
      shop_(*this, get<Widget>("pl_shop"), contest.shop),
      tabs_(
          *this, {"btn_contest", "btn_exchange"},
          [this](int tab) {
              turn();
              if (tab == exchange) shop_.enter();
          },
          [this](int tab) {
              const bool isOpen = tab != exchange || getModuleSwitch(contest_.shopSwitch);
              if (!isOpen) say(contest_.shopClosed);
              return isOpen;
          }) {
    leaves("btn_back");
    button("btn_help", [this] { popUp("popBangzhu", HelpTopic{contest_.help}); });
    button("btn_rewards", [this] { popUp("QunYinReward", contest_.type); });
    button("btn_log", [this] { openLog(); });
    button("btn_enrol", [this] { enrol(editor_.teams()); });
    button("btn_substitutes", [this] { editor_.openSubstitutes(); });
    fillField(get<Widget>("pl_field"));
    // Qualified because the constructor's parameter hides the enumerator of the same name.
    tabs_.mark(ContestPage::contest);
}

void ContestPage::onEnter() {
    Screen::onEnter();
    if (isVisible()) resume();
}

// Also when the main scene leaves, and with it the page above: then it waits until both are back.
void ContestPage::uncovered() {
    nextFrame([this] { resume(); });
}

// After the final there is no further phase to wait for, so a countdown at zero no longer counts
// as due.
bool ContestPage::isDue() const { return phase_ < EWHB_FINAL_DONE && untilNext_.left() == 0; }

void ContestPage::resume() {
    if (phase_ == EWHB_NONE || isDue()) ask();
    if (phase_ == EWHB_ENROL_OPEN) editor_.refresh();
    shop_.resume();
}

void ContestPage::openLog() {
    send(QunXiongRiZhi{contest_.type}, [](const QunXiongRiZhi::Answer& log) { popUp("RiZhiLayout", log); });
}

// ---- how it stands ------------------------------------------------------------------------------------------------

void ContestPage::refuse() {
    // Both tabs stay dead until a later answer reaches `show`.
    for (const char* tab : {"btn_contest", "btn_exchange"}) get<Widget>(tab).setEnabled(false);
    say(contest_.closed);
}

void ContestPage::show(const WholeBattleState& state) {
    if (!isShown()) return; // somebody is chosen for a team above: this is asked again when the page is back
    constexpr int mostTries = 20;
    tabs_.mark(tabs_.chosen()); // they answer again
    phase_ = state.WholeBattleStatus;
    // At least one second, even if the server says 0 because it hasn't moved on yet: the page then
    // asks about once a second instead of without a pause. The counter ends this after 19
    // requests, as the twentieth try fails the comparison.
    untilNext_ = Countdown(get<Text>("lbl_time"), std::max(state.LeftSecond, 1), {.format = util::timeFmt}, [this] {
        if (isShown() && isDue() && ++tries_ < mostTries) ask();
    });
    showPhase(state);
    turn();
}

void ContestPage::showPhase(const WholeBattleState& state) {
    const bool isGroupStage = phase_ == EWHB_GROUP_FIGHT;
    says("lbl_caption", isGroupStage ? "小组赛计时" : phase_ == EWHB_NONE ? "距离报名" : "报名截止");
    get<Widget>("pl_groupStage").setVisible(isGroupStage);
    get<Widget>("pl_editor").setVisible(phase_ == EWHB_ENROL_OPEN);
    if (phase_ == EWHB_ENROL_OPEN) editor_.load(teamsOf(state));
    if (phase_ < EWHB_EIGHT_FIGHT) { // perhaps of the next contest, on a page that has rested for days
        // The member is emptied before the bracket closes, so `turn`, which runs next, finds none
        // and shows the contest's own panel again.
        if (bracket_) std::exchange(bracket_, nullptr)->close();
        return;
    }
    if (bracket_)
        bracket_->update(state);
    else
        bracket_ = &add(make<KuaFuFenYeLayout>(state, contest_.type));
}

// Has to run after showPhase, which creates or drops the bracket. The shop goes before everything;
// without it the bracket, if there is one, takes the place of the contest's panel.
void ContestPage::turn() {
    const bool isExchange = tabs_.chosen() == exchange;
    get<Widget>("pl_shop").setVisible(isExchange);
    get<Widget>("pl_contest").setVisible(!isExchange && !bracket_);
    if (bracket_) bracket_->setVisible(!isExchange);
}
