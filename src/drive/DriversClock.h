#pragma once

#include "engine/base/clock.h"

#include <cstdint>

// The device's clock while the game is driven: it moves with the frames, and goes on while the device sleeps.
class DriversClock : public Clock {
public:
    explicit DriversClock(std::int64_t startMilliseconds)
        : frames_(theClock()), wallAhead_(startMilliseconds - frames_.wallMilliseconds()) {
        setClock(this);
    }
    ~DriversClock() override { setClock(&frames_); }
    DriversClock(const DriversClock&) = delete;

    void sleep(double seconds) { slept_ += seconds; }
    std::int64_t wallMilliseconds() const override {
        return frames_.wallMilliseconds() + wallAhead_ + std::int64_t(slept_ * 1000);
    }
    double steadySeconds() const override { return frames_.steadySeconds() + slept_; }

private:
    const Clock& frames_;
    std::int64_t wallAhead_;
    double slept_ = 0;
};
