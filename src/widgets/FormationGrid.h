#pragma once

#include "engine/ui/Widget.h"
#include "model/PlayerRecord.h"

#include <array>
#include <functional>
#include <string>
#include <vector>

// The five places of a line-up: two in front, two at the flanks, one behind. The player drags a card onto another
// place, and the two camps change places; a tap chooses who stands in a camp. The layout piece "formation" is its look:
//
//   {"use": "formation", "name": "pl_formation", "top": 120}
//
//   FormationGrid grid_{get<Widget>("pl_formation"),
//                       {.order = troop_->kBattleForm,
//                        .slotOf = [this](int camp) { return troop_->kCamp[std::size_t(camp - 1)].uiCardSlot; },
//                        .pick = [this](int camp) { choose(camp); }}};
//   void uncovered() override { grid_.refresh(); } // somebody else may stand in a camp now
//   ... save(grid_.order());
//
// The grid changes the order alone: who belongs to a camp is the picker's affair. Camps count from 1, the leader's.
class FormationGrid {
public:
    struct Options {
        std::vector<int> order{};              // which camp stands in each place
        std::function<int(int camp)> slotOf{}; // the bag slot of its card, or emptySlot
        std::function<void(int camp)> pick{};  // none: a tap does nothing. Never for the leader's camp
        std::function<bool()> mayEdit{};       // asked at each touch; none: always
        bool isMainTeam = false;               // whose leader looks as the harem has made them
        bool namesCards = false;               // below them, in place of their camps
        bool fillsRoom = false;                // useRoom
    };

    FormationGrid(Widget& piece, Options options);
    FormationGrid(const FormationGrid&) = delete;
    FormationGrid& operator=(const FormationGrid&) = delete;

    void refresh();                        // the cards; who was dragged stays there
    void setOrder(std::vector<int> order); // another line-up, or the saved order once more
    const std::vector<int>& order() const { return options_.order; }

private:
    Widget& frame(int place) const;
    Widget& cardAt(int place) const { return *cards_[std::size_t(options_.order[std::size_t(place)] - 1)]; }
    void arrange();
    std::string nameOf(int camp) const;
    bool touched(Vec2 point);
    void released(Vec2 way);
    void drop(int from);
    int placeUnder(const Rect& card, int from) const;
    void tellTutorial();

    Widget& piece_;
    Options options_;
    std::vector<int> byCamp_;        // the places, in the order of the camps that stood there at first
    std::array<Widget*, 5> cards_{}; // by camp
    static constexpr int none = -1;
    int dragged_ = none, tapped_ = none;
};

void useRoom(Widget& formation); // of its parent: on a tall screen the places stand in three rows, and are larger

const char* campName(int camp); // "主将营", "副营一"

// Who stands in a camp, as a big card without a name. The main team's leader looks as the harem has made them.
Ref<Widget> getCampCard(const CardInfo& card, int camp, bool isMainTeam);

// The line-up "pl_formation" of a page, as large as its room allows. On tall phones it stands below a view (the layout
// piece "tallView").
void fillField(Widget& field);
