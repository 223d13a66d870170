#include "battle/zuAction.h"

#include "battle/fightMainScene.h"
#include "core/gameAudio.h"
#include "engine/art/StandIns.h"
#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/draw/effects.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "model/messages/GroupRecord.h"
#include "tables/Buffer.h"
#include "tables/Skill.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>

using namespace FU;

namespace {

struct Nobody : std::exception {}; // a show needs somebody who isn't there

// Great visions are skeletons, named without an ending.
std::string fileOf(const SkillRow& skill) {
    const bool isSkeleton = !skill.SelfEffect.empty() && !skill.SelfEffect.ends_with(".ExportJson");
    return skill.SelfEffect + (isSkeleton ? ".json" : "");
}
Vec2 unit(Vec2 way) { return way.length() > 0 ? way * (1 / way.length()) : Vec2{0, 1}; }

} // namespace

// ---- life of an action --------------------------------------------------------------------------------------------

void zuAction::init(const Params& params) {
    scene_ = params.currentFightScene;
    actionDefine = params.actionDefine;
    const SkillRow* own = tb::Skill.find(CharId(params.actionName));
    skillRes = params.srcSkill ? params.srcSkill : own;
    if (skillRes) {
        file_ = fileOf(*skillRes);
        if (own && !resourceExists(file_)) file_ = fileOf(*own);
        ResScale = skillRes->ResScale;
    }
    if (actionDefine->curScale) ResScale = *actionDefine->curScale;
    stem_ = std::filesystem::path(file_).stem().string();
    const fightMainScene::Side& side = scene_->sideOf(actionDefine->bActCardF ? friends : enemy);
    if (const int at = actionDefine->ActCardIdx; at >= 1 && at <= 5) actionCardData = side[std::size_t(at - 1)].get();
    if (actionCardData) actionCardData->model->setZ(_Layers::L_ActionUnit);
    initHits();
}

void zuAction::guardShow(const std::function<void()>& show) const {
    guarded("a battle action", [&] {
        try {
            show();
        } catch (const Nobody&) {
        }
    });
}

// Everybody's last hit comes after all the others, so that nobody falls in the middle.
void zuAction::initHits() {
    const Hits& hits = actionDefine->kSDamage;
    const fightMainScene::Side& side = scene_->sideOf(actionDefine->bTarCardF ? friends : enemy);
    const auto cardAt = [&](int position) {
        return position >= 1 && position <= 5 ? side[std::size_t(position - 1)].get() : nullptr;
    };
    for (std::size_t i = 0; i < hits.TGs.size(); ++i)
        if (cardData* card = cardAt(hits.TGs[i])) {
            targetCardData.push_back(card);
            DBs.push_back(i < hits.DBs.size() ? Damage{hits.DBs[i].Da, hits.DBs[i].Ti} : Damage{});
        }
    for (const Hits::Single& hit : hits.DBSeq)
        if (cardData* card = cardAt(hit.In)) damageSeqS_.push_back({card, hit.Da, hit.Cr, true, hit.Do});
    if (!hits.DBSeq.empty()) return;
    std::vector<std::pair<int, Hit>> early, last;
    constexpr int most = 100;
    for (std::size_t i = 0; i < targetCardData.size(); ++i) {
        const Damage& hit = DBs[i];
        const int misses = i < hits.DBs.size() ? std::min(hits.DBs[i].Mt, most) : 0;
        for (int n = 1; n < std::min(hit.Ti, most); ++n)
            early.push_back({chance::between(1, 100), {targetCardData[i], hit.Da}});
        for (int n = 0; n < misses; ++n)
            early.push_back({chance::between(1, 100), {.target = targetCardData[i], .isDodged = true}});
        if (hit.Ti >= 1)
            last.push_back({chance::between(1, 100), {.target = targetCardData[i], .damage = hit.Da, .isLast = true}});
    }
    for (auto* part : {&early, &last}) {
        std::ranges::stable_sort(*part, std::greater{}, &std::pair<int, Hit>::first);
        for (const auto& [key, hit] : *part) damageSeqS_.push_back(hit);
    }
}

