/*
 * Keeps a ladder of player ids for each account and answers what is asked of it: fights, worship,
 * draws and exchanges for prestige. The ladder is filled when an answer first needs it; the login
 * and the evening payment leave an empty one alone, so whoever has not come here has no place and
 * gets no letters. A won fight may swap two places, and the place held when payLadder() runs
 * decides the gifts. Prestige comes from fights, letters and addPrestige(), and goes into draws
 * and exchanges.
 */
#include "server/answers/arena.h"

#include "core/DF/limits.h"
#include "model/messages/arena.h"
#include "server/answers/Mailbox.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/fight/battles.h"
#include "server/people.h"
#include "tables/BaoXiang.h"
#include "tables/RuKou.h"
#include "tables/leitaijiangliTB.h"

#include <algorithm>

// The arena: the ladder, the worship of its best, and the draws for prestige.

namespace {

enum Refusal { noPrestige = 8241, alreadyWorshipped = 8242 };

// Each evening at this hour, by letter, the places are rewarded.
constexpr int ladderHour = 20;
// Numbers the evenings so that the difference of two results counts those between them: on day 100
// it gives 100 at 19:59 and 101 from 20:00 on.
std::int64_t lastEvening() { return dayNumber() + (secondOfDay() >= ladderHour * anHour); }

struct Ladder {
    std::vector<std::uint32_t> order{}; // the best first
    std::int64_t prestige = 1000;
    int drawsToFree = 10;
    // Begins at the present evening, so a new account is owed nothing for the time before it.
    std::int64_t paid = lastEvening();
    FIELDS(order, prestige, drawsToFree, paid)
};
struct FightsToday {
    int free = DF::ARENA_FREE_FIGHTS, paid = 0; // free ones left, paid ones used
    bool wasLucky = false;
    Once<std::uint32_t> worshipped{};
    FIELDS(free, paid, wasLucky, worshipped)
};

// A place counted from 1, not an index into the order.
constexpr int luckyRank = 7;
constexpr CharId pool = "RK10"_id; // of the draws

// At 19:00 an hour is left. At 20:00 sharp nothing is, and a whole day is told instead, in step
// with lastEvening(), which counts that evening from the same second.
int untilRewards() {
    const int left = ladderHour * anHour - secondOfDay();
    return left > 0 ? left : left + aDay;
}

// Whoever beats the lucky number finds diamonds in a letter, once a day.
void payLuck(LocalServer& server, LocalServer::Account& account) {
    constexpr int diamonds = 10;
    // The flag is read and set in one go, so a second win on the same day ends here.
    if (std::exchange(account.today<FightsToday>().wasLucky, true)) return;
    announce(server, account,
             account.of<Mailbox>().add(DF::MAILTYPE::SMT_SYSTEM_MESSAGE, "主公击败了擂台的幸运数字，钻石奉上。",
                                       {{DF::MAILATTACHTYPE::SAT_DIAMOND_GIFT, 0, diamonds}}));
}

Ladder& ladderOf(LocalServer::Account& account) {
    Ladder& ladder = account.of<Ladder>();
    if (ladder.order.empty()) {
        for (const OtherPlayer& one : people()) ladder.order.push_back(one.m_uiCID);
        // The player comes in last, behind everybody from people().
        ladder.order.push_back(player(account).m_uiCID);
    }
    return ladder;
}

LadderPlayer placed(const OtherPlayer& one, int rank) {
    return {one.m_uiCID, one.m_acPlayerName, rank, one.m_uiShenbing, one.m_uiLeaderID};
}

// Both the letters and the page of rewards are made from these bands, so what is shown is what one
// evening pays.
std::vector<ArenaRewardShow::Band> dailyRewards() {
    std::vector<ArenaRewardShow::Band> bands;
    for (const leitaijiangliTBRow& row : tb::leitaijiangliTB) {
        ArenaRewardShow::Band& band = bands.emplace_back();
        band.IRank = row.InitialRanking;
        band.FRank = row.FinalRanking;
        band.ARRep = row.Reputation;
        band.ARGold = row.Gold;
        for (std::size_t i = 0; i < row.ItemIDs.size(); ++i)
            band.ARItems.push_back({row.ItemIDs[i], row.ItemCounts[i]});
    }
    return bands;
}

// The first in the order has rank 1. An id that is not in it would get the size plus one, so
// callers make sure first that the ladder is filled.
int rankOn(const Ladder& ladder, LocalServer::Account& account) {
    return int(std::ranges::find(ladder.order, player(account).m_uiCID) - ladder.order.begin()) + 1;
}

} // namespace

void placeOnLadder(LocalServer::Account& account) {
    // Asks for the bare ladder and not ladderOf(), which would fill it and give a place to
    // somebody who never looked.
    const Ladder& ladder = account.of<Ladder>();
    if (!ladder.order.empty()) player(account).m_uiArenaRanking = rankOn(ladder, account);
}

void addPrestige(LocalServer::Account& account, std::int64_t prestige) { account.of<Ladder>().prestige += prestige; }

