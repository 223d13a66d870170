/*
 * Prepares fights from an account and the stage tables, has fightWave play them and books what
 * comes out. For stages, StageBattle carries the state from wave to wave: fightStage starts or
 * continues it, fightAgain repeats its last wave after a defeat, and both end in fight. There the
 * troops and terms are put together, and remember stores stars, cards and the enemies' remaining
 * life. Fights with the world boss or between players leave StageBattle alone.
 */
#include "server/fight/battles.h"

#include "core/DF/levels.h"
#include "engine/base/random.h"
#include "model/levels.h"
#include "model/stages.h"
#include "server/answers/sideRoads.h"
#include "server/dealings.h"
#include "server/fight/Fate.h"
#include "server/spoils.h"
#include "tables/CardCut.h"
#include "tables/Group.h"

#include <algorithm>

namespace {

// Once boss fragments have opened, the first battle that is won ends with a stroke of luck: the guide finds one there.
struct FragmentLesson {
    // 0 until it has been taught, which no battle can have as its seed because newSeed starts at
    // 1.
    int battle{}; // its seed
    FIELDS(battle)
};
bool teachesFragments(LocalServer::Account& account, const StageRow& stage, const StageBattle& battle) {
    const int taught = account.of<FragmentLesson>().battle;
    // Once taught, only the battle with the same seed still qualifies, so its third wave ends the
    // same way when it is fought again.
    return getRoleLvByExp(player(account).m_uiEXP) == DF::LEVEL_LIMIT_BOSSSUIPIAN && stage.Group.size() == 3 &&
           stage.StageType <= EStageType::StageElite && (taught == 0 || taught == battle.seed);
}

// by may be negative, which takes a defeat back. countDefeat isn't told the account, so theirs has
// to live until it returns.
void countDefeats(LocalServer::Account& account, CharId stage, int by) {
    if (by == 0) return;
    const ActingFor theirs(account);
    countDefeat(stage, by);
}

// Who comes along.
BattleCard helperFor(const StageRow& stage, const OtherPlayer* chosen, const BlessRow* blessing) {
    if (blessing && blessing->BOSSID) return {blessing->BOSSID}; // a boss in place of the friend
    if (stage.StageType == EStageType::StageGuoJia) return {GuoJiaGuanQia::Difficulty{}.HelpID};
    if (!chosen) return {};
    const auto& cards = chosen->m_kOnBattleCard;
    return {chosen->m_uiLeaderID, cards.empty() ? 0 : cards.front().m_uiCardLv};
}

// He adds a tenth of his own strength, within limits.
void strengthen(Troop& friends, double helpersPower) {
    // With a power of 10000, a helper of 20000 would add 2000 but is held to 1500, and one of 1000
    // is raised from 100 to 500.
    friends.power += std::clamp(0.1 * helpersPower, 0.05 * friends.power, 0.15 * friends.power);
}

// The player's own, with all that makes them stronger in this stage.
Troop friendsFor(LocalServer::Account& account, const StageRow& stage, const BattleStart& wave,
                 const BlessRow* blessing) {
    Troop friends = troopOf(account.role.value(), troopFor(account, stage.StageType));
    // An order of another length can't fit this troop, which then keeps its own.
    if (wave.uiOrder.size() == friends.order.size()) friends.order = wave.uiOrder;
    if (blessing) bless(friends, *blessing);
    if (stage.StageType == EStageType::StageHundred) strengthenClimber(account, wave.uiGroup, friends);
    return friends;
}

// How many of its card each enemy leaves, by position: all that may do at the first win, some later on.
std::array<int, 5> cardsLeft(const GroupRow& group, bool isFirst, const BlessRow* blessing, Dice dice) {
    const bool dropsMore = blessing && blessing->BlessStyle == EBlessStyle::BLESSSTYLE_REWARD_DROP;
    // The whole part is certain and the rest is a chance: a Param of 50 gives 0.45, so one card or
    // none, while 300 gives 1.2, so one card and a second in a fifth of the cases.
    const double again = 0.3 * (dropsMore ? 1 + blessing->Param / 100.0 : 1);
    std::array<int, 5> cards{};
    for (int place = 1; place <= campCount; ++place)
        if (group.DropID[place])
            cards[std::size_t(place - 1)] = isFirst ? 1 : int(again) + dice.isBelow(again - int(again));
    return cards;
}

void remember(const Fought& fought, const std::array<int, 5>& cards, const GroupRow& group, StageBattle& battle) {
    // Has to be set first, since the loop below keeps the enemies' shares only after a defeat.
    battle.isLost = !fought.record.bWin;
    // The worst wave decides the stars, but none counts for less than one.
    battle.all.stars = std::min(battle.all.stars, std::max(fought.stars, 1));
    battle.all.damage += fought.damage;
    battle.all.helpersRage = fought.record.ActDefs.back().AssitCardAngry.value_or(0);
    battle.enemies.clear();
    for (std::size_t i = 0; i < std::size_t(campCount); ++i) {
        const std::int64_t whole = fought.record.ETotB[i], left = fought.record.ActDefs.back().EBld[i];
        // Empty places are stored as 0 too, so that the index stays the position when the shares
        // go into the next terms.
        if (battle.isLost) battle.enemies.push_back(whole > 0 ? double(left) / double(whole) : 0);
        if (whole > 0 && left == 0)
            battle.all.cards.insert(battle.all.cards.end(), std::size_t(cards[i]), group.DropID[int(i) + 1]);
    }
}

GroupRecord fight(LocalServer::Account& account, StageBattle& battle) {
    const StageRow& stage = tb::Stage[battle.lastWave.uiStageID];
    const int wave = battle.lastWave.uiGroup;
    // Waves count from 1 and the list from 0; at() throws if the stage has no such wave.
    const GroupRow& group = tb::Group[stage.Group.at(std::size_t(wave - 1))];
    const BlessRow* blessing = blessingFor(account, stage.StageType);
    const OtherPlayer* chosen = person(battle.lastWave.uiHelpCID);
    const StageInfo* progress = rowWith(player(account).m_kStageInfo, &StageInfo::uiStageID, stage.ID);
    const bool isFirst = !progress || progress->uiWinTotal == 0;

    const std::uint64_t seed = std::uint64_t(battle.seed);
    // Every defeat moves the seed on by one, so a repeated wave takes another course: 500 becomes
    // 501.
    Terms terms{.seed = seed + std::uint64_t(battle.defeats),
                .wave = wave,
                .waves = int(stage.Group.size()),
                .kind = stage.StageType,
                .isSure = isFirst && isLesson(stage.ID),
                .endsByLuck = wave == 3 && teachesFragments(account, stage, battle),
                .helper = helperFor(stage, chosen, blessing),
                .helpersRage = battle.all.helpersRage};
    // Drawn without the defeats, so a repeated wave offers the same cards. The wave is mixed in so
    // that each has a draw of its own. The simulator learns only whether something drops, and
    // remember uses the counts.
    const auto cards = cardsLeft(group, isFirst, blessing, Dice(seed + std::uint64_t(wave) * 7919));
    std::ranges::transform(cards, terms.drops.begin(), [](int count) { return count > 0; });
    // Empty for a wave that begins afresh, which leaves the terms as they were; after a defeat it
    // holds what each enemy kept.
    std::ranges::copy(battle.enemies, terms.enemiesLeft.begin());

    const Troop enemies = enemiesOf(stage, wave);
    Troop friends = friendsFor(account, stage, battle.lastWave, blessing);
    heedBonds(friends, enemies);
    if (terms.helper.cardID) strengthen(friends, chosen ? double(chosen->m_uiShenbing) : friends.power);
    Fought fought = fightWave(friends, enemies, terms);

    // Has to come before remember overwrites isLost. A first defeat counts 1, another in a row 0,
    // and a win after a defeat -1, which takes it back.
    countDefeats(account, stage.ID, int(!fought.record.bWin) - int(battle.isLost));
    remember(fought, cards, group, battle);
    if (terms.endsByLuck && fought.record.bWin) account.of<FragmentLesson>().battle = battle.seed;
    if (battle.isLost && stage.StageType <= EStageType::StageElite) player(account).m_uiBlessID = {}; // has served
    fought.record.stageID = stage.ID;
    fought.record.groupNum = wave;
    // A member of a local isn't moved by itself on return, so without this the whole record would
    // be copied.
    return std::move(fought.record);
}

} // namespace

