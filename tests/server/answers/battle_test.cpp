/*
 * Fights stages against the server and checks waves, stars, spoils, blessings and revivals.
 * BattleStart fights one wave, BattleRevive repeats a lost one for diamonds, and BattleDrop
 * settles the stage; in between the server keeps its tally in the account's StageBattle, and the
 * client finds the latest wave in fightGroupData. Tests of chance skip the requests and call
 * fightStage, fightAgain or win directly, many times over. Others push a made-up settlement to see
 * how the client books it. A strength (m_uiShenbing) of 1 is the means of losing a fight on
 * purpose.
 */
#include "core/DF/levels.h"
#include "engine/base/random.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/battle.h"
#include "model/messages/harem.h"
#include "model/stages.h"
#include "server/fight/battles.h"
#include "server/spoils.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheCampaignMovesOnWithEachWin) {
    enum Result { noFights = 8210, noThreeStars = 8213 };
    const StageRow& next = tb::Stage[getLast(EStageType::StageCommon)];
    const std::int64_t exp = player().m_uiEXP;
    // Read before the battle, because experience is multiplied by the level at its start: a stage
    // with Exp 10 gives 200 at level 20.
    const int level = getPlayerLv(), stamina = player().m_uiStamina;
    ask(BattleDrop{next.ID});
    EXPECT_EQ(player().m_uiEXP, exp + next.Exp * level);
    EXPECT_EQ(player().m_uiStamina, stamina - next.PowerExpend);
    EXPECT_EQ(getPointsStar(next.ID), 3);
    EXPECT_EQ(BattleDropData->dropCampExp, next.Exp * level);

    const StageRow* beyond = getStageID(next.Chapter, next.Stage + 1, EStageType::StageCommon);
    // After the last stage of a chapter comes the first of the next one.
    if (!beyond) beyond = getStageID(next.Chapter + 1, 1, EStageType::StageCommon);
    ASSERT_TRUE(beyond);
    ask(BattleDrop{beyond->ID});
    EXPECT_EQ(player().m_uiStageID, beyond->ID);
    ask(BattleDrop{next.ID});
    EXPECT_EQ(player().m_uiStageID, beyond->ID) << "an earlier stage leads nowhere";

    const std::int64_t tokens = getItemNum(next.WipeOutNeedItemID);
    ask(SaoDang{next.ID, 1});
    EXPECT_EQ(getItemNum(next.WipeOutNeedItemID), tokens - next.WipeOutItemCounts);
    // Two battles and one sweep have been counted so far.
    EXPECT_EQ(getStageInfo(next.ID)->uiWinDay, 3);

    // The cards are summed over the sweeps that remain today, as a single one may bring none. The
    // loop ends when the day's limit is reached, which the two refusals below need.
    std::size_t heroes = 0;
    while (getStageInfo(next.ID)->uiWinDay < next.LevelUpperLimit) heroes += ask(SaoDang{next.ID, 1}).kCards.size();
    EXPECT_GT(heroes, 0) << "the stage promises them";
    EXPECT_EQ(refusal(SaoDang{next.ID, 1}), noFights);
    EXPECT_EQ(refusal(BattleStart{next.ID, 1, player().m_uiBattleForm}), noFights);
    // Stars are lowered on both sides; this stage still has fights left, so the refusal is due to
    // the stars alone.
    for (PlayerRecord* role : bothSides()) rowWith(role->m_kStageInfo, &StageInfo::uiStageID, beyond->ID)->uiStar = 2;
    EXPECT_EQ(refusal(SaoDang{beyond->ID, 1}), noThreeStars);
}

TEST_F(AnswersTest, TheWorstWaveDecidesTheStarsAndTheBestFightIsRemembered) {
    const CharId stage = "N003"_id;
    for (PlayerRecord* role : bothSides()) rowWith(role->m_kStageInfo, &StageInfo::uiStageID, stage)->uiStar = 0;
    // The second number is the best result so far: after 1 and 3 stars, a fight with 2 still
    // leaves 3 remembered.
    for (const auto& [firstWave, remembered] : {std::pair(1, 1), {3, 3}, {2, 3}}) {
        ask(BattleStart{stage, 1, player().m_uiBattleForm});
        // Overwrites the server's tally after the first wave. The waves that follow may lower it
        // but not raise it, so the settlement has to show this number.
        account->of<StageBattle>().all.stars = firstWave;
        for (int wave = 2; wave <= int(tb::Stage[stage].Group.size()); ++wave)
            ask(BattleStart{stage, wave, player().m_uiBattleForm});
        EXPECT_EQ(ask(BattleDrop{stage}).uiStar, firstWave);
        EXPECT_EQ(getPointsStar(stage), remembered);
    }
}

