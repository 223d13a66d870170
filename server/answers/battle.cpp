#include "model/messages/battle.h"

#include "engine/base/random.h"
#include "model/levels.h"
#include "server/dealings.h"
#include "server/fight.h"
#include "server/people.h"
#include "tables/Adventures.h"
#include "tables/Bless.h"
#include "tables/Stage.h"
#include "tables/VipExp.h"
#include "tables/fanPai.h"
#include "tables/mazemapTB.h"
#include "tables/storysTB.h"

#include <algorithm>
#include <map>

// Battles, which the player always wins, the campaign and its side roads, and the line-up.

namespace {

using Kind = DF::DROPTYPE;

constexpr int squares = 20; // of the maze

struct Travels {
    int revives = 0, ridesLeft = 30;
    int nationFights = 0;
    CharId nationBlessing{};
    int square = 1, rolls = 0, chosenRolls = 0, laps = 0;
    std::map<TroopType, TroopFormation> troops{};
};

template <class Row> const Row& anyRow(const Table<Row>& table) {
    return *std::next(table.begin(), chance::between(0, int(table.count()) - 1));
}

// Drops the first thing that the stage lists and counts the win, as often as asked.
struct Haul {
    std::vector<CharId> items{}, equips{};
    std::int64_t exp = 0, gold = 0;
};
Haul win(LocalServer::Account& account, const StageRow& stage, int times, Spoils& answer) {
    PlayerRecord& role = player(account);
    spend(role.m_uiStamina, std::int64_t(stage.PowerExpend) * times, noStamina);
    Haul haul{.exp = std::int64_t(stage.Exp) * times, .gold = std::int64_t(stage.Gold) * times};
    const bool isItem = stage.DropType[1] == EDropType::DropItem;
    if (stage.Item[1]) (isItem ? haul.items : haul.equips).assign(std::size_t(times), stage.Item[1]);
    pay(account, rewardsOf(isItem ? Kind::ESTAGEDROPTYPE_ITEM : Kind::ESTAGEDROPTYPE_EQUIP, stage.Item[1],
                           stage.Item[1] ? times : 0));
    role.m_uiEXP += haul.exp;
    role.m_uiGold += haul.gold;
    role.m_uiCampExp += haul.exp;
    answer.uiStamina = role.m_uiStamina;
    answer.uiCampExpPool = role.m_uiCampExp;
    tellPower(account, answer);
    return haul;
}

StageInfo& progressOf(PlayerRecord& role, CharId stage) {
    StageInfo* known = rowWith(role.m_kStageInfo, &StageInfo::uiStageID, stage);
    return known ? *known : role.m_kStageInfo.emplace_back(StageInfo{stage});
}

} // namespace

// ---- battles and stages -------------------------------------------------------------------------------------------

namespace {

// Who fights there: most stages see the line-up, some a troop of their own.
std::vector<int> troopFor(LocalServer::Account& account, EStageType stage) {
    std::map<TroopType, TroopFormation>& troops = account.of<Travels>().troops;
    const TroopType type = stage == EStageType::StageGirl     ? TroopType::harem
                           : stage == EStageType::StageMiGong ? TroopType::maze
                           : stage == EStageType::StageGuoJia ? TroopType::nation
                                                              : TroopType::common;
    std::vector<int> slots;
    for (const CardSlot& card : troops[type].kCamp) slots.push_back(card.uiCardSlot);
    if (slots.empty())
        for (const CampInfo& camp : player(account).m_kCamp) slots.push_back(camp.m_uiCardIndex);
    return slots;
}

// The daily task that battles of this kind count for.
void countBattle(LocalServer::Account& account, EStageType stage) {
    if (stage == EStageType::StageCommon) countAct(account, "V005"_id);
    if (stage == EStageType::StageElite) countAct(account, "V006"_id);
    if (stage == EStageType::StageHundred) countAct(account, "V007"_id);
    if (stage == EStageType::StageBoss) countAct(account, "V008"_id);
}

// A floor of the tower. The first of a climb takes a try; after the free ones it costs diamonds.
std::int64_t climb(LocalServer::Account& account, int floor) {
    constexpr int price = 100;
    PlayerRecord& role = player(account);
    TowerProgress& tower = account.role->towerProgressInfo;
    if (floor == tower.uiJumpTo + 1 && tower.uiFTimes > 0) {
        --tower.uiFTimes;
    } else if (floor == tower.uiJumpTo + 1) {
        spend(tower.uiCTimes, 1, noTimes);
        spend(role.m_uiMoney, price, noDiamonds);
    }
    tower.uiProgress = role.m_uiTowerPro = std::max(tower.uiProgress, floor);
    return role.m_uiMoney;
}

} // namespace

