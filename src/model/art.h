#pragma once

#include "engine/base/geometry.h"
#include "tables/CharId.h"
#include "tables/enums.h"

#include <string>
#include <string_view>
#include <vector>

// Which picture shows what: from a card, an item or a quality to a path under res/. A picture that isn't there gives
// way to a fixed one, so that a widget always has something to show.

// ---- cards: full art, heads, large portraits ----------------------------------------------------------------------
// A card's art is res/card/actor/H001.png; beside it may lie H001_0.png, for high evolution levels and noble leaders,
// and H001_1.png, for a beauty at the top of her favour.
enum class ShownAs { card, leader };
std::string getCardSrc(CharId card);
std::string getCardSrcWithLv(CharId card, int cardLv, ShownAs as = ShownAs::card);
std::string getMinHead(CharId card, int cardLv); // a head in the look of this level
std::string getMinCard(CharId card);             // the head that belongs to the full art
std::string getUserImageBig(CharId card);
std::string getHaremCard(CharId beauty); // a Harem row
std::string getHaremSuperiorCard(CharId beauty);

// ---- frames, badges and marks -------------------------------------------------------------------------------------
std::string getCardBacSrc(EQuality quality);   // around a big card
std::string getMinPropFrame(EQuality quality); // around an icon
std::string getOccupationRes(int cardLv, EOccupation occupation, EQuality quality);
std::string getMiniOccupationRes(EOccupation occupation);
std::string getCardLVRes(int cardLv);
std::string getCardNationPng(ECardNation nation);
std::string getCardNationForCH(ECardNation nation);
Color getColor(EQuality quality); // of names

// ---- icons --------------------------------------------------------------------------------------------------------
std::string getItemIcon(CharId item);
std::string getEquipIcon(CharId equip);
std::string getBossItemIcon(CharId fragment);
std::string getSkillIcon(CharId skill);
std::string getVitalityIcon(CharId vitality);
std::string getActivityIcon(std::string_view file);
std::string getMiGongIcon(std::string_view stem);
std::string getShuXingIcon(std::string_view attribute);

struct SkillWord { // first strike, snipe, counter-kill
    std::string skillPng;
    int tag; // its bit in ESkillTypeS
};
std::vector<SkillWord> getSkillTypePngS(int mask);
