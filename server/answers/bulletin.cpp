/*
 * Serves a fixed news page over HTTP. The handler ignores both server and request, and the gift
 * code comes from the constant in the header, so the page follows it.
 */
#include "server/answers/bulletin.h"

#include "server/LocalServer.h"

// The web page of news.
static HttpReply news(LocalServer&, const HttpRequest&) {
    return {.status = 200,
            .body = R"(<html><body>
<h2>天下群雄，齐聚于此</h2>
<p>主公们好！欢迎来到《Torvane》。</p>
<p>一、新主公礼：前七日登录，每日皆有好礼相赠。</p>
<p>二、武将图鉴：魏蜀吴群雄尽数登场，凑齐缘分，战力大增。</p>
<p>三、每日签到：漏签也不怕，贵族主公可以补签。</p>
<p>四、礼包码：在设置中输入 )" +
                    std::string(giftCode) + R"(，好礼随信送达。</p>
<p>五、防沉迷提醒：适度游戏益脑，沉迷游戏伤身，请合理安排时间。</p>
<p>若遇到问题，请在设置中联系客服。祝各位主公旗开得胜！</p>
</body></html>)"};
}
static const Answering bulletin("/3g/index_11.html", news);