void zuAction::play() {
    if (actionDefine->bIsStroke && !actionDefine->bAssCard && actionCardData) guardShow([this] { cutIn(); });
    children_ = std::make_unique<Strands>(childSkills.size());
    startChildren(false);
    guardShow([this] { Logic(); });
    startChildren(true); // whom no hit has called
    wait(children_->ended);
    if (actionDefine->bIsStroke && actionCardData)
        wait(moveAt(*actionCardData->model, actionCardData->home, _speedStyle::baseSpeedStrokeMove));
}

// Some act beside the one before them, others at its first hit.
void zuAction::startChildren(bool isHit) {
    for (Ref<zuAction>& child : childSkills) {
        if (!child || (!isHit && child->actionDefine->ActType == BattleAction::skillPass)) continue;
        started_.push_back(std::exchange(child, nullptr));
        children_->start([child = started_.back()] { child->play(); });
    }
}

// The ultimate: the actor steps forward, and its face fills the screen.
void zuAction::cutIn() {
    cardModel& card = *actor().model;
    wait(moveAt(card, findStrokePos(actor().camp), _speedStyle::baseSpeedStrokeMove));
    waitAMoment(6);
    Node& stage = *scene_;
    const Size screen = director.visibleSize();
    Node& band = stage.add(make<ClipNode>(), 500);
    const Keep keep(band);
    band.setSize({screen.width, 300});
    band.setPosition({screen.width / 2, screen.height / 2});
    band.add(make<ColorLayer>(Color::hex(0x0C0806), band.size()));
    Sprite& face = band.add(make<Sprite>(actor().portrait()));
    const double scale = screen.width / face.size().width * 1.1;
    face.setScale(scale);
    face.setPosition({screen.width * 1.6, 60});
    Label& name = band.add(
        make<Label>(
            skillRes ? skillRes->Name : "",
            TextStyle{.size = 76, .color = Color::hex(0xF6E3A8), .outline = 4, .outlineColor = Color::hex(0x6A1810)}),
        2);
    name.setPosition({-300, 60});
    ColorLayer& flash = stage.add(make<ColorLayer>(colors::white), 501);
    flash.run(sequence({fadeOut(0.25), removeSelf()}));
    face.run(sequence({easeOut(moveTo(0.2, {screen.width * 0.66, 60}), 3), moveBy(0.7, {-30, 0}),
                       easeIn(moveTo(0.15, {-400, 60}), 2)}));
    name.run(sequence({delay(0.1), easeOut(moveTo(0.2, {screen.width * 0.36, 70}), 3), moveBy(0.6, {20, 0})}));
    waitAMoment(12.6);
}

void zuAction::letGo() {
    logs::warning("an action stands still: " + actionDefine->ActID.text());
    for (const std::weak_ptr<Signal>& awaited : std::exchange(awaited_, {}))
        if (const Moment moment = awaited.lock()) moment->come();
    for (const Ref<zuAction>& child : std::vector(started_)) child->letGo();
}

void zuAction::clearUps() {
    scene_->lasting.update(actionDefine->ExcTime);
    if (!bufHasBeenAdd) addBufferAll();
    for (const Camp camp : {friends, enemy}) {
        const std::vector<std::int64_t>& life = camp == friends ? actionDefine->FBld : actionDefine->EBld;
        for (const Ref<cardData>& card : scene_->sideOf(camp)) {
            if (!card) continue;
            card->model->setRotation(0);
            card->model->setPosition(card->home);
            card->model->setZ(_Layers::L_StillUnit);
            if (std::size_t(card->posIndex) > life.size() || actionDefine->ActID == "AFLY"_id)
                continue; // all are whole again
            if (const std::int64_t left = life[std::size_t(card->posIndex - 1)]; card->currentHp != left)
                card->setCurrentHp(left);
            card->checkDead(); // also who has fallen by a hit that showed no death
        }
    }
}

