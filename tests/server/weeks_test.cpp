/*
 * Lets one player go through long stretches of play by moving the clock, and compares the client's
 * state with the server's through differences. The first tests use the fixture's server and
 * client: pass moves time, win collects a stage's reward, and spent adds up the stamina. Later
 * ones start further servers on a players file, to see what survives a restart, a damaged file or
 * a clock set back. The last takes the place to save away and gives it back.
 */
#include "core/lr.h"
#include "model/levels.h"
#include "model/messages/battle.h"
#include "model/messages/shops.h"
#include "model/messages/social.h"
#include "model/stages.h"
#include "server/roles.h"
#include "server/samePlayer.h"
#include "tests/support/GameTest.h"

// Somebody who plays alone for weeks, on a server that keeps its players.
class WeeksTest : public GameTest {
protected:
    // The role has to be given before the login, which brings it to the client. The scene is an
    // empty one, as these tests speak through requests and not through widgets.
    WeeksTest() {
        clock.setWall(clock.wallMilliseconds() + 10 * 3'600'000); // a morning
        server.giveRole(*account, newRole("子龙", "R001"_id));
        logIn();
        game.replaceScene(make<BaseScene>("anyScene"));
        frames(1);
    }
    // The frames after the jump let both sides notice the time that has passed.
    void pass(double hours) {
        clock.advance(hours * 3600);
        frames(1.1);
    }
    // No battle is fought: the request for the reward alone counts as a win. When stamina is
    // short, it waits hour by hour until the stage can be paid.
    void win(const StageRow& stage) {
        while (player().m_uiStamina < stage.PowerExpend) pass(1);
        spent += stage.PowerExpend;
        ASSERT_TRUE(lr.req(BattleDrop{stage.ID}));
        frames(0.1);
        ASSERT_EQ(BattleDropData->result, 0) << stage.ID.text();
    }
    int spent = 0;
};

TEST_F(WeeksTest, EachLessonBringsALevelAndEachChapterIsOpenInTime) {
    int reachedThirteen = 0, reachedFifty = 0;
    // Chapters are counted up until one has no stages.
    for (int chapter = 1; !getStageTab(EStageType::StageCommon, chapter).empty(); ++chapter)
        for (const StageRow* stage : getStageTab(EStageType::StageCommon, chapter)) {
            // Asked before the stage is won, so the wins up to here must be enough to open it and
            // to reach its level.
            ASSERT_TRUE(unityIsOpen(*stage)) << stage->ID.text();
            ASSERT_GE(getCampLv(0), stage->LevelLowerLimit) << stage->ID.text();
            const int level = getPlayerLv();
            win(*stage);
            // Up to N007 the first win brings exactly one level. The second win below comes after
            // this check, so its experience can't blur it.
            if (stage->ID <= "N007"_id) {
                EXPECT_EQ(getPlayerLv(), level + 1) << stage->ID.text();
            }
            win(*stage);
            // Keeps the stamina spent when the level is first seen; 0 means not yet reached.
            if (getPlayerLv() >= 13 && reachedThirteen == 0) reachedThirteen = spent;
            if (getPlayerLv() >= 50 && reachedFifty == 0) reachedFifty = spent;
        }
    EXPECT_LE(reachedThirteen, 300);
    EXPECT_LE(reachedFifty, 3700); // elite stages, which bring more, make twelve days of it
    EXPECT_EQ(differences(*account), "");
}

// An answer that is lost with its link comes again, and nothing is paid or bought twice.
TEST_F(WeeksTest, ABrokenLinkBringsAndCostsNothing) {
    const auto ask = [this](const auto& message) {
        const std::string name(message.info().name);
        // The answer is held back, so the server has already acted when the links close and the
        // client knows nothing of it. Once the delay is gone, ten seconds are enough to connect
        // and ask again: the server hears the message twice, but both sides must agree as if it
        // had acted once.
        server.delay(name, 1);
        ASSERT_TRUE(lr.req(message));
        frames(0.1);
        server.closeLinks();
        server.delay(name, 0);
        frames(10);
        EXPECT_EQ(std::ranges::count(server.heard(), name), 2);
        EXPECT_EQ(differences(*account), "") << name;
    };
    ask(BattleDrop{"N001"_id});
    ask(MallBuy{"A018"_id, 1});

    ASSERT_TRUE(lr.req(BattleStart{"N001"_id, 1})); // battles ask anew by themselves, behind other requests
    frames(0.1);
    ASSERT_TRUE(lr.req(BattleDrop{"N001"_id}));
    frames(0.1);
    // After a BattleStart the reward belongs to that battle, so a second request for it must leave
    // the server's player unchanged. Without a start, as in win, each request is paid.
    const std::string settled = toJson(player(*account));
    ASSERT_TRUE(lr.req(BattleDrop{"N001"_id}));
    frames(0.1);
    EXPECT_EQ(toJson(player(*account)), settled);
}

