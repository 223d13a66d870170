/*
 * Builds a tree of widgets from a JSON layout. Reader first makes a plain sheet of the file:
 * shared pieces replace each "use", and styles fill in what a widget doesn't say itself. sheetOf
 * keeps the sheet for further builds. build then walks down it, makes each widget by its kind and
 * reads its values and place, then its children. Values are read through an Entry, which logs what
 * is wrong or unread and goes on with a default. If no root can be built, a panel with the file's
 * name takes its place.
 */
#include "engine/ui/Layout.h"

#include "engine/base/colorText.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/scene/Director.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/Scroll.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>
#include <nlohmann/json.hpp>
#include <utility>

namespace {

constexpr const char* styleFile = "res/gui/styles.json";
// Limits how deep expand goes, and through load how many brackets a file may nest.
constexpr int deepest = 40; // widgets within widgets

template <class Value> using Choices = std::initializer_list<std::pair<std::string_view, Value>>;

class Entry;
using Make = Ref<Widget> (*)(const Entry&);
// Declared ahead, because kindOf needs the table before the functions in it are defined.
const std::map<std::string, Make, std::less<>>& makers(); // by the kinds that there are

std::string kindOf(const Json& json) {
    // The first key that names a kind decides. An empty result means that the object is no widget.
    for (const auto& [key, value] : json.items())
        if (makers().contains(key)) return key;
    return {};
}

// A widget's name stands behind its kind; "name" gives another one to a shared piece.
std::string nameOf(const Json& json) {
    std::string name;
    if (const auto own = json.find("name"); own != json.end()) {
        read(*own, name);
        return name;
    }
    if (const std::string kind = kindOf(json); !kind.empty()) read(json.at(kind), name);
    return name;
}

// One widget of a file. Whatever is of a wrong kind is logged and counts as not there; so does what nobody asks for,
// since it is a slip of the pen.
class Entry {
public:
    // Keeps references to the file's name and the JSON, so both must outlive the entry. The keys
    // listed here are read without find and would otherwise be reported as unread.
    Entry(const std::string& file, const Json& json)
        : file_(file), json_(json), kind_(kindOf(json)), asked_{kind_, "name", "style", "children"} {}
    const std::string& kind() const { return kind_; }
    std::string name() const { return nameOf(json_); }
    void warn(const std::string& text) const {
        const std::string own = name();
        logs::warning(file_ + ": " + (own.empty() ? "a " + kind_ + " without a name" : "\"" + own + "\"") + " " + text);
    }

