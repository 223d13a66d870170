#include "core/pages.h"
#include "engine/scene/Action.h"
#include "screens/signIn/loginDays.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

#include <algorithm>

// Greets the player once a day with the reward of this login, and shows what tomorrow brings.
class loginReward : public Screen {
public:
    loginReward() : Screen("res/gui/daochu/tishi_denglujiangli.json") {
        const int today = loginDays::claimed() + 1;
        fill("pl_today", loginDays::of(today));
        fill("pl_tomorrow", loginDays::of(today + 1));
        get<Widget>("img_light").run(forever(rotateBy(1, 10)));
        button("btn_claim", [this] {
            if (loginDays::claim()) popOut();
        });
    }

private:
    void fill(const char* panel, const Rewards& rewards) {
        constexpr std::size_t slots = 4;
        for (std::size_t i = 0; i < std::min(rewards.size(), slots); ++i)
            get<Panel>(panel).add(gameUtil::getRewardNode(rewards[i]));
    }
};

PAGE(loginReward)
