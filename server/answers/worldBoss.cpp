/*
 * Plays the boss fights of one player against the clock. bossOf comes first in each answer and in
 * letOthersFight: it picks the present or coming hour, replaces the stored boss when that hour
 * changes and lets overdue forms fall. What a form has left isn't stored but worked out in left()
 * from the time and this player's own damage. FightBoss adds damage, pays and lets a beaten form
 * fall, tellAll then pushes the news, and payRank sends the letter for the rank once for each
 * boss.
 */
#include "tables/WorldBoss.h"

#include "engine/base/clock.h"
#include "model/inventory.h"
#include "model/messages/arena.h"
#include "model/worldBoss.h"
#include "server/answers/Mailbox.h"
#include "server/answers/heartbeat.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/fight/battles.h"
#include "tables/CardCut.h"
#include "tables/WorldBossList.h"
#include "tables/WorldBossReward.h"

#include <algorithm>

// World bosses: one at noon, another one in the evening. Each has three forms that fall one after the other. The whole
// server fights it: within ten minutes a form is on its last legs, and then waits a while for this player's blow.

namespace {

enum Refusal { notYet = 42, mustRest = 43, isOver = 44 };

// Seconds of the day, from 12:00 to 13:00 and from 19:50 to 20:45. A boss's type is the index
// here, in fighters and in fragments.
constexpr struct {
    int from, to;
} hours[] = {{12 * anHour, 13 * anHour}, {19 * anHour + 50 * aMinute, 20 * anHour + 45 * aMinute}};

// Three forms of 15 minutes make 45, which fits into both hours, of 60 and of 55 minutes, so all
// forms can run out while the boss is here.
constexpr int forms = 3, minutesOfAForm = 15, coolDown = 2 * aMinute;
constexpr CharId fighters[] = {"H998"_id, "H999"_id}, fragments[] = {"I420"_id, "I438"_id};

// opens tells one appearance from the next, and 0 means that none was stored yet. lost starts
// again with each form, while sum runs through all of them and decides the rank.
struct WorldBoss {
    int type = 0, form = 0, revivals = 0;
    std::int64_t opens = 0, since = 0, // moments of the clock: its hour, when this form came,
        readyAt = 0;                   // and when the player may fight again
    std::int64_t lost = 0, sum = 0;    // hit points, by this player: of this form, and of all
    std::vector<GetBossResult::Hitter> killers{};
    bool isTold = false, isPaid = false;
    FIELDS(type, form, revivals, opens, since, readyAt, lost, sum, killers, isTold, isPaid)

