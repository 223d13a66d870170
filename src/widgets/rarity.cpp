/*
 * Changes two colours in the name's present style and keeps the rest: the quality's own, and an
 * outline that is pale for blue and purple, else dark.
 */
#include "widgets/rarity.h"

#include "model/art.h"

void showRarity(Text& name, EQuality quality) {
    constexpr Color dark{42, 21, 18}, pale{255, 240, 250};
    const bool isDeep = quality == EQuality::BlueQuality || quality == EQuality::PurpleQuality;
    TextStyle style = name.label().style();
    style.color = getColor(quality);
    style.outlineColor = isDeep ? pale : dark;
    name.setStyle(style);
}
