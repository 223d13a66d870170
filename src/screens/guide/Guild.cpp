#include "screens/guide/Guild.h"

#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/game.h"
#include "core/pages.h"
#include "engine/ui/Scroll.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/params/talks.h"
#include "screens/guide/GuideCover.h"
#include "screens/guide/detours.h"
#include "screens/main/mainScene.h"
#include "widgets/popIn.h"

#include <algorithm>

Guild guild;

namespace {

constexpr int anyWithTag = 10058;                            // a step at which any widget with the right tag counts
constexpr int newCampSteps[] = {10032, 10038, 10046, 10107}; // wait until the new camp or fighter has shown

bool isOneOf(const auto& steps, int step) { return std::ranges::find(steps, step) != std::end(steps); }

// Pages below the one in view may have a widget with the same tag: one that shows comes first.
Widget* find(Node& node, std::int64_t tag) {
    Widget* found = node.find<Widget>(tag);
    if (!found || found->isShown()) return found;
    for (const Ref<Node>& child : node.children())
        if (Widget* other = child->tag == tag ? dynamic_cast<Widget*>(child.get()) : find(*child, tag))
            if (other->isShown()) return other;
    return found;
}

// The hero who can grow now: which one depends on the cards that the player has drawn.
std::int64_t tagOf(const GuideDataRow& row) {
    constexpr int growing = 144003;
    const std::int64_t tag = row.isPlace == 1 ? -std::int64_t(row.btnId.number()) : row.btnId.number();
    if (row.ID != growing || getCardSlot("W009"_id).empty()) return tag;
    for (const auto& [partner, grown] :
         {std::pair{"W005"_id, "W012"_id}, {"W006"_id, "W421"_id}, {"W007"_id, "W013"_id}})
        if (!getCardSlot(partner).empty()) return grown.number();
    return tag;
}

// What lies further down a list or a map comes into view.
void scrollTo(const Widget& widget) {
    const Vec2 centre = widget.worldBox().centre();
    if (widget.isUnder(centre)) return;
    for (Node* up = widget.parent(); up; up = up->parent())
        if (auto* view = dynamic_cast<ScrollView*>(up)) {
            const Vec2 half{view->size().width / 2, view->size().height / 2};
            return jumpToItem(*view, view->inner().toLocal(centre) - half);
        }
}

} // namespace

const GuideDataRow* Guild::row(int step) {
    const auto found = std::ranges::find(tb::GuideData, step, &GuideDataRow::ID);
    return found == tb::GuideData.end() ? nullptr : &*found;
}

const GuideDataRow* Guild::currentRow() { return row(guideStep.getCurTaskId()); }

void Guild::nextTask() {
    if (const GuideDataRow* now = currentRow()) goOnWith(now->nextId);
}

void Guild::giveUp() { goOnWith(GuideStep::none); }

void Guild::goOnWith(int step) {
    guideStep.remember(step);
    if (!row(step)) guideStep.setCurTaskId(GuideStep::none);
    uncover();
}

void Guild::uncover() {
    if (cover_) cover_->removeFromParent();
    cover_ = nullptr;
    curBtn_ = nullptr;
}

void Guild::takeUpStep() {
    if (coveredFor_ != guideStep.getCurTaskId()) uncover(); // a screen has begun another lesson
    if (!hasPlayer()) return;
    while (const int other = detourFrom(guideStep.getCurTaskId())) goOnWith(other);
}

void Guild::reset() {
    guideStep = GuideStep{};
    cover_ = nullptr;
    curBtn_ = nullptr;
}

// ---- what screens report ------------------------------------------------------------------------------------------

void Guild::screenEntered(Node& screen, bool isNewCamp) {
    takeUpStep();
    const GuideDataRow* now = currentRow();
    if (!now) return;
    if (now->scene == screen.name && !now->talk.empty()) talk();
    if (!isOneOf(newCampSteps, now->ID) || isNewCamp) show(*now, screen);
}

void Guild::jump(int step) {
    guideStep.remember(step);
    takeUpStep();
    const GuideDataRow* now = currentRow();
    if (!now) return;
    if (!now->talk.empty()) talk();
    show(*now, *director.running());
}

void Guild::pressed(Node& button) {
    if (!currentRow() || !curBtn_ || coveredFor_ != guideStep.getCurTaskId()) return;
    const bool isRight =
        &button == curBtn_.get() || (guideStep.getCurTaskId() == anyWithTag && button.tag == curBtn_->tag);
    if (!isRight) return;
    nextTask();
    // The next widget often stands on the same screen, which has nothing new to announce.
    Scene& scene = *director.running();
    offerLesson(scene);
}

// ---- what the player sees -----------------------------------------------------------------------------------------

void Guild::talk() {
    Scene& scene = *director.running();
    if (scene.findNode("talkLayout")) return;
    pages::show("talkLayout", Talk{guideStep.getCurTaskId()}, Layers::guide);
}

void Guild::show(const GuideDataRow& row, Node& screen) {
    const bool stands = cover_ && cover_->isShown() && curBtn_ && curBtn_->isRunning(); // a list may be made anew
    if (!row.btnId || stands) return;
    const std::int64_t tag = tagOf(row);
    Widget* widget = find(screen, tag);
    if (!widget || !widget->isShown())
        if (Widget* other = find(*director.running(), tag)) widget = other;
    if (!widget) return;
    if (mainScene* main = currentMainScene()) main->unfoldFor(*widget);
    scrollTo(*widget);
    point(*widget, row);
}

void Guild::point(Widget& widget, const GuideDataRow& row) {
    if (cover_ && cover_->isRunning() && &widget == curBtn_.get()) return; // rests, and comes back by itself
    if (cover_) cover_->removeFromParent();
    curBtn_ = &widget;
    coveredFor_ = row.ID;
    cover_ = &director.running()->add(make<GuideCover>(widget, row), Layers::guide);
}

AT_STARTUP(guide) {
    guild.reset();
    const auto inGame = [] { return director.running() && !game.isInLogin(); };
    game.on<UiMsg>(guild, [inGame](const UiMsg& msg) {
        if (inGame() && msg.data) guild.screenEntered(*msg.data, msg.useId == 1);
    });
    game.on<GuideMsg>(guild, [inGame](const GuideMsg& msg) {
        if (inGame()) guild.jump(msg.taskID);
    });
    game.on<GuideBtnMsg>(guild, [inGame](const GuideBtnMsg& msg) {
        if (inGame() && msg.btn) guild.pressed(*msg.btn);
    });
}
