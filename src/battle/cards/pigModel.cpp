/*
 * Dresses the boars and the gold dragon from small tables of its own instead of the card table.
 * Both use cardModel's protected constructor, which makes the armature without pictures, and then
 * call buildCard with a look from here; changePigShow can change the pictures later.
 */
#include "battle/cards/pigModel.h"

#include "engine/scene/Director.h"
#include "model/art.h"

#include <array>

namespace {

struct AnimalLook {
    int level; // of the badge
    const char* portrait;
    EQuality quality;
    EOccupation occupation;
};
constexpr std::array<AnimalLook, 3> _pigsSrcTypeInfo{
    {{1, "res/card/actor/A017.png", EQuality::WhiteQuality, EOccupation::Li},
     {10, "res/card/actor/A021.png", EQuality::BlueQuality, EOccupation::Zhi},
     {15, "res/card/actor/A017.png", EQuality::GoldQuality, EOccupation::Wang}}};
constexpr AnimalLook _goldDragonSrcTypeInfo{11, "res/card/actor/A011.png", EQuality::GoldQuality, EOccupation::Wang};

// Low screens have less room above the player's front row, which would hide the life of those in front.
double dragonScale() {
    constexpr double _goldDragonScaleFactor = 1.6, onLowScreens = 1.15;
    // 1.15 on a screen 999 high, 1.6 from 1000 up.
    return director.visibleSize().height < 1000 ? onLowScreens : _goldDragonScaleFactor;
}

cardModel::Look lookOf(const AnimalLook& animal) {
    return {animal.portrait, getCardBacSrc(animal.quality),
            getOccupationRes(animal.level, animal.occupation, animal.quality)};
}

} // namespace

pigModel::pigModel(FU::Camp camp, double scale, CharId cardID) : cardModel(camp, scale, cardID, 1, _cardModelJsonSrc) {
    buildCard(lookOf(_pigsSrcTypeInfo[0]));
}
void pigModel::changePigShow(int look) {
    // Look 2 is row 1: a level 10 badge and blue quality. wear changes the pictures alone;
    // buildCard would add its bones a second time.
    if (look >= 1 && look <= 3) wear(lookOf(_pigsSrcTypeInfo[std::size_t(look - 1)]));
}

dragonModel::dragonModel(FU::Camp camp, CharId cardID) : cardModel(camp, dragonScale(), cardID, 11, _cardModelJsonSrc) {
    buildCard(lookOf(_goldDragonSrcTypeInfo));
}