    const Json* find(const std::string& key) const {
        const auto found = json_.find(key);
        if (found == json_.end()) return nullptr;
        // Noted even if the value turns out wrong, so that one slip isn't reported twice. It takes
        // the key out of the JSON, since asked_ holds only views and the argument may be a
        // temporary.
        asked_.push_back(found.key());
        return &*found;
    }
    std::optional<double> number(const std::string& key) const {
        const Json* value = find(key);
        if (!value) return std::nullopt;
        if (value->is_number()) return value->get<double>();
        return refuse(key, "a number");
    }
    int whole(const std::string& key, int otherwise) const {
        const double value = number(key).value_or(otherwise);
        // The range is checked before the cast, because a double that doesn't fit an int has no
        // defined result. 3.0 passes; 3.5 is logged and gives the default.
        if (value == std::floor(value) && std::abs(value) <= 1e9) return int(value);
        refuse(key, "a whole number");
        return otherwise;
    }
    std::string text(const std::string& key) const {
        const Json* value = find(key);
        if (!value) return {};
        if (value->is_string()) return value->get<std::string>();
        refuse(key, "a text");
        return {};
    }
    bool flag(const std::string& key, bool otherwise = false) const {
        const Json* value = find(key);
        if (!value) return otherwise;
        if (value->is_boolean()) return value->get<bool>();
        refuse(key, "true or false");
        return otherwise;
    }
    // A missing value gives the default silently, while an unknown word is logged together with
    // the words that are possible.
    template <class Value> Value choice(const std::string& key, Value otherwise, Choices<Value> choices) const {
        const std::string wanted = text(key);
        if (wanted.empty()) return otherwise;
        std::string known;
        for (const auto& [name, value] : choices) {
            if (name == wanted) return value;
            known += (known.empty() ? "" : ", ") + std::string(name);
        }
        refuse(key, "one of " + known);
        return otherwise;
    }
    Color color(const std::string& key, Color otherwise) const {
        const std::string value = text(key);
        if (value.empty()) return otherwise;
        if (const auto color = colorIn(value)) return *color;
        refuse(key, "a colour like \"#C8102E\"");
        return otherwise;
    }
    // For a count of 2, 1.5 gives 1.5 twice, [1, 2] gives both, and [1, 2, 3] is refused. The
    // result is either empty or has exactly as many numbers as asked for, so callers only check
    // for empty before they index it.
    std::vector<double> numbers(const std::string& key, std::size_t count) const { // as many, or one for all
        const Json* value = find(key);
        if (!value) return {};
        if (value->is_number()) return std::vector<double>(count, value->get<double>());
        const auto isNumber = [](const Json& one) { return one.is_number(); };
        if (value->is_array() && value->size() == count && std::ranges::all_of(*value, isNumber))
            return value->get<std::vector<double>>();
        refuse(key, std::to_string(count) + " numbers");
        return {};
    }
    Insets insets(const std::string& key) const {
        const std::vector<double> all = numbers(key, 4);
        return all.empty() ? Insets{} : Insets{all[0], all[1], all[2], all[3]};
    }
    std::string picture(const std::string& key) const {
        std::string name = text(key);
        // Only logged: the name is still handed on, and the widget deals with it.
        if (!name.empty() && !textures.exists(name)) warn("shows \"" + name + "\", which doesn't exist");
        return name;
    }
    // Goes by what find has noted, so call it after the last value has been read.
    void warnOfUnread() const {
        for (const auto& [key, value] : json_.items())
            if (std::ranges::find(asked_, key) == asked_.end())
                warn("has \"" + key + "\", which means nothing to a " + kind_);
    }

private:
    // Returns nullopt so that number can log and return in one step.
    std::nullopt_t refuse(const std::string& key, const std::string& wanted) const {
        warn("needs " + wanted + " as \"" + key + "\"");
        return std::nullopt;
    }
    const std::string& file_;
    const Json& json_;
    const std::string kind_;
    // Mutable, because the const readers note their keys here. It must stay declared after kind_,
    // since its first element is a view of that string.
    mutable std::vector<std::string_view> asked_;
};

// ---- what each kind reads -------------------------------------------------------------------------------------------

TextStyle textStyle(const Entry& entry) {
    TextStyle style;
    if (const std::string font = entry.text("font"); !font.empty()) style.font = font;
    // The clamp keeps sizes of zero or less away from the fonts.
    style.size = std::clamp(entry.number("size").value_or(style.size), 1.0, 400.0);
    style.color = entry.color("color", style.color);
    style.outline = entry.number("outline").value_or(0);
    style.outlineColor = entry.color("outlineColor", style.outlineColor);
    style.lineHeight = entry.number("lineHeight").value_or(0);
    if (entry.flag("wrap")) style.wrapWidth = Director::designWidth; // until the widget has its width
    // Titles of buttons are centred unless the file says otherwise; other texts start at the left.
    style.align = entry.choice<Align>("align", entry.kind() == "button" ? Align::centre : Align::left,
                                      {{"left", Align::left}, {"centre", Align::centre}, {"right", Align::right}});
    style.verticalAlign = entry.choice<VerticalAlign>(
        "verticalAlign", VerticalAlign::centre,
        {{"top", VerticalAlign::top}, {"centre", VerticalAlign::centre}, {"bottom", VerticalAlign::bottom}});
    return style;
}

Axis axis(const Entry& entry) {
    return entry.choice<Axis>("axis", Axis::vertical, {{"vertical", Axis::vertical}, {"horizontal", Axis::horizontal}});
}

Ref<Widget> makePanel(const Entry& entry) {
    auto panel = make<Panel>();
    panel->setBackground(entry.color("background", colors::clear));
    if (const std::string picture = entry.picture("picture"); !picture.empty())
        panel->setPicture(picture, entry.insets("caps"));
    panel->setClipping(entry.flag("clip"));
    // A column count below 1 is raised to 1, whatever the flow.
    panel->setArrangement(
        {.flow = entry.choice<Flow>("flow", Flow::none,
                                    {{"row", Flow::row}, {"column", Flow::column}, {"grid", Flow::grid}}),
         .gap = entry.number("gap").value_or(0),
         .padding = entry.insets("padding"),
         .columns = std::max(entry.whole("columns", 1), 1),
         .centred = entry.flag("centred"),
         .compact = entry.flag("compact")});
    return panel;
}

Ref<Widget> makeImage(const Entry& entry) {
    auto image = make<Image>();
    image->setPicture(entry.picture("picture"));
    image->setCaps(entry.insets("caps"));
    image->setBlend(entry.choice<Blend>("blend", Blend::normal, {{"add", Blend::add}, {"multiply", Blend::multiply}}));
    return image;
}

Ref<Widget> makeText(const Entry& entry) { return make<Text>(entry.text("says"), textStyle(entry)); }

Ref<Widget> makeButton(const Entry& entry) {
    auto button = make<Button>();
    button->setPictures({.normal = entry.picture("picture"),
                         .pressed = entry.picture("pressed"),
                         .disabled = entry.picture("disabled"),
                         .caps = entry.insets("caps")});
    button->setTitleStyle(textStyle(entry));
    button->setTitle(entry.text("says"));
    return button;
}

Ref<Widget> makeCheck(const Entry& entry) {
    auto check = make<CheckBox>();
    check->setPictures(entry.picture("off"), entry.picture("on"));
    check->setSelected(entry.flag("selected"));
    return check;
}

Ref<Widget> makeBar(const Entry& entry) {
    auto bar = make<LoadingBar>();
    bar->setPicture(entry.picture("picture"), entry.insets("caps"));
    bar->setPercent(entry.number("percent").value_or(100));
    return bar;
}

Ref<Widget> makeEdit(const Entry& entry) {
    // Made without a size, because the size comes from the place, which is read after the widget
    // is made.
    auto edit = make<EditBox>(Size{}, textStyle(entry));
    edit->setPicture(entry.picture("picture"), entry.insets("caps"));
    edit->setPlaceholder(entry.text("hint"));
    edit->setPassword(entry.flag("password"));
    edit->setInput(entry.flag("digits") ? EditBox::Input::digits : EditBox::Input::any);
    // 0 leaves the length unlimited.
    edit->setMaxLength(entry.whole("max", 0));
    return edit;
}

Ref<Widget> makeScroll(const Entry& entry) {
    auto view = make<ScrollView>(axis(entry));
    if (const std::vector<double> inner = entry.numbers("inner", 2); !inner.empty())
        view->setInnerSize({inner[0], inner[1]});
    return view;
}

Ref<Widget> makeList(const Entry& entry) {
    auto list = make<ListView>(axis(entry));
    list->setGap(entry.number("gap").value_or(0));
    return list;
}

Ref<Widget> makePages(const Entry&) { return make<PageView>(); }

// Filled at the first call and only read afterwards. A new kind needs a maker and a line here, and
// a place in isArea if it has no size of its own.
const std::map<std::string, Make, std::less<>>& makers() {
    static const std::map<std::string, Make, std::less<>> all{
        {"panel", makePanel}, {"image", makeImage}, {"text", makeText}, {"button", makeButton},
        {"check", makeCheck}, {"bar", makeBar},     {"edit", makeEdit}, {"scroll", makeScroll},
        {"list", makeList},   {"pages", makePages}};
    return all;
}

// ---- what all have --------------------------------------------------------------------------------------------------

// A length in units, or a share of the parent's like "50%".
void readLength(const Entry& entry, const std::string& key, std::optional<double>& units,
                std::optional<double>& share) {
    const Json* value = entry.find(key);
    // Whatever isn't a string goes to number, which also deals with a missing value and logs one
    // of a wrong kind.
    if (!value || !value->is_string()) {
        units = entry.number(key);
        return;
    }
    const std::string text = value->get<std::string>();
    double percent{};
    const char* end = text.data() + text.size();
    // Exactly a percent sign must follow the number: "50%" gives 0.5, while the texts "50" and "50
    // %" are refused and leave both values unset.
    const auto [stop, error] = std::from_chars(text.data(), end, percent);
    if (error == std::errc{} && std::string_view(stop, end) == "%")
        share = percent / 100;
    else
        entry.warn("needs a number or a share like \"50%\" as \"" + key + "\"");
}

// Panels and what scrolls have no size of their own.
bool isArea(const Entry& entry) {
    constexpr std::string_view areas[]{"panel", "scroll", "list", "pages"};
    return std::ranges::find(areas, entry.kind()) != std::end(areas);
}

// Along one axis an area reaches from edge to edge, or from the distance that it keeps from one.
void stretch(std::optional<double>& near, std::optional<double>& far, const std::optional<double>& length,
             std::optional<double>& share) {
    // A length, a share or two edges settle the axis already. Otherwise a left of 20 alone gets a
    // right of 0, and no edge at all gives a share of 1, the parent's full length.
    if (length || share || (near && far)) return;
    if (near)
        far = 0;
    else if (far)
        near = 0;
    else
        share = 1;
}

// The whole screen, whatever its shape: the picture loses two of its edges.
void coverScreen(const Size own, Place& place) {
    const Size screen = director.visibleSize();
    // Compares the proportions by multiplying crosswise, without a division. A picture of 100 by
    // 100 on a screen of 200 by 100 is too narrow, as 10000 < 20000: its width becomes the
    // screen's, and Image::fitted makes it 200 high, so 100 of the height is lost.
    const bool isTooNarrow = own.width * screen.height < own.height * screen.width;
    (isTooNarrow ? place.widthShare : place.heightShare) = 1;
}

void readPlace(const Entry& entry, Widget& widget, bool isRoot) {
    Place place;
    const std::pair<const char*, std::optional<double>*> edges[] = {
        {"left", &place.left},     {"right", &place.right},     {"top", &place.top},
        {"bottom", &place.bottom}, {"centreX", &place.centreX}, {"centreY", &place.centreY}};
    for (const auto& [key, edge] : edges)
        if (const auto distance = entry.number(key)) *edge = distance;
    readLength(entry, "width", place.width, place.widthShare);
    readLength(entry, "height", place.height, place.heightShare);
    // Needs the picture's size, which makeImage has already set. Other kinds never ask for
    // "covers", so it is reported as unread there.
    if (entry.kind() == "image" && entry.flag("covers")) coverScreen(widget.size(), place);
    if (const std::vector<double> anchor = entry.numbers("anchor", 2); !anchor.empty())
        widget.setAnchor({anchor[0], anchor[1]});
    const std::optional<double> x = entry.number("x"), y = entry.number("y");
    // "x" and "y" set the position directly and are no part of the Place.
    widget.setPosition({x.value_or(0), y.value_or(0)});
    // An "x" takes the axis out of the automatic placing: no stretching here and no centring
    // below. The same holds for "y". The root isn't stretched either, as build has given it the
    // screen's size.
    if (!isRoot && !x && isArea(entry)) stretch(place.left, place.right, place.width, place.widthShare);
    if (!isRoot && !y && isArea(entry)) stretch(place.bottom, place.top, place.height, place.heightShare);
    // Comes after stretch, so that an area that got an edge isn't centred as well. Centring one
    // with a share of 1 does no harm, since it fills its parent anyway.
    if (!isRoot && !x && !place.left && !place.right && !place.centreX) place.centreX = 0;
    if (!isRoot && !y && !place.top && !place.bottom && !place.centreY) place.centreY = 0;
    widget.place() = place;
}

void readCommon(const Entry& entry, Widget& widget) {
    widget.name = entry.name();
    if (const Json* tag = entry.find("tag")) {
        if (tag->is_number_integer())
            read(*tag, widget.tag);
        else
            entry.warn("needs a whole number as \"tag\"");
    }
    // Set only if the file says so, because kinds start out differently: buttons, check boxes and
    // edit boxes are touchable from the start.
    if (entry.find("touchable")) widget.setTouchable(entry.flag("touchable"));
    widget.setEnabled(entry.flag("enabled", true));
    widget.setBright(entry.flag("bright", true));
    widget.setVisible(!entry.flag("hidden"));
    widget.setOpacity(entry.number("opacity").value_or(255));
    widget.setColor(entry.color("tint", colors::white));
    widget.setRotation(entry.number("rotation").value_or(0));
    if (const std::vector<double> scale = entry.numbers("scale", 2); !scale.empty())
        widget.setScale(Vec2{scale[0], scale[1]});
}

// ---- a file ---------------------------------------------------------------------------------------------------------

Json* findNamed(Json& json, const std::string& name) {
    // Searches depth first and returns the first match. The object that is passed in is not
    // compared itself, only what lies below it.
    const auto children = json.find("children");
    if (children == json.end() || !children->is_array()) return nullptr;
    for (Json& child : *children) {
        if (!child.is_object()) continue;
        if (nameOf(child) == name) return &child;
        if (Json* found = findNamed(child, name)) return found;
    }
    return nullptr;
}

// Makes of a file what only has to be built: shared pieces are in their places, and each widget has its style.
class Reader {
public:
    // Keeps a reference to the name, so the string must outlive the reader.
    explicit Reader(const std::string& file) : file_(file) {}

