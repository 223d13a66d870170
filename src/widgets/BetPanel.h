#pragma once

#include "widgets/Bracket.h"
#include "widgets/ChoiceGroup.h"

#include <array>
#include <cstdint>
#include <functional>
#include <vector>

// Who will be the champion? The player ticks one of the last eight and chooses one of three stakes. What comes of it is
// the page's affair. The layout piece "bets" is its look:
//
//   {"use": "bets", "name": "pl_bets", "top": 20}
//
//   BetPanel bets_{get<Widget>("pl_bets"), {10'000, 50'000, 100'000}, [this] { bet(bets_.entrant(), bets_.stake()); }};
//   bets_.show(eight);
//   bets_.lock(3, 50'000); // the bet that stands
class BetPanel {
public:
    static constexpr int none = -1;

    BetPanel(Widget& piece, const std::array<std::int64_t, 3>& stakes, std::function<void()> confirm);
    BetPanel(const BetPanel&) = delete;
    BetPanel& operator=(const BetPanel&) = delete;

    void show(const std::vector<Entrant>& eight); // nothing is chosen
    void lock();                                  // what is chosen stays, and can only be seen
    void lock(int entrant, std::int64_t stake);
    void choose(std::int64_t stake);

    int entrant() const { return entrant_; } // from 0, or none
    std::int64_t stake() const { return stake_.chosen() == none ? 0 : stakes_[std::size_t(stake_.chosen())]; }

private:
    CheckBox& box(int entrant) const;
    void tapped(int entrant);
    void setOpen(bool on);

    Widget& piece_;
    const std::array<std::int64_t, 3> stakes_;
    int entrant_ = none;
    ChoiceGroup stake_;
};
