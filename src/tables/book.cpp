/*
 * Turns a book's bytes back into rows with the help of its schema text, and makes that text and
 * the checksum for new books. A Decoder has opened test the checksum, parses the schema and lays
 * down one step for each field of Unit; row then takes these steps for one row, and finish makes
 * sure that nothing is left. The bytes hold values without names or tags, so the order of the
 * steps is all that tells them apart.
 */
#include "tables/book.h"

#include <algorithm>
#include <charconv>
#include <zlib.h>

namespace book {
namespace {

constexpr std::size_t checksumBytes = 4;

std::uint32_t checksum(std::string_view bytes) {
    return std::uint32_t(crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), uInt(bytes.size())));
}

// A schema text as a row of words; comments and white space only part them.
class Words {
public:
    explicit Words(std::string_view text) : rest_(text) {}
    std::string_view next() {
        skip();
        if (rest_.empty()) fail("more was expected");
        // A separator at the front gives size 0, which is raised to 1, so that braces and colons
        // are words of their own: "ID 0:integer" gives ID, 0, : and integer.
        const std::size_t size = std::max<std::size_t>(std::min(rest_.find_first_of(" \t\r\n#{}:"), rest_.size()), 1);
        const std::string_view word = rest_.substr(0, size);
        rest_.remove_prefix(size);
        return word;
    }
    bool isAtEnd() {
        skip();
        return rest_.empty();
    }
    void expect(std::string_view word) {
        if (next() != word) fail("\"" + std::string(word) + "\" was expected");
    }
    [[noreturn]] void fail(const std::string& why) const {
        throw BadBook("schema, line " + std::to_string(line_) + ": " + why);
    }

private:
    void skip() {
        bool comment = false;
        for (; !rest_.empty(); rest_.remove_prefix(1)) {
            const char c = rest_.front();
            if (c == '\n')
                ++line_, comment = false;
            else if (c == '#')
                comment = true;
            else if (!comment && c != ' ' && c != '\t' && c != '\r')
                return;
        }
    }
    std::string_view rest_;
    int line_ = 1;
};

const char* typeName(Kind kind) {
    constexpr const char* names[] = {"integer", "number", "string", "*integer"};
    return names[int(kind)];
}

Kind kindOf(const SchemaField& field) {
    for (const Kind kind : {Kind::integer, Kind::number, Kind::string, Kind::integers})
        if (field.type == typeName(kind)) return kind;
    if (field.type == "boolean") return Kind::integer;
    throw BadBook("a column of the type " + field.type);
}

// Integers, texts and lists vary in length, so the way past a field is to read it and drop the
// value.
void passOver(Reader& reader, Kind kind) {
    switch (kind) {
    case Kind::integer: reader.integer(); return;
    case Kind::number: reader.number(); return;
    case Kind::string: reader.string(); return;
    case Kind::integers:
        for (std::size_t left = reader.count(); left > 0; --left) reader.integer();
    }
}

const SchemaType& typeIn(const Schema& schema, const std::string& name) {
    const auto found = std::ranges::find(schema, name, &SchemaType::name);
    if (found == schema.end()) throw BadBook("the schema has no type " + name);
    return *found;
}

} // namespace

Schema parseSchema(std::string_view text) {
    Schema schema;
    for (Words words(text); !words.isAtEnd();) {
        const std::string_view name = words.next();
        if (name.size() < 2 || name.front() != '.') words.fail("a type begins with a point");
        SchemaType& type = schema.emplace_back(SchemaType{std::string(name.substr(1)), {}});
        words.expect("{");
        for (std::string_view word = words.next(); word != "}"; word = words.next()) {
            SchemaField field{.name = std::string(word), .tag = -1, .type = {}};
            const std::string_view tag = words.next();
            // from_chars must use up the whole word, so "1a" fails. A number too large for int is
            // used up as well but leaves the tag at -1, which the second test catches along with
            // negative ones.
            if (std::from_chars(tag.data(), tag.data() + tag.size(), field.tag).ptr != tag.data() + tag.size() ||
                field.tag < 0)
                words.fail("a field's tag is a number");
            words.expect(":");
            field.type = words.next();
            if (std::ranges::find(type.fields, field.tag, &SchemaField::tag) != type.fields.end())
                words.fail("a tag stands twice");
            type.fields.push_back(std::move(field));
        }
        // Rows hold their values by ascending tag, whatever the order of the lines in the text,
        // and Decoder takes its steps from this order.
        std::ranges::sort(type.fields, {}, &SchemaField::tag);
    }
    return schema;
}

