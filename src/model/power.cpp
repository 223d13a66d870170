/*
 * Works out the attributes of a fighter and condenses them into one figure of combat power. A
 * ShenBingParam names a card, its levels and a camp; the card's own value and the camp's additions
 * are summed for one attribute at a time, and strength then combines those sums. Callers who have
 * just a camp number go through fighterAt, and a camp where nobody stands counts as zero. Results
 * are computed afresh at each call from the player's record and the tables, while powerNow also
 * updates the record's list of camps.
 */
#include "model/power.h"

#include "model/bonds.h"
#include "model/growth.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "tables/BossCompose.h"
#include "tables/Harem.h"
#include "tables/LuckySkill.h"
#include "tables/xianling.h"

#include <algorithm>
#include <cmath>

namespace {

// The columns of each attribute, in the order of the enumeration. Most tables call it by its plain name.
template <class Row> double plain(const Row& row, Attribute attribute) {
    // Indexed by the enumeration's value, like growth, strengthened and rates below: a new or
    // moved attribute has to change in all four, or values are read from the wrong column.
    constexpr double Row::*columns[]{&Row::HP,   &Row::Speed,  &Row::Attack, &Row::Dodge,
                                     &Row::Crit, &Row::WuFang, &Row::MoFang};
    return row.*columns[std::size_t(attribute)];
}

// Acc is the gain per camp level and AccCo its acceleration; LvCo scales the result, and StCo
// weighs the step that the card's level has reached.
constexpr struct {
    double CardRow::*Acc, CardRow::*AccCo, CardRow::*LvCo, CardRow::*StCo;
} growth[]{
    {&CardRow::AccHP, &CardRow::AccCoHP, &CardRow::LvCoHP, &CardRow::StCoHP},
    {&CardRow::AccSpeed, &CardRow::AccCoSpeed, &CardRow::LvCoSpeed, &CardRow::StCoSpeed},
    {&CardRow::AccAttack, &CardRow::AccCoAttack, &CardRow::LvCoAttack, &CardRow::StCoAttack},
    {&CardRow::AccDodge, &CardRow::AccCoDodge, &CardRow::LvCoDodge, &CardRow::StCoDodge},
    {&CardRow::AccCrit, &CardRow::AccCoCrit, &CardRow::LvCoCrit, &CardRow::StCoCrit},
    {&CardRow::AccWuFang, &CardRow::AccCoWuFang, &CardRow::LvCoWuFang, &CardRow::StCoWuFang},
    {&CardRow::AccMoFang, &CardRow::AccCoMoFang, &CardRow::LvCoMoFang, &CardRow::StCoMoFang},
};

constexpr double EquipRow::*strengthened[]{&EquipRow::StrHP,    &EquipRow::StrSpeed, &EquipRow::StrAttack,
                                           &EquipRow::StrDodge, &EquipRow::StrCrit,  &EquipRow::StrWuFang,
                                           &EquipRow::StrMoFang};
constexpr double LuckySkillRow::*rates[]{
    &LuckySkillRow::HPRate,   &LuckySkillRow::SpeedRate,  &LuckySkillRow::AttackRate, &LuckySkillRow::DodgeRate,
    &LuckySkillRow::CritRate, &LuckySkillRow::WuFangRate, &LuckySkillRow::MoFangRate};

// A camp out of range yields a shared empty one, so callers can read it without a check. The
// reference otherwise points into the record, so don't keep it while m_kCamp may change.
const CampInfo& campAt(int camp) {
    static const CampInfo empty;
    const std::vector<CampInfo>& camps = player().m_kCamp;
    return camp >= 1 && std::size_t(camp) <= camps.size() ? camps[std::size_t(camp - 1)] : empty;
}

// What a beauty gives at each level adds up.
double beautyAddition(const HaremRow& now, Attribute attribute) {
    double sum = 0;
    // A beauty at level 3 thus gives the sum of her rows up to level 3, not the last row alone.
    for (const HaremRow* row : tb::HaremOfCard.all(now.CardID))
        if (row->Level <= now.Level) sum += plain(*row, attribute);
    return sum;
}

// Sums the rates of the bonds that the camp's card belongs to. A bond counts from two members on,
// in proportion to how complete it is: with 2 of 4 heroes and a rate of 0.2 it adds 0.5 * 0.2 =
// 0.1. A card that is listed twice among the members counts twice.
double luckAddition(const Bonds& bonds, int camp, Attribute attribute) {
    const CharId card = getCardIdWithSlot(campAt(camp).m_uiCardIndex);
    double fraction = 0;
    for (const auto& [id, members] : bonds) {
        const auto places = std::ranges::count(members, card);
        if (members.size() < 2 || places == 0) continue;
        const LuckySkillRow& bond = tb::LuckySkill[id];
        // The lower bound of 1 keeps a HeroCount of zero from dividing, and the cap keeps surplus
        // members from raising the rate.
        const double share = std::min(1.0, double(members.size()) / std::max(bond.HeroCount, 1));
        fraction += double(places) * share * bond.*rates[std::size_t(attribute)];
    }
    return fraction;
}

Bonds bondsFor(const ShenBingParam& who) { return who.index == 0 ? Bonds{} : getLuckPro(); }

// Bonds multiply the card's own value alone; the harem, equipment, boss and spirit parts are added
// flat afterwards. With index 0 none of them apply, which is why bondsFor needn't gather bonds
// then.
double allAddition(const ShenBingParam& who, const Bonds& bonds, Attribute attribute) {
    const double own = getPersonAddition(who.cardId, who.campLv, who.cardLv, attribute);
    if (who.index == 0) return own;
    return getHaremAddition(who.index, attribute, getCardForID(who.cardId).CardNation) +
           own * (1 + luckAddition(bonds, who.index, attribute)) + getEquipAddition(who.index, attribute) +
           getBossSuiPianAddition(who.cardId, attribute) + getXianLingAddition(who.index, attribute);
}

// Whoever stands in a camp, with all that the camp adds.
std::optional<ShenBingParam> fighterAt(int camp) {
    // The leader isn't looked up in the bag: the card comes from the record and its level from the
    // harem's level. getCampLv counts from 0, hence camp - 1 for the others.
    if (camp == 1)
        return ShenBingParam{player().m_uiLeaderCard, getCampLv(0), getLeaderLvWithHaremLv(player().m_uiHaremLv).RoleLv,
                             camp};
    const CardInfo* card = getBagInfo(campAt(camp).m_uiCardIndex);
    if (!card) return std::nullopt;
    return ShenBingParam{card->m_uiCardId, getCampLv(camp - 1), card->m_uiCardLv, camp};
}

// Strength in a fight; both figures that players see are made of it.
template <class Value> double strength(Value value) {
    // Dodge stays below 1 so that the division holds. A critical hit counts one and a half times,
    // so hits uses the average. With HP 500, dodge 0.5, speed 100, attack 100 and no crit: 1000 *
    // 10 = 10000, whose root 100 gives 25.
    const double dodge = std::min(value(Attribute::Dodge), 0.99), crit = value(Attribute::Crit);
    const double hits = value(Attribute::Speed) * value(Attribute::Attack) * (crit * 1.5 + 1 - crit) / 1000;
    return std::sqrt(std::max(value(Attribute::HP) / (1 - dodge) * hits, 0.0)) / 4;
}

} // namespace