    // Returns null if the file gives no object. Pieces are put in before styles, so that widgets
    // from pieces are dressed too and changes made by "with" win over a style.
    Json sheet() {
        Json root = load(file_);
        if (!root.is_object()) return nullptr;
        // Styles are optional: without the file styles_ stays empty, and take finds nothing in it.
        if (files::find(styleFile)) styles_ = load(styleFile);
        expand(root, 0);
        dress(root);
        return root;
    }

private:
    void warn(const std::string& text) const { logs::warning(file_ + ": " + text); }

    // Brackets within brackets: whoever walks through a file goes as deep as it does.
    static int depthOf(std::string_view text) {
        // Tells how deep a text goes before it is parsed: {"children":[{}]} gives 3.
        int depth = 0, most = 0;
        for (const char c : text) {
            if (c == '{' || c == '[') most = std::max(most, ++depth);
            if (c == '}' || c == ']') --depth;
        }
        return most;
    }

    static Json load(const std::string& file) {
        const std::optional<std::string> text = files::read(file);
        if (!text) {
            logs::warning(file + ": there is no such layout");
            return nullptr;
        }
        std::string fault = "is nested too deep";
        // A level of widgets takes two brackets, its object and its list of children, so three for
        // each leave room for lists of numbers and the like.
        if (depthOf(*text) <= 3 * deepest) {
            const JsonText json(*text, JsonText::Comments::allowed);
            if (json.valid() && json.root().is_object()) return json.root();
            fault = json.valid() ? "a layout is an object" : json.error();
        }
        logs::warning(file + ": " + fault);
        // If fallBack agrees, the same name is loaded once more; the recursion ends when it says
        // no.
        return files::fallBack(file) ? load(file) : nullptr;
    }

