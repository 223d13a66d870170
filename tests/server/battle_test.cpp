/*
 * Fights through campaign, tower and harem and settles the results, partly by real requests and
 * partly by pushed answers with chosen numbers. The client's record is compared with amounts from
 * the tables, with its own earlier state or with the server's account. Callbacks given to ask do
 * the bookings that screens of the game would do. One test recalculates a whole battle from its
 * list of actions, which shows that the client can show it without deciding anything itself.
 */
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/battle.h"
#include "model/messages/harem.h"
#include "model/stages.h"
#include "tables/Adventures.h"
#include "tables/fanPai.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

TEST_F(AnswersTest, TheCampaignMovesOnWithEachWin) {
    const StageRow& next = tb::Stage[getLast(EStageType::StageCommon)];
    const std::int64_t exp = player().m_uiEXP;
    ask(BattleDrop{next.ID});
    EXPECT_EQ(player().m_uiEXP, exp + next.Exp);
    EXPECT_EQ(getPointsStar(next.ID), 3);
    EXPECT_EQ(BattleDropData->dropCampExp, next.Exp);

    // The stage after this one may open the next chapter, so a missing row leads to stage 1 of the
    // chapter that follows.
    const StageRow* beyond = getStageID(next.Chapter, next.Stage + 1, EStageType::StageCommon);
    if (!beyond) beyond = getStageID(next.Chapter + 1, 1, EStageType::StageCommon);
    ASSERT_TRUE(beyond);
    ask(BattleDrop{beyond->ID});
    EXPECT_EQ(player().m_uiStageID, beyond->ID);
    // Wins an older stage again. Experience may come, but the furthest stage must not fall back.
    ask(BattleDrop{next.ID});
    EXPECT_EQ(player().m_uiStageID, beyond->ID) << "an earlier stage leads nowhere";

    const std::int64_t tokens = getItemNum(next.WipeOutNeedItemID);
    ask(SaoDang{next.ID, 1}, [] { addVitality("V005"_id); });
    EXPECT_EQ(getItemNum(next.WipeOutNeedItemID), tokens - next.WipeOutItemCounts);
    // Three wins today: the first one, the repeated one and the one by SaoDang.
    EXPECT_EQ(getStageInfo(next.ID)->uiWinDay, 3);
}

// Every number of a wave fits the one before it, so that the client can replay it.
TEST_F(AnswersTest, AWaveIsFoughtToItsEnd) {
    const StageRow& stage = tb::Stage["N001"_id];
    // Groups are numbered from 1 up to the size of the stage's list.
    for (int group = 1; group <= int(stage.Group.size()); ++group) {
        const GroupRecord wave = ask(BattleStart{stage.ID, group, player().m_uiBattleForm}, [&] {
            if (group == 1) addVitality("V005"_id);
        });
        EXPECT_EQ(fightGroupData->groupNum, group);
        // Both sides begin with full life. These copies are reduced action by action, while the
        // wave's own lists remain as the upper limits.
        std::vector<std::int64_t> friends = wave.FTotB, enemies = wave.ETotB;
        for (const BattleAction& action : wave.ActDefs) {
            std::vector<std::int64_t>& victims = action.bTarCardF ? friends : enemies;
            const std::vector<std::int64_t>& whole = action.bTarCardF ? wave.FTotB : wave.ETotB;
            for (std::size_t i = 0; i < action.kSDamage.TGs.size(); ++i) {
                // The record counts places from 1, the vectors from 0.
                const auto place = std::size_t(action.kSDamage.TGs[i] - 1);
                const Hits::Target& hits = action.kSDamage.DBs.at(i);
                // Nobody who has already fallen may be hit, so life is checked before the damage
                // is taken off.
                EXPECT_GT(victims.at(place), 0);
                // Da is the damage of one hit and Ti the number of hits: 500 life less 3 times 200
                // would be -100 and becomes 0. A negative Da would heal, but not beyond the full
                // life.
                victims[place] =
                    std::clamp<std::int64_t>(victims[place] - std::int64_t(hits.Da) * hits.Ti, 0, whole.at(place));
            }
            // Rising comes after the hits of the same action and gives half of the full life,
            // rounded down: 1001 becomes 500.
            if (action.ActID == "RRRR"_id) // the fallen rises
                victims.at(std::size_t(action.ActCardIdx - 1)) = whole.at(std::size_t(action.ActCardIdx - 1)) / 2;
            // Both sides are compared after every action, not just at the end, so the first wrong
            // step shows itself.
            EXPECT_EQ(action.FBld, friends);
            EXPECT_EQ(action.EBld, enemies);
        }
        // Five enemies at 0 mean that the wave was won.
        EXPECT_EQ(std::ranges::count(enemies, 0), 5);
        EXPECT_LE(wave.ActDefs.size(), 220u);
    }
}

