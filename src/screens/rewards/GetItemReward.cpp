#include "widgets/Screen.h"
#include "widgets/fitHeight.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <utility>

// What the player has just received, in rows of four. It follows almost every claim: mails, tasks, purchases, chests.
class GetItemReward : public Screen {
public:
    using Param = RewardReveal;

    explicit GetItemReward(const Param& param) : Screen("res/gui/daochu/tishi02_1.json") {
        constexpr std::size_t most = 20, columns = 4;
        says("lbl_title", param.title.empty() ? "嘻嘻,主公请笑纳！" : param.title);
        button("btn_close", [this] { popOut(); });
        const std::size_t shown = std::min(param.rewards.size(), most);
        Panel& cells = get<Panel>("pl_cells");
        if (shown < columns) // few stand further apart
            cells.setArrangement({.flow = Flow::row, .gap = shown == 2 ? 76.0 : 66.0, .centred = true});
        else
            cells.setArrangement({.flow = Flow::grid, .gap = 26, .padding = {.left = 33}, .columns = columns});
        for (std::size_t i = 0; i < shown; ++i) cells.add(getRewardNode(param.rewards[i]));

        constexpr double frame = 220, row = 120;
        const double rows = double((std::max<std::size_t>(shown, 1) + columns - 1) / columns);
        get<Widget>("pl_di").place().height = frame + rows * row;
        fitBoard(get<Widget>("pl_di"));
    }

    void onEnter() override { // whoever shows it stands on a floor that knows no motions
        if (!std::exchange(hasEntered_, true)) popIn(*this);
    }

private:
    bool hasEntered_ = false;
};

PAGE(GetItemReward)
