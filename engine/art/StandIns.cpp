/*
 * Makes pictures, animations, sounds and texts for resource paths from rules instead of files of
 * their own. The rules are read from a folder of JSON files at first use; a request takes the
 * first rule whose pattern fits its path and passes the values on to the painters, figure builders
 * or tunes. A describer, if one is set, can add a label, colours and a figure for the path.
 * Animations name their lights in a coded form that picture() reads without any rule. Seeds come
 * from the path's hash, so within one run the same path gives the same result.
 */
#include "engine/art/StandIns.h"

#include "engine/anim/Rig.h"
#include "engine/art/Sheet.h"
#include "engine/art/company.h"
#include "engine/art/giants.h"
#include "engine/art/paint.h"
#include "engine/art/puppets.h"
#include "engine/art/strikes.h"
#include "engine/art/synth.h"
#include "engine/base/colorText.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/draw/Atlas.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <map>

StandIns standIns;

namespace {

// The rules as files hold them. A pattern's * stands for any characters, its ? for one.
struct PictureRule {
    // With a like, picture() takes the frame of that path and ignores the rest of the rule.
    std::string path{}, like{}, draw{}, figure{},
        label{}; // "{name}" in a label is the path's last part without its ending
    int width{96}, height{96};
    Color ground = Color::hex(0x8C2F2A), frame = Color::hex(0xD9B25A), ink = Color::hex(0x2A1512);
    bool fine{}; // for screens that show more pixels, as all small pictures are
    FIELDS(path, like, draw, figure, label, width, height, ground, frame, ink, fine)
};

struct MovementRule {
    std::string name{};
    // 0 becomes 10 for the simple looks; strikes, giants and puppets get the number as it stands.
    int frames{};
    bool loop{};
    std::vector<RigEvent> events{};
    std::string shape{}; // of strikes and puppets; the rest is for strikes alone: see StrikeMove
    double length{};
    std::vector<int> cues{};
    bool holds{};
    int picture{}; // of a puppet
    FIELDS(name, frames, loop, events, shape, length, cues, holds, picture)
};

struct AnimationRule {
    std::string path{}, figure{}; // without a figure's name it is the file's
    // A look that is neither in looks() nor strike, giant or puppet gives a figure without a
    // picture of its own, as "none" does.
    std::string look{"burst"};    // burst, ring, streak, still, edge, none, strike, giant, puppet
    Color color = Color::hex(0xFFB040);
    double size{200}, rate{12};
    std::vector<std::string> bones{};      // names that code looks for
    std::vector<std::string> pictures{};   // of a puppet
    std::vector<MovementRule> movements{}; // "{name}" is the file's, as in labels
    FIELDS(path, figure, look, color, size, rate, bones, pictures, movements)
};

struct SoundRule {
    std::string path{}, play{};
    double seconds{1}, pitch{1};
    FIELDS(path, play, seconds, pitch)
};

struct TextRule { // another file's text under a missing name: particles, sheets
    std::string path{}, like{};
    FIELDS(path, like)
};

// Order counts in each list: the first rule that fits wins, so narrow patterns belong before wide
// ones.
struct RuleFile {
    std::vector<PictureRule> pictures{};
    std::vector<AnimationRule> animations{};
    std::vector<SoundRule> sounds{};
    std::vector<TextRule> files{};
    FIELDS(pictures, animations, sounds, files)
};

bool matches(std::string_view pattern, std::string_view path) {
    while (!pattern.empty() && pattern.front() != '*') {
        if (path.empty() || (pattern.front() != '?' && pattern.front() != path.front())) return false;
        pattern.remove_prefix(1);
        path.remove_prefix(1);
    }
    if (pattern.empty()) return path.empty();
    pattern.remove_prefix(1);
    // Tried before the path is shortened, because a star may stand for nothing, and once more when
    // the path is empty, so that a star at the end fits.
    for (;; path.remove_prefix(1)) {
        if (matches(pattern, path)) return true;
        if (path.empty()) return false;
    }
}

std::string stem(std::string_view path) { return std::filesystem::path(path).stem().string(); }

// ---- animations ---------------------------------------------------------------------------------------------------

constexpr std::string_view lightPrefix = "standin:";

// What a light's name asks for; see lightName. Files may name any.
std::optional<Painting> lightIn(std::string_view name) {
    // Any other path is no light and passes without a warning.
    if (!name.starts_with(lightPrefix)) return std::nullopt;
    std::string_view rest = name.substr(lightPrefix.size());
    const auto next = [&rest] {
        const std::size_t end = std::min(rest.find(':'), rest.size());
        const std::string part(rest.substr(0, end));
        // The last part has no colon after it; the limit then leaves rest empty instead of
        // reaching past its end.
        rest.remove_prefix(std::min(end + 1, rest.size()));
        return part;
    };
    // The parts must be taken in this order: "standin:glow:FFB040:200" gives the kind "glow", then
    // the colour, and leaves "200" as the width. Lights are square, so the height follows from it.
    Painting light{.kind = next()};
    constexpr std::string_view glyph = "glyph"; // with its character
    if (light.kind.starts_with(glyph)) {
        // "glyphA" becomes the kind "glyph" with the label "A".
        light.label = light.kind.substr(glyph.size());
        light.kind = glyph;
    }
    const auto color = colorIn("#" + next());
    std::from_chars(rest.data(), rest.data() + rest.size(), light.width);
    constexpr int largest = 2000;
    if (!color || light.width <= 0 || light.width > largest || !isPaintingKind(light.kind)) {
        logs::warning("nobody can make the light " + std::string(name));
        return std::nullopt;
    }
    light.height = light.width;
    light.ground = *color;
    return light;
}

struct Look {
    const char* picture; // painted by the rules of the engine's own pictures
    // The keys of the first and the last frame; poseAt() glides between them. A burst of 10 frames
    // has scale 0.95 and half its opacity at frame 5.
    RigKey from, to;
};

const std::map<std::string, Look>& looks() {
    static const std::map<std::string, Look> all{
        {"burst", {"glow", {.scaleX = 0.3, .scaleY = 0.3}, {.scaleX = 1.6, .scaleY = 1.6, .opacity = 0}}},
        {"ring", {"ring", {.scaleX = 1, .scaleY = 1}, {.scaleX = 1.3, .scaleY = 1.3, .rotation = 360, .opacity = 60}}},
        {"streak", {"streak", {.y = -20, .scaleY = 0.6}, {.y = 60, .scaleY = 1.3, .opacity = 120}}},
        {"still", {"glow", {.opacity = 150}, {.opacity = 255}}},
        {"edge", {"edge", {.opacity = 130}, {.opacity = 255}}},
    };
    return all;
}

// Replaces the first "{name}" alone: "go_{name}" for "res/bear.json" gives "go_bear".
std::string named(std::string text, std::string_view path) {
    if (const std::size_t name = text.find("{name}"); name != std::string::npos) text.replace(name, 6, stem(path));
    return text;
}

RigFigure puppetOf(const AnimationRule& rule, std::string_view path) {
    std::vector<PuppetMove> moves;
    for (const MovementRule& one : rule.movements)
        moves.push_back({named(one.name, path), one.shape, one.frames, one.loop, one.picture});
    // Without a name of its own the figure gets the file's stem, which is what makeArmature()
    // looks for first.
    return figureOf(rule.figure.empty() ? stem(path) : rule.figure, rule.pictures, moves);
}

RigFigure figureOf(const AnimationRule& rule, std::string_view path) {
    RigFigure figure{.name = rule.figure.empty() ? stem(path) : rule.figure,
                     .rate = rule.rate,
                     .width = rule.size,
                     .height = rule.size};
    const auto look = looks().find(rule.look);
    // The size becomes part of the light's name, and lightIn() refuses one below 1 or above 2000.
    if (look != looks().end())
        figure.bones.push_back({.name = "look",
                                .pictures = {lightName(look->second.picture, rule.color, int(rule.size))},
                                .additive = true});
    // Empty bones above the look, for code to find by name and put something on.
    for (const std::string& bone : rule.bones) figure.bones.push_back({.name = bone, .z = 1});
    for (const MovementRule& movement : rule.movements) {
        RigMovement& made = figure.movements.emplace_back(RigMovement{.name = named(movement.name, path),
                                                                      .frames = movement.frames ? movement.frames : 10,
                                                                      .loop = movement.loop,
                                                                      .events = movement.events});
        // Each movement gets a track for them that shows no picture and holds them at the origin
        // in full size.
        for (const std::string& bone : rule.bones)
            made.tracks.push_back({.bone = bone, .keys = {RigKey{.picture = -1}}});
        // Without a look the movement still has its length and events, so cues and the end come as
        // usual.
        if (look == looks().end()) continue;
        RigKey end = look->second.to;
        // Both keys of a look stand on frame 0; the second moves to the end of this movement.
        end.frame = made.frames;
        made.tracks.push_back({.bone = "look", .keys = {look->second.from, end}});
    }
    return figure;
}

RigFigure strikeOf(const AnimationRule& rule, std::string_view path, const StandIns::Subject& subject) {
    // The first word is the element, the rest the emblem: "fire sword" gives "fire" and "sword".
    // For "fire" alone both limits stop at the end of the text, and the emblem is empty.
    const std::size_t space = std::min(subject.figure.find(' '), subject.figure.size());
    Strike strike{.name = stem(path),
                  .label = subject.label,
                  .element = subject.figure.substr(0, space),
                  .emblem = subject.figure.substr(std::min(space + 1, subject.figure.size())),
                  .color = subject.ground.value_or(rule.color),
                  .size = rule.size,
                  .seed = std::uint32_t(std::hash<std::string_view>{}(path))};
    for (const MovementRule& one : rule.movements)
        strike.moves.push_back({one.name, one.shape, one.length, one.frames, one.cues, one.holds});
    return figureOf(strike);
}

// Small pictures are painted finer than the design, for screens that show more pixels. Large ones are sharp enough.
Frame painted(const Painting& painting, bool isFine = false) {
    constexpr int small = 200;
    // 96 by 96 is painted with 192 by 192 pixels, 448 by 672 with just as many unless the rule
    // says fine.
    const int density = isFine || std::max(painting.width, painting.height) <= small ? 2 : 1;
    // The painter holds copies, so it doesn't depend on this call's arguments.
    Frame frame = atlas.place(painting.width * density, painting.height * density,
                              [painting, density] { return paint(painting, density); });
    frame.density = density;
    return frame;
}

} // namespace

