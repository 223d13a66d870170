#include "battle/actions/stageTalks.h"
#include "core/BaseScene.h"
#include "core/events/guide.h"
#include "model/messages/fightParam.h"
#include "tests/support/GameTest.h"

// A stage that is new to the player has its story told in the battle, which waits for the last line.
class StageTalksTest : public GameTest {
protected:
    StageTalksTest() {
        director.push(scene);
        frame();
    }
    // Taps through what is said, and counts the lines.
    int listen(const Moment& end) {
        int lines = 0;
        for (; !end->hasCome && lines < 9; ++lines) {
            EXPECT_TRUE(director.running()->findNode("fightTalkLayout"));
            director.touchBegan({320, 300});
            frame();
            director.touchEnded({320, 300});
            frame();
        }
        EXPECT_FALSE(director.running()->findNode("fightTalkLayout"));
        return lines;
    }
    const Ref<BaseScene> scene = make<BaseScene>("fightMainScene");
};

TEST_F(StageTalksTest, EachMomentIsToldOnceAndInOrder) {
    struct Step {
        const char* moment;
        int lines;
    };
    const struct {
        const char* stage;
        bool isNew;
        std::vector<Step> steps;
    } cases[] = {
        {"N010", true, {{"T000", 0}, {"T002", 1}, {"T002", 0}, {"T022", 1}, {"T012", 1}, {"T102", 0}}},
        {"N010", true, {{"T012", 1}, {"T002", 0}}}, // what comes too late isn't told any more
        {"N010", false, {{"T002", 0}}},
        {"N008", true, {{"T001", 2}, {"T011", 1}}},
        {"J001", true, {{"T000", 0}}},
    };
    for (const auto& c : cases) {
        fightParam = {.uiCurrentStageID = CharId(std::string_view(c.stage)), ._stageIsNew = c.isNew};
        stageTalks talks(*scene);
        for (const auto& [moment, lines] : c.steps)
            EXPECT_EQ(listen(talks.triggerTalk(moment)), lines) << c.stage << " " << moment;
        scene->removeGlobalEventListener<GuideTalkEndMsg>();
    }
}
