/*
 * Moves a strip of cards past a window like an endless reel. turnTo() keeps the offset within one
 * ring, and spinTo() drives it until the wanted card stands in the middle.
 */
#include "screens/harem/SlotReel.h"

#include "engine/scene/Action.h"
#include "model/inventory.h"
#include "widgets/icons.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double step = 120; // from one beauty to the next
constexpr int inView = 3;

} // namespace

SlotReel::SlotReel(Widget& window, const std::vector<CharId>& cards)
    : window_(window), strip_(window.add(make<Panel>())), cards_(cards) {
    strip_.setAnchor({0, 0});
    strip_.setSize({0, 0});
    // Needs at least one card. Five cards make 8 icons and a ring of 600: there the copy of the
    // first stands where the first stood at 0, so the jump back isn't seen.
    for (std::size_t i = 0; i < cards.size() + inView; ++i) { // the first ones again, below the last
        Widget& icon = strip_.add(getMinCardNode(getCardForID(cards[i % cards.size()]), 0,
                                                 {.showsName = true, .shines = false, .showsOccupation = false}));
        icon.setAnchor({0.5, 0.5});
        icon.setPosition({window.size().width / 2, window.size().height / 2 + step * (1 - double(i))});
    }
    turnTo(0);
}

double SlotReel::ring() const { return step * double(cards_.size()); }

void SlotReel::turnTo(double way) {
    way_ = std::fmod(way, ring());
    strip_.setPosition({0, way_});
}

void SlotReel::spinTo(CharId card, double seconds) {
    constexpr int rounds = 3;
    const auto found = std::ranges::find(cards_, card);
    const auto index = found == cards_.end() ? 0 : found - cards_.begin();
    // Of five cards, index 2 rests at 120 and index 0 at 480, where its copy is centred. An
    // unknown card counts as the first.
    const double rest = std::fmod(step * double(index - 1) + ring(), ring()); // the one above shows first
    strip_.stopActions();
    strip_.run(easeInOut(progress(seconds, [this, from = way_, all = rest + rounds * ring() - way_](
                                               double share) { turnTo(from + all * share); }),
                         seconds / 2));
}