struct StandIns::State {
    State() {
        openBrush();
        std::vector<std::filesystem::path> found;
        // This one file shows where the folder is: when it isn't found, no rules are loaded at
        // all.
        if (const auto any = files::find("res/standins/cards.json"))
            for (const auto& entry : std::filesystem::directory_iterator(any->parent_path()))
                if (entry.path().extension() == ".json") found.push_back(entry.path());
        // A directory is listed in no fixed order, and the order of the files decides which of two
        // fitting rules wins.
        std::ranges::sort(found);
        for (const auto& file : found) add(file);
    }

    void add(const std::filesystem::path& file) {
        const JsonText json(files::readFile(file).value_or(""), JsonText::Comments::allowed);
        // A file that can't be parsed is left out as a whole; the others still count.
        if (!json.valid()) return logs::warning(file.filename().string() + ": " + json.error());
        RuleFile fresh = json.as<RuleFile>();
        // Moves over the rules that known accepts and drops the rest with a warning, so that an
        // unknown kind shows up at loading and not when its picture or sound is wanted.
        const auto take = [&](auto& all, auto& more, auto known) {
            for (auto& rule : more) {
                if (known(rule))
                    all.push_back(std::move(rule));
                else
                    logs::warning(file.filename().string() + ": nobody can make " + rule.path);
            }
        };
        take(rules.pictures, fresh.pictures, [](const PictureRule& rule) {
            return !rule.like.empty() || (isCompany(rule.figure) && isPaintingKind(rule.draw));
        });
        take(rules.sounds, fresh.sounds, [](const SoundRule& rule) { return isTuneKind(rule.play); });
        take(rules.animations, fresh.animations, [](const AnimationRule&) { return true; });
        take(rules.files, fresh.files, [](const TextRule&) { return true; });
    }