std::vector<CharId> cardsLeftIn(const StageRow& stage) {
    std::vector<CharId> cards;
    for (const CharId wave : stage.Group) {
        const GroupRow& group = tb::Group[wave];
        // Nothing is fought here: each wave gets a fresh draw at the rate of later wins, without a
        // blessing.
        const std::array<int, 5> left = cardsLeft(group, false, nullptr, Dice(newSeed()));
        for (std::size_t i = 0; i < left.size(); ++i)
            cards.insert(cards.end(), std::size_t(left[i]), group.DropID[int(i) + 1]);
    }
    return cards;
}

CharId drawBlessing(BlessedRoad road) {
    std::vector<CharId> blessings;
    std::vector<int> weights;
    for (const BlessRow& row : tb::Bless) {
        if (!(row.MapTypeBit & int(road))) continue;
        blessings.push_back(row.ID);
        // The weights stay parallel to the blessings, as the drawn index is used on them.
        // Hundredths are kept, so 0.25 weighs 25, and less than 0.01 weighs nothing.
        weights.push_back(int(row.GaiLV * 100));
    }
    return blessings.at(drawnByWeight(weights));
}

const BlessRow* blessingFor(LocalServer::Account& account, EStageType stage) {
    if (stage == EStageType::StageGuoJia) return tb::Bless.find(nationBlessing(account));
    return stage <= EStageType::StageElite ? tb::Bless.find(player(account).m_uiBlessID) : nullptr;
}

