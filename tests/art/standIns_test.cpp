/*
 * Checks the pictures and sounds that are made by the program itself: lights from their names,
 * paintings of unknown figures, a drawing for each card, and skill sounds that differ by element.
 * The sounds are compared through spectrum(), which turns a recording into a list of loudnesses of
 * length 1, so that a product of two lists tells how alike they are.
 */
#include "art/figures.h"
#include "art/knownPeople.h"
#include "art/paint.h"
#include "engine/base/missing.h"
#include "engine/draw/Texture.h"
#include "tables/Card.h"
#include "tables/Skill.h"
#include "tests/support/Engine.h"

#include <complex>
#include <map>
#include <numbers>
#include <numeric>
#include <vector>

namespace {

class StandInsTest : public EngineTest {};

TEST_F(StandInsTest, ALightIsMadeAsItsNameSaysOrNotAtAll) {
    EXPECT_EQ(textures.frame("standin:glow:FFB040:32").size(), (Size{32, 32}));
    // Each breaks one rule: parts are missing, the colour isn't hexadecimal, the size is too
    // large, or the kind is unknown.
    for (const char* name : {"standin:", "standin:glow", "standin:glow:FFB040", "standin:glow:green:32",
                             "standin:glow:FFB040:999999", "standin:nothing:FFB040:32"})
        EXPECT_FALSE(textures.frame(name)) << name;
}

TEST_F(StandInsTest, PaintingsDoWithoutWhomNobodyKnows) {
    for (const char* kind : {"comic", "horseman", "company", "portrait", "item", "thing"})
        for (const char* figure : {"", "nobody", "nobody, nothing"}) {
            SCOPED_TRACE(std::string(kind) + " " + figure);
            EXPECT_NO_THROW(paint({.kind = kind, .width = 40, .height = 60, .figure = figure}));
        }
}

TEST_F(StandInsTest, WhoeverIsKnownCanBeDrawn) {
    for (const CardRow& card : tb::Card)
        EXPECT_TRUE(figures::exists("warrior" + looksOf(card.Name))) << card.Name << looksOf(card.Name);
}

// How loud a recording is in each octave above the drums, from one tenth of a second to the next.
std::vector<double> spectrum(const std::string& wav) {
    // A plain WAV header has 44 bytes. A piece is 2205 samples, and four pieces with five octaves
    // each, from 250 up to 4000, give 20 values.
    constexpr std::size_t header = 44, rate = 22050, piece = rate / 10;
    std::vector<double> loudness;
    for (std::size_t start = 0; start < 4 * piece; start += piece)
        for (double octave = 250; octave < 8000; octave *= 2) {
            double sum = 0;
            for (double pitch = octave; pitch < 2 * octave; pitch += 40) {
                std::complex<double> wave;
                for (std::size_t i = 0; i < piece; ++i) {
                    const std::size_t at = header + 2 * (start + i);
                    // Samples are 16 bits, low byte first. Without the step through uint8_t a
                    // negative char would spread its sign over the high byte.
                    const auto sample = std::int16_t(std::uint8_t(wav.at(at)) | std::uint8_t(wav.at(at + 1)) << 8);
                    wave += std::polar(double(sample), -2 * std::numbers::pi * pitch * double(i) / rate);
                }
                sum += std::norm(wave);
            }
            loudness.push_back(std::sqrt(sum));
        }
    const double all = std::sqrt(std::inner_product(loudness.begin(), loudness.end(), loudness.begin(), 0.0));
    // Takes the overall volume out, so that only the shape counts. Silence gives 0/0, and a
    // comparison with that fails below.
    for (double& one : loudness) one /= all;
    return loudness;
}

TEST_F(StandInsTest, EachElementHasACastABlowAndAVoiceOfItsOwn) {
    std::map<int, std::string> skills; // one of each
    // try_emplace keeps the first skill found for an element and passes over later ones.
    for (const SkillRow& row : tb::Skill)
        if (row.SkillProp > 0 && row.ID.text().starts_with("S1")) skills.try_emplace(row.SkillProp, row.ID.text());
    ASSERT_EQ(skills.size(), 11u);
    for (const char* moment : {"S", "H", "P"}) {
        std::map<std::string, std::vector<double>> heard;
        for (const auto& [element, skill] : skills) {
            const std::string file = "res/sound/skill/" + skill + moment + ".mp3";
            const std::vector<double> own = spectrum(missing().sound(file).value().record());
            // Only against those heard earlier for the same moment, so each pair is compared once:
            // 55 pairs among 11 elements.
            for (const auto& [other, theirs] : heard) // 1: the same
                EXPECT_LT(std::inner_product(own.begin(), own.end(), theirs.begin(), 0.0), 0.98)
                    << file << " sounds like " << other;
            heard[file] = own;
        }
    }
}

} // namespace
