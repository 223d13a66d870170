#pragma once

#include "model/PlayerRecord.h"
#include "widgets/WorkTab.h"

#include <functional>
#include <memory>
#include <vector>

// One of the four works of the card workshop. Two take cards and make a better one; two trade cards against fragments,
// and are lists.
class CardWork : public WorkTab {
public:
    CardWork(Screen& page, Widget& panel, const std::string& work) : WorkTab(panel, work), page_(page) {}

protected:
    // Takes cards out of the main team before they are used up, and asks the player for it.
    void freeFirst(const std::vector<int>& slots, std::function<void()> then);
    static Ref<Widget> iconOf(const CardInfo& card, bool showsName = true);

private:
    Screen& page_;
};

class FragmentTrade {
public:
    virtual ~FragmentTrade() = default;
    virtual void open(bool on) = 0;
};

std::unique_ptr<CardWork> makeComposeTab(Screen& page, Widget& panel);
std::unique_ptr<CardWork> makeEvolveTab(Screen& page, Widget& panel);
std::unique_ptr<FragmentTrade> makeExchangeTab(Screen& page, Widget& panel);
std::unique_ptr<FragmentTrade> makeTakeApartTab(Screen& page, Widget& panel);
