/*
 * Turns JSON into C++ values and back. For each record type, build makes a table of names, offsets
 * and function pairs once; readFields and writeFields walk that table and come back through its
 * functions to the overloads of read and write. JsonText parses a text into a tree for reading,
 * and jsonText turns a tree into text through appendText.
 */
#include "engine/base/record.h"

#include "engine/base/format.h"
#include "engine/base/utf8.h"

#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

namespace {

// A 64-bit integer ends just above 9.223e18, so a double under this limit can be cast without
// overflow.
constexpr double wholeLimit = 9.2e18; // doubles below it convert to a 64-bit integer

// A number that came as text, such as "12" or "0.5".
template <class Number> std::optional<Number> numberIn(const std::string& text) {
    Number number{};
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    // from_chars stops at the first character it can't use, so "12px" parses as 12 but leaves stop
    // before end and is refused.
    if (error != std::errc{} || stop != end || text.empty()) return std::nullopt;
    return number;
}

void appendEscaped(std::string& out, const std::string& text) {
    out += '"';
    for (const char c : text) {
        if (c == '"' || c == '\\')
            out += {'\\', c};
        else if (c == '\n')
            out += "\\n";
        else if (static_cast<unsigned char>(c) < 0x20)
            out += format("\\u%04x", {int(c)});
        else
            out += c;
    }
    out += '"';
}

void appendText(std::string& out, const Json& j) {
    // The exchange gives "" for the first entry and "," for each later one, so no comma leads or
    // trails.
    const char* separator = "";
    switch (j.type()) {
    case Json::value_t::object:
        out += '{';
        for (const auto& [name, value] : j.items()) {
            out += std::exchange(separator, ",");
            appendEscaped(out, name);
            out += ':';
            appendText(out, value);
        }
        out += '}';
        return;
    case Json::value_t::array:
        out += '[';
        for (const Json& value : j) {
            out += std::exchange(separator, ",");
            appendText(out, value);
        }
        out += ']';
        return;
    case Json::value_t::string: return appendEscaped(out, j.get_ref<const std::string&>());
    case Json::value_t::boolean: out += j.get<bool>() ? "true" : "false"; return;
    case Json::value_t::number_integer:
    case Json::value_t::number_unsigned: out += std::to_string(j.get<std::int64_t>()); return;
    case Json::value_t::number_float: out += shortNumber(j.get<double>()); return;
    default: out += "null";
    }
}

} // namespace

bool read(const Json& j, std::int64_t& value) {
    if (j.is_number_integer()) {
        // From 2^63 on, an unsigned value would turn negative in the conversion.
        if (j.is_number_unsigned() && !std::in_range<std::int64_t>(j.get<std::uint64_t>())) return false;
        value = j.get<std::int64_t>();
        return true;
    }
    if (j.is_boolean()) {
        value = j.get<bool>();
        return true;
    }
    // Text is tried as a whole number first, because a double would round "9007199254740993" to an
    // even neighbour.
    if (const auto whole = j.is_string() ? numberIn<std::int64_t>(j.get_ref<const std::string&>()) : std::nullopt) {
        value = *whole;
        return true;
    }
    double number{};
    // Fractions land here, as numbers or as text, and are cut towards zero: "2.7" gives 2. What
    // has no number in it, or is too large, leaves value untouched.
    if (!read(j, number) || std::abs(number) >= wholeLimit) return false;
    value = std::int64_t(number);
    return true;
}

bool read(const Json& j, double& value) {
    const auto number = j.is_number()   ? std::optional(j.get<double>())
                        : j.is_string() ? numberIn<double>(j.get_ref<const std::string&>())
                                        : std::nullopt;
    // from_chars also takes "inf" and "nan" for numbers; neither gets into a record.
    if (!number || !std::isfinite(*number)) return false;
    value = *number;
    return true;
}

// Goes by way of the integer, so 1 and "1" are true, and 0.5 is cut to 0 and gives false. The text
// "true" is no number and is refused.
bool read(const Json& j, bool& value) {
    std::int64_t number{};
    if (!read(j, number)) return false;
    value = number != 0;
    return true;
}

bool read(const Json& j, std::string& value) {
    if (!j.is_string() && !j.is_number()) return false;
    value = j.is_string() ? j.get_ref<const std::string&>() : jsonText(j);
    return true;
}

