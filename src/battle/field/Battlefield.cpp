/*
 * Keeps track of who stands where in a battle and turns the server's wave records into cards on
 * the map. Places are worked out in map coordinates from floor_, so climbTo has to come before a
 * new floor's line-up is set. Enemies can be put one floor ahead by initEnemyCardsWithStageRes;
 * enemyFloor_ lets initEnemyCards recognise them later and fill in their life instead of making
 * them anew. Clones belong to their card and follow the record of each action. The dark covers are
 * held weakly and cleared whenever enemies are set.
 */
#include "battle/field/Battlefield.h"

#include "battle/cards/bossHpBar.h"
#include "battle/cards/pigModel.h"
#include "battle/field/cloudModel.h"
#include "core/game.h"
#include "engine/base/random.h"
#include "engine/scene/Director.h"
#include "engine/ui/Widget.h"
#include "model/messages/GroupRecord.h"
#include "tables/CardCut.h"
#include "tables/Group.h"
#include "tables/Stage.h"

#include <algorithm>

using namespace FU;

namespace {

constexpr CharId _pigsID = "Y206"_id;
constexpr int leader = 5;          // his place
constexpr double downToLife = 127; // from the middle of his card

Terrain terrainOf(const Battlefield::Setting& setting) {
    const StageRow* stage = setting.stage;
    // Without a map of its own, or against another player, the battle gets one of n01 to n05 by
    // chance.
    const bool isDrawn = setting.isPvp || !stage || stage->SceneMap.empty();
    return {.sceneMap = isDrawn ? "n0" + std::to_string(chance::between(1, 5)) : stage->SceneMap,
            .waves = setting.waves,
            .isTower = isOf(stage, EStageType::StageHundred),
            .isBossStage = isOf(stage, EStageType::StageBoss)};
}

bool isBossCard(CharId card) {
    const CardCutRow* row = tb::CardCut.find(card);
    return row && row->ActorType == EActorType::Boss;
}

// Whether what is hidden is brought in by an action of the wave: nothing may stay unseen for want of one.
bool holds(const GroupRecord& wave, std::initializer_list<CharId> actions) {
    return std::ranges::any_of(wave.ActDefs, [actions](const BattleAction& action) {
        return std::ranges::find(actions, action.ActID) != actions.end();
    });
}

// Fought once more by a line-up that has risen, against whoever was left.
bool isRevival(const GroupRecord& wave) { return !wave.ActDefs.empty() && wave.ActDefs.front().ActID == "RLIV"_id; }

// Who stands at a position of a wave's line-up.
cardData::Who whoAt(const GroupRecord& wave, Camp camp, int position) {
    // The order list gives, for each position, a place in the camp's card list counted from 1,
    // while life is listed by position directly. If EOrds starts with 3, position 1 is taken by
    // the third card of ECamps with the first value of ETotB. An order of 0 or a list that is too
    // short makes at() throw.
    const auto& [camps, order, life] =
        camp == friends ? std::tie(wave.FCamps, wave.FOrds, wave.FTotB) : std::tie(wave.ECamps, wave.EOrds, wave.ETotB);
    const std::size_t at = std::size_t(position - 1);
    const BattleCard& card = camps.at(std::size_t(order.at(at) - 1));
    return {.camp = camp,
            .posIndex = position,
            .cardID = card.cardID,
            .cardLV = card.cardLV,
            .totalHP = life.at(at),
            .isUnknown = card.cardUnknow,
            .isHidden = card.cardHide};
}

} // namespace

// Members are set up in the order of their declaration: view comes before words and map_, which
// are reached through it. setting_ comes later still, so the terrain has to be taken from the
// parameter.
Battlefield::Battlefield(const Setting& setting)
    : view(add(make<battleView>(make<battleMap>(terrainOf(setting))))),
      words(view.map().add(make<hitWords>(), Layer::L_Blood)), voices(add(make<zuFightSoundManager>())),
      bossUI(add(make<Node>(), 99)), setting_(setting), map_(&view.map()) {
    onUpdate([this](double seconds) { view.updateShake(seconds); });
    if (const Ref<Node> river = cloudModel::underMap(map_->sceneMap)) add(river, -2);
    // A guided battle keeps its river, but goes without clouds and petals.
    if (game.isGuideScript) return;
    if (const Ref<Node> clouds = cloudModel::overMap(map_->sceneMap, map_->totalMapHeight()))
        mapTopItems_.push_back(Ref(&map_->add(clouds, Layer::L_Blood + 999)));
    if (const Ref<Node> petals = cloudModel::overScreen(map_->sceneMap)) mapTopItems_.push_back(Ref(&add(petals, 98)));
}

