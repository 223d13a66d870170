/*
 * Fills player records from the game's tables, for somebody new or somebody who has come a given
 * way. newRole sets up a single leader in slot 0; playedRole starts from that, overwrites purse
 * and progress, and lets the add functions append cards, things and won stages before dress refers
 * to them by slot. Both finish in withPower, since power follows from what the record holds;
 * whoever alters a finished record has to go through it again, as regularRole does.
 */
#include "server/roles.h"

#include "core/DF/limits.h"
#include "server/dealings.h"
#include "tables/Account.h"
#include "tables/Card.h"
#include "tables/Equip.h"
#include "tables/Harem.h"
#include "tables/Item.h"
#include "tables/Stage.h"
#include "tables/VipExp.h"
#include "tables/xianling.h"

#include <algorithm>
#include <set>

namespace {

constexpr int equipPlaces = 5, spiritPlaces = 8;

// The first so many rows that are wanted, spread over the whole table.
template <class Row, class Wanted>
std::vector<const Row*> choose(const Table<Row>& table, std::size_t count, Wanted wanted) {
    std::vector<const Row*> all, chosen;
    for (const Row& row : table)
        if (wanted(row)) all.push_back(&row);
    // Steps through the matches evenly: 3 of 10 gives the indices 0, 3 and 6. With fewer matches
    // than asked for, each is taken once, in table order; with none the loop doesn't run, so
    // nothing is divided by zero.
    for (std::size_t i = 0; i < std::min(count, all.size()); ++i)
        chosen.push_back(all[i * all.size() / std::min(count, all.size())]);
    return chosen;
}

template <class Row> std::vector<const Row*> choose(const Table<Row>& table, std::size_t count) {
    return choose(table, count, [](const Row&) { return true; });
}

// How far somebody has come, and how much of each kind they own at most.
struct Wealth {
    int level, gold, ingots;
    std::size_t heroes, items, equips, spirits;
    int chapters;
    int favour; // the level of each beauty
};

void addCamps(PlayerRecord& role, int campLv) {
    for (int camp = 0; camp < campCount; ++camp) {
        role.m_kCamp.push_back({.m_akEquips = std::vector<CampEquip>(equipPlaces),
                                .m_akMeachines = std::vector<CampMeachine>(spiritPlaces)});
        role.kCampPro.push_back({.uiLv = campLv});
    }
    for (int place = 0; place < DF::CAMP_TIBU_NUM; ++place)
        role.m_kBackupCamp.push_back({.index = place, .unlocked = campLv >= 30});
    role.m_uiBattleForm = {4, 3, 5, 2, 1};
}

void addCards(PlayerRecord& role, std::size_t count) {
    const auto heroes = choose(tb::Card, count, [](const CardRow& card) { return card.Visible == 1; });
    for (const CardRow* card : heroes) {
        // Slot numbers are positions in the list. The leader has slot 0 already, so the chosen
        // heroes go on from 1; the remainders below vary their state from slot to slot.
        const int slot = int(role.m_kCards.size());
        role.m_kCards.push_back({slot, card->ID, slot % 12, slot % 7 == 0, int(card->Quality)});
        // The album gets the same slot % 12 as the card, because contradictions in samePlayer.cpp
        // reports an album that knows less than the card.
        role.m_kVolume.push_back({card->ID, slot % 5 != 0, slot % 12});
    }
    // Spreads the camps over the cards: with 13 cards and, say, 5 camps the step is 2 and the
    // later camps get slots 2, 4, 6 and 8. Fewer cards than camps make the step 0, and then the
    // later camps stay without a card.
    const std::size_t step = role.m_kCards.size() / campCount;
    for (std::size_t camp = 1; camp < campCount && step > 0; ++camp) {
        role.m_kCamp[camp].m_uiCardIndex = int(camp * step);
        role.m_kCamp[camp].m_uiCardId = role.m_kCards[camp * step].m_uiCardId;
    }
}

void addThings(PlayerRecord& role, const Wealth& wealth) {
    for (const ItemRow* item : choose(tb::Item, wealth.items)) role.m_kItems.push_back({item->ID, 5});
    for (const EquipRow* equip : choose(tb::Equip, wealth.equips))
        role.m_kEquips.push_back(
            {int(role.m_kEquips.size()), equip->ID, equip->Activated ? int(role.m_kEquips.size()) % 20 : 0});
    for (const xianlingRow* spirit : choose(tb::xianling, wealth.spirits))
        role.m_kMechines.push_back(
            {int(role.m_kMechines.size()), spirit->MeachineID, std::max(spirit->MeachineLv, 1), spirit->MeachineExp});
}

void addProgress(PlayerRecord& role, int chapters, int favour) {
    // What passes the test counts as won, and each row overwrites the furthest stage of its kind,
    // so the last one in table order stays.
    for (const StageRow& stage : tb::Stage) {
        if (stage.StageType > EStageType::StageElite || stage.Chapter > chapters) continue;
        role.m_kStageInfo.push_back({.uiStageID = stage.ID, .uiStar = 3, .uiWinTotal = 2});
        (stage.StageType == EStageType::StageCommon ? role.m_uiStageID : role.m_uiStageExID) = stage.ID;
    }
    for (const HaremRow& beauty : tb::Harem)
        if (beauty.Level == favour)
            role.m_kConcubines.push_back({.uiBeautyId = beauty.ID,
                                          .uiCardID = beauty.CardID,
                                          .uiFavor = int(beauty.Exp / 2),
                                          .bActive = 2,
                                          .LvUpExp = int(beauty.Exp)});
    role.m_kLandRewards = {{.uiDayNum = 3}};
}

// Puts things to use, as players do: the first three camps wear equipment, the leader has spirits, two cards wait as
// substitutes, and a beauty lends the leader her first skill.
void dress(PlayerRecord& role) {
    constexpr std::size_t dressed = 3, spirits = 3, substitutes = 2;
    for (const EquipInfo& equip : role.m_kEquips) {
        const auto place = std::size_t(tb::Equip[equip.m_uiEquipId].EquipType);
        // The first piece of a kind goes to camp 0, the second to camp 1, the third to camp 2, and
        // a fourth stays unworn. Pieces whose type is 4 or more are worn by nobody.
        for (std::size_t camp = 0; camp < dressed && place < 4; ++camp) {
            int& worn = role.m_kCamp[camp].m_akEquips[place].m_uiEquipIndex;
            if (worn != emptySlot) continue;
            worn = equip.m_iSlotId;
            break;
        }
    }
    std::set<int> types; // a camp has one of each
    for (const MeachineInfo& spirit : role.m_kMechines) {
        // Counts the places filled so far: a second spirit of a type adds nothing to the set and
        // leaves its place to the next.
        const std::size_t place = types.size();
        const int opensAt = 40 + 10 * int(place); // the camp's level
        // Places open at 40, 50 and 60: a first camp of level 25 gets no spirit, one of level 60
        // gets up to three.
        if (place == spirits || role.kCampPro[0].uiLv < opensAt) break;
        if (!types.insert(tb::xianlingAt.find(spirit.m_uiMeachineId, spirit.m_uiMeachineLv)->MeachineType).second)
            continue;
        role.m_kCamp[0].m_akMeachines[place] = {spirit.m_iSlotId, spirit.m_uiMeachineId, spirit.m_uiMeachineLv};
    }
    for (std::size_t i = 0; i < substitutes; ++i) {
        // Opened whatever the level is, since addCamps leaves these places locked below 30.
        role.m_kBackupCamp[i].unlocked = true;
        role.m_kBackupCamp[i].cardSlot = int(2 * i) + 1;
    }
    if (!role.m_kConcubines.empty()) role.m_uiSkillsCardIds = {role.m_kConcubines.front().uiCardID, {}, {}, {}};
}

// The power functions work on an account, so the role is lent to a temporary one and copied back
// with whatever raiseLeader and tellPower have changed in it; the CombatPower that tellPower fills
// is dropped.
RoleRecord withPower(RoleRecord role) {
    LocalServer::Account somebody{.role = std::move(role)};
    raiseLeader(player(somebody));
    CombatPower power;
    tellPower(somebody, power);
    return *somebody.role;
}

} // namespace

