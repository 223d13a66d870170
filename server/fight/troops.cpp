#include "server/fight/troops.h"

#include "model/bonds.h"
#include "model/formations.h"
#include "model/harem.h"
#include "model/levels.h"
#include "model/power.h"
#include "tables/Card.h"
#include "tables/CardCut.h"
#include "tables/Equip.h"
#include "tables/Group.h"
#include "tables/LuckySkill.h"

#include <algorithm>
#include <cmath>

namespace {

// The first skill is there from the beginning, the others open with the card's evolution. Red ones have them all.
std::vector<CharId> skillsOf(CharId card, int cardLv) {
    const CardCutRow* row = tb::CardCut.find(card);
    std::vector<CharId> skills = row ? row->Skills : std::vector<CharId>{};
    if (row && row->Quality == EQuality::RedQuality) return skills;
    constexpr int opensAt[]{0, 1, 3, 5};
    const auto open = std::ranges::count_if(opensAt, [&](int level) { return cardLv >= level; });
    skills.resize(std::min(skills.size(), std::size_t(open)));
    return skills;
}

Fighter fighterOf(CharId card, int cardLv, int campLv) {
    Fighter fighter{.card = {card, cardLv}, .skills = skillsOf(card, cardLv)};
    if (!tb::Card.find(card)) return fighter;
    const auto figure = [&](Attribute attribute) {
        return getPersonAddition(card, std::max(campLv, 1), cardLv, attribute);
    };
    fighter.life = figure(Attribute::HP);
    fighter.attack = figure(Attribute::Attack);
    fighter.speed = figure(Attribute::Speed);
    fighter.crit = std::clamp(figure(Attribute::Crit), 0.03, 0.4);
    fighter.dodge = std::clamp(figure(Attribute::Dodge), 0.02, 0.3);
    return fighter;
}

// With each grade the leader uses one skill more. Among those of the harem's levels 4 to 9 he would have them all, and
// lose two with the next: there he has one.
std::vector<CharId> skillsOfLeader() {
    std::vector<CharId> skills = getLeaderSkills();
    const HaremLevelRow grade = getLeaderLvWithHaremLv(player().m_uiHaremLv);
    if (grade.Quality == EQuality::BlueQuality && grade.RoleLv == 0)
        skills.resize(std::min<std::size_t>(skills.size(), 1));
    return skills;
}

int weaponOf(const PlayerRecord& role, const CampInfo& camp) {
    for (const CampEquip& worn : camp.m_akEquips) {
        const EquipInfo* equip = rowWith(role.m_kEquips, &EquipInfo::m_iSlotId, worn.m_uiEquipIndex);
        const EquipRow* row = equip ? tb::Equip.find(equip->m_uiEquipId) : nullptr;
        if (row && row->EquipType == EEquipType::ET_ShenQi) return std::atoi(row->ID.text().c_str() + 1);
    }
    return 0;
}

// Speeds are compared within a battle only.
void evenSpeeds(Troop& troop) {
    double sum = 0, count = 0;
    for (const Fighter& fighter : troop.fighters)
        if (fighter.life > 0) sum += fighter.speed, ++count;
    for (Fighter& fighter : troop.fighters)
        if (sum > 0) fighter.speed *= 100 * count / sum;
}

// How much the power grows with a figure that counts in full in it.
double powerBy(double factor) { return std::pow(factor, 0.6); }

double powerOfCamps() {
    double sum = 0;
    for (int camp = 1; camp <= campCount; ++camp) sum += double(getShenBingCamp(camp));
    return sum;
}

// Whoever stands in a camp. Armour and magic resistance each hold off one of the two kinds of blows: what is added to
// one of them counts half as much as the same share of life. Equipment brings both together with life, which stands for
// them.
Fighter fighterAt(int camp) {
    const CampInfo& place = getCamp(camp);
    const CardInfo* card = rowWith(player().m_kCards, &CardInfo::m_iSlotId, place.m_uiCardIndex);
    if (!card) return {};
    const int campLv = std::max(getCampLv(camp - 1), 1);
    const int cardLv = camp == 1 ? getLeaderLvWithHaremLv(player().m_uiHaremLv).RoleLv : card->m_uiCardLv;
    Fighter fighter = fighterOf(card->m_uiCardId, card->m_uiCardLv, campLv);
    const auto addedTo = [&](Attribute armour) {
        const double own = getPersonAddition(card->m_uiCardId, campLv, cardLv, armour);
        return own > 0 ? (getProWithIndex(camp, armour) - getEquipAddition(camp, armour)) / own - 1 : 0;
    };
    fighter.life *= (addedTo(Attribute::WuFang) + addedTo(Attribute::MoFang)) / 2;
    fighter.life += getProWithIndex(camp, Attribute::HP);
    fighter.attack = getProWithIndex(camp, Attribute::Attack);
    fighter.speed = getProWithIndex(camp, Attribute::Speed);
    fighter.weapon = weaponOf(player(), place);
    if (camp == 1) fighter.skills = skillsOfLeader();
    return fighter;
}

} // namespace

