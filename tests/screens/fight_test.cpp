/*
 * Runs whole battles in simulated time and checks that they end once, settle once and leave
 * nothing running behind them. The fixture logs a veteran in, puts a bare scene named home beneath
 * and answers battle requests with records from waveOf, steered by lostWave, blows and wave. A
 * test calls begin, waits with until for a page or scene, and then compares the pages shown, the
 * requests heard, the time scale and the number of coroutines. The battle scene has to be popped
 * before the next battle begins, unless it has gone by itself.
 */
#include "battle/fightMainScene.h"
#include "core/JsonNet.h"
#include "engine/base/log.h"
#include "engine/store/Store.h"
#include "model/battles.h"
#include "model/guideStep.h"
#include "model/messages/arena.h"
#include "model/messages/social.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"

#include <numeric>

// Battles from the request to the result, against a server that fights them in a few blows.

namespace {

// Higher than any wave number the battles here reach, so the comparison with lostWave holds for
// all of them.
constexpr int losesNone = 99;

// Builds a wave of five cards a side with 900 health each. The last blow decides it by taking the
// losing side to 0; the blows before it leave both sides full and only make the wave longer.
GroupRecord waveOf(CharId stage, int group, bool isWon, int blows = 1) {
    GroupRecord wave{.groupNum = group,
                     .stageID = stage,
                     .bWin = isWon,
                     .FOrds = {4, 3, 5, 2, 1},
                     .EOrds = {1, 2, 3, 4, 5},
                     .FTotB = std::vector<std::int64_t>(5, 900),
                     .ETotB = std::vector<std::int64_t>(5, 900)};
    for (const char* card : {"R001", "H001", "H002", "H003", "H004"}) wave.FCamps.push_back({CharId(card), 1});
    wave.ECamps = wave.FCamps;
    // The winner strikes: in a won wave a friend hits an enemy, in a lost one it is the other way
    // round.
    BattleAction blow{.ActID = "AT01"_id, .ActCardIdx = 1, .bActCardF = isWon, .bTarCardF = !isWon};
    blow.FBld = std::vector<std::int64_t>(5, isWon ? 900 : 0);
    blow.EBld = std::vector<std::int64_t>(5, isWon ? 0 : 900);
    blow.kSDamage = {.TGs = {1}, .DBs = {{.Da = 900, .Ti = 1}}};
    wave.ActDefs.assign(std::size_t(blows), blow);
    // With three blows, the first two are set back to 900 on both sides and the third keeps the
    // outcome. With one blow the loop doesn't run.
    for (int i = 0; i + 1 < blows; ++i)
        wave.ActDefs[std::size_t(i)].FBld = wave.ActDefs[std::size_t(i)].EBld = wave.FTotB;
    return wave;
}

} // namespace

class FightTest : public GameTest {
protected:
    FightTest() {
        server.giveRole(*account, veteranRole("子龙"));
        logIn();
        // A plain scene stands in for the main one, and being back in it is how the tests see that
        // a battle is over.
        game.replaceScene(make<BaseScene>("home"));
        frames(0.5);
        // The handlers read the fixture's fields when a request comes, so a test may change
        // lostWave or blows in the middle of a battle and the next wave follows it.
        server.answer<BattleStart>([this](const BattleStart& request, GroupRecord& answer) {
            orders.push_back(request.uiOrder);
            // With lostWave 2, wave 1 is won because 1 < 2, and wave 2 is lost.
            answer = waveOf(request.uiStageID, request.uiGroup, request.uiGroup < lostWave, blows);
        });
        server.answer<ArenaBattle>(
            [this](const ArenaBattle&, GroupRecord& answer) { answer = waveOf({}, wave, lostWave > 1, blows); });
        server.answer<ArenaReportView>(
            [this](const ArenaReportView&, GroupRecord& answer) { answer = waveOf({}, wave, true, blows); });
        server.answer<FightBoss>([this](const FightBoss&, FightBoss::Answer& answer) {
            // Assigns the GroupRecord part alone; what FightBoss::Answer adds to it stays as it
            // was.
            static_cast<GroupRecord&>(answer) = waveOf("N702"_id, wave, false, blows);
        });
    }

