#include "art/Sheet.h"
#include "art/company.h"
#include "art/giants.h"
#include "art/lights.h"
#include "art/paint.h"
#include "art/puppets.h"
#include "art/strikes.h"
#include "art/subjects.h"
#include "art/synth.h"
#include "engine/anim/Rig.h"
#include "engine/base/colorText.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/missing.h"
#include "engine/draw/Atlas.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <memory>

// Art that isn't there yet. Rules in res/standins/*.json say by path pattern what a missing picture, animation,
// particle file or sound looks or sounds like; it then counts as existing. A real file under the same path takes its
// place with no other change. docs/standins.md has the form of a rule.
//
//   subjects   whom or what a path shows, as the tables know it
//   paint      a picture, by its kind: icons, marks, boards, portraits, company, vistas, grounds, comic ...
//   people/    who stands on it; figures names them, backdrops lie behind them
//   puppets    an animation that moves finished pictures; strikes those of skills, giants those of bosses
//   synth      sounds
//   Sheet, Pen what all of them draw with

namespace {

// The rules as files hold them. A pattern's * stands for any characters, its ? for one.
struct PictureRule {
    std::string path{}, like{}, draw{}, figure{},
        label{}; // "{name}" in a label is the path's last part without its ending
    int width{96}, height{96};
    Color ground = Color::hex(0x8C2F2A), frame = Color::hex(0xD9B25A), ink = Color::hex(0x2A1512);
    bool fine{}; // for screens that show more pixels, as all small pictures are
    bool grey{}; // without its colours
    FIELDS(path, like, draw, figure, label, width, height, ground, frame, ink, fine, grey)
};

struct MovementRule {
    std::string name{};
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
    for (;; path.remove_prefix(1)) {
        if (matches(pattern, path)) return true;
        if (path.empty()) return false;
    }
}

std::string stem(std::string_view path) { return std::filesystem::path(path).stem().string(); }

// ---- animations ---------------------------------------------------------------------------------------------------

struct Look {
    const char* picture; // painted by the rules of the engine's own pictures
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

std::string named(std::string text, std::string_view path) {
    if (const std::size_t name = text.find("{name}"); name != std::string::npos) text.replace(name, 6, stem(path));
    return text;
}

RigFigure puppetOf(const AnimationRule& rule, std::string_view path) {
    std::vector<PuppetMove> moves;
    for (const MovementRule& one : rule.movements)
        moves.push_back({named(one.name, path), one.shape, one.frames, one.loop, one.picture});
    return figureOf(rule.figure.empty() ? stem(path) : rule.figure, rule.pictures, moves);
}

RigFigure figureOf(const AnimationRule& rule, std::string_view path) {
    RigFigure figure{.name = rule.figure.empty() ? stem(path) : rule.figure,
                     .rate = rule.rate,
                     .width = rule.size,
                     .height = rule.size};
    const auto look = looks().find(rule.look);
    if (look != looks().end())
        figure.bones.push_back({.name = "look",
                                .pictures = {lightName(look->second.picture, rule.color, int(rule.size))},
                                .additive = true});
    for (const std::string& bone : rule.bones) figure.bones.push_back({.name = bone, .z = 1});
    for (const MovementRule& movement : rule.movements) {
        RigMovement& made = figure.movements.emplace_back(RigMovement{.name = named(movement.name, path),
                                                                      .frames = movement.frames ? movement.frames : 10,
                                                                      .loop = movement.loop,
                                                                      .events = movement.events});
        for (const std::string& bone : rule.bones)
            made.tracks.push_back({.bone = bone, .keys = {RigKey{.picture = -1}}});
        if (look == looks().end()) continue;
        RigKey end = look->second.to;
        end.frame = made.frames;
        made.tracks.push_back({.bone = "look", .keys = {look->second.from, end}});
    }
    return figure;
}

RigFigure strikeOf(const AnimationRule& rule, std::string_view path, const Subject& subject) {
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
    const int density = isFine || std::max(painting.width, painting.height) <= small ? 2 : 1;
    Frame frame = atlas.place(painting.width * density, painting.height * density,
                              [painting, density] { return paint(painting, density); });
    frame.density = density;
    return frame;
}

// All rules there are, file by file.
struct Rules : RuleFile {
    Rules() {
        for (const std::string& file : files::namesIn("res/standins"))
            if (file.ends_with(".json")) add(file);
    }

