#pragma once

#include "model/messages/arena.h"
#include "widgets/BetPanel.h"
#include "widgets/Bracket.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/Screen.h"

// The last eight of a contest between servers, area by area: who has won so far, the reports of each match, and a bet
// on the champion while nobody has fought yet. It lies on the contest's page.
class KuaFuFenYeLayout : public Screen {
public:
    KuaFuFenYeLayout(const WholeBattleState& state, DF::EWholeBattleType type);
    void update(const WholeBattleState& state); // and back to the first area

private:
    void showArea(int area);
    void showBet(const std::vector<Entrant>& eight);
    void openBets(bool on);
    void bet();
    void openReports(int match);
    void openOwnReports() const;
    DF::EWholeBattleArea area() const { return DF::EWholeBattleArea(area_); }

    WholeBattleState state_;
    const DF::EWholeBattleType type_;
    const DF::EWholeBattleArea ownArea_; // where the player has enrolled
    int area_ = 0;
    Bracket bracket_;
    BetPanel bets_;
    ChoiceGroup areas_;
};
