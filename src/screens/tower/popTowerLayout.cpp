/*
 * Fills a list with one row per climber, in the order given, and closes at a button.
 */
#include "engine/ui/Layout.h"
#include "model/params/tower.h"
#include "widgets/FighterHead.h"
#include "widgets/Screen.h"

// Who has come about as far up the tower: the player and their friends.
class popTowerLayout : public Screen {
public:
    using Param = FloorNeighbours;

    explicit popTowerLayout(const Param& floor) : Screen("res/gui/daochu/tishi05_100ceng.json") {
        button("btn_close", [this] { close(); });
        for (const Climber& climber : floor.climbers) {
            Widget& row =
                get<ListView>("lvw_climbers").append(buildLayout("res/gui/daochu/tishi05100ceng_danwei.json"));
            // Without a leader the place for the head stays as the layout has it, but name and
            // floor still show.
            if (climber.leader) showFighter(row.get<Widget>("pl_head"), climber.leader);
            row.says("lbl_name", climber.name);
            row.says("lbl_floor", "%d层", climber.floor);
        }
    }
};

PAGE(popTowerLayout)
