#include "core/notices.h"
#include "model/PlayerRecord.h"
#include "model/messages/shops.h"
#include "model/rewards.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"
#include "widgets/iconPlaces.h"

// What the first recharge brings. It is claimed here once the recharge is made; before that the way leads there.
class popFirstCharge : public Screen {
public:
    popFirstCharge() : Screen("res/gui/daochu/chongzhijiangli.json") {
        constexpr int noRecharge = 1;
        const bool isDue = player().m_dwGetFR != noRecharge;
        button("btn_close", [this] { popOut(); });
        button("btn_claim", [] { lr.req(FirstCharge{pack}); }).setVisible(isDue);
        button("btn_recharge", [this] { openRecharge([this] { close(); }); }).setVisible(!isDue);
        onAnswer<FirstCharge>(
            [this](const FirstCharge::Answer&) {
                notice("HARDMSG_0043");
                close();
            },
            silently);
        addRewards(get<Panel>("pl_gifts"), rewardsOfGift(pack));
    }

private:
    static constexpr CharId pack = "B001"_id;
};

PAGE(popFirstCharge)
