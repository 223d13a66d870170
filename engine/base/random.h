#pragma once

#include <cstdint>
#include <vector>

// The one source of chance on the client: what only looks random (where a spark flies, which tip shows). The server
// decides everything that counts. Tests seed it and get the same run again.
namespace chance {

void seed(std::uint64_t value);
int between(int low, int high); // both may come up
double fraction();              // from 0 to just below 1

template <class T> const T& oneOf(const std::vector<T>& list) {
    return list.at(std::size_t(between(0, int(list.size()) - 1)));
}

} // namespace chance
