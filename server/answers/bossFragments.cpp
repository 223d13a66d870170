#include "server/answers/bossFragments.h"

#include "core/util.h"
#include "engine/base/random.h"
#include "model/bossFragments.h"
#include "model/messages/arena.h"
#include "server/dealings.h"
#include "server/fight/battles.h"
#include "server/people.h"
#include "tables/BossCompose.h"
#include "tables/BossFragment.h"
#include "tables/BossFragmentLootRate.h"

#include <algorithm>

// The hunt for fragments of bosses.

namespace {

enum Refusal { noFragments = 8459 };

struct Hunt {
    std::vector<ItemInfo> fragments{{"A001"_id, 1}, {"A002"_id, 1}};
    CharId wanted{"A003"_id};
    FIELDS(fragments, wanted)

    std::int64_t& held(CharId fragment) {
        ItemInfo* row = rowWith(fragments, &ItemInfo::m_uiItemID, fragment);
        return row ? row->m_uiNum : fragments.emplace_back(ItemInfo{fragment}).m_uiNum;
    }
};

constexpr int seizurePrice = 100; // in friend points
constexpr int rivals = 4;

const OtherPlayer& rival(int index) { return people()[8 - std::size_t(index)]; } // the weakest first
bool isRobot(int index) { return index % 2 == 1; }

const BossFragmentLootRateRow& oddsWith(LocalServer::Account& account, int index, CharId fragment) {
    using Odds = BossFragmentLootRateRow;
    const int share = int(player(account).m_uiShenbing * 100 / std::max<std::int64_t>(rival(index).m_uiShenbing, 1));
    const int quality = tb::BossFragment[fragment].PinZhi;
    const auto found = std::ranges::find_if(tb::BossFragmentLootRate, [&](const Odds& odds) {
        if (odds.PinZhi != quality) return false;
        return isRobot(index) ? odds.LootType == Odds::fromRobots
                              : odds.LootType == Odds::fromPlayers && share >= odds.LowerLimit;
    });
    demand(found != tb::BossFragmentLootRate.end(), noFragments);
    return *found;
}

std::vector<BoxItem> shuffledLoot() {
    // Worth less than the flowers that bring the friend points for a fight.
    std::vector<BoxItem> loot{{DF::BOXITEMTPYE::B_ITEM, "I039"_id.number(), 2},
                              {DF::BOXITEMTPYE::B_DIAMOND, 5},
                              {DF::BOXITEMTPYE::B_GOLD, 5000}};
    util::randomTable(loot);
    return loot;
}

} // namespace

void addBossFragment(LocalServer::Account& account, CharId fragment, int count) {
    account.of<Hunt>().held(fragment) += count;
}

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
    for (int i = 1; i <= rivals; ++i) {
        const OtherPlayer& one = rival(i);
        answer.BattlePlayerInfo.push_back({i,
                                           one.m_acPlayerName,
                                           one.m_uiCampLv.front(),
                                           oddsWith(account, i, request.uiFragmentID).ShowRate,
                                           isRobot(i),
                                           {}});
        for (const CardInfo& card : one.m_kOnBattleCard)
            answer.BattlePlayerInfo.back().m_kCamp.push_back({card.m_iSlotId, card.m_uiCardId, card.m_uiCardLv});
    }
}

// Whoever wins takes the fragment with some luck. Five fights at once are told without a battle.
ANSWER(BossSuiFight) {
    const int fights = request.iType == 1 ? 5 : 1;
    PlayerRecord& role = player(account);
    demand(request.iIndex >= 1 && request.iIndex <= rivals, noFragments);
    if (role.m_uiFriend < fights * seizurePrice) throw Refused{noFriendPoints};
    answer = fightPlayers(lineUpOf(account), troopOf(rival(request.iIndex)));
    answer.iType = request.iType;
    answer.uiFriendValue = role.m_uiFriend -= fights * seizurePrice;
    answer.iBossRemainTime = account.role->iBossRemainTime = 0; // whoever fights gives the truce up
    Hunt& hunt = account.of<Hunt>();
    const int odds = oddsWith(account, request.iIndex, hunt.wanted).SuccessRate;
    for (int i = 0; i < fights; ++i) {
        const bool isLucky = chance::between(1, 100) <= odds;
        Seizure& fight = answer.RewardInfo.emplace_back(Seizure{1000, 10, {}, 0, shuffledLoot()});
        role.m_uiGold += fight.uiGold;
        role.m_uiEXP += fight.uiExp;
        pay(account, rewardsOf({fight.LootDrops.front()}, BoxLayout::chest));
        if (!isLucky || (fights == 1 && !answer.bWin)) continue;
        fight.uiFargmentID = hunt.wanted;
        fight.uiFargmentCount = 1;
        ++hunt.held(hunt.wanted);
    }
}

ANSWER(BossSuiPianHeCheng) {
    std::vector<CharId>& owned = account.role->uiBossId;
    const auto before = std::ranges::find(owned, request.uiBossID);
    const CharId next = getNextBossSuiPianID(request.uiBossID, before != owned.end()).next;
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
    tellPower(account, answer);
}
