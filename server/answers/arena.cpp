#include "model/messages/arena.h"

#include "model/bossFragments.h"
#include "model/levels.h"
#include "model/stages.h"
#include "server/dealings.h"
#include "server/fight.h"
#include "server/people.h"
#include "tables/BossCompose.h"
#include "tables/WorldBoss.h"

#include <algorithm>

// The ladder, the contests, the world boss and the hunt for boss fragments. The player wins every fight.

namespace {

enum Refusal { noPrestige = 8241, noFragments = 8459 };

struct Ladder {
    std::vector<std::uint32_t> order{}; // the best first
    std::int64_t prestige = 1000;
    int drawsToFree = 10, freeFights = 10, paidFights = 5;
};

Ladder& ladderOf(LocalServer::Account& account) {
    Ladder& ladder = account.of<Ladder>();
    if (ladder.order.empty()) {
        for (const OtherPlayer& one : people()) ladder.order.push_back(one.m_uiCID);
        ladder.order.push_back(player(account).m_uiCID);
    }
    return ladder;
}

LadderPlayer placed(const OtherPlayer& one, int rank) {
    return {one.m_uiCID, one.m_acPlayerName, rank, one.m_uiShenbing, one.m_uiLeaderID};
}

} // namespace

// ---- the ladder ---------------------------------------------------------------------------------------------------

ANSWER(QueryArena) {
    const Ladder& ladder = ladderOf(account);
    for (const std::uint32_t id : ladder.order) {
        const OtherPlayer* other = person(id);
        answer.pkSimPlayer.push_back(
            placed(other ? *other : seenByOthers(player(account)), int(answer.pkSimPlayer.size()) + 1));
    }
    answer.pkSimplayerAdore = answer.pkSimPlayer;
    answer.uiSize = int(answer.pkSimPlayer.size());
    answer.uiReputation = ladder.prestige;
    answer.uiLeftTimes = ladder.drawsToFree;
    answer.uiFreeLeftNumBattle = ladder.freeFights;
    answer.uiPayLeftNumBattle = ladder.paidFights;
    answer.uiLeftTimeForReward = 3600;
    answer.uiArenaLuckyNum = 7;
}

ANSWER(ArenaBattle) {
    constexpr int price = 10;
    Ladder& ladder = ladderOf(account);
    const bool isFree = ladder.freeFights > 0;
    int& left = isFree ? ladder.freeFights : ladder.paidFights;
    const auto rival = std::ranges::find(ladder.order, request.uiTargetCID);
    const auto self = std::ranges::find(ladder.order, player(account).m_uiCID);
    if (left <= 0 || rival == ladder.order.end()) throw Refused{noTimes};
    --left;
    const OtherPlayer* other = person(*rival);
    answer = fightWave(troopOf(seenByOthers(player(account))), troopOf(other ? *other : people().front()));
    answer.uiPayMoney = isFree ? 0 : price;
    player(account).m_uiMoney -= *answer.uiPayMoney;
    if (rival < self) std::iter_swap(rival, self);
    countAct(account, "V004"_id);
}

ANSWER(ArenaLottery) {
    constexpr int price = 100;
    Ladder& ladder = ladderOf(account);
    const bool isFree = ladder.drawsToFree == 0;
    if (!isFree && ladder.prestige < price) throw Refused{noPrestige};
    if (!isFree) ladder.prestige -= price;
    ladder.drawsToFree = isFree ? 10 : ladder.drawsToFree - 1;
    const BaoXiangRow& prize = *std::ranges::find(tb::BaoXiang, "RK10"_id, &BaoXiangRow::RuKouID);
    if (const auto won = rewardOf(prize)) pay(account, {*won});
    answer.uiItemID = prize.ID;
    answer.uiLeftTimes = ladder.drawsToFree;
    answer.uiCurReputation = ladder.prestige;
}

ANSWER(ArenaExchange) {
    constexpr int price = 100;
    Ladder& ladder = ladderOf(account);
    if (ladder.prestige < price) throw Refused{noPrestige};
    answer.uiReputation = ladder.prestige -= price;
    answer.uiID = request.uiExchangeItemID;
    pay(account, {{.kind = DF::DROPTYPE::ESTAGEDROPTYPE_ITEM, .id = answer.uiID}});
}

