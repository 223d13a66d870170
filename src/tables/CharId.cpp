/*
 * Reads an ID from JSON as characters or decimal digits, and writes it as its number.
 */
#include "tables/CharId.h"

#include <charconv>

bool read(const Json& json, CharId& id) {
    std::string text;
    if (!read(json, text)) return false;
    std::uint32_t number = 0;
    const char* const end = text.data() + text.size();
    // Length decides first: "1234" becomes four characters, not the number 1234. Other text must
    // be digits to its end.
    if (text.size() == 4)
        id = CharId(text);
    else if (text.empty())
        id = {};
    else if (const auto [stop, error] = std::from_chars(text.data(), end, number); stop == end && error == std::errc{})
        id = CharId(number);
    else
        return false;
    return true;
}

bool write(Json& json, const CharId& id) { return write(json, std::int64_t(id.number())); }
