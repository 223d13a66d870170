/*
 * Carries an action from its record to the state that the record leaves. init picks art and actor
 * and turns the record's damage into ordered hits, play runs the show and the child actions as
 * strands, and clearUps, called after it, corrects the cards. Strands pause in waitAny, which
 * remembers each moment in awaited_ so that letGo can end a wait that would never finish. A show
 * that needs somebody absent throws Nobody; guardShow swallows it, and play still reaches its end.
 */
#include "battle/zuAction.h"

#include "battle/fightMainScene.h"
#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/base/missing.h"
#include "engine/base/random.h"
#include "model/messages/GroupRecord.h"
#include "tables/Skill.h"

#include <algorithm>
#include <filesystem>

using namespace FU;

namespace {

struct Nobody : std::exception {}; // a show needs somebody who isn't there

void number(std::vector<Hit>& hits) {
    for (std::size_t i = 0; i < hits.size(); ++i) hits[i].number = int(i) + 1;
}

} // namespace

// ---- life of an action --------------------------------------------------------------------------------------------

void zuAction::init(const Params& params) {
    scene_ = params.currentFightScene;
    actionDefine = params.actionDefine;
    ownRow_ = tb::Skill.find(CharId(params.actionName));
    skillRes = params.srcSkill ? params.srcSkill : ownRow_;
    const SkillRow* art = skillRes;
    // A borrowed module prefers the source skill's art. When that file is missing, its own file
    // and scale serve, while skillRes, and with it code(), stays the source skill.
    if (ownRow_ && art != ownRow_ && !resourceExists(skillFile(*art))) art = ownRow_;
    if (art) {
        file_ = skillFile(*art);
        ResScale = art->ResScale;
    }
    if (actionDefine->curScale) ResScale = *actionDefine->curScale;
    stem_ = std::filesystem::path(file_).stem().string();
    const Battlefield::Side& side = scene_->field.sideOf(actionDefine->bActCardF ? friends : enemy);
    // ActCardIdx counts from 1, so 3 is side[2]. Outside 1 to 5 there is no actor, unless the
    // assisting card steps in below, and actor() throws.
    if (const int at = actionDefine->ActCardIdx; at >= 1 && at <= 5) actionCardData = side[std::size_t(at - 1)].get();
    if (actionDefine->bAssCard) actionCardData = scene_->field.assistCardData.get();
    const bool strikesBack = ownRow_ && ownRow_->SkillType == ESkillType::SpurtBack;
    if (actionCardData) actionCardData->model->setZ(Layer::L_ActionUnit - strikesBack);
    resisting_ = unsigned(actionDefine->EX / 4096);
    initHits();
}

// forEach guards each strand by itself, so a throw there ends that strand alone and the others go
// on.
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
    // Both lists grow together, since DBs[i] must belong to targetCardData[i]; a place without a
    // card adds to neither.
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
    // Above 5, In holds place and clone in one number: 32 is clone 2 at place 3. Each of these
    // hits is marked as last.
    for (const Hits::Single& hit : hits.DBSeq)
        if (cardData* card = hit.In > 5 ? cardAt(hit.In / 10, hit.In % 10) : cardAt(hit.In))
            damageSeqS_.push_back({card, hit.Da, hit.Cr, true, hit.Do});
    // A written sequence replaces the random one below, even when none of its cards was found. DBs
    // stays filled for shuffledHits.
    if (!hits.DBSeq.empty()) return number(damageSeqS_);
    std::vector<std::pair<int, Hit>> early, last;
    constexpr int most = 100;
    for (std::size_t i = 0; i < targetCardData.size(); ++i) {
        const Damage& hit = DBs[i];
        // Starts at 1 because the final hit goes into `last`: Ti 3 and Mt 1 give two early hits,
        // one early miss and one last hit. A Ti of 250 gives 99 early hits and one last.
        for (int n = 1; n < std::min(hit.Ti, most); ++n)
            early.push_back({chance::between(1, 100), {targetCardData[i], hit.Da}});
        for (int n = 0; n < std::min(hit.Mt, most); ++n)
            early.push_back({chance::between(1, 100), {.target = targetCardData[i], .isDodged = true}});
        if (hit.Ti >= 1)
            last.push_back({chance::between(1, 100), {.target = targetCardData[i], .damage = hit.Da, .isLast = true}});
    }
    // Sorting by the random keys shuffles each part by itself; `early` goes in whole before
    // `last`, which keeps the final hits at the end.
    for (auto* part : {&early, &last}) {
        std::ranges::stable_sort(*part, std::greater{}, &std::pair<int, Hit>::first);
        for (const auto& [key, hit] : *part) damageSeqS_.push_back(hit);
    }
    number(damageSeqS_);
}

