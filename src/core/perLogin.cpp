/*
 * Collects the resets and runs them in order of registration; the function-local list is there
 * before the first object registers.
 */
#include "core/perLogin.h"

#include <vector>

namespace perLogin {

static std::vector<std::function<void()>>& all() {
    static std::vector<std::function<void()>> forget;
    return forget;
}

void onForget(std::function<void()> forget) { all().push_back(std::move(forget)); }
void forgetAll() {
    for (const auto& forget : all()) forget();
}

} // namespace perLogin
