#pragma once

#include "tables/Table.h"

// What a battle needs to know of everybody who can stand in it: all cards, and the soldiers, monsters and bosses that
// nobody collects.
struct CardCutRow {
    CharId ID;
    CharId SrcID; // the card whose art and basic attack this one uses
    std::string Name{};
    EActorType ActorType{};
    EQuality Quality{};
    EOccupation Occupation{};
    int MJ{};          // shown: 1: a famous general, with a cut-in of her or his own
    int CardSex{};     // shown: 1: female
    std::string Src{}; // of a boss its number
    CharId AttackAction;
    std::vector<CharId> Skills{};
    FIELDS(ID, SrcID, Name, ActorType, Quality, Occupation, MJ, CardSex, Src, AttackAction, Skills)
    static constexpr const char* refersTo = "AttackAction Skills: Skill, SrcID: CardCut";
};

namespace tb {
inline Table<CardCutRow> CardCut{"CardResCut"};
}
