#include "model/params/maze.h"
#include "screens/activities/EventRanking.h"

// Who has walked the most laps of the maze today, and what the ranks bring at midnight.
class MiGongPaiHangBangLayout : public EventRanking<MiGongPaiHang> {
public:
    using Param = MazeRanking;

    explicit MiGongPaiHangBangLayout(const Param& ranking)
        : EventRanking("res/gui/migong/paihang.png", ranking.bands, 200, &MiGongPaiHang::Rank::Loop, "圈") {
        says("lbl_rewards", "排名奖励  每日24点结算");
        if (!ranking.src.empty()) get<Image>("img_land").setPicture(ranking.src);
    }
};

PAGE(MiGongPaiHangBangLayout)
