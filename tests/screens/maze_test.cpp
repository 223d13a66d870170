/*
 * Plays the maze by tapping through the running scene, then compares what the board shows with
 * MiGongHuoDongData, the inventory and the requests the server has heard. The fixture opens the
 * activity page on the maze, so each test begins with the board up. A roll goes through choose()
 * and arrive(), which wait out the walk and clear away whatever the square brought, so that the
 * next tap finds the board again. The tests that refuse a request and then want it to pass lift
 * the refusal by setting its code to 0.
 */
#include "core/Layers.h"
#include "engine/anim/Skeleton.h"
#include "model/formations.h"
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/params/activities.h"
#include "screens/main/uiNavi.h"
#include "tables/mazemapTB.h"
#include "tests/support/VeteranTest.h"

namespace {

// From roll to roll through the maze, battles included.
class MazeTest : public VeteranTest {
protected:
    MazeTest() {
        pages::show("ActivityLayout", ActivityTab{EOpenningActivityType::ACTIVITY_TYPE_MIGONG}, Layers::page);
        frames(1);
    }
    Widget& board() const { return director.running()->get<Widget>("MiGongXunBaoLayout"); }
    // Counts requests, not steps: a roll that the server refused has been heard as well and is in
    // this number.
    auto rolls() const { return std::ranges::count(server.heard(), "MiGongShaiZi"); }

    void choose(const char* points) {
        tap("btn_chosen");
        frames(0.5);
        tap(points);
        arrive();
    }
    void arrive() {
        frames(9); // two walks at most
        // A square may lead into a scene of its own, such as a battle. Unless it is popped, the
        // next tap would look for its button in the wrong scene.
        if (!game.isIn({"mainScene"})) game.popScene();
        // Rewards may come up only once the main scene is back. There can be several, so they are
        // looked up again after each removal until none is found.
        frames(0.5);
        while (Node* found = director.running()->findNode("GetItemReward")) found->removeFromParent();
        frames(0.1);
    }
    // Reads the square from the picture, not from the data, so that the two can be compared. It
    // tries squares 1 to 20 for each skeleton on the board and returns the first whose box holds
    // the skeleton's position, or 0 if none does, for instance while the mascot is between
    // squares.
    int squareOfMascot() const {
        const Node& loop = board().get<Widget>("pl_board");
        for (const Ref<Node>& one : loop.children())
            if (dynamic_cast<Skeleton*>(one.get()))
                for (int square = 1; square <= 20; ++square)
                    if (loop.get<Widget>("img_" + std::to_string(square)).box().contains(one->position()))
                        return square;
        return 0;
    }
};

} // namespace

TEST_F(MazeTest, TheMascotWalksLapsAsTheServerCountsThem) {
    const CharId box = tb::mazemapTB[MiGongHuoDongData->uiMapID].LoopItemID;
    const std::int64_t boxes = getItemNum(box);
    // The loop ends by the number of requests heard, so it relies on each choice sending one.
    while (rolls() < 8) {
        choose("btn_kace_0_1_2");
        // Fetches the server's count anew, so that the mascot is held against the server's step
        // and not against what the walk left behind.
        ASSERT_TRUE(lr.req(MiGongHuoDong{}));
        frames(0.2);
        EXPECT_EQ(squareOfMascot(), MiGongHuoDongData->uiStep) << "after roll " << rolls();
    }
    EXPECT_GE(MiGongHuoDongData->uiLoops, 2);
    // One box for each lap is the least; the squares themselves may add more.
    EXPECT_GE(getItemNum(box), boxes + MiGongHuoDongData->uiLoops);
}

TEST_F(MazeTest, ARefusedRollCostsNothingAndMayBeTriedAgain) {
    const std::string price = board().get<Text>("lbl_cost").text();
    server.refuse("MiGongShaiZi", 17);
    choose("btn_kace");
    EXPECT_EQ(board().get<Text>("lbl_cost").text(), price);
    // The mascot starts on square 1. The refused roll leaves it there, and the same button then
    // moves it by one, to 2.
    EXPECT_EQ(squareOfMascot(), 1);
    server.refuse("MiGongShaiZi", 0);
    choose("btn_kace");
    EXPECT_EQ(squareOfMascot(), 2);
}