bool zuAction::isLastOfWave() const { return scene_->isLastOfWave(*actionDefine); }

// ---- who, when, where ---------------------------------------------------------------------------------------------

cardData& zuAction::actor() const {
    if (!actionCardData) throw Nobody();
    return *actionCardData;
}
cardData& zuAction::target(std::size_t number) const {
    if (number > targetCardData.size()) throw Nobody();
    return *targetCardData[number - 1];
}

void zuAction::wait(const Moment& moment) { waitAny(moment, moment); }
void zuAction::waitAny(const Moment& one, const Moment& other) {
    std::erase_if(awaited_, [](const std::weak_ptr<Signal>& old) { return old.expired() || old.lock()->hasCome; });
    for (const Moment& moment : {one, other}) {
        moment->waiting.push_back(resumeCurrent());
        awaited_.push_back(moment);
    }
    while (!one->hasCome && !other->hasCome) yield();
    scene_->goesOn();
}
Moment zuAction::after(double frames) const {
    const Moment moment = std::make_shared<Signal>();
    scene_->after((frames < 0 ? 1 : frames) * _frameTimeDef, [moment] { moment->come(); });
    return moment;
}
void zuAction::waitAMoment(double frames) { wait(after(frames)); }
Vec2 zuAction::getMidPosWithCardData() const {
    if (targetCardData.empty()) return {Director::designWidth / 2, scene_->getCenterPosY()};
    Vec2 sum;
    for (const cardData* card : targetCardData) sum = sum + card->position();
    return sum * (1.0 / double(targetCardData.size()));
}
Vec2 zuAction::findMinPos() const { return {Director::designWidth / 2, scene_->getCenterPosY()}; }
Vec2 zuAction::findRollPos(const cardData& card) const {
    const bool isFront = card.posIndex <= 2;
    return findStrokePos(card.camp) + Vec2{0, (isFront ? 120 : -89) * (card.isEnemy() ? -1.0 : 1.0)};
}
Vec2 zuAction::findStrokePos(Camp camp) const { return {Director::designWidth / 2, scene_->getCeterPosWithCamp(camp)}; }
Vec2 zuAction::inFront(const cardData& card, double distance) const {
    return card.position() + Vec2{0, card.isEnemy() ? -distance : distance};
}
Vec2 zuAction::towards(Vec2 point, double distance) const {
    return actor().position() + unit(point - actor().position()) * distance;
}
double zuAction::turnOf(Vec2 way) { return rotationOf(way); }
double zuAction::turnTo(Vec2 point) const { return rotationOf(point - actor().position()); }
double zuAction::facing(Vec2 point) const { return rotationOf((point - actor().position()) * actor().model->isFlip()); }
double zuAction::artScale() const { return actor().model->getAllScales() * ResScale; }
double zuAction::mirrored() const { return artScale() * actor().model->isFlip(); }

double zuAction::scaleOf(CharId skill) {
    const SkillRow* row = tb::Skill.find(skill);
    return row ? row->ResScale : 1;
}

// ---- what the player sees and hears -------------------------------------------------------------------------------

Moment zuAction::move(Node& node, Vec2 point, double frames) const {
    return runOn(&node, {moveTo(frames * _frameTimeDef, point)});
}
Moment zuAction::moveAt(Node& node, Vec2 point, double speed) const {
    return runOn(&node, {moveTo((point - node.position()).length() / speed, point)});
}
void zuAction::CreateMbEffectOnCard(const cardData& card, std::string_view art, double factor) {
    play("mb", {.at = card.position(), .scale = card.model->getAllScales() * factor, .art = art});
}

