// The books hold what the text form holds, and a damaged one is refused.
#include "engine/base/log.h"
#include "tables/Stage.h"
#include "tables/Table.h"
#include "tests/support/Engine.h"

#include <nlohmann/json.hpp>

namespace {

class Books : public EngineTest {
protected:
    Books() {
        files::addSearchPath(folder, true);
        std::filesystem::create_directories(folder / "src/books");
        read(false);
    }
    ~Books() override {
        for (TableBase* table : TableBase::all()) table->forget();
        gLBL.reset();
    }

    // From now on tables are read anew, from books or from the text form.
    void read(bool books) {
        for (TableBase* table : TableBase::all()) table->forget();
        gLBL.reset();
        gLBL.useBooks(books);
    }
    void write(const TableBase& table, const std::string& book, const std::string& schema) {
        const nlohmann::json heads = {{{"table", table.name()}, {"protoHead", schema}}};
        ASSERT_TRUE(files::write(folder / "src/books/protoHeads.json", heads.dump()));
        ASSERT_TRUE(files::write(folder / "src/books" / (table.name() + ".bin"), book));
    }
    static std::vector<std::string> textsOf(const TableBase& table) {
        std::vector<std::string> rows;
        for (std::size_t row = 0; row < table.count(); ++row) rows.push_back(table.textOf(row));
        return rows;
    }
};

TEST_F(Books, HoldWhatTheTextFormHolds) {
    ASSERT_GT(TableBase::all().size(), 30u);
    for (const TableBase* table : TableBase::all()) {
        read(false);
        const std::vector<std::string> rows = textsOf(*table);
        EXPECT_EQ(rows.empty(), !files::find("src/res/" + table->name() + ".json")) << table->name();
        write(*table, table->toBook(), table->schema());
        read(true);
        EXPECT_EQ(textsOf(*table), rows) << table->name();
    }
}

TEST_F(Books, AreRefusedWhenDamaged) {
    const std::string book = tb::Stage.toBook(), schema = tb::Stage.schema();
    std::string flipped = book, lessColumns = schema;
    flipped[book.size() / 2] ^= 4;
    lessColumns.erase(lessColumns.find("\t\tGold "), lessColumns.find("\t\tExp ") - lessColumns.find("\t\tGold "));
    const struct {
        const char* what;
        std::string book, schema;
    } cases[] = {{"empty", "", schema},
                 {"cut", book.substr(0, book.size() / 2), schema},
                 {"flipped", flipped, schema},
                 {"longer", book + "x", schema},
                 {"no schema", book, ""},
                 {"half a schema", book, schema.substr(0, schema.size() / 2)},
                 {"a column less", book, lessColumns},
                 {"another table's schema", book, "\t.Unit {\n\t\tID 0 : integer\n\t}\n\n\t.CardBook {\n\t}\n\t"}};
    for (const auto& [what, bytes, text] : cases) {
        write(tb::Stage, bytes, text);
        read(true);
        const int warnings = logs::warningCount();
        EXPECT_EQ(tb::Stage.count(), 0u) << what;
        EXPECT_GT(logs::warningCount(), warnings) << what;
        EXPECT_NE(logs::lastWarning().find("StageRes"), std::string::npos) << logs::lastWarning();
    }
}

TEST_F(Books, AreTriedAgainUntilTheyCanBeRead) {
    const std::string book = tb::Stage.toBook();
    write(tb::Stage, "", tb::Stage.schema());
    const std::filesystem::path file = folder / "src/books/StageRes.bin";
    read(true);
    EXPECT_EQ(tb::Stage.find("N001"_id), nullptr);
    files::write(file, book);
    ASSERT_NE(tb::Stage.find("N001"_id), nullptr);
    files::write(file, ""); // and read once only
    EXPECT_NE(tb::Stage.find("N001"_id), nullptr);
}

} // namespace
