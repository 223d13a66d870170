/*
 * Lays a dark sheet with a hole over the screen, and frame, hand and words on top. follow() runs
 * at every update: it moves the hole and the signs to the target and decides in rests_ whether the
 * cover takes touches at all. guard() then sorts the touches: goOn() handles steps that need no
 * press of the widget itself, and other touches that start in the hole pass to the widget and are
 * counted by pressed(). Until 0.2 seconds have passed, isTouch_ keeps both ways shut.
 */
#include "screens/guide/GuideCover.h"

#include "core/events/guide.h"
#include "core/game.h"
#include "engine/base/missing.h"
#include "engine/draw/effects.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "screens/guide/Guild.h"
#include "tables/Dialogue.h"

#include <algorithm>
#include <ranges>
#include <utility>

namespace {

constexpr const char* mascot = "res/card/actor/R099.png";
constexpr double margin = 8; // of the frame around the widget
constexpr double handSize = 80;
constexpr int camps = 200191;
constexpr int battleSteps[] = {10017, 10018};                    // the fight waits for a tap on the fighter
constexpr int freeSteps[] = {10038, 10048, 10504, 90203, 90204}; // any touch will do

bool isOneOf(const auto& steps, int step) { return std::ranges::find(steps, step) != std::end(steps); }

Ref<Panel> area(Color color) {
    Ref<Panel> panel = make<Panel>();
    panel->setBackground(color);
    panel->setAnchor({0, 0});
    return panel;
}

} // namespace

GuideCover::GuideCover(Widget& target, const GuideDataRow& step) : target_(&target), step_(step) {
    name = "guideCover";
    setAnchor({0, 0});
    setSize(director.visibleSize());

    const Ref<Panel> hole = area(colors::white);
    hole_ = hole.get();
    StencilNode& mask = add(make<StencilNode>(hole, true));
    Panel& dark = mask.add(area(colors::black));
    dark.setSize(size());
    // A step with touming 0 stays clear but still catches touches; any other starts at 10 and
    // darkens to 130 after 0.2 seconds.
    dark.setOpacity(step.touming == 0 ? 0 : 10);
    if (step.touming != 0) dark.run(sequence({delay(0.2), fadeTo(0.2, 130)}));

    if (step.direction != 0 && step.lrimg == 1) mask.add(make<Image>(mascot), 1).setPosition({350, 400});

    signs_ = &add(make<Node>(), 1);
    frame_ = &signs_->add(make<Panel>());
    aim_ = &signs_->add(make<Node>(), 2);
    frame_->setPicture("res/icons/ui_icon/pc_xuanzexian.png", {24, 24, 24, 24});
    frame_->setAnchor({0, 0});
    frame_->setVisible(false);
    frame_->run(forever(sequence({fadeTo(0.8, 255), fadeTo(0.8, 124)})));
    // Gives the hole its place before the first update. The cover has no parent yet, so what may
    // lie over the target is only found by later calls.
    follow();
    onUpdate([this](double) { follow(); });
    guard();
    after(0.2, [this] {
        isTouch_ = true;
        frame_->setVisible(true);
        speak();
    });
    if (step.direction == 1 || step.direction == 3) pointWithHand();
}

void GuideCover::follow() {
    if (!target_ || !target_->isRunning()) return removeFromParent();
    Rect box = target_->worldBox();
    const Widget* top = parent() ? topmostAt(*parent(), box.centre()) : nullptr;
    // A widget in a layer above the cover always counts as covering the target. One further down
    // counts only if the target itself must be pressed, for where another touch will do it is not
    // in the way.
    const bool isCovered = top && !top->isInside(*target_) && (isBelow(*top) || !takesAnyTouch());
    const Rect screen{0, 0, size().width, size().height};
    const bool isInView = target_->isUnder(box.centre()) && screen.contains(box.centre());
    rests_ = !target_->isShown() || !isInView || isCovered;
    // Under a higher layer the darkness stays and only the signs go; in the other cases of rest
    // the whole cover disappears.
    setVisible(!rests_ || (isCovered && isBelow(*top)));
    signs_->setVisible(!rests_);
    // The fighter gets a fixed field around its centre: a centre at (400, 300) gives x from 250 to
    // 550 and y from 125 to 475.
    if (isOneOf(battleSteps, step_.ID)) box = {box.centre().x - 150, box.centre().y - 175, 300, 350};
    hole_->setPosition({box.x, box.y});
    hole_->setSize(box.size());
    frame_->setPosition({box.x - margin, box.y - margin});
    frame_->setSize({box.width + 2 * margin, box.height + 2 * margin});
    aim(box);
}

