#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Texts are UTF-8 everywhere. These helpers count and cut at the borders of characters, never inside one.
namespace utf8 {

std::size_t length(std::string_view text);                         // in characters
std::string_view firstBytes(std::string_view text, std::size_t n); // as many whole characters as fit n bytes
std::string_view firstCharacters(std::string_view text, std::size_t n);
std::u32string decode(std::string_view text); // broken bytes become U+FFFD
std::string encode(char32_t character);
std::string repaired(std::string_view text); // the same text with each broken byte replaced by U+FFFD

} // namespace utf8
