#include "widgets/sharePanel.h"

#include "core/DF/limits.h"
#include "core/config.h"
#include "core/lr.h"
#include "core/session.h"
#include "engine/native/bridge.h"
#include "engine/ui/Layout.h"
#include "model/PlayerRecord.h"
#include "model/messages/social.h"

namespace gameUtil {
namespace {

void showHint(Widget& panel, int shares) {
    constexpr int rewarded = 10; // shares a day
    Widget& hint = panel.get<Widget>("Panel_24");
    hint.setVisible(shares < rewarded);
    panel.get<Widget>("img_zuanshi").setVisible(shares == 0);
    panel.get<Widget>("img_jinbi").setVisible(shares > 0);
    panel.says("lbl_jiangli", "%d", shares == 0 ? DF::VALUE_SHARE_GET_ZUANSHI : DF::VALUE_SHARE_GET_JINBI);
}

// The button itself is not on the picture.
void share(Widget& panel, const std::string& text, int shares) {
    const std::string time = AccountLoginDate ? std::to_string(AccountLoginDate->serverTime) : "";
    const std::string picture = bridge().system->getPicturePath() + "/kesto" + time + ".jpg";
    Widget& button = panel.get<Widget>("Panel_12");
    button.setVisible(false);
    panel.after(0.1, [&button, text, shares, picture] {
        bridge().capture->captureScreen(picture);
        bridge().system->sampleShare(text, picture);
        button.setVisible(true);
        lr.req(SharePicture{shares});
    });
}

} // namespace

std::string shareText(const std::string& words) { return words + config.shareUrl; }

Widget& FenXiangUI(Widget& screen, const std::string& text, ShareHint hint) {
    constexpr int unknown = 11; // then no reward is promised
    const int shares = hasPlayer() ? player().uiTodayShareTimes : unknown;
    Widget& panel = screen.add(buildLayout("res/gui/daochu/fenxiangdezunashi.json"), 1000);
    panel.setAnchor({1, 1});
    panel.setPosition({screen.size().width - 10, screen.size().height - 10});
    showHint(panel, hint == ShareHint::shown ? shares : unknown);
    constexpr int iOS = 1; // has no way to share a picture
    panel.get<Widget>("Panel_12").setVisible(config.targetPlatform != iOS);
    panel.get<Widget>("Button_1").onTap([&panel, text, shares] { share(panel, text, shares); });
    return panel;
}

} // namespace gameUtil