    bool isGone() const { return form == forms; }
    std::int64_t closes() const { return opens + hours[type].to - hours[type].from; }
    bool isHere() const { return wallTime::seconds() >= opens && wallTime::seconds() < closes(); }
    const WorldBossRow& row() const {
        // The table counts types from 1. Once all forms are down form is 3, and min keeps the last
        // one, index 2, on show.
        const CharId shown = tb::WorldBossList[type + 1].List.at(std::size_t(std::min(form, forms - 1)));
        return *std::ranges::find(tb::WorldBoss, shown, &WorldBossRow::RelatedID);
    }
    // The others leave the last blow to this player, for some minutes.
    std::int64_t left() const {
        constexpr int minutesToLastLegs = 10, lastLegs = 2000;
        const std::int64_t minutes = std::max<std::int64_t>(wallTime::seconds() - since, 0) / aMinute;
        if (isGone() || minutes >= minutesOfAForm) return 0;
        const std::int64_t whole = row().HP;
        // With 1,000,000 points, 100,000 of them taken by the player, four minutes leave 500,000.
        // From the tenth minute on the first value is 0 or less and the floor of 500 holds, so the
        // form waits for a blow until its 15 minutes are over.
        return std::max(whole - lost - whole * minutes / minutesToLastLegs, whole / lastLegs);
    }
    void fall(const std::string& killer, std::int64_t moment) {
        killers.push_back({killer});
        ++form;
        lost = 0;
        since = moment;
    }
};

std::vector<DamageRow> damageRanks(LocalServer::Account& account, const WorldBoss& boss) {
    // Put in first, so the stable sort leaves the player ahead of a rival with equal damage. The
    // rivals have 900,000 down to 180,000.
    std::vector<DamageRow> ranks{{0, player(account).m_acPlayerName, boss.sum}};
    for (int i = 0; i < 9; ++i)
        ranks.push_back({0, people()[std::size_t(i)].m_acPlayerName, 900'000 - 90'000 * std::int64_t(i)});
    std::ranges::stable_sort(ranks, std::ranges::greater{}, &DamageRow::uiDamage);
    for (DamageRow& row : ranks) row.uiRank = int(&row - ranks.data()) + 1;
    return ranks;
}
int rankOf(LocalServer::Account& account, const std::vector<DamageRow>& ranks) {
    return std::ranges::find(ranks, player(account).m_acPlayerName, &DamageRow::acName)->uiRank;
}

// What the rank has brought comes by letter once the boss has gone.
void payRank(LocalServer& server, LocalServer::Account& account, WorldBoss& boss) {
    // Without damage there is no letter, and isPaid stays as it is. Otherwise exchange sets it,
    // since both tellAll and bossOf may come here for the same boss.
    if (boss.sum == 0 || std::exchange(boss.isPaid, true)) return;
    using Type = DF::MAILATTACHTYPE;
    const int rank = rankOf(account, damageRanks(account, boss));
    const WorldBossRewardRow& reward = worldBoss::rankReward(boss.type + 1, rank);
    const std::string& name = tb::CardCut[fighters[boss.type]].Name;
    std::vector<Attachment> gifts{{Type::SAT_GOLD_GIFT, 0, reward.RewardGolds}};
    for (std::size_t i = 0; i < reward.ItemIDs1.size(); ++i)
        gifts.push_back({Type::SAT_ITEM_GIFT, reward.ItemIDs1[i].number(), reward.ItemCounts1[i]});
    announce(server, account,
             account.of<Mailbox>().add(DF::MAILTYPE::SMT_SYSTEM_MESSAGE,
                                       "主公挑战" + name + "，伤害排名第" + std::to_string(rank) + "，犒赏奉上。",
                                       gifts));
}

// The one that is here, or comes next.
WorldBoss& bossOf(LocalServer& server, LocalServer::Account& account) {
    // From 13:00 until 20:45 the evening boss is meant, at other times the noon one. At 21:00 that
    // is tomorrow's, hence the added day.
    const int now = secondOfDay(), type = now >= hours[0].to && now < hours[1].to;
    const std::int64_t opens =
        wallTime::seconds() - now + hours[type].from + (now >= hours[1].to ? std::int64_t{aDay} : 0);
    WorldBoss& boss = account.of<WorldBoss>();
    if (boss.opens != opens) {
        // Has to come before the boss is overwritten, because the damage that decides the rank
        // goes with it.
        if (boss.opens != 0) payRank(server, account, boss);
        boss = {.type = type, .opens = opens, .since = opens};
    }
    // Each fall is dated 15 minutes after the form came and not now, so a late look catches up: at
    // 12:40, if the player struck none down, the first form fell at 12:15, the second at 12:30,
    // and the third has stood for 10 minutes.
    while (boss.isHere() && !boss.isGone() && boss.left() == 0)
        boss.fall(people()[std::size_t(boss.form)].m_acPlayerName, boss.since + minutesOfAForm * aMinute);
    return boss;
}

// All friends grow with each revival, and heroes of one nation strike this boss twice as hard.
Troop fightersOf(LocalServer::Account& account, const WorldBoss& boss) {
    Troop troop = lineUpOf(account);
    for (Fighter& fighter : troop.fighters) {
        // The bonus is in percent: 20 makes 1.2 times the attack, and the doubling below would
        // bring it to 2.4.
        fighter.attack *= 1 + worldBoss::attackBonus(boss.revivals) / 100.0;
        const CardRow* card = tb::Card.find(fighter.card.cardID);
        if (card && card->CardNation == ECardNation::ShuGuo) fighter.attack *= 2;
    }
    return troop;
}

void add(FightBoss::Answer& answer, const WorldBossRewardRow& reward) {
    answer.uiGold += reward.RewardGolds;
    for (std::size_t i = 0; i < reward.ItemIDs1.size(); ++i) {
        FightBoss::Item* same = rowWith(answer.kItems, &FightBoss::Item::uiItemId, reward.ItemIDs1[i]);
        if (same)
            same->uiItemNum += reward.ItemCounts1[i];
        else
            answer.kItems.push_back({reward.ItemIDs1[i], reward.ItemCounts1[i]});
    }
}

// For the fight, and for bringing down a form.
void payFighter(LocalServer::Account& account, const WorldBoss& boss, FightBoss::Answer& answer) {
    // Both count from 1 for the tables. boss.form must still be the form just fought, so this runs
    // before fall().
    const int type = boss.type + 1, form = boss.form + 1;
    answer.uiExp = 500;
    answer.kItems = {{fragments[boss.type], 1}};
    add(answer, worldBoss::fightReward(type));
    if (answer.uiFightResult == 1) {
        add(answer, worldBoss::lastBlowReward(type, form));
        add(answer, worldBoss::victoryReward(type, form));
    }
    Rewards won{{.kind = RewardKind::gold, .num = answer.uiGold}, {.kind = RewardKind::campExp, .num = answer.uiExp}};
    for (const FightBoss::Item& item : answer.kItems)
        won.push_back({.kind = RewardKind::item, .id = item.uiItemId, .num = item.uiItemNum});
    pay(account, won);
    answer.uiRestGold = player(account).m_uiGold;
    answer.uiRestMoney = player(account).m_uiMoney;
}

void tellAll(LocalServer& server, LocalServer::Account& account, WorldBoss& boss) {
    server.pushAfter<RefreshBossInfo>(
        {.uiBossId = boss.row().RelatedID, .uiBossLv = boss.row().Level, .uiBossHp = boss.left()});
    const bool concerns = boss.sum > 0; // whoever hasn't fought it isn't disturbed, least of all in a lesson
    // The order matters: isTold is set last, when the boss is gone and the player has hit it, so a
    // result isn't marked as told without being pushed.
    if (!boss.isGone() || !concerns || std::exchange(boss.isTold, true)) return;
    server.pushAfter<GetBossResult>({.uiBossType = boss.type + 1,
                                     .acHitterName = boss.killers.back().acName,
                                     .kHitters = boss.killers,
                                     .kDamageRank = damageRanks(account, boss)});
    payRank(server, account, boss);
}

} // namespace

