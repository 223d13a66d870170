#include "core/BaseScene.h"
#include "core/JsonNet.h"
#include "engine/App.h"
#include "engine/base/files.h"
#include "engine/base/guard.h"
#include "server/LocalServer.h"
#include "server/roles.h"
#include "tests/fuzz/fuzz.h"

#include <unistd.h>

namespace {

std::string roleText;

// Everything that the local server says to a new player who asks with empty hands, and an empty push of each kind.
std::vector<std::string> answersOfServer() {
    LocalServer server;
    LocalServer::Account& account = server.addAccount("fuzz", "");
    server.giveRole(account, newRole("赵云", "R001"_id));
    server.beginSession(account);

    Frames received;
    const std::unique_ptr<Link> link = network().createLink();
    link->onReport([&](Link::Report, std::string_view bytes) { received.add(bytes); });
    link->connect("server", server.ports().game);
    director.frame(Director::frameSeconds);
    std::vector<std::string> texts;
    for (const MessageInfo& message : catalogue::all())
        if (message.road == Road::none)
            texts.push_back(messageText(message.answer, R"({"result":0})"));
        else
            link->send(JsonNet::frame(messageText(message.request, "{}", ",\"acSession\":\"" + account.session + '"')));
    for (int i = 0; i < 3; ++i) director.frame(Director::frameSeconds);
    for (std::string text; received.next(text);) texts.push_back(text);
    return texts;
}

} // namespace

std::vector<std::string> samples() {
    resetEngine();
    files::setWritablePath(std::filesystem::temp_directory_path() / ("torvane-fuzz-" + std::to_string(::getpid())));
    setNetwork(makeMemoryNetwork());
    setCrashHook([](const CrashReport&) {}); // an answer that makes no sense may end so
    game.startup();
    lr.net = std::make_unique<JsonNet>();
    const RoleRecord role = newRole("赵云", "R001"_id);
    roleText = messageText(GetRoleInfo::info().answer, toJson(role));
    return answersOfServer();
}

// Whatever an answer holds, the call that reads it ends at worst, and the game goes on.
void take(const std::string& input) {
    game.replaceScene(make<BaseScene>("anyScene"));
    director.frame(Director::frameSeconds);
    lr.resp(roleText);
    guarded("an answer", [&] { lr.resp(input); });
    director.frame(Director::frameSeconds);
}
