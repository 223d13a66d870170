#pragma once

#include "engine/base/format.h"

#include <string>
#include <string_view>

// The short words that float up over whatever shows: say("后宫%d级开放", 12).
void say(const std::string& text);
template <class First, class... More> void say(std::string_view words, const First& first, const More&... more) {
    say(format(words, {FormatArg(first), FormatArg(more)...}));
}

// The same for what several places say: notice("HARDMSG_0130"), notice("levelTooLow", 26).
void notice(std::string_view key, const std::vector<FormatArg>& values);
template <class... Values> void notice(std::string_view key, const Values&... values) {
    notice(key, std::vector<FormatArg>{FormatArg(values)...});
}
