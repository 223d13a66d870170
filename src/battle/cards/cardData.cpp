#include "battle/cards/cardData.h"

#include "tables/CardCut.h"

cardData::cardData(FU::Camp camp, int posIndex, CharId cardID, int cardLV, std::int64_t totalHP, Node& map, Vec2 place)
    : camp(camp), posIndex(posIndex), cardID(cardID), isBoss(tb::CardCut[cardID].ActorType == EActorType::Boss), currentHp(totalHP),
      totalHP(totalHP), home(place),
      model(make<cardModel>(camp, posIndex == 5 ? FU::_roleCardScaleFactor : FU::_normalCardScaleFactor, cardID,
                            cardLV)) {
    map.add(model, FU::_Layers::L_StillUnit);
    model->setPosition(home);
}

void cardData::changeHp(double change, bool isKillEverything) {
    const int least = hasBuf(FU::_NoDead) && !isDead && !isKillEverything ? 1 : 0;
    currentHp =
        std::clamp<std::int64_t>(currentHp + std::int64_t(change), least, std::max<std::int64_t>(totalHP, least));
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
    model->updateHp(double(currentHp) / double(std::max<std::int64_t>(totalHP, 1)));
}

void cardData::addBufferWith(std::uint64_t mask, bool) { bufferBits = mask; }

Vec2 cardData::getModelPos(FU::_cardPosStyle style) const {
    if (isBoss) return position();
    if (style == FU::_cardPosStyle::Normal) return home;
    const Vec2 drawn = home - FU::offsetOf(camp, posIndex) * 0.5;
    return style == FU::_cardPosStyle::ExposedAll ? drawn : drawn + Vec2{0, FU::offsetOf(camp, 5).y};
}

Vec2 cardData::moveToAntherCardPos() const {
    if (isBoss) return position();
    const Vec2 own = FU::offsetOf(camp, posIndex);
    return home - own + FU::offsetOf(camp, FU::_rightOf.at(std::size_t(posIndex - 1))) + own * 0.05;
}
