/*
 * Builds troops from the server's record of a player and compares their power and skills as
 * spirits, card levels, harem level and bonds change. Most checks call the fight code directly
 * through lineUpOf, troopOf and heedBonds; those on gold and on a friend's rage go through
 * requests. Power is compared by ratio, so the tests don't depend on its absolute size.
 */
#include "model/messages/battle.h"
#include "server/fight/battles.h"
#include "tables/CardCut.h"
#include "tables/LuckySkill.h"
#include "tables/xianling.h"
#include "tests/support/AnswersTest.h"

#include <algorithm>

class TroopsTest : public AnswersTest {
protected:
    // Puts the spirit at level 10 into the first place of the first camp, where it replaces the
    // one before, so each call measures one spirit alone. The name needs a row at that level,
    // because the search result is used unchecked.
    double powerWith(std::string_view spirit) {
        const auto row = std::ranges::find_if(
            tb::xianling, [&](const xianlingRow& one) { return one.Name == spirit && one.MeachineLv == 10; });
        player(*account).m_kCamp[0].m_akMeachines[0] = {0, row->MeachineID, row->MeachineLv};
        return lineUpOf(*account).power;
    }
    // Cards that the player has from now on; their slots are 1, 2 and so on.
    void own(const std::vector<CharId>& cards) {
        // Both sides change alike, or a later request would start from different cards. The slots
        // must exist already: cards are exchanged in them, not added.
        for (PlayerRecord* role : bothSides())
            for (std::size_t i = 0; i < cards.size(); ++i) {
                CardInfo& card = *rowWith(role->m_kCards, &CardInfo::m_iSlotId, int(i) + 1);
                card.m_uiCardId = cards[i];
                role->m_kVolume.push_back(
                    {.uiCardId = card.m_uiCardId, .uiCardLv = card.m_uiCardLv}); // the album knows them
            }
    }
};

TEST_F(TroopsTest, ArmourAndMagicResistanceStrengthenWhoeverFights) {
    // Eight empty places give a measure without spirits, and make room for powerWith to write into
    // the first.
    player(*account).m_kCamp[0].m_akMeachines.assign(8, {});
    const double without = lineUpOf(*account).power;
    EXPECT_GT(powerWith("白泽"), 1.05 * without);
    EXPECT_GT(powerWith("鲲鹏"), 1.05 * without);
}

// Others learn three of theirs as they evolve.
TEST_F(TroopsTest, RedHeroesKnowAllTheirSkillsFromTheBeginning) {
    const auto red = std::ranges::find(tb::CardCut, EQuality::RedQuality, &CardCutRow::Quality);
    own({red->ID, "H001"_id});
    // At level 0 nothing is learnt by evolving, so the red hero in slot 1 has all skills and H001
    // in slot 2 just one.
    for (CardInfo& card : player(*account).m_kCards) card.m_uiCardLv = 0;
    const Troop troop = troopOf(account->role.value(), {TroopType::nation, {{0}, {1}, {2}}});
    EXPECT_EQ(troop.fighters[1].skills, red->Skills);
    EXPECT_EQ(troop.fighters[2].skills.size(), 1u);
}

TEST_F(TroopsTest, TheLeaderNeverLosesASkillAsTheHaremRises) {
    std::vector<std::size_t> skills;
    // The levels lie on both sides of a step: at 9 there is one skill, at 10 two. By 20 there are
    // three and by 28 four, which level 80 must not take away.
    for (const int haremLv : {3, 4, 9, 10, 20, 28, 80}) {
        player(*account).m_uiHaremLv = haremLv;
        skills.push_back(lineUpOf(*account).fighters.front().skills.size());
    }
    EXPECT_EQ(skills, (std::vector<std::size_t>{1, 1, 1, 2, 3, 4, 4}));
}

TEST_F(TroopsTest, SubstitutesCompleteTheBondsOfEachTroop) {
    own({"H004"_id, "H034"_id, "H026"_id, "A001"_id}); // 诸葛亮 and 姜维, 鲁肃 and 糜芳
    const auto powerOf = [&](std::vector<CardSlot> substitutes) {
        // Slots 0 and 1 fight, so H004 is in the troop while its partner H034 in slot 2 can only
        // be a substitute.
        return troopOf(account->role.value(), {TroopType::nation, {{0}, {1}}, std::move(substitutes)}).power;
    };
    EXPECT_GT(powerOf({{2}}), 1.01 * powerOf({{}})) << "magic resistance";
}

TEST_F(TroopsTest, SomeBondsServeAgainstCertainEnemiesOrBringGold) {
    Troop friends = lineUpOf(*account), enemies;
    friends.bonds = {"L081"_id}; // against Wei
    const double power = friends.power;
    enemies.fighters = {{.card = {"H011"_id}}, {.card = {"P001"_id}}};
    // Neither enemy is of Wei, so the power stays exactly as it was and the second call starts
    // from the same value. One H009 among the three is then enough for more than a tenth.
    heedBonds(friends, enemies);
    EXPECT_EQ(friends.power, power);
    enemies.fighters.push_back({.card = {"H009"_id}});
    heedBonds(friends, enemies);
    EXPECT_GT(friends.power, 1.1 * power);

    const StageRow& stage = tb::Stage["N020"_id];
    // The plain gold is checked first, before the pair with the bond is owned and sent into
    // battle; the same stage then pays a tenth more.
    EXPECT_EQ(ask(BattleDrop{stage.ID}).uiGold, stage.Gold);
    own({"H026"_id, "A001"_id});
    ask(CardBattle{{{1, 1, 0}, {2, 2, 0}}, 3});
    EXPECT_NEAR(double(ask(BattleDrop{stage.ID}).uiGold.value()), 1.1 * stage.Gold, 1);
}

TEST_F(TroopsTest, AFriendHelpsAndKeepsHisRageFromWaveToWave) {
    const std::uint32_t helper = people().front().m_uiCID;
    const auto fight = [&](int wave) {
        return ask(BattleStart{"N003"_id, wave, player().m_uiBattleForm, helper}).ActDefs;
    };
    const int rage = fight(1).back().AssitCardAngry.value();
    EXPECT_GT(rage, 0);
    // The first record of wave 2 must begin with the rage that the last record of wave 1 ended
    // with.
    EXPECT_EQ(fight(2).front().AssitCardAngry, rage);
}
