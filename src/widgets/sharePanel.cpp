/*
 * Puts a share button on a screen, with a hint of what the next share brings. A tap hides the
 * button, takes the picture a moment later, hands it to the system and reports it to the server;
 * the reply refreshes the hint, and on a desktop tells where the picture lies. The day's count in
 * the player record decides between the rewards.
 */
#include "widgets/sharePanel.h"

#include "core/DF/limits.h"
#include "core/Layers.h"
#include "core/config.h"
#include "core/lr.h"
#include "core/notices.h"
#include "core/session.h"
#include "engine/native/bridge.h"
#include "engine/ui/Layout.h"
#include "model/PlayerRecord.h"
#include "model/messages/social.h"
#include "model/params/dialogs.h"
#include "widgets/popIn.h"

namespace {

constexpr int desktop = 0, iOS = 1; // platforms
constexpr int rewarded = 10;        // shares a day

int sharesToday() {
    // Has to lie above `rewarded`, so that both the hint and the line about the reward stay away.
    constexpr int unknown = 11; // then no reward is promised
    return hasPlayer() ? player().uiTodayShareTimes : unknown;
}

void showHint(Widget& panel, ShareHint wanted) {
    // Without a hint the count is set to 10, and 10 < 10 hides it. Otherwise 0 shares promise
    // diamonds, 1 to 9 gold.
    const int shares = wanted == ShareHint::shown ? sharesToday() : rewarded;
    Widget& hint = panel.get<Widget>("Panel_24");
    hint.setVisible(shares < rewarded);
    panel.get<Widget>("img_zuanshi").setVisible(shares == 0);
    panel.get<Widget>("img_jinbi").setVisible(shares > 0);
    panel.says("lbl_jiangli", "%d", shares == 0 ? DF::VALUE_SHARE_GET_ZUANSHI : DF::VALUE_SHARE_GET_JINBI);
}

// A desktop has nobody to hand the picture to.
void tellWhere(const std::string& picture) {
    const char* reward = sharesToday() <= rewarded ? "\n奖励随邮件送到。" : "";
    popUp("popMessageLayout", LastingMessage{"截图已保存：\n" + picture + reward}, Layers::dialog);
}

// The button itself is not on the picture.
void share(Widget& panel, const std::string& text, ShareHint hint) {
    // Without login data the name has no time in it, and the next such picture takes the same
    // path.
    const std::string time = AccountLoginData ? std::to_string(AccountLoginData->serverTime) : "";
    const std::string picture = bridge().system->getPicturePath() + "/kesto" + time + ".jpg";
    Widget& button = panel.get<Widget>("Panel_12");
    button.setVisible(false);
    // The short wait lets the screen be drawn without the button before it is captured.
    panel.after(0.1, [&panel, &button, text, hint, picture] {
        const bool isSaved = bridge().capture->captureScreen(picture);
        bridge().system->sampleShare(text, picture);
        button.setVisible(true);
        // The panel may be gone when the reply comes, hence the weak reference; a desktop's
        // message doesn't need it.
        lr.req(SharePicture{sharesToday()}, {false}, [shown = Weak<Widget>(&panel), hint, picture, isSaved](int) {
            if (config.targetPlatform == desktop) isSaved ? tellWhere(picture) : say("截图没有保存成功");
            if (shown) showHint(*shown, hint); // the next one may bring something else
        });
    });
}

} // namespace

bool canShare() { return config.targetPlatform != iOS; }

std::string shareText(const std::string& words) { return words + config.shareUrl; }

Widget& FenXiangUI(Widget& screen, const std::string& text, ShareHint hint) {
    Widget& panel = screen.add(buildLayout("res/gui/daochu/fenxiangdezunashi.json"), 1000);
    panel.setAnchor({1, 1});
    panel.setPosition({screen.size().width - 10, screen.size().height - 10});
    showHint(panel, hint);
    panel.get<Widget>("Panel_12").setVisible(canShare());
    panel.get<Widget>("Button_1").onTap([&panel, text, hint] { share(panel, text, hint); });
    return panel;
}
