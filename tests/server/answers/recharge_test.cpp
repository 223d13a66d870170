/*
 * Follows payments from the order to what they change: the report to the channel's kit, the
 * diamonds, the pocket money, the cards that pay daily and the gift codes. An order is asked for
 * with getOrderID, and the diamonds are there once it has been answered. What comes on later days
 * arrives as letters, so those tests move the clock and ask for the mail.
 */
#include "engine/native/DesktopKit.h"
#include "model/messages/shops.h"
#include "model/messages/social.h"
#include "server/answers/bulletin.h"
#include "tests/support/AnswersTest.h"

namespace {

// The channel's kit while this lives; keeps what it is told.
class Kit {
public:
    Kit() { bridge().sdk = std::make_unique<Listener>(told); }
    // The body runs before the members are destroyed, so the bridge is emptied while told, to
    // which Listener refers, still exists.
    ~Kit() { setBridge({}); }
    std::vector<std::string> told{};

private:
    struct Listener : DesktopKit {
        explicit Listener(std::vector<std::string>& all) : told(all) {}
        void submitExtendData(const std::string& json) override { told.push_back(json); }
        // Does nothing, so a payment shows in told by its reports alone.
        void payment(const std::string&) override {}
        // A reference to the list of the Kit around it, so a Kit must not be copied or moved.
        std::vector<std::string>& told;
    };
};

} // namespace

// What the channel's kit hears of a payment, and what it changes.
TEST_F(AnswersTest, ARechargeIsReportedAndOpensTheFirstGift) {
    const Kit kit;
    // Set to 1 first, so that the 0 expected below can only come from the payment.
    player().m_dwGetFR = player(*account).m_dwGetFR = 1;
    ask(RechargeEnter{});
    ASSERT_FALSE(RechargeEnterData->rechargeInfo.empty());
    ASSERT_TRUE(lr.req(getOrderID{"A001"}));
    frames(0.2);
    EXPECT_EQ(differences(*account), "");
    EXPECT_EQ(player().m_dwGetFR, 0);
    const std::string order = toJson(getOrderIDData->orderId);
    // The texts are compared whole, so the order of the keys matters too. The request comes before
    // the confirmation, and both carry the same order.
    EXPECT_EQ(kit.told, (std::vector<std::string>{
                            "{\"currencyAmount\":6,\"currencyType\":\"CNY\",\"iapId\":\"A001\",\"orderId\":" + order +
                                ",\"submitType\":\"PayRequest\",\"virtualCurrencyAmount\":60}",
                            "{\"orderId\":" + order + ",\"submitType\":\"PayConfirm\"}"}));
    EXPECT_EQ(std::ranges::count(server.heard(), "orderTui"), 1);
    ask(FirstCharge{"B001"_id});
    ask(GetVipGiftsInfo{});
    ask(GetVipGift{1});
}

TEST_F(AnswersTest, PocketMoneyComesDayByDay) {
    enum { noPocketMoney = 8489 };
    player().m_uiVipEXP = player(*account).m_uiVipEXP = 0; // who has never paid before
    ask(getOrderID{"B001"});                               // the card for a month takes all that there is at first
    EXPECT_EQ(refusal(getOrderID{"A001"}), noPocketMoney);
    EXPECT_EQ(ChatPushData->acChat, "#1主公的零用钱还有#30#1元");
    clock.advance(24 * 3600);
    lr.req(GetMail{});
    frames(0.1);
    *roleDate = *account->role; // what a new day brings comes with a login
    ask(GetMail{});
    for (const char* gift : {"今日的月卡钻石", "VIP", "每日累充"})
        EXPECT_TRUE(std::ranges::any_of(GetMailData->mails, [gift](const Mail& letter) {
            return letter.Content.starts_with(gift);
        })) << gift;
    ask(getOrderID{"A001"});
}

TEST_F(AnswersTest, DiamondsAreDoubledOnceAndCardsPayForTheirDays) {
    // The first A001 doubles its 60 and adds 6, which makes 126; the second brings 66. A002 is
    // doubled again at its first purchase, 600 + 60 = 660, so the doubling is counted for each
    // product. The card brings its 300 plain.
    for (const auto& [product, gained] :
         {std::pair("A001", 60 * 2 + 6), {"A001", 60 + 6}, {"A002", 300 * 2 + 60}, {"B001", 300}}) {
        const std::int64_t diamonds = player().m_uiMoney;
        ask(getOrderID{product});
        EXPECT_EQ(player().m_uiMoney, diamonds + gained) << product;
    }
    const auto letters = [this](int days) {
        clock.advance(days * aDay);
        lr.req(GetMail{});
        frames(0.1);
        return std::ranges::count(GetMailData->mails, "今日的月卡钻石已送到。", &Mail::Content);
    };
    // A jump of 30 days leaves one such letter and not thirty. That letter is still there a day
    // later, so a count of 1 then means that no other has come.
    EXPECT_EQ(letters(30), 1) << "on its last day";
    EXPECT_EQ(letters(1), 1) << "and no more";
}

TEST_F(AnswersTest, TheCodeOfTheNewsBringsItsGiftOnce) {
    enum Result { noSuchCode = 8312, codeIsUsed = 8319 };
    EXPECT_EQ(refusal(GetGifts{"1234567890"}), noSuchCode);
    ask(GetGifts{giftCode});
    EXPECT_EQ(refusal(GetGifts{giftCode}), codeIsUsed);
    const std::int64_t gold = player().m_uiGold;
    // The code's gift lies in the last letter, and its gold is paid when that is taken.
    ask(UseMail{ask(GetMail{}).mails.back().mailId, MailUse::take});
    EXPECT_GT(player().m_uiGold, gold);
}
