#pragma once

#include "core/MLayoutProt.h"
#include "engine/ui/Widget.h"

// Sends what a button asks for, and lets the button rest until the answer has come: two taps ask once. A refusal's text
// shows unless `refused` takes care of it. Says whether the request went out.
//
//   askOnce(*this, get<Widget>("btn_sweep"), SaoDang{stage, 1}, [this](const SaoDang::Answer& won) { show(won); });
template <class Message>
bool askOnce(MLayoutProt& page, Widget& button, const Message& message,
             std::function<void(const typename Message::Answer&)> accepted,
             std::function<void(int result)> refused = {}, RequestCore::Options options = {true}) {
    const auto wake = [button = Weak<Widget>(&button)] {
        if (button) button->setTouchable(true);
    };
    const bool isSent = page.send(
        message,
        [wake, accepted = std::move(accepted)](const typename Message::Answer& answer) {
            wake();
            accepted(answer);
        },
        [wake, refused = std::move(refused)](int result) {
            wake();
            refused ? refused(result) : lr.tellRefusal(result);
        },
        options);
    if (isSent) button.setTouchable(false);
    return isSent;
}
