#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/util.h"
#include "engine/base/format.h"
#include "engine/ui/Layout.h"
#include "model/album.h"
#include "model/formations.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "screens/workshop/WorkshopTab.h"
#include "tables/Exchange.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/ask.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

using namespace gameUtil;

namespace {

constexpr const char* nationButtons[] = {"btn_none", "btn_huang", "btn_shu", "btn_dong", "btn_ye", "btn_wei", "btn_wu"};
constexpr ECardNation nations[] = {ECardNation::None, ECardNation::HuangJin, ECardNation::ShuGuo, ECardNation::DongZhuo,
                                   ECardNation::Ye,   ECardNation::WeiGuo,   ECardNation::WuGUO};

// A list of cards by nation, with the fragments that the player holds above it.
class NationList : public FragmentTrade {
public:
    NationList(Screen& page, Widget& panel) : panel_(panel) {
        page.onReply<FragmentDeal>([this](const FragmentDeal::Answer& answer) {
            if (answer.result == 0 && panel_.isVisible()) nations_.choose(nations_.chosen());
        });
    }
    void open(bool on) override {
        panel_.setVisible(on);
        if (on) nations_.choose(0);
    }

protected:
    virtual void show(ECardNation nation) = 0;
    static bool isOf(CharId card, ECardNation nation) {
        return nation == ECardNation::None || getCardForID(card).CardNation == nation;
    }
    void fill(std::size_t count, MakeRow row) {
        panel_.says("lbl_fragments", "紫色碎片 %d   橙色碎片 %d   金色碎片 %d", getItemNum("I039"_id),
                    getItemNum("I040"_id), getItemNum("I041"_id));
        panel_.get<Widget>("lbl_empty").setVisible(count == 0);
        fillList(panel_.get<ListView>("lvw_cards"), count, std::move(row));
    }
    static Ref<Widget> row(const CardInfo& card, const std::string& price, const char* deed,
                           std::function<void()> act) {
        Ref<Widget> row = buildLayout("res/gui/daochu/suipian_danwei.json");
        row->get<Widget>("pl_icon").add(
            getMinCardNode(getCardForID(card.m_uiCardId), card.m_uiCardLv, {.isTouchable = true}));
        row->says("lbl_name", getCardForID(card.m_uiCardId).Name);
        row->says("lbl_price", price);
        row->get<Button>("btn_deal").setTitle(deed);
        Screen::bind(row->get<Widget>("btn_deal"), std::move(act));
        return row;
    }

private:
    Widget& panel_;
    ChoiceGroup nations_{
        panel_, {std::begin(nationButtons), std::end(nationButtons)}, [this](int index) { show(nations[index]); }};
};

// Heroes to be had for fragments: for those of their quality once they are in the album, and for their own.
class ExchangeTab : public NationList {
public:
    using NationList::NationList;

private:
    struct Offer {
        CharId card, item;
        std::int64_t count = 0;
        int way = 1;
        bool canPay = false;
    };

    static void addOffer(std::vector<Offer>& offers, const ExchangeRow& row, int way) {
        const CharId item = way == 1 ? row.ItemID : row.itemID2;
        const int count = way == 1 ? row.ItemCounts : row.ItemCounts2;
        const bool isOpen =
            way == 1 ? row.Activated1 == 1 && findVolumeForCardID(row.ID) : row.Activated2 == 0 && getItemNum(item) > 0;
        if (item && count > 0 && isOpen) offers.push_back({row.ID, item, count, way, getItemNum(item) >= count});
    }

    void show(ECardNation nation) override {
        std::vector<Offer> offers;
        for (const ExchangeRow& row : tb::Exchange) {
            const bool isHero = row.EXCHANGE_TYPE == EEXCHANGE_TYPE{} && row.Name != "预留";
            if (!isHero || row.Quality < EQuality::PurpleQuality || !isOf(row.ID, nation)) continue;
            for (const int way : {1, 2}) addOffer(offers, row, way);
        }
        util::powerSort(offers, util::falling(&Offer::canPay),
                        util::falling([](const Offer& one) { return getCardForID(one.card).Quality; }),
                        util::falling(&Offer::count),
                        util::falling([](const Offer& one) { return getCardForID(one.card).Leader; }),
                        util::falling(&Offer::card));
        fill(offers.size(), [offers](std::size_t i) {
            const Offer& one = offers[i];
            Ref<Widget> line =
                row({.m_uiCardId = one.card}, "需要：" + getItem(one.item).Name + " x" + std::to_string(one.count),
                    "兑换", [one] { exchange(one); });
            line->get<Widget>("btn_deal").setBright(one.canPay);
            return line;
        });
    }

    static void exchange(const Offer& one) {
        if (getItemNum(one.item) < one.count) return notice("HARDMSG_0063");
        ask(format(hardCoded("HARDMSG_0070"), {one.count, getItem(one.item).Name}), [one] {
            lr.req(FragmentDeal{0, std::uint32_t(one.card.number()), one.way});
        });
    }
};

// Heroes whom nobody needs become fragments.
class TakeApartTab : public NationList {
public:
    using NationList::NationList;

private:
    void show(ECardNation nation) override {
        std::vector<CardInfo> cards;
        for (const CardInfo& card : player().m_kCards)
            if (card.m_iSlotId != 0 && card.m_uiCardLock == 0 && !isCardBattle(card.m_iSlotId) &&
                getCardForID(card.m_uiCardId).Quality >= EQuality::PurpleQuality && isOf(card.m_uiCardId, nation))
                cards.push_back(card);
        util::powerSort(cards, util::falling([](const CardInfo& one) { return getCardForID(one.m_uiCardId).Quality; }),
                        util::falling(&CardInfo::m_uiCardLv),
                        util::falling([](const CardInfo& one) { return getCardForID(one.m_uiCardId).Leader; }),
                        util::falling(&CardInfo::m_uiCardId));
        fill(cards.size(), [cards](std::size_t i) {
            const auto [fragment, count] = getFragmentWithSlot(cards[i].m_iSlotId, FragmentUse::decompose);
            const std::string gain = count > 0 ? getItem(fragment).Name + " x" + std::to_string(count) : "无";
            return row(cards[i], "分解可得：" + gain, "分解", [slot = cards[i].m_iSlotId] { takeApart(slot); });
        });
    }

    static void takeApart(int slot) {
        const auto [fragment, count] = getFragmentWithSlot(slot, FragmentUse::decompose);
        if (count == 0) return notice("HARDMSG_0071");
        ask(format(hardCoded("HARDMSG_0069"), {count, getItem(fragment).Name}),
            [slot] { lr.req(FragmentDeal{.eFragmentDisposeType = 1, .uiCardID = std::uint32_t(slot)}); });
    }
};

} // namespace

std::unique_ptr<FragmentTrade> makeExchangeTab(Screen& page, Widget& panel) {
    return std::make_unique<ExchangeTab>(page, panel);
}
std::unique_ptr<FragmentTrade> makeTakeApartTab(Screen& page, Widget& panel) {
    return std::make_unique<TakeApartTab>(page, panel);
}
