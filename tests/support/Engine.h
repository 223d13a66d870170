#pragma once

#include "engine/App.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/random.h"
#include "engine/net/Network.h"
#include "engine/scene/Director.h"

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <gtest/gtest.h>
#include <string>
#include <unistd.h>

// A fresh engine for each case: a clock that only frames move, in one time zone, one seed, a network in memory, an
// empty writable folder.
class EngineTest : public testing::Test {
protected:
    EngineTest() {
        resetEngine();
        setenv("TZ", "UTC", 1);
        tzset();
        setClock(&clock);
        chance::seed(1);
        files::setWritablePath(folder);
        setNetwork(makeMemoryNetwork());
    }
    void TearDown() override { // before the members of the case itself go
        resetEngine();
        setNetwork(nullptr);
        setClock(nullptr);
        std::filesystem::remove_all(folder);
    }

    void frame(double seconds = Director::frameSeconds) {
        clock.advance(seconds);
        director.frame(seconds);
    }
    void frames(double seconds) {
        for (double done = 0; done < seconds - 1e-9; done += Director::frameSeconds) frame();
    }

    ManualClock clock;
    std::filesystem::path folder = memoryFolder() / ("torvane-test-" + std::to_string(::getpid()));

private:
    static std::filesystem::path memoryFolder() { // the stores would wait for a disk again and again
        return std::filesystem::exists("/dev/shm") ? "/dev/shm" : std::filesystem::temp_directory_path();
    }
};
