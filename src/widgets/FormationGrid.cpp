/*
 * Shows a team of five camps on five places and lets the player swap them by dragging or tap one
 * to pick its card. options_.order holds the camp at each place and is what a swap changes, while
 * cards_ holds one panel per camp, filled by refresh(). arrange() then puts the panels where the
 * order says. A touch runs from touched() through the move handler to released(), which either
 * picks or goes on to drop().
 */
#include "widgets/FormationGrid.h"

#include "core/events/guide.h"
#include "core/game.h"
#include "model/art.h"
#include "model/formations.h"
#include "model/grade.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "widgets/Screen.h"
#include "widgets/fitHeight.h"
#include "widgets/icons.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

namespace {

constexpr int places = 5;
constexpr int resting = 1, lifted = 100; // how far above the places a card lies

Widget& placeOf(Widget& formation, int place) { return formation.get<Widget>("pl_place" + std::to_string(place + 1)); }

} // namespace

Ref<Widget> getCampCard(const CardInfo& owned, int camp, bool isMainTeam) {
    const CardRow& row = getCardForID(owned.m_uiCardId);
    Ref<Widget> card = getBigCardNode(row, owned.m_uiCardLv, BigCard::bare);
    // The other camps keep the bare card; the leader's gets its picture, frame and badge replaced
    // according to its grade.
    if (camp != leaderCamp) return card;
    const auto [cardLv, quality] = gradeOf(owned, isMainTeam);
    card->get<Image>("img_renwu").setPicture(getCardSrcWithLv(row.ID, owned.m_uiCardLv, ShownAs::leader));
    card->get<Image>("img_biankuang").setPicture(getCardBacSrc(quality));
    card->get<Image>("img_zhiyehuizhang").setPicture(getOccupationRes(cardLv, EOccupation::Wang, quality));
    return card;
}

const char* campName(int camp) {
    constexpr std::array names{"主将营", "副营一", "副营二", "副营三", "副营四"};
    // Camps run from 1 to 5, and at() throws for one outside them.
    return names.at(std::size_t(camp - 1));
}

void useRoom(Widget& formation) {
    constexpr int rows = 3;
    constexpr double rowHeight = 290, largest = 1.1;
    // In each pair, x is an offset from the centre and y counts rows from the middle one.
    constexpr std::array<Vec2, places> stands{{{-104, 1}, {104, 1}, {-190, 0}, {190, 0}, {0, -1}}};
    const double height = formation.parent()->size().height;
    // Under 870 the layout stays as it is. From there the places grow with the height, to 1.034 at
    // 900 and to 1.1 at most.
    if (height < rows * rowHeight) return;
    formation.setSize({formation.size().width, height});
    for (int place = 0; place < places; ++place) {
        Widget& here = placeOf(formation, place);
        const Size size = here.size();
        here.setScale(std::min(largest, height / (rows * rowHeight)));
        // At a height of 900 the rows are 300 apart, with centres at 320, 20 and -280.
        here.place() = {.centreX = stands[std::size_t(place)].x,
                        .centreY = stands[std::size_t(place)].y * height / rows + 20, // the camp's name stands below
                        .width = size.width,
                        .height = size.height};
    }
}

FormationGrid::FormationGrid(Widget& piece, Options options) : piece_(piece), options_(std::move(options)) {
    for (Widget*& card : cards_) card = &piece_.add(make<Panel>(), resting);
    // The places have to be moved before setOrder(), whose arrange() takes the cards' positions
    // and scales from them.
    if (options_.fillsRoom) useRoom(piece_);
    fitHeight(piece_);
    setOrder(options_.order);
    piece_.listenTouch({.began = [this](const Touch& touch) { return touched(touch.point); },
                        .moved =
                            [this](const Touch& touch) {
                                if (dragged_ == none) return;
                                Widget& card = cardAt(dragged_);
                                // Both points are made local before they are subtracted, so the
                                // card keeps up with the finger when the piece is scaled.
                                card.setPosition(card.position() + piece_.toLocal(touch.point) -
                                                 piece_.toLocal(touch.previous));
                            },
                        .ended = [this](const Touch& touch) { released(touch.point - touch.start); },
                        .swallow = false});
}

void FormationGrid::setOrder(std::vector<int> order) {
    options_.order = std::move(order);
    byCamp_.clear();
    // For the order 3, 1, 2, 4, 5 this gives places 1, 2, 0, 3, 4. The order has to name each camp
    // once: a missing one would give a place past the end.
    for (int camp = 1; camp <= places; ++camp)
        byCamp_.push_back(int(std::ranges::find(options_.order, camp) - options_.order.begin()));
    refresh();
}

void FormationGrid::refresh() {
    for (int camp = 1; camp <= places; ++camp) {
        Widget& holder = *cards_[std::size_t(camp - 1)];
        holder.removeChildren();
        const CardInfo* owned = getBagInfo(options_.slotOf(camp));
        // Visibility also tells the rest of the class whether a camp has a card: touched() won't
        // drag a hidden one, and arrange() may offer its place for adding.
        holder.setVisible(owned != nullptr);
        if (!owned) continue;
        Widget& card = holder.add(getCampCard(*owned, camp, options_.isMainTeam));
        holder.setSize(card.size());
    }
    arrange();
}