// ---- where --------------------------------------------------------------------------------------------------------

double Battlefield::getCenterPosY(int floorsUp) const {
    // In map coordinates: with a screen 960 high, floors 300 apart and floor_ at 2, the middle is
    // 40 + 480 + 600 = 1120.
    return battleMap::topBottomShift + director.visibleSize().height / 2 + (floor_ + floorsUp) * flySpan();
}
double Battlefield::getCenterPosWithCamp(Camp camp, int floorsUp) const {
    constexpr double room = 14; // below the leader's life, which short screens would cut off
    const double height = director.visibleSize().height;
    // Normally a quarter of the screen. The second value is the farthest the side may move down
    // with the leader's life still 14 above the lower edge. On a screen 960 high, with a leader's
    // offset of -120, it is 480 - 120 - 127 - 14 = 219, which wins over 240.
    const double quarter = std::min(height / 4, height / 2 + offsetOf(friends, leader).y - downToLife - room);
    return getCenterPosY(floorsUp) + (camp == enemy ? quarter : -quarter);
}
Vec2 Battlefield::homeOf(Camp camp, int position, int floorsUp) const {
    return Vec2{Director::designWidth / 2, getCenterPosWithCamp(camp, floorsUp)} + offsetOf(camp, position);
}

// Raises the whole battlefield by what is lacking, and doesn't lower it below 0. Adding mapRest
// turns the leader's home into a height on the screen, in which the floor cancels out. If his life
// is at 14 and height is 60, everything moves up by 46.
void Battlefield::standAbove(double height) {
    const double lowest = homeOf(friends, leader).y + mapRest().y - downToLife;
    setPosition({0, std::max(height - lowest, 0.0)});
}

// Bosses stand before the wall at the upper end; the second one comes forward.
Vec2 Battlefield::bossPlace(CharId boss) const {
    constexpr double aheadOfTop = 80;
    // The lookup expects a row for this card; placeEnemy comes here only after isBossCard has
    // found one.
    const bool isSecond = tb::CardCut[boss].Src == "2";
    return {Director::designWidth / 2, isSecond ? getCenterPosY() + aheadOfTop : map_->topSpriteY() - aheadOfTop};
}

// Who comes to help fights from the middle of the side, a boss from farther behind.
Vec2 Battlefield::assistPlace(CharId card) const {
    return {Director::designWidth / 2,
            isBossCard(card) ? getCenterPosY() - director.visibleSize().height * 0.45 : getCenterPosWithCamp(friends)};
}

// Left and right of the middle, on their own side of it, and never quite in line.
Vec2 Battlefield::clonePlace(Camp camp, int index) const {
    // Shifts by -15 to 15, so a clone stands 35 to 65 away from the middle in both directions. The
    // first is on the left, the other on the right.
    const auto jitter = [] { return double(chance::between(0, 15) * (chance::between(0, 1) ? 1 : -1)); };
    return Vec2{Director::designWidth / 2, getCenterPosY()} +
           Vec2{(index == 1 ? -50 : 50) + jitter(), (camp == friends ? -50 : 50) + jitter()};
}

void Battlefield::climbTo(int floor) {
    // The places may drop a card again only when the floor has really changed; a second call for
    // the same floor keeps what has been dropped.
    if (std::exchange(floor_, floor) != floor) dropCardList_ = {};
    // Only the homes move here, not the models. Enemies are left out: they are placed for a
    // certain floor from the start.
    for (const Ref<cardData>& card : friendCardData)
        if (card) card->home = homeOf(friends, card->posIndex);
    if (assistCardData) assistCardData->home = assistPlace(assistCardData->cardID);
}

// The counterpart of getCenterPosY: the two add up to half the screen's height, so the current
// floor lies in the middle of the screen.
Vec2 Battlefield::mapRest() const { return {0, -battleMap::topBottomShift - floor_ * flySpan()}; }

// ---- what covers it -----------------------------------------------------------------------------------------------

Node& Battlefield::base7() {
    // Made when first needed and hung beside the battlefield, under its parent, so that it also
    // covers its neighbours. Before there is a parent, it goes into the battlefield itself.
    if (!base7_) base7_ = &(parent() ? *parent() : *this).add(make<Node>(), 9999);
    return *base7_;
}

