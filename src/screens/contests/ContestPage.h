#pragma once

#include "model/messages/arena.h"
#include "screens/contests/KuaFuFenYeLayout.h"
#include "screens/contests/TeamEditor.h"
#include "screens/shops/GridShop.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/Countdown.h"
#include "widgets/Screen.h"

// A weekly contest between the players of all servers. The server moves it from phase to phase; the page shows what
// belongs to the one that is on, counts down, and asks again when the next one should have begun:
//
//   enrolment      the player's teams can be edited and sent (TeamEditor)
//   group stage    a notice
//   last eight on  the bracket, with bets and reports (KuaFuFenYeLayout)
//
// Beside it lies the shop that takes the contest's coins (GridShop). There are two:
//
//   YingXiongHuiLayout    a team with substitutes
//   QunXiongZhengBaLayout three teams
class ContestPage : public Screen {
public:
    void onEnter() override; // also back from a replay
    void uncovered() override;

protected:
    struct Contest {
        const char* layout;
        DF::EWholeBattleType type;
        const char *help, *closed;
        CountPicker::Shop shop;
        const char *shopSwitch, *shopClosed;
    };
    explicit ContestPage(const Contest& contest);

    virtual void ask() = 0; // how the contest stands; `show` or `refuse` follows
    virtual std::vector<TeamEditor::Team> teamsOf(const WholeBattleState& state) const = 0;
    virtual void enrol(const std::vector<TeamEditor::Team>& teams) = 0;

    void show(const WholeBattleState& state);
    void refuse();

private:
    enum Tab { contest, exchange };

    bool isDue() const;
    void resume();
    void showPhase(const WholeBattleState& state);
    void turn();
    void openLog();

    const Contest contest_;
    DF::EWholeBattleStatus phase_{}; // none before the first answer
    Countdown untilNext_{};
    int tries_ = 0; // to hear of the next phase
    TeamEditor editor_;
    GridShop shop_;
    KuaFuFenYeLayout* bracket_ = nullptr; // from the last eight on
    ChoiceGroup tabs_;
};

std::vector<int> slotsOf(const std::vector<CardSlot>& places); // as enrolments name them
