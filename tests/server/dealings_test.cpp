/*
 * Draws from a small pool of its own rows to check that rowFrom keeps to weights, closed rows and
 * the fine prizes.
 */
#include "server/dealings.h"
#include "tables/BaoXiang.h"
#include "tests/support/Engine.h"
#include "tests/support/OwnRows.h"

#include <map>

TEST_F(EngineTest, APoolGivesWhatIsOpenByItsWeight) {
    const auto prize = [](CharId id, int weight, int isOpen, int isFine) {
        return BaoXiangRow{.ID = id, .RuKouID = "RK99"_id, .GaiLv = weight, .Open = isOpen, .MustHit = isFine};
    };
    const OwnRows prizes(tb::BaoXiang, {prize("A901"_id, 90, 1, 0), prize("A902"_id, 10, 1, 1),
                                        prize("A903"_id, 900, 0, 1), prize("A904"_id, 900, 0, 0)});
    std::map<CharId, int> drawn;
    for (int draw = 0; draw < 2000; ++draw) ++drawn[rowFrom("RK99"_id).ID];
    EXPECT_EQ(drawn.size(), 2u) << "nothing that is closed";
    // The open weights are 90 and 10, so 2000 draws give about 2000 * 10 / 100 = 200.
    EXPECT_NEAR(drawn["A902"_id], 200, 60);
    // A903 is fine too and far heavier, but closed.
    EXPECT_EQ(rowFrom("RK99"_id, true).ID, "A902"_id);
}
