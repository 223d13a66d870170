// Faults in the rows are found, and named so that their line can be found.
#include "tables/Table.h"
#include "tables/check.h"
#include "tests/support/Engine.h"

#include <algorithm>

namespace {

// The case puts faulty text files on the search path under the names of real tables and then has
// all tables checked in one go. Tables that it doesn't replace keep coming from the other paths,
// so references into them can still be resolved.
class Faults : public EngineTest {
protected:
    Faults() {
        files::addSearchPath(folder, true);
        std::filesystem::create_directories(folder / "src/res");
        readAgain();
        gLBL.useBooks(false);
    }
    // The faulty rows sit in global tables and would otherwise reach the next test.
    ~Faults() override { readAgain(); }
    static void readAgain() {
        for (TableBase* table : TableBase::all()) table->forget();
        gLBL.reset();
    }
};

TEST_F(Faults, NameTableRowAndColumn) {
    // The repeated M001 is reported under its ID. The third row has none, so its fault names an
    // empty row.
    files::write(folder / "src/res/mazemapTBRes.json", R"([{"ID": "M001", "RewardID": "I001", "LoopItemID": "?001"},
                                                           {"ID": "M001"}, {"mapName": "nowhere"}])");
    // Rows of this table are named by their number, counted from 1, so the second one is row 2.
    // Each bad entry of a list gives a fault of its own.
    files::write(folder / "src/res/BossFragmentDropRateRes.json", R"([{}, {"Drops": ["?002", "?003"]}])");
    // The kind decides where an ID is looked up: with GiftType2 at 1, H002 is sought among the
    // items and missed. The unknown code 7 gives two faults, one for the code and one for the ID
    // that it leaves without a place.
    files::write(folder / "src/res/GiftsRes.json",
                 R"([{"ID": "A001", "ItemID1": "H002", "ItemID2": "H002", "GiftType2": 1},
                     {"ID": "A002", "ItemID3": "H002", "GiftType3": 7}])");
    // CardRes and CardResCut are also checked against each other: H002 has two names, and W003 is
    // in only one of them. The boss B009 has 9 where 1 to 7 is allowed.
    files::write(folder / "src/res/CardRes.json",
                 R"([{"ID": "H002", "Name": "关羽", "Src": "res/card/actor/H002.png"},
                     {"ID": "W002", "Name": "少年关羽", "Src": "res/card/actor/H002.png"},
                     {"ID": "W003", "Name": "无名氏", "ActorType": 1}])");
    files::write(folder / "src/res/CardResCut.json",
                 R"([{"ID": "H002", "Name": "关云长", "Src": "res/card/actor/H002.png"},
                     {"ID": "W002", "Name": "少年关羽", "Src": "res/card/actor/H002.png"},
                     {"ID": "B009", "ActorType": 5, "Src": "9"}])");
    // I0502 is one character too long, and the fault quotes the whole list. MaterialCount without
    // its last letter gives two faults: an unknown column, and a MaterialCounts that stays shorter
    // than MaterialIDs.
    files::write(folder / "src/res/costRes.json",
                 R"([{"ID": "A001", "Level": "low", "MaterialIDs": ["I501", "I0502"], "MaterialCount": [1]}])");
    // Has to follow all the writes, since tables load at their first use and then keep their rows.
    const std::vector<std::string> faults = tables::faults();
    // Each fault must be reported exactly once. Others may stand beside them, as only these are
    // counted.
    for (const char* fault :
         {"mazemapTBRes, row M001, column LoopItemID: there is no ?001 in ItemRes",
          "mazemapTBRes, row M001, column ID: two rows have it", "mazemapTBRes, row , column ID: it is empty",
          "BossFragmentDropRateRes, row 2, column Drops: there is no ?002 in BossFragmentRes",
          "BossFragmentDropRateRes, row 2, column Drops: there is no ?003 in BossFragmentRes",
          "GiftsRes, row A001, column ItemID2: there is no H002 in ItemRes",
          "GiftsRes, row A002, column GiftType3: there is no code 7",
          "GiftsRes, row A002, column ItemID3: H002 has no place in a row of this kind",
          "CardResCut, row H002, column Name: it differs from that in CardRes",
          "CardResCut, row B009, column Src: a boss has a number from 1 to 7",
          "CardRes, row W002, column Src: it begins with res/card/actor/W002",
          "CardRes, row W002, column Name: an earlier rank, not a younger age",
          "CardRes, row W003, column Name: it ends with the name of a hero",
          "CardRes, row W003, column ActorType: it has no place in the harem",
          "CardRes, row W003, column ID: it isn't in CardResCut",
          "costRes, row A001, column Level: \"low\" doesn't fit",
          "costRes, row A001, column MaterialIDs: [\"I501\",\"I0502\"] doesn't fit",
          "costRes, row A001, column MaterialCount: there is no such column",
          "costRes, row A001, column MaterialCounts: it is not as long as MaterialIDs"})
        EXPECT_EQ(std::ranges::count(faults, fault), 1) << fault;
}

} // namespace
