/*
 * Draws every number from one generator, seeded by the system at the start, so that seed fixes all
 * draws after it.
 */
#include "engine/base/random.h"

#include <random>
#include <utility>

namespace chance {
namespace {
std::mt19937_64 source{std::random_device{}()};
}

void seed(std::uint64_t value) { source.seed(value); }

int between(int low, int high) {
    // For an empty list oneOf asks for 0 to -1; swapped, that is a valid range, and `at` then
    // throws.
    if (low > high) std::swap(low, high);
    return std::uniform_int_distribution<int>(low, high)(source);
}

double fraction() { return std::uniform_real_distribution<double>(0, 1)(source); }

} // namespace chance
