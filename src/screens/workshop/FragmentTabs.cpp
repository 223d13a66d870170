#include "core/Layers.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/util.h"
#include "engine/base/format.h"
#include "engine/ui/Layout.h"
#include "model/album.h"
#include "model/formations.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/qualities.h"
#include "screens/workshop/NationTabs.h"
#include "screens/workshop/WorkshopTab.h"
#include "tables/Exchange.h"
#include "tables/Fragment.h"
#include "widgets/ask.h"
#include "widgets/cardDetails.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

namespace {

// A list of cards by nation, with the fragments that the player holds above it. It keeps its rows and its place after
// a trade, until the player chooses a nation.
class TradeList : public FragmentTrade {
public:
    TradeList(Screen& page, Widget& panel) : panel_(panel) {
        page.onReply<FragmentDeal>([this](const FragmentDeal::Answer& answer) {
            if (answer.result != 0 || !panel_.isVisible()) return;
            countFragments();
            traded();
        });
    }
    void open(bool on) override {
        panel_.setVisible(on);
        if (on) nations_.showAll();
    }

protected:
    virtual std::size_t choose(ECardNation nation) = 0; // how many rows it makes
    virtual Ref<Widget> row(std::size_t index) = 0;
    virtual void traded() = 0;

    ListView& list() const { return panel_.get<ListView>("lvw_cards"); }
    MakeRow makeRow() {
        return [this](std::size_t index) { return row(index); };
    }
    static bool isOf(CharId card, ECardNation nation) {
        return nation == ECardNation::None || getCardForID(card).CardNation == nation;
    }
    // Rows speak of fragments in the colour of the card whose art they show.
    static EQuality shownQuality(CharId card) {
        const CardRow* source = tb::Card.find(getCardForID(card).SrcID);
        return source ? source->Quality : getCardForID(card).Quality;
    }

    static Ref<Widget> makeTrade(const CardInfo& card, const std::string& price, const char* deed,
                                 std::function<void()> act) {
        Ref<Widget> row = buildLayout("res/gui/daochu/suipian_danwei.json");
        row->get<Widget>("pl_icon").add(getListedCardNode(getCardForID(card.m_uiCardId), card.m_uiCardLv));
        onRowPress(row->get<Widget>("pl_icon"), [card] { showCardDetails(card); });
        row->says("lbl_name", getCardForID(card.m_uiCardId).Name);
        row->says("lbl_price", price);
        row->get<Image>("img_fragment").setPicture(fragmentPicture(shownQuality(card.m_uiCardId)));
        row->get<Button>("btn_deal").setTitle(deed);
        row->get<Widget>("btn_deal").onTap(std::move(act));
        return row;
    }

private:
    void show(ECardNation nation) {
        countFragments();
        const std::size_t count = choose(nation);
        panel_.get<Widget>("lbl_empty").setVisible(count == 0);
        fillList(list(), count, makeRow());
        slideRowsIn(list());
    }

    void countFragments() const {
        for (const auto& [label, quality] : {std::pair{"lbl_gold", EQuality::GoldQuality},
                                             {"lbl_orange", EQuality::OrangeQuality},
                                             {"lbl_purple", EQuality::PurpleQuality}})
            panel_.says(label, "%d", getItemNum(getFragmentId(quality)));
    }

    static std::string fragmentPicture(EQuality quality) {
        const char* colour = quality == EQuality::GoldQuality     ? "jin"
                             : quality == EQuality::OrangeQuality ? "cheng"
                                                                  : "zi";
        return std::string("res/gui/daochu/d2/pc_") + colour + "kasuipian.png";
    }

    Widget& panel_;
    NationTabs nations_{panel_.get<Widget>("pl_nations"), [this](ECardNation nation) { show(nation); }};
};

// Heroes to be had for fragments: for those of their quality once they are in the album, and for their own.
class ExchangeTab : public TradeList {
public:
    using TradeList::TradeList;

private:
    enum Way { forFragments = 1, forItsOwn };
    struct Offer {
        CharId card, item;
        std::int64_t count = 0;
        Way way = forFragments;
        bool canPay = false;
    };

    static void addOffer(std::vector<Offer>& offers, const ExchangeRow& row, Way way) {
        const CharId item = way == forFragments ? row.ItemID : row.itemID2;
        const int count = way == forFragments ? row.ItemCounts : row.ItemCounts2;
        const bool isOpen = way == forFragments ? row.Activated1 == 1 && findVolumeForCardID(row.ID)
                                                : row.Activated2 == 0 && getItemNum(item) > 0;
        if (item && count > 0 && isOpen) offers.push_back({row.ID, item, count, way, getItemNum(item) >= count});
    }

