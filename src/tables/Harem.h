#pragma once

#include "tables/Index.h"

// A beauty at one favour level: what the level adds to the troops and what it unlocks. Her bonus is the sum of her rows
// up to her level.
struct HaremRow {
    CharId ID;
    CharId CardID;
    int Level{};
    int Exp{}; // favour needed to pass this level
    double Attack{};
    double HP{};
    double Speed{};
    double Crit{};
    double Dodge{};
    double JiNengJiaCheng{}; // skills
    double WuFang{};
    double MoFang{};
    ECardNation CardNation{}; // whose cards she strengthens, beside the leader
    int UnlockTpye{};         // UNLOCKTPYE
    CharId RelativeID;
    int RelativeCount{}; // a skill's number, an amount, or a level
    int ShangXian{};     // 1: she is in the game
    int ShowIndex{};
    int IsNeedChangeShow{}; // 1 from the level on at which her picture changes
    std::string Name{};
    std::string ImageName{};
    std::string Src{};
    int Chara{}; // shown: voice set
    FIELDS(ID, CardID, Level, Exp, Attack, HP, Speed, Crit, Dodge, JiNengJiaCheng, WuFang, MoFang, CardNation,
           UnlockTpye, RelativeID, RelativeCount, ShangXian, ShowIndex, IsNeedChangeShow, Name, ImageName, Src, Chara)
    static constexpr const char* refersTo = "CardID: Card, RelativeID by UnlockTpye: 2=Equip 5=Item 6=Card";
};

namespace tb {
inline Table<HaremRow> Harem{"HaremRes"};
inline Index HaremOfCard{Harem, &HaremRow::CardID}; // her levels, lowest first
} // namespace tb
