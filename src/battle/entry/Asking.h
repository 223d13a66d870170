#pragma once

#include "core/ZuGameRet.h"
#include "core/lr.h"
#include "core/perLogin.h"
#include "engine/scene/Director.h"

#include <memory>
#include <vector>

// A request that a battle can't go on without: it is sent again until it goes out, and once more when it was lost with
// its link. Taking the Asking away ends it; an answer that comes after that is still booked by its handler.
class Asking {
public:
    template <class Message>
    Asking(const Message& message, std::function<void(int result)> ended, RequestCore::Options options = {false})
        : work_(std::make_shared<Work>()) {
        work_->ended = std::move(ended);
        work_->attempt = [message, options, work = std::weak_ptr(work_)] {
            return lr.req(message, options, [work](int result) {
                if (const auto kept = work.lock()) kept->hear(result);
            });
        };
        const auto tick = [work = work_.get()] {
            if (!work->isOut) work->isOut = work->attempt();
        };
        tick();
        work_->again = Polling(secondsBetween, tick);
    }

    // The battle is left: what is still to be asked goes out all the same, unless the login ends.
    void goOnAlone() {
        if (!work_->again.isRunning()) return;
        work_->ended = [work = work_.get()](int) {
            std::erase_if(left_, [work](const auto& one) { return one.get() == work; });
        };
        left_.push_back(work_);
    }

private:
    static constexpr double secondsBetween = 0.25;

    struct Work : std::enable_shared_from_this<Work> {
        std::function<void(int result)> ended;
        std::function<bool()> attempt;
        bool isOut = false;
        Polling again;

        void hear(int result) {
            if (result == noAnswer) {
                isOut = false;
                return;
            }
            const auto stays = shared_from_this();
            again.stop();
            ended(result);
        }
    };
    static inline PerLogin<std::vector<std::shared_ptr<Work>>> left_;
    std::shared_ptr<Work> work_;
};
