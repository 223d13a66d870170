#pragma once

#include "battle/field/Battlefield.h"
#include "battle/zuAction.h"
#include "battle/zuEffectManager.h"
#include "core/BaseScene.h"
#include "model/messages/GroupRecord.h"

#include <vector>

// A battle as the player sees it. The server has fought it: the scene takes a wave's records one after another, lets
// each action show itself, and then puts everybody where the record says.
//
//   fightLogic: wave -> record -> zuActionManager -> zuAction::play (its module's Logic) -> clearUps -> next record
//
// `fightLogic` is one coroutine, from the first wave to the result. Whatever holds the battle is waited for in it: a
// show, a talk, the server's next wave. Leaving the scene lets go of it, and with it of everything that it had begun.
class fightMainScene : public BaseScene {
public:
    using Param = std::vector<GroupRecord>;
    explicit fightMainScene(std::vector<GroupRecord> waves);
    void onEnter() override;
    void onExit() override;
    void onCleanup() override;

    Battlefield& field;
    zuEffectManager lasting;

    void keepLowSpeed() { setSpeed(1); }
    void resumeSpeed() { setSpeed(1.4); }
    void goesOn() { stillFor_ = 0; } // somebody has moved
    int recordsLeft(const BattleAction& record) const {
        return int(&waves_[wave_].ActDefs.back() - &record);
    } // in the wave
    bool isOver() const { return battle_ && battle_->isFinished(); }

private:
    void fightLogic();
    void playRecord(std::size_t& index);
    void showResult();
    void update(double seconds);
    void setSpeed(double scale);

    std::vector<GroupRecord> waves_;
    std::size_t wave_ = 0;
    Ref<Coroutine> battle_;
    Ref<zuAction> currentAction;
    double stillFor_ = 0; // real seconds
};
