/*
 * Keeps a fighter's life between 0 and its total, and tells the model what share of it is left.
 * The constructor makes the model and hangs it into the map at its home.
 */
#include "battle/cardData.h"

#include "tables/CardCut.h"

cardData::cardData(FU::Camp camp, int posIndex, CharId cardID, int cardLV, std::int64_t totalHP, Node& map, Vec2 place)
    : camp(camp), posIndex(posIndex), isBoss(tb::CardCut[cardID].ActorType == EActorType::Boss), currentHp(totalHP),
      totalHP(totalHP), home(place),
      model(make<cardModel>(camp, posIndex == 5 ? FU::_roleCardScaleFactor : FU::_normalCardScaleFactor, cardID,
                            cardLV)) {
    map.add(model, FU::_Layers::L_StillUnit);
    model->setPosition(home);
}

void cardData::changeHp(double change) {
    currentHp = std::clamp<std::int64_t>(currentHp + std::int64_t(change), 0, totalHP);
    // A heal after the deadly hit raises the life again but leaves isDead set; a return to life
    // goes through setCurrentHp.
    isDead = isDead || currentHp == 0;
    model->updateHp(double(currentHp) / double(std::max<std::int64_t>(totalHP, 1)));
}

void cardData::setCurrentHp(std::int64_t life) {
    if (currentHp <= 0 && life > 0) {
        isDead = false;
        model->setVisible(true);
    }
    currentHp = std::clamp<std::int64_t>(life, 0, totalHP);
    if (currentHp == 0) {
        isDead = true;
        ++deadTimes;
    }
    // With a total of 0 the divisor is 1, so the share is 0 and not NaN.
    model->updateHp(double(currentHp) / double(std::max<std::int64_t>(totalHP, 1)));
}

void cardData::addBufferWith(std::uint32_t mask) { bufferBits = mask; }
