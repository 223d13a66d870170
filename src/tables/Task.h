#pragma once

#include "tables/Index.h"

// A goal and its reward: the tasks of the task screen, the rewards for stars and tower floors, the vitality chests.
struct TaskRow {
    CharId ID;
    ETaskClassify TaskClassify{}; // the list it stands in; 0 is none
    ETaskType TaskType{};
    CharId TaskConditionID;
    int TaskConditionValue{};
    int TaskNeedValue{};
    ETaskPriority TaskPriority{};
    int TaskReset{};
    CharId QianZhiID; // the task to be claimed before this one shows
    int Activated{};
    int Goto{}; // shown: the screen its button leads to
    std::string Icon{};
    std::string TaskDes{};
    int Gold{};
    int Ingot{}; // diamonds
    std::vector<CharId> ItemIDs;
    std::vector<int> ItemCounts;
    std::vector<CharId> CardIDs;
    std::vector<int> CardLvs;
    std::vector<int> CardCounts;
    std::vector<CharId> EquipIDs;
    std::vector<int> EquipLvs;
    std::vector<int> EquipCounts;
    FIELDS(ID, TaskClassify, TaskType, TaskConditionID, TaskConditionValue, TaskNeedValue, TaskPriority, TaskReset,
           QianZhiID, Activated, Goto, Icon, TaskDes, Gold, Ingot, ItemIDs, ItemCounts, CardIDs, CardLvs, CardCounts,
           EquipIDs, EquipLvs, EquipCounts)
    static constexpr const char* refersTo =
        "QianZhiID: Task, TaskConditionID: Stage, ItemIDs: Item, CardIDs: Card, EquipIDs: Equip";
};

namespace tb {
inline Table<TaskRow> Task{"TaskRes"};
inline Index TaskOfType{Task, &TaskRow::TaskType};
inline Index TaskOfClass{Task, &TaskRow::TaskClassify};
} // namespace tb
