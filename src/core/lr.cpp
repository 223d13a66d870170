/*
 * Sends requests and matches each answer to the oldest waiting request of its kind. A request that
 * is to hold back others is also the one under way until it is answered, lost or kept for the next
 * link. Answers go through resp to handle, which stores them, tells the request's ending and then
 * the screens. Requests that get no answer end through lose, so their senders hear noAnswer.
 * Overlays are shared by a scene's requests and rest when no request needs them.
 */
#include "core/lr.h"

#include "core/DF/results.h"
#include "core/JsonNet.h"
#include "core/Layers.h"
#include "core/ZuGameRet.h"
#include "core/events/answers.h"
#include "core/events/links.h"
#include "core/events/player.h"
#include "core/game.h"
#include "core/hardCoded.h"
#include "core/loadLayout.h"
#include "core/pages.h"
#include "core/perLogin.h"
#include "core/session.h"
#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/ui/Layout.h"

#include <algorithm>
#include <map>

RequestCore lr;

namespace {
// After this long an answer is lost, also to those who wait without an overlay, and so without its time-out.
constexpr double longestWait = 30;

struct Remark { // the server's, for developers alone
    std::string retInfo{};
    FIELDS(retInfo)
};

PerLogin<std::weak_ptr<void>> sentAgain;    // the last request that went out a second time
PerLogin<std::map<int, std::size_t>> heard; // the last answer to a request of each kind

// A second copy of an answer would be booked twice. Pushes may well be alike.
bool cameBefore(int code, const std::string& text, bool isAwaited) {
    // Only awaited answers leave a print. The same text again with nobody waiting is a second
    // copy, while two like pushes both pass unless they equal that print.
    const std::size_t print = std::hash<std::string>{}(text);
    if (isAwaited) heard[code] = print;
    const auto last = heard.find(code);
    return !isAwaited && last != heard.end() && last->second == print;
}
} // namespace

AT_STARTUP(requests) {
    // Each tick gives up one late request at most.
    game.timer.forever([](int) { lr.loseLate(); });
}

// ---- out ----------------------------------------------------------------------------------------------------------

bool RequestCore::mayStart(const MessageInfo& next, Options options) {
    if (game.isPopToLogin) return false; // whoever asks anew would bring back the link of a session that has ended
    if (!underWay_) return true;
    logs::debug([&] {
        return std::string(next.name) + " is dropped: " + std::string(underWay_->message->name) + " has no answer yet";
    });
    const bool isSeen = underWay_->overlay && underWay_->overlay->isVisible();
    if (options.isVisible && !isSeen) waitFor(underWay_, options); // now the player sees what they wait for
    return false;
}

void RequestCore::start(const Sent& request, Options options) {
    send(request);
    // A request that is neither usual nor visible doesn't become the one under way, so it holds
    // back nobody.
    if (request->message->overlay == Overlay::usual || options.isVisible) waitFor(request, options);
}

void RequestCore::send(const Sent& request) {
    net->send(stamped(*request));
    // Set anew on each sending, together with the place at the end, so the front of the list has
    // waited longest. loseLate relies on that.
    request->sentAt = theClock().steadySeconds();
    waiting_.push_back(request);
}

void RequestCore::waitFor(const Sent& request, Options options) {
    if (options.isVisible) {
        // Null on a scene without an overlay; the request still counts as seen, and loseLate is
        // then its time-out.
        request->overlay = addLoadLayout(game.isInLogin() ? loginRoad : gameRoad);
        request->wasSeen = true;
    }
    underWay_ = request;
}

void RequestCore::loginSend(const Request& request) {
    // Nothing is put in waiting_, so the answer finds no request and no ending.
    net->loginSend(messageText(request.message->request, request.fields));
    addLoadLayout(loginRoad);
}

std::string RequestCore::stamped(const Request& request) const {
    std::string stamp;
    // Added at sending, not stored in the fields: a request that goes out again bears the session
    // of that moment. A uiCID of 7 adds ,"uiCID":7.
    if (uiCID) stamp += ",\"uiCID\":" + std::to_string(*uiCID);
    if (AccountLoginData) stamp += ",\"acSession\":" + toJson(AccountLoginData->acSession);
    return messageText(request.message->request, request.fields, stamp);
}

