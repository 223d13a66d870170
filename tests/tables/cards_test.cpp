// What screens and battles take for granted about the rows of cards and skills.
#include "tables/Card.h"
#include "tables/Skill.h"

#include <gtest/gtest.h>

namespace {

TEST(Cards, BattlesFindTheSkillsThatTheyAlwaysLoad) {
    for (const char* id :
         {"S000", "AT01", "AT02", "AT06", "AT13", "AT14", "AT16", "AT18", "S149", "S157", "S213", "S238"})
        EXPECT_TRUE(tb::Skill.find(CharId(std::string_view(id)))) << id;
}

TEST(Cards, EveryCardCanFight) {
    ASSERT_GT(tb::Card.count(), 100u);
    for (const CardRow& card : tb::Card) {
        EXPECT_TRUE(card.AttackAction) << card.ID.text();
        EXPECT_EQ(card.Skills.size(), 4u) << card.ID.text();
        for (const CharId skill : card.Skills)
            EXPECT_FALSE(tb::Skill[skill].Name.empty() || tb::Skill[skill].Desc.empty()) << skill.text();
        EXPECT_GT(card.Attack * card.LvCoAttack, 0) << card.ID.text();
        EXPECT_GT(card.HP * card.LvCoHP, 0) << card.ID.text();
    }
}

} // namespace
