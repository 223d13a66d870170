#pragma once

#include "engine/ui/Widget.h"
#include "tables/CharId.h"

#include <array>
#include <functional>
#include <string>
#include <vector>

// A player who is among the last eight of a contest.
struct Entrant {
    CharId leader{}; // none: nobody
    std::string name{};
    std::string below{}; // the group, or the home server
};

// The last eight of a contest and how they go on: a line leads from each to their match, in red from whoever has won
// it. Matches count from 0: four quarter-finals, two semi-finals, the final. The layout piece "bracket" is its look:
//
//   {"use": "bracket", "name": "pl_bracket", "top": 20}
//
//   Bracket bracket_{get<Widget>("pl_bracket"), {.match = [this](int match) { openReports(match); }}};
//   bracket_.show(eight, {idsOfEight, idsOfFour, idsOfTwo, {champion}});
class Bracket {
public:
    static constexpr int matches = 7, finalMatch = 6;
    struct Taps {
        std::function<void(int match)> match{}; // also that on the champion, for the final
        std::function<void(int entrant)> entrant{};
    };
    // Who stands in each round: the eight, the four, the two and the champion, each with a number of their own. What
    // isn't known yet is 0, or missing at the end.
    using Rounds = std::array<std::vector<std::uint64_t>, 4>;

    Bracket(Widget& piece, Taps taps);
    void show(const std::vector<Entrant>& eight, const Rounds& rounds);
    Widget& button(int match) const;

private:
    Vec2 placeOf(int entrant) const; // of the eight first, then of the winners of each match
    void line(Vec2 from, Vec2 to, bool isWinners);

    Widget &piece_, &lines_;
    Taps taps_;
};

void showEntrant(Widget& place, const Entrant& entrant, std::function<void()> tapped = {}); // in the piece "entrant"