// Belongs to nobody yet: the caller adds it to the map, in whose coordinates it is placed on the
// current floor.
Ref<Node> Battlefield::veil(double opacity) const {
    const Size screen = director.visibleSize();
    Ref<Node> black = make<ColorLayer>(colors::black, screen * 1.5);
    black->setAnchor({0.5, 0.5});
    black->setPosition({screen.width / 2, getCenterPosY()});
    black->setOpacity(opacity);
    return black;
}

void Battlefield::showASTKBG() {
    const Ref<Sprite> rays = make<Sprite>("res/fight/colorbg.png");
    rays->setSize(director.visibleSize() * 1.5);
    rays->setPosition({Director::designWidth / 2, getCenterPosY()});
    backdrop_ = &map_->add(rays, Layer::L_Bottom + 1);
}

void Battlefield::fallDark(double seconds) {
    const Ref<ColorLayer> black = make<ColorLayer>(colors::black);
    black->setOpacity(100);
    black->run(fadeIn(seconds));
    darkness_ = &base7().add(black, 10);
}

void Battlefield::showMapTopItems(bool visible) {
    for (const Ref<Node>& item : mapTopItems_) item->setVisible(visible);
}

// Either cover may never have been shown or be gone already; the weak pointer then tests false and
// is passed over.
void Battlefield::lighten() {
    for (const Weak<Node>& cover : {backdrop_, darkness_})
        if (cover) cover->removeFromParent();
}

// ---- who ----------------------------------------------------------------------------------------------------------

cardData* Battlefield::cardAt(Camp camp, int position, int clone) {
    // Positions count from 1, and clone 0 means the card itself. A wrong position, an empty place
    // or an unknown clone gives null.
    if (position < 1 || position > 5) return nullptr;
    cardData* card = sideOf(camp)[std::size_t(position - 1)].get();
    if (!card || clone == 0) return card;
    const auto found = card->clones.find(clone);
    return found == card->clones.end() ? nullptr : found->second.get();
}

// Friends come first, each card followed by its clones; the assisting card isn't among them. The
// pointers don't own anything, so they are good only until a place is filled anew or a clone is
// removed.
std::vector<cardData*> Battlefield::everybody() const {
    std::vector<cardData*> all;
    for (const Side* side : {&friendCardData, &enemyCardData})
        for (const Ref<cardData>& card : *side) {
            if (!card) continue;
            all.push_back(card.get());
            for (const auto& [index, clone] : card->clones) all.push_back(clone.get());
        }
    return all;
}

void Battlefield::initFriendCards(const GroupRecord& wave) {
    // When the wave opens with this action, newly made cards stay hidden until it deals them.
    const bool areDealt = !wave.ActDefs.empty() && wave.ActDefs.front().ActID == "AFLY"_id;
    for (int position = 1; position <= 5; ++position) {
        const cardData::Who who = whoAt(wave, friends, position);
        Ref<cardData>& place = friendCardData[std::size_t(position - 1)];
        if (place && place->cardID == who.cardID) {
            place->model->setGhost(false);
            // A dead card that is about to rise gets the plain number, without setTotalHp; the
            // others are set up for the new wave at once.
            if (place->isDead && isRevival(wave))
                place->totalHP = who.totalHP; // stands up with that action
            else
                place->setTotalHp(who.totalHP);
            continue;
        }
        // A different card is now due here. The place is emptied first, so an id without a row in
        // CardCut leaves it empty.
        place = nullptr;
        if (!tb::CardCut.find(who.cardID)) continue;
        place = make<cardData>(who, *map_, homeOf(friends, position));
        place->words = &words;
        if (areDealt) place->show(false);
        Panel& button = place->model->add(make<Panel>()); // for the tutorial, which points at widgets
        button.setSize(_cardSize);
        button.tag = 101;
    }
}

// Made anew for each wave, and absent if the wave names nobody or an unknown card. His bar is
// hidden right away, so the flat 100 hit points aren't seen here.
void Battlefield::initAssistanceCard(const GroupRecord& wave) {
    assistCardData = nullptr;
    if (wave.AsCamp.empty() || !tb::CardCut.find(wave.AsCamp.front().cardID)) return;
    const BattleCard& card = wave.AsCamp.front();
    assistCardData = make<cardData>(
        cardData::Who{.camp = friends, .posIndex = 1, .cardID = card.cardID, .cardLV = card.cardLV, .totalHP = 100},
        *map_, assistPlace(card.cardID));
    assistCardData->model->hideBlood();
    assistCardData->show(false);
}

