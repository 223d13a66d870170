/*
 * Holds enumerations, numeric limits, font settings and one lookup in namespace DF, all of it
 * constant. The enumerations are scoped, so a number from a message needs an explicit cast to
 * become one of them, and the cast also accepts numbers that no enumerator names. ModuleName() is
 * the part that computes: it searches a fixed list of names and turns the position into a count
 * from 1. The headers under core/DF/ define many of the same names, so one translation unit can't
 * include them together with this one.
 */
#pragma once

#include "engine/base/geometry.h"

#include <algorithm>
#include <array>
#include <string_view>

// The vocabulary that the client shares with the server, and the game's fixed limits: screens and rules name these
// values instead of writing numbers. The numbers of most enumerations are part of what client and server speak.
namespace DF {

// Kinds of mail.
enum class MAILTYPE {
    SMT_NONE = 0,
    SMT_SYSTEM_MESSAGE = 1,
    SMT_FRIEND_MESSAGE = 2,
    SMT_ARENA_MESSAGE = 3,
    SMT_NATION_ARENA = 4,
    SMT_GIFT_MESSAGE = 5,
    SMT_VIP_MESSAGE = 6,
    SMT_RECHARGE_MESSAGE = 7,
    SMT_QINGREN_MESSAGE = 8,
    SMT_QINGRENRANK_MESSAGE = 9,
    // The numbering jumps from 9 to 15, so 10 to 14 have no name here. Code that casts a received
    // number should be ready for a value that matches no enumerator.
    SMT_BOSSSUIPIANBAAHU = 15,
    SMT_BOSSSUIPIANQIANGDUO = 16,
    SMT_MIGONG_MESSAGE = 17,
    SMT_FRIENDPOINT_MESSAGE = 18,
    SMT_STAMINA_MESSAGE = 19
};

// What a mail brings, and the `eType` of rewards in answers.
enum class MAILATTACHTYPE {
    // These numbers differ from those of DROPTYPE: a card is 8 here and 1 there, gold is 6 here
    // and 3 there. Translate between the two by name; a cast compiles but yields another kind.
    SAT_NONE = 0,
    SAT_FRIEND_INV = 1,
    SAT_STAMINA_GIFT = 2,
    SAT_ITEM_GIFT = 3,
    SAT_FLOWER_GIFT = 4,
    SAT_DIAMOND_GIFT = 5,
    SAT_GOLD_GIFT = 6,
    SAT_PRESTIGE_GIFT = 7,
    SAT_CARD_GIFT = 8,
    SAT_EQUIP_GIFT = 9,
    SAT_CAMP_EXP_GIFT = 10,
    SAT_VIP_EXP_GIFT = 11,
    SAT_EXP_GIFT = 12,
    SAT_YINGXIONG = 13,
    SAT_QUNYING = 14
};

// What a stage drops, and what the entries of reward lists are.
enum class DROPTYPE {
    // 0 is a real kind here, whereas MAILATTACHTYPE and UNLOCKTPYE keep it for nothing. A
    // zero-initialised DROPTYPE therefore reads as an item, not as an empty drop.
    ESTAGEDROPTYPE_ITEM = 0,
    ESTAGEDROPTYPE_CARD = 1,
    ESTAGEDROPTYPE_EQUIP = 2,
    ESTAGEDROPTYPE_GOLD = 3,
    ESTAGEDROPTYPE_DIAMOND = 4,
    ESTAGEDROPTYPE_ZHUJUEEXP = 5,
    ESTAGEDROPTYPE_JUYINGEEXP = 6,
    ESTAGEDROPTYPE_TILI = 7,
    ESTAGEDROPTYPE_PRESTIGE = 8,
    ESTAGEDROPTYPE_VIP_EXP = 9,
    ESTAGEDROPTYPE_LEADER_EXP = 10,
    ESTAGEDROPTYPE_FRIEND = 11,
    ESTAGEDROPTYPE_BOSSSUIPIAN = 12,
    ESTAGEDROPTYPE_XIANLING = 13,
    ESTAGEDROPTYPE_YINGXIONG = 14,
    ESTAGEDROPTYPE_QUNYING = 15
};

// What a chest holds.
enum class BOXITEMTPYE { B_CARD = 0, B_ITEM = 1, B_EQUIP = 2, B_DIAMOND = 3, B_GOLD = 4, B_CAMPEXP = 5 };

// What a beauty's level unlocks.
enum class UNLOCKTPYE { U_NONE = 0, U_SKILL = 1, U_EQUIP = 2, U_GOLD = 3, U_DIAMOND = 4, U_ITEM = 5, U_CARD = 6 };

// Timed events.
enum class ACTIVITYTPYE { A_LAST = 1, A_GATHER = 2, A_VALENTINE = 5, A_YUANXIAO = 6, A_CHUNJIE = 7, A_LIANSAI = 9 };
// A numbering of its own: 1 is A_SHENBIN here but A_LAST in ACTIVITYTPYE. Being separate scoped
// types, the two can't be compared or assigned by mistake.
enum class ACTIVITYTIAOTPYE { A_SHENBIN = 1 };
// Only 2 says that the reward can be taken now. 1 and 3 are both nonzero and both mean no, so
// compare with GARS_REWARD_CAN_GET and don't test for nonzero.
enum class ACTIVITYREWARDSTATUS {
    GARS_NONE = 0,
    GARS_REWARD_CAN_NO_GET = 1,
    GARS_REWARD_CAN_GET = 2,
    GARS_REWARD_HAS_GET = 3
};
// From 1 to 3 the numbers follow the course of an event, so later states compare greater; 0 stands
// for no state and sorts before them.
enum class GAMEACTIVITYSTATE { GAS_NONE = 0, GAS_NOT_START = 1, GAS_UNDERWAY = 2, GAS_END = 3 };

// The parts of the three festivals.
enum class QINGRENTYPE {
    // The parts of each festival count from 1, so a zero-initialised value names no part.
    VALENTINE_SEND_FLOWER = 1,
    VALENTINE_DRAW_CARD = 2,
    VALENTINE_REMAIN_ONE = 3,
    VALENTINE_REMAIN_TWO = 4
};
// The three festivals reuse the same numbers: 2 is VALENTINE_DRAW_CARD, CONTINUE_RECHARGE or
// YUANXIAO_WUSHI_BATTLE. A part's number means something only together with its festival.
enum class CHUNJIETYPE { NIAN_SHOU_BATTLE = 1, CONTINUE_RECHARGE = 2, SEND_GIFT_BAT = 3, NIAN_HUO_GIFT = 4 };
enum class YUANXIAOTYPE {
    YUANXIAO_GUESS_GAME = 1,
    YUANXIAO_WUSHI_BATTLE = 2,
    YUANXIAO_EXCHANGE = 3,
    YUANXIAO_BIG_GIFT_BAG = 4
};
// Not interchangeable with SeTroopType, although both have a harem entry at 1: 2 is F_AREANGUO
// here and MIGONG_TROOP there.
enum class FIGHTTPYE { F_NONE = 0, F_HAREM = 1, F_AREANGUO = 2 };

// Line-ups that the server keeps.
enum class SeTroopType { ECOMMON_TROOP = 0, EHARME_TROOP = 1, MIGONG_TROOP = 2, NATION_TROOP = 3 };
// The country's line-up is 2 here and in CampType, but 2 in SeTroopType is MIGONG_TROOP and the
// nation's troop is 3. Choose the matching enumerator for each message instead of carrying one
// number over.
enum class BackupCampType { ECOMMON_BACCAMP = 0, EHARME_BACCAMP = 1, COUNTRY_BACCAMP = 2 };
// Has the same three numbers as BackupCampType, yet stays a type of its own, so a function that
// takes one refuses the other at compile time.
enum class CampType { ECOMMON_CAMP = 0, EHARME_CAMP = 1, COUNTRY_CAMP = 2 };
// Counts from 0 without gaps, so a value cast to int can index a table of five rows. There is no
// entry for nothing: a zero-initialised value is N_PUTONG.
enum class NationStageType { N_PUTONG = 0, N_KUNNAN = 1, N_EMENG = 2, N_SHENYUAN = 3, N_DIYUAN = 4 };

// How many heroes each nation's album holds.
enum class CardBoxCollectNum { WEI = 33, SHU = 39, WU = 37, HUANG = 16, DONG = 25, YE = 45, YUAN = 15 };

// Phases of the contests between servers.
enum class EWholeBattleStatus {
    // The numbers rise with the contest's progress, so two phases can be compared with < or >. For
    // example, EWHB_FOUR_FIGHT (4) lies after EWHB_GROUP_FIGHT (2). A new phase in the middle
    // would shift those after it and break the agreement with the server.
    EWHB_NONE = 0,
    EWHB_ENROL_OPEN = 1,
    EWHB_GROUP_FIGHT = 2,
    EWHB_EIGHT_FIGHT = 3,
    EWHB_FOUR_FIGHT = 4,
    EWHB_FINAL_FIGHT = 5,
    EWHB_FINAL_DONE = 6
};
enum class EWholeBattleType { EWHB_SINGLE_BATTLE = 0, EWHB_TEAM_BATTLE = 1 };
// Like EWholeBattleType, it has no entry for nothing, so 0 is a valid area. The shared prefix
// EWHB_ causes no clash, because each enumerator is reached through its own type.
enum class EWholeBattleArea { EWHB_JUNIOR_AREA = 0, EWHB_MIDDLE_AREA = 1, EWHB_SENIOR_AREA = 2 };

// Despite its name this is the path of a font file, not a size; the sizes are the two numbers that
// follow.
inline constexpr const char* FONT_SIZE_TYPE = "res/fonts/heiti.ttf";
inline constexpr int FONT_SIZE_MAX = 30, FONT_SIZE_MIN = 25;
// Red, green and blue, each from 0 to 255. EShowRate further down copies five of these colours, so
// they have to be declared before it, and a change here also changes how its rows look.
inline constexpr Color FONT_COLOR_WHITE{255, 255, 255}, FONT_COLOR_GREEN{22, 206, 22}, FONT_COLOR_BLUE{16, 146, 252},
    FONT_COLOR_PRUPLE{240, 0, 255}, FONT_COLOR_ORANGE{255, 162, 0}, FONT_COLOR_GOLDEN{246, 208, 0},
    FONT_COLOR_GRAY{144, 144, 144}, FONT_COLOR_BROWN{212, 198, 151}, FONT_COLOR_BLACK{0, 0, 0},
    FONT_COLOR_RED{255, 0, 0};

// What a player can hold when the table of account levels doesn't say.
inline constexpr int MAX_LIMIT_TILI = 999, MAX_LIMIT_CARDNUM = 500, MAX_LIMIT_ITEMNUM = 200, MAX_LIMIT_EQUIPNUM = 200,
                     MAX_LIMIT_FRIENDNUM = 99;
// The limit is itself a slot, which makes 901 of them: a loop over slots runs while slot <=
// MAX_LIMIT_SLOT, and an array indexed by slot needs MAX_LIMIT_SLOT + 1 places.
inline constexpr int MAX_LIMIT_SLOT = 900; // slots are 0 to 900
// Three independent limits in one declaration; that two of them are 10 ties neither to the other.
inline constexpr int MAX_LIMIT_HAREMSTAGENUM = 10, TOWER_LAYER_NUMBER = 130, CAMP_TIBU_NUM = 10;

// Evolution: two bands of levels, then the red cards' own.
inline constexpr int LEVEL_LIMIT_MIN_CARDLV = 0, LEVEL_LIMIT_MID_CARDLV = 5, LEVEL_LIMIT_MAX_CARDLV = 11,
                     LEVEL_HONG_MAX_CARDLV = 200;

// The player levels that open features.
inline constexpr int LEVEL_LIMIT_HAREM = 8, LEVEL_LIMIT_LIANBIN = 11, LEVEL_LIMIT_AREAN = 13, LEVEL_LIMIT_MALL = 18,
                     LEVEL_LIMIT_EVOLVE = 18, LEVEL_LIMIT_VITALITY = 19, LEVEL_LIMIT_SHAKE = 20, LEVEL_LIMIT_ELITE = 21,
                     LEVEL_LIMIT_BOSS = 26, LEVEL_LIMIT_HAREMHAOGAN = 28, LEVEL_LIMIT_SAODANG = 30,
                     LEVEL_LIMIT_HUNDRED = 30, LEVEL_LIMIT_TIBU = 30, LEVEL_LIMIT_RIDING = 35, LEVEL_LIMIT_PIG = 40,
                     LEVEL_LIMIT_GOLD = 40, LEVEL_LIMIT_HOUGONGGUANKA = 42, LEVEL_LIMIT_AFAMOUS = 48,
                     LEVEL_LIMIT_NATIONAREAN = 50, LEVEL_LIMIT_BOSSSUIPIAN = 50;

inline constexpr int VALUE_SHARE_GET_ZUANSHI = 50, VALUE_SHARE_GET_JINBI = 5000;

// How likely it is to seize a boss fragment from a rival, by `uiLootRate`.
struct ShowRate {
    // Not owned. The rows below point to string literals, which live as long as the program; a
    // text built at run time would have to outlive its row.
    const char* str;
    Color color;
};
// The rate is the index, so the order of the rows carries the meaning: 1 is the best chance, 4 the
// worst, and 0 shows an empty text. A rate of 3, for instance, gives the third wording in
// FONT_COLOR_PRUPLE. The array doesn't check its index, so a rate from the server has to be tested
// for 0 to 4 first.
inline constexpr ShowRate EShowRate[] = {{"", FONT_COLOR_WHITE},
                                         {"抢夺成功率：极高", FONT_COLOR_GOLDEN},
                                         {"抢夺成功率：较高", FONT_COLOR_ORANGE},
                                         {"抢夺成功率：一般", FONT_COLOR_PRUPLE},
                                         {"抢夺成功率：较低", FONT_COLOR_BLUE}};

// The place of a feature's switch in the text of switches that the server sends, counted from 1; 0 when it has none.
inline int ModuleName(std::string_view feature) {
    // The position is what counts. A name inserted or removed in the middle would move every later
    // feature to another switch, so new names go to the end and the size grows with them. Empty
    // strings keep places without a feature: four of them fill 54 to 57, which leaves
    // "InviteFriend" at 58.
    static constexpr std::array<std::string_view, 65> features{"MailEnter",
                                                               "ChartEnter",
                                                               "TaskEnter",
                                                               "ContinueLoginIn",
                                                               "VitalityEnter",
                                                               "CampEnter",
                                                               "CampFormate",
                                                               "ChatEnter",
                                                               "PrivateChat",
                                                               "WordChat",
                                                               "BagEnter",
                                                               "BagCard",
                                                               "BagItem",
                                                               "BagEquip",
                                                               "VolumeEnter",
                                                               "CardComposeEnter",
                                                               "CardCompose",
                                                               "CardLevelUp",
                                                               "CardExchange",
                                                               "CardGrowUp",
                                                               "CardDecompose",
                                                               "HaremEnter",
                                                               "HaremPaPaPa",
                                                               "HaremAddFavor",
                                                               "HaremShakeEnter",
                                                               "HaremItemUse",
                                                               "Setting",
                                                               "GiftReward",
                                                               "BattleEnter",
                                                               "CommonBattle",
                                                               "EliteBattle",
                                                               "GiftBattle",
                                                               "ActiveBattle",
                                                               "ArenaEnter",
                                                               "Arena",
                                                               "Lottery",
                                                               "EmpowermentEnter",
                                                               "QLZDQ",
                                                               "ZJLYX",
                                                               "FriendEnter",
                                                               "FriendStamina",
                                                               "AddFriend",
                                                               "MallBuyEnter",
                                                               "DrawCardEnter",
                                                               "WeiGuoDrawCardEnter",
                                                               "SuGuoDrawCardEnter",
                                                               "WuGuoDrawCardEnter",
                                                               "CommonDrawCardEnter",
                                                               "FriendDrawCardEnter",
                                                               "MallItemEnter",
                                                               "RechargeEnter",
                                                               "TuHaoDrawCardEnter",
                                                               "WordBossEnter",
                                                               "",
                                                               "",
                                                               "",
                                                               "",
                                                               "InviteFriend",
                                                               "BossSuiPian",
                                                               "GuoJiaGuanQia",
                                                               "YingXiongHui",
                                                               "YingXiongHuiDuiHuan",
                                                               "QunXiongZhengBa",
                                                               "QunXiongDuiHuan",
                                                               "XianLing"};
    // Compares whole names, case included, and stops at the first match; an unknown name yields
    // end().
    const auto found = std::ranges::find(features, feature);
    // An empty name must be refused explicitly: it would match the first empty string and return
    // 54. Adding 1 keeps 0 free for "no switch", so "BagEnter" at index 10 gives 11. Callers have
    // to handle 0 before they turn the place into an offset.
    return feature.empty() || found == features.end() ? 0 : int(found - features.begin()) + 1;
}

} // namespace DF
