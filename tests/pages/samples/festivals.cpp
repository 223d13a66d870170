#include "core/DF/activities.h"
#include "model/params/activities.h"
#include "tests/pages/sample.h"

using enum DF::ACTIVITYTPYE;

static FestivalPart part(DF::ACTIVITYTPYE festival, int number) {
    return {std::uint32_t(10 * int(festival) + number), 5000};
}

SAMPLE(FestivalActivity) { return FestivalPage{int(A_VALENTINE)}; }
SAMPLE(Valentine) { return part(A_VALENTINE, 1); }
SAMPLE(CaiDengMi) { return part(A_YUANXIAO, 1); }
SAMPLE(YuanXiaoDuiHuan) { return part(A_YUANXIAO, 3); }
SAMPLE(HaremLiBao) { return part(A_YUANXIAO, 4); }
SAMPLE(NianHuoDaLi) { return part(A_CHUNJIE, 4); }
