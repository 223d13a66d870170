/*
 * Checks the small tools the engine rests on: counted references, the guard around failing code,
 * work done ahead by other threads, and the handling of texts, bytes and file names. The tests
 * don't share anything; those that need a crash hook or workers set them up and take them away
 * themselves.
 */
#include "engine/base/Ref.h"
#include "engine/base/ahead.h"
#include "engine/base/bytes.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/guard.h"
#include "engine/base/utf8.h"

#include <atomic>
#include <chrono>
#include <future>
#include <gtest/gtest.h>
#include <optional>
#include <thread>

// Outside the unnamed namespace: only such names can be told from an address.
[[gnu::noinline]] void readBrokenRow() { throw std::runtime_error("bad row"); }

namespace {

struct Thing : Object {
    // The early reference is the first and goes before make() holds one of its own; the object
    // mustn't end with it.
    Thing() : self(this) { const Ref<Thing> early(this); }
    Weak<Thing> self;
};

TEST(Ref, WeakWorksInConstructorsAndEndsWithItsObject) {
    Ref<Thing> thing = make<Thing>();
    Weak<Thing> weak = thing.get();
    EXPECT_EQ(thing->self.get(), thing.get());
    thing = nullptr;
    EXPECT_FALSE(weak);
    EXPECT_THROW(weak->self.get(), EmptyHandle);
}

TEST(Guard, ReportsThePlaceOfTheThrowAndGoesOn) {
    std::vector<CrashReport> reports;
    // The hook writes into a local list, so the former one is put back before an assertion can
    // leave the test.
    const CrashHook before = setCrashHook([&](const CrashReport& report) { reports.push_back(report); });
    const ExpectCrashes expected;
    EXPECT_FALSE(guarded("a touch", [] { readBrokenRow(); }));
    setCrashHook(before);
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].message, "a touch: bad row");
    EXPECT_NE(reports[0].backtrace.find("readBrokenRow"), std::string::npos) << reports[0].backtrace;
}

TEST(Ahead, EverythingIsMadeOnceWithOthersAtWorkOrWithout) {
    for (const int others : {0, 3}) {
        // With no workers, whoever asks for the bytes makes them.
        std::optional<ahead::Workers> workers(others);
        std::atomic<int> made = 0;
        std::vector<ahead::Bytes> wanted;
        for (int i = 0; i < 200; ++i)
            wanted.push_back(ahead::begin([i, &made] {
                ++made;
                return std::to_string(i);
            }));
        for (int i = 0; i < 200; ++i) {
            // The second hundred may be partly made, in hand or untouched at this point; each must
            // still come out right, and the count shows that none was made twice.
            if (i == 100) workers.reset(); // the game goes on without them
            EXPECT_EQ(wanted[std::size_t(i)](), std::to_string(i));
        }
        EXPECT_EQ(made, 200);
    }
}

TEST(Ahead, WhoeverLeavesBeginsNothingMore) {
    // A single worker: while it sleeps in the first job, the second has to wait.
    std::optional<ahead::Workers> workers(1);
    std::promise<void> begun;
    std::atomic<bool> isMade = false;
    const ahead::Bytes slow = ahead::begin([&begun] {
        begun.set_value();
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        return std::string();
    });
    const ahead::Bytes next = ahead::begin([&isMade] {
        isMade = true;
        return std::string("next");
    });
    // Without this wait the worker might be gone before it had taken the first job, and the test
    // would show nothing.
    begun.get_future().wait();
    workers.reset();
    EXPECT_FALSE(isMade) << "the game's end waits for it";
    // Ready here means that asking won't wait for another thread; the bytes are made by the call
    // below.
    EXPECT_TRUE(next.areReady()) << "nobody else has it in hand";
    EXPECT_EQ(next(), "next");
}

TEST(Ahead, WhatCantBeMadeFailsWhereItIsAskedFor) {
    const ahead::Workers workers(1);
    const ahead::Bytes broken = ahead::begin([]() -> std::string { throw std::runtime_error("no such picture"); });
    EXPECT_EQ(ahead::begin([] { return std::string("next"); })(), "next");
    // The exception of the worker's job is kept and thrown to the one who asks for the result.
    EXPECT_THROW(broken(), std::runtime_error);
}

TEST(Format, FillsWhatTheTextAsksFor) {
    // Numbers may come as text and are still padded. A placeholder without a value stays as it is,
    // and %n is neither filled nor uses up the 4. 2.25 lies exactly between 2.2 and 2.3 and goes
    // to the even digit.
    const struct {
        const char* pattern;
        std::vector<FormatArg> values;
        const char* text;
    } cases[] = {
        {"%d级 %s", {12, "刘备"}, "12级 刘备"},
        {"%s/%s", {3, 0.5}, "3/0.5"},
        {"%02d:%02d", {5, "7"}, "05:07"},
        {"100%% %d", {1}, "100% 1"},
        {"成功率50%。", {}, "成功率50%。"},
        {"%d %d", {1}, "1 %d"},
        {"%n%d", {4}, "%n4"},
        {"%.1f", {2.25}, "2.2"},
    };
    for (const auto& c : cases) EXPECT_EQ(format(c.pattern, c.values), c.text) << c.pattern;
}

TEST(Utf8, CutsAtCharacterBorders) {
    // Each of these characters has three bytes: five bytes hold one of them, and the two left over
    // are dropped.
    EXPECT_EQ(utf8::firstBytes("关云长", 5), "关");
    EXPECT_EQ(utf8::firstCharacters("a关云长", 2), "a关");
    // The two bytes of the broken character count one each, which makes four.
    EXPECT_EQ(utf8::length("关\xE4\xBA长"), 4u);
    EXPECT_EQ(utf8::repaired("a\xFF"), "a\xEF\xBF\xBD");
}

TEST(Bytes, KnownDigestsAndLimits) {
    EXPECT_EQ(bytes::md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(bytes::fromBase64(bytes::toBase64("ab")), "ab");
    EXPECT_FALSE(bytes::fromBase64("a!=="));
    const std::string text(100'000, 'x');
    const std::string stream = bytes::compress(text);
    EXPECT_EQ(bytes::inflate(stream, text.size()), text);
    // One byte too few in the limit gives nothing at all rather than a shortened text.
    EXPECT_FALSE(bytes::inflate(stream, text.size() - 1));
    EXPECT_FALSE(bytes::inflate(stream.substr(0, stream.size() - 9), 1 << 20));
    EXPECT_FALSE(bytes::inflate("garbage", 100));
}

TEST(Files, NamesThatLeadOutsideAreNeverFound) {
    for (const char* name : {"../main/CMakeLists.txt", "/etc/passwd", "a/../../x", ""})
        EXPECT_FALSE(files::staysInside(name));
    // Two dots within a name are no step upwards.
    EXPECT_TRUE(files::staysInside("res/music/a..b.mp3"));
}

} // namespace
