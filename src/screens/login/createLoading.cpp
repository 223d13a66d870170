/*
 * Shows the notice and the logo, starts the updater after a short pause, and goes to the login
 * scene whether the update succeeds or fails. The updater's callbacks drive the bar and end in
 * toLogin(), which adds the updated data to the search path before the login scene is asked for,
 * and on some channels shows a picture on the way.
 */
#include "core/BaseScene.h"
#include "core/config.h"
#include "core/pages.h"
#include "engine/base/files.h"
#include "engine/net/Updater.h"
#include "engine/scene/Action.h"
#include "engine/store/Store.h"
#include "engine/ui/Layout.h"

// The first picture of every run: the health notice, then the hot update, then the login, whatever the update says.
class createLoading : public BaseScene {
public:
    createLoading() : BaseScene("createLoading", Parts::none) {
        add(make<ColorLayer>(Color::hex(0xF4EAD2)));
        showNotice();
        showPicture("res/bigphoto/logo_0000.png", director.visibleSize().height * 0.58).run(fadeIn(0.5));
        after(0.6, [this] { update(); });
    }

private:
    void showNotice() {
        const Size screen = director.visibleSize();
        // The lines stand 30 apart, going down: on a screen 1000 high they lie at 250, 220, 190
        // and 160.
        double y = screen.height * 0.25;
        for (const char* line : {"抵制不良游戏, 拒绝盗版游戏", "注意自我保护, 谨防受骗上当",
                                 "适度游戏益脑, 沉迷游戏伤身", "合理安排时间, 享受健康生活"}) {
            Label& label = add(make<Label>(line, 25, colors::black));
            label.setPosition({screen.width / 2, y});
            label.setOpacity(0);
            label.run(fadeIn(0.5));
            y -= 30;
        }
    }

    Sprite& showPicture(const char* file, double y) {
        Sprite& picture = add(make<Sprite>(file));
        picture.setPosition({director.visibleSize().width / 2, y});
        // Makes the picture 460 wide whatever its file holds: one of 920 gets a scale of 0.5.
        picture.setScale(460 / picture.size().width);
        picture.setOpacity(0);
        return picture;
    }

    void update() {
        Widget& layout = add(buildLayout("res/gui/denglu/denglu_0.ExportJson"));
        bar_ = &layout.get<LoadingBar>("bar_jindu");
        percent_ = &layout.get<Text>("lbl_jindu");
        // Needs bar_ and percent_, so the layout comes first.
        showProgress(0);
        updater_ = make<Updater>(Updater::Source{.packageUrl = config.updatepack,
                                                 .versionUrl = config.updateversion,
                                                 .publicKey = config.updateKey,
                                                 .folder = config.updatepath(),
                                                 .shippedVersion = config.VERSION_CONFIG});
        updater_->onProgress = [this](int percent) {
            // exchange() yields the old value, so popBind is written at the first report of
            // progress and not again; a run without progress leaves it alone.
            if (!std::exchange(hasProgress_, true)) store.set("popBind", 1);
            showProgress(percent);
        };
        updater_->onSuccess = [this] { toLogin(); };
        updater_->onError = [this](Updater::Problem) { toLogin(); };
        // The callbacks are set before the start, so that an early result finds them.
        updater_->start();
    }

    void showProgress(int percent) {
        bar_->setPercent(percent);
        percent_->setText(std::to_string(percent) + "%");
    }

    void toLogin() {
        // A second result must not replace the scene twice.
        if (std::exchange(leaves_, true)) return;
        // With no active folder the shipped files and the shipped version stay in use.
        if (const auto data = updater_->activeFolder(); !data.empty()) {
            files::addSearchPath(data, true);
            config.VERSION_CONFIG = updater_->installedVersion(); // the server refuses those who keep old data
        }
        const char* splash = channelSplash();
        if (!splash) return pages::replaceScene("createLogin");
        add(make<ColorLayer>(colors::white), 1000);
        add(make<Sprite>(std::string("res/icons/hougong/") + splash), 10'000)
            .setPosition({director.visibleSize().width / 2, director.visibleSize().height / 2});
        // The short wait lets the splash be drawn before the scene goes.
        after(0.1, [] { pages::replaceScene("createLogin"); });
    }

    static const char* channelSplash() {
        constexpr std::pair<const char*, const char*> splashes[] = {
            {"vantrel", "pelkin.png"}, {"yarbo", "zorvel.png"}, {"parn", "parn.png"}, {"krobex", "krobex.png"},
            {"hulo", "hulo.png"},      {"dexu", "dexu.png"},    {"irdo", "irdo.png"}, {"tolm", "quimbo.png"},
        };
        for (const auto& [channel, file] : splashes)
            if (config.PLATFORM == channel) return file;
        return nullptr;
    }

    // Held here because the updater works on after update() has returned.
    Ref<Updater> updater_;
    Weak<LoadingBar> bar_;
    Weak<Text> percent_;
    bool hasProgress_ = false, leaves_ = false;
};

PAGE(createLoading)
