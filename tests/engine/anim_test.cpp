/*
 * Checks how an armature plays its movements: when cues and the end are told, and where things
 * hung on its bones stand. The constructor writes a small file of two movements, and shown() puts
 * its armature on the running scene with listeners that add each cue, and "!" for the end, to one
 * string.
 */
#include "engine/anim/Armature.h"
#include "tests/support/Engine.h"

#include <fstream>

namespace {

class ArmatureTest : public EngineTest {
protected:
    ArmatureTest() {
        files::addSearchPath(folder);
        // At a rate of 10, one second is ten frames. In "once" the card moves 10 units a frame,
        // from 0 to 100; "loop" lasts 0.2 seconds and has no track for the card.
        std::ofstream(folder / "flip.json") << R"({"figures": [{"name": "flip", "rate": 10, "bones": [{"name": "card"}],
            "movements": [{"name": "once", "frames": 10, "events": [{"frame": 0, "name": "a"}, {"frame": 3, "name": "b"}, {"frame": 4, "name": "c"}, {"frame": 10, "name": "d"}],
                           "tracks": [{"bone": "card", "keys": [{"frame": 0, "x": 0}, {"frame": 10, "x": 100}]}]},
                          {"name": "loop", "frames": 2, "loop": true, "events": [{"frame": 1, "name": "x"}]}]}]})";
        director.push(make<Scene>());
        frame();
    }
    Armature& shown() {
        Armature& armature = director.running()->add(makeArmature("flip.json"));
        armature.onEvent([this](const std::string& event) { heard += event; });
        armature.onComplete([this] { heard += "!"; });
        return armature;
    }
    std::string heard;
};

TEST_F(ArmatureTest, EachCueComesOnceAndInOrderEvenWhenAFrameSkipsSeveral) {
    Armature& armature = shown();
    armature.play("once");
    EXPECT_EQ(heard, "");
    // Half a second leads to frame 5, past the cues at 0, 3 and 4. Even the cue at frame 0 waits
    // for this step and doesn't come within play().
    frame(0.5);
    EXPECT_EQ(heard, "abc");
    // Far beyond the end: the last cue comes before the completion, and neither comes again.
    frame(5);
    EXPECT_EQ(heard, "abcd!");
    frame(5);
    EXPECT_EQ(heard, "abcd!");
}

TEST_F(ArmatureTest, LoopsNeverCompleteAndAListenerMayPlayOrJump) {
    Armature& armature = shown();
    armature.play("loop");
    // Ten frames are five rounds of two, each with its cue at frame 1.
    frame(1);
    EXPECT_EQ(heard, "xxxxx");
    heard.clear();
    int jumps = 0;
    // Takes the place of the listener from shown(); with both, each cue would be heard twice.
    armature.onEvent([&](const std::string& event) {
        heard += event;
        // Jumping to the frame of the cue brings the cue again. The first two jump and the third
        // doesn't, which makes three "c".
        if (event == "c" && ++jumps < 3) armature.jumpToFrame(4);
    });
    armature.play("once");
    for (int i = 0; i < 6; ++i) frame(0.5);
    EXPECT_EQ(heard, "abcccd!");
}

TEST_F(ArmatureTest, WhatCodePutsOnABoneFollowsItAndStaysWhenAMovementDoesNotKnowTheBone) {
    Armature& armature = shown();
    const Ref<Node> face = make<Node>(), bar = make<Node>();
    armature.bone("card").setDisplay(face);
    armature.bone("card").setScale({2, 2});
    Bone below = armature.addBone("bar", "card", 5);
    below.setDisplay(bar);
    below.setOffset({0, -10});
    armature.play("once");
    frame(0.5);
    EXPECT_EQ(face->toWorld({}), (Vec2{50, 0}));
    // The bar's offset of -10 is doubled by the scale of the card, its parent bone.
    EXPECT_EQ(bar->toWorld({}), (Vec2{50, -20}));
    // No track moves the card now, so it keeps the 50 it had reached.
    armature.play("loop");
    frame(0.1);
    EXPECT_EQ(face->toWorld({}), (Vec2{50, 0}));
    EXPECT_TRUE(bar->isShown());
    below.setDisplay(nullptr);
    EXPECT_FALSE(bar->isShown());
}

TEST_F(ArmatureTest, WhatIsWrittenCanBeReadHoweverTheArmatureStands) {
    Armature& armature = shown();
    const Ref<Node> word = make<Node>();
    armature.bone("card").setDisplay(word);
    armature.bone("card").keepUpright();
    armature.play("loop");
    // Each mirroring is tried with each turn. The word must still run to the right and stand
    // upright, at twice its size.
    for (const Vec2 scale : {Vec2{2, 2}, {-2, 2}, {2, -2}, {-2, -2}})
        for (const double turn : {0.0, 60.0, 180.0, -100.0}) {
            armature.setScale(scale);
            armature.setRotation(turn);
            frame();
            const Vec2 start = word->toWorld({}), right = word->toWorld({1, 0}) - start,
                       up = word->toWorld({0, 1}) - start;
            EXPECT_LT((right - Vec2{2, 0}).length() + (up - Vec2{0, 2}).length(), 1e-6)
                << scale.x << " " << scale.y << ", turned by " << turn;
        }
}

TEST_F(ArmatureTest, WhatIsMissingCompletesInTheNextFrame) {
    Armature& armature = director.running()->add(makeArmature("res/none/none.ExportJson"));
    armature.onComplete([this] { heard += "!"; });
    armature.play("anything");
    // A bone that doesn't exist can still be given a display.
    armature.bone("none").setDisplay(make<Node>());
    EXPECT_EQ(heard, "");
    frame();
    EXPECT_EQ(heard, "!");
}

} // namespace
