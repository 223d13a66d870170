#pragma once

#include "model/messages/GroupRecord.h"
#include "server/Course.h"
#include "server/people.h"

// The last eight of a contest, who fight until one is left. Each fight is a real one, in the form of the day: the
// strongest wins more often than the others, but nobody can know.
struct Knockout {
    static constexpr std::size_t eight = 8, matches = 7; // match 0 is the first quarter-final, 6 the final
    static constexpr std::size_t champion = eight + matches - 1;

    std::vector<OtherPlayer> fighters{}; // whoever leads several teams stands here with each, one after the other
    // The eight, then who has won each match: places 8 to 11, 12 and 13, the champion.
    std::vector<std::uint32_t> left{};
    int seed = 0;
    FIELDS(fighters, left, seed)

    void begin(std::vector<OtherPlayer> lastEight, int fightsAMatch = 1); // whoever wins more of them goes on
    const OtherPlayer& fighter(std::size_t place) const;
    bool isIn(std::size_t match, std::uint32_t player) const;
    std::size_t roundsOf(std::uint32_t player) const;                  // 0: not among the eight; 4: the champion
    GroupRecord fight(std::size_t match, std::size_t index = 0) const; // the same each time it is watched

    static std::size_t matchesFought(Course::Phase phase);

private:
    const OtherPlayer& team(std::size_t place, std::size_t index) const;
};