    // Puts shared pieces in the place of each "use", all the way down.
    void expand(Json& entry, int depth) {
        if (!entry.is_object()) return;
        // The piece goes in first, so that the walk below also reaches children that this entry
        // adds to it and a "use" that came in by "with".
        if (entry.contains("use")) insertPiece(entry, depth);
        const auto children = entry.find("children");
        if (children == entry.end()) return;
        // The children are dropped as a whole, but the widget itself stays. Since build and dress
        // walk the finished sheet, this check bounds them too, and they can rely on "children"
        // being a list.
        if (!children->is_array() || depth >= deepest) {
            warn("\"" + nameOf(entry) + "\" needs a list as \"children\", at most " + std::to_string(deepest) +
                 " deep");
            entry.erase(children);
            return;
        }
        for (Json& child : *children) expand(child, depth + 1);
    }

    void insertPiece(Json& entry, int depth) {
        std::string file;
        read(entry["use"], file);
        // A bare name such as "row" becomes res/gui/pieces/row.json, and anything with a slash is
        // taken as a path.
        if (file.find('/') == file.npos) file = "res/gui/pieces/" + file + ".json";
        Json piece;
        // within_ holds the pieces on the way down to this one. Meeting one of them again would go
        // round in circles, while the same piece twice side by side is fine, as it is taken off
        // the list when done.
        if (std::ranges::find(within_, file) == within_.end()) {
            piece = load(file);
            within_.push_back(file);
            expand(piece, depth);
            within_.pop_back();
        } else {
            warn(file + " uses itself");
        }
        // A piece that is missing, broken or uses itself becomes a plain panel, so that the
        // entry's own values and children still have a widget to belong to.
        if (!piece.is_object()) piece = {{"panel", ""}};

        // What the entry says replaces the piece's values, with two exceptions: "with" changes
        // widgets inside the piece, and children are added behind those that the piece has.
        for (const auto& [key, value] : entry.items()) {
            if (key == "with")
                change(piece, value);
            else if (key == "children" && value.is_array() && piece["children"].is_array())
                piece["children"].insert(piece["children"].end(), value.begin(), value.end());
            else if (key != "use")
                piece[key] = value;
        }
        // A null counts as no children; left in, it would make expand warn.
        if (piece.contains("children") && piece["children"].is_null()) piece.erase("children");
        // Replaced only now, since the loop above still reads the entry.
        entry = std::move(piece);
    }

