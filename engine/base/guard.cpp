#include "engine/base/guard.h"

#include "engine/base/log.h"

#include <array>
#include <cstdio>
#include <cstdlib>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <memory>
#include <utility>

namespace {

// The frames of the newest throw. Taken there, since the stack is gone by the time the guard catches.
thread_local std::array<void*, 48> frames;
thread_local int frameCount = 0;

CrashHook hook;
int unexpected = 0;
int expecting = 0;

// Functions that their file keeps to itself have no name here; tools find them by the place in the program.
std::string functionName(void* address) {
    Dl_info info{};
    if (!dladdr(address, &info)) return "?";
    if (!info.dli_sname) {
        char place[32];
        std::snprintf(place, sizeof place, "+%tx", static_cast<char*>(address) - static_cast<char*>(info.dli_fbase));
        return std::string(info.dli_fname).substr(std::string_view(info.dli_fname).rfind('/') + 1) + place;
    }
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> plain(
        abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, &status), &std::free);
    return status == 0 ? plain.get() : info.dli_sname;
}

std::string throwBacktrace() {
    std::string text;
    for (int i = 1; i < frameCount; ++i) text += functionName(frames[std::size_t(i)]) + "\n";
    return text;
}

} // namespace

// Stands before the runtime's own function of this name and hands on to it. Compilers differ in how they declare that.
extern "C" [[noreturn]] void recordThrow(void* object, void* type, void (*destroy)(void*)) __asm__("__cxa_throw");
void recordThrow(void* object, void* type, void (*destroy)(void*)) {
    frameCount = backtrace(frames.data(), int(frames.size()));
    using Throw = void (*)(void*, void*, void (*)(void*));
    static const auto next = reinterpret_cast<Throw>(dlsym(RTLD_NEXT, "__cxa_throw"));
    next(object, type, destroy);
    std::abort();
}

CrashHook setCrashHook(CrashHook next) { return std::exchange(hook, std::move(next)); }

void reportCrash(const char* doing, const std::exception& error) {
    if (expecting == 0) ++unexpected;
    const CrashReport report{std::string(doing) + ": " + error.what(), throwBacktrace()};
    if (hook) return hook(report);
    logs::warning(report.message + "\n" + report.backtrace);
}

int crashCount() { return unexpected; }

ExpectCrashes::ExpectCrashes() { ++expecting; }
ExpectCrashes::~ExpectCrashes() { --expecting; }
