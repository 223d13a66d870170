/*
 * Tests which bonds between heroes are active and how they are described to the player. The
 * fixture supplies six bond rows, each for one rule, and the tests place cards in camps, on the
 * bench, in the harem's troop, in the bag or in the album. getLuckPro looks at the line-up,
 * getHaremLuckPro at the harem's troop, LuckSkillIsComplete at the album, and storyOf puts a
 * single row into words. A bond's cards are compared as ordered lists, so the order of gathering
 * is part of what is tested.
 */
#include "model/bondStory.h"
#include "model/bonds.h"
#include "tables/LuckySkill.h"
#include "tests/model/Player.h"

namespace {

// guanYu and redGuanYu are two forms of one hero: a row may list both for one place, or just one
// of them.
constexpr CharId liuBei = "H011"_id, guanYu = "H002"_id, redGuanYu = "H402"_id, zhangFei = "H003"_id;
constexpr CharId zhaoYun = "H001"_id, simaYi = "H009"_id; // of Shu as the others, and of Wei
constexpr CharId zhugeLiang = "H004"_id;

constexpr CharId brothers = "L901"_id, shu = "L902"_id, withLeader = "L903"_id, retired = "L904"_id, strong = "L905"_id;
constexpr CharId crowded = "L906"_id; // counts more heroes than a row can name

} // namespace

class BondsTest : public PlayerTest {
protected:
    using Cards = std::vector<CharId>;

    // Who stands on the harem's side, in the first two camps and on the bench.
    static void sendToHarem(std::vector<int> slots) {
        // Starts from a fresh record, so a second call replaces the troop. The numbers are bag
        // slots, not camps.
        role().haremBattle.emplace();
        for (const int slot : slots) role().haremBattle->kCamp.push_back({slot});
    }

    // The rows are a member so that they stay in place for the whole test. Expected results name
    // these bonds alone, so a new row can change what other tests find.
    const OwnRows<LuckySkillRow> rows{
        tb::LuckySkill,
        {{.ID = brothers,
          .Activated = 1,
          .HeroCount = 3,
          .ID1 = {liuBei},
          .ID2 = {guanYu, redGuanYu},
          .ID3 = {zhangFei}},
         {.ID = shu,
          .Activated = 1,
          .HeroCount = 1,
          .ID1 = {liuBei},
          .Target = ETarget::Friend,
          .CardNation = ECardNation::ShuGuo},
         {.ID = withLeader, .Activated = 1, .HeroCount = 2, .ID2 = {guanYu}, .HeroName = {{"主角", "关羽"}}},
         {.ID = retired, .HeroCount = 2, .ID1 = {liuBei}, .ID2 = {guanYu}},
         {.ID = strong,
          .Activated = 1,
          .HeroCount = 1,
          .ID1 = {simaYi},
          .CardNation = ECardNation::ShuGuo, // of enemies: gathers nobody in the line-up
          .Occupation = EOccupation::Zhi},
         {.ID = crowded, .Activated = 1, .HeroCount = 6, .ID1 = {zhugeLiang}}}};
};

// Camp 1 belongs to the leader, so heroes are placed from camp 2 on. A bond is reported as soon as
// one listed hero is there, long before all three places are filled.
TEST_F(BondsTest, HeroesMeetInCampsAndOnTheBench) {
    stand(2, liuBei);
    EXPECT_EQ(getLuckPro()[brothers], Cards{liuBei});
    sit(4, redGuanYu);
    EXPECT_EQ(getLuckPro()[brothers], (Cards{liuBei, redGuanYu}));
    own(zhangFei); // in the bag he is no help
    EXPECT_EQ(getLuckPro()[brothers].size(), 2u);
    EXPECT_FALSE(getLuckPro().contains(retired));
    EXPECT_FALSE(getLuckPro().contains(withLeader)) << "the other 关羽 isn't in its list";
}

TEST_F(BondsTest, ABondOfANationGathersItsCardsAroundAListedHero) {
    stand(2, zhaoYun);
    stand(3, simaYi);
    sit(1, guanYu);
    // zhaoYun and guanYu are both of Shu, yet the bond needs its listed hero, liuBei, before it
    // gathers anyone.
    EXPECT_FALSE(getLuckPro().contains(shu));
    stand(4, liuBei);
    // The listed hero comes first although he stands in camp 4; then follow the others of Shu,
    // camps before bench. simaYi is of Wei and stays out.
    EXPECT_EQ(getLuckPro()[shu], (Cards{liuBei, zhaoYun, guanYu}));
    // This row also names Shu, but it isn't aimed at friends, so zhaoYun isn't gathered here.
    EXPECT_EQ(getLuckPro()[strong], Cards{simaYi});
}

