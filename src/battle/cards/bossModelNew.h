#pragma once

#include "battle/cards/cardModel.h"

// A boss: no card but a body of its own, whose feet stand at its position. It knows other movements than cards do
// ("appear", "attack", "skill1" to "skill8", "boss_sw" as it falls), and waits between them.
class bossModelNew : public cardModel {
public:
    bossModelNew(FU::Camp camp, CharId cardID);

    Armature* playAction(std::string_view action, Armature::Loop loop = Armature::Loop::once) override;
    void wince(std::string_view, int attackerPosition) override; // away from the blow
    void updateBuffers(std::uint64_t) override {}                // they don't show on it
    Vec2 aim() const override { return position() + Vec2{0, 50}; }
    Ref<cardModel> copyCardModelWithOutParent() const override;

    const std::string& bossName() const { return bossName_; } // "B001", which FU's times go by

private:
    const std::string bossName_;
    Ref<Action> back_; // to waiting
};
