#pragma once

#include "server/LocalServer.h"
#include "server/fight/fight.h"
#include "tables/Stage.h"

// What the features beside the campaign tell its battles.

TroopFormation troopFor(LocalServer::Account& account, EStageType stage);

// A floor of the tower. The first of a climb takes a try; after the free ones it costs diamonds.
std::int64_t climb(LocalServer::Account& account, int floor, bool isWon);

void strengthenClimber(LocalServer::Account& account, int floor, Troop& climber);

void countNationFight(LocalServer::Account& account);
bool hasNationFights(LocalServer::Account& account);   // left today
void demandHaremCharge(LocalServer::Account& account); // before each fight there
void spendHaremCharge(LocalServer::Account& account);  // for each win
CharId nationBlessing(LocalServer::Account& account);