    template <class Message> void enter(const Message& firstWave) {
        // The scene is made in the callback, once the first wave has been accepted. A failed
        // ASSERT leaves only this function, so the calling test would still go on.
        ASSERT_TRUE(lr.req(firstWave, {}, [](int result) {
            if (result == 0) FU::safeCreateFightScene();
        }));
        frames(0.2);
        ASSERT_TRUE(game.isIn({"fightLoadingUi"}));
    }
    // Arena, report and world boss have fightParam set here before the request goes out. Anything
    // else is taken for the id of a stage.
    void begin(const std::string& what) {
        if (what == "arena" || what == "report") {
            fightParam = {.bIsPvp = true, .bIsNationPvp = what == "report"};
            what == "arena" ? enter(ArenaBattle{1002}) : enter(ArenaReportView{1});
        } else if (what == "world boss") {
            fightParam = {.uiCurrentStageID = "N702"_id, .bIsFightSaber = true};
            enter(FightBoss{});
        } else {
            enter(FU::stageBattle(CharId(what)));
        }
    }
    // Counts the direct children of the running scene by name, so a result page that opened twice
    // shows up as 2.
    int shown(std::string_view page) const {
        const auto& all = director.running()->children();
        return int(
            std::ranges::count(all, page, [](const Ref<Node>& child) -> std::string_view { return child->name; }));
    }
    // False when it doesn't come in time.
    bool until(const std::function<bool()>& holds, double seconds = 90) {
        // The time spent on reading a story isn't counted, so the wait may last a little longer
        // than the seconds given. The condition is asked again at the end and therefore mustn't
        // change anything.
        for (double waited = 0; waited < seconds && !holds(); waited += 0.1) {
            if (shown("fightTalkLayout") > 0) { // a story is told: read on
                director.touchBegan({320, 300});
                // A frame lies between touch and release so that the scene sees both.
                frame();
                director.touchEnded({320, 300});
            }
            frames(0.1);
        }
        return holds();
    }
    // Counts everything the server has heard so far; tests with several battles subtract the count
    // from before.
    int asked(std::string_view message) const { return int(std::ranges::count(server.heard(), message)); }

    int wave = 1;                         // the number that single ones come with
    int lostWave = losesNone, blows = 1;  // in each wave
    std::vector<std::vector<int>> orders; // of the line-up, as each wave was asked for
};

// Each kind of battle asks for its waves and for what it has brought as it should, and ends once.
TEST_F(FightTest, EachKindEndsInItsOwnWay) {
    // Starts and drops are the requests expected on the server. N008 lost in wave 2 asks for two
    // waves and no reward. The arena asks for no wave with BattleStart, as ArenaBattle brings it,
    // but it asks for the settlement even after a defeat.
    const struct {
        const char* what;
        int lostWave, starts, drops;
        const char* result; // none: the battle goes by itself
    } cases[] = {
        {"N008", losesNone, 3, 1, "fightWin"},
        {"N008", 2, 2, 0, "fightFail"},
        {"N008", 1, 1, 0, "fightFail"},
        {"K001", losesNone, 3, 1, "fightOver"},
        {"L001", losesNone, 3, 1, "fightOver"},
        {"L001", 3, 3, 0, "fightFail"},
        {"J001", losesNone, 1, 1, "fightWin"},
        {"F001", losesNone, 3, 1, "fightWin"},
        {"U001", losesNone, 2, 1, "fightWin"},
        {"B001", losesNone, 3, 1, "fightWin"},
        {"B001", 2, 2, 0, "fightFailHuodong"},
        {"arena", losesNone, 0, 1, "fightWin"},
        {"arena", 1, 0, 1, "fightPVPFail"},
        {"report", losesNone, 0, 0, nullptr},
        {"world boss", losesNone, 0, 0, "FightBossResult"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(c.what) + ", lost in wave " + std::to_string(c.lostWave));
        lostWave = c.lostWave;
        const int starts = asked("BattleStart"), drops = asked("BattleDrop");
        begin(c.what);
        // A result whose page doesn't exist counts as none, and the battle must then go home by
        // itself.
        const bool hasResult = c.result && pages::exists(c.result);
        EXPECT_TRUE(until([&] { return hasResult ? shown(c.result) > 0 : game.isIn({"home"}); }));
        // Five more seconds give a second result or a repeated request the time to appear before
        // anything is counted.
        frames(5);
        EXPECT_EQ(hasResult ? shown(c.result) : 1, 1);
        EXPECT_EQ(asked("BattleStart") - starts, c.starts);
        EXPECT_EQ(asked("BattleDrop") - drops, c.drops);
        EXPECT_EQ(director.timeScale, 1) << "results have the time of the clock";
        if (hasResult) game.popScene();
        frames(0.2);
        // A coroutine still alive here would run on into the next battle.
        EXPECT_EQ(Coroutine::count(), 0);
    }
}

