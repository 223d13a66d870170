#include "battle/fightMainScene.h"

#include "core/game.h"
#include "core/pages.h"
#include "engine/base/random.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "tables/CardCut.h"

using namespace FU;

fightMainScene::fightMainScene(std::vector<GroupRecord> waves) : BaseScene("fightMainScene"), waves_(std::move(waves)) {
    base1_ = make<Node>();
    map_ = make<Node>();
    for (const Ref<Node>& layer : {base1_, map_}) {
        layer->setAnchor({0, 0});
        layer->setSize(director.visibleSize());
    }
    add(base1_, 0);
    base1_->add(map_);
    for (std::size_t i = 0; i < waves_.size() + 1; ++i) {
        Sprite& ground =
            map_->add(make<Sprite>("res/fight/scene/n0" + std::to_string(i % 3 + 1) + ".png"), -int(i) - 1);
        ground.setPosition({director.visibleSize().width / 2, director.visibleSize().height / 2 + double(i) * flySpan});
        ground.setSize({760, 1300});
    }
    if (!waves_.empty()) {
        placeSide(enemy, waves_.front(), 0);
        placeSide(friends, waves_.front(), 0);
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

double fightMainScene::getCenterPosY(int floorsUp) const {
    return director.visibleSize().height / 2 + (floor_ + floorsUp) * flySpan;
}
double fightMainScene::getCeterPosWithCamp(Camp camp, int floorsUp) const {
    const double quarter = director.visibleSize().height / 4;
    return getCenterPosY(floorsUp) + (camp == enemy ? quarter : -quarter);
}

void fightMainScene::placeSide(Camp camp, const GroupRecord& wave, int floorsUp) {
    const auto& [camps, order, life] =
        camp == friends ? std::tie(wave.FCamps, wave.FOrds, wave.FTotB) : std::tie(wave.ECamps, wave.EOrds, wave.ETotB);
    for (std::size_t position = 0; position < 5; ++position) {
        const BattleCard& card = camps.at(std::size_t(order.at(position) - 1));
        Ref<cardData>& place = sideOf(camp)[position];
        if (place) place->model->removeFromParent();
        place = nullptr;
        if (!tb::CardCut.find(card.cardID)) continue;
        const Vec2 home =
            Vec2{Director::designWidth / 2, getCeterPosWithCamp(camp, floorsUp)} + offsetOf(camp, int(position) + 1);
        place = make<cardData>(camp, int(position) + 1, card.cardID, std::max(card.cardLV, 1), life.at(position), *map_,
                               home);
    }
}

// ---- the battle ---------------------------------------------------------------------------------------------------

void fightMainScene::fightLogic() {
    for (wave_ = 0; wave_ < waves_.size(); ++wave_) {
        const std::size_t count = waves_[wave_].ActDefs.size();
        for (std::size_t index = 0; index < count;) {
            // The next enemies wait on their floor before the line-up flies up to them.
            if (index + 1 == count && index > 0 && wave_ + 1 < waves_.size()) placeSide(enemy, waves_[wave_ + 1], 1);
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
    if (shakeLeft_ > 0) {
        shakeLeft_ -= seconds;
        const auto jolt = [this] { return (chance::fraction() * 2 - 1) * shakeLevel_; };
        map_->setPosition(shakeLeft_ > 0 ? shakeCenter_ + Vec2{jolt(), jolt()} : shakeCenter_);
    }
    stillFor_ += seconds / director.timeScale;
    if (!currentAction || stillFor_ <= _skillStackTime) return;
    goesOn();
    currentAction->letGo();
}

void fightMainScene::climb() {
    ++floor_;
    shakeLeft_ = 0;
    shakeCenter_.y -= flySpan;
}

void fightMainScene::showResult() {
    Label& word = add(
        make<Label>(waves_[std::min(wave_, waves_.size() - 1)].bWin ? "胜利" : "败北", 110, Color::hex(0xF6E3A8)), 100);
    word.setPosition({Director::designWidth / 2, director.visibleSize().height / 2});
    word.setScale(2.4);
    word.run(easeOut(scaleTo(0.4, 1), 3));
}

// ---- what happens to the picture ----------------------------------------------------------------------------------

void fightMainScene::quickShakeScene(double seconds, double level) {
    shakeLeft_ = seconds;
    shakeLevel_ = level / 2;
}

void fightMainScene::placeBloodWordWithPos(Vec2 at, double damage, bool isDodged, int critical, int style) {
    if (!isDodged && std::abs(damage) <= 1) return;
    const std::string text = isDodged ? "闪避" : std::to_string(std::int64_t(std::abs(damage)));
    TextStyle look{.size = critical ? 54.0 : 40.0,
                    .color = Color::hex(isDodged                           ? 0xF0E2C4
                                        : damage < 0                       ? 0x7CE06A
                                        : style == int(EDamageStyle::Mofa) ? 0xC86CFF
                                                                           : 0xFF4A32),
                    .outline = 3,
                    .outlineColor = Color::hex(0x2A0A06)};
    Label& word = map_->add(make<Label>(text, look), _Layers::L_Blood);
    word.setPosition(at + Vec2{chance::fraction() * 40 - 20, 30});
    word.setScale(0.4);
    word.run(sequence({easeOut(scaleTo(0.12, 1.25), 2), scaleTo(0.08, 1), delay(0.3),
                       spawn({moveBy(0.4, {0, 60}), fadeOut(0.4)}), removeSelf()}));
}

void fightMainScene::moveSceenForASTK(const std::vector<cardData*>& targets, std::string_view special) {
    if (targets.empty()) return;
    keepLowSpeed();
    std::vector<int> positions;
    Vec2 aim;
    for (const cardData* card : targets) {
        positions.push_back(card->posIndex);
        aim = aim + card->position() * (1.0 / double(targets.size()));
    }
    const AstkMove move = _astkMoveOffset(positions, special);
    const Vec2 way = Vec2{Director::designWidth / 2, getCenterPosY()} - aim -
                     Vec2{move.x, targets.front()->isEnemy() ? -move.y : move.y};
    base1_->run(progress(move.depth / 1600, [this, way, depth = move.depth](double share) {
        base1_->setDepth(depth * share);
        base1_->setPosition(way * share);
    }));
}

void fightMainScene::resetScreen() {
    base1_->run(progress(0.25, [this, depth = base1_->depth(), at = base1_->position()](double share) {
        base1_->setDepth(depth * (1 - share));
        base1_->setPosition(at * (1 - share));
    }));
}

void fightMainScene::setSpeed(double scale) { director.timeScale = scale; }

PAGE(fightMainScene)
