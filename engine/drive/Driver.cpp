/*
 * Plays the running game from lines of text. run reads the lines, command splits each into a verb
 * and its rest, and the verb's method looks up a node or point, passes touches, text or keys to
 * the director and steps the app so that the game can react. findShown picks the node, hindrance
 * tells what keeps a finger from it, and placeOf joins the two into a point to touch. Whatever
 * goes wrong in a lookup or a command is thrown as Failed, which run prints beside its line before
 * it ends with 1.
 */
#include "engine/drive/Driver.h"

#include "engine/base/clock.h"
#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/scene/Director.h"
#include "engine/scene/TouchDispatcher.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Widget.h"

#include <cmath>
#include <istream>
#include <optional>
#include <sstream>

namespace {

std::string textOn(const Node& node) {
    if (const auto* label = dynamic_cast<const Label*>(&node)) return label->text();
    if (const auto* text = dynamic_cast<const Text*>(&node)) return text->text();
    if (const auto* button = dynamic_cast<const Button*>(&node)) return button->title().text();
    if (const auto* edit = dynamic_cast<const EditBox*>(&node)) return edit->text();
    return {};
}

// The topmost that shows, since dialogs repeat the names of what they cover.
const Node* search(const Node& from, const std::function<bool(const Node&)>& fits) {
    // A hidden node hides all that hangs on it, so its children aren't looked at either.
    if (!from.isVisible()) return nullptr;
    const auto& children = from.children();
    // From the last child to the first, and children before their parent: of two nodes that fit,
    // the later sibling or the deeper one is found.
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (const Node* found = search(**child, fits)) return found;
    return fits(from) ? &from : nullptr;
}

// The first character chooses the kind of search. Null when no scene runs, the text is empty or
// nothing visible fits.
const Node* findShown(std::string_view what) {
    const Scene* scene = director.running();
    if (!scene || what.empty()) return nullptr;
    if (what.front() == '#') {
        const std::int64_t tag = std::strtoll(std::string(what.substr(1)).c_str(), nullptr, 10);
        return search(*scene, [tag](const Node& node) { return node.tag == tag; });
    }
    if (what.front() == '"') {
        // In `"OK"` the closing quote stands at 3, so 3 - 1 = 2 letters are taken from 1 on.
        // Without a closing quote rfind gives 0, the count wraps round to the largest number, and
        // all the rest is taken.
        const std::string text(what.substr(1, what.rfind('"') - 1));
        return search(*scene, [&text](const Node& node) { return textOn(node) == text; });
    }
    return search(*scene, [what](const Node& node) { return node.name == what; });
}

// What a touch on the middle of a node hits first: the node itself, something on it, or what covers it.
const Node* firstTouched(const Node& from, const Node& wanted, Vec2 point) {
    if (!from.isVisible()) return nullptr;
    const auto& children = from.children();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (const Node* found = firstTouched(**child, wanted, point)) return found;
    const auto* widget = dynamic_cast<const Widget*>(&from);
    // The wanted node ends the search even when it isn't touchable itself; any other node counts
    // only as a touchable widget under the point.
    return &from == &wanted || (widget && widget->isTouchable() && widget->isUnder(point)) ? &from : nullptr;
}

// Why a touch wouldn't reach it; nothing when it would.
std::string hindrance(const Node& node) {
    const Rect box = node.worldBox();
    const Size screen = director.visibleSize();
    const auto* widget = dynamic_cast<const Widget*>(&node);
    // Without an area there is no middle to test, so the checks below are left out and no reason
    // is given.
    if (box.empty()) return {};
    if (!Rect{0, 0, screen.width, screen.height}.contains(box.centre())) return "lies outside the screen";
    if (widget && !widget->isUnder(box.centre())) return "is cut away by what it lies in";
    // This needs a running scene; the callers have taken the node from it. A touchable widget
    // inside the node doesn't count as its cover.
    const Node* touched = firstTouched(*director.running(), node, box.centre());
    return touched && !touched->isInside(node) ? "is covered by \"" + touched->name + "\"" : "";
}

// "320,300" gives a point, while "btn_enter" fails at the first number and is then taken for a
// name. What follows the second number isn't looked at.
std::optional<Vec2> pointIn(std::string_view what) {
    Vec2 point;
    char comma = 0;
    std::istringstream text{std::string(what)};
    if (text >> point.x >> comma >> point.y && comma == ',') return point;
    return std::nullopt;
}

// A point is taken as it stands, even where nothing lies; anything else must show and be within a
// finger's reach.
Vec2 placeOf(std::string_view what) {
    if (const auto point = pointIn(what)) return *point;
    const Node* node = findShown(what);
    if (!node) throw Driver::Failed("nothing shows that is called " + std::string(what));
    if (const std::string why = hindrance(*node); !why.empty()) throw Driver::Failed(std::string(what) + " " + why);
    return node->worldBox().centre();
}

// One line a node, two blanks deeper for each level. Unlike the searches it goes into hidden nodes
// too, so the tree can show why a name isn't found.
void write(std::ostream& out, const Node& node, int depth) {
    const auto* widget = dynamic_cast<const Widget*>(&node);
    const Rect box = node.worldBox();
    out << std::string(std::size_t(depth) * 2, ' ') << (widget ? widget->kind() : "node");
    if (!node.name.empty()) out << ' ' << node.name;
    if (node.tag != 0) out << " #" << node.tag;
    if (const std::string text = textOn(node); !text.empty()) out << " \"" << text << '"';
    out << ' ' << std::lround(box.x) << ',' << std::lround(box.y) << ' ' << std::lround(box.width) << 'x'
        << std::lround(box.height);
    if (!node.isVisible()) out << " hidden";
    if (widget && !widget->isBright()) out << " dimmed";
    out << '\n';
    for (const Ref<Node>& child : node.children()) write(out, *child, depth + 1);
}

void collectTouchable(const Node& node, std::vector<const Widget*>& all) {
    if (!node.isVisible()) return;
    const auto* widget = dynamic_cast<const Widget*>(&node);
    // A widget that is covered or off the screen is left out, but its children are still tried,
    // each with its own middle.
    if (widget && widget->isTouchable() && hindrance(*widget).empty()) all.push_back(widget);
    for (const Ref<Node>& child : node.children()) collectTouchable(*child, all);
}

// getline leaves the '\r' of a line that ends in CR LF, so it goes along with the blanks. The
// result points into the same text and owns nothing.
std::string_view trimmed(std::string_view text) {
    while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
    while (!text.empty() && (text.back() == ' ' || text.back() == '\r')) text.remove_suffix(1);
    return text;
}

// `until "开始" 5`: the last word is a number of seconds, if it is one.
std::pair<std::string_view, double> withSeconds(std::string_view text, double otherwise) {
    const std::size_t space = text.rfind(' ');
    // A quote at the end means that the last word belongs to the text: `"Level 5"` stays whole,
    // `"Level 5" 3` gives 3 seconds.
    if (space == text.npos || text.back() == '"') return {text, otherwise};
    const std::string last(text.substr(space + 1));
    char* end = nullptr;
    const double seconds = std::strtod(last.c_str(), &end);
    // strtod must have read the word to its end: "5" is a number, "5s" and "320,200" aren't, and
    // then the text stays whole with the default.
    if (*end != '\0') return {text, otherwise};
    return {trimmed(text.substr(0, space)), seconds};
}

} // namespace

