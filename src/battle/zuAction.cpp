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
std::string fileOf(std::string_view art) {
    return "res/skills/" + std::string(art) + "/" + std::string(art) +
           (art.starts_with("B0") ? ".json" : ".ExportJson");
}
std::string soundOf(const SkillRow& skill, char kind) {
    const std::string& file = kind == 'P'   ? skill.SelfSoundEffect
                              : kind == 'S' ? skill.ProSoundEffect
                                            : skill.PostSoundEffect;
    return file.size() > 3 ? file.substr(0, file.size() - 3) + "mp3" : "";
}
void number(std::vector<Hit>& hits) {
    for (std::size_t i = 0; i < hits.size(); ++i) hits[i].number = int(i) + 1;
}
Vec2 unit(Vec2 way) { return way.length() > 0 ? way * (1 / way.length()) : Vec2{0, 1}; }

} // namespace

// ---- life of an action --------------------------------------------------------------------------------------------

void zuAction::init(const Params& params) {
    scene_ = params.currentFightScene;
    actionDefine = params.actionDefine;
    ownRow_ = tb::Skill.find(CharId(params.actionName));
    skillRes = params.srcSkill ? params.srcSkill : ownRow_;
    const SkillRow* art = skillRes;
    if (ownRow_ && !resourceExists(fileOf(*art))) art = ownRow_;
    if (art) {
        file_ = fileOf(*art);
        ResScale = art->ResScale;
    }
    if (actionDefine->curScale) ResScale = *actionDefine->curScale;
    stem_ = std::filesystem::path(file_).stem().string();
    const Battlefield::Side& side = scene_->field.sideOf(actionDefine->bActCardF ? friends : enemy);
    if (const int at = actionDefine->ActCardIdx; at >= 1 && at <= 5) actionCardData = side[std::size_t(at - 1)].get();
    if (actionDefine->bAssCard) actionCardData = scene_->field.assistCardData.get();
    const bool strikesBack = ownRow_ && ownRow_->SkillType == ESkillType::SpurtBack;
    if (actionCardData) actionCardData->model->setZ(_Layers::L_ActionUnit - strikesBack);
    resisting_ = unsigned(actionDefine->EX / 4096);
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
    const auto cardAt = [this](int position, int clone = 0) {
        return scene_->field.cardAt(actionDefine->bTarCardF ? friends : enemy, position, clone);
    };
    const auto add = [this](cardData* card, const Damage& damage) {
        if (!card) return;
        targetCardData.push_back(card);
        DBs.push_back(damage);
    };
    for (std::size_t i = 0; i < hits.TGs.size(); ++i) {
        const Hits::Target hit = i < hits.DBs.size() ? hits.DBs[i] : Hits::Target{};
        add(cardAt(hits.TGs[i]), {hit.Da, hit.Ti, hit.Mt, hit.Dr});
    }
    for (const Hits::Clone& hit : hits.CBs)
        if (hit.Da * hit.Ti != 0) add(cardAt(hit.In, hit.InC), {hit.Da, hit.Ti});
    for (const Hits::Single& hit : hits.DBSeq)
        if (cardData* card = hit.In > 5 ? cardAt(hit.In / 10, hit.In % 10) : cardAt(hit.In))
            damageSeqS_.push_back({card, hit.Da, hit.Cr, true, hit.Do});
    if (!hits.DBSeq.empty()) return number(damageSeqS_);
    std::vector<std::pair<int, Hit>> early, last;
    constexpr int most = 100;
    for (std::size_t i = 0; i < targetCardData.size(); ++i) {
        const Damage& hit = DBs[i];
        for (int n = 1; n < std::min(hit.Ti, most); ++n)
            early.push_back({chance::between(1, 100), {targetCardData[i], hit.Da}});
        for (int n = 0; n < std::min(hit.Mt, most); ++n)
            early.push_back({chance::between(1, 100), {.target = targetCardData[i], .isDodged = true}});
        if (hit.Ti >= 1)
            last.push_back({chance::between(1, 100), {.target = targetCardData[i], .damage = hit.Da, .isLast = true}});
    }
    for (auto* part : {&early, &last}) {
        std::ranges::stable_sort(*part, std::greater{}, &std::pair<int, Hit>::first);
        for (const auto& [key, hit] : *part) damageSeqS_.push_back(hit);
    }
    number(damageSeqS_);
}

