/*
 * Plays out a wave blow by blow and records it for the client. Fight turns two troops into sides
 * of five places, then runs rounds: poison and fire bite first, then the places act in order, the
 * friend before the enemy. Each action picks its targets, changes their life and buffs and goes
 * through write(), which moves the clock and notes how both sides stand. The troops come from a
 * player's record, from another player or from a stage's group.
 */
#include "server/fight.h"

#include "engine/base/random.h"
#include "server/deeds.h"
#include "tables/Buffer.h"
#include "tables/CardCut.h"
#include "tables/Group.h"
#include "tables/Skill.h"

#include <algorithm>
#include <array>

// The battle that the client replays: everybody strikes in turn, plainly or with the next of its skills; rage ends in
// the ultimate; buffs last for steps; poison bites each round; who falls may rise again.

namespace {

constexpr std::size_t places = 5, mostRecords = 220;
constexpr double stepsBetweenActions = 5;
enum Bit : std::uint64_t {
    dizzy = std::uint64_t(1) << 3,
    poisoned = std::uint64_t(1) << 4,
    burning = std::uint64_t(1) << 5,
    bound = std::uint64_t(1) << 15,
    sheep = std::uint64_t(1) << 17,
    asleep = std::uint64_t(1) << 21
};
// Whoever has one of these loses its turn, and gains no rage by it.
constexpr std::uint64_t helpless = dizzy | bound | sheep | asleep;

// An empty place has no card and no life, so it is skipped before its card is looked at.
struct Fighter {
    const CardCutRow* card = nullptr;
    std::int64_t life = 0, total = 0;
    int rage = 0, turns = 0;
    bool hasRisen = false;
    struct Buff {
        std::uint64_t bit;
        // On the same clock as now_.
        double until;
    };
    std::vector<Buff> buffs{};
    std::uint64_t mask() const {
        std::uint64_t all = 0;
        for (const Buff& buff : buffs) all |= buff.bit;
        return all;
    }
    bool lives() const { return life > 0; }
};
using Side = std::array<Fighter, places>;

class Fight {
public:
    // The sides must be filled before lifeOf() reads them for the wave's starting totals.
    Fight(const Troop& friends, const Troop& enemies) : sides_{sideOf(enemies, 2'400), sideOf(friends, 10'000)} {
        wave_ = {.bWin = true,
                 .FCamps = friends.cards,
                 .ECamps = enemies.cards,
                 .FOrds = friends.order,
                 .EOrds = enemies.order,
                 .FTotB = lifeOf(true),
                 .ETotB = lifeOf(false)};
    }

    GroupRecord run() {
        while (stands(true) && stands(false) && wave_.ActDefs.size() < mostRecords - 10) round();
        // If the limit ends the fight while enemies still stand, the friends have lost.
        wave_.bWin = !stands(false);
        return wave_;
    }

private:
    // The order names cards from 1: with 3 in front, the first place gets cards[2]. A card that
    // the table doesn't know leaves its place empty.
    static Side sideOf(const Troop& troop, std::int64_t life) {
        Side side;
        for (std::size_t place = 0; place < places; ++place)
            if (const CardCutRow* card =
                    tb::CardCut.find(troop.cards.at(std::size_t(troop.order.at(place) - 1)).cardID))
                side[place] = {card, life, life};
        return side;
    }
    std::vector<std::int64_t> lifeOf(bool isFriend) const {
        std::vector<std::int64_t> all;
        for (const Fighter& fighter : sides_[isFriend]) all.push_back(fighter.life);
        return all;
    }
    bool stands(bool isFriend) const { return std::ranges::any_of(sides_[isFriend], &Fighter::lives); }

    void round() {
        bite();
        for (std::size_t place = 0; place < places; ++place)
            for (const bool isFriend : {true, false}) {
                Fighter& fighter = sides_[isFriend][place];
                // Checked at each turn, since earlier blows of the same round may have felled the
                // fighter or the whole other side.
                if (!fighter.lives() || !stands(!isFriend) || fighter.mask() & helpless) continue;
                act(fighter, int(place) + 1, isFriend);
            }
    }