ANSWER(BattleStart) {
    const StageRow& stage = tb::Stage[request.uiStageID];
    const int wave = std::max(request.uiGroup, 1);
    if (wave == 1 && stage.NeedItemID) takeItem(player(account), stage.NeedItemID, stage.ConsumeCounts);
    if (wave == 1 && stage.StageType == EStageType::StageGuoJia) ++account.of<Travels>().nationFights;
    if (wave == 1) countBattle(account, stage.StageType);
    Troop friends = troopOf(player(account), troopFor(account, stage.StageType));
    friends.order = request.uiOrder;
    answer = fightWave(friends, enemiesOf(stage, wave));
    if (stage.StageType == EStageType::StageHundred) answer.uiLeftMoney = climb(account, wave);
    answer.stageID = stage.ID;
    answer.groupNum = wave;
    // The line-up drops in at the start and flies on after each wave but the last.
    const auto flight = [](const auto& friends, const auto& enemies) {
        return BattleAction{.ActID = "AFLY"_id, .FBld = friends, .EBld = enemies};
    };
    if (wave == 1) answer.ActDefs.insert(answer.ActDefs.begin(), flight(answer.FTotB, answer.ETotB));
    const BattleAction last = answer.ActDefs.back();
    if (std::size_t(wave) < stage.Group.size()) answer.ActDefs.push_back(flight(last.FBld, last.EBld));
}

ANSWER(BattleDrop) {
    if (!request.uiStageID) return; // against another player, who leaves nothing
    const StageRow& stage = tb::Stage[request.uiStageID];
    const Haul haul = win(account, stage, 1, answer);
    answer.uiItemID = haul.items;
    answer.uiEquipID = haul.equips;
    answer.uiExp = haul.exp;
    answer.uiGold = haul.gold;
    answer.uiStar = 3;
    PlayerRecord& role = player(account);
    answer.uiFriendPoint = role.m_uiFriend;
    if (stage.StageType <= EStageType::StageElite) role.m_uiBlessID = {};
    StageInfo& progress = progressOf(role, stage.ID);
    progress.uiStar = 3;
    ++progress.uiWinTotal;
    ++progress.uiWinDay;
    answer.kStage = progress;
}

ANSWER(SaoDang) {
    const StageRow& stage = tb::Stage[request.uiStageID];
    takeItem(player(account), stage.WipeOutNeedItemID, std::int64_t(stage.WipeOutItemCounts) * request.uiTimes);
    const Haul haul = win(account, stage, request.uiTimes, answer);
    countBattle(account, stage.StageType);
    answer.stageId = stage.ID;
    answer.uiTimes = request.uiTimes;
    answer.arrItemId = haul.items;
    answer.arrEquipId = haul.equips;
    answer.exp = haul.exp;
    answer.gold = haul.gold;
    ++progressOf(player(account), stage.ID).uiWinDay;
}

ANSWER(BattleRevive) {
    int& revives = account.of<Travels>().revives;
    if (request.bIsRestart)
        spend(player(account).m_uiMoney, std::min(10 << std::min(revives++, 5), 200), noDiamonds);
    else
        revives = 0;
    answer.uiMoney = player(account).m_uiMoney;
}

ANSWER(BattleHeroStage) {
    answer.uiType = int(EStageType::StageHero);
    answer.uiChapter = 1;
    answer.uiLeftSec = 7200;
}

ANSWER(AssistanceFriend) {
    for (const OtherPlayer& one : people())
        answer.helpT.push_back({one.m_uiCID, one.m_uiLeaderID, one.m_acPlayerName, one.m_uiShenbing});
}

ANSWER(BlessPk) {
    constexpr int price = 1000;
    PlayerRecord& role = player(account);
    spend(role.m_uiGold, price, noGold);
    answer.uiBlessID = role.m_uiBlessID = anyRow(tb::Bless).ID;
    answer.uiGold = role.m_uiGold;
}

