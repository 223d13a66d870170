#pragma once

#include "model/PlayerRecord.h"
#include "tables/Harem.h"
#include "tables/HaremLevel.h"

#include <array>
#include <vector>

// The harem's rules: the favour of the beauties, what it unlocks, and how it raises the leader.

int haremLevelOf(const PlayerRecord& role);        // the sum of all their levels
int getHaremBeautyLvs();                           // the player's own
HaremLevelRow getLeaderLvWithHaremLv(int haremLv); // the leader's own level and quality
std::vector<CharId> getLeaderSkills();             // a higher grade fights with more of its four

int getBeautyMaxLv(CharId beauty); // a Harem row, as everywhere below unless it says card
std::vector<const HaremRow*> getHaremUnlockSkill(CharId beauty);
void getHaremUnlockItem(CharId beauty);            // adds what reaching this level unlocks
const HaremRow* getHaremObjForCardId(CharId card); // her first level
bool cardIsInHarem(CharId card);                   // or a relative of it
bool isGiveBeautyCard(CharId card);
// On the first visit one of these joins the player.
inline constexpr std::array firstBeauties{"H081"_id, "H087"_id, "H095"_id};
bool hasFirstBeauty();
int getBeautyActivityNum();
bool firstSendDaoJU();                       // some beauty has been given a present
bool isHavePaPaPaNum();                      // a banquet can still be held today
int getHaremFaceLv(CharId card, int cardLv); // which of its pictures a card shows
std::int64_t getFavorTotal(int purchases);   // favour that the next purchase brings
