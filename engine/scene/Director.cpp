/*
 * Runs the program frame by frame: a frame hands out queued calls and input, passes time to the
 * busy nodes, asks the conditions, changes scenes, draws, and lets go of what was put aside.
 * Touches, keys, pushes, pops and replacements are only queued when they are asked for and carried
 * out at a fixed point of the frame, so they don't alter the stack of scenes under a running
 * callback. A reset swaps the State for a new one while loops may still be going through the old.
 * Polls, posted calls and the counters for ids lie outside of it.
 */
#include "engine/scene/Director.h"

#include "engine/base/guard.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/NativeEvents.h"
#include "engine/scene/NodeExtras.h"
#include "engine/scene/TouchDispatcher.h"

#include <algorithm>
#include <mutex>
#include <optional>

Director director;

namespace {

struct Condition {
    int id;
    std::function<bool()> holds;
    std::function<void()> call;
};

struct InputListener {
    Weak<Object> owner;
    std::function<bool(const std::string&)> call;
};

// Calls in real time. They outlive every scene, and the program's own end.
struct Poll {
    int id;
    double seconds, left;
    // Shared, so that the copy made by callPolls keeps the function alive while it runs, even if
    // it stops its own polling.
    std::shared_ptr<std::function<void()>> call;
};
std::vector<Poll>& polls() {
    static auto& all = *new std::vector<Poll>;
    return all;
}
// Counted up before use, so ids begin at 1 and 0 is free to mean a Polling that has nothing to
// stop.
int lastPoll = 0, lastCondition = 0;

using Calls = std::vector<std::function<void()>>;

// What has just come, and what stays in sight until its pictures are there.
struct Arrival {
    std::vector<Ref<Node>> fresh; // the first covers what was before, the others stand above it
    Ref<Node> before;
    // Seconds of real time left to wait; at 0 the new scene shows even if pictures are still
    // missing.
    double patience = 0.3;

    bool isOver(Canvas& canvas) const {
        const auto isThere = [&canvas](const Ref<Node>& one) {
            // One that has left the tree meanwhile must not hold up the others.
            return !one->isRunning() || canvas.hasPicturesOf(*one);
        };
        return patience <= 0 || std::ranges::all_of(fresh, isThere);
    }
    // If a whole scene is coming, the one before is drawn alone, or nothing if there was none.
    // Otherwise the new nodes stand within the running scene, which is drawn with them hidden and
    // `before` shown; visibility is put back afterwards.
    void drawBefore(Canvas& canvas, Scene& scene) const {
        if (fresh.front().get() == &scene) return before ? canvas.draw(*before) : void();
        const bool wasVisible = before->isVisible();
        for (const Ref<Node>& one : fresh) one->setVisible(false);
        before->setVisible(true);
        guarded("drawing", [&] { canvas.draw(scene); });
        for (const Ref<Node>& one : fresh) one->setVisible(true);
        before->setVisible(wasVisible);
    }
};

// What any thread may hand in at any time, so it stays put when the director is reset.
std::mutex postLock;
Calls posted;

// Empties the list under the lock but leaves the calling to others, so a posted call may itself
// post without a deadlock; that one comes a frame later.
Calls takePosted() {
    const std::lock_guard lock(postLock);
    return std::exchange(posted, {});
}

// Collects what is due before calling anything, because a call may start or stop polls and so
// change the vector. For the same reason each is looked up again by its id just before its turn.
void callPolls(double seconds) {
    std::vector<Poll> due;
    for (Poll& poll : polls()) {
        poll.left -= seconds;
        if (poll.left > 1e-9) continue;
        // With an interval of 0.5 and 0.1 left, a frame of 0.25 leaves 0.35, so the rhythm is
        // kept. A frame of 2 would give -1.4, which becomes 0: one more call comes in the next
        // frame and the rest are dropped.
        poll.left = std::max(poll.left + poll.seconds, 0.0); // one call a frame, however long that took
        due.push_back(poll);
    }
    for (const Poll& poll : due)
        if (std::ranges::find(polls(), poll.id, &Poll::id) != polls().end()) guarded("a polling call", *poll.call);
}

} // namespace