void zuAction::play() {
    const Ref self(this); // whoever skips the battle lets go of it in the middle
    endRecord_ = childSkills.empty() ? actionDefine : childSkills.back()->actionDefine;
    const bool isAssist = actionDefine->bAssCard && actionCardData,
               isStroke = actionDefine->bIsStroke && !isAssist && actionCardData;
    if (isStroke) guardShow([this] { cutIn(); });
    if (isAssist) guardShow([this] { assistComes(); });
    if (isAssist && actionDefine->needAcstCallBack) scene_->letTutorialSpeak();
    if (isAssist) scene_->nameSkill(*actionDefine);
    children_ = std::make_unique<Strands>(childSkills.size());
    int clone = 0;
    for (const Ref<zuAction>& child : childSkills) {
        child->father_ = this;
        if (child->actionDefine->ActType == BattleAction::clonePass) child->resetActionCardData(++clone);
    }
    startChildren(false);
    guardShow([this] { Logic(); });
    // Goes over a copy: waiting yields, and a child started meanwhile makes started_ grow, which
    // would invalidate the loop's iterators.
    for (const Ref<zuAction>& child : std::vector(started_)) wait(child->over_);
    for (Ref<zuAction>& child : childSkills) // whom no hit has called come one after the other
        if (child) wait(start(child).over_);
    wait(children_->ended);
    if (actionCardData) scene_->field.playCardKillSound(*actionCardData);
    if (isAssist) guardShow([this] { assistGoes(); });
    if (isStroke && endsBattle()) scene_->field.fallDark(10 * _frameTimeDef);
    if (isStroke) wait(moveAt(*actionCardData->model, actionCardData->home, _speedStyle::baseSpeedStrokeMove));
    isOver_ = true;
    for (const Effect& effect : endless_) // what the show has neither taken away nor handed on
        if (effect && effect->actionCount() == 0 && !scene_->lasting.holds(effect)) effect.fadeAway(0.2);
    over_->come();
}

// Some act beside the one before them, others at its first hit.
void zuAction::startChildren(bool isHit) {
    for (Ref<zuAction>& child : childSkills)
        if (child && (isHit || child->actionDefine->ActType != BattleAction::skillPass)) start(child);
}

zuAction& zuAction::start(Ref<zuAction>& child) {
    // Leaves null in childSkills, so that no later loop starts the child twice; started_ and the
    // strand hold it from here on.
    const Ref<zuAction> started = started_.emplace_back(std::exchange(child, nullptr));
    children_->start([started] {
        if (started->actionDefine->ActType == BattleAction::clonePass)
            started->waitAMoment(chance::between(1, 3) * 1.2);
        started->play();
    });
    return *started;
}

// Clones act after their owner: the first one first, or whoever of the next ones still stands.
void zuAction::resetActionCardData(int number) {
    if (!actionCardData) return;
    // Number 2 passes over the first clone and takes the second if it is visible, otherwise the
    // next visible one. If none is found, the owner stays the actor.
    for (const auto& [index, clone] : actionCardData->clones)
        if (--number <= 0 && clone && clone->model->isVisible()) {
            actionCardData = clone.get();
            return;
        }
}

