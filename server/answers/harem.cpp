#include "model/messages/harem.h"

#include "engine/base/random.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/Harem.h"
#include "tables/Mall.h"
#include "tables/Stage.h"
#include "tables/VipExp.h"

#include <algorithm>

// The harem: presents and favour, banquets, the slot game with its scratch card, and votes for the beauties.

namespace {

struct Favours {
    int courtsToday = 0, courts = 0;
    int spins = 0, paidSpins = 0;
    std::vector<CharId> reels = std::vector<CharId>(4); // her card on each
    std::vector<CharId> scratchCard{};
    std::vector<CharId> claimed{}; // rewards of favour levels
};

const VipExpRow& vipOf(LocalServer::Account& account) {
    return tb::VipExp[gameUtil::getVipRankByVipExp(player(account).m_uiVipEXP) + 1];
}

// Favour lifts a beauty from row to row.
Concubine& favour(PlayerRecord& role, CharId beauty, std::int64_t amount) {
    Concubine& girl = need(rowWith(role.m_kConcubines, &Concubine::uiBeautyId, beauty), noCard);
    const auto& levels = tb::HaremOfCard.all(girl.uiCardID);
    std::int64_t left = girl.uiFavor + amount;
    auto level = std::ranges::find(levels, girl.uiBeautyId, &HaremRow::ID);
    while (std::next(level) != levels.end() && left >= (*level)->Exp) {
        left -= (*level)->Exp;
        ++level;
        ++role.m_uiHaremLv;
    }
    girl.uiBeautyId = (*level)->ID;
    girl.uiFavor = int(std::min<std::int64_t>(left, (*level)->Exp));
    girl.LvUpExp = (*level)->Exp;
    return girl;
}

} // namespace

ANSWER(HaremInfo) {
    constexpr CharId starters[] = {"H103"_id, "H104"_id, "H105"_id};
    PlayerRecord& role = player(account);
    if (request.uiIndex >= 1 && request.uiIndex <= 3) {
        const Reward card{.kind = DF::DROPTYPE::ESTAGEDROPTYPE_CARD, .id = starters[request.uiIndex - 1]};
        answer.kCard = {.m_iSlotId = giveInSlot(account, card).slot.value_or(0), .m_uiCardId = card.id};
    }
    const Favours& favours = account.of<Favours>();
    answer.cConcubines = role.m_kConcubines;
    answer.uiLeftFreeTimes = role.m_uiHaremLotteryTimes = vipOf(account).KiddleRideFreeTimes - favours.spins;
    answer.uiRemainPapapaNums = role.m_uiRemainPapapaNums;
    answer.uiAddFavorLeftTimes = vipOf(account).HaremChargeTimes - favours.courtsToday;
    answer.uiAddFavorTotalTimes = favours.courts;
}

ANSWER(HaremAddFavorRet) {
    Favours& favours = account.of<Favours>();
    PlayerRecord& role = player(account);
    demand(favours.courtsToday < vipOf(account).HaremChargeTimes, noTimes);
    const auto* price = gameUtil::getDiamondWithTimes(favours.courtsToday + 1, EChangeToType::CHANGERTO_FAVOR);
    spend(role.m_uiMoney, need(price, noTimes).ConsumeDiamond, noDiamonds);
    answer.uiCrit = chance::between(1, 5) == 1 ? 2 : 1;
    favour(role, request.uiBeautyID, gameUtil::getFavorTotal(favours.courts) * answer.uiCrit);
    ++favours.courtsToday;
    ++favours.courts;
    answer.cConcubines = role.m_kConcubines;
    answer.uiMoney = role.m_uiMoney;
    answer.uiAddFavorLeftTimes = vipOf(account).HaremChargeTimes - favours.courtsToday;
    answer.uiAddFavorTotalTimes = favours.courts;
    answer.uiLeaderCardId = role.m_uiLeaderCard;
    tellPower(account, answer);
}

ANSWER(HaremItemUse) {
    PlayerRecord& role = player(account);
    takeItem(role, request.m_uiItemId, 1);
    answer.uiBeautyID = favour(role, request.m_uiBeautyId, tb::Item[request.m_uiItemId].AddEffect).uiBeautyId;
    countAct(account, "V002"_id);
    answer.uiItemID = request.m_uiItemId;
    answer.cConcubines = role.m_kConcubines;
    answer.uiHaremLv = role.m_uiHaremLv;
    answer.uiLeaderCardId = role.m_uiLeaderCard;
    tellPower(account, answer);
}

ANSWER(HaremPapapa) {
    constexpr int stamina = 60, pleasure = 3000;
    PlayerRecord& role = player(account);
    spend(role.m_uiRemainPapapaNums, 1, noTimes);
    role.m_uiStamina += stamina;
    favour(role, request.m_uiBeautyId, pleasure);
    answer.uiStamina = role.m_uiStamina;
    answer.cConcubines = role.m_kConcubines;
    answer.uiRemainPapapaNums = role.m_uiRemainPapapaNums;
    answer.uiLeaderCardId = role.m_uiLeaderCard;
    tellPower(account, answer);
}