// ---- side roads ---------------------------------------------------------------------------------------------------

ANSWER(GuoJiaGuanQia) {
    const Travels& travels = account.of<Travels>();
    const auto& stages = tb::StageOfChapter.all(EStageType::StageGuoJia, 1);
    for (const StageRow* stage : stages) {
        const StageInfo* progress = rowWith(player(account).m_kStageInfo, &StageInfo::uiStageID, stage->ID);
        answer.StageInfos.push_back(
            {.StageID = stage->ID, .StageType = int(answer.StageInfos.size()), .Winflag = progress != nullptr});
    }
    answer.NationInfos = {{ECardNation::WeiGuo}, {ECardNation::ShuGuo}, {ECardNation::WuGUO}};
    answer.NationCount = int(answer.NationInfos.size());
    answer.ChallengeCurrentNum = travels.nationFights;
    answer.ZhuJiangId = "H002"_id;
    answer.BlessId = travels.nationBlessing;
    answer.RedFlag = 0;
}

ANSWER(GuoJiaGuanQiaBless) {
    constexpr int price = 20;
    spend(player(account).m_uiMoney, price, noDiamonds);
    countAct(account, "V012"_id);
    answer.BlessID = account.of<Travels>().nationBlessing = anyRow(tb::Bless).ID;
    answer.Money = player(account).m_uiMoney;
}

ANSWER(TowerProgressInfo) {
    const TowerProgress& tower = account.role->towerProgressInfo;
    answer.uiProgress = tower.uiProgress;
    answer.uiJumpTo = tower.uiJumpTo;
    answer.uiCTimes = tower.uiCTimes;
    answer.uiFTimes = tower.uiFTimes;
}

ANSWER(TowerAccount) {
    const fanPaiRow& card = anyRow(tb::fanPai);
    answer.uiFanPaiDropId = card.ID;
    pay(account, rewardsOf(kindOf(card.DrawType), card.RelateID, card.RelateID ? 1 : std::int64_t(card.Value)));
}

ANSWER(RidingAlone) {
    Travels& travels = account.of<Travels>();
    if (!request.bIsFirst) {
        spend(travels.ridesLeft, 1, noMoves);
        const ActingFor theirs(account);
        const AdventuresRow& met = anyRow(tb::Adventures);
        const VipExpRow& vip = tb::VipExp[gameUtil::getVipRank() + 1];
        const std::int64_t factor = met.RewardType == ERewardType::RWT_GOLD ? vip.GoldFolds
                                    : met.RewardType == ERewardType::RWT_CAMP_EXP
                                        ? vip.CampExpFolds * gameUtil::getPlayerLv()
                                        : 1;
        pay(account, rewardsOf(kindOf(met.RewardType), met.ItemID, met.Amount * factor));
        answer.uiAdventureId = met.ID;
        answer.uiAddMoney = 100;
        answer.uiAddCampExp = 50;
        player().m_uiGold += 100;
        player().m_uiCampExp += 50;
    }
    answer.uiMoveTimes = travels.ridesLeft;
    answer.uiLeftSecs = 600;
}

// ---- the maze -----------------------------------------------------------------------------------------------------

namespace {

std::vector<CharId> mazeEvents() {
    std::vector<CharId> events;
    for (const storysTBRow& event : tb::storysTB)
        if (events.size() < squares) events.push_back(event.ID);
    return events;
}

Rewards rewardsOf(const storysTBRow& event) {
    Rewards rewards;
    const auto add = [&](Kind kind, CharId id, int count, int lv = 0) {
        if (count > 0) rewards.push_back({.kind = kind, .id = id, .num = count, .lv = lv});
    };
    add(Kind::ESTAGEDROPTYPE_ITEM, event.ItemID, event.ItemCount);
    add(Kind::ESTAGEDROPTYPE_EQUIP, event.EuqipID, event.EquipCount, event.EquipLV);
    add(Kind::ESTAGEDROPTYPE_CARD, event.CardID, event.CardCount, event.CardLV);
    add(Kind::ESTAGEDROPTYPE_GOLD, {}, event.Gold);
    add(Kind::ESTAGEDROPTYPE_DIAMOND, {}, event.Diamonds);
    return rewards;
}

} // namespace

