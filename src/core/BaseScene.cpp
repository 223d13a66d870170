#include "core/BaseScene.h"

#include "core/JsonNet.h"
#include "core/Layers.h"
#include "core/config.h"
#include "core/loadLayout.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/base/record.h"
#include "engine/native/bridge.h"
#include "engine/sound/Audio.h"

namespace {

constexpr std::int64_t blockerTag = -1'800'000;
constexpr const char* bulletOverlay = "Barrage";
constexpr const char* announcements = "Announcement";

// What the channel's kit tells of a login that has changed.
struct KitLogin {
    std::optional<std::string> logout{};
    FIELDS(logout)
};

} // namespace

BaseScene::BaseScene(std::string className, Parts parts) : MLayoutProt(static_cast<Object&>(*this)) {
    name = std::move(className);
    if (parts == Parts::all) addParts();
}

void BaseScene::addParts() {
    add(make<loadLayout>(), Layers::loadOverlay);
    Widget& blocker = add(make<Panel>(), Layers::touchBlocker);
    blocker.tag = blockerTag;
    blocker.setAnchor({0, 0});
    blocker.setSize(director.visibleSize());
    pinbiLyout_ = &blocker;
    director.onKey(*this, [this](const std::string& key) {
        if (director.running() != this || (key != "Back" && key != "Escape")) return false;
        pressBack();
        return true;
    });
    listen();
}

void BaseScene::block(bool on) {
    blocks_ = std::max(0, blocks_ + (on ? 1 : -1));
    if (pinbiLyout_) pinbiLyout_->setTouchable(blocks_ > 0);
}

// ---- enter and exit -----------------------------------------------------------------------------------------------

void BaseScene::onEnter() {
    const UiCode code = startup_ ? UiCode::CCNODE_ENTER : UiCode::CCNODE_STARTUP;
    startup_ = true;
    nextFrame([this, code] { game.dispatch(UiMsg{code, this}); });
    showAnnouncements();
}

void BaseScene::showAnnouncements() {
    if (name == "createLogin" || name == "createLoading" || name == "createCharacter") return;
    const double height = director.visibleSize().height;
    const auto place = [&](const char* page, int z, auto y) {
        if (find(page) || !pages::exists(page)) return;
        Node& layer = add(pages::make(page), z);
        layer.setAnchor({0, 0});
        layer.setPosition({0, y(layer.size().height)});
    };
    place(bulletOverlay, Layers::barrage, [&](double own) { return height / 2 - own / 2; });
    if (lr.uiCID) place(announcements, Layers::announcement, [&](double own) { return height - 20 - own; });
}

void BaseScene::onExit() {
    for (const char* page : {bulletOverlay, announcements})
        if (Node* layer = find(page)) layer->removeFromParent();
}

void BaseScene::onCleanup() {
    clearAllGlobalEventListener();
    game.dispatch(UiMsg{UiCode::CCNODE_CLEANUP, this});
}

// ---- what the device reports --------------------------------------------------------------------------------------

void BaseScene::listen() {
    const auto on = [this](const char* event, auto act) {
        nativeEvents.on(event, *this, [act](const NativeEvent&) { act(); });
    };
    on("lr_come_to_foreground", [this] { comeToForeground(); });
    on("on_window_focus", [] { audio.resumeMusic(); });
    on("pay_success", [this] { paySucceeded(); });
    on("pay_failure", [this] { payEnded(config.isChannel({"yarbo"}) ? "充值未完成" : "充值失败"); });
    on("pay_give_up", [this] { payEnded(nullptr); });
    on("login_data_refesh", [this] { loginDataChanged(); });
}

void BaseScene::comeToForeground() {
    const bool mayReconnect = std::exchange(game.needReConnectGame, true);
    if (name == "piantouScene") return bridge().system->resumeVideo();
    if (name == "createLogin" || name == "createCharacter" || game.getCurScene() != this || game.isGuideScript) return;
    if (config.isChannel({"parn", "zepar", "semb", "falc", "vantrel", "nuvo", "ribek"})) {
        game.needReConnectGame = mayReconnect; // the kits of these channels keep the link; a drop is JsonNet's affair
        return;
    }
    if (!mayReconnect || !lr.net) return;
    lr.forgetRequest();
    lr.net->gameConnect();
}

void BaseScene::paySucceeded() {
    if (director.running() != this) return; // scenes below hear of it as well: the player reads it once
    say(config.isChannel({"gorm", "yarbo"}) ? "充值完成" : "充值成功");
    lr.hideLoadLayout();
}

void BaseScene::payEnded(const char* notice) {
    if (director.running() != this) return;
    if (notice) say(notice);
    lr.hideLoadLayout();
}

void BaseScene::loginDataChanged() {
    const auto login = fromJson<KitLogin>(bridge().sdk->getLoginInfo()).value_or(KitLogin{});
    const bool inLogin = name == "createLogin";
    bool backToLogin = false;
    if (config.isChannel({"zepar", "gorm", "lunt", "nuvo", "qelt", "molv", "krobex", "parn", "hulo", "dexu", "falc",
                          "vantrel", "ribek"}))
        backToLogin = !inLogin;
    else if (config.isChannel({"yarbo", "wemk"}))
        backToLogin = login.logout == "success";
    else if (config.isChannel({"semb"}))
        backToLogin = login.logout ? config.PLATFORMVER != "02" : !inLogin;
    if (!backToLogin || director.running() != this) return;
    if (const Ref<Node> scene = pages::make("createLogin"))
        game.replaceToScene(Ref<Scene>(&dynamic_cast<Scene&>(*scene)), 1);
}

void BaseScene::pressBack() {
    if (config.isChannel({"molv", "gorm", "hulo", "semb", "tolm"})) return bridge().system->exitGame();
    if (find("popExitGame")) return;
    if (Node* bulletin = find("bulletinLayout")) bulletin->removeFromParent();
    pages::show("popExitGame", {}, Layers::exit);
}
