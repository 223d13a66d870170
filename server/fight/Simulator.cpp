#include "server/fight/Simulator.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr std::size_t mostRecords = 80;
constexpr double usualPower = 1.6; // of an action, in basic attacks

} // namespace

Fought fightWave(const Troop& friends, const Troop& enemies, const Terms& terms) {
    return Simulator(friends, enemies, terms).run();
}

Simulator::Simulator(const Troop& friends, const Troop& enemies, const Terms& terms)
    : terms_(terms), fate_(fateOf(friends, enemies, terms)), dice_(terms.seed * 977 + std::uint64_t(terms.wave)),
      wave_(friends.order, enemies.order),
      lasts_(terms.kind == EStageType::StagePigs || terms.kind == EStageType::StageGold ? 2
             : terms.bossLife                                                           ? 4
                                                                                        : 0) {
    for (const bool isFriend : {true, false}) place(isFriend, isFriend ? friends : enemies);
    if (terms.helper.cardID) wave_.record().AsCamp = {terms.helper};
    helpersRage_ = terms.helpersRage;
    usualStrength_ = strength(true);
    enemiesRoom_ = std::max(room(false), 1.0);
}

void Simulator::place(bool isFriend, const Troop& troop) {
    const double scale = isFriend || terms_.bossLife ? 1 : enemiesScale(troop);
    const bool isWorldBoss = !isFriend && terms_.bossLife; // falls for good, a hero's card though it is
    std::vector<WaveRecord::Fighter> fighters;
    for (int position = 1; position <= 5; ++position) {
        const std::size_t i = std::size_t(position - 1);
        const Fighter& who = troop.fighters.at(std::size_t(troop.order.at(i) - 1));
        const CardCutRow* row = tb::CardCut.find(who.card.cardID);
        if (!row || who.life <= 0) continue;
        constexpr double riseChance = 0.06;
        units_[isFriend][i] = {.isFriend = isFriend,
                               .position = position,
                               .who = who,
                               .row = row,
                               .whole = std::max<std::int64_t>(std::int64_t(who.life * scale), 10),
                               .left = fate_.left[isFriend][i],
                               .next = dice_.between(0, 0.6) + (isFriend ? 0 : 0.1),
                               .turns = int(dice_.next() % 8),
                               .rage = int(dice_.between(0, 40)) + 12 * std::min(terms_.wave, 3),
                               .mayRise = row->Quality >= EQuality::OrangeQuality &&
                                          row->ActorType != EActorType::Boss && dice_.isBelow(riseChance) &&
                                          !isWorldBoss};
        fighters.emplace_back(position, who.card, units_[isFriend][i].whole);
    }
    isFriend ? wave_.friends(fighters) : wave_.enemies(fighters);
    if (isFriend) return;
    for (const Unit& unit : units_[false])
        if (unit.row)
            life(unit) = std::int64_t(double(unit.whole) * terms_.enemiesLeft[std::size_t(unit.position - 1)]);
    if (terms_.bossLife) life(units_[false][4]) = terms_.bossLife;
}

// They last as long as the friends need: a round or two, and longer than these stand if the enemies are stronger.
double Simulator::enemiesScale(const Troop& enemies) {
    double lives = 0;
    for (const Fighter& fighter : enemies.fighters) lives += fighter.life;
    constexpr double hopeless = 8; // whatever is beyond ends as soon
    double rounds = fate_.isWon ? std::max(2.5 * std::sqrt(fate_.loss), 0.5) : 2.5 * std::min(fate_.loss, hopeless);
    if (terms_.kind == EStageType::StageGold) rounds *= 6; // dragons don't fall
    if (terms_.kind == EStageType::StagePigs) rounds /= 3; // and come back
    if (terms_.isPvp) rounds *= 1.4;                       // there is one wave only
    return strength(true) * rounds / std::max(lives, 1.0);
}

Fought Simulator::run() {
    open();
    const auto goesOn = [&] { return stands(true) && stands(false) && (!lasts_ || rounds_ < lasts_); };
    std::vector<BattleAction>& records = wave_.record().ActDefs;
    while (goesOn() && records.size() < mostRecords) {
        turn();
        rise();
        endIt();
    }
    records.resize(std::min(records.size(), mostRecords)); // who hasn't won by then has lost
    wave_.record().bWin = !stands(false) || lasts_;
    close();
    return {std::move(wave_.record()), fate_.stars, damage_};
}

void Simulator::open() {
    const bool isRevival = terms_.enemiesLeft != Terms{}.enemiesLeft;
    const auto scene = [&](CharId code) { finish(wave_.own(5, code).leaves({}, {}).record); };
    if (terms_.wave == 1 && !terms_.isPvp && !isRevival) scene("AFLY"_id);
    if (isRevival) scene("RLIV"_id);
    if (terms_.kind == EStageType::StageBoss && !isRevival) showEnemies();
    scene("ABAS"_id);
    for (const bool isFriend : {true, false})
        for (Unit* unit : standing(isFriend))
            if (const CharId skill = skillFor(*unit, ESkillTypeS::FirstComeS); skill && life(*unit) > 0)
                perform(*unit, skill, {.badge = int(ESkillTypeS::FirstComeS)});
}

