#include "engine/base/random.h"
#include "model/messages/harem.h"
#include "server/answers/harem.h"
#include "server/dealings.h"

#include <algorithm>

// The slot game of the harem, with its scratch card.

namespace {

struct Spins {
    int free = 0, paid = 0;
    FIELDS(free, paid)
};
struct Reels {
    std::vector<CharId> shown = std::vector<CharId>(4); // her card on each
    std::vector<CharId> scratchCard{};
    FIELDS(shown, scratchCard)
};

} // namespace

int spinsToday(LocalServer::Account& account) { return account.today<Spins>().free; }

ANSWER(EnterHaremShake) {
    const Spins& spins = account.today<Spins>();
    answer.uiFreeTimes = std::max(vipOf(account).KiddleRideFreeTimes - spins.free, 0);
    answer.uiCostTimes = vipOf(account).KiddleRideChargeTimes - spins.paid;
}

namespace {

// The first lock is free, each further one costs 50 diamonds more than the one before.
void paySpin(LocalServer::Account& account, int locks) {
    constexpr int price = 50;
    Spins& spins = account.today<Spins>();
    std::int64_t& diamonds = player(account).m_uiMoney;
    spend(diamonds, price * locks * (locks - 1) / 2, noDiamonds);
    if (spins.free < vipOf(account).KiddleRideFreeTimes) {
        ++spins.free;
        return;
    }
    demand(spins.paid < vipOf(account).KiddleRideChargeTimes, noTimes);
    ++spins.paid;
    spend(diamonds, price, noDiamonds);
}

// The beauties that the reels can show.
std::vector<CharId> girlsOnReels(const PlayerRecord& role) {
    std::vector<CharId> girls;
    for (const Concubine& girl : role.m_kConcubines)
        if (tb::Harem[girl.uiBeautyId].CardNation == ECardNation::None) girls.push_back(girl.uiCardID);
    demand(!girls.empty(), noCard);
    return girls;
}

} // namespace

// Each third spin is lucky. Three equal reels open a scratch card.
ANSWER(HaremShakeMsg) {
    constexpr int favourOfSpin = 100;
    Reels& game = account.of<Reels>();
    const Spins& spins = account.today<Spins>();
    PlayerRecord& role = player(account);
    std::vector<int> locks = request.uiIsLockIndex;
    locks.resize(game.shown.size());
    paySpin(account, int(std::ranges::count(locks, 1)));

    const auto girls = girlsOnReels(role);
    const auto rowOf = [&](CharId girl) {
        return need(rowWith(role.m_kConcubines, &Concubine::uiCardID, girl), noCard).uiBeautyId;
    };
    const bool lucky = (spins.free + spins.paid) % 3 == 0;
    for (std::size_t reel = 0; reel < locks.size(); ++reel) {
        CharId& shown = game.shown[reel];
        if (locks[reel] == 0) shown = lucky && reel > 0 ? game.shown[0] : chance::oneOf(girls);
        answer.ShakeRet.push_back({0, rowOf(shown).number(), std::uint32_t(locks[reel])});
    }
    game.scratchCard.clear();
    if (std::ranges::count(game.shown, game.shown[1]) >= 3)
        while (game.scratchCard.size() < 5) {
            const CharId prize = rowFrom("RK11"_id).ID;
            if (std::ranges::count(game.scratchCard, prize) == 0) game.scratchCard.push_back(prize);
        }
    answer.uiLottryIds = game.scratchCard;
    answer.uiAddFavor = favourOfSpin;
    favour(role, rowOf(game.shown[1]), favourOfSpin);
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
        demand(std::erase(card, scratched) > 0, noItems);
        if (auto prize = rewardOf(tb::BaoXiang[scratched])) {
            if (prize->kind == RewardKind::item) prize->num = 1;
            pay(account, {*prize});
        }
    }
    card.clear();
}
