/*
 * Splits the player's items into stacks for the list, and lets them be used, exchanged or sold.
 * Using and exchanging only send a request; the handlers bound in the constructor refresh the list
 * when the answer reports success. Some items take another way first: a truce may need a yes from
 * a dialog, with truce_ holding the item meanwhile, and harem items open another scene. A sale
 * sends the ticked stacks and ends with its own answer.
 */
#include "core/DF/levels.h"
#include "core/events/bossFragments.h"
#include "core/events/guide.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/bossFragments.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/cards.h"
#include "model/params/bossFragments.h"
#include "model/params/items.h"
#include "screens/bag/BagTab.h"
#include "widgets/ask.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"
#include "widgets/rarity.h"

namespace {
// These are compared with ItemType as a number. Material is 0, which is why the filter for
// everything can't be 0.
constexpr int usable = 1, material = 0, fragment = int(EItemType::IT_SLICE);
} // namespace

// Items in stacks. Some can be used on the spot, and fragments exchanged for what they are pieces of.
class BagItems : public BagTab {
public:
    BagItems(Screen& bag, Widget& panel)
        : BagTab(bag, panel,
                 {{"btn_all", everything},
                  {"btn_usable", usable},
                  {"btn_material", material},
                  {"btn_fragment", fragment}}) {
        // Dialogs above the bag use and exchange things too.
        bag.onReply<BagItemUse>([this](const BagItemUse::Answer& answer) { changed(answer.result); });
        bag.onReply<FragmentDeal>([this](const FragmentDeal::Answer& answer) { changed(answer.result); });
        // Only a yes to the question asked by this tab counts: askAboutTruce() hands over the same
        // tag, "bagLayout". The message doesn't name the item, so it comes from truce_.
        bag.on<MainzhanTag>([this](const MainzhanTag& msg) {
            if (msg.code == 1 && msg.layoutTag == "bagLayout") use(truce_);
        });
    }

private:
    std::vector<Entry> entries(int filter, bool) const override {
        std::vector<Entry> stacks;
        for (const ItemInfo& owned : player().m_kItems) {
            // An owned item without a row in the table is left out; the sort and row() below rely
            // on each id having one.
            const ItemRow* item = tb::Item.find(owned.m_uiItemID);
            if (!item || (filter != everything && int(item->ItemType) != filter)) continue;
            constexpr int mostStacks = 100; // of one item: the last holds whatever is left
            // An AddCount of 0 or less counts as 1. Otherwise a stack would have no size and rest
            // would not shrink.
            const std::int64_t most = std::max(item->AddCount, 1);
            std::int64_t rest = owned.m_uiNum;
            for (int stack = 1; rest > 0; ++stack) {
                // With 250 owned and an AddCount of 99 the stacks are 99, 99 and 52. With an
                // AddCount of 1 there are 99 stacks of 1, and the hundredth takes the other 151.
                // None owned gives no stack.
                const std::int64_t size = stack < mostStacks ? std::min(rest, most) : rest;
                // The price is that of one piece; the total of the sale multiplies it by num.
                stacks.push_back({.id = item->ID, .num = size, .price = item->SellPrice});
                rest -= size;
            }
        }
        const auto type = [](const Entry& e) { return tb::Item[e.id].ItemType; };
        const auto quality = [](const Entry& e) { return tb::Item[e.id].PinZhi; };
        const auto name = [](const Entry& e) { return tb::Item[e.id].Name; };
        util::powerSort(stacks, util::falling(type), util::falling(quality), util::falling(name));
        return stacks;
    }

    Ref<Widget> row(const Entry& entry) override {
        const ItemRow& item = tb::Item[entry.id];
        Ref<Widget> row = buildLayout("res/gui/daochu/beibao_danwei01.json");
        row->get<Widget>("pl_icon").add(getItemNode(item));
        showRarity(row->says("lbl_name", item.Name), EQuality(item.PinZhi));
        row->says("lbl_dec", isSale() ? "" : item.Dec);
        row->says("lbl_num", "x%d", entry.num);
        row->get<Widget>("lbl_price").setVisible(isSale());
        row->says("lbl_price", "售价 %d", entry.price);
        Widget &use = row->get<Widget>("btn_use"), &exchange = row->get<Widget>("btn_exchange");
        // Null for an item that can't be exchanged, so each use of the deal below is guarded.
        const ExchangeRow* deal = heroWuJiangSuiPian(item.ID);
        use.setVisible(!isSale() && int(item.ItemType) == usable);
        exchange.setVisible(!isSale() && deal);
        row->get<Widget>("lbl_need").setVisible(!isSale() && deal);
        constexpr double wholeRow = 470; // where no button stands beside it
        // Has to come after both setVisible calls, since it asks the buttons whether they show.
        if (!use.isVisible() && !exchange.isVisible()) row->get<Widget>("lbl_dec").place().width = wholeRow;
        if (deal) row->says("lbl_need", "需%d个", deal->ItemCounts2);
        // The handler keeps references to the table row and to the button, not copies, so both
        // must still be there when the press comes.
        onPress(use, [this, &item, &use] { this->use(item, use); });
        if (deal) exchange.onTap([this, deal] { this->exchange(*deal); });
        return row;
    }

