// The books hold what the text form holds, and a damaged one is refused.
#include "engine/base/log.h"
#include "tables/BossCompose.h"
#include "tables/Card.h"
#include "tables/ContinueReward.h"
#include "tables/Harem.h"
#include "tables/Item.h"
#include "tables/Stage.h"
#include "tables/Task.h"
#include "tables/VipExp.h"
#include "tables/cost.h"
#include "tables/redcardlevel.h"
#include "tables/sundry.h"
#include "tests/support/Engine.h"

#include <nlohmann/json.hpp>

namespace {

// Each case lays out books in its own folder, then switches the reading mode, and the next access
// to a table loads it anew. The rows in text form are still found along the other search paths, so
// they serve as the measure for the books. Tables and gLBL are global and outlive a case, so they
// are emptied on the way in and on the way out.
class Books : public EngineTest {
protected:
    Books() {
        // The writable folder lies inside the case's own, so TearDown removes both together. The
        // update case puts its books below this one.
        files::setWritablePath(folder / "player");
        files::addSearchPath(folder, true);
        std::filesystem::create_directories(folder / "src/books");
        read(false);
    }
    ~Books() override {
        // This runs after TearDown has removed the folder. Without it, rows read from there would
        // stay in the global tables for whichever test comes next.
        for (TableBase* table : TableBase::all()) table->forget();
        gLBL.reset();
    }

