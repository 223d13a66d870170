/*
 * Checks what strengthening a piece costs, what taking it apart gives back, which parts a recipe
 * needs and whether a piece is worn. The fixture puts small equipment and cost tables in place,
 * the tests add pieces to the player's bag and then ask the model by slot or by id. The expected
 * numbers follow from those tables, so a changed row shifts results in several tests.
 */
#include "model/equipment.h"
#include "tables/ComposeArtifact.h"
#include "tables/VipExp.h"
#include "tests/model/Player.h"

namespace {

constexpr CharId sword = "E901"_id, crown = "E902"_id, scroll = "E903"_id;
constexpr CharId stone = "I501"_id, jade = "I502"_id;

} // namespace

class EquipmentTest : public PlayerTest {
protected:
    // Relies on addEquipWithOutSlot putting the new piece at the back of the list, where its slot
    // is read.
    static int own(CharId equip, int equipLv = 0) {
        addEquipWithOutSlot(equip, equipLv);
        return role().m_kEquips.back().m_iSlotId;
    }
    static std::pair<std::int64_t, std::vector<std::pair<CharId, std::int64_t>>> refund(CharId equip, int equipLv) {
        const Refund refund = equipFJGet(equip, equipLv);
        std::vector<std::pair<CharId, std::int64_t>> items;
        for (const ItemInfo& item : refund.item) items.emplace_back(item.m_uiItemID, item.m_uiNum);
        return {refund.price, items};
    }

    const OwnRows<EquipRow> equips{
        tb::Equip,
        {{.ID = sword, .Quality = EQuality::OrangeQuality, .EquipType = EEquipType::ET_WuQi, .Price = 1000},
         {.ID = crown, .Quality = EQuality::BlueQuality, .EquipType = EEquipType::ET_ZuoQi},
         {.ID = scroll}}};
    // A step is found by type, quality and the level it starts from. A003 shares type and level
    // with A002, so a lookup that ignored quality could return its 7 gold instead of 200.
    const OwnRows<costRow> steps{
        tb::cost,
        {{"A001"_id, EEquipType::ET_WuQi, EQuality::OrangeQuality, 0, 100, {stone}, {5}},
         {"A002"_id, EEquipType::ET_WuQi, EQuality::OrangeQuality, 1, 200, {stone, jade}, {10, 1}},
         {"A003"_id, EEquipType::ET_WuQi, EQuality::BlueQuality, 1, 7, {jade}, {90}},
         {"A004"_id, EEquipType::ET_ZuoQi, EQuality::BlueQuality, 0, 7, {jade}, {0}}}};
};

TEST_F(EquipmentTest, APieceIsStrengthenedWhileItsMaterialsLast) {
    EXPECT_EQ(equipQHCost(sword, 1)->GoldCost, 200);
    // No step starts from level 2, so the result is empty and not a cost of 0.
    EXPECT_FALSE(equipQHCost(sword, 2));
    EXPECT_FALSE(equipQHCost("????"_id, 0));

    const int slot = own(sword, 1), highest = own(sword, 2), jewel = own(crown);
    role().m_kItems = {{stone, 10}};
    // The step from level 1 takes 10 stones and 1 jade, and the jade is lacking.
    EXPECT_FALSE(isEquipCanQH(slot));
    EXPECT_FALSE(isEquipCanQH(jewel)) << "of a material that costs nothing one must be there";
    role().m_kItems.push_back({jade, 1});
    EXPECT_TRUE(isEquipCanQH(slot));
    EXPECT_TRUE(isEquipCanQH(jewel));
    EXPECT_FALSE(isEquipCanQH(highest));
    EXPECT_FALSE(isEquipCanQH(99));
}

// The steps cost 300 gold, 15 stones and 1 jade.
TEST_F(EquipmentTest, TakingApartGivesBackTheMeanCost) {
    // The expected means come from the second row: (10 * 1 + 10 * 2) / 20 = 1.5 levels. The first
    // row is lopsided, so that using it would show in the results.
    const auto weights = [](int one, int two, int three) {
        return std::vector<VipExpRow>{{.StrengthCrit1 = 99, .StrengthCrit5 = 1},
                                      {.StrengthCrit1 = one, .StrengthCrit2 = two, .StrengthCrit3 = three}};
    };
    using Items = std::vector<std::pair<CharId, std::int64_t>>;
    {
        const OwnRows vip(tb::VipExp, weights(10, 10, 0)); // 1.5 levels at a time
        // Gold is the price of 1000 plus 300 * 0.7 / 1.5 = 140. Stones are 15 * 0.9 / 1.5 = 9, and
        // the jade comes to 0.6, which is cut to 0 but stays in the list.
        EXPECT_EQ(refund(sword, 2), std::pair(1140l, Items{{stone, 9}, {jade, 0}}));
        EXPECT_EQ(refund(sword, 1), std::pair(1046l, Items{{stone, 3}})); // 1000 + 46.7
    }
    const OwnRows vip(tb::VipExp, weights(10, 5, 5));                            // 1.75
    EXPECT_EQ(refund(sword, 2), std::pair(1120l, Items{{stone, 7}, {jade, 0}})); // 13.5 / 1.75 = 7.7

    // A piece at level 0 gives no gold, not even its price, but still some stones.
    EXPECT_EQ(refund(sword, 0), std::pair(0l, Items{{stone, 20}}));
    EXPECT_EQ(refund(crown, 0), std::pair(0l, Items{{stone, 3}}));
    EXPECT_EQ(refund("????"_id, 3), std::pair(0l, Items{}));
}

TEST_F(EquipmentTest, AnArtifactNeedsEachOfItsParts) {
    const OwnRows recipes(tb::ComposeArtifact, {ComposeArtifactRow{.ID = "G101"_id,
                                                                   .LevelUpEquips = {crown},
                                                                   .BaseEquips = {sword, sword},
                                                                   .ScrollEquips = {scroll},
                                                                   .GoldsConsumption = 500}});
    // The parts come in the order level-up, base, scroll, and a part named twice is listed twice.
    EXPECT_EQ(equipHCCost("G101"_id)->CostEquips, (std::vector{crown, sword, sword, scroll}));
    EXPECT_EQ(equipHCCost("G101"_id)->CostGold, 500);
    EXPECT_FALSE(equipHCCost(sword));
    own(sword);
    own(crown);
    EXPECT_FALSE(canHecheng("G101"_id));
    own(scroll);
    EXPECT_TRUE(canHecheng("G101"_id)) << "one piece serves twice";
    EXPECT_FALSE(canHecheng(sword));
}

TEST_F(EquipmentTest, SomebodyWearsItOrNot) {
    const int worn = own(sword), spare = own(sword);
    // The worn piece is the second entry of a later camp place, so the search has to pass empty
    // slots. The spare has the same id, which shows that the slot decides.
    role().m_kCamp[4].m_akEquips = {{emptySlot}, {worn}};
    EXPECT_TRUE(equipIsCamp(worn));
    EXPECT_FALSE(equipIsCamp(spare));
}
