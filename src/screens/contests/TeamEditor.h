#pragma once

#include "model/params/formations.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/FormationGrid.h"

#include <functional>
#include <memory>
#include <vector>

// The teams that a player sends into a contest, while they are edited: one, or three of which one shows at a time.
// Nothing counts until the player enrols with them.
class TeamEditor {
public:
    using Team = StoredFormation;

    TeamEditor(Widget& page, std::function<bool()> mayEdit);
    TeamEditor(const TeamEditor&) = delete;
    TeamEditor& operator=(const TeamEditor&) = delete;

    void load(const std::vector<Team>& saved); // as the server holds them: other changes are dropped
    std::vector<Team> teams();                 // as they stand now
    void refresh() { grid_.refresh(); }        // the picker has changed who is there
    void openSubstitutes() const;

private:
    void show(int team);
    void keepOrder();
    void pick(int camp) const;

    std::vector<std::shared_ptr<Team>> teams_;
    std::size_t shown_ = 0;
    FormationGrid grid_;
    ChoiceGroup tabs_;
};