void zuAction::play() {
    endRecord_ = childSkills.empty() ? actionDefine : childSkills.back()->actionDefine;
    const bool isAssist = actionDefine->bAssCard && actionCardData,
               isStroke = actionDefine->bIsStroke && !isAssist && actionCardData;
    if (isStroke) guardShow([this] { cutIn(); });
    if (isAssist) guardShow([this] { assistComes(); });
    children_ = std::make_unique<Strands>(childSkills.size());
    int clone = 0;
    for (const Ref<zuAction>& child : childSkills) {
        child->father_ = this;
        if (child->actionDefine->ActType == BattleAction::clonePass) child->resetActionCardData(++clone);
    }
    startChildren(false);
    guardShow([this] { Logic(); });
    startChildren(true); // whom no hit has called
    wait(children_->ended);
    if (actionCardData) scene_->field.voices.playSoundAll(*actionCardData);
    if (isAssist) guardShow([this] { assistGoes(); });
    if (isStroke && endsBattle()) scene_->field.fallDark(10 * _frameTimeDef);
    if (isStroke) wait(moveAt(*actionCardData->model, actionCardData->home, _speedStyle::baseSpeedStrokeMove));
    isOver_ = true;
    for (const Effect& effect : endless_) // what the show has neither taken away nor handed on
        if (effect && effect->actionCount() == 0 && !scene_->lasting.holds(effect)) effect.fadeAway(0.2);
}

// Some act beside the one before them, others at its first hit.
void zuAction::startChildren(bool isHit) {
    for (Ref<zuAction>& child : childSkills) {
        if (!child || (!isHit && child->actionDefine->ActType == BattleAction::skillPass)) continue;
        started_.push_back(std::exchange(child, nullptr));
        children_->start([child = started_.back()] {
            if (child->actionDefine->ActType == BattleAction::clonePass)
                child->waitAMoment(chance::between(1, 3) * 1.2);
            child->play();
        });
    }
}

// Clones act after their owner: the first one first, or whoever of the next ones still stands.
void zuAction::resetActionCardData(int number) {
    if (!actionCardData) return;
    for (const auto& [index, clone] : actionCardData->clones)
        if (--number <= 0 && clone && clone->model->isVisible()) {
            actionCardData = clone.get();
            return;
        }
}

void zuAction::letGo() {
    logs::warning("an action stands still: " + actionDefine->ActID.text());
    for (const std::weak_ptr<Signal>& awaited : std::exchange(awaited_, {}))
        if (const Moment moment = awaited.lock()) moment->come();
    for (const Ref<zuAction>& child : std::vector(started_)) child->letGo();
}

const std::vector<std::int64_t>& zuAction::lifeOf(Camp camp) const {
    return camp == friends ? actionDefine->FBld : actionDefine->EBld;
}

void zuAction::clearUps() {
    scene_->field.updateClones(*actionDefine);
    if (!bufHasBeenAdd) addBufferAll();
    scene_->lasting.update(actionDefine->ExcTime);
    for (const Camp camp : {friends, enemy})
        for (const Ref<cardData>& card : scene_->field.sideOf(camp)) {
            if (!card) continue;
            card->model->rest(card->restingPlace());
            card->model->setZ(card->restingLayer());
            const std::vector<std::int64_t>& life = lifeOf(camp);
            if (std::size_t(card->posIndex) > life.size() || actionDefine->ActID == "AFLY"_id)
                continue; // all are whole again
            if (const std::int64_t left = life[std::size_t(card->posIndex - 1)]; card->currentHp != left)
                card->setCurrentHp(left);
            card->model->setVisible(card->isThere()); // also who has fallen by a hit that showed no death, or vanished
        }
}

bool zuAction::isLastOfWave() const { return scene_->recordsLeft(*actionDefine) == 0; }

// ---- who ----------------------------------------------------------------------------------------------------------

cardData& zuAction::actor() const {
    if (!actionCardData) throw Nobody();
    return *actionCardData;
}
cardData& zuAction::target(std::size_t number) const {
    if (number > targetCardData.size()) throw Nobody();
    return *targetCardData[number - 1];
}