TEST_F(BondsTest, TheLeaderJoinsByName) {
    // The leader has stood in camp 1 since the fixture was built, but alone he starts no bond.
    EXPECT_TRUE(getLuckPro().empty());
    stand(2, guanYu);
    EXPECT_EQ(getLuckPro()[withLeader], (Cards{guanYu, leader}));
}

TEST_F(BondsTest, TheHaremsTroopGathersNationsWhateverTheTarget) {
    EXPECT_TRUE(getHaremLuckPro().empty());
    // Slot 0 is the leader's own card, which adds nothing here, and the empty slot is skipped. The
    // others are merely in the bag, so the usual line-up doesn't count them.
    sendToHarem({0, own(simaYi), own(zhaoYun), emptySlot});
    EXPECT_EQ(getHaremLuckPro(), (Bonds{{strong, {simaYi, zhaoYun}}}));
}

TEST_F(BondsTest, ACardKnowsItsBondsAndTheAlbumCompletesThem) {
    // retired names guanYu too, but is left out because it isn't activated.
    EXPECT_EQ(getLuckId(guanYu), (Cards{brothers, withLeader}));
    for (const CharId card : {liuBei, redGuanYu}) {
        role().m_kVolume.push_back({card});
        // After liuBei one of three places is filled, after redGuanYu two; zhangFei is needed for
        // the third.
        EXPECT_FALSE(LuckSkillIsComplete(brothers));
    }
    role().m_kVolume.push_back({zhangFei});
    EXPECT_TRUE(LuckSkillIsComplete(brothers)) << "any form of a hero will do";
    EXPECT_FALSE(LuckSkillIsComplete("????"_id));
    EXPECT_EQ(getLuckId(zhugeLiang), Cards{crowded});
    // The row counts six heroes but lists one, so it can't be completed.
    EXPECT_FALSE(LuckSkillIsComplete(crowded));
}

TEST_F(BondsTest, ABondTellsWhoIsThereAndWhatItBrings) {
    // A copy, so the changed rates don't reach the table.
    LuckySkillRow bond = tb::LuckySkill[withLeader];
    bond.AttackRate = 0.43;
    bond.HPRate = bond.SpeedRate = 0.1;
    BondStory story = storyOf(bond, {});
    EXPECT_FALSE(story.isComplete) << "the leader counts once";
    // Effects of equal size share one phrase, and smaller sizes come first: 0.1 for blood and
    // speed, then 0.43 for attack.
    EXPECT_EQ(story.bonus, "少量血量、速度，巨量攻击");
    bond.ID2 = {guanYu};
    sit(2, guanYu);
    story = storyOf(bond, guanYu);
    EXPECT_TRUE(story.isComplete && story.isStrong);
    // With 关羽 on the bench and the bond complete, the same 0.43 is told as 海量 instead of 巨量, while
    // 0.1 stays 少量.
    EXPECT_EQ(story.bonus, "少量血量、速度，海量攻击");

    const LuckySkillRow ofShu{.HeroCount = 2,
                              .ID1 = {liuBei},
                              .ID2 = {zhangFei},
                              .HeroName = {{"刘备", "蜀国武将"}},
                              .Target = ETarget::Friend,
                              .CardNation = ECardNation::ShuGuo,
                              .HPRate = 0.29};
    story = storyOf(ofShu, liuBei);
    EXPECT_EQ(story.partners[1].name, "任意蜀武将");
    // The second place lists zhangFei, but its name asks for any general of Shu, so guanYu, still
    // on the bench from above, fills it. liuBei is nowhere in the line-up, which keeps the bond
    // incomplete.
    EXPECT_TRUE(story.partners[1].isThere) << "关羽 is of Shu too";
    EXPECT_FALSE(story.partners[0].isThere || story.isComplete);
    EXPECT_EQ(story.bonus, "巨量血量");

    const LuckySkillRow curse{.HeroCount = 1,
                              .ID1 = {liuBei},
                              .Target = ETarget::Enemy,
                              .CardNation = ECardNation::WeiGuo,
                              .Occupation = EOccupation::Zhi,
                              .DamageRateW = -0.15,
                              .DamageRateM = -0.15};
    story = storyOf(curse, liuBei);
    // The two damage rates are equal and become one word, 伤害; their minus sign turns into 减少 and
    // 0.15 into 中量. Nation and occupation here describe the enemies that are hit, not partners.
    EXPECT_EQ(story.joining + story.bonus, "一起上阵减少对敌方魏智武将中量伤害");
}
