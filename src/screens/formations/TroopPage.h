#pragma once

#include "model/params/formations.h"
#include "widgets/FormationGrid.h"
#include "widgets/Screen.h"

// The line-up of a troop apart from the main team: who stands in its camps, who waits behind them, and in which order
// they fight. What the player changes counts once the server has it.
//
//   commonEmbattleLayout  the harem's troop
//   BuZhengLayout         that of the nations' realms, and of the maze
//   shangZhenLayout       the picker of their heroes, and of the contests'
//   tibuLayout            their substitutes
//
// The main team has embattleLayout for its order, and upgradeItem for its heroes.
class TroopPage : public Screen {
public:
    TroopPage(TroopType type, EditedLineUp lineUp, const std::vector<TextRun>& whom);
    void uncovered() override; // the picker has changed who is there

protected:
    void save(std::function<void(int result)> refused = {}); // and leave

private:
    const TroopType type_;
    const EditedLineUp lineUp_;
    FormationGrid grid_;
};
