/*
 * Gives the maze's pages a map with events, a roll to choose, a ranking and a line-up of two
 * nations. All of it is returned as parameters, with no global filled.
 */
#include "model/params/maze.h"

#include "model/messages/battle.h"
#include "model/params/formations.h"
#include "tests/pages/sample.h"

namespace {

// Three bands of ranks: 1, 2 to 3 and 11 to 20. The ranks from 4 to 10 belong to none.
std::vector<RankReward> bands() {
    std::vector<RankReward> all{
        {.RankFrom = 1, .RankTo = 1}, {.RankFrom = 2, .RankTo = 3}, {.RankFrom = 11, .RankTo = 20}};
    // Taken by reference, so the changes reach the list. Slot 0 is left as it was made.
    for (RankReward& band : all) {
        band.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_ITEM;
        band.RewardID[1] = "I040"_id;
        band.Counts[1] = 50;
        band.TEWARD_TYPE[2] = ETEWARD_TYPE::TEWARD_TYPE_CARD;
        band.RewardID[2] = "A062"_id;
    }
    return all;
}

} // namespace

SAMPLE(MiGongXunBaoLayout) {
    MiGongHuoDong::Answer maze{.uiMapID = "M001"_id, .uiStep = 7, .uiFreeCount = 10, .iRemainTime = 1800};
    // Four rounds of the same five events make twenty.
    for (int i = 0; i < 4; ++i)
        for (const CharId event : {"P001"_id, "D001"_id, "S100"_id, "K001"_id, "Y002"_id})
            maze.EventInfos.push_back(event);
    return maze;
}
SAMPLE(XuanZheDianShuLayout) {
    return ChosenRoll{120, [](int) {}};
}
SAMPLE(MiGongPaiHangBangLayout) { return MazeRanking{bands(), "res/icons/activity/hdbj100_1.png"}; }
SAMPLE(MiGongBuZhenLayout) {
    return NationLineUp{.record = getBuZhenTab("MiGong"),
                        .troopTag = TroopType::maze,
                        .kNation = {ECardNation::WeiGuo, ECardNation::ShuGuo}};
}
