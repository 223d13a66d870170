#pragma once

#include "battle/cards/cardModel.h"

#include <cstdint>

// Somebody who fights: whose side, which place, how much life, which buffs. Its model is what the player sees of it.
// It decides nothing: shows bring its life down hit by hit, and each action ends at what the server says.
class cardData : public Object {
public:
    cardData(FU::Camp camp, int posIndex, CharId cardID, int cardLV, std::int64_t totalHP, Node& map, Vec2 place);

    void changeHp(double change, bool isKillEverything = false); // by a hit or a heal
    void setCurrentHp(std::int64_t life);                        // as the server states it; back to life, too
    void resetHp() { setCurrentHp(totalHP); }
    void checkDead() {
        if (isDead) model->setVisible(false);
    }
    void addBufferWith(std::uint64_t mask, bool keepsPose = false);
    bool hasBuf(FU::BufferBit bit) const { return FU::hasBit(bufferBits, bit); }
    bool isEnemy() const { return camp == FU::enemy; }
    Vec2 position() const { return model->position(); }

    // Where shows push and pull it to. Bosses stay where they stand.
    Vec2 getModelPos(FU::_cardPosStyle style) const;
    Vec2 moveToAntherCardPos() const; // the place to its right

    const FU::Camp camp;
    const int posIndex;
    const CharId cardID;
    const bool isBoss;
    std::int64_t currentHp, totalHP;
    bool isDead = false;
    int deadTimes = 0;
    std::uint64_t bufferBits = 0;
    Vec2 home; // one floor higher with each wave
    const Ref<cardModel> model;
    const std::string& portrait() const { return model->portrait(); }
};
