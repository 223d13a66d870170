/*
 * Gives three short notices their texts; the tip also carries a reward, five of I040.
 */
#include "model/params/dialogs.h"
#include "tables/Dialogue.h"
#include "tests/pages/sample.h"

SAMPLE(popTishiLayout) {
    return Tip{.title = "挑战成功", .content = "排名上升12名", .thing = Reward{.id = "I040"_id, .num = 5}};
}
SAMPLE(popNotEnoughLayout) { return Shortage{"体力购买次数不足"}; }
SAMPLE(DuiHuaLayout) { return DialogueRow{.Dialog = "主公，蓝色炎帝已经脱胎换骨啦！"}; }
