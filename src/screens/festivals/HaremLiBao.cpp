#include "screens/festivals/GiftPack.h"

// The lantern festival's pack, from the beauties.
class HaremLiBao : public GiftPack {
public:
    explicit HaremLiBao(const Param& part)
        : GiftPack("res/gui/daochu/hougongdalibao.json", EGoodsState::GS_YUANXIAOXIANDING, part) {}
};

PAGE(HaremLiBao)
