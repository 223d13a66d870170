#include "art/figures.h"
#include "art/knownPeople.h"
#include "art/paint.h"
#include "engine/draw/Texture.h"
#include "tables/Card.h"
#include "tests/support/Engine.h"

namespace {

class StandInsTest : public EngineTest {};

TEST_F(StandInsTest, ALightIsMadeAsItsNameSaysOrNotAtAll) {
    EXPECT_EQ(textures.frame("standin:glow:FFB040:32").size(), (Size{32, 32}));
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

} // namespace