// A stage is fought wave by wave; what came of it all is settled at its end.
TEST_F(AnswersTest, AStageIsFoughtToItsEnd) {
    const StageRow& stage = tb::Stage["N003"_id];
    const int waves = int(stage.Group.size());
    for (int group = 1; group <= waves; ++group) {
        // A copy of the wave, whose first and last acts are examined below.
        const GroupRecord wave = ask(BattleStart{stage.ID, group, player().m_uiBattleForm});
        EXPECT_EQ(fightGroupData->groupNum, group);
        EXPECT_EQ(fightGroupData->stageID, stage.ID);
        EXPECT_TRUE(wave.bWin);
        EXPECT_EQ(wave.ActDefs.front().ActID == "AFLY"_id, group == 1) << "they fly in at first";
        EXPECT_EQ(wave.ActDefs.back().ActID == "AFLY"_id, group < waves) << "and on after each wave but the last";
    }
    EXPECT_GT(ask(BattleDrop{stage.ID}).uiTotalDamage, 0);
}

TEST_F(AnswersTest, BoarsAndDragonsPayByTheBlows) {
    // Fights through the waves and returns the settlement by value, so that the results of the
    // full line-up are still there to compare with the weaker one.
    const auto fight = [&](CharId id) {
        const StageRow& stage = tb::Stage[id];
        for (int wave = 1; wave <= int(stage.Group.size()); ++wave) ask(BattleStart{id, wave, player().m_uiBattleForm});
        return ask(BattleDrop{id});
    };
    const auto dragon = fight("L001"_id), boar = fight("K001"_id);
    // Empties the camps from index 1 on in both copies. Fewer fighters strike fewer blows, which
    // must lower the gold of the one stage and the camp experience of the other.
    for (PlayerRecord* role : bothSides())
        for (std::size_t camp = 1; camp < role->m_kCamp.size(); ++camp) role->m_kCamp[camp].m_uiCardIndex = emptySlot;
    EXPECT_LT(fight("L001"_id).uiGold, dragon.uiGold);
    EXPECT_LT(fight("K001"_id).dropCampExp, boar.dropCampExp);
}

TEST_F(AnswersTest, ABlessingServesOneBattle) {
    const StageRow& stage = tb::Stage["N020"_id];
    player().m_uiBlessID = player(*account).m_uiBlessID = "zf07"_id; // twice the gold
    const std::int64_t gold = player().m_uiGold;
    ask(BattleDrop{stage.ID});
    EXPECT_EQ(player().m_uiGold, gold + 2 * stage.Gold);

    // Given again, because the victory above has used up the first one.
    player().m_uiBlessID = player(*account).m_uiBlessID = "zf07"_id;
    player().m_uiShenbing = player(*account).m_uiShenbing = 1;
    ASSERT_FALSE(ask(BattleStart{stage.ID, 1, player().m_uiBattleForm}).bWin);
    EXPECT_FALSE(player().m_uiBlessID) << "a defeat uses it up as well";
}

TEST_F(AnswersTest, ABlessingBringsAsManyMoreCardsAsItSays) {
    constexpr int battles = 300;
    constexpr double usual = 0.3;                 // cards of a battle
    const StageRow& stage = tb::Stage["N060"_id]; // one enemy leaves them
    // The expected averages are 0.3, 0.9, 1.2 and 1.8 cards a battle. With a tolerance of 0.12 no
    // two of these ranges overlap, so one blessing cannot pass for another.
    for (const auto& [blessing, times] : {std::pair(CharId{}, 1), {"zf08"_id, 3}, {"zf09"_id, 4}, {"zf10"_id, 6}}) {
        // Set once for the 300 battles: the averages hold because fightStage by itself does not
        // use the blessing up.
        player(*account).m_uiBlessID = blessing;
        std::size_t cards = 0;
        for (int battle = 0; battle < battles; ++battle) {
            // The last argument is true for the first wave, which begins a new battle; otherwise
            // the cards of earlier battles would still be in the tally.
            for (int wave = 1; wave <= 3; ++wave) fightStage(*account, {stage.ID, wave}, wave == 1);
            cards += account->of<StageBattle>().all.cards.size();
        }
        EXPECT_NEAR(double(cards) / battles, times * usual, 0.12) << blessing.text();
    }
}

