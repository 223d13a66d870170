/*
 * Turns a Tune into the bytes of a mono 16-bit WAV. synthesise makes one silent buffer and looks
 * the tune's kind up in a table of voices, which add their sound to it. A drum stroke may be laid
 * over the result; then the end is faded, and wav clips and packs the samples. One random
 * generator, seeded from the tune, runs through it all, so one draw more or less changes the noise
 * that comes after it.
 */
#include "art/synth.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <random>
#include <vector>

namespace {

constexpr int rate = 22050;
using Samples = std::vector<double>;

// A string that is plucked and dies away: a short noise that runs round and loses its edge.
void pluck(Samples& out, double start, double frequency, double loudness, std::mt19937& random) {
    // Cut to whole samples: at 440 Hz, 22050 / 440 = 50.1 becomes 50, which sounds at 441 Hz. The
    // frequency must not exceed the rate, since i % period needs a period of at least 1.
    const auto period = std::size_t(rate / frequency);
    std::uniform_real_distribution<double> noise(-1, 1);
    Samples loop(period);
    for (double& value : loop) value = noise(random);
    const auto first = std::size_t(start * rate);
    for (std::size_t i = 0; first + i < out.size() && i < std::size_t(rate) * 3; ++i) {
        double& here = loop[i % period];
        out[first + i] += here * loudness;
        // Averaging neighbours smooths the loop, so the high overtones die first; the factor of 2
        // * 0.4985 = 0.997 lets the rest fade slowly. It follows the output, so the first round is
        // raw noise.
        here = 0.4985 * (here + loop[(i + 1) % period]);
    }
}

void partials(Samples& out, double base, std::initializer_list<double> ratios, double decay) {
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = double(i) / rate;
        double sum = 0, weight = 1;
        for (const double ratio : ratios) {
            sum += weight * std::sin(2 * std::numbers::pi * base * ratio * t) * std::exp(-t * decay * std::sqrt(ratio));
            weight *= 0.7;
        }
        out[i] += 0.3 * sum * std::min(1.0, t * 400);
    }
}

constexpr double scale[] = {1, 9.0 / 8, 5.0 / 4, 3.0 / 2, 5.0 / 3}; // gong, shang, jue, zhi, yu
constexpr double lowNote = 146.8;

// Steps may be negative: the double modulo turns -1 into 4 and floor takes it an octave down,
// 146.8 * 5/3 / 2 = 122.3 Hz. Step 7 gives 146.8 * 5/4 * 2 = 367 Hz.
double note(int step) { return lowNote * scale[((step % 5) + 5) % 5] * std::pow(2, std::floor(step / 5.0)); }

// Here pitch sets the tempo, not the notes: 2 halves the beat to 0.21 s. It must be positive, as a
// negative beat would walk t backwards. At 1.5 seconds or less neither loop runs and nothing is
// heard.
void music(Samples& out, const Tune& tune, std::mt19937& random) {
    const double beat = 0.42 / tune.pitch;
    int step = 7;
    for (double t = 0; t < tune.seconds - 1.5; t += beat) {
        const int chance = int(random() % 10);
        if (chance < 3) continue; // a rest
        step = std::clamp(step + int(random() % 5) - 2, 3, 13);
        pluck(out, t, note(step), 0.32, random);
        if (chance > 8) pluck(out, t + beat / 2, note(step + 1), 0.22, random);
    }
    for (double t = 0; t < tune.seconds - 2; t += beat * 8) {
        pluck(out, t, note(0), 0.3, random);
        pluck(out, t + beat * 4, note(3) / 2, 0.26, random);
    }
}

// The phase is the integral of a falling frequency, 55 * pitch + 12 * exp(-20t): at pitch 1, 67 Hz
// at the blow and soon 55. Of the tune it reads the pitch alone, so synthesise can pass one with
// nothing else set.
void drum(Samples& out, const Tune& tune, std::mt19937& random) {
    std::uniform_real_distribution<double> noise(-1, 1);
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = double(i) / rate;
        out[i] += 0.8 * std::sin(2 * std::numbers::pi * (55 * tune.pitch * t - 12 * std::exp(-t * 20) / 20)) *
                      std::exp(-t * 7) +
                  0.25 * noise(random) * std::exp(-t * 60);
    }
}

