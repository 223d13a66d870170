/*
 * Answers the requests of the activity pages, the sign-in calendar, the tasks, the flash sale and
 * the lucky wheel's totals. Listing handlers send offers with their claim ids and taken flags;
 * claiming handlers take an id or a step back, book it for the account and pay. The reward is
 * worked out again from that id or step, so a listing and its claim must keep to the same formula.
 * Claims is one set shared by several pages, which is why each page has its own range of ids.
 */
#include "model/messages/activities.h"

#include "engine/base/clock.h"
#include "model/levels.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/Details.h"

#include <algorithm>
#include <set>

// Activities, signing in, tasks and the flash sale. Every goal of an activity is reached.

namespace {

// These go out in two ways: thrown in Refused, which leaves the handler at once, or put in
// answer.result, which lets it go on filling the answer.
enum Refusal { notDone = 8304, taken = 8433, alreadySigned = 8497, nothingMissed = 8498 };

constexpr int aWeek = 7 * 24 * 3600;

// Both the listings and the claims call this, so what is shown is what is paid. Everything grows
// with the step: step 3 gives 3 of I040, 30 of I501, 60 m_uiMoney's worth in uiMoneys and 30,000
// gold.
RewardInfo goods(int step) {
    return {.uiRewardItemIDs = {"I040"_id, "I501"_id},
            .uiRewardItemCounts = {step, 10 * step},
            .uiMoneys = 20 * step,
            .uiGolds = 10'000 * step,
            .uiConValue1 = 100 * step};
}

// What the player has claimed, by the id that names the claim.
struct Claims {
    std::set<std::uint32_t> done;
    // Tests and books in one go: insert reports false for an id that is already there, so callers
    // pay only when this is true.
    bool add(std::uint32_t id) { return done.insert(id).second; }
    bool has(std::uint32_t id) const { return done.contains(id); }
};

} // namespace

// ---- the older list -----------------------------------------------------------------------------------------------

