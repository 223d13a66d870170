// What screens and battles take for granted about the rows of cards and skills.
#include "tables/Buffer.h"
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

} // namespace
