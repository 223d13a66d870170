#pragma once

#include "model/messages/GroupRecord.h"
#include "server/Course.h"
#include "server/people.h"

// The last eight of a contest, who fight until one is left. Each fight is a real one, in the form of the day: the
// strongest wins more often than the others, but nobody can know.
struct Knockout {
    static constexpr std::size_t eight = 8, matches = 7; // match 0 is the first quarter-final, 6 the final

    std::vector<OtherPlayer> fighters{};
    std::vector<std::uint32_t>
        left{}; // the eight, then who has won each match: places 8 to 11, 12 and 13, the champion
    int seed = 0;
    FIELDS(fighters, left, seed)

    void begin(std::vector<OtherPlayer> lastEight, int fightsAMatch = 1); // whoever wins more of them goes on
    const OtherPlayer& fighter(std::size_t place) const;
    GroupRecord fight(std::size_t match, std::size_t index = 0) const; // the same each time it is watched

    static std::size_t matchesFought(Course::Phase phase);
};
