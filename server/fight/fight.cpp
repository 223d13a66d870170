/*
 * Plays one wave as a list of records whose end is settled beforehand: fateOf says who wins and
 * how much life each one keeps, and the blows are fitted to that. The constructor places both
 * sides; run opens the scene, takes turns until a side is gone or a limit is reached, and closes
 * it. Skills and basic attacks go through perform, which picks targets, strikes, leaves buffs and
 * calls finish. Life is kept in wave_, the rest of a fighter's state in its Unit, and finish moves
 * the clock by which buffs end.
 */
#include "server/fight/fight.h"

#include "model/WaveRecord.h"
#include "server/fight/Fate.h"
#include "server/fight/deeds.h"
#include "tables/Buffer.h"
#include "tables/CardCut.h"
#include "tables/Skill.h"

#include <algorithm>
#include <cmath>

namespace {

using enum EBufBit;

// Tested between turns, and one turn can add several records, so run cuts off what goes beyond.
// The closing scenes come after that cut.
constexpr std::size_t mostRecords = 220;
constexpr double stepsOfRecord = 2; // of the server's clock, by which buffs end
constexpr double usualPower = 1.6;  // of an action, in basic attacks

constexpr std::uint64_t bit(EBufBit buff) { return 1ull << int(buff); }
constexpr std::uint64_t helpless =
    bit(Xuanyun) | bit(Jingu) | bit(Huayang) | bit(Chenshui) | bit(Shifa) | bit(BeiShifa);
constexpr std::uint64_t biting = bit(Zhongdu) | bit(Zhuoshao);
constexpr std::uint64_t harmful = helpless | biting | bit(Baolu) | bit(Jinmo) | bit(GongjiJian) | bit(SuduJian) |
                                  bit(ShengmingJian) | bit(FangyuJian);

// One of the five places of a side. An empty place has no row, so loops over units_ test row
// first. Two clocks are in use: next counts rounds, until counts the steps of now_.
struct Unit {
    bool isFriend = false;
    int position = 0;
    Fighter who{};
    const CardCutRow* row = nullptr;
    std::int64_t whole = 0; // its life at first
    double left = 0;        // the share of it that it keeps in the end
    double next = 0;        // when its turn comes, in rounds
    int turns = 0, rage = 0, fallen = 0;
    bool mayRise = false; // once, when it has fallen
    bool hasStruckBack = false, hasJumpedIn = false;
    std::array<double, std::size_t(Count)> until{}; // when each buff ends
    std::int64_t clone = 0;                         // the life of whoever fights beside it

    // Bit i stands for the buff of value i. A buff that ends exactly now is over, so the zeros of
    // a fresh unit mean no buff even while now_ is 0.
    std::uint64_t buffs(double now) const {
        std::uint64_t mask = 0;
        for (std::size_t i = 0; i < until.size(); ++i)
            if (until[i] > now) mask |= 1ull << i;
        return mask;
    }
    // Needs a row, so an empty place has to be ruled out first.
    bool isBoss() const { return row->ActorType == EActorType::Boss; }
};
using Units = std::vector<Unit*>;

// Its skill for such a moment, if it has one.
CharId skillFor(const Unit& unit, ESkillTypeS moment) {
    // The order of the skills decides: the first one whose SkillTypeS has the bit of this moment
    // is taken.
    for (const CharId code : unit.who.skills)
        if (const SkillRow* row = tb::Skill.find(code); row && row->SkillTypeS & int(moment)) return code;
    return {};
}

// How an action is done, beside what the skill is.
struct Manner {
    bool isUltimate = false;
    int badge = 0; // an ESkillTypeS
    BattleAction::Kind kind = BattleAction::action;
    const Unit* at = nullptr; // whom, if the deed doesn't choose
};

// Good for a single wave: the constructor prepares the state, and run moves the record out when it
// returns.
class Fight {
public:
    Fight(const Troop& friends, const Troop& enemies, const Terms& terms);
    Fought run();

private:
    void place(bool isFriend, const Troop& troop);

    // ---- the course of a wave -------------------------------------------------------------------------------------
    void open();
    void close();
    void turn();
    void bite();
    void act(Unit& actor);
    void callHelper();

    // ---- one action -----------------------------------------------------------------------------------------------
    CharId skillOf(Unit& actor);
    CharId ultimateOf(const Unit& actor) const;
    bool isWorthIt(const Unit& actor, CharId skill) const;
    Units perform(Unit& actor, CharId skill, const Manner& manner = {});
    Units choose(const Unit& actor, Whom whom);
    Unit* nearest(const Unit& actor);
    void strike(WaveRecord::Action& action, const Unit& actor, Unit& target, const Deed& deed, double factor);
    void strikeClone(WaveRecord::Action& action, Unit& owner, double damage, int hits);
    void heal(const Unit& actor, Deed::Gift gift, double damage);
    void leaveBuffs(BattleAction& record, Unit& actor, CharId skill, const Units& targets);
    void orderHits(BattleAction& record, std::uint32_t criticals);
    void finish(BattleAction& record);
    void returnPigs();

    // ---- what follows from it -------------------------------------------------------------------------------------
    void follow(Unit& actor, const Units& struck);
    void answer(Unit& actor, const Units& struck);
    void rise(); // whoever has fallen and may

