#pragma once

#include "engine/ui/Widget.h"
#include "model/reveals.h"
#include "tables/BossFragment.h"
#include "tables/Card.h"
#include "tables/Equip.h"
#include "tables/Item.h"
#include "tables/Skill.h"
#include "tables/xianling.h"

#include <functional>
#include <string>
#include <string_view>

// The small pictures of everything that the player owns, wins or needs, in a frame of the thing's quality.
//
//   list.append(getItemNode(item, {.count = 5, .showsName = true, .isTouchable = true}));
//
// A touchable one answers the finger and opens the details of what it shows.

inline constexpr double iconSide = 94;

struct IconLook {
    std::int64_t count = 0; // above 0, and with the name: how many
    bool showsName = false;
    std::string name{}; // in place of the thing's own, such as that of a card's player
    bool isTouchable = false;
    bool shines = true; // things of the highest quality do
    bool showsOccupation = true;
};

Ref<Widget> getItemNode(const ItemRow& item, const IconLook& look = {});
Ref<Widget> getMinCardNode(const CardRow& card, int cardLv, const IconLook& look = {});
Ref<Widget> getListedCardNode(const CardRow& card, int cardLv);        // in the colour of the card whose art it shows
Ref<Widget> getAnyCardNode(EQuality quality, const std::string& whom); // anybody who fits a recipe
Ref<Widget> getXianLingNode(CharId spirit);                            // a row of the table xianling
Ref<Widget> getSkillNode(const SkillRow& skill);

struct EquipMarks {
    bool isInCamp = false;
    bool glows = true; // artifacts and their scrolls
    int arrows = 0;    // in the tree of a composition: 1 from the left, 2 from below, 3 both
};
Ref<Widget> getEquipNode(const EquipRow& equip, int equipLv, const IconLook& look = {}, const EquipMarks& marks = {});

enum class FragmentTouch { none, details, item };
Ref<Widget> getBossItemNodeJianDan(const BossFragmentRow& fragment, std::int64_t count, bool showsName,
                                   FragmentTouch touch = FragmentTouch::none);

enum class Coin {
    gold = 1,
    diamond,
    campExp,
    stamina,
    prestige,
    vipExp,
    leaderExp,
    friendship,
    heroContest,
    teamContest
};
Ref<Widget> getGoldCoin(Coin coin, std::optional<std::int64_t> amount = {});
Ref<Widget> getMiniIconForPath(std::string_view picture, const std::string& text = {});

// Whatever it is, with its name or amount.
Ref<Widget> getRewardNode(const Reward& reward, bool isTouchable = true);
Ref<Widget> getShortRewardNode(const Reward& reward);                         // where names have less room
Ref<Widget> getBareRewardNode(const Reward& reward, bool isTouchable = true); // the picture alone

void onIconPress(Widget& icon, std::function<void()> act); // for one that isn't touchable by itself

void showNation(Image& badge, ECardNation nation); // beauties may have none

// ---- big cards ----------------------------------------------------------------------------------------------------
enum class BigCard { plain, bare, withLevel }; // with the name; art and frame alone; with name and level
Ref<Widget> getBigCardNode(const CardRow& card, int cardLv, BigCard look = BigCard::plain, bool shines = false);

// ---- parts for screens that fill such icons themselves ------------------------------------------------------------
void setMinCardBac(Widget& smallCard, int cardLv, CharId card = {}); // the marks of the two upper bands
void addHongKaMinLvIcon(Widget& widget, int redLv, Vec2 point);
void smallIconTeXiao(Widget& frame, EQuality quality, int z = 10);

Ref<Widget> getShuXingNode(const StatRise& rise); // fades in and out, again and again