std::vector<CharId> completeBonds() {
    std::vector<CharId> complete;
    for (const auto& [id, members] : getLuckPro())
        if (int(members.size()) >= tb::LuckySkill[id].HeroCount) complete.push_back(id);
    return complete;
}

Troop troopOf(const RoleRecord& of, const TroopFormation& formation) {
    LocalServer::Account copy{.role = of};
    const ActingFor theirs(copy);
    PlayerRecord& role = player();
    const double lineUp = powerOfCamps();
    for (std::size_t i = 0; i < role.m_kCamp.size(); ++i)
        role.m_kCamp[i].m_uiCardIndex = i < formation.kCamp.size() ? formation.kCamp[i].uiCardSlot : emptySlot;
    role.m_kBackupCamp.clear();
    for (const CardSlot& place : formation.kBackup) role.m_kBackupCamp.push_back({.cardSlot = place.uiCardSlot});

    Troop troop{.order = role.m_uiBattleForm, .bonds = completeBonds()};
    for (int camp = 1; camp <= campCount; ++camp) {
        troop.fighters.push_back(fighterAt(camp));
        const double shelter = troop.fighters.back().life / std::max(getProWithIndex(camp, Attribute::HP), 1.0);
        troop.power += double(getShenBingCamp(camp)) * powerBy(shelter);
    }
    if (lineUp > 0) troop.power *= double(role.m_uiShenbing) / lineUp;
    evenSpeeds(troop);
    return troop;
}

Troop troopOf(const PlayerRecord& role, const std::vector<int>& cardSlots) {
    TroopFormation formation;
    for (const int slot : cardSlots) formation.kCamp.push_back({slot});
    for (const BackupCamp& place : role.m_kBackupCamp) formation.kBackup.push_back({place.cardSlot});
    return troopOf(RoleRecord{.player = role}, formation);
}

Troop troopOf(const PlayerRecord& role) {
    std::vector<int> slots;
    for (const CampInfo& camp : role.m_kCamp) slots.push_back(camp.m_uiCardIndex);
    return troopOf(role, slots);
}

Troop troopOf(const OtherPlayer& player) {
    Troop troop{.order = player.m_uiBattleForm, .power = double(player.m_uiShenbing)};
    for (std::size_t i = 0; i < player.m_kOnBattleCard.size() && i < std::size_t(campCount); ++i) {
        const CardInfo& card = player.m_kOnBattleCard[i];
        const int campLv = i < player.m_uiCampLv.size() ? player.m_uiCampLv[i] : 1;
        troop.fighters.push_back(fighterOf(card.m_uiCardId, card.m_uiCardLv, campLv));
    }
    troop.fighters.resize(std::size_t(campCount));
    evenSpeeds(troop);
    return troop;
}

