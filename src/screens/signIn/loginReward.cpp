#include "engine/scene/Action.h"
#include "model/rewards.h"
#include "screens/signIn/loginDays.h"
#include "widgets/Screen.h"
#include "widgets/iconPlaces.h"

// Greets the player once a day with the reward of this login, and shows what tomorrow brings.
class loginReward : public Screen {
public:
    loginReward() : Screen("res/gui/daochu/tishi_denglujiangli.json") {
        const int today = loginDays::claimed() + 1;
        constexpr std::size_t slots = 4;
        addRewards(get<Panel>("pl_today"), rewardsOfLoginDay(today), slots);
        addRewards(get<Panel>("pl_tomorrow"), rewardsOfLoginDay(today + 1), slots);
        if (today >= loginDays::count()) says("lbl_tomorrow", "登录好礼已全部送完，多谢主公一路相伴~");
        get<Widget>("img_light").run(forever(rotateBy(1, 10)));
        button("btn_claim", [this] {
            if (loginDays::claim()) popOut();
        });
    }
};

PAGE(loginReward)
