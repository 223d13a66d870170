/*
 * Makes up chat lines of other players. letOthersTalk decides by chance whether somebody speaks,
 * picks the speaker and pushes either an invitation or a line from nextLine. nextLine reorders a
 * static list with each call, so the order is shared by all callers and starts afresh with the
 * program.
 */
#include "server/worldTalk.h"

#include "engine/base/bytes.h"
#include "engine/base/random.h"
#include "model/messages/social.h"
#include "server/answers/heartbeat.h"
#include "server/answers/invitations.h"
#include "server/calendar.h"
#include "server/people.h"

#include <algorithm>

// The world is never silent: somebody says something now and then.

namespace {

// None of the last ten is said again: they have gone to the end.
const char* nextLine() {
    // These are literals, so the pointers stay good while the list is turned. The list must stay
    // longer than the ten that rest, or nothing is left to draw.
    static std::vector<const char*> lines{"今日的吾王谁打得过？",
                                          "求好友，每日送体力！",
                                          "刚刚点将得了赵云，哈哈哈！",
                                          "幸运转盘又转空了……",
                                          "新人请教：先练武将还是先练装备？",
                                          "煮酒论英雄，这回押谁？",
                                          "百层塔第四十层怎么过？",
                                          "体力又满了，先去打两关。",
                                          "擂台上手下留情啊各位",
                                          "貂蝉的好感终于满了！",
                                          "天下大势，分久必合。",
                                          "有人一起赏灯猜谜吗？",
                                          "差一点就三星，那位医官真难缠。",
                                          "灯笼机转出三个貂蝉！",
                                          "昨夜碎片又被抢，免战牌得备着。",
                                          "迷宫走了三圈，腿都软了。",
                                          "千里走单骑，路上捡了一袋金币。",
                                          "装备强化到二十级，金币见底了。",
                                          "阵型换了一下，居然就赢了！",
                                          "替补席上那位，比正将还能打。",
                                          "绿魔就剩一丝血，谁补一刀？",
                                          "收了花的朋友，明早看信箱。",
                                          "徐晃追得我鞋都掉了。",
                                          "我家主角终于变紫了！",
                                          "集齐蜀国图鉴，马云騄来了！",
                                          "精英关卡今天打了没？",
                                          "诸葛亮的锦囊里写着：早点睡。",
                                          "三顾茅庐，今天才第二顾。",
                                          "碰到擂台幸运数字，白得钻石！",
                                          "宴饮十二点开席，别迟到。",
                                          "新来的报个到，请多关照。",
                                          "关羽的刀八十二斤，我的锤呢？",
                                          "攒够钻石再点将，别手痒。",
                                          "塔上风大，多穿件衣裳。",
                                          "英雄会打进八强啦！",
                                          "武将工坊里又合成一张橙卡。",
                                          "今天签到送什么来着？",
                                          "大乔在擂台兑换里等你。",
                                          "打不过就练，练不动就睡。",
                                          "张飞一嗓子，桥都晃了三晃。"};
    constexpr int rest = 10;
    // With 40 lines the upper bound is 40 - 1 - 10 = 29, so the indexes 30 to 39 stay out. Right
    // after a start these are the last ten as written, and they move forward as others are said.
    const auto said = lines.begin() + chance::between(0, int(lines.size()) - 1 - rest);
    // Takes the drawn line to the end and moves those behind it one place forward. A line at index
    // 39 is back at 29, where it can be drawn, after ten others.
    std::rotate(said, said + 1, lines.end());
    return lines.back();
}

} // namespace

void letOthersTalk(LocalServer& server) {
    // Two of three calls end here by chance, and with worldTalks off all of them do.
    if (!worldTalks || chance::between(1, 3) > 1) return;
    const OtherPlayer& speaker = chance::oneOf(everybody());
    const std::string code = invitationCode(speaker.m_uiCID);
    // One message in ten is an invitation, about one in thirty calls altogether. nextLine runs
    // just in the other case, so an invitation doesn't turn the list.
    const std::string line = chance::between(1, 10) == 1 ? "新人绑定我的邀请码" + code + "，双方有礼！" : nextLine();
    server.pushAfter<ChatPush>({.eMessageType = MessageType::publicLine,
                                .uiCID = speaker.m_uiCID,
                                .acSrcName = speaker.m_acPlayerName,
                                .uiVipExp = speaker.m_uiVipExp,
                                .iCreateTime = secondOfDay(),
                                .acChat = bytes::toBase64(line)});
}