double getPersonAddition(CharId card, int campLv, int cardLv, Attribute attribute) {
    const CardRow& row = getCardForID(card);
    const auto& c = growth[std::size_t(attribute)];
    const double step = row.Quality == EQuality::RedQuality ? getHongMapLevel(card, cardLv) : getMapLevel(cardLv);
    // At camp level 1 the growth term vanishes. With a base of 100, Acc 10 and AccCo 0.1, level 3
    // gives 100 + 10 * 1.1 * 2 = 122, before LvCo and the step scale it.
    return (plain(row, attribute) + row.*c.Acc * (1 + row.*c.AccCo * (campLv - 2)) * (campLv - 1)) * row.*c.LvCo *
           (1 + step * row.*c.StCo);
}

// The leader's camp gains from all beauties together. Another camp gains from the first one in the
// list who shares its hero's nation, so the order of m_kConcubines matters if several do.
double getHaremAddition(int camp, Attribute attribute, ECardNation nation) {
    double sum = 0;
    for (const Concubine& beauty : player().m_kConcubines) {
        const HaremRow* row = tb::Harem.find(beauty.uiBeautyId);
        if (!row) continue;
        if (camp == 1)
            sum += beautyAddition(*row, attribute);
        else if (row->CardNation != ECardNation::None && row->CardNation == nation)
            return beautyAddition(*row, attribute);
    }
    return sum;
}

