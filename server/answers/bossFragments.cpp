/*
 * Runs the hunt for fragments: the player picks a wanted fragment, fights one of four rivals for
 * it, and joins fragments into forms of bosses. The account's Hunt holds the fragments and the one
 * wanted; the forms owned are on the role. BossSuiQiangDuo must come before BossSuiFight, which is
 * told only the rival and reads the wanted fragment from the Hunt. Fragments that no form needs
 * any longer become tokens whenever the list is asked for or a form is made, and at midnight a
 * robber may take one unless a truce holds.
 */
#include "server/answers/bossFragments.h"

#include "core/DF/levels.h"
#include "core/util.h"
#include "engine/base/random.h"
#include "model/bossFragments.h"
#include "model/levels.h"
#include "model/messages/arena.h"
#include "server/answers/Mailbox.h"
#include "server/calendar.h"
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
    // Set when the rivals for a fragment are listed, and read by the fight that follows.
    CharId wanted{"A003"_id};
    FIELDS(fragments, wanted)

    std::int64_t& held(CharId fragment) {
        // A fragment without a row gets one at zero, so callers can add to the result or spend
        // from it at once. The reference holds only until the list grows or fragmentsOf() clears
        // it.
        ItemInfo* row = rowWith(fragments, &ItemInfo::m_uiItemID, fragment);
        return row ? row->m_uiNum : fragments.emplace_back(ItemInfo{fragment}).m_uiNum;
    }
};

constexpr int rivals = 4;

std::int64_t seizurePrice() { return getSundryNum("A015"_id); } // in friend points

// Indices run from 1 to 4 and pick people 7 down to 4. An index above 8 would wrap around, so one
// from a request is checked before it comes here.
const OtherPlayer& rival(int index) { return people()[8 - std::size_t(index)]; } // the weakest first
// Rivals 1 and 3 are robots, 2 and 4 count as players.
bool isRobot(int index) { return index % 2 == 1; }

const BossFragmentLootRateRow& oddsWith(LocalServer::Account& account, int index, CharId fragment) {
    using Odds = BossFragmentLootRateRow;
    // Own power in percent of the rival's: 1500 against 1000 gives 150. The lower bound of 1
    // avoids a division by zero.
    const int share = int(player(account).m_uiShenbing * 100 / std::max<std::int64_t>(rival(index).m_uiShenbing, 1));
    const int quality = tb::BossFragment[fragment].PinZhi;
    // The first row that fits wins, so for players the order of the table matters where several
    // limits are reached. For robots the power does not count.
    const auto found = std::ranges::find_if(tb::BossFragmentLootRate, [&](const Odds& odds) {
        if (odds.PinZhi != quality) return false;
        return isRobot(index) ? odds.LootType == Odds::fromRobots
                              : odds.LootType == Odds::fromPlayers && share >= odds.LowerLimit;
    });
    demand(found != tb::BossFragmentLootRate.end(), noFragments);
    return *found;
}

bool isHunter(LocalServer::Account& account) {
    const ActingFor theirs(account);
    return getCampLv(0) >= DF::LEVEL_LIMIT_BOSSSUIPIAN;
}

