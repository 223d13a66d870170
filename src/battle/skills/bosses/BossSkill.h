#pragma once

#include "battle/zuAction.h"
#include "model/messages/GroupRecord.h"
#include "tables/CardCut.h"

#include <cstdlib>

// What a boss does: slowly, above everybody else, and the hits are spread over the time of one great picture.
class BossSkill : public zuAction {
protected:
    void begin(std::string_view pose) {
        keepLowSpeed();
        actor().model->setZ(FU::_Layers::L_ActionEffect);
        playAction(pose);
        playEffect('S');
    }
    void hitAllOver(double frames) {
        for (const Hit& hit : DamageSeqS()) {
            doDamageSeq(hit);
            waitAMoment(frames / double(DamageSeqS().size()));
        }
    }
    int number() const { return std::atoi(tb::CardCut[actor().cardID].Src.c_str()); } // of the boss
    double framesOf(std::string_view pose) const {
        return FU::_bossCardModelActionTime("B00" + std::to_string(number()), pose) / FU::_frameTimeDef;
    }
    bool isAssist() const { return record().bAssCard; } // it fights for the player
};
