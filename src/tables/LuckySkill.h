#pragma once

#include "tables/Table.h"

// A fate bond: heroes who belong together are stronger side by side.
struct LuckySkillRow {
    CharId ID;
    std::string Name{};
    std::string Desc{};
    int Activated{};
    int HeroCount{};
    std::vector<CharId> ID1{};
    std::vector<CharId> ID2{};
    std::vector<CharId> ID3{};
    std::vector<CharId> ID4{};
    std::vector<CharId> ID5{};
    Columns<std::string, 1, 5> HeroName{}; // "主角" is the player
    ETarget Target{};
    ECardNation CardNation{};
    EOccupation Occupation{};
    double AttackRate{};
    double HPRate{};
    double SpeedRate{};
    double CritRate{};
    double DodgeRate{};
    double WuFangRate{};
    double MoFangRate{};
    double DamageRateW{};
    double DamageRateM{};
    double GoldDropAcc{};
    FIELDS(ID, Name, Desc, Activated, HeroCount, ID1, ID2, ID3, ID4, ID5, HeroName, Target, CardNation, Occupation,
           AttackRate, HPRate, SpeedRate, CritRate, DodgeRate, WuFangRate, MoFangRate, DamageRateW, DamageRateM,
           GoldDropAcc)
    static constexpr const char* refersTo = "ID1 ID2 ID3 ID4 ID5: Card";

    // The forms of the hero who fills a place, 1 to HeroCount; nobody fills a sixth place.
    const std::vector<CharId>& members(int place) const {
        static const std::vector<CharId> nobody;
        const std::vector<CharId>* const all[]{&ID1, &ID2, &ID3, &ID4, &ID5};
        return place <= int(std::size(all)) ? *all[place - 1] : nobody;
    }
};

namespace tb {
inline Table<LuckySkillRow> LuckySkill{"LuckySkillRes"};
} // namespace tb
