/*
 * Gives the driver its commands for this game, each a function under a name that receives its
 * words as one string. Some act on the client the way its own screens do, some write straight into
 * the player's records, and the rest make the local server misbehave towards the client. Several
 * throw Failed when the words or the moment are wrong. The functions hold the driver, the server
 * and the clock by address, so these have to live for as long as commands are given.
 */
#include "drive/gameCommands.h"

#include "core/JsonNet.h"
#include "core/ZuGameRet.h"
#include "core/config.h"
#include "core/events/guide.h"
#include "core/game.h"
#include "core/lr.h"
#include "core/pages.h"
#include "drive/RandomPlay.h"
#include "drive/compareGoods.h"
#include "drive/followTutorial.h"
#include "engine/base/random.h"
#include "engine/scene/NativeEvents.h"
#include "model/battles.h"
#include "model/messages/arena.h"
#include "screens/main/uiNavi.h"
#include "server/people.h"
#include "server/roles.h"
#include "tables/Account.h"
#include "tables/Stage.h"
#include "widgets/popIn.h"

#include <cstdlib>
#include <sstream>

namespace {

using Failed = Driver::Failed;

// From the login into the game, as this device's player or as a guest.
void enter(Driver& driver, const std::string& who) {
    driver.until("Button_4976_Copy0", 20);
    driver.tap(who == "guest" ? "Button_4976" : "Button_4976_Copy0");
    // At most 200 passes of 0.1, which is 20 in all; the loop also ends when they run out, so the
    // state is asked once more behind it.
    for (int i = 0; i < 200 && game.isInLogin(); ++i) driver.pass(0.1);
    if (game.isInLogin()) throw Failed("the login doesn't end");
}

// ---- pages and battles --------------------------------------------------------------------------------------------

// As its screens ask for it, from wherever the player is.
void fight(const std::string& what) {
    // The scene is created only when the answer's result is 0, any other result is shown instead.
    // As that happens in the callback, the branches below fill fightParam before they ask.
    const auto ask = [](const auto& request) {
        lr.req(request, {}, [](int result) { result == 0 ? void(FU::safeCreateFightScene()) : showResult(result); });
    };
    const FightParam versusPlayer{.uiOrder = player().m_uiBattleForm, .bIsPvp = true};
    if (what == "arena") {
        fightParam = versusPlayer;
        ask(ArenaBattle{people().front().m_uiCID, fightParam.uiOrder});
    } else if (what == "report") {
        fightParam = versusPlayer;
        fightParam.bIsNationPvp = true;
        ask(ArenaReportView{1});
    } else if (what == "boss") {
        fightParam = {.uiCurrentStageID = "N702"_id, .uiOrder = player().m_uiBattleForm, .bIsFightSaber = true};
        ask(FightBoss{});
    } else {
        // Any other word is taken as the id of a stage.
        ask(FU::stageBattle(CharId(what)));
    }
}

// ---- how far the player is ----------------------------------------------------------------------------------------

// Whom the player will log in as.
void beginAs(LocalServer& server, const std::string& kind) {
    std::optional<RoleRecord> role = roleCalled(kind);
    if (!role) throw Failed("wants newcomer, regular or veteran");
    // The role has to be in place before the login fetches it; a client that has a player already
    // would go on with its old copy. The account looked up next must exist, which letIn in
    // main.cpp sees to at the start.
    if (hasPlayer()) throw Failed("somebody plays already");
    server.giveRole(*server.findAccount(config.account), std::move(*role));
}

// Just short of a level: the next stage that is won brings it, with all its news.
void approachLevel(PlayerRecord& role, int level) {
    // The row and the level before the wanted one are used, so 2 is the lowest that works. For 10
    // the experience becomes TotleExp of tb::Account[9] less 1, and the first camp's level 9. Both
    // are set because the record keeps them apart.
    if (level < 2 || level > int(tb::Account.count())) throw Failed("there is no such level to reach");
    role.m_uiEXP = tb::Account[level - 1].TotleExp - 1;
    role.kCampPro.front().uiLv = level - 1;
    role.m_uiStamina = 120;
}

// All stages of the campaign before this one are won, and none from there on.
void approachStage(PlayerRecord& role, const StageRow& next) {
    const auto isCommon = [](const StageRow& stage) { return stage.StageType == EStageType::StageCommon; };
    // Every common stage goes first, also those behind the wanted one, so that the loop can't add
    // a stage twice. Stages of other types keep their results.
    std::erase_if(role.m_kStageInfo, [&](const StageInfo& one) { return isCommon(tb::Stage[one.uiStageID]); });
    for (const StageRow& stage : tb::Stage) {
        // Pairs compare by chapter and then by stage: when the next one is stage 2 of chapter 3,
        // stage 9 of chapter 2 counts as won, but stage 2 of chapter 3 doesn't.
        if (!isCommon(stage) || std::pair(stage.Chapter, stage.Stage) >= std::pair(next.Chapter, next.Stage)) continue;
        role.m_kStageInfo.push_back({.uiStageID = stage.ID, .uiStar = 3, .uiWinTotal = 1});
        role.m_uiStageID = stage.ID;
    }
}

// On the server and here.
void reach(LocalServer& server, const std::string& what) {
    // The server's record and the client's copy are both changed, because nothing is sent that
    // would carry the change from one to the other.
    LocalServer::Account* account = hasPlayer() ? server.findPlayer(player().m_acPlayerName) : nullptr;
    if (!account) throw Failed("nobody plays yet");
    // A stage's id goes before a level. A word that is neither becomes 0 in atoi, which
    // approachLevel refuses before it has written anything.
    const StageRow* stage = tb::Stage.find(CharId(what));
    for (PlayerRecord* role : {&player(*account), &player()})
        stage ? approachStage(*role, *stage) : approachLevel(*role, std::atoi(what.c_str()));
}

// ---- faults of the local server -----------------------------------------------------------------------------------

struct Words {
    std::string message;
    double number = 0;
    // Both words are required. The number is read as a double to serve all the commands: delay
    // passes on the fraction, the others cut it off.
    explicit Words(const std::string& line) {
        std::istringstream in(line);
        if (!(in >> message >> number)) throw Failed("wants a message and a number: MallBuy 2");
        catalogue::byName(message); // throws when there is none
    }
};

// `answer {"type":24582,"result":0}`, or with the message's name in place of its code: `answer Beat {"result":1}`.
void answer(LocalServer& server, const std::string& line) {
    const std::size_t json = line.find('{');
    if (json == line.npos) throw Failed("wants an answer in JSON");
    std::string text = line.substr(json), name;
    // Text without a name before the brace goes out as it stands and has to bring its own type.
    if (std::istringstream(line.substr(0, json)) >> name) text = messageText(catalogue::byName(name).answer, text);
    server.sendRaw(JsonNet::frame(text));
}

} // namespace

