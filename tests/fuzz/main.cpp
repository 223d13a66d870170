// Feeds a target with damaged copies of its samples for some seconds: `fuzz_layout 3`. A second number repeats the
// input with which a run has failed, and writes it out.
#include "tests/fuzz/fuzz.h"

#include <chrono>
#include <cstdlib>
#include <iostream>
#include <random>

namespace {

std::string damaged(const std::vector<std::string>& samples, unsigned number) {
    std::mt19937 random(number);
    const auto below = [&random](std::size_t limit) { return limit == 0 ? 0 : random() % limit; };
    std::string input = samples[below(samples.size())];
    for (std::size_t times = 1 + below(6); times > 0; --times) {
        const std::string& other = samples[below(samples.size())];
        const std::size_t at = below(input.size() + 1), from = below(other.size() + 1);
        switch (below(5)) {
        case 0: input.insert(at, 1, char(below(256))); break;
        case 1: input.erase(at, below(12)); break;
        case 2: input.insert(at, other, from, below(60)); break;
        case 3: input.replace(at, below(9), std::to_string(int(below(1u << 31)) - (1 << 30)) + "e9"); break;
        default:
            if (at < input.size()) input[at] = char(input[at] ^ (1 << below(8)));
        }
    }
    return input;
}

unsigned current = 0;

} // namespace

int main(int argc, char** argv) {
    const std::vector<std::string> sound = samples();
    if (argc > 2) {
        const std::string input = damaged(sound, unsigned(std::atoi(argv[2])));
        std::cout << input << std::endl;
        take(input);
        return 0;
    }
    std::atexit([] { std::cout << current << " inputs\n"; });
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(argc > 1 ? std::atoi(argv[1]) : 3);
    for (const std::string& input : sound) take(input);
    for (; std::chrono::steady_clock::now() < end; ++current) {
        if (current % 256 == 0) std::cout << "from input " << current << std::endl; // the last line tells where it fell
        take(damaged(sound, current));
    }
}
