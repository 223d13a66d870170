/*
 * Routes each answer by its code, first to the store that keeps it and then to the handler, and
 * builds the text of messages. Both sides register separately under the same code, in either
 * order.
 */
#include "core/Message.h"

#include "core/lr.h"
#include "core/perLogin.h"

#include <map>
#include <set>

namespace answers {
namespace {

struct Receiver {
    Call keep;
    std::function<void()> forget, handle;
};

std::map<int, Receiver>& receivers() {
    static std::map<int, Receiver> byCode; // filled before main() begins
    return byCode;
}

} // namespace

void onStore(const MessageInfo& message, Call keep, std::function<void()> forget) {
    Receiver& receiver = receivers()[message.answer];
    receiver.keep = std::move(keep);
    // Copied here and moved below, so this order matters. Answers of the login road are left out
    // and go only with reset().
    if (message.road != Road::login) perLogin::onForget(forget);
    receiver.forget = std::move(forget);
}

void onHandle(const MessageInfo& message, std::function<void()> handle) {
    receivers()[message.answer].handle = std::move(handle);
}

// Handlers change the player's record: but for these there is nothing to do before there is one.
static bool mayHandle(int code) {
    // Built at the first call, because byName needs the catalogue to be filled.
    static const std::set<int> always{catalogue::byName("GetRoleInfo").answer, catalogue::byName("InfoMessage").answer,
                                      catalogue::byName("Beat").answer};
    return lr.uiCID || always.contains(code);
}

bool receive(int code, const Json& answer) {
    const auto found = receivers().find(code);
    if (found == receivers().end()) return false;
    // The handler reads its answer from the store, so keeping comes first.
    found->second.keep(answer);
    if (found->second.handle && mayHandle(code)) found->second.handle();
    return true;
}

void reset() {
    for (const auto& [code, receiver] : receivers()) receiver.forget();
}

} // namespace answers

std::string messageText(int code, const std::string& fields, const std::string& stamp) {
    // The stamp brings its own leading comma. Code 5 without a stamp gives {"type":5,"a":1} for
    // {"a":1}, and {"type":5} for {}.
    return "{\"type\":" + std::to_string(code) + stamp + (fields == "{}" ? "" : ",") + fields.substr(1);
}
