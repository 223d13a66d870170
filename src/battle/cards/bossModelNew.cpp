/*
 * Plays a boss's movements on a skeleton chosen by the card table. Every movement goes through
 * playAction, which translates the names used for cards and, after one that is played once,
 * schedules the return to waiting.
 */
#include "battle/cards/bossModelNew.h"

#include "engine/base/missing.h"
#include "engine/base/random.h"
#include "tables/CardCut.h"

using namespace FU;

namespace {

std::string fileOf(const std::string& number) {
    return "res/animation/boss/boss_00" + number + "ani/b00" + number + ".json";
}

// Of a body that there is; the third stands in for others.
std::string numberOf(CharId cardID) {
    const std::string& number = tb::CardCut[cardID].Src;
    return resourceExists(fileOf(number)) ? number : "3";
}

} // namespace

bossModelNew::bossModelNew(Camp camp, CharId cardID)
    : cardModel(camp, numberOf(cardID) == "1" ? 0.9 : 0.8, cardID, 1, fileOf(numberOf(cardID))),
      bossName_("B00" + numberOf(cardID)) {
    arm_->play("wait", Armature::Loop::forever);
}

Armature* bossModelNew::playAction(std::string_view action, Armature::Loop loop) {
    // Callers use the names that cards know; here the resting movement is "wait", and "Appear" has
    // a capital.
    const std::string movement(action == "idle" ? "wait" : action == "appear" ? "Appear" : action);
    // An unknown movement changes nothing: what is playing goes on, and so does its planned
    // return.
    if (!arm_->has(movement)) return nullptr;
    arm_->play(movement, loop);
    // The return planned for the movement before would otherwise cut this one short.
    if (back_) arm_->stop(*std::exchange(back_, nullptr));
    if (loop == Armature::Loop::once) {
        // Both hurt movements share one entry in the table of times.
        const std::string_view timed = movement.starts_with("hurt") ? "hurt" : std::string_view(movement);
        back_ = sequence({delay(_bossCardModelActionTime(bossName_, timed)),
                          call([this] { arm_->play("wait", Armature::Loop::forever); })});
        arm_->run(back_);
    }
    return arm_.get();
}

void bossModelNew::wince(std::string_view, int attackerPosition) {
    const bool isFromLeft = attackerPosition == 1 || attackerPosition == 3;
    const bool isFromRight = attackerPosition == 2 || attackerPosition == 4;
    // Blows from the left play the second movement, those from the right the first; for an
    // attacker in the middle, chance decides.
    const bool second = isFromLeft || (!isFromRight && chance::between(0, 1) == 1);
    playAction(second ? "hurt_2" : "hurt_1");
}

Ref<cardModel> bossModelNew::copyCardModelWithOutParent() const {
    Ref<cardModel> copy = make<bossModelNew>(camp, cardID_);
    copy->setZ(z());
    return copy;
}
