#pragma once

// Contests between servers.
namespace DF {

// Phases of the contests between servers.
enum class EWholeBattleStatus {
    EWHB_NONE = 0,
    EWHB_ENROL_OPEN = 1,
    EWHB_GROUP_FIGHT = 2,
    EWHB_EIGHT_FIGHT = 3,
    EWHB_FOUR_FIGHT = 4,
    EWHB_FINAL_FIGHT = 5,
    EWHB_FINAL_DONE = 6
};
enum class EWholeBattleType { EWHB_SINGLE_BATTLE = 0, EWHB_TEAM_BATTLE = 1 };
enum class EWholeBattleArea { EWHB_JUNIOR_AREA = 0, EWHB_MIDDLE_AREA = 1, EWHB_SENIOR_AREA = 2 };

} // namespace DF
