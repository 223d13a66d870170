#pragma once

// Timed events and festivals, as the server numbers them.
namespace DF {

// Timed events.
enum class ACTIVITYTPYE { A_LAST = 1, A_GATHER = 2, A_VALENTINE = 5, A_YUANXIAO = 6, A_CHUNJIE = 7, A_LIANSAI = 9 };
enum class ACTIVITYTIAOTPYE { A_SHENBIN = 1 };
enum class ACTIVITYREWARDSTATUS {
    GARS_NONE = 0,
    GARS_REWARD_CAN_NO_GET = 1,
    GARS_REWARD_CAN_GET = 2,
    GARS_REWARD_HAS_GET = 3
};
enum class GAMEACTIVITYSTATE { GAS_NONE = 0, GAS_NOT_START = 1, GAS_UNDERWAY = 2, GAS_END = 3 };

// The parts of the three festivals.
enum class QINGRENTYPE {
    VALENTINE_SEND_FLOWER = 1,
    VALENTINE_DRAW_CARD = 2,
    VALENTINE_REMAIN_ONE = 3,
    VALENTINE_REMAIN_TWO = 4
};
enum class CHUNJIETYPE { NIAN_SHOU_BATTLE = 1, CONTINUE_RECHARGE = 2, SEND_GIFT_BAT = 3, NIAN_HUO_GIFT = 4 };
enum class YUANXIAOTYPE {
    YUANXIAO_GUESS_GAME = 1,
    YUANXIAO_WUSHI_BATTLE = 2,
    YUANXIAO_EXCHANGE = 3,
    YUANXIAO_BIG_GIFT_BAG = 4
};

} // namespace DF
