#pragma once

#include <exception>
#include <functional>
#include <string>
#include <utility>

// Every call from the engine into the game (a touch, an action, a timer, an event, a socket's report, a coroutine)
// runs inside guarded(). An exception that escapes ends that call alone: it goes to the crash hook with the place where
// it was thrown, and the engine goes on. Bad data therefore throws; it is never undefined behaviour.
struct CrashReport {
    std::string message;
    std::string backtrace; // of the throw, a line each function
};

using CrashHook = std::function<void(const CrashReport&)>;

// The hook in force; the one before it is returned, so that a test can put it back. Without a hook reports are logged.
CrashHook setCrashHook(CrashHook hook);

// Tells the hook of an exception that was just caught; `doing` names the call that was abandoned.
void reportCrash(const char* doing, const std::exception& error);

// How many unexpected reports this run has had. A test fails that causes one.
int crashCount();

// While one lives, reports are meant to happen and don't count.
struct ExpectCrashes {
    ExpectCrashes();
    ~ExpectCrashes();
};

// Game code never writes `catch (...)`, which would also stop the unwinding of an abandoned coroutine.
template <class Call> bool guarded(const char* doing, Call&& call) {
    try {
        std::forward<Call>(call)();
        return true;
    } catch (const std::exception& error) {
        reportCrash(doing, error);
        return false;
    }
}
