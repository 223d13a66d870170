#pragma once

// Kinds of things that the game gives, as the server numbers them.
namespace DF {

// What a mail brings, and the `eType` of rewards in answers.
enum class MAILATTACHTYPE {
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

} // namespace DF