void wind(Samples& out, const Tune& tune, std::mt19937& random) {
    std::uniform_real_distribution<double> noise(-1, 1);
    double smooth = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double share = double(i) / double(out.size());
        smooth += (noise(random) - smooth) * (0.05 + 0.25 * tune.pitch * share);
        out[i] += smooth * std::sin(share * std::numbers::pi) * 0.8;
    }
}

// A war horn: it swells, and its overtones come and go with the breath.
void horn(Samples& out, const Tune& tune, std::mt19937&) {
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = double(i) / rate, share = double(i) / double(out.size());
        const double breath = std::min(share * 6, 1.0) * std::pow(1 - share, 0.6),
                     pitch = 147 * tune.pitch * (1 + 0.01 * std::sin(t * 34));
        for (int overtone = 1; overtone <= 6; ++overtone)
            out[i] += 0.4 * breath * std::pow(0.5 + 0.35 * breath, overtone - 1) *
                      std::sin(2 * std::numbers::pi * pitch * overtone * t);
    }
}

// A beast's throat: a rough tone that sinks.
void growl(Samples& out, const Tune& tune, std::mt19937& random) {
    std::uniform_real_distribution<double> noise(-1, 1);
    double phase = 0, smooth = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double share = double(i) / double(out.size());
        // Adding up cycles sample by sample keeps the wave unbroken while its frequency sinks from
        // about 105 to 35 Hz at pitch 1.
        phase += 70 * tune.pitch * (1.5 - share) * (1 + 0.3 * smooth) / rate;
        smooth += (noise(random) - smooth) * 0.04;
        const double tone = std::fmod(phase, 1.0) * 2 - 1;
        out[i] += (0.55 * tone + 1.6 * smooth) * std::sin(std::min(share * 8, 1.0) * std::numbers::pi / 2) *
                  std::pow(1 - share, 0.7);
    }
}

// Rises over the first sixth, then falls to nothing. share must stay within 0 and 1, or the root
// has no real value. horn has a local of the same name with a slightly different curve.
double breath(double share) { return std::min(share * 6, 1.0) * std::sqrt(1 - share); }

// A crack, and the roll after it.
void thunder(Samples& out, const Tune& tune, std::mt19937& random) {
    std::uniform_real_distribution<double> noise(-1, 1);
    double low = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = double(i) / rate, share = double(i) / double(out.size());
        low += (noise(random) - low) * 0.03 * tune.pitch;
        const double roll = 0.6 + 0.4 * std::sin(t * 40 + 2 * std::sin(t * 11));
        out[i] += 0.7 * noise(random) * std::exp(-t * 25) + 5 * low * roll * (1 - share);
    }
}

// Flames breathe, and wood cracks in them.
void fire(Samples& out, const Tune& tune, std::mt19937& random) {
    std::uniform_real_distribution<double> noise(-1, 1);
    double flame = 0, crack = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        flame += (noise(random) - flame) * 0.05 * tune.pitch;
        crack = random() % 700 == 0 ? 1 : crack * 0.985;
        out[i] += (1.6 * flame + 0.8 * crack * noise(random)) * breath(double(i) / double(out.size()));
    }
}

// Drops, which ring upwards as they fall in.
void water(Samples& out, const Tune& tune, std::mt19937& random) {
    constexpr std::size_t length = rate / 9;
    // Drops start 0.03 to 0.08 s apart and last 0.11 s, so they overlap. The condition admits
    // whole drops, which is why the inner loop checks no bound; a buffer of 2450 samples or fewer
    // stays silent.
    for (std::size_t first = 0; first + length < out.size(); first += std::size_t(rate) * (3 + random() % 6) / 100) {
        const double pitch = (400 + double(random() % 500)) * tune.pitch;
        for (std::size_t i = 0; i < length; ++i) {
            const double t = double(i) / rate;
            out[first + i] += 0.5 * std::sin(2 * std::numbers::pi * pitch * (t + 5 * t * t)) * std::exp(-t * 30);
        }
    }
}

void swarm(Samples& out, const Tune& tune, std::mt19937&) {
    double phase = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = double(i) / rate;
        phase += 210 * tune.pitch * (1 + 0.08 * std::sin(t * 50)) / rate;
        out[i] += 0.5 * (std::fmod(phase, 1.0) * 2 - 1) * (0.5 + 0.5 * std::sin(t * 190)) *
                  breath(double(i) / double(out.size()));
    }
}