Camp zuAction::opponents() const { return actor().isEnemy() ? friends : enemy; }
CharId zuAction::code() const { return skillRes ? skillRes->ID : CharId{}; }
cardData* zuAction::centerCardData() const {
    return father_ && !father_->targets().empty() ? father_->targets().front() : nullptr;
}

std::vector<cardData*> zuAction::findTargetsWithBufferStyle(BufferBit bit) const {
    const auto& masks = actionDefine->bTarCardF ? actionDefine->FBufBits : actionDefine->EBufBits;
    std::vector<cardData*> found;
    for (const Ref<cardData>& card : scene_->field.sideOf(actionDefine->bTarCardF ? friends : enemy))
        if (card && std::size_t(card->posIndex) <= masks.size() && hasBit(masks[std::size_t(card->posIndex - 1)], bit))
            found.push_back(card.get());
    return found;
}

std::vector<cardData*> zuAction::GetNeedHealthTargets() const {
    std::vector<cardData*> found;
    for (const Ref<cardData>& card : scene_->field.sideOf(actor().camp))
        if (card && lifeToCome(*card) > 10) found.push_back(card.get());
    return found;
}

std::vector<Hit> zuAction::shuffeTarget() const {
    std::vector<Hit> hits;
    for (std::size_t i = 0; i < targetCardData.size(); ++i)
        for (int n = 0; n < DBs[i].Ti; ++n) hits.push_back({targetCardData[i], DBs[i].Da});
    for (std::size_t i = hits.size(); i > 1; --i)
        std::swap(hits[i - 1], hits[std::size_t(chance::between(0, int(i) - 1))]);
    for (cardData* card : targetCardData)
        if (const auto last =
                std::find_if(hits.rbegin(), hits.rend(), [&](const Hit& hit) { return hit.target == card; });
            last != hits.rend())
            last->isLast = true;
    number(hits);
    return hits;
}

// ---- when ---------------------------------------------------------------------------------------------------------

void zuAction::wait(const Moment& moment) { waitAny(moment, moment); }
void zuAction::waitAny(const Moment& one, const Moment& other) {
    std::erase_if(awaited_, [](const std::weak_ptr<Signal>& old) { return old.expired() || old.lock()->hasCome; });
    for (const Moment& moment : {one, other}) {
        moment->waiting.push_back(resumeCurrent());
        awaited_.push_back(moment);
    }
    while (!one->hasCome && !other->hasCome) yield();
    if (!isOver_) scene_->goesOn();
}
Moment zuAction::after(double frames) const {
    const Moment moment = std::make_shared<Signal>();
    scene_->after((frames < 0 ? 1 : frames) * _frameTimeDef, [moment] { moment->come(); });
    return moment;
}
void zuAction::later(double frames, std::function<void()> call) const {
    scene_->after(frames * _frameTimeDef, std::move(call));
}
void zuAction::waitAMoment(double frames) { wait(after(frames)); }

// ---- where --------------------------------------------------------------------------------------------------------

Vec2 zuAction::getMidPosWithCardData() const { return getMidPosWithCardData(targetCardData); }
Vec2 zuAction::getMidPosWithCardData(const std::vector<cardData*>& cards) const {
    if (cards.empty()) return findMinPos();
    Vec2 sum;
    for (const cardData* card : cards) sum = sum + card->position();
    return sum * (1.0 / double(cards.size()));
}
Vec2 zuAction::findMinPos() const { return {Director::designWidth / 2, scene_->field.getCenterPosY()}; }
Vec2 zuAction::findRollPos(const cardData& card, bool byPlace) const {
    const bool isFront = card.posIndex <= 2 || (!byPlace && card.kind == cardData::Kind::clone);
    return findStrokePos(card.camp) + Vec2{0, (isFront ? 120 : -89) * (card.isEnemy() ? -1.0 : 1.0)};
}
Vec2 zuAction::findStrokePos(Camp camp) const {
    return {Director::designWidth / 2, scene_->field.getCeterPosWithCamp(camp)};
}
Vec2 zuAction::findEdgePos(Camp camp) const {
    return findMinPos() + Vec2{0, director.visibleSize().height / (camp == enemy ? 2 : -2)};
}
Vec2 zuAction::findStickPos() const {
    const auto apart = [] { return chance::between(10, 40) * (chance::between(0, 1) ? 1.0 : -1.0); };
    return findMinPos() + Vec2{Director::designWidth / 2 - 50 + apart(), apart()};
}
Vec2 zuAction::inFront(const cardData& card, double distance) const {
    return card.position() + Vec2{0, card.isEnemy() ? -distance : distance};
}
Vec2 zuAction::towards(Vec2 point, double distance) const {
    return actor().position() + unit(point - actor().position()) * distance;
}
std::vector<Vec2> zuAction::along(Vec2 from, Vec2 to, int count, double where) {
    std::vector<Vec2> points;
    for (int i = 0; i < count; ++i) points.push_back(from + (to - from) * ((i + where) / count));
    return points;
}
int zuAction::pieces(Vec2 from, Vec2 to, double length, int least) {
    return std::max(int(std::ceil((to - from).length() / length)), least);
}

