/*
 * Covers the harem's battles, the favour of its beauties, the first visit and the rewards for
 * levels of favour. Battle charges are kept by the client in HaremStageExpendData and compared
 * with what the server says when asked again. Tests that prepare a role change it on both sides
 * before the next request. The last test pushes incomplete answers and checks which parts the
 * client takes.
 */
#include "model/harem.h"
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/messages/harem.h"
#include "model/stages.h"
#include "tables/Harem.h"
#include "tests/support/AnswersTest.h"

namespace {
enum Result { noCharges = 34 };
}

TEST_F(AnswersTest, AWinOfTheHaremCostsACharge) {
    ask(HaremStageExpend{});
    const int charges = HaremStageExpendData->uiLeftCounts;
    ask(BattleDrop{tb::StageOfType.find(EStageType::StageGirl)->ID});
    EXPECT_EQ(HaremStageExpendData->uiLeftCounts, charges - 1);
    // The count above was the client's own after the win; asking again replaces it with the
    // server's, which must be the same.
    ask(HaremStageExpend{});
    EXPECT_EQ(HaremStageExpendData->uiLeftCounts, charges - 1) << "the server counts the same";

    const BattleStart fight{getStageID(1, 2, EStageType::StageGirl)->ID, 1, player().m_uiBattleForm};
    while (HaremStageExpendData->uiLeftCounts > 0) ask(BattleDrop{fight.uiStageID});
    EXPECT_EQ(refusal(fight), noCharges) << "nobody fights for nothing";
    // An hour brings back at least one charge, so the same fight is accepted again.
    clock.advance(3600);
    ask(fight);
}

TEST_F(AnswersTest, FavourRaisesTheBeautiesAndTheLineUp) {
    ask(HaremInfo{});
    // The level is read from the table row of uiBeautyId, so a rise in level gives her another id.
    // Both lambdas therefore look her up anew at each call; an id stored at the start would be out
    // of date.
    const auto level = [] { return tb::Harem[player().m_kConcubines.front().uiBeautyId].Level; };
    const auto girl = [] { return player().m_kConcubines.front().uiBeautyId; };
    const std::int64_t presents = getItemNum("I051"_id);
    ask(HaremItemUse{girl(), "I051"_id, 1, 0});
    EXPECT_EQ(getItemNum("I051"_id), presents - 1);

    const int before = level();
    const std::int64_t power = player().m_uiShenbing;
    ask(HaremAddFavorRet{girl()});
    EXPECT_GT(level(), before);
    EXPECT_GT(player().m_uiShenbing, power);

    const int banquets = player().m_uiRemainPapapaNums, stamina = player().m_uiStamina;
    ask(HaremPapapa{girl()});
    EXPECT_EQ(player().m_uiRemainPapapaNums, banquets - 1);
    EXPECT_EQ(player().m_uiStamina, stamina + 60);
    ask(HaremGetGold{});

    const int reached = level();
    // Leaves exactly one present's worth of favour missing: with Exp 100 and AddEffect 30 she
    // starts at 70, and 70 + 30 reaches 100. A rule that asked for more than Exp would keep her
    // level as it was.
    for (PlayerRecord* role : bothSides())
        role->m_kConcubines.front().uiFavor = int(tb::Harem[girl()].Exp) - tb::Item["I051"_id].AddEffect;
    ask(HaremItemUse{girl(), "I051"_id, 1, 0});
    EXPECT_EQ(level(), reached + 1) << "as soon as she has what she asks for";
}

TEST_F(AnswersTest, TheFirstVisitBringsOneOfThreeBeauties) {
    const auto isStarter = [](const Concubine& girl) {
        return girl.uiCardID == "H081"_id || girl.uiCardID == "H087"_id || girl.uiCardID == "H095"_id;
    };
    for (PlayerRecord* role : bothSides()) {
        // Without the starters both sides stand as before the first visit; the harem level has to
        // follow the shorter list.
        std::erase_if(role->m_kConcubines, isStarter);
        role->m_uiHaremLv = haremLevelOf(*role);
    }
    ask(HaremInfo{});
    ask(HaremInfo{2}); // a starter comes with her card
    EXPECT_TRUE(getBagInfo(HaremInfoData->kCard->m_iSlotId));
    EXPECT_NE(refusal(HaremInfo{3}), 0) << "one of the three, once";
}

TEST_F(AnswersTest, LevelsOfFavourPayOnce) {
    const HaremRow& met = tb::Harem[player().m_kConcubines.front().uiBeautyId];
    int claims = 0;
    for (const HaremRow* level : getHaremUnlockSkill(met.ID)) {
        // Levels above her present one can't be claimed yet, and rows without a reward have
        // nothing to claim.
        if (level->Level > met.Level || !rewardOf(*level)) continue;
        ask(HaremHaoGanGet{level->CardID, level->ID});
        EXPECT_NE(refusal(HaremHaoGanGet{level->CardID, level->ID}), 0);
        ++claims;
    }
    // The list of claimed levels must hold one entry for each claim that went through, and none
    // for the refused repeats.
    EXPECT_EQ(ask(HaremHaoGan{met.CardID}).uiData.size(), std::size_t(claims));
}

// Combat power comes with a spin whole or not at all, and a card in slot 0 is none.
TEST_F(AnswersTest, HalfAnswersOfTheHarem) {
    const std::int64_t power = player().m_uiShenbing;
    const std::size_t cards = player().m_kCards.size();
    HaremShakeMsg::Answer spin;
    // The five values for the places come without the total, so neither the total nor the places
    // may change.
    spin.uiCampShenbing = {{1, 2, 3, 4, 5}};
    server.push<HaremShakeMsg>(spin);
    HaremInfo::Answer info;
    info.kCard = {.m_iSlotId = 0, .m_uiCardId = "H103"_id};
    info.uiLeftFreeTimes = 4;
    server.push<HaremInfo>(info);
    frames(0.1);
    EXPECT_EQ(player().m_uiShenbing, power);
    EXPECT_NE(player().m_uiCampShenbing.front(), 1);
    EXPECT_EQ(player().m_kCards.size(), cards);
    // The card in slot 0 is passed over, but the rest of the same answer still counts.
    EXPECT_EQ(player().m_uiHaremLotteryTimes, 4);
}
