#pragma once

#include "engine/ui/Widget.h"

#include <vector>

// Puts widgets where their Place or their panel's arrangement says. A change only notes the widget; the work is done
// when a size is next read, so that a screen of many widgets is arranged once. The rows of a list wait longer: until
// somebody reads a size within the list, as drawing does.
class Arranger {
public:
    void note(Widget& widget);
    void finish();
    void finish(const Widget& asked); // also the list that it stands in

    // For those who line up widgets by a rule of their own.
    static std::vector<Widget*> widgetsIn(const Node& node);
    static void resize(Widget& widget, Size room);
    // Puts its lower left corner there. A widget that code has moved since the last time stays moved by as much, so
    // that no animation is undone.
    static void moveTo(Widget& widget, std::optional<double> left, std::optional<double> low);

private:
    static void arrange(Widget& widget);
    static void settle(Widget& widget, Size room);

    std::vector<Weak<Widget>> due_, lists_;
    bool running_ = false;
};

extern Arranger arranger;
