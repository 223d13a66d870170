#pragma once

#include "tables/Table.h"

// A step of a boss card: what it takes, and what it adds to the heroes it admits.
struct BossComposeRow {
    CharId ID;
    std::string Name{};
    EBOSSTYPE BOSSTYPE{};
    EQuality Quality{};
    int Lv{};
    int KaiFang{};
    int LvLimit{};
    int ComposeCost{};
    std::vector<CharId> Materials{};
    std::vector<int> MaterialNums{};
    double Attack{};
    double HP{};
    double Speed{};
    double Crit{};
    double Dodge{};
    double WuFang{};
    double MoFang{};
    int CardNation{}; // 8: every nation
    int Occupation{}; // 4: every class
    int Sex{};        // 0: women only
    std::string SkillName{};
    int SkillLv{}; // shown: beside the skill's name
    std::string SkillDesc{};
    std::string SkillSrc{};
    std::string Src{};
    FIELDS(ID, Name, BOSSTYPE, Quality, Lv, KaiFang, LvLimit, ComposeCost, Materials, MaterialNums, Attack, HP, Speed,
           Crit, Dodge, WuFang, MoFang, CardNation, Occupation, Sex, SkillName, SkillLv, SkillDesc, SkillSrc, Src)
    static constexpr const char* refersTo = "Materials: BossFragment";
};

namespace tb {
inline Table<BossComposeRow> BossCompose{"BossComposeRes"};
} // namespace tb
