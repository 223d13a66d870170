/*
 * Runs sourceFaults over the game's own tables, where it must find nothing, and over two broken
 * ones, where it must name the row and column.
 */
#include "model/sources.h"
#include "tables/Table.h"
#include "tests/support/Engine.h"

#include <algorithm>

namespace {

class Sources : public EngineTest {
protected:
    Sources() {
        // Files written to the test's folder now stand in for the shipped ones.
        files::addSearchPath(folder, true);
        std::filesystem::create_directories(folder / "src/res");
        readAgain();
        gLBL.useBooks(false);
    }
    // Tables outlive the test, so rows read from its folder must be forgotten for the next one.
    ~Sources() override { readAgain(); }
    static void readAgain() {
        for (TableBase* table : TableBase::all()) table->forget();
        gLBL.reset();
    }
};

// Whatever a recipe, an album or a task asks for can be had in the game as it is shipped.
TEST_F(Sources, EverythingAskedForHasOne) {
    for (const std::string& fault : sourceFaults()) ADD_FAILURE() << fault;
}

TEST_F(Sources, WhatNothingGivesIsNamed) {
    // Both files must exist before sourceFaults reads the tables again.
    files::write(folder / "src/res/costRes.json", R"([{"ID": "A001", "MaterialIDs": ["?001", "I501"]}])");
    files::write(folder / "src/res/TaskRes.json", R"([{"ID": "A001", "TaskType": 1, "TaskConditionValue": 9999}])");
    const std::vector<std::string> faults = sourceFaults();
    EXPECT_EQ(std::ranges::count(faults, "costRes, row A001, column MaterialIDs: nothing gives ?001"), 1);
    EXPECT_TRUE(std::ranges::any_of(faults, [](const std::string& one) {
        return one.starts_with("TaskRes, row A001, column TaskConditionValue");
    }));
}

} // namespace
