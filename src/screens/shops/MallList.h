#pragma once

#include "tables/Mall.h"
#include "widgets/Screen.h"

// One of the mall's two lists: what everybody needs, or what the VIP ranks may buy each day. Its rows are made when it
// is first opened, and anew after each purchase.
class MallList {
public:
    enum Kind { items, vipDaily };
    MallList(Screen& page, ListView& list, Kind kind);

    void open();
    void close() { list_.setVisible(false); }
    void forget() { isFilled_ = false; } // the player's level, rank or purchases may have changed

private:
    void fill();
    Ref<Widget> rowOf(const MallRow& goods);
    void buy(const MallRow& goods);
    void buyStamina(const MallRow& goods);
    void askAndBuy(const MallRow& goods, std::string_view question, std::string_view tag);

    Screen& page_;
    ListView& list_;
    const Kind kind_;
    bool isFilled_ = false;
};