// Raises one figure of everybody, and the power by as much as that figure counts in it.
void bless(Troop& troop, const BlessRow& blessing) {
    const double factor = 1 + blessing.Param / 100.0;
    for (Fighter& fighter : troop.fighters) {
        if (blessing.BlessStyle == EBlessStyle::BLESSSTYLE_ATTACK) fighter.attack *= factor;
        if (blessing.BlessStyle == EBlessStyle::BLESSSTYLE_HP) fighter.life *= factor;
        if (blessing.BlessStyle == EBlessStyle::BLESSSTYLE_SPEED) fighter.speed *= factor;
    }
    if (blessing.BlessStyle >= EBlessStyle::BLESSSTYLE_ATTACK) troop.power *= powerBy(factor);
}

// Armour holds off one of the two kinds of blows, and a critical blow adds half: both count as half a figure.
void boost(Troop& troop, const fanPaiRow& card) {
    using enum EDrawType;
    const EDrawType kind = card.DrawType;
    if (kind > DT_SHANBI) return; // a thing, which is paid
    const double gain = kind == DT_WUFANG || kind == DT_MOFANG || kind == DT_BAOJI ? card.Value / 2 : card.Value;
    for (Fighter& fighter : troop.fighters) {
        if (kind == DT_GONGJI) fighter.attack *= 1 + gain;
        if (kind == DT_XUELIANG || kind == DT_WUFANG || kind == DT_MOFANG) fighter.life *= 1 + gain;
        if (kind == DT_BAOJI) fighter.crit += card.Value;
        if (kind == DT_SHANBI) fighter.dodge += card.Value;
    }
    troop.power *= powerBy(1 + gain);
}

void heedBonds(Troop& friends, const Troop& enemies) {
    for (const CharId id : friends.bonds) {
        const LuckySkillRow& bond = tb::LuckySkill[id];
        const auto concerns = [&](const Fighter& enemy) {
            const CardRow* card = tb::Card.find(enemy.card.cardID);
            const CardCutRow* row = tb::CardCut.find(enemy.card.cardID);
            return row && (bond.CardNation == ECardNation::None || (card && card->CardNation == bond.CardNation)) &&
                   (int(bond.Occupation) == 0 || row->Occupation == bond.Occupation);
        };
        const double rate = (std::abs(bond.DamageRateW) + std::abs(bond.DamageRateM)) / 2;
        if (rate > 0 && std::ranges::any_of(enemies.fighters, concerns)) friends.power *= powerBy(1 + rate);
    }
}

// Their figures only say who among them is stronger; how strong they are together is the stage's.
Troop enemiesOf(const StageRow& stage, int wave) {
    const GroupRow& group = tb::Group[stage.Group.at(std::size_t(wave - 1))];
    const int waves = int(stage.Group.size());
    const double floor = 30 + 0.75 * wave;
    constexpr double recommended = 0.936; // by the luck of a battle nine of ten are won with that power
    Troop enemies{.power = stage.StageType == EStageType::StageHundred
                               ? 30 * floor * floor
                               : recommended * stage.Recommend * std::max(1 - 0.2 * (waves - wave), 0.2)};
    for (int place = 1; place <= campCount; ++place) {
        const CardCutRow* row = tb::CardCut.find(group.EnemyID[place]);
        if (!row) {
            enemies.fighters.push_back({});
            continue;
        }
        const double rank = 1 + 0.15 * double(row->Quality);
        const bool isBoss = row->ActorType == EActorType::Boss; // has one portrait alone
        const double leads = isBoss ? 4 : place == campCount ? 1.4 : 1;
        enemies.fighters.push_back({.card = {row->ID, isBoss ? 1 : group.EnemyLevel[place]},
                                    .life = 1000 * rank * leads,
                                    .attack = 100 * rank * leads,
                                    .skills = row->Skills});
    }
    return enemies;
}
