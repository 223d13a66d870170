#pragma once

#include "core/Message.h"

// How the stores of the answers come to be. Only the files that hold them for all others include this: session.cpp, and
// all_model.cpp, which the build writes; `used` keeps each function there.
template <class Message> [[gnu::used]] Reply<Message>::Reply() {
    current = this;
    catalogue::Entry{Message::info()};
    answers::onStore(
        Message::info(),
        [this](const Json& json) {
            Answer fresh{};
            read(json, fresh);
            if constexpr (requires { &Message::mayReplace; })
                if (answer_ && !Message::mayReplace(*answer_, fresh)) return;
            answer_ = std::move(fresh);
        },
        [this] { answer_.reset(); });
}

template <class Message> Reply<Message>::~Reply() {}
