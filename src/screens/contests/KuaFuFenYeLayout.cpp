/*
 * Shows the last eight of each area as a bracket, takes a bet on one of them and opens the reports
 * of their fights. `update` keeps a copy of the server's state, and each choice of an area draws
 * bracket and bet anew from that copy, without a request. An accepted bet is written into the copy
 * too, so it is still there when the player comes back to the area. Places in the list of eight
 * serve as indices throughout, so empty places have to stay in it.
 */
#include "screens/contests/KuaFuFenYeLayout.h"

#include "core/Layers.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "widgets/Countdown.h"

#include <algorithm>

using enum DF::EWholeBattleStatus;

namespace {

constexpr std::int64_t smallestStake = 50'000;

// An area's part of a list that the server may not have filled yet.
template <class Part> Part partOf(const std::vector<Part>& all, int area) {
    // Yields an empty part for an area beyond the list, so callers draw an empty bracket or an
    // open bet without checking themselves.
    return std::size_t(area) < all.size() ? all[std::size_t(area)] : Part{};
}

// Players are numbered on their own server; 0: nobody.
std::uint64_t idOf(std::uint32_t areaId, std::uint32_t charId) {
    // The server takes the upper 32 bits and the player the lower: server 2 and player 7 give
    // 8589934599. The cast must come before the shift, which would otherwise push the server out
    // of its 32 bits.
    return areaId == 0 || charId == 0 ? 0 : std::uint64_t(areaId) << 32 | charId;
}
std::uint64_t idOf(const WholeBattleFighter& fighter) { return idOf(fighter.AreaID, fighter.CharID); }

std::vector<Entrant> entrants(const std::vector<WholeBattleFighter>& eight) {
    std::vector<Entrant> all;
    // Nobody becomes an empty entrant instead of being left out, since `bet` uses the panel's
    // index on the server's own list.
    for (const WholeBattleFighter& one : eight)
        all.push_back(idOf(one) == 0 ? Entrant{} : Entrant{one.LeaderCardId, one.CharName, one.AreaName});
    return all;
}

int placeOf(const std::vector<WholeBattleFighter>& eight, std::uint64_t id) {
    // The test for 0 keeps a missing player from matching the first empty place.
    const auto found = std::ranges::find_if(eight, [id](const auto& one) { return id != 0 && idOf(one) == id; });
    return found == eight.end() ? BetPanel::none : int(found - eight.begin());
}

// As far as they are fought.
Bracket::Rounds roundsOf(const WholeBattleState& state, int area) {
    // A round counts as known once the phase that its players fight in has begun, and is empty
    // before. During the final the eight, the four and the two are given, but no winner yet. This
    // relies on the phases being in order in the enum.
    const auto round = [&state](const std::vector<WholeBattleFighter>& fighters, DF::EWholeBattleStatus from) {
        std::vector<std::uint64_t> ids;
        if (state.WholeBattleStatus < from) return ids;
        for (const WholeBattleFighter& one : fighters) ids.push_back(idOf(one));
        return ids;
    };
    return {round(partOf(state.TotalTop8Fighter, area), EWHB_NONE),
            round(partOf(state.TotalTop4Fighter, area), EWHB_FOUR_FIGHT),
            round(partOf(state.TotalTop2Fighter, area), EWHB_FINAL_FIGHT),
            round({partOf(state.TotalFinalWinner, area)}, EWHB_FINAL_DONE)};
}

const char* captionOf(DF::EWholeBattleStatus status) {
    switch (status) {
    case EWHB_EIGHT_FIGHT: return "距离四分之一决赛";
    case EWHB_FOUR_FIGHT: return "距离半决赛";
    case EWHB_FINAL_FIGHT: return "距离决赛";
    default: return "距离下届大赛";
    }
}

} // namespace

KuaFuFenYeLayout::KuaFuFenYeLayout(const WholeBattleState& state, DF::EWholeBattleType type)
    : Screen("res/gui/daochu/XiaoZuSai.json"), type_(type), ownArea_(state.WHBPlayerEnrolArea),
      bracket_(get<Widget>("pl_bracket"), {.match = [this](int match) { openReports(match); }}),
      bets_(get<Widget>("pl_bets"), {smallestStake, 100'000, 200'000}, [this] { bet(); }),
      areas_(*this, {"btn_junior", "btn_middle", "btn_senior"}, [this](int area) { showArea(area); }) {
    button("btn_openBets", [this] { openBets(true); });
    button("btn_toBracket", [this] { openBets(false); });
    button("btn_ownReports", [this] { openOwnReports(); });
    update(state);
}

