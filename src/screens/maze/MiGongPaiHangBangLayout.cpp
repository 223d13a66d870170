#include "model/params/maze.h"
#include "screens/activities/ActivityPage.h"
#include "widgets/RankBoard.h"

#include <string>

// Who has walked the most laps of the maze today, and what the ranks bring at midnight.
class MiGongPaiHangBangLayout : public ActivityOverlay {
public:
    using Param = MazeRanking;

    explicit MiGongPaiHangBangLayout(const Param& ranking) : ActivityOverlay("res/gui/daochu/MiGongPaiHangBang.json") {
        if (!ranking.src.empty()) get<Image>("img_land").setPicture(ranking.src);
        get<Image>("img_title").setPicture("res/gui/migong/paihang.png");
        gameUtil::showRankRewards(get<ListView>("lvw_rewards"), ranking.bands);
        button("btn_close", [this] { close(); });
        onAnswer<MiGongPaiHang>([this](const MiGongPaiHang::Answer& answer) {
            for (const MiGongPaiHang::Rank& row : answer.kRanks)
                ranks_.add(row.rank, row.name, std::to_string(row.Loop) + "圈");
        });
        ranks_.ask();
    }

private:
    static constexpr int most = 200;
    RankBoard ranks_{get<ListView>("lvw_ranks"), most, [](int from) { lr.req(MiGongPaiHang{from}); }};
};

PAGE(MiGongPaiHangBangLayout)
