#pragma once

#include "battle/Effect.h"
#include "battle/cards/cardData.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class fightMainScene;
struct BattleAction;
struct SkillRow;

// One hit of an action, in the order in which they are shown.
struct Hit {
    cardData* target;
    double damage = 0; // below 0 it heals
    bool isCritical = false, isLast = false, isDodged = false;
    int number = 1; // among all hits
};

// One action of a battle: it shows what a record says, then leaves everybody as the record does.
//
// A module (SKILL below) is the show alone, `Logic`. It runs in the battle's coroutine, so it simply waits where it
// waits. It may show less than the record, or fail: `clearUps` sets life, buffs and every card's place and look right.
//
//   zuAction.cpp      its life, who takes part, waits, the camera
//   zuActionShow.cpp  what shows are made with: places, pictures, poses, sounds
//   zuActionHits.cpp  what the record does to the cards
//   zuActionManager   which module plays which record
class zuAction : public Object {
public:
    struct Params {
        fightMainScene* currentFightScene;
        const BattleAction* actionDefine;
        std::string_view actionName; // of the module
        const SkillRow* srcSkill;    // of the record, when the module is borrowed
    };
    void init(const Params& params);

    // ---- for the scene: first `play`, which waits for the show and all its children, then `clearUps` ----------------
    void play();
    void clearUps();
    void letGo(); // of whatever it and its children wait for: it would stand still for ever
    std::vector<Ref<zuAction>> childSkills;

    // Told when the clean-up finds somebody whose life isn't what the record leaves him: no show has told of the rest.
    static inline std::function<void(const BattleAction& record, const cardData& card, std::int64_t left)> onUntold;

protected:
    virtual void Logic() = 0;

    // ---- who: whoever isn't there ends the show ---------------------------------------------------------------------
    cardData& actor() const;
    cardData& target(std::size_t number = 1) const;
    FU::Camp opponents() const; // the side that the actor fights
    const std::vector<cardData*>& targets() const { return targetCardData; }
    const std::vector<Hit>& DamageSeqS() const { return damageSeqS_; }
    std::vector<Hit> shuffledHits() const;    // every hit once, in any order
    int hitsOn(const cardData& target) const; // how many the record has for it
    cardData* centerCardData() const;         // of a child: the first target of the action that it follows
    std::vector<cardData*> findTargetsWithBufferStyle(EBufBit bit) const; // whom the record gives it
    std::vector<cardData*> GetNeedHealthTargets() const;                  // of the actor's side, whom it heals
    const BattleAction& record() const { return *actionDefine; }
    CharId code() const; // of the skill that is seen, also when the module is borrowed

    // ---- when: frames are 1/12 s -----------------------------------------------------------------------------------
    void waitAMoment(double frames = FU::_waitFrames);
    Moment after(double frames) const;
    void later(double frames, std::function<void()> call) const; // something small beside the show: a pose, a sound
    void wait(const Moment& moment);
    void waitAny(const Moment& one, const Moment& other);
    // `strike` comes with the end of the art or after so many frames, whichever is first; the show goes on after both.
    void strikeWith(const Moment& end, double frames, const std::function<void()>& strike);
    // Runs `show` for each of them at the same time, a few frames apart, and waits for all.
    template <class List, class Show> void forEach(const List& list, const Apart& apart, Show show) {
        const auto strands = std::make_shared<Strands>(std::size(list));
        for (const auto& one : list) {
            strands->start([self = Ref(this), show, one] { self->guardShow([&] { show(one); }); });
            if (const double frames = apart.next(); frames > 0) waitAMoment(frames);
        }
        wait(strands->ended);
    }
    // Strands of one show that run side by side.
    void together(std::initializer_list<std::function<void()>> strands) {
        forEach(strands, 0, [](const std::function<void()>& strand) { strand(); });
    }

    // ---- where -----------------------------------------------------------------------------------------------------
    Vec2 getMidPosWithCardData() const; // of the targets; of the field when there are none
    Vec2 getMidPosWithCardData(const std::vector<cardData*>& cards) const;
    Vec2 findMinPos() const; // the middle of the field
    // The middle of its row. Clones stand in front, unless only the place counts.
    Vec2 findRollPos(const cardData& card, bool byPlace = false) const;
    Vec2 findStrokePos(FU::Camp camp) const;                   // the middle of a side
    Vec2 findEdgePos(FU::Camp camp) const;                     // the middle of the screen's edge behind a side
    Vec2 findStickPos() const;                                 // beside the field, a little different each time
    Vec2 inFront(const cardData& card, double distance) const; // towards the other side
    Vec2 towards(Vec2 point, double distance) const;           // from the actor
    // `count` pieces from one point to the other. Each stands at the start of its stretch (0), in its middle or at its
    // end (1).
    static std::vector<Vec2> along(Vec2 from, Vec2 to, int count, double where = 0.5);
    static int pieces(Vec2 from, Vec2 to, double length, int least = 1); // so many cover the way

