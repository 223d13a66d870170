#include "battle/cards/cardModel.h"

#include "engine/art/StandIns.h"
#include "engine/scene/Action.h"
#include "model/art.h"
#include "tables/CardCut.h"

namespace {

constexpr Size portraitSize{160, 250}; // at any size of the file

Ref<Sprite> picture(std::string_view path, Size size) {
    Ref<Sprite> sprite = make<Sprite>(path);
    sprite->setSize(size);
    return sprite;
}

} // namespace

cardModel::cardModel(FU::Camp camp, double scale, CharId cardID, int cardLV)
    : camp(camp), ownScale_(scale), cardID_(cardID), cardLV_(cardLV),
      arm_(makeArmature("res/animation/cardAnimation/ani_cardX.ExportJson")) {
    const CardCutRow& row = tb::CardCut[cardID];
    const CardCutRow& look = tb::CardCut.find(row.SrcID) ? tb::CardCut[row.SrcID] : row;
    add(arm_);
    const auto show = [this](const char* bone, Ref<Node> node) { arm_->bone(bone).setDisplay(node); };
    portrait_ = gameUtil::getCardSrcWithLv(
        look.ID, cardLV, row.ActorType == EActorType::ZhuJue ? gameUtil::ShownAs::leader : gameUtil::ShownAs::card);
    show("3", picture(portrait_, portraitSize));
    show("4", picture(gameUtil::getCardBacSrc(row.Quality == EQuality{} ? look.Quality : row.Quality), portraitSize));
    Ref<Sprite> badge = picture(gameUtil::getOccupationRes(cardLV, look.Occupation, look.Quality), {36, 36});
    badge->setPosition({-58, 102});
    show("1", badge);

    blood_ = make<Sprite>("res/fight/blood.png");
    bloodBack_ = make<Sprite>("res/fight/bloodback.png");
    blood_->setAnchor({0, 0.5});
    blood_->setPosition({-blood_->size().width / 2, 0});
    for (const auto& [name, sprite, y, z] :
         {std::tuple{"bloodback", bloodBack_, -145, 4}, {"blood", blood_, -145, 5}}) {
        Bone bone = arm_->addBone(name, "4", z);
        bone.setOffset({0, double(y)});
        bone.setDisplay(sprite);
    }
    arm_->addBone("special", "4", 1000);
    for (const char* bone : {"3", "4", "1"}) arm_->bone(bone).setScale({FU::_cardScaleFactor, FU::_cardScaleFactor});
    setScale(scale);
    playAction("idle", Armature::Loop::byFile);
}

void cardModel::turnRound(bool on) {
    const double sign = on ? -1 : 1;
    arm_->setScale(sign);
    for (const char* bone : {"3", "4", "1"}) arm_->bone(bone).setScale(Vec2{sign, sign} * FU::_cardScaleFactor);
}

Armature* cardModel::playAction(std::string_view key, Armature::Loop loop) {
    const FU::CardActionName* pose = FU::_cardActionNames(key);
    if (!pose) return nullptr;
    turnRound(pose->isFlip == 2 ? camp == FU::enemy : pose->isFlip == 3 && camp == FU::friends);
    arm_->play(pose->rName, loop);
    arm_->onComplete([this] {
        turnRound(false);
        arm_->play(FU::_cardActionNames("idle")->rName, Armature::Loop::byFile);
    });
    return arm_.get();
}

void cardModel::fade(Ref<Action> action) {
    if (fade_) arm_->stop(*fade_);
    fade_ = action;
    arm_->run(action);
}

void cardModel::rest(Vec2 place) {
    stopActions();
    if (fade_) arm_->stop(*std::exchange(fade_, nullptr));
    setPosition(place);
    setRotation(0);
    setScale(ownScale_);
    setOpacityToArm(255);
}

void cardModel::updateHp(double share) {
    const Size whole = blood_->frame().size();
    share = std::clamp(share, 0.0, 1.0);
    blood_->setSource(
        {0, 0, std::max(whole.width * share, 0.01) * blood_->frame().density, whole.height * blood_->frame().density});
    blood_->setSize({whole.width * share, whole.height});
}

void cardModel::changeShowTo(std::string_view portrait) {
    if (resourceExists(portrait)) arm_->bone("3").setDisplay(picture(portrait, portraitSize));
}

void cardModel::hideBlood() {
    blood_->setVisible(false);
    bloodBack_->setVisible(false);
}

Ref<cardModel> cardModel::copyCardModelWithOutParent() const {
    Ref<cardModel> copy = make<cardModel>(camp, getAllScales(), cardID_, cardLV_);
    copy->setZ(z());
    return copy;
}

cardModel& cardModel::copyCardModel() const {
    cardModel& copy = parent()->add(copyCardModelWithOutParent(), z());
    copy.setPosition(position());
    return copy;
}
