#include "model/messages/festivals.h"
#include "screens/activities/EventRanking.h"

// Who has rowed the farthest, and what the ranks bring at the end of the race.
class DuanWuPaiHangLayout : public EventRanking<DuanRank> {
public:
    using Param = std::vector<RankReward>;

    explicit DuanWuPaiHangLayout(const Param& bands)
        : EventRanking("res/icons/activity/fonts_mzhi.png", bands, 50, &DuanRank::Row::Meter, "M") {
        get<Image>("img_land").setPicture("res/bigphoto/pc_chuangjian_beijing.png");
        get<Widget>("btn_close").onTap([this] { close(); });
    }
};

PAGE(DuanWuPaiHangLayout)
