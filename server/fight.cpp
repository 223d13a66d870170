#include "server/fight.h"

#include "engine/base/random.h"
#include "tables/CardCut.h"
#include "tables/Group.h"

#include <algorithm>
#include <array>

namespace {

constexpr std::size_t positions = 5;
constexpr std::int64_t friendsLife = 10'000, enemysLife = 2'000;

// One side on the battlefield, by position.
struct Side {
    std::array<const CardCutRow*, positions> cards{};
    std::vector<std::int64_t> life = std::vector<std::int64_t>(positions);
    bool stands() const {
        return std::ranges::any_of(life, [](std::int64_t one) { return one > 0; });
    }
    std::size_t first() const {
        return std::size_t(std::ranges::find_if(life, [](std::int64_t one) { return one > 0; }) - life.begin());
    }
};

Side sideOf(const Troop& troop, std::int64_t life) {
    Side side;
    for (std::size_t position = 0; position < positions; ++position) {
        side.cards[position] = tb::CardCut.find(troop.cards.at(std::size_t(troop.order.at(position) - 1)).cardID);
        if (side.cards[position]) side.life[position] = life;
    }
    return side;
}

BattleAction strike(const Side& attackers, std::size_t who, Side& victims, int round) {
    const CardCutRow& card = *attackers.cards[who];
    const bool isSkill = round % 3 == 2 && !card.Skills.empty();
    const std::size_t target = victims.first();
    const std::int64_t damage = (isSkill ? 900 : 600) + chance::between(0, 200);
    victims.life[target] = std::max<std::int64_t>(victims.life[target] - damage, 0);
    return {.ActID = isSkill ? card.Skills.front() : card.AttackAction,
            .ActCardIdx = int(who) + 1,
            .kSDamage = {.TGs = {int(target) + 1},
                         .DBs = {{.Da = double(damage), .Ti = 1, .De = victims.life[target] == 0}}}};
}

} // namespace

Troop troopOf(const PlayerRecord& role, const std::vector<int>& cardSlots) {
    Troop troop{.order = role.m_uiBattleForm};
    for (const int slot : cardSlots) {
        const auto card = std::ranges::find(role.m_kCards, slot, &CardInfo::m_iSlotId);
        troop.cards.push_back(card == role.m_kCards.end() ? BattleCard{}
                                                          : BattleCard{card->m_uiCardId, card->m_uiCardLv});
    }
    troop.cards.resize(positions);
    return troop;
}

Troop troopOf(const OtherPlayer& player) {
    Troop troop{.order = player.m_uiBattleForm};
    for (const CardInfo& card : player.m_kOnBattleCard) troop.cards.push_back({card.m_uiCardId, card.m_uiCardLv});
    troop.cards.resize(positions);
    return troop;
}

Troop enemiesOf(const StageRow& stage, int wave) {
    const GroupRow& group = tb::Group[stage.Group.at(std::size_t(wave - 1))];
    Troop enemies;
    for (int place = 1; place <= campCount; ++place) enemies.cards.push_back({group.EnemyID[place]});
    return enemies;
}

GroupRecord fightWave(const Troop& friends, const Troop& enemies) {
    GroupRecord wave{
        .bWin = true, .FCamps = friends.cards, .ECamps = enemies.cards, .FOrds = friends.order, .EOrds = enemies.order};
    Side ours = sideOf(friends, friendsLife), theirs = sideOf(enemies, enemysLife);
    wave.FTotB = ours.life;
    wave.ETotB = theirs.life;

    const auto record = [&](BattleAction action, bool isFriend) {
        action.bActCardF = isFriend;
        action.bTarCardF = !isFriend;
        action.FBld = ours.life;
        action.EBld = theirs.life;
        action.FBufBits.resize(positions);
        action.EBufBits.resize(positions);
        action.ExcTime = 5.0 * double(wave.ActDefs.size());
        wave.ActDefs.push_back(action);
    };
    for (int round = 0; ours.stands() && theirs.stands(); ++round)
        for (std::size_t who = 0; who < positions; ++who) {
            if (ours.life[who] > 0 && theirs.stands()) record(strike(ours, who, theirs, round), true);
            if (theirs.life[who] > 0 && theirs.first() == who) record(strike(theirs, who, ours, round), false);
        }
    return wave;
}