double getEquipAddition(int camp, Attribute attribute) {
    double sum = 0;
    for (const CampEquip& worn : campAt(camp).m_akEquips)
        if (const EquipInfo* equip = getEquipInfo(worn.m_uiEquipIndex))
            sum += equipQHAdd(equip->m_uiEquipId, equip->m_uiEquipLv, attribute);
    return sum;
}

double equipQHAdd(CharId equip, int equipLv, Attribute attribute) {
    const EquipRow* row = tb::Equip.find(equip);
    // A base of 50 that strengthens by 5 a level gives 65 at level 3. An id without a row adds
    // nothing.
    return row ? plain(*row, attribute) + equipLv * row->*strengthened[std::size_t(attribute)] : 0;
}

double getLuckAddition(int camp, Attribute attribute) { return luckAddition(getLuckPro(), camp, attribute); }

double getXianLingAddition(int camp, Attribute attribute) {
    double sum = 0;
    for (const CampMeachine& place : campAt(camp).m_akMeachines) {
        if (place.m_uiMeachineIndex == emptySlot) continue;
        // Each level of a spirit has its own row, holding the full value for that level. Negative
        // entries count as nothing instead of lowering the sum.
        if (const xianlingRow* row = tb::xianlingAt.find(place.m_uiMeachineId, place.m_uiMeachineLv))
            sum += std::max(plain(*row, attribute), 0.0);
    }
    return sum;
}

double getBossSuiPianAddition(CharId card, Attribute attribute) {
    const CardRow& row = getCardForID(card);
    constexpr int everyNation = 8, everyOccupation = 4;
    double sum = 0;
    for (const CharId id : roleDate->uiBossId) {
        const BossComposeRow* boss = tb::BossCompose.find(id);
        if (!boss) continue;
        // A boss adds its values if both nation and occupation fit, where 8 and 4 stand for any.
        // One with Sex 0 gives nothing to cards whose CardSex is 0.
        const bool nation = boss->CardNation == everyNation || boss->CardNation == int(row.CardNation);
        const bool occupation = boss->Occupation == everyOccupation || boss->Occupation == int(row.Occupation);
        if (nation && occupation && !(boss->Sex == 0 && row.CardSex == 0)) sum += plain(*boss, attribute);
    }
    return sum;
}

double getAllAddition(const ShenBingParam& who, Attribute attribute) {
    return allAddition(who, bondsFor(who), attribute);
}

std::int64_t getShenBing(const ShenBingParam& who) {
    const Bonds bonds = bondsFor(who); // once for all attributes
    const double power = strength([&](Attribute attribute) { return allAddition(who, bonds, attribute); });
    // Continuing the example in strength, 25 becomes 25^1.2 * 3.5, cut to 166.
    return std::int64_t(std::pow(power, 1.2) * 3.5);
}

double getProWithIndex(int camp, Attribute attribute) {
    const auto who = fighterAt(camp);
    return who ? getAllAddition(*who, attribute) : 0;
}

std::int64_t getShenBingCamp(int camp) {
    const auto who = fighterAt(camp);
    return who ? getShenBing(*who) : 0;
}

CombatPower powerNow() {
    std::int64_t sum = 0;
    std::vector<std::int64_t> camps;
    std::vector<CampPro>& known = player().kCampPro;
    // This is the player's own list, so the resize and the raised level stay in the record. The
    // attributes go into the copy below.
    known.resize(campCount);
    known.front().uiLv = std::max(known.front().uiLv, getPlayerLv()); // the leader's camp rises by itself
    std::vector<CampPro> stats = known;
    for (int camp = 1; camp <= campCount; ++camp) {
        const auto now = [camp](Attribute attribute) { return std::int64_t(getProWithIndex(camp, attribute)); };
        CampPro& one = stats[std::size_t(camp - 1)];
        // The level is carried over, and attack comes before speed here, unlike in the
        // enumeration.
        one = {one.uiLv, now(Attribute::HP), now(Attribute::Attack), now(Attribute::Speed)};
        camps.push_back(getShenBingCamp(camp));
        // Each camp's power is cut to a whole number first, so the total matches the sum of the
        // camps as listed.
        sum += camps.back();
    }
    return {sum, camps, stats};
}

std::int64_t getCardShenBing(CharId card, int cardLv) {
    // Leaves out the final power curve of getShenBing, so compare these figures with one another,
    // not with a camp's power.
    return std::int64_t(strength([&](Attribute attribute) { return getPersonAddition(card, 0, cardLv, attribute); }));
}
