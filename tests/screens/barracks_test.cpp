/*
 * Tests the pages around the line-up: the hero and equipment pickers, raising a camp, the marks
 * for better equipment, the battle order, and the tutorial's lessons about them. BarracksTest
 * gives client and server the same prepared role and opens single pages with a parameter.
 * LineUpLessonsTest logs in with a new role instead, sets a tutorial step and follows its pointer
 * from there. Camps are counted from 1 in page parameters but from 0 in the records, so
 * CampPlace{2} belongs to m_kCamp[1].
 */
#include "core/lr.h"
#include "engine/ui/Scroll.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"
#include "model/params/barracks.h"
#include "model/params/equipment.h"
#include "model/params/formations.h"
#include "screens/guide/Guild.h"
#include "server/roles.h"
#include "tables/Account.h"
#include "tables/Barrack.h"
#include "tests/support/GameTest.h"
#include "widgets/RisingTexts.h"
#include "widgets/Screen.h"

// The main team: who stands in it, how its camps grow, and in which order it fights.
class BarracksTest : public GameTest {
protected:
    BarracksTest() {
        enterGame();
        PlayerRecord role = player();
        role.m_uiEXP = 10'000'000;
        role.m_uiCampExp = role.m_uiGold = 1'000'000;
        role.m_uiLeaderCard = "R001"_id;
        // Slots 1 and 3 hold the same hero. Slot 1 stands in the second camp, which makes slot 3
        // the twin that may not join.
        role.m_kCards = {{0, "R001"_id}, {1, "W001"_id}, {2, "W003"_id}, {3, "W001"_id}};
        role.m_kCamp.assign(5, {});
        for (CampInfo& camp : role.m_kCamp) camp.m_akEquips.resize(5);
        role.m_kCamp[0].m_uiCardIndex = 0;
        role.m_kCamp[1].m_uiCardIndex = 1;
        role.m_kCamp[1].m_uiCardId = "W001"_id;
        role.kCampPro.assign(5, {.uiLv = 5});
        // The leader's camp is far ahead of the others at 5, since no camp may rise above it.
        role.kCampPro[0].uiLv = 30;
        role.m_uiBattleForm = {4, 3, 5, 2, 1};
        for (int i = 0; i < 10; ++i) role.m_kBackupCamp.push_back({.index = i});
        // Both sides must start from the same role, or the server would judge requests by other
        // cards and levels than the page shows.
        player() = role;
        *account->role->player = role;
    }
    // Presses a widget that is already at hand, such as a button in a certain row, where a name
    // alone would fit several.
    void press(Widget& widget) {
        const Vec2 point = widget.worldBox().centre();
        director.touchBegan(point);
        frame();
        director.touchEnded(point);
        frames(0.5);
    }
    // Opens the page anew for each question, so that the marks are worked out from the record as
    // the test has just changed it, and takes it down again for the next one.
    static bool isMarked(const char* place) { // in the second camp
        Node& barracks = *pages::show("updateLayout", CampPlace{2});
        const bool on = barracks.get<Widget>(place).get<Widget>("img_better").isVisible();
        barracks.removeFromParent();
        return on;
    }
    int slotIn(int camp) { return player().m_kCamp[std::size_t(camp - 1)].m_uiCardIndex; }
};

TEST_F(BarracksTest, APickerPutsAHeroInAndTakesHimOut) {
    Node& picker = *pages::show("upgradeItem", HeroPicker{.index = 3});
    frames(2);
    ListView& list = picker.get<ListView>("lvw_cards");
    // Finds the row by the card's number, which the button carries as its tag. If no row fits,
    // nothing is pressed, and the checks that follow have to notice it.
    const auto choose = [&](const char* card) {
        for (int i = 0; i < list.count(); ++i)
            if (Widget& button = list.row(i).get<Widget>("btn_choose"); button.tag == CharId(card).number())
                return press(button);
    };
    ASSERT_EQ(list.count(), 2) << "neither the leader nor who stands already";
    for (int i = 0; i < list.count(); ++i) {
        const Widget& button = list.row(i).get<Widget>("btn_choose");
        EXPECT_EQ(button.isBright(), button.tag != "W001"_id.number()) << "the player sees who can't join";
    }
    choose("W001"); // the twin of camp 2's
    EXPECT_TRUE(says("同名卡牌只能上阵一张哦"));
    EXPECT_FALSE(heard("CardBattle"));
    choose("W003");
    EXPECT_EQ(slotIn(3), 2);
    EXPECT_FALSE(director.running()->findNode("upgradeItem")) << "he has been put in";

    Node& again = *pages::show("upgradeItem", HeroPicker{.index = 3});
    frames(2);
    // The hero who stands in this camp is expected in the first row, and pressing his button takes
    // him out.
    press(again.get<ListView>("lvw_cards").row(0).get<Widget>("btn_choose"));
    EXPECT_EQ(slotIn(3), emptySlot);
    EXPECT_TRUE(director.running()->findNode("upgradeItem")) << "somebody else may follow";
}

