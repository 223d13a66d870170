#include "server/answers/bossFragments.h"

#include "model/bossFragments.h"
#include "model/messages/arena.h"
#include "server/dealings.h"
#include "server/fight/battles.h"
#include "server/people.h"
#include "tables/BossCompose.h"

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
    answer = fightPlayers(lineUpOf(account), troopOf(people().back()));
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
    tellPower(account, answer);
}