Effect zuAction::play(std::string_view suffix, const Stand& stand) {
    const std::string stem = stand.art.empty() ? stem_ : std::string(stand.art);
    const std::string file = stand.art.empty() ? file_ : "res/skills/" + stem + "/" + stem + ".ExportJson";
    Ref<Armature> effect = makeArmature(file);
    effect->setScale(stand.scale ? *stand.scale : stand.on ? ResScale : artScale());
    effect->setRotation(stand.turn);
    if (effect->scale().x < 0) effect->bone("word").setScale({-1, -1}); // what is written stays upright
    effect->setSpeed(stand.speed);
    effect->setPosition(stand.at ? *stand.at : stand.on ? Vec2{} : actor().position());
    (stand.on ? *stand.on : scene_->uiLayoutMap()).add(effect, stand.z);
    effect->play(stem + std::string(suffix), stand.loops ? Armature::Loop::forever : Armature::Loop::once);
    return Effect(effect, stand.stays);
}

void zuAction::setProSpellEffect() {
    if (actionDefine->bAssCard) return;
    wait(play("", {.scale = actor().model->getAllScales(), .speed = 1.2, .art = "ty010"}).ended());
}

void zuAction::playActionAndWait(std::string_view pose, double more) {
    playAction(pose);
    waitAMoment(getCardActionEndFrame(pose) + more);
}

void zuAction::playEffect(char kind) const {
    if (!skillRes) return;
    const std::string& file = kind == 'P'   ? skillRes->SelfSoundEffect
                              : kind == 'S' ? skillRes->ProSoundEffect
                                            : skillRes->PostSoundEffect;
    if (file.size() > 3) gameAudio.playSound(file.substr(0, file.size() - 3) + "mp3");
}

void zuAction::shake(double seconds, double level) const { scene_->quickShakeScene(seconds, level); }

// ---- hits ---------------------------------------------------------------------------------------------------------

void zuAction::hitCard(cardData& target, double damage, std::string_view hurt, bool showsDeath, bool isCritical,
                       bool isDodged) {
    if (!std::exchange(hasHit_, true)) startChildren(true);
    target.changeHp(-damage);
    if (!target.model->isVisible()) return;
    scene_->placeBloodWordWithPos(target.position(), damage, isDodged, isCritical);
    target.model->playAction(hurt);
    target.model->setZ(_Layers::L_AttackedEffect);
    Actions flash{tintTo(_frameTimeDef, colors::white), tintTo(_frameTimeDef, {255, 60, 50}),
                  tintTo(_frameTimeDef, colors::white)};
    if (showsDeath && target.isDead) {
        play("", {.at = target.position(),
                  .scale = target.model->getAllScales(),
                  .z = _Layers::L_AttackedEffect,
                  .art = "sw001"});
        flash.push_back(delay(3 * _frameTimeDef));
        flash.push_back(call([card = Weak<cardData>(&target)] {
            if (card) card->checkDead();
        }));
    }
    target.model->cardArmatureNode().run(sequence(std::move(flash)));
}

int zuAction::hitsOn(const cardData& target) const {
    const auto number = std::size_t(std::ranges::find(targetCardData, &target) - targetCardData.begin());
    return number < DBs.size() ? DBs[number].Ti : 0;
}
void zuAction::doDamage(cardData& target, double share, std::string_view hurt, bool showsDeath) {
    const auto number = std::size_t(std::ranges::find(targetCardData, &target) - targetCardData.begin());
    if (number < DBs.size()) hitCard(target, DBs[number].Da * share, hurt, showsDeath, false, false);
}
void zuAction::doDamageAll(std::string_view hurt) {
    for (cardData* card : targetCardData) doDamage(*card, 1, hurt);
}
void zuAction::doDamageSeq(const Hit& hit, std::string_view hurt, bool showsDeath) {
    hitCard(*hit.target, hit.damage, hurt, showsDeath, hit.isCritical, hit.isDodged);
}
void zuAction::doDamageAllSeq() {
    for (const Hit& hit : damageSeqS_) doDamageSeq(hit);
}
void zuAction::doHealth(cardData& target) {
    const auto number = std::size_t(std::ranges::find(targetCardData, &target) - targetCardData.begin());
    if (number >= DBs.size()) return;
    const double change = DBs[number].Da * DBs[number].Ti;
    target.changeHp(-change);
    if (std::abs(change) > 5) scene_->placeBloodWordWithPos(target.position(), change, false, false);
}

