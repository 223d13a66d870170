/*
 * Tests drive connections, HTTP, stored settings, file writes and signed updates through the
 * engine's own interfaces, mostly by advancing time with frames() and then comparing the outcome.
 * The link tests turn reports into words of one string, so a single comparison checks both what
 * was reported and in which order. The storage tests damage or block files between two openings of
 * a store. The updater tests run one updater after another over the same folder, so a run starts
 * from what the earlier runs left on disk.
 */
#include "engine/base/bytes.h"
#include "engine/net/Network.h"
#include "engine/net/Updater.h"
#include "engine/store/Store.h"
#include "engine/ui/Layout.h"
#include "tests/support/Engine.h"

#include <boost/asio.hpp>
#include <chrono>
#include <csignal>
#include <sys/resource.h>
#include <thread>

namespace {

using Report = Link::Report;

// Keeps both ends of a conversation: client is the server's side of the latest connection, while
// heard and received collect what the game's side is told.
class LinkTest : public EngineTest {
protected:
    void TearDown() override {
        client = nullptr; // before its network
        EngineTest::TearDown();
    }
    void hookUp(Link& link) {
        link.onReport([this](Report report, std::string_view bytes) {
            // Indexed by the numeric value of the report, so the words must stay in the order of
            // the enumerators.
            const char* names[] = {"connected", "data", "close", "closed", "connectFailure"};
            heard += std::string(heard.empty() ? "" : " ") + names[int(report)];
            received += bytes;
            // Runs after the word has been added, so whatever a reconnection inside it causes is
            // written behind "close".
            if (report == Report::close && onClose) onClose();
        });
    }
    Network::Listening serve(int port) {
        return network().listen(port, [this](Ref<Connection> connection) {
            client = connection;
            // Answers through client, so the handler need not capture the connection that stores
            // it. The "got " prefix tells an echo from the bytes sent.
            connection->onData = [this](std::string_view bytes) { client->send("got " + std::string(bytes)); };
        });
    }
    std::string heard, received;
    std::function<void()> onClose;
    Ref<Connection> client;
};

TEST_F(LinkTest, ReportsInTheOrderThatTheGameReliesOn) {
    const std::unique_ptr<Link> link = network().createLink();
    hookUp(*link);
    Network::Listening listening = serve(7);
    link->connect("server", 7);
    EXPECT_EQ(heard, "") << "nothing is reported inside connect";
    // Sent before the connection stands, and expected to be held until it does: the echo "got
    // early " comes first, then "got hello".
    link->send("early ");
    frames(0.2);
    link->send("hello");
    frames(0.2);
    EXPECT_EQ(received, "got early got hello");
    client->close();
    frames(0.2);
    // Only the two ends are compared, because the number of "data" words between them depends on
    // how the bytes were grouped.
    EXPECT_TRUE(heard.starts_with("connected data") && heard.ends_with("data close closed")) << heard;

    heard.clear();
    link->connect("server", 7);
    frames(0.2);
    link->disconnect();
    // A disconnect reports "closed" before it returns, and "close connectFailure" follows in later
    // frames. When the server closes, the order is "close closed" instead.
    EXPECT_EQ(heard, "connected closed");
    frames(0.2);
    EXPECT_EQ(heard, "connected closed close connectFailure");
}

TEST_F(LinkTest, AReconnectionInsideCloseHearsOfAFailureAndThenConnects) {
    const std::unique_ptr<Link> link = network().createLink();
    hookUp(*link);
    const Network::Listening listening = serve(7);
    link->connect("server", 7);
    frames(0.2);
    onClose = [&] {
        onClose = nullptr;
        link->init();
        link->connect("server", 7);
    };
    client->close();
    frames(0.2);
    // With a new connect made inside "close", the "closed" that would otherwise come next is
    // replaced by "connectFailure", and "connected" for the new attempt comes after it.
    EXPECT_EQ(heard, "connected close connectFailure connected");
}

TEST_F(LinkTest, GivesUpAfterFiveSecondsAndForgetsOnInit) {
    const std::unique_ptr<Link> link = network().createLink();
    hookUp(*link);
    // Nobody listens on port 8. At 4.9 seconds the link is still silent; 0.2 later, at 5.1, it has
    // passed the limit of five.
    link->connect("server", 8);
    frames(4.9);
    EXPECT_EQ(heard, "");
    frames(0.2);
    EXPECT_EQ(heard, "close connectFailure");
    link->connect("server", 8);
    // Init drops the attempt under way, so even six seconds, longer than the limit, add nothing to
    // heard.
    link->init();
    frames(6);
    EXPECT_EQ(heard, "close connectFailure");
}

int freePort() { // others may run this test at the same time
    using namespace boost::asio;
    io_context io;
    // Port 0 lets the system choose. The acceptor is a temporary that closes when the statement
    // ends, which frees the port for the caller to listen on.
    return ip::tcp::acceptor(io, {ip::address_v4::loopback(), 0}).local_endpoint().port();
}

TEST_F(LinkTest, SpeaksRealTcpAndHttp) {
    setNetwork(nullptr);
    setClock(nullptr);
    // Real time has to pass here, so each round runs a frame and then sleeps 10 ms: 6000 rounds
    // wait for at least a minute, 30 for about 0.3 seconds. The condition is asked once more at
    // the end, so the last frame counts too.
    const auto until = [](auto holds, int frames = 6000) {
        for (int i = 0; i < frames && !holds(); ++i) {
            director.frame(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return holds();
    };
    const std::unique_ptr<Link> link = network().createLink();
    hookUp(*link);
    const int port = freePort();
    const Network::Listening listening = serve(port);
    link->connect("localhost", port);
    link->init();
    EXPECT_FALSE(until([&] { return bool(client); }, 30)) << "a connection that was given up never comes about";
    link->connect("localhost", port);
    ASSERT_TRUE(until([&] { return heard == "connected"; }));
    link->send(std::string(300'000, 'x'));
    // TCP may deliver the bytes in several pieces, and each piece is echoed with its own "got ".
    // The total is therefore above 300,000 but not fixed.
    ASSERT_TRUE(until([&] { return received.size() > 300'000; })) << received.size();
    client->close();
    ASSERT_TRUE(until([&] { return heard.ends_with("close closed"); })) << heard;

    const int webPort = freePort();
    const std::string name = "http://127.0.0.1:" + std::to_string(webPort) + "/name";
    const Network::Listening pages = network().serveHttp(webPort, [](const HttpRequest& request) {
        return HttpReply{.status = request.url == "/name" ? 200 : 404, .body = request.method + " " + request.body};
    });
    const Ref<Node> owner = make<Node>();
    std::string body;
    int status = 0;
    network().request({.method = "POST", .url = name, .body = "刘备"}, *owner,
                      [&](const HttpReply& reply) { body = reply.body, status = reply.status; });
    ASSERT_TRUE(until([&] { return status != 0; }));
    EXPECT_EQ(body, "POST 刘备");
    EXPECT_EQ(status, 200);

    // Zero is the status expected for a failed request, so from here on -1 marks that no reply has
    // come.
    status = -1;
    network().request({.method = "POST", .url = name, .body = std::string(2 << 20, 'x')}, *owner,
                      [&](const HttpReply& reply) { status = reply.status; });
    ASSERT_TRUE(until([&] { return status != -1; }));
    EXPECT_EQ(status, 0) << "nothing that the game asks for is as large";

    const int slowPort = freePort();
    const Network::Listening slow = network().listen(slowPort, [this](Ref<Connection> connection) {
        client = connection;
        // The header promises 9 bytes and only the 4 of "half" follow, so the reply stays
        // incomplete while the connection remains open.
        client->onData = [this](auto) { client->send("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf"); };
    });
    status = -1;
    // The silence limit of one second has to end this. The overall limit of 600 seconds lies far
    // beyond the minute or so that until waits.
    network().request(
        {.url = "http://127.0.0.1:" + std::to_string(slowPort), .timeoutSeconds = 600, .silentSeconds = 1}, *owner,
        [&](const HttpReply& reply) { status = reply.status; });
    ASSERT_TRUE(until([&] { return status != -1; })) << "a download that stands still ends";
    EXPECT_EQ(status, 0);
}

TEST_F(EngineTest, StoreKeepsValuesAndSetsABrokenFileAside) {
    store.set("背景音乐", false);
    store.set("server", 12);
    credentials.set("digest", "x");
    // The reset stands between writing and reading, so the values have to come back from the
    // files.
    store.reset();
    EXPECT_FALSE(store.flag("背景音乐", true));
    EXPECT_EQ(store.integer("server"), 12);
    EXPECT_TRUE(store.flag("absent", true));

    store.reset();
    using std::filesystem::perms;
    // Loosens the file's mode from outside. The next read must open it and also bring the mode
    // back to owner only.
    std::filesystem::permissions(folder / "settings.db", perms::others_read, std::filesystem::perm_options::add);
    EXPECT_EQ(store.integer("server"), 12);
    for (const char* file : {"credentials.db", "settings.db"}) // it holds the id by which a guest comes in
        EXPECT_EQ(std::filesystem::status(folder / file).permissions(), perms::owner_read | perms::owner_write);

    store.reset();
    // These bytes are no database. The read must give the caller's default, and the store must
    // take new values afterwards.
    files::write(folder / "settings.db", std::string(5000, '?'));
    EXPECT_EQ(store.integer("server", 3), 3);
    store.set("server", 4);
    EXPECT_EQ(store.integer("server"), 4);
}

// Stands for a full disk: no file can grow.
class FullDisk {
public:
    // Writing past the size limit raises SIGXFSZ, which ends the process by default. With the
    // signal ignored, the write fails with an error that the code under test can handle.
    FullDisk() {
        ::signal(SIGXFSZ, SIG_IGN);
        ::getrlimit(RLIMIT_FSIZE, &before_);
        // Only the soft limit drops to zero. The hard limit stays, since an ordinary process could
        // not raise it again and the destructor could not restore the old state.
        const rlimit none{0, before_.rlim_max};
        ::setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { ::setrlimit(RLIMIT_FSIZE, &before_); }

private:
    rlimit before_{};
};

// Truncating the file in place would still succeed under the limit and leave it empty, so the old
// text survives only if the new one is written elsewhere first.
TEST_F(EngineTest, AFileIsWrittenWholeOrStaysAsItWas) {
    const std::filesystem::path file = folder / "players.json";
    ASSERT_TRUE(files::write(file, "before"));
    {
        const FullDisk disk;
        EXPECT_FALSE(files::write(file, "after"));
    }
    EXPECT_EQ(files::readFile(file), "before");
}

TEST_F(EngineTest, SettingsOutliveAStartOnAFullDisk) {
    store.set("account", "zhaoyun");
    store.reset();
    // The second round shows that the first, which could not save anything, did not harm what was
    // stored before.
    for (int start = 0; start < 2; ++start) {
        const FullDisk disk;
        EXPECT_EQ(store.text("account"), "zhaoyun");
        store.set("server", 12);
        EXPECT_EQ(store.integer("server"), 12) << "for this run";
        store.reset();
    }
    EXPECT_EQ(store.text("account"), "zhaoyun");
    // A failed write must not be mistaken for a damaged file, or good settings would be set aside.
    EXPECT_FALSE(std::filesystem::exists(folder / "settings.db.broken"));
}

TEST_F(EngineTest, ADamagedPageCostsOnlyWhatStoodOnIt) {
    for (int damage = 0; damage < 2; ++damage) {
        for (int i = 100; i < 300; ++i) store.set("key" + std::to_string(i), std::string(100, 'x'));
        store.reset();
        std::string bytes = *files::readFile(folder / "settings.db");
        ASSERT_GT(bytes.size(), 5 * 4096U);
        // Overwrites the fourth block of 4096 bytes and leaves the length as it was, so the file
        // is damaged in the middle, not cut short.
        bytes.replace(3 * 4096, 4096, std::string(4096, '?'));
        files::write(folder / "settings.db", bytes);

        int left = 0;
        for (int i = 100; i < 300; ++i) left += store.has("key" + std::to_string(i));
        // A key and its value take 106 bytes, so one page holds at most 38 of the 200 entries and
        // about 160 should remain. The upper bound proves that the damage hit entries at all.
        EXPECT_GT(left, 140);
        EXPECT_LT(left, 200);
    }
    EXPECT_TRUE(std::filesystem::exists(folder / "settings.db.broken"));
    EXPECT_TRUE(std::filesystem::exists(folder / "settings.db.broken2")) << "never over the older one";
}

class UpdaterTest : public EngineTest {
protected:
    // Publishes one version and one package, lets a new updater look for them and returns its
    // result as text, empty if none came within the frames. The pages vanish on return, so later
    // checks see only what was installed.
    std::string run(const std::string& version, const std::string& package) {
        const Network::Listening pages = network().serveHttp(80, [&](const HttpRequest& request) {
            return HttpReply{.status = 200, .body = request.url.ends_with("version.txt") ? version : package};
        });
        std::string outcome;
        updater = make<Updater>(Updater::Source{.packageUrl = "http://updates/pc",
                                                .versionUrl = "http://updates/pc/version.txt",
                                                .publicKey = keys.publicKey,
                                                .folder = folder / "update",
                                                .shippedVersion = "1.9"});
        updater->onSuccess = [&] { outcome = "success"; };
        updater->onError = [&](Updater::Problem problem) { outcome = "error " + std::to_string(int(problem)); };
        updater->start();
        frames(0.2);
        return outcome;
    }
    std::string package(const std::string& version, const std::string& name, const std::string& text) const {
        return packages::seal({.version = version, .files = {{name, bytes::toBase64(text)}}}, keys.privateKey);
    }
    std::string installed(const std::string& name) const {
        return files::readFile(updater->activeFolder() / name).value_or("none");
    }
    // Made anew for each test. The updater gets the public half and package() signs with the
    // private one.
    packages::Keys keys = packages::newKeys();
    Ref<Updater> updater;
};

TEST_F(UpdaterTest, TakesSignedPackagesAndKeepsWhatTheyLeaveAlone) {
    // The published version equals the shipped one, so there is nothing to fetch. The empty
    // package is not the cause: offered with a newer version it gives problem 2, as a later test
    // shows.
    EXPECT_EQ(run("1.9", ""), "error 0");
    // Versions compare by number: as text "1.10" would sort before "1.9". The line break at the
    // end of the published version must not matter.
    EXPECT_EQ(run("1.10\n", package("1.10", "res/a.txt", "new")), "success");
    EXPECT_EQ(run("1.11", package("1.11", "res/b/c.txt", "newer")), "success");
    EXPECT_EQ(updater->installedVersion(), "1.11");
    // Package 1.11 did not contain this file, so it must have been carried over from 1.10.
    EXPECT_EQ(installed("res/a.txt"), "new");
    EXPECT_EQ(installed("res/b/c.txt"), "newer");
}

// As a power cut or the publisher's own slip leaves one.
TEST_F(UpdaterTest, ALayoutThatMakesNoSenseGivesWayToTheShippedOne) {
    ASSERT_EQ(run("2.0", package("2.0", "res/gui/denglu/denglu_0.ExportJson", "\0\0")), "success");
    files::addSearchPath(updater->activeFolder(), true);
    EXPECT_TRUE(buildLayout("res/gui/denglu/denglu_0.ExportJson")->find("bar_jindu"));
    // Building the layout gave up the whole update, not just one file. That is why 2.0 counts as
    // newer again and can be installed a second time below.
    EXPECT_EQ(updater->installedVersion(), "1.9");
    EXPECT_EQ(run("2.0", package("2.0", "res/gui/denglu/denglu_0.ExportJson", "{}")), "success") << "fetched again";
    // The update contains denglu_0 but not this file, so there is no updated copy to give up.
    EXPECT_FALSE(files::fallBack("res/gui/denglu/denglu.ExportJson")) << "shipped files stay";
}

TEST_F(UpdaterTest, AListOfFilesThatMakesNoSenseGivesWayToWhatShipped) {
    ASSERT_EQ(run("2.0", package("2.0", "res/a.txt", "new")), "success");
    files::write(folder / "update/current", "2.0\n" + std::string(300, 'a')); // no file can have such a name
    // An empty folder means that no update is active, so the same version is accepted again.
    EXPECT_EQ(updater->activeFolder(), "");
    EXPECT_EQ(run("2.0", package("2.0", "res/a.txt", "new")), "success") << "fetched again";
}

TEST_F(UpdaterTest, OneFileOfAFolderLeavesTheOthersThere) {
    const std::vector<std::string> shipped = files::namesIn("src/texts");
    // Stops the test before front() would be called on an empty list, and makes sure there are
    // other files that could go missing.
    ASSERT_GT(shipped.size(), 5u);
    ASSERT_EQ(run("2.0", package("2.0", shipped.front(), "[]")), "success");
    files::addSearchPath(updater->activeFolder(), true);
    // The updated file exists in both places but must be listed once, in its old position.
    EXPECT_EQ(files::namesIn("src/texts"), shipped);
    EXPECT_EQ(files::read(shipped.front()), "[]");
}

TEST_F(UpdaterTest, RefusesWhatIsNotThePublishersAndKeepsTheOldState) {
    ASSERT_EQ(run("2.0", package("2.0", "res/a.txt", "good")), "success");
    std::string otherSpelling = package("2.1", "res/a.txt", "bad"); // 64 bytes leave four bits of the last digit unused
    // 64 bytes are 512 bits, while 86 digits carry 516, so the last digit, at index 85, ends in
    // four zero bits and can only be A, Q, g or w. The next letter, such as B for A, differs only
    // in those spare bits, and a lenient decoder would read the same signature.
    char& lastDigit = otherSpelling[85];
    lastDigit =
        lastDigit == 'A' || lastDigit == 'Q' || lastDigit == 'g' || lastDigit == 'w' ? char(lastDigit + 1) : '?';
    std::string altered = package("2.1", "res/a.txt", "bad");
    altered.back() ^= 1;
    const std::string foreign = packages::seal({.version = "2.1"}, packages::newKeys().privateKey);
    const std::string whole = package("2.1", "res/a.txt", "bad");
    // Besides broken or foreign signatures, the list has properly signed packages that must fail
    // for their content: paths that leave the folder, bin/sh, which stays inside it but is still
    // refused, and version 1.0 offered as 2.1.
    for (const std::string& bad :
         {altered, foreign, otherSpelling, whole.substr(0, whole.size() / 2), std::string(),
          package("2.1", "../a.txt", "bad"), package("2.1", "/tmp/a", "bad"), package("2.1", "res/../../a.txt", "bad"),
          package("2.1", "bin/sh", "bad"), package("1.0", "res/a.txt", "old")}) {
        EXPECT_EQ(run("2.1", bad), "error 2");
        EXPECT_EQ(installed("res/a.txt"), "good");
    }
    // The package itself is good here. The version text is refused for its form, with a problem
    // number of its own.
    EXPECT_EQ(run("../../x", whole), "error 1");
}

} // namespace