namespace {

// The older list shows this reward for every entry and AcitvityGet pays the same one.
const std::vector<ActivityAttachment> sample{{DF::MAILATTACHTYPE::SAT_ITEM_GIFT, "I040"_id.number(), 3},
                                             {DF::MAILATTACHTYPE::SAT_GOLD_GIFT, 0, 10'000}};
enum OldActivity { daily = 1, race = 2 };

} // namespace

ANSWER(AcitvityList) {
    using State = DF::GAMEACTIVITYSTATE;
    answer.kInfo = {{daily, State::GAS_UNDERWAY, 0, aWeek, "bt_meirihuodong_normal", "每日犒赏"},
                    {race, State::GAS_NOT_START, 3600, aWeek, "bt_zhanlipaihang_normal", "战力争锋"}};
    answer.iCommonActivityBeginLeftSec = account.role->iCommonActivityBeginLeftSec;
    answer.iCommonActivityEndLeftSec = account.role->iCommonActivityEndLeftSec;
}

ANSWER(AcitvityInfo) {
    answer.uiCollectType = 2;
    // Only the race has a page of its own, with one prize for place 1 and one for places 2 to 10.
    // Any other id falls through to the daily page.
    if (request.uiActivityListID == race) {
        answer.acActivityName = "战力争锋";
        answer.acActivityContent = "活动结束时，战力靠前的主公可得奖励。";
        answer.uiActivityType = DF::ACTIVITYTPYE::A_GATHER;
        answer.kRewardInfo = {{{{DF::ACTIVITYTIAOTPYE::A_SHENBIN, 1, 1}}, sample},
                              {{{DF::ACTIVITYTIAOTPYE::A_SHENBIN, 2, 10}}, sample}};
        return;
    }
    answer.acActivityName = "每日犒赏";
    answer.acActivityContent = "活动期间每日登录，都有犒赏。";
    answer.uiActivityType = DF::ACTIVITYTPYE::A_LAST;
    for (std::uint32_t day = 1; day <= 3; ++day) {
        // The bare day number, 1 to 3, is the claim id here; the wheel's claims start at 101 and
        // the centre's are built on perKind, so they stay apart in the shared set. All three days
        // can be claimed at once, whatever the date.
        const bool isTaken = account.of<Claims>().has(day);
        answer.kAllActivityInfo.push_back(
            {"第" + std::to_string(day) + "天",
             isTaken ? DF::ACTIVITYREWARDSTATUS::GARS_REWARD_HAS_GET : DF::ACTIVITYREWARDSTATUS::GARS_REWARD_CAN_GET,
             day, sample});
    }
}

ANSWER(AcitvityGet) {
    // The claim is booked before anything is paid, and a repeated one is thrown out here with
    // nothing changed.
    if (!account.of<Claims>().add(request.uiActivityID)) throw Refused{taken};
    answer.kRewardInfo = sample;
    pay(account, rewardsOf(sample));
}

// ---- the activity centre ------------------------------------------------------------------------------------------
// A claim is named by the activity's kind and its step. The screen that sent it books the reward.

namespace {

constexpr int steps = 5;

constexpr std::uint32_t perKind = 100'000; // a number of four digits would read as a text
// Kind and step share one number and can be split again: kind 2, step 3 becomes 200003, and
// dividing by perKind gives 2 with remainder 3. A step must stay below perKind or it would run
// into the next kind.
CharId claimOf(EOpenningActivityType kind, int step) {
    return CharId(perKind * std::uint32_t(kind) + std::uint32_t(step));
}

} // namespace

ANSWER(AcitvityNewMsg) {
    answer.kActivityTBInfo.assign(tb::ActivityTB.begin(), tb::ActivityTB.end());
    for (const ActivityTBRow& row : tb::ActivityTB) answer.uiActivityTypeInfo.push_back({row.OpenningActivityType, 1});
}

ANSWER(AcitvityNewInfoMsg) {
    answer.ileftSec = aWeek;
    answer.uiRank = 3;
    answer.uiConRechargeDay = 1;
    answer.uiTodayRechargeValue = 1000;
    // This kind has nothing to claim. Its details carry one multiplier each, seven in all, so it
    // returns before the steps are listed.
    if (request.uiSubActivityType == EOpenningActivityType::ACTIVITY_TYPE_MOREDROP) {
        for (const int multiplier : {2, 2, 1, 2, 1, 3, 1}) answer.uiActivityDetailInfo.push_back({multiplier});
        return;
    }
    for (int step = 1; step <= steps; ++step) {
        const CharId claim = claimOf(request.uiSubActivityType, step);
        answer.uiActivityDetailInfo.push_back({.uiActivityID = claim,
                                               .uiIsGet = account.of<Claims>().has(claim.number()),
                                               .uiTotalRechargeValue = 1000,
                                               .acRankName = people()[std::size_t(step)].m_acPlayerName,
                                               .RewardInfo = goods(step)});
        // goods fills only uiConValue1, so the second value is added afterwards with the same
        // amount, 200 at step 2.
        answer.uiActivityDetailInfo.back().RewardInfo.uiConValue2 = 100 * step;
    }
}

ANSWER(AcitvityNewGetMsg) {
    // The type is set before the claim is tested, so a refused answer still says which activity it
    // belongs to.
    answer.uiActivityType = EOpenningActivityType(request.uiActivityID.number() / perKind);
    if (account.of<Claims>().add(request.uiActivityID.number()))
        pay(account, rewardsOf(goods(int(request.uiActivityID.number() % perKind))));
    else
        answer.result = taken;
}

namespace {

// Lists seven days with three steps each, 21 rows, for either of the two daily pages. They differ
// only in kind, which keeps their claims apart.
void listDays(const Claims& claims, EOpenningActivityType kind, MeiRChongZhiEnter::Answer& answer) {
    const LocalDate now = wallTime::local();
    answer.uiToday = 3;
    answer.ileftSec = aWeek;
    for (int day = 1; day <= 7; ++day) {
        // The third entry is today, in step with uiToday: on the 10th the list runs from the 8th
        // to the 14th.
        answer.uiDayCostInfo.push_back({now.month, now.day - 3 + day, 1000, 1000});
        for (int step = 1; step <= 3; ++step) {
            // Day and step are packed into the step part of the claim: day 4, step 2 gives 42. The
            // last digit is the step, so there can be at most nine steps a day.
            const CharId claim = claimOf(kind, 10 * day + step);
            DayReward row;
            // This assignment replaces the whole RewardInfo part of the row, so the id and the
            // flags have to be set after it.
            static_cast<RewardInfo&>(row) = goods(step);
            row.m_uiID = claim;
            row.uiDay = day;
            row.uiIsGet = claims.has(claim.number());
            answer.uiActivityDetailInfo.push_back(row);
        }
    }
}

void claimDay(LocalServer::Account& account, CharId claim, MeiRChongZhiGet::Answer& answer) {
    answer.uiActivityID = claim;
    if (account.of<Claims>().add(claim.number()))
        pay(account, rewardsOf(goods(int(claim.number() % 10))));
    else
        answer.result = taken;
}

} // namespace

ANSWER(MeiRChongZhiEnter) {
    listDays(account.of<Claims>(), EOpenningActivityType::ACTIVITY_TYPE_DAILY_ACCUM_COST, answer);
}
ANSWER(MeiRChongZhiGet) { claimDay(account, request.uiActivityID, answer); }
ANSWER(MeiRLianXuChongZhiEnter) {
    listDays(account.of<Claims>(), EOpenningActivityType::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE, answer);
}
ANSWER(MeiRLianXuChongZhiGet) { claimDay(account, request.uiActivityID, answer); }

// ---- signing in ---------------------------------------------------------------------------------------------------

namespace {

// A player's sign-in calendar of 30 days. rewards and days run side by side, and day n is found at
// index n - 1 in both.
struct Month {
    std::vector<CheckInReward> rewards;
    std::vector<QianDaoEnter::Day> days;

    Month() : days(30) {
        for (int day = 1; day <= int(days.size()); ++day) {
            CheckInReward reward{.m_uiMouth = wallTime::local().month};
            // The rewards go round every five days: goods on the first, then gold, diamonds,
            // experience and a card. Those counted by day grow through the month, so day 2 gives
            // 2,000 gold and day 27 gives 27,000.
            switch (day % 5) {
            case 0:
                reward.m_uiRewardGoodsID1 = "H030"_id;
                reward.m_eRewardGoodsStyle1 = ERewardGoodsStyle::RIS_CARD;
                reward.m_uiRewardGoodsNum1 = 1;
                break;
            case 1:
                reward.m_uiRewardGoodsID1 = "I040"_id;
                reward.m_eRewardGoodsStyle1 = ERewardGoodsStyle::RGS_ITEM;
                reward.m_uiRewardGoodsNum1 = 2;
                reward.m_uiIsDouble = 1;
                // The rank needed for doubling varies with the day: day 6 asks for 2, while day 16
                // asks for 0.
                reward.m_uiLimitVipLevel = day % 4;
                reward.m_uiBet = 2;
                break;
            case 2: reward.m_uiGolds = 1000 * day; break;
            case 3: reward.m_uiDiamonds = 5 * day; break;
            case 4: reward.m_uiExp = 500 * day; break;
            }
            rewards.push_back(reward);
        }
    }
};

void payDay(LocalServer::Account& account, const CheckInReward& day) {
    // The calls below name no account, so this has to come first and live until the last of them.
    const ActingFor theirs(account);
    // Doubling needs both the day's mark and the rank. On day 6 a player of VIP rank 2 gets 4 of
    // I040, one of rank 1 gets 2.
    const bool isDoubled = day.m_uiIsDouble == 1 && gameUtil::getVipRank() >= day.m_uiLimitVipLevel;
    const std::int64_t times = isDoubled ? day.m_uiBet : 1;
    player().m_uiGold += times * day.m_uiGolds;
    player().m_uiMoney += times * day.m_uiDiamonds;
    player().m_uiCampExp += times * day.m_uiExp;
    gameUtil::applyRewards(
        rewardsOf(kindOf(day.m_eRewardGoodsStyle1), day.m_uiRewardGoodsID1, times * day.m_uiRewardGoodsNum1));
}

// The calendar has no 31st day, so the 31st counts as day 30 and the index stays in range.
int today(const Month& month) { return std::min(wallTime::local().day, int(month.days.size())); }

} // namespace

ANSWER(QianDaoEnter) {
    const Month& month = account.of<Month>();
    answer.uiToday = today(month);
    answer.uiIsCheckIn = month.days[std::size_t(answer.uiToday - 1)].uiGet;
    answer.kCheckInRewardInfos = month.rewards;
    answer.kCheckInGetInfos = month.days;
}

ANSWER(QianDaoGet) {
    Month& month = account.of<Month>();
    // The earliest day not yet signed. If there is none, this is end() and the day below becomes
    // 31, which is past any today and so is refused.
    const auto missed = std::ranges::find(month.days, 0, &QianDaoEnter::Day::uiGet);
    const int day = request.uiType == SignIn::today ? today(month) : int(missed - month.days.begin()) + 1;
    // The order matters: the first test stops day 31 before the second one would read past the end
    // of the list.
    if (day > today(month) || month.days[std::size_t(day - 1)].uiGet != 0)
        throw Refused{request.uiType == SignIn::today ? alreadySigned : nothingMissed};
    month.days[std::size_t(day - 1)].uiGet = 1;
    account.role->uiCheckInIsGet = 0;
    // Only making up for a missed day costs diamonds. The reward is then that day's own, not
    // today's: with days 1 to 4 signed on the 9th, day 5 is paid.
    if (request.uiType == SignIn::missedDay) player(account).m_uiMoney -= gameUtil::getSundryNum("A034"_id);
    payDay(account, month.rewards[std::size_t(day - 1)]);
    answer.uiCheckDay = day;
    // This tells of today and not of the day just signed, since after a missed day today's own
    // reward may still be waiting.
    answer.uiIsCheckIn = month.days[std::size_t(today(month) - 1)].uiGet;
    answer.kCheckInGetInfos = month.days;
}

ANSWER(LoginReward) {
    LandReward& login = player(account).m_kLandRewards.at(0);
    // The row is looked up for the day after the last one claimed. Past the end of the table there
    // is none, and the claim is refused before the count or the flag changes.
    const auto row = std::ranges::find(tb::Details, login.uiDayNum + 1, &DetailsRow::LastTime);
    if (!login.bCanGet || row == tb::Details.end()) throw Refused{taken};
    ++login.uiDayNum;
    login.bCanGet = false;
    Rewards won{{.kind = DF::DROPTYPE::ESTAGEDROPTYPE_GOLD, .num = row->Golds},
                {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_DIAMOND, .num = row->Diamonds}};
    // The goods of a row sit in slots 1 to 4. A slot without a known kind or without an id is left
    // out.
    for (int i = 1; i <= 4; ++i)
        if (const auto kind = kindOf(row->RewardGoodsStyle[i]); kind && row->RewardGoodsID[i])
            won.push_back({.kind = *kind, .id = row->RewardGoodsID[i], .num = row->RewardGoodsNum[i]});
    pay(account, won);
}

// ---- tasks --------------------------------------------------------------------------------------------------------

ANSWER(vitalityList) {
    answer.m_kVitalities = player(account).m_kVitalities;
    answer.m_kReward = player(account).m_kReward;
    answer.uiWeekScore = player(account).m_uiScore;
}

ANSWER(BuyWeekVitality) {
    constexpr int full = 600, pricePerPoint = 5;
    PlayerRecord& role = player(account);
    // The missing points are bought all at once: from 450 to 600 costs 5 * 150 = 750. The price is
    // fixed before the score is raised below.
    const int price = pricePerPoint * (full - role.m_uiScore);
    if (role.m_uiMoney < price) throw Refused{noDiamonds};
    answer.uiScore = role.m_uiScore = full;
    answer.uiMoney = role.m_uiMoney -= price;
}

ANSWER(GetTaskMsg) {
    answer.taskClassify = request.taskClassify;
    // Every task of the asked class gets the same two numbers, so the list does not depend on the
    // player.
    for (const TaskRow& task : tb::Task)
        if (task.TaskClassify == request.taskClassify) answer.tasks.push_back({task.ID, 3, 0});
}

// The screen that claims books the rewards.
ANSWER(SendReward) {
    for (const CharId id : request.reward) {
        const TaskRow* task = tb::Task.find(id);
        std::vector<CharId>& claimed = player(account).m_kReward;
        // One bad id does not stop the others: an unknown or claimed task sets the result and is
        // skipped, and the rest are still paid. An id sent twice in one request is caught too, as
        // the first is already in claimed.
        if (!task || std::ranges::find(claimed, id) != claimed.end()) {
            answer.result = notDone;
            continue;
        }
        claimed.push_back(id);
        pay(account, rewardsOf(*task));
    }
}

// ---- the flash sale -----------------------------------------------------------------------------------------------

namespace {

// bought counts the free purchase too and chooses the next prize; hadFree turns true with the
// first purchase and stays so.
struct Sale {
    int bought = 0;
    bool hadFree = false;
};
constexpr int saleType = 1;

} // namespace

ANSWER(FlashSale) {
    const Sale& sale = account.of<Sale>();
    answer.uiExtractType = saleType;
    answer.uiReward.assign(tb::Panicbuy.begin(), tb::Panicbuy.end());
    answer.uiExtractCount = sale.bought;
    // These are fixed values and no countdown: 0 until the free purchase is used, 3600 from then
    // on.
    answer.uiFreeRemainTime = sale.hadFree ? 3600 : 0;
    answer.uiActivitiyRemainTime = account.role->uiTimelyExtractRemainTime;
    answer.iRank = sale.bought == 0 ? -1 : 3;
}

// Each purchase brings a golden fragment and the next prize; the screen books the prize.
ANSWER(FlashSaleLottery) {
    constexpr int price = 280;
    Sale& sale = account.of<Sale>();
    PlayerRecord& role = player(account);
    // The first purchase is free, so the balance is tested and charged only once hadFree is set.
    // The test comes before any change.
    if (sale.hadFree && role.m_uiMoney < price) throw Refused{noDiamonds};
    if (sale.hadFree) role.m_uiMoney -= price;
    sale.hadFree = true;
    // Pointers into the table, not copies, so prize stays good for the rest of the handler. At
    // least one row must be of saleType, or the remainder below would divide by zero.
    std::vector<const PanicbuyRow*> prizes;
    for (const PanicbuyRow& row : tb::Panicbuy)
        if (row.LotteryType == saleType) prizes.push_back(&row);
    // The prizes come in table order and start again after the last: with three of them, the
    // fourth purchase brings the first one again.
    const PanicbuyRow& prize = *prizes[std::size_t(sale.bought++) % prizes.size()];
    if (const auto won = rewardOf(prize)) pay(account, {*won, {.id = "I041"_id}});
    answer.uiData = {prize.ID};
    answer.uiItemId = "I041"_id;
    answer.uiItemSize = 1;
    answer.uiExtractCount = sale.bought;
    answer.iRank = 3;
    answer.iFreeRemainTime = 3600;
    answer.iActivitiyRemainTime = account.role->uiTimelyExtractRemainTime;
    // Read last, so that it counts the price and whatever pay has changed.
    answer.uiMoney = player(account).m_uiMoney;
}

ANSWER(FlashSaleRank) {
    // Ten places with falling counts, from 60 for the first to 15 for the tenth.
    for (int i = 0; i < 10; ++i) answer.kRanks.push_back({i + 1, people()[std::size_t(i)].m_acPlayerName, 60 - 5 * i});
    RankReward band{.ActivityType = saleType, .RankFrom = 1, .RankTo = 1};
    band.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_CARD;
    band.RewardID[1] = "H008"_id;
    band.TEWARD_TYPE[2] = ETEWARD_TYPE::TEWARD_TYPE_ITEM;
    band.RewardID[2] = "I041"_id;
    band.Counts[2] = 20;
    // The list takes a copy, so band can be changed for places 2 to 10 afterwards. They keep the
    // same card and the 20 fragments.
    answer.uiRankRewardRes = {band};
    band.RankFrom = 2;
    band.RankTo = 10;
    answer.uiRankRewardRes.push_back(band);
}

// ---- what the lucky wheel pays for many turns ---------------------------------------------------------------------

ANSWER(TotalRewardPool) {
    answer.uiTurnPlateCount = 60;
    // Four steps at 25, 50, 75 and 100 turns. Their claims are numbered 101 to 104, clear of the
    // days 1 to 3 of the older list in the same set.
    for (int step = 1; step <= 4; ++step)
        answer.akRewardInfo.push_back({.m_uiSerial = step,
                                       .m_uiReciveCounts = 25 * step,
                                       .uiRewardAmount = 100,
                                       .uiRewardGetFlag = account.of<Claims>().has(std::uint32_t(step + 100)),
                                       .m_uiGoldRewardCounts = 10'000 * step,
                                       .m_uiDiamondRewardCounts = 20 * step,
                                       .kItemInfo = {{"I040"_id, step}}});
}

ANSWER(TotalRewardPoolGet) {
    answer.uiRewardAmount = 99;
    if (!account.of<Claims>().add(std::uint32_t(request.uiSerial + 100))) throw Refused{taken};
    // These sums repeat the ones listed in TotalRewardPool and must change along with them: serial
    // 3 pays 3 of I040, 30,000 gold and 60 diamonds.
    pay(account, {{.id = "I040"_id, .num = request.uiSerial},
                  {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_GOLD, .num = 10'000 * request.uiSerial},
                  {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_DIAMOND, .num = 20 * request.uiSerial}});
}
