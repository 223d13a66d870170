/*
 * Gives a scene its common parts: a loading overlay, a touch blocker, the Back key, announcements,
 * and answers to what the device reports. addParts sets these up once, while onEnter and onExit
 * add and remove the announcements at each visit. Several scenes may listen at the same time, so
 * the handlers first ask whether this one is current or running.
 */
#include "core/BaseScene.h"

#include "core/JsonNet.h"
#include "core/Layers.h"
#include "core/config.h"
#include "core/events/guide.h"
#include "core/loadLayout.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/sessionEnd.h"
#include "engine/base/record.h"
#include "engine/native/bridge.h"
#include "engine/sound/Audio.h"

namespace {

// Marks the blocker's node among the scene's children.
constexpr std::int64_t blockerTag = -1'800'000;
constexpr const char* bulletOverlay = "Barrage";
constexpr const char* announcements = "AnnouncementLayout";

// What the channel's kit tells of a login that has changed.
struct KitLogin {
    std::optional<std::string> logout{};
    FIELDS(logout)
};

} // namespace

// With other parts than all, there is no blocker and no listening; blockTouches then does nothing.
BaseScene::BaseScene(std::string className, Parts parts) : MLayoutProt(static_cast<Node&>(*this)) {
    name = std::move(className);
    if (parts == Parts::all) addParts();
}

void BaseScene::addParts() {
    add(make<loadLayout>(), Layers::loadOverlay);
    Widget& blocker = add(make<Glass>(), Layers::touchBlocker);
    blocker.tag = blockerTag;
    blocker.setSize(director.visibleSize());
    touchBlocker_ = &blocker;
    // A scene that is not running answers false and leaves the key alone.
    director.onKey(*this, [this](const std::string& key) {
        if (director.running() != this || key != "Back") return false;
        pressBack();
        return true;
    });
    listen();
}

// Open claims outweigh a call with false. After two claims and one release, claims_ is 1 and the
// blocker stays on, so each claimTouches needs exactly one releaseTouches.
void BaseScene::blockTouches(bool on) {
    if (touchBlocker_) touchBlocker_->setTouchable(on || claims_ > 0);
}

void BaseScene::claimTouches() {
    ++claims_;
    blockTouches(true);
}

void BaseScene::releaseTouches() {
    --claims_;
    blockTouches(false);
}

// ---- enter and exit -----------------------------------------------------------------------------------------------

void BaseScene::onEnter() {
    // The first entry reports CCNODE_STARTUP, later ones CCNODE_ENTER. The message goes out a
    // frame later, once the entering itself is done.
    const UiCode code = startup_ ? UiCode::CCNODE_ENTER : UiCode::CCNODE_STARTUP;
    startup_ = true;
    nextFrame([this, code] {
        game.dispatch(UiMsg{code, this});
        showSessionEnd();
    });
    showAnnouncements();
}

// Login, loading and character creation stay free of these pages. A page already present is not
// added twice.
void BaseScene::showAnnouncements() {
    if (name == "createLogin" || name == "createLoading" || name == "createCharacter") return;
    const auto show = [this](const char* page, int z) {
        if (!find(page) && pages::exists(page)) add(pages::make(page), z);
    };
    if (game.BarrageLayerIsOpen) show(bulletOverlay, Layers::barrage);
    if (lr.uiCID) show(announcements, Layers::announcement);
}

void BaseScene::onExit() {
    for (const char* page : {bulletOverlay, announcements})
        if (Node* layer = find(page)) layer->removeFromParent();
}

// The scene's own running work is ended before listeners hear of the clean-up.
void BaseScene::onCleanup() {
    endAll();
    game.dispatch(UiMsg{UiCode::CCNODE_CLEANUP, this});
}

// ---- what the device reports --------------------------------------------------------------------------------------