void zuAction::letGo() {
    logs::warning("an action stands still: " + actionDefine->ActID.text());
    // The list is emptied before any moment comes, so waits that begin meanwhile go into a fresh
    // one and don't disturb this loop.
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
            // posIndex counts from 1: with four entries, a card at place 5 is skipped and keeps
            // its life and visibility.
            if (std::size_t(card->posIndex) > life.size() || actionDefine->ActID == "AFLY"_id)
                continue; // all are whole again
            if (const std::int64_t left = life[std::size_t(card->posIndex - 1)]; card->currentHp != left) {
                // Must come before the life is set, so that the listener still finds in currentHp
                // what the show left.
                if (onUntold) onUntold(*actionDefine, *card, left);
                card->setCurrentHp(left);
            }
            if (!card->falls) // also who has fallen by a hit that showed no death, or vanished
                card->model->setVisible(card->isThere());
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

std::vector<cardData*> zuAction::findTargetsWithBufferStyle(EBufBit bit) const {
    const auto& masks = actionDefine->bTarCardF ? actionDefine->FBufBits : actionDefine->EBufBits;
    std::vector<cardData*> found;
    for (const Ref<cardData>& card : scene_->field.sideOf(actionDefine->bTarCardF ? friends : enemy))
        if (card && std::size_t(card->posIndex) <= masks.size() && hasBuff(masks[std::size_t(card->posIndex - 1)], bit))
            found.push_back(card.get());
    return found;
}

std::vector<cardData*> zuAction::GetNeedHealthTargets() const {
    std::vector<cardData*> found;
    for (const Ref<cardData>& card : scene_->field.sideOf(actor().camp))
        if (card && lifeToCome(*card) > 10) found.push_back(card.get());
    return found;
}

std::vector<Hit> zuAction::shuffledHits() const {
    std::vector<Hit> hits;
    // Built from DBs alone, so misses and a written sequence don't appear here, and the limit of
    // 100 in initHits doesn't apply.
    for (std::size_t i = 0; i < targetCardData.size(); ++i)
        for (int n = 0; n < DBs[i].Ti; ++n) hits.push_back({targetCardData[i], DBs[i].Da});
    for (std::size_t i = hits.size(); i > 1; --i)
        std::swap(hits[i - 1], hits[std::size_t(chance::between(0, int(i) - 1))]);
    // Marked after the shuffle and searched from the back, because isLast belongs to whichever hit
    // on the card now comes last.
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
        // The strand registers with both moments, and twice with the same one when called by wait,
        // so it may be woken more than once. The loop therefore checks hasCome after each yield; a
        // moment that has already come doesn't yield at all.
        moment->waiting.push_back(resumeCurrent());
        awaited_.push_back(moment);
    }
    while (!one->hasCome && !other->hasCome) yield();
    // Once play has set isOver_, strands that still run no longer report to the scene.
    if (!isOver_) scene_->goesOn();
}
void zuAction::strikeWith(const Moment& end, double frames, const std::function<void()>& strike) {
    // Counted from before the first wait. With 3 frames, art that ends after 5 gets its strike at
    // 3 and the show goes on at 5; art that ends after 2 gets it at 2 and the show goes on at 3.
    const Moment due = after(frames);
    waitAny(end, due);
    strike();
    wait(end);
    wait(due);
}
Moment zuAction::after(double frames) const {
    const Moment moment = std::make_shared<Signal>();
    // A negative number counts as one frame, while 0 stays 0. The callback holds the moment, which
    // thus lives until it comes.
    scene_->after((frames < 0 ? 1 : frames) * _frameTimeDef, [moment] { moment->come(); });
    return moment;
}
void zuAction::later(double frames, std::function<void()> call) const {
    scene_->after(frames * _frameTimeDef, std::move(call));
}
void zuAction::waitAMoment(double frames) { wait(after(frames)); }

// ---- camera and speed ---------------------------------------------------------------------------------------------

bool zuAction::isAllDead() const {
    // A child reads its father's endRecord_, so both judge by the life left after the father's
    // last child. play sets it first of all, so this can't be asked earlier.
    const BattleAction& end = *(father_ ? father_ : this)->endRecord_; // with all that follows from it
    return scene_->recordsLeft(end) <= 4 &&
           std::ranges::none_of(actor().isEnemy() ? end.FBld : end.EBld, [](std::int64_t one) { return one > 0; });
}
void zuAction::moveScreenForASTK(std::string_view special) {
    if (isAllDead()) zoomIn(special);
}
void zuAction::zoomIn(std::string_view special) {
    // One boss among the targets is enough to leave camera and speed alone; zoomed_ then stays
    // false and resetScreen doesn't move the camera.
    if (std::ranges::any_of(targetCardData, &cardData::isBoss)) return;
    zoomed_ = true;
    keepLowSpeed();
    scene_->field.view.moveScreenForASTK(targetCardData, scene_->field.getCenterPosY(), special);
}
void zuAction::resetScreen(double framesAfterZoom) {
    // Clearing the flag here keeps a second call from resetting the camera again. Without a zoom,
    // the short wait and resumeSpeed still follow, so a show may call this either way.
    if (std::exchange(zoomed_, false)) {
        scene_->field.view.resetScreen();
        waitAMoment(framesAfterZoom);
    }
    waitAMoment();
    scene_->resumeSpeed();
}
void zuAction::keepLowSpeed() const { scene_->keepLowSpeed(); }