// Bamboo: it slides up to its note, and trembles there.
void flute(Samples& out, const Tune& tune, std::mt19937& random) {
    std::uniform_real_distribution<double> noise(-1, 1);
    double phase = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = double(i) / rate;
        // Starts at 0.8 of the note, 472 Hz for 590. The phase is in radians here, but in cycles
        // in growl and swarm.
        phase += 2 * std::numbers::pi * 590 * tune.pitch * (1 - 0.2 * std::exp(-t * 12)) *
                 (1 + 0.015 * std::sin(t * 38)) / rate;
        out[i] += (0.5 * std::sin(phase) + 0.1 * std::sin(2 * phase) + 0.03 * noise(random)) *
                  breath(double(i) / double(out.size()));
    }
}

// Many voices on one chord, never quite together.
void choir(Samples& out, const Tune& tune, std::mt19937&) {
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double t = double(i) / rate;
        for (const double voice : {1.0, 1.006, 1.25, 1.257, 1.5, 1.493, 2.0, 2.013})
            out[i] += 0.1 * std::sin(2 * std::numbers::pi * 294 * tune.pitch * voice * t) *
                      breath(double(i) / double(out.size()));
    }
}

using Play = void (*)(Samples&, const Tune&, std::mt19937&);
// Filled during static initialisation, so static initialisers in other files must not call
// synthesise or isTuneKind: they may run first. The lambdas capture nothing, as a plain function
// pointer requires.
const std::map<std::string, Play> kinds{
    {"music", music},
    {"pluck",
     [](Samples& out, const Tune& tune, std::mt19937& random) { pluck(out, 0, 440 * tune.pitch, 0.5, random); }},
    {"drum", drum},
    {"gong",
     [](Samples& out, const Tune& tune, std::mt19937&) {
         partials(out, 98 * tune.pitch, {1, 1.48, 2.03, 2.74, 3.41}, 1.6);
     }},
    {"bell",
     [](Samples& out, const Tune& tune, std::mt19937&) {
         partials(out, 660 * tune.pitch, {1, 2.76, 5.4}, 4);
     }},
    {"wind", wind},
    {"horn", horn},
    {"growl", growl},
    {"thunder", thunder},
    {"fire", fire},
    {"water", water},
    {"swarm", swarm},
    {"flute", flute},
    {"choir", choir},
};

std::string wav(const Samples& samples) {
    std::string out = "RIFF";
    const auto number = [&out](std::uint32_t value, int bytes) {
        for (; bytes > 0; --bytes, value >>= 8) out += char(value & 0xFF);
    };
    const auto size = std::uint32_t(samples.size() * 2);
    // 36 is what stands between this field and the samples: 4 bytes for WAVE, 24 for the format
    // chunk, 8 for the head of the data chunk.
    number(36 + size, 4);
    out += "WAVEfmt ";
    number(16, 4);
    number(1, 2); // plain samples
    number(1, 2); // one channel
    number(rate, 4);
    number(rate * 2, 4);
    number(2, 2);
    number(16, 2);
    out += "data";
    number(size, 4);
    // Voices add up freely, so samples may pass 1 and are clipped. Going through int32 keeps the
    // sign in two's complement: -1 becomes -30000, written as bytes D0 8A.
    for (const double sample : samples) number(std::uint32_t(std::int32_t(std::clamp(sample, -1.0, 1.0) * 30000)), 2);
    return out;
}

} // namespace

std::string synthesise(const Tune& tune) {
    std::mt19937 random(tune.seed);
    // At least 1102 samples, so no voice divides by a size of 0. The voices still get the tune's
    // own seconds, not the clamped ones.
    Samples samples(std::size_t(std::clamp(tune.seconds, 0.05, 60.0) * rate));
    // Throws std::out_of_range for an unknown kind; isTuneKind tells beforehand.
    kinds.at(tune.kind)(samples, tune, random);
    if (tune.drum > 0) {
        // The voice is damped before the drum is mixed in, so that the blow keeps its own decay.
        for (std::size_t i = 0; i < samples.size(); ++i) samples[i] *= 1.4 * std::exp(-5.0 * double(i) / rate);
        drum(samples, {.pitch = tune.drum}, random);
    }
    const std::size_t fade = std::min<std::size_t>(samples.size(), rate / 50); // no click at the end
    for (std::size_t i = 0; i < fade; ++i) samples[samples.size() - 1 - i] *= double(i) / double(fade);
    return wav(samples);
}

bool isTuneKind(const std::string& kind) { return kinds.contains(kind); }
