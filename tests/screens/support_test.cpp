/*
 * Checks the daily vote limit and the purchase dialog that has to respect it, with a support
 * answer put in place by hand instead of one from the server.
 */
#include "core/Layers.h"
#include "model/messages/harem.h"
#include "model/messages/shops.h"
#include "screens/support/votes.h"
#include "server/roles.h"
#include "tables/Mall.h"
#include "tests/support/GameTest.h"

// All contestants share the day's votes.
TEST_F(GameTest, VotesAreCountedAgainstTheDaysLimit) {
    RoleRecord role = veteranRole("子龙");
    role.player->m_uiVipEXP = 0;
    enterAs(role);
    pages::show("SupportBeauty");
    frames(0.5);
    // With 10 votes a day, 7, 8 and 10 are what is left by each contestant's count: 3 + 2 + 0 = 5
    // are spent, so 5 remain for all together.
    GetSupportInfoData = GetSupportInfo::Answer{.mallPayInfos = {{"D100"_id, 7}, {"D101"_id, 8}, {"D102"_id, 10}}};
    EXPECT_EQ(votes::perDay(), 10);
    EXPECT_EQ(votes::leftToday(), 5);

    const Node& dialog = *pages::show("PopBuySupport", Contestant{"D100"_id}, Layers::popup);
    frames(0.5);
    const auto count = [&dialog] { return dialog.get<EditBox>("edit_count").text(); };
    // The count stays between 1 and the 5 votes left: ten less stops at 1, one more gives 2, ten
    // more would give 12 but stops at 5, one less gives 4. Those 4 are what is paid for below.
    const std::pair<const char*, const char*> steps[] = {
        {"btn_less10", "1"}, {"btn_more", "2"}, {"btn_more10", "5"}, {"btn_less", "4"}};
    for (const auto& [button, expected] : steps) {
        tap(dialog, button);
        EXPECT_EQ(count(), expected) << button;
    }
    const std::int64_t diamonds = player().m_uiMoney;
    tap(dialog, "btn_confirm");
    frames(0.5);
    EXPECT_EQ(player().m_uiMoney, diamonds - 4 * tb::Mall["D100"_id].Price);
}
