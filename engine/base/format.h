#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// A value for a slot of a text: a whole number, a fraction or a text.
struct FormatArg {
    template <class T>
    requires std::is_integral_v<T> || std::is_enum_v<T> FormatArg(T number) : value(std::int64_t(number)) {}
    FormatArg(double number) : value(number) {}
    FormatArg(std::string text) : value(std::move(text)) {}
    FormatArg(std::string_view text) : value(std::string(text)) {}
    FormatArg(const char* text) : value(std::string(text)) {}

    std::variant<std::int64_t, double, std::string> value;
};

// Fills the slots of a text that comes from a table or a text file: %d, %s, %i, %u, %x, %f with flags, width and
// precision, and %%. The kind of slot and the kind of value need not agree: a number fills %s too, a numeric text %d.
// A slot without a value stays as it is written, and both faults are logged: a wrong text never crashes the client.
std::string format(std::string_view pattern, const std::vector<FormatArg>& values);

// A number as the game shows it: whole ones without a fraction, others in the shortest form of at most 14 digits.
std::string shortNumber(double number);
