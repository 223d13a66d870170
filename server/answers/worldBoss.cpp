#include "tables/WorldBoss.h"

#include "engine/base/clock.h"
#include "model/messages/arena.h"
#include "server/dealings.h"
#include "server/fight/battles.h"
#include "server/people.h"

#include <algorithm>

// World bosses: one until the noon window ends, another one for the evening. Each has three forms, and the whole server
// fights it: without this player a form would fall within twenty minutes.

namespace {

constexpr int forms = 3, secondsOfAForm = 1200, coolDown = 120;
constexpr CharId bosses[2][forms]{{"Z0O5"_id, "Z0O6"_id, "Z0O7"_id}, {"Z0O8"_id, "Z0O9"_id, "Z010"_id}};

struct WorldBoss {
    int type = 0, form = 0, revivals = 0;
    std::int64_t since = 0,
                 readyAt = 0;       // moments of the clock: when the form came, and when the player may fight again
    std::int64_t lost = 0, sum = 0; // hit points, by this player: of this form, and of all
    FIELDS(type, form, revivals, since, readyAt, lost, sum)

    bool isGone() const { return form == forms; }
    const WorldBossRow& row() const {
        return *std::ranges::find(tb::WorldBoss, bosses[type][std::min(form, forms - 1)], &WorldBossRow::RelatedID);
    }
    std::int64_t left() const {
        const std::int64_t minutes = (wallTime::seconds() - since) / 60;
        return isGone() ? 0 : std::max<std::int64_t>(row().HP - lost - row().HP * minutes * 60 / secondsOfAForm, 0);
    }
};

WorldBoss& bossOf(LocalServer::Account& account) {
    constexpr int endOfNoon = 13;
    WorldBoss& boss = account.today<WorldBoss>();
    const int type = wallTime::local().hour >= endOfNoon;
    if (boss.since == 0 || boss.type != type) boss = {.type = type, .since = wallTime::seconds()};
    while (!boss.isGone() && boss.left() == 0) {
        ++boss.form;
        boss.lost = 0;
        boss.since = wallTime::seconds();
    }
    return boss;
}

std::vector<DamageRow> damageRanks(LocalServer::Account& account) {
    std::vector<DamageRow> ranks{{0, player(account).m_acPlayerName, account.today<WorldBoss>().sum}};
    for (int i = 0; i < 9; ++i)
        ranks.push_back({0, people()[std::size_t(i)].m_acPlayerName, 900'000 - 90'000 * std::int64_t(i)});
    std::ranges::stable_sort(ranks, std::ranges::greater{}, &DamageRow::uiDamage);
    for (DamageRow& row : ranks) row.uiRank = int(&row - ranks.data()) + 1;
    return ranks;
}

} // namespace

ANSWER(GetSaberInfo) {
    const WorldBoss& boss = bossOf(account);
    answer = {.uiStatus = boss.isGone() ? WorldBossStatus::early : WorldBossStatus::open,
              .uiRestSec = 1800,
              .uiColdDownSec = int(std::max<std::int64_t>(boss.readyAt - wallTime::seconds(), 0)),
              .uiBossId = boss.row().RelatedID,
              .uiBossLv = boss.row().Level,
              .uiBossHp = boss.left(),
              .uiNation = ECardNation::ShuGuo,
              .uiReviveNum = boss.revivals,
              .uiDamageSum = boss.sum};
}

// The screen that shows the result books it.
ANSWER(FightBoss) {
    WorldBoss& boss = bossOf(account);
    demand(!boss.isGone(), noTimes);
    if (request.uiIsFree == 0)
        spend(player(account).m_uiMoney, std::min(10 * ++boss.revivals, 100), noDiamonds);
    else
        demand(wallTime::seconds() >= boss.readyAt, noTimes);
    boss.readyAt = wallTime::seconds() + coolDown;

    Fought fought = fightWorldBoss(account, boss.row().HP, boss.left());
    static_cast<GroupRecord&>(answer) = std::move(fought.record);
    answer.uiDamage = fought.damage;
    boss.lost += fought.damage;
    boss.sum += fought.damage;
    answer.uiBossHp = boss.left();
    answer.uiFightResult = answer.uiBossHp <= 0;
    answer.uiGold = 5000;
    answer.uiExp = 500;
    answer.kItems = {{"I040"_id, 1}};
    pay(account, {{.kind = DF::DROPTYPE::ESTAGEDROPTYPE_GOLD, .num = answer.uiGold},
                  {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_JUYINGEEXP, .num = answer.uiExp},
                  {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_ITEM, .id = "I040"_id}});
    answer.uiRestGold = player(account).m_uiGold;
    answer.uiRestMoney = player(account).m_uiMoney;

    const WorldBoss& next = bossOf(account); // another form, perhaps
    server.pushAfter<RefreshBossInfo>(
        {.uiBossId = next.row().RelatedID, .uiBossLv = next.row().Level, .uiBossHp = next.left()});
    if (next.isGone())
        server.pushAfter<GetBossResult>(
            {.uiBossType = next.type + 1,
             .acHitterName = player(account).m_acPlayerName,
             .kHitters = {{people()[0].m_acPlayerName}, {people()[1].m_acPlayerName}, {player(account).m_acPlayerName}},
             .kDamageRank = damageRanks(account)});
}

ANSWER(GetDamageRank) {
    answer.kDamageRank = damageRanks(account);
    answer.uiSelfRank = rowWith(answer.kDamageRank, &DamageRow::acName, player(account).m_acPlayerName)->uiRank;
}
