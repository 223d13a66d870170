/*
 * Turns a numeric code into a page, a popup or a jump of the main scene. Codes that need a call of
 * their own are handled in the switch; the others are looked up in ways, where a popup name goes
 * straight to popUp() and the rest pass view and stage to jumpToNextView(). An unknown code
 * changes nothing and gives false.
 */
#include "screens/tasks/goTo.h"

#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/gates.h"
#include "model/levels.h"
#include "model/params/barracks.h"
#include "model/params/dialogs.h"
#include "screens/main/mainScene.h"
#include "screens/main/uiNavi.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <functional>
#include <iterator>

namespace {

// The main scene knows the way to most features, and what they ask of the player.
constexpr std::string_view harem = "btn_toHarem", stages = "btn_campaign", arena = "btn_ladder", riding = "btn_riding",
                           friends = "btn_friendList", draws = "leadToDraws", workshop = "btn_workshop",
                           ranking = "btn_ranking", recharge = "btn_buyDiamonds", vip = "btn_vip",
                           vitality = "btn_vitality", bag = "btn_bag", tasks = "btn_tasks";

// Either popUp is set, or view with an optional stage; an entry with popUp never reaches the main
// scene.
struct Way {
    int code;
    std::string_view view{}; // of the main scene
    CharId stage{};
    const char* popUp = nullptr;
};
constexpr Way ways[] = {{3, harem},
                        {4, stages},
                        {5, stages, "N197"_id},
                        {6, stages, "F000"_id},
                        {7, stages, "N277"_id},
                        {9, {}, {}, "diamondToGold"},
                        {10, draws},
                        {11, arena},
                        {12, riding},
                        {13, ranking},
                        {14, workshop},
                        {15, "btn_strengthening"},
                        {16, recharge},
                        {19, tasks},
                        {20, friends},
                        {21, vip},
                        {22, vitality},
                        {23, bag},
                        {24, "leadToMall"}};

bool openTraining() {
    const bool isOpen = getPlayerLv() >= DF::LEVEL_LIMIT_LIANBIN;
    isOpen ? popUp("diamondToCampExp") : notice("trainingOpens", DF::LEVEL_LIMIT_LIANBIN);
    return isOpen;
}

} // namespace

bool goTo(int code) {
    switch (code) {
    case 1: return pages::push("updateLayout", CampPlace{1});
    case 2: return openTraining();
    case 8: return pages::show("popTiliBuzuLayout", {}, Layers::page);
    // The gate is tested first: when it is closed, nothing is pushed and the player stays.
    case 17: return getModuleSwitch("VolumeEnter") && pages::push("cardBoxLayout");
    case 18: return pages::push("Activity");
    default: break;
    }
    const auto way = std::ranges::find(ways, code, &Way::code);
    if (way == std::end(ways)) return false;
    if (way->popUp) {
        popUp(way->popUp);
        return true;
    }
    // Whether the jump led anywhere is read from what it changed. The name is copied to hold the
    // old value through the jump; a different top page or a different scene counts as having gone.
    const std::string before(uiNavi.top());
    const Scene* scene = game.getCurScene();
    currentMainScene()->jumpToNextView(way->view, way->stage);
    return uiNavi.top() != before || game.getCurScene() != scene;
}