// Brings the player down to a level at which the lesson about bosses is still to come. Experience
// shrinks by a tenth at a time, 1000 to 900 to 810, until the level is no longer above the limit,
// and both copies get the same value.
void learnOfBosses(RoleRecord& role) {
    while (getRoleLvByExp(role.player->m_uiEXP) > DF::LEVEL_LIMIT_BOSS)
        role.player->m_uiEXP = player().m_uiEXP = role.player->m_uiEXP * 9 / 10;
}

TEST_F(AnswersTest, EachThingOfAStageFallsByItsOwnChance) {
    constexpr int wins = 400;
    const StageRow& stage = tb::Stage["N020"_id];
    // Just enough stamina for the wins that follow.
    player(*account).m_uiStamina = wins * stage.PowerExpend;
    BattleDrop::Answer settlement;
    const Haul haul = win(*account, stage, wins, settlement);
    for (const int place : {2, 3, 4}) { // the first may come several times
        const auto& things = stage.DropType[place] == EDropType::DropEquip ? haul.equips : haul.items;
        // A probability of 25 percent would mean 100 finds in 400 wins, give or take 40.
        EXPECT_NEAR(std::ranges::count(things, stage.Item[place]), wins * stage.Probability[place] / 100, 40) << place;
    }
}

// Whoever revives meets those who are left. The first time is free in the lesson, then each one is dearer.
TEST_F(AnswersTest, ALostWaveCanBeFoughtAgain) {
    learnOfBosses(*account->role);
    const StageRow& stage = tb::Stage["B000"_id];
    player(*account).m_uiShenbing = 1;
    ASSERT_TRUE(lr.req(BattleStart{stage.ID, 1, player().m_uiBattleForm}));
    frames(0.1);
    ASSERT_FALSE(fightGroupData->bWin);
    // What the enemies had left at the end of the lost wave, the upper bound for how they may
    // start after a revival.
    const std::vector<std::int64_t> left = fightGroupData->ActDefs.back().EBld;
    const std::int64_t diamonds = player(*account).m_uiMoney;
    // Running totals, since they are taken from the diamonds before the first revival: the single
    // prices are 0, 20, 40 and 80.
    for (const int paid : {0, 20, 60, 140}) {
        // Emptied first, so that a filled pointer proves that a new wave has arrived.
        fightGroupData.reset();
        ASSERT_TRUE(lr.req(BattleRevive{stage.ID, true}));
        frames(0.1);
        EXPECT_EQ(BattleReviveData->uiMoney, diamonds - paid);
        ASSERT_TRUE(fightGroupData) << "the wave comes by itself";
        EXPECT_EQ(fightGroupData->stageID, stage.ID);
        for (std::size_t i = 0; i < left.size(); ++i) EXPECT_LE(fightGroupData->ActDefs.front().EBld[i], left[i] + 1);
    }
}

TEST_F(AnswersTest, WhoHasFallenLeavesACardOnceHoweverOftenTheFightGoesOn) {
    const StageRow& stage = tb::Stage["N004"_id]; // somebody in the front row of its second wave leaves one
    StageBattle& battle = account->of<StageBattle>();
    int continued = 0; // after a defeat in which he had fallen
    for (int fight = 0; fight < 200; ++fight) {
        // At 65 percent of the recommended strength the second wave is often lost after some
        // enemies have fallen, which is the case in question.
        player(*account).m_uiShenbing = int(0.65 * stage.Recommend);
        fightStage(*account, {stage.ID, 1}, true);
        fightStage(*account, {stage.ID, 2}, false);
        continued += battle.isLost && !battle.all.cards.empty();
        for (int revival = 0; revival < 9 && battle.isLost; ++revival) fightAgain(*account, true);
        ASSERT_LE(battle.all.cards.size(), 1u);
    }
    // Without such a case the limit of one card would have been tested on nothing.
    EXPECT_GT(continued, 0);
}

