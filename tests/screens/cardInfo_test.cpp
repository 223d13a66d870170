/*
 * Opens the page of a card's details in its different settings: an own card, a card of the album,
 * above an icon, and during a battle. Each test picks its card from the player's record or the
 * tables by the property it needs, opens the page, then touches it and reads what is shown. What
 * the page offers depends on the slot given with the card, on its level and on the running scene.
 */
#include "engine/ui/Scroll.h"
#include "model/inventory.h"
#include "model/params/cards.h"
#include "model/stages.h"
#include "tests/support/VeteranTest.h"
#include "widgets/icons.h"

class CardInfoTest : public VeteranTest {
protected:
    // A card given without a slot is shown as one of the album, without the lock button that an
    // owned card has.
    void open(const CardDetails& card) {
        pages::show("cardInfoLayout", card, 100);
        frames(1);
    }
    bool shows(std::string_view name) { return director.running()->get<Widget>(name).isVisible(); }
};

TEST_F(CardInfoTest, AnOwnCardIsLockedByTheServer) {
    // The card must be unlocked at the start, or the tap on the lock would have nothing to change.
    const auto own = std::ranges::find_if(
        player().m_kCards, [](const CardInfo& card) { return card.m_iSlotId != 0 && card.m_uiCardLock == 0; });
    ASSERT_NE(own, player().m_kCards.end());
    // The slot number outlives changes to the list of cards, which an iterator into it might not.
    const int slot = own->m_iSlotId;
    open({own->m_uiCardId, own->m_uiCardLv, slot});
    tap("btn_lock");
    frames(0.5);
    EXPECT_TRUE(shows("btn_unlock"));
    EXPECT_NE(getBagInfo(slot)->m_uiCardLock, 0);
}

TEST_F(CardInfoTest, SkillsOpenAsTheCardEvolves) {
    // Opens the card at the given level, taps its third skill and returns the text about its lock,
    // which is empty once the skill is open.
    const auto hint = [this](int cardLv) {
        open({.cardId = "H002"_id, .Lv = cardLv});
        const Vec2 third =
            static_cast<Widget&>(*director.running()->get<Widget>("pl_skills").children()[2]).worldBox().centre();
        director.touchBegan(third);
        director.touchEnded(third);
        frame();
        // Copied, because the text node goes away with the page that is closed below.
        const std::string text = director.running()->get<Text>("lbl_locked").text();
        EXPECT_FALSE(shows("btn_lock")) << "a card of the album";
        tap("btn_close");
        frames(1);
        return text;
    };
    // The third skill opens at level 3: one level below, the hint names what is missing, and at 3
    // itself the hint is gone.
    EXPECT_EQ(hint(2), "进化+3解锁");
    EXPECT_EQ(hint(3), "");
}

TEST_F(CardInfoTest, AnExchangeCanBeConfirmedAboveTheDetailsOfAnIcon) {
    const auto offer = std::ranges::find_if(tb::Exchange, [](const ExchangeRow& row) {
        return row.EXCHANGE_TYPE == EEXCHANGE_TYPE{} && row.Quality == EQuality::PurpleQuality && row.ItemID;
    });
    player().m_kVolume.push_back({offer->ID});
    // The game and the server each hold a record of the player. Both get exactly the price, so the
    // exchange is possible on either side and leaves 0 of the item.
    for (PlayerRecord* role : {&player(), &*account->role->player})
        role->m_kItems = {{offer->ItemID, offer->ItemCounts}};
    Widget& icon = director.running()->add(getMinCardNode(getCardForID(offer->ID), 0, {.isTouchable = true}), 100);
    icon.setPosition({300, 500});
    tap(icon);
    frames(1);
    ListView& sections = director.running()->get<ListView>("lvw_sections");
    // Rows are found by their title, as their number depends on the card. The row is scrolled into
    // view first, because a tap needs its button on the screen.
    for (int i = 0; i < sections.count(); ++i) {
        const Text* title = sections.row(i).find<Text>("lbl_title");
        if (!title || title->text() != "兑换方式") continue;
        sections.scrollToRow(i, 0);
        frames(0.1);
        tap(sections.row(i), "btn_go");
    }
    frames(1);
    tap("btn_queding");
    frames(1);
    EXPECT_FALSE(getCardSlot(offer->ID).empty());
    EXPECT_EQ(getItemNum(offer->ItemID), 0);
}

TEST_F(CardInfoTest, NoWayLeadsOutOfABattle) {
    // A card that drops in stages and isn't exchanged, so the ways its page lists lead to stages.
    const auto falls = [](const CardRow& card) {
        return !tb::Exchange.find(card.ID) && !getDropStageForCard(card.ID).empty();
    };
    // The card is looked up once, when the lambda is made, so both calls count the ways for the
    // same one.
    const auto ways = [this, hero = std::ranges::find_if(tb::Card, falls)->ID] {
        open({.cardId = hero});
        const ListView& sections = director.running()->get<ListView>("lvw_sections");
        int count = 0;
        for (int i = 0; i < sections.count(); ++i)
            if (const Widget* go = sections.row(i).find<Widget>("btn_go")) count += go->isVisible();
        return count;
    };
    EXPECT_GT(ways(), 0);
    // An empty scene with the name of the battle's is enough: the page must hide its ways by the
    // scene it is shown in.
    game.pushScene(make<BaseScene>("fightMainScene"));
    frames(0.2);
    EXPECT_EQ(ways(), 0);
}

TEST_F(CardInfoTest, AMarkOfASkillIsExplainedAsLongAsTheFingerLiesOnIt) {
    open({.cardId = "H006"_id}); // strikes first, and takes the last hit
    const Node& marks = director.running()->get<Widget>("pl_marks");
    // The second mark is touched below, so a missing one must stop the test here.
    ASSERT_EQ(marks.children().size(), 2u);
    const Vec2 point = marks.children()[1]->worldBox().centre();
    director.touchBegan(point);
    frame();
    EXPECT_TRUE(director.running()->get<Text>("lbl_words").text().starts_with("进场立即释放"));
    director.touchEnded(point);
    frame();
    EXPECT_FALSE(director.running()->findNode("lbl_words"));
}
