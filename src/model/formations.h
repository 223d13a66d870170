#pragma once

#include "model/PlayerRecord.h"
#include "tables/enums.h"

#include <memory>
#include <string>
#include <vector>

// Who stands where: the five camps with their ten substitutes, and the formations that maze and nation stages keep on
// this device. A hero may stand only once, whichever of the family's cards it is.

// A card's family: what grew into it (nearest first), what it grows into, and last the card itself.
std::vector<CharId> getSimilarHero(CharId card);

// The main team's camps count from 1, where the leader stands.
inline constexpr int leaderCamp = 1;
CampInfo& getCamp(int camp);

enum class Standing { none, substitute, camp };
Standing isCardCampBattle(int slot);
inline bool isCardBattle(int slot) { return isCardCampBattle(slot) != Standing::none; }

// Whether a relative of this card already stands elsewhere than on the place (from 0) that it is meant for.
bool isHaveSameHeroBattle(int slot, int place, Standing kind);

struct StoredFormation {
    std::vector<CardSlot> kCamp{}, kBackup{};
    std::vector<int> kBattleForm{};
    FIELDS(kCamp, kBackup, kBattleForm)
};
inline constexpr const char *mazeTroop = "MiGong", *nationTroop = "GuoJiaZhenXing";
StoredFormation getBuZhenTab(const std::string& prefix); // the default when nothing usable is kept
void saveBuZhen(const std::string& prefix, const StoredFormation& formation);
void dismissMissing();                               // as soon as cards go: others take their slots
void leaveOutMissing(std::vector<CardSlot>& places); // cards that were sold or used up
bool hasEmptyCamp(const std::vector<CardSlot>& camps);
// From wherever it comes: the default for one that can't be, and empty places for cards that are gone.
StoredFormation soundFormation(StoredFormation formation);
std::shared_ptr<StoredFormation> editFormation(StoredFormation formation); // whoever goes leaves this one, too

// The same rule for a line-up apart from the main team; its places count from 1.
bool isHaveSameHero(const StoredFormation& troop, int slot, int place, Standing kind);

// Fills a formation that holds nobody but the leader with the strongest who may fight: heroes of the allowed nations,
// or only the beauties among them.
void UseDefineZhenRong(std::vector<CardSlot>& camps, std::vector<CardSlot>& substitutes,
                       const std::vector<ECardNation>& nations, bool onlyBeauties = false);
