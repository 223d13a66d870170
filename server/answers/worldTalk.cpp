#include "server/worldTalk.h"

#include "engine/base/bytes.h"
#include "engine/base/random.h"
#include "model/messages/social.h"
#include "server/answers/heartbeat.h"
#include "server/answers/invitations.h"
#include "server/calendar.h"
#include "server/people.h"

// The world is never silent: somebody says something now and then.

void letOthersTalk(LocalServer& server) {
    static const std::vector<const char*> lines{"今日的吾王谁打得过？",
                                                "求好友，每日送体力！",
                                                "刚刚点将得了赵云，哈哈哈！",
                                                "幸运转盘又转空了……",
                                                "新人请教：先练武将还是先练装备？",
                                                "煮酒论英雄，今晚押谁？",
                                                "百层塔第四十层怎么过？",
                                                "体力又满了，先去打两关。",
                                                "竞技场手下留情啊各位",
                                                "貂蝉的好感终于满了！",
                                                "天下大势，分久必合。",
                                                "有人一起赏灯猜谜吗？"};
    if (!worldTalks || chance::between(1, 3) > 1) return;
    const OtherPlayer& speaker = chance::oneOf(everybody());
    const std::string code = invitationCode(speaker.m_uiCID);
    const std::string line =
        chance::between(1, 10) == 1 ? "新人绑定我的邀请码" + code + "，双方有礼！" : chance::oneOf(lines);
    server.pushAfter<ChatPush>({.eMessageType = MessageType::publicLine,
                                .uiCID = speaker.m_uiCID,
                                .acSrcName = speaker.m_acPlayerName,
                                .uiVipExp = speaker.m_uiVipExp,
                                .iCreateTime = secondOfDay(),
                                .acChat = bytes::toBase64(line)});
}