void BaseScene::listen() {
    const auto hear = [this](const char* event, auto act) {
        nativeEvents.on(event, *this, [act](const NativeEvent&) { act(); });
    };
    hear("lr_come_to_foreground", [this] { comeToForeground(); });
    hear("on_window_focus", [] { audio.resumeMusic(); });
    hear("pay_success", [this] { paySucceeded(); });
    hear("pay_failure", [this] { payEnded(config.isChannel({"yarbo"}) ? "充值未完成" : "充值失败"); });
    hear("pay_give_up", [this] { payEnded(""); });
    hear("login_data_refesh", [this] { loginDataChanged(); });
}

// needReConnectGame set to false makes the next return skip the reconnection once, as it is set
// again at the end. Login, character creation and guide scripts skip the reconnection too, but
// still set it.
void BaseScene::comeToForeground() {
    if (game.getCurScene() != this) return;
    const bool needsNothing = name == "createLogin" || name == "createCharacter" || game.isGuideScript;
    if (!needsNothing && name == "piantouScene") {
        bridge().system->resumeVideo();
    } else if (!needsNothing) {
        // The kits of these channels keep the link; a drop is JsonNet's affair.
        if (config.isChannel({"parn", "zepar", "semb", "falc", "vantrel", "nuvo", "ribek"})) return;
        if (game.needReConnectGame && lr.net) {
            lr.net->gameConnect();    // first: whoever hears that a request was lost may ask anew
            lr.keepForReconnection(); // the device may have slept through its answer
        }
    }
    game.needReConnectGame = true;
}

// Scenes below hear of payments as well: the player reads of one once.

void BaseScene::paySucceeded() {
    if (director.running() != this) return;
    if (config.isChannel({"qelt"})) return askOrderAgain();
    say(config.isChannel({"gorm", "yarbo"}) ? "充值完成" : "充值成功");
    lr.removeLoadLayout();
}

// On this channel a success is not announced here; the last recharge request is repeated under a
// loading overlay.
void BaseScene::askOrderAgain() {
    lr.showLoadLayout(5);
    if (game.lastRechargeInfo) game.lastRechargeInfo();
    game.needCallSDKPay = false;
}

// An empty notice closes the loading layers without a word, as when the player gives up.
void BaseScene::payEnded(std::string_view notice) {
    if (director.running() != this) return;
    if (!notice.empty()) say(std::string(notice));
    lr.removeLoadLayout();
    if (game.payLoadingLayout) game.payLoadingLayout->removeFromParent();
}

// Unreadable login data counts as data without a logout field.
void BaseScene::loginDataChanged() {
    const auto login = fromJson<KitLogin>(bridge().sdk->getLoginInfo()).value_or(KitLogin{});
    const bool inLogin = name == "createLogin";
    // The channels differ in what a change means. For the first group any change outside the login
    // scene leads back to it; the second wants logout to be "success"; the third decides by
    // PLATFORMVER if logout is present and by the scene if not. On other channels nothing happens.
    bool backToLogin = false;
    if (config.isChannel({"zepar", "gorm", "lunt", "nuvo", "qelt", "molv", "krobex", "parn", "hulo", "dexu", "falc",
                          "vantrel", "ribek"}))
        backToLogin = !inLogin;
    else if (config.isChannel({"yarbo", "wemk"}))
        backToLogin = login.logout == "success";
    else if (config.isChannel({"semb"}))
        backToLogin = login.logout ? config.PLATFORMVER != "02" : !inLogin;
    if (backToLogin && director.running() == this) game.backToLogin();
}

// Some channels bring their own way of leaving. Elsewhere a second press changes nothing while the
// exit window is open, and an open bulletin is removed before that window is shown.
void BaseScene::pressBack() {
    if (config.isChannel({"molv", "gorm", "hulo", "semb", "tolm"})) return bridge().system->exitGame();
    if (find("popExitGame")) return;
    if (Node* bulletin = findNode("bulletinLayout")) bulletin->removeFromParent();
    pages::show("popExitGame", {}, Layers::exit);
}
