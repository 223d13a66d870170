/*
 * Supplies a BagTab with the player's cards: entries filters and sorts them, row draws one,
 * refusal tells why one may not be sold, and sell sends the chosen ones to the server. An Entry
 * carries its card's slot besides the id, and lock, standing and sale all go by the slot. The
 * leader in slot 0 is left out of the list and of the limit.
 */
#include "core/notices.h"
#include "core/util.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/formations.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/cards.h"
#include "model/power.h"
#include "screens/bag/BagTab.h"
#include "widgets/cardDetails.h"
#include "widgets/icons.h"
#include "widgets/rarity.h"

// All cards but the leader's, by nation.
class BagCards : public BagTab {
public:
    BagCards(Screen& bag, Widget& panel)
        : BagTab(bag, panel,
                 {{"btn_all", everything},
                  {"btn_wei", 1},
                  {"btn_shu", 2},
                  {"btn_wu", 3},
                  {"btn_huang", 4},
                  {"btn_dong", 5},
                  {"btn_ye", 7},
                  {"btn_yuan", 9}}) {
        Screen::bind(panel.get<Widget>("btn_pick"), [this] { tick(isCommon, Ticks::dropped, commonFirst); });
    }

private:
    static EQuality quality(const Entry& entry) { return getCardForID(entry.id).Quality; }

    std::vector<Entry> entries(int filter, bool isSale) const override {
        std::vector<Entry> found;
        for (const CardInfo& card : player().m_kCards) {
            const CardRow& row = getCardForID(card.m_uiCardId);
            // The numbers given to the buttons are compared with CardNation, so a filter of 5
            // keeps the cards of nation 5.
            if (card.m_iSlotId == 0 || (filter != everything && int(row.CardNation) != filter)) continue;
            found.push_back(
                {.slot = card.m_iSlotId, .id = card.m_uiCardId, .lv = card.m_uiCardLv, .price = row.GoldValue});
        }
        const auto standing = [](const Entry& e) { return isCardCampBattle(e.slot); };
        const auto might = [](const Entry& e) { return getCardForID(e.id).Leader; };
        // Both orders use the same five keys, from standing down to id; the sale turns each of
        // them round, so what lies high in the plain list lies low here.
        if (isSale)
            util::powerSort(found, util::rising(standing), util::rising(quality), util::rising(&Entry::lv),
                            util::rising(might), util::rising(&Entry::id));
        else
            util::powerSort(found, util::falling(standing), util::falling(quality), util::falling(&Entry::lv),
                            util::falling(might), util::falling(&Entry::id));
        return found;
    }

    Ref<Widget> row(const Entry& entry) override {
        const CardRow& card = getCardForID(entry.id);
        Ref<Widget> row = buildLayout("res/gui/daochu/kapaijiemian_danwei.json");
        row->get<Widget>("pl_icon").add(getListedCardNode(card, entry.lv));
        showRarity(row->says("lbl_name", card.Name), card.Quality);
        row->says("lbl_power", "战力 %d", getShenBing({.cardId = entry.id, .cardLv = entry.lv}));
        row->says("lbl_price", "售价 %d", entry.price);
        const Standing standing = isCardCampBattle(entry.slot);
        Image& mark = row->get<Image>("img_mark");
        mark.setVisible(standing != Standing::none);
        mark.setPicture(standing == Standing::camp ? "res/gui/daochu/d2/pc_yishangzhen.png"
                                                   : "res/gui/daochu/d2/pc_tibubiaoqian.png");
        // One round takes three seconds: a second at rest, one to fade out, one to come back.
        mark.run(forever(sequence({delay(1), fadeOut(1), fadeIn(1)})));
        return row;
    }

    void touched(const Entry& entry) override { showCardDetails(CardDetails{entry.id, entry.lv, entry.slot}); }

    const char* refusal(const Entry& entry) const override {
        // nullptr means that the card may be sold; the lock is told before the place in battle if
        // both hold.
        if (getBagInfo(entry.slot)->m_uiCardLock != 0) return "HARDMSG_0074";
        return isCardBattle(entry.slot) ? "CardInCamp" : nullptr;
    }

    // What nobody will miss: the two lowest qualities, as far as they may be sold.
    static bool isCommon(const Entry& entry) {
        // Repeats the two tests of refusal, so a new reason there must be added here too, or cards
        // that cannot be sold would be ticked.
        return quality(entry) <= EQuality::GreenQuality && getBagInfo(entry.slot)->m_uiCardLock == 0 &&
               !isCardBattle(entry.slot);
    }

    static void commonFirst(std::vector<Entry>& cards) {
        util::powerSort(cards, util::rising(quality), util::falling(&Entry::lv),
                        util::falling([](const Entry& e) { return getCardForID(e.id).Name; }));
    }

    void sell(const std::vector<Entry>& chosen) override {
        // Both uiSize and the slots come from chosen, so the count matches the list.
        CardSell request{.uiSize = int(chosen.size())};
        for (const Entry& entry : chosen) request.uiCardIdx.push_back(entry.slot);
        bag().send(request, [this](const CardSell::Answer& answer) {
            // The sale ends only with the answer; an amount missing from it is told as 0.
            notice("BagItemSell", answer.uiGold.value_or(0));
            endSale();
        });
    }

    // A card limit of 100 reads 99 here, as entries never lists the leader.
    int limit() const override { return getCardBagLimit() - 1; } // the leader's place
};

std::unique_ptr<BagTab> makeBagCards(Screen& bag, Widget& panel) { return std::make_unique<BagCards>(bag, panel); }
