#pragma once

#include "tables/Index.h"

// A place to fight: its waves, what an attempt costs, and what a win brings.
struct StageRow {
    CharId ID;
    EStageType StageType{};
    int Chapter{};
    int Stage{}; // within the chapter, from 1
    std::string ChapterName{};
    std::string StageName{};
    std::string Desc{};
    std::vector<CharId> Group{};
    std::vector<CharId> Dialogs{}; // shown: codes of moments, each followed by the lines spoken then
    std::string SceneMap{};
    int MusicType{};   // shown: of the last wave
    int PowerExpend{}; // stamina
    CharId NeedItemID;
    int ConsumeCounts{};
    CharId WipeOutNeedItemID;
    int WipeOutItemCounts{};
    int LevelLowerLimit{};
    int LevelUpperLimit{};  // wins a day
    CharId CompleteSceneID; // must be won first
    int Gold{};
    int Exp{};
    Columns<CharId, 1, 4> Item{};
    Columns<EDropType, 1, 4> DropType{};
    Columns<int, 1, 4> Probability{}; // percent
    int Recommend{};                  // combat power
    FIELDS(ID, StageType, Chapter, Stage, ChapterName, StageName, Desc, Group, Dialogs, SceneMap, MusicType,
           PowerExpend, NeedItemID, ConsumeCounts, WipeOutNeedItemID, WipeOutItemCounts, LevelLowerLimit,
           LevelUpperLimit, CompleteSceneID, Gold, Exp, Item, DropType, Probability, Recommend)
    static constexpr const char* refersTo =
        "Group: Group, CompleteSceneID: Stage, NeedItemID WipeOutNeedItemID: Item, Item by DropType: 1=Item 2=Equip";
};

// Of one of these kinds; against another player there is no stage.
template <class... Types> bool isOf(const StageRow* stage, Types... types) {
    return stage && ((stage->StageType == types) || ...);
}

namespace tb {
inline Table<StageRow> Stage{"StageRes"};
inline Index StageOfType{Stage, &StageRow::StageType};
inline Index StageOfChapter{Stage, &StageRow::StageType, &StageRow::Chapter};
} // namespace tb
