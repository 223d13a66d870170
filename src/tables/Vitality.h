#pragma once

#include "tables/Table.h"

// A small act to be done every day for vitality points.
struct VitalityRow {
    CharId ID;
    std::string Dec{};
    int TouchTimes{}; // how often
    int Reward{};     // the points
    std::string Icon{};
    std::string TaskTypeVi{};  // unread: for whoever edits the rows
    std::string TaskTypeViS{}; // unread: the same
    int FlashCondition{};
    FIELDS(ID, Dec, TouchTimes, Reward, Icon, TaskTypeVi, TaskTypeViS, FlashCondition)
};

namespace tb {
inline Table<VitalityRow> Vitality{"VitalityRes"};
}
