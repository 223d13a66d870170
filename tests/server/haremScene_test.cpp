/*
 * Gives three presents to a beauty by tapping a row of the list in the harem scene. The bag must
 * lose three presents, and the harem must gain as many levels as its beauties do together.
 */
#include "engine/ui/Scroll.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "server/roles.h"
#include "tests/server/GameTest.h"

using namespace gameUtil;

// A present raises a beauty's favour, and a new level of hers the harem's, whatever shows by then.
TEST_F(GameTest, PresentsRaiseTheHaremWithItsBeauties) {
    enterAs(veteranRole("子龙"));
    pages::pushScene("haremScene");
    frames(1);
    const auto presents = [] {
        std::int64_t sum = 0;
        for (const ItemRow& item : tb::Item) sum += item.BelongTo == 5 ? getItemNum(item.ID) : 0;
        return sum;
    };
    const std::int64_t before = presents();
    const int levels = getHaremBeauityLvs(), haremLv = player().m_uiHaremLv;
    for (int i = 0; i < 3; ++i) {
        // The row is fetched anew each time, as giving a present may rebuild the list.
        Widget& row = director.running()->get<ListView>("lvw_wupin").row(4);
        const Vec2 point = row.worldBox().centre();
        director.touchBegan(point);
        director.touchEnded(point);
        frames(1);
        while (Node* show = director.running()->findNode("commEffect")) show->removeFromParent();
    }
    EXPECT_EQ(presents(), before - 3);
    EXPECT_GT(getHaremBeauityLvs(), levels);
    // Compares the gains and not the levels: if the beauties gain 2 together, the harem gains 2.
    EXPECT_EQ(player().m_uiHaremLv - haremLv, getHaremBeauityLvs() - levels);
    tap("btn_back");
    frames(1);
    EXPECT_TRUE(game.isIn({"mainScene"}));
}
