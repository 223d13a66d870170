/*
 * Runs functions that make strings on worker threads, or on the asking thread when no worker got
 * there first. A job is shared between the handle that wants the result and a queue that only
 * refers to it weakly; workers take jobs from the front, and the handle's call runs the same job
 * or waits for it. A once flag in the job settles who does the work. Workers must be there before
 * a job is begun, or it is left to whoever asks for it.
 */
#include "engine/base/ahead.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <exception>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

class ahead::Job {
public:
    explicit Job(std::function<std::string()> make) : make_(std::move(make)) {}
    void run() {
        // A second caller blocks here until the first is done. When make_ throws, the flag stays
        // unset, so the next caller runs it again and gets the exception itself.
        std::call_once(once_, [this] {
            bytes_ = make_();
            // Frees what the function had captured, which may be large.
            make_ = nullptr;
        });
    }
    std::string take() {
        run();
        return std::move(bytes_);
    }
    std::atomic<bool> isInHand = false; // of one of the workers, or waits for one

private:
    std::once_flag once_;
    std::function<std::string()> make_;
    std::string bytes_;
};

namespace {

using ahead::Job;

// The jobs that nobody has begun, oldest first: what was asked for first is drawn first.
class Queue {
public:
    void add(const std::shared_ptr<Job>& job) {
        const std::lock_guard lock(mutex_);
        if (threads_.empty()) return;
        // Set under the lock and before the push, so that a worker can't clear it first.
        job->isInHand = true;
        waiting_.push_back(job);
        news_.notify_one();
    }
    void open(int threads) {
        for (int i = 0; i < threads; ++i) threads_.emplace_back([this](const std::stop_token& end) { work(end); });
    }
    bool isOpen() const { return !threads_.empty(); }
    void close() {
        for (std::jthread& thread : threads_) thread.request_stop();
        // Destroying the threads joins them, after any job they are in. From here on no worker
        // touches the list, so it needs no lock below.
        threads_.clear();
        // Jobs nobody began are given back: their handles count as ready, and whoever asks makes
        // them.
        for (const std::weak_ptr<Job>& waiting : std::exchange(waiting_, {}))
            if (const auto job = waiting.lock()) job->isInHand = false;
    }

private:
    void work(const std::stop_token& end) {
        std::unique_lock lock(mutex_);
        // The wait can end with jobs waiting although a stop was requested; the second check keeps
        // a closing worker from beginning another.
        while (news_.wait(lock, end, [this] { return !waiting_.empty(); }) && !end.stop_requested()) {
            // Null when every handle has been dropped; the job is then skipped.
            const std::shared_ptr<Job> job = waiting_.front().lock();
            waiting_.pop_front();
            // Making may take long, and begin() needs this mutex to add more.
            lock.unlock();
            try {
                if (job) job->run();
            } catch (const std::exception&) { // whoever asks for it meets the same
            }
            if (job) job->isInHand = false;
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

// Bytes already at hand become a job that is never queued, so they count as ready at once.
ahead::Bytes::Bytes(std::string made)
    : Bytes(std::make_shared<Job>([made = std::move(made)]() mutable { return std::move(made); })) {}
bool ahead::Bytes::areReady() const { return !job_->isInHand; }
std::string ahead::Bytes::operator()() const { return job_->take(); }

ahead::Bytes ahead::begin(std::function<std::string()> make) {
    const auto job = std::make_shared<Job>(std::move(make));
    queue.add(job);
    return Bytes(job);
}

ahead::Workers::Workers(int count) { queue.open(count); }
ahead::Workers::~Workers() { queue.close(); }
bool ahead::Workers::areThere() { return queue.isOpen(); }
