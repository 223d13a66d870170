/*
 * Checks the step from one boss row to its successor and the stock of boss fragments. The first
 * test swaps in its own compose rows and asks for the next id of several bosses. The second adds
 * and deletes fragments in one player state and reads the count in between, so its lines depend on
 * their order.
 */
#include "model/bossFragments.h"
#include "model/messages/arena.h"
#include "tables/BossCompose.h"
#include "tests/model/Player.h"

class BossFragmentsTest : public PlayerTest {};

TEST_F(BossFragmentsTest, TenLevelsMakeAQuality) {
    using enum EQuality;
    using enum EBOSSTYPE;
    const OwnRows own(tb::BossCompose,
                      {BossComposeRow{.ID = "A003"_id, .BOSSTYPE = YanDi, .Quality = BlueQuality, .Lv = 3},
                       {.ID = "A004"_id, .BOSSTYPE = YanDi, .Quality = BlueQuality, .Lv = 4},
                       {.ID = "A009"_id, .BOSSTYPE = YanDi, .Quality = BlueQuality, .Lv = 9},
                       {.ID = "B000"_id, .BOSSTYPE = GuiHanDi, .Quality = PurpleQuality, .Lv = 0},
                       {.ID = "A010"_id, .BOSSTYPE = YanDi, .Quality = PurpleQuality, .Lv = 0},
                       {.ID = "A019"_id, .BOSSTYPE = YanDi, .Quality = PurpleQuality, .Lv = 9}});
    // A case holds the boss, whether it is owned, the expected next id and the expected highest
    // flag. A009 at level 9 leads to A010, the purple level 0 row of the same BOSSTYPE, and not to
    // B000. A004 has no level 5 row to go to, yet isn't the highest.
    const std::tuple<CharId, bool, CharId, bool> cases[] = {
        {"A003"_id, true, "A004"_id, false}, {"A009"_id, true, "A010"_id, false},  {"A019"_id, true, {}, true},
        {"A004"_id, true, {}, false},        {"A009"_id, false, "A009"_id, false}, {"????"_id, true, {}, false}};
    for (const auto& [boss, owned, next, isHighest] : cases) {
        const BossStep step = getNextBossSuiPianID(boss, owned);
        EXPECT_EQ(std::pair(step.next, step.isHighest), std::pair(next, isHighest)) << boss.text();
    }
}

TEST_F(BossFragmentsTest, FragmentsLieApartFromTheBag) {
    constexpr CharId fragment = "A001"_id;
    EXPECT_EQ(getBossSuiPianNum(fragment), 0);
    addBossItem(fragment, 2); // before the server has told of them
    GetBossInfoData = GetBossInfo::Answer{};
    addBossItem(fragment, 2);
    addBossItem(fragment, 3);
    addBossItem("????"_id, 3);
    // Only the 2 and 3 added after the answer count.
    EXPECT_EQ(getBossSuiPianNum(fragment), 5);
    deleteBossItem(fragment, 4);
    EXPECT_EQ(getBossSuiPianNum(fragment), 1);
    // Taking 4 from the 1 that is left removes the row instead of leaving -3.
    deleteBossItem(fragment, 4);
    EXPECT_TRUE(GetBossInfoData->FragmentInfo.empty());
    EXPECT_TRUE(role().m_kItems.empty());
}
