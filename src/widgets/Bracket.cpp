/*
 * Draws a knockout tree of eight on a layout piece. show() fills the eight places, lays the rounds
 * out in one line of ids, and from that line draws two paths into each match and one from the
 * final to the champion. inLine() and placeOf() share one numbering, 0 to 7 for the eight and 8 +
 * match for a match's winner, so both have to change together.
 */
#include "widgets/Bracket.h"

#include "widgets/FighterHead.h"
#include "widgets/Screen.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr int entrants = 8;
constexpr std::array buttons{"Button_472",     "Button_472_0",     "Button_472_1", "Button_472_1_2",
                             "Button_472_0_1", "Button_472_0_1_2", "Image_419"};

// All of them in a line: the eight first, then the winner of each match.
std::vector<std::uint64_t> inLine(const Bracket::Rounds& rounds) {
    // Each round is padded with 0 or cut to its full size, so the rounds end at 8, 12, 14 and 15
    // and a short one can't shift those after it.
    std::vector<std::uint64_t> ids;
    int end = 0, size = entrants;
    for (const std::vector<std::uint64_t>& round : rounds) {
        ids.insert(ids.end(), round.begin(), round.end());
        ids.resize(std::size_t(end += size));
        size /= 2;
    }
    return ids;
}

} // namespace

Bracket::Bracket(Widget& piece, Taps taps)
    : piece_(piece), lines_(piece.get<Widget>("pl_lines")), taps_(std::move(taps)) {
    for (int match = 0; match < matches; ++match) Screen::bind(button(match), [this, match] { taps_.match(match); });
}

Widget& Bracket::button(int match) const { return piece_.get<Widget>(buttons.at(std::size_t(match))); }

void Bracket::show(const std::vector<Entrant>& eight, const Rounds& rounds) {
    for (int i = 0; i < entrants; ++i) {
        std::function<void()> tapped;
        if (taps_.entrant) tapped = [this, i] { taps_.entrant(i); };
        showEntrant(piece_.get<Widget>("pl_entrant" + std::to_string(i + 1)),
                    std::size_t(i) < eight.size() ? eight[std::size_t(i)] : Entrant{}, std::move(tapped));
    }
    lines_.removeChildren();
    const std::vector<std::uint64_t> ids = inLine(rounds);
    for (int match = 0; match < matches; ++match) {
        // Match 4 is between 8 and 9, the winners of matches 0 and 1, and its own winner is at 12.
        // Without the test for 0, two unknown ids would be equal and their line red.
        const std::uint64_t winner = ids[std::size_t(entrants + match)];
        for (const int entrant : {2 * match, 2 * match + 1})
            line(placeOf(entrant), placeOf(entrants + match), winner != 0 && winner == ids[std::size_t(entrant)]);
    }
    const bool hasChampion = ids.back() != 0 && !eight.empty();
    // The search finds at least the last id itself. A champion who isn't among the eight so gets a
    // place past their end, and the first entrant is shown.
    const std::size_t place = std::size_t(std::ranges::find(ids, ids.back()) - ids.begin());
    const Entrant champion = hasChampion ? eight[place < eight.size() ? place : 0] : Entrant{};
    Widget& throne = piece_.get<Widget>("pl_champion");
    line(placeOf(entrants + finalMatch), lines_.toLocal(throne.worldBox().centre()), hasChampion);
    showFighter(throne, champion.leader, champion.name, [this] { taps_.match(finalMatch); });
}

Vec2 Bracket::placeOf(int entrant) const {
    const Widget& place = entrant < entrants
                              ? piece_.get<Widget>("pl_entrant" + std::to_string(entrant + 1)).get<Widget>("pl_head")
                              : button(entrant - entrants);
    return lines_.toLocal(place.worldBox().centre());
}

// Across first, then up or down to the match.
void Bracket::line(Vec2 from, Vec2 to, bool isWinners) {
    const double thickness = isWinners ? 6 : 3;
    const auto bar = [&](Vec2 a, Vec2 b) {
        Panel& bar = lines_.add(make<Panel>(), isWinners);
        bar.setBackground(isWinners ? Color{255, 0, 0} : colors::black);
        // The thickness gives the flat side its width and fills the corner: in black, (0, 0) to
        // (100, 40) becomes bars of 103 by 3 and 3 by 43.
        bar.setSize({std::abs(b.x - a.x) + thickness, std::abs(b.y - a.y) + thickness});
        bar.setPosition({(a.x + b.x) / 2, (a.y + b.y) / 2});
    };
    const Vec2 corner{to.x, from.y};
    bar(from, corner);
    bar(corner, to);
}

void showEntrant(Widget& place, const Entrant& entrant, std::function<void()> tapped) {
    showFighter(place.get<Widget>("pl_head"), entrant.leader, entrant.name, std::move(tapped));
    place.says("lbl_below", entrant.below);
}