struct Director::State : Object {
    std::vector<Ref<Scene>> scenes;
    Calls changes;           // of the scenes, once the frame's callbacks are through
    std::vector<Node*> busy; // nodes with actions, animations or updates, in the order in which they began
    std::vector<Ref<Object>> kept;
    std::vector<Condition> conditions;
    Calls input;
    std::vector<InputListener> keyListeners, textListeners;
    TouchDispatcher touches;
    Size visible{designWidth, 960};
    double unscaled = frameSeconds;
    std::optional<Arrival> arrival;
    bool ended = false;

    // A call that resets the director drops those behind it.
    void callAll(const char* doing, const Calls& calls) {
        for (const auto& one : calls)
            if (director.state_ == this) guarded(doing, one);
    }
    // Keeps those that `stays` says yes to; each node knows its new place.
    template <class Stays> void tidyBusy(Stays stays) {
        // Empty slots go and nodes that stay are kept, both by the one `return !node`.
        std::erase_if(busy, [&stays](Node* node) {
            if (!node || stays(*node)) return !node;
            node->extras_->busyPlace = -1;
            return true;
        });
        for (std::size_t i = 0; i < busy.size(); ++i) busy[i]->extras_->busyPlace = int(i);
    }
    void passTime(double seconds);
    void askConditions();

    // Those that begin during a pass wait for the next; those that leave during it are skipped.
    template <class Call> void forBusy(Call call) {
        // Goes by index up to the count at the start, since a call may enrol nodes and make the
        // vector move. Slots emptied by dismiss are null.
        const std::size_t count = busy.size();
        for (std::size_t i = 0; i < count; ++i)
            if (Node* node = busy[i]) call(*node);
    }
};

Director::State& Director::state() const {
    if (!state_) state_ = new State;
    return *state_;
}

// The scenes go first, while their hooks still find the old state. Polls go on.
void Director::reset() {
    while (running()) dropTopScene();
    takePosted();
    // A pass of askConditions may be under way in this very state; with its list empty, it skips
    // the rest.
    state().conditions.clear();
    // The swap happens before keep runs, so the old state lands in the new one's list and lives
    // until the next release.
    keep(Ref<Object>::adopt(std::exchange(state_, new State))); // the frame may be going through the old one
    timeScale = 1;
    if (!inFrame_) release();
}

// ---- scenes ---------------------------------------------------------------------------------------------------------

void Director::push(Ref<Scene> scene) {
    state().changes.push_back([this, scene] {
        const Ref<Scene> before(running());
        // The scene below only leaves the tree and isn't cleaned up, so it can enter again later.
        // It may not be running yet if it was pushed in the same batch.
        if (before && before->isRunning()) before->exitTree();
        state().scenes.push_back(scene);
        reveal(scene, before);
    });
}

// Needs a scene on the stack. The scene is kept until the release, as one of its own callbacks may
// still be at work.
void Director::dropTopScene() {
    const Ref<Scene> gone(running());
    if (gone->isRunning()) gone->exitTree();
    gone->cleanupTree();
    keep(Ref<Object>(gone));
    if (running() == gone.get()) state().scenes.pop_back(); // its hooks may have reset the director
}

// The count is checked when the change is carried out, not when it is asked for: of two pops
// queued with two scenes, the second does nothing.
void Director::pop() {
    state().changes.push_back([this] {
        if (sceneCount() > 1) dropTopScene();
    });
}

// Level 1 is the bottom scene, and lower numbers count as 1. From four scenes, level 2 drops two.
void Director::popToLevel(int level) {
    state().changes.push_back([this, level] {
        while (sceneCount() > std::max(level, 1)) dropTopScene();
    });
}

void Director::replace(Ref<Scene> scene) {
    state().changes.push_back([this, scene] {
        // This Ref passes into the arrival, so the old scene can still be drawn after it has been
        // dropped.
        const Ref<Scene> before(running());
        if (before) dropTopScene();
        state().scenes.push_back(scene);
        reveal(scene, before);
    });
}

// Push and replace have put their scene on the stack already, so `before` is normally no longer
// the running one and a new arrival begins. A node that comes above the running scene joins an
// arrival that is under way.
void Director::reveal(Ref<Node> fresh, Ref<Node> before) {
    auto& arrival = state().arrival;
    const bool isAboveAll = before.get() == running();
    if (arrival && isAboveAll)
        arrival->fresh.push_back(fresh); // shows no sooner than what is coming below it
    else
        arrival = Arrival{{fresh}, before};
}

