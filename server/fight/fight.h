#pragma once

#include "model/messages/GroupRecord.h"
#include "tables/Stage.h"

#include <array>

// The server's battles, wave by wave:
//
//   troops.cpp   who fights, and how strong
//   deeds.cpp    whom each skill strikes, and how often
//   Fate         who wins, by the strengths of both sides, and who falls on the way
//   Simulator    turn by turn, until it has come so
//   battles.cpp  a player's battles, from wave to wave

// Somebody who fights, as strong as cards, levels and equipment make them.
struct Fighter {
    BattleCard card{};
    double life = 0, attack = 0, speed = 100, crit = 0.05, dodge = 0.05;
    std::vector<CharId> skills{}; // that it has learnt
    int weapon = 0;               // the number of a divine weapon
};
struct Troop {
    std::vector<Fighter> fighters{};       // by camp
    std::vector<int> order{1, 2, 3, 4, 5}; // which camp stands in each position
    double power = 0;
    std::vector<CharId> bonds{}; // complete ones
};

struct Terms {
    std::uint64_t seed = 1; // of the battle: the same seed fights the same battle
    int wave = 1, waves = 1;
    EStageType kind = EStageType::StageCommon;
    bool isPvp = false;
    bool isSure = false;                              // the friends win, however weak they are
    bool endsByLuck = false;                          // the third wave, with a stroke of diamonds
    BattleCard helper{};                              // a friend's card that comes when its rage is full
    int helpersRage = 0;                              // left from the wave before
    std::array<bool, 5> drops{};                      // which enemies leave their cards, by position from 0
    std::array<double, 5> enemiesLeft{1, 1, 1, 1, 1}; // the share of life that they begin with, after a revival
    std::int64_t bossLife = 0; // what is left of a world boss, who fights until the friends have fallen
};

struct Fought {
    GroupRecord record{};
    int stars = 3;
    std::int64_t damage = 0; // done to the enemies
};
Fought fightWave(const Troop& friends, const Troop& enemies, const Terms& terms);