// In boss stages they hide at first.
void Simulator::showEnemies() {
    const Unit& leader = units_[false][4];
    if (!leader.row || !leader.isBoss()) return finish(wave_.enemy(5, "ACAP"_id).record);
    WaveRecord::Action entrance = wave_.enemy(1, "CAAP"_id).onOwnSide();
    for (const Unit* guard : standing(false))
        if (guard != &leader) entrance.hits(guard->position, 0, 0);
    finish(entrance.record);
    finish(wave_.enemy(5, "ABAP"_id).record);
}

void Simulator::close() {
    if (!wave_.record().bWin) return;
    if (hasBossFallen()) finish(wave_.enemy(5, "ABDP"_id).record);
    if (terms_.wave < terms_.waves && !terms_.isPvp) finish(wave_.own(5, "AFLY"_id).record);
}

void Simulator::turn() {
    Units all = standing(false);
    if (!isLastStand()) std::ranges::copy(standing(true), std::back_inserter(all));
    Unit* const actor = *std::ranges::min_element(all, {}, &Unit::next);
    if (actor->next >= rounds_ + 1) {
        ++rounds_;
        return bite();
    }
    const Condition state = condition(*actor);
    actor->next += 1 / (std::clamp(actor->who.speed / 100, 0.8, 1.25) * state.haste);
    if (state.isHelpless)
        now_ += 1; // its turn passes
    else
        act(*actor);
}

// What poison and fire have done since the last round.
void Simulator::bite() {
    for (const bool isFriend : {false, true}) {
        Units bitten = standing(isFriend);
        std::erase_if(bitten, [&](const Unit* unit) { return !condition(*unit).isBitten; });
        if (bitten.empty()) continue;
        WaveRecord::Action action = wave_.act(!isFriend, 5, "ABUF"_id);
        for (Unit* unit : bitten) {
            const double sting = isFriend ? double(unit->whole) * 0.05 : strength(true) * 0.06;
            hit(action, *unit, fit(sting, *unit), 1);
        }
        finish(action.record);
    }
}

// A third wave that drags on ends with a stroke of luck. Where that is wanted it comes for the last enemy, and after an
// action that nothing follows from: the player's guide speaks before and after it.
void Simulator::endIt() {
    constexpr std::size_t drags = 26;
    const std::vector<BattleAction>& records = wave_.record().ActDefs;
    const Units enemies = standing(false);
    if (terms_.wave < 3 || !fate_.isWon || enemies.empty() || owesFalls()) return;
    const bool isWanted = terms_.endsByLuck && enemies.size() == 1 && share(*enemies.front()) < 0.5 &&
                          records.back().ActType == BattleAction::action;
    if (terms_.endsByLuck ? !isWanted : records.size() <= drags) return;
    WaveRecord::Action last = wave_.own(5, "ADHT"_id);
    for (Unit* enemy : enemies) hit(last, *enemy, double(life(*enemy)) + 1, 1);
    finish(last.record);
}

void Simulator::callHelper() {
    constexpr int full = 100;
    helpersRage_ = std::min(helpersRage_ + 8, full);
    const CardCutRow* row = tb::CardCut.find(terms_.helper.cardID);
    if (!row || helpersRage_ < full || !stands(false)) return;
    Unit helper{.isFriend = true, .position = 5, .row = row, .rage = full};
    helper.who = {.card = terms_.helper, .attack = strength(true) / usualPower / 5 * 1.3, .skills = row->Skills};
    const CharId skill = ultimateOf(helper);
    perform(helper, skill ? skill : row->AttackAction);
    wave_.record().ActDefs.back().bAssCard = true;
    helpersRage_ = 0;
}

void Simulator::rise() {
    for (const bool isFriend : {true, false})
        for (Unit& fallen : units_[isFriend]) {
            if (!fallen.row || life(fallen) > 0 || !std::exchange(fallen.mayRise, false)) continue;
            if (!isFriend && hasBossFallen()) continue; // there is nobody left to guard
            const CharId ways[]{"RRRR"_id, "ARLV"_id, "T308"_id};
            WaveRecord::Action action = wave_.act(isFriend, fallen.position, ways[dice_.next() % 3]).onOwnSide();
            life(fallen) = fallen.whole;
            fallen.until = {};
            finish(action.record);
        }
}