// What no form of its boss needs any more comes back as tokens, one for one, with which the player may challenge it.
std::vector<AddedItem> exchangeSurplus(LocalServer::Account& account) {
    constexpr CharId tokens[]{"I012"_id, "I013"_id, "I014"_id, "I015"_id}; // by boss
    std::vector<AddedItem> added;
    for (ItemInfo& held : account.of<Hunt>().fragments) {
        // Adds up what the forms not yet reached still ask of this fragment. If they ask for 10
        // and 14 are held, 4 become tokens and 10 stay.
        std::int64_t needed = 0;
        std::size_t boss = 0;
        for (const BossComposeRow& form : tb::BossCompose) {
            const auto material = std::ranges::find(form.Materials, held.m_uiItemID);
            if (material == form.Materials.end()) continue;
            boss = std::size_t(form.BOSSTYPE);
            // A form is reached once the same boss is owned in it or a higher one. Quality goes
            // before level: quality 2 at level 1 is above quality 1 at level 9.
            const bool isReached = std::ranges::any_of(account.role->uiBossId, [&form](CharId owned) {
                const BossComposeRow& now = tb::BossCompose[owned];
                return now.BOSSTYPE == form.BOSSTYPE &&
                       std::pair(now.Quality, now.Lv) >= std::pair(form.Quality, form.Lv);
            });
            if (!isReached) needed += form.MaterialNums[std::size_t(material - form.Materials.begin())];
        }
        // Types of bosses count from 1, so 0 means that no form uses this fragment, and it is left
        // alone.
        if (boss == 0 || held.m_uiNum <= needed) continue;
        added.push_back({tokens[boss - 1], held.m_uiNum - needed});
        pay(account, {{.kind = RewardKind::item, .id = added.back().uiItemID, .num = added.back().uiItemNum}});
        held.m_uiNum = needed;
    }
    return added;
}

std::vector<ItemInfo> fragmentsOf(LocalServer::Account& account) {
    std::vector<ItemInfo>& fragments = account.of<Hunt>().fragments;
    // Clears the rows at zero from the Hunt itself; the caller gets a copy and can't change the
    // fragments through it.
    std::erase_if(fragments, [](const ItemInfo& row) { return row.m_uiNum == 0; });
    return fragments;
}

std::vector<BoxItem> shuffledLoot() {
    // Worth less than the flowers that bring the friend points for a fight.
    std::vector<BoxItem> loot{{DF::BOXITEMTPYE::B_ITEM, "I039"_id.number(), 2},
                              {DF::BOXITEMTPYE::B_DIAMOND, 5},
                              {DF::BOXITEMTPYE::B_GOLD, 5000}};
    // The order matters: the fight pays only the first of the three.
    util::randomTable(loot);
    return loot;
}

} // namespace

void addBossFragment(LocalServer::Account& account, CharId fragment, int count) {
    account.of<Hunt>().held(fragment) += count;
}

// Now and then somebody comes by night for a fragment. A truce keeps them away.
AT_MIDNIGHT(bringRobbers) {
    constexpr int nights = 3;
    const std::vector<ItemInfo> fragments = fragmentsOf(account);
    // One night in three goes on from here. The check for an empty list must stand before the
    // choice of a fragment below.
    if (!isHunter(account) || fragments.empty() || chance::between(1, nights) > 1) return;
    const CharId wanted = chance::oneOf(fragments).m_uiItemID;
    const std::string who = rival(chance::between(1, rivals)).m_acPlayerName;
    const std::string what = "“" + tb::BossFragment[wanted].Name + "”";
    Mailbox& letters = account.of<Mailbox>();
    // The seconds from the midnight that ended the account's day until now: with day 100 on the
    // account and 03:00 on day 101, three hours. The truce is asked about that moment, not about
    // the present one.
    const std::int64_t sinceMidnight = (dayNumber() - account.day - 1) * aDay + secondOfDay();
    if (account.role->iBossRemainTime.wereLeft(sinceMidnight))
        return announce(server, account,
                        letters.add(DF::MAILTYPE::SMT_BOSSSUIPIANBAAHU,
                                    who + "想抢主公的" + what + "，见营门高挂免战牌，只好回去了。", {}));
    // Rows at zero were cleared above, so the chosen fragment has one to lose.
    --account.of<Hunt>().held(wanted);
    announce(server, account,
             letters.add(DF::MAILTYPE::SMT_BOSSSUIPIANQIANGDUO,
                         who + "趁夜抢走了主公的" + what + "。挂起免战牌，碎片才安稳。", {}));
}

ANSWER(GetBossInfo) {
    // Must come first, so that the list below no longer has the surplus.
    answer.AddItemInfo = exchangeSurplus(account);
    answer.FragmentInfo = fragmentsOf(account);
    for (const CharId boss : account.role->uiBossId) answer.uiBossInfo.push_back({boss});
    answer.iBossRemainTime = account.role->iBossRemainTime;
}

