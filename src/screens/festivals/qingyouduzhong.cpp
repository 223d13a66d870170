#include "core/notices.h"
#include "model/inventory.h"
#include "screens/festivals/FestivalScreen.h"
#include "tables/Mall.h"
#include "widgets/icons.h"

// A piece of equipment for everybody on Valentine's day, once.
class qingyouduzhong : public FestivalScreen {
public:
    explicit qingyouduzhong(const Param& part) : FestivalScreen("res/gui/daochu/qingyouduzhong.json", part) {
        button("btn_close", [this] { popOut(); });
        button("btn_take", [this] { take(); });
        const MallRow* gift = tb::MallOfState.find(EGoodsState::GS_VALENTINE);
        if (!gift || gift->GoodsStyle != EGoodsStyle::GSY_EQUIP) return;
        get<Panel>("pl_gift").add(
            getEquipNode(getEquipForID(gift->TargetID), 0, {.showsName = true, .isTouchable = true}));
    }

private:
    void ask() override {
        insist(
            QingRenJieEnter{handle},
            [this](const QingRenJieEnter::Answer& answer) {
                gift_ = answer.uiActivityID;
                get<Widget>("btn_take").setEnabled(answer.uiIsGet == 0);
            },
            silently);
    }
    void take() {
        send(QingRenJieGet{gift_}, [this](const QingRenJieGet::Answer&) {
            notice("HARDMSG_0108");
            get<Widget>("btn_take").setEnabled(false);
        });
    }

    CharId gift_{}; // as the server calls it, which tells why one without a name can't be had
};

PAGE(qingyouduzhong)