TEST_F(FightTest, ASkipShowsOneResult) {
    blows = 12;
    for (const auto& [what, drops, result] :
         {std::tuple{"arena", 1, "fightWin"}, {"report", 0, ""}, {"world boss", 0, "FightBossResult"}})
        for (const double moment : {0.0, 0.4, 0.9, 1.7, 2.6, 5.3}) {
            SCOPED_TRACE(std::string(what) + " " + std::to_string(moment) + " s after it may be skipped");
            // The local number hides the method of the same name, hence this->asked.
            const int asked = this->asked("BattleDrop");
            begin(what);
            ASSERT_TRUE(until([] { return game.isIn({"fightMainScene"}); }));
            // Held weakly because the battle may end, and take the button with it, while the test
            // waits; the next line then stops waiting.
            const Weak<Widget> skip(&director.running()->get<Widget>("btn_tiaoguo"));
            ASSERT_TRUE(until([&] { return !skip || skip->isVisible(); }));
            frames(moment);
            if (director.running()->findNode("btn_tiaoguo")) tap("btn_tiaoguo"); // or it has just ended
            frames(6);
            EXPECT_EQ(this->asked("BattleDrop") - asked, drops);
            EXPECT_EQ(director.timeScale, 1);
            // The report has no result page and must have gone home without a pop.
            if (*result) {
                EXPECT_EQ(shown(result), 1);
                game.popScene();
                frames(0.2);
            }
            EXPECT_TRUE(game.isIn({"home"}));
            EXPECT_EQ(Coroutine::count(), 0);
        }
}

// Whatever ends a battle and whenever it comes, nothing stays behind, and the next battle begins.
TEST_F(FightTest, MayBeLeftAtAnyMoment) {
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"it is left", [] { game.popScene(); }},
        {"back to the login", [] { game.backToLogin(); }},
        {"another scene covers it",
         [this] {
             game.pushScene(make<BaseScene>("above"));
             frames(3);
             // Looked at while the battle is covered: its speed mustn't reach the scene above. The
             // first pop then uncovers the battle, and the second leaves it.
             EXPECT_EQ(director.timeScale, 1);
             game.popScene();
             frames(0.5);
             game.popScene();
         }},
        {"the link breaks, and comes again",
         [this] {
             server.closeLinks();
             frames(2);
             game.popScene();
         }},
        {"somebody logs in elsewhere",
         [this] {
             server.push<InfoMessage>({.result = 2});
             frames(2); // a battle that was loading has begun
             tap("btn_queding");
         }},
        {"the Back key",
         [this] {
             director.key("Back");
             frames(0.2);
             EXPECT_EQ(shown("popExitGame"), 1);
             frames(1);
             // Leaves with the exit dialog still open.
             game.popScene();
         }},
    };
    blows = 6;
    // Six ways at nine moments make 54 battles, from the loading screen to late in the fight.
    for (const auto& [way, leave] : ways)
        for (const double moment : {0.5, 2.1, 2.6, 4.0, 6.0, 8.0, 11.0, 12.0, 13.0}) {
            SCOPED_TRACE(std::string(way) + " after " + std::to_string(moment) + " s");
            begin("N008");
            frames(moment);
            leave();
            frames(1);
            EXPECT_TRUE(game.isIn({"home", "createLogin"})) << director.running()->name;
            EXPECT_EQ(director.timeScale, 1);
            EXPECT_EQ(Coroutine::count(), 0);
            // Some ways end at the login, so the next round needs a new session and its home
            // scene.
            if (!game.isIn({"home"})) {
                logIn();
                game.replaceScene(make<BaseScene>("home"));
                frames(0.5);
            }
            // After a failure the state is unknown, and the rounds to come would only repeat it.
            if (HasFailure()) return;
        }
}