// ---- buffs --------------------------------------------------------------------------------------------------------

void zuAction::addBuffer(cardData& card) {
    const auto& masks = card.isEnemy() ? actionDefine->EBufBits : actionDefine->FBufBits;
    if (!card.isBoss && std::size_t(card.posIndex) <= masks.size())
        card.addBufferWith(masks[std::size_t(card.posIndex - 1)]);
}
void zuAction::addBufferAll() {
    if (std::exchange(bufHasBeenAdd, true)) return;
    for (const Camp camp : {friends, enemy})
        for (const Ref<cardData>& card : scene_->sideOf(camp))
            if (card) addBuffer(*card);
}
void zuAction::addSpeBufToManaged(cardData& card, std::string_view suffix, double opacity) {
    const Effect aura = play(suffix, {.at = Vec2{}, .loops = true, .on = card.model.get()});
    aura->setOpacity(opacity);
    const double steps = skillRes && tb::Buffer.find(skillRes->Buff) ? skillRes->BufferTime / _MSPerStep : 0;
    if (steps > 0) return scene_->lasting.keep(aura, actionDefine->ExcTime + steps, {&card, skillRes->Buff});
    waitAMoment();
    aura.fadeAway(0.6);
}

// ---- the last blow ------------------------------------------------------------------------------------------------

void zuAction::moveSceenForASTK() {
    const std::vector<std::int64_t>& life = actor().isEnemy() ? actionDefine->FBld : actionDefine->EBld;
    if (std::ranges::any_of(life, [](std::int64_t one) { return one > 0; })) return;
    if (std::ranges::any_of(targetCardData, &cardData::isBoss)) return;
    zoomed_ = true;
    scene_->moveSceenForASTK(getMidPosWithCardData());
}
void zuAction::resetScreen(double framesAfterZoom) {
    if (std::exchange(zoomed_, false)) {
        scene_->resetScreen();
        waitAMoment(framesAfterZoom);
    }
    waitAMoment();
    scene_->setSpeed(1.4);
}

// ---- modules ------------------------------------------------------------------------------------------------------

namespace zuActionManager {
namespace {

std::map<std::string, Make, std::less<>>& modules() {
    static std::map<std::string, Make, std::less<>> all;
    return all;
}

const char* fallbackOf(const SkillRow* row) {
    switch (row ? row->SkillType : ESkillType::Common) {
    case ESkillType::CritHit: return "zuSkillS135";
    case ESkillType::SpurtBack: return "zuSkillS119";
    case ESkillType::SuckBlood: return "zuSkillS994";
    case ESkillType::Spurt: return "zuSkillS174";
    case ESkillType::SpurtS: return "zuSkillS454";
    case ESkillType::Multi: return "zuSkillS132";
    default: return "zuSkillS000";
    }
}

} // namespace

Registration::Registration(const char* name, Make make) { modules().emplace(name, make); }

std::vector<std::string> names() {
    std::vector<std::string> all;
    for (const auto& [name, make] : modules()) all.push_back(name);
    return all;
}

Ref<zuAction> createActionWithID(fightMainScene& scene, const BattleAction& record) {
    const SkillRow* row = tb::Skill.find(record.ActID);
    const SkillRow* borrower = nullptr;
    std::string name = (row ? "zuSkill" : "zu") + record.ActID.text();
    if (!modules().contains(name) && row && row->SrcID) {
        name = "zuSkill" + row->SrcID.text();
        borrower = row;
    }
    if (!modules().contains(name)) {
        name = fallbackOf(row);
        borrower = nullptr;
    }
    if (!modules().contains(name)) name = "zuSkillS000";
    const Ref<zuAction> action = modules().at(name)();
    action->init({&scene, &record, name, borrower});
    return action;
}

} // namespace zuActionManager
