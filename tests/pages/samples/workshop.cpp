/*
 * Gives the pages shown after composing and evolving the card H002 with its fragments, and a
 * bond's page its id.
 */
#include "model/params/workshop.h"

#include "tests/pages/sample.h"

SAMPLE(composePoint) {
    return Composed{.card = {.m_uiCardId = "H002"_id}, .fragments = {{"I039"_id, 21}, {"I040"_id, 41}}};
}
SAMPLE(evolvePoint) {
    return Evolved{.card = {.m_uiCardId = "H002"_id, .m_uiCardLv = 7}, .fragment = {"I041"_id, 141}, .rank = 12};
}
SAMPLE(LuckInfoComplete) { return BondHeroes{"L001"_id}; }
