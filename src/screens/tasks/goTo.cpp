#include "screens/tasks/goTo.h"

#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/store/Store.h"
#include "model/gates.h"
#include "model/levels.h"
#include "model/params/barracks.h"
#include "model/params/dialogs.h"
#include "model/stages.h"
#include "screens/main/mainScene.h"
#include "screens/main/uiNavi.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <functional>
#include <iterator>

using namespace gameUtil;

namespace {

// The main scene knows the way to most features, and what they ask of the player.
constexpr std::int64_t harem = 10003, stages = 10010, arena = 10011, riding = 10012, friends = 10013, draws = 10014,
                       workshop = 10002, ranking = 187825, recharge = 337929, vip = 293180, vitality = 256802,
                       bag = 10005, tasks = 201734;

struct Way {
    int code;
    std::int64_t view = 0; // of the main scene
    CharId stage{};
    const char* popUp = nullptr;
};
constexpr Way ways[] = {{3, harem},
                        {4, stages},
                        {5, stages, "N197"_id},
                        {6, stages, "F000"_id},
                        {7, stages, "N277"_id},
                        {9, 0, {}, "diamondToGold"},
                        {10, draws},
                        {11, arena},
                        {12, riding},
                        {13, ranking},
                        {14, workshop},
                        {16, recharge},
                        {19, tasks},
                        {20, friends},
                        {21, vip},
                        {22, vitality},
                        {23, bag}};

bool openTraining() {
    if (getPlayerLv() < DF::LEVEL_LIMIT_LIANBIN) return notice("trainingOpens", DF::LEVEL_LIMIT_LIANBIN), false;
    popUp("diamondToCampExp");
    return true;
}

bool openStrengthening() { // and the hint at its button has done its work
    store.set(playerKey(hardCoded("guildJinLian01")), 0);
    const StageRow* opensIt = getStageID(18, 1, EStageType::StageCommon);
    if (!opensIt || !stageIsEnd(opensIt->ID)) return notice("HARDMSG_0110"), false;
    return pages::push("EquipStrengthen");
}

} // namespace

bool goTo(int code) {
    switch (code) {
    case 1: return pages::push("updateLayout", CampPlace{1});
    case 2: return openTraining();
    case 8: return pages::show("popTiliBuzuLayout", StaminaShortage{true}, Layers::page);
    case 15: return openStrengthening();
    case 17: return getMoudleSwitch("VolumeEnter") && pages::push("cardBoxLayout");
    case 18: return pages::push("Activity");
    default: break;
    }
    const auto way = std::ranges::find(ways, code, &Way::code);
    if (way == std::end(ways)) return false;
    if (way->popUp) return popUp(way->popUp), true;
    const std::string before(uiNavi.top());
    currentMainScene()->jumpToNextView(way->view, way->stage);
    return uiNavi.top() != before;
}
