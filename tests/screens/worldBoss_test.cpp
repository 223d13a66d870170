/*
 * Opens the world boss page in a running game and checks its buttons, labels and sounds. One
 * open() shows the page as the test server and the clock make it; the other first fixes the answer
 * to GetSaberInfo, so that a test can choose the state. The checks read widgets of the running
 * scene by name, with frames() in between to let taps, answers and clock changes reach the page.
 */
#include "engine/sound/Audio.h"
#include "model/messages/arena.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"

namespace {

class WorldBossTest : public GameTest {
protected:
    void open(const char* page) {
        enterAs(veteranRole("子龙"));
        pages::push(page);
        frames(1);
    }
    void open(const GetSaberInfo::Answer& state) { // as it stands whenever the page asks
        server.answer<GetSaberInfo>([state](const GetSaberInfo&, GetSaberInfo::Answer& answer) { answer = state; });
        // The first call of a test enters the game. Later ones find themselves in mainScene and go
        // to the ranks and back, so that the page comes up with the new answer.
        if (!game.isIn({"mainScene"})) return open("WorldBossSaber");
        tap("btn_ranks");
        frames(1);
        tap("btn_boss");
        frames(1);
    }
    bool canTap(std::string_view name) const {
        const Widget& button = director.running()->get<Widget>(name);
        return button.isShown() && button.isEnabled();
    }
    std::string text(std::string_view name) const { return director.running()->get<Text>(name).text(); }
};

} // namespace

TEST_F(WorldBossTest, OneButtonLeadsIntoTheFight) {
    constexpr WorldBossStatus early = WorldBossStatus::early, here = WorldBossStatus::open;
    struct Case {
        WorldBossStatus status;
        int rests;
        std::int64_t life;
        bool isFree, isPaid;
    };
    // The cooldown decides between the free and the paid button, but a boss without life closes
    // both, even during a cooldown.
    for (const Case& one : {Case{early, 0, 100, false, false},
                            {here, 0, 100, true, false},
                            {here, 90, 100, false, true},
                            {here, 0, 0, false, false},
                            {here, 90, 0, false, false}}) {
        open({.uiStatus = one.status,
              .uiRestSec = 1000,
              .uiColdDownSec = one.rests,
              .uiBossId = "Z0O5"_id,
              .uiBossLv = 1,
              .uiBossHp = one.life});
        EXPECT_EQ(canTap("btn_Fight"), one.isFree) << one.rests << " " << one.life;
        EXPECT_EQ(canTap("btn_Rebirth"), one.isPaid) << one.rests << " " << one.life;
    }
}

TEST_F(WorldBossTest, RevivalsGrowDearerAndStronger) {
    // The bonus grows by 20 points a revival and ends at 100: five give 5 * 20 = 100, and twelve
    // give no more.
    const std::tuple<int, const char*, const char*> cases[] = {
        {1, "20", "全队攻击力 +20%"}, {5, "60", "全队攻击力 +100%"}, {12, "100", "全队攻击力 +100%"}};
    for (const auto& [revivals, price, bonus] : cases) {
        open({.uiStatus = WorldBossStatus::open, .uiRestSec = 1000, .uiBossHp = 5, .uiReviveNum = revivals});
        EXPECT_EQ(text("lbl_NeedDia"), price);
        EXPECT_EQ(text("lbl_Bonus"), bonus);
    }
}

// The page waits for the hour, leads into the fight and shows afterwards how the boss stands now.
TEST_F(WorldBossTest, OpensAtItsHour) {
    // Five seconds before noon. The loop below runs up to 60 steps of 0.1, six seconds, and so
    // passes the hour.
    clock.setWall(wallTime::noonMilliseconds() - 5000);
    open("WorldBossSaber");
    EXPECT_FALSE(canTap("btn_Fight"));
    for (int i = 0; i < 60 && !says("世界BOSS已开启"); ++i) frames(0.1);
    EXPECT_TRUE(says("世界BOSS已开启"));
    tap("btn_Fight");
    frames(0.5);
    ASSERT_FALSE(game.isIn({"mainScene"}));
    game.popScene();
    frames(1);
    EXPECT_TRUE(canTap("btn_Rebirth"));
    // Too few diamonds for a revival, so the tap has to bring up the layout that says so.
    player().m_uiMoney = 9;
    tap("btn_Rebirth");
    frames(0.5);
    EXPECT_TRUE(director.running()->findNode("popNotEnoughLayout"));
}

// The server tells of the next boss then, who has a page of its own.
TEST_F(WorldBossTest, APageThatStaysOpenDoesNotWaitForTheOtherBoss) {
    constexpr int hour = 3600 * 1000;
    const std::int64_t noon = wallTime::noonMilliseconds();
    // The page is opened half a second before one o'clock and stays open while the clock jumps to
    // 13:00 and then to 20:00.
    clock.setWall(noon + hour - 500);
    open("WorldBossSaber");
    for (const int moment : {hour, 8 * hour}) { // in the evening the other one is there
        clock.setWall(noon + moment);
        frames(1);
        EXPECT_FALSE(canTap("btn_Fight"));
        EXPECT_EQ(text("lbl_Time"), "每日12:00");
    }
}

TEST_F(WorldBossTest, TellsWhenItComesToThisServer) {
    // 200,000 seconds are about 2.3 days, and the text counts whole days.
    open({.uiStatus = WorldBossStatus::notOnThisServer, .uiRestSec = 200'000});
    EXPECT_TRUE(says("吾王将在开服2天后降临哦~"));
    audio.stopEffects();
    tap("btn_Fight");
    EXPECT_EQ(audio.lastEffect(), "");
    frames(0.2);
    EXPECT_FALSE(heard("FightBoss"));
}

// The other players fight as well.
TEST_F(WorldBossTest, ItsLifeGoesDownBeforeThePlayersEyes) {
    clock.setWall(wallTime::noonMilliseconds() + 1000);
    open("WorldBossSaber");
    const std::string before = text("lbl_BossBlood");
    // More than two minutes without a blow of the player's own.
    for (int i = 0; i < 130; ++i) frames(1);
    EXPECT_TRUE(heard("Beat"));
    EXPECT_NE(text("lbl_BossBlood"), before);
}
