#pragma once

#include "core/ZuGameRet.h"
#include "core/lr.h"
#include "engine/scene/Director.h"

#include <memory>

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
    std::shared_ptr<Work> work_;
};
