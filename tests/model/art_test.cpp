/*
 * Pins down which picture path the art functions give for a quality, level, card or outside name,
 * and which words a skill mask stands for. Most tests walk a small table of cases around the edges
 * of a range, where a wrong comparison would show first. Where a value has no art of its own, they
 * expect a fixed substitute and not an empty path.
 */
#include "engine/base/missing.h"
#include "model/art.h"
#include "tables/Card.h"
#include "tests/support/Engine.h"

class ArtTest : public EngineTest {};

// Of these, 2 has its own frame; 0, 7 and 8 fall back to baise, while 12 takes the frame of 9.
TEST_F(ArtTest, QualitiesWithoutAFrameOfTheirOwnTakeTheNearest) {
    const std::pair<int, const char*> cases[] = {{0, "baise"}, {2, "lvse"},   {7, "baise"},
                                                 {8, "baise"}, {9, "hongse"}, {12, "hongse"}};
    for (const auto& [quality, word] : cases) {
        EXPECT_EQ(getCardBacSrc(EQuality(quality)), "res/card/biankuang/" + std::string(word) + ".png") << quality;
        EXPECT_EQ(getMinPropFrame(EQuality(quality)),
                  "res/card/mini_frame/jm_touxiangkuang_yinbian" + std::string(word) + ".png");
    }
}

// The mark counts from the start of its band: level 10 is silver, and 10 - 5 gives 05. Level 0
// shares mark 01, and 11 is max, already gold, before the count starts again at 12.
TEST_F(ArtTest, MarksFollowTheBandsOfEvolution) {
    const std::tuple<int, const char*, const char*> cases[] = {{0, "common", "01"}, {5, "common", "05"},
                                                               {6, "silver", "01"}, {10, "silver", "05"},
                                                               {11, "gold", "max"}, {12, "gold", "01"}};
    for (const auto& [level, tier, mark] : cases) {
        EXPECT_EQ(getOccupationRes(level, EOccupation::Min, EQuality::BlueQuality),
                  "res/card/zhiye/" + std::string(tier) + "/min.png")
            << level;
        EXPECT_EQ(getCardLVRes(level), "res/icons/word/icon_qianghua_" + std::string(mark) + ".png") << level;
    }
    // A red card is gold even at level 0, so quality can outweigh the level.
    EXPECT_EQ(getOccupationRes(0, EOccupation::Wang, EQuality::RedQuality), "res/card/zhiye/gold/wang.png");
}

TEST_F(ArtTest, ACardChangesItsLookWithItsLevel) {
    // The table must hold at least one such card, as the result of the search is dereferenced
    // untested.
    const auto own = [](const CardRow& row) { return !row.SrcID && row.Quality == EQuality::BlueQuality; };
    const CardRow& card = *std::ranges::find_if(tb::Card, own);
    const std::string stem = "res/card/actor/" + card.ID.text();
    EXPECT_EQ(getCardSrcWithLv(card.ID, 5), stem + ".png");
    EXPECT_EQ(getCardSrcWithLv(card.ID, 8), stem + "_0.png");
    EXPECT_EQ(getCardSrcWithLv(card.ID, 8, ShownAs::leader), stem + ".png")
        << "the leader's look follows from the quality";
    // The earlier maker is kept and put back below, so later tests find it again. The expectations
    // in between don't leave the test when they fail, so that line is still reached.
    Missing* const maker = setMissing(nullptr); // then no art at all is there
    EXPECT_EQ(getCardSrcWithLv(card.ID, 8), "res/card/actor/wenhao.png");
    EXPECT_EQ(getMinHead("????"_id, 0), "res/card/head/jianying01.png");
    setMissing(maker);
}

TEST_F(ArtTest, NamesFromOutsideLeadToTheGamesArtAlone) {
    EXPECT_EQ(getActivityIcon("hdfy002.png"), "res/icons/activity/hdfy002.png");
    // A name may come with its folder and without its ending; the folder isn't doubled and .png is
    // added.
    EXPECT_EQ(getMiGongIcon("res/icons/activity/MG02"), "res/icons/activity/MG02.png");
    // Empty, climbing and absolute names each give the default icon.
    for (const char* name : {"", "../../../src/main.png", "/etc/passwd"}) {
        EXPECT_EQ(getActivityIcon(name), "res/icons/activity/hdfy001.png") << name;
        EXPECT_EQ(getMiGongIcon(name), "res/icons/activity/MG01.png") << name;
    }
}

TEST_F(ArtTest, AMaskOfSkillsTellsItsWordsInOrder) {
    const auto tags = [](int mask) {
        std::vector<int> tags;
        for (const SkillWord& word : getSkillTypePngS(mask)) tags.push_back(word.tag);
        return tags;
    };
    // 14 is 8 + 4 + 2, told from the highest bit down. Bit 1 has no word, so 3 gives just 2, and
    // 16 lies outside the known bits.
    EXPECT_EQ(tags(14), (std::vector{8, 4, 2}));
    EXPECT_EQ(tags(3), (std::vector{2}));
    EXPECT_EQ(tags(1), std::vector<int>());
    EXPECT_EQ(tags(16), std::vector<int>());
}
