/*
 * Checks which tune plays after a change, a pause or a switch. A tune with a second name plays
 * once and then gives way to that loop; houFileName() tells the loop's name and is empty for a
 * tune given alone, which repeats itself.
 */
#include "core/gameAudio.h"
#include "engine/sound/Audio.h"
#include "tests/support/Engine.h"

class GameAudioTest : public EngineTest {
protected:
    GameAudioTest() { gameAudio.load(); }
    void TearDown() override {
        gameAudio.reset();
        EngineTest::TearDown();
    }
    bool playsAfter(double seconds) {
        frames(seconds);
        return audio.isMusicPlaying();
    }
    static constexpr double longEnough = 600; // for any tune to end that plays once
};

TEST_F(GameAudioTest, AnIntroductionGivesWayToItsLoop) {
    gameAudio.playMusic("mainIntroMusic", "mainMusic");
    EXPECT_EQ(gameAudio.houFileName(), "mainMusic");
    EXPECT_TRUE(playsAfter(longEnough));
    gameAudio.playMusic("boss2Music");
    EXPECT_EQ(gameAudio.houFileName(), "");
    EXPECT_TRUE(playsAfter(longEnough));
}

TEST_F(GameAudioTest, WhilePausedAnIntroductionDoesNotGiveWay) {
    gameAudio.playMusic("mainIntroMusic", "mainMusic");
    audio.pauseMusic();
    frames(longEnough);
    // Two pauses are undone by one resume: they aren't counted.
    audio.pauseMusic();
    audio.resumeMusic();
    EXPECT_TRUE(playsAfter(1)) << "the rest of it is still to come";
    EXPECT_TRUE(playsAfter(longEnough));
}

TEST_F(GameAudioTest, SwitchedOffInTheMiddleItStaysSilentUntilSwitchedOn) {
    gameAudio.playMusic("bossIntroMusic", "bossLoopMusic");
    // setMusic() takes no value but turns the switch over, so the second call below brings the
    // music back.
    gameAudio.setMusic();
    EXPECT_FALSE(playsAfter(1));
    gameAudio.playMusic("loginMusic", "loginMusic");
    EXPECT_FALSE(playsAfter(1));
    // Loading again doesn't switch the music on: the choice was stored.
    gameAudio.load(); // as in the next run
    EXPECT_FALSE(gameAudio.getMusic());

    gameAudio.setMusic();
    EXPECT_TRUE(playsAfter(1));
    // Not the tune that was asked for during the silence.
    EXPECT_EQ(gameAudio.houFileName(), "mainMusic");
    gameAudio.setSound();
    EXPECT_EQ(gameAudio.playSoundKey("UE025"), 0);
}
