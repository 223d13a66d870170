/*
 * Tests the tower: climbing with a changing line-up, paying for tries, sprinting past floors and
 * taking what hangs on a marker. SetUp leads to the foot of the tower, btn_start asks the server
 * for a climb, and reach lets time pass until a page shows up, as the fights run by themselves.
 * The tests watch fightParam for the floor, roleDate for the client's progress and the server's
 * list of requests for what was asked.
 */
#include "battle/fightMainScene.h"
#include "core/hardCoded.h"
#include "engine/ui/Scroll.h"
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"
#include "screens/tasks/goTo.h"
#include "tests/support/VeteranTest.h"

namespace {

// From the tower's foot up its floors.
class TowerTest : public VeteranTest {
protected:
    void SetUp() override {
        constexpr int tower = 7;
        ASSERT_TRUE(goTo(tower)) << "as its tasks lead there";
        frames(1);
        tap("btn_tower");
        frames(3);
    }
    // Looks once per second of game time and gives up after 600; the assertion then names the page
    // that never came.
    void reach(std::string_view page) {
        for (int second = 0; second < 600 && !director.running()->findNode(page); ++second) frames(1);
        ASSERT_TRUE(director.running()->findNode(page)) << page;
    }
    // The cast to a reference throws std::bad_cast when another scene is running, so call it
    // during a battle.
    fightMainScene& battle() const { return dynamic_cast<fightMainScene&>(*director.running()); }
    Vec2 placeOf(int position) const {
        const Battlefield& field = battle().field;
        return field.uiLayoutMap().toWorld(field.homeOf(FU::friends, position));
    }
    // Leaves out touchEnded, so a test decides when, or whether, the drag is finished.
    void pull(int from, int to) { // the finger stays down
        director.touchBegan(placeOf(from));
        frame();
        director.touchMoved(placeOf(to));
        frame();
    }
    auto climbsAsked() const { return std::ranges::count(server.heard(), "BattleStart"); }
};

} // namespace

TEST_F(TowerTest, BetweenTwoFloorsTheLineUpIsThePlayersToArrange) {
    // Holds the answer back, so that the second tap falls while the first request is still open.
    server.delay("BattleStart", 1);
    tap("btn_start");
    tap("btn_start");
    EXPECT_EQ(climbsAsked(), 1) << "a second tap would take another try";
    server.delay("BattleStart", 0);
    reach("fightPrompt");
    const std::vector<int> before = player().m_uiBattleForm;
    // Positions count from 1 and the arrays from 0: the leader stands at position 5, index 4.
    // Dragging him to position 1 swaps the two, so before[4] and before[0] trade places and he is
    // found at index 0 on the next floor.
    const CharId leader = battle().field.friendCardData[4]->cardID;
    pull(5, 1);
    director.touchEnded(placeOf(1));
    frame();
    EXPECT_EQ(player().m_uiBattleForm, (std::vector{before[4], before[1], before[2], before[3], before[0]}));
    pull(3, 4);
    frames(17); // the time runs out during a drag, which changes nothing
    director.touchEnded(placeOf(4));
    EXPECT_EQ(fightParam.uiCurrentGroup, 2);
    EXPECT_EQ(player().m_uiBattleForm[2], before[2]);
    EXPECT_EQ(battle().field.friendCardData[0]->cardID, leader) << "the next floor is fought so";

    reach("fightPrompt");
    tap("Button_13");
    // Much longer than the 17 seconds in which the prompt ran out above, so it would be gone if
    // its time went on.
    frames(30);
    ASSERT_TRUE(director.running()->findNode("fightPrompt")) << "the time rests while the player thinks";
    const int highest = roleDate->towerProgressInfo.uiProgress;
    tap("btn_queding");
    EXPECT_EQ(roleDate->towerProgressInfo.uiProgress, highest) << "which this climb hasn't reached";
    frames(1);
    EXPECT_TRUE(game.isIn({"towerScene"}));
}

