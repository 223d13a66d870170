#include "screens/festivals/FestivalDays.h"

// The red packets of the new year, one for each day of the spring festival.
class XinNianHongBao : public FestivalDays<ChunJieHongBaoGet> {
public:
    explicit XinNianHongBao(const Param& part)
        : FestivalDays("res/gui/daochu/xinnianhongbao.json", "res/gui/daochu/xinnianhongbao_danwei01.json", redPackets,
                       part) {}

private:
    void ask() override {
        insist(
            ChunJieHongBaoEnter{handle},
            [this](const ChunJieHongBaoEnter::Answer& answer) { showDays(answer.kNewYearGiftStatus); }, silently);
    }
};

PAGE(XinNianHongBao)
