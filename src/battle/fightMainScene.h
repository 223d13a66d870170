#pragma once

#include "battle/cardData.h"
#include "battle/zuAction.h"
#include "battle/zuEffectManager.h"
#include "core/BaseScene.h"
#include "model/messages/GroupRecord.h"

#include <array>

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

    using Side = std::array<Ref<cardData>, 5>; // by position; some places are empty
    Side friendCardData, enemyCardData;
    Side& sideOf(FU::Camp camp) { return camp == FU::friends ? friendCardData : enemyCardData; }
    Node& uiLayoutMap() const { return *map_; } // cards and effects stand on it

    zuEffectManager lasting;

    // Each wave is fought on a floor of its own, above the last.
    static constexpr double flySpan = 760;
    double getCenterPosY(int floorsUp = 0) const;
    double getCeterPosWithCamp(FU::Camp camp, int floorsUp = 0) const;
    void climb();

    void quickShakeScene(double seconds = 0.4, double level = 20);
    // Critical hits are 1, those doubled by another skill 2; the style is an EDamageStyle.
    void placeBloodWordWithPos(Vec2 at, double damage, bool isDodged = false, int critical = 0, int style = 1);
    void moveSceenForASTK(const std::vector<cardData*>& targets, std::string_view special = {});
    void resetScreen();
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
    void placeSide(FU::Camp camp, const GroupRecord& wave, int floorsUp);
    void showResult();
    void update(double seconds);
    void setSpeed(double scale);

    std::vector<GroupRecord> waves_;
    std::size_t wave_ = 0;
    int floor_ = 0;
    Ref<Coroutine> battle_;
    Ref<zuAction> currentAction;
    Ref<Node> base1_, map_;
    double stillFor_ = 0; // real seconds
    double shakeLeft_ = 0, shakeLevel_ = 0;
    Vec2 shakeCenter_;
};
