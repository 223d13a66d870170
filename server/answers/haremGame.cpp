/*
 * Plays a slot game on four reels, where a win is favour for a beauty or a scratch card with five
 * prizes. A spin is paid for in paySpin, turned in turn(), written into the answer and then judged
 * by SlotResult from that answer. Reels outlives the single spin, since a held reel must still
 * show its beauty next time and the scratch card waits there until HaremGuaItem pays it out. Spins
 * counts what was used today, and the limits come from the VIP level.
 */
#include "core/util.h"
#include "engine/base/random.h"
#include "model/slotGame.h"
#include "server/answers/harem.h"
#include "server/dealings.h"
#include "tables/BaoXiang.h"
#include "tables/Harem.h"

#include <algorithm>

// The slot game of the harem, with its scratch card.

namespace {

struct Spins {
    int free = 0, paid = 0;
    FIELDS(free, paid)
};
// The reels start with empty ids, and the first spin fills those that aren't held. The number of
// spins is kept for good, as the lucky turns are reckoned from it.
struct Reels {
    std::vector<CharId> shown = std::vector<CharId>(4); // her card on each
    std::vector<CharId> scratchCard{};
    int spins = 0;
    FIELDS(shown, scratchCard, spins)
};

} // namespace

int spinsToday(LocalServer::Account& account) { return account.today<Spins>().free; }

ANSWER(EnterHaremShake) {
    const Spins& spins = account.today<Spins>();
    answer.uiFreeTimes = std::max(vipOf(account).KiddleRideFreeTimes - spins.free, 0);
    answer.uiCostTimes = vipOf(account).KiddleRideChargeTimes - spins.paid;
}

namespace {

// Held reels cost diamonds on free spins too, so their price is taken before the free spins are
// looked at. A paid spin with two locks costs priceOfLocks(2) and spinPrice together.
void paySpin(LocalServer::Account& account, int locks) {
    Spins& spins = account.today<Spins>();
    std::int64_t& diamonds = player(account).m_uiMoney;
    spend(diamonds, priceOfLocks(locks), noDiamonds);
    if (spins.free < vipOf(account).KiddleRideFreeTimes) {
        ++spins.free;
        return;
    }
    demand(spins.paid < vipOf(account).KiddleRideChargeTimes, noTimes);
    ++spins.paid;
    spend(diamonds, spinPrice, noDiamonds);
}

// The first spin of all wins nothing, so that the player learns to hold a reel. The next one, and each third from there
// on, is lucky: all open reels show the same beauty.
void turn(Reels& game, const std::vector<int>& locks) {
    // The first spin gives reel 0 the first beauty of the list, reel 1 the second and so on, so
    // the list must have at least as many entries as there are reels.
    std::vector<CharId> beauties = beautiesOnReels();
    util::randomTable(beauties);
    // The count before this spin decides: 0 is the first spin, and 1, 4, 7 and so on are lucky.
    const int spin = game.spins++;
    // With no reel held this equals the number of reels, and the lucky beauty comes from the list.
    // With locks 0, 1, 0, 0 she is the one on the second reel, and the open reels join her.
    const std::size_t held = std::size_t(std::ranges::find(locks, 1) - locks.begin());
    const CharId lucky = held < locks.size() ? game.shown[held] : beauties.front();
    for (std::size_t reel = 0; reel < locks.size(); ++reel)
        if (locks[reel] == 0)
            game.shown[reel] = spin == 0 ? beauties[reel] : spin % 3 == 1 ? lucky : chance::oneOf(beauties);
}

std::vector<CharId> newScratchCard() {
    constexpr std::size_t places = 5;
    std::vector<CharId> prizes;
    // A prize drawn twice is drawn again, because scratching takes prizes off the card by their
    // id. The loop ends only if the pool can yield five different rows.
    while (prizes.size() < places)
        if (const CharId prize = rowFrom("RK11"_id).ID; std::ranges::count(prizes, prize) == 0) prizes.push_back(prize);
    return prizes;
}

} // namespace

// A beauty on three reels wins a scratch card. Whoever shows twice is pleased, if she lives in the harem.
ANSWER(HaremShakeMsg) {
    constexpr int favourOfPair = 100;
    Reels& game = account.of<Reels>();
    const Spins& spins = account.today<Spins>();
    PlayerRecord& role = player(account);
    std::vector<int> locks = request.uiIsLockIndex;
    // Locks the request leaves out become 0, which means open, and surplus ones are dropped. This
    // comes before counting, so the player pays for the same locks that turn() obeys.
    locks.resize(game.shown.size());
    paySpin(account, int(std::ranges::count(locks, 1)));
    turn(game, locks);
    for (std::size_t reel = 0; reel < locks.size(); ++reel) {
        const CharId shown = game.shown[reel];
        const Concubine* living = rowWith(role.m_kConcubines, &Concubine::uiCardID, shown);
        // A beauty of the harem is shown by her present row, any other by the row found for her
        // card. The pair below is matched against present rows, so a card id here would never
        // please her.
        const CharId row = living ? living->uiBeautyId : need(tb::HaremOfCard.find(shown), noCard).ID;
        answer.ShakeRet.push_back({0, row.number(), std::uint32_t(locks[reel])});
    }
    // The result is read from the answer, so all reels must be in it by now.
    const SlotResult result(answer);
    // A spin that wins no card also discards the one before, with whatever was not yet scratched.
    game.scratchCard = result.winsCard() ? newScratchCard() : std::vector<CharId>{};
    answer.uiLottryIds = game.scratchCard;
    if (rowWith(role.m_kConcubines, &Concubine::uiBeautyId, result.paired)) {
        answer.uiAddFavor = favourOfPair;
        favour(role, result.paired, favourOfPair);
    }
    answer.uiFreeTimes = std::max(vipOf(account).KiddleRideFreeTimes - spins.free, 0);
    answer.uiCostTimes = vipOf(account).KiddleRideChargeTimes - spins.paid;
    answer.uiLeftMoney = role.m_uiMoney;
    answer.cConcubines = role.m_kConcubines;
    tellPower(account, answer);
    countAct(account, "V001"_id);
}

ANSWER(HaremGuaItem) {
    std::vector<CharId>& card = account.of<Reels>().scratchCard;
    for (const CharId scratched : request.uiItemIds) {
        if (!scratched) continue; // left covered
        // Taking the prize off the card refuses ids that aren't on it and keeps one from being
        // paid twice.
        demand(std::erase(card, scratched) > 0, noItems);
        if (auto prize = rewardOf(tb::BaoXiang[scratched])) {
            // Of an item the player gets a single piece, whatever number the row gives. Other
            // kinds keep theirs.
            if (prize->kind == RewardKind::item) prize->num = 1;
            pay(account, {*prize});
        }
    }
    // One answer uses up the card: places left covered are lost.
    card.clear();
}
