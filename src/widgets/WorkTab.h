#pragma once

#include "widgets/Screen.h"

#include <cstdint>
#include <functional>
#include <string>

// A work that takes some things and makes another: strengthening, composing, evolving. In the middle lies what is
// worked on, above it what else could, below what the work takes or gives. The layout piece "workTab" is its look.
class WorkTab {
public:
    WorkTab(Widget& panel, const std::string& work);
    virtual ~WorkTab() = default;
    void open(bool on);
    virtual void refresh() = 0;            // after every choice, and after every change of what the player owns
    virtual void choose(std::int64_t) = 0; // a thing by its slot, or one to be made by its id
    virtual void pick() = 0;               // opens the picker

protected:
    static constexpr const char *lacks = "res/gui/daochu/d2/pc_quecailiao_s.png",
                                *canBeMade = "res/gui/daochu/d2/pc_kehecheng_s.png";

    virtual void work() = 0;
    void clear();                                                           // everything, for a thing to be chosen
    void offer(const Ref<Widget>& icon, std::function<void()> tapped = {}); // above
    void layOut(const Ref<Widget>& icon);                                   // in the middle
    void need(const Ref<Widget>& icon);                                     // below
    void allow(bool on) const;                            // the look of the button, which answers anyway
    void enable(bool on) const;                           // its look, and whether it answers
    static void stamp(Widget& icon, const char* picture); // blinks over an icon
    void celebrate(std::function<void()> ended = {}) const;
    Widget& panel() const { return panel_; }

private:
    Widget& panel_;
};
