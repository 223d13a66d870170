#include "core/lr.h"

#include "core/JsonNet.h"
#include "core/Layers.h"
#include "core/ZuGameRet.h"
#include "core/events.h"
#include "core/game.h"
#include "core/hardCoded.h"
#include "core/loadLayout.h"
#include "core/pages.h"
#include "core/session.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/ui/Layout.h"

RequestCore lr;

namespace {
// A request that shows no overlay has no time-out of its own; after this long its answer is lost.
constexpr double longestWait = 30;
constexpr int resultLoggedInElsewhere = 2;
} // namespace

// ---- out ----------------------------------------------------------------------------------------------------------

bool RequestCore::mayStart(const MessageInfo& next) {
    if (!sendTab_) return true;
    const std::string pending(sendTab_->message->name);
    if (theClock().steadySeconds() - sentAt_ < longestWait) {
        logs::debug([&] { return std::string(next.name) + " is dropped: " + pending + " has no answer yet"; });
        return false;
    }
    logs::warning(pending + " was never answered");
    forgetRequest();
    return true;
}

void RequestCore::send(Request request, Options options) {
    net->send(stamped(request));
    if (request.message->overlay == Overlay::exempt) return;
    sendTab_ = std::move(request);
    sentAt_ = theClock().steadySeconds();
    if (options.isVisible) addLoadLayout(game.isInLogin() ? loginRoad : gameRoad);
    mayHideOverlay_ = options.isColseLoad;
}

void RequestCore::loginSend(const Request& request) {
    net->loginSend(messageText(request.message->request, request.fields));
    addLoadLayout(loginRoad);
    mayHideOverlay_ = true;
}

std::string RequestCore::stamped(const Request& request) const {
    std::string stamp;
    if (uiCID) stamp += ",\"uiCID\":" + std::to_string(*uiCID);
    if (AccountLoginDate) stamp += ",\"acSession\":" + toJson(AccountLoginDate->acSession);
    return messageText(request.message->request, request.fields, stamp);
}

void RequestCore::keepForReconnection() {
    if (sendTab_) sendTable_ = std::move(sendTab_);
    sendTab_.reset();
}

bool RequestCore::sendAgain() {
    if (!sendTable_) return false;
    send(*std::exchange(sendTable_, std::nullopt), {});
    return true;
}

// ---- in -----------------------------------------------------------------------------------------------------------

void RequestCore::resp(const std::string& text) {
    if (!text.starts_with('{')) return showLoginFailed();
    const JsonText json(text);
    if (!json.valid()) throw std::runtime_error("an answer that isn't JSON: " + json.error());

    const int result = int(json.integer("result"));
    if (result == resultLoggedInElsewhere)
        pages::show("popThreeLayout", PopText{hardCoded("backLogin002")}, Layers::page);
    forgetRequest();

    const int code = int(json.integer("type"));
    const MessageInfo* message = catalogue::byAnswer(code);
    if (!message || message->overlay == Overlay::usual) removeLoadLayout();
    if (!message || !answers::receive(code, json.root()))
        return logs::debug("an answer that nobody knows: " + std::to_string(code));
    if (result != 0 && message->refusal == Refusal::handler) showResult(result);
    game.dispatch(ServerMsg{.code = code, .result = result});
}

void RequestCore::showLoginFailed() {
    Scene* scene = director.running();
    if (!scene) return;
    Widget& dialog = scene->add(buildLayout("res/gui/daochu/tishi01_0.json"), Layers::loginFailed);
    dialog.get<Text>("lbl_tishishuoming").setText(hardCoded("loginFailed"));
    dialog.get<Widget>("btn_queding").onTouch([](Widget&, TouchPhase phase) {
        if (phase == TouchPhase::began && !game.isInLogin()) game.backToLogin();
    });
}

// ---- the overlay --------------------------------------------------------------------------------------------------

void RequestCore::addLoadLayout(SeverType severType) {
    if (loadLayout* overlay = loadLayout::ofCurrentScene()) overlay->wait(severType);
}

void RequestCore::showLoadLayout(double seconds) {
    addLoadLayout(loginRoad);
    mayHideOverlay_ = true;
    if (Scene* scene = game.getCurScene()) scene->after(seconds, [this] { removeLoadLayout(); });
}

void RequestCore::removeLoadLayout() {
    loadLayout* overlay = loadLayout::ofCurrentScene();
    if (!overlay || !mayHideOverlay_) return;
    overlay->rest();
    mayHideOverlay_ = false;
}

void RequestCore::hideLoadLayout() {
    mayHideOverlay_ = true;
    removeLoadLayout();
}

void RequestCore::addTishiPop(SeverType severType) {
    if (tishiLayout) return;
    tishiLayout = pages::show("popReconnectionLayout", PopReconnection{hardCoded("SeverYichang"), severType},
                              Layers::reconnection);
}

void RequestCore::removeTishiPop() {
    if (tishiLayout) tishiLayout->removeFromParent();
    tishiLayout = nullptr;
}

void RequestCore::reset() {
    *this = {};
    answers::reset();
}
