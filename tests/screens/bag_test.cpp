/*
 * Tests the bag: how items are stacked, which cards, fragments and equipment can be chosen for
 * sale, and when a chest may be opened. Tests fill the player's record before they open the page,
 * because the lists are built from it. Where a sale is really carried out, the server's record
 * gets the same goods, so that both sides can agree on the result.
 */
#include "model/inventory.h"
#include "screens/guide/Guild.h"
#include "screens/main/uiNavi.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"

class BagTest : public GameTest {
protected:
    BagTest() {
        RoleRecord role = newRole("子龙", "R001"_id);
        role.player->m_uiEXP = 100'000;
        enterAs(role);
        while (director.running()->findNode("talkLayout")) tapAt({320, 300});
        // The tutorial of a new role would otherwise go on and its cover catch the taps meant for
        // the bag. The talk is tapped through first, then the guide and its cover are removed.
        guild.reset();
        if (Node* cover = director.running()->findNode("guideCover")) cover->removeFromParent();
    }
    PlayerRecord& known() { return ::player(*account); } // what the server holds
    // With nullptr the page stays on the tab it opens with, which is the one with the cards.
    void openTab(const char* tab) {
        uiNavi.push("bagLayout");
        frames(0.3);
        if (tab) tap(tab);
        frames(1.5);
    }
    Widget& row(const char* panel, int index) {
        return director.running()->get<Widget>(panel).get<ListView>("lvw_list").row(index);
    }
    std::string count(const char* panel) {
        return director.running()->get<Widget>(panel).get<Text>("lbl_count").text();
    }
};

TEST_F(BagTest, ItemsLieInStacks) {
    const ItemRow& item = *std::ranges::find_if(tb::Item, [](const ItemRow& row) { return row.AddCount > 1; });
    // Two full stacks and one single piece make three rows: with an AddCount of 99, the 199 pieces
    // lie as 99, 99 and 1. The ID that no table row has must not add a fourth.
    player().m_kItems = {{item.ID, item.AddCount * 2 + 1}, {"????"_id, 5}};
    openTab("btn_items");
    EXPECT_TRUE(count("pl_items").starts_with("3/")) << count("pl_items");
    EXPECT_EQ(row("pl_items", 2).get<Text>("lbl_num").text(), "x1");
}

TEST_F(BagTest, TheFragmentsInViewAreTheOnesToSell) {
    const auto of = [](EItemType type) {
        return std::ranges::find_if(tb::Item,
                                    [type](const ItemRow& row) { return row.ItemType == type && row.SellPrice > 0; })
            ->ID;
    };
    for (PlayerRecord* record : {&player(), &known()})
        record->m_kItems = {{of(EItemType::IT_SLICE), 3}, {of(EItemType(0)), 4}};
    // The fragment view is chosen before the sale begins, and the sale has to keep to it: one row
    // is offered, not two. Afterwards the other item is the one entry left in the record.
    openTab("btn_items");
    Widget& items = director.running()->get<Widget>("pl_items");
    tap(items, "btn_fragment");
    frames(1);
    tap(items, "btn_sell");
    frames(1);
    EXPECT_TRUE(count("pl_items").starts_with("1/")) << count("pl_items");
    tap(row("pl_items", 0), "pl_danweidi");
    tap(items, "btn_confirm");
    frames(0.5);
    EXPECT_TRUE(count("pl_items").starts_with("0/")) << count("pl_items");
    EXPECT_EQ(player().m_kItems.size(), 1);
}

TEST_F(BagTest, WhoIsGoneWhileAnotherPageShowedIsntListed) {
    player().m_kCards.push_back({.m_iSlotId = 1, .m_uiCardId = "H002"_id});
    openTab(nullptr);
    // The leader's card is in the record too but isn't counted, so the added card makes 1.
    ASSERT_TRUE(count("pl_cards").starts_with("1/")) << count("pl_cards");
    uiNavi.push("evolveLayout");
    // The card goes while evolveLayout lies on top. The bag isn't opened anew, so it has to
    // refresh when it comes back into view.
    deleteCard(1);
    uiNavi.popLayout();
    EXPECT_TRUE(count("pl_cards").starts_with("0/")) << count("pl_cards");
}

