/*
 * Gives the festival pages their parameters. Most name a part of a festival through part(); the
 * others hand over the festival itself or a full answer with exchanges.
 */
#include "model/messages/festivals.h"

#include "core/DF/activities.h"
#include "model/params/activities.h"
#include "tests/pages/sample.h"

using enum DF::ACTIVITYTPYE;

// The id is ten times the festival plus the part: festival 7 and part 3 would make 73. Parts must
// stay below 10, or they would run into the next festival's ids.
static FestivalPart part(DF::ACTIVITYTPYE festival, int number) {
    return {std::uint32_t(10 * int(festival) + number), 5000};
}

SAMPLE(FestivalActivity) { return FestivalPage{int(A_VALENTINE)}; }
SAMPLE(Valentine) { return part(A_VALENTINE, 1); }
SAMPLE(CaiDengMi) { return part(A_YUANXIAO, 1); }
SAMPLE(YuanXiaoDuiHuan) { return part(A_YUANXIAO, 3); }
SAMPLE(HaremLiBao) { return part(A_YUANXIAO, 4); }
SAMPLE(ZhongQiuHuoDongLayout) {
    return ZhongQiuHuoDong::Answer{
        .iEndLeftSeconds = 90'000,
        .kExchangeRess =
            {{"ZQ01"_id, 1, 10, {{"I161"_id, 10}, {"I162"_id, 10}, {"I163"_id, 10}}, 0, 100'000, {{"I164"_id, 1}}},
             {"ZQ02"_id, 1, 5, {{"I162"_id, 1}}, 20, 0, {{"I163"_id, 2}}}},
        .kExchangeInfos = {{"ZQ02"_id, 5}}};
}
SAMPLE(NianHuoDaLi) { return part(A_CHUNJIE, 4); }
