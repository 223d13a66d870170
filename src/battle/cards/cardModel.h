#pragma once

#include "battle/FU.h"
#include "battle/cards/bossHpBar.h"
#include "engine/anim/Armature.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "tables/CharId.h"

#include <map>
#include <string_view>

// A card on the battlefield: portrait, frame, badge and hit-point bar on the bones of one armature, so that every pose
// moves them together. Skills move, turn, tint, fade and copy it. Bosses, pigs and dragons differ in what is said here
// to be theirs.
class cardModel : public Node {
public:
    cardModel(FU::Camp camp, double scale, CharId cardID, int cardLV);
    ~cardModel() override;

    // Plays a pose and goes back to idle. An unknown one changes nothing.
    virtual Armature* playAction(std::string_view pose, Armature::Loop loop = Armature::Loop::once);
    virtual void wince(std::string_view pose, int /*attackerPosition*/) { playAction(pose); } // as a blow hits it
    bool isIdle() const;
    bool isPlaying(std::string_view pose) const;

    // What is drawn for the player's side is turned round for the other one: 1 and -1, a factor for offsets and scales.
    int isFlip() const { return camp == FU::friends ? 1 : -1; }
    double getAllScales() const { return scale().y; }
    void setAllScales(double scale); // for good
    void setOpacityToArm(double opacity) { arm_->setOpacity(opacity); }
    void playFadeOut(double seconds) { fade(fadeOut(seconds)); }
    void playFadeIn(double seconds) { fade(fadeIn(seconds)); }
    void rest(Vec2 place); // as between two shows: there, upright, opaque, at its own size, and no move under way
    Armature& cardArmatureNode() const { return *arm_; }
    virtual Vec2 aim() const { return position(); } // where effects and words find it

    void updateHp(double share);
    void hideBlood();
    void showHpOn(Ref<bossHpBar> bar, Node& bossUI); // a large one there, in place of its own

    void changeShowTo(std::string_view portrait);
    void transformTo(std::string_view portrait); // in a puff
    static void puff(Node& on, Vec2 at, double scale);
    void setCardShow();     // as somebody unknown
    void setGhost(bool on); // dark and hardly there, before a pale light; its life is seen as before
    virtual void updateBuffers(std::uint64_t mask);

    virtual Ref<cardModel> copyCardModelWithOutParent() const; // looks alike, fights for nobody
    cardModel& copyCardModel() const;                          // the same, beside it
    const std::string& portrait() const { return portrait_; }  // its own ...
    const std::string& shown() const { return shown_; }        // ... and the one that is seen

    FU::Camp camp; // a copy that strikes takes the side that it strikes for

    struct Look {
        std::string portrait, frame, badge;
    };

protected:
    static constexpr std::string_view _cardModelJsonSrc = "res/animation/cardAnimation/ani_cardX.ExportJson";
    cardModel(FU::Camp camp, double scale, CharId cardID, int cardLV, std::string_view armature);
    void buildCard(const Look& look);
    void wear(const Look& look);

    double ownScale_;
    const CharId cardID_;
    const int cardLV_;
    Ref<Armature> arm_;

private:
    void put(const std::string& bone, Ref<Sprite> picture);
    void turnRound(bool on);
    void fade(Ref<Action> action);
    Node& bufferEffect(const FU::BufferEffect& effect);

    Ref<Action> fade_;
    std::string portrait_, shown_, next_;         // the last is on its way, in a puff
    std::map<std::string, Ref<Sprite>> pictures_; // by bone
    Ref<Sprite> blood_, bloodBack_, paleLight_;
    std::map<EBufBit, Ref<Node>> effectNodes_; // of the buffs that it has had
    Ref<bossHpBar> bar_;
    double restOpacity_ = 255;
};
