#pragma once

#include "engine/native/bridge.h"

// The channel's kit of a computer, where no channel is: it signs a test account in at once, or refuses when it is told
// to, and reports through the native events like the real ones.
class DesktopKit : public SDKUtil {
public:
    bool refuses = false;

    void openLogin() override { signIn("from_account"); }
    void openBindAccount() override { signIn("from_ombra"); }
    void openLogOut() override;
    bool checkMobileIsBind() const override;
    std::string getLoginInfo() const override;
    void submitExtendData(const std::string&) override {}
    void payment(const std::string& json) override;

private:
    void signIn(const std::string& provider);
    std::string provider_; // empty while nobody is signed in
    bool hasLoggedOut_ = false;
};
