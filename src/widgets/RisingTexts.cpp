/*
 * Queues rising words by giving each text a delay of its own, after which it shows, rises, fades
 * and removes itself.
 */
#include "widgets/RisingTexts.h"

#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "engine/scene/Action.h"
#include "engine/ui/Widget.h"

#include <algorithm>

void RisingTexts::say(const std::string& words, Color color) {
    constexpr double pause = 0.4, rise = 304, riseSeconds = 2.5, fadeSeconds = 0.4;
    // Three calls at second 10 start at 10, 10.4 and 10.8. After a silence now is the later one,
    // and the words start at once.
    const double now = theClock().steadySeconds(), start = std::max(now, nextStart_);
    nextStart_ = start + pause;
    const TextStyle style{.size = 40, .color = color, .outline = 2, .outlineColor = {20, 10, 6}};
    Text& text = add(make<Text>(words, style));
    // The middle is taken from the parent's size, so this node has to be added before it speaks.
    if (parent()) text.setPosition({parent()->size().width / 2, parent()->size().height / 2});
    text.setVisible(false);
    text.run(
        sequence({delay(start - now), show(), moveBy(riseSeconds, {0, rise}), fadeOut(fadeSeconds), removeSelf()}));
}

void RisingTexts::sayChange(const std::string& words, double change) {
    // Only a gain needs its sign added; a loss brings its own minus.
    if (change != 0) say(words + (change > 0 ? "+" : "") + shortNumber(change), change > 0 ? gain : loss);
}
