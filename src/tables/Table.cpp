/*
 * Keeps a list of the tables, which enter it as they are constructed, and finds their files by
 * name. If the schema file exists, a table comes from src/books as .bin, otherwise from src/res as
 * JSON. That choice is made once, while schemas are read when first asked for.
 */
#include "tables/Table.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "tables/rows.h"

#include <algorithm>

BookLoader gLBL;

namespace {

// The list is created by the first call, so global tables can register in whatever order their
// files are initialised.
std::vector<TableBase*>& registry() {
    static std::vector<TableBase*> tables; // filled before main() begins
    return tables;
}

constexpr const char* schemaFile = "src/books/protoHeads.json";

struct SchemaEntry {
    std::string table{}, protoHead{};
    FIELDS(table, protoHead)
};

} // namespace

TableBase::TableBase(const char* name) : name_(name) { registry().push_back(this); }
const std::vector<TableBase*>& TableBase::all() { return registry(); }
// PanicbuyRes gives Panicbuy; without Res, rfind returns npos and the name stays whole.
std::string TableBase::headName() const { return name_.substr(0, name_.rfind("Res")); }

void BookLoader::load(std::string_view name) {
    const auto table = std::ranges::find(TableBase::all(), name, &TableBase::name);
    if (table != TableBase::all().end())
        (*table)->load();
    else
        logs::warning("there is no table " + std::string(name));
}

bool BookLoader::usesBooks() {
    // Empty means not looked yet; a stored false is an answer too and is not looked up again.
    if (!usesBooks_) usesBooks_ = files::find(schemaFile).has_value();
    return *usesBooks_;
}

std::string BookLoader::fileName(const TableBase& table) {
    return usesBooks() ? "src/books/" + table.name() + ".bin" : "src/res/" + table.name() + ".json";
}

std::optional<std::string> BookLoader::file(const TableBase& table) {
    auto content = files::read(fileName(table));
    if (!content) logs::warning("the table's file " + fileName(table) + " is missing");
    return content;
}

std::string BookLoader::schema(const TableBase& table) {
    if (schemas_.empty()) readSchemas();
    return schemas_[table.name()];
}

void BookLoader::readSchemas() {
    auto entries = fromJson<std::vector<SchemaEntry>>(files::read(schemaFile).value_or(""));
    // Parses again as long as files::fallBack agrees; once it refuses, schemas_ stays as it was.
    if (!entries && files::fallBack(schemaFile)) return readSchemas();
    if (!entries) return;
    for (SchemaEntry& entry : *entries) schemas_[entry.table] = std::move(entry.protoHead);
}

bool BookLoader::fallBack(const TableBase& table) {
    if (!files::fallBack(fileName(table))) return false;
    schemas_[table.name()] = table.schema(); // an update may have brought others
    return true;
}

void tables::reportBad(const TableBase& table, const std::string& why) { logs::warning(table.name() + ": " + why); }