ANSWER(BossSuiQiangDuo) {
    account.of<Hunt>().wanted = request.uiFragmentID;
    answer.uiFriendValue = player(account).m_uiFriend;
    answer.uiCostFriendValue = int(seizurePrice());
    for (int i = 1; i <= rivals; ++i) {
        const OtherPlayer& one = rival(i);
        // The rate told here is ShowRate, while the fight draws by SuccessRate of the same row.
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
    // Guards rival(), which does not check its index.
    demand(request.iIndex >= 1 && request.iIndex <= rivals, noFragments);
    if (role.m_uiFriend < fights * seizurePrice()) throw Refused{noFriendPoints};
    // Fought once even when five fights are asked for; its result then has no say in the
    // fragments.
    answer = fightPlayers(lineUpOf(account), troopOf(rival(request.iIndex)));
    answer.iType = request.iType;
    answer.uiFriendValue = role.m_uiFriend -= int(fights * seizurePrice());
    answer.iBossRemainTime = account.role->iBossRemainTime = 0; // whoever fights gives the truce up
    Hunt& hunt = account.of<Hunt>();
    // Looked up once, so all five fights have the same odds.
    const int odds = oddsWith(account, request.iIndex, hunt.wanted).SuccessRate;
    for (int i = 0; i < fights; ++i) {
        // Odds of 30 win on the rolls 1 to 30.
        const bool isLucky = chance::between(1, 100) <= odds;
        Seizure& fight = answer.RewardInfo.emplace_back(Seizure{1000, 10, {}, 0, shuffledLoot()});
        // Gold, experience and the first piece of loot are paid for a lost fight, too; only the
        // fragment depends on the outcome.
        role.m_uiGold += fight.uiGold;
        role.m_uiEXP += fight.uiExp;
        pay(account, rewardsOf({fight.LootDrops.front()}, BoxLayout::chest));
        // A single fight needs both luck and a victory, five at once need only luck.
        if (!isLucky || (fights == 1 && !answer.bWin)) continue;
        fight.uiFargmentID = hunt.wanted;
        fight.uiFargmentCount = 1;
        ++hunt.held(hunt.wanted);
    }
}

ANSWER(BossSuiPianHeCheng) {
    std::vector<CharId>& owned = account.role->uiBossId;
    // A form already owned is raised to its next one; one not owned is made new.
    const auto before = std::ranges::find(owned, request.uiBossID);
    const CharId next = getNextBossSuiPianID(request.uiBossID, before != owned.end()).next;
    const BossComposeRow& form = need(tb::BossCompose.find(next), noFragments);
    const auto isOfThisBoss = [&form](CharId id) { return tb::BossCompose[id].BOSSTYPE == form.BOSSTYPE; };
    // A boss is owned in one form at a time: who has another form of it must raise that one.
    const bool hasOtherForm = before == owned.end() && std::ranges::any_of(owned, isOfThisBoss);
    demand(!hasOtherForm, noFragments);
    demand(form.KaiFang == 1 && getRoleLvByExp(player(account).m_uiEXP) >= form.LvLimit, noLevel);
    // A material never held gets a row at zero from held(), and is refused like one held in too
    // small a number.
    for (std::size_t i = 0; i < form.Materials.size(); ++i)
        spend(account.of<Hunt>().held(form.Materials[i]), form.MaterialNums[i], noFragments);
    spend(player(account).m_uiGold, form.ComposeCost, noGold);
    answer.uiBossID = next;
    answer.Gold = player(account).m_uiGold;
    // A raised form takes the place of the old one in the list, so no boss appears twice.
    if (before == owned.end())
        owned.push_back(next);
    else
        *before = next;
    // Only after the new form is on the list, because reaching it may free fragments that it alone
    // still needed.
    answer.AddItemInfo = exchangeSurplus(account);
    answer.FragmentInfo = fragmentsOf(account);
    tellPower(account, answer);
}
