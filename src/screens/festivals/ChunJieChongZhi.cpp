/*
 * Shows the days of a recharge festival, and on the row of the current day how many of 300
 * diamonds have been bought.
 */
#include "screens/festivals/FestivalDays.h"

// The spring festival's recharges: who buys enough diamonds on a day may claim its reward.
class ChunJieChongZhi : public FestivalDays<ChunJieChongZhiGet> {
public:
    explicit ChunJieChongZhi(const Param& part)
        : FestivalDays("res/gui/daochu/lianxuchongzhi.json", "res/gui/daochu/lianxuchongzhi_danwei01.json", recharges,
                       part) {}

private:
    void ask() override {
        insist(
            ChunJieChongZhiEnter{handle}, [this](const ChunJieChongZhiEnter::Answer& answer) { show(answer); },
            silently);
    }

    void show(const ChunJieChongZhiEnter::Answer& answer) {
        showDays(answer.kContinueRechargeStatus);
        // Days count from 1, and a day without a row is left out: with 7 rows, 0 and 8 both end
        // here.
        if (answer.uiDay < 1 || answer.uiDay > dayCount()) return;
        rowOf(answer.uiDay).says("lbl_today", "今日已冲钻石%d/300", answer.uiBuyDiamondsToday).setVisible(true);
    }
};

PAGE(ChunJieChongZhi)
