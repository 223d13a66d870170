/*
 * Opens accounts from a posted form whose fields are XML elements. The handler passes the body to
 * openAccount, which reads the fields through element, checks them and adds the account; its one
 * number, a refusal or the new id, goes back inside an XML reply that has status 200 either way.
 */
#include "core/config.h"
#include "engine/base/bytes.h"
#include "model/gates.h"
#include "server/LocalServer.h"

// The account service's web page, where new accounts are opened.

namespace {

enum RegistrationResult {
    wrongSignature = -1,
    wrongName = -3,
    wrongPassword = -5,
    differentPasswords = -6,
    known = -7
};

// The search goes on behind the inserted text, so a replacement that contains the searched text
// isn't replaced again. The searched text must not be empty, or the loop would never end.
std::string replaced(std::string text, std::string_view from, std::string_view to) {
    for (std::size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
        text.replace(at, from.size(), to);
    return text;
}

std::string element(const std::string& body, const std::string& name) {
    const std::size_t open = body.find("<" + name + ">"), shut = body.find("</" + name + ">");
    if (open == std::string::npos || shut == std::string::npos) return {};
    // The 2 stands for the angle brackets: with "<sig>" at 0 the text begins at 0 + 3 + 2 = 5.
    const std::size_t begin = open + name.size() + 2;
    const std::string text = body.substr(begin, shut - begin);
    // The ampersand comes last; otherwise "&amp;lt;" would turn into "<" instead of "&lt;".
    return replaced(replaced(replaced(text, "&lt;", "<"), "&gt;", ">"), "&amp;", "&");
}

int openAccount(LocalServer& server, const std::string& body) {
    const std::string name = element(body, "ucAccount"), password = element(body, "ucPwd");
    const std::string signature = bytes::md5(name + password + element(body, "acInviteCode") + config.registerSalt);
    // The name, password and invite code enter the hash in this order, unescaped and with the salt
    // at the end.
    if (element(body, "sig") != signature) return wrongSignature;
    if (name.empty()) return wrongName;
    if (password != element(body, "ucConPwd")) return differentPasswords;
    if (password.size() < 6 || password.size() > 20 || !verifyPassword(password)) return wrongPassword;
    if (server.findAccount(name)) return known;
    return int(server.addAccount(name, bytes::md5(password)).id);
}

const Answering registration("/Wbsrv/WebTelGameReg.asmx", [](LocalServer& server, const HttpRequest& request) {
    return HttpReply{.status = 200,
                     .body = "<?xml version=\"1.0\" encoding=\"utf-8\"?><GameRegResult>" +
                             std::to_string(openAccount(server, request.body)) + "</GameRegResult>"};
});

} // namespace