// Its answer has come, or is lost: the next may go out.
void RequestCore::finish(const Sent& request) {
    std::erase(waiting_, request);
    if (request == underWay_) underWay_ = nullptr;
    // Last, because unveil asks whether anyone still waits under this overlay, and this request
    // must no longer count.
    unveil(request->overlay.get());
}

// Takes its own copy: forgetRequest passes underWay_ itself, which finish sets to null before the
// ending is told.
void RequestCore::lose(Sent request) {
    if (!request) return;
    finish(request);
    // The request is out of all lists by now, so its ending may send a new one.
    if (request->ending) guarded("a lost request", [&] { request->ending(noAnswer); });
}

// The oldest alone: what its sender does then may lose others.
void RequestCore::loseLate() {
    if (waiting_.empty() || theClock().steadySeconds() - waiting_.front()->sentAt < longestWait) return;
    const Sent oldest = waiting_.front();
    lose(oldest);
    // Exempt requests end without a word to the player.
    if (oldest->message->overlay == Overlay::exempt) return;
    logs::warning(std::string(oldest->message->name) + " was never answered");
    game.dispatch(AnswerLost{});
}

void RequestCore::forgetRequest() { lose(underWay_); }
// Emptied before the ending runs, which may itself keep or send something.
void RequestCore::dropKept() { lose(std::exchange(kept_, nullptr)); }

void RequestCore::keepForReconnection() {
    if (!underWay_) return;
    if (underWay_ == sentAgain.lock()) { // else a silent server holds the player for good
        forgetRequest();
        return game.dispatch(AnswerLost{});
    }
    // There is room for one kept request; an older one is announced as lost and ended.
    if (kept_) game.dispatch(AnswerLost{});
    dropKept();
    kept_ = std::exchange(underWay_, nullptr);
}

void RequestCore::sendAgain() {
    if (!kept_) return;
    // Weak, so that it can be locked later only if the request is still held, that is, unanswered.
    const std::weak_ptr<Request> again = kept_;
    sentAgain = again;
    send(std::exchange(kept_, nullptr));
    // It doesn't hold back what those send now who waited for the link. When these have their answers and it has none,
    // the player sees that the game still waits.
    director.when([this] { return !underWay_; },
                  [this, again] {
                      if (const Sent late = again.lock()) waitFor(late, {});
                  });
}

void RequestCore::linkBroken() {
    // Without an overlay no time-out would act on it, so it is lost in the loop below. One with an
    // overlay stays under way until its time-out.
    if (underWay_ && !underWay_->overlay) underWay_ = nullptr;
    // The list is swapped out first: endings may send new requests, which must land in a fresh
    // list and not disturb the loop.
    for (const Sent& request : std::exchange(waiting_, {})) {
        if (request == underWay_ || request == kept_) continue;
        lose(request);
        if (request->wasSeen) game.dispatch(AnswerLost{});
    }
}

// ---- in -----------------------------------------------------------------------------------------------------------

void RequestCore::resp(const std::string& text) {
    if (!text.starts_with('{')) return showLoginFailed();
    const JsonText json(text);
    if (!json.valid())
        throw std::runtime_error("an answer of " + std::to_string(text.size()) +
                                 " bytes isn't JSON"); // no more: it may hold the session

    const int result = int(json.integer("result"));
    // A missing result counts as 0 above, but the default of -1 keeps such messages out of the
    // log.
    if (json.integer("result", -1) >= 0)
        logs::debug([&] {
            return format("answer %d: 0x%04x %s", {json.integer("type"), result, json.as<Remark>().retInfo});
        });
    // Only adds a dialog; the answer is still handled below.
    if (result == DF::timedOut) pages::show("popThreeLayout", PopText{hardCoded("backLogin002")}, Layers::page);

    const int code = int(json.integer("type"));
    if (const MessageInfo* message = catalogue::byAnswer(code)) {
        // Must be asked before handle, which takes the request off the list.
        const bool isAwaited =
            std::ranges::any_of(waiting_, [code](const Sent& one) { return one->message->answer == code; });
        if (message->overlay != Overlay::exempt && cameBefore(code, text, isAwaited))
            return logs::debug("an answer came twice: " + std::string(message->name));
        return handle(*message, result, json.root());
    }
    logs::debug("an answer that nobody knows: " + std::to_string(code));
}

