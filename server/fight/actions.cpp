/*
 * Plays one turn of a unit, from the choice of a skill to the reactions it sets off. act picks an
 * ultimate or asks skillOf, and perform turns the skill into a record: it finds targets, strikes
 * each, then heals, leaves buffs and finishes the record. follow and answer add further records
 * through perform directly and not through act, so a reaction can't set off reactions of its own.
 * Life is kept in wave_, rage, clones and buff ends in the units, and later steps read what
 * earlier ones changed there.
 */
#include "server/fight/Simulator.h"
#include "tables/Skill.h"

#include <algorithm>
#include <cmath>

// What somebody does with a turn.

namespace {

// Critical and dodged hits need to be told one by one.
void orderHits(Hits& hits, std::uint32_t criticals) {
    // One round more than the highest hit count, so that a target that only dodged (Ti 0, Mt 1)
    // still gets its miss told. Round n takes the nth hit of each target in turn, so the blows of
    // a deed with several targets alternate.
    const int most = hits.DBs.empty() ? 0 : std::ranges::max(hits.DBs, {}, &Hits::Target::Ti).Ti + 1;
    for (int n = 0; n < most; ++n)
        for (std::size_t i = 0; i < hits.DBs.size(); ++i) {
            const Hits::Target& hit = hits.DBs[i];
            if (n < hit.Mt) hits.DBSeq.push_back({.In = hits.TGs[i], .Do = true});
            if (n < hit.Ti) hits.DBSeq.push_back({.In = hits.TGs[i], .Da = hit.Da, .Cr = (criticals >> i & 1) != 0});
        }
    // Blows on clones come last, with owner and clone packed into one number: clone 1 of the owner
    // at position 3 is 31.
    for (const Hits::Clone& hit : hits.CBs)
        for (int n = 0; n < hit.Ti; ++n) hits.DBSeq.push_back({.In = hit.In * 10 + hit.InC, .Da = hit.Da});
}

} // namespace

// The fighter's own order decides when several skills fit the moment. Codes without a row are
// passed over, and an empty id means that none fits.
CharId skillFor(const Unit& unit, ESkillTypeS moment) {
    for (const CharId code : unit.who.skills)
        if (const SkillRow* row = tb::Skill.find(code); row && row->SkillTypeS & int(moment)) return code;
    return {};
}

CharId ultimateOf(const Unit& actor) {
    // Weighs power by how many it may reach: power 1 on all counts 3 and beats power 2.5 on one.
    // Deeds for the own side and healing ones count 0 or less, so they are never returned.
    const auto force = [](CharId skill) {
        const Deed deed = deedOf(skill);
        return deed.whom >= Whom::self ? 0 : deed.power * (deed.whom == Whom::all ? 3 : deed.whom == Whom::row ? 2 : 1);
    };
    const auto& skills = actor.who.skills;
    const auto best = std::ranges::max_element(skills, {}, force);
    return best == skills.end() || force(*best) <= 0 ? CharId{} : *best;
}

void Simulator::act(Unit& actor) {
    constexpr int fullRage = 100;
    const bool isFree = !condition(actor).isSilenced;
    // Rage is read before this turn's 20 are added: who starts at 80 reaches 100 now and can use
    // its ultimate at its next turn. Without a striking skill, or while silenced, rage just goes
    // on growing.
    const CharId ultimate = actor.rage >= fullRage && isFree ? ultimateOf(actor) : CharId{};
    actor.rage = ultimate ? 0 : actor.rage + 20;
    const Units struck = perform(actor, ultimate ? ultimate : skillOf(actor), {.isUltimate = bool(ultimate)});
    follow(actor, struck);
    answer(actor, struck);
    if (actor.isFriend) callHelper();
}

// Basic attacks and skills take turns; a skill that would bring nothing now waits for its next one.
CharId Simulator::skillOf(Unit& actor) {
    const auto& skills = actor.who.skills;
    const int turn = actor.turns++;
    if (turn % 2 == 0 || skills.empty() || condition(actor).isSilenced) return actor.row->AttackAction;
    // Starts one skill further at each odd turn: with two skills, turn 1 begins at the first, turn
    // 3 at the second and turn 5 at the first again. If none is worth it, the basic attack stands
    // in. Ultimates don't come through here and leave the count alone.
    for (std::size_t i = 0; i < skills.size(); ++i)
        if (const CharId skill = skills[(std::size_t(turn / 2) + i) % skills.size()]; isWorthIt(actor, skill))
            return skill;
    return actor.row->AttackAction;
}

