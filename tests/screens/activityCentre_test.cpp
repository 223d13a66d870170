/*
 * Tests how the activity centre chooses, shows and closes its pages. Two small pages are
 * registered under kinds of their own, so the tests don't depend on what a real page contains.
 * Each test enters the game first, opens the centre through open() and then looks for the page by
 * its class name.
 */
#include "core/hardCoded.h"
#include "screens/activities/ActivityPage.h"
#include "tests/support/GameTest.h"

namespace {

// SlowPage writes its kind as the title, which is why a test expects "9002".
constexpr EOpenningActivityType quick{9001}, slow{9002};

// Two pages that only this test knows: one that shows at once, one that waits for an answer.
class QuickPage : public ActivityPage {
public:
    QuickPage() : ActivityPage("res/gui/pieces/pageTop.json") {
        // The page itself closes the centre around it, which APageClosesTheCentre relies on.
        button("btn_back", [this] { closeCentre(); });
    }
};
class SlowPage : public ActivityPage {
public:
    using Param = ActivityPanel;
    // Shows a value from the panel, so a test can see that the parameter has reached the page.
    explicit SlowPage(const Param& panel) : ActivityPage("res/gui/pieces/pageTop.json") {
        says("lbl_pageTitle", "%d", int(panel.activityType));
    }
};
ACTIVITY_PAGE(QuickPage, NoRequest, quick)
ACTIVITY_PAGE(SlowPage, AcitvityNewInfoMsg, slow)

} // namespace

class ActivityCentreTest : public GameTest {
protected:
    ActivityCentreTest() { enterGame(); }
    // Lets some time pass after opening, so that a page waiting for its answer is there too. The
    // reference holds only as long as the centre is open.
    Widget& open(EOpenningActivityType kind) {
        auto& centre = static_cast<Widget&>(*pages::show("ActivityLayout", ActivityTab{kind}));
        frames(1);
        return centre;
    }
};

TEST_F(ActivityCentreTest, ItOpensWithTheTabThatItIsGiven) {
    Widget& centre = open(slow);
    ASSERT_TRUE(centre.findNode("SlowPage"));
    EXPECT_EQ(centre.get<Text>("lbl_pageTitle").text(), "9002");
    const ListView& tabs = centre.get<ListView>("lvw_tabs");
    // Counted from the server's own list, so the test holds when activities are added.
    EXPECT_EQ(tabs.count(), int(AcitvityNewMsgData->uiActivityTypeInfo.size()) + 3) << "three stand there always";
}

TEST_F(ActivityCentreTest, WhenNoPrayersAreHeldTheFirstOpens) {
    // Only the two test pages are on offer, so the prayers asked for below aren't among them.
    server.answer<AcitvityNewMsg>([](const AcitvityNewMsg&, AcitvityNewMsg::Answer& answer) {
        answer.uiActivityTypeInfo = {{slow}, {quick}};
    });
    const Widget& centre = open(EOpenningActivityType::ACTIVITY_TYPE_BLESS_TREE);
    // The player is told why, the first page of the list opens, and no request for the prayers
    // goes out.
    EXPECT_TRUE(says(hardCoded("HARDMSG_0138")));
    EXPECT_TRUE(centre.findNode("SlowPage"));
    EXPECT_FALSE(heard("QiFuActivityEnter"));
}

TEST_F(ActivityCentreTest, APageClosesTheCentre) {
    Widget& centre = open(quick);
    ASSERT_TRUE(centre.findNode("QuickPage"));
    tap("btn_back");
    EXPECT_FALSE(director.running()->findNode("ActivityLayout"));
}

// The pool is what players come to the wheel for.
TEST_F(ActivityCentreTest, TheWheelLeavesItsPoolInSight) {
    // From a short screen to a tall one, all at the same width.
    for (const int height : {853, 960, 1422}) {
        // Set before opening, so that the centre is laid out for this height.
        director.setScreenSize(int(Director::designWidth), height);
        Widget& centre = open(EOpenningActivityType::ACTIVITY_TYPE_XINGYUNZHUANPAN);
        // The wheel's upper edge may touch the lower edge of the pool's text, but not cover it.
        EXPECT_LE(centre.get<Widget>("pl_wheel").worldBox().top(), centre.get<Text>("lbl_pool").worldBox().y) << height;
        // Removed so that the next height starts with a new centre.
        centre.removeFromParent();
    }
}
