#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// A record is a struct that names its members once:
//
//   struct Guest {
//       std::uint32_t id{};
//       std::string name{};
//       std::optional<int> age{}; // may be absent
//       FIELDS(id, name, age)
//   };
//
// That one list serves the wire, the tables, the binary books and local storage: fromJson<Guest>(text),
// toJson(guest).
//
// A record that derives from another names it, `using Extends = Guest;`, and lists only what it adds.
//
// Reading is tolerant, since servers and hand-written files are not of one mind: a number may come as text, a list as 0
// or as an empty object, and what is absent, of a wrong type or out of range keeps the member's initial value: an
// optional one stays absent. Members of enumerations travel as numbers. Every member has an initialiser, at least {}.
using Json = nlohmann::json;

struct Field {
    std::string name;
    std::size_t at; // offset within the record
    void (*read)(const Json&, void*);
    bool (*write)(Json&, const void*); // false: the field is left out
};
using Record = std::vector<Field>;

// Columns numbered in their names: `Columns<int, 1, 5> Price` stands for Price1 to Price5, and Price[1] is
// the first. A number outside throws.
template <class T, int First, int Last> struct Columns {
    static constexpr int first = First, last = Last;
    std::array<T, Last - First + 1> all{};

    const T& operator[](int n) const { return all.at(std::size_t(n - First)); }
    T& operator[](int n) { return all.at(std::size_t(n - First)); }
    auto begin() const { return all.begin(); }
    auto end() const { return all.end(); }
    friend bool operator==(const Columns&, const Columns&) = default;
};

template <class T> const Record& recordOf();

// Plain values. `read` says whether there was one; else the value stays as it was. A type of one's own joins by its own
// pair of read and write beside it.
bool read(const Json&, std::int64_t&);
bool read(const Json&, double&);
bool read(const Json&, bool&);
bool read(const Json&, std::string&);
bool write(Json&, std::int64_t);
bool write(Json&, double);
bool write(Json&, bool);
bool write(Json&, const std::string&);

namespace record {
bool readFields(const Json&, void*, const Record&);
bool writeFields(Json&, const void*, const Record&);
std::string nextName(const char*& list);
struct Member {
    void (*add)(Record&, const std::string& name, std::size_t at);
    const void* place; // in a sample of the record
};
void build(Record&, const char* names, const void* sample, std::initializer_list<Member> members);
void add(Record&, const std::string& name, std::size_t at, void (*read)(const Json&, void*),
         bool (*write)(Json&, const void*));
bool isList(const Json&);
std::size_t size(const Json&);
const Json& item(const Json&, std::size_t);
Json& append(Json&);
void makeEmpty(Json&);
} // namespace record

template <class T>
requires std::is_integral_v<T>
bool read(const Json& j, T& value) {
    std::int64_t wide{};
    if (!read(j, wide) || !std::in_range<T>(wide)) return false;
    value = T(wide);
    return true;
}
template <class T>
requires std::is_integral_v<T>
bool write(Json& j, T value) { return write(j, std::int64_t(value)); }

template <class T>
requires(std::is_class_v<T> || std::is_enum_v<T>) bool read(const Json& j, T& value) {
    if constexpr (std::is_enum_v<T>) {
        int number{};
        if (!read(j, number)) return false;
        value = T(number);
        return true;
    } else if constexpr (requires { value.has_value(); }) {
        typename T::value_type found{};
        if (!read(j, found)) return false;
        value = std::move(found);
        return true;
    } else if constexpr (requires { value.emplace_back(); }) {
        if (!record::isList(j)) return false;
        const std::size_t count = record::size(j);
        value.clear();
        value.reserve(count);
        for (std::size_t i = 0; i < count; ++i) read(record::item(j, i), value.emplace_back());
        return true;
    } else {
        return record::readFields(j, &value, recordOf<T>());
    }
}

template <class T>
requires(std::is_class_v<T> || std::is_enum_v<T>) bool write(Json& j, const T& value) {
    if constexpr (std::is_enum_v<T>) {
        return write(j, std::int64_t(value));
    } else if constexpr (requires { value.has_value(); }) {
        return value && write(j, *value);
    } else if constexpr (requires { value.size(); }) {
        record::makeEmpty(j); // an empty list goes out as {}
        for (const auto& entry : value) write(record::append(j), entry);
        return true;
    } else {
        return record::writeFields(j, &value, recordOf<T>());
    }
}

// Kept small: every file that knows a record compiles this for it.
template <class M> void addField(Record& fields, const std::string& name, std::size_t at) {
    if constexpr (requires { M::first; }) {
        using Entry = typename decltype(M::all)::value_type;
        for (int n = M::first; n <= M::last; ++n)
            addField<Entry>(fields, name + std::to_string(n), at + std::size_t(n - M::first) * sizeof(Entry));
    } else {
        record::add(
            fields, name, at, [](const Json& j, void* object) { read(j, *static_cast<M*>(object)); },
            [](Json& j, const void* object) { return write(j, *static_cast<const M*>(object)); });
    }
}

template <class T> const Record& recordOf() {
    static const Record fields = [] {
        const T sample{};
        Record list;
        if constexpr (requires { typename T::Extends; }) list = recordOf<typename T::Extends>();
        sample.fields([&](const auto&... member) {
            record::build(list, T::fieldNames(), &sample,
                          {{&addField<std::remove_cvref_t<decltype(member)>>, &member}...});
        });
        return list;
    }();
    return fields;
}

#define FIELDS(...)                                                                                                    \
    static const char* fieldNames() { return #__VA_ARGS__; }                                                           \
    void fields([[maybe_unused]] auto&& visit) const { visit(__VA_ARGS__); }

// A parsed text whose kind is known only by looking into it, as with a message and its `type`.
class JsonText {
public:
    enum class Comments { refused, allowed };
    explicit JsonText(std::string_view text, Comments comments = Comments::refused);
    JsonText(JsonText&&) noexcept;
    ~JsonText();

    bool valid() const { return root_ != nullptr; }
    const std::string& error() const { return error_; } // with line and column
    const Json& root() const { return *root_; }
    std::int64_t integer(const char* name, std::int64_t otherwise = 0) const;
    template <class T> T as() const {
        T value{};
        if (valid()) read(root(), value);
        return value;
    }

private:
    std::unique_ptr<Json> root_;
    std::string error_;
};

template <class T> std::optional<T> fromJson(std::string_view text) {
    const JsonText json(text);
    if (!json.valid()) return std::nullopt;
    return json.as<T>();
}

// The text without blanks: whole numbers without a fraction, others with up to 14 significant digits, texts as UTF-8.
std::string jsonText(const Json&);
struct JsonOut { // a tree to write into, without the library's header
    JsonOut();
    ~JsonOut();
    std::unique_ptr<Json> root;
};
template <class T> std::string toJson(const T& value) {
    JsonOut out;
    write(*out.root, value);
    return jsonText(*out.root);
}