double zuAction::turnTo(Vec2 point) const { return rotationOf(point - actor().position()); }
double zuAction::facing(Vec2 point) const { return rotationOf((point - actor().position()) * actor().model->isFlip()); }
void zuAction::face(Vec2 point) const { actor().model->setRotation(facing(point)); }
void zuAction::faceFront() const { actor().model->setRotation(0); }
void zuAction::standAt(Vec2 point) const { actor().model->setPosition(point); }

double zuAction::artScale() const { return actor().model->getAllScales() * ResScale; }
double zuAction::artScale(const cardData& card) const { return card.model->getAllScales() * ResScale; }
double zuAction::mirrored() const { return artScale() * actor().model->isFlip(); }

double zuAction::scaleOf(CharId skill) {
    const SkillRow* row = tb::Skill.find(skill);
    return row ? row->ResScale : 1;
}

// ---- what the player sees and hears -------------------------------------------------------------------------------

Moment zuAction::move(Node& node, Vec2 point, double frames, double spin) const {
    if (spin != 0) node.run(rotateBy(frames * _frameTimeDef, spin));
    return runOn(&node, {moveTo(frames * _frameTimeDef, point)});
}
Moment zuAction::moveAt(Node& node, Vec2 point, double speed) const {
    return runOn(&node, {moveTo((point - node.position()).length() / speed, point)});
}
void zuAction::CreateMbEffectOnCard(const cardData& card, std::string_view art, double factor) {
    play("mb", {.at = card.position(), .scale = card.model->getAllScales() * factor, .art = art});
}

void zuAction::setAttackedWoundEffect(const cardData& card, double turn) {
    play("", {.at = card.position(), .turn = turn, .scale = 1.5 * card.model->getAllScales(), .art = "ty032"});
}
void zuAction::CreateSheepBoom(Vec2 at, double factor) {
    play("zs", {.at = at, .scale = factor * scaleOf("S238"_id), .z = _Layers::L_ActionEffect + 1, .art = "s238"});
}

void zuAction::shootAndStepBack() const {
    playAction("shoot2");
    later(getCardActionEndFrame("shoot2"), [card = Weak<cardModel>(actor().model)] {
        if (card) card->playAction("back2");
    });
}

void zuAction::leaveAfterimages(Vec2 end, double first, double second, double frames, double spin) const {
    const cardModel& card = *actor().model;
    for (const auto& [opacity, late] : {std::pair{170, first}, {90, second}}) {
        cardModel& image = card.copyCardModel();
        image.setRotation(card.rotation());
        image.setOpacityToArm(opacity);
        image.run(sequence({delay(late * _frameTimeDef),
                            spawn({moveTo(frames * _frameTimeDef, end), rotateBy(frames * _frameTimeDef, spin)}),
                            removeSelf()}));
    }
}

