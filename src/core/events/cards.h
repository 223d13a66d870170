#pragma once

// The pickers of cards and skills.

struct UiSelectSkill {};
struct ShangzhenPoint {}; // the line-up picker