ANSWER(ArenaRewardShow) {
    answer.ArenaReward = {{1, 1, {{"I105"_id, 5}}, 500, 100'000},
                          {2, 3, {{"I105"_id, 3}}, 400, 90'000},
                          {4, 10, {{"I105"_id, 2}}, 300, 80'000},
                          {11, 100, {{"I105"_id, 1}}, 200, 50'000}};
}

namespace {

// By chart: power, the furthest stage, the level.
std::int64_t scoreOf(const OtherPlayer& one, int chart) {
    constexpr int stages = 3, levels = 4, chaptersALevel = 3;
    const int playerLv = gameUtil::getRoleLvByExp(one.m_uiEXP);
    if (chart == levels) return playerLv;
    if (chart != stages) return one.m_uiShenbing;
    const StageRow* stage = gameUtil::getStageID(playerLv / chaptersALevel + 1, 1, EStageType::StageCommon);
    return stage ? stage->ID.number() : 0;
}

} // namespace

ANSWER(Rank) {
    constexpr int powers = 2;
    std::vector<OtherPlayer> all(people().begin(), people().end());
    all.push_back(seenByOthers(player(account)));
    const auto standing = [&](const OtherPlayer& one) {
        return request.eChartType == powers ? std::int64_t(one.m_uiShenbing) : std::int64_t(one.m_uiEXP);
    };
    std::ranges::stable_sort(all, std::ranges::greater{}, standing);
    for (const OtherPlayer& one : all) {
        const int order = int(answer.kChart.size()) + 1;
        answer.kChart.push_back({order, one.m_acPlayerName, scoreOf(one, request.eChartType), order % 3 - 1});
        if (one.m_uiCID == player(account).m_uiCID) answer.kSelfChart = answer.kChart.back();
    }
    if (request.uiQueryRank > 1) answer.kChart.clear(); // one page holds them all
}

// ---- the national arena -------------------------------------------------------------------------------------------

// Whoever has enrolled finds the last eight known, and may bet.
ANSWER(ArenaInfo) {
    const auto& enrolled = account.of<std::optional<ArenaEnrol>>();
    const auto& bet = account.of<ArenaGuessBet>();
    answer.eNationArenaStatus = enrolled ? NationArenaStatus::topEight : NationArenaStatus::enrol;
    answer.eNAPlayerStatus = enrolled.has_value();
    answer.uiLeftSecond = 3600;
    for (std::size_t i = 0; enrolled && i < 8; ++i)
        answer.akTop8Fighter.push_back({people()[i].m_uiCID, people()[i].m_uiLeaderID, people()[i].m_acPlayerName});
    answer.uiBetCharId = bet.uiBetCharId;
    answer.uiGold = bet.uiGold;
    answer.aeValidNation = {ECardNation::WeiGuo, ECardNation::ShuGuo, ECardNation::WuGUO};
    if (enrolled) {
        answer.kCamp = enrolled->kCamp;
        answer.kBackup = enrolled->kBackup;
        answer.aiBattleForm = enrolled->aiBattleForm;
        return;
    }
    answer.kCamp = {{0}, {}, {}, {}, {}};
    answer.kBackup.resize(DF::CAMP_TIBU_NUM);
    answer.aiBattleForm = {4, 3, 5, 2, 1};
}

ANSWER(ArenaEnrol) { account.of<std::optional<ArenaEnrol>>() = request; }

ANSWER(ArenaGuessBet) {
    std::int64_t& gold = player(account).m_uiGold;
    if (gold < request.uiGold) throw Refused{noGold};
    account.of<ArenaGuessBet>() = request;
    answer.uiGold = gold -= request.uiGold;
}

namespace {

BriefReport report(int index, const OtherPlayer& a, const OtherPlayer& b) {
    return {.reportId = std::uint32_t(index + 1),
            .index = index,
            .charIdA = a.m_uiCID,
            .areaIdA = 1,
            .nameA = a.m_acPlayerName,
            .charIdB = b.m_uiCID,
            .areaIdB = 1,
            .nameB = b.m_acPlayerName,
            .winnerId = a.m_uiCID,
            .areaIdwin = 1};
}

const std::vector<PlaceReward>& placeRewards() {
    using Type = DF::MAILATTACHTYPE;
    static const std::vector<PlaceReward> all{
        {"冠军", {{Type::SAT_DIAMOND_GIFT, 0, 500}, {Type::SAT_ITEM_GIFT, "I383"_id.number(), 5}}},
        {"亚军", {{Type::SAT_DIAMOND_GIFT, 0, 300}, {Type::SAT_ITEM_GIFT, "I383"_id.number(), 3}}},
        {"四强", {{Type::SAT_GOLD_GIFT, 0, 50'000}, {Type::SAT_ITEM_GIFT, "I383"_id.number(), 2}}},
        {"八强", {{Type::SAT_GOLD_GIFT, 0, 20'000}}}};
    return all;
}

} // namespace

ANSWER(ArenaReportList) {
    for (int i = 0; i < 3; ++i) answer.briefReports.push_back(report(i, people()[std::size_t(i)], people()[7]));
}

ANSWER(ArenaReportView) { answer = fightWave(troopOf(people()[0]), troopOf(people()[7])); }
ANSWER(ArenaReward) { answer.akNationRewardInfo = placeRewards(); }

// ---- contests between servers -------------------------------------------------------------------------------------

namespace {

constexpr std::size_t areas = 3;

WholeBattleFighter fighter(std::size_t i) {
    const OtherPlayer& one = people()[i];
    return {1, one.m_uiCID, one.m_acPlayerName, "桃园结义", one.m_uiLeaderID};
}

// What a player has done in one of the two contests: enrolled, after which the last eight are known, and bet.
struct Contest {
    bool isEnrolled = false;
    std::vector<WholeBattleBet> bets{areas};
};
struct Contests {
    Contest heroes, teams;
    Contest& of(DF::EWholeBattleType type) { return type == DF::EWholeBattleType::EWHB_SINGLE_BATTLE ? heroes : teams; }
};

void show(const Contest& contest, WholeBattleState& state) {
    state.WholeBattleStatus =
        contest.isEnrolled ? DF::EWholeBattleStatus::EWHB_EIGHT_FIGHT : DF::EWholeBattleStatus::EWHB_ENROL_OPEN;
    state.LeftSecond = 3600;
    state.TotalBetInfo = contest.bets;
    state.TotalTop4Fighter.assign(areas, std::vector<WholeBattleFighter>(4));
    state.TotalTop2Fighter.assign(areas, std::vector<WholeBattleFighter>(2));
    state.TotalFinalWinner.resize(areas);
    std::vector<WholeBattleFighter> eight;
    for (std::size_t i = 0; i < 8; ++i) eight.push_back(fighter(i));
    state.TotalTop8Fighter.assign(areas, eight);
    const std::vector<CardSlot> alone{{0}, {}, {}, {}, {}};
    const std::vector<int> order{1, 2, 3, 4, 5};
    state.Camp = alone;
    state.Backup.resize(DF::CAMP_TIBU_NUM);
    state.BattleForm = order;
    state.TotalCamp.assign(3, alone);
    state.TotalBattleForm.assign(3, order);
}

} // namespace

ANSWER(YingXiongHuiEnter) { show(account.of<Contests>().heroes, answer); }
ANSWER(YingXiongHuiBaoMing) { account.of<Contests>().heroes.isEnrolled = true; }
ANSWER(QunYingHuiEnter) { show(account.of<Contests>().teams, answer); }
ANSWER(QunYingHuiBaoMing) { account.of<Contests>().teams.isEnrolled = true; }

ANSWER(BattleGuessBet) {
    std::int64_t& gold = player(account).m_uiGold;
    if (gold < request.uiGold) throw Refused{noGold};
    account.of<Contests>().of(request.uiBattleType).bets.at(std::size_t(request.uiBattleArea)) = {
        request.uiBetAreaId, request.uiBetCharId, request.uiGold};
    answer.uiRemainGold = gold -= request.uiGold;
}

ANSWER(QunYingReward) { answer.akWholeBattleInfo = placeRewards(); }

ANSWER(QunXiongRiZhi) {
    using Area = DF::EWholeBattleArea;
    answer.BattleLogInfo = {{2026,
                             5,
                             1,
                             {{Area::EWHB_JUNIOR_AREA, "桃园结义", people()[2].m_acPlayerName},
                              {Area::EWHB_MIDDLE_AREA, "官渡之战", people()[1].m_acPlayerName},
                              {Area::EWHB_SENIOR_AREA, "赤壁烽火", people()[0].m_acPlayerName}}}};
}

ANSWER(ReportList) { answer.briefReports.push_back(report(0, people()[0], people()[7])); }
ANSWER(ReportView) { answer = fightWave(troopOf(people()[0]), troopOf(people()[7])); }

// ---- world bosses -------------------------------------------------------------------------------------------------

namespace {

struct WorldBoss {
    std::int64_t lost{}; // hit points, all to this player
    int fightsPaid{};
};

} // namespace

ANSWER(GetSaberInfo) {
    const WorldBoss& boss = account.of<WorldBoss>();
    const WorldBossRow& form = *tb::WorldBoss.begin();
    answer = {.uiStatus = WorldBossStatus::open,
              .uiRestSec = 1800,
              .uiBossId = form.RelatedID,
              .uiBossLv = form.Level,
              .uiBossHp = form.HP - boss.lost,
              .uiNation = ECardNation::ShuGuo,
              .uiReviveNum = boss.fightsPaid,
              .uiDamageSum = boss.lost};
}

// The screen that shows the result books it.
ANSWER(FightBoss) {
    WorldBoss& boss = account.of<WorldBoss>();
    boss.lost += answer.uiDamage = 100'000;
    boss.fightsPaid += request.uiIsFree == 0;
    static_cast<GroupRecord&>(answer) =
        fightWave(troopOf(seenByOthers(player(account))), enemiesOf(tb::Stage["N702"_id], 1));
    answer.uiBossHp = tb::WorldBoss.begin()->HP - boss.lost;
    answer.uiGold = 5000;
    answer.uiExp = 500;
    answer.kItems = {{"I040"_id, 1}};
    pay(account, {{.kind = DF::DROPTYPE::ESTAGEDROPTYPE_GOLD, .num = answer.uiGold},
                  {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_JUYINGEEXP, .num = answer.uiExp},
                  {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_ITEM, .id = "I040"_id}});
    answer.uiRestGold = player(account).m_uiGold;
    answer.uiRestMoney = player(account).m_uiMoney;
}

ANSWER(GetDamageRank) {
    answer.kDamageRank = {{1, people()[0].m_acPlayerName, 900'000},
                          {2, people()[1].m_acPlayerName, 700'000},
                          {3, player(account).m_acPlayerName, account.of<WorldBoss>().lost}};
    answer.uiSelfRank = 3;
}

// ---- boss fragments -----------------------------------------------------------------------------------------------

namespace {

struct Hunt {
    std::vector<ItemInfo> fragments{{"A001"_id, 1}, {"A002"_id, 1}};
    CharId wanted{"A003"_id};

    std::int64_t& held(CharId fragment) {
        ItemInfo* row = rowWith(fragments, &ItemInfo::m_uiItemID, fragment);
        return row ? row->m_uiNum : fragments.emplace_back(ItemInfo{fragment}).m_uiNum;
    }
};

constexpr int seizurePrice = 100; // in friend points

} // namespace

ANSWER(GetBossInfo) {
    Hunt& hunt = account.of<Hunt>();
    std::erase_if(hunt.fragments, [](const ItemInfo& row) { return row.m_uiNum == 0; });
    answer.FragmentInfo = hunt.fragments;
    for (const CharId boss : account.role->uiBossId) answer.uiBossInfo.push_back({boss});
    answer.iBossRemainTime = account.role->iBossRemainTime;
}

ANSWER(BossSuiQiangDuo) {
    account.of<Hunt>().wanted = request.uiFragmentID;
    answer.uiFriendValue = player(account).m_uiFriend;
    answer.uiCostFriendValue = seizurePrice;
    for (int i = 0; i < 4; ++i) {
        const OtherPlayer& one = people()[std::size_t(i) + 4];
        answer.BattlePlayerInfo.push_back({i + 1, one.m_acPlayerName, one.m_uiCampLv.front(), i + 1, i % 2, {}});
        for (const CardInfo& card : one.m_kOnBattleCard)
            answer.BattlePlayerInfo.back().m_kCamp.push_back({card.m_iSlotId, card.m_uiCardId, card.m_uiCardLv});
    }
}

ANSWER(BossSuiFight) {
    const int fights = request.iType == 1 ? 5 : 1;
    PlayerRecord& role = player(account);
    if (role.m_uiFriend < fights * seizurePrice) throw Refused{noFriendPoints};
    answer = fightWave(troopOf(seenByOthers(player(account))), troopOf(people().back()));
    answer.iType = request.iType;
    answer.uiFriendValue = role.m_uiFriend -= fights * seizurePrice;
    answer.iBossRemainTime = account.role->iBossRemainTime = 0; // whoever fights gives the truce up
    Hunt& hunt = account.of<Hunt>();
    const std::vector<BoxItem> loot{{DF::BOXITEMTPYE::B_ITEM, "I040"_id.number(), 2},
                                    {DF::BOXITEMTPYE::B_DIAMOND, 50},
                                    {DF::BOXITEMTPYE::B_GOLD, 20'000}};
    for (int i = 0; i < fights; ++i) {
        answer.RewardInfo.push_back({1000, 10, hunt.wanted, 1, loot});
        role.m_uiGold += 1000;
        role.m_uiEXP += 10;
        ++hunt.held(hunt.wanted);
        pay(account, rewardsOf({loot.front()}, BoxLayout::chest));
    }
}

ANSWER(BossSuiPianHeCheng) {
    std::vector<CharId>& owned = account.role->uiBossId;
    const auto before = std::ranges::find(owned, request.uiBossID);
    const CharId next = gameUtil::getNextBossSuiPainID(request.uiBossID, before != owned.end()).next;
    const BossComposeRow& form = need(tb::BossCompose.find(next), noFragments);
    for (std::size_t i = 0; i < form.Materials.size(); ++i)
        spend(account.of<Hunt>().held(form.Materials[i]), form.MaterialNums[i], noFragments);
    spend(player(account).m_uiGold, form.ComposeCost, noGold);
    answer.uiBossID = next;
    answer.Gold = player(account).m_uiGold;
    if (before == owned.end())
        owned.push_back(next);
    else
        *before = next;
}
