/*
 * Plays a sign-in without any channel: provider_ is set or cleared first and the event raised
 * afterwards, so that whoever then asks getLoginInfo reads the new state. Payments are answered at
 * once by an event, as refuses decides.
 */
#include "engine/native/DesktopKit.h"

#include "engine/base/record.h"
#include "engine/scene/NativeEvents.h"

#include <optional>

namespace {

struct LoginInfo {
    std::string login{};
    std::optional<std::string> logout{}, acAccount{}, token{}, param{}, time{}, login_type{};
    FIELDS(login, logout, acAccount, token, param, time, login_type)
};

void reportLogin() { nativeEvents.raise("login_data_refesh"); }

} // namespace

void DesktopKit::signIn(const std::string& provider) {
    provider_ = refuses ? "" : provider;
    hasLoggedOut_ = false;
    reportLogin();
}

void DesktopKit::openLogOut() {
    provider_.clear();
    hasLoggedOut_ = true;
    reportLogin();
}

// Asking raises the login event as well, though nothing has changed. Either kind of sign-in counts
// as bound.
bool DesktopKit::checkMobileIsBind() const {
    reportLogin();
    return !provider_.empty();
}

std::string DesktopKit::getLoginInfo() const {
    const std::optional<std::string> logout = hasLoggedOut_ ? std::optional<std::string>("success") : std::nullopt;
    if (provider_.empty()) return toJson(LoginInfo{.login = "failure", .logout = logout});
    return toJson(LoginInfo{"success", logout, "desktop", "desktopToken", "desktopParam", "20140101", provider_});
}

void DesktopKit::payment(const std::string&) { nativeEvents.raise(refuses ? "pay_failure" : "pay_success"); }
