#pragma once

#include "battle/cards/cardModel.h"

#include <cstdint>
#include <map>

class hitWords;
struct SkillRow;

// Somebody who fights: whose side, which place, how much life, which buffs. Its model is what the player sees of it.
// It decides nothing: shows bring its life down hit by hit, and each action ends at what the server says.
class cardData : public Object {
public:
    enum class Kind { card, pig, goldDragon, clone }; // what the stage makes of it; bosses are so by the table
    struct Who {
        FU::Camp camp{};
        int posIndex{};
        CharId cardID{};
        int cardLV = 1;
        std::int64_t totalHP = 1;
        Kind kind = Kind::card;
        bool isUnknown = false, isHidden = false; // shows a question mark; comes with a later action
    };
    cardData(const Who& who, Node& map, Vec2 place);
    ~cardData() override { model->removeFromParent(); }

    // ---- life ------------------------------------------------------------------------------------------------------
    void changeHp(double change, bool isKillEverything = false); // by a hit or a heal
    void setCurrentHp(std::int64_t life);                        // as the server states it; back to life, too
    void setTotalHp(std::int64_t life);                          // as it stands at the beginning of a wave
    void resetHp() { setCurrentHp(totalHP); }
    void checkDead() {
        if (isDead) model->setVisible(false);
    }
    void show(bool on = true); // whether it is there yet; the fallen stay hidden all the same
    bool isThere() const { return isThere_ && !isDead; }

    // Fights from now on from the middle of its side, large, and with its life on a bar above the field.
    void becomeBoss(Ref<bossHpBar> bar, Node& bossUI, Vec2 place);
    Ref<cardData> cloneSelf(Node& map, Vec2 place) const;

    // ---- buffs -----------------------------------------------------------------------------------------------------
    // What is new is said above the card, one word after another. The skill is the one that brings them.
    void addBufferWith(std::uint64_t mask, bool keepsPose = false, const SkillRow* skill = nullptr);
    void delAllBuffer();
    bool hasBuf(EBufBit bit) const { return hasBuff(bufferBits, bit); }

    // ---- place -----------------------------------------------------------------------------------------------------
    bool isEnemy() const { return camp == FU::enemy; }
    Vec2 position() const { return model->aim(); }
    // Where shows push and pull it to. Bosses stay where they stand.
    Vec2 getModelPos(FU::_cardPosStyle style) const;
    Vec2 restingPlace() const { return hasBuf(EBufBit::exposed) ? getModelPos(FU::_cardPosStyle::ExposedAll) : home; }
    int restingLayer() const;
    Vec2 placeToTheRight() const; // a boss's own

    const FU::Camp camp;
    const int posIndex;
    const CharId cardID;
    const int cardLV;
    const Kind kind;
    const bool isBoss;
    std::int64_t currentHp, totalHP;
    bool isDead = false;
    bool falls = false; // is dead, and still seen to break apart
    int deadTimes = 0;
    std::uint64_t bufferBits = 0;
    Vec2 home; // one floor higher with each wave
    const Ref<cardModel> model;
    const std::string& portrait() const { return model->portrait(); }

    int killCounts = 0, killCountsOld = 0; // its streak, and what of it has been called out
    std::map<int, Ref<cardData>> clones;   // 1 and 2 stand beside it
    hitWords* words = nullptr;             // of the field that it stands on

private:
    int leastHp() const; // of whoever can't die
    double share() const { return totalHP > 0 ? double(currentHp) / double(totalHP) : 0; }
    void updateModelBufferActions();

    bool isThere_ = true;
    double untilBufferPose_;
};
