/*
 * Sends an account and a password digest to the login service and stores the pair once the answer
 * accepts it. A stored password shows as a row of asterisks, and typedPassword and usesStored tell
 * that row from real typing. login notes what it sends in sentAccount_ and sentDigest_, and
 * accepted stores those when the answer comes. A refusal goes to complain and leaves the page
 * open.
 */
#include "core/JsonNet.h"
#include "core/Layers.h"
#include "core/ZuGameRet.h"
#include "core/config.h"
#include "core/events/links.h"
#include "core/events/login.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/session.h"
#include "screens/login/StoredLogin.h"
#include "screens/login/accountForm.h"
#include "screens/login/registerLayout.h"
#include "widgets/Screen.h"

// Takes an account and its password, and tries them before it keeps them. The login scene's own button then goes on.
class inputAccountLayout : public Screen {
public:
    inputAccountLayout()
        : Screen("res/gui/daochu/shuruzhanghao.json"),
          account_(accountForm::field(get<Widget>("pl_account"), accountForm::Secret::no, "Vessa账号可直接登陆")),
          password_(accountForm::field(get<Widget>("pl_password"), accountForm::Secret::yes)),
          error_(get<Text>("lbl_error")) {
        button("btn_out", [this] { close(); });
        button("btn_denglu", [this] { login(); });
        button("btn_denglu_0", [this] { openRegistration(); });
        get<Widget>("btn_zhaohui").setVisible(false);
        error_.setVisible(false);
        if (!storedLogin::isGuest()) account_.offerText(storedLogin::account());
        if (hasStored_) password_.offerText(placeholder);
        on<LoginError>([this](const LoginError&) { timedOut(); });
        onAnswer<AccountLogin>([this](const AccountLogin::Answer& answer) { accepted(answer); },
                               [this](int result) { complain(resultText(result)); });
    }

private:
    static constexpr const char* placeholder = "******"; // stands for the stored password

    std::string typedPassword() const { return hasStored_ && password_.text() == placeholder ? "" : password_.text(); }

    // The stored digest goes with its own account alone.
    bool usesStored() const {
        return hasStored_ && password_.text() == placeholder && account_.text() == storedLogin::account();
    }

    void login() {
        const std::string password = typedPassword();
        // Asterisks beside a changed account end here too: typedPassword gives an empty text and
        // usesStored is false, so the field is cleared.
        if (account_.text().empty() || (password.empty() && !usesStored())) {
            password_.setText(password); // another account's stands there no longer
            return complain(hardCoded("accountErr"));
        }
        // Of a stored password there is just the digest, so its form can't be checked.
        if (!usesStored() && !accountForm::isPassword(password)) return complain(hardCoded("accountErr2"));
        // The fields may have changed by the time the answer comes; accepted has to store what was
        // sent.
        sentAccount_ = account_.text();
        sentDigest_ = usesStored() ? storedLogin::digest() : storedLogin::digestOf(password);
        error_.setVisible(false);
        lr.forgetRequest();
        lr.loginReq(AccountLogin{.eDeviceType = config.targetPlatform,
                                 .acUID = config.mac,
                                 .acChannel = config.PLATFORM,
                                 .acAccount = sentAccount_,
                                 .acPassword = sentDigest_});
    }

    void accepted(const AccountLogin::Answer& answer) {
        // Stored before the event goes out, so that its listeners find the new account.
        storedLogin::keep(answer.acAccount.empty() ? sentAccount_ : answer.acAccount, sentDigest_);
        game.dispatch(ZhuceZhanghao{});
        close();
    }

    void timedOut() {
        say(hardCoded("SeverFailure"));
        lr.net->loginClose(); // the login scene hears of it and offers to connect again
        lr.removeLoadLayout();
    }

    void complain(const std::string& text) {
        error_.setText(text);
        error_.setVisible(true);
    }

    void openRegistration() {
        // typedPassword turns the asterisks into an empty text; otherwise the new page would take
        // them for a password.
        pages::show("registerLayout", Registration{account_.text(), typedPassword()}, Layers::page);
        close();
    }

    // Fixed when the page is built. With nothing stored it is false, and six asterisks typed by
    // hand count as a real password.
    const bool hasStored_ = !storedLogin::digest().empty();
    EditBox &account_, &password_;
    Text& error_;
    std::string sentAccount_, sentDigest_;
};

PAGE(inputAccountLayout)
