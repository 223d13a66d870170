/*
 * Answers small display questions, such as whether a feature is open, how a time reads and where a
 * long text is cut. The functions work alone; the feature switch also reads the role data, and
 * what it can't find there counts as open.
 */
#include "model/gates.h"

#include "core/DF/features.h"
#include "core/util.h"
#include "engine/base/utf8.h"
#include "model/PlayerRecord.h"

#include <algorithm>

bool getModuleSwitch(std::string_view feature) {
    const int position = DF::ModuleName(feature == "WorldBossEnter" ? "WordBossEnter" : feature);
    // Positions count from 1, so position 1 reads the first character.
    if (position < 1 || !roleDate || std::size_t(position) > roleDate->acCloseInfo.size()) return true;
    return roleDate->acCloseInfo[std::size_t(position - 1)] != '0';
}

std::string timeTransform(std::int64_t seconds) {
    constexpr std::int64_t day = 86400;
    // 86401 seconds round up to 2 days, while exactly 86400 still go to timeFmt.
    return seconds > day ? std::to_string((seconds + day - 1) / day) + "天" : util::timeFmt(seconds);
}

std::string getTimeDes(std::int64_t secondsAgo) {
    if (secondsAgo < 3600) return "刚刚";
    if (secondsAgo < 7200) return "一小时前";
    return secondsAgo < 86400 ? "今天" : "一天前";
}

bool nameOverLength(std::string_view name) {
    const std::size_t characters = utf8::length(name);
    // As many characters as bytes means plain ASCII, which may run to 10.
    return characters > (characters == name.size() ? 10u : 7u);
}

std::string beyongThreeWord(std::string_view text) {
    return utf8::length(text) > 3 ? std::string(utf8::firstBytes(text, 9)) + ".." : std::string(text);
}

std::string overString(std::string_view text) {
    if (text.size() <= 12) return std::string(text);
    // Whole steps of 3 bytes are dropped: 20 bytes give 20 - 6 = 14.
    return std::string(utf8::firstBytes(text, text.size() - (text.size() - 12) / 3 * 3)) + "..";
}

bool verifyPassword(std::string_view password) {
    return std::ranges::all_of(password, [](unsigned char c) { return c < 0x80 && std::isalnum(c); });
}
