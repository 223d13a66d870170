/*
 * Tests the editing of line-ups, from dragging cards on the grid to choosing heroes, saving the
 * troop and buying places for substitutes. The fixture builds one troop with two of its five camps
 * filled and shares it by pointer with the pages, so what a page changes can be read from the
 * troop afterwards. Camps and places are numbered from 1 on the pages, while the vectors behind
 * them start at 0. Drags go through the director as real touches, and a drag that ends where it
 * began serves as a tap.
 */
#include "engine/store/Store.h"
#include "model/haremTroop.h"
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/messages/cards.h"
#include "model/params/formations.h"
#include "tests/support/GameTest.h"
#include "widgets/FormationGrid.h"
#include "widgets/Screen.h"

namespace {

// An editor with nothing but the grid on it.
class Editor : public Screen {
public:
    // The grid asks for a card's slot by camp number from 1, hence the step down to the vector's
    // index. It reads the shared troop each time and so sees later changes.
    explicit Editor(std::shared_ptr<StoredFormation> troop)
        : Screen("res/gui/pieces/formation.json"),
          grid(layout(), {.order = troop->kBattleForm,
                          .slotOf = [troop](int camp) { return troop->kCamp[std::size_t(camp - 1)].uiCardSlot; },
                          .pick = [this](int camp) { picked.push_back(camp); }}) {}

    FormationGrid grid;
    std::vector<int> picked;
};

} // namespace

class FormationsTest : public GameTest {
protected:
    FormationsTest() {
        enterGame();
        // Enough experience to keep places from being locked by level; the test that buys a place
        // sets it to 0.
        player().m_uiEXP = 10'000'000;
        player().m_kCards = {{0, "R001"_id}, {1, "W001"_id}, {2, "W003"_id}, {3, "H081"_id}};
        player().m_kBackupCamp.resize(10);
        for (int i = 0; i < 10; ++i) player().m_kBackupCamp[std::size_t(i)].index = i;
        troop->kCamp.resize(5);
        troop->kBackup.resize(10);
        // Camp 1, the leader, holds card 0 and camp 2 holds card 1. Camps 3 to 5 stay empty.
        troop->kCamp[0].uiCardSlot = 0;
        troop->kCamp[1].uiCardSlot = 1;
        // The position in this list is the place and the value is the camp: place 1 shows camp 4,
        // place 4 shows camp 2 and place 5 the leader. Swapping places 1 and 4 therefore gives 2,
        // 3, 5, 4, 1.
        troop->kBattleForm = {4, 3, 5, 2, 1};
    }
    void drag(Vec2 from, Vec2 to) {
        director.touchBegan(from);
        director.touchMoved(to);
        // A frame runs between moving and lifting, so the page handles the move before the touch
        // ends.
        frame();
        director.touchEnded(to);
        frame();
    }
    static Vec2 centreOf(const Node& page, const char* place) { return page.get<Widget>(place).worldBox().centre(); }

    std::shared_ptr<StoredFormation> troop = std::make_shared<StoredFormation>();
};

TEST_F(FormationsTest, ADraggedCardChangesPlacesWithTheOneBelow) {
    Editor& editor = director.running()->add(make<Editor>(troop));
    frame();
    const Vec2 hero = centreOf(editor, "pl_place4"), front = centreOf(editor, "pl_place1");
    drag(hero, front); // camp 2 onto the empty camp 4
    EXPECT_EQ(editor.grid.order(), (std::vector{2, 3, 5, 4, 1}));
    drag(front, front + Vec2{0, 600}); // out of the field: back it goes
    EXPECT_EQ(editor.grid.order(), (std::vector{2, 3, 5, 4, 1}));

    drag(front, front + Vec2{4, 5});                                    // a tap on a card
    drag(centreOf(editor, "pl_place2"), front + Vec2{200, 0});          // an empty place, wherever the finger ends
    drag(centreOf(editor, "pl_place5"), centreOf(editor, "pl_place5")); // the leader stays
    // After the swap place 1 holds camp 2, and place 2 still holds camp 3. The leader's place
    // reports nothing.
    EXPECT_EQ(editor.picked, (std::vector{2, 3}));
}

TEST_F(FormationsTest, AHeroStandsOnlyOnceInALineUp) {
    const EditedLineUp lineUp{.troop = troop,
                              .nationTab = {ECardNation::WeiGuo, ECardNation::ShuGuo, ECardNation::WuGUO}};
    player().m_kCards.push_back({4, "W001"_id}); // the twin of camp 2's
    // Camp 3 is the one to fill, which is index 2 in the troop.
    Node& picker = *pages::show("shangZhenLayout", LineUpPlace{lineUp, 3});
    frames(0.5);
    ListView& list = picker.get<ListView>("lvw_cards");
    const auto choose = [&](int row) {
        const Vec2 button = list.row(row).get<Widget>("btn_choose").worldBox().centre();
        drag(button, button);
    };
    // Of five cards, the leader, card 1 and the card of another nation drop out; cards 2 and 4 are
    // left.
    ASSERT_EQ(list.count(), 2) << "neither the leader nor who stands already, nor a beauty of another nation";
    // The order of the rows is not taken for granted, so the twin is looked up by name.
    const int twin = list.row(0).get<Text>("lbl_name").text() == getCardForID("W001"_id).Name ? 0 : 1;
    for (int i = 0; i < 2; ++i) EXPECT_EQ(list.row(i).get<Widget>("btn_choose").isBright(), i != twin);
    // The dimmed button still takes a tap, but only to say why the card can't be chosen; the camp
    // stays empty.
    choose(twin);
    EXPECT_TRUE(says("同名卡牌只能上阵一张哦"));
    EXPECT_EQ(troop->kCamp[2].uiCardSlot, emptySlot);
    choose(1 - twin);
    EXPECT_EQ(troop->kCamp[2].uiCardSlot, 2);
    EXPECT_FALSE(director.running()->findNode("shangZhenLayout"));

    // Camp 3 is filled now, so the first button of the picker takes its hero out.
    const Widget& leaving = pages::show("shangZhenLayout", LineUpPlace{lineUp, 3})->get<Widget>("btn_choose");
    frames(0.5);
    // The point is kept before the first tap, because that tap may close the picker the button
    // belongs to.
    const Vec2 point = leaving.worldBox().centre();
    for (int i = 0; i < 2; ++i) drag(point, point);
    EXPECT_EQ(troop->kCamp[2].uiCardSlot, emptySlot) << "a double tap takes him out, not in again";
}

