#pragma once

#include "model/PlayerRecord.h"

#include <cstdint>

struct VipExpRow;

// Levels, ranks and limits, which the server leaves to the client. The player's level follows from experience; each
// camp has a level of its own. The two are never the same thing, so nothing here is called just "level".

int getRoleLvByExp(std::int64_t exp);
int getPlayerLv();
struct ExpInLevel {
    std::int64_t gained = 0, needed = 0;
};
ExpInLevel expInLevel(std::int64_t exp);
double shareOfLevel(std::int64_t exp); // how much of its level is done: 0 to 1
int getVipRankByVipExp(std::int64_t vipExp);
int getVipRank();
const VipExpRow& getVipPrivileges(); // of the player's rank
int getCampLv(int campIndex);        // from 0, the leader's
int getUpCardNum();                  // how many of the five camps are open

int getCardBagLimit();
int getItemBagLimit(); // in stacks
int getEquipBagLimit();
int getFriendCountLimit();
bool cardBagIsFull();
bool itemBagIsFull(CharId adding = {}, int quantity = 0);

int getSundryNum(CharId id); // a constant of the table `sundry`, 0 when there is none