TEST_F(AnswersTest, TheFreeRevivalWaitsForTheFirstDefeat) {
    learnOfBosses(*account->role);
    // A victory over the first boss must not use up the free revival; it is still there at the
    // defeat by the next one.
    ASSERT_TRUE(ask(BattleStart{"B000"_id, 1, player().m_uiBattleForm}).bWin);
    player().m_uiShenbing = player(*account).m_uiShenbing = 1;
    ASSERT_FALSE(ask(BattleStart{"B001"_id, 1, player().m_uiBattleForm}).bWin);
    const std::int64_t diamonds = player(*account).m_uiMoney;
    EXPECT_EQ(ask(BattleRevive{"B001"_id, true}).uiMoney, diamonds);
}

// Without learnOfBosses the player is past the lesson, and so even the first revival costs 20.
TEST_F(AnswersTest, WhoMissedTheLessonPaysForEachRevival) {
    player().m_uiShenbing = player(*account).m_uiShenbing = 1;
    ASSERT_FALSE(ask(BattleStart{"B000"_id, 1, player().m_uiBattleForm}).bWin);
    const std::int64_t diamonds = player(*account).m_uiMoney;
    EXPECT_EQ(ask(BattleRevive{"B000"_id, true}).uiMoney, diamonds - 20);
}

TEST_F(AnswersTest, ARevivalIsPaidOnceAndComesThoughItsLinkBreaks) {
    player().m_uiShenbing = player(*account).m_uiShenbing = 1;
    ASSERT_FALSE(ask(BattleStart{"B000"_id, 1, player().m_uiBattleForm}).bWin);
    const std::int64_t diamonds = player(*account).m_uiMoney;
    fightGroupData.reset();
    // The answer is held back for a second and the link is cut after half of it, when the request
    // has gone out but nothing has come back. The delay is lifted before that, so that the
    // repeated request is answered promptly.
    server.delay("BattleRevive", 1);
    ASSERT_TRUE(lr.req(BattleRevive{"B000"_id, true}, {}));
    frames(0.5);
    server.delay("BattleRevive", 0);
    server.closeLinks();
    frames(5);
    EXPECT_TRUE(fightGroupData) << "its wave";
    EXPECT_EQ(player().m_uiMoney, diamonds - 20);
}

// However often the line-up has to rise in it.
TEST_F(AnswersTest, ALostFightAgainstABossIsAChallengeToo) {
    // Adds up wins and defeats of this boss as the client has recorded them.
    const auto challenges = [] {
        int sum = 0;
        for (const StageInfo& stage : player().m_kStageInfo)
            if (stage.uiStageID == "B401"_id) sum += stage.uiWinTotal + stage.uiLoseTotal;
        return sum;
    };
    player().m_uiShenbing = player(*account).m_uiShenbing = 1;
    for (int fights = 1; fights <= 2; ++fights) {
        server.repeat("BattleStart", 1);
        ASSERT_FALSE(ask(BattleStart{"B401"_id, 1, player().m_uiBattleForm}).bWin);
        frames(0.1);
        EXPECT_EQ(challenges(), fights) << "a copy of the answer is none";
        // The revived fight is lost again, yet it belongs to the same challenge and leaves the
        // count as it was.
        ask(BattleRevive{"B401"_id, true});
        ASSERT_FALSE(fightGroupData->bWin);
        EXPECT_EQ(challenges(), fights);
    }
}

// An answer that was lost on its way is asked for again.
TEST_F(AnswersTest, AWaveThatIsAskedForTwiceCountsOnce) {
    std::vector<std::pair<std::int64_t, std::size_t>> spoils; // damage and cards
    for (const int times : {1, 3}) {
        // The same seed for both rounds, so that a difference in damage or cards can only come
        // from asking for the second wave three times.
        chance::seed(9);
        for (int wave = 1; wave <= 3; ++wave)
            for (int i = 0; i < (wave == 2 ? times : 1); ++i)
                ask(BattleStart{"N020"_id, wave, player().m_uiBattleForm});
        const auto& drop = ask(BattleDrop{"N020"_id});
        spoils.emplace_back(drop.uiTotalDamage, drop.kCards.size());
    }
    EXPECT_GT(spoils[0].first, 0);
    EXPECT_EQ(spoils[0], spoils[1]);
}