bool Simulator::isWorthIt(const Unit& actor, CharId skill) {
    const Deed deed = deedOf(skill);
    if (deed.power > 0) return true;
    const Marks marks = marksOf(skill);
    const std::uint64_t mask = marks.actor | marks.targets;
    const bool isForOwn = deed.whom >= Whom::self;
    // The enemies are at index 0 and the friends at 1, so the comparison yields the side that the
    // deed is meant for. Healing is worth it once somebody there is below 70% of its life, marks
    // once somebody carries none of them. Bosses other than the actor don't count, since
    // leaveBuffs gives them nothing.
    return std::ranges::any_of(units_[actor.isFriend == isForOwn], [&](const Unit& unit) {
        if (!unit.row || life(unit) == 0 || (deed.whom == Whom::self && &unit != &actor)) return false;
        if (deed.power < 0) return share(unit) < 0.7;
        return mask && (!unit.isBoss() || &unit == &actor) && !(buffsOf(unit) & mask);
    });
}

Units Simulator::perform(Unit& actor, CharId skill, const Manner& manner) {
    const Deed deed = deedOf(skill);
    const bool isForOwn = deed.whom >= Whom::self;
    const Units targets = manner.at ? Units{manner.at} : choose(actor, deed.whom);
    WaveRecord::Action action = wave_.act(actor.isFriend, actor.position, skill);
    if (isForOwn) action.onOwnSide();
    action.record.ActType = manner.kind;
    action.record.ActTypeX = manner.badge;
    action.record.bIsStroke = manner.isUltimate;
    const bool isMagic = actor.row->Occupation == EOccupation::Zhi;
    action.record.EX =
        int(isMagic ? EDamageStyle::Mofa : EDamageStyle::Wuli) + 4 * (manner.isUltimate ? actor.who.weapon : 0);

    const double force = manner.isUltimate ? 1.5 : 1;
    // What the action would do to all targets together, before criticals, buffs and chance.
    // factorFor needs this total to judge the action as a whole; its answer then scales every
    // strike alike.
    const double blow = actor.who.attack * deed.power * force * double(targets.size());
    const double factor = force * factorFor(actor, blow);
    double damage = 0;
    std::uint32_t criticals = 0;
    for (Unit* target : targets) {
        const bool isCritical = deed.power > 0 && dice_.isBelow(actor.who.crit);
        // The bit is the index that this target is about to get in TGs, so it has to be set before
        // strike adds the entry. orderHits reads the bits by the same index.
        if (isCritical) criticals |= 1u << action.record.kSDamage.TGs.size();
        damage += strike(action, actor, *target, deed, factor * (isCritical ? 1.5 : 1));
    }
    // Only now are the hits complete, and orderHits copies them. Healing waits for the sum of the
    // damage, and finish comes last because buffs still write into the record.
    if (criticals) orderHits(action.record.kSDamage, criticals);
    heal(actor, deed.gift, damage);
    leaveBuffs(action.record, actor, skill, targets);
    if (leavesClone(skill)) actor.clone = actor.whole / 3;
    finish(action.record);
    return targets;
}

Units Simulator::choose(Unit& actor, Whom whom) {
    const bool isForOwn = whom >= Whom::self;
    Units all = standing(actor.isFriend == isForOwn);
    // An empty side has to leave here, because min_element and nearest below are dereferenced
    // without a check.
    if (whom == Whom::all || whom == Whom::own || all.empty()) return all;
    if (whom == Whom::self) return {&actor};
    if (whom == Whom::weakest) return {*std::ranges::min_element(all, {}, [&](Unit* unit) { return share(*unit); })};
    const Unit& first = nearest(actor);
    const auto isFront = [](const Unit& unit) { return unit.position <= 2; };
    // Positions 1 and 3 form one column, 2 and 4 another, and 5 stands alone. A line aimed at 1
    // therefore takes 3 as well, while a row aimed at 4 takes 3, 4 and 5.
    const auto column = [](const Unit& unit) { return unit.position == 5 ? 0 : unit.position % 2 + 1; };
    std::erase_if(all, [&](const Unit* unit) {
        return unit != &first && (whom == Whom::one || (whom == Whom::row && isFront(*unit) != isFront(first)) ||
                                  (whom == Whom::line && column(*unit) != column(first)));
    });
    return all;
}

