/*
 * Checks how cards are placed: which ids count as one hero, where a card stands, how a formation
 * is stored and read back, and how an empty one is filled. Tests put cards into the camp, the
 * substitutes or the bag and then ask by slot number. In a formation 999 marks a free place, and
 * slot 0 belongs to the leader.
 */
#include "engine/store/Store.h"
#include "model/formations.h"
#include "tests/model/Player.h"

namespace {

// 赵云 grows from the first to the last.
constexpr CharId zhaoYun = "H001"_id, zhaoYun2 = "H201"_id, zhaoYun3 = "H301"_id, zhaoYun4 = "H401"_id;
constexpr CharId guanYu = "H002"_id, zhangFei = "H003"_id, simaYi = "H009"_id, liuBei = "H011"_id;

std::vector<int> slotsIn(const std::vector<CardSlot>& places) {
    std::vector<int> slots;
    for (const CardSlot& place : places) slots.push_back(place.uiCardSlot);
    return slots;
}

} // namespace

class FormationsTest : public PlayerTest {};

TEST_F(FormationsTest, AFamilyIsWhatAHeroWasAndWillBe) {
    // The card asked about closes the list. Before it come its earlier forms, nearest first, and
    // then the later one.
    EXPECT_EQ(getSimilarHero(zhaoYun3), (std::vector{zhaoYun2, zhaoYun, zhaoYun4, zhaoYun3}));
    EXPECT_EQ(getSimilarHero(liuBei), std::vector{liuBei});
}

TEST_F(FormationsTest, AHeroStandsOnlyOnce) {
    const int camp = stand(2, zhaoYun), substitute = sit(1, guanYu), bag = own(zhaoYun2);
    EXPECT_EQ(isCardCampBattle(camp), Standing::camp);
    EXPECT_EQ(isCardCampBattle(substitute), Standing::substitute);
    EXPECT_FALSE(isCardBattle(bag));

    // The places asked about here count one lower than those given to stand and sit: place 1 is
    // where stand(2) put 赵云, and place 0 is where sit(1) put 关羽.
    EXPECT_TRUE(isHaveSameHeroBattle(bag, 3, Standing::camp));
    EXPECT_FALSE(isHaveSameHeroBattle(bag, 1, Standing::camp)) << "takes the other one's place";
    // Taking a substitute's place leaves the other 赵云 in the camp, so he would stand twice.
    EXPECT_TRUE(isHaveSameHeroBattle(bag, 1, Standing::substitute));
    const int redGuanYu = own("H402"_id);
    EXPECT_FALSE(isHaveSameHeroBattle(redGuanYu, 0, Standing::substitute));
    EXPECT_TRUE(isHaveSameHeroBattle(redGuanYu, 0, Standing::camp));
    EXPECT_FALSE(isHaveSameHeroBattle(own(zhangFei), 3, Standing::camp));
    EXPECT_FALSE(isHaveSameHeroBattle(500, 3, Standing::camp)) << "nobody there";
}

TEST_F(FormationsTest, AStoredFormationComesBackWithoutTheCardsThatAreGone) {
    // With nothing stored under the name, reading gives a default and also writes it to the store,
    // as the last check of this block shows.
    const StoredFormation fresh = getBuZhenTab("MiGong");
    EXPECT_EQ(slotsIn(fresh.kCamp), (std::vector{0, 999, 999, 999, 999}));
    EXPECT_EQ(slotsIn(fresh.kBackup), std::vector(10, 999));
    EXPECT_EQ(fresh.kBattleForm, (std::vector{4, 3, 5, 2, 1}));
    EXPECT_FALSE(store.text("MiGong77").empty());

    StoredFormation mine = fresh;
    const int kept = own(guanYu), sold = own(zhangFei);
    mine.kCamp[1].uiCardSlot = kept;
    mine.kBackup[0].uiCardSlot = sold;
    mine.kBattleForm = {1, 2, 3, 4, 5};
    saveBuZhen("MiGong", mine);
    // The stored text still names this slot after the card is gone, so it is the reading that has
    // to turn it into 999.
    deleteCard(sold);
    EXPECT_EQ(slotsIn(getBuZhenTab("MiGong").kCamp), (std::vector{0, kept, 999, 999, 999}));
    EXPECT_EQ(slotsIn(getBuZhenTab("MiGong").kBackup), std::vector(10, 999));
    EXPECT_EQ(getBuZhenTab("MiGong").kBattleForm, mine.kBattleForm);

    // Cut-off JSON, JSON of the wrong shape and a formation with too few places all give the
    // default. The last one carries a valid order of its own, so taking over just the readable
    // part would show.
    for (const char* broken : {"{", "[]", R"({"kCamp":[{"uiCardSlot":0}],"kBackup":[],"kBattleForm":[1,2,3,4,5]})"}) {
        store.set("MiGong77", std::string(broken));
        EXPECT_EQ(getBuZhenTab("MiGong").kBattleForm, fresh.kBattleForm) << broken;
    }
}

TEST_F(FormationsTest, AnEmptyFormationFillsWithTheStrongest) {
    std::vector<CardSlot> camps(5), substitutes(10);
    camps[0].uiCardSlot = 0;
    // Three cards of one hero compete for a single place. Of the two equal ones at level 11 the
    // later is expected.
    own(zhaoYun, 2);
    own(zhaoYun, 11);
    const int best = own(zhaoYun, 11), second = own(zhangFei, 3), third = own(guanYu), beauty = own("H081"_id);
    own(simaYi, 11); // of Wei

    role().m_kBackupCamp[3].unlocked = true;
    UseDefineZhenRong(camps, substitutes, {ECardNation::ShuGuo});
    EXPECT_EQ(slotsIn(camps), (std::vector{0, best, second, third, 999}));
    // The unlocked place stays free as well: what is left are copies of 赵云, a beauty and a card of
    // Wei.
    EXPECT_EQ(slotsIn(substitutes), std::vector(10, 999));

    const auto before = slotsIn(camps);
    UseDefineZhenRong(camps, substitutes, {ECardNation::WeiGuo});
    EXPECT_EQ(slotsIn(camps), before) << "it isn't empty any more";

    camps.assign(1, {});
    // The last argument lets beauties in, but their nation must still be in the list.
    UseDefineZhenRong(camps, substitutes, {getCardForID("H081"_id).CardNation}, true);
    EXPECT_EQ(slotsIn(camps), std::vector{beauty});
    camps.assign(1, {});
    UseDefineZhenRong(camps, substitutes, {}, true);
    EXPECT_EQ(slotsIn(camps), std::vector{999}) << "a beauty of a nation that may not fight";
    camps.assign(1, {});
    UseDefineZhenRong(camps, substitutes, {ECardNation::ShuGuo});
    // The single camp place takes the strongest card, so the next one goes to the substitutes,
    // past the locked places 0 to 2.
    EXPECT_EQ(substitutes[3].uiCardSlot, second) << "the one place that was bought";
}
