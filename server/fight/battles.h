#pragma once

#include "model/messages/battle.h"
#include "server/LocalServer.h"
#include "server/fight/troops.h"

std::uint64_t newSeed();

// What the waves of a battle add up to.
struct Tally {
    int stars = 3, helpersRage{};
    std::int64_t damage{};
    std::vector<CharId> cards{}; // that enemies have left
    FIELDS(stars, helpersRage, damage, cards)
};

// A player's battle in a stage: what the server keeps from wave to wave, until it is settled.
struct StageBattle {
    BattleStart lastWave{};
    int seed{};
    int defeats{}, revivals{}; // all that were fought once more, and those that were paid
    bool isLost{};
    Tally all{}, before{};         // with the last wave and without it
    std::vector<double> enemies{}; // what is left of those who have won, by position: a revival meets them so
    std::string settlement{};      // what it has brought, in the answer's own words: whoever asks again hears the same
    FIELDS(lastWave, seed, defeats, revivals, isLost, all, before, enemies, settlement)
};
GroupRecord fightStage(LocalServer::Account& account, const BattleStart& wave, bool isFirst); // of the battle
// The wave that was lost, against whoever is left. Each paid revival makes the next one dearer.
GroupRecord fightAgain(LocalServer::Account& account, bool isPaid);

std::vector<CharId> cardsLeftIn(const StageRow& stage); // by all its waves, when it is won without a fight

// Some blessings are for the campaign alone.
enum class BlessedRoad { campaign = 1 << 0, nations = 1 << 12 };
CharId drawBlessing(BlessedRoad road);
const BlessRow* blessingFor(LocalServer::Account& account, EStageType stage); // the one in force, or none

// One wave between players. A report names its seed, and so shows the same fight each time.
GroupRecord fightPlayers(const Troop& friends, const Troop& enemies, std::uint64_t seed = newSeed());

// Against a world boss, who has as much life left.
Fought fightWorldBoss(const Troop& friends, CharId card, std::int64_t whole, std::int64_t left);

Troop lineUpOf(LocalServer::Account& account);