    double turnTo(Vec2 point) const;           // of an effect that points there from the actor
    double facing(Vec2 point) const;           // of the actor's card, and of mirrored art
    double facingFromBehind(Vec2 point) const; // the same for art that begins behind the actor
    void face(Vec2 point) const;               // turns the actor there ...
    void faceFront() const;                    // ... and back
    void standAt(Vec2 point) const;            // puts the actor there at once

    double artScale() const;
    double artScale(const cardData& card) const; // of an effect on somebody else
    double mirrored() const;                     // artScale, turned round for the enemies
    double getSkillSrcScale() const { return ResScale; }
    static double scaleOf(CharId skill); // of another skill's art

    // ---- what the player sees --------------------------------------------------------------------------------------
    Effect play(std::string_view suffix, const Stand& stand = {});
    void setProSpellEffect();                                                                 // the glow before a spell
    void CreateMbEffectOnCard(const cardData& card, std::string_view art, double factor = 1); // "ty002"
    void setAttackedWoundEffect(const cardData& card, double turn);
    void CreateSheepBoom(Vec2 at, double factor = 1); // the puff of somebody who turns into an animal
    void flashOn(const cardData& card);               // where lightning strikes; bosses show none
    void raiseTargets() const;                        // above everybody who stands still

    void playAction(std::string_view pose) const { actor().model->playAction(pose); }
    void playActionAndWait(std::string_view pose, double more = 0);
    void playActionLater(std::string_view pose, double frames) const; // beside the show
    void shootAndStepBack() const;
    Moment move(Node& node, Vec2 point, double frames, double spin = 0) const; // a card, usually
    Moment moveAt(Node& node, Vec2 point, double speed) const;
    // Two fading images of the actor follow it to where it rushes, so many frames behind.
    void leaveAfterimages(Vec2 end, double first, double second, double frames, double spin = 0) const;
    void shake(double seconds = 0.4, double level = 20) const;
    void playBigWord(const std::string& text) const; // over the whole field; nobody waits for it

    // ---- what the player hears -------------------------------------------------------------------------------------
    void playEffect(char kind) const;                        // the skill's own: 'S' at the cast, 'H' at the hit, 'P'
    static void playEffectS(CharId skill, char kind);        // another one's
    static void simplePlayEffectWith(std::string_view name); // "heal"

    // ---- hits and heals ---------------------------------------------------------------------------------------------
    void doDamage(cardData& target, double share = 1, std::string_view hurt = "attacked1", bool showsDeath = true);
    void doDamageAll(std::string_view hurt = "attacked1");
    void doDamageSeq(const Hit& hit, std::string_view hurt = "attacked1", bool showsDeath = true);
    void doDamageAllSeq();
    void doHealth(cardData& target);
    void doHealthWithNoBag(cardData& target, double life);
    double lifeToCome(const cardData& card) const;     // until it is as the record leaves it; below 0 it falls
    void updateHp(cardData& card, bool shows = false); // to where the record leaves it
    void damageCard(cardData& card);                   // the same as one blow
    void updateHpFAll(double share); // of what the record still gives back, for everybody on the actor's side

    // Set by a show at its beginning.
    bool isPlayAttackedAni = true; // whether who is hit winces
    bool isKillEverything = false; // also who can't die

    // ---- buffs ------------------------------------------------------------------------------------------------------
    void addBufferAll(); // once an action; otherwise the clean-up does
    void addBufferAllToTarget();
    void addBufferWithCamp(FU::Camp camp);
    void addBuffer(cardData& card, bool keepsPose = false);
    bool bufHasBeenAdd = false;

    // What outlasts the action. The art stays with the card as long as the skill's buff; without one it fades soon.
    void addSpeBufToManaged(cardData& card, std::string_view suffix = "zs", double opacity = 200,
                            std::string_view art = {});
    void addSpeBufToManaged(const Effect& effect, cardData& owner);   // somewhere else, but the same
    bool addBufEffectToEFM(const std::vector<Effect>& effects) const; // on the field; false when the skill has no time
    void addFeedBacSkill(const Effect& effect, double growth = 0); // while the actor strikes back; grows with each hit
    // Repeats `round` beside the battle while the actor goes on channelling. It must capture by value: the show is
    // over.
    void channel(std::function<void()> round);

