/*
 * Fills a dialog from the table row of one contestant, opens and closes the large picture by taps,
 * and leads on to the support dialog while votes are left today.
 */
#include "core/Layers.h"
#include "core/notices.h"
#include "screens/support/votes.h"
#include "tables/CommodityinformationTB.h"
#include "widgets/Screen.h"
#include "widgets/popIn.h"

// Somebody who stands for election: her picture, a few words about her, and the way to support her.
class BeautyInfo : public Screen {
public:
    using Param = Contestant;

    explicit BeautyInfo(const Param& contestant) : Screen("res/gui/daochu/RenQiNvShenDanWei.json") {
        const CommodityinformationTBRow& profile = tb::CommodityinformationTB[contestant.goods];
        // Entries 1 to 4 go to the labels of the same number and entry 5 to the label after them,
        // so a row needs at least six entries counted from 0.
        for (int line = 1; line <= 4; ++line) says("lbl_shuju" + std::to_string(line), profile.Info[line]);
        says("lbl_xuanyan_4_5", profile.Info[5]);
        get<Image>("img_nvshentouxiang").setPicture(profile.IconPath);
        get<Image>("img_large").setPicture(profile.IconPath);
        Widget& whole = get<Widget>("pl_large");
        for (const char* part : {"img_nvshentouxiang", "lbl_large"})
            bind(get<Widget>(part), [&whole] { whole.setVisible(true); });
        whole.onTap([&whole] { whole.setVisible(false); });
        for (const char* part : {"pl_jicudi_0", "pl_card", "btn_close"}) get<Widget>(part).onTap([this] { popOut(); });
        get<Widget>("pl_card").setYielding(false); // the dialog itself
        // The contestant is copied, as the parameter may be gone by the time of the tap. The votes
        // are counted at the tap, so those cast since the page opened are included.
        button("btn_woxihuanni", [contestant] {
            if (votes::leftToday() <= 0) return say("Lirra说今天的支持次数已用完");
            popUp("PopBuySupport", contestant, Layers::popup);
        });
    }
};

PAGE(BeautyInfo)