// Whatever comes between while a battle goes on, it ends as it would have, and what it has brought arrives.
TEST_F(FightTest, NothingThatComesBetweenCostsTheSettlement) {
    const std::pair<const char*, std::function<void()>> events[] = {
        {"the link breaks", [this] { server.closeLinks(); }},
        {"the link breaks, and once more",
         [this] {
             server.closeLinks();
             frames(1);
             server.closeLinks();
         }},
        {"the link breaks, and the server is away for a moment",
         [this] {
             // Refused before the links are closed; the other way round the client could be back
             // before the server is away.
             server.refuseLinks(true);
             server.closeLinks();
             frames(2);
             server.refuseLinks(false);
         }},
        {"another scene covers it",
         [this] {
             game.pushScene(make<BaseScene>("above"));
             frames(4);
             game.popScene();
         }},
        {"the Back key, and no after all",
         [this] {
             director.key("Back");
             frames(1);
             // Taking the dialog away stands for the answer no. At some moments the key may not
             // have opened it.
             if (shown("popExitGame")) director.running()->find("popExitGame")->removeFromParent();
         }},
    };
    server.answer<BattleDrop>([](const BattleDrop&, auto&) {}); // however often a day
    blows = 3;
    for (const auto& [event, happen] : events)
        for (const char* what : {"N008", "J001", "U001", "K001", "L001", "B001", "F001", "arena"})
            for (const double moment : {0.3, 2.4, 5.1, 7.7, 8.4, 10.3, 12.5}) {
                SCOPED_TRACE(std::string(what) + ": " + event + " after " + std::to_string(moment) + " s");
                begin(what);
                frames(moment);
                happen();
                // No wave is lost in this test, so one of these two pages is the only proper end.
                const auto hasResult = [this] { return shown("fightWin") + shown("fightOver") > 0; };
                ASSERT_TRUE(until(hasResult)) << director.running()->name;
                frames(3);
                EXPECT_EQ(shown("fightWin") + shown("fightOver"), 1);
                EXPECT_TRUE(BattleDropData && BattleDropData->result == 0);
                // Emptied so that the next round can't pass on the answer of this one.
                BattleDropData.clear();
                game.popScene();
                frames(0.5);
                ASSERT_TRUE(game.isIn({"home"}));
            }
}

TEST_F(FightTest, ASilentServerLeadsBackToTheLogin) {
    for (const char* message : {"BattleStart", "BattleDrop"}) {
        begin("U001"); // asks for its waves as it comes to them
        // The first wave has already arrived in begin, so for BattleStart it is the request for
        // the second wave that gets lost. One loss must be made good by asking again.
        server.drop(message, 1);
        EXPECT_TRUE(until([this] { return shown("fightWin") == 1; })) << message << " is asked for again";
        BattleDropData.clear();
        game.popScene();
        frames(0.5);

        begin("U001");
        // Nine losses are more than the client keeps asking for, and it must give up within 40 s.
        server.drop(message, 9);
        EXPECT_TRUE(until([] { return game.isIn({"createLogin"}); }, 40)) << message;
        // Lifts what is left of the nine, or the next round would lose its messages too.
        server.drop(message, 0);
        logIn();
        game.replaceScene(make<BaseScene>("home"));
        frames(0.5);
    }
}

