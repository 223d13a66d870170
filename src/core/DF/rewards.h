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

// What a chest holds.
enum class BOXITEMTPYE { B_CARD = 0, B_ITEM = 1, B_EQUIP = 2, B_DIAMOND = 3, B_GOLD = 4, B_CAMPEXP = 5 };

// What a beauty's level unlocks.
enum class UNLOCKTPYE { U_NONE = 0, U_SKILL = 1, U_EQUIP = 2, U_GOLD = 3, U_DIAMOND = 4, U_ITEM = 5, U_CARD = 6 };

} // namespace DF