Widget& FormationGrid::frame(int place) const { return placeOf(piece_, place); }

// Each card on its place, and beside it what its camp is.
void FormationGrid::arrange() {
    constexpr double share = 0.9; // of the place's width
    for (int place = 0; place < places; ++place) {
        const int camp = options_.order[std::size_t(place)];
        Widget &card = cardAt(place), &here = frame(place);
        // Undoes the lift of a drag.
        card.setZ(resting);
        card.setPosition(here.box().centre());
        // A panel that has never held a card may have no width to divide by. A card 300 wide on a
        // place of 200 gets 0.9 * 200 / 300 = 0.6.
        if (card.size().width > 0) card.setScale(share * here.box().size().width / card.size().width);
        here.says("lbl_camp", nameOf(camp));
        here.says("lbl_level", "Lv%d", std::max(getCampLv(camp - 1), 1))
            .setVisible(!options_.namesCards && (card.isVisible() || !options_.isMainTeam));
        here.get<Widget>("img_add").setVisible(options_.pick && !card.isVisible());
    }
}

std::string FormationGrid::nameOf(int camp) const {
    // An empty camp falls back to the camp's own name, even where cards are named.
    const CardInfo* owned = options_.namesCards ? getBagInfo(options_.slotOf(camp)) : nullptr;
    if (!owned) return campName(camp);
    return camp == leaderCamp ? player().m_acPlayerName : getCardForID(owned->m_uiCardId).Name;
}

// ---- the finger ---------------------------------------------------------------------------------------------------

bool FormationGrid::touched(Vec2 point) {
    dragged_ = tapped_ = none;
    if (options_.mayEdit && !options_.mayEdit()) return false;
    for (const int place : byCamp_) {
        if (!frame(place).worldBox().contains(point)) continue;
        // An empty place can be tapped but not dragged. The loop runs on, so where frames overlap,
        // the later one in byCamp_ wins.
        tapped_ = place;
        if (cardAt(place).isVisible()) dragged_ = place;
    }
    if (dragged_ != none) cardAt(dragged_).setZ(lifted);
    return tapped_ != none;
}

void FormationGrid::released(Vec2 way) {
    constexpr double tapReach = 10;
    // The drag ends here, before anything below rearranges the cards or calls the owner.
    const int from = std::exchange(dragged_, none);
    const int place = from != none ? from : tapped_;
    const int camp = options_.order[std::size_t(place)];
    // A way of (6, 3) sums to 9 and is a tap, (6, 5) sums to 11 and is a drag. On an empty place
    // it is a tap however far the finger went.
    const bool isTap = from == none || std::abs(way.x) + std::abs(way.y) < tapReach;
    if (!isTap || !options_.pick || camp == leaderCamp) {
        if (from != none) drop(from);
        return;
    }
    // Puts a card that moved by less than the tap's reach back on its place before the owner is
    // called.
    arrange();
    options_.pick(camp);
}

void FormationGrid::drop(int from) {
    const int target = placeUnder(cardAt(from).worldBox(), from);
    // An empty place is a target too. byCamp_ isn't renewed, but it still names each place once,
    // which is all that the loops over it need.
    if (target != none) std::swap(options_.order[std::size_t(from)], options_.order[std::size_t(target)]);
    // Needed without a target too, to send the card back where it came from.
    arrange();
    if (target != none) tellTutorial();
}

int FormationGrid::placeUnder(const Rect& card, int from) const {
    int best = none;
    double largest = 0;
    for (const int place : byCamp_) {
        const Size shared = frame(place).worldBox().intersection(card).size();
        // The card's own place is left out, so overlapping a neighbour is enough for a swap even
        // if most of the card is still at home. The largest shared area wins: 40 by 50 beats 30 by
        // 60.
        if (place == from || shared.width * shared.height <= largest) continue;
        best = place;
        largest = shared.width * shared.height;
    }
    return best;
}

void FormationGrid::tellTutorial() {
    constexpr int dragLesson = 10045;
    if (guideStep.getCurTaskId() != dragLesson) return;
    // The climb ends at the nearest Screen, or at the topmost node if there is none.
    Node* editor = &piece_;
    while (editor->parent() && !dynamic_cast<Screen*>(editor)) editor = editor->parent();
    game.dispatch(GuideBtnMsg{&piece_, editor});
    editor->after(0.1, [editor] { offerLessonNow(*editor); });
}

void fillField(Widget& field) {
    constexpr double leastView = 200;
    Widget &lineUp = field.get<Widget>("pl_formation"), &view = field.get<Widget>("pl_view");
    const Size room = field.size(), size = lineUp.size();
    // The formation shrinks but never grows: 800 by 500 in a room of 600 by 500 gets 0.75, the
    // smaller of the two ratios.
    lineUp.setScale(std::min({1.0, room.width / size.width, room.height / size.height}));
    // A view lower than 200 is hidden; only beside a visible one does the formation move to the
    // bottom.
    view.setVisible(view.size().height >= leastView);
    if (view.isVisible()) lineUp.place().bottom = 0;
}