// Mostly the front row, and whoever stands opposite. Enemies turn to whom they have spared so far.
Unit& Simulator::nearest(const Unit& actor) {
    const Units all = standing(!actor.isFriend);
    const bool isLast = isLastEnemy();
    // Each score is drawn once and stored, since a new draw in every comparison would give
    // max_element no consistent order. For a friend, an enemy in front and opposite leads by 0.9
    // over one behind and aside with the same room, so the latter needs a draw more than 0.9
    // higher. The side faced must not be empty.
    std::array<double, 5> order{};
    for (const Unit* unit : all) {
        const bool isOpposite = unit->position % 2 == actor.position % 2;
        order[std::size_t(unit->position - 1)] =
            (unit->position <= 2 ? 0.6 : 0) + (isOpposite ? 0.3 : 0) + (condition(*unit).drawsBlows ? 3 : 0) +
            dice_.fraction() +
            (actor.isFriend ? room(*unit) > 0.1 * double(unit->whole) : 2 * room(*unit) / double(unit->whole)) +
            (unit->isFriend && unit->left == 0 && isLast ? 9 : 0);
    }
    return **std::ranges::max_element(all, {}, [&](Unit* unit) { return order[std::size_t(unit->position - 1)]; });
}

// Returns the life that it has cost.
double Simulator::strike(WaveRecord::Action& action, const Unit& actor, Unit& target, const Deed& deed, double factor) {
    // Healing is entered as negative damage, by the target's whole life and not the actor's
    // attack: power -2 on 10000 gives 2400. It returns 0, so that no gift is drawn from it.
    if (deed.power <= 0) {
        const double healed = std::floor(-deed.power * 0.12 * double(target.whole));
        action.hits(target.position, -healed, deed.hits);
        return 0;
    }
    const Condition state = condition(target);
    double damage =
        actor.who.attack * deed.power * factor * condition(actor).deals * state.takes * dice_.between(0.9, 1.1);

    const bool isDodged = deed.mayMiss && dice_.isBelow(target.who.dodge + state.dodges);
    // A dodged single blow costs nothing and is entered with no hits and one miss. With several
    // hits the dodge only adds a miss to the record, and the damage stays.
    if (isDodged && deed.hits == 1) {
        action.hits(target.position, 0, 0);
        action.record.kSDamage.DBs.back().Mt = 1;
        return 0;
    }
    // A clone steps in only for deeds aimed at one. Its owner then neither loses life nor gains
    // the 6 rage for being struck.
    if (target.clone > 0 && deed.whom == Whom::one) return strikeClone(action, target, damage, deed.hits);
    target.rage += 6;
    const double cost = hit(action, target, fit(damage, target), deed.hits);
    action.record.kSDamage.DBs.back().Mt = isDodged;
    return cost;
}

// Whatever costs life goes through here, and is seen. Returns how much it was.
double Simulator::hit(WaveRecord::Action& action, Unit& target, double damage, int times) {
    const std::int64_t before = life(target);
    // Rounded down for each hit: 1000 in 3 hits makes 333 each, 999 in all. The cost is measured
    // from the life before and after, so a blow beyond the last of it counts only what was there.
    const double each = std::floor(damage / times);
    action.hits(target.position, each > 1 ? each : 0, times); // 1 costs life on the client's side alone
    if (life(target) == 0) target.clone = 0;
    if (!target.isFriend) {
        action.record.kSDamage.DBs.back().Dr = life(target) == 0 && terms_.drops[std::size_t(target.position - 1)];
        damage_ += before - life(target);
    }
    return double(before - life(target));
}

double Simulator::strikeClone(WaveRecord::Action& action, Unit& owner, double damage, int hits) {
    // At least 2 for each hit, whatever the damage. A clone of 3000 struck for 1000 in 3 hits
    // keeps 2001; it never goes below 0, and damage_ is left alone.
    damage = std::max(std::floor(damage / hits), 2.0);
    action.record.kSDamage.CBs.push_back({.In = owner.position, .InC = 1, .Da = damage, .Ti = hits});
    owner.clone = std::max<std::int64_t>(owner.clone - std::int64_t(damage) * hits, 0);
    return 0;
}

void Simulator::heal(Unit& actor, Deed::Gift gift, double damage) {
    if (gift == Deed::nothing || damage <= 0) return;
    Units healed = gift == Deed::heals ? Units{&actor} : standing(actor.isFriend);
    std::erase_if(healed, [&](const Unit* unit) { return life(*unit) == 0; });
    // The healed share 30% of the damage, each limited to a fifth of its whole life: 5000 among
    // three gives 500 each, but 400 to one whose whole is 2000. Nobody rises above its whole.
    for (Unit* unit : healed)
        life(*unit) = std::min(
            life(*unit) + std::int64_t(std::min(damage * 0.3 / double(healed.size()), 0.2 * double(unit->whole))),
            unit->whole);
}