RoleRecord newRole(const std::string& name, CharId leader) {
    RoleRecord role{.towerProgressInfo = {.uiFTimes = tb::VipExp[1].HundredFreeLevels}};
    role.uiCheckInIsGet = 1;
    role.iCommonActivityBeginLeftSec = role.iCommonActivityEndLeftSec = role.uiTimelyExtractRemainTime = 0;
    PlayerRecord& player = role.player.emplace();
    player.m_acPlayerName = name;
    player.m_uiLeaderCard = leader;
    player.m_uiSkillsCardIds.resize(4); // the leader's own
    player.m_uiGold = 5000;
    player.m_uiMoney = 100;
    player.m_uiStamina = 120;
    player.m_uiRemainPapapaNums = 1;
    player.m_dwGetFR = 1;
    addCamps(player, 1);
    player.m_kCards = {{.m_iSlotId = 0, .m_uiCardId = leader}};
    player.m_kCamp[0].m_uiCardIndex = 0;
    player.m_kCamp[0].m_uiCardId = leader;
    player.m_kLandRewards = {{.uiDayNum = 0, .bCanGet = true}};
    return withPower(role);
}

static RoleRecord playedRole(const std::string& name, const Wealth& wealth) {
    RoleRecord role = newRole(name, "R001"_id);
    role.iCommonActivityEndLeftSec = 86400;
    role.uiTimelyExtractRemainTime = 7200;
    PlayerRecord& player = *role.player;
    const AccountRow& level = tb::Account[wealth.level];
    // TotleExp is where the level ends: a level that ends at 1000 and needs 400 gives 800, between
    // 600 and 1000.
    player.m_uiEXP = level.TotleExp - level.NeedExp / 2; // half-way to the next
    player.m_uiVipEXP = tb::VipExp[9].TotalExp;
    player.m_uiCampExp = 2'000'000;
    player.m_uiGold = wealth.gold;
    player.m_uiMoney = wealth.ingots;
    player.m_uiFriend = 3000;
    player.m_iFriendNum = 4;
    player.m_uiHaremLv = 40;
    player.m_uiArenaReputation = 5000;
    player.m_uiArenaRanking = 13;
    player.m_uiNewMailNum = 2;
    player.m_uiRemainPapapaNums = 3;
    player.m_uiTowerPro = 37;
    role.towerProgressInfo = {.uiProgress = 37, .uiCTimes = 2, .uiFTimes = 2};
    // addCamps appends, so without clearing, the newcomer's camps of level 1 would stay in front
    // and be the ones that get cards and equipment.
    player.m_kCamp.clear();
    player.kCampPro.clear();
    player.m_kBackupCamp.clear();
    addCamps(player, wealth.level);
    player.m_kCamp[0].m_uiCardIndex = 0;
    player.m_kCamp[0].m_uiCardId = player.m_uiLeaderCard;
    addCards(player, wealth.heroes);
    addThings(player, wealth);
    addProgress(player, wealth.chapters, wealth.favour);
    dress(player);
    return withPower(role);
}

RoleRecord regularRole(const std::string& name) {
    RoleRecord role = playedRole(name, {.level = 25,
                                        .gold = 86'400,
                                        .ingots = 350,
                                        .heroes = 12,
                                        .items = 15,
                                        .equips = 10,
                                        .spirits = 4,
                                        .chapters = 4,
                                        .favour = 5});
    // The first camp stays at 25, the others go down to 22. The power was worked out with 25 for
    // all of them, which is why it is done again below.
    for (std::size_t camp = 1; camp < campCount; ++camp) role.player->kCampPro[camp].uiLv -= 3; // they can still rise
    return withPower(role);
}

RoleRecord veteranRole(const std::string& name) {
    return playedRole(name, {.level = 60,
                             .gold = 12'345'678,
                             .ingots = 88'888,
                             .heroes = 60,
                             .items = 10'000,
                             .equips = 80,
                             .spirits = 30,
                             .chapters = 20,
                             .favour = 30});
}

std::optional<RoleRecord> roleCalled(std::string_view kind) {
    if (kind == "newcomer") return newRole("初来乍到", "R001"_id);
    if (kind == "regular") return regularRole("常山故人");
    if (kind == "veteran") return veteranRole("常胜将军");
    return std::nullopt;
}