// The slot would stand in the line-up, and with it the next hero who gets it.
TEST_F(BarracksTest, PickersOfferNobodyWhomTheWorkshopHasUsedUp) {
    const EditedLineUp lineUp{.nationTab = {ECardNation::ShuGuo}};
    const std::pair<const char*, std::any> pickers[]{{"upgradeItem", HeroPicker{.index = 3}},
                                                     {"shangZhenLayout", LineUpPlace{lineUp, 3}}};
    for (const auto& [picker, place] : pickers) {
        Screen& page = dynamic_cast<Screen&>(*pages::show(picker, place));
        const ListView& list = page.get<ListView>("lvw_cards");
        // Counted afresh for each picker, because the deletions add up: the first round removes
        // slot 3 and the second slot 2.
        const int before = list.count();
        // Covering and uncovering stands for another page that is opened on top and closed. The
        // list must have dropped the deleted card once the page is uncovered.
        page.setCovered(true);
        deleteCard(player().m_kCards.back().m_iSlotId);
        page.setCovered(false);
        EXPECT_EQ(list.count(), before - 1) << picker;
    }
}

TEST_F(BarracksTest, WhoeverComesBackToAPickerLooksOnFromThere) {
    // Twenty of each make the lists longer than their view. Without a scroll range the offset
    // would be 0 before and after, and the test would prove nothing.
    for (int i = 0; i < 20; ++i) {
        addCard("H002"_id);
        addEquipWithOutSlot("E201"_id, 0);
    }
    const std::tuple<const char*, std::any, const char*> pickers[]{{"upgradeItem", HeroPicker{.index = 3}, "lvw_cards"},
                                                                   {"equipSelect", EquipPlace{}, "lvw_equips"}};
    for (const auto& [picker, param, rows] : pickers) {
        Screen& page = dynamic_cast<Screen&>(*pages::show(picker, param));
        ListView& list = page.get<ListView>(rows);
        const double place = list.scrollRange() / 2;
        ASSERT_GT(place, 0) << picker;
        list.setOffset(place);
        page.setCovered(true);
        page.setCovered(false);
        EXPECT_EQ(list.offset(), place) << picker;
    }
}

TEST_F(BarracksTest, ACampRisesByExperienceAndGoldUpToTheLeader) {
    Node& barracks = *pages::show("updateLayout", CampPlace{2});
    frames(0.5);
    const std::int64_t gold = player().m_uiGold;
    tap("btn_levelUp");
    frames(0.5);
    EXPECT_EQ(getCampLv(1), 6);
    // The price of the step from 5 to 6 is in the row with index 5.
    EXPECT_EQ(player().m_uiGold, gold - tb::Barrack[5].NeedGold);
    EXPECT_TRUE(barracks.get<Widget>("btn_levelUp").isBright());
    EXPECT_TRUE(std::ranges::any_of(director.running()->children(), [](const Ref<Node>& node) {
        return dynamic_cast<RisingTexts*>(node.get()) && !node->children().empty();
    })) << "texts tell what has grown";

    // Lifts the second camp to the leader's 30, the highest it may reach, so that the next tap
    // must be refused and the level stay.
    player().kCampPro[1].uiLv = getCampLv(0);
    tap("btn_levelUp");
    frames(0.5);
    EXPECT_TRUE(says("阵位等级不能超过主公的军营等级~"));
    EXPECT_EQ(getCampLv(1), getCampLv(0));
}

TEST_F(BarracksTest, AMarkTellsOfBetterEquipmentThatNobodyWears) {
    // The third value is what makes a piece better here: slots 1 and 2 have 1, slot 3 has 2. Slot
    // 1 is worn in the second camp and slot 2 is free but equal, so there is no mark until the
    // third camp gives up slot 3.
    player().m_kEquips = {{1, "E201"_id, 1}, {2, "E201"_id, 1}, {3, "E201"_id, 2}};
    player().m_kCamp[1].m_akEquips[0].m_uiEquipIndex = 1;
    player().m_kCamp[2].m_akEquips[0].m_uiEquipIndex = 3; // better, but worn
    EXPECT_FALSE(isMarked("pl_equip1")) << "the free one is no better";
    player().m_kCamp[2].m_akEquips[0].m_uiEquipIndex = emptySlot;
    EXPECT_TRUE(isMarked("pl_equip1"));
}

TEST_F(BarracksTest, NoMarkInvitesToAPlaceThatIsStillClosed) {
    // The row with index 19 holds the experience at which level 20 begins, so one point less is
    // still level 19. The same free piece is marked at 20 and not at 19.
    const int atLevel20 = tb::Account[19].TotleExp, atLevel19 = atLevel20 - 1;
    player().m_kEquips = {{1, "CB01"_id, 1}};
    player().m_uiEXP = atLevel19;
    EXPECT_FALSE(isMarked("pl_equip3"));
    player().m_uiEXP = atLevel20;
    EXPECT_TRUE(isMarked("pl_equip3"));
}

