#pragma once

#include <functional>
#include <memory>
#include <string>

// Bytes that are made beside the game by the time they are needed: the pixels of pictures, above all. Who can't do
// without them sooner makes them himself, or waits for the one who has begun.
namespace ahead {

class Job;

class Bytes {
public:
    Bytes(std::string made);
    explicit Bytes(std::shared_ptr<Job> job) : job_(std::move(job)) {}
    bool areReady() const;          // false while others have them in hand: taking them would take its time
    std::string operator()() const; // to be asked once

private:
    std::shared_ptr<Job> job_;
};

// `make` may touch nothing that the game changes. Nobody makes what has been let go meanwhile.
Bytes begin(std::function<std::string()> make);

// As long as one lives, others work beside the game; without, everything is made when it is asked for.
class Workers {
public:
    explicit Workers(int count);
    ~Workers();
    Workers(const Workers&) = delete;
    Workers& operator=(const Workers&) = delete;
    static bool areThere();
};

} // namespace ahead
