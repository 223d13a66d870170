/*
 * Posts a new account to the registration service and turns the number in its reply into a closed
 * page or a message. registerAccount checks the fields, signs and wraps them with envelope, and
 * hands the reply to resultIn and then to take. A result above zero is success; the rest becomes a
 * text through refusal. Opened for binding, the page leaves the stored login alone and doesn't
 * lead back to the account page.
 */
#include "screens/login/registerLayout.h"

#include "core/DF/colors.h"
#include "core/Layers.h"
#include "core/config.h"
#include "core/events/login.h"
#include "core/hardCoded.h"
#include "core/pages.h"
#include "engine/base/bytes.h"
#include "engine/base/log.h"
#include "engine/net/Network.h"
#include "screens/login/StoredLogin.h"
#include "screens/login/accountForm.h"
#include "widgets/Screen.h"

#include <charconv>
#include <optional>

// Opens a new account with the account service, which speaks SOAP.
class registerLayout : public Screen {
public:
    using Param = Registration;

    explicit registerLayout(const Param& param)
        : Screen("res/gui/daochu/zhanghaozhuce.json"), forBinding_(param.forBinding),
          account_(accountForm::field(get<Widget>("tfd_id"))),
          password_(accountForm::field(get<Widget>("tfd_cord"), accountForm::Secret::yes)),
          again_(accountForm::field(get<Widget>("tfd_yescord"), accountForm::Secret::yes)),
          message_(get<Text>("lbl_message")) {
        message_.setText(hardCoded("accountErr2"));
        // Filled in only when both are there. The repeat field stays empty, so the player still
        // types the password once more.
        if (!param.account.empty() && !param.password.empty()) {
            account_.setText(param.account);
            password_.setText(param.password);
        }
        button("btn_zhuce", [this] { registerAccount(); });
        button("btn_out", [this] {
            if (!forBinding_) pages::show("inputAccountLayout", {}, Layers::page);
            close();
        });
    }

private:
    void registerAccount() {
        const std::string account = account_.text(), password = password_.text();
        message_.setTextColor(DF::FONT_COLOR_RED);
        if (password != again_.text()) return message_.setText(hardCoded("accountErr1"));
        if (!accountForm::isPassword(password)) return message_.setText(hardCoded("accountErr2"));
        if (!isSafe(config.REGISTER_URL)) {
            logs::warning("accounts are registered over HTTPS alone");
            return message_.setText(hardCoded("zhuceErr1"));
        }
        // Content-Length counts bytes, which is what size() gives, so the length has to be taken
        // from the finished, escaped body.
        const std::string body = envelope(account, password);
        HttpRequest request{.method = "POST", .url = config.REGISTER_URL, .body = body};
        request.headers = {{"Content-Type", "text/xml; charset=utf-8"},
                           {"Content-Length", std::to_string(body.size())},
                           {"SOAPAction", config.registerNamespace + "GameReg"}};
        // Account and password are captured by value: the locals are gone once this method
        // returns, and the fields may be edited before the reply comes.
        network().request(std::move(request), *this, [=, this](const HttpReply& reply) {
            take(resultIn(reply.body).value_or(0), account, password); // 0 as well when nobody has answered
        });
    }

    // A password never crosses the network in the clear; on this machine there is no network to cross.
    static bool isSafe(const std::string& url) {
        return url.starts_with("https://") || url.starts_with("http://127.0.0.1:") ||
               url.starts_with("http://localhost:");
    }

    // Goes over each character once, so an ampersand it has written isn't escaped again. Quotes
    // stay as they are, which is enough for text between elements but not for an attribute.
    static std::string escaped(const std::string& text) {
        std::string out;
        for (const char c : text) out += c == '&' ? "&amp;" : c == '<' ? "&lt;" : c == '>' ? "&gt;" : std::string(1, c);
        return out;
    }

    static std::string envelope(const std::string& account, const std::string& password) {
        // The hash covers the raw values, since an XML reader gives the receiver the unescaped
        // text back. For the account a&b it covers three characters, though the envelope carries
        // seven.
        const std::string signature = bytes::md5(account + password + config.registerInviteCode + config.registerSalt);
        const auto element = [](const std::string& name, const std::string& text) {
            return "<" + name + ">" + escaped(text) + "</" + name + ">";
        };
        return "<?xml version=\"1.0\" encoding=\"utf-8\"?>"
               "<soap:Envelope xmlns:xsi=\"http://www.w3.org/2001/XMLSchema-instance\" xmlns:xsd=\"http://www.w3.org/2001/XMLSchema\" "
               "xmlns:soap=\"http://schemas.xmlsoap.org/soap/envelope/\"><soap:Body><GameReg xmlns=\"" +
               config.registerNamespace + "\">" + element("ucAccount", account) + element("ucPwd", password) +
               element("ucConPwd", password) + element("acInviteCode", config.registerInviteCode) +
               element("acTruename", "") + element("acAcidcard", "") + element("ucSpread", "") + element("tgm", "") +
               element("sig", signature) + "</GameReg></soap:Body></soap:Envelope>";
    }

    // Gives the number between the two tags, or nothing if a tag is missing or other characters
    // stand beside the digits: -4 is read as -4, while 12x, a leading space or an empty element
    // give nothing. With the opening tag missing, the second search starts at npos and finds
    // nothing either.
    static std::optional<int> resultIn(const std::string& reply) {
        constexpr std::string_view open = "<GameRegResult>", shut = "</GameRegResult>";
        const std::size_t begin = reply.find(open), end = reply.find(shut, begin);
        if (begin == std::string::npos || end == std::string::npos) return std::nullopt;
        int result = 0;
        const auto [last, error] = std::from_chars(reply.data() + begin + open.size(), reply.data() + end, result);
        return error == std::errc() && last == reply.data() + end ? std::optional(result) : std::nullopt;
    }

    // A refusal keeps the page open, so the player can correct the fields and try again.
    void take(int result, const std::string& account, const std::string& password) {
        if (result <= 0) return message_.setText(refusal(result));
        if (!forBinding_) {
            storedLogin::keep(account, storedLogin::digestOf(password));
            game.dispatch(ZhuceZhanghao{});
        }
        close();
    }

    // A code without a case of its own, such as -8, gets the text of 0 with an exclamation mark,
    // which tells the two apart on the screen.
    static std::string refusal(int result) {
        switch (result) {
        case 0: return hardCoded("zhuceErr1");
        case -3: return "账号格式不正确";
        case -4: return "不允许使用该邮箱";
        case -5: return hardCoded("accountErr2");
        case -6: return "两次密码输入不一致";
        case -7: return hardCoded("zhuceErr2");
        case -9: return "推广码格式不正确";
        case -11: return "不允许ip";
        case -12: return "真实姓名错误";
        case -13: return "身份证错误";
        default: return hardCoded("zhuceErr1") + "!";
        }
    }

    bool forBinding_;
    EditBox &account_, &password_, &again_;
    Text& message_;
};

PAGE(registerLayout)