TEST_F(AnswersTest, AClimbTakesATry) {
    const CharId tower = tb::StageOfType.find(EStageType::StageHundred)->ID;
    // After the fight the callback brings the client up to date: vitality for floor 1 only, the
    // balance that the fight left, and the progress just received. The fight must therefore have
    // carried uiLeftMoney.
    const auto climb = [&](int floor) {
        ASSERT_TRUE(lr.req(BattleStart{tower, floor, player().m_uiBattleForm}));
        frames(0.1);
        ask(TowerProgressInfo{}, [&] {
            if (floor == 1) addVitality("V007"_id);
            player().m_uiMoney = *fightGroupData->uiLeftMoney;
            player().m_uiTowerPro = roleDate->towerProgressInfo.uiProgress;
        });
    };
    const std::int64_t diamonds = player().m_uiMoney;
    // Floor 1 starts a climb and takes a try, so two of these four fights use up the free ones.
    // Floor 38 sets the progress, and the later floor 1 does not lower it.
    for (const int floor : {1, 2, 38, 1}) climb(floor);
    EXPECT_EQ(roleDate->towerProgressInfo.uiFTimes, 0);
    EXPECT_EQ(roleDate->towerProgressInfo.uiProgress, 38);
    EXPECT_EQ(player().m_uiMoney, diamonds) << "two climbs are free";
    climb(1);
    EXPECT_LT(player().m_uiMoney, diamonds);
}

TEST_F(AnswersTest, AWinOfTheHaremCostsACharge) {
    ask(HaremStageExpend{});
    const int charges = HaremStageExpendData->uiLeftCounts;
    ask(BattleDrop{tb::StageOfType.find(EStageType::StageGirl)->ID});
    // The client has already taken off the charge by itself; the request that follows replaces its
    // figure with the server's.
    EXPECT_EQ(HaremStageExpendData->uiLeftCounts, charges - 1);
    ask(HaremStageExpend{});
    EXPECT_EQ(HaremStageExpendData->uiLeftCounts, charges - 1) << "the server counts the same";
}

// How often the things of a settlement come depends on the stage.
TEST_F(AnswersTest, StagesMultiplyTheirDrops) {
    // A kind of stage, and how many of each thing must arrive when the settlement names it once.
    struct Case {
        EStageType stage;
        int cards, stones, equips;
    };
    const CharId card = "H001"_id, equip = "A001"_id, stone = "I501"_id;
    // The elite stage, for example, triples cards and gives five of an equipment, but leaves
    // stones single, and the boss stage multiplies nothing.
    for (const Case& c : {Case{EStageType::StageCommon, 2, 4, 1},
                          {EStageType::StageElite, 3, 1, 5},
                          {EStageType::StageBoss, 1, 1, 1}}) {
        BattleDrop::Answer drop;
        drop.kStage = {tb::StageOfType.find(c.stage)->ID, 1};
        drop.kCards = {{.m_uiCardId = card, .m_uiCardLv = 2}};
        // Empty ids stand between the real ones and must add nothing.
        drop.uiItemID = {stone, {}, "I039"_id};
        drop.uiEquipID = {equip, {}};
        drop.uiDropItem = {{DF::DROPTYPE::ESTAGEDROPTYPE_GOLD, {}, 300},
                           {DF::DROPTYPE::ESTAGEDROPTYPE_ZHUJUEEXP, {}, 50}};
        // All four rates are filled in at every stage, so a stage that took the rate of another
        // kind would give a wrong count.
        drop.uiDropRateCommenCard = 2;
        drop.uiDropRateEliteCard = 3;
        drop.uiDropRateCommenStone = 4;
        drop.uiDropRateEliteEquip = 5;
        // The pool is the new total, not a gain: the player's amount plus 200 raises camp
        // experience by 200.
        drop.uiCampExpPool = player().m_uiCampExp + 200;
        // A copy of the whole record, as player() itself changes with the push.
        const PlayerRecord before = player();
        const int cards = getCardNum(card), equips = getEquipNum(equip);
        const std::int64_t stones = getItemNum(stone), fragments = getItemNum("I039"_id);
        server.push<BattleDrop>(drop);
        frames(0.1);
        EXPECT_EQ(getCardNum(card) - cards, c.cards);
        EXPECT_EQ(player().m_kCards.back().m_uiCardLv, 2);
        EXPECT_EQ(getItemNum(stone) - stones, c.stones);
        // Unlike the stone, this item comes once at every kind of stage.
        EXPECT_EQ(getItemNum("I039"_id) - fragments, 1);
        EXPECT_EQ(getEquipNum(equip) - equips, c.equips);
        EXPECT_EQ(player().m_uiGold - before.m_uiGold, 300);
        EXPECT_EQ(player().m_uiEXP - before.m_uiEXP, 50);
        EXPECT_EQ(player().m_uiCampExp - before.m_uiCampExp, 200);
        // Of the 200 gained, 50 fell as ZHUJUEEXP, which leaves 200 - 50 = 150.
        EXPECT_EQ(BattleDropData->dropCampExp, 150) << "without what fell as experience";
    }
}

TEST_F(AnswersTest, ASettlementWithoutItsStageChangesNothing) {
    // The stage is left empty on purpose. Gold is set all the same, so a booking by mistake would
    // show as a difference from the account.
    BattleDrop::Answer drop;
    drop.uiGold = 500;
    server.push<BattleDrop>(drop);
    frames(0.1);
    EXPECT_EQ(differences(*account), "");
}

