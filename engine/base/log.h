#pragma once

#include <string>
#include <string_view>

// Two kinds of line: a warning says that something went wrong and where, in every build; a debug line tells a
// developer what goes on, and release builds drop it. Neither ever holds a password, a token or a session.
namespace logs {

void warning(std::string_view text, const char* file = __builtin_FILE(), int line = __builtin_LINE());

// `text` may be a callable that makes the text, so that release builds don't even build it.
void writeDebug(std::string_view text);
template <class Text> void debug([[maybe_unused]] const Text& text) {
#ifndef NDEBUG
    if constexpr (requires { text(); })
        writeDebug(text());
    else
        writeDebug(text);
#endif
}

void print(std::string_view text); // what somebody asked for, to standard output

// Tests read the warnings of the case that runs; the newest is last.
const std::string& lastWarning();
int warningCount();
void reset();

} // namespace logs
