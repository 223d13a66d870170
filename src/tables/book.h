#pragma once

#include "tables/CharId.h"

#include <cstdint>
#include <cstring>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <vector>

// A book is a table in the form that players' devices read: small, quick, and decoded by a schema text, so that a book
// with a column more or less than the program knows still opens.
//
//   .Unit {              the row: a field a column, with its place and type
//       ID 0 : integer
//       Skills 1 : *integer
//   }
//   .CardBook {          the book: all rows, found by their ID
//       Card 0 : *Unit(ID)
//   }
namespace book {

enum class Kind { integer, number, string, integers };

struct SchemaField {
    std::string name;
    int tag;
    std::string type; // "integer", "*integer", "*Unit(ID)" ...
};
struct SchemaType {
    std::string name;
    std::vector<SchemaField> fields; // by tag
};
using Schema = std::vector<SchemaType>;
Schema parseSchema(std::string_view text); // throws BadBook with the line of the fault

struct BadBook : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// ---- bytes --------------------------------------------------------------------------------------------------------
// numbers take as many bytes as they need; everything read is checked against the end.
class Reader {
public:
    explicit Reader(std::string_view bytes) : at_(bytes.data()), end_(bytes.data() + bytes.size()) {}
    bool isAtEnd() const { return at_ == end_; }

    std::uint64_t unsignedNumber() {
        std::uint64_t value = 0;
        for (int shift = 0; shift < 64; shift += 7) {
            if (at_ == end_) throw BadBook("it ends too early");
            const auto byte = static_cast<unsigned char>(*at_++);
            value |= std::uint64_t(byte & 0x7F) << shift;
            if (byte < 0x80) return value;
        }
        throw BadBook("a number never ends");
    }
    std::int64_t integer() {
        const std::uint64_t value = unsignedNumber();
        return std::int64_t(value >> 1) ^ -std::int64_t(value & 1);
    }
    double number() {
        double value;
        std::memcpy(&value, take(sizeof value).data(), sizeof value);
        return value;
    }
    std::string_view string() { return take(unsignedNumber()); }
    std::size_t count() { // of things that take a byte each at least
        const std::uint64_t value = unsignedNumber();
        if (value > std::uint64_t(end_ - at_)) throw BadBook("a list is longer than the book");
        return std::size_t(value);
    }

private:
    std::string_view take(std::uint64_t size) {
        if (size > std::uint64_t(end_ - at_)) throw BadBook("it ends too early");
        at_ += size;
        return {at_ - size, std::size_t(size)};
    }
    const char *at_, *end_;
};

class Writer {
public:
    std::string bytes;
    void unsignedNumber(std::uint64_t value) {
        for (; value >= 0x80; value >>= 7) bytes += char(value | 0x80);
        bytes += char(value);
    }
    void integer(std::int64_t value) { unsignedNumber(std::uint64_t(value) << 1 ^ std::uint64_t(value >> 63)); }
    void number(double value) { bytes.append(reinterpret_cast<const char*>(&value), sizeof value); }
    void string(std::string_view value) {
        unsignedNumber(value.size());
        bytes += value;
    }
};

// ---- columns ------------------------------------------------------------------------------------------------------
// member goes into a book and comes out of it.
struct Column {
    std::string name;
    std::size_t at;
    std::type_index codes; // the enumeration that its numbers are of; void when they are no codes
    Kind kind;
    void (*read)(Reader&, void*);
    void (*write)(Writer&, const void*);
};

template <class M> std::int64_t toInteger(const M& value) {
    if constexpr (std::is_same_v<M, CharId>)
        return value.number();
    else
        return std::int64_t(value);
}
template <class M> M fromInteger(std::int64_t value) {
    if constexpr (std::is_same_v<M, CharId>)
        return CharId(std::uint32_t(value));
    else
        return M(value);
}

template <class M>
void addColumn(std::vector<Column>& columns, const std::string& name, const char* base, const M& member) {
    const std::size_t at = std::size_t(reinterpret_cast<const char*>(&member) - base);
    if constexpr (requires { M::first; }) {
        for (int n = M::first; n <= M::last; ++n) addColumn(columns, name + std::to_string(n), base, member[n]);
    } else if constexpr (std::is_same_v<M, double>) {
        columns.push_back({name, at, typeid(void), Kind::number,
                           [](Reader& r, void* p) { *static_cast<double*>(p) = r.number(); },
                           [](Writer& w, const void* p) { w.number(*static_cast<const double*>(p)); }});
    } else if constexpr (std::is_same_v<M, std::string>) {
        columns.push_back({name, at, typeid(void), Kind::string,
                           [](Reader& r, void* p) { *static_cast<std::string*>(p) = r.string(); },
                           [](Writer& w, const void* p) { w.string(*static_cast<const std::string*>(p)); }});
    } else if constexpr (requires { member.size(); }) {
        columns.push_back({name, at, typeid(void), Kind::integers,
                           [](Reader& r, void* p) {
                               auto& list = *static_cast<M*>(p);
                               list.resize(r.count());
                               for (auto& entry : list) entry = fromInteger<typename M::value_type>(r.integer());
                           },
                           [](Writer& w, const void* p) {
                               const auto& list = *static_cast<const M*>(p);
                               w.unsignedNumber(list.size());
                               for (const auto& entry : list) w.integer(toInteger(entry));
                           }});
    } else {
        columns.push_back({name, at, std::is_enum_v<M> ? typeid(M) : typeid(void), Kind::integer,
                           [](Reader& r, void* p) { *static_cast<M*>(p) = fromInteger<M>(r.integer()); },
                           [](Writer& w, const void* p) { w.integer(toInteger(*static_cast<const M*>(p))); }});
    }
}

std::vector<CharId> idsIn(const Column& column, const void* row); // a column of one ID or of several

template <class Row> const std::vector<Column>& columnsOf() {
    static const std::vector<Column> columns = [] {
        const Row sample{};
        std::vector<Column> list;
        const char* names = Row::fieldNames();
        sample.fields([&](const auto&... member) {
            (addColumn(list, record::nextName(names), reinterpret_cast<const char*>(&sample), member), ...);
        });
        return list;
    }();
    return columns;
}

// ---- books --------------------------------------------------------------------------------------------------------
std::string schemaText(const std::string& headName, const std::vector<Column>& columns, bool isKeyed);

// Reads one row after another; what the row hasn't got is passed over, what the book hasn't got keeps its initial
// value.
class Decoder {
public:
    Decoder(const std::string& headName, std::string_view schemaText, std::string_view bytes,
            const std::vector<Column>& columns);
    std::size_t count() const { return count_; }
    void row(void* row);
    void finish() const; // throws when something is left over

private:
    struct Step {
        Kind kind;
        const Column* column; // none: passed over
    };
    std::vector<Step> steps_;
    Reader reader_;
    std::size_t count_ = 0;
};

// Closes a book's bytes with their checksum, and opens them again; throws when they were altered.
std::string sealed(std::string bytes);
std::string_view opened(std::string_view bytes);

} // namespace book