// At the highest speed, where a second of the battle is a third of one.
TEST_F(FightTest, ASlowServerIsWaitedFor) {
    store.set(playerKey("CurSpeed"), 3);
    server.answer<BattleStart>([](const BattleStart& request, GroupRecord& answer) {
        answer = waveOf(request.uiStageID, request.uiGroup, true);
        // One more action after the deciding blow; it leaves the friends at 900 and the enemies at
        // 0, as they already are.
        answer.ActDefs.push_back({.ActID = "AFLY"_id, .FBld = answer.FTotB, .EBld = std::vector<std::int64_t>(5)});
    });
    for (const auto& [what, message, seconds, page] : {std::tuple{"U001", "BattleStart", 9.0, "fightWin"},
                                                       {"U001", "BattleDrop", 9.0, "fightWin"},
                                                       {"N277", "TowerAccount", 6.0, "towerResults"}}) {
        SCOPED_TRACE(message);
        begin(what);
        server.delay(message, seconds);
        const int links = asked("updateData"); // with each of them
        EXPECT_TRUE(until([this, page] { return shown(page) == 1; }, 200));
        EXPECT_EQ(asked("updateData"), links) << "a link was dropped while the answer was on its way";
        server.delay(message, 0);
        game.popScene();
        frames(0.5);
    }
}

TEST_F(FightTest, TheHighestFloorOfTheTowerHasAChestToo) {
    begin("N277");
    // Makes the fifth floor the highest, so that the climb ends there.
    fightParam.uiMaxGroup = 5;
    ASSERT_TRUE(until([this] { return shown("towerResults") == 1; }, 200));
    frames(1);
    tap("btn_chest");
    EXPECT_TRUE(until([this] { return shown("fightOver") == 1; }));
    // The chest is opened after the settlement and mustn't ask for it a second time.
    EXPECT_EQ(asked("TowerAccount"), 1);
}

TEST_F(FightTest, ARevivedLineUpFightsItsWaveOnceMore) {
    lostWave = 2;
    begin("B001");
    ASSERT_TRUE(until([this] { return shown("fightFailHuodong") == 1; }));
    EXPECT_EQ(asked("BattleDrop"), 0);
    tap("btn_xiayiguan");
    frames(0.3);
    // The lost wave comes once more, this time won, pushed as the server would send it after a
    // revival.
    server.push<BattleStart>(waveOf("B001"_id, 2, true));
    // Matters only for wave 3, which is asked for after this; the pushed wave is already decided.
    lostWave = losesNone;
    ASSERT_TRUE(until([this] { return shown("fightWin") == 1; }));
    EXPECT_EQ(asked("BattleDrop"), 1);
    EXPECT_EQ(fightParam.uiCurrentGroup, 3);
    // The defeat had taken the friends off the field, so each of them has to be seen again.
    for (const Ref<cardData>& card : static_cast<fightMainScene*>(director.running())->field.friendCardData)
        EXPECT_TRUE(card->model->isVisible());
}

TEST_F(FightTest, NothingWaitsForTheAnswerToWhoeverGivesUp) {
    lostWave = 1;
    begin("B001");
    ASSERT_TRUE(until([this] { return shown("fightFailHuodong") == 1; }));
    // The request to revive gets lost, and whoever leaves mustn't be kept waiting for it or be
    // told later that the link is gone.
    server.drop("BattleRevive", 1);
    tap("btn_fanhui");
    frames(0.5);
    EXPECT_TRUE(game.isIn({"home"}));
    // A new request must be accepted at once, and the nine seconds after it leave time for a late
    // reconnection dialog.
    EXPECT_TRUE(lr.req(updateData{}));
    frames(9);
    EXPECT_EQ(shown("popReconnectionLayout"), 0);
}

