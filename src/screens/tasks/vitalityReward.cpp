/*
 * Shows what a chest holds and lets the player claim it, or buy the missing points for the weekly
 * one. The caller decides through canClaim whether claiming is allowed at first; an answered
 * purchase calls allow(true), which unlocks the claim and refreshes the price.
 */
#include "core/events/player.h"
#include "engine/base/format.h"
#include "model/messages/activities.h"
#include "model/params/tasks.h"
#include "model/rewards.h"
#include "tables/Task.h"
#include "widgets/Screen.h"
#include "widgets/ask.h"
#include "widgets/iconPlaces.h"

#include <algorithm>

// A chest of the daily activity. What is missing for the one of the week can be bought.
class vitalityReward : public Screen {
public:
    using Param = VitalityChest;

    explicit vitalityReward(const Param& chest) : Screen("res/gui/daochu/tishi010_tilibuzu_0.json") {
        constexpr std::size_t icons = 4;
        button("btn_close", [this] { popOut(); });
        on<NewDay>([this](const NewDay&) { popOut(); }); // the chest comes by letter
        button("btn_claim", [this, id = chest.id] {
            // Closes only when req() reports success; otherwise the player can press again.
            if (lr.req(SendReward{{id}, 1})) popOut();
        });
        button("btn_buy", [] {
            ask(
                format("是否花费%d钻石直接领取奖励？", {price()}), [] { lr.req(BuyWeekVitality{}); }, {},
                "vitalityReward");
        }).setVisible(chest.id == "Q005"_id);
        addRewards(get<Panel>("pl_icons"), moneyFirst(rewardsOf(tb::Task[chest.id])), icons);
        // Has to follow setVisible() above, so that a hidden btn_buy is taken into account.
        get<Panel>("pl_buttons").lineUpAgain();
        onAnswer<BuyWeekVitality>([this](const BuyWeekVitality::Answer&) { allow(true); });
        allow(chest.canClaim);
    }

private:
    static Rewards moneyFirst(Rewards rewards) {
        // Gold, then diamonds, then the rest in their old order.
        std::ranges::stable_sort(rewards, {}, [](const Reward& reward) {
            return reward.kind == RewardKind::gold ? 0 : reward.kind == RewardKind::diamond ? 1 : 2;
        });
        return rewards;
    }

    static int price() {
        constexpr int goal = 600, diamondsAPoint = 5;
        // At 450 points 150 are missing, which makes 750 diamonds; from 600 on the price is 0 and
        // allow() disables buying.
        return std::max(goal - player().m_uiScore, 0) * diamondsAPoint;
    }

    void allow(bool claim) {
        for (const auto& [name, on] : {std::pair{"btn_claim", claim}, {"btn_buy", price() > 0}}) {
            get<Widget>(name).setBright(on);
            get<Widget>(name).setEnabled(on);
        }
        get<Button>("btn_buy").setTitle(std::to_string(price()) + "钻石购买");
    }
};

PAGE(vitalityReward)
