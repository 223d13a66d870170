/*
 * Moves and draws a cloud of small pictures by rules read from a JSON file. The constructor loads
 * the rules and the picture into the state. From then on animate() ages the sparks, drops the dead
 * and adds new ones, while draw() only reads the list and works out colour, size and turn from
 * each spark's age.
 */
#include "engine/base/colorText.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/missing.h"
#include "engine/base/random.h"
#include "engine/base/record.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/effects.h"

#include <cmath>
#include <numbers>

namespace {

// A particle file, in JSON whatever its ending says. Each value varies by its `Vary` in both directions.
struct Rules {
    std::string picture{"res/particles/glow.png"}; // a soft round light
    Color from{}, to{};
    double rate{20}, seconds{-1}; // how many a second, and for how long; -1: until it is told to stop
    double life{1}, lifeVary{0};
    double width{0}, height{0}; // the area where they begin, about the node's position
    double angle{90}, angleVary{180}, speed{100}, speedVary{0};
    double pullX{0}, pullY{0};
    double size{32}, sizeVary{0}, endSize{0}, spin{0};
    bool additive{true};
    FIELDS(picture, from, to, rate, seconds, life, lifeVary, width, height, angle, angleVary, speed, speedVary, pullX,
           pullY, size, sizeVary, endSize, spin, additive)
};

struct Spark {
    Vec2 at, speed;
    double age = 0, life = 1, size = 0;
};

constexpr std::size_t most = 1000; // at a time; a rule that asks for more has a slip in it

// A fraction of 0 gives value - by, 0.5 gives the value itself: 90 varied by 180 starts at -90.
double vary(double value, double by) { return value + by * (2 * chance::fraction() - 1); }

} // namespace

struct Particles::State {
    Rules rules;
    Frame frame;
    std::vector<Spark> sparks;
    // `due` counts sparks owed but not yet made; its fraction carries over to the next frame.
    double due = 0, age = 0;
    bool emitting = true;

    // Life is held to at least 0.01, as draw() divides by it.
    void emit() {
        const double angle = vary(rules.angle, rules.angleVary) * std::numbers::pi / 180;
        const double speed = vary(rules.speed, rules.speedVary);
        sparks.push_back({{vary(0, rules.width / 2), vary(0, rules.height / 2)},
                          {std::cos(angle) * speed, std::sin(angle) * speed},
                          0,
                          std::max(vary(rules.life, rules.lifeVary), 0.01),
                          vary(rules.size, rules.sizeVary)});
    }
};

Particles::Particles(std::string_view file) : state_(new State) {
    auto text = files::read(file);
    if (!text) text = missing().file(file);
    const auto rules = fromJson<Rules>(text.value_or(""));
    if (!rules) {
        logs::warning("the particle file " + std::string(file) + " is missing or broken");
        // Nothing is emitted and the node isn't animated, so the list stays empty and draw() has
        // nothing to show.
        state_->emitting = false;
        return;
    }
    state_->rules = *rules;
    state_->frame = textures.frame(rules->picture);
    setAnimated(true);
}

// Stands here because unique_ptr can only delete State where the type is complete.
Particles::~Particles() = default;

void Particles::animate(double seconds) {
    State& s = *state_;
    s.age += seconds;
    if (s.rules.seconds >= 0 && s.age > s.rules.seconds) s.emitting = false;
    for (Spark& spark : s.sparks) {
        spark.age += seconds;
        // Speed changes before place: with a pull of -100 over 0.1 s, 100 becomes 90 and the spark
        // moves by 9.
        spark.speed = spark.speed + Vec2{s.rules.pullX, s.rules.pullY} * seconds;
        spark.at = spark.at + spark.speed * seconds;
    }
    // Whatever stays is younger than its life, so the share `done` in draw() stays below 1 and the
    // mixed colours fit a byte.
    std::erase_if(s.sparks, [](const Spark& spark) { return spark.age >= spark.life; });
    if (!s.emitting) return;
    // At 20 a second, a frame of 1/60 s adds a third of a spark. The cap bounds the loop below
    // after a long pause.
    s.due = std::min(s.due + seconds * s.rules.rate, double(most));
    // Counts down even when the list is full, so no backlog bursts out once there is room.
    for (; s.due >= 1; s.due -= 1)
        if (s.sparks.size() < most) s.emit();
}

void Particles::draw(Canvas& canvas) {
    const State& s = *state_;
    const Color from = s.rules.from, to = s.rules.to;
    canvas.setBlend(s.rules.additive ? Blend::add : Blend::normal);
    for (const Spark& spark : s.sparks) {
        const double done = spark.age / spark.life;
        // From 200 to 100 at a quarter of the life gives 175; alpha fades from 255 to 0 in the
        // same way.
        const auto mix = [done](int a, int b) { return std::uint8_t(a + (b - a) * done); };
        const Color color{mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(255, 0)};
        const double side = spark.size + (s.rules.endSize - spark.size) * done;
        const double angle = s.rules.spin * spark.age * std::numbers::pi / 180;
        canvas.push({std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle), spark.at.x, spark.at.y});
        canvas.quad(s.frame, {-side / 2, -side / 2, side, side}, color);
        canvas.pop();
    }
    canvas.setBlend(Blend::normal);
}
