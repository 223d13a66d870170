#pragma once

#include "model/PlayerRecord.h"
#include "tables/Card.h"
#include "tables/Equip.h"
#include "tables/Exchange.h"
#include "tables/ExchangeX.h"
#include "tables/Item.h"

#include <optional>
#include <utility>
#include <vector>

// What the player owns: finding it, and the changes that answers bring. The server has already decided: nothing here
// asks whether there is room or enough. An id that the tables lack is logged and left out.

// ---- cards --------------------------------------------------------------------------------------------------------
const CardRow& getCardForID(CharId card); // A021 stands in for a card that the table lacks
CardInfo* getBagInfo(int slot);
CharId getCardIdWithSlot(int slot); // 0: nobody there
std::vector<int> getCardSlot(CharId card);
int getCardNum(CharId card);
std::vector<CharId> getCampCardID(); // of the line-up, without the leader
int cardRankWithSlot(int slot);      // by combat power among all cards, from 1; 0 for an empty slot

void addCard(CharId card, int cardLv = 0, std::optional<int> slot = {}); // with its places in album and harem
void deleteCard(int slot);
void changeLeaderId(CharId card);

// ---- items --------------------------------------------------------------------------------------------------------
// Any list of things with their numbers: the bag, boss fragments, a refund. A row goes with its last piece.
void addTo(std::vector<ItemInfo>& items, CharId item, std::int64_t count);
void takeFrom(std::vector<ItemInfo>& items, CharId item, std::int64_t count);

const ItemRow& getItem(CharId item); // the table's first row stands in for a missing one
std::int64_t getItemNum(CharId item);
void addItem(CharId item, std::int64_t count);
void addItem2(CharId item, std::int64_t total); // the answer brought the new total
void deleteItem(CharId item, std::int64_t count);
// What handlers of some answers use instead: any id counts, and a row may stay at 0.
void addAnyItem(CharId item, std::int64_t count = 1);
bool removeAnyItem(CharId item, std::int64_t count = 1); // false, and no change, when there are not so many

CharId getFragmentId(EQuality quality);
enum class FragmentUse { decompose = 1, composeReturn, evolveReturn };
std::pair<CharId, int> getFragmentWithSlot(int slot, FragmentUse use);  // which fragments a card gives, and how many
const ExchangeRow* heroWuJiangSuiPian(CharId item);                     // the hero that this fragment exchanges into
const ExchangeXRow* getDiamondWithTimes(int times, EChangeToType kind); // the price of the n-th exchange
// What the next ones cost in diamonds, after so many. Beyond the table its last price stays.
std::int64_t priceOfNext(EChangeToType kind, int done, int count = 1);

// ---- equipment and spirits ----------------------------------------------------------------------------------------
const EquipRow& getEquipForID(CharId equip); // A001 stands in for a missing one
EquipInfo* getEquipInfo(int slot);
int getEquipNum(CharId equip);
std::vector<int> getEquipSlot(CharId equip);
void addEquip(int slot, CharId equip, int equipLv);
void addEquipWithOutSlot(CharId equip, int equipLv);
void deleteEquip(int slot);
void addXianLingWithOutSlot(CharId spirit, int spiritLv);

// ---- what is no thing ---------------------------------------------------------------------------------------------
bool staminaIsFull();
void addStamina(std::int64_t count); // up to its limit; what lies above it already stays
void addVipExp(std::int64_t exp);    // a new rank's tries in the tower begin at once

void addVitality(CharId vitality); // a daily task once more; the last time that counts brings its points