// What a finger would meet there if the cover weren't.
const Widget* GuideCover::topmostAt(const Node& node, Vec2 point) const {
    if (!node.isVisible() || &node == this) return nullptr;
    // Later children are asked first and the node itself last, so the first hit is the one on top.
    for (const Ref<Node>& child : std::views::reverse(node.children()))
        if (const Widget* found = topmostAt(*child, point)) return found;
    const auto* widget = dynamic_cast<const Widget*>(&node);
    // The target counts even if it isn't touchable; follow() checks separately whether it lies
    // under the point. Others must be touchable and under it.
    return widget && (widget == target_.get() || (widget->isTouchable() && widget->isUnder(point))) ? widget : nullptr;
}

bool GuideCover::isBelow(const Node& node) const {
    // Climbs to the ancestor that is a sibling of the cover, since only siblings can be compared
    // by z. An equal z is not above.
    const Node* layer = &node;
    while (layer->parent() && layer->parent() != parent()) layer = layer->parent();
    return layer->z() > z();
}

bool GuideCover::takesAnyTouch() const {
    return step_.touming == 0 || isOneOf(freeSteps, step_.ID) || isOneOf(battleSteps, step_.ID);
}

// Lets nothing through but touches on the widget, which then reports itself as pressed.
void GuideCover::guard() {
    // Judged by where the touch began, so a finger that slides out of the hole still belongs to
    // the widget. In battle steps the widget gets nothing; goOn() reports the tap instead.
    const auto isForWidget = [this](const Touch& touch) {
        return isTouch_ && hole_->worldBox().contains(touch.start) && !isOneOf(battleSteps, step_.ID);
    };
    listenTouch({.began =
                     [this](const Touch& touch) {
                         if (!rests_) goOn(touch.point);
                         return !rests_;
                     },
                 .ended =
                     [this, isForWidget](const Touch& touch) {
                         // Who looks through a list or turns the camps has pressed nothing.
                         const double drag = step_.btnId.number() == camps ? 5 : 10;
                         // Only the distance between start and end counts: 7 units are still a
                         // press on most widgets, but a turn of the camps.
                         if (isForWidget(touch) && (touch.point - touch.start).length() < drag) pressed();
                     },
                 .inFront = true,
                 .letsPass = isForWidget});
}

void GuideCover::goOn(Vec2 point) {
    if (!isTouch_ || !target_) return;
    const bool goesOn = step_.touming == 0 || isOneOf(freeSteps, step_.ID) ||
                        (isOneOf(battleSteps, step_.ID) && hole_->worldBox().contains(point));
    if (!goesOn) return;
    // Read before the dispatch, because the guide answers GuideBtnMsg by moving to another step
    // and taking this cover away.
    const int step = step_.ID;
    Scene& scene = *director.running();
    game.dispatch(GuideBtnMsg{target_.get(), &scene});
    if (step == 10018) game.dispatch(GuideTalkEndMsg{step, &scene});
    // Step 10038 reports the end of a talk, with the nextId of row 10031 or 0 without such a row,
    // and offers no lesson itself.
    if (step == 10038)
        game.dispatch(GuideTalkEndMsg{Guild::row(10031) ? Guild::row(10031)->nextId : 0, &scene});
    else
        offerLesson(scene);
}

