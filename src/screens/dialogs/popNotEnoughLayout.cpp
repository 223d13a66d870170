#include "core/game.h"
#include "model/levels.h"
#include "model/params/dialogs.h"
#include "tables/VipExp.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"
#include "widgets/iconPlaces.h"

#include <algorithm>

// The player lacks diamonds, a VIP rank or purchases for today: what the next rank brings, and the way to it.
class popNotEnoughLayout : public Screen {
public:
    using Param = Shortage;

    explicit popNotEnoughLayout(const Param& shortage = {}) : Screen("res/gui/daochu/daoju_tishi01.json") {
        const int rank = getVipRank(), highest = int(tb::VipExp.count()) - 1;
        const int next = std::min(rank + 1, highest);
        const std::int64_t missing = rank == highest ? 0 : tb::VipExp[rank + 1].TotalExp - player().m_uiVipEXP;
        if (!shortage.title.empty()) says("lbl_title", shortage.title);
        says("lbl_nowRank", "VIP%d", rank);
        says("lbl_nextRank", "VIP%d", next);
        says("lbl_needDia", "%d", missing);
        says("lbl_vipGifts", "VIP%d 尊享礼包", next);
        addRewards(get<Panel>("pl_gifts"), rewardsOfVipPack(next));
        button("btn_back", [this] { close(); });
        button("btn_charge", [this] { openRecharge([this] { giveWay(); }); });
    }

private:
    void giveWay() { // whatever scene it stands on
        close();
        if (!game.isIn({"mainScene"})) game.popScene();
    }
};

PAGE(popNotEnoughLayout)
