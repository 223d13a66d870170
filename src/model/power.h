#pragma once

#include "model/PlayerRecord.h"
#include "tables/enums.h"

#include <cstdint>

// Attributes and combat power as screens show them. The server keeps its own totals; nothing computed here is ever
// sent.

enum class Attribute { HP, Speed, Attack, Dodge, Crit, WuFang, MoFang };

// What each source adds. Camps count from 1, the leader's.
double getPersonAddition(CharId card, int campLv, int cardLv, Attribute attribute);
double getHaremAddition(int camp, Attribute attribute, ECardNation nation);
double getEquipAddition(int camp, Attribute attribute);
double equipQHAdd(CharId equip, int equipLv, Attribute attribute);
double getLuckAddition(int camp, Attribute attribute); // a fraction of the card's own value
double getXianLingAddition(int camp, Attribute attribute);
double getBossSuiPianAddition(CharId card, Attribute attribute);

struct ShenBingParam {
    CharId cardId{};
    int campLv = 1;
    int cardLv = 0;
    int index = 0; // the camp whose additions count; 0: the card alone
};
double getAllAddition(const ShenBingParam& who, Attribute attribute);
std::int64_t getShenBing(const ShenBingParam& who);
double getProWithIndex(int camp, Attribute attribute); // of whoever stands there
std::int64_t getShenBingCamp(int camp);
CombatPower powerNow();                                // of all camps, as the record is now
std::int64_t getCardShenBing(CharId card, int cardLv); // ranks cards for the automatic formation
