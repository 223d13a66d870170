/*
 * Holds the teams as shared objects, while one grid shows the one at shown_. The grid keeps its
 * own order of places, which keepOrder() writes back before another team is shown or the teams are
 * handed out. The picker and the substitutes' page receive the shared pointer to the team, not a
 * copy made here.
 */
#include "screens/contests/TeamEditor.h"

#include "core/pages.h"

#include <utility>

namespace {

EditedLineUp editing(std::shared_ptr<TeamEditor::Team> team) {
    using enum ECardNation;
    return {std::move(team), {WeiGuo, ShuGuo, WuGUO, HuangJin, DongZhuo, NanMan, Ye, Yuan}};
}

} // namespace

// teams_ starts with one empty team because the grid's settings read teams_.front() at once;
// teams_ must therefore stay declared before grid_. Camps count from 1, hence the camp - 1 in
// slotOf.
TeamEditor::TeamEditor(Widget& page, std::function<bool()> mayEdit)
    : teams_{editFormation({})},
      grid_(page.get<Widget>("pl_formation"),
            {.order = teams_.front()->kBattleForm,
             .slotOf = [this](int camp) { return teams_[shown_]->kCamp[std::size_t(camp - 1)].uiCardSlot; },
             .pick = [this](int camp) { pick(camp); },
             .mayEdit = std::move(mayEdit)}),
      tabs_(page, {"btn_team1", "btn_team2", "btn_team3"}, [this](int team) {
          // Must come before show(), which moves shown_ and overwrites the grid's order; the other
          // way round, the changes to the old team would be lost.
          keepOrder();
          show(team);
      }) {}

void TeamEditor::load(const std::vector<Team>& saved) {
    teams_.clear();
    for (const Team& team : saved) teams_.push_back(editFormation(team));
    // Keeps at least one team at all times, because show(), keepOrder() and pick() index teams_
    // without checking.
    if (teams_.empty()) teams_.push_back(editFormation({}));
    tabs_.mark(0);
    show(0);
}

std::vector<TeamEditor::Team> TeamEditor::teams() {
    // The order of the team on show may so far exist only in the grid, so it is written back
    // before copying.
    keepOrder();
    std::vector<Team> all;
    for (const auto& team : teams_) all.push_back(*team);
    return all;
}

void TeamEditor::show(int team) {
    // A tab without a team falls back to the first: with one team loaded, tab index 2 gives 0.
    shown_ = std::size_t(team) < teams_.size() ? std::size_t(team) : 0;
    grid_.setOrder(teams_[shown_]->kBattleForm);
}

void TeamEditor::keepOrder() { teams_[shown_]->kBattleForm = grid_.order(); }

void TeamEditor::pick(int camp) const {
    LineUpPlace place{.lineUp = editing(teams_[shown_]), .index = camp};
    // The other teams go along by pointer, so the picker can tell who already stands elsewhere.
    for (const auto& team : teams_)
        if (team != teams_[shown_]) place.otherTeams.push_back(team);
    pages::push("shangZhenLayout", place);
}

void TeamEditor::openSubstitutes() const {
    pages::push("BuZhenTiBuLayout", LineUpSubstitutes{editing(teams_[shown_])});
}
