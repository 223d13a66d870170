#pragma once

#include "battle/actions/stageTalks.h"
#include "battle/entry/BattleSpeed.h"
#include "battle/entry/Waves.h"
#include "battle/field/Battlefield.h"
#include "battle/field/skillFiles.h"
#include "battle/zuAction.h"
#include "battle/zuEffectManager.h"
#include "core/BaseScene.h"

#include <memory>
#include <optional>
#include <vector>

struct BattleKind;
class assistanceUI;
class fightHud;
class skillTextUi;
class timeBar;

// A battle as the player sees it. The server has fought it: the scene takes a wave's records one after another, lets
// each action show itself, and then puts everybody where the record says.
//
//   fightLogic: wave -> record -> zuActionManager -> zuAction::play (its module's Logic) -> clearUps -> next record
//            -> the next wave, as long as they are won -> what the battle has brought -> the result's screen
//
// `fightLogic` is one coroutine, from the first wave to the result. Whatever holds the battle is waited for in it: a
// show, a talk, the server's next wave, a screen above. Leaving the scene lets go of it, and with it of everything that
// it had begun.
class fightMainScene : public BaseScene {
public:
    using Param = std::shared_ptr<Waves>;
    explicit fightMainScene(Param waves);
    explicit fightMainScene(std::vector<GroupRecord> waves); // only to look at: nothing is settled
    ~fightMainScene() override;
    void onEnter() override;
    void onExit() override;
    void onCleanup() override;

    Battlefield& field;
    zuEffectManager lasting;
    fightHud& hud() const { return *hud_; }

    void keepLowSpeed() { speed_.keepLowSpeed(true); }
    void resumeSpeed() { speed_.keepLowSpeed(false); }
    void goesOn() { stillFor_ = 0; }                           // somebody has moved
    void letTutorialSpeak() { wait(talks_.tutorialSpeaks()); } // in the middle of an action
    void nameSkill(const BattleAction& record);                // as it begins
    int recordsLeft(const BattleAction& record) const {        // in the wave
        return int(&wave_->ActDefs.back() - &record);
    }
    bool isOver() const { return battle_ && battle_->isFinished(); }

private:
    void buildHud();
    void update(double seconds);

    // ---- the battle: all of these wait ----------------------------------------------------------------------------
    void fightLogic();
    void fightWave();
    void playRecord(std::size_t& index);
    void rushUp(); // past the tower's floors that were won long ago
    bool hasNextWave() const;
    void beforeFlight(); // the next enemies take their places
    void openChest();
    bool takeNextWave(); // false when there is none
    void pauseBetweenFloors();
    bool endBattle(); // true when it goes on after all
    void wait(const Moment& moment);
    void wait(double seconds);
    void waitForServer(const Moment& answer); // not for ever
    void watchServer(double seconds);         // while it waits; real ones
    // Until it lets the battle go on; false when there is no such page. The stage's story may speak over it.
    bool showAbove(std::string_view page, std::string_view talk = {});

    bool isAtStake() const; // it isn't the prologue, nor only looked at
    void beginWave(int group);
    void keepOrder() const;
    void changeMusic();
    void askForSettlement();
    void skip();
    void CreateAPopTip(std::string_view text); // the battle goes on behind it
    void jumpOutWithError(std::string_view text, double seconds);

    const Param waves_;
    const StageRow* const curStage;
    const BattleKind& kind_;
    const GroupRecord* wave_ = nullptr;
    double serversTime_ = 0; // at the wave's end
    BattleSpeed speed_;
    stageTalks talks_{*this};
    Ref<Coroutine> battle_;
    Ref<zuAction> currentAction;
    double stillFor_ = 0; // real seconds
    bool hasPlayedBossMusic_ = false;

    std::optional<Asking> settlement_, chest_;
    Moment settled_; // once it has been asked for
    Moment awaited_; // from the server
    double silentFor_ = 0;
    bool hasRenewedLink_ = false;

    std::optional<skillFiles> files_{std::in_place}; // until it ends: the next battle loads its own
    bool lastTenSkillChecked_ = false;               // whether the player knows that the wave was cut off

    Ref<fightHud> hud_;
    Ref<skillTextUi> skillTextUi_;
    Ref<assistanceUI> assistanceUI_;
    Ref<timeBar> baseTimeBar_;
};