    void bite() { // what poison and fire have done since the last round: hits without a show
        for (const bool isFriend : {true, false}) {
            BattleAction record{.ActID = "ABUF"_id, .bActCardF = !isFriend, .bTarCardF = isFriend};
            // Poison and fire together still bite once. Who falls here doesn't rise, as only act()
            // gives that chance.
            for (std::size_t i = 0; i < places; ++i)
                if (Fighter& victim = sides_[isFriend][i]; victim.lives() && victim.mask() & (poisoned | burning))
                    hit(record, victim, int(i) + 1, 120, 1);
            // An empty record would move the clock and wear buffs down for nothing.
            if (!record.kSDamage.TGs.empty()) write(record);
        }
    }

    // Plain attacks and skills alternate until rage is full. With three skills the actions are
    // plain, first, plain, second, and then, at 4 * 25 = 100 rage, the first as the ultimate. The
    // count of turns runs on through it, so the third skill follows.
    void act(Fighter& fighter, int place, bool isFriend) {
        const auto& skills = fighter.card->Skills;
        const bool isUltimate = fighter.rage >= 100 && !skills.empty();
        const int turn = fighter.turns++;
        const bool isPlain = !isUltimate && (turn % 2 == 0 || skills.empty());
        const CharId code = isPlain      ? fighter.card->AttackAction
                            : isUltimate ? skills.front()
                                         : skills[std::size_t(turn / 2) % skills.size()];
        fighter.rage = isUltimate ? 0 : fighter.rage + 25;

        const Deed deed = deedOf(code);
        // This relies on the order in Whom: own and whatever comes after it are meant for the
        // actor's own side.
        const bool isForOwn = deed.whom >= Whom::own;
        BattleAction record{.ActID = code,
                            .ActCardIdx = place,
                            .bActCardF = isFriend,
                            .bTarCardF = isFriend == isForOwn,
                            .bIsStroke = isUltimate};
        const std::vector<std::size_t> struck = choose(deed.whom, sides_[isFriend == isForOwn], std::size_t(place - 1));
        for (const std::size_t i : struck) {
            Fighter& target = sides_[isFriend == isForOwn][i];
            // The power is split among the hits, and halved when it goes to all. A deed of power
            // 1.5 with two hits and a roll of 100 does 1.5 * 700 / 2 = 525 a hit, and 1050 as an
            // ultimate.
            const double power = deed.power * (isUltimate ? 2 : 1) * (600 + chance::between(0, 200)) / deed.hits /
                                 (deed.whom == Whom::all ? 2 : 1);
            hit(record, target, int(i) + 1, power, deed.hits);
            addBuff(target, code);
        }
        // Written before anybody rises, so that this record shows the fall; it also clears the
        // buffs of the fallen.
        write(record);
        for (const std::size_t i : struck)
            if (!isForOwn) rise(sides_[!isFriend][i], int(i) + 1, !isFriend);
    }

    // Gives indices from 0. One means the foremost who lives; self needs no check, because only
    // the living act; the others get everyone alive.
    static std::vector<std::size_t> choose(Whom whom, const Side& side, std::size_t self) {
        std::vector<std::size_t> alive;
        for (std::size_t i = 0; i < places; ++i)
            if (side[i].lives()) alive.push_back(i);
        if (whom == Whom::self) return {self};
        if (whom == Whom::one && !alive.empty()) return {alive.front()};
        return alive;
    }

    void hit(BattleAction& record, Fighter& target, int place, double damage, int times) {
        // Cut to a whole number before it is multiplied, so that the hits shown add up to the life
        // lost.
        damage = double(std::int64_t(damage));
        // Negative damage would heal, but never beyond the total.
        target.life = std::clamp<std::int64_t>(target.life - std::int64_t(damage) * times, 0, target.total);
        record.kSDamage.TGs.push_back(place);
        // Built after the life has changed, since De tells whether this blow was the last.
        record.kSDamage.DBs.push_back(
            {.Da = damage, .Ti = damage == 0 ? 0 : times, .Mt = chance::between(1, 12) == 1, .De = !target.lives()});
    }