void Simulator::leaveBuffs(BattleAction& record, Unit& actor, CharId skill, const Units& targets) {
    const SkillRow* row = tb::Skill.find(skill);
    const Marks marks = marksOf(skill);
    // In steps of now_: a BufferTime of 3000 gives 15 steps, plus the 2 of this record. Times
    // under 1000 count as 1000, and a skill without a row gets the 2 alone.
    const double end = now_ + stepsOfRecord + (row ? std::max(row->BufferTime, 1000) / 200.0 : 0);
    const auto give = [&](Unit& unit, std::uint64_t mask) {
        for (std::size_t i = 0; i < unit.until.size(); ++i)
            if (mask >> i & 1) unit.until[i] = std::max(unit.until[i], end);
    };
    give(actor, marks.actor);
    if (marks.targets & buffs::harmful) record.BufParam = record.bTarCardF ? 3 : 1; // a field lies with its victims
    for (Unit* unit : targets) {
        if (life(*unit) == 0 || (unit->isBoss() && unit != &actor)) continue;
        constexpr double resistance = 0.12;
        // One draw decides for all marks of this target, and only harmful ones are resisted. The
        // record keeps who resisted: position 3 sets 4096 << 2, which is 16384.
        if (marks.targets & buffs::harmful && dice_.isBelow(resistance))
            record.EX |= 4096 << (unit->position - 1);
        else
            give(*unit, marks.targets);
    }
}

// ---- what follows from it -----------------------------------------------------------------------------------------

// Great fighters have an instinct of their own, which makes more of an action: it is a record that belongs to it.
void Simulator::follow(Unit& actor, const Units& struck) {
    constexpr double chance = 0.22;
    const Units enemies = standing(!actor.isFriend);
    if (struck.empty() || enemies.empty() || struck.front()->isFriend == actor.isFriend || life(actor) == 0) return;
    // Read before the clone strikes, since each further perform appends a record and the last one
    // would no longer be the actor's own.
    const bool hasHealed = deedOf(wave_.record().ActDefs.back().ActID).gift != Deed::nothing;
    if (actor.clone > 0) perform(actor, actor.row->AttackAction, {.kind = BattleAction::clonePass});
    // The clone may just have felled the last enemy, so the side is looked at again before a
    // center is taken from it.
    if (actor.row->Quality < EQuality::OrangeQuality || !stands(!actor.isFriend) || !dice_.isBelow(chance)) return;
    const auto alive = std::ranges::find_if(struck, [&](const Unit* unit) { return life(*unit) > 0; });
    Unit* center = alive == struck.end() ? standing(!actor.isFriend).front() : *alive;
    // The card's number fixes the instinct: 19 leaves 3, at every turn. In the last case it is the
    // center who performs, with the actor as the target.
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
    default: // at the first blow, when nobody has seen yet what life it brings
        if (!hasHealed) perform(*center, "S119"_id, {.kind = BattleAction::skillPass, .at = &actor});
    }
}

// When somebody is nearly dead, one of his own may avenge him, and one of the others may take what is left.
void Simulator::answer(Unit& actor, const Units& struck) {
    const auto isNearDead = [this](const Unit* unit) { return life(*unit) > 0 && share(*unit) < 0.25; };
    const auto isFree = [this](const Unit& unit) {
        const Condition state = condition(unit);
        return !state.isHelpless && !state.isSilenced;
    };
    const bool hurtsBadly = std::ranges::any_of(
        struck, [&](const Unit* unit) { return unit->isFriend != actor.isFriend && isNearDead(unit); });
    for (Unit* unit : hurtsBadly ? standing(!actor.isFriend) : Units{}) {
        const CharId skill = skillFor(*unit, ESkillTypeS::NearDeadS);
        // The exchange stands last, so the one chance to strike back is used up only when all else
        // allows it. An actor felled by the first avenger stops the others.
        if (!skill || life(actor) == 0 || !isFree(*unit) || std::exchange(unit->hasStruckBack, true)) continue;
        perform(*unit, skill, {.badge = int(ESkillTypeS::NearDeadS)});
        perform(*unit, "S107"_id, {.kind = BattleAction::skillPass, .at = &actor});
    }
    for (Unit* unit : standing(actor.isFriend)) {
        // Asked again for each unit, as the one before may have finished the last victim. Anybody
        // nearly dead on the other side will do, not just those struck in this turn.
        const bool isChance = std::ranges::any_of(standing(!actor.isFriend), isNearDead);
        if (unit == &actor || unit->hasJumpedIn || !isChance) continue;
        const CharId skill = skillFor(*unit, ESkillTypeS::SecKillS);
        if (!skill || !isFree(*unit)) continue;
        unit->hasJumpedIn = true;
        perform(*unit, skill, {.badge = int(ESkillTypeS::SecKillS)});
    }
}
