#include "model/messages/festivals.h"
#include "screens/activities/ActivityPage.h"
#include "widgets/RankBoard.h"

#include <string>

using namespace gameUtil;

// Who has rowed the farthest, and what the ranks bring at the end of the race.
class DuanWuPaiHangLayout : public ActivityOverlay {
public:
    using Param = std::vector<RankReward>;

    explicit DuanWuPaiHangLayout(const Param& bands) : ActivityOverlay("res/gui/daochu/MiGongPaiHangBang.json") {
        get<Image>("img_title").setPicture("res/icons/activity/fonts_mzhi.png");
        showRankRewards(get<ListView>("lvw_rewards"), bands);
        button("btn_close", [this] { close(); });
        onAnswer<DuanRank>([this](const DuanRank::Answer& answer) {
            for (const DuanRank::Row& row : answer.kRanks)
                ranks_.add(row.rank, row.name, std::to_string(row.Meter) + "M");
        });
        ranks_.ask();
    }

private:
    static constexpr int most = 50;
    RankBoard ranks_{get<ListView>("lvw_ranks"), most, [](int from) { lr.req(DuanRank{from}); }};
};

PAGE(DuanWuPaiHangLayout)