Effect zuAction::play(std::string_view suffix, const Stand& stand) {
    const std::string stem = stand.art.empty() ? stem_ : std::string(stand.art);
    const std::string file = stand.art.empty() ? file_ : fileOf(stand.art);
    Ref<Armature> effect = makeArmature(file);
    const double scale = stand.scale ? *stand.scale : stand.on ? ResScale : artScale();
    effect->setScale(Vec2{stand.flips ? -scale : scale, scale});
    effect->setRotation(stand.turn);
    const auto sign = [](double value) { return value < 0 ? -1.0 : 1.0; };
    effect->bone("word").setScale({sign(effect->scale().x), sign(scale)}); // what is written stays upright
    effect->setSpeed(stand.speed);
    effect->setPosition(stand.at ? *stand.at : stand.on ? Vec2{} : actor().position());
    (stand.on ? *stand.on : scene_->field.uiLayoutMap()).add(effect, stand.z);
    const std::string movement = stem + std::string(suffix);
    effect->play(effect->has(movement) ? movement : std::string(suffix),
                 stand.loops ? Armature::Loop::forever : Armature::Loop::once);
    const Effect made(effect, stand.stays);
    if (stand.loops || stand.stays) endless_.push_back(made);
    return made;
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
    for (const SkillRow* skill : {skillRes, ownRow_})
        if (const std::string file = skill ? soundOf(*skill, kind) : ""; resourceExists(file)) {
            gameAudio.playSound(file);
            return;
        }
}
void zuAction::playEffectS(CharId skill, char kind) {
    if (const SkillRow* row = tb::Skill.find(skill)) gameAudio.playSound(soundOf(*row, kind));
}
void zuAction::simplePlayEffectWtih(std::string_view name) {
    gameAudio.playSound("res/sound/skill/" + std::string(name) + ".mp3");
}

void zuAction::playBigWord(const std::string& text) const {
    const Size screen = director.visibleSize();
    Node& banner = scene_->field.base7().add(make<Node>());
    banner.setPosition({screen.width / 2, screen.height / 2});
    banner.add(make<Sprite>("res/fight/ui/pc_jinengdi.png")).setScale(Vec2{1, 1.1});
    banner.add(make<Label>(text, 40, Color{254, 254, 218}), 1);
    banner.setScale(0.8);
    banner.run(sequence({easeExpoOut(scaleTo(0.4, 1.6)), spawn({fadeOut(0.9), scaleTo(0.9, 1.65)}), removeSelf()}));
}

void zuAction::shake(double seconds, double level) const { scene_->field.view.quickShakeScene(seconds, level); }

// ---- hits ---------------------------------------------------------------------------------------------------------

void zuAction::hitCard(cardData& target, double damage, std::string_view hurt, bool showsDeath, bool isCritical,
                       bool isDodged) {
    const bool isFirst = !std::exchange(hasHit_, true);
    if (isFirst) startChildren(true);
    const auto isCritHit = [](const zuAction& action) {
        return action.ownRow_ && action.ownRow_->SkillType == ESkillType::CritHit;
    };
    const bool isDoubled =
        isFirst && std::ranges::any_of(started_, [&](const Ref<zuAction>& child) { return isCritHit(*child); });
    const bool wasDead = target.isDead;
    target.changeHp(-damage, isKillEverything);
    scene_->lasting.lifeChanges(target);
    if (target.isDead && !wasDead) {
        scene_->field.leaveBody(target, damageOf(target).Dr);
        if (actionCardData && !actionDefine->bAssCard) ++actionCardData->killCounts;
    }
    if (!target.model->isVisible()) return;
    if (!isCritHit(*this)) { // its blow is seen in the action that it belongs to
        const Vec2 at = target.position() + Vec2{0, target.isBoss ? 100.0 : 0};
        const int critical = isDoubled ? 2 : isCritical ? 1 : 0;
        scene_->field.words.placeBloodWordWithPos(at, damage, isDodged, critical, actionDefine->EX % 4);
        if (critical == 2) scene_->field.view.quickShakeScene(0.3, 18);
        if (isPlayAttackedAni) target.model->wince(hurt, actionCardData ? actionCardData->posIndex : 0);
        if (isPlayAttackedAni && !target.isBoss) target.model->setZ(_Layers::L_AttackedEffect);
    }
    if (target.isBoss) return;
    if (target.kind == cardData::Kind::goldDragon && damage > 1) dropCoins(target.position(), damage);
    Actions flash{tintTo(_frameTimeDef, colors::white), tintTo(_frameTimeDef, {255, 60, 50}),
                  tintTo(_frameTimeDef, colors::white)};
    if (showsDeath && target.isDead) {
        const CardDeadEffect* way = _cardDeadEffects(skillRes ? skillRes->SkillProp : 1);
        if (way) fall(target, *way);
        flash.push_back(delay((way ? way->holdFrames + 1 : 4) * _frameTimeDef));
        flash.push_back(call([card = Weak<cardData>(&target)] {
            if (card) card->checkDead();
        }));
    }
    target.model->cardArmatureNode().run(sequence(std::move(flash)));
}