TEST_F(BarracksTest, TheBattleFollowsTheOrderThatWasSavedLast) {
    Node& page = *pages::show("embattleLayout", BattleOrder{});
    frames(0.5);
    // A frame passes between the move and the end of the touch, so that the page sees the hero
    // above the new place before he is let go.
    const auto drag = [&](const char* from, const char* to) {
        director.touchBegan(page.get<Widget>(from).worldBox().centre());
        director.touchMoved(page.get<Widget>(to).worldBox().centre());
        frame();
        director.touchEnded(page.get<Widget>(to).worldBox().centre());
        frame();
    };
    // Dropping a hero on a taken place swaps the two: the first and fourth entries of {4, 3, 5, 2,
    // 1} change places and give {2, 3, 5, 4, 1}. The record keeps the old order until btn_save.
    drag("pl_place4", "pl_place1");
    EXPECT_EQ(player().m_uiBattleForm, (std::vector{4, 3, 5, 2, 1})) << "not yet saved";
    tap("btn_save");
    frames(0.5);
    EXPECT_EQ(account->role->player->m_uiBattleForm, (std::vector{2, 3, 5, 4, 1}));
    // This second swap isn't saved, so the fight must still begin with the order from before it.
    drag("pl_place1", "pl_place2");
    fightParam.uiCurrentStageID = "N003"_id;
    tap("btn_fight");
    EXPECT_EQ(fightParam.uiOrder, (std::vector{2, 3, 5, 4, 1}));
}

// The tutorial's lessons about the line-up, in the main scene.
class LineUpLessonsTest : public GameTest {
protected:
    LineUpLessonsTest() {
        RoleRecord record = newRole("子龙", "R001"_id);
        PlayerRecord& role = *record.player;
        role.m_uiEXP = 1'000'000;
        role.m_uiGold = role.m_uiCampExp = 1'000'000;
        role.m_kCards.push_back({1, "W126"_id});
        server.giveRole(*account, record);
        logIn();
        frames(1);
        // Clears away the lesson that a new role begins with, so that each test can start at its
        // own step.
        for (const char* firstLesson : {"talkLayout", "guideCover"})
            if (Node* part = director.running()->findNode(firstLesson)) part->removeFromParent();
        guild.reset();
    }
    void begin(int step, const char* page, const std::any& param = {}) {
        // The step has to be known before the page opens, so that the page comes up with that
        // lesson.
        guideStep.remember(step);
        pages::push(page, param);
        frames(2);
    }
    void follow() { // the pointer of the step
        // The current step's row names the button to press. The point is taken before the touch,
        // because the touch may move the guide on to another row.
        const Vec2 point = director.running()->get<Widget>(Guild::currentRow()->btnId.number()).worldBox().centre();
        // A failed ASSERT leaves this helper but not the test that called it, so the message names
        // the step at which the pointer was missing.
        ASSERT_TRUE(director.running()->findNode("guideCover")) << "at step " << step();
        director.touchBegan(point);
        frame();
        director.touchEnded(point);
        frames(1);
    }
    int step() { return guideStep.getCurTaskId(); }
};

TEST_F(LineUpLessonsTest, TheFirstHeroIsPutIn) {
    begin(10033, "upgradeItem", HeroPicker{.index = 2});
    follow();
    EXPECT_EQ(getCardIdWithSlot(player().m_kCamp[1].m_uiCardIndex), "W126"_id);
    EXPECT_EQ(step(), 10035);
}

TEST_F(LineUpLessonsTest, ACampIsRaisedAndLeft) {
    player().kCampPro[1].uiLv = 1;
    begin(10202, "updateLayout", CampPlace{2});
    follow();
    EXPECT_EQ(step(), 10203);
    follow();
    EXPECT_FALSE(director.running()->findNode("updateLayout"));
}

TEST_F(LineUpLessonsTest, TheOrderIsChangedSavedAndLeft) {
    begin(10045, "embattleLayout", BattleOrder{});
    Node& page = *director.running()->findNode("embattleLayout");
    EXPECT_TRUE(page.findNode("dragHint"));
    tap("Label_3"); // the mascot has told what to do
    frames(0.5);
    // This step wants a drag, not a tap, so follow() can't do it. The leader is moved by hand from
    // the fifth place to the first.
    const Vec2 leader = page.get<Widget>("pl_place5").worldBox().centre();
    director.touchBegan(leader);
    director.touchMoved(page.get<Widget>("pl_place1").worldBox().centre());
    frame();
    director.touchEnded(page.get<Widget>("pl_place1").worldBox().centre());
    frames(1);
    EXPECT_EQ(step(), 10077);
    EXPECT_FALSE(page.findNode("dragHint"));
    follow();
    EXPECT_EQ(step(), 10078);
}