Scene* Director::running() const { return state().scenes.empty() ? nullptr : state().scenes.back().get(); }
int Director::sceneCount() const { return int(state().scenes.size()); }

// ---- time -----------------------------------------------------------------------------------------------------------

double Director::unscaledSeconds() const { return state().unscaled; }

int Director::when(std::function<bool()> holds, std::function<void()> call) {
    state().conditions.push_back({++lastCondition, std::move(holds), std::move(call)});
    return lastCondition;
}

void Director::forget(int condition) {
    std::erase_if(state().conditions, [condition](const Condition& one) { return one.id == condition; });
}

void Director::post(std::function<void()> call) {
    const std::lock_guard lock(postLock);
    posted.push_back(std::move(call));
}

void Director::enrol(Node& node) {
    auto& busy = state().busy;
    if (node.extras_->busyPlace >= 0) return;
    node.extras_->busyPlace = int(busy.size());
    busy.push_back(&node);
}

// Empties the slot instead of erasing it: the other nodes' places stay right, and a pass in
// progress can go on.
void Director::dismiss(Node& node) {
    if (!node.extras_ || node.extras_->busyPlace < 0) return;
    state().busy[std::size_t(std::exchange(node.extras_->busyPlace, -1))] = nullptr;
}
void Director::keep(Ref<Object> object) { state().kept.push_back(std::move(object)); }

// ---- the screen -----------------------------------------------------------------------------------------------------

Size Director::visibleSize() const { return state().visible; }
void Director::setScreenSize(int pixelWidth, int pixelHeight) {
    // The width is fixed and the height follows the shape of the screen: 1000 by 2000 pixels give
    // twice the design width.
    state().visible = {designWidth, pixelHeight * designWidth / std::max(pixelWidth, 1)};
}

// ---- a frame --------------------------------------------------------------------------------------------------------

void Director::frame(double realSeconds, Canvas* canvas) {
    inFrame_ = true;
    ++frame_;
    state().unscaled = realSeconds;

    nativeEvents.deliver();
    state().callAll("a posted call", takePosted());
    callPolls(realSeconds);
    // Input isn't lost while something is arriving; it stays queued until the new pictures show.
    if (state().arrival) {
        state().arrival->patience -= realSeconds;
    } else {
        state().callAll("input", std::exchange(state().input, {}));
        state().touches.passTime(realSeconds);
    }
    state().passTime(realSeconds * timeScale);
    state().askConditions();

    if (!state().changes.empty()) state().touches.cancel();
    // Entering a scene may queue further changes, hence the loop. Only the scene on top after a
    // whole batch enters, so one that was pushed and covered at once doesn't.
    while (!state().changes.empty()) {
        state().callAll("a change of scenes", std::exchange(state().changes, {}));
        if (const Ref<Scene> scene(running()); scene && !scene->isRunning()) scene->enterTree();
    }

    // Only draw finds out that an arrival is over; without a canvas it would hold back input for
    // good.
    if (canvas)
        draw(*canvas);
    else
        state().arrival.reset();
    release();
    inFrame_ = false;
}

// Actions come first, then animations, then updates, so an update finds its node where this frame
// has moved it.
void Director::State::passTime(double seconds) {
    forBusy([seconds](Node& node) {
        if (!node.extras_->actions.empty()) node.advanceActions(seconds);
    });
    forBusy([seconds](Node& node) {
        if (node.extras_->animated) guarded("an animation", [&] { node.animate(seconds); });
    });
    // The sort reads each node's priority, so the empty slots must go before it.
    std::erase(busy, nullptr);
    std::ranges::stable_sort(busy, {}, [](const Node* node) { return node->extras_->updatePriority; });
    // Removes nothing, but sorting has moved the nodes, and dismiss would empty the wrong slot if
    // their places weren't written anew.
    tidyBusy([](const Node&) { return true; });
    forBusy([seconds](Node& node) {
        if (const auto update = node.extras_->update) guarded("an update", [&] { (*update)(seconds); });
    });
    tidyBusy([](const Node& node) {
        return !node.extras_->actions.empty() || node.extras_->animated || node.extras_->update;
    });
}