ANSWER(MiGongHuoDong) {
    const Travels& travels = account.of<Travels>();
    answer.uiMapID = tb::mazemapTB.begin()->ID;
    answer.EventInfos = mazeEvents();
    answer.uiStep = travels.square;
    answer.uiFreeCount = travels.rolls;
    answer.uiLoops = travels.laps;
    answer.uiShenRollCount = travels.chosenRolls;
    answer.RewardInfos = {{.RankFrom = 1, .RankTo = 10}, {.RankFrom = 11, .RankTo = 100}};
    for (auto& reward : answer.RewardInfos) {
        reward.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_ITEM;
        reward.RewardID[1] = "I040"_id;
        reward.Counts[1] = reward.RankFrom == 1 ? 50 : 10;
    }
    answer.aeValidNation = {ECardNation::WeiGuo, ECardNation::ShuGuo, ECardNation::WuGUO};
}

ANSWER(MiGongShaiZi) {
    constexpr int chosenPrice = 50;
    Travels& travels = account.of<Travels>();
    const bool isChosen = request.iType == 1;
    if (isChosen) spend(player(account).m_uiMoney, chosenPrice, noDiamonds);
    ++(isChosen ? travels.chosenRolls : travels.rolls);
    answer.uiRollNum = isChosen ? request.uiNum : chance::between(1, 6);
    travels.square += answer.uiRollNum;
    if (travels.square > squares) ++travels.laps;
    travels.square = (travels.square - 1) % squares + 1;
    answer.EventInfos = mazeEvents();
    const Rewards found = rewardsOf(tb::storysTB[answer.EventInfos.at(std::size_t(travels.square - 1))]);
    for (const Reward& reward : found) answer.RewardInfos.push_back(boxed(reward, BoxLayout::loot));
    pay(account, ::rewardsOf(answer.RewardInfos, BoxLayout::loot));
    answer.uiFreeCount = travels.rolls;
    answer.uiLoops = travels.laps;
    answer.uiMoney = player(account).m_uiMoney;
}

ANSWER(MiGongPaiHang) {
    if (request.uiQueryRank > 1) return; // one page holds them all
    for (const OtherPlayer& one : people()) {
        const int rank = int(answer.kRanks.size()) + 1;
        answer.kRanks.push_back({rank, one.m_acPlayerName, std::max(30 - rank, 1)});
    }
}

// ---- the line-up --------------------------------------------------------------------------------------------------

ANSWER(CardBattle) {
    PlayerRecord& role = player(account);
    for (const std::vector<int>& change : request.akCardSetOutInfo) {
        const int place = change.at(0), slot = change.at(1), kind = change.at(2);
        if (kind == 0) {
            CampInfo& camp = role.m_kCamp.at(std::size_t(place));
            const CardInfo* card = rowWith(role.m_kCards, &CardInfo::m_iSlotId, slot);
            camp.m_uiCardIndex = slot;
            camp.m_uiCardId = card ? card->m_uiCardId : CharId{};
        } else {
            need(rowWith(role.m_kBackupCamp, &BackupCamp::index, place), noCamp).cardSlot = slot;
        }
        answer.akCardSetoutInfo.push_back({kind, place, slot});
    }
    tellPower(account, answer);
}

ANSWER(cardFomation) { player(account).m_uiBattleForm = request.iOrder; }

ANSWER(GetBattleInfo) {
    TroopFormation& troop = account.of<Travels>().troops[request.eTroopType];
    if (troop.kCamp.empty())
        troop = {request.eTroopType, std::vector<CardSlot>(campCount), std::vector<CardSlot>(DF::CAMP_TIBU_NUM),
                 player(account).m_uiBattleForm};
    answer.eTroopType = request.eTroopType;
    answer.kCamp = troop.kCamp;
    answer.kBackup = troop.kBackup;
    answer.aiBattleForm = troop.aiBattleForm;
    if (request.eTroopType == TroopType::harem) player(account).haremBattle = troop;
}

ANSWER(setBattleInfo) {
    answer.eTroopType = request.eTroopType;
    answer.kCamp = request.kCamp;
    answer.kBackup = request.kBackup;
    answer.aiBattleForm = request.aiBattleForm;
    account.of<Travels>().troops[request.eTroopType] = {request.eTroopType, request.kCamp, request.kBackup,
                                                        request.aiBattleForm};
}
