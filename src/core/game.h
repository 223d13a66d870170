#pragma once

#include "core/EventProtocol.h"
#include "core/Timer.h"
#include "engine/scene/Scene.h"

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

// What scenes, rules and links share, and what outlives a scene.
struct SharedState {
    Timer timer;
    Weak<Scene> mainScene; // while there is one
    std::string host;      // the game server
    int port = 0;
    bool isBeat = false;            // the heartbeat runs: from the main scene on, until the session ends
    bool isPopToLogin = false;      // the server has ended the session: a lost link is no news
    bool needReConnectGame = true;  // coming back to the foreground reconnects; off while the channel's kit is open
    bool isGuideScript = false;     // the next battle is the scripted prologue
    bool BarrageLayerIsOpen = true; // chat flies across all scenes
    bool hasShownMainScene = false; // until then every crash is told to the native reporter as well

    // A purchase on the channel (qelt) whose order is asked for once more after the payment.
    std::function<void()> lastRechargeInfo; // asks for it
    bool needCallSDKPay = false;            // the order's answer goes on to the store
    Weak<Node> payLoadingLayout;            // the veil that waits for the store
};

// The application object: the stack of scenes, the global event bus (EventProtocol) and the tick of one second. Screens
// tell each other what they did through its events.
class Game : public Object, public EventProtocol, public SharedState {
public:
    void startup(); // once in a run; the functions marked AT_STARTUP run at its end
    void reset();   // a fresh client, as before startup

    // ---- scenes ---------------------------------------------------------------------------------------------------
    // The loading scene is never on the stack: the login scene that takes its place is the first entry.
    void pushScene(Ref<Scene> scene);
    void popScene(); // not the last one
    void replaceScene(Ref<Scene> scene);
    void replaceToScene(Ref<Scene> scene, int level); // over all but `level` - 1 of the scenes below
    void backToLogin();                               // no scene of the session that ends stays below
    Scene* getCurScene() const; // the top of the stack, already in the frame in which it was put there
    bool isInLogin() const { return isIn({"createLogin"}); }
    bool isIn(std::initializer_list<std::string_view> sceneNames) const; // the scene that runs

    void setTouchesBlocked(bool on);                 // keeps the player's fingers off the scene that runs
    void removeSceneRes(std::string_view sceneName); // frees the sheets that only this scene shows

private:
    std::vector<Ref<Scene>> sceneNameStack_;
};

extern Game game;

// Runs a function at the end of each startup: for modules that listen to the tick or to events without being a screen.
struct AtStartup {
    explicit AtStartup(void (*function)());
};
#define AT_STARTUP(name)                                                                                               \
    static void name();                                                                                                \
    static const AtStartup registered_##name(name);                                                                    \
    static void name()