TEST_F(FightTest, TheFirstDefeatTeachesToRiseWhateverLessonsCameBefore) {
    guideStep.remember(GuideStep::revival);
    guideStep.remember(GuideStep::finished);
    lostWave = 1;
    // The first revival costs nothing, and using it raises the price for the second battle to 20,
    // though both lessons count as learnt from the start.
    for (const char* price : {"免费", "20"}) {
        begin("B001");
        ASSERT_TRUE(until([this] { return shown("fightFailHuodong") == 1; }));
        EXPECT_EQ(director.running()->get<Text>("lbl_price").text(), price);
        tap("btn_xiayiguan");
        frames(0.3);
        game.popScene();
        frames(0.5);
    }
}

// An aura lasts until its time on the server's clock. A wave that counts anew has no use for it.
TEST_F(FightTest, AnAuraOutlivesARevivalUnlessTimeBeginsAnew) {
    const auto lostAt = [](double time) {
        GroupRecord wave = waveOf("B001"_id, 1, false);
        wave.ActDefs.front().ExcTime = time;
        return wave;
    };
    server.answer<BattleStart>([&](const BattleStart&, GroupRecord& answer) { answer = lostAt(50); });
    // The lost wave stands at 50. A new one at 60 continues that clock, so the aura stays; one at
    // 3 lies before it, which means that time begins anew, and the aura goes.
    for (const auto& [time, stays] : {std::pair{60.0, true}, {3.0, false}}) {
        begin("B001");
        ASSERT_TRUE(until([this] { return shown("fightFailHuodong") == 1; }));
        auto& battle = *static_cast<fightMainScene*>(director.running());
        const Effect aura(Ref(&battle.field.uiLayoutMap().add(makeArmature(skillFile("ty023")))), true);
        battle.lasting.keep({.effects = {aura}});
        tap("btn_xiayiguan");
        frames(0.3);
        // This wave is lost as well, but the check comes as soon as the old result has closed.
        server.push<BattleStart>(lostAt(time));
        ASSERT_TRUE(until([this] { return shown("fightFailHuodong") == 0; }));
        EXPECT_EQ(battle.lasting.holds(aura), stays) << time;
        game.popScene();
        frames(0.5);
    }
}

TEST_F(FightTest, AStoryMayBeReadSlowly) {
    begin("B001");
    ASSERT_TRUE(until([this] { return shown("fightTalkLayout") > 0; }));
    const int warnings = logs::warningCount();
    // Plain frames instead of until, which would read on by itself. The battle stands still for
    // these 15 s and mustn't log a warning about it.
    frames(15);
    EXPECT_TRUE(until([this] { return shown("fightWin") == 1; }));
    EXPECT_EQ(logs::warningCount(), warnings) << logs::lastWarning();
}

// The scripts of the first stages may let the tutorial speak as soon as a friend has come to help.
TEST_F(FightTest, TheTutorialSpeaksOnceHelpHasCome) {
    // Parameters and record are set by hand and the scene is made without a request, so that the
    // wave can hold a helping card and a blow that calls the tutorial.
    fightParam = {.uiCurrentStageID = "N008"_id};
    fightGroupData = waveOf("N008"_id, 1, true);
    fightGroupData->AsCamp = {{"H009"_id, 1}};
    BattleAction& blow = fightGroupData->ActDefs.front();
    blow.bAssCard = blow.needAcstCallBack = true;
    guideStep.remember(GuideStep::start + 1);
    ASSERT_TRUE(FU::safeCreateFightScene());
    ASSERT_TRUE(until([this] { return shown("talkLayout") == 1; }));
    const auto& battle = *static_cast<fightMainScene*>(director.running());
    frames(15);
    EXPECT_TRUE(battle.field.assistCardData->isThere());
    // The enemy still has all his health after 15 s; only the touch below lets the blow fall.
    EXPECT_EQ(battle.field.cardAt(FU::enemy, 1)->currentHp, 900) << "the blow waits for the last word";
    director.touchBegan({320, 300});
    frame();
    director.touchEnded({320, 300});
    EXPECT_TRUE(until([this] { return shown("fightWin") == 1; }));
}

