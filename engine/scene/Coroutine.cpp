#include "engine/scene/Coroutine.h"

#include "engine/base/guard.h"
#include "engine/scene/Director.h"

#include <boost/context/fiber.hpp>
#include <boost/context/protected_fixedsize_stack.hpp>
#include <cstring>
#include <cxxabi.h>
#include <stdexcept>
#include <vector>

#ifdef __has_feature // clang's way to tell
#if __has_feature(address_sanitizer)
#define __SANITIZE_ADDRESS__ 1
#endif
#endif
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/asan_interface.h>
#include <sanitizer/common_interface_defs.h>
#endif

namespace context = boost::context;

namespace {

// Thrown through the stack of a coroutine that nobody will resume any more. No std::exception, so that no guard on the
// way takes it for a failure.
struct Abandoned {};

// Stacks with a guard page below them, used again and again.
class StackPool {
public:
    context::stack_context allocate() {
        if (free_.empty()) return maker_.allocate();
        const context::stack_context stack = free_.back();
        free_.pop_back();
        return stack;
    }
    void deallocate(context::stack_context& stack) {
#ifdef __SANITIZE_ADDRESS__
        ASAN_UNPOISON_MEMORY_REGION(static_cast<char*>(stack.sp) - stack.size, stack.size);
#endif
        if (free_.size() < most)
            free_.push_back(stack);
        else
            maker_.deallocate(stack);
    }

private:
    static constexpr std::size_t most = 64;
    context::protected_fixedsize_stack maker_{256 * 1024};
    std::vector<context::stack_context> free_;
};

StackPool& stacks() {
    static auto& pool = *new StackPool; // coroutines may go at the very end of the program
    return pool;
}

struct PooledStack {
    context::stack_context allocate() { return stacks().allocate(); }
    void deallocate(context::stack_context& stack) { stacks().deallocate(stack); }
};

// The exceptions that are being handled belong to the stack that handles them.
struct ExceptionState {
    char bytes[2 * sizeof(void*)] = {};
    void save() { std::memcpy(bytes, abi::__cxa_get_globals(), sizeof bytes); }
    void restore() const { std::memcpy(static_cast<void*>(abi::__cxa_get_globals()), bytes, sizeof bytes); }
};

// Where a stack lies, for the address sanitizer, which must hear of every switch.
struct StackPlace {
    const void* bottom = nullptr;
    std::size_t size = 0;
};
void leave([[maybe_unused]] void** fake, [[maybe_unused]] const StackPlace& to) {
#ifdef __SANITIZE_ADDRESS__
    __sanitizer_start_switch_fiber(fake, to.bottom, to.size);
#endif
}
void arrive([[maybe_unused]] void* fake, [[maybe_unused]] StackPlace* from) {
#ifdef __SANITIZE_ADDRESS__
    __sanitizer_finish_switch_fiber(fake, from ? &from->bottom : nullptr, from ? &from->size : nullptr);
#endif
}

Coroutine* running = nullptr;
int held = 0;

} // namespace

struct Coroutine::Fibre : Object {
    std::function<void()> body;
    context::fiber inside, outside;
    StackPlace own, callers;
    ExceptionState exceptions;
    State state = State::suspended;
    bool abandoned = false;

    explicit Fibre(std::function<void()> function) : body(std::move(function)) {}
    ~Fibre() override {
        if (!inside || state != State::suspended) return;
        if (!body) { // it has begun: its stack is unwound
            abandoned = true;
            enter();
        }
    }

    void open() {
        const context::stack_context stack = stacks().allocate();
        own = {static_cast<char*>(stack.sp) - stack.size, stack.size};
        inside = context::fiber(std::allocator_arg, context::preallocated(stack.sp, stack.size, stack), PooledStack{},
                                [this](context::fiber&& caller) { return live(std::move(caller)); });
    }

    context::fiber live(context::fiber&& caller) {
        arrive(nullptr, &callers);
        outside = std::move(caller);
        const auto function = std::exchange(body, nullptr);
        try {
            guarded("a choreography", function);
        } catch (const Abandoned&) { // its objects are gone by now
        }
        state = State::finished;
        leave(nullptr, callers);
        return std::move(outside);
    }

    void enter() { // from outside
        ExceptionState mine;
        mine.save();
        exceptions.restore();
        void* fake = nullptr;
        leave(&fake, own);
        inside = std::move(inside).resume();
        arrive(fake, nullptr);
        exceptions.save();
        mine.restore();
    }

    void suspend() { // from inside
        state = State::suspended;
        void* fake = nullptr;
        leave(&fake, callers);
        outside = std::move(outside).resume();
        arrive(fake, &callers);
        if (abandoned) throw Abandoned();
    }
};

Coroutine::Coroutine(std::function<void()> body) : fibre_(make<Fibre>(std::move(body))) { ++held; }

// It may be let go from within its own last call, or from another one's: the stack goes at the end of the frame.
Coroutine::~Coroutine() {
    --held;
    director.keep(Ref<Object>(fibre_));
}

Ref<Coroutine> Coroutine::create(std::function<void()> body) {
    return Ref<Coroutine>::adopt(new Coroutine(std::move(body)));
}

Ref<Coroutine> Coroutine::start(std::function<void()> body) {
    Ref<Coroutine> coroutine = create(std::move(body));
    coroutine->resume();
    return coroutine;
}

Coroutine::State Coroutine::state() const { return fibre_->state; }
Coroutine* Coroutine::current() { return running; }
int Coroutine::count() { return held; }

void Coroutine::resume() {
    if (fibre_->state != State::suspended) return;
    const Ref<Coroutine> self(this);
    if (!fibre_->inside) fibre_->open();
    Coroutine* const resumer = std::exchange(running, this);
    if (resumer) resumer->fibre_->state = State::normal;
    fibre_->state = State::running;
    fibre_->enter();
    running = resumer;
    if (resumer) resumer->fibre_->state = State::running;
}

void yield() {
    if (!running) throw std::logic_error("only a coroutine can wait");
    running->fibre_->suspend();
}

std::function<void()> resumeCurrent() {
    return [coroutine = Weak<Coroutine>(running)] {
        if (coroutine) coroutine->resume();
    };
}

void resumeAfter(double seconds) {
    Scene* scene = director.running();
    if (!scene) throw std::logic_error("no scene's time passes");
    scene->after(seconds, resumeCurrent());
}

void wait(double seconds) {
    resumeAfter(seconds);
    yield();
}
