#pragma once

#include "engine/ui/Scroll.h"
#include "model/messages/RankReward.h"

#include <functional>
#include <string>

// Who leads, read page by page or at once: the first three with a crest, the others with their number.
//
//   RankBoard ranks_{get<ListView>("lvw_ranks"), 50, [](int from) { lr.req(DuanRank{from}); }};
//   ranks_.ask();
//   onAnswer<DuanRank>([this](const DuanRank::Answer& answer) {
//       for (const auto& row : answer.kRanks) ranks_.add(row.rank, row.name, std::to_string(row.Meter));
//   });
//   showRankRewards(get<ListView>("lvw_rewards"), answer.kRankRewards);
class RankBoard {
public:
    explicit RankBoard(ListView& list) : list_(list) {} // that comes whole
    // `ask` gets the rank at which the next page begins, whenever the player pulls at the end, until `most` rows stand.
    RankBoard(ListView& list, int most, std::function<void(int from)> ask);
    void ask() const { ask_(list_.count() + 1); }
    Widget& add(int rank, const std::string& name, const std::string& score);
    void clear() { list_.clear(); }

private:
    ListView& list_;
    std::function<void(int)> ask_;
};

// The rank in a row of any list: the crest "img_crest" or the number "lbl_order".
void showRank(Widget& row, int rank);

// What the bands of ranks bring, a row each: "第1名", "第2~3名".
void showRankRewards(ListView& list, const std::vector<RankReward>& bands);