TEST_F(WeeksTest, TimeBringsStaminaBanquetsAndANewDay) {
    // Both sides start from nothing, so win has to wait for stamina and each side reckons the gain
    // for itself.
    player(*account).m_uiStamina = player().m_uiStamina = 0;
    player(*account).m_uiRemainPapapaNums = player().m_uiRemainPapapaNums = 0;
    for (int i = 0; i < 3; ++i) win(tb::Stage["N001"_id]);
    EXPECT_EQ(getStageInfo("N001"_id)->uiWinDay, 3);
    EXPECT_EQ(differences(*account), "") << "both sides give the same stamina back";
    player(*account).m_uiExGoldDayNum = player().m_uiExGoldDayNum = 3;
    const int before = player(*account).m_uiStamina;
    // Three looks 400 seconds apart make 1200 seconds, or four points. If each look threw away the
    // rest beyond 300, only three would come.
    for (int look = 0; look < 3; ++look) {
        clock.advance(400);
        lr.req(GetMail{});
        frames(0.1);
    }
    EXPECT_EQ(player(*account).m_uiStamina, before + 4) << "a point for each five minutes, whoever looks";

    // A day of five-minute points would make 288, but stamina stops at 120.
    pass(24);
    ASSERT_TRUE(lr.req(MallBuy{"A018"_id, 1}));
    frames(0.1);
    EXPECT_EQ(getStageInfo("N001"_id)->uiWinDay, 0) << "nobody told the client of the new day";
    EXPECT_EQ(player().m_uiStamina, 120);
    EXPECT_EQ(player().m_uiRemainPapapaNums, 1) << "meals aren't added up";
    EXPECT_EQ(differences(*account), "");
}

TEST_F(WeeksTest, PlayersOutliveTheGame) {
    const std::filesystem::path file = folder / "players.json";
    const LocalServer::Ports others{.http = 1, .login = 2, .game = 3};
    std::string before;
    {
        // The block ends this server before another opens the same file. No frames run in it, so
        // the change must be on disk by the time the server is gone.
        LocalServer first(others);
        first.keepIn(file);
        LocalServer::Account& kept = first.addAccount("a", "b");
        first.giveRole(kept, veteranRole("子龙"));
        before = toJson(kept);
        first.noteChange();
    }
    const auto find = [&] {
        LocalServer next(others);
        next.keepIn(file);
        const LocalServer::Account* known = next.findPlayer("子龙");
        return known ? toJson(*known) : "";
    };
    EXPECT_EQ(find(), before);
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(file).permissions(), perms::owner_read | perms::owner_write)
        << "it holds the digests of passwords";
    // The first isn't JSON at all; the second is, but has a number where the accounts belong.
    // Either way the server starts without players and moves the file aside.
    for (const char* damage : {"half a fi", R"({"accounts":5})"}) {
        files::write(file, damage);
        EXPECT_EQ(find(), "");
        EXPECT_FALSE(std::filesystem::exists(file)) << "the next save would write over what may still be mended";
    }
    // The third thing that can't be read, after the two damaged files, hence the 3 in the name it
    // is given.
    std::filesystem::create_directory(file); // as little to be read as a file of another user's
    EXPECT_EQ(find(), "");
    EXPECT_TRUE(std::filesystem::is_directory(file.string() + ".broken3")) << "never over an older one";
}

TEST_F(WeeksTest, ATruceEndsInTimeThoughTheGameIsOff) {
    const LocalServer::Ports others{.http = 1, .login = 2, .game = 3};
    {
        LocalServer first(others);
        first.keepIn(folder / "players.json");
        LocalServer::Account& kept = first.addAccount("a", "b");
        first.giveRole(kept, newRole("子龙", "R001"_id));
        kept.role->iBossRemainTime = 7200;
        first.noteChange();
    }
    const auto left = [&] {
        LocalServer next(others);
        next.keepIn(folder / "players.json");
        return int(next.findPlayer("子龙")->role->iBossRemainTime);
    };
    // The saved 7200 seconds shrink by the 3000 that pass while no server holds the file.
    clock.advance(3000);
    EXPECT_EQ(left(), 4200);
    // A day back puts the clock 83,400 seconds before the save. Subtracting that as it is would
    // stretch the truce to 90,600 seconds, so the saved 7200 must stand.
    clock.setWall(clock.wallMilliseconds() - 86'400'000);
    EXPECT_EQ(left(), 7200) << "a clock that was set back gives no time";
}

TEST_F(WeeksTest, WhoHasARoleWithoutAPlayerBeginsAnew) {
    // The role has a result but no player in it. The account is kept and only the role dropped.
    files::write(folder / "players.json", R"({"accounts":[{"id":1001,"name":"a","role":{"result":0}}]})");
    LocalServer next({.http = 1, .login = 2, .game = 3});
    next.keepIn(folder / "players.json");
    ASSERT_TRUE(next.findAccount("a"));
    EXPECT_FALSE(next.findAccount("a")->role);
}

TEST_F(WeeksTest, WhatCouldNotBeSavedIsToldOnceAndTriedAgain) {
    // The folder "full" doesn't exist yet, so saving fails.
    const std::filesystem::path file = folder / "full" / "players.json";
    server.keepIn(file);
    const auto told = [] { return director.running()->find("popTishiLayout"); };
    server.noteChange();
    frames(3);
    ASSERT_TRUE(told());
    // Taken away, so that a second notice would be found.
    told()->removeFromParent();
    frames(20);
    EXPECT_FALSE(told()) << "once is enough";
    std::filesystem::create_directory(folder / "full"); // there is room again
    // No new change is noted here: the file must come from the server's own next attempt.
    frames(15);
    EXPECT_TRUE(std::filesystem::exists(file));
}