bool write(Json& j, std::int64_t value) {
    j = value;
    return true;
}
bool write(Json& j, double value) {
    j = value;
    return true;
}
bool write(Json& j, bool value) {
    j = value;
    return true;
}
bool write(Json& j, const std::string& value) {
    j = value;
    return true;
}

namespace record {

// The object must be of the type the table was made for, as only offsets lead to its members.
// Those taken over from Extends count from the start of the base, which therefore has to lie at
// the start of the derived record. True means only that j was an object, not that any field was
// found.
bool readFields(const Json& j, void* object, const Record& fields) {
    if (!j.is_object()) return false;
    for (const Field& field : fields) {
        const auto found = j.find(field.name);
        if (found != j.end() && !found->is_null()) field.read(*found, static_cast<char*>(object) + field.at);
    }
    return true;
}

bool writeFields(Json& j, const void* object, const Record& fields) {
    // An object from the outset, so that a record with all its optional members absent goes out as
    // {} and not as null.
    j = Json::object();
    for (const Field& field : fields) {
        Json value;
        if (field.write(value, static_cast<const char*>(object) + field.at)) j[field.name] = std::move(value);
    }
    return true;
}

// Moves the caller's pointer past the name it returns: from "id, name" it gives "id" and leaves ",
// name" for the next call. At the end of the list it gives an empty name.
std::string nextName(const char*& list) {
    while (*list == ' ' || *list == ',' || *list == '\n') ++list;
    const char* start = list;
    while (*list && *list != ',' && *list != ' ') ++list;
    return {start, list};
}

// Names and members are paired by position alone; FIELDS makes both from the same arguments, which
// keeps them in step. A member's offset is its address less that of the sample, so each place has
// to point into that sample.
void build(Record& fields, const char* names, const void* sample, std::initializer_list<Member> members) {
    for (const Member& member : members)
        member.add(fields, nextName(names),
                   std::size_t(static_cast<const char*>(member.place) - static_cast<const char*>(sample)));
}

void add(Record& fields, const std::string& name, std::size_t at, void (*read)(const Json&, void*),
         bool (*write)(Json&, const void*)) {
    fields.push_back({name, at, read, write});
}

// Servers write an empty one as they please.
bool isList(const Json& j) { return j.is_array() || j == 0 || (j.is_object() && j.empty()); }
// The other forms that isList accepts, 0 and {}, count as no entries, so item is never asked for
// one of them.
std::size_t size(const Json& j) { return j.is_array() ? j.size() : 0; }
const Json& item(const Json& j, std::size_t i) { return j[i]; }
// The first entry turns the {} from makeEmpty into an array. Fill the returned entry before
// appending another, which may move it.
Json& append(Json& j) {
    if (!j.is_array()) j = Json::array();
    return j.emplace_back();
}
void makeEmpty(Json& j) { j = Json::object(); }

} // namespace record

JsonText::JsonText(std::string_view text, Comments comments) {
    const auto parse = [&](std::string_view source) {
        return Json::parse(source.begin(), source.end(), nullptr, true, comments == Comments::allowed);
    };
    try {
        root_ = std::make_unique<Json>(parse(text));
    } catch (const Json::exception&) {
        try { // servers send names that players typed on other devices: broken characters must not cost the message
            root_ = std::make_unique<Json>(parse(utf8::repaired(text)));
        } catch (const Json::exception& error) {
            // This message belongs to the second attempt, so its position counts in the repaired
            // text, where a broken byte has become three.
            error_ = error.what();
        }
    }
}

// These are defined here because the header only declares Json, and unique_ptr needs the whole
// type to delete it.
JsonText::JsonText(JsonText&&) noexcept = default;
JsonText::~JsonText() = default;

std::int64_t JsonText::integer(const char* name, std::int64_t otherwise) const {
    if (!valid() || !root_->is_object()) return otherwise;
    // `otherwise` is also the target: read leaves it alone when the value is of no use, so the
    // default comes back.
    if (const auto found = root_->find(name); found != root_->end()) read(*found, otherwise);
    return otherwise;
}

std::string jsonText(const Json& j) {
    std::string out;
    appendText(out, j);
    return out;
}

JsonOut::JsonOut() : root(std::make_unique<Json>()) {}
JsonOut::~JsonOut() = default;
