/*
 * Opens a reveal of five diamonds while no Missing maker is set, and checks that a tap still
 * closes it.
 */
#include "core/Layers.h"
#include "core/pages.h"
#include "engine/base/missing.h"
#include "model/reveals.h"
#include "tests/support/GameTest.h"

class RevealsTest : public GameTest {};

TEST_F(RevealsTest, AThingIsShownAlsoWithoutTheLightAroundIt) {
    enterGame();
    // Keeps the former maker, which is shared, to put it back at the end.
    Missing* const maker = setMissing(nullptr);
    pages::show("commEffect", Reveal{{.kind = RewardKind::diamond, .num = 5}}, Layers::page);
    frames(2);
    tap("pl_touch");
    frames(1);
    EXPECT_FALSE(director.running()->findNode("commEffect"));
    setMissing(maker);
}