    // Many codes may bring no buff: a missing skill or buffer row adds nothing, and neither does a
    // target that has just fallen.
    void addBuff(Fighter& target, CharId code) {
        const SkillRow* skill = tb::Skill.find(code);
        const BufferRow* buffer = skill ? tb::Buffer.find(skill->Buff) : nullptr;
        // A BufferTime of 2000 lasts 10 steps. It shows in this action's record, 5 steps on, and
        // is gone in the next.
        if (buffer && target.lives())
            target.buffs.push_back({std::uint64_t(buffer->BufBit), now_ + skill->BufferTime / 200.0});
    }

    // One chance in eight, once in a fight, to come back with half the life. The roll comes last,
    // so it is made only for those who may rise.
    void rise(Fighter& fallen, int place, bool isFriend) {
        if (!fallen.card || fallen.lives() || fallen.hasRisen || chance::between(1, 8) > 1) return;
        fallen.hasRisen = true;
        fallen.life = fallen.total / 2;
        write({.ActID = "RRRR"_id, .ActCardIdx = place, .bActCardF = isFriend, .bTarCardF = isFriend});
    }

    // Takes a copy, to which it adds the time and the state after the action. Buffs that have run
    // out go before the masks are taken, so mask() is right until the next record.
    void write(BattleAction record) {
        now_ += stepsBetweenActions;
        record.ExcTime = now_;
        for (const bool isFriend : {true, false}) {
            std::vector<std::uint64_t> masks;
            for (Fighter& fighter : sides_[isFriend]) {
                std::erase_if(fighter.buffs,
                              [&](const Fighter::Buff& buff) { return buff.until <= now_ || !fighter.lives(); });
                masks.push_back(fighter.mask());
            }
            (isFriend ? record.FBufBits : record.EBufBits) = masks;
            (isFriend ? record.FBld : record.EBld) = lifeOf(isFriend);
        }
        wave_.ActDefs.push_back(record);
    }

    // Indexed by isFriend, so false gives the enemies.
    std::array<Side, 2> sides_; // the enemies first
    GroupRecord wave_;
    double now_ = 0;
};

} // namespace

Troop troopOf(const PlayerRecord& role, const std::vector<int>& cardSlots) {
    Troop troop{.order = role.m_uiBattleForm};
    for (const int slot : cardSlots) {
        const auto card = std::ranges::find(role.m_kCards, slot, &CardInfo::m_iSlotId);
        // An unknown slot still adds an empty card, or the later cards would slip into the wrong
        // camps.
        troop.cards.push_back(card == role.m_kCards.end() ? BattleCard{}
                                                          : BattleCard{card->m_uiCardId, card->m_uiCardLv});
    }
    // sideOf() looks up all five numbers of the order, so there must be a card for each.
    troop.cards.resize(places);
    return troop;
}

Troop troopOf(const OtherPlayer& player) {
    Troop troop{.order = player.m_uiBattleForm};
    for (const CardInfo& card : player.m_kOnBattleCard) troop.cards.push_back({card.m_uiCardId, card.m_uiCardLv});
    troop.cards.resize(places);
    return troop;
}

Troop enemiesOf(const StageRow& stage, int wave) {
    const GroupRow& group = tb::Group[stage.Group.at(std::size_t(wave - 1))];
    Troop enemies;
    // EnemyID is read from 1 on, as the places are.
    for (int place = 1; place <= campCount; ++place) enemies.cards.push_back({group.EnemyID[place]});
    return enemies;
}

GroupRecord fightWave(const Troop& friends, const Troop& enemies) { return Fight(friends, enemies).run(); }
