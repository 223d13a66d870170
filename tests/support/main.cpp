#include "engine/base/guard.h"

#include <cstdlib>
#include <gtest/gtest.h>

namespace {

// A crash report that a test doesn't expect fails the test that caused it.
class NoCrashReports : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { before_ = crashCount(); }
    void OnTestEnd(const testing::TestInfo&) override {
        if (crashCount() != before_)
            ADD_FAILURE() << "the test caused a crash report (ExpectCrashes marks those that are meant)";
    }
    int before_ = 0;
};

} // namespace

int main(int argc, char** argv) {
    setenv("SDL_AUDIODRIVER", "dummy", 0); // sounds end in their time, unheard
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new NoCrashReports);
    return RUN_ALL_TESTS();
}