    void change(Json& piece, const Json& changes) const {
        if (!changes.is_object()) return warn("\"with\" needs the names of widgets and what is different about them");
        for (const auto& [name, difference] : changes.items()) {
            // Finds widgets below the piece's root only; the root is changed by the keys beside
            // "use". The update replaces just the keys that are named, but a list among them is
            // replaced as a whole.
            Json* widget = findNamed(piece, name);
            if (widget && difference.is_object())
                widget->update(difference);
            else
                warn("a shared piece has no \"" + name + "\" to change");
        }
    }

    // What a widget says itself comes first, then its style, then the look of its kind.
    void dress(Json& entry) const {
        if (!entry.is_object()) return;
        // Taken before a style adds its keys, so that the style can't alter the kind.
        const std::string kind = kindOf(entry);
        std::string style;
        if (const auto own = entry.find("style"); own != entry.end()) read(*own, style);
        // The order makes the ranking: take only fills gaps, so the named style must come before
        // the look of the kind.
        if (!style.empty() && !take(entry, style))
            warn("\"" + nameOf(entry) + "\" has an unknown style, \"" + style + "\"");
        take(entry, kind);
        if (const auto children = entry.find("children"); children != entry.end())
            for (Json& child : *children) dress(child);
    }

    bool take(Json& entry, const std::string& style) const {
        const auto found = styles_.find(style);
        if (found == styles_.end() || !found->is_object()) return false;
        // emplace leaves existing keys alone: a widget with a "size" of 30 keeps it when the style
        // says 24.
        for (const auto& [key, value] : found->items()) entry.emplace(key, value);
        return true;
    }

