#pragma once

#include "tables/Table.h"

// A card that players collect: a hero, a beauty or the player's own leader. A figure has a card for each of its forms.
//
// Each attribute X grows with the camp level L and the mapped evolution level S:
//   (X + AccX * (1 + AccCoX * (L - 2)) * (L - 1)) * LvCoX * (1 + S * StCoX)
struct CardRow {
    CharId ID;
    std::string Name{}; // may carry a colour mark before a "*"
    std::string Intro{};
    EActorType ActorType{};
    EQuality Quality{};
    EOccupation Occupation{};
    ECardNation CardNation{};
    int CardSex{}; // 1: female
    int MJ{};      // unread: a fight takes it from CardCut
    int Leader{};
    double Attack{}, HP{}, Speed{}, Crit{}, Dodge{}, WuFang{}, MoFang{};
    double AccAttack{}, AccHP{}, AccSpeed{}, AccCrit{}, AccDodge{}, AccWuFang{}, AccMoFang{};
    double AccCoAttack{}, AccCoHP{}, AccCoSpeed{}, AccCoCrit{}, AccCoDodge{}, AccCoWuFang{}, AccCoMoFang{};
    double LvCoAttack{}, LvCoHP{}, LvCoSpeed{}, LvCoCrit{}, LvCoDodge{}, LvCoWuFang{}, LvCoMoFang{};
    double StCoAttack{}, StCoHP{}, StCoSpeed{}, StCoCrit{}, StCoDodge{}, StCoWuFang{}, StCoMoFang{};
    CharId AttackAction;          // unread: a fight takes it from CardCut
    std::vector<CharId> Skills{}; // in the order of their slots
    CharId SrcID;                 // the card whose art this one shows
    std::string Src{};
    int GoldValue{};
    int Visible{}; // 1: counts in the album
    FIELDS(ID, Name, Intro, ActorType, Quality, Occupation, CardNation, CardSex, MJ, Leader, Attack, HP, Speed, Crit,
           Dodge, WuFang, MoFang, AccAttack, AccHP, AccSpeed, AccCrit, AccDodge, AccWuFang, AccMoFang, AccCoAttack,
           AccCoHP, AccCoSpeed, AccCoCrit, AccCoDodge, AccCoWuFang, AccCoMoFang, LvCoAttack, LvCoHP, LvCoSpeed,
           LvCoCrit, LvCoDodge, LvCoWuFang, LvCoMoFang, StCoAttack, StCoHP, StCoSpeed, StCoCrit, StCoDodge, StCoWuFang,
           StCoMoFang, AttackAction, Skills, SrcID, Src, GoldValue, Visible)
    static constexpr const char* refersTo = "AttackAction Skills: Skill, SrcID: CardCut";
};

namespace tb {
inline Table<CardRow> Card{"CardRes"};
}
