#include "core/pages.h"
#include "model/messages/battle.h"
#include "model/params/maze.h"
#include "widgets/RankBoard.h"
#include "widgets/Screen.h"

// Who has walked the most laps of the maze today.
class MiGongPaiHangBangLayout : public Screen {
public:
    using Param = MazeRanking;

    explicit MiGongPaiHangBangLayout(const Param& maze) : Screen("res/gui/daochu/MiGongPaiHangBang.json") {
        leaves("btn_back");
        gameUtil::showRankRewards(get<ListView>("lvw_rewards"), maze.rewards);
        onAnswer<MiGongPaiHang>([this](const MiGongPaiHang::Answer& answer) {
            for (const auto& row : answer.kRanks) ranks_.add(row.rank, row.name, std::to_string(row.Loop) + "圈");
        });
        insist(MiGongPaiHang{1}, [](const MiGongPaiHang::Answer&) {});
    }

private:
    static constexpr int most = 200;
    RankBoard ranks_{get<ListView>("lvw_ranks"), most, [](int from) { lr.req(MiGongPaiHang{from}); }};
};

PAGE(MiGongPaiHangBangLayout)
