#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "tables/Mall.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, LanternsAreExchangedAndRiddlesSolved) {
    sleepUntil(DF::ACTIVITYTPYE::A_YUANXIAO);
    for (const ExchangeInfo& goods : ask(YuanXiaoDuiHuanEnter{}).ExchangeInfos)
        if (getItemNum("I201"_id) >= tb::Mall[goods.uiExchangeID].NeededItemCounts)
            ask(YuanXiaoDuiHuan{1, goods.uiExchangeID});
    const CharId game = ask(YuanXiaoGussEnter{}).uiActivityID;
    for (int riddle = 0; riddle < 8; ++riddle) {
        ask(YuanXiaoGuss{game, 1});
        ask(YuanXiaoGussRefresh{game});
    }
}
