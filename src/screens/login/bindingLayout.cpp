/*
 * Checks the typed account and password, sends them as a Binding request with the password turned
 * into a digest, and waits for the answer. Success stores the account and digest that were sent
 * and ends the guest state; a refusal is shown in the error line and leaves the page open for
 * another try.
 */
#include "core/Layers.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/loginResult.h"
#include "model/messages/login.h"
#include "screens/login/StoredLogin.h"
#include "screens/login/accountForm.h"
#include "screens/login/registerLayout.h"
#include "widgets/Screen.h"

// Gives the role of a guest an account, so that it isn't lost with the device.
class bindingLayout : public Screen {
public:
    bindingLayout()
        : Screen("res/gui/daochu/bangding.json"), account_(accountForm::field(get<Widget>("pl_account"))),
          password_(accountForm::field(get<Widget>("pl_password"), accountForm::Secret::yes)),
          error_(get<Text>("lbl_error")) {
        error_.setVisible(false);
        button("btn_out", [this] { close(); });
        button("btn_denglu", [this] { bindRole(); });
        button("btn_zhaohui",
               [this] { add(pages::make("registerLayout", Registration{.forBinding = true}), Layers::page); });
        onAnswer<Binding>(
            [this](const Binding::Answer&) {
                // Taken from the request, since the fields may have been edited while the answer
                // was on its way; acPassword is already the digest.
                if (const auto sent = lr.sent<Binding>()) // the next login is made with it
                    storedLogin::keep(sent->acAccount, sent->acPassword);
                storedLogin::guestHasAccount();
                say(hardCoded("bindingSuc"));
                close();
            },
            [this](int result) { complain(refusal(result)); });
    }

private:
    void bindRole() {
        if (account_.text().empty() || password_.text().empty()) return complain("accountErr");
        // A password of 5 characters, say, stops here and nothing is sent.
        if (!accountForm::isPassword(password_.text())) return complain("accountErr2");
        error_.setVisible(false);
        lr.forgetRequest();
        lr.req(Binding{account_.text(), storedLogin::digestOf(password_.text())});
    }

    void complain(const char* key) {
        error_.setText(hardCoded(key));
        error_.setVisible(true);
    }

    // Yields a key for complain(), which looks the words up; a result without its own case gets
    // bindingFail5.
    static const char* refusal(int result) {
        switch (result) {
        case loginResult::wrongPassword: return "bindingFail1";
        case loginResult::barred: return "bindingFail2";
        case loginResult::accountHasRole: return "bindingFail3";
        case loginResult::roleHasAccount: return "bindingFail4";
        default: return "bindingFail5";
        }
    }

    EditBox &account_, &password_;
    Text& error_;
};

PAGE(bindingLayout)
