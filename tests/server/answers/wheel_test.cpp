#include "engine/native/bridge.h"
#include "model/countdowns.h"
#include "model/inventory.h"
#include "model/messages/shops.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

namespace {

struct Kit : SDKUtil {
    void openLogin() override {}
    void openLogOut() override {}
    bool checkMobileIsBind() const override { return true; }
    void openBindAccount() override {}
    std::string getLoginInfo() const override { return {}; }
    void submitExtendData(const std::string& json) override { told.push_back(json); }
    void payment(const std::string&) override {}
    static inline std::vector<std::string> told;
};

} // namespace

TEST_F(AnswersTest, TheLuckyWheelTakesItsPrice) {
    ask(BigWheelEnter{});
    const std::int64_t diamonds = player().m_uiMoney;
    ASSERT_TRUE(lr.req(BigWheelGet{2, 10}));
    frames(0.1);
    std::int64_t fromPool = 0;
    int hits = 0;
    for (const auto& win : BigWheelGetData->kBigMoneyInfo) fromPool += win.uiMoneyValue;
    for (const WheelPrize& prize : BigWheelGetData->kTurnPlateInfo) hits += prize.auiRewardFlag;
    EXPECT_EQ(player().m_uiMoney, diamonds - 800 + fromPool);
    EXPECT_EQ(hits, 10);
}
