/*
 * Offers cards for one place of the main team, either a camp picked by the tabs or a substitute's
 * place. A tap doesn't alter the line-up itself: it sends CardBattle, and the row is marked anew
 * only when the answer arrives. showCards() empties the list and slides the rows in for a newly
 * chosen place, while refresh() refills it for the same one. Both rows and taps compare a card's
 * slot with slotHere(), which is read afresh from the player's data each time.
 */
#include "core/events/guide.h"
#include "core/notices.h"
#include "model/bonds.h"
#include "model/formations.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/params/barracks.h"
#include "model/qualities.h"
#include "screens/formations/heroRow.h"
#include "tables/LuckySkill.h"
#include "widgets/CampTabs.h"
#include "widgets/Screen.h"
#include "widgets/cardDetails.h"
#include "widgets/growingList.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <set>

// Who stands in a camp of the main team, or among its ten substitutes. The page closes once somebody has been put in;
// whoever was taken out may go back at once.
class upgradeItem : public Screen {
public:
    using Param = HeroPicker;

    explicit upgradeItem(const Param& place)
        : Screen("res/gui/daochu/xuanzezhujiang.json"), isSubstitute_(place.isSubstitute), index_(place.index),
          list_(get<ListView>("lvw_cards")) {
        leaves("btn_back");
        get<Widget>("pl_camps").setVisible(!isSubstitute_);
        get<Widget>("lbl_place").setVisible(isSubstitute_);
        says("lbl_place", "替补 %d", index_);
        // For a camp the list comes by way of the callback given to camps_, which sets index_ and
        // calls showCards() itself.
        if (isSubstitute_)
            showCards();
        else
            camps_.choose(index_);
    }
    void uncovered() override { refresh(); } // the workshop may have used some up

private:
    void showCards() { // from the noblest on
        list_.clear();
        refresh();
        slideRowsIn(list_);
    }

    void refresh() {
        const bool isLeader = !isSubstitute_ && index_ == leaderCamp;
        // Nobody can replace the leader, so in the leader's camp the list holds just the card that
        // stands there, in a row without a button.
        std::vector<CardInfo> cards = isLeader ? std::vector<CardInfo>{} : freeCards();
        // Has to follow the sorting in freeCards(), so that whoever stands here leads the list
        // even before those who help by a bond.
        if (const CardInfo* current = getBagInfo(slotHere())) cards.insert(cards.begin(), *current);
        get<Widget>("lbl_empty").setVisible(cards.empty());
        refillList(list_, cards.size(),
                   [this, cards, isLeader](std::size_t i) { return isLeader ? leaderRow(cards[i]) : row(cards[i]); });
    }

    int slotHere() const {
        if (!isSubstitute_) return getCamp(index_).m_uiCardIndex;
        // The stored substitutes count from 0, index_ from 1: place 3 is found under index 2. A
        // place without an entry counts as empty.
        const BackupCamp* place = rowWith(player().m_kBackupCamp, &BackupCamp::index, index_ - 1);
        return place ? place->cardSlot : emptySlot;
    }

    std::vector<CardInfo> freeCards() const {
        std::vector<CardInfo> cards;
        for (const CardInfo& card : player().m_kCards)
            if (card.m_iSlotId != 0 && !isCardBattle(card.m_iSlotId)) cards.push_back(card);
        noblestFirst(cards);
        // Moves the helpful cards to the front and keeps the order within both groups, so it has
        // to follow the sort. If A, B, C, D are sorted and B and D help, the result is B, D, A, C.
        std::ranges::stable_partition(cards, [this](const CardInfo& one) { return helpsByBond(one.m_uiCardId); });
        return cards;
    }

    // ---- bonds: a substitute fights late, but strengthens those who stand in the camps ----------------------------

    bool helpsByBond(CharId card) const {
        return std::ranges::any_of(getLuckId(card), [this](CharId bond) { return helpful_.contains(bond); });
    }

    // For a camp the set stays empty; helpsByBond() is then false for every card, so nothing moves
    // forward and no mark blinks.
    std::set<CharId> helpfulBonds() const {
        std::set<CharId> bonds;
        for (const LuckySkillRow& bond : tb::LuckySkill)
            if (isSubstitute_ && reachesCamps(bond)) bonds.insert(bond.ID);
        return bonds;
    }

    static bool reachesCamps(const LuckySkillRow& bond) {
        // A bond counts if its second hero name is 主角, if a card in the camps has the nation or
        // class it strengthens, or if such a card has the bond among its own.
        return bond.HeroName[1] == "主角" || std::ranges::any_of(getCampCardID(), [&bond](CharId card) {
                   return strengthens(bond, getCardForID(card)) || std::ranges::count(getLuckId(card), bond.ID) > 0;
               });
    }
    static bool strengthens(const LuckySkillRow& bond, const CardRow& hero) { // a nation or class, whoever is in it
        if (bond.Target != ETarget::Friend) return false;
        // None and the zero class mean that the bond sets no such condition. Without these tests a
        // bond without a nation would match a hero who has none either.
        return (bond.CardNation != ECardNation::None && bond.CardNation == hero.CardNation) ||
               (bond.Occupation != EOccupation{} && bond.Occupation == hero.Occupation);
    }

