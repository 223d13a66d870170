/*
 * Drives the smithy page as a player would. The fixture pushes EquipStrengthen, a test picks a
 * piece or a recipe by dispatching SelectEquip, and a tap on btn_work in one of the tabs does the
 * work. Results are read back from the player's record or from the requests the server has heard.
 * The second number in SelectEquip goes with the tab: 1 for strengthening, 2 for taking apart, 3
 * for composing.
 */
#include "core/events/equipment.h"
#include "engine/ui/Scroll.h"
#include "model/equipment.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "server/samePlayer.h"
#include "tables/ComposeArtifact.h"
#include "tests/support/VeteranTest.h"

#include <algorithm>

namespace {

class SmithyTest : public VeteranTest {
protected:
    SmithyTest() {
        pages::push("EquipStrengthen");
        frames(1);
    }
    Widget& tab(std::string_view name) const { return director.running()->get<Widget>(name); }
    void work(std::string_view name) {
        tap(tab(name), "btn_work");
        frames(0.5);
    }
    // The account has to own a piece that passes all three checks, since the iterator found is
    // dereferenced at once.
    static EquipInfo& worn() {
        return *std::ranges::find_if(player().m_kEquips, [](const EquipInfo& one) {
            return one.m_uiEquipLv > 0 && equipIsCamp(one.m_iSlotId) && isEquipCanQH(one.m_iSlotId);
        });
    }
};

} // namespace

TEST_F(SmithyTest, APieceGrowsNoFurtherThanThePlayer) {
    EquipInfo& piece = worn();
    const int slot = piece.m_iSlotId, lv = piece.m_uiEquipLv;
    // Without experience the player's level is no higher than the piece's, so the tap must send
    // nothing. The experience given below lifts that limit.
    player().m_uiEXP = 0;
    game.dispatch(SelectEquip{slot, 1});
    ASSERT_GE(lv, getPlayerLv());
    work("pl_strengthen");
    EXPECT_FALSE(heard("equipQianghua"));
    player().m_uiEXP = 100'000'000;
    work("pl_strengthen");
    EXPECT_GT(getEquipInfo(slot)->m_uiEquipLv, lv);
}

// It reads like the one before it, whose answer must not be given for it.
TEST_F(SmithyTest, ALostRequestRaisesThePieceLikeAnyOther) {
    const int slot = worn().m_iSlotId;
    for (PlayerRecord* role : {&player(), &*account->role->player}) role->m_uiEXP = 100'000'000;
    game.dispatch(SelectEquip{slot, 1});
    work("pl_strengthen");
    // Read after a first success, so that a rise can come from the second request alone, the one
    // that is dropped.
    const int lv = getEquipInfo(slot)->m_uiEquipLv;
    server.drop("equipQianghua", 1);
    work("pl_strengthen");
    frames(12);
    EXPECT_GT(getEquipInfo(slot)->m_uiEquipLv, lv);
    EXPECT_EQ(differences(*account), "");
}

TEST_F(SmithyTest, WhatSomebodyWearsIsTakenApartOnlyWhenThePlayerSaysSo) {
    const int slot = worn().m_iSlotId;
    tap("btn_decompose");
    game.dispatch(SelectEquip{slot, 2});
    // The refusal goes first, because the piece must still be there for the round that takes it
    // apart.
    for (const auto& [answer, isLeft] : {std::pair{"btn_queding_Copy1", true}, {"btn_queding", false}}) {
        work("pl_decompose");
        frames(0.5);
        tap(*director.running()->findNode("popOneLayout"), answer);
        frames(1);
        EXPECT_EQ(getEquipInfo(slot) != nullptr, isLeft);
    }
}

TEST_F(SmithyTest, ASecondTapMakesNoSecondArtifact) {
    const auto ready = std::ranges::find_if(tb::ComposeArtifact, [](const ComposeArtifactRow& recipe) {
        return recipe.Activated != 0 && canHecheng(recipe.ID);
    });
    ASSERT_NE(ready, tb::ComposeArtifact.end());
    for (PlayerRecord* role : {&player(), &*account->role->player}) { // enough for two
        // A copy is walked, because push_back into the vector being iterated would invalidate its
        // iterators.
        const std::vector<EquipInfo> owned = role->m_kEquips;
        for (const EquipInfo& one : owned) role->m_kEquips.push_back({one.m_iSlotId + 500, one.m_uiEquipId});
    }
    const int before = getEquipNum(ready->ID);
    tap("btn_compose");
    game.dispatch(SelectEquip{int(ready->ID.number()), 3});
    for (int i = 0; i < 2; ++i) {
        tap(tab("pl_compose"), "btn_work");
        frames(0.2);
    }
    frames(3);
    EXPECT_EQ(getEquipNum(ready->ID), before + 1);
    EXPECT_TRUE(director.running()->findNode("composePoint"));
}