    // The pointer leads into the state's own lists, so it is good until reset().
    template <class Rule> const Rule* rule(const std::vector<Rule>& list, std::string_view path) const {
        if (!enabled) return nullptr;
        const auto found = std::ranges::find_if(list, [path](const Rule& rule) { return matches(rule.path, path); });
        return found == list.end() ? nullptr : &*found;
    }

    RuleFile rules;
    Describe describe;
    // Switches off the rules alone; lights are still painted, as picture() tries them before any
    // rule.
    bool enabled = true;
};

// Made by whichever call comes first, setters included, and again by the first one after reset().
StandIns::State& StandIns::state() const {
    if (!state_) state_ = std::make_shared<State>();
    return *state_;
}

bool StandIns::exists(std::string_view path) const {
    const State& s = state();
    return lightIn(path) || s.rule(s.rules.pictures, path) || s.rule(s.rules.animations, path) ||
           s.rule(s.rules.sounds, path) || s.rule(s.rules.files, path);
}

Frame StandIns::picture(std::string_view path) const {
    if (const auto light = lightIn(path)) return painted(*light);
    const PictureRule* rule = state().rule(state().rules.pictures, path);
    if (!rule) return {};
    // Goes through the textures, so the other path may be a real file.
    if (!rule->like.empty()) return textures.frame(rule->like);
    Painting painting{.kind = rule->draw,
                      .width = rule->width,
                      .height = rule->height,
                      .label = rule->label,
                      .figure = rule->figure,
                      .ground = rule->ground,
                      .frame = rule->frame,
                      .ink = rule->ink};
    painting.seed = std::uint32_t(std::hash<std::string_view>{}(path));
    const auto subject = state().describe ? state().describe(path) : std::nullopt;
    if (subject) {
        // The rule's own label goes before the described one, while described colours and a
        // described figure go before the rule's.
        if (painting.label.empty()) painting.label = subject->label;
        painting.ground = subject->ground.value_or(painting.ground);
        painting.frame = subject->frame.value_or(painting.frame);
        if (!subject->figure.empty()) painting.figure = subject->figure;
    }
    // After the description, so that "{name}" works in its label as well.
    painting.label = named(painting.label, path);
    return painted(painting, rule->fine);
}

