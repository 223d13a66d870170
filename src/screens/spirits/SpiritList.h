#pragma once

#include "model/spirits.h"
#include "widgets/ChoiceGroup.h"

#include <functional>
#include <vector>

class ListView;

// The player's spirits one below another, with tabs for their qualities. Its look is the layout piece "spiritList".
class SpiritList {
public:
    using Spirits = std::vector<MeachineInfo>;
    using Test = std::function<bool(const MeachineInfo&)>;
    struct Rules {
        std::function<Spirits()> spirits; // asked at each choice of a tab
        Test comesFirst;
        std::function<Ref<Widget>(const MeachineInfo&)> row;
    };
    SpiritList(Widget& piece, Rules rules);
    void showAll() { qualities_.choose(0); }

    static void sort(Spirits& spirits, const Test& comesFirst); // then the most experienced, and the noblest
    static Ref<Widget> icon(const MeachineInfo& spirit);        // with the mark of those who stand in a camp
    static Ref<Widget> row(const MeachineInfo& spirit);         // its button is the page's to name and hook up

private:
    void show(int quality);

    Widget& piece_;
    Rules rules_;
    ChoiceGroup qualities_;
};