// The harder the gold dragon is hit, the more coins it loses.
void zuAction::dropCoins(Vec2 at, double damage) {
    struct Purse {
        double damage;
        int least, most, lowest;
    };
    constexpr Purse purses[] = {
        {5'000, 1, 2, -600}, {10'000, 2, 3, -600}, {50'000, 3, 4, -650}, {100'000, 5, 7, -700}, {1e18, 8, 9, -750}};
    const Purse& purse = *std::ranges::find_if(purses, [damage](const Purse& one) { return damage < one.damage; });
    const auto coin = [this, at](Vec2 away, double scale, double speed, double seconds) {
        play("", {.at = at + away, .scale = scale, .z = _Layers::L_ActionEffect1, .speed = speed, .art = "ty_jb"});
        later(seconds / _frameTimeDef, [] { playFightSound("coin"); });
    };
    const auto tenths = [](int low, int high) { return chance::between(low, high) / 10.0; };
    coin({double(chance::between(-200, 200)), double(chance::between(-200, 15))}, tenths(10, 19), 1.5, 0.02);
    for (int left = chance::between(purse.least, purse.most); left > 0; --left)
        coin({double(chance::between(-300, 300)), double(chance::between(purse.lowest, 30))}, tenths(8, 13),
             1 + tenths(2, 6), tenths(2, 7));
}

void zuAction::fall(const cardData& card, const CardDeadEffect& way) {
    const Effect effect = play(
        "",
        {.at = card.position(), .scale = card.model->getAllScales(), .z = _Layers::L_AttackedEffect, .art = way.art});
    if (!card.isEnemy()) effect->setScale(Vec2{double(way.scaleX), double(way.scaleY)} * card.model->getAllScales());
}

int zuAction::hitsOn(const cardData& target) const { return damageOf(target).Ti; }
zuAction::Damage zuAction::damageOf(const cardData& target) const {
    const auto number = std::size_t(std::ranges::find(targetCardData, &target) - targetCardData.begin());
    return number < DBs.size() ? DBs[number] : Damage{};
}

