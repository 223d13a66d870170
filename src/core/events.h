#pragma once

#include "engine/scene/Node.h"

#include <string>
#include <vector>

// The global events, dispatched on `game`. Each says who sends it and who listens.

enum class UiCode {
    CCNODE_STARTUP, // a scene was entered for the first time
    CCNODE_ENTER,
    CCNODE_EXIT,
    CCNODE_CLEANUP,
    FLAYOUT_OPENED,
    FLAYOUT_CLOSED
};

// An answer or push has been handled: screens listen through onAnswer, which compares the code.
struct ServerMsg {
    int code = 0;
    int result = 0;
};

// A handler has run: whatever shows the player's record may draw it anew.
struct PlayerChanged {};

// Screens about themselves, for the tutorial.
struct UiMsg {
    UiCode code = UiCode::CCNODE_ENTER;
    Weak<Node> data{};
    int useId = 0; // 1: a camp has just been unlocked, and the tutorial may point at it
};

// A button of a dialog was pressed: the screen that opened it listens and tells its dialogs apart by their layoutTag.
struct PointMsg {
    int code = 0; // 1 confirm, 0 cancel
    std::string layoutTag{};
    Weak<Node> data{};
};

// ---- the links ----------------------------------------------------------------------------------------------------
struct GameSeverConnectSucceed {};
struct GameSeverConnectClose {};
struct GameSeverConnectFailure {};
struct LoginSeverConnectSucceed {};
struct LoginSeverConnectClose {};
struct LoginSeverConnectFailure {};
struct LoginError {}; // a request of the login road has had no answer for 12 s

// ---- the tutorial -------------------------------------------------------------------------------------------------
struct GuideMsg { // a screen has reached a step
    int taskID = 0;
    Weak<Node> data{};
};
struct GuideBtnMsg { // a button was pressed
    Weak<Node> btn{}, data{};
};
struct GuideTalkEndMsg { // a dialogue has ended: the battle goes on
    int taskID = 0;
    Weak<Node> data{};
};

// ---- what one screen tells another --------------------------------------------------------------------------------
struct UiTiliMsg {};              // stamina has come back with time
struct UpdateSmallData {};        // currencies and power have changed: the main scene draws its summary anew
struct CardsChanged {};           // cards have come or gone: what could be composed is asked for anew
struct UpdateSever {};            // another server was picked
struct ZhuceZhanghao {};          // an account has logged in or was registered
struct UpdateMainRemoveAction {}; // the settings switch the account
struct RechargePoint {};          // the recharge screen opens over the one that lacked diamonds
struct SelectBuyPoint {           // the count picker
    std::uint32_t id = 0;
    int num = 0, cost = 0, costType = 0;
};
struct SelectEquip {
    int slot = 0;
    std::int64_t tag = 0;
};
struct SelectCompose {
    std::uint32_t id = 0;
    std::int64_t tag = 0;
};
struct SelectQuality {
    std::vector<int> qualities{};
};
struct UiSelectSkill {};
struct ShangzhenPoint {}; // the line-up picker
struct MainzhanTag {      // the truce tip of the boss fragments
    int code = 0;
    std::string layoutTag{};
};
struct MigongSaizi { // the dice picker of the maze
    std::int64_t tag = 0;
};