std::string pointText(Vec2 point) { return std::to_string(int(point.x)) + "," + std::to_string(int(point.y)); }

// Whoever looks for a widget lets the finger rest; points are tapped as quickly as the commands come.
void Driver::tap(std::string_view what) {
    const double rested = theClock().steadySeconds() - lastTap_;
    if (rested < TouchDispatcher::rest && !pointIn(what)) app_.step(TouchDispatcher::rest - rested);
    // Looked up only after the rest above, since the screen may have changed meanwhile.
    const Vec2 point = placeOf(what);
    director.touchBegan(point);
    app_.step(Director::frameSeconds * 2);
    director.touchEnded(point);
    app_.step(Director::frameSeconds * 2);
    lastTap_ = theClock().steadySeconds();
}

bool Driver::shows(std::string_view what) const {
    const Node* node = findShown(what);
    return node && hindrance(*node).empty();
}

void Driver::until(std::string_view what, double seconds) {
    // Looks before it waits, so what shows already costs no time and even 0 seconds allow one
    // look. The steps are counted, not the clock: 0.3 seconds mean three steps and a fourth look
    // before it fails.
    for (double waited = 0; !shows(what); waited += 0.1) {
        if (waited >= seconds)
            throw Failed(std::string(what) + " doesn't show within " + std::to_string(seconds) + " s");
        app_.step(0.1);
    }
}

std::vector<const Widget*> Driver::touchable() const {
    std::vector<const Widget*> all;
    if (const Scene* scene = director.running()) collectTouchable(*scene, all);
    return all;
}

std::string Driver::tree(std::string_view what) const {
    const Node* from = what.empty() ? director.running() : findShown(what);
    if (!from) throw Failed("nothing shows that is called " + std::string(what));
    std::ostringstream out;
    write(out, *from, 0);
    return out.str();
}

