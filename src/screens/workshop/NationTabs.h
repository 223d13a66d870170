#pragma once

#include "tables/enums.h"
#include "widgets/ChoiceGroup.h"

#include <functional>
#include <iterator>

// The nations as tabs over a list of heroes, all of them at first. Their look is the layout piece "nationTabs".
class NationTabs {
public:
    NationTabs(const Widget& tabs, std::function<void(ECardNation)> chosen)
        : choice_(tabs, {std::begin(buttons), std::end(buttons)},
                  [chosen = std::move(chosen)](int tab) { chosen(nations[tab]); }) {}
    void showAll() { choice_.choose(0); }

private:
    static constexpr const char* buttons[] = {"btn_none", "btn_huang", "btn_shu", "btn_dong",
                                              "btn_ye",   "btn_wei",   "btn_wu",  "btn_yuan"};
    static constexpr ECardNation nations[] = {ECardNation::None,     ECardNation::HuangJin, ECardNation::ShuGuo,
                                              ECardNation::DongZhuo, ECardNation::Ye,       ECardNation::WeiGuo,
                                              ECardNation::WuGUO,    ECardNation::Yuan};
    ChoiceGroup choice_;
};
