/*
 * Bakes from the list of offers until the gold, the moulds and the limit of one offer have each
 * stopped it once. Every bake counts as done if a reward appears, and afterwards the client and
 * the server must agree on the player. The steps live on what the earlier ones left, so their
 * order and the starting amounts belong together.
 */
#include "core/hardCoded.h"
#include "core/pages.h"
#include "engine/ui/Scroll.h"
#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "model/params/activities.h"
#include "server/roles.h"
#include "server/samePlayer.h"
#include "tests/support/GameTest.h"

TEST_F(GameTest, AMooncakeIsBakedFromWhatGoesIntoIt) {
    RoleRecord role = regularRole("子龙");
    role.player->m_kItems = {{"I161"_id, 9}, {"I162"_id, 9}, {"I163"_id, 9}};
    // Enough for the first two offers but not for a third: 9500 - 1000 = 8500, then 8500 - 5000 =
    // 3500, which is less than the 5000 asked for again.
    role.player->m_uiGold = 9500;
    enterAs(role);
    pages::show("ActivityLayout", ActivityTab{EOpenningActivityType::ACTIVITY_TYPE_ZHONGQIUDUIHUAN});
    frames(1);
    // Looks the row up at each call, so that no reference is kept to a row the list may have
    // replaced after an exchange.
    const auto offer = [](int index) -> Widget& { return director.running()->get<ListView>("lvw_offers").row(index); };
    const auto bake = [&](int index) {
        director.running()->get<ListView>("lvw_offers").scrollToRow(index, 0);
        tap(offer(index), "btn_exchange");
        frames(0.5);
        Node* reward = director.running()->findNode("GetItemReward");
        // Left in place, it would make the next bake look successful.
        if (reward) reward->removeFromParent();
        EXPECT_EQ(differences(*account), "");
        return reward != nullptr;
    };
    EXPECT_TRUE(bake(0)) << "for one of each, and 1000 gold";
    EXPECT_EQ(getItemNum("I164"_id), 1);
    EXPECT_EQ(player().m_uiGold, 8500);
    EXPECT_EQ(offer(0).get<Text>("lbl_left").text(), "剩余 9/10");

    EXPECT_TRUE(bake(1)) << "for two of each, and 5000 gold";
    EXPECT_FALSE(bake(1)) << "the gold is short";
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(bake(3)) << "moulds bring gold";
    // 3500 were left, and the two exchanges of moulds brought 20,000 each. Gold is no longer what
    // stops the next bake.
    EXPECT_EQ(player().m_uiGold, 43'500);
    EXPECT_FALSE(bake(1));
    EXPECT_TRUE(says(hardCoded("HARDMSG_0139"))) << "there is no mould left";

    for (int i = 0; i < 5; ++i) EXPECT_TRUE(bake(2));
    // Taken after the fifth bake, to show that the refused sixth uses up nothing.
    const std::int64_t yolks = getItemNum("I163"_id);
    EXPECT_FALSE(bake(2)) << "nobody gets more than five";
    EXPECT_EQ(getItemNum("I163"_id), yolks);
}