    std::size_t choose(ECardNation nation) override {
        offers_.clear();
        for (const ExchangeRow& row : tb::Exchange) {
            const bool isHero = row.EXCHANGE_TYPE == EEXCHANGE_TYPE{} && row.Name != "预留";
            if (!isHero || row.Quality < EQuality::PurpleQuality || !isOf(row.ID, nation)) continue;
            for (const Way way : {forFragments, forItsOwn}) addOffer(offers_, row, way);
        }
        util::powerSort(offers_, util::falling(&Offer::canPay),
                        util::falling([](const Offer& one) { return getCardForID(one.card).Quality; }),
                        util::falling(&Offer::count),
                        util::falling([](const Offer& one) { return getCardForID(one.card).Leader; }),
                        util::falling(&Offer::card), util::rising(&Offer::way));
        return offers_.size();
    }

    Ref<Widget> row(std::size_t index) override {
        const Offer& offer = offers_[index];
        const CharId named = offer.way == forFragments ? getFragmentId(shownQuality(offer.card)) : offer.item;
        Ref<Widget> row = makeTrade({.m_uiCardId = offer.card},
                                    "需要：" + getItem(named).Name + "      x" + std::to_string(offer.count), "兑换",
                                    [offer] { exchange(offer); });
        row->get<Widget>("btn_deal").setBright(offer.canPay);
        if (offer.way == forItsOwn) row->data = offer.item;
        showHeld(*row);
        return row;
    }
    static void showHeld(Widget& row) {
        if (const CharId* item = std::any_cast<CharId>(&row.data)) row.says("lbl_held", "已有:%d", getItemNum(*item));
    }

    void traded() override {
        for (int i = 0; i < list().count(); ++i) showHeld(list().row(i));
    }

    static void exchange(const Offer& one) {
        if (getItemNum(one.item) < one.count) return notice("HARDMSG_0063");
        ask(format(hardCoded("HARDMSG_0070"), {one.count, getItem(one.item).Name}), [one] {
            lr.req(FragmentDeal{0, std::uint32_t(one.card.number()), one.way});
        });
    }

    std::vector<Offer> offers_;
};

// Heroes whom nobody needs become fragments.
class TakeApartTab : public TradeList {
public:
    using TradeList::TradeList;

private:
    static bool isFree(const CardInfo& card) {
        return card.m_iSlotId != 0 && card.m_uiCardLock == 0 && !isCardBattle(card.m_iSlotId);
    }

    std::size_t choose(ECardNation nation) override {
        cards_.clear();
        for (const CardInfo& card : player().m_kCards)
            if (isFree(card) && getCardForID(card.m_uiCardId).Quality >= EQuality::PurpleQuality &&
                isOf(card.m_uiCardId, nation))
                cards_.push_back(card);
        noblestFirst(cards_);
        return cards_.size();
    }

    Ref<Widget> row(std::size_t index) override {
        const CardInfo& card = cards_[index];
        const EQuality quality = shownQuality(card.m_uiCardId);
        std::string gain = "分解可得：" + getItem(getFragmentId(quality)).Name;
        const auto fragments = std::ranges::find_if(tb::Fragment, [&](const FragmentRow& one) {
            return one.CardQuality == quality && one.Lv == card.m_uiCardLv;
        });
        if (fragments != tb::Fragment.end()) gain += "      x" + std::to_string(fragments->DeComposeCounts);
        const bool yields = getFragmentWithSlot(card.m_iSlotId, FragmentUse::decompose).second > 0;
        Ref<Widget> row =
            makeTrade(card, yields ? gain : "不能分解", "分解", [slot = card.m_iSlotId] { takeApart(slot); });
        row->get<Widget>("btn_deal").setBright(yields);
        row->get<Widget>("img_fragment").setVisible(yields);
        return row;
    }

    void traded() override {
        if (std::erase_if(cards_, [](const CardInfo& one) { return !getBagInfo(one.m_iSlotId); }) > 0)
            refillList(list(), cards_.size(), makeRow());
    }

    static void takeApart(int slot) {
        if (!getBagInfo(slot)) return;
        const auto [fragment, count] = getFragmentWithSlot(slot, FragmentUse::decompose);
        if (count == 0) return say("这张卡牌不能分解哦~");
        ask(format("分解后获得%d个%s，确定要分解吗？", {count, getItem(fragment).Name}),
            [slot] { lr.req(FragmentDeal{.eFragmentDisposeType = 1, .uiCardID = std::uint32_t(slot)}); });
    }

    std::vector<CardInfo> cards_;
};

} // namespace

std::unique_ptr<FragmentTrade> makeExchangeTab(Screen& page, Widget& panel) {
    return std::make_unique<ExchangeTab>(page, panel);
}
std::unique_ptr<FragmentTrade> makeTakeApartTab(Screen& page, Widget& panel) {
    return std::make_unique<TakeApartTab>(page, panel);
}
