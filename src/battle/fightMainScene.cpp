#include "battle/fightMainScene.h"

#include "core/game.h"
#include "core/pages.h"
#include "engine/base/random.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "tables/Stage.h"

using namespace FU;

fightMainScene::fightMainScene(std::vector<GroupRecord> waves)
    : BaseScene("fightMainScene"),
      field(add(make<Battlefield>(Battlefield::Setting{
          .stage = waves.empty() ? nullptr : tb::Stage.find(waves.front().stageID), .waves = int(waves.size())}))),
      waves_(std::move(waves)) {
    if (!waves_.empty()) {
        field.initEnemyCards(waves_.front());
        field.initFriendCards(waves_.front());
        field.initAssistanceCard(waves_.front());
    }
    onUpdate([this](double seconds) { update(seconds); });
}

void fightMainScene::onEnter() {
    BaseScene::onEnter();
    if (waves_.empty()) { // nothing to replay
        nextFrame([] { game.popScene(); });
        return;
    }
    director.timeScale = 1.4;
    if (!battle_) battle_ = Coroutine::create([this] { fightLogic(); });
    nextFrame([this] { battle_->resume(); });
}
void fightMainScene::onExit() { // also when another scene covers it: the battle rests then
    BaseScene::onExit();
    director.timeScale = 1;
}
void fightMainScene::onCleanup() {
    BaseScene::onCleanup();
    battle_ = nullptr;
}

// ---- the battle ---------------------------------------------------------------------------------------------------

void fightMainScene::fightLogic() {
    for (wave_ = 0; wave_ < waves_.size(); ++wave_) {
        const std::size_t count = waves_[wave_].ActDefs.size();
        if (wave_ > 0) {
            field.climbTo(int(wave_));
            field.initEnemyCards(waves_[wave_]);
            field.initFriendCards(waves_[wave_]);
        }
        for (std::size_t index = 0; index < count;) {
            // The next enemies wait on their floor before the line-up flies up to them.
            if (index + 1 == count && index > 0 && wave_ + 1 < waves_.size())
                field.initEnemyCardsWithStageRes(int(wave_) + 2);
            playRecord(index);
        }
        if (!waves_[wave_].bWin) break;
    }
    showResult();
}

void fightMainScene::playRecord(std::size_t& index) {
    const std::vector<BattleAction>& records = waves_[wave_].ActDefs;
    currentAction = zuActionManager::createActionWithID(*this, records[index++]);
    Ref<zuAction> last = currentAction; // whose record says how it ends
    for (; index < records.size() && records[index].ActType >= BattleAction::skillPass; ++index)
        currentAction->childSkills.push_back(last = zuActionManager::createActionWithID(*this, records[index]));
    currentAction->play();
    last->clearUps();
    resumeSpeed();
    currentAction = nullptr;
}

void fightMainScene::update(double seconds) {
    stillFor_ += seconds / director.timeScale;
    if (!currentAction || stillFor_ <= _skillStackTime) return;
    goesOn();
    currentAction->letGo();
}

void fightMainScene::showResult() {
    Label& word = add(
        make<Label>(waves_[std::min(wave_, waves_.size() - 1)].bWin ? "胜利" : "败北", 110, Color::hex(0xF6E3A8)), 100);
    word.setPosition({Director::designWidth / 2, director.visibleSize().height / 2});
    word.setScale(2.4);
    word.run(easeOut(scaleTo(0.4, 1), 3));
}

void fightMainScene::setSpeed(double scale) { director.timeScale = scale; }

PAGE(fightMainScene)
