#pragma once

#include "model/messages/cards.h"
#include "tables/Equip.h"
#include "widgets/Screen.h"

#include <functional>
#include <memory>
#include <string>

// One of the three works of the smithy. In the middle lies the piece that is worked on, above it what else could, below
// what the work takes or gives.
class SmithTab {
public:
    SmithTab(Screen& page, Widget& panel, const std::string& work);
    virtual ~SmithTab() = default;
    void open(bool on);
    virtual void refresh() = 0;            // after every choice, and after every change of what the player owns
    virtual void choose(std::int64_t) = 0; // a piece by its slot, or an artifact by its id
    virtual void pick() const = 0;         // opens the picker

protected:
    struct Piece {
        const EquipRow& equip;
        int lv = 0;
        bool isWorn = false;
        const char* stamp = nullptr; // blinks over what something is missing for
    };
    static constexpr const char *lacks = "res/gui/daochu/d2/pc_quecailiao_s.png",
                                *canBeMade = "res/gui/daochu/d2/pc_kehecheng_s.png";

    virtual void work() = 0;
    void clear();                                                      // everything, for a piece to be chosen
    void offer(const Piece& piece, std::function<void()> tapped = {}); // above
    void layOut(const Piece& piece);                                   // in the middle
    void need(const Ref<Widget>& icon);                                // below
    static Ref<Widget> iconOf(const Piece& piece, bool showsName = false);
    void celebrate(std::function<void()> ended = {}) const;

    Screen& page() const { return page_; }
    Widget& panel() const { return panel_; }

private:
    Screen& page_;
    Widget& panel_;
};

std::unique_ptr<SmithTab> makeStrengthenTab(Screen& page, Widget& panel);
std::unique_ptr<SmithTab> makeDecomposeTab(Screen& page, Widget& panel);
std::unique_ptr<SmithTab> makeArtifactTab(Screen& page, Widget& panel);