TEST_F(MazeTest, TheFirstPaidRollOnADeviceIsAskedAbout) {
    for (int i = 0; i < 10; ++i) {
        tap("btn_roll");
        arrive();
    }
    const auto free = rolls();
    // The ten rolls before this one were free. This tap brings up the question instead of a
    // request, so the count stays where it was.
    tap("btn_roll");
    frames(0.5);
    EXPECT_EQ(rolls(), free);
    tap("btn_queding_Copy1");
    frames(0.5);
    tap("btn_roll");
    frames(0.5);
    // The answer to the question and the second tap together make one request, not two.
    EXPECT_EQ(rolls(), free + 1);
}

TEST_F(MazeTest, TheTroopIsEditedOverTheCentreAndKept) {
    // The editor opens only after the server has accepted setBattleInfo, so a refusal has to keep
    // it shut.
    server.refuse("setBattleInfo", 17);
    tap("btn_formation");
    frames(1);
    EXPECT_NE(uiNavi.top(), "MiGongBuZhenLayout");
    server.refuse("setBattleInfo", 0);
    tap("btn_formation");
    frames(1);
    ASSERT_EQ(uiNavi.top(), "MiGongBuZhenLayout");
    EXPECT_FALSE(board().isShown());
    Widget& editor = director.running()->get<Widget>("MiGongBuZhenLayout");
    const auto placeOf = [&](const char* name) { return editor.get<Widget>(name).worldBox().centre(); };
    // A drag from the fifth place to the first. Each stage of the touch gets a frame of its own,
    // so that the editor sees a movement and not just a tap.
    director.touchBegan(placeOf("pl_place5"));
    frame();
    director.touchMoved(placeOf("pl_place1"));
    frame();
    director.touchEnded(placeOf("pl_place1"));
    tap(editor, "btn_back");
    frames(1);
    EXPECT_TRUE(board().isShown());
    EXPECT_EQ(getBuZhenTab("MiGong").kBattleForm, (std::vector{1, 3, 5, 2, 4})) << "the leader stands in front";
}

TEST_F(MazeTest, ATroopThatIsRefusedHoldsNobodyInItsEditor) {
    tap("btn_formation");
    frames(1);
    // Set only now, when the editor is already open, so that the refusal hits the saving on the
    // way back and not the opening.
    server.refuse("setBattleInfo", 17);
    tap(director.running()->get<Widget>("MiGongBuZhenLayout"), "btn_back");
    frames(0.5);
    EXPECT_TRUE(says("金币不够啦！"));
    EXPECT_TRUE(board().isShown());
}

TEST_F(MazeTest, AClosedRechargeKeepsThePlayerThere) {
    player().m_uiVipEXP = 0; // too little for the divine die
    // All 64 flags are '0', which counts as closed. The confirmation would otherwise lead on to
    // the recharge page.
    roleDate->acCloseInfo = std::string(64, '0');
    tap("btn_chosen");
    frames(0.5);
    tap("btn_queding");
    frames(0.5);
    EXPECT_TRUE(director.running()->findNode("ActivityLayout"));
    EXPECT_NE(uiNavi.top(), "recharge");
}

// The activity centre waits behind the line-up, for those who go back.
TEST_F(MazeTest, HomeIsHomeFromTheLineUpToo) {
    tap("btn_formation");
    frames(1);
    ASSERT_EQ(uiNavi.top(), "MiGongBuZhenLayout");
    // Home has to take away both the line-up and the activity page hidden behind it.
    tap("btn_home");
    frames(1);
    EXPECT_FALSE(director.running()->findNode("ActivityLayout"));
}
