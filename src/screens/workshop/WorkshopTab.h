#pragma once

#include "model/params/workshop.h"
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
    Screen& page() const { return page_; }
    void tellLesson(Widget& pressed) const; // it may have pointed there
    void openPicker(Workshop::Tab work);    // whose choice this tab takes up

    // Takes cards out of the main team before they are used up, and asks the player for it.
    void freeFirst(const std::vector<int>& slots, std::function<void()> then);
    void showRefund(const std::vector<ItemInfo>& fragments) const; // comes back for what is used up

    static Ref<Widget> iconOf(const CardInfo& card, bool showsName = true); // marked: in the team, locked
    static Ref<Widget> bigCardOf(const CardInfo& card);
    void layOutCard(const CardInfo& card); // large, in the middle; a tap on it chooses another
    static constexpr const char* canGrow = "res/gui/daochu/d2/pc_kejinhua_s.png";

    // A show of lights has begun, and what it moves must stay until it ends.
    void play(const Ref<Node>& show);
    bool isPlaying() const { return show_ && show_->parent(); }

private:
    Screen& page_;
    Weak<Node> show_;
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
