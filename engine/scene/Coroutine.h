#pragma once

#include "engine/base/Ref.h"

#include <concepts>
#include <functional>
#include <memory>

// A choreography that can wait in the middle, also from within the helpers it calls:
//
//   Ref<Coroutine> show = Coroutine::start([&] {
//       ball.run(moveTo(0.2, target));
//       wait(0.2);
//       flash.onComplete(resumeCurrent());
//       yield();                       // until the flash has finished, or whatever else resumes it first
//   });
//
// What arms a resume (a delay, the end of an animation, a cue) never waits itself and is bound to no particular wait:
// the first resume that comes goes on, whoever armed it. Resuming one that isn't suspended does nothing. A failure ends
// that coroutine alone. When the last Ref to a suspended one goes, its stack is unwound at the end of the frame.
class Coroutine : public Object {
public:
    enum class State { suspended, running, normal, finished }; // normal: it has resumed another one and waits for that

    static Ref<Coroutine> create(std::function<void()> body); // suspended before its first line
    static Ref<Coroutine> start(std::function<void()> body);  // runs at once to its first wait
    ~Coroutine() override;

    void resume();
    State state() const;
    bool isFinished() const { return state() == State::finished; }

    static Coroutine* current(); // none outside of all coroutines
    static int count();          // of all that somebody still holds, for tests that look for leftovers

private:
    explicit Coroutine(std::function<void()> body);
    friend void yield();
    struct Fibre;
    Ref<Fibre> fibre_;
};

void yield();                          // suspends the current coroutine until somebody resumes it
std::function<void()> resumeCurrent(); // resumes the coroutine that runs now, if it is still there by then
void resumeAfter(double seconds);      // arms a resume in game time; the earliest is the next frame
void wait(double seconds);             // resumeAfter and yield
template <std::integral Whole> void wait(Whole seconds) { wait(double(seconds)); } // else 0 might be a pointer