void RequestCore::handle(const MessageInfo& message, int result, const Json& answer) {
    // Taken off first, so that whoever hears of the answer can already send the next request.
    // answered_ stays set until the end, since sent() reads from it in handlers, endings and
    // listeners.
    const Sent request = answered_ = takeSent(message.answer);
    refusalTold_ = false;
    // Also lifts an overlay that no request owns, such as the one from loginSend.
    if (message.overlay == Overlay::usual) removeLoadLayout();

    if (!guarded("an answer", [&] { answers::receive(message.answer, answer); })) {
        answered_ = nullptr;
        // The answer couldn't be stored: the ending hears noAnswer instead of the result, and the
        // screens get no ServerMsg.
        return lose(request);
    }
    if (result != 0 && message.refusal == Refusal::handler) tellRefusal(result);
    if (request && request->ending) guarded("the end of a request", [&] { request->ending(result); });
    game.dispatch(ServerMsg{.code = message.answer, .result = result});
    game.dispatch(PlayerChanged{});
    answered_ = nullptr;
}

RequestCore::Sent RequestCore::takeSent(int answer) {
    // Two requests of one kind are answered in the order of their sending.
    const auto found =
        std::ranges::find(waiting_, answer, [](const Sent& request) { return request->message->answer; });
    if (found == waiting_.end()) return nullptr;
    // A copy, since finish erases the element that `found` points to.
    const Sent request = *found;
    finish(request);
    return request;
}

void RequestCore::tellRefusal(int result) {
    if (!std::exchange(refusalTold_, true)) showResult(result);
}

void RequestCore::showLoginFailed() {
    Scene* scene = director.running();
    if (!scene) return;
    // Ends the request under way, else it would hold back the next try.
    forgetRequest();
    removeLoadLayout();
    if (game.isInLogin()) return game.dispatch(LoginError{}); // the login can be tried again
    Widget& dialog = scene->add(buildLayout("res/gui/daochu/tishi01_0.json"), Layers::loginFailed);
    dialog.says("lbl_tishishuoming", hardCoded("loginFailed"));
    dialog.get<Widget>("btn_queding").onTouch([](Widget&, TouchPhase phase) {
        if (phase == TouchPhase::began) game.backToLogin();
    });
}

// ---- the overlay --------------------------------------------------------------------------------------------------

loadLayout* RequestCore::addLoadLayout(ServerType serverType) {
    loadLayout* overlay = loadLayout::ofCurrentScene();
    if (overlay) overlay->wait(serverType);
    return overlay;
}

void RequestCore::showLoadLayout(double seconds) {
    if (underWay_ && underWay_->overlay) return; // there is one already, with its own end
    addLoadLayout(loginRoad);
    // Hangs on the scene and goes through unveil, so a request that began to wait meanwhile keeps
    // its overlay.
    if (Scene* scene = game.getCurScene()) scene->after(seconds, [this] { removeLoadLayout(); });
}

void RequestCore::removeLoadLayout() { unveil(loadLayout::ofCurrentScene()); }

void RequestCore::unveil(loadLayout* overlay) {
    const auto waits = [overlay](const Sent& one) { return one && one->overlay == overlay; };
    // underWay_ is asked separately, because linkBroken may have taken it off the list while it
    // still waits.
    const bool isNeeded = waits(underWay_) || std::ranges::any_of(waiting_, waits); // what was sent again, too
    if (overlay && !isNeeded) overlay->rest();
}

void RequestCore::showLinkDialog(ServerType serverType) {
    // One dialog at a time, however many requests run out.
    if (linkDialog) return;
    linkDialog = pages::show("popReconnectionLayout", PopReconnection{hardCoded("SeverYichang"), serverType},
                             Layers::reconnection);
}

void RequestCore::hideLinkDialog() {
    if (linkDialog) linkDialog->removeFromParent();
    linkDialog = nullptr;
}

// Waiting requests vanish without their endings being told, and the net object goes with them.
void RequestCore::reset() {
    *this = {};
    answers::reset();
}
