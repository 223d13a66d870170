/*
 * Prepares the draws, the mall's purchase popup and a shop of mixed goods. The first two read a
 * shared global, so their samples fill it through tellDraws() before they return a parameter; the
 * shop's data is the parameter itself.
 */
#include "model/draws.h"

#include "model/params/entrance.h"
#include "model/params/shops.h"
#include "tables/Mall.h"
#include "tests/pages/sample.h"

// The draws and the mall as the server tells of them at noon.
static void tellDraws() {
    dianjiangEnter::Answer state;
    for (const CharId pool : {"RK05"_id, "RK04"_id, "RK06"_id, "RK12"_id, "RK13"_id, "RK07"_id, "RE01"_id})
        state.allRukou.push_back({pool, 3725, 9, "I039"_id});
    // Every row of the mall's table gets an entry, so any of its goods can be bought in the popup.
    for (const MallRow& goods : tb::Mall) state.mallPayInfos.push_back({goods.ID, 12});
    dianjiangEnterData = state;
}

SAMPLE(dianjiangRukouLayout) {
    tellDraws();
    return PageEntrance{1};
}
SAMPLE(popBuyLayout) {
    tellDraws();
    return MallPurchase{"A008"_id};
}
SAMPLE(ShenMiShangDianLayout) {
    using enum ESHOPOPENCON;
    ShenMiShangDianEnter::Answer stock{.MoneyInfos = {{20'000}, {300}}, .RefreshTime = 3600, .RefreshCount = 2};
    // Five styles for six places; the item's comes twice, first and last.
    for (const EGoodsStyle style : {EGoodsStyle::GSY_ITEM, EGoodsStyle::GSY_EQUIP, EGoodsStyle::GSY_CARD,
                                    EGoodsStyle::GSY_STAMINA, EGoodsStyle::GSY_GOLD, EGoodsStyle::GSY_ITEM}) {
        // Equipment and cards need ids of their own, while the other styles share I039.
        const CharId id = style == EGoodsStyle::GSY_EQUIP  ? "A001"_id
                          : style == EGoodsStyle::GSY_CARD ? "H001"_id
                                                           : "I039"_id;
        // Taken before the push, so the places count from 0. The number serves as the entry's id
        // as well.
        const int place = int(stock.GoodsInfos.size());
        stock.GoodsInfos.push_back({CharId(std::uint32_t(place)), style, id, 0, 1, place, 0, 40});
        // Places 0 to 3 are flagged true. Of the other two, place 4 depends on the VIP level and
        // place 5 on diamonds.
        stock.GridInfos.push_back({place < 4, place == 4 ? SHOPOPENCON_VIPLEVEL : SHOPOPENCON_DIAMOND});
    }
    return stock;
}
