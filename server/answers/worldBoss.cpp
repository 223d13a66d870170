#include "tables/WorldBoss.h"

#include "model/messages/arena.h"
#include "server/fight/battles.h"
#include "server/people.h"

// World bosses.

namespace {

struct WorldBoss {
    std::int64_t lost{}; // hit points, all to this player
    int fightsPaid{};
    FIELDS(lost, fightsPaid)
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
    const std::int64_t whole = tb::WorldBoss.begin()->HP;
    Fought fought = fightWorldBoss(account, whole, whole - boss.lost);
    static_cast<GroupRecord&>(answer) = std::move(fought.record);
    boss.lost += answer.uiDamage = fought.damage;
    boss.fightsPaid += request.uiIsFree == 0;
    answer.uiBossHp = whole - boss.lost;
    answer.uiFightResult = answer.uiBossHp <= 0;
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