void Battlefield::initEnemyCards(const GroupRecord& wave) {
    lighten();
    // The whole view stays hidden if the wave has an action that will bring it in.
    view.setVisible(!holds(wave, {"CMIC"_id}));
    const bool isBrought = holds(wave, {"ACAP"_id, "CAAP"_id, "ABAP"_id});
    for (int position = 1; position <= 5; ++position) {
        const cardData::Who who = whoAt(wave, enemy, position);
        Ref<cardData>& place = enemyCardData[std::size_t(position - 1)];
        // The same card counts as already there only if it was placed for this floor. One put
        // there from floor 1 for the next has enemyFloor_ 2 and matches after climbTo(2), while
        // the same enemy left over from the floor below is replaced. Without the floor check it
        // would stay behind down there.
        if (place && place->cardID == who.cardID && enemyFloor_[std::size_t(position - 1)] == floor_)
            place->setTotalHp(who.totalHP); // the flight has shown it already
        else
            placeEnemy(who, 0);
        // In a revival the enemies go on with the life they had left, which the first action lists
        // by position. This follows setTotalHp, so that it has the last word.
        if (place && isRevival(wave)) place->setCurrentHp(wave.ActDefs.front().EBld.at(std::size_t(position - 1)));
        if (place && (who.isHidden || isOf(setting_.stage, EStageType::StageBoss))) place->show(!isBrought);
    }
    // Comes after the loop, since it needs the card at the last position, the leader, in place.
    showLeaderAsBoss(wave);
}

// The world boss, and whoever leads the last floor of a boss stage that has no boss of its own.
void Battlefield::showLeaderAsBoss(const GroupRecord& wave) {
    cardData* leader = enemyCardData.back().get();
    if (!leader || leader->isBoss) return;
    // A leader on a lower floor of a boss stage stays an ordinary card.
    const bool leadsStage = isOf(setting_.stage, EStageType::StageBoss) && isLastFloor();
    if (!setting_.isSaber && !leadsStage) return;
    const Vec2 middle{Director::designWidth / 2, getCenterPosWithCamp(enemy)};
    if (!setting_.isSaber) // clear of those in front
        return leader->becomeBoss(make<layeredHpBar>(leader->totalHP), bossUI, middle + Vec2{0, 55});
    // Others have fought it before: the first record says what they have left of it.
    if (!wave.ActDefs.empty() && wave.ActDefs.front().EBld.size() == 5)
        leader->setCurrentHp(wave.ActDefs.front().EBld.back());
    leader->becomeBoss(make<saberHpBar>(wave.uiBossForm), bossUI, middle);
}

// Clears the enemies in any case, even where nobody is put in their place. wave counts from 1, and
// a wave beyond the stage's groups finds none.
void Battlefield::initEnemyCardsWithStageRes(int wave) {
    for (Ref<cardData>& place : enemyCardData) place = nullptr;
    if (!setting_.stage || setting_.isPvp ||
        isOf(setting_.stage, EStageType::StageBoss, EStageType::StagePigs, EStageType::StageGold))
        return;
    const std::vector<CharId>& groups = setting_.stage->Group;
    const GroupRow* group =
        std::size_t(wave) <= groups.size() ? tb::Group.find(groups[std::size_t(wave - 1)]) : nullptr;
    if (!group) return;
    // The table gives ids and levels, at least level 1, but life isn't set here: initEnemyCards
    // adds it from the record. The 1 at the end puts them on the floor above the current one.
    for (int position = 1; position <= 5; ++position)
        placeEnemy({.camp = enemy,
                    .posIndex = position,
                    .cardID = group->EnemyID[position],
                    .cardLV = std::max(group->EnemyLevel[position], 1)},
                   1);
}

