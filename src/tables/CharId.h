#pragma once

#include "engine/base/record.h"

#include <compare>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

// What the rows of the tables are called: four characters, such as H001 for a hero or I033 for an item. In memory and
// on the wire it is the number that their bytes make, in the tables' files the text.
class CharId {
public:
    constexpr CharId() = default;
    constexpr explicit CharId(std::uint32_t number) : number_(number) {}
    constexpr explicit CharId(std::string_view text) { // the last four characters count
        for (const char c : text) number_ = number_ << 8 | static_cast<unsigned char>(c);
    }

    constexpr std::uint32_t number() const { return number_; }
    constexpr explicit operator bool() const { return number_ != 0; }
    friend constexpr auto operator<=>(CharId, CharId) = default;

    std::string text() const {
        std::string out;
        for (int shift = 24; shift >= 0; shift -= 8)
            if (const char c = char(number_ >> shift & 0xFF)) out += c;
        return out;
    }

private:
    std::uint32_t number_ = 0;
};

constexpr CharId operator""_id(const char* text, std::size_t size) { return CharId(std::string_view(text, size)); }

template <> struct std::hash<CharId> {
    std::size_t operator()(CharId id) const noexcept { return id.number() * 0x9E3779B97F4A7C15ull >> 32; }
};

bool read(const Json&, CharId&);  // a text or a number
bool write(Json&, const CharId&); // the number
