#pragma once

#include "engine/base/ahead.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>

// Puts large pictures on the GPU from a thread of its own: fresh memory there takes its time, most of all
// where the processor draws. Its context shares what it makes with the canvas's.
class Loader {
public:
    // Makes that context current in the thread that calls it, as long as what it gives lives.
    using Enter = std::function<std::shared_ptr<void>()>;
    explicit Loader(Enter enter);

    struct Order {
        int width, height;
        ahead::Bytes pixels;
        std::atomic<unsigned> texture = 0; // until it is there
    };
    std::shared_ptr<const Order> put(int width, int height, ahead::Bytes pixels);

private:
    void work(const std::stop_token& end);

    Enter enter_;
    std::mutex mutex_;
    std::condition_variable_any news_;
    std::deque<std::shared_ptr<Order>> waiting_;
    std::jthread thread_; // the last: it needs the others
};
