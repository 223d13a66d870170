#pragma once

#include "battle/FU.h"
#include "engine/anim/Armature.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "tables/CharId.h"

#include <string_view>

// A card on the battlefield: portrait, frame, badge and hit-point bar on the bones of one armature, so that every pose
// moves them together. Skills move, turn, tint, fade and copy it.
class cardModel : public Node {
public:
    cardModel(FU::Camp camp, double scale, CharId cardID, int cardLV);

    // Plays a pose and goes back to idle. An unknown one changes nothing.
    Armature* playAction(std::string_view pose, Armature::Loop loop = Armature::Loop::once);
    // What is drawn for the player's side is turned round for the other one: 1 and -1, a factor for offsets and scales.
    int isFlip() const { return camp == FU::friends ? 1 : -1; }
    double getAllScales() const { return scale().y; }
    void setOpacityToArm(double opacity) { arm_->setOpacity(opacity); }
    void playFadeOut(double seconds) { fade(fadeOut(seconds)); }
    void playFadeIn(double seconds) { fade(fadeIn(seconds)); }
    void rest(Vec2 place); // as between two shows: there, upright, opaque, at its own size, and no move under way
    Armature& cardArmatureNode() const { return *arm_; }
    void updateHp(double share);
    void hideBlood();
    void changeShowTo(std::string_view portrait);
    Ref<cardModel> copyCardModelWithOutParent() const; // looks alike, fights for nobody
    cardModel& copyCardModel() const;                  // the same, beside it

    const std::string& portrait() const { return portrait_; }

    FU::Camp camp; // a copy that strikes takes the side that it strikes for

private:
    void turnRound(bool on);
    void fade(Ref<Action> action);

    const double ownScale_;
    Ref<Action> fade_;
    CharId cardID_;
    int cardLV_;
    std::string portrait_;
    Ref<Armature> arm_;
    Ref<Sprite> blood_, bloodBack_;
};
