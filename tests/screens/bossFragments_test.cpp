/*
 * Tests the boss pages: composing a boss from fragments, raising and advancing it, fighting for a
 * fragment, turning a prize card, and using a truce. The fragments are kept by the server and the
 * page asks for them when it opens, so a test that adds some takes the page down and shows it
 * again. roleDate holds the client's bosses, and a test that sets them directly sets the server's
 * record as well.
 */
#include "core/Layers.h"
#include "model/bossFragments.h"
#include "model/messages/arena.h"
#include "model/messages/fightParam.h"
#include "model/params/bossFragments.h"
#include "server/answers/bossFragments.h"
#include "tests/support/VeteranTest.h"

namespace {

class BossCardsTest : public VeteranTest {
protected:
    BossCardsTest() {
        pages::show("BossSuiPian");
        frames(1);
    }
    // Takes the way a player would: the details of a fragment, then their button to the list of
    // opponents. needed goes into the details and decides whether the list is still wanted after a
    // fight.
    void seekFragment(int needed) {
        pages::show("BossSuiPianInfoLayout", FragmentDetails{"A001"_id, needed}, Layers::dialog);
        frames(0.5);
        tap(director.running()->get<Widget>("BossSuiPianInfoLayout"), "btn_qianwang");
        frames(2);
    }
    Widget* shown(std::string_view page) const { return director.running()->find<Widget>(page); }
};

} // namespace

TEST_F(BossCardsTest, ABossIsComposedAndRaisedInPlace) {
    tap("btn_hecheng");
    frames(0.1);
    EXPECT_TRUE(says("材料不足"));
    for (const CharId fragment : {"A001"_id, "A002"_id, "A003"_id}) addBossFragment(*account, fragment, 5);
    shown("BossSuiPian")->removeFromParent();
    pages::show("BossSuiPian");
    frames(1);
    // A copy, because the list itself changes: composing adds one entry, while raising replaces
    // A001 by A002 and leaves the size alone.
    const std::vector<CharId> before = roleDate->uiBossId;
    tap("btn_hecheng");
    frames(3);
    ASSERT_EQ(roleDate->uiBossId.size(), before.size() + 1);
    EXPECT_EQ(roleDate->uiBossId.back(), "A001"_id);
    tap("btn_shengji");
    frames(1);
    EXPECT_EQ(roleDate->uiBossId.back(), "A002"_id);
    EXPECT_EQ(roleDate->uiBossId.size(), before.size() + 1) << "one form of each boss";
    EXPECT_EQ(director.running()->get<Text>("lbl_bossdengji").text(), "蓝+1");
}

TEST_F(BossCardsTest, AfterNineLevelsABossAdvances) {
    for (const auto& [fragment, count] : {std::pair("A001"_id, 4), {"A002"_id, 4}, {"A003"_id, 5}})
        addBossFragment(*account, fragment, count); // all that is still needed
    // Client and server start with the same boss, already at the last level of its colour.
    // Advancing leads from blue to 紫+0.
    account->role->uiBossId = roleDate->uiBossId = {"A010"_id};
    shown("BossSuiPian")->removeFromParent();
    pages::show("BossSuiPian");
    frames(1);
    tap("btn_jinjie");
    frames(1);
    ASSERT_TRUE(shown("DuiHuaLayout"));
    EXPECT_EQ(shown("DuiHuaLayout")->get<Text>("lbl_talk_left").text(), "蓝色炎帝要进阶了，请主人拭目以待！");
    EXPECT_EQ(director.running()->get<Text>("lbl_bossdengji").text(), "紫+0");
}

TEST_F(BossCardsTest, AFragmentThatHasJustBeenWonCounts) {
    // Taken from the client's count before the server adds one. The details must show the new sum,
    // so they can't rely on what the client already had.
    const std::int64_t before = getBossSuiPianNum("A001"_id);
    addBossFragment(*account, "A001"_id, 1); // since the page has asked
    pages::show("BossSuiPianInfoLayout", FragmentDetails{"A001"_id}, Layers::dialog);
    frames(0.5);
    EXPECT_EQ(director.running()->get<Text>("lab_shuliangshuzhi").text(), std::to_string(before + 1));
}

TEST_F(BossCardsTest, AFightForAFragmentEndsInTheListOrBeyondIt) {
    seekFragment(99);
    Widget* list = shown("BossQiangDuoLieBiaoLayout");
    ASSERT_TRUE(list);
    // 99 is too little for a fight and leads to BossFPInfo. Later both sides get 1000, since the
    // server has to accept the fight too.
    player().m_uiFriend = 99;
    tap(*list, "btn_qiangduo");
    frames(0.5);
    EXPECT_TRUE(shown("BossFPInfo"));
    shown("BossFPInfo")->removeFromParent();

    player().m_uiFriend = player(*account).m_uiFriend = 1000;
    // With time left on the player's own truce, the page asks before it starts a fight.
    roleDate->iBossRemainTime = 60;
    // Declines first and accepts second. The check at the start of the second round therefore also
    // proves that declining sent nothing.
    for (const char* answer : {"btn_quxiao", "btn_queding"}) {
        tap(*list, "btn_qiangduo");
        frames(0.5);
        EXPECT_FALSE(heard("BossSuiFight"));
        tap(*shown("BossMianZhanTiShiLayout"), answer);
        frames(0.5);
    }
    EXPECT_TRUE(heard("BossSuiFight"));
    EXPECT_TRUE(fightParam.isSeizure);
    ASSERT_FALSE(game.isIn({"mainScene"}));
    // Leaves the fight and returns to the main scene. Since 99 fragments were asked for, the list
    // must still be there.
    game.popScene();
    frames(2);
    EXPECT_TRUE(shown("BossQiangDuoLieBiaoLayout")) << "more are needed";
}

// Whichever card is turned, it holds what the fight has brought.
TEST_F(BossCardsTest, TheChosenCardHoldsThePrize) {
    const std::vector<BoxItem> loot{
        {DF::BOXITEMTPYE::B_GOLD, 111}, {DF::BOXITEMTPYE::B_GOLD, 222}, {DF::BOXITEMTPYE::B_GOLD, 333}};
    fightGroupData = GroupRecord{.RewardInfo = {{.LootDrops = loot}}};
    const Node& cards = *pages::show("BossFanPaiLayout", {}, Layers::guide);
    frames(0.2);
    tap(cards, "pal_kapaibei_02");
    frames(3);
    // The first entry of the loot, 111, is the prize and must lie under card 2, which was tapped.
    // The other two fill cards 0 and 1 in their order.
    const char* amounts[] = {"222", "333", "111"};
    for (int card = 0; card < 3; ++card) {
        const Widget& place = cards.get<Widget>("pal_kapaibei_0" + std::to_string(card));
        EXPECT_EQ(place.get<Text>(std::int64_t{191843}).text(), amounts[card]);
    }
}

TEST_F(BossCardsTest, WhoeverHasNoTruceIsLedToTheMall) {
    // Without the item the tap can't use a truce. It must send no request, close the boss page and
    // open the mall.
    std::erase_if(player().m_kItems, [](const ItemInfo& item) { return item.m_uiItemID == "IB01"_id; });
    tap("btn_mianzhan");
    frames(1);
    tap("pl_truce1");
    frames(1);
    EXPECT_FALSE(heard("BagItemUse"));
    EXPECT_FALSE(shown("BossSuiPian"));
    EXPECT_TRUE(shown("dianjiangRukouLayout"));
}
