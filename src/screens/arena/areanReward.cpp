/*
 * Shows what the rank handed in with LadderPlace earns. The board and its lights appear at once,
 * while the amounts wait for ArenaRewardShow, whose bands of ranks are searched for the one that
 * holds the rank; show then fills the panel from it.
 */
#include "model/messages/arena.h"
#include "model/params/arena.h"
#include "model/rewards.h"
#include "widgets/RankBoard.h"
#include "widgets/Screen.h"
#include "widgets/effects.h"
#include "widgets/icons.h"

#include <algorithm>
#include <utility>

// What the player's rank on the ladder earns every evening.
class areanReward : public Screen {
public:
    using Param = LadderPlace;

    explicit areanReward(const Param& place = {}) : Screen("res/gui/daochu/jingjichang_tanchuang.json") {
        button("btn_close", [this] { popOut(); });
        layout().onTap([this] { popOut(); });
        showRank(layout(), place.rank);
        says("lbl_lucky", "%d", place.luckNum);
        for (const auto& [light, x] : {std::pair{"img_light1", 380.0}, {"img_light2", 50.0}}) // along the board's edges
            streamerAction(get<Widget>(light), {x, get<Widget>(light).position().y});
        // The rank is copied into the callback, since place is a reference that may be gone when
        // the answer comes.
        insist(ArenaRewardShow{}, [this, rank = place.rank](const ArenaRewardShow::Answer& answer) {
            const auto band = std::ranges::find_if(answer.ArenaReward, [rank](const ArenaRewardShow::Band& one) {
                // Both ends belong to the band: 11 to 20 holds rank 11 and rank 20.
                return one.IRank <= rank && rank <= one.FRank;
            });
            // A rank in no band leaves the panel empty.
            if (band != answer.ArenaReward.end()) show(*band);
        });
    }

private:
    void show(const ArenaRewardShow::Band& band) {
        Panel& rewards = get<Panel>("pl_rewards");
        rewards.add(getGoldCoin(Coin::prestige, band.ARRep));
        rewards.add(getGoldCoin(Coin::gold, band.ARGold));
        for (const ArenaRewardShow::Item& item : band.ARItems) {
            if (!item.ItemID) break; // fills the list up
            rewards.add(getRewardNode({.kind = RewardKind::item, .id = item.ItemID, .num = item.ItemCount}));
        }
    }
};

PAGE(areanReward)
