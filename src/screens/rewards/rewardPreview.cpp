/*
 * Lists rewards as rows of icons; the row builder keeps its own copy of them, so it does not
 * depend on how long the parameter lives.
 */
#include "widgets/Screen.h"
#include "widgets/iconRows.h"
#include "widgets/icons.h"

// What a draw or a chest can bring.
class rewardPreview : public Screen {
public:
    using Param = Rewards;

    explicit rewardPreview(const Param& rewards) : Screen("res/gui/daochu/dianjiangyulan.json") {
        button("btn_close", [this] { popOut(); });
        fillIconRows(get<ListView>("lvw_yulan"), rewards.size(),
                     [rewards](std::size_t i) { return getRewardNode(rewards[i]); });
    }
};

PAGE(rewardPreview)
