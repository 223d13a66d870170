#pragma once

// The game's fixed limits.
namespace DF {

// What a player can hold when the table of account levels doesn't say.
inline constexpr int MAX_LIMIT_TILI = 999, MAX_LIMIT_CARDNUM = 500, MAX_LIMIT_ITEMNUM = 200, MAX_LIMIT_EQUIPNUM = 200,
                     MAX_LIMIT_FRIENDNUM = 99;
inline constexpr int STAMINA_REGAINED = 120; // so much comes back by itself
inline constexpr int MAX_LIMIT_SLOT = 900;   // slots are 0 to 900
inline constexpr int MAX_LIMIT_HAREMSTAGENUM = 10, TOWER_LAYER_NUMBER = 130, CAMP_TIBU_NUM = 10;

// Evolution: two bands of levels, then the red cards' own.
inline constexpr int LEVEL_LIMIT_MIN_CARDLV = 0, LEVEL_LIMIT_MID_CARDLV = 5, LEVEL_LIMIT_MAX_CARDLV = 11,
                     LEVEL_HONG_MAX_CARDLV = 200;

inline constexpr int ARENA_FREE_FIGHTS = 10;                      // a day
inline constexpr int WISH_GOLD = 1000, NATION_WISH_DIAMONDS = 20; // for a blessing before a fight

inline constexpr int VALUE_SHARE_GET_ZUANSHI = 50, VALUE_SHARE_GET_JINBI = 5000;

} // namespace DF
