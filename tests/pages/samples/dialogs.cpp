/*
 * Gives the popups their texts and the talks the ids of what is said. The samples only return
 * values and touch no globals.
 */
#include "core/pages.h"
#include "model/params/guide.h"
#include "model/params/talks.h"
#include "tests/pages/sample.h"
#include "widgets/ask.h"

SAMPLE(popOneLayout) {
    return Question{"是否花费50钻石购买120点体力？今日还可以购买3次，提升贵族等级能增加购买次数。"};
}
SAMPLE(popThreeLayout) { return PopText{"恭喜主人，获得橙色武将关羽，快去看看吧"}; }
SAMPLE(popReconnectionLayout) { return PopReconnection{"服务器开小差了，请主人重新登录游戏"}; }

SAMPLE(talkLayout) { return Talk{10011}; }
// The inner braces gather both ids into one member.
SAMPLE(fightTalkLayout) { return FightTalk{{"D035"_id, "D036"_id}}; }
SAMPLE(popsixLayout) { return FeatureNews{"guild011"}; }
