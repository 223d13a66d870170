/*
 * Checks what is left behind when guarded code throws. fail() runs a function that throws, the
 * installed hook writes a report into the folder "crash", and the phone counts how often the
 * script reporter was told. The tests then read the files and that count.
 */
#include "core/config.h"
#include "core/crash.h"
#include "core/game.h"
#include "core/session.h"
#include "engine/base/bytes.h"
#include "engine/base/guard.h"
#include "tests/core/Phone.h"
#include "tests/support/Engine.h"

#include <regex>

namespace fs = std::filesystem;

class CrashTest : public EngineTest {
protected:
    CrashTest() {
        installCrashHook();
        config.config_uuId = phone.uuid;
    }
    // The hook is shared by the whole process and would outlive this test.
    ~CrashTest() override { setCrashHook(nullptr); }
    void TearDown() override {
        // One test sets hasShownMainScene, which would keep the reporter silent in the next.
        game.reset();
        EngineTest::TearDown();
    }

    // This and its twin throw the same message, so that the place alone tells them apart. Inlined,
    // they would be missing from the backtrace.
    [[gnu::noinline]] static void breakHere() { throw std::runtime_error("no such card"); }
    [[gnu::noinline]] static void breakThere() { throw std::runtime_error("no such card"); }
    static void fail(void (*where)()) { guarded("a tap", where); }

    std::vector<fs::path> reports() const {
        std::vector<fs::path> all;
        for (const auto& entry : fs::directory_iterator(folder / "crash")) all.push_back(entry.path());
        return all;
    }

    const ExpectCrashes expected;
    Phone phone;
};

TEST_F(CrashTest, WritesWhoWhenAndWhere) {
    fail(&breakHere);
    ASSERT_EQ(reports().size(), 1u);
    const std::string time = std::to_string(clock.wallMilliseconds()), text = *files::readFile(reports()[0]);
    const std::string head =
        "CRASH_TIME:" + time + "\nUSER_ID:" + bytes::md5("phone-1") + "\nCPP_ERROR:a tap: no such card\n";
    ASSERT_TRUE(text.starts_with(head)) << text;
    const std::string trace = text.substr(head.size());
    EXPECT_NE(trace.find("breakHere"), std::string::npos) << trace;
    // The name begins with the digest of the trace, without time or user, so the same place can be
    // known again.
    const std::regex name(bytes::md5(trace) + "_" + time + "_[0-9]+\\.txt");
    EXPECT_TRUE(std::regex_match(reports()[0].filename().string(), name)) << reports()[0];
}

TEST_F(CrashTest, WritesEachPlaceOnceAndTellsTheReporterUntilTheMainSceneShows) {
    fail(&breakHere);
    fail(&breakHere);
    EXPECT_EQ(reports().size(), 1u);
    // The second failure wrote no file but was still told. Once the main scene has shown it is the
    // other way round: a new file, and the count stays at 2.
    EXPECT_EQ(phone.scriptErrors, 2);
    game.hasShownMainScene = true;
    fail(&breakThere);
    EXPECT_EQ(reports().size(), 2u);
    EXPECT_EQ(phone.scriptErrors, 2);
}

TEST_F(CrashTest, NamesTheAccountOnceItIsKnown) {
    const auto names = [this](const std::string& who) {
        const std::vector<fs::path> all = reports();
        // The line breaks on both sides make an empty name match an empty id and not the start of
        // a longer one.
        return std::ranges::any_of(all, [line = "\nUSER_ID:" + who + "\n"](const fs::path& report) {
            return files::readFile(report)->find(line) != std::string::npos;
        });
    };
    config.config_uuId = "";
    fail(&breakHere);
    EXPECT_TRUE(names("")) << "nobody is known yet";
    AccountLoginData = AccountLogin::Answer{.dwAccId = 4711};
    fail(&breakThere);
    EXPECT_TRUE(names("4711"));
}

TEST_F(CrashTest, WithoutItsFolderTheGameGoesOnAllTheSame) {
    fs::remove_all(folder / "crash");
    // A plain file holds the name, so no folder can be made there.
    files::write(folder / "crash", "in the way");
    fail(&breakHere);
    EXPECT_EQ(phone.scriptErrors, 1);
}