std::optional<RigFigure> StandIns::animation(std::string_view path) const {
    const AnimationRule* rule = state().rule(state().rules.animations, path);
    if (!rule) return std::nullopt;
    if (rule->look == "strike") {
        // Without a description the subject is empty: no element, no emblem, and the rule's
        // colour.
        const Subject subject = (state().describe ? state().describe(path) : std::nullopt).value_or(Subject{});
        return strikeOf(*rule, path, subject);
    }
    if (rule->look == "giant") {
        std::vector<std::pair<std::string, int>> movements;
        for (const MovementRule& one : rule->movements) movements.emplace_back(one.name, one.frames);
        // The folder goes along with its closing slash, "res/x/" for "res/x/ogre.json"; a path
        // without a slash gives an empty one.
        return giants::figureOf(stem(path), std::string(path.substr(0, path.rfind('/') + 1)), movements);
    }
    return rule->look == "puppet" ? puppetOf(*rule, path) : figureOf(*rule, path);
}

std::optional<std::string> StandIns::file(std::string_view path) const {
    const TextRule* rule = state().rule(state().rules.files, path);
    return rule ? files::read(rule->like) : std::nullopt;
}

// How a skill of an element is cast; its blow is a drum, the lower the heavier.
struct Voice {
    // The kind of tune for the cast, with its pitch below; drum is the pitch of the blow.
    const char* cast;
    double pitch, drum;
};
static const std::map<std::string, Voice, std::less<>> voices{
    {"blade", {"bell", 1.8, 1.9}}, {"spear", {"pluck", 1.5, 1.7}},  {"earth", {"gong", 0.8, 0.8}},
    {"wind", {"wind", 1.6, 1.5}},  {"thunder", {"gong", 1.7, 0.9}}, {"fire", {"wind", 0.7, 1.1}},
    {"water", {"wind", 1.1, 1.2}}, {"poison", {"growl", 1.7, 1.3}}, {"charm", {"pluck", 0.9, 1.6}},
    {"shadow", {"growl", 0.9, 1}}, {"holy", {"bell", 1, 1.4}},
};

std::optional<Tune> StandIns::sound(std::string_view path) const {
    const SoundRule* rule = state().rule(state().rules.sounds, path);
    if (!rule) return std::nullopt;
    Tune tune{rule->play, rule->seconds, rule->pitch, std::uint32_t(std::hash<std::string_view>{}(path))};
    const auto subject = state().describe ? state().describe(path) : std::nullopt;
    // Just the first word of the figure is looked up. Without a subject or a known element the
    // rule's tune stays as it is.
    const auto voice = voices.find(subject ? subject->figure.substr(0, subject->figure.find(' ')) : "");
    if (voice == voices.end()) return tune;
    // A stem that ends in a capital H marks the blow; any other is the cast.
    const bool isBlow = stem(path).ends_with('H');
    tune.kind = isBlow ? "drum" : voice->second.cast;
    tune.seconds = isBlow ? 0.5 : 0.8;
    // The seed shifts the pitch by a factor from 0.85 to 1.15, so that skills of one element
    // differ: a seed of 45 leaves 14, which gives 0.99, and a blade's blow gets 1.9 * 0.99 =
    // 1.881.
    tune.pitch = (isBlow ? voice->second.drum : voice->second.pitch) * (0.85 + tune.seed % 31 / 100.0);
    return tune;
}

void StandIns::setDescribe(Describe describe) { state().describe = std::move(describe); }
void StandIns::setEnabled(bool on) { state().enabled = on; }
// Drops the describer and the switch together with the rules, so both have to be set again
// afterwards.
void StandIns::reset() { state_.reset(); }

// The counterpart of lightIn(), which splits at colons: the kind must not contain one.
std::string lightName(const std::string& kind, Color color, int size) {
    return std::string(lightPrefix) + kind + ":" + digitsOf(color) + ":" + std::to_string(size);
}

// A real file settles it before the rules are asked.
bool resourceExists(std::string_view path) { return files::find(path) || standIns.exists(path); }