ANSWER(HaremGetGold) {
    constexpr int gold = 5000;
    player(account).m_uiGold += gold;
    answer.uiGolds = gold;
    answer.uiMoney = 0;
}

// ---- the slot game ------------------------------------------------------------------------------------------------

ANSWER(EnterHaremShake) {
    const Favours& favours = account.of<Favours>();
    answer.uiFreeTimes = std::max(vipOf(account).KiddleRideFreeTimes - favours.spins, 0);
    answer.uiCostTimes = vipOf(account).KiddleRideChargeTimes - favours.paidSpins;
}

namespace {

// The first lock is free, each further one costs 50 diamonds more than the one before.
void paySpin(LocalServer::Account& account, int locks) {
    constexpr int price = 50;
    Favours& favours = account.of<Favours>();
    std::int64_t& diamonds = player(account).m_uiMoney;
    spend(diamonds, price * locks * (locks - 1) / 2, noDiamonds);
    if (favours.spins < vipOf(account).KiddleRideFreeTimes) {
        ++favours.spins;
        return;
    }
    demand(favours.paidSpins < vipOf(account).KiddleRideChargeTimes, noTimes);
    ++favours.paidSpins;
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
    Favours& favours = account.of<Favours>();
    PlayerRecord& role = player(account);
    std::vector<int> locks = request.uiIsLockIndex;
    locks.resize(favours.reels.size());
    paySpin(account, int(std::ranges::count(locks, 1)));

    const auto girls = girlsOnReels(role);
    const auto rowOf = [&](CharId girl) {
        return need(rowWith(role.m_kConcubines, &Concubine::uiCardID, girl), noCard).uiBeautyId;
    };
    const bool lucky = (favours.spins + favours.paidSpins) % 3 == 0;
    for (std::size_t reel = 0; reel < locks.size(); ++reel) {
        CharId& shown = favours.reels[reel];
        if (locks[reel] == 0) shown = lucky && reel > 0 ? favours.reels[0] : chance::oneOf(girls);
        answer.ShakeRet.push_back({0, rowOf(shown).number(), std::uint32_t(locks[reel])});
    }
    favours.scratchCard.clear();
    if (std::ranges::count(favours.reels, favours.reels[1]) >= 3)
        for (const BaoXiangRow* prize : tb::BaoXiangOfPool.all("RK11"_id)) favours.scratchCard.push_back(prize->ID);
    answer.uiLottryIds = favours.scratchCard;
    answer.uiAddFavor = favourOfSpin;
    favour(role, rowOf(favours.reels[1]), favourOfSpin);
    answer.uiFreeTimes = std::max(vipOf(account).KiddleRideFreeTimes - favours.spins, 0);
    answer.uiCostTimes = vipOf(account).KiddleRideChargeTimes - favours.paidSpins;
    answer.uiLeftMoney = role.m_uiMoney;
    answer.cConcubines = role.m_kConcubines;
    tellPower(account, answer);
    countAct(account, "V001"_id);
}

ANSWER(HaremGuaItem) {
    std::vector<CharId>& card = account.of<Favours>().scratchCard;
    for (const CharId scratched : request.uiItemIds) {
        demand(std::ranges::count(card, scratched) > 0, noItems);
        if (auto prize = rewardOf(tb::BaoXiang[scratched])) {
            if (prize->kind == DF::DROPTYPE::ESTAGEDROPTYPE_ITEM) prize->num = 1;
            pay(account, {*prize});
        }
    }
    card.clear();
}

// ---- favour levels, stages and votes ------------------------------------------------------------------------------

ANSWER(HaremStageExpend) {
    answer.uiLeftCounts = DF::MAX_LIMIT_HAREMSTAGENUM;
    for (const StageInfo& progress : player(account).m_kStageInfo)
        if (const StageRow* stage = tb::Stage.find(progress.uiStageID);
            stage && stage->StageType == EStageType::StageGirl)
            answer.uiLeftCounts = std::max(answer.uiLeftCounts - progress.uiWinDay, 0);
    answer.uiNextRevertSeconds = 3600;
}

ANSWER(HaremHaoGan) { answer.uiData = account.of<Favours>().claimed; }

ANSWER(HaremHaoGanGet) {
    std::vector<CharId>& claimed = account.of<Favours>().claimed;
    const HaremRow& level = tb::Harem[request.uiBeautyId];
    const Concubine& girl = need(rowWith(player(account).m_kConcubines, &Concubine::uiCardID, level.CardID), noCard);
    demand(tb::Harem[girl.uiBeautyId].Level >= level.Level, noLevel);
    demand(std::ranges::count(claimed, level.ID) == 0, alreadyTaken);
    claimed.push_back(level.ID);
    if (const auto reward = rewardOf(level)) pay(account, {*reward});
    answer.uiBeautyId = level.ID;
}

ANSWER(GetSupportInfo) {
    constexpr int votesToday = 999;
    for (const MallRow* girl : tb::MallOfState.all(EGoodsState(23))) {
        answer.mallPayInfos.push_back({girl->ID, votesToday});
        answer.kSupportRank.push_back({girl->ID, 5000 - 400 * std::int64_t(answer.kSupportRank.size())});
    }
    answer.DKBeginTime = "3月1日";
    answer.DKEndTime = "3月7日";
}
