/*
 * Walks UTF-8 text one character at a time. Everything that reads text relies on front, which
 * checks and decodes the first character and tells its length. A broken byte counts as a character
 * of its own, so each step moves on by at least one byte and the loops end.
 */
#include "engine/base/utf8.h"

namespace utf8 {
namespace {

constexpr char32_t replacement = 0xFFFD;

struct Character {
    char32_t code;
    std::size_t bytes;
    bool broken = false;
};

// The character at the front of a text that isn't empty. A broken one is one byte long.
Character front(std::string_view text) {
    const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned char lead = byte(0);
    if (lead < 0x80) return {lead, 1};
    const std::size_t bytes = lead >= 0xF0 ? 4 : lead >= 0xE0 ? 3 : 2;
    const Character broken{replacement, 1, true};
    // 0xC0 and 0xC1 could only begin needlessly long forms of ASCII, and leads above 0xF4 would
    // pass U+10FFFF. The size check comes before the loop reads any further byte.
    if (lead < 0xC2 || lead > 0xF4 || text.size() < bytes) return broken;
    // The mask keeps the lead's payload: 0x1F for two bytes, 0x0F for three, 0x07 for four. For C3
    // A9 that leaves 3, and 3 << 6 | 0x29 is U+00E9.
    char32_t code = lead & (0x7F >> bytes);
    for (std::size_t i = 1; i < bytes; ++i) {
        if ((byte(i) & 0xC0) != 0x80) return broken;
        code = code << 6 | (byte(i) & 0x3F);
    }
    // Indexed by length: a code that would fit fewer bytes is broken, and so are the surrogates
    // from U+D800 to U+DFFF.
    const char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    if (code < smallest[bytes] || code > 0x10FFFF || (code >= 0xD800 && code < 0xE000)) return broken;
    return {code, bytes};
}

} // namespace

std::size_t length(std::string_view text) {
    std::size_t count = 0;
    for (; !text.empty(); text.remove_prefix(front(text).bytes)) ++count;
    return count;
}

// The result points into text. With n = 2, "aé" gives "a", as é would end at byte 3.
std::string_view firstBytes(std::string_view text, std::size_t n) {
    std::size_t end = 0;
    while (end < text.size()) {
        const std::size_t next = end + front(text.substr(end)).bytes;
        if (next > n) break;
        end = next;
    }
    return text.substr(0, end);
}

std::string_view firstCharacters(std::string_view text, std::size_t n) {
    std::size_t end = 0;
    for (; n > 0 && end < text.size(); --n) end += front(text.substr(end)).bytes;
    return text.substr(0, end);
}

std::u32string decode(std::string_view text) {
    std::u32string out;
    for (; !text.empty(); text.remove_prefix(front(text).bytes)) out += front(text).code;
    return out;
}

std::string encode(char32_t c) {
    if (c > 0x10FFFF || (c >= 0xD800 && c < 0xE000)) c = replacement;
    if (c < 0x80) return {char(c)};
    if (c < 0x800) return {char(0xC0 | c >> 6), char(0x80 | (c & 0x3F))};
    if (c < 0x10000) return {char(0xE0 | c >> 12), char(0x80 | (c >> 6 & 0x3F)), char(0x80 | (c & 0x3F))};
    return {char(0xF0 | c >> 18), char(0x80 | (c >> 12 & 0x3F)), char(0x80 | (c >> 6 & 0x3F)), char(0x80 | (c & 0x3F))};
}

std::string repaired(std::string_view text) {
    std::string out;
    // Only a first guess: each broken byte grows to the three of U+FFFD.
    out.reserve(text.size());
    while (!text.empty()) {
        const Character c = front(text);
        if (c.broken)
            out += encode(replacement);
        else
            out += text.substr(0, c.bytes);
        text.remove_prefix(c.bytes);
    }
    return out;
}

} // namespace utf8
