/*
 * Holds the three tabs of the bag on one screen and switches between them. The constructor makes
 * all of them, each on its own panel, and opens the first. open() closes the others before it
 * opens the chosen one, and open_ remembers which that is.
 */
#include "core/events/guide.h"
#include "model/gates.h"
#include "screens/bag/BagTab.h"
#include "widgets/Screen.h"

#include <array>

// What the player owns, in three tabs: cards, items, equipment. Each is a BagTab of its own.
class bagLayout : public Screen {
public:
    bagLayout() : Screen("res/gui/daochu/beibao.json") {
        leaves("btn_back");
        for (std::size_t i = 0; i < tabs.size(); ++i) {
            lists_[i] = tabs[i].make(*this, get<Widget>(tabs[i].panel));
            button(tabs[i].button, [this, i] { choose(i); });
        }
        // Comes after the loop, because open() reaches into every list.
        open(0);
    }
    // Only the open tab needs this, since the others build their lists anew when they are opened.
    void uncovered() override { lists_[open_]->refresh(); } // cards may have gone in the workshop

private:
    struct Tab {
        const char *button, *panel, *feature;
        std::unique_ptr<BagTab> (*make)(Screen&, Widget&);
    };
    static constexpr std::array<Tab, 3> tabs{{{"btn_cards", "pl_cards", "BagCard", makeBagCards},
                                              {"btn_items", "pl_items", "BagItem", makeBagItems},
                                              {"btn_equips", "pl_equips", "BagEquip", makeBagEquips}}};

    void choose(std::size_t index) {
        // A feature that is switched off ignores the press.
        if (!getModuleSwitch(tabs[index].feature)) return;
        game.dispatch(GuideBtnMsg{&get<Widget>(tabs[index].button), this});
        // Pressing the tab that is already open keeps its filter and a running sale, which open()
        // would reset.
        if (index != open_) open(index);
        offerLesson(*this);
    }

    void open(std::size_t index) {
        open_ = index;
        for (std::size_t i = 0; i < tabs.size(); ++i) {
            get<Widget>(tabs[i].button).setBright(i != index);
            if (i != index) lists_[i]->close();
        }
        lists_[index]->open();
    }

    std::array<std::unique_ptr<BagTab>, tabs.size()> lists_;
    std::size_t open_ = 0;
};

PAGE(bagLayout)