    // ---- camera and speed -------------------------------------------------------------------------------------------
    bool isAllDead() const; // whether nobody is left on the other side
    // The blow that ends a wave is seen from near: nothing happens otherwise.
    void moveScreenForASTK(std::string_view special = {});
    void zoomIn(std::string_view special = {});   // for any blow
    void resetScreen(double framesAfterZoom = 7); // and the battle's usual speed
    void keepLowSpeed() const;                    // for the rest of the action

    fightMainScene& currentScene() const { return *scene_; }
    bool isLastOfWave() const;

private:
    struct Damage {         // parallel to the targets
        double Da = 0;      // of one hit
        int Ti = 0, Mt = 0; // hits and misses
        bool Dr = false;    // leaves a card
    };
    void initHits();
    void guardShow(const std::function<void()>& show) const;
    bool isCritHit() const; // doubles the first blow of the action that it belongs to, and is seen there
    void changeLife(cardData& card, double change);
    void countFall(const cardData& fallen);
    void showBlow(const Hit& hit, std::string_view hurt, bool isDoubled);
    void fall(const Ref<cardData>& card);
    bool hasHitEverybody() const;
    Damage damageOf(const cardData& target) const;
    void dropCoins(Vec2 at, double damage);
    void startChildren(bool isHit);
    zuAction& start(Ref<zuAction>& child);
    void resetActionCardData(int number);
    void cutIn(); // before an ultimate: actions/zuASTK.cpp
    bool endsBattle() const;
    void assistComes(); // before and after what the assisting card does: actions/zuACST.cpp
    void assistGoes();
    double bufferSteps() const;
    const std::vector<std::int64_t>& lifeOf(FU::Camp camp) const;

    fightMainScene* scene_ = nullptr;
    const BattleAction* actionDefine = nullptr;
    const SkillRow* skillRes = nullptr; // whose art and sounds are shown
    const SkillRow* ownRow_ = nullptr;  // the module's
    std::string stem_, file_;
    double ResScale = 1;
    cardData* actionCardData = nullptr;
    std::vector<cardData*> targetCardData;
    std::vector<Damage> DBs;
    std::vector<Hit> damageSeqS_;
    std::map<const cardData*, std::int64_t> changes_; // that it has made to their lives
    zuAction* father_ = nullptr;
    const BattleAction* endRecord_ = nullptr; // of it or its last child
    unsigned resisting_ = 0;                  // places whose word of immunity is still to come
    std::vector<Ref<zuAction>> started_;      // of childSkills
    std::unique_ptr<Strands> children_;
    const Moment over_ = std::make_shared<Signal>();
    std::vector<std::weak_ptr<Signal>> awaited_;
    std::vector<Effect> endless_; // that don't go by themselves
    Weak<Node> assistVeil_;
    bool hasHit_ = false, hasCrit_ = false, zoomed_ = false, isOver_ = false;
};

// Which module plays which code.
namespace zuActionManager {

using Make = std::function<Ref<zuAction>()>;
struct Registration {
    Registration(const char* name, Make make);
};
// One module for each row of a table, for shows that differ in numbers alone.
template <class Module, class Row> struct Rows {
    template <std::size_t count> explicit Rows(const Row (&rows)[count]) {
        for (const Row& row : rows) Registration(row.name, [&row]() -> Ref<zuAction> { return make<Module>(row); });
    }
};
// Several names for one show.
template <class Module> struct Alike {
    Alike(std::initializer_list<const char*> names) {
        for (const char* name : names) Registration(name, []() -> Ref<zuAction> { return make<Module>(); });
    }
};
std::vector<std::string> names(); // of all modules
// The module of the code's own, its source skill's, or the one that fits its kind.
Ref<zuAction> createActionWithID(fightMainScene& scene, const BattleAction& record);

} // namespace zuActionManager

// SKILL(zuSkillS145) { what it shows }. A second name is that of a class whose helpers it shares.
#define ACTION(Module) SKILL_OF(Module, zuAction, ) // one that moves the scene: zuAFLY
#define SKILL(...) SKILL_OF(__VA_ARGS__, zuAction)
#define SKILL_OF(Module, Base, ...)                                                                                    \
    namespace {                                                                                                        \
    class Module : public Base {                                                                                       \
        void Logic() override;                                                                                         \
    };                                                                                                                 \
    const zuActionManager::Registration registered_##Module(#Module,                                                   \
                                                            []() -> Ref<zuAction> { return make<Module>(); });         \
    }                                                                                                                  \
    void Module::Logic()