GroupRecord fightStage(LocalServer::Account& account, const BattleStart& wave, bool isFirst) {
    StageBattle& battle = account.of<StageBattle>();
    // A battle that has been settled, or was left for another stage, isn't continued, and
    // everything in StageBattle starts anew with a new seed.
    const bool goesOn = !isFirst && battle.lastWave.uiStageID == wave.uiStageID && battle.settlement.empty();
    const bool isAskedAgain = goesOn && battle.lastWave.uiGroup == wave.uiGroup; // the answer was lost on its way
    if (!goesOn) battle = {.seed = int(newSeed())};
    // before is the state at the start of this wave. Going back to it keeps damage and cards from
    // being added twice when the same wave is asked for again.
    isAskedAgain ? battle.all = battle.before : battle.before = battle.all;
    battle.lastWave = wave;
    battle.lastWave.uiGroup = std::max(wave.uiGroup, 1);
    battle.enemies.clear();
    return fight(account, battle);
}

// Needs a wave from fightStage, whose lastWave it repeats. The enemies aren't cleared, so they go
// on with the life they had left, and the damage of both attempts adds up.
GroupRecord fightAgain(LocalServer::Account& account, bool isPaid) {
    StageBattle& battle = account.of<StageBattle>();
    battle.revivals += isPaid;
    ++battle.defeats;
    battle.all.cards = battle.before.cards; // the fallen leave theirs once
    return fight(account, battle);
}

Fought fightWorldBoss(const Troop& friends, CharId card, std::int64_t whole, std::int64_t left) {
    const StageRow& stage = tb::Stage["N702"_id];
    Troop boss = enemiesOf(stage, 1);
    // Only the last place is filled again, with the card's own skills. Its whole life and what is
    // left of it go separately, as the boss may come in already hurt.
    for (Fighter& fighter : boss.fighters) fighter.life = 0; // it comes alone
    boss.fighters.back().card = {card};
    boss.fighters.back().life = double(whole);
    boss.fighters.back().skills = tb::CardCut[card].Skills;
    Fought fought = fightWave(friends, boss, {.seed = newSeed(), .kind = stage.StageType, .bossLife = left});
    fought.record.stageID = stage.ID;
    return fought;
}

Troop lineUpOf(LocalServer::Account& account) {
    return troopOf(account.role.value(), troopFor(account, EStageType::StageCommon));
}

// The upper limit fits an int, which is how StageBattle keeps its seed.
std::uint64_t newSeed() { return std::uint64_t(chance::between(1, 1'000'000'000)); }

GroupRecord fightPlayers(const Troop& friends, const Troop& enemies, std::uint64_t seed) {
    return fightWave(friends, enemies, {.seed = seed, .isPvp = true}).record;
}
