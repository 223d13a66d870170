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

bool DesktopKit::checkMobileIsBind() const {
    reportLogin();
    return !provider_.empty();
}

std::string DesktopKit::getLoginInfo() const {
    LoginInfo info{.login = provider_.empty() ? "failure" : "success"};
    if (hasLoggedOut_) info.logout = "success";
    if (!provider_.empty()) {
        info.acAccount = "desktop";
        info.token = "desktopToken";
        info.param = "desktopParam";
        info.time = "20140101";
        info.login_type = provider_;
    }
    return toJson(info);
}

void DesktopKit::payment(const std::string&) { nativeEvents.raise(refuses ? "pay_failure" : "pay_success"); }
