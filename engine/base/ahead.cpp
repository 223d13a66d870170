#include "engine/base/ahead.h"

#include <condition_variable>
#include <deque>
#include <exception>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace {

class Job {
public:
    explicit Job(ahead::Bytes make) : make_(std::move(make)) {}
    void run() {
        std::call_once(once_, [this] {
            bytes_ = make_();
            make_ = nullptr;
        });
    }
    std::string take() {
        run();
        return std::move(bytes_);
    }

private:
    std::once_flag once_;
    ahead::Bytes make_;
    std::string bytes_;
};

// The jobs that nobody has begun, oldest first: what was asked for first is drawn first.
class Queue {
public:
    void add(const std::shared_ptr<Job>& job) {
        const std::lock_guard lock(mutex_);
        if (threads_.empty()) return;
        waiting_.push_back(job);
        news_.notify_one();
    }
    void open(int threads) {
        for (int i = 0; i < threads; ++i) threads_.emplace_back([this](const std::stop_token& end) { work(end); });
    }
    void close() {
        for (std::jthread& thread : threads_) thread.request_stop();
        threads_.clear();
        waiting_.clear();
    }

private:
    void work(const std::stop_token& end) {
        std::unique_lock lock(mutex_);
        while (news_.wait(lock, end, [this] { return !waiting_.empty(); })) {
            const std::shared_ptr<Job> job = waiting_.front().lock();
            waiting_.pop_front();
            lock.unlock();
            try {
                if (job) job->run();
            } catch (const std::exception&) { // whoever asks for it meets the same
            }
            lock.lock();
        }
    }

    std::mutex mutex_;
    std::condition_variable_any news_;
    std::deque<std::weak_ptr<Job>> waiting_;
    std::vector<std::jthread> threads_;
};
Queue queue;

} // namespace

ahead::Bytes ahead::begin(Bytes make) {
    const auto job = std::make_shared<Job>(std::move(make));
    queue.add(job);
    return [job] { return job->take(); };
}

ahead::Workers::Workers(int count) { queue.open(count); }
ahead::Workers::~Workers() { queue.close(); }