// Writes the column to bytes and reads them back as IDs, so that integers, enumerations and lists
// need no code of their own. A single integer gives exactly one entry, even when it is 0; texts
// and doubles give none.
std::vector<CharId> idsIn(const Column& column, const void* row) {
    if (column.kind != Kind::integer && column.kind != Kind::integers) return {};
    Writer writer;
    column.write(writer, static_cast<const char*>(row) + column.at);
    Reader reader(writer.bytes);
    std::vector<CharId> ids(column.kind == Kind::integers ? reader.count() : 1);
    for (CharId& id : ids) id = fromInteger<CharId>(reader.integer());
    return ids;
}

std::string schemaText(const std::string& headName, const std::vector<Column>& columns, bool isKeyed) {
    std::string text = "\t.Unit {\n";
    for (std::size_t tag = 0; tag < columns.size(); ++tag)
        text += "\t\t" + columns[tag].name + " " + std::to_string(tag) + " : " + typeName(columns[tag].kind) + "\n";
    return text + "\t}\n\n\t." + headName + "Book {\n\t\t" + headName + " 0 : *Unit" + (isKeyed ? "(ID)" : "") +
           "\n\t}\n\t";
}

// Keeps pointers into bytes and into columns, so both must outlive it, while the schema is needed
// only in here. The checksum is tested as reader_ is set up, before the schema is parsed.
Decoder::Decoder(const std::string& headName, std::string_view schemaText, std::string_view bytes,
                 const std::vector<Column>& columns)
    : reader_(opened(bytes)) {
    const Schema schema = parseSchema(schemaText);
    const SchemaType& whole = typeIn(schema, headName + "Book");
    if (whole.fields.size() != 1 || !whole.fields.front().type.starts_with("*Unit"))
        throw BadBook("it holds something else than rows");
    for (const SchemaField& field : typeIn(schema, "Unit").fields) {
        const Kind kind = kindOf(field);
        // Name and kind must both match. If a book has Gold as a number and the row has it as an
        // int, the field is passed over as a number and the member keeps its initial value.
        const auto column =
            std::ranges::find_if(columns, [&](const Column& c) { return c.name == field.name && c.kind == kind; });
        steps_.push_back({kind, column == columns.end() ? nullptr : &*column});
    }
    count_ = reader_.count();
}

// To be called once for each of the count() rows, on an object of the type that columns describes,
// since members are reached by their offsets alone.
void Decoder::row(void* row) {
    for (const Step& step : steps_) {
        if (step.column)
            step.column->read(reader_, static_cast<char*>(row) + step.column->at);
        else
            passOver(reader_, step.kind);
    }
}

void Decoder::finish() const {
    if (!reader_.isAtEnd()) throw BadBook("it goes on after its last row");
}

std::string sealed(std::string bytes) {
    const std::uint32_t sum = checksum(bytes);
    // The sum is added in the machine's own byte order, and opened copies it back the same way.
    return bytes.append(reinterpret_cast<const char*>(&sum), checksumBytes);
}

// The result is a view into the same bytes without the last four, so it lasts only as long as they
// do.
std::string_view opened(std::string_view bytes) {
    if (bytes.size() < checksumBytes) throw BadBook("it is empty");
    const std::string_view content = bytes.substr(0, bytes.size() - checksumBytes);
    std::uint32_t sum;
    std::memcpy(&sum, bytes.data() + content.size(), checksumBytes);
    if (sum != checksum(content)) throw BadBook("it was cut short or altered");
    return content;
}

} // namespace book