ANSWER(GetSaberInfo) {
    const WorldBoss& boss = bossOf(server, account);
    answer = {.uiStatus = boss.isHere() ? WorldBossStatus::open : WorldBossStatus::early,
              .uiRestSec = int((boss.isHere() ? boss.closes() : boss.opens) - wallTime::seconds()),
              .uiColdDownSec = pauseLeft(boss.readyAt, coolDown),
              .uiBossId = boss.row().RelatedID,
              .uiBossLv = boss.row().Level,
              .uiBossHp = boss.left(),
              .uiNation = ECardNation::ShuGuo,
              .uiReviveNum = boss.revivals,
              .uiDamageSum = boss.sum};
}

ANSWER(FightBoss) {
    WorldBoss& boss = bossOf(server, account);
    demand(boss.isHere(), notYet);
    demand(!boss.isGone(), isOver);
    if (request.uiIsFree == 0)
        spend(player(account).m_uiMoney, worldBoss::revivalPrice(boss.revivals++), noDiamonds);
    else
        demand(pauseLeft(boss.readyAt, coolDown) == 0, mustRest);
    // A paid revival skips the wait but starts a new one as well.
    boss.readyAt = wallTime::seconds() + coolDown;

    // Read once, so that the fight, the points shown and the victory go by the same figure though
    // the clock runs on.
    const std::int64_t left = boss.left();
    Fought fought = fightWorldBoss(fightersOf(account, boss), fighters[boss.type], boss.row().HP, left);
    static_cast<GroupRecord&>(answer) = std::move(fought.record);
    answer.uiBossForm = boss.form + 1;
    answer.uiDamage = fought.damage;
    boss.lost += fought.damage;
    boss.sum += fought.damage;
    answer.uiBossHp = std::max<std::int64_t>(left - fought.damage, 0);
    answer.uiFightResult = answer.uiBossHp == 0;
    payFighter(account, boss, answer);
    // After payFighter, which still needs the old form, and before tellAll, which reports the new
    // state.
    if (answer.uiFightResult == 1) boss.fall(player(account).m_acPlayerName, wallTime::seconds());
    tellAll(server, account, boss);
}

void letOthersFight(LocalServer& server, LocalServer::Account& account) {
    if (WorldBoss& boss = bossOf(server, account); boss.isHere()) tellAll(server, account, boss);
}

ANSWER(GetDamageRank) {
    answer.kDamageRank = damageRanks(account, bossOf(server, account));
    answer.uiSelfRank = rankOf(account, answer.kDamageRank);
}
