/*
 * Converts colours to and from hexadecimal text, and builds the reading and writing of JSON values
 * on that.
 */
#include "engine/base/colorText.h"

#include "engine/base/format.h"

#include <charconv>

std::optional<Color> colorIn(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return std::nullopt;
    std::uint32_t bits{};
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data() + 1, end, bits, 16);
    // Parsing must reach the end, or "#12345x" would pass with its first five digits.
    if (error != std::errc{} || stop != end) return std::nullopt;
    // Of eight digits the lowest two are the opacity: 0x11223380 splits into 0x112233 and 0x80.
    return text.size() == 7 ? Color::hex(bits) : Color::hex(bits >> 8, std::uint8_t(bits));
}

std::string digitsOf(Color color) { return format("%02X%02X%02X", {color.r, color.g, color.b}); }

bool read(const Json& from, Color& value) {
    std::string text;
    const auto found = read(from, text) ? colorIn(text) : std::nullopt;
    // On failure the value keeps what it held.
    if (found) value = *found;
    return found.has_value();
}

bool write(Json& to, Color value) {
    return write(to, "#" + digitsOf(value) + (value.a < 255 ? format("%02X", {value.a}) : ""));
}