void Driver::command(std::string_view line) {
    // These are looked up before the added ones, so an added command with one of these names isn't
    // reached.
    static const std::map<std::string_view, void (Driver::*)(std::string_view)> own{
        {"tap", &Driver::tap},    {"hold", &Driver::hold},       {"drag", &Driver::drag},     {"type", &Driver::type},
        {"key", &Driver::key},    {"wait", &Driver::wait},       {"until", &Driver::waitFor}, {"tree", &Driver::print},
        {"shot", &Driver::shoot}, {"through", &Driver::through}, {"layout", &Driver::show}};
    line = trimmed(line);
    // Without a blank find gives npos, which substr would refuse as a start; the length instead
    // makes "tree" the verb and leaves the rest empty.
    const std::size_t space = std::min(line.find(' '), line.size());
    const std::string_view verb = line.substr(0, space), rest = trimmed(line.substr(space));
    if (verb.empty() || verb.front() == '/') return;
    if (const auto known = own.find(verb); known != own.end()) return (this->*known->second)(rest);
    const auto added = added_.find(verb);
    if (added == added_.end()) throw Failed("there is no command " + std::string(verb));
    // run catches nothing but Failed, so other exceptions of an added command are turned into it.
    try {
        added->second(std::string(rest));
    } catch (const std::exception& error) {
        throw Failed(error.what());
    }
    // Only added commands come this far; the driver's own have returned above and step the app
    // themselves where they need to.
    app_.step(Director::frameSeconds * 2);
}

void Driver::wait(std::string_view seconds) { app_.step(std::strtod(std::string(seconds).c_str(), nullptr)); }

void Driver::print(std::string_view what) { logs::print(tree(what)); }

void Driver::type(std::string_view text) {
    director.text(std::string(text));
    app_.step(Director::frameSeconds);
}

void Driver::key(std::string_view name) {
    director.key(std::string(name));
    app_.step(Director::frameSeconds);
}

void Driver::waitFor(std::string_view rest) {
    const auto [what, seconds] = withSeconds(rest, 10);
    until(what, seconds);
}

void Driver::through(std::string_view rest) {
    const auto [what, seconds] = withSeconds(rest, 60);
    // A round counts as half a second, 0.4 of it in the step below and the rest allowed for the
    // frames within tap. The usual 60 seconds thus give up to 120 taps.
    for (double waited = 0; !shows(what); waited += 0.5) {
        if (waited >= seconds) throw Failed(std::string(what) + " doesn't come");
        tap("320,300");
        app_.step(0.4);
    }
}

void Driver::hold(std::string_view rest) {
    const auto [what, seconds] = withSeconds(rest, 1);
    const Vec2 point = placeOf(what);
    director.touchBegan(point);
    app_.step(seconds);
    director.touchEnded(point);
    app_.step(Director::frameSeconds);
}

void Driver::drag(std::string_view rest) {
    // In `320,600 320,200` the last word stops being a number at its comma, so it stays a point
    // and the drag takes 0.3 seconds.
    const auto [way, seconds] = withSeconds(rest, 0.3);
    const std::size_t between = way.find(' ');
    const auto from = pointIn(way.substr(0, between));
    const auto to = between == way.npos ? std::nullopt : pointIn(trimmed(way.substr(between)));
    if (!from || !to) throw Failed("drag wants two points: drag 320,600 320,200");
    director.touchBegan(*from);
    for (double done = 0; done < seconds; done += Director::frameSeconds) {
        // Halfway through the time, the finger from 320,600 to 320,200 is at 320,400.
        director.touchMoved(*from + (*to - *from) * std::min(done / seconds, 1.0));
        app_.step(Director::frameSeconds);
    }
    // The loop ends before the whole way is done, or doesn't run at all for 0 seconds; this brings
    // the finger to the very end before it lifts.
    director.touchMoved(*to);
    director.touchEnded(*to);
    app_.step(Director::frameSeconds);
}

void Driver::shoot(std::string_view file) {
    if (!app_.savePicture(std::string(file))) throw Failed("there is no picture to save in " + std::string(file));
}

void Driver::show(std::string_view layoutFile) {
    auto scene = make<Scene>();
    // Built before the running scene is replaced, so that one stays if the layout can't be built.
    scene->add(buildLayout(layoutFile));
    director.replace(scene);
    app_.step(Director::frameSeconds * 2);
}

int Driver::run(std::istream& commands) {
    for (std::string line; !director.hasEnded() && std::getline(commands, line);) {
        if (trimmed(line) == "quit") break;
        try {
            command(line);
            // A crash is counted rather than thrown to here, so the count is asked after each
            // line.
            if (crashCount() > 0) throw Failed("the game reported a crash");
        } catch (const Failed& failure) {
            logs::print(line + ": " + failure.what() + "\n");
            return 1;
        }
    }
    return 0;
}
