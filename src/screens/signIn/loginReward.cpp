/*
 * Shows the rewards of the next unclaimed login day and of the one after it, and claims the first.
 * Both days follow from the count of claimed days, read once as the screen is built.
 */
#include "engine/scene/Action.h"
#include "model/rewards.h"
#include "screens/signIn/loginDays.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

#include <algorithm>

// Greets the player once a day with the reward of this login, and shows what tomorrow brings.
class loginReward : public Screen {
public:
    loginReward() : Screen("res/gui/daochu/tishi_denglujiangli.json") {
        const int today = loginDays::claimed() + 1;
        showDay("pl_today", today);
        showDay("pl_tomorrow", today + 1);
        if (today >= loginDays::count()) says("lbl_tomorrow", "登录好礼已全部送完，多谢主公一路相伴~");
        get<Widget>("img_light").run(forever(rotateBy(1, 10)));
        button("btn_claim", [this] {
            // The screen closes only if the request has gone out; otherwise it stays for another
            // try.
            if (loginDays::claim()) popOut();
        });
    }

private:
    void showDay(std::string_view row, int day) {
        const Rewards rewards = rewardsOfLoginDay(day);
        constexpr std::size_t most = 4;
        // At most four rewards fit in a row; further ones are not shown.
        for (std::size_t i = 0; i < std::min(rewards.size(), most); ++i)
            get<Panel>(row).add(getShortRewardNode(rewards[i]));
    }
};

PAGE(loginReward)
