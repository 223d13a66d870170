// What screens and battles take for granted about the rows of cards and skills.
#include "tables/Buffer.h"
#include "tables/Card.h"
#include "tables/Skill.h"

#include <gtest/gtest.h>

namespace {

TEST(Cards, SkillsNameBuffsAndSkillsThatExist) {
    ASSERT_GT(tb::Skill.count(), 200u);
    for (const SkillRow& skill : tb::Skill) {
        EXPECT_FALSE(skill.Name.empty()) << skill.ID.text();
        EXPECT_TRUE(!skill.SrcID || tb::Skill.find(skill.SrcID)) << skill.ID.text();
        EXPECT_TRUE(!skill.Buff || tb::Buffer.find(skill.Buff)) << skill.ID.text();
    }
    for (const char* id :
         {"S000", "AT01", "AT02", "AT06", "AT13", "AT14", "AT16", "AT18", "S149", "S157", "S213", "S238"})
        EXPECT_TRUE(tb::Skill.find(CharId(std::string_view(id)))) << id; // battles always load their art
}

TEST(Cards, EveryCardCanFight) {
    ASSERT_GT(tb::Card.count(), 100u);
    for (const CardRow& card : tb::Card) {
        EXPECT_TRUE(tb::Skill.find(card.AttackAction)) << card.ID.text();
        EXPECT_EQ(card.Skills.size(), 4u) << card.ID.text();
        for (const CharId skill : card.Skills) EXPECT_TRUE(tb::Skill.find(skill)) << card.ID.text();
        EXPECT_GT(card.Attack * card.LvCoAttack, 0) << card.ID.text();
        EXPECT_GT(card.HP * card.LvCoHP, 0) << card.ID.text();
    }
}

} // namespace
