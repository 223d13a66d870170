#pragma once

#include "engine/art/synth.h"
#include "engine/base/record.h"
#include "engine/draw/Texture.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

struct RigFigure;

// Art that isn't there yet. Rules in res/standins/*.json say by path pattern what a missing picture, animation,
// particle file or sound looks or sounds like; it then counts as existing. A real file under the same path takes its
// place with no other change. docs/standins.md has the form of a rule.
//
//   paint      a picture, by its kind: icons, marks, boards, portraits, company, vistas, grounds, comic ...
//   people/    who stands on it; figures names them, backdrops lie behind them
//   puppets    an animation that moves finished pictures; strikes those of skills, giants those of bosses
//   synth      sounds
//   Sheet, Pen what all of them draw with
class StandIns {
public:
    bool exists(std::string_view path) const;
    Frame picture(std::string_view path) const; // none without a rule
    std::optional<RigFigure> animation(std::string_view path) const;
    std::optional<std::string> file(std::string_view path) const; // the text of a particle file, say
    std::optional<Tune> sound(std::string_view path) const;       // for `synthesise`, which takes its time

    // What the game knows of a path's subject ("res/card/head/H001.png": 刘备, Shu, orange), for labels and colours.
    struct Subject {
        std::string label; // usually a name; the picture shows as much as fits
        std::optional<Color> ground{}, frame{};
        std::string figure{}; // a person's: warrior, rider ...; a skill's element and what it throws: "fire shaft"
    };
    using Describe = std::function<std::optional<Subject>(std::string_view path)>;
    void setDescribe(Describe describe);
    void setEnabled(bool on); // tests switch them off to see the fallbacks
    void reset();

private:
    struct State;
    State& state() const;
    mutable std::shared_ptr<State> state_;
};

extern StandIns standIns;

// A small picture of light or the like, which carries its look in its name: "standin:glow:FFB040:200". Skills and
// particles are made of them.
std::string lightName(const std::string& kind, Color color, int size);

// Whether a resource can be had: a file on the search paths or a stand-in.
bool resourceExists(std::string_view path);