// Substitutes don't fight, so those of the player's other teams in a contest may stand here.
TEST_F(FormationsTest, AHeroFightsInOneTeamOfAContest) {
    // Copied before camp 2 is emptied, so the other team keeps card 1 as a fighter. Card 2 is only
    // a substitute there, so it may be chosen here while card 1 may not.
    const auto other = std::make_shared<StoredFormation>(*troop);
    troop->kCamp[1].uiCardSlot = emptySlot;
    other->kBackup[0].uiCardSlot = 2;
    const EditedLineUp lineUp{.troop = troop, .nationTab = {ECardNation::WeiGuo, ECardNation::ShuGuo}};
    Node& picker = *pages::show("shangZhenLayout", LineUpPlace{.lineUp = lineUp, .index = 3, .otherTeams = {other}});
    frames(0.5);
    ListView& list = picker.get<ListView>("lvw_cards");
    ASSERT_EQ(list.count(), 2);
    for (int i = 0; i < 2; ++i) {
        const bool fights = list.row(i).get<Text>("lbl_name").text() == getCardForID("W001"_id).Name;
        EXPECT_EQ(list.row(i).get<Widget>("btn_choose").isBright(), !fights);
    }
}

// From the editors a way leads to the workshop, which uses heroes up. The next one to come takes the slot.
TEST_F(FormationsTest, NobodyStandsInALineUpInPlaceOfAHeroWhoIsGone) {
    pages::push("BuZhengLayout", NationLineUp{.record = *troop});
    server.answer<CardSell>([](const CardSell& sale, CardSell::Answer& sold) { sold.uiCardIdx = sale.uiCardIdx; });
    lr.req(CardSell{1, {1}});
    frames(0.1);
    // The new card takes the index that the sold one left, as the next line makes sure. The
    // line-up still names index 1 and would now point to a stranger.
    addCard("W007"_id);
    ASSERT_TRUE(getBagInfo(1));
    // Starts with the slot that would be wrong, so the test also fails if no save arrives.
    int fighter = 1;
    server.answer<setBattleInfo>(
        [&fighter](const setBattleInfo& saved, setBattleInfo::Answer&) { fighter = saved.kCamp.at(1).uiCardSlot; });
    tap("btn_save");
    frames(0.5);
    EXPECT_EQ(fighter, emptySlot);
}

TEST_F(FormationsTest, TheHaremsTroopWaitsForTheNextLogin) {
    // A refused save must leave nothing in the store. Result 0 below lifts the refusal, and only
    // then is the troop kept.
    server.refuse("setBattleInfo", 17);
    pages::push("commonEmbattleLayout");
    frames(0.5);
    tap("btn_save");
    frames(0.5);
    EXPECT_EQ(store.text(haremTroopKey()), "");
    server.refuse("setBattleInfo", 0);
    tap("btn_save");
    frames(0.5);
    const auto kept = fromJson<setBattleInfo>(store.text(haremTroopKey()));
    ASSERT_TRUE(kept);
    EXPECT_EQ(kept->eTroopType, TroopType::harem);
    EXPECT_EQ(kept->kCamp.size(), 5u);
    // A fresh login builds the player's record anew, so the troop found in it afterwards must have
    // been brought back.
    logIn();
    EXPECT_TRUE(game.isIn({"mainScene"}));
    ASSERT_TRUE(player().haremBattle);
    EXPECT_EQ(player().haremBattle->kCamp.size(), 5u);
}

TEST_F(FormationsTest, ALockedPlaceIsBoughtForAllLineUps) {
    player().m_uiEXP = 0;
    // The server gets the same places and diamonds, so that both sides agree on what is locked and
    // what can be paid.
    account->role->player->m_kBackupCamp = player().m_kBackupCamp;
    account->role->player->m_uiMoney = player().m_uiMoney = 20'000;
    Node& page = *pages::show("tibuLayout", LineUpSubstitutes{{.troop = troop}});
    frames(0.3);
    const Vec2 place = centreOf(page, "pl_place3");
    drag(place, place);
    frames(0.3);
    tap("btn_queding");
    frames(0.5);
    EXPECT_TRUE(player().m_kBackupCamp[2].unlocked);
    EXPECT_EQ(player().m_uiMoney, 20'000 - 200);
    // The page stays open through the purchase, so the lock must vanish without showing the page
    // again.
    EXPECT_FALSE(page.get<Widget>("pl_place3").get<Widget>("pl_lock").isVisible());
}
