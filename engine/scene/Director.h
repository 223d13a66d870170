#pragma once

#include "engine/scene/Scene.h"
#include "engine/scene/Touch.h"

#include <functional>
#include <string>
#include <vector>

// What happens in a frame, in this order:
//   native events, links and HTTP answers -> touches and keys -> actions -> animations -> per-frame updates ->
//   the condition queue -> scene changes -> drawing -> release of what was removed
//
// The one thread of the game runs all of it. Slow work beside it hands in its result through `post`.
class Director {
public:
    // ---- scenes: all changes take effect after the current frame's callbacks; only the last one of them is entered --
    void push(Ref<Scene> scene); // the covered scene gets exit only, its actions and delays rest
    void pop();                  // ignored while one scene is left
    void popToLevel(int level);
    void replace(Ref<Scene> scene); // the old one's exit and clean-up run before the new one's enter
    Scene* running() const;         // none before the first; the new one while its enter hook runs
    int sceneCount() const;
    // What has just come shows as soon as its pictures are there, at the latest after 0.3 s. Until then the one that it
    // covers stays in sight, and touches wait. Scenes come so by themselves. A dialogue covers its scene.
    void reveal(Ref<Node> fresh, Ref<Node> before);

    // ---- time -------------------------------------------------------------------------------------------------------
    static constexpr double frameSeconds = 1.0 / 30;
    double timeScale = 1;           // stretches actions, delays, updates, animations and particles
    double unscaledSeconds() const; // real length of the current frame, for watchdogs and steady backgrounds
    // Polled once a frame until it holds; then `call` runs once. Tied to no node: the id takes it back.
    int when(std::function<bool()> holds, std::function<void()> call);
    void forget(int condition);
    void post(std::function<void()> call); // from any thread: runs at the start of the next frame

    // ---- the screen -------------------------------------------------------------------------------------------------
    static constexpr double designWidth = 640;
    Size visibleSize() const; // 640 wide, as high as the device's shape makes it
    void setScreenSize(int pixelWidth, int pixelHeight);

    // ---- running ----------------------------------------------------------------------------------------------------
    void frame(double realSeconds, Canvas* canvas = nullptr); // headless without a canvas: everything but drawing
    void draw(Canvas& canvas);
    void end(); // the application closes after this frame
    bool hasEnded() const;
    void reset(); // drops every scene and call, as before the first one; also from within a frame

    // ---- input: from the window, from tests and from the driver -----------------------------------------------------
    void touchBegan(Vec2 point);
    void touchMoved(Vec2 point);
    void touchEnded(Vec2 point);
    const Touch& touch() const; // the running one, or the last: where the finger is, for any touch function
    // Takes the running touch away from all who have it. Called as it ends, it does so for those below alone: a swipe
    // over a button isn't a tap on it.
    void touchCancelled();
    // Quick taps at one place are meant for what the player saw there when they began: whatever comes up beneath the
    // finger hears nothing of them, until it rests or goes elsewhere. Widgets ask by themselves.
    bool isTouchMeantFor(const Node& node);
    void key(const std::string& name); // released: "Back", "Return", "Backspace" ...
    void text(const std::string& typed);
    // The newest listener is asked first; true stops there. Lives as long as its owner.
    void onKey(Object& owner, std::function<bool(const std::string& name)> listener);
    void onText(Object& owner, std::function<bool(const std::string& typed)> listener);

    // Keeps an object until the end of the frame: whatever is removed inside a callback.
    void keep(Ref<Object> object);
    struct State;

private:
    friend class Node;
    void enrol(Node& node);   // it has actions, an animation or an update
    void dismiss(Node& node); // it has left what is shown
    void dropTopScene();
    void release();
    State& state() const;
    mutable State* state_ = nullptr; // stays when the program ends: destructors call the director
    int frame_ = 0;                  // counts them, also across resets
    bool inFrame_ = false;
};

extern Director director;

// Calls in real time, whatever scene runs and however fast scenes play: the sockets, the game's clock, the end of the
// music. It ends with the object, also inside its own call.
class Polling {
public:
    Polling() = default;
    Polling(double seconds, std::function<void()> call);
    ~Polling();
    Polling(Polling&&) noexcept;
    Polling& operator=(Polling&&) noexcept; // ends the one before
    void stop();
    bool isRunning() const { return id_ != 0; }

private:
    int id_ = 0;
};
