#pragma once

#include "engine/base/format.h"

#include <string>
#include <string_view>

// The short words that float up over whatever shows.
void say(const std::string& text);

// The same from the interface texts: notice("HARDMSG_0130"), notice("levelTooLow", 26).
void notice(std::string_view key, const std::vector<FormatArg>& values);
template <class... Values> void notice(std::string_view key, const Values&... values) {
    notice(key, std::vector<FormatArg>{FormatArg(values)...});
}
