/*
 * Lists the owned cards that may fill one place of a shared line-up and writes the choice straight
 * into that line-up. The list is built at opening and again on uncovering. Each row's button
 * remembers its card's slot number, and a tap compares it with the slot now in the place: the same
 * one is taken out and the page stays open, another is put in and the page closes. Nothing is sent
 * from here.
 */
#include "core/Layers.h"
#include "core/notices.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/params/cards.h"
#include "model/params/formations.h"
#include "model/qualities.h"
#include "screens/formations/heroRow.h"
#include "widgets/Screen.h"
#include "widgets/growingList.h"
#include "widgets/popIn.h"

#include <algorithm>

// Who stands in one place of a line-up apart from the main team. The choice goes straight into the line-up that the
// opener shares, which draws it anew when it is uncovered.
class shangZhenLayout : public Screen {
public:
    using Param = LineUpPlace;

    explicit shangZhenLayout(const Param& place) : Screen("res/gui/daochu/xuanzemubiao.json"), place_(place) {
        button("btn_back", [this] { leave(); });
        showCards();
    }
    void uncovered() override { showCards(); } // the workshop may have used some up

private:
    // The card that stands there leads the list, whatever the rules say by now.
    void showCards() {
        std::vector<CardInfo> cards;
        for (const CardInfo& card : player().m_kCards)
            if (mayStand(card)) cards.push_back(card);
        noblestFirst(cards);
        // Goes in after the sort, or it would lose the first place. It can't be listed twice,
        // since mayStand() turns away whoever already stands in this line-up.
        if (const CardInfo* current = getBagInfo(chosen().uiCardSlot)) cards.insert(cards.begin(), *current);
        get<Widget>("lbl_empty").setVisible(cards.empty());
        refillList(get<ListView>("lvw_cards"), cards.size(), [this, cards](std::size_t i) { return row(cards[i]); });
    }

    bool mayStand(const CardInfo& card) const {
        const auto stands = [&](const std::vector<CardSlot>& places) {
            return std::ranges::count(places, card.m_iSlotId, &CardSlot::uiCardSlot) > 0;
        };
        const EditedLineUp& lineUp = place_.lineUp;
        // Slot 0 is passed over, and so is whoever holds a place in this line-up, be it a camp or
        // a substitute's.
        if (card.m_iSlotId == 0 || stands(lineUp.troop->kCamp) || stands(lineUp.troop->kBackup)) return false;
        // The card's nation has to be in nationTab, so an empty nationTab admits nobody.
        return std::ranges::count(lineUp.nationTab, getCardForID(card.m_uiCardId).CardNation) > 0 &&
               (!lineUp.onlyBeauties || cardIsInHarem(card.m_uiCardId));
    }

    CardSlot& chosen() const {
        StoredFormation& troop = *place_.lineUp.troop;
        // Places count from 1 and the vectors from 0, so place 3 is element 2. The result is a
        // reference into the shared line-up: assigning to it changes what the opener sees. A place
        // outside the vector makes at() throw, and place 0 does too, as -1 turns into a huge
        // std::size_t.
        return (place_.kind == Standing::camp ? troop.kCamp : troop.kBackup).at(std::size_t(place_.index - 1));
    }

    Ref<Widget> row(const CardInfo& card) {
        Ref<Widget> row = heroRow(card);
        row->says("lbl_leader", "售价 %d", getCardForID(card.m_uiCardId).GoldValue);
        markStanding(*row, chosen().uiCardSlot == card.m_iSlotId, !hasRelative(card.m_iSlotId));
        // A bare pointer to the row, because the button that keeps this handler lies in that same
        // row; a Ref would make the row hold itself.
        bind(row->get<Widget>("btn_choose"), [this, slot = card.m_iSlotId, row = row.get()] { choose(slot, *row); });
        onRowPress(row->get<Widget>("pl_icon"), [card] { showDetails(card); });
        return row;
    }

    void choose(int slot, Widget& row) {
        // Comes before the test for relatives, so that whoever stands here can be taken out
        // whatever that test would say.
        if (chosen().uiCardSlot == slot) { // it may be put back at once
            chosen().uiCardSlot = emptySlot;
            markStanding(row, false);
            return restForALook(row.get<Widget>("btn_choose"));
        }
        // Tested again although the row was dimmed for it, as a dim button still leads here and
        // this is where the player learns the reason.
        if (hasRelative(slot)) return notice("HARDMSG_0016");
        chosen().uiCardSlot = slot;
        leave();
    }

    bool hasRelative(int slot) const {
        // Places count from 1, so 0 is none of them: in another team no place is the one being
        // filled.
        constexpr int nowhere = 0;
        return isHaveSameHero(*place_.lineUp.troop, slot, place_.index, place_.kind) ||
               std::ranges::any_of(place_.otherTeams, [&](const auto& team) { // their substitutes don't fight
                   // A temporary formation with nothing but the team's camps in it; its list of
                   // substitutes stays empty and can't match.
                   return isHaveSameHero({.kCamp = team->kCamp}, slot, nowhere, Standing::camp);
               });
    }

    static void showDetails(const CardInfo& card) {
        constexpr int detailsFrom = 5; // the player's level
        if (getPlayerLv() >= detailsFrom)
            popUp("cardInfoLayout", CardDetails{card.m_uiCardId, card.m_uiCardLv, card.m_iSlotId}, Layers::dialog);
    }

    const LineUpPlace place_;
};

PAGE(shangZhenLayout)
