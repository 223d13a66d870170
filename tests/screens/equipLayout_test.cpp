/*
 * Opens the details page of a piece of equipment and checks when btn_strengthen is offered: not if
 * the caller rules it out, and not for artifacts. Where it is offered too early in the story, a
 * tap only brings a message.
 */
#include "model/params/equipment.h"
#include "tables/Equip.h"
#include "tests/support/GameTest.h"

class EquipLayoutTest : public GameTest {
protected:
    EquipLayoutTest() { enterGame(); }
    bool offersStrengthening(CharId equip, bool canStrengthen = true) {
        pages::show("equipLayout", EquipDetails{.Id = equip, .canStrengthen = canStrengthen}, 100);
        frames(1);
        return director.running()->get<Widget>("btn_strengthen").isVisible();
    }
    // Takes the first activated row on the wanted side of ET_ShenQi, or an empty id if there is
    // none.
    static CharId first(bool isArtifact) {
        for (const EquipRow& equip : tb::Equip)
            if (equip.Activated != 0 && (equip.EquipType == EEquipType::ET_ShenQi) == isArtifact) return equip.ID;
        return {};
    }
};

TEST_F(EquipLayoutTest, OnlyOwnEquipmentIsStrengthenedAndOnlyLaterInTheStory) {
    EXPECT_FALSE(offersStrengthening(first(false), false));
    tap("btn_close");
    frames(1);
    ASSERT_TRUE(offersStrengthening(first(false)));
    tap("btn_strengthen");
    frames(0.2);
    EXPECT_TRUE(says("通关普通关卡18-1后开放强化~"));
}

TEST_F(EquipLayoutTest, ArtifactsStayAsTheyAre) { EXPECT_FALSE(offersStrengthening(first(true))); }
