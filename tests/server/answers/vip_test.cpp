/*
 * Reads the privileges that the VIP page lists for a rank and measures each one through real
 * requests. The fixture lifts both sides to a rank and lets a night pass; the test then opens the
 * daily letter, collects the page's lines and has every line rebuilt from what the game really
 * gives. A promise is kept when the rebuilt text equals the line. The ranks are taken in rising
 * order, because the gift claimed at the end of a round decides which page opens next.
 */
#include "engine/ui/Scroll.h"
#include "model/draws.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/arena.h"
#include "model/messages/battle.h"
#include "model/messages/cards.h"
#include "model/messages/harem.h"
#include "model/messages/shops.h"
#include "tables/VipExp.h"
#include "tests/support/AnswersTest.h"

#include <functional>
#include <sstream>

namespace {

enum Result { noTimes = 29 };

// Holds what the rules need to remember between steps: the size of the card bag at rank 0 and the
// contents of the last daily letter.
class VipTest : public AnswersTest {
protected:
    // The comma sets the order: first down to rank 0, then the limit is read, as the basis for the
    // bag's growth at higher ranks.
    VipTest() { bagAtFirst_ = (reach(0), getCardBagLimit()); }

    // Both sides get the total experience of the rank; rank 0 needs none and skips the table. A
    // day passes so that daily counts and letters belong to the new rank, and the request for mail
    // gives the server occasion to deal with it.
    void reach(int rank) { // and spends a night there
        for (PlayerRecord* role : bothSides()) role->m_uiVipEXP = rank == 0 ? 0 : tb::VipExp[rank].TotalExp;
        clock.advance(24 * 3600);
        lr.req(GetMail{});
        frames(0.1);
        // Refilled at every rank, so that no exchange or draw fails for lack of diamonds and looks
        // like a broken promise.
        player(*account).m_uiMoney = 100'000;
        *roleDate = *account->role; // as at a login
    }

    // "1.擂台付费挑战25次" and so on, without their numbers. The page opens at the first gift that waits.
    std::vector<std::string> promises() {
        pages::show("vipLayout");
        frames(1);
        std::istringstream text(
            director.running()->get<PageView>("pvw_levels").page(1).get<Text>("lbl_privileges").text());
        std::vector<std::string> lines;
        // Cuts through the first dot. In a line without one, find gives npos, and npos + 1 wraps
        // to 0, so the line stays whole.
        for (std::string line; std::getline(text, line);) lines.push_back(line.substr(line.find('.') + 1));
        // Leaves the page, so that the next call shows it anew with the gift that waits by then.
        game.replaceScene(make<BaseScene>("anyScene"));
        frames(1);
        return lines;
    }

    // What really comes of a promise, in the page's own words.
    std::string kept(const std::string& promise) {
        // Takes the first number of the line, 25 in the example above. Without a digit the pointer
        // stops at the end of the text and atoi gives 0.
        const int number = std::atoi(promise.c_str() + std::min(promise.find_first_of("0123456789"), promise.size()));
        const auto times = [](int count) { return std::to_string(count) + "次"; };
        // Each rule gives the text that should follow its name. Most measure the number on their
        // own; the two exchanges need the promised one to test its limit.
        const std::pair<const char*, std::function<std::string()>> rules[]{
            {"开启自动千里走单骑", [&] { return getVipPrivileges().AdventureActivated ? "" : "没有"; }},
            {"开启土豪点将",
             [&] {
                 return ask(CardLottery{richDraw, 1, 1, 0}).result == 0 ? "" : "没有";
             }},
            {"擂台付费挑战", [&] { return times(ask(QueryArena{}).uiPayLeftNumBattle); }},
            {"走单骑军营经验", [&] { return std::to_string(*ask(RidingAlone{}).uiAddCampExp / 50) + "倍"; }},
            {"走单骑金币", [&] { return std::to_string(*ask(RidingAlone{}).uiAddMoney / 100) + "倍"; }},
            {"每日采矿", [&] { return times(lastExchange(1, number)); }},
            {"每日练兵", [&] { return times(lastExchange(2, number)); }},
            {"卡牌背包增加", [&] { return std::to_string(getCardBagLimit() - bagAtFirst_) + "个"; }},
            {"后宫付费讨好", [&] { return times(ask(HaremInfo{}).uiAddFavorLeftTimes); }},
            {"百层塔付费挑战", [&] { return times(roleDate->towerProgressInfo.uiCTimes); }},
            {"百层塔免费挑战", [&] { return times(roleDate->towerProgressInfo.uiFTimes); }},
            {"灯笼机付费次数", [&] { return times(ask(EnterHaremShake{}).uiCostTimes); }},
            {"灯笼机免费次数", [&] { return times(ask(EnterHaremShake{}).uiFreeTimes); }},
            {"每日购买体力", [&] { return times(staminaPurchases()); }},
            {"强化暴击", [&] { return steps(); }},
        };
        // The first name that begins the line decides, and the result is put together from name
        // and measurement, so any other number or unit shows up as a difference.
        for (const auto& [name, rule] : rules)
            if (promise.starts_with(name)) return name + rule();
        for (const auto& [item, count] : letter_)
            if (promise.starts_with("每日可领取" + getItem(item).Name))
                return "每日可领取" + getItem(item).Name + std::to_string(count) + "个";
        // This matches no line of the page, so a promise without a rule fails the test instead of
        // being passed over.
        return "nobody keeps it";
    }