// Every new state leads back to the bracket of the first area, wherever the player was.
void KuaFuFenYeLayout::update(const WholeBattleState& state) {
    state_ = state;
    says("lbl_caption", captionOf(state.WholeBattleStatus));
    Countdown(get<Text>("lbl_time"), state.LeftSecond, {.format = util::timeFmt});
    openBets(false);
    areas_.choose(0);
}

void KuaFuFenYeLayout::showArea(int area) {
    // Set before anything is drawn, because showBet and area() go by it.
    area_ = area;
    const std::vector<Entrant> eight = entrants(partOf(state_.TotalTop8Fighter, area));
    bracket_.show(eight, roundsOf(state_, area));
    showBet(eight);
    get<Widget>("btn_openBets").setVisible(state_.WholeBattleStatus <= EWHB_EIGHT_FIGHT);
    // The parameter hides the method of the same name, hence `this->`.
    get<Widget>("btn_ownReports").setVisible(ownArea_ == this->area());
}

// ---- the bet ------------------------------------------------------------------------------------------------------

void KuaFuFenYeLayout::showBet(const std::vector<Entrant>& eight) {
    const WholeBattleBet bet = partOf(state_.TotalBetInfo, area_);
    bets_.show(eight);
    // The smallest stake is the proposal for an open bet; a bet already placed then overrides it
    // and locks the panel.
    bets_.choose(smallestStake);
    if (const std::uint64_t id = idOf(bet.BetAreaId, bet.BetCharId))
        bets_.lock(placeOf(partOf(state_.TotalTop8Fighter, area_), id), bet.Gold);
}

void KuaFuFenYeLayout::openBets(bool on) {
    get<Widget>("pl_bracket").setVisible(!on);
    get<Widget>("pl_bets").setVisible(on);
}

void KuaFuFenYeLayout::bet() {
    if (bets_.entrant() == BetPanel::none) return say("请确认竞猜对象");
    const WholeBattleFighter on = partOf(state_.TotalTop8Fighter, area_).at(std::size_t(bets_.entrant()));
    const WholeBattleBet bet{on.AreaID, on.CharID, bets_.stake()};
    // The message takes the player before the server, the reverse of the bet's own order.
    send(BattleGuessBet{type_, area(), bet.BetCharId, bet.BetAreaId, bet.Gold},
         [this, bet, area = area_](const BattleGuessBet::Answer&) {
             // The area is the one in which the bet was sent. The player may have turned to
             // another before the answer comes; then the bet is only noted, and the panel on show
             // stays open.
             if (std::size_t(area) < state_.TotalBetInfo.size()) state_.TotalBetInfo[std::size_t(area)] = bet;
             if (area == area_) bets_.lock();
         });
}

// ---- reports ------------------------------------------------------------------------------------------------------

void KuaFuFenYeLayout::openReports(int match) {
    constexpr int firstSemiFinal = 4;
    // A result is known only in the phase after the fight: match 2, a quarter-final, needs the
    // semi-finals to have begun, and match 4 the final.
    const DF::EWholeBattleStatus fought = match == Bracket::finalMatch ? EWHB_FINAL_DONE
                                          : match >= firstSemiFinal    ? EWHB_FINAL_FIGHT
                                                                       : EWHB_FOUR_FIGHT;
    if (state_.WholeBattleStatus < fought) return say("还没决出胜负呢");
    // Numbered from 1 here, because 0 asks for the player's own fights: match 2 becomes report 3.
    pages::show("ZhanBaoLayout", ReportList{match + 1, area(), type_}, Layers::popup);
}

void KuaFuFenYeLayout::openOwnReports() const {
    constexpr int ownFights = 0;
    pages::show("ZhanBaoLayout", ReportList{ownFights, ownArea_, type_}, Layers::popup);
}
