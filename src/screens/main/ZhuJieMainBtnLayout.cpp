/*
 * Shows a small menu whose buttons open the album, the settings, two contests and the spirit bag.
 * The constructor ties each button to an action through entry, which runs the action and then
 * closes the menu. An action that opens a page first asks the server's module switch, and for the
 * contests the player's level too. On entering, the menu offers the tutorial its lesson.
 */
#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/albumNations.h"
#include "model/gates.h"
#include "model/levels.h"
#include "widgets/Screen.h"

// The menu behind the main scene's last button: what has no button of its own there. Every choice closes it.
class ZhuJieMainBtnLayout : public Screen {
public:
    ZhuJieMainBtnLayout() : Screen("res/gui/daochu/ShouYeTanChu.json") {
        // No action of its own, so a tap on the veil just closes the menu.
        entry("pl_veil", [] {});
        entry("btn_album", [this] { openAlbum(); });
        entry("btn_settings", [] {
            if (getModuleSwitch("Setting")) pages::show("newSetLayout", {}, Layers::page);
        });
        entry("btn_heroes",
              [] { openContest("YingXiongHui", "YingXiongHuiLayout", "英雄会每周二、四、六开启", "英雄会50级开放"); });
        entry("btn_contest", [] {
            openContest("QunXiongZhengBa", "QunXiongZhengBaLayout", "群雄争霸每周日开启", "群雄争霸50级开放");
        });
        entry("btn_spirits", [] {
            if (!getModuleSwitch("XianLing")) return say("仙灵背包功能关闭");
            pages::push("xianlingUpgrade");
        });
        get<Widget>("img_album").setVisible(hasNewCards());
    }

    void onEnter() override { offerLesson(*this); }

private:
    void entry(const char* name, std::function<void()> act) {
        get<Widget>(name).onTap([this, act = std::move(act)] {
            // The action comes before close because openAlbum still hands this menu and its button
            // to the guide.
            act();
            close();
        });
    }

    void openAlbum() {
        if (!getModuleSwitch("VolumeEnter")) return;
        pages::push("cardBoxLayout");
        game.dispatch(GuideBtnMsg{&get<Widget>("btn_album"), this});
    }

    // The server opens the contests on their days.
    static void openContest(const char* feature, const char* page, const char* closed, const char* tooLow) {
        if (!getModuleSwitch(feature)) return say(closed);
        if (getPlayerLv() < DF::LEVEL_LIMIT_NATIONAREAN) return say(tooLow);
        pages::push(page);
    }
};

PAGE(ZhuJieMainBtnLayout)