    void touched(const Entry& entry) override { popUp("itemInfo", ItemDetails{entry.id}); }

    // ---- using ----------------------------------------------------------------------------------------------------
    void use(const ItemRow& item, Widget& button) {
        // The order matters. A truce while boss time remains is asked about first, and a harem
        // item leaves for its scene; neither sends the guide message or a request from here. A
        // missing related item is found only after the guide message has gone out.
        constexpr int forHarem = 5;
        if (isTruce(item.ID) && roleDate->iBossRemainTime > 0) return askAboutTruce(item.ID);
        if (item.BelongTo == forHarem) return openHarem();
        game.dispatch(GuideBtnMsg{&button, &bag()});
        bag().after(1, [this] { offerLessonNow(bag()); });
        // An item with a relatedID can be used only while at least one of that other item is
        // owned. It is named to the player if it is missing.
        if (item.relatedID && getItemNum(item.relatedID) == 0) return say("缺少%s", getItem(item.relatedID).Name);
        use(item.ID);
    }
    void use(CharId item) {
        // Uses one piece, whatever the size of the stack. The callback is empty because the reply
        // handler in the constructor does the refresh.
        bag().send(BagItemUse{item, 1}, [](const BagItemUse::Answer&) {});
    }
    void changed(int result) {
        // Any result but 0 leaves the list as it is.
        if (result == 0) refresh();
    }

    void askAboutTruce(CharId item) {
        // Must be stored before the dialog opens, as its answer brings no item back.
        truce_ = item;
        popUp("BossMianZhanTiShiLayout", TruceQuestion{"HARDMSG_0121", "bagLayout"}, Layers::dialog);
    }

    static void openHarem() {
        if (getPlayerLv() < DF::LEVEL_LIMIT_HAREM) return notice("HARDMSG_0002", DF::LEVEL_LIMIT_HAREM);
        pages::pushScene("haremScene");
    }

    void exchange(const ExchangeRow& deal) {
        // itemID2 is what is paid, and ItemCounts2 how many of it. If a deal needs 30, then 29 end
        // in the notice and 30 go on to the question.
        if (getItemNum(deal.itemID2) < deal.ItemCounts2) return notice("HARDMSG_0063");
        constexpr int exchanges = 0, ownFragments = 2;
        ask(
            format(hardCoded("HARDMSG_0070"), {deal.ItemCounts2, getItem(deal.itemID2).Name}),
            [id = deal.ID] {
                // The id is captured by value, so the request doesn't depend on the deal still
                // being there after the question. The list follows through the FragmentDeal
                // handler.
                lr.req(FragmentDeal{exchanges, id.number(), ownFragments});
            },
            {}, "DuiHuanSuiPian");
    }

    // ---- selling --------------------------------------------------------------------------------------------------
    void sell(const std::vector<Entry>& chosen) override {
        BagItemSell request{.iSize = int(chosen.size())};
        // One pair for each stack, so an id can occur several times, and iSize counts stacks, not
        // pieces.
        for (const Entry& entry : chosen) request.acData.push_back({entry.id, entry.num});
        bag().send(request, [this](const BagItemSell::Answer& answer) {
            notice("BagItemSell", answer.uiGold.value_or(0));
            endSale();
        });
    }

    int limit() const override { return getItemBagLimit(); }
    // The sale keeps the current filter, and pressing a filter button during it ends it.
    bool sellsAll() const override { return false; }
    bool slidesIn() const override { // lessons of this level may point at a row, which stands still then
        constexpr int taughtAt = 14;
        // Camp 0 is the leader, whose level decides here.
        return getCampLv(0) != taughtAt;
    }

    CharId truce_{}; // waits for the player's yes
};

std::unique_ptr<BagTab> makeBagItems(Screen& bag, Widget& panel) { return std::make_unique<BagItems>(bag, panel); }
