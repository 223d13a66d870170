/*
 * Runs a battle from its first wave to its result. The course of it is a coroutine: fightLogic
 * plays the records of a wave, takes the next wave and ends the battle, and sleeps in wait
 * whenever a page, a talk, a timer or the server has to come first. update runs beside it and
 * watches for what takes too long, an action or an answer. beginWave sets wave_, the current group
 * and the field together, and the rest reads them from there. Whatever calls wait has to run
 * inside the coroutine.
 */
#include "battle/fightMainScene.h"

#include "battle/entry/BattleKind.h"
#include "battle/hud/assistanceUI.h"
#include "battle/hud/fightHud.h"
#include "battle/hud/skillTextUi.h"
#include "battle/hud/timeBar.h"
#include "core/JsonNet.h"
#include "core/Layers.h"
#include "core/config.h"
#include "core/events/links.h"
#include "core/game.h"
#include "core/gameAudio.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Director.h"
#include "engine/ui/Layout.h"
#include "model/battles.h"
#include "model/params/battle.h"
#include "model/stages.h"
#include "widgets/Screen.h"

#include <algorithm>

using namespace FU;

namespace {

// tips follows screens and so is 10001: a tip lies over a page that showAbove has opened.
enum Z { names = 5, bar = 6, gauge = 2, buttons = 100, screens = 10'000, tips };

constexpr double errorSeconds = 5, silenceSeconds = 1.2; // for reading why the battle ends

bool isTower(const StageRow* stage) { return isOf(stage, EStageType::StageHundred); }
bool isHunt(const StageRow* stage) { return isOf(stage, EStageType::StagePigs, EStageType::StageGold); }

// On the server's clock; 0 when the wave names no time.
double firstTimeOf(const GroupRecord& wave) {
    const auto first = std::ranges::find_if(wave.ActDefs, [](const BattleAction& one) { return one.ExcTime > 0; });
    return first == wave.ActDefs.end() ? 0 : first->ExcTime;
}
double lastTimeOf(const GroupRecord& wave) {
    double last = 0;
    for (const BattleAction& action : wave.ActDefs) last = std::max(last, action.ExcTime);
    return last;
}

} // namespace

fightMainScene::fightMainScene(Param waves)
    : BaseScene("fightMainScene"),
      field(add(make<Battlefield>(Battlefield::Setting{.stage = tb::Stage.find(fightParam.uiCurrentStageID),
                                                       .waves = fightParam.uiMaxGroup,
                                                       .isPvp = fightParam.bIsPvp,
                                                       .isSaber = fightParam.bIsFightSaber}))),
      waves_(std::move(waves)), curStage(tb::Stage.find(fightParam.uiCurrentStageID)), kind_(battleKind(curStage)) {
    // Without waves wave_ stays null and no HUD is built; onEnter sees that and leaves the scene
    // again.
    if (!waves_ || waves_->isEmpty()) return;
    // The first wave comes before the HUD, which looks at field.assistCardData to decide on a
    // gauge for the helper. battle_ is still null here, so the music is left to onEnter.
    beginWave(waves_->first());
    buildHud();
    if (kind_.end == BattleKind::End::story) { // it begins in the dark
        field.view.setVisible(false);
        field.flyTimes = 2;
        add(JumpNewGuyLeadInit());
    }
    onUpdate([this](double seconds) { update(seconds); });
    on<GameSeverConnectSucceed>([this](const GameSeverConnectSucceed&) { silentFor_ = 0; }); // it is asked anew
}

fightMainScene::fightMainScene(std::vector<GroupRecord> waves)
    : fightMainScene([&] {
          // This runs as the argument of the other constructor, so fightParam is filled before
          // that one reads the stage from it. The waves are counted here, before they are moved
          // away.
          fightParam = {.uiCurrentStageID = waves.empty() ? CharId{} : waves.front().stageID,
                        .uiMaxGroup = int(waves.size()),
                        .isRehearsal = true};
          return std::make_shared<Waves>(std::move(waves));
      }()) {}

void fightMainScene::buildHud() {
    hud_ = make<fightHud>(speed_, isTower(curStage));
    add(hud_, Z::buttons);
    hud_->setVisible(kind_.end != BattleKind::End::story);
    if (kind_.canSkip) hud_->offerSkip([this] { skip(); });
    field.onCardDropped = [this] { hud_->playDropUIAnim(); };
    skillTextUi_ = make<skillTextUi>();
    add(skillTextUi_, Z::names);
    if (field.assistCardData) {
        assistanceUI_ = make<assistanceUI>(field.assistCardData->cardID);
        add(assistanceUI_, Z::gauge);
        field.onAssist = [this](bool isHere) { assistanceUI_->setVisible(!isHere); };
    }
    if (isHunt(curStage)) {
        baseTimeBar_ = make<timeBar>();
        add(baseTimeBar_, Z::bar);
        hud_->makeRoomBelow(baseTimeBar_->top() + 3);
        field.standAbove(baseTimeBar_->top() + 1);
    }
}

// ---- entering and leaving -----------------------------------------------------------------------------------------

void fightMainScene::onEnter() {
    BaseScene::onEnter();
    if (!wave_) { // nothing to replay
        nextFrame([] { game.popScene(); });
        return;
    }
    speed_.apply();
    if (battle_) return; // another scene has gone from above it
    if (kind_.music != BattleKind::Music::silent) gameAudio.playMusic("battleMusic2", "battleMusic2");
    changeMusic(); // there may be one wave alone
    battle_ = Coroutine::create([this] { fightLogic(); });
    // The battle starts a frame later, when the scene has been entered.
    nextFrame([this] { battle_->resume(); });
}

void fightMainScene::onExit() { // also when another scene covers it: the battle rests then
    BaseScene::onExit();
    // The time scale belongs to the director and would speed up the scene above too. onEnter
    // applies the battle's speed again.
    director.timeScale = 1;
}

void fightMainScene::onCleanup() {
    BaseScene::onCleanup();
    if (settlement_) settlement_->goOnAlone();
    // The coroutine goes before the things it works with, so it can't wake among them half
    // cleared.
    battle_ = nullptr;
    lasting.clear();
    field.voices.clrPlayList();
    armatureFiles.remove("res/animation/ue002/ue002.ExportJson"); // the ring around a new speed's button
    // Its destructor lowers the flag that loads under way look at, which ends their chain.
    files_.reset();
    if (wave_) speed_.save();
}

fightMainScene::~fightMainScene() {
    director.post([] { textures.removeUnused(); }); // once the battlefield has gone, which still holds them
}

void fightMainScene::jumpOutWithError(std::string_view text, double seconds) {
    speed_.keepRealTime(true);
    notice(text);
    after(seconds, [] { game.backToLogin(); });
}

// The result comes at once; whatever still shows is let go of first.
void fightMainScene::skip() {
    battle_ = nullptr;
    currentAction = nullptr;
    lasting.clear();
    speed_.keepLowSpeed(false);
    field.view.resetScreen();
    // endBattle sleeps in wait and so needs a coroutine. The old one stood somewhere in a wave and
    // can't be led to the end, so a fresh one takes its place.
    nextFrame([this] { battle_ = Coroutine::start([this] { endBattle(); }); });
}

// Other battles show no cartoon, open no chest, make no pause between floors and leave the
// player's order as it was.
bool fightMainScene::isAtStake() const { return kind_.end == BattleKind::End::result; }

// ---- the battle ---------------------------------------------------------------------------------------------------

void fightMainScene::fightLogic() {
    if (isAtStake() && curStage && fightStageIsPlayCartoon(*curStage)) showAbove("fightCartoon");
    if (isTower(curStage) && field.floor() > 0) rushUp();
    // The inner loop ends when a wave is lost or was the last. endBattle gives true only after a
    // revival, and by then it has begun the lost wave again, so the outer loop goes straight back
    // to fighting.
    do {
        do fightWave();
        while (takeNextWave());
        if (kind_.end == BattleKind::End::leave && !fightParam.isRehearsal) wait(0.8); // to see who still stands
    } while (endBattle());
}

void fightMainScene::beginWave(int group) {
    wave_ = waves_->find(group);
    // serversTime_ takes this wave's last time while reached gets the one before. After a wave
    // that ended at 80, one that begins at 85 goes on with the same clock and keeps what lasts;
    // one that begins at 3 clears it.
    const double begins = firstTimeOf(*wave_), reached = std::exchange(serversTime_, lastTimeOf(*wave_));
    if (begins == 0 || begins < reached) lasting.clear(); // the server counts anew: nobody has his buffs any more
    fightParam.uiCurrentGroup = group;
    fightParam.curGroupResult = wave_->bWin;
    lastTenSkillChecked_ = false;
    keepOrder();
    field.voices.clrPlayList();
    if (const int floor = group - 1; field.floor() != floor) field.climbTo(floor);
    field.initEnemyCards(*wave_);
    field.initFriendCards(*wave_);
    // The helper is set up once and stays the same through later waves and a revival of them.
    if (group == waves_->first()) field.initAssistanceCard(*wave_);
    if (battle_) changeMusic();
    files_->waveBegins(*wave_, waves_->find(group + 1), curStage, group);
}

void fightMainScene::rushUp() {
    const BattleAction sprint{.ActID = "rint"_id};
    currentAction = zuActionManager::createActionWithID(*this, sprint);
    claimTouches(); // nothing to choose on the way
    currentAction->play();
    releaseTouches();
    currentAction = nullptr;
    resumeSpeed();
}

void fightMainScene::fightWave() {
    wait(talks_.waveBegins(fightParam.uiCurrentGroup));
    // playRecord moves index on, past a skill and whatever belongs to it, so the loop has no step
    // of its own.
    for (std::size_t index = 0; index < wave_->ActDefs.size();) {
        const bool isFlight = wave_->ActDefs[index].ActID == "AFLY"_id;
        // A flight that closes the wave leads up to the next floor, so its enemies have to stand
        // there before it is played. A flight that is the wave's only record doesn't count.
        if (isFlight && index > 0 && index + 1 == wave_->ActDefs.size() && hasNextWave()) beforeFlight();
        playRecord(index);
    }
}

void fightMainScene::nameSkill(const BattleAction& record) {
    const cardData* actor = record.bAssCard ? field.assistCardData.get()
                                            : field.cardAt(record.bActCardF ? friends : enemy, record.ActCardIdx);
    skillTextUi_->playSkillTextByID(record, actor ? actor->portrait() : "");
}

void fightMainScene::playRecord(std::size_t& index) {
    const std::vector<BattleAction>& records = wave_->ActDefs;
    const std::size_t played = index;
    if (!records[index].bAssCard || !field.assistCardData) nameSkill(records[index]); // who helps has to come first
    currentAction = zuActionManager::createActionWithID(*this, records[index++]);
    Ref<zuAction> last = currentAction; // whose record says how it ends
    // Records from skillPass upwards belong to the skill before them. With a skill, two of those
    // and another skill, one call takes the first three as one action with two children and leaves
    // index at 3.
    for (; index < records.size() && records[index].ActType >= BattleAction::skillPass; ++index)
        currentAction->childSkills.push_back(last = zuActionManager::createActionWithID(*this, records[index]));
    // The gauge is read from the record that comes next, so it is set before the present action
    // plays. After the last record it stays as it is.
    if (assistanceUI_ && index < records.size() && records[index].AssitCardAngry)
        assistanceUI_->updateAssistanceUI(*records[index].AssitCardAngry);
    if (baseTimeBar_)
        baseTimeBar_->updateTimeBarNextPercent({.waves = fightParam.uiMaxGroup,
                                                .wavesDone = fightParam.uiCurrentGroup - 1,
                                                .records = int(records.size()),
                                                .shown = int(index)});
    // Asked once in a wave, the first time that 7 records or fewer are left: with 220 played one
    // by one, that is at index 213. The exchange stands before the other tests, so the question is
    // used up even when they fail.
    if (records.size() - index <= 7 && !std::exchange(lastTenSkillChecked_, true) && !isHunt(curStage) &&
        !fightParam.bIsFightSaber && isSkillOverFlow(*wave_))
        CreateAPopTip("skillOverFlow");
    goesOn(); // however long a talk before it was
    currentAction->play();
    last->clearUps();
    resumeSpeed();
    currentAction = nullptr;
    wait(talks_.triggerTalkUI(*wave_, played, index));
}

void fightMainScene::update(double seconds) {
    const double real = director.unscaledSeconds();
    if (baseTimeBar_) baseTimeBar_->updateTimeBar(seconds);
    // Waiting for the server is measured in real time, whatever speed the battle is played at.
    if (awaited_ && !awaited_->hasCome) watchServer(real);
    // An open talk stops the count, or a player who reads slowly would have the action taken for a
    // stuck one.
    if (!talks_.isOpen()) stillFor_ += real;
    if (!currentAction || stillFor_ <= _skillStackTime) return;
    goesOn();
    currentAction->letGo();
}

// ---- from wave to wave --------------------------------------------------------------------------------------------

bool fightMainScene::hasNextWave() const {
    return wave_->bWin && fightParam.uiCurrentGroup < fightParam.uiMaxGroup && !fightParam.bIsPvp;
}

void fightMainScene::beforeFlight() {
    if (!waves_->isScripted()) field.initEnemyCardsWithStageRes(fightParam.uiCurrentGroup + 1);
    openChest();
}

// On each fifth floor of the tower, the highest one too.
void fightMainScene::openChest() {
    constexpr int floorsForChest = 5;
    if (!isTower(curStage) || fightParam.uiCurrentGroup % floorsForChest != 0 || !isAtStake()) return;
    // Both are shared with the callback, so an answer that comes after the coroutine has been
    // dropped still finds them alive.
    const Moment given = std::make_shared<Signal>();
    const auto result = std::make_shared<int>();
    const auto hear = [given, result](int code) {
        *result = code;
        given->come();
    };
    chest_.emplace(TowerAccount{}, hear, RequestCore::Options{});
    wait(given);
    if (*result != 0)
        showResult(*result); // the climb goes on
    else
        showAbove("towerResults");
}

bool fightMainScene::takeNextWave() {
    if (!hasNextWave()) return false;
    const int next = fightParam.uiCurrentGroup + 1;
    // The pause comes before the request, so whatever the player changes in it is done when the
    // next floor is asked for.
    if (isTower(curStage) && !_trusteeship && isAtStake()) pauseBetweenFloors();
    const bool isKnown = waves_->find(next);
    if (!isKnown) waitForServer(waves_->ask(next));
    // Looked up again, since the wait can also end without the wave having come.
    if (!waves_->find(next)) {
        jumpOutWithError("messageError", errorSeconds);
        // Nobody ever raises this signal. It keeps the coroutine from going on to a wave that
        // isn't there until the scene is left.
        wait(std::make_shared<Signal>()); // the login ends it
    }
    beginWave(next);
    // The last wave's end is known: what it brings comes while it is fought.
    if (isKnown && next == fightParam.uiMaxGroup && wave_->bWin && kind_.settles == BattleKind::Settles::whenWon)
        askForSettlement();
    return true;
}

void fightMainScene::pauseBetweenFloors() {
    hud_->setVisible(false);
    showAbove("fightPrompt");
    hud_->setVisible(true);
}

// The server's order of the line-up is the player's own from now on, but for troops that belong to their kind of stage.
// A lesson has other fighters.
void fightMainScene::keepOrder() const {
    if (!hasPlayer() || !isAtStake() || waves_->isScripted()) return;
    // Only a full order is kept, each place once: 3, 1, 2, 5, 4 passes, while a shorter list or
    // one with a place named twice leaves the player's own untouched.
    std::vector<int> sorted = wave_->FOrds;
    std::ranges::sort(sorted);
    if (sorted != std::vector{1, 2, 3, 4, 5}) return;
    const EStageType type = curStage ? curStage->StageType : EStageType::StageCommon;
    if (type == EStageType::StageGirl && player().haremBattle)
        player().haremBattle->aiBattleForm = wave_->FOrds;
    else if (type < EStageType::StageMiGong)
        player().m_uiBattleForm = wave_->FOrds;
}

void fightMainScene::changeMusic() {
    if (kind_.music != BattleKind::Music::rises || !curStage || fightParam.uiCurrentGroup < fightParam.uiMaxGroup)
        return;
    if (std::exchange(hasPlayedBossMusic_, true)) return; // the last wave is fought once more
    switch (curStage->MusicType) {
    case 1: return gameAudio.playMusic("bossIntroMusic", "bossLoopMusic");
    case 2: return gameAudio.playMusic("boss2Music", "boss2Music");
    case 3: return gameAudio.playMusic("bossMusicTest", "bossMusicTest");
    default: return;
    }
}

// ---- the end ------------------------------------------------------------------------------------------------------

void fightMainScene::askForSettlement() {
    // settled_ is both the mark that the request was made and the signal for its answer. A request
    // made early, during the last wave, is therefore not repeated by endBattle, which just waits
    // for it.
    if (settled_) return;
    settled_ = std::make_shared<Signal>();
    BattleDropData.clear(); // what an earlier battle has brought is none of this one's
    settlement_.emplace(BattleDrop{fightParam.uiCurrentStageID}, [this](int result) {
        if (result != 0) showResult(result); // the battle is won all the same
        // It comes after a failure too; otherwise the wait in endBattle would run on until the
        // server is given up.
        settled_->come();
    });
}

bool fightMainScene::endBattle() {
    // First of all, or a skip during the waits below would start a second ending.
    hud_->withdrawSkip();
    if (kind_.end == BattleKind::End::leave) {
        game.popScene();
        return false;
    }
    if (kind_.end == BattleKind::End::story) {
        wait(3.0);
        game.isGuideScript = false;
        pages::replaceScene("createCharacter");
        return false;
    }
    const bool isWon = fightParam.curGroupResult || fightParam.bIsFightSaber;
    // beforeFlight opens chests only where another wave follows, so the one of the last floor is
    // left to this place.
    if (isWon) openChest();
    // Here the request is sent and the battle goes on to its page. With whenWon the page has to
    // wait until the answer is there.
    if (kind_.settles == BattleKind::Settles::always) askForSettlement();
    if (kind_.settles == BattleKind::Settles::whenWon && isWon) {
        askForSettlement();
        waitForServer(settled_);
    }
    wait(0.8);
    hud_->setVisible(false);
    const bool isTold = isWon ? kind_.tellsWin : kind_.tellsLoss;
    // False means that there is no such page, so the scene closes. True means that the page was
    // shown and has handed control back.
    if (!showAbove(isWon ? kind_.won : kind_.lost, isTold ? isWon ? "T102" : "T103" : "")) {
        game.popScene();
        return false;
    }
    // A revival: the server has sent the lost wave anew.
    waves_->put(fightParam.uiCurrentGroup, *fightGroupData);
    field.lighten();
    hud_->setVisible(true);
    beginWave(fightParam.uiCurrentGroup);
    return true;
}

// ---- waiting ------------------------------------------------------------------------------------------------------

void fightMainScene::wait(const Moment& moment) {
    // A moment that has already come lets the caller straight through. The test is made again
    // after each waking, so being resumed for another reason doesn't end the wait too early.
    while (!moment->hasCome) {
        moment->waiting.push_back(resumeCurrent());
        yield();
    }
}
void fightMainScene::wait(double seconds) {
    const Moment moment = std::make_shared<Signal>();
    after(seconds, [moment] { moment->come(); });
    wait(moment);
}

void fightMainScene::waitForServer(const Moment& answer) {
    silentFor_ = 0;
    hasRenewedLink_ = false;
    // From here on update counts the silence; clearing it afterwards stops the count.
    awaited_ = answer;
    wait(answer);
    awaited_ = nullptr;
}

// An answer may take its time. When it hasn't come by then it may be lost: it is asked for once more on a new link, and
// has as long again.
void fightMainScene::watchServer(double seconds) {
    // With a limit of 10 the link is renewed after 10 seconds of silence and the battle given up
    // after 10 more. A successful connection sets the count back to 0, so the second span begins
    // with the new link.
    const double limit = config.config_eNetworkType == 1 ? 10 : 17;
    if ((silentFor_ += seconds) <= limit) return;
    silentFor_ = 0;
    if (!std::exchange(hasRenewedLink_, true)) return lr.net->gameConnect();
    // With this cleared update stops watching, so the message comes once. The coroutine stays
    // asleep until the login takes over.
    awaited_ = nullptr;
    jumpOutWithError("waitMesOverTime", silenceSeconds);
}

void fightMainScene::CreateAPopTip(std::string_view text) {
    Widget& tip = add(buildLayout("res/gui/daochu/tishi01_0.json"), Z::tips);
    tip.says("lbl_tishishuoming", hardCoded(text));
    Screen::bind(tip.get<Widget>("btn_queding"), [&tip] { tip.removeFromParent(); });
}

bool fightMainScene::showAbove(std::string_view page, std::string_view talk) {
    const Moment goesOn = std::make_shared<Signal>();
    // Tested before the speed is touched, so a caller who gets false finds nothing changed.
    if (!pages::exists(page)) return false;
    speed_.keepRealTime(true);
    const Ref<Node> screen = pages::make(page, AfterBattle{[goesOn] { goesOn->come(); }});
    add(screen, Z::screens);
    if (!talk.empty()) talks_.triggerTalk(talk);
    wait(goesOn);
    speed_.keepRealTime(false);
    return true;
}

PAGE(fightMainScene)