    // ---- how things stand -----------------------------------------------------------------------------------------
    std::int64_t& life(const Unit& unit) { return wave_.side(unit.isFriend).life[std::size_t(unit.position - 1)]; }
    // Casts const away to share the lookup above; it only reads.
    std::int64_t life(const Unit& unit) const { return const_cast<Fight*>(this)->life(unit); }
    double share(const Unit& unit) const { return double(life(unit)) / double(unit.whole); }
    // What the unit can still lose before it is down to its fated share: with 1000 at first, 700
    // now and a share of 0.4, that is 300. Below the share it is 0.
    double room(const Unit& unit) const { return std::max(double(life(unit)) - unit.left * double(unit.whole), 0.0); }
    Units standing(bool isFriend);
    bool stands(bool isFriend) { return !standing(isFriend).empty(); }
    double strength(bool isFriend); // what one round of a side does
    // Only one enemy is left, and somebody still has to fall.
    bool isLastStand() { return standing(false).size() == 1 && owesFalls(); }
    // While a friend stands who is to end with nothing, an enemy has to be left to bring that
    // about. turn, act and fit ask for this before they let the last enemy go.
    bool owesFalls() {
        return fate_.isWon && std::ranges::any_of(standing(true), [](const Unit* unit) { return unit->left == 0; });
    }
    double factorFor(const Unit& actor, double blow);
    double fit(double damage, const Unit& target);
    std::uint64_t buffs(const Unit& unit) const { return unit.buffs(now_); }

