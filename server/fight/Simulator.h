#pragma once

#include "model/WaveRecord.h"
#include "server/fight/Fate.h"
#include "server/fight/deeds.h"
#include "tables/CardCut.h"

// Fights a wave: Simulator.cpp leads from turn to turn, actions.cpp has what somebody does with one.

constexpr double stepsOfRecord = 2; // of the server's clock, by which buffs end

// Somebody on the field.
struct Unit {
    bool isFriend = false;
    int position = 0;
    Fighter who{};
    const CardCutRow* row = nullptr; // none: the place is empty
    std::int64_t whole = 0;          // its life at first
    double left = 0;                 // the share of it that it keeps in the end
    double next = 0;                 // when its turn comes, in rounds
    int turns = 0, rage = 0, fallen = 0;
    bool mayRise = false; // once, when it has fallen
    bool hasStruckBack = false, hasJumpedIn = false;
    std::int64_t clone = 0;                                  // the life of whoever fights beside it
    std::array<double, std::size_t(EBufBit::Count)> until{}; // when each buff ends, in steps

    bool isBoss() const { return row->ActorType == EActorType::Boss; }
};
using Units = std::vector<Unit*>;

// How an action is done, beside what the skill is.
struct Manner {
    bool isUltimate = false;
    int badge = 0; // an ESkillTypeS
    BattleAction::Kind kind = BattleAction::action;
    Unit* at = nullptr; // whom, if the deed doesn't choose
};

// One wave, from the first record to the last.
class Simulator {
public:
    Simulator(const Troop& friends, const Troop& enemies, const Terms& terms);
    Fought run();

private:
    // ---- the course of a wave -------------------------------------------------------------------------------------
    void place(bool isFriend, const Troop& troop);
    double enemiesScale(const Troop& enemies); // from their figures to their life
    void open();
    void showEnemies();
    void close();
    void turn();
    void bite();
    void rise(); // whoever has fallen and may
    void returnPigs();
    void callHelper();
    void endIt();
    void finish(BattleAction& record);

    // ---- what somebody does with a turn ---------------------------------------------------------------------------
    void act(Unit& actor);
    CharId skillOf(Unit& actor);
    bool isWorthIt(const Unit& actor, CharId skill);
    Units perform(Unit& actor, CharId skill, const Manner& manner = {});
    Units choose(Unit& actor, Whom whom);
    Unit& nearest(const Unit& actor);
    double strike(WaveRecord::Action& action, const Unit& actor, Unit& target, const Deed& deed, double factor);
    double hit(WaveRecord::Action& action, Unit& target, double damage, int times);
    double strikeClone(WaveRecord::Action& action, Unit& owner, double damage, int hits);
    void heal(Unit& actor, Deed::Gift gift, double damage);
    void leaveBuffs(BattleAction& record, Unit& actor, CharId skill, const Units& targets);
    void follow(Unit& actor, const Units& struck);
    void answer(Unit& actor, const Units& struck);

    // ---- how things stand -----------------------------------------------------------------------------------------
    std::int64_t& life(const Unit& unit) { return wave_.side(unit.isFriend).life[std::size_t(unit.position - 1)]; }
    double share(const Unit& unit) { return double(life(unit)) / double(unit.whole); }
    double room(bool isFriend); // what a side is still to lose
    double room(const Unit& unit) { return std::max(double(life(unit)) - unit.left * double(unit.whole), 0.0); }
    std::uint64_t buffsOf(const Unit& unit) const;
    Condition condition(const Unit& unit) const { return conditionOf(buffsOf(unit)); }
    Units standing(bool isFriend);
    bool stands(bool isFriend) { return !standing(isFriend).empty(); }
    double strength(bool isFriend); // what one round of a side does
    bool hasBossFallen();

    // ---- where it leads -------------------------------------------------------------------------------------------
    bool owesFalls();   // somebody still has to fall
    bool isLastEnemy(); // and only one enemy is left
    bool isLastStand();
    double factorFor(const Unit& actor, double blow);
    double fit(double damage, const Unit& target);

    Terms terms_;
    Fate fate_;
    Dice dice_;
    std::array<std::array<Unit, 5>, 2> units_{}; // the enemies first
    WaveRecord wave_;
    double now_ = 0;  // in steps
    const int lasts_; // so many rounds, where only the damage counts
    int rounds_ = 0, helpersRage_ = 0;
    double usualStrength_ = 0; // of the friends, while all stood
    double enemiesRoom_ = 0;   // at the beginning
    double leastFactor_ = 0;
    std::int64_t damage_ = 0; // to the enemies
};

CharId ultimateOf(const Unit& actor); // its strongest skill, if it has one that strikes
CharId skillFor(const Unit& unit, ESkillTypeS moment);
