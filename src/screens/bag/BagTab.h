#pragma once

#include "tables/CharId.h"
#include "widgets/Screen.h"

#include <cstdint>
#include <vector>

// One of the bag's three lists: its entries by a filter, and the sale, in which the player ticks what shall go. A tab
// says what its entries are and how a row shows one; the rest is the same for all.
class BagTab {
public:
    struct Entry {
        int slot = 0; // of a card or a piece of equipment
        CharId id{};
        int lv = 0;
        std::int64_t num = 1; // of an item
        std::int64_t price = 0;
        bool isTicked = false;
    };

    BagTab(Screen& bag, Widget& panel, std::vector<std::pair<const char*, int>> filters);
    virtual ~BagTab() = default;
    void open(); // everything, and no sale
    void close() { panel_.setVisible(false); }
    void refresh(); // after a change of what the player owns; the list stays where it was

    static constexpr int everything = -1; // the filter that lets all through

protected:
    virtual std::vector<Entry> entries(int filter, bool isSale) const = 0; // in the order of the list
    virtual Ref<Widget> row(const Entry& entry) = 0;                       // without its sale
    virtual void touched(const Entry&) {}                                  // outside of a sale
    virtual void iconTouched(const Entry& entry) { touched(entry); }       // in a sale too
    virtual const char* refusal(const Entry&) const { return nullptr; }    // why it can't be sold: the key of a text
    virtual void sell(const std::vector<Entry>& chosen) = 0;
    virtual int limit() const = 0;
    virtual bool slidesIn() const { return true; }
    // A sale begins with everything, and a filter narrows it. Or it is one of what the filter shows, and ends with it.
    virtual bool sellsAll() const { return true; }

    // In a sale: ticks the chosen ones, with or without those that the player has ticked, and orders the list anew.
    enum class Ticks { kept, dropped };
    void tick(const std::function<bool(const Entry&)>& chosen, Ticks others, void (*order)(std::vector<Entry>&));
    bool isSale() const { return isSale_; }
    void endSale();
    Screen& bag() const { return bag_; }

private:
    void show(int filter, bool isSale);
    void fill();
    Ref<Widget> rowAt(std::size_t index);
    void toggle(std::size_t index, Widget& row);
    void showCount();
    void showTotal();
    void confirm();

    Screen& bag_;
    Widget& panel_;
    std::vector<std::pair<const char*, int>> filters_;
    std::vector<Entry> entries_;
    int filter_ = everything;
    bool isSale_ = false, wasOpened_ = false;
};

// The three of them; each in its own file.
std::unique_ptr<BagTab> makeBagCards(Screen& bag, Widget& panel);
std::unique_ptr<BagTab> makeBagItems(Screen& bag, Widget& panel);
std::unique_ptr<BagTab> makeBagEquips(Screen& bag, Widget& panel);