TEST_F(TowerTest, TriesAreFreeThenPaidThenUsedUp) {
    struct Case {
        int free, paid;
        std::int64_t vipExp;
        const char* notice; // none: the player is asked whether to pay
    };
    // Kept because the first case overwrites the experience in the live record.
    const std::int64_t noble = player().m_uiVipEXP;
    // The first two cases have no try left and differ in the VIP experience alone, which changes
    // the notice. The third has one paid try, so a question opens and stays open for the tap on
    // btn_queding after the loop.
    for (const Case& one : {Case{0, 0, 0, "yiBaiCengViP_tish"}, {0, 0, noble, "diaTimes"}, {0, 1, noble, nullptr}}) {
        player().m_uiVipEXP = one.vipExp;
        roleDate->towerProgressInfo.uiFTimes = one.free;
        roleDate->towerProgressInfo.uiCTimes = one.paid;
        tap("btn_start");
        frames(0.2);
        if (one.notice) {
            EXPECT_TRUE(says(hardCoded(one.notice))) << one.notice;
        }
        EXPECT_EQ(climbsAsked(), 0);
    }
    // The loop changed the client's record alone; the server needs the same counts to grant the
    // paid try.
    account->role->towerProgressInfo = roleDate->towerProgressInfo;
    tap("btn_queding");
    frames(1);
    EXPECT_EQ(climbsAsked(), 1);
    EXPECT_EQ(roleDate->towerProgressInfo.uiCTimes, 0);
}

TEST_F(TowerTest, ASprintPassesFloorsAndAChestWaitsOnEachFifth) {
    // A jump to floor 8 makes 9 the first floor fought.
    roleDate->towerProgressInfo.uiJumpTo = account->role->towerProgressInfo.uiJumpTo = 8;
    TowerFanpanData = TowerFanpan::Answer{0, {"G001"_id}}; // of the last climb
    tap("btn_start");
    reach("fightPrompt");
    EXPECT_EQ(fightParam.uiCurrentGroup, 9);
    tap("Image_4");
    reach("btn_chest");
    frames(1);
    tap("btn_chest");
    reach("fightPrompt");
    EXPECT_EQ(fightParam.uiCurrentGroup, 10);
    // One entry is expected after the chest; the one put in at the start, kept beside a new one,
    // would make two.
    EXPECT_EQ(TowerFanpanData->uiData.size(), 1u);
}

TEST_F(TowerTest, EachThingOfAMarkerIsShownByItself) {
    // Set on the server alone. Leaving the tower and entering it again lets the client learn of
    // it.
    account->role->towerProgressInfo.uiProgress = 25; // diamonds and an item hang there
    const std::int64_t diamonds = player().m_uiMoney;
    game.popScene();
    frames(1);
    tap("btn_tower");
    frames(3);
    ScrollView& tower = director.running()->get<ScrollView>("svw_tower");
    tower.jumpToPercent(87);
    frame();
    // Not each child of the scroll view need be a marker, so the label is looked up with find and
    // may be null.
    const auto marker = std::ranges::find_if(tower.inner().children(), [](const Ref<Node>& one) {
        const Text* floor = one->find<Text>("lbl_floor");
        return floor && floor->text() == "25层";
    });
    ASSERT_NE(marker, tower.inner().children().end());
    tap(**marker, "pl_icon");
    frames(4);
    EXPECT_GT(player().m_uiMoney, diamonds);
    // Diamonds and item are two reveals, each closed by its own touch. Afterwards neither a third
    // one nor a joint reward window may be there.
    for (int shown = 0; shown < 2; ++shown) {
        Node* reveal = director.running()->findNode("commEffect");
        ASSERT_TRUE(reveal) << shown;
        tap(*reveal, "pl_touch");
        frames(4);
    }
    EXPECT_FALSE(director.running()->findNode("commEffect"));
    EXPECT_FALSE(director.running()->findNode("GetItemReward"));
}