// The chosen speed is the player's own: what slows the battle down lies over it, and it comes back in the next one.
TEST_F(FightTest, ThePlayerChoosesHowFastItGoes) {
    const struct {
        int vipExp, exp;
        std::vector<double> scales; // after each tap
    } cases[] = {{0, 0, {1.4, 1.4}}, {0, 5'000'000, {2.5, 1.4, 2.5}}, {1'000'000, 0, {2.5, 3, 1.4, 2.5}}};
    for (const auto& c : cases) {
        SCOPED_TRACE(std::to_string(c.vipExp) + " " + std::to_string(c.exp));
        player().m_uiVipEXP = c.vipExp;
        player().m_uiEXP = c.exp;
        blows = 20;
        begin("N008");
        ASSERT_TRUE(until([] { return game.isIn({"fightMainScene"}); }));
        auto& battle = *static_cast<fightMainScene*>(director.running());
        EXPECT_EQ(director.timeScale, 1.4);
        for (const double scale : c.scales) {
            for (int level = 1; level <= 3; ++level)
                if (const std::string button = "btn_jiasu" + std::to_string(level);
                    battle.get<Widget>(button).isVisible()) {
                    tap(button);
                    // A tap makes another of the three buttons visible, and without the break the
                    // loop would tap that one too.
                    break;
                }
            battle.resumeSpeed(); // a blow may be shown slowly just now
            EXPECT_EQ(director.timeScale, scale);
        }
        battle.keepLowSpeed();
        // Called twice, because the second call mustn't take the low speed for the chosen one; the
        // next battle has to begin with the last speed tapped.
        battle.keepLowSpeed();
        EXPECT_EQ(director.timeScale, 1.4);
        game.popScene();
        frames(0.2);
        begin("N008");
        ASSERT_TRUE(until([] { return game.isIn({"fightMainScene"}); }));
        EXPECT_EQ(director.timeScale, c.scales.back());
        game.popScene();
        frames(0.2);
        // The chosen speed is kept in the store, and the next case expects to begin at 1.4.
        store.remove(playerKey("CurSpeed"));
    }
}

TEST_F(FightTest, ARefusedWaveLeadsBackToTheLogin) {
    begin("U001");
    // Set after begin, so the first wave is there and the refusal meets the second.
    server.refuse("BattleStart", 5);
    EXPECT_TRUE(until([] { return game.isIn({"createLogin"}); }, 40));
}

// A report shows whoever reads it below, whichever side he fought on.
TEST_F(FightTest, AReportIsSeenFromTheOwnSide) {
    fightParam = {.bIsPvp = true, .bIsNationPvp = true};
    fightGroupData = waveOf({}, 1, true);
    fightGroupData->ECamps[0].cardID = "H030"_id;
    fightGroupData->ActDefs[0].BufParam = 1;
    for (const bool isOwn : {true, false}) {
        // If the player is the record's side A, it is shown as it stands. With another id the
        // sides change places: H030 moves to the friends, the striker becomes an enemy, the
        // friends' health reads 0 and BufParam 1 turns into 3.
        fightGroupData->charIdA = isOwn ? player().m_uiCID : 4711;
        const Waves waves;
        const GroupRecord& seen = *waves.find(1);
        EXPECT_EQ((isOwn ? seen.ECamps : seen.FCamps)[0].cardID, "H030"_id);
        EXPECT_EQ(seen.ActDefs[0].bActCardF, isOwn);
        EXPECT_EQ(seen.ActDefs[0].FBld[0], isOwn ? 900 : 0);
        EXPECT_EQ(seen.ActDefs[0].BufParam, isOwn ? 1 : 3);
    }
}

// Somebody else's request may be under way just then.
TEST_F(FightTest, WhatABattleNeedsIsAskedForUntilItGoesOut) {
    // The slow mail request is under way when the battle needs its second wave or its settlement,
    // so these have to be tried until they can go out.
    server.delay("GetMail", 3);
    begin("U001");
    EXPECT_TRUE(until([] { return game.isIn({"fightMainScene"}); }));
    ASSERT_TRUE(lr.req(GetMail{}, RequestCore::Options{false}));
    EXPECT_TRUE(until([this] { return asked("BattleDrop") == 1; }));
    frames(2);
    EXPECT_TRUE(game.isIn({"fightMainScene", "home"}));
    // Two waves, two requests: trying again mustn't send one twice.
    EXPECT_EQ(asked("BattleStart"), 2);
}