// Whoever has pressed it again and again, and gets no further, lacks something: the lesson lets go. Quick taps count
// once, for they may belong to what lay there before.
void GuideCover::pressed() {
    constexpr int dragLesson = 10045, enough = 3;
    constexpr double untilTheNextStep = 1.5;
    // The exchange comes last, so that a quick tap or the drag lesson doesn't start the wait. Taps
    // at 0, 0.5 and 1 second count as one; the third wait to run out gives up. A new cover counts
    // from zero.
    if (step_.ID == dragLesson || director.touch().isQuick || std::exchange(isPressed_, true)) return;
    after(untilTheNextStep, [this] {
        isPressed_ = false;
        if (++vainPresses_ == enough) guild.giveUp();
    });
}

// Where a finger covers nothing that stands on the widget: below it, or above what lies at the foot of the screen.
void GuideCover::aim(const Rect& box) {
    // With its lower edge at 50 and a height of 60, a widget leaves no 80 units below, so the hand
    // turns and points at 110, the upper edge. Near the right border it stops 80 units short of
    // it.
    const bool fromAbove = box.y < handSize;
    aim_->setPosition({std::min(box.centre().x, size().width - handSize), fromAbove ? box.y + box.height : box.y});
    aim_->setRotation(fromAbove ? -90 : 0);
}

// A hand comes from the middle of the screen and taps there, again and again.
void GuideCover::pointWithHand() {
    Image& hand = aim_->add(make<Image>("res/icons/hougong/pc_jiantou.png"));
    hand.setAnchor({0, 1});
    // A round lasts 3 seconds whatever the wait (1.2 + 0.5 + 1.3 for 0.2), just like the hand's 1
    // + 4 × 0.5. So the two lights keep flaring 0.2 and 0.3 seconds after the hand arrives.
    const auto ring = [this](double wait) {
        Image& light = signs_->add(make<Image>("res/icons/hougong/pc_xuyuan_yaoqian_diguang100.png"), 1);
        light.setBlend(Blend::add);
        light.setScale(0.1);
        light.setOpacity(0);
        light.run(
            forever(sequence({delay(1 + wait), call([this, &light] { light.setPosition(hole_->worldBox().centre()); }),
                              fadeIn(0), spawn({scaleTo(0.5, 1), fadeOut(0.5)}), scaleTo(0, 0.1), delay(1.5 - wait)})));
    };
    ring(0.2);
    ring(0.3);
    // Worked out anew each round, since aim_ may have moved or turned; its own origin is the point
    // to tap.
    const auto start = [this, &hand] { hand.setPosition(aim_->toLocal({size().width / 2, size().height / 2})); };
    hand.run(forever(sequence(
        {call(start), moveTo(1, {0, 0}), scaleTo(0.5, 0.6), scaleTo(0.5, 1), scaleTo(0.5, 0.6), scaleTo(0.5, 0.9)})));
}

// Where the step wants the words, unless they would cover what they speak of.
double GuideCover::heightFor(const Widget& bubble) const {
    const Rect target = frame_->worldBox();
    const double height = bubble.size().height, above = target.y + target.height, below = target.y - handSize - height;
    // For a target from 300 to 360 and a bubble 200 high, a juli of 250 would overlap, so the
    // bubble moves to 360. If it doesn't fit there, it goes below, leaving room for the hand;
    // failing that, juli stands.
    if (step_.juli >= above || step_.juli + height <= target.y) return step_.juli;
    if (above + height <= size().height) return above;
    return below >= 0 ? below : step_.juli;
}

void GuideCover::speak() {
    const DialogueRow* line = step_.say ? tb::Dialogue.find(step_.say) : nullptr;
    if (!line) return;
    Widget& bubble = signs_->add(buildLayout("res/gui/daochu/duihua.json"), 3);
    bubble.setY(heightFor(bubble));
    bubble.setTouchable(false);
    if (const std::string portrait = line->Src + ".png"; resourceExists(portrait))
        bubble.get<Image>("Image_17").setPicture(portrait); // the mascot's own mood, or somebody else
    bubble.says("lbl_name", line->Name);
    constexpr double way = 10;
    Text& words = bubble.says("Label_3", line->Dialog);
    words.setX(words.position().x - way);
    words.run(moveBy(0.2, {way, 0}));
}