// Picks the way to show a page by what the page turns out to be. A scene is pushed; a page with a
// title goes through uiNavi, but only while the main scene runs; everything else is laid over the
// running scene as a dialog. The reference returned is good only as long as whoever took the page
// keeps it.
Node& openPage(const std::string& name, const std::any& param) {
    if (!pages::exists(name)) throw Failed("there is no page " + name);
    const Ref<Node> page = pages::make(name, param);
    if (auto* scene = dynamic_cast<Scene*>(page.get())) {
        if (auto* screen = dynamic_cast<MLayoutProt*>(scene)) screen->setWayBack([] { game.popScene(); });
        game.pushScene(scene);
    } else if (page->findNode("lbl_pageTitle") && game.isIn({"mainScene"})) {
        uiNavi.open(page);
    } else {
        // The cast to a reference throws std::bad_cast for a page that isn't a Widget, while the
        // next one, to a pointer, merely leaves a widget that isn't a Screen without a way back.
        Widget& dialog = dynamic_cast<Widget&>(*page);
        if (auto* screen = dynamic_cast<Screen*>(&dialog)) screen->setWayBack([screen] { screen->popOut(); });
        curSceneAddChild(*director.running(), Ref<Widget>(&dialog), Layers::page);
    }
    return *page;
}

void addGameCommands(Driver& driver, LocalServer* server, DriversClock* clock) {
    driver.add("enter", [&driver](const std::string& who) { enter(driver, who); });
    driver.add("open", [](const std::string& name) { openPage(name); });
    driver.add("fight", fight);
    driver.add("lesson", [](const std::string& step) {
        game.dispatch(GuideMsg{std::atoi(step.c_str()), director.running()});
    });
    driver.add("seed", [](const std::string& number) { chance::seed(std::uint64_t(std::atoll(number.c_str()))); });
    driver.add("follow", [&driver](const std::string& line) { followTutorial(driver, line); });
    // Time is moved on first and the event raised after it, so that whoever listens for the return
    // to the foreground already sees the later time.
    if (clock)
        driver.add("sleep", [clock](const std::string& seconds) {
            clock->sleep(std::atof(seconds.c_str()));
            nativeEvents.raise("lr_come_to_foreground");
        });
    // Everything below uses the server without asking whether there is one.
    if (!server) return;
    driver.add("role", [server](const std::string& kind) { beginAs(*server, kind); });
    driver.add("reach", [server](const std::string& what) { reach(*server, what); });
    driver.add("compare", [&driver, server](const std::string&) {
        if (const std::string found = compareGoods(driver, *server); !found.empty())
            throw Failed("the goods differ:\n" + found);
    });
    driver.add("close", [server](const std::string&) { server->closeLinks(); });
    // Only "1" begins the refusing; any other word, or none, ends it.
    driver.add("refuse", [server](const std::string& on) { server->refuseLinks(on == "1"); });
    driver.add("drop", [server](const std::string& line) {
        const Words words(line);
        server->drop(words.message, int(words.number));
    });
    driver.add("delay", [server](const std::string& line) {
        const Words words(line);
        server->delay(words.message, words.number);
    });
    driver.add("result", [server](const std::string& line) {
        const Words words(line);
        server->refuse(words.message, int(words.number));
    });
    driver.add("repeat", [server](const std::string& line) {
        const Words words(line);
        server->repeat(words.message, int(words.number));
    });
    driver.add("play", [&driver, server](const std::string& line) {
        double seconds = 600;
        unsigned seed = 1;
        // What the line leaves out keeps its default: `play` runs for 600 with seed 1, `play 60`
        // for 60 with seed 1, `play 60 7` for 60 with seed 7.
        std::istringstream(line) >> seconds >> seed;
        RandomPlay(driver, *server, seed).play(seconds);
    });
    driver.add("answer", [server](const std::string& line) { answer(*server, line); });
}
