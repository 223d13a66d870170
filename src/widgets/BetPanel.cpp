/*
 * Runs a betting panel where the player ticks one of eight entrants and picks one of three stakes.
 * show() opens it for a fresh bet, tapped() keeps the ticks down to one, and lock() closes it,
 * with or without showing a bet already made. The entrant's number is the index into boxes
 * throughout.
 */
#include "widgets/BetPanel.h"

#include "widgets/Screen.h"
#include "widgets/fitHeight.h"

#include <algorithm>
#include <utility>

namespace {

// The position is the entrant's number, so the order matters and the names don't follow it:
// chk_gouxuan_0_2 is entrant 4.
constexpr std::array boxes{"chk_gouxuan_0",   "chk_gouxuan_0_1",   "chk_gouxuan_0_1_2",   "chk_gouxuan_0_1_2_3",
                           "chk_gouxuan_0_2", "chk_gouxuan_0_1_3", "chk_gouxuan_0_1_2_4", "chk_gouxuan_0_1_2_3_4"};
constexpr std::array stakeButtons{"btn_zhaohui_0", "btn_zhaohui_0_1", "btn_zhaohui_0_1_2"};

} // namespace

BetPanel::BetPanel(Widget& piece, const std::array<std::int64_t, 3>& stakes, std::function<void()> confirm)
    : piece_(piece), stakes_(stakes), stake_(piece, {stakeButtons.begin(), stakeButtons.end()}, {}) {
    fitHeight(piece_);
    for (std::size_t i = 0; i < stakes_.size(); ++i)
        piece_.get<Widget>(stakeButtons[i]).says("Label_32", std::to_string(stakes_[i]));
    // The callbacks hold this, so the panel must stay at its address as long as the boxes can be
    // tapped.
    for (int i = 0; i < int(boxes.size()); ++i) Screen::bind(box(i), [this, i] { tapped(i); });
    Screen::bind(piece_.get<Widget>("btn_bet"), std::move(confirm));
}

CheckBox& BetPanel::box(int entrant) const { return piece_.get<CheckBox>(boxes.at(std::size_t(entrant))); }

// The tapped box turns its own tick over when this call has ended.
void BetPanel::tapped(int entrant) {
    // isSelected() still tells the state before the tap. With entrant 2 chosen, a tap on 5 stores
    // 5 and unticks 2; another tap on 5 stores none and leaves the box to untick itself.
    const int before = std::exchange(entrant_, box(entrant).isSelected() ? none : entrant);
    if (before != none && before != entrant) box(before).setSelected(false);
}

void BetPanel::show(const std::vector<Entrant>& eight) {
    entrant_ = none;
    stake_.clear();
    setOpen(true);
    for (int i = 0; i < int(boxes.size()); ++i) {
        // Fewer than eight entrants are filled up with empty ones, whose boxes are hidden for want
        // of a leader.
        const Entrant entrant = std::size_t(i) < eight.size() ? eight[std::size_t(i)] : Entrant{};
        showEntrant(piece_.get<Widget>("pl_entrant" + std::to_string(i + 1)), entrant);
        box(i).setSelected(false);
        box(i).setVisible(bool(entrant.leader));
    }
}

void BetPanel::choose(std::int64_t stake) {
    const auto found = std::ranges::find(stakes_, stake);
    // A stake that isn't among the three on offer leaves no button marked.
    stake_.mark(found == stakes_.end() ? none : int(found - stakes_.begin()));
}

void BetPanel::lock() { setOpen(false); }

void BetPanel::lock(int entrant, std::int64_t stake) {
    entrant_ = entrant;
    for (int i = 0; i < int(boxes.size()); ++i) box(i).setSelected(i == entrant);
    choose(stake);
    lock();
}

void BetPanel::setOpen(bool on) {
    for (int i = 0; i < int(boxes.size()); ++i) box(i).setTouchable(on);
    for (const char* name : stakeButtons) piece_.get<Widget>(name).setTouchable(on);
    Button& confirm = piece_.get<Button>("btn_bet");
    confirm.setTitle(on ? "押注" : "已押注");
    confirm.setTouchable(on);
    confirm.setBright(on);
}