    static void blink(Widget& mark) {
        mark.setVisible(true);
        mark.run(forever(sequence({delay(1), fadeOut(1), fadeIn(1)})));
    }

    // ---- rows -----------------------------------------------------------------------------------------------------

    Ref<Widget> leaderRow(const CardInfo& card) const {
        Ref<Widget> row = heroRow(card);
        // Written over what heroRow() has put there: the player's own name, and the power from the
        // first entry of m_uiCampShenbing, or 0 while there is none.
        row->says("lbl_name", player().m_acPlayerName);
        row->says("lbl_power", "战力 %d", player().m_uiCampShenbing.empty() ? 0 : player().m_uiCampShenbing[0]);
        row->get<Widget>("btn_choose").setVisible(false);
        onRowPress(row->get<Widget>("pl_icon"), [] { popUp("leaderMsg"); });
        return row;
    }

    Ref<Widget> row(const CardInfo& card) {
        Ref<Widget> row = heroRow(card);
        markStanding(*row, card.m_iSlotId == slotHere(), !hasRelative(card.m_iSlotId));
        // Whoever stands here already is left without the mark, as it recommends whom to put in.
        if (card.m_iSlotId != slotHere() && helpsByBond(card.m_uiCardId)) blink(row->get<Widget>("img_bond"));
        Widget& choosing = row->get<Widget>("btn_choose");
        choosing.tag = card.m_uiCardId.number(); // a lesson points at its hero
        bind(choosing, [this, slot = card.m_iSlotId, row = row.get()] { choose(slot, *row); });
        onRowPress(row->get<Widget>("pl_icon"), [card] { showDetails(card); });
        return row;
    }

    static void showDetails(const CardInfo& card) {
        constexpr int lessons[] = {10033, 10047, 10057, 10108};
        // While the stored guide step is one of these, a press on the picture opens nothing.
        if (std::ranges::count(lessons, GuideStep::stored()) == 0) showCardDetails(card);
    }

    bool hasRelative(int slot) const { // who stands in another place
        // The place is counted from 0 here, as it is in the request that choose() sends.
        return isHaveSameHeroBattle(slot, index_ - 1, isSubstitute_ ? Standing::substitute : Standing::camp);
    }

    // ---- putting in and taking out --------------------------------------------------------------------------------

    void choose(int slot, Widget& row) {
        // Settled at the tap and carried into the answer's handler, because slotHere() may give
        // another slot by then.
        const bool takesOut = slot == slotHere();
        if (!takesOut && hasRelative(slot)) {
            notice("HARDMSG_0016");
            // The guide hears of the tap even though nothing is sent.
            return tellTutorial(row);
        }
        // The list may have been refilled before the answer arrives, so the row is held weakly and
        // tested before each use. The page still closes after putting in if the row is gone.
        const auto accepted = [this, takesOut, row = Weak<Widget>(&row)](const CardBattle::Answer&) {
            if (row) markStanding(*row, !takesOut);
            if (row && takesOut) restForALook(row->get<Widget>("btn_choose"));
            if (takesOut) return;
            // Told before leave(), as the message carries pointers to the button, the list and
            // this page.
            if (row) tellTutorial(*row);
            leave();
        };
        // Putting slot 27 into camp 3 sends {2, 27, false}; taking it out again sends {2,
        // emptySlot, false}.
        send(CardBattle{{{index_ - 1, takesOut ? emptySlot : slot, isSubstitute_}}, 1}, accepted, silently);
    }

    // Some lessons point at one hero, others at the whole list.
    void tellTutorial(Widget& row) {
        for (Widget* pressed : {&row.get<Widget>("btn_choose"), static_cast<Widget*>(&list_)})
            game.dispatch(GuideBtnMsg{pressed, this});
    }

    const bool isSubstitute_;
    // Counted from 1. The tabs overwrite it when another camp is chosen; for a substitute it stays
    // as given.
    int index_;
    ListView& list_;
    // helpfulBonds() reads isSubstitute_, so this has to be declared after it: members are
    // initialised in the order of their declaration. It is worked out once for the life of the
    // page.
    const std::set<CharId> helpful_ = helpfulBonds();
    CampTabs camps_{get<Widget>("pl_camps"), [this](int camp) {
                        index_ = camp;
                        showCards();
                    }};
};

PAGE(upgradeItem)