    // The contents are found by comparing the bag before and after taking the letter's
    // attachments. The old list is emptied first, or items of an earlier rank would vouch for this
    // one.
    void openLetter() { // that came with the night
        letter_.clear();
        // The list is copied, since the requests inside the loop could change the one that the
        // answer refers to.
        for (const Mail& mail : std::vector(ask(GetMail{}).mails)) {
            if (!mail.Content.starts_with("VIP" + std::to_string(getVipRank()) + "级每日礼包")) continue;
            auto before = player().m_kItems;
            ask(UseMail{mail.mailId, MailUse::take});
            for (const ItemInfo& item : player().m_kItems) {
                const ItemInfo* old = rowWith(before, &ItemInfo::m_uiItemID, item.m_uiItemID);
                // An item that was not in the bag counts from 0, one that grew counts by its
                // growth: from 3 to 8 gives 5.
                if (const auto more = item.m_uiNum - (old ? old->m_uiNum : 0); more > 0)
                    letter_.emplace_back(item.m_uiItemID, more);
            }
        }
    }

private:
    // Gold and camp experience for diamonds: whether the last one of the day is the one that was promised.
    int lastExchange(int kind, int promised) {
        // Starts one short of the promise: for 25 the count is set to 24 on both sides, one
        // exchange passes and the next must be refused for want of tries. Otherwise 0 is returned,
        // which differs from any promise above 0.
        for (PlayerRecord* role : bothSides())
            (kind == 1 ? role->m_uiExGoldDayNum : role->m_uiExCmapExpDayNum) = promised - 1;
        ask(DiamondExchange{kind});
        return refusal(DiamondExchange{kind}) == noTimes ? promised : 0;
    }
    int staminaPurchases() {
        return rowWith(ask(dianjiangEnter{}).mallPayInfos, &PurchasesLeft::GoodsId, "A003"_id)->LeftPayDayNum;
    }
    // The highest step with a weight above 0 ends the range: weights of 60, 40 and 0 give 1-2倍.
    // With no such weight it stays at 1.
    static std::string steps() {
        const auto weights = getVipPrivileges().strengthWeights();
        int most = 1;
        for (int i = 0; i < int(weights.size()); ++i)
            if (weights[std::size_t(i)] > 0) most = i + 1;
        return "1-" + std::to_string(most) + "倍";
    }

    int bagAtFirst_ = 0;
    std::vector<std::pair<CharId, std::int64_t>> letter_;
};

} // namespace

TEST_F(VipTest, EachRankKeepsWhatItsPagePromises) {
    for (int rank = 1; rank < int(tb::VipExp.count()); ++rank) {
        SCOPED_TRACE("VIP " + std::to_string(rank));
        // The rank comes first, since openLetter looks for the letter of the current rank, and
        // kept later reads what that letter held.
        reach(rank);
        openLetter();
        const std::vector<std::string> all = promises();
        EXPECT_FALSE(all.empty());
        for (const std::string& promise : all) EXPECT_EQ(kept(promise), promise);
        // Claimed last: the page opens at the first waiting gift, so this moves it on to the next
        // rank.
        ask(GetVipGift{rank});
    }
}

TEST_F(VipTest, ANewRankBringsItsTriesInTheTowerAtOnce) {
    // Remembered before the purchase, because the new rank must add one free try to those left,
    // without waiting for a new day.
    const int free = roleDate->towerProgressInfo.uiFTimes;
    ask(getOrderID{"B001"}); // 300 diamonds
    frames(0.2);
    ASSERT_EQ(getVipRank(), 2);
    EXPECT_EQ(roleDate->towerProgressInfo.uiFTimes, free + 1);
    EXPECT_EQ(roleDate->towerProgressInfo.uiCTimes, 1);
    EXPECT_EQ(differences(*account), "");
}