void Simulator::finish(BattleAction& record) {
    if (terms_.kind == EStageType::StagePigs) returnPigs();
    record.ExcTime = now_ += stepsOfRecord;
    if (terms_.helper.cardID) record.AssitCardAngry = helpersRage_;
    for (const bool isFriend : {true, false})
        for (const Unit& unit : units_[isFriend]) {
            if (!unit.row) continue;
            wave_.side(isFriend).buffs[std::size_t(unit.position - 1)] = buffsOf(unit);
            if (unit.clone > 0)
                (isFriend ? record.FCB : record.ECB).push_back({.In = unit.position, .InC = 1, .Bl = unit.clone});
        }
    wave_.settle();
}

// A slain pig is back with the next record, fatter each time: the last two digits of its life say how it looks.
void Simulator::returnPigs() {
    for (Unit& pig : units_[false]) {
        if (!pig.row || life(pig) > 0 || pig.isBoss()) continue;
        if (pig.fallen++ % 2 == 0) continue; // this record has slain it
        const int look = std::min(pig.fallen / 2 + 1, 3);
        life(pig) = pig.whole = (pig.whole * 3 / 2 / 100 + 1) * 100 + look;
    }
}

// ---- how things stand ---------------------------------------------------------------------------------------------

std::uint64_t Simulator::buffsOf(const Unit& unit) const {
    std::uint64_t mask = 0;
    for (std::size_t i = 0; i < unit.until.size(); ++i)
        if (unit.until[i] > now_) mask |= 1ull << i;
    return mask;
}

Units Simulator::standing(bool isFriend) {
    Units all;
    for (Unit& unit : units_[isFriend])
        if (unit.row && life(unit) > 0) all.push_back(&unit);
    return all;
}

bool Simulator::hasBossFallen() {
    const Unit& leader = units_[false][4];
    return leader.row && leader.isBoss() && life(leader) == 0;
}

double Simulator::room(bool isFriend) {
    double sum = 0;
    for (const Unit* unit : standing(isFriend)) sum += room(*unit);
    return sum;
}

double Simulator::strength(bool isFriend) {
    double sum = 0;
    for (const Unit* unit : standing(isFriend)) sum += unit->who.attack * usualPower;
    return sum;
}

// ---- where it leads -----------------------------------------------------------------------------------------------

// One factor makes what the enemies do add up to what the friends are to lose, by the time that the enemies have left.
double Simulator::factorFor(const Unit& actor, double blow) {
    if (actor.isFriend || blow <= 0) return 1;
    constexpr double thinning = 0.3; // they get fewer
    const double rounds = lasts_ ? lasts_ - actor.next : room(false) / std::max(usualStrength_, 1.0);
    const double factor = room(true) / std::max(strength(false) * rounds * thinning, blow);
    if (leastFactor_ == 0) leastFactor_ = factor;
    return std::max(factor, leastFactor_); // nobody's blows get weaker as they go on
}

bool Simulator::owesFalls() {
    return fate_.isWon && std::ranges::any_of(standing(true), [](const Unit* unit) { return unit->left == 0; });
}
bool Simulator::isLastEnemy() { return standing(false).size() == 1 && owesFalls(); }

// The enemies have nothing left to lose, but friends are still to fall: until then it is the last enemy's turn.
bool Simulator::isLastStand() {
    if (fate_.isWon) return isLastEnemy() && share(*standing(false).back()) < 0.2;
    constexpr double sliver = 0.03;
    return !lasts_ && std::ranges::all_of(standing(false),
                                          [&](const Unit* unit) { return room(*unit) < sliver * double(unit->whole); });
}

// Nobody falls who is to stand in the end; the enemies' last one holds out until nobody else is to fall.
double Simulator::fit(double damage, const Unit& target) {
    const double whole = double(target.whole), now = double(life(target));
    double least = target.left;
    const Units enemies = standing(false);
    const bool isGuarded = target.isBoss() && enemies.size() > 1; // he falls after all the others
    const bool holdsOut = owesFalls() || isGuarded || (terms_.endsByLuck && fate_.isWon);
    if (!target.isFriend && enemies.back() == &target && holdsOut) least = std::max(least, 0.04);
    double heaviest = 0.5 * std::clamp(fate_.loss, 1.0, 1.7);             // nobody falls at one blow ...
    if (!fate_.isWon) heaviest += 0.6 * (1 - room(false) / enemiesRoom_); // ... before a lost fight draws to its end
    if (target.isFriend && !isLastEnemy() && !isLastStand()) damage = std::min(damage, heaviest * whole);
    constexpr double sliver = 0.05; // isn't worth another blow
    const bool isLethal = damage + sliver * whole > now;
    if (least == 0 || target.mayRise) return isLethal ? std::clamp(damage, now * 1.05 + 2, now * 1.3 + 5) : damage;
    return std::clamp(
        damage, 0.0, std::max((now - least * whole) * (target.isFriend ? 0.95 : 0.6), std::min(0.01 * whole, now - 1)));
}