TEST_F(FightTest, WhatItBringsIsAskedForThoughThePlayerHasLeft) {
    const int drops = asked("BattleDrop");
    begin("arena");
    ASSERT_TRUE(until([] { return game.isIn({"fightMainScene"}); }));
    // Long enough to outlast the battle, so the settlement is still waiting when the scene is
    // popped. It must go out once the mail has been answered, and only once.
    server.delay("GetMail", 25);
    ASSERT_TRUE(lr.req(GetMail{}, RequestCore::Options{false}));
    ASSERT_TRUE(until([this] { return shown("fightWin") > 0; }, 20));
    game.popScene();
    frames(0.5);
    EXPECT_EQ(asked("BattleDrop"), drops);
    frames(25);
    EXPECT_EQ(asked("BattleDrop"), drops + 1);
}

TEST_F(FightTest, ARefusedSettlementStillShowsTheVictory) {
    server.refuse("BattleDrop", 5);
    begin("J001");
    EXPECT_TRUE(until([this] { return asked("BattleDrop") == 1; }));
    frames(2);
    // Expects one page if there is a fightWin page at all, and none otherwise.
    EXPECT_EQ(shown("fightWin"), int(pages::exists("fightWin")));
    EXPECT_FALSE(BattleDropData && BattleDropData->result == 0);
}

TEST_F(FightTest, NationStagesKeepTheirOwnOrder) {
    const std::vector<int> everyday = player().m_uiBattleForm;
    begin("U001");
    EXPECT_TRUE(until([this] { return orders.size() == 2; }));
    // Both waves must be asked for with the same line-up, and the everyday one must come out of it
    // unchanged.
    EXPECT_EQ(orders[0], orders[1]);
    EXPECT_EQ(player().m_uiBattleForm, everyday);
}

TEST_F(FightTest, LessonsLeaveThePlayersOrderAlone) {
    const std::vector<int> own{5, 1, 2, 3, 4};
    player().m_uiBattleForm = own;
    // Without any stage behind him the player counts as a beginner, so a lesson may bring a
    // line-up of its own; his own must survive it.
    player().m_kStageInfo.clear();
    begin("N003");
    EXPECT_TRUE(until([] { return game.isIn({"fightMainScene"}); }));
    EXPECT_EQ(player().m_uiBattleForm, own);
}

// What a damaged record says is dropped where it enters.
TEST_F(FightTest, ARecordThatMakesNoSenseHarmsNobody) {
    server.answer<BattleStart>([](const BattleStart& request, GroupRecord& answer) {
        answer = waveOf(request.uiStageID, request.uiGroup, true);
        // Positions beyond the five places, negative ones, and lists that are too long or too
        // short: used as indexes or counts, they would reach outside the field.
        answer.FOrds = {9, -3, 5};
        answer.EOrds = {1, 2, 3, 4, 5, 6, 7};
        answer.ECamps.resize(2);
        answer.ETotB = {-5};
        BattleAction& blow = answer.ActDefs.front();
        blow.ActCardIdx = 77;
        blow.EBld = {1};
        blow.BufParam = 40;
        // Targets 99 and -4 don't exist, and the two counts lie close to the top of a 32-bit int,
        // so reckoning with them could overflow or go on without end.
        blow.kSDamage = {.TGs = {1, 99, -4}, .DBs = {{.Da = 1, .Ti = 2'000'000'000, .Mt = 2'000'000'000}}};
    });
    begin("J001");
    EXPECT_TRUE(until([this] { return asked("BattleDrop") == 1; }));

    for (const char* battle : {"arena", "report", "world boss"})
        for (const int group : {0, -5, 2'147'483'647}) {
            wave = group;
            begin(battle);
            EXPECT_TRUE(until([] { return game.isIn({"fightMainScene"}); })) << battle << group;
            frames(5);
            game.popScene();
            frames(0.5);
        }
}
