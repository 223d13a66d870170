/*
 * Sells draws of cards and weapons for friend points and diamonds. A request first goes through
 * payDraws, which also uses up a free draw if one is due, then draws one piece at a time from its
 * pool and at last reports the purse and the new waiting times. Each pool has a Draw record that
 * lasts between requests: it holds the time of the next free draw, the countdown to a certain hit
 * and the flips since the cards were dealt. Weapons use just the time.
 */
#include "model/draws.h"

#include "engine/base/clock.h"
#include "model/messages/shops.h"
#include "model/messages/social.h"
#include "server/answers/mall.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "tables/Card.h"
#include "tables/RuKou.h"

#include <algorithm>

// Draws of cards and equipment.

namespace {

struct Draw {
    std::int64_t freeAt = 0; // in seconds of the clock
    int toCertain = 9;       // more flips until a certain hit
    int flips = 0;           // single ones, since the cards were dealt
    FIELDS(freeAt, toCertain, flips)
};

struct Draws {
    Ledger<CharId, Draw> pools{};
    FIELDS(pools)
};

constexpr CharId cardDraws[] = {friendshipDraw, commonDraw, "RK06"_id, "RK12"_id, "RK13"_id, richDraw};
constexpr CharId purpleFragment = "I039"_id;

int pauseOf(CharId id) { return tb::RuKou[id].FlashTime * anHour; } // between free ones
int secondsToFree(LocalServer::Account& account, CharId id) {
    return pauseLeft(account.of<Draws>().pools[id].freeAt, pauseOf(id));
}

std::vector<DrawEntry> drawEntries(LocalServer::Account& account) {
    Ledger<CharId, Draw>& pools = account.of<Draws>().pools;
    std::vector<DrawEntry> entries;
    for (const CharId id : cardDraws)
        entries.push_back({id, secondsToFree(account, id), pools[id].toCertain, purpleFragment});
    // Weapons have no countdown that outlasts a request, hence the 0.
    entries.push_back({weaponDraw, secondsToFree(account, weaponDraw), 0, purpleFragment});
    return entries;
}

// Takes the price; one draw is free when its time has come, but for ten weapons at once.
void payDraws(LocalServer::Account& account, CharId id, int count) {
    const RuKouRow& price = tb::RuKou[id];
    Draw& draw = account.of<Draws>().pools[id];
    // A pool whose FlashTime is 0 has no free draws at all.
    const bool mayBeFree = price.FlashTime > 0 && (id != weaponDraw || count == 1);
    if (mayBeFree && secondsToFree(account, id) == 0) {
        // The free draw is taken off the count, so ten card draws cost nine when one is free, and
        // a single one costs nothing.
        --count;
        draw.freeAt = wallTime::seconds() + pauseOf(id);
    }
    // Both currencies are charged, and a price of 0 in the table makes one of them drop out. The
    // product is formed in 64 bits so that a large count can't overflow an int.
    spend(player(account).m_uiFriend, std::int64_t(price.YouQingXiaoHao) * count, noFriendPoints);
    spend(player(account).m_uiMoney, std::int64_t(price.ZuanShiXiaoHao) * count, noDiamonds);
}

CardInfo drawCard(LocalServer::Account& account, CharId pool) {
    Draw& draw = account.of<Draws>().pools[pool];
    // Counting from 9, nine draws bring toCertain down to 0 and the tenth to -1, which is the
    // certain hit. Going back to 9 and not to 10 keeps the distance at ten draws.
    const bool isTenth = --draw.toCertain < 0;
    if (isTenth) draw.toCertain = 9;
    const Reward card = giveInSlot(account, drawFrom(pool, isTenth));
    return {.m_iSlotId = card.slot.value_or(0), .m_uiCardId = card.id, .m_uiCardLv = card.lv};
}

// The whole server hears of a golden card.
void announceGold(LocalServer& server, const PlayerRecord& role, const std::vector<CardInfo>& cards) {
    for (const CardInfo& card : cards)
        if (const CardRow& row = tb::Card[card.m_uiCardId]; row.Quality == EQuality::GoldQuality)
            server.push<ChatPush>({.eMessageType = MessageType::announcement,
                                   .acChat = "#1恭喜#3" + role.m_acPlayerName + "#1点将得到#6" + row.Name});
}

} // namespace

ANSWER(dianjiangEnter) {
    answer.allRukou = drawEntries(account);
    answer.mallPayInfos = purchasesLeft(account);
}

ANSWER(CardLottery) {
    const CharId pool = request.uiRukouID;
    // The rich pool is open from a certain VIP rank on; this is checked before anything is paid.
    demand(pool != richDraw || richDrawOpensAt(vipRankOf(account)), noVip);
    payDraws(account, pool, request.uiSize);
    for (int i = 0; i < request.uiSize; ++i) {
        answer.cards.push_back(drawCard(account, pool));
        answer.uiCardIDs.push_back(answer.cards.back().m_uiCardId);
    }
    constexpr int dealt = 9;
    int& flips = account.of<Draws>().pools[pool].flips;
    // The first flip after a deal comes with uiTimes 1 and starts the count again, so flips left
    // over from an unfinished deal don't count. Nine single flips in a row bring it to 9.
    flips = (request.uiTimes == 1 ? 0 : flips) + request.uiSize;
    if (request.bTurnAll == 1 || flips == dealt) { // a tenth on top of all that were dealt
        flips = 0;
        // The extra card isn't paid for and brings no fragment, but it does go through drawCard
        // and so moves the countdown. Nine flips and this one make ten draws, among which one
        // certain hit falls. It goes into cards and uiFreeCard, not into uiCardIDs.
        answer.cards.push_back(drawCard(account, pool));
        answer.uiFreeCard = answer.cards.back().m_uiCardId;
    }
    pay(account, {{.kind = RewardKind::item, .id = purpleFragment, .num = request.uiSize}});
    // An act is counted once a request, however many cards were drawn.
    if (pool == commonDraw) countAct(account, "V009"_id);
    if (pool == friendshipDraw) countAct(account, "V010"_id);
    announceGold(server, player(account), answer.cards);
    answer.SuiPians = {{purpleFragment, request.uiSize}};
    answer.allRukou = drawEntries(account);
    answer.uiMoney = player(account).m_uiMoney;
    answer.uiFriendPoint = player(account).m_uiFriend;
}

ANSWER(EquipLottery) {
    constexpr int ten = 10; // the last of which is a fine weapon
    const int count = request.uiType == 2 ? ten : 1;
    payDraws(account, weaponDraw, count);
    // A single weapon can't reach i == ten, so only a purchase of ten has a certain hit. The boxes
    // shown are also what is paid below.
    for (int i = 1; i <= count; ++i)
        answer.kCheckInGetInfos.push_back(boxed(drawFrom(weaponDraw, i == ten), BoxLayout::loot));
    answer.RewardItemId = purpleFragment;
    answer.RewardCount = count;
    pay(account, rewardsOf(answer.kCheckInGetInfos, BoxLayout::loot));
    pay(account, {{.kind = RewardKind::item, .id = purpleFragment, .num = count}});
    answer.iRemainTime = secondsToFree(account, weaponDraw);
    answer.uiMoney = player(account).m_uiMoney;
}
