#pragma once

#include "battle/zuAction.h"
#include "engine/scene/Director.h"
#include "model/messages/GroupRecord.h"
#include "tables/CardCut.h"

#include <cstdlib>

// What a boss does: slowly, above everybody else, and the hits are spread over the time of one great picture.
class BossSkill : public zuAction {
protected:
    void begin(std::string_view pose, double afterSound = 0) { // frames
        keepLowSpeed();
        actor().model->setZ(FU::Layer::L_ActionEffect);
        playEffect('S');
        if (afterSound > 0) waitAMoment(afterSound);
        playAction(pose);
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
    // Wild land that fills the screen while the battlefield is away.
    static Keep<Sprite> spreadLand(Node& parent, int z, Vec2 middle) {
        Keep land(parent.add(make<Sprite>("res/fight/effects/map_bg/ditu005.png"), z));
        land->setPosition(middle);
        land->setScale(1.3);
        scroll(*land, 0);
        return land;
    }
    static void scroll(Sprite& land, double way) {
        const Size all{3 * director.visibleSize().width, 5 * director.visibleSize().height};
        land.setSource({0, -way, all.width, all.height});
        land.setSize(all);
    }
    bool isAssist() const { return record().bAssCard; } // it fights for the player
};