TEST_F(AnswersTest, ALineUpThatChangesPlacesBetweenTwoFloorsStaysSo) {
    ask(TowerProgressInfo{});
    // The tower goes on from the floor after uiJumpTo, which the request above has to fill in
    // first.
    const int floor = account->role->towerProgressInfo.uiJumpTo + 1;
    ask(BattleStart{"N277"_id, floor, player().m_uiBattleForm});
    // Changes the client's copy alone; the server learns of the new order from the next
    // BattleStart and has to keep it.
    std::ranges::reverse(player().m_uiBattleForm); // by the finger, in the battle
    ask(BattleStart{"N277"_id, floor + 1, player().m_uiBattleForm});
    EXPECT_EQ(player(*account).m_uiBattleForm, player().m_uiBattleForm);
}

// How often the things of a settlement come depends on the stage.
TEST_F(AnswersTest, StagesMultiplyTheirDrops) {
    struct Case {
        EStageType stage;
        int cards, stones, equips;
    };
    const CharId card = "H001"_id, equip = "A001"_id, stone = "I501"_id;
    // The rates are the same in each case and the stage type selects among them: common stages
    // take 2 for cards and 4 for stones, elite ones 3 for cards and 5 for equipment, and bosses
    // none.
    for (const Case& c : {Case{EStageType::StageCommon, 2, 4, 1},
                          {EStageType::StageElite, 3, 1, 5},
                          {EStageType::StageBoss, 1, 1, 1}}) {
        BattleDrop::Answer drop;
        drop.kStage = {tb::StageOfType.find(c.stage)->ID, 1};
        drop.kCards = {{.m_uiCardId = card, .m_uiCardLv = 2}};
        // An empty id between two real ones must be passed over. The fragment I039 comes once in
        // each case, even where stones are multiplied.
        drop.uiItemID = {stone, {}, "I039"_id};
        drop.uiEquipID = {equip, {}};
        drop.uiDropItem = {{RewardKind::gold, {}, 300}, {RewardKind::sharedExp, {}, 50}};
        drop.uiDropRateCommenCard = 2;
        drop.uiDropRateEliteCard = 3;
        drop.uiDropRateCommenStone = 4;
        drop.uiDropRateEliteEquip = 5;
        // The pool is a new total, not a gain: 200 above the present amount. Of these, 50 fell as
        // shared experience, which leaves 150 for dropCampExp.
        drop.uiCampExpPool = player().m_uiCampExp + 200;
        const PlayerRecord before = player();
        const int cards = getCardNum(card), equips = getEquipNum(equip);
        const std::int64_t stones = getItemNum(stone), fragments = getItemNum("I039"_id);
        server.push<BattleDrop>(drop);
        frames(0.1);
        EXPECT_EQ(getCardNum(card) - cards, c.cards);
        EXPECT_EQ(player().m_kCards.back().m_uiCardLv, 2);
        EXPECT_EQ(getItemNum(stone) - stones, c.stones);
        EXPECT_EQ(getItemNum("I039"_id) - fragments, 1);
        EXPECT_EQ(getEquipNum(equip) - equips, c.equips);
        EXPECT_EQ(player().m_uiGold - before.m_uiGold, 300);
        EXPECT_EQ(player().m_uiEXP - before.m_uiEXP, 50);
        EXPECT_EQ(player().m_uiCampExp - before.m_uiCampExp, 200);
        EXPECT_EQ(BattleDropData->dropCampExp, 150) << "without what fell as experience";
    }
}

TEST_F(AnswersTest, ASettlementWithoutItsStageChangesNothing) {
    // kStage is left unset, so the client must ignore the 500 gold and still agree with the
    // server, which has paid nothing.
    BattleDrop::Answer drop;
    drop.uiGold = 500;
    server.push<BattleDrop>(drop);
    frames(0.1);
    EXPECT_EQ(differences(*account), "");
}