TEST_F(BagTest, CardsOfTheLineUpStay) {
    // A price above 0 is needed, or the gold would not show whether one card, two or none were
    // sold.
    const auto common = std::ranges::find_if(
        tb::Card, [](const CardRow& card) { return card.Quality == EQuality::WhiteQuality && card.GoldValue > 0; });
    for (PlayerRecord* record : {&player(), &known()}) {
        record->m_kCards.push_back({.m_iSlotId = 1, .m_uiCardId = common->ID});
        record->m_kCards.push_back({.m_iSlotId = 2, .m_uiCardId = common->ID});
        // Both cards are of the same kind, so the slot alone tells which one stands in the camp.
        // Both rows are tapped, yet slot 1 must stay and the gold rise by one price.
        record->m_kCamp[1].m_uiCardIndex = 1;
    }
    const std::int64_t gold = player().m_uiGold;
    openTab(nullptr);
    Widget& cards = director.running()->get<Widget>("pl_cards");
    tap(cards, "btn_sell");
    frames(1.5);
    for (const int line : {0, 1}) tap(row("pl_cards", line), "pl_danweidi");
    tap(cards, "btn_confirm");
    frames(0.5);
    EXPECT_TRUE(getBagInfo(1)) << "stands in the line-up";
    EXPECT_FALSE(getBagInfo(2));
    EXPECT_EQ(player().m_uiGold, gold + common->GoldValue);
    EXPECT_EQ(player().m_uiGold, known().m_uiGold);
}

TEST_F(BagTest, OneTapChoosesWhatNobodyWillMiss) {
    const auto of = [](EQuality quality) {
        return std::ranges::find_if(tb::Card, [quality](const CardRow& card) { return card.Quality == quality; })->ID;
    };
    const CharId white = of(EQuality::WhiteQuality), green = of(EQuality::GreenQuality);
    player().m_kCards.resize(1); // the leader
    player().m_kCards.push_back({.m_iSlotId = 1, .m_uiCardId = of(EQuality::BlueQuality)});
    player().m_kCards.push_back({.m_iSlotId = 2, .m_uiCardId = green});
    player().m_kCards.push_back({.m_iSlotId = 3, .m_uiCardId = white});
    player().m_kCards.push_back({.m_iSlotId = 4, .m_uiCardId = white, .m_uiCardLv = 3});
    player().m_kCards.push_back({.m_iSlotId = 5, .m_uiCardId = green, .m_uiCardLv = 2, .m_uiCardLock = 1});
    openTab(nullptr);
    Widget& cards = director.running()->get<Widget>("pl_cards");
    tap(cards, "btn_sell");
    frames(1);
    tap(cards, "btn_pick");
    frames(1);
    // The rows are expected in this order of slots: 4 (white, level 3), 3 (white), 5 (green,
    // locked), 2 (green) and 1 (blue). White and green are ticked except for the locked card, and
    // blue is left alone, which gives "xx-x-".
    std::string ticks;
    for (int i = 0; i < 5; ++i) ticks += row("pl_cards", i).get<CheckBox>("chk_sell").isSelected() ? "x" : "-";
    EXPECT_EQ(ticks, "xx-x-") << "the least first, and of those the grown ones; what is locked stays";
}

TEST_F(BagTest, EquipmentIsChosenByItsQuality) {
    const auto of = [](EQuality quality) {
        return std::ranges::find_if(
                   tb::Equip, [quality](const EquipRow& row) { return row.Quality == quality && row.ForSale != 0; })
            ->ID;
    };
    player().m_kEquips = {{1, of(EQuality::PurpleQuality), 0}, {2, of(EQuality::BlueQuality), 0}};
    openTab("btn_equips");
    Widget& equips = director.running()->get<Widget>("pl_equips");
    tap(equips, "btn_sell");
    frames(1);
    const auto choose = [&](std::initializer_list<const char*> boxes) {
        tap(equips, "btn_pick");
        frames(0.5);
        for (const char* box : boxes) tap(box);
        tap("btn_queding");
        frames(1);
    };
    // Looks the row up anew on each call, because a choice may rebuild the list and leave an older
    // pointer behind.
    const auto first = [this] { return &row("pl_equips", 0); };
    // Holding the old row keeps its address from being used again. Otherwise a rebuilt row could
    // lie at the same place and pass for the old one.
    const Ref<Widget> before(first());
    choose({});
    EXPECT_EQ(first(), before.get()) << "no quality, no change";
    choose({"chk_zi"});
    EXPECT_TRUE(first()->get<CheckBox>("chk_sell").isSelected());
    EXPECT_FALSE(row("pl_equips", 1).get<CheckBox>("chk_sell").isSelected());
}

TEST_F(BagTest, AChestWantsItsKey) {
    const auto chest = std::ranges::find_if(tb::Item, [](const ItemRow& row) {
        return row.relatedID && row.ItemType == EItemType(1) && row.BelongTo != 5;
    });
    ASSERT_NE(chest, tb::Item.end());
    // The client alone is given the chest and later the key. The test asks whether the request is
    // sent, not what the chest contains.
    player().m_kItems = {{chest->ID, 1}};
    openTab("btn_items");
    tap(row("pl_items", 0), "btn_use");
    frames(0.3);
    EXPECT_FALSE(heard("BagItemUse"));
    addItem(chest->relatedID, 1);
    tap(row("pl_items", 0), "btn_use");
    frames(0.3);
    EXPECT_TRUE(heard("BagItemUse"));
}
