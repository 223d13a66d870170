/*
 * Takes the level and quality of the main team's leader from the harem level, and those of other
 * heroes from their own card.
 */
#include "model/grade.h"

#include "core/DF/limits.h"
#include "model/harem.h"
#include "model/inventory.h"

Grade gradeOf(const CardInfo& hero, bool leadsMainTeam) {
    if (!leadsMainTeam) return {hero.m_uiCardLv, getCardForID(hero.m_uiCardId).Quality};
    const HaremLevelRow leader = getLeaderLvWithHaremLv(player().m_uiHaremLv);
    return {leader.RoleLv, leader.Quality};
}

bool hasStar(int cardLv) { return cardLv > DF::LEVEL_LIMIT_MID_CARDLV && cardLv < DF::LEVEL_LIMIT_MAX_CARDLV; }