AS_TIME_PASSES(payLadder) {
    using Type = DF::MAILATTACHTYPE;
    Ladder& ladder = account.of<Ladder>();
    constexpr std::int64_t mostEvenings = 30; // older letters would be gone
    // The mark moves on before the checks below, so no evening is paid twice, and those that
    // passed with an empty ladder are gone. With the mark at 100 and 103 now, three evenings are
    // due.
    const std::int64_t evenings = std::min(lastEvening() - std::exchange(ladder.paid, lastEvening()), mostEvenings);
    if (evenings <= 0 || ladder.order.empty()) return; // who has never looked at it has no place
    const int rank = rankOn(ladder, account);
    for (const ArenaRewardShow::Band& band : dailyRewards()) {
        // Both ends of a band belong to it.
        if (rank < band.IRank || rank > band.FRank) continue;
        // All evenings go into one letter at today's rank: three evenings at 500 gold make 1500.
        std::vector<Attachment> gifts{{Type::SAT_GOLD_GIFT, 0, evenings * band.ARGold},
                                      {Type::SAT_PRESTIGE_GIFT, 0, evenings * band.ARRep}};
        for (const ArenaRewardShow::Item& item : band.ARItems)
            gifts.push_back({Type::SAT_ITEM_GIFT, item.ItemID.number(), evenings * item.ItemCount});
        announce(server, account, account.of<Mailbox>().add(DF::MAILTYPE::SMT_ARENA_MESSAGE, "", gifts));
    }
}

ANSWER(QueryArena) {
    const Ladder& ladder = ladderOf(account);
    for (const std::uint32_t id : ladder.order) {
        const OtherPlayer* other = person(id);
        // The rank is the size of the list before the entry is added, plus one. An id that
        // person() does not find stands for the player.
        answer.pkSimPlayer.push_back(
            placed(other ? *other : seenByOthers(player(account)), int(answer.pkSimPlayer.size()) + 1));
    }
    answer.pkSimplayerAdore = answer.pkSimPlayer;
    answer.uiSize = int(answer.pkSimPlayer.size());
    answer.uiReputation = ladder.prestige;
    answer.uiLeftTimes = ladder.drawsToFree;
    const FightsToday& fights = account.today<FightsToday>();
    answer.uiFreeLeftNumBattle = fights.free;
    answer.uiPayLeftNumBattle = vipOf(account).ArenaChargeTimes - fights.paid;
    answer.uiLeftTimeForReward = untilRewards();
    answer.uiArenaLuckyNum = luckyRank;
}

ANSWER(ArenaBattle) {
    constexpr int price = 10, prestigeOfWin = 10, prestigeOfDefeat = 5; // as the results tell it
    Ladder& ladder = ladderOf(account);
    FightsToday& fights = account.today<FightsToday>();
    const bool isFree = fights.free > 0;
    // Both iterators point into the order, so nothing may be added to it or removed until the swap
    // below.
    const auto rival = std::ranges::find(ladder.order, request.uiTargetCID);
    const auto self = std::ranges::find(ladder.order, player(account).m_uiCID);
    demand(isFree || fights.paid < vipOf(account).ArenaChargeTimes, noTimes);
    demand(rival != ladder.order.end(), noTimes);
    if (!isFree) spend(player(account).m_uiMoney, price, noDiamonds);
    // Counted after the payment, so that a refusal there uses up no fight.
    isFree ? --fights.free : ++fights.paid;
    const OtherPlayer* other = person(*rival);
    Troop friends = lineUpOf(account);
    // An order of another length is ignored and the player's own line-up stands.
    if (request.uiOrder.size() == friends.order.size()) friends.order = request.uiOrder;
    answer = fightPlayers(friends, troopOf(other ? *other : people().front()));
    answer.uiPayMoney = isFree ? 0 : price;
    ladder.prestige += answer.bWin ? prestigeOfWin : prestigeOfDefeat;
    // The rival's place counts, not who holds it: index 6 is the seventh place.
    if (answer.bWin && rival - ladder.order.begin() + 1 == luckyRank) payLuck(server, account);
    // The smaller iterator is the better place. From ninth, a win over the fourth swaps the two
    // and leaves those between alone; a win over somebody lower moves nobody.
    if (answer.bWin && rival < self) std::iter_swap(rival, self);
    countAct(account, "V004"_id);
}

ANSWER(ArenaAdore) { demand(account.today<FightsToday>().worshipped.add(request.uiTargetCID), alreadyWorshipped); }

ANSWER(ArenaLottery) {
    const int price = tb::RuKou[pool].GongYunXiaoHao;
    Ladder& ladder = ladderOf(account);
    const bool isFree = ladder.drawsToFree == 0;
    if (!isFree && ladder.prestige < price) throw Refused{noPrestige};
    if (!isFree) ladder.prestige -= price;
    // Ten paid draws bring the count from 10 to 0, the next one is free and sets it back to 10.
    ladder.drawsToFree = isFree ? 10 : ladder.drawsToFree - 1;
    const BaoXiangRow& prize = rowFrom(pool);
    // Not every prize has a reward to pay, but its row is told in any case.
    if (const auto won = rewardOf(prize)) pay(account, {*won});
    answer.uiItemID = prize.ID;
    answer.uiLeftTimes = ladder.drawsToFree;
    answer.uiCurReputation = ladder.prestige;
}

ANSWER(ArenaExchange) {
    constexpr int price = 100;
    Ladder& ladder = ladderOf(account);
    // With exactly 100 the exchange goes through and leaves 0.
    if (ladder.prestige < price) throw Refused{noPrestige};
    answer.uiReputation = ladder.prestige -= price;
    answer.uiID = request.uiExchangeItemID;
    pay(account, {{.kind = RewardKind::item, .id = answer.uiID}});
}

ANSWER(ArenaRewardShow) { answer.ArenaReward = dailyRewards(); }