TEST_F(AnswersTest, CardsChangePlacesInTheLineUp) {
    const int card = player().m_kCards[20].m_iSlotId;
    const std::int64_t power = player().m_uiShenbing;
    // Each triple names a place, a card slot and whether the place is in reserve: the card goes to
    // place 1, slot 21 to reserve place 0, and place 2 is emptied.
    ask(CardBattle{{{1, card, 0}, {0, 21, 1}, {2, emptySlot, 0}}, 3});
    EXPECT_EQ(player().m_kCamp[1].m_uiCardId, getCardIdWithSlot(card));
    EXPECT_EQ(player().m_kBackupCamp[0].cardSlot, 21);
    EXPECT_EQ(player().m_kCamp[2].m_uiCardId, CharId{});
    EXPECT_NE(player().m_uiShenbing, power);
    ask(cardFomation{{1, 2, 3, 4, 5}}, [] { player().m_uiBattleForm = {1, 2, 3, 4, 5}; });

    // Sending a harem line-up does not store it on the client, and neither does asking for the
    // maze. It appears only with the answer for the harem.
    ask(setBattleInfo{TroopType::harem, std::vector<CardSlot>(5, {7}), {}, {5, 4, 3, 2, 1}});
    EXPECT_FALSE(player().haremBattle);
    ask(GetBattleInfo{TroopType::maze});
    EXPECT_FALSE(player().haremBattle);
    ask(GetBattleInfo{TroopType::harem});
    EXPECT_EQ(player().haremBattle->aiBattleForm.front(), 5);
}

// The roads are walked in one go on the same account, so rewards pile up, and the chests at the
// end are checked against everything that came before.
TEST_F(AnswersTest, SideRoadsPayWhatIsMetOnThem) {
    ask(BlessPk{});
    EXPECT_TRUE(player().m_uiBlessID);
    ask(GuoJiaGuanQia{});
    EXPECT_FALSE(GuoJiaGuanQiaData->StageInfos.empty());
    ask(GuoJiaGuanQiaBless{}, [] { addVitality("V012"_id); });
    ask(AssistanceFriend{});
    EXPECT_FALSE(AssistanceData->helpT.empty());
    ask(RidingAlone{true});
    for (int i = 0; i < 20; ++i) ask(RidingAlone{false});
    ask(MiGongHuoDong{});
    for (int i = 0; i < 10; ++i) ask(MiGongShaiZi{});
    ask(MiGongShaiZi{1, 6});
    EXPECT_EQ(MiGongShaiZiData->uiRollNum, 6);
    // Ten accounts in a row; the chest's id is printed on a difference, as it tells which reward
    // was booked wrongly.
    for (int floor = 5; floor <= 50; floor += 5) {
        ASSERT_TRUE(lr.req(TowerAccount{}));
        frames(0.1);
        EXPECT_EQ(differences(*account), "") << TowerAccountRetData->uiFanPaiDropId.text();
    }
}

// A sprint over several floors flips a card for each; an id without a row pays nothing.
TEST_F(AnswersTest, ASprintPaysEachCard) {
    const auto diamonds = std::ranges::find(tb::fanPai, EDrawType::DT_ZUANSHI, &fanPaiRow::DrawType);
    ASSERT_NE(diamonds, tb::fanPai.end());
    const std::int64_t before = player().m_uiMoney;
    // The unknown id lies between two good ones, so stopping at it would lose the second payment.
    server.push<TowerFanpan>({0, {diamonds->ID, "none"_id, diamonds->ID}});
    frames(0.1);
    EXPECT_EQ(player().m_uiMoney, before + 2 * std::int64_t(diamonds->Value));
    EXPECT_EQ(TowerFanpanData->uiData.size(), 3u);
}

// On the road gold and camp experience are multiplied: by the folds of VIP 9, and by the level 60.
TEST_F(AnswersTest, MeetingsPayByRankAndLevel) {
    ASSERT_EQ(getVipRank(), 9);
    ASSERT_EQ(getPlayerLv(), 60);
    // Divides the gain by the row's Amount, which leaves the bare factor. Gold comes to 2.1
    // because the extra 100 is added after doubling: 2100 / 1000.
    const auto gain = [this](ERewardType kind, const std::int64_t& purse) {
        const AdventuresRow& met = *std::ranges::find(tb::Adventures, kind, &AdventuresRow::RewardType);
        const std::int64_t before = purse;
        server.push<RidingAlone>({.uiAdventureId = met.ID, .uiAddMoney = 100});
        frames(0.1);
        return double(purse - before) / met.Amount;
    };
    EXPECT_EQ(gain(ERewardType::RWT_GOLD, player().m_uiGold), 2.1) << "1000 twice, and 100";
    // Camp experience takes both factors, twice for the rank and 60 for the level, so 120 times
    // the Amount.
    EXPECT_EQ(gain(ERewardType::RWT_CAMP_EXP, player().m_uiCampExp), 2 * 60);
}