// Goes through a copy, since the calls may add or forget conditions, and skips those forgotten
// meanwhile. One that fails counts as not holding and is asked again next frame.
void Director::State::askConditions() {
    const auto all = conditions;
    for (const Condition& condition : all) {
        bool holds = false;
        if (std::ranges::find(conditions, condition.id, &Condition::id) == conditions.end()) continue;
        guarded("a condition", [&] { holds = condition.holds(); });
        if (!holds) continue;
        // Forgotten before the call, so it comes only once, even if it fails.
        director.forget(condition.id);
        guarded("what waited for a condition", condition.call);
    }
}

void Director::release() {
    while (!state().kept.empty()) {
        // A Coroutine that goes here, for one, hands its fibre to keep, and the next round frees
        // that.
        const auto gone = std::exchange(state().kept, {}); // may let go of more as it goes
    }
}

void Director::draw(Canvas& canvas) {
    canvas.begin(visibleSize());
    guarded("drawing", [&] {
        auto& arrival = state().arrival;
        if (arrival && arrival->isOver(canvas)) arrival.reset();
        if (Scene* scene = running()) arrival ? arrival->drawBefore(canvas, *scene) : canvas.draw(*scene);
    });
    canvas.end();
}

void Director::end() { state().ended = true; }
bool Director::hasEnded() const { return state().ended; }

// ---- input ----------------------------------------------------------------------------------------------------------

void Director::touchBegan(Vec2 point) {
    // The scene is looked up when the input is handled, which may be a different one from when the
    // finger came down.
    state().input.push_back([this, point] {
        if (Scene* scene = running()) state().touches.began(*scene, point);
    });
}
void Director::touchMoved(Vec2 point) {
    state().input.push_back([this, point] { state().touches.moved(point); });
}
void Director::touchEnded(Vec2 point) {
    state().input.push_back([this, point] { state().touches.ended(point); });
}
const Touch& Director::touch() const { return state().touches.touch; }
void Director::touchCancelled() { state().touches.cancel(); }
bool Director::isTouchMeantFor(const Node& node) { return state().touches.isMeantFor(node); }

namespace {
// The newest listener is asked first, and the first to return true keeps the input from the older
// ones. A copy is walked because a listener may add others; those whose owner goes meanwhile are
// skipped.
void tell(std::vector<InputListener>& listeners, const std::string& what) {
    std::erase_if(listeners, [](const InputListener& listener) { return !listener.owner; });
    const auto all = listeners;
    for (auto listener = all.rbegin(); listener != all.rend(); ++listener) {
        bool taken = false;
        if (listener->owner) guarded("a key", [&] { taken = listener->call(what); });
        if (taken) return;
    }
}
} // namespace

void Director::key(const std::string& name) {
    state().input.push_back([this, name] { tell(state().keyListeners, name); });
}
void Director::text(const std::string& typed) {
    state().input.push_back([this, typed] { tell(state().textListeners, typed); });
}
void Director::onKey(Object& owner, std::function<bool(const std::string&)> listener) {
    state().keyListeners.push_back({&owner, std::move(listener)});
}
void Director::onText(Object& owner, std::function<bool(const std::string&)> listener) {
    state().textListeners.push_back({&owner, std::move(listener)});
}

// ---- polling --------------------------------------------------------------------------------------------------------

Polling::Polling(double seconds, std::function<void()> call) : id_(++lastPoll) {
    // The whole interval is left at first, so the first call comes after it and not at once.
    polls().push_back({id_, seconds, seconds, std::make_shared<std::function<void()>>(std::move(call))});
}
Polling::~Polling() { stop(); }
Polling::Polling(Polling&& other) noexcept : id_(std::exchange(other.id_, 0)) {}
Polling& Polling::operator=(Polling&& other) noexcept {
    stop();
    id_ = std::exchange(other.id_, 0);
    return *this;
}
// Leaves the id at 0, which no poll has, so stopping again or destroying a moved Polling does
// nothing.
void Polling::stop() {
    std::erase_if(polls(), [id = std::exchange(id_, 0)](const Poll& poll) { return poll.id == id; });
}
