// What screens and battles take for granted about the rows of cards and skills.
#include "tables/Card.h"
#include "tables/LuckySkill.h"
#include "tables/Skill.h"

#include <gtest/gtest.h>
#include <set>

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

// A card's details find a bond by its name, and the album is complete when each place has its hero.
TEST(Cards, EveryBondHasANameOfItsOwnAndAHeroForEachPlace) {
    std::set<std::string> names;
    for (const LuckySkillRow& bond : tb::LuckySkill) {
        EXPECT_TRUE(names.insert(bond.Name).second) << bond.Name;
        EXPECT_GE(bond.HeroCount, 2) << bond.Name;
        for (int place = 1; place <= 5; ++place) {
            EXPECT_EQ(bond.members(place).empty(), place > bond.HeroCount) << bond.Name << " " << place;
            EXPECT_EQ(bond.HeroName[place].empty(), place > bond.HeroCount) << bond.Name << " " << place;
        }
    }
}

} // namespace
