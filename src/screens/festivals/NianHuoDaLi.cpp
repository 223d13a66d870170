#include "screens/festivals/GiftPack.h"

// What a household needs for the spring festival.
class NianHuoDaLi : public GiftPack {
public:
    explicit NianHuoDaLi(const Param& part)
        : GiftPack("res/gui/daochu/nianhuidalibao.json", EGoodsState::GS_CHUNJIEXIANDING, part) {}
};

PAGE(NianHuoDaLi)
