// Writes the binary books of all tables, and the schemas to read them by, from src/res: `books FOLDER`.
#include "engine/base/files.h"
#include "tables/Table.h"

#include <filesystem>
#include <iostream>
#include <nlohmann/json.hpp>

namespace {

int fail(const std::string& what) {
    std::cerr << "books: error: " << what << "\n";
    return 1;
}

} // namespace

int main(int argc, char** argv) {
    if (argc != 2) return fail("it is called with the folder for the books");
    const std::filesystem::path folder = argv[1];
    const std::filesystem::path heads = folder / "protoHeads.json";
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    std::filesystem::remove(heads, error); // the game reads the text form until all books are there

    gLBL.useBooks(false);
    nlohmann::json schemas = nlohmann::json::array();
    for (const TableBase* table : TableBase::all()) {
        if (!files::find("src/res/" + table->name() + ".json")) {
            std::cout << "books: " << table->name() << " has no rows yet\n";
            continue;
        }
        if (table->count() == 0) return fail(table->name() + " can't be read");
        const std::filesystem::path file = folder / (table->name() + ".bin");
        if (!files::write(file, table->toBook())) return fail("can't write " + file.string());
        schemas.push_back({{"table", table->name()}, {"protoHead", table->schema()}});
    }
    if (!files::write(heads, schemas.dump(1))) return fail("can't write " + heads.string());
}