    const std::string& file_;
    Json styles_ = Json::object();
    std::vector<std::string> within_; // the pieces that are being put in
};

// Rows and icons come by the dozen: what is built within a frame is read once.
const Json& sheetOf(const std::string& file) {
    struct Sheets : Object {
        std::map<std::string, Json> all;
    };
    // The pointer is weak and the director holds the sheets. Once it lets go of them, the next
    // call starts with an empty set and reads the files anew.
    static Weak<Sheets> sheets;
    if (!sheets) {
        const auto fresh = make<Sheets>();
        sheets = fresh;
        director.keep(fresh);
    }
    const auto known = sheets->all.find(file);
    // A file that failed is kept as null as well, so a dozen rows of it are logged once. The
    // reference is good only as long as the sheets are held.
    return known != sheets->all.end() ? known->second : sheets->all.emplace(file, Reader(file).sheet()).first->second;
}

void addTo(Widget& parent, const Ref<Widget>& child, int z) {
    // A child called "model" goes to setModel and isn't appended as a row. The cast to void drops
    // append's result, so that both branches have the same type. Lists and pages take no z.
    if (auto* list = dynamic_cast<ListView*>(&parent))
        child->name == "model" ? list->setModel(child) : void(list->append(child));
    else if (auto* pages = dynamic_cast<PageView*>(&parent))
        pages->addPage(child);
    else if (auto* view = dynamic_cast<ScrollView*>(&parent))
        view->inner().add(child, z);
    else
        parent.add(child, z);
}

Ref<Widget> build(const std::string& file, const Json& json, Widget* parent) {
    // Only this object and what lies in it are left out; the caller goes on with the next child.
    if (!json.is_object() || kindOf(json).empty()) {
        logs::warning(file + ": left out what is no widget: " + jsonText(json).substr(0, 80));
        return nullptr;
    }
    const Entry entry(file, json);
    // at can't fail here, since kindOf returns only keys of this table.
    const Ref<Widget> widget = makers().at(entry.kind())(entry);
    // The root starts at the corner, and an area fills the screen. This comes first, so that an
    // "anchor" in the file can still replace the one set here.
    if (!parent) {
        widget->setAnchor({0, 0});
        if (isArea(entry)) widget->setSize(director.visibleSize());
    }
    readCommon(entry, *widget);
    readPlace(entry, *widget, !parent);
    // Read before warnOfUnread, which would otherwise report "z" as meaningless.
    const int z = entry.whole("z", 0);
    entry.warnOfUnread();
    // Children join the widget before it joins its own parent, so a parent receives finished
    // branches. The result is ignored, because build adds each child by itself.
    if (const auto children = json.find("children"); children != json.end())
        for (const Json& child : *children) build(file, child, widget.get());
    if (parent) addTo(*parent, widget, z);
    return widget;
}

// Shows the file's name in the middle of the screen, so that a layout that can't be built is
// noticed while the caller still gets a widget.
Ref<Widget> standIn(const std::string& file) {
    auto panel = make<Panel>();
    panel->setAnchor({0, 0});
    panel->setSize(director.visibleSize());
    panel->add(make<Text>(file)).place() = {.centreX = 0, .centreY = 0};
    return panel;
}

} // namespace

Ref<Widget> buildLayout(std::string_view name) {
    // A string of its own, because the entries and the reader keep references to the name while
    // they work.
    const std::string file(name);
    const Json& sheet = sheetOf(file);
    Ref<Widget> root = sheet.is_object() ? build(file, sheet, nullptr) : nullptr;
    if (!root) root = standIn(file);
    // Sizes and places are worked out before the caller gets the root. The contents of lists may
    // still wait until a size in them is read.
    arranger.finish();
    return root;
}

// Says only that the file is there; its content may still turn out to be no layout.
bool layoutExists(std::string_view file) { return files::find(file).has_value(); }