void Battlefield::placeEnemy(cardData::Who who, int floorsUp) {
    Ref<cardData>& place = enemyCardData[std::size_t(who.posIndex - 1)];
    // The old enemy goes first, so an unknown id leaves an empty place.
    place = nullptr;
    if (!tb::CardCut.find(who.cardID)) return;
    if (isOf(setting_.stage, EStageType::StagePigs)) who.kind = cardData::Kind::pig;
    if (isOf(setting_.stage, EStageType::StageGold)) who.kind = cardData::Kind::goldDragon;
    // A boss takes its own spot before the wall, whatever its position, and its bar goes to bossUI
    // instead of over the card.
    const bool isBoss = isBossCard(who.cardID);
    place = make<cardData>(who, *map_, isBoss ? bossPlace(who.cardID) : homeOf(enemy, who.posIndex, floorsUp));
    place->words = &words;
    enemyFloor_[std::size_t(who.posIndex - 1)] = floor_ + floorsUp;
    if (isBoss) place->model->showHpOn(make<layeredHpBar>(who.totalHP), bossUI);
    if (who.kind != cardData::Kind::pig) return;
    // Followers are children of the model and so move with it. They have no cardData: for the
    // fight there is just one pig at this position.
    for (const Vec2 behind : {Vec2{-46, 22}, Vec2{46, 22}, Vec2{0, 44}}) { // a herd that goes wherever it goes
        cardModel& follower = place->model->add(make<pigModel>(enemy, 0.8, _pigsID), -1);
        follower.setPosition(behind);
        follower.hideBlood();
    }
}

// The clones that the record doesn't name are gone.
void Battlefield::updateClones(const BattleAction& record) {
    for (const Camp camp : {friends, enemy})
        for (const Ref<cardData>& card : sideOf(camp))
            for (int index = 1; card && index <= 2; ++index) {
                const auto& lives = camp == friends ? record.FCB : record.ECB;
                // In is the position and InC the clone's number: an entry with In 2, InC 1 and Bl
                // 300 gives position 2 a first clone with 300 life. No entry means life 0.
                const auto entry = std::ranges::find_if(
                    lives, [&](const CloneLife& one) { return one.In == card->posIndex && one.InC == index; });
                const std::int64_t life = entry == lives.end() ? 0 : entry->Bl;
                // Checked before the [] below, which would otherwise create an entry for a clone
                // that was never there.
                if (!card->clones.contains(index) && life <= 0) continue;
                Ref<cardData>& clone = card->clones[index];
                if (!clone) clone = card->cloneSelf(*map_, clonePlace(camp, index));
                // One that comes back to life gets a fresh place; a living one keeps its own.
                if (clone->isDead && life > 0) clone->home = clonePlace(camp, index);
                clone->model->rest(clone->home);
                // A clone that ends without a blow goes up in a puff, if it can still be seen. The
                // puff comes before the life is set, while the model is still visible.
                if (life <= 0 && !clone->falls && clone->model->isVisible())
                    cardModel::puff(*map_, clone->home, clone->model->getAllScales());
                clone->setCurrentHp(life);
                // One that falls is left for its blow to finish; the others are settled here.
                if (!clone->falls) clone->checkDead(); // a blow breaks it apart
            }
}

void Battlefield::playCardKillSound(cardData& killer) {
    // The leader speaks in any stage, the others are silent in the tower.
    const bool isLeader = tb::CardCut[killer.cardID].ActorType == EActorType::ZhuJue;
    if (isLeader || !isOf(setting_.stage, EStageType::StageHundred)) voices.playSoundAll(killer); // a climb is long
}

void Battlefield::leaveBody(const cardData& fallen, bool dropsCard) {
    if (fallen.isBoss || fallen.kind == cardData::Kind::clone) return;
    // Who has risen and falls again leaves no second body, though an enemy may still drop a card.
    if (fallen.deadTimes <= 1) {
        Sprite& body = map_->add(make<Sprite>("res/fight/shiti.png"), Layer::L_DeadBody);
        body.setPosition(fallen.position());
        body.setScale(fallen.model->getAllScales());
        body.run(sequence({delay(1.2), fadeOut(0.3), removeSelf()}));
    }
    if (!fallen.isEnemy()) return;
    voices.playFirstKill();
    bool& hasDropped = dropCardList_[std::size_t(fallen.posIndex - 1)];
    // The tests before the exchange matter: a fall that drops nothing doesn't use up the place's
    // one card for this floor.
    if (!dropsCard || setting_.isPvp || std::exchange(hasDropped, true)) return;
    Sprite& card = map_->add(make<Sprite>("res/icons/ui_icon/pc_zhandou_kapai.png"), Layer::L_DeadBody + 1);
    card.setPosition(fallen.position() + Vec2{double(chance::between(-49, 50)), double(chance::between(-49, 50))});
    card.setOpacity(0);
    card.run(sequence({fadeIn(0.2), delay(2), fadeOut(0.2), removeSelf()}));
    if (onCardDropped) onCardDropped();
}
