#pragma once

#include <functional>

// What belongs to one login: nothing of it reaches the next player on this device.
//
//   inline PerLogin<Chat> chat; // a Chat like any other, until the login scene comes
//
// Answers, but for those of the login itself, count among it by themselves.
namespace perLogin {

void onForget(std::function<void()> forget); // before main() begins
void forgetAll();

} // namespace perLogin

template <class T> class PerLogin : public T {
public:
    PerLogin() {
        perLogin::onForget([this] { *this = T{}; });
    }
    PerLogin(const PerLogin&) = delete;
    PerLogin& operator=(const PerLogin&) = delete;
    using T::operator=;
};
