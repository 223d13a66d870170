// What screens take for granted about stages and the story, beyond what holds for every table.
#include "tables/BossCompose.h"
#include "tables/BossFragment.h"
#include "tables/BossFragmentDropRate.h"
#include "tables/BossFragmentGetPath.h"
#include "tables/Dialogue.h"
#include "tables/Group.h"
#include "tables/LevelList.h"
#include "tables/LevelTips.h"
#include "tables/Stage.h"
#include "tables/storysTB.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>
#include <set>

namespace {

using enum EStageType;
using Place = std::pair<int, int>; // chapter, number within it

// The map puts stages in order of chapter and then number, whatever the order of the rows, and the
// tests below rely on that. When two stages share a place, the first stays, the second is reported
// and the test goes on. The pointers lead into tb::Stage and hold only as long as its rows stay
// loaded.
std::map<Place, const StageRow*> stagesOf(EStageType type) {
    std::map<Place, const StageRow*> stages;
    for (const StageRow& stage : tb::Stage)
        if (stage.StageType == type && !stages.try_emplace({stage.Chapter, stage.Stage}, &stage).second)
            ADD_FAILURE() << "two stages share the place of " << stage.ID.text();
    return stages;
}

TEST(Stages, ChaptersFollowEachOtherWithoutAGap) {
    // Counts through the codes of the enumeration, so a type whose code lies between these two is
    // checked as well.
    for (int type = int(StageCommon); type <= int(StageYang); ++type) {
        Place last{0, 0};
        for (const auto& [place, stage] : stagesOf(EStageType(type))) {
            // After {1, 3} only {1, 4} or {2, 1} may follow. {1, 5} leaves out a stage, and {2, 2}
            // begins a chapter in its middle.
            const bool isNext = place == Place{last.first, last.second + 1} || place == Place{last.first + 1, 1};
            EXPECT_TRUE(isNext) << stage->ID.text();
            // Moves on even after a failure, so one gap is reported once and not again for each
            // later stage.
            last = place;
        }
        // The map above has hidden the order of the rows, so this looks at the rows themselves:
        // whoever takes the first and last of a chapter needs them sorted.
        for (int chapter = 1; chapter <= last.first; ++chapter)
            EXPECT_TRUE(std::ranges::is_sorted(tb::StageOfChapter.all(EStageType(type), chapter), {}, &StageRow::Stage))
                << "the first and the last row of chapter " << chapter << " are its ends";
        // A type without stages would pass everything above unseen.
        EXPECT_GT(last.first, 0) << type;
    }
}

TEST(Stages, EveryStageCanBeReached) {
    for (const StageRow& stage : tb::Stage) {
        std::set<CharId> seen;
        // Follows each stage back through the one it waits for until an empty ID ends the chain.
        // An ID met twice means a circle, as in A, B, A. It has to be ASSERT_TRUE, which leaves
        // the test, because the loop would never end otherwise.
        for (CharId id = stage.ID; id; id = tb::Stage[id].CompleteSceneID)
            ASSERT_TRUE(seen.insert(id).second) << stage.ID.text() << " waits for itself";
    }
}

TEST(Stages, EveryWaveHasALeader) {
    for (const StageRow& stage : tb::Stage) {
        EXPECT_FALSE(stage.Group.empty()) << stage.ID.text();
        for (const CharId wave : stage.Group) {
            const GroupRow* group = tb::Group.find(wave);
            // A missing group must stop the test here, as the next line reads from it.
            ASSERT_TRUE(group) << stage.ID.text() << " " << wave.text();
            EXPECT_TRUE(group->EnemyID[5]) << wave.text(); // the chapter map shows the head of the last one
        }
    }
}

// A talk is a code and the lines after it.
TEST(Stages, EveryTalkHasLines) {
    const std::set<CharId> codes{"T000"_id, "T022"_id, "T023"_id, "T001"_id, "T002"_id, "T003"_id,
                                 "T011"_id, "T012"_id, "T013"_id, "T102"_id, "T103"_id};
    for (const StageRow& stage : tb::Stage) {
        // False only right after a code. Lines may stand without a code before them, and a stage
        // without any talk passes. T001, line, T002 leaves it false at the end and fails after the
        // loop, while T001, T002 fails inside it.
        bool isOpen = true;
        for (const CharId id : stage.Dialogs) {
            const bool isCode = codes.contains(id);
            EXPECT_TRUE(isCode || tb::Dialogue.find(id)) << stage.ID.text() << " " << id.text();
            EXPECT_TRUE(isOpen || !isCode) << stage.ID.text() << " has a code without lines";
            isOpen = !isCode;
        }
        EXPECT_TRUE(isOpen) << stage.ID.text();
    }
}

// The mascot's balloon tells by its text which lesson a tap starts.
TEST(Stages, TheMascotNeverRepeatsHerself) {
    // insert() tells whether a text is new, so the failure names the second balloon that uses it.
    std::set<std::string> texts;
    for (const char* id : {"F101", "F106", "F107", "F109", "F113", "F114", "F115", "BF01", "BF04", "BF08"})
        EXPECT_TRUE(texts.insert(tb::Dialogue[CharId(id)].Dialog).second) << id;
}

TEST(Stages, ScreensFindTheStagesThatTheyName) {
    // IDs that are fixed in code, each with the type and place expected of it. Renumbering the
    // stages has to keep these or change both sides.
    const std::tuple<CharId, EStageType, Place> named[] = {
        {"N001"_id, StageCommon, {1, 1}},  {"N167"_id, StageCommon, {18, 1}}, {"N197"_id, StageElite, {1, 1}},
        {"N277"_id, StageHundred, {1, 1}}, {"F000"_id, StageGirl, {1, 1}},    {"B000"_id, StageBoss, {1, 1}},
        {"B403"_id, StageBoss, {4, 5}}};
    for (const auto& [id, type, place] : named) {
        const StageRow& stage = tb::Stage[id];
        EXPECT_EQ(stage.StageType, type) << id.text();
        EXPECT_EQ((Place{stage.Chapter, stage.Stage}), place) << id.text();
    }
    EXPECT_EQ(tb::Stage["N277"_id].Group.size(), 130u); // the floors of the tower

    std::map<int, const StageRow*> chains;
    // Stages come in order, so each one overwrites the one before it in its chapter, and the last
    // of the chapter remains.
    for (const auto& [place, stage] : stagesOf(StageHero)) chains[place.first] = stage;
    for (const auto& [chapter, last] : chains) {
        EXPECT_EQ(last->Stage, 7) << chapter;
        EXPECT_TRUE(tb::Group[last->Group[0]].DropID[5]) << chapter; // the prize
    }
}

// A player finds fragments of the quality that the boss card has by now, so each step must ask for no better ones.
TEST(Bosses, EachStepCanBePaidWithWhatDropsBeforeIt) {
    // The inner key sorts by quality first and then by level, which is the order in which a boss
    // climbs. The loop below needs that order.
    std::map<EBOSSTYPE, std::map<std::pair<EQuality, int>, const BossComposeRow*>> bosses;
    for (const BossComposeRow& step : tb::BossCompose) bosses[step.BOSSTYPE][{step.Quality, step.Lv}] = &step;
    EXPECT_EQ(bosses.size(), 4u);
    for (const auto& [boss, steps] : bosses) {
        // Two rows for the same quality and level would share a key, so a duplicate shows up as a
        // number below 40.
        EXPECT_EQ(steps.size(), 40u) << int(boss); // ten levels in each of four qualities
        // The quality that drops before the current step, with blue as the start.
        EQuality found = EQuality::BlueQuality;
        for (const auto& [place, step] : steps) {
            ASSERT_EQ(step->Materials.size(), step->MaterialNums.size()) << step->ID.text();
            for (const CharId piece : step->Materials)
                EXPECT_EQ(tb::BossFragment[piece].PinZhi, int(found)) << step->ID.text();
            // Set only after the check, so the first step into a new quality still has to ask for
            // pieces of the old one. From the second step on, the new quality is expected.
            found = place.first;
        }
    }
}

TEST(Bosses, EveryFragmentDropsSomewhere) {
    // Gathered over all rows first, since a fragment needs only one stage that drops it.
    std::set<CharId> dropped;
    for (const BossFragmentDropRateRow& row : tb::BossFragmentDropRate) {
        EXPECT_EQ(tb::Stage[row.StageID].StageType, StageBoss);
        dropped.insert(row.Drops.begin(), row.Drops.end());
    }
    for (const BossFragmentRow& piece : tb::BossFragment) {
        EXPECT_TRUE(dropped.contains(piece.ID)) << piece.ID.text();
        for (const CharId way : piece.GoToPath) EXPECT_TRUE(tb::BossFragmentGetPath.find(way)) << way.text();
    }
}

TEST(Stages, TheMazeFightsOnStagesOfItsOwn) {
    for (const storysTBRow& event : tb::storysTB)
        if (event.EVENTTYPE == EEVENTTYPE::ZHANDOU) {
            // Only events of this type are looked at; the StageID of others isn't checked.
            EXPECT_EQ(tb::Stage[event.StageID].StageType, StageMiGong) << event.ID.text();
        }
}

// High levels show features again that have long been open.
TEST(Levels, EachShowsThreeTipsAndNamesWhatIsOpen) {
    std::set<int> opened;
    for (const LevelListRow& level : tb::LevelList) {
        ASSERT_EQ(level.List.size(), 3u) << level.Level;
        for (const int tip : level.List) EXPECT_EQ(tb::LevelTips[tip].IndexID, tip);
        for (const int tip : level.Open) {
            // The text has to begin with the level, because std::stoi throws on text without a
            // leading number and so fails the test.
            const int opensAt = std::stoi(tb::LevelTips[tip].Tip);
            EXPECT_LE(opensAt, level.Level);
            // Only the level at which a feature opens counts. For a tip that opens at 20, being
            // named at 20 is what the last loop asks for, 35 is allowed but not enough, and 15
            // fails above.
            if (opensAt == level.Level) opened.insert(tip);
        }
    }
    for (const LevelTipsRow& tip : tb::LevelTips) EXPECT_TRUE(opened.contains(tip.IndexID)) << tip.Title;
}

} // namespace
