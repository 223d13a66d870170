/*
 * Lets a player without a screen play a day against the server and checks how far it gets. The
 * account gets its role and letters before logIn(), so the game learns of them as it enters.
 */
#include "drive/SoloPlayer.h"
#include "model/levels.h"
#include "model/stages.h"
#include "server/answers/Mailbox.h"
#include "server/roles.h"
#include "server/samePlayer.h"
#include "tests/support/GameTest.h"

class SoloPlayTest : public GameTest {
protected:
    SoloPlayTest() {
        clock.setWall(clock.wallMilliseconds() + 10 * 3'600'000); // a morning
        server.giveRole(*account, newRole("子龙", "R001"_id));
        account->of<Mailbox>().letters.resize(2);
        logIn();
        game.replaceScene(make<BaseScene>("anyScene"));
        frames(1);
    }
    // The first function lets time pass in frames, the second only moves the clock.
    SoloPlayer solo{*account, {[this](double seconds) { frames(seconds); }, [this](double s) { clock.advance(s); }}};
};

TEST_F(SoloPlayTest, TheFirstEveningLeadsFarAndHasALostFight) {
    solo.playDay(60);
    EXPECT_GE(getPlayerLv(), 9);
    EXPECT_GE(tb::Stage[getLast(EStageType::StageCommon)].Chapter, 3);
    // At most one fight in eight may be lost; with fewer than eight fights, none.
    EXPECT_LE(solo.defeats, solo.fights / 8);
    EXPECT_EQ(differences(*account), "") << "after an evening both sides know the same player";

    const int stamina = player().m_uiStamina;
    EXPECT_FALSE(solo.fight(tb::Stage["N100"_id])) << "far above their strength";
    EXPECT_GE(player().m_uiStamina, stamina) << "a defeat costs none";
}
