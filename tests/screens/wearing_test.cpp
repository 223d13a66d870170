/*
 * Tests how a camp's equipment and spirits are put on, taken off and exchanged. A test pushes a
 * selection page with the place to be filled, taps btn_choose in a row of its list and reads the
 * first camp's record to see what is worn. A choice that isn't allowed shows in the missing
 * request.
 */
#include "engine/ui/Scroll.h"
#include "model/inventory.h"
#include "model/params/equipment.h"
#include "screens/main/uiNavi.h"
#include "tables/xianling.h"
#include "tests/support/VeteranTest.h"

namespace {

// What the camps wear: equipment and spirits.
class WearingTest : public VeteranTest {
protected:
    void choose(std::string_view list, int row) {
        tap(director.running()->get<ListView>(list).row(row), "btn_choose");
        frames(0.5);
    }
    static int weapon() { return player().m_kCamp[0].m_akEquips[0].m_uiEquipIndex; }
    static int spirit(int place) { return player().m_kCamp[0].m_akMeachines[std::size_t(place)].m_uiMeachineIndex; }
};

} // namespace

TEST_F(WearingTest, WhatIsTakenOffGoesBackAndAnotherPieceTakesItsPlace) {
    const int worn = weapon();
    ASSERT_NE(worn, emptySlot);
    pages::push("equipSelect", EquipPlace{.index = 1, .typeTag = 1});
    frames(1);
    // Row 0 holds the worn piece, and choosing it takes it off. The page stays open, and choosing
    // row 0 again puts the same piece back.
    choose("lvw_equips", 0);
    EXPECT_EQ(weapon(), emptySlot);
    choose("lvw_equips", 0);
    EXPECT_EQ(weapon(), worn);
    EXPECT_FALSE(director.running()->findNode("equipSelect")) << "nothing is left to choose";

    pages::push("equipSelect", EquipPlace{.index = 1, .typeTag = 1});
    frames(1);
    choose("lvw_equips", 1);
    EXPECT_NE(weapon(), worn);
    EXPECT_NE(weapon(), emptySlot);
}

TEST_F(WearingTest, WhoeverTapsOnBeforeARowHasComeIsHeardOnceItHas) {
    const int worn = weapon();
    const auto open = [] { pages::push("equipSelect", EquipPlace{.index = 1, .typeTag = 1}); };
    open();
    frames(1);
    const Widget& third = director.running()->get<ListView>("lvw_equips").row(2);
    // The point is worked out while the list stands complete, and kept by value because the row
    // goes with the page. After reopening, the taps start at once, without the second that other
    // tests wait for the rows.
    const Vec2 point = third.get<Widget>("btn_choose").worldBox().centre();
    uiNavi.popLayout();
    frames(1);
    open();
    for (int i = 0; i < 4; ++i) {
        tapAt(point);
        frames(0.2);
    }
    EXPECT_NE(weapon(), worn);
}

TEST_F(WearingTest, ACampHasOneSpiritOfEachType) {
    const CampMeachine first = player().m_kCamp[0].m_akMeachines[0];
    ASSERT_NE(first.m_uiMeachineIndex, emptySlot);
    // Empties all eight places and puts back one spirit, whose twin in slot 900 has the same id
    // and level. Place 5 would make it two of a type, so no request may go out; place 1 is an
    // exchange and is allowed.
    player().m_kCamp[0].m_akMeachines.assign(8, {});
    player().m_kCamp[0].m_akMeachines[0] = first;
    player().m_kMechines = {{first.m_uiMeachineIndex, first.m_uiMeachineId, first.m_uiMeachineLv},
                            {900, first.m_uiMeachineId, first.m_uiMeachineLv}};
    const auto open = [this](int place) {
        pages::push("xianlingSelect", SpiritPlace{.index = place, .curCampIndex = 1});
        frames(1);
    };
    open(5);
    choose("lvw_spirits", 0);
    EXPECT_EQ(spirit(4), emptySlot);
    EXPECT_FALSE(heard("XianLingShangZheng"));
    uiNavi.popLayout();
    frames(1);
    open(1);
    choose("lvw_spirits", 1); // in place of the one of its type
    EXPECT_TRUE(heard("XianLingShangZheng"));
}
