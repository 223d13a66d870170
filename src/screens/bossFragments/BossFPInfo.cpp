/*
 * Lists two ways to earn friend points, as rows that bossCards::addWay builds; both lead to
 * friendLayout, and btn_guanbi takes the page away.
 */
#include "core/pages.h"
#include "screens/bossFragments/bossCards.h"
#include "widgets/Screen.h"

// The player lacks friend points: how friends bring them.
class BossFPInfo : public Screen {
public:
    BossFPInfo() : Screen("res/gui/daochu/BossHuoQuYouQingDian.json") {
        button("btn_guanbi", [this] { popOut(); });
        for (const auto& [icon, words] :
             {std::pair{"res/icons/item/icon_zengsongtili.png", "前往好友界面给好友送体力"},
              std::pair{"res/icons/item/icon_haoyousongli.png", "前往好友界面给好友送礼物"}})
            bossCards::addWay(get<ListView>("lvw_liebiaogundong"), icon, words, [] { pages::push("friendLayout"); });
    }
};

PAGE(BossFPInfo)
