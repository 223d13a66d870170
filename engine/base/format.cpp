/*
 * Fills printf-like patterns whose slots and values may disagree. format copies plain text, parses
 * each slot, converts the next value to the type the slot's kind needs and lets snprintf print it.
 * The length and kind handed to snprintf are chosen here and not copied from the pattern, so they
 * match the argument whatever the pattern says.
 */
#include "engine/base/format.h"

#include "engine/base/log.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>

namespace {

// One slot as it stands in the pattern: "%", flags, width, precision and the letter of its kind.
struct Slot {
    std::string options;
    char kind = 0;
    std::size_t end = 0;
};

// For "%-5ld" the options are "-5", the kind is 'd' and the end lies behind it; the length letter
// is dropped. A '*' isn't an option, since it would make snprintf read an argument that isn't
// passed. The kind stays 0 when the pattern ends early.
Slot slotAt(std::string_view pattern, std::size_t percent) {
    Slot slot;
    std::size_t i = percent + 1;
    while (i < pattern.size() && std::string_view("-+ #0123456789.").find(pattern[i]) != std::string_view::npos) ++i;
    // At most eight characters of options are kept, though the end still lies behind all of them.
    slot.options = pattern.substr(percent + 1, std::min<std::size_t>(i - percent - 1, 8));
    while (i < pattern.size() && (pattern[i] == 'l' || pattern[i] == 'h')) ++i;
    if (i < pattern.size()) slot.kind = pattern[i++];
    slot.end = i;
    return slot;
}

// Widths come from texts, too: more than this many characters are never meant.
constexpr int longest = 512;

template <class Value> std::string print(const std::string& options, const char* kind, Value value) {
    char out[longest];
    const int size = std::snprintf(out, sizeof out, ("%" + options + kind).c_str(), value);
    // snprintf returns the length it wanted, or a negative number on failure. A width of 600
    // returns 600, but only 511 characters are in the buffer.
    return {out, std::size_t(std::clamp(size, 0, longest - 1))};
}

double asNumber(const FormatArg& arg) {
    // A text that doesn't start with a number gives 0; "12 apples" gives 12.
    if (const auto* text = std::get_if<std::string>(&arg.value)) return std::strtod(text->c_str(), nullptr);
    if (const auto* real = std::get_if<double>(&arg.value)) return *real;
    return double(std::get<std::int64_t>(arg.value));
}

std::int64_t asWhole(const FormatArg& arg) {
    if (const auto* whole = std::get_if<std::int64_t>(&arg.value)) return *whole;
    const double number = asNumber(arg);
    // Converting a double beyond the range of int64 is undefined, so the limit lies just below
    // 2^63. NaN fails the comparison too and gives 0.
    return std::abs(number) < 9.2e18 ? std::int64_t(number) : 0;
}

std::string asText(const FormatArg& arg) {
    if (const auto* text = std::get_if<std::string>(&arg.value)) return *text;
    if (const auto* real = std::get_if<double>(&arg.value)) return shortNumber(*real);
    return std::to_string(std::get<std::int64_t>(arg.value));
}

std::string filled(const Slot& slot, const FormatArg& arg) {
    switch (slot.kind) {
    case 'd':
    case 'i':
    case 'u': return print(slot.options, "lld", static_cast<long long>(asWhole(arg)));
    case 'x':
    case 'X':
        return print(slot.options, slot.kind == 'x' ? "llx" : "llX", static_cast<unsigned long long>(asWhole(arg)));
    case 'f':
    case 'g': return print(slot.options, slot.kind == 'f' ? "f" : "g", asNumber(arg));
    // Without options the text bypasses the print buffer and so keeps its full length.
    default: return slot.options.empty() ? asText(arg) : print(slot.options, "s", asText(arg).c_str());
    }
}

} // namespace

std::string format(std::string_view pattern, const std::vector<FormatArg>& values) {
    std::string out;
    std::size_t used = 0;
    for (std::size_t i = 0; i < pattern.size();) {
        if (pattern[i] != '%') {
            out += pattern[i++];
            continue;
        }
        const Slot slot = slotAt(pattern, i);
        if (slot.kind == '%')
            out += '%';
        else if (std::string_view("diuxXfgs").find(slot.kind) == std::string_view::npos || slot.kind == 0)
            out += pattern.substr(i, slot.end - i); // a percent sign of the text itself, as in "50%。"
        else if (used < values.size())
            out += filled(slot, values[used++]);
        else {
            logs::warning("no value for a slot of the text \"" + std::string(pattern) + "\"");
            out += pattern.substr(i, slot.end - i);
        }
        // The end lies at least one past the percent sign, so the loop moves on even when the slot
        // is copied as it stands.
        i = slot.end;
    }
    if (used < values.size()) logs::warning("more values than slots in the text \"" + std::string(pattern) + "\"");
    return out;
}

std::string shortNumber(double number) {
    if (!std::isfinite(number)) return "0";
    char out[64];
    // Whole numbers of this size print exactly. The other form would turn 100000000000000 into
    // "1e+14".
    if (number == std::floor(number) && std::abs(number) < 1e15)
        std::snprintf(out, sizeof out, "%.0f", number);
    else
        std::snprintf(out, sizeof out, "%.14g", number);
    // Negative zero prints as "-0" and is shown without its sign.
    return out[0] == '-' && out[1] == '0' && out[2] == 0 ? "0" : out;
}
