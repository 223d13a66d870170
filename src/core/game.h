#pragma once

#include "core/EventProtocol.h"
#include "core/Timer.h"
#include "engine/scene/Scene.h"

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

// The application object: the stack of scenes, the global event bus (EventProtocol) and the tick of one second. Screens
// tell each other what they did through its events; the few fields below are shared state that outlives a scene.
class Game : public Object, public EventProtocol {
public:
    void startup(); // once in a run; the functions marked AT_STARTUP run at its end
    void reset();   // a fresh client, as before startup

    // ---- scenes ---------------------------------------------------------------------------------------------------
    // loading scene is never on the stack: the login scene that takes its place is the first entry.
    void pushScene(Ref<Scene> scene);
    void popScene(); // not the last one
    void replaceScene(Ref<Scene> scene);
    void replaceToScene(Ref<Scene> scene, int level); // over all but `level` - 1 of the scenes below
    Scene* getCurScene() const; // the top of the stack, already in the frame in which it was put there
    bool isInLogin() const { return isIn({"createLogin"}); }
    bool isIn(std::initializer_list<std::string_view> sceneNames) const; // the scene that runs

    // Keeps a player's fingers off while something moves: the last release lets them through again.
    void setPinbiLyoutTouchEnabled(bool on);

    void removeSceneRes(std::string_view sceneName); // frees the sheets that only this scene shows

    // ---- shared state ---------------------------------------------------------------------------------------------
    Timer timer;
    Weak<Scene> mainScene; // while there is one
    std::string host;      // the game server
    int port = 0;
    bool isBeat = false;            // the heartbeat runs: from the main scene on, until the session ends
    bool isPopToLogin = false;      // the server has ended the session: a lost link is no news
    bool needReConnectGame = true;  // coming back to the foreground reconnects; off while the channel's kit is open
    bool isGuideScript = false;     // the next battle is the scripted prologue
    bool hasShownMainScene = false; // until then every crash is told to the native reporter as well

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
