#include "tables/CharId.h"

#include <charconv>

void read(const Json& json, CharId& id) {
    std::string text;
    read(json, text);
    std::uint32_t number = 0;
    const char* const end = text.data() + text.size();
    const bool isNumber = std::from_chars(text.data(), end, number).ptr == end && text.size() != 4;
    if (isNumber)
        id = CharId(number);
    else if (text.size() == 4)
        id = CharId(text);
    else if (text == "")
        id = {};
}

bool write(Json& json, const CharId& id) { return write(json, std::int64_t(id.number())); }
