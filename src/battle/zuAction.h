#pragma once

#include "battle/Effect.h"
#include "battle/cardData.h"

#include <functional>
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
};

// One action of a battle: it shows what a record says, then leaves everybody as the record does.
//
// A module (SKILL below) is the show alone, `Logic`. It runs in the battle's coroutine, so it simply waits where it
// waits. It may show less than the record, or fail: `clearUps` sets things right.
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

protected:
    virtual void Logic() = 0;

    // ---- who -------------------------------------------------------------------------------------------------------
    // Whoever isn't there ends the show.
    cardData& actor() const;
    cardData& target(std::size_t number = 1) const;
    const std::vector<cardData*>& targets() const { return targetCardData; }
    const std::vector<Hit>& DamageSeqS() const { return damageSeqS_; }
    int hitsOn(const cardData& target) const; // how many the record has for it

    // ---- when: frames are 1/12 s -----------------------------------------------------------------------------------
    void waitAMoment(double frames = FU::_waitFrames);
    Moment after(double frames) const;
    void wait(const Moment& moment);
    void waitAny(const Moment& one, const Moment& other);
    // Runs `show` for each of them at the same time, a few frames apart, and waits for all.
    template <class List, class Show> void forEach(const List& list, double framesApart, Show show) {
        const auto strands = std::make_shared<Strands>(std::size(list));
        for (const auto& one : list) {
            strands->start([this, show, one] { guardShow([&] { show(one); }); });
            if (framesApart > 0) waitAMoment(framesApart);
        }
        wait(strands->ended);
    }
    // Strands of one show that run side by side.
    void together(std::initializer_list<std::function<void()>> strands) {
        forEach(strands, 0, [](const std::function<void()>& strand) { strand(); });
    }

    // ---- where -----------------------------------------------------------------------------------------------------
    Vec2 getMidPosWithCardData() const;                        // of the targets; of the field when there are none
    Vec2 findMinPos() const;                                   // the middle of the field
    Vec2 findRollPos(const cardData& card) const;              // the middle of its row
    Vec2 findStrokePos(FU::Camp camp) const;                   // the middle of a side
    Vec2 inFront(const cardData& card, double distance) const; // towards the other side
    Vec2 towards(Vec2 point, double distance) const;           // from the actor
    static double turnOf(Vec2 way);                            // of an effect that points along it
    double turnTo(Vec2 point) const;                           // of an effect that points there from the actor
    double facing(Vec2 point) const;                           // of the actor's card, and of mirrored art
    double artScale() const;
    double mirrored() const; // artScale, turned round for the enemies
    double getSkillSrcScale() const { return ResScale; }
    static double scaleOf(CharId skill); // of another skill's art

    // ---- what the player sees and hears ----------------------------------------------------------------------------
    Moment move(Node& node, Vec2 point, double frames) const; // a card, usually
    Moment moveAt(Node& node, Vec2 point, double speed) const;
    void setProSpellEffect(); // the glow before a spell
    void playAction(std::string_view pose) const { actor().model->playAction(pose); }
    void playActionAndWait(std::string_view pose, double more = 0);
    Effect play(std::string_view suffix, const Stand& stand = {});
    void CreateMbEffectOnCard(const cardData& card, std::string_view art, double factor = 1); // "ty002"
    void playEffect(char kind) const; // the skill's sounds: 'S' at the cast, 'H' at the hit
    void shake(double seconds = 0.4, double level = 20) const;

    void doDamage(cardData& target, double share = 1, std::string_view hurt = "attacked1", bool showsDeath = true);
    void doDamageAll(std::string_view hurt = "attacked1");
    void doDamageSeq(const Hit& hit, std::string_view hurt = "attacked1", bool showsDeath = true);
    void doDamageAllSeq();
    void doHealth(cardData& target);
    void addBufferAll();
    void addBuffer(cardData& card);
    // The art stays with the card as long as the skill's buff; without one it fades soon.
    void addSpeBufToManaged(cardData& card, std::string_view suffix = "zs", double opacity = 200);

    // The blow that ends a wave is seen from near: nothing happens otherwise.
    void moveSceenForASTK();
    void resetScreen(double framesAfterZoom = 7); // and the battle's usual speed

    fightMainScene& currentScene() const { return *scene_; }
    bool isLastOfWave() const;

private:
    void initHits();
    void guardShow(const std::function<void()>& show) const;
    void hitCard(cardData& target, double damage, std::string_view hurt, bool showsDeath, bool isCritical,
                 bool isDodged);
    void startChildren(bool isHit);
    void cutIn();

    fightMainScene* scene_ = nullptr;
    const BattleAction* actionDefine = nullptr;
    const SkillRow* skillRes = nullptr;
    std::string stem_, file_;
    double ResScale = 1;
    cardData* actionCardData = nullptr;
    std::vector<cardData*> targetCardData;
    struct Damage { // parallel to the targets
        double Da;  // of one hit
        int Ti;     // how many
    };
    std::vector<Damage> DBs;
    std::vector<Hit> damageSeqS_;
    std::vector<Ref<zuAction>> started_; // of childSkills
    std::unique_ptr<Strands> children_;
    std::vector<std::weak_ptr<Signal>> awaited_;
    bool hasHit_ = false, bufHasBeenAdd = false, zoomed_ = false;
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
