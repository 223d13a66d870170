#pragma once

#include "engine/ui/Scroll.h"
#include "model/messages/cards.h"
#include "model/spirits.h"

#include <functional>
#include <vector>

// What the growing spirit is fed: all that it may eat stands in a line, and a tap picks a piece or puts it back.
class SpiritMeal {
public:
    SpiritMeal(ListView& list, std::function<void()> changed) : list_(list), changed_(std::move(changed)) {}
    bool lay(const MeachineInfo& eater); // anew, nothing picked; false: there is no food

    bool isEmpty() const { return picked_.empty(); }
    int exp() const; // what the eater has, and what it would get
    XianLingShengJi request() const;

private:
    Ref<Widget> cell(const SpiritFood& food);
    void tapped(const SpiritFood& food, Widget& icon);

    ListView& list_;
    std::function<void()> changed_;
    MeachineInfo eater_;
    std::vector<SpiritFood> picked_; // in this order
};