    Terms terms_;
    Fate fate_;
    Dice dice_;
    // The first index is isFriend, the second the position less 1.
    std::array<std::array<Unit, 5>, 2> units_{}; // the enemies first
    WaveRecord wave_;
    double now_ = 0;  // in steps
    // 0 if the wave has no limit of rounds.
    const int lasts_; // so many rounds, where only the damage counts
    int rounds_ = 0, helpersRage_ = 0;
    // The first factor that factorFor found; 0 means that there is none yet.
    double leastFactor_ = 0;
    double usualStrength_ = 0; // of the friends, while all stood
    std::int64_t damage_ = 0;
};

// ---- the course of a wave -----------------------------------------------------------------------------------------

Fight::Fight(const Troop& friends, const Troop& enemies, const Terms& terms)
    : terms_(terms), fate_(fateOf(friends, enemies, terms)), dice_(terms.seed * 977 + std::uint64_t(terms.wave)),
      wave_(friends.order, enemies.order),
      lasts_(terms.kind == EStageType::StagePigs || terms.kind == EStageType::StageGold ? 2
             : terms.bossLife                                                           ? 4
                                                                                        : 0) {
    // Friends first, because place measures the enemies' life by the attack of the friends already
    // in units_.
    for (const bool isFriend : {true, false}) place(isFriend, isFriend ? friends : enemies);
    if (terms.helper.cardID) wave_.record().AsCamp = {terms.helper};
    // Wave 1 starts with 0, wave 2 with 30, later ones with 60. At 8 for each action of a friend,
    // the helper is ready at the 13th, 9th or 5th.
    helpersRage_ = 30 * (std::min(terms.wave, 3) - 1);
    // Has to wait for place, since strength counts whoever stands.
    usualStrength_ = strength(true);
}

void Fight::place(bool isFriend, const Troop& troop) {
    std::vector<WaveRecord::Fighter> fighters;
    double attack = 0, lives = 0;
    for (const Unit& unit : units_[true]) attack += unit.who.attack;
    for (const Fighter& fighter : troop.fighters) lives += fighter.life;
    // The enemies last as long as the friends need: a round or two, and longer than these stand if they are stronger.
    const double rounds = (fate_.isWon ? std::max(2.5 * std::sqrt(fate_.loss), 0.5) : 2.5 * fate_.loss) *
                          (terms_.kind == EStageType::StageGold ? 6
                           : terms_.isPvp                       ? 1.4
                                                                : 1);
    // Makes the enemies' lives add up to what the friends do in that many rounds. With an attack
    // of 1000 in all and a loss of 0.16, a won fight has 2.5 * 0.4 = 1 round, so the lives come to
    // 1600 together; enemies who bring 3200 are scaled by 0.5.
    const double scale = isFriend || terms_.bossLife ? 1 : attack * usualPower * rounds / std::max(lives, 1.0);
    for (int position = 1; position <= 5; ++position) {
        const std::size_t i = std::size_t(position - 1);
        // The order holds numbers that start at 1, hence the step down to an index.
        const Fighter& who = troop.fighters.at(std::size_t(troop.order.at(i) - 1));
        const CardCutRow* row = tb::CardCut.find(who.card.cardID);
        if (!row || who.life <= 0) continue;
        constexpr double riseChance = 0.06;
        // The dice are drawn in the order of these fields, and mayRise draws only from
        // OrangeQuality upwards; another order would give another fight for the same seed. Speed
        // 100 puts the first turn at 0.4 round plus up to 0.6, speed 40 or less at 1 plus as much.
        units_[isFriend][i] = {.isFriend = isFriend,
                               .position = position,
                               .who = who,
                               .row = row,
                               .whole = std::max<std::int64_t>(std::int64_t(who.life * scale), 10),
                               .left = fate_.left[isFriend][i],
                               .next = dice_.between(0, 0.6) + 40 / std::max(who.speed, 40.0),
                               .turns = int(dice_.next() % 8),
                               .rage = int(dice_.between(0, 40)) + 15 * std::min(terms_.wave, 3),
                               .mayRise = row->Quality >= EQuality::OrangeQuality && dice_.isBelow(riseChance)};
        fighters.emplace_back(position, who.card, units_[isFriend][i].whole);
    }
    isFriend ? wave_.friends(fighters) : wave_.enemies(fighters);
    if (isFriend) return;
    // The record has been given the whole life by now; what the enemies really start with is a
    // share of that scaled whole.
    for (const Unit& unit : units_[false])
        if (unit.row)
            life(unit) = std::int64_t(double(unit.whole) * terms_.enemiesLeft[std::size_t(unit.position - 1)]);
    // This life comes as a number, not as a share, and belongs to position 5. Scale stays 1 for
    // such a fight, so that it has the same measure as the boss's whole life.
    if (terms_.bossLife) life(units_[false][4]) = terms_.bossLife;
}

Fought Fight::run() {
    open();
    const auto goesOn = [&] { return stands(true) && stands(false) && (!lasts_ || rounds_ < lasts_); };
    std::vector<BattleAction>& records = wave_.record().ActDefs;
    while (goesOn() && records.size() < mostRecords) {
        turn();
        rise();
    }
    records.resize(std::min(records.size(), mostRecords)); // who hasn't won by then has lost
    // With a limit of rounds the wave counts as won, whoever still stands.
    wave_.record().bWin = !stands(false) || lasts_;
    close();
    return {std::move(wave_.record()), fate_.stars, damage_};
}

void Fight::open() {
    // Shares other than the default mean that these enemies have been fought before, so the
    // arrival and the boss's entrance are left out.
    const bool isRevival = terms_.enemiesLeft != Terms{}.enemiesLeft;
    const auto scene = [&](CharId code) { finish(wave_.own(5, code).leaves({}, {}).record); };
    if (terms_.wave == 1 && !terms_.isPvp && !isRevival) scene("AFLY"_id);
    if (terms_.kind == EStageType::StageBoss && !isRevival) { // whose enemies hide at first
        const Unit& leader = units_[false][4];
        if (leader.row && leader.isBoss()) {
            // The guards are named as targets with 0 damage and 0 hits, so they lose nothing.
            WaveRecord::Action entrance = wave_.enemy(1, "CAAP"_id).onOwnSide();
            for (const Unit* guard : standing(false))
                if (guard != &leader) entrance.hits(guard->position, 0, 0);
            finish(entrance.record);
            finish(wave_.enemy(5, "ABAP"_id).record);
        } else {
            scene("ACAP"_id);
        }
    }
    scene("ABAS"_id);
    // Openers go through perform alone, so neither follow nor answer adds to them. The list from
    // standing is made before a side's first opener, hence the second look at life.
    for (const bool isFriend : {true, false})
        for (Unit* unit : standing(isFriend))
            if (const CharId skill = skillFor(*unit, ESkillTypeS::FirstComeS); skill && life(*unit) > 0)
                perform(*unit, skill, {.badge = int(ESkillTypeS::FirstComeS)});
}

void Fight::close() {
    if (!wave_.record().bWin) return;
    const Unit& leader = units_[false][4];
    if (terms_.kind == EStageType::StageBoss && leader.row && leader.isBoss()) finish(wave_.enemy(5, "ABDP"_id).record);
    if (terms_.wave < terms_.waves && !terms_.isPvp) finish(wave_.own(5, "AFLY"_id).record);
}

void Fight::turn() {
    Unit* actor = nullptr;
    // Needs somebody standing on both sides, which run checks before each turn. The lowest next
    // acts; a tie goes to the friends, then to the lower position.
    for (const bool isFriend : {true, false})
        for (Unit* unit : standing(isFriend))
            if (!actor || unit->next < actor->next) actor = unit;
    // Nearly dead while a friend still has to fall, the last enemy acts out of turn as long as
    // that holds. Neither its next nor rounds_ moves meanwhile, so no friend's turn comes, and
    // being helpless doesn't stop it.
    if (Unit* last = standing(false).back(); isLastStand() && share(*last) < 0.2) return act(*last);
    // Nobody is left to act in this round. If the earliest turn is at 1.2 and rounds_ is 0, this
    // call only ends the round and lets poison and fire work; the next call finds 1.2 below 2 and
    // goes on.
    if (actor->next >= rounds_ + 1) {
        ++rounds_;
        return bite();
    }
    const std::uint64_t mask = buffs(*actor);
    const double haste = mask & bit(SuduZeng) ? 1.3 : mask & bit(SuduJian) ? 0.75 : 1;
    // Speed 100 without buffs waits one round, speed 200 with SuduZeng 1 / (1.25 * 1.3), about
    // 0.62. This comes before the test for helpless, so whoever can't act loses the turn instead
    // of being picked again at once.
    actor->next += 1 / (std::clamp(actor->who.speed / 100, 0.8, 1.25) * haste);
    // A lost turn makes no record, yet the clock has to move, or the buff that holds the unit
    // might not run out.
    if (mask & helpless)
        now_ += 1; // its turn passes
    else
        act(*actor);
}

// What poison and fire have done since the last round.
void Fight::bite() {
    for (const bool isFriend : {false, true}) {
        Units bitten = standing(isFriend);
        std::erase_if(bitten, [&](const Unit* unit) { return !(buffs(*unit) & biting); });
        if (bitten.empty()) continue;
        WaveRecord::Action action = wave_.act(!isFriend, 5, "ABUF"_id);
        for (Unit* unit : bitten) {
            const std::int64_t before = life(*unit);
            // A friend loses 5% of its whole life, an enemy 6% of what the standing friends do in
            // a round: with an attack of 1000 in all, 1600 * 0.06 = 96, before fit.
            const double sting = isFriend ? double(unit->whole) * 0.05 : strength(true) * 0.06;
            action.hits(unit->position, std::max(std::floor(fit(sting, *unit)), 1.0), 1);
            if (!isFriend) damage_ += before - life(*unit);
        }
        finish(action.record);
    }
}

void Fight::act(Unit& actor) {
    constexpr int fullRage = 100;
    // An action adds 25 and each strike suffered adds 10. Whoever starts at 40 and isn't struck
    // has 115 after three actions and uses the ultimate at the fourth. Without a fitting skill the
    // rage is kept and goes on growing.
    const CharId ultimate = actor.rage >= fullRage ? ultimateOf(actor) : CharId{};
    actor.rage = ultimate ? 0 : actor.rage + 25;
    const Units struck = perform(actor, ultimate ? ultimate : skillOf(actor), {.isUltimate = bool(ultimate)});
    follow(actor, struck);
    answer(actor, struck);
    if (actor.isFriend) callHelper();

    constexpr std::size_t drags = 26;
    // From wave 3 on, a fight to be won that has more than 26 records is cut short once no friend
    // has to fall any more. One scene takes all the life that is left, without adding it to
    // damage_.
    if (terms_.wave >= 3 && fate_.isWon && wave_.record().ActDefs.size() > drags && stands(false) && !owesFalls()) {
        WaveRecord::Action last = wave_.own(5, "ADHT"_id);
        for (Unit* enemy : standing(false)) life(*enemy) = 0;
        finish(last.record);
    }
}

void Fight::callHelper() {
    constexpr int full = 100;
    helpersRage_ = std::min(helpersRage_ + 8, full);
    const CardCutRow* row = tb::CardCut.find(terms_.helper.cardID);
    if (!row || helpersRage_ < full || !stands(false)) return;
    // Exists for this one action and isn't in units_, so choose can't make it a target.
    Unit helper{.isFriend = true, .position = 5, .row = row, .rage = full};
    // A fifth of the standing friends' attack, times 1.3: five friends of 100 each call a helper
    // of 130. usualPower is divided out because strength has put it in.
    helper.who = {.card = terms_.helper, .attack = strength(true) / usualPower / 5 * 1.3, .skills = row->Skills};
    const CharId skill = ultimateOf(helper);
    perform(helper, skill ? skill : row->AttackAction);
    // Marks the record that perform has just added, so nothing may be recorded in between.
    wave_.record().ActDefs.back().bAssCard = true;
    helpersRage_ = 0;
}

// ---- one action ---------------------------------------------------------------------------------------------------

// Basic attacks and skills take turns; a skill that would bring nothing now waits for its next one.
CharId Fight::skillOf(Unit& actor) {
    const auto& skills = actor.who.skills;
    // Even turns are basic attacks, odd ones go round the skills. With three skills, turn 5 starts
    // at index 2 and then tries 0 and 1. The count moves on under Jinmo too, but not for an
    // ultimate, which doesn't come here.
    const int turn = actor.turns++;
    if (turn % 2 == 0 || skills.empty() || buffs(actor) & bit(Jinmo)) return actor.row->AttackAction;
    for (std::size_t i = 0; i < skills.size(); ++i)
        if (const CharId skill = skills[(std::size_t(turn / 2) + i) % skills.size()]; isWorthIt(actor, skill))
            return skill;
    return actor.row->AttackAction;
}

CharId Fight::ultimateOf(const Unit& actor) const {
    // Weighs power by how many it may reach: 0.75 on all counts 2.25 and beats 1.8 on one, but 1.2
    // on a row counts 2.4 and beats both. Deeds for the own side count 0, so they are never taken
    // as an ultimate.
    const auto force = [](CharId skill) {
        const Deed deed = deedOf(skill);
        return deed.whom >= Whom::self ? 0 : deed.power * (deed.whom == Whom::all ? 3 : deed.whom == Whom::row ? 2 : 1);
    };
    const auto& skills = actor.who.skills;
    const auto best = std::ranges::max_element(skills, {}, force);
    return best == skills.end() || force(*best) <= 0 ? CharId{} : *best;
}

bool Fight::isWorthIt(const Unit& actor, CharId skill) const {
    const Deed deed = deedOf(skill);
    if (deed.power > 0) return true;
    const SkillRow* row = tb::Skill.find(skill);
    const BufferRow* buff = row ? tb::Buffer.find(row->Buff) : nullptr;
    const bool isForOwn = deed.whom >= Whom::self;
    // The comparison gives the index of the side that the deed is for: a friend's skill for its
    // own side gives 1, the friends, and an enemy's gives 0, the enemies. Against the other side
    // it is the reverse.
    return std::ranges::any_of(units_[actor.isFriend == isForOwn], [&](const Unit& unit) {
        if (!unit.row || life(unit) == 0 || (deed.whom == Whom::self && &unit != &actor)) return false;
        if (deed.power < 0) return share(unit) < 0.7;
        // Without power the buff has to be worth the turn: it needs somebody who has none of its
        // bits yet and isn't a boss, since leaveBuffs passes bosses over.
        return buff && !unit.isBoss() && !(buffs(unit) & std::uint64_t(buff->BufBit));
    });
}

Units Fight::perform(Unit& actor, CharId skill, const Manner& manner) {
    const Deed deed = deedOf(skill);
    const bool isForOwn = deed.whom >= Whom::self;
    const Units targets = manner.at ? Units{const_cast<Unit*>(manner.at)} : choose(actor, deed.whom);
    WaveRecord::Action action = wave_.act(actor.isFriend, actor.position, skill);
    if (isForOwn) action.onOwnSide();
    action.record.ActType = manner.kind;
    action.record.ActTypeX = manner.badge;
    action.record.bIsStroke = manner.isUltimate;
    const bool isMagic = actor.row->Occupation == EOccupation::Zhi;
    action.record.EX =
        int(isMagic ? EDamageStyle::Mofa : EDamageStyle::Wuli) + 4 * (manner.isUltimate ? actor.who.weapon : 0);

    const double force = manner.isUltimate ? 1.5 : 1;
    // What the action does to all targets together before any factor. The ultimate's 1.5 belongs
    // in here as well as in factor, or factorFor would underrate the blow.
    const double blow = actor.who.attack * deed.power * force * double(targets.size());
    const double factor = force * factorFor(actor, blow);
    const std::int64_t before = damage_;
    std::uint32_t criticals = 0;
    for (Unit* target : targets) {
        const bool isCritical = deed.power > 0 && dice_.isBelow(actor.who.crit);
        // The bit is the index that this target is about to get in TGs, by which orderHits reads
        // it again.
        if (isCritical) criticals |= 1u << action.record.kSDamage.TGs.size();
        strike(action, actor, *target, deed, factor * (isCritical ? 1.5 : 1));
    }
    orderHits(action.record, criticals);
    heal(actor, deed.gift, double(damage_ - before));
    // After the blows, so that whoever has fallen gets no buff, and before finish, which writes
    // buffs and clones into the record.
    leaveBuffs(action.record, actor, skill, targets);
    if (leavesClone(skill)) actor.clone = actor.whole / 3;
    finish(action.record);
    return targets;
}

Units Fight::choose(const Unit& actor, Whom whom) {
    const bool isForOwn = whom >= Whom::self;
    Units all = standing(actor.isFriend == isForOwn);
    // An empty side has to leave here, because the choices below take an element of the list
    // without asking.
    if (whom == Whom::all || whom == Whom::own || all.empty()) return all;
    if (whom == Whom::self) return {const_cast<Unit*>(&actor)};
    if (whom == Whom::weakest) return {*std::ranges::min_element(all, {}, [&](Unit* unit) { return share(*unit); })};
    const Unit& first = *nearest(actor);
    const auto isFront = [](const Unit& unit) { return unit.position <= 2; };
    // Positions 1 and 3 make one column, 2 and 4 the other, and 5 stands alone. A line that meets
    // 1 also hits 3.
    const auto column = [](const Unit& unit) { return unit.position == 5 ? 0 : unit.position % 2 + 1; };
    std::erase_if(all, [&](const Unit* unit) {
        return unit != &first && (whom == Whom::one || (whom == Whom::row && isFront(*unit) != isFront(first)) ||
                                  (whom == Whom::line && column(*unit) != column(first)));
    });
    return all;
}

// Mostly the front row, and whoever stands opposite. Enemies turn to whom they have spared so far.
Unit* Fight::nearest(const Unit& actor) {
    const Units all = standing(!actor.isFriend);
    const bool isLast = isLastStand();
    // Worked out beforehand, so that the dice are drawn once for each unit; max_element may look
    // at a value several times.
    std::array<double, 5> order{};
    for (const Unit* unit : all) {
        const bool isOpposite = unit->position % 2 == actor.position % 2;
        // Odd positions stand opposite odd ones, even opposite even. Friends prefer whoever can
        // still lose more than a tenth of its life, enemies whoever has the greatest share still
        // to lose. The 9 outweighs the rest, so that the last enemy goes for a friend who has to
        // fall.
        order[std::size_t(unit->position - 1)] =
            (unit->position <= 2 ? 0.6 : 0) + (isOpposite ? 0.3 : 0) + (buffs(*unit) & bit(Chaofeng) ? 3 : 0) +
            dice_.fraction() +
            (actor.isFriend ? room(*unit) > 0.1 * double(unit->whole) : 2 * room(*unit) / double(unit->whole)) +
            (unit->isFriend && unit->left == 0 && isLast ? 9 : 0);
    }
    return *std::ranges::max_element(all, {}, [&](Unit* unit) { return order[std::size_t(unit->position - 1)]; });
}

void Fight::strike(WaveRecord::Action& action, const Unit& actor, Unit& target, const Deed& deed, double factor) {
    // Negative damage gives life back, 12% of the whole for each 1 of power: at -1.2 somebody with
    // 1000 gets 144. A power of 0 takes this way too and changes no life.
    if (deed.power <= 0) {
        const double healed = std::floor(-deed.power * 0.12 * double(target.whole));
        action.hits(target.position, -healed, deed.hits);
        return;
    }
    const std::uint64_t own = buffs(actor), theirs = buffs(target);
    const double attack = own & (bit(GongjiZeng) | bit(Bianshen)) ? 1.25 : own & bit(GongjiJian) ? 0.75 : 1;
    const double defence = theirs & (bit(FangyuZeng) | bit(Bingjia)) ? 0.75 : theirs & bit(FangyuJian) ? 1.25 : 1;
    // For all hits together; they are split further down.
    double damage = actor.who.attack * deed.power * factor * attack * defence * dice_.between(0.9, 1.1);

    const bool isDodged = deed.mayMiss && dice_.isBelow(target.who.dodge);
    // A single hit that is dodged does nothing. With several hits the dodge is told beside them
    // and the damage stays as it is.
    if (isDodged && deed.hits == 1) {
        action.hits(target.position, 0, 0);
        action.record.kSDamage.DBs.back().Mt = 1;
        return;
    }
    // A clone takes the blows aimed at one, and does so before fit, since it has no fated share to
    // keep. Deeds with another aim pass it by and reach the owner.
    if (target.clone > 0 && deed.whom == Whom::one) return strikeClone(action, target, damage, deed.hits);
    const std::int64_t before = life(target);
    damage = fit(damage, target);
    // A damage of 1000 in three hits becomes 333 each, and no hit does less than 1. A deed with
    // power therefore needs at least one hit, or this would divide by 0.
    action.hits(target.position, std::max(std::floor(damage / deed.hits), 1.0), deed.hits);
    Hits::Target& hits = action.record.kSDamage.DBs.back();
    hits.Mt = isDodged;
    // Counts the life really lost, not what a last blow does beyond it.
    if (!target.isFriend) damage_ += before - life(target);
    target.rage += 10;
    if (life(target) == 0) {
        target.clone = 0;
        hits.Dr = !target.isFriend && terms_.drops[std::size_t(target.position - 1)];
    }
}

void Fight::strikeClone(WaveRecord::Action& action, Unit& owner, double damage, int hits) {
    // What a hit does beyond the clone's last life is lost and doesn't reach the owner.
    damage = std::max(std::floor(damage / hits), 2.0);
    action.record.kSDamage.CBs.push_back({.In = owner.position, .InC = 1, .Da = damage, .Ti = hits});
    owner.clone = std::max<std::int64_t>(owner.clone - std::int64_t(damage) * hits, 0);
}

void Fight::heal(const Unit& actor, Deed::Gift gift, double damage) {
    if (gift == Deed::nothing || damage <= 0) return;
    Units healed = gift == Deed::heals ? Units{const_cast<Unit*>(&actor)} : standing(actor.isFriend);
    // The fallen are taken out, or the gift would bring them back to life. The others share 30% of
    // the damage: 1000 among three gives 100 each, but no more than a fifth of somebody's whole
    // life.
    std::erase_if(healed, [&](const Unit* unit) { return life(*unit) == 0; });
    for (Unit* unit : healed)
        life(*unit) = std::min(
            life(*unit) + std::int64_t(std::min(damage * 0.3 / double(healed.size()), 0.2 * double(unit->whole))),
            unit->whole);
}

void Fight::leaveBuffs(BattleAction& record, Unit& actor, CharId skill, const Units& targets) {
    const SkillRow* row = tb::Skill.find(skill);
    const BufferRow* buff = row ? tb::Buffer.find(row->Buff) : nullptr;
    const Marks marks = marksOf(skill);
    // A BufferTime of 1000 or less gives 7 steps, 2 for this record and 5 beyond it. As finish
    // moves the clock before it looks, the buff shows in this record and, if no turn is lost
    // meanwhile, in the next two.
    const double end = now_ + stepsOfRecord + (row ? std::max(row->BufferTime, 1000) / 200.0 : 0);
    // Giving a buff again can put its end off but not bring it forward.
    const auto give = [&](Unit& unit, std::uint64_t mask) {
        for (std::size_t i = 0; i < unit.until.size(); ++i)
            if (mask >> i & 1) unit.until[i] = std::max(unit.until[i], end);
    };
    // Sorted by the same rule as in marksOf, which adds the extra marks of some shows. Joined as
    // bits, a buff that comes from both counts once.
    const std::uint64_t mask = buff ? std::uint64_t(buff->BufBit) : 0;
    const bool isForTargets = mask & harmful || deedOf(skill).whom >= Whom::self;
    give(actor, marks.actor | (isForTargets ? 0 : mask));
    const std::uint64_t forTargets = marks.targets | (isForTargets ? mask : 0);
    if (!forTargets) return;
    for (Unit* unit : targets) {
        // Bosses take no buff as targets, not even from their own side; what an actor keeps for
        // itself was given above.
        if (life(*unit) == 0 || unit->isBoss()) continue;
        constexpr double resistance = 0.12;
        // Whoever resists is spared the whole mask, and EX says who it was: 4096 for position 1,
        // 8192 for position 2 and so on.
        if (forTargets & harmful && dice_.isBelow(resistance))
            record.EX |= 4096 << (unit->position - 1);
        else
            give(*unit, forTargets);
    }
}

// Critical and dodged hits need to be told one by one.
void Fight::orderHits(BattleAction& record, std::uint32_t criticals) {
    if (!criticals) return;
    Hits& hits = record.kSDamage;
    // One pass more than the most hits, so that a target which only dodged, with no hit at all, is
    // still told.
    const int most = hits.DBs.empty() ? 0 : std::ranges::max(hits.DBs, {}, &Hits::Target::Ti).Ti + 1;
    // Goes by hit and then by target: the first hit on each of them, then the second. A dodge
    // comes before the hit of the same pass.
    for (int n = 0; n < most; ++n)
        for (std::size_t i = 0; i < hits.DBs.size(); ++i) {
            const Hits::Target& hit = hits.DBs[i];
            if (n < hit.Mt) hits.DBSeq.push_back({.In = hits.TGs[i], .Do = true});
            if (n < hit.Ti) hits.DBSeq.push_back({.In = hits.TGs[i], .Da = hit.Da, .Cr = (criticals >> i & 1) != 0});
        }
    // A clone is named by its owner's position and its own number: 31 is the first clone of
    // position 3.
    for (const Hits::Clone& hit : hits.CBs)
        for (int n = 0; n < hit.Ti; ++n) hits.DBSeq.push_back({.In = hit.In * 10 + hit.InC, .Da = hit.Da});
}

void Fight::finish(BattleAction& record) {
    // The order matters: pigs come back first, then the clock moves, then buffs are read at the
    // new time, and settle comes last, when the side's buffs and the clones are in place.
    if (terms_.kind == EStageType::StagePigs) returnPigs();
    record.ExcTime = now_ += stepsOfRecord;
    if (terms_.helper.cardID) record.AssitCardAngry = helpersRage_;
    for (const bool isFriend : {true, false})
        for (const Unit& unit : units_[isFriend]) {
            if (!unit.row) continue;
            wave_.side(isFriend).buffs[std::size_t(unit.position - 1)] = buffs(unit);
            if (unit.clone > 0)
                (isFriend ? record.FCB : record.ECB).push_back({.In = unit.position, .InC = 1, .Bl = unit.clone});
        }
    wave_.settle();
}

// A slain pig is back with the next record, fatter each time: the last two digits of its life say how it looks.
void Fight::returnPigs() {
    for (Unit& pig : units_[false]) {
        if (!pig.row || life(pig) > 0 || pig.isBoss()) continue;
        // Seen at 0 life for the first time, the count goes from 0 to 1 and the pig stays down; at
        // the next record it goes to 2 and the pig returns.
        if (pig.fallen++ % 2 == 0) continue; // this record has slain it
        const int look = std::min(pig.fallen / 2 + 1, 3);
        // The new life is rounded to hundreds so that the look fits behind it: 1000 becomes 1602
        // at the first return and 2503 at the second. The look stops at 3.
        life(pig) = pig.whole = (pig.whole * 3 / 2 / 100 + 1) * 100 + look;
    }
}

// ---- what follows from it -----------------------------------------------------------------------------------------

// Great fighters have an instinct of their own, which makes more of an action: it is a record that belongs to it.
void Fight::follow(Unit& actor, const Units& struck) {
    constexpr double chance = 0.22;
    const Units enemies = standing(!actor.isFriend);
    // Only for an actor who has struck at the other side, still lives and has somebody left to
    // fight.
    if (struck.empty() || enemies.empty() || struck.front()->isFriend == actor.isFriend || life(actor) == 0) return;
    if (actor.clone > 0) perform(actor, actor.row->AttackAction, {.kind = BattleAction::clonePass});
    // Asks again who stands, because the clone's blow may have felled the last one. What follows
    // goes through perform directly, so it doesn't set off another follow.
    if (actor.row->Quality < EQuality::OrangeQuality || !stands(!actor.isFriend) || !dice_.isBelow(chance)) return;
    const auto alive = std::ranges::find_if(struck, [&](const Unit* unit) { return life(*unit) > 0; });
    const Unit* center = alive == struck.end() ? standing(!actor.isFriend).front() : *alive;
    // Fixed by the card's number, so the same card has the same instinct each time. Deeds at one
    // are given center, or they would choose a target anew; those for a row or the own side choose
    // for themselves.
    switch (actor.row->ID.number() % 8) {
    case 0: perform(actor, "S107"_id, {.kind = BattleAction::skillPass, .at = center}); break;
    case 1: perform(actor, "S174"_id, {.kind = BattleAction::skillPass}); break;
    case 2: perform(actor, "S454"_id, {.kind = BattleAction::skillPass}); break;
    case 3: perform(actor, "S135"_id, {.kind = BattleAction::skillPass}); break;
    case 4: perform(actor, "ASFB"_id, {.kind = BattleAction::skillPass, .at = center}); break;
    case 5: perform(actor, "S994"_id, {.kind = BattleAction::skillPass}); break;
    case 6:
        perform(actor, "S132"_id, {.kind = BattleAction::multiSkill});
        perform(actor, actor.row->AttackAction, {.kind = BattleAction::multiSkill});
        break;
    // Here the record belongs to the one who was struck, and its blow goes to the actor.
    default: perform(const_cast<Unit&>(*center), "S119"_id, {.kind = BattleAction::skillPass, .at = &actor});
    }
}

// Who is nearly dead may strike back, and who waits for it takes the last life of another.
void Fight::answer(Unit& actor, const Units& struck) {
    for (Unit* unit : struck) {
        const bool isNearDead = unit->isFriend != actor.isFriend && life(*unit) > 0 && share(*unit) < 0.3;
        // The chance is spent as soon as somebody is nearly dead, even without a skill for it or
        // with the actor already fallen.
        if (!isNearDead || std::exchange(unit->hasStruckBack, true) || life(actor) == 0) continue;
        if (const CharId skill = skillFor(*unit, ESkillTypeS::NearDeadS)) {
            perform(*unit, skill, {.badge = int(ESkillTypeS::NearDeadS)});
            perform(*unit, "S107"_id, {.kind = BattleAction::skillPass, .at = &actor});
        }
    }
    for (Unit* unit : standing(actor.isFriend)) {
        // Looked up for each unit again, since the one before may have felled whoever was nearly
        // dead.
        const Units enemies = standing(!actor.isFriend);
        const bool isChance = std::ranges::any_of(enemies, [&](const Unit* enemy) { return share(*enemy) < 0.2; });
        if (unit == &actor || unit->hasJumpedIn || !isChance) continue;
        const CharId skill = skillFor(*unit, ESkillTypeS::SecKillS);
        // Whoever is held back or silenced keeps the chance for later, as the flag is set below.
        if (!skill || buffs(*unit) & (helpless | bit(Jinmo))) continue;
        unit->hasJumpedIn = true;
        perform(*unit, skill, {.badge = int(ESkillTypeS::SecKillS)});
    }
}

void Fight::rise() {
    for (const bool isFriend : {true, false})
        for (Unit& fallen : units_[isFriend]) {
            // Runs after each turn and before run asks who stands, so a side whose last one can
            // rise isn't beaten yet. fit counts on this too: it lets such a unit fall even if it
            // is to stand in the end.
            if (!fallen.row || life(fallen) > 0 || !std::exchange(fallen.mayRise, false)) continue;
            const CharId ways[]{"RRRR"_id, "ARLV"_id, "T308"_id};
            WaveRecord::Action action = wave_.act(isFriend, fallen.position, ways[dice_.next() % 3]).onOwnSide();
            life(fallen) = fallen.whole;
            fallen.until = {};
            finish(action.record);
        }
}

// ---- how things stand ---------------------------------------------------------------------------------------------

Units Fight::standing(bool isFriend) {
    // In the order of positions, which turn and fit need when they take the back for the last one.
    Units all;
    for (Unit& unit : units_[isFriend])
        if (unit.row && life(unit) > 0) all.push_back(&unit);
    return all;
}

double Fight::strength(bool isFriend) {
    double sum = 0;
    for (const Unit* unit : standing(isFriend)) sum += unit->who.attack * usualPower;
    return sum;
}

// One factor makes what the enemies do add up to what the friends are to lose, by the time that the enemies have left.
double Fight::factorFor(const Unit& actor, double blow) {
    if (actor.isFriend || blow <= 0) return 1;
    double toTake = 0, toLast = 0;
    for (const Unit* unit : standing(true)) toTake += room(*unit);
    for (const Unit* unit : standing(false)) toLast += room(*unit);
    constexpr double thinning = 0.3; // they get fewer
    // Without a limit, the rounds that the friends need, at full strength, for what the enemies
    // still have to lose.
    const double rounds = lasts_ ? lasts_ - actor.next : toLast / std::max(usualStrength_, 1.0);
    // If the friends have 3000 to lose and the enemies do 1600 a round for 2 rounds, that is 3000
    // / 960, about 3.1. When hardly any time is left, blow takes over as the divisor: this one
    // action is then meant to take all that is due, and the divisor can't reach 0.
    const double factor = toTake / std::max(strength(false) * rounds * thinning, blow);
    if (leastFactor_ == 0) leastFactor_ = factor;
    return std::max(factor, leastFactor_); // nobody's blows get weaker as they go on
}

// Nobody falls who is to stand in the end; the enemies' last one holds out until nobody else is to fall.
double Fight::fit(double damage, const Unit& target) {
    const double whole = double(target.whole), now = double(life(target));
    double least = target.left;
    // The one at the highest position has to last, so it keeps at least 4% while a friend is still
    // to fall.
    if (!target.isFriend && standing(false).back() == &target && owesFalls()) least = 0.04;
    // Half of the whole life at most, or more in proportion if the loss is above 1; in a last
    // stand the limit is off.
    const double heaviest = 0.5 * std::max(fate_.loss, 1.0); // blow, unless all is lost anyway
    if (target.isFriend && !isLastStand()) damage = std::min(damage, heaviest * whole);
    constexpr double sliver = 0.05; // isn't worth another blow
    const bool isLethal = damage + sliver * whole > now;
    // Whoever may fall and would be left with under 5% falls now, by slightly more than it has.
    // With 1000 at first and 100 left, a damage of 60 is raised to 107, and one of 500 is cut to
    // 135.
    if (least == 0 || target.mayRise) return isLethal ? std::clamp(damage, now * 1.05 + 2, now * 1.3 + 5) : damage;
    // Otherwise a blow takes a part of what may still go: a friend with 700 of 1000 and a share of
    // 0.4 has 300 to lose and loses 255 at most. When that runs out, up to 1% of the whole is
    // still allowed, as long as 1 life is left.
    return std::clamp(
        damage, 0.0, std::max((now - least * whole) * (target.isFriend ? 0.85 : 0.6), std::min(0.01 * whole, now - 1)));
}

} // namespace

// A new Fight for each wave: rage, buffs and clones don't pass from one to the next, and the dice
// start from the seed and the wave's number.
Fought fightWave(const Troop& friends, const Troop& enemies, const Terms& terms) {
    return Fight(friends, enemies, terms).run();
}