    // From now on tables are read anew, from books or from the text form.
    void read(bool books) {
        // A loaded table keeps its rows whatever happens to the files, so without forgetting them
        // the new mode would change nothing.
        for (TableBase* table : TableBase::all()) table->forget();
        gLBL.reset();
        gLBL.useBooks(books);
    }
    // Each call replaces protoHeads.json with a list of one entry, so only the table written last
    // has a schema. A failed ASSERT_TRUE leaves this helper but not the case that called it.
    void write(const TableBase& table, const std::string& book, const std::string& schema) {
        const nlohmann::json heads = {{{"table", table.name()}, {"protoHead", schema}}};
        ASSERT_TRUE(files::write(folder / "src/books/protoHeads.json", heads.dump()));
        ASSERT_TRUE(files::write(folder / "src/books" / (table.name() + ".bin"), book));
    }
    // Rows differ in type from table to table. Their text lets all tables be compared through
    // TableBase, and being copies, the strings outlive a later forget().
    static std::vector<std::string> textsOf(const TableBase& table) {
        std::vector<std::string> rows;
        for (std::size_t row = 0; row < table.count(); ++row) rows.push_back(table.textOf(row));
        return rows;
    }
};

TEST_F(Books, HoldWhatTheTextFormHolds) {
    // With an empty register the loop below would check nothing and pass.
    ASSERT_GT(TableBase::all().size(), 30u);
    for (const TableBase* table : TableBase::all()) {
        read(false);
        const std::vector<std::string> rows = textsOf(*table);
        // No rows goes together with no text file: a file that holds no rows fails here, and so do
        // rows without a file.
        EXPECT_EQ(rows.empty(), !files::find("src/res/" + table->name() + ".json")) << table->name();
        // The book is made while the table still holds its text rows, so this has to come before
        // read(true).
        write(*table, table->toBook(), table->schema());
        read(true);
        EXPECT_EQ(textsOf(*table), rows) << table->name();
    }
}

// One row of each family, by the look-ups that screens use.
TEST_F(Books, AndTextGiveTheSameRowsToTheirReaders) {
    const std::vector<TableBase*> families{&tb::Card,   &tb::Stage, &tb::redcardlevel,  &tb::cost,
                                           &tb::Harem,  &tb::Item,  &tb::VipExp,        &tb::BossCompose,
                                           &tb::sundry, &tb::Task,  &tb::ContinueReward};
    // All tables share one file of heads, so they are gathered first. Calling write() for each
    // table would leave only the last one's schema.
    nlohmann::json heads;
    for (const TableBase* table : families) {
        files::write(folder / "src/books" / (table->name() + ".bin"), table->toBook());
        heads.push_back({{"table", table->name()}, {"protoHead", table->schema()}});
    }
    files::write(folder / "src/books/protoHeads.json", heads.dump());
    // The text form goes first, so a wrong expectation shows up there already, and a failure in
    // the second round alone points at the books.
    for (const bool books : {false, true}) {
        read(books);
        EXPECT_EQ(tb::Card["H201"_id].Skills, (std::vector{"S101"_id, "S102"_id, "S103"_id, "S104"_id}));
        EXPECT_DOUBLE_EQ(tb::Card["H201"_id].LvCoAttack, 4.8);
        EXPECT_EQ(tb::Stage["B100"_id].CompleteSceneID, "B000"_id);
        EXPECT_EQ(tb::Stage["B100"_id].Probability[2], 50);
        EXPECT_EQ(tb::redcardlevelAt.find(6)->FanBeiType[3], (std::vector{3, 3}));
        EXPECT_EQ(tb::costOfKind.all(EQuality::WhiteQuality, EEquipType::ET_WuQi)[12]->GoldCost, 10);
        EXPECT_EQ(tb::HaremOfCard.all("H081"_id)[4]->Attack, 7);
        EXPECT_EQ(tb::Item["I011"_id].AddCount, 999);
        EXPECT_EQ(tb::VipExp[2].StrengthCrit, "1-3倍");
        EXPECT_EQ(tb::BossCompose["A002"_id].ComposeCost, 20000);
        EXPECT_EQ(tb::sundry["A033"_id].Value, 20);
        EXPECT_EQ(tb::Task["A015"_id].QianZhiID, "A014"_id);
        EXPECT_EQ(tb::ContinueReward["B007"_id].EquipIDs, std::vector{"F404"_id});
    }
}

TEST_F(Books, AreRefusedWhenDamaged) {
    const std::string book = tb::Stage.toBook(), schema = tb::Stage.schema();
    std::string flipped = book, lessColumns = schema;
    // One bit changes and the length stays, so a look at the size can't find this damage.
    flipped[book.size() / 2] ^= 4;
    // Cuts the schema from the start of the Gold line to the start of the Exp line. With Gold at
    // 100 and Exp at 118, 18 characters go, and the text around them stays well formed.
    lessColumns.erase(lessColumns.find("\t\tGold "), lessColumns.find("\t\tExp ") - lessColumns.find("\t\tGold "));
    const struct {
        const char* what;
        // Each case pairs one spoilt half with an intact one, so the refusal can come only from
        // the half that is named.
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
        // Taken before count(), because that is the first access after read() and so the one that
        // loads the table and warns.
        const int warnings = logs::warningCount();
        EXPECT_EQ(tb::Stage.count(), 0u) << what;
        EXPECT_GT(logs::warningCount(), warnings) << what;
        EXPECT_NE(logs::lastWarning().find("StageRes"), std::string::npos) << logs::lastWarning();
    }
}

TEST_F(Books, OfAnUpdateGiveWayToTheShippedOnesWhenTheyAreDamaged) {
    write(tb::Stage, tb::Stage.toBook(), tb::Stage.schema());
    for (const std::string heads : {R"([{"table": "StageRes", "protoHead": ".Unit {}"}])", "cut sho"}) {
        // The length of the heads gives each round a folder of its own, such as update/7 for the
        // second, so no round finds the other's files.
        const std::filesystem::path books = folder / "player/update" / std::to_string(heads.size()) / "src/books";
        std::filesystem::create_directories(books);
        files::write(books / "StageRes.bin", "cut sho");
        files::write(books / "protoHeads.json", heads);
        // Going up twice leads from update/7/src/books to update/7, the root under which src/books
        // is looked for.
        files::addSearchPath(books.parent_path().parent_path(), true);
        read(true);
        EXPECT_EQ(tb::Stage["B100"_id].CompleteSceneID, "B000"_id) << heads;
        EXPECT_FALSE(std::filesystem::exists(books / "StageRes.bin")) << "so that the update is fetched again";
    }
}

TEST_F(Books, AreReadOnceWhateverTheyHold) {
    const std::string book = tb::Stage.toBook();
    write(tb::Stage, "", tb::Stage.schema());
    const std::filesystem::path file = folder / "src/books/StageRes.bin";
    read(true);
    // This first look-up tries the empty book and fails. The table remembers that, so the whole
    // book written next is neither read nor warned about until read() forgets the table.
    EXPECT_EQ(tb::Stage.find("N001"_id), nullptr);
    const int warnings = logs::warningCount();
    files::write(file, book);
    EXPECT_EQ(tb::Stage.find("N001"_id), nullptr);
    EXPECT_EQ(logs::warningCount(), warnings);
    read(true);
    ASSERT_NE(tb::Stage.find("N001"_id), nullptr);
    // The other way round: rows once loaded survive the loss of their file.
    files::write(file, "");
    EXPECT_NE(tb::Stage.find("N001"_id), nullptr);
}

} // namespace
