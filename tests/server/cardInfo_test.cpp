/*
 * Opens the card screen for an owned card and for one of the album, and checks its lock button and
 * the hint on a skill that is not open yet.
 */
#include "model/inventory.h"
#include "model/params/cards.h"
#include "server/roles.h"
#include "tests/server/GameTest.h"

using namespace gameUtil;

class CardInfoTest : public GameTest {
protected:
    CardInfoTest() { enterAs(veteranRole("子龙")); }
    void open(const CardDetails& card) {
        pages::show("cardInfoLayout", card, 100);
        frames(1);
    }
    bool shows(std::string_view name) { return director.running()->get<Widget>(name).isVisible(); }
};

TEST_F(CardInfoTest, AnOwnCardIsLockedByTheServer) {
    const auto own = std::ranges::find_if(
        player().m_kCards, [](const CardInfo& card) { return card.m_iSlotId != 0 && card.m_uiCardLock == 0; });
    ASSERT_NE(own, player().m_kCards.end());
    // The slot is copied, because the card is looked up afresh after the server's answer.
    const int slot = own->m_iSlotId;
    open({own->m_uiCardId, own->m_uiCardLv, slot});
    tap("btn_lock");
    frames(0.5);
    EXPECT_TRUE(shows("btn_unlock"));
    EXPECT_NE(getBagInfo(slot)->m_uiCardLock, 0);
}

TEST_F(CardInfoTest, SkillsOpenAsTheCardEvolves) {
    // Touches the third skill, reads the hint and closes the screen again, so that the next call
    // starts without it. No slot is passed, which makes it an album card without a lock button.
    // Level 2 gives the hint for +3; at level 3 the text is empty.
    const auto hint = [this](int cardLv) {
        open({.cardId = "H002"_id, .Lv = cardLv});
        const Vec2 third =
            static_cast<Widget&>(*director.running()->get<Widget>("pl_skills").children()[2]).worldBox().centre();
        director.touchBegan(third);
        director.touchEnded(third);
        frame();
        const std::string text = director.running()->get<Text>("lbl_locked").text();
        EXPECT_FALSE(shows("btn_lock")) << "a card of the album";
        tap("btn_close");
        frames(1);
        return text;
    };
    EXPECT_EQ(hint(2), "进化+3解锁");
    EXPECT_EQ(hint(3), "");
}
