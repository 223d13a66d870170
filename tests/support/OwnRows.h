#pragma once

#include "engine/base/files.h"
#include "tables/rows.h"

#include <filesystem>
#include <vector>

// Gives a table rows of the test's own, for rules that no shipped row shows.
template <class Row> class OwnRows {
public:
    OwnRows(RowTable<Row>& table, const std::vector<Row>& rows) : table_(table) {
        const std::filesystem::path folder = files::writablePath() / "own";
        std::filesystem::create_directories(folder / "src/res");
        files::write(folder / "src/res" / (table.name() + ".json"), toJson(rows));
        files::addSearchPath(folder, true);
        const bool books = gLBL.usesBooks();
        gLBL.useBooks(false);
        table.forget();
        table.load();
        gLBL.useBooks(books);
    }
    ~OwnRows() { table_.forget(); }

private:
    RowTable<Row>& table_;
};
