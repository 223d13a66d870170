/*
 * Taps a button and judges it by what follows. tap calls tapAt, which lets the page settle, learns
 * what moves by itself, plays the command and compares later Glances and the server's messages
 * with those from before. A button that seems dead gets further chances: it is held down, and
 * tapped again after its twin. Any verdict but unclear goes into judged_, which wants consults.
 */
#include "drive/ButtonWatch.h"

#include "drive/Glance.h"
#include "engine/scene/Director.h"
#include "widgets/Screen.h"

#include <algorithm>

namespace {

// Both in seconds: the longest wait for an answer, and the step between two looks.
constexpr double patience = 2, moment = 0.2;

bool isInLesson() { // which lets the player touch one thing alone
    const Node* cover = director.running()->findNode("guideCover");
    return cover && cover->isVisible();
}

// A disabled or dimmed ancestor makes the button dead too, so the whole chain of parents is
// checked.
bool looksAlive(const Widget& button) {
    for (const Node* node = &button; node; node = node->parent())
        if (const auto* widget = dynamic_cast<const Widget*>(node);
            widget && !(widget->isEnabled() && widget->isBright()))
            return false;
    return true;
}

// Still there and alive, and not below something that lies on it: the page may have changed since it was chosen.
bool reaches(const std::vector<const Widget*>& touchable, const Widget* button, Vec2 point) {
    const auto isOnIt = [&](const Widget* other) {
        return other != button && other->isInside(*button) && other->isUnder(point);
    };
    // The count must come first: it compares addresses alone, so a button that has gone meanwhile
    // isn't dereferenced.
    return std::ranges::count(touchable, button) > 0 && looksAlive(*button) && button->isUnder(point) &&
           std::ranges::none_of(touchable, isOnIt);
}

std::string keyOf(const Widget& button) { return place() + " " + nameOf(button); }

} // namespace

std::string nameOf(const Widget& widget) {
    // Climbs to the nearest Screen, or to the root when there is none.
    const Node* page = &widget;
    while (page->parent() && !dynamic_cast<const Screen*>(page)) page = page->parent();
    return page->name + "/" + widget.name + "#" + std::to_string(widget.tag);
}

std::string tapOn(const Widget& widget) { return "tap " + pointText(widget.worldBox().centre()) + " " + widget.name; }

bool ButtonWatch::wants(const Widget& button) const {
    return !isInLesson() && looksAlive(button) && button.answersTouch() && !judged_.contains(keyOf(button));
}

std::string ButtonWatch::tap(const Widget& button) {
    const std::string name = nameOf(button);
    // Name, key, point and twin are all taken before the tap, which may change the place or remove
    // the button.
    const std::string key = keyOf(button);
    const Vec2 point = button.worldBox().centre();
    const std::optional<Vec2> twin = twinOf(button);
    Answer answer = tapAt(point, &button);
    if (answer == Answer::none && twin) { // of several the chosen one answers again once another is chosen
        command_("tap " + pointText(*twin));
        if (tapAt(point, &button) == Answer::given) answer = Answer::given;
    }
    // An unclear tap leaves no mark, so wants can offer the button again.
    if (answer != Answer::unclear) judged_.insert(key);
    if (answer == Answer::astray) return "what it opens can't be seen: " + name;
    return answer == Answer::none ? "a dead button: " + name : "";
}

std::optional<Vec2> ButtonWatch::twinOf(const Widget& button) const {
    const auto isTwin = [&button](const Widget* other) {
        return other != &button && other->parent() == button.parent() && other->size() == button.size();
    };
    const std::vector<const Widget*> all = driver_.touchable();
    const auto twin = std::ranges::find_if(all, isTwin);
    return twin == all.end() ? std::nullopt : std::optional((*twin)->worldBox().centre());
}

ButtonWatch::Answer ButtonWatch::tapAt(Vec2 point, const Widget* button) {
    driver_.pass(patience); // until the page stands still
    const Glance atRest;
    std::set<const Node*> restless; // what changes by itself
    // Six looks, 1.2 seconds in all, gather every node that differs from the resting page without
    // a tap.
    for (int i = 0; i < 6; ++i) {
        driver_.pass(moment);
        restless.merge(Glance().changedSince(atRest));
    }
    const Glance before;
    // With a count of 40, 20 restless nodes already make the tap unclear, since a real answer
    // could hide among them.
    const bool isClear =
        reaches(driver_.touchable(), button, point) && restless.size() < before.count() / 2 && !isInLesson();
    const auto& heard = server_.heard();
    // An index, not an iterator: the list may grow during the wait, and growth can invalidate
    // iterators.
    const auto sent = std::ptrdiff_t(heard.size());
    command_("tap " + pointText(point));
    if (!isClear) return Answer::unclear;

    bool isSeen = false, isAstray = false;
    for (double waited = 0; waited < patience; waited += moment) {
        driver_.pass(moment); // at first the button itself still moves
        const Glance now;
        if (now.hasOpened(before)) return Answer::given;
        // Only a change outside the restless set counts as an answer; both sets are ordered alike,
        // as includes requires.
        isSeen = isSeen || !std::ranges::includes(restless, now.changedSince(before));
        isAstray = isAstray || now.hasOpenedUnseen(before);
    }
    if (isAstray) return Answer::astray;
    // The heartbeat goes out without any tap, so it proves nothing.
    const bool asks = std::any_of(heard.begin() + sent, heard.end(), [](const auto& one) { return one != "Beat"; });
    if (isSeen || asks) return Answer::given;
    return answersWhileHeld(point, before.count()) ? Answer::given : Answer::none;
}

// Catches what shows only under the finger, such as a hint that goes on release. From a count of
// 40 it takes 42, or another place, to count as an answer.
bool ButtonWatch::answersWhileHeld(Vec2 point, std::size_t seenBefore) {
    const std::string here = place();
    director.touchBegan(point);
    driver_.pass(moment);
    const bool shows = Glance().count() > seenBefore + 1 || place() != here; // a row may light up
    director.touchEnded(point);
    return shows;
}