    template <class Rule> static const Rule* find(const std::vector<Rule>& list, std::string_view path) {
        const auto found = std::ranges::find_if(list, [path](const Rule& rule) { return matches(rule.path, path); });
        return found == list.end() ? nullptr : &*found;
    }

private:
    void add(const std::string& file) {
        const JsonText json(files::read(file).value_or(""), JsonText::Comments::allowed);
        if (!json.valid()) return logs::warning(file + ": " + json.error());
        RuleFile fresh = json.as<RuleFile>();
        const auto take = [&](auto& all, auto& more, auto known) {
            for (auto& rule : more) {
                if (known(rule))
                    all.push_back(std::move(rule));
                else
                    logs::warning(file + ": nobody can make " + rule.path);
            }
        };
        take(pictures, fresh.pictures, [](const PictureRule& rule) {
            return !rule.like.empty() || (isCompany(rule.figure) && isPaintingKind(rule.draw));
        });
        take(sounds, fresh.sounds, [](const SoundRule& rule) { return isTuneKind(rule.play); });
        take(animations, fresh.animations, [](const AnimationRule&) { return true; });
        take(files, fresh.files, [](const TextRule&) { return true; });
    }
};

// How a skill of an element sounds: long as it is cast, higher in its owner's own voice, and with a drum as it strikes,
// the lower the heavier.
struct Voice {
    const char* kind;
    double pitch, drum;
};
const std::map<std::string, Voice, std::less<>> voices{
    {"blade", {"bell", 2, 2}},     {"spear", {"pluck", 1.4, 1.8}},   {"earth", {"gong", 1.3, 0.7}},
    {"wind", {"wind", 1.8, 1.6}},  {"thunder", {"thunder", 1, 0.9}}, {"fire", {"fire", 1, 1.1}},
    {"water", {"water", 1, 1.2}},  {"poison", {"swarm", 2.4, 1.3}},  {"charm", {"flute", 1, 1.7}},
    {"shadow", {"growl", 0.9, 1}}, {"holy", {"choir", 1, 1.5}},
};

Tune tuneOf(const SoundRule& rule, std::string_view path) {
    Tune tune{rule.play, rule.seconds, rule.pitch, std::uint32_t(std::hash<std::string_view>{}(path))};
    const auto subject = subjectOf(path);
    const auto voice = voices.find(subject ? subject->figure.substr(0, subject->figure.find(' ')) : "");
    if (voice == voices.end()) return tune;
    const bool isBlow = stem(path).ends_with('H'), isOwn = stem(path).ends_with('P');
    const double own = 0.9 + tune.seed % 21 / 100.0; // of the skill
    tune.kind = voice->second.kind;
    tune.seconds = isBlow || isOwn ? 0.45 : 0.8;
    tune.pitch = voice->second.pitch * own * (isOwn ? 1.5 : 1);
    if (isBlow) tune.drum = voice->second.drum * own;
    return tune;
}

class StandIns final : public Missing {
public:
    StandIns() { setMissing(this); }
    ~StandIns() override { setMissing(nullptr); }

    bool exists(std::string_view path) override {
        const Rules& all = rules();
        return lightIn(path) || all.find(all.pictures, path) || all.find(all.animations, path) ||
               all.find(all.sounds, path) || all.find(all.files, path);
    }

    Frame picture(std::string_view path) override {
        if (const auto light = lightIn(path)) return painted(*light);
        const PictureRule* rule = Rules::find(rules().pictures, path);
        if (!rule) return {};
        if (!rule->like.empty()) return textures.frame(rule->like);
        Painting painting{.kind = rule->draw,
                          .width = rule->width,
                          .height = rule->height,
                          .label = rule->label,
                          .figure = rule->figure,
                          .ground = rule->ground,
                          .frame = rule->frame,
                          .ink = rule->ink,
                          .isGrey = rule->grey};
        painting.seed = std::uint32_t(std::hash<std::string_view>{}(path));
        if (const auto subject = subjectOf(path)) {
            if (painting.label.empty()) painting.label = subject->label;
            painting.ground = subject->ground.value_or(painting.ground);
            painting.frame = subject->frame.value_or(painting.frame);
            if (!subject->figure.empty()) painting.figure = subject->figure;
        }
        painting.label = named(painting.label, path);
        const bool isPortrait = rule->draw == "portrait" || rule->draw == "risen" || rule->draw == "likeness";
        if (isPortrait && painting.figure.empty() && painting.label.empty())
            logs::warning("no table knows whom " + std::string(path) + " shows: it wants a rule of its own");
        return painted(painting, rule->fine);
    }

    std::optional<RigFigure> animation(std::string_view path) override {
        const AnimationRule* rule = Rules::find(rules().animations, path);
        if (!rule) return std::nullopt;
        if (rule->look == "strike") return strikeOf(*rule, path, subjectOf(path).value_or(Subject{}));
        if (rule->look == "giant") {
            std::vector<std::pair<std::string, int>> movements;
            for (const MovementRule& one : rule->movements) movements.emplace_back(one.name, one.frames);
            return giants::figureOf(stem(path), std::string(path.substr(0, path.rfind('/') + 1)), movements);
        }
        return rule->look == "puppet" ? puppetOf(*rule, path) : figureOf(*rule, path);
    }

    std::optional<std::string> file(std::string_view path) override {
        const TextRule* rule = Rules::find(rules().files, path);
        return rule ? files::read(rule->like) : std::nullopt;
    }

    std::optional<Sound> sound(std::string_view path) override {
        const SoundRule* rule = Rules::find(rules().sounds, path);
        if (!rule) return std::nullopt;
        const Tune tune = tuneOf(*rule, path);
        return Sound{tune.seconds, [tune] { return synthesise(tune); }};
    }

    void reset() override { rules_.reset(); }

private:
    const Rules& rules() {
        if (!rules_) {
            openBrush();
            rules_ = std::make_unique<Rules>();
        }
        return *rules_;
    }
    std::unique_ptr<const Rules> rules_;
} standIns;

} // namespace
