#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, ThePushNamesTheOpenFestival) {
    server.push<FestivalAcitvity>({.uiOpenActivityType = int(DF::ACTIVITYTPYE::A_YUANXIAO)});
    frames(0.1);
    EXPECT_EQ(roleDate->uiOpenActivityType, int(DF::ACTIVITYTPYE::A_YUANXIAO));
}
