#pragma once

#include "tables/Table.h"

// A skill or basic attack: how it is told on the cards, and what its show in battle needs.
struct SkillRow {
    CharId ID;
    std::string Name{};
    std::string Desc{};
    std::string SkillIcon{};
    ESkillType SkillType{}; // shown: the show it falls back to when it has none of its own
    int SkillTypeS{};       // a sum of ESkillTypeS
    EType Type{};
    CharId SrcID; // the skill whose show it borrows
    std::string SelfEffect{};
    std::string SelfSoundEffect{}, ProSoundEffect{}, PostSoundEffect{}; // at its start, its cast and its hit
    int SkillProp{};                                                    // shown: how its victims fall
    double ResScale{};                                                  // shown: how large
    CharId Buff;
    int BufferTime{};    // milliseconds
    double WufangRate{}; // shown: whether armour counts: the colour of its numbers
    FIELDS(ID, Name, Desc, SkillIcon, SkillType, SkillTypeS, Type, SrcID, SelfEffect, SelfSoundEffect, ProSoundEffect,
           PostSoundEffect, SkillProp, ResScale, Buff, BufferTime, WufangRate)
    static constexpr const char* refersTo = "SrcID: Skill, Buff: Buffer";
};

namespace tb {
inline Table<SkillRow> Skill{"SkillRes"};
}
