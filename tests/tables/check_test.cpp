// Faults in the rows are found, and named so that their line can be found.
#include "tables/Table.h"
#include "tables/check.h"
#include "tests/support/Engine.h"

#include <algorithm>

namespace {

class Faults : public EngineTest {
protected:
    Faults() {
        files::addSearchPath(folder, true);
        std::filesystem::create_directories(folder / "src/res");
        readAgain();
        gLBL.useBooks(false);
    }
    ~Faults() override { readAgain(); }
    static void readAgain() {
        for (TableBase* table : TableBase::all()) table->forget();
        gLBL.reset();
    }
};

TEST_F(Faults, NameTableRowAndColumn) {
    files::write(folder / "src/res/mazemapTBRes.json", R"([{"ID": "M001", "RewardID": "I001", "LoopItemID": "?001"},
                                                           {"ID": "M001"}, {"mapName": "nowhere"}])");
    files::write(folder / "src/res/BossFragmentDropRateRes.json", R"([{}, {"Drops": ["?002", "?003"]}])");
    const std::vector<std::string> faults = tables::faults();
    for (const char* fault :
         {"mazemapTBRes, row M001, column LoopItemID: there is no ?001 in ItemRes",
          "mazemapTBRes, row M001, column ID: two rows have it", "mazemapTBRes, row , column ID: it is empty",
          "BossFragmentDropRateRes, row 2, column Drops: there is no ?002 in BossFragmentRes",
          "BossFragmentDropRateRes, row 2, column Drops: there is no ?003 in BossFragmentRes"})
        EXPECT_EQ(std::ranges::count(faults, fault), 1) << fault;
}

} // namespace