void zuAction::doDamage(cardData& target, double share, std::string_view hurt, bool showsDeath) {
    hitCard(target, damageOf(target).Da * share, hurt, showsDeath, false, false);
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

void zuAction::doHealth(cardData& target) { doHealthWithNoBag(target, -damageOf(target).Da * damageOf(target).Ti); }
void zuAction::doHealthWithNoBag(cardData& target, double life) {
    target.changeHp(life);
    scene_->lasting.lifeChanges(target);
    if (std::abs(life) > 5) scene_->field.words.placeBloodWordWithPos(target.position(), -life);
}

double zuAction::lifeToCome(const cardData& card) const {
    const std::vector<std::int64_t>& life = lifeOf(card.camp);
    if (card.isDead || std::size_t(card.posIndex) > life.size()) return 0;
    return double(life[std::size_t(card.posIndex - 1)] - card.currentHp);
}
void zuAction::updateHp(cardData& card, bool shows) {
    const double change = lifeToCome(card);
    if (shows && change > 0) scene_->field.words.placeBloodWordWithPos(card.position(), -change);
    card.changeHp(change);
}
void zuAction::updateHpFAll(double share) {
    for (const Ref<cardData>& card : scene_->field.sideOf(actor().camp))
        if (card && lifeToCome(*card) > 1) doHealthWithNoBag(*card, lifeToCome(*card) * share);
}

// ---- buffs --------------------------------------------------------------------------------------------------------

void zuAction::addBuffer(cardData& card, bool keepsPose) {
    const auto& masks = card.isEnemy() ? actionDefine->EBufBits : actionDefine->FBufBits;
    if (card.isBoss || std::size_t(card.posIndex) > masks.size()) return;
    const unsigned place = 1u << (card.posIndex - 1);
    if (card.isEnemy() != actionDefine->bTarCardF && resisting_ & place) {
        resisting_ &= ~place;
        scene_->field.words.placeBufferWordWithPos(card.position(), 34, 0, _Layers::L_Top3, skillRes);
    }
    card.addBufferWith(masks[std::size_t(card.posIndex - 1)], keepsPose, skillRes);
}
void zuAction::addBufferAll() {
    if (std::exchange(bufHasBeenAdd, true)) return;
    for (const Camp camp : {friends, enemy}) addBufferWtihCamp(camp);
}
void zuAction::addBufferAllToTarget() {
    for (cardData* card : targetCardData) addBuffer(*card);
}
void zuAction::addBufferWtihCamp(Camp camp) {
    for (const Ref<cardData>& card : scene_->field.sideOf(camp))
        if (card) addBuffer(*card);
}

// ---- what outlasts the action -------------------------------------------------------------------------------------

double zuAction::bufferSteps() const { return skillRes ? std::floor(skillRes->BufferTime / _MSPerStep) : 0; }

void zuAction::addSpeBufToManaged(cardData& card, std::string_view suffix, double opacity, std::string_view art) {
    const Effect aura =
        play(suffix, {.at = Vec2{}, .scale = getSkillSrcScale(), .loops = true, .on = card.model.get(), .art = art});
    aura->setOpacity(opacity);
    addSpeBufToManaged(aura, card);
}
void zuAction::addSpeBufToManaged(const Effect& effect, cardData& owner) {
    if (bufferSteps() > 0 && tb::Buffer.find(skillRes->Buff))
        return scene_->lasting.keep({.effects = {effect},
                                     .endStep = actionDefine->ExcTime + bufferSteps(),
                                     .owner = &owner,
                                     .buff = skillRes->Buff});
    waitAMoment();
    effect.fadeAway(0.6);
}
bool zuAction::addBufEffectToEFM(const std::vector<Effect>& effects) const {
    if (bufferSteps() <= 0 || actionDefine->ExcTime <= 0) return false;
    scene_->lasting.keep({.effects = effects, .endStep = actionDefine->ExcTime + bufferSteps()});
    return true;
}
void zuAction::addFeedBacSkill(const Effect& effect, double growth) {
    if (!actor().hasBuf(_FeedBacSkill)) {
        effect.fadeAway(0.5);
        return;
    }
    effect->setOpacity(200);
    scene_->lasting.keep({.effects = {effect}, .owner = &actor(), .bit = _FeedBacSkill, .growth = growth});
}
void zuAction::channel(std::function<void()> round) {
    if (!actor().hasBuf(_SpellerIndex)) return;
    scene_->lasting.keep({.owner = &actor(),
                          .bit = _SpellerIndex,
                          .loop = Coroutine::start([self = Ref(this), round = std::move(round)] {
                              self->isOver_ = true; // it no longer holds up the battle
                              self->guardShow([&] {
                                  for (int i = 0; i < _skillMaxTimes; ++i) round();
                              });
                          })});
}

// ---- camera and speed ---------------------------------------------------------------------------------------------

bool zuAction::isAllDead() const {
    const BattleAction& end = *(father_ ? father_ : this)->endRecord_; // with all that follows from it
    return scene_->recordsLeft(end) <= 3 &&
           std::ranges::none_of(actor().isEnemy() ? end.FBld : end.EBld, [](std::int64_t one) { return one > 0; });
}
void zuAction::moveSceenForASTK(std::string_view special) {
    if (isAllDead()) zoomIn(special);
}
void zuAction::zoomIn(std::string_view special) {
    if (std::ranges::any_of(targetCardData, &cardData::isBoss)) return;
    zoomed_ = true;
    keepLowSpeed();
    scene_->field.view.moveSceenForASTK(targetCardData, scene_->field.getCenterPosY(), special);
}
void zuAction::resetScreen(double framesAfterZoom) {
    if (std::exchange(zoomed_, false)) {
        scene_->field.view.resetScreen();
        waitAMoment(framesAfterZoom);
    }
    waitAMoment();
    scene_->resumeSpeed();
}
void zuAction::keepLowSpeed() const { scene_->keepLowSpeed(); }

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
