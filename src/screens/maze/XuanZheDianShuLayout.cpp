/*
 * Shows the cost and six buttons, and hands the points of the one pressed to the callback in its
 * parameter; a tap on pl_around closes it without a choice.
 */
#include "model/params/maze.h"
#include "widgets/Screen.h"

#include <array>

// The divine die falls as the player wants it: they choose the points here.
class XuanZheDianShuLayout : public Screen {
public:
    using Param = ChosenRoll;

    explicit XuanZheDianShuLayout(const Param& roll) : Screen("res/gui/daochu/XuanZheDianShu.json") {
        says("lbl_cost", "%d", roll.cost);
        get<Widget>("pl_around").onTap([this] { close(); });
        constexpr std::array dice{"btn_kace",   "btn_kace_0",   "btn_kace_0_1",
                                  "btn_kace_1", "btn_kace_0_2", "btn_kace_0_1_2"};
        // The place in the array gives the points: btn_kace, the first, means 1, and
        // btn_kace_0_1_2, the last, means 6.
        for (int points = 1; points <= int(dice.size()); ++points)
            button(dice[std::size_t(points - 1)], [this, points, chosen = roll.chosen] {
                close();
                chosen(points);
            });
    }
};

PAGE(XuanZheDianShuLayout)
