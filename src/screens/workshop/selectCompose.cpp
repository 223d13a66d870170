#include "core/events/equipment.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/ui/Layout.h"
#include "model/growth.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/params/workshop.h"
#include "tables/Compose.h"
#include "widgets/Screen.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

using namespace gameUtil;

// Whom to make, or whom to let grow: those for whom it can be done now come first.
class selectCompose : public Screen {
public:
    using Param = WorkshopCardPicker;

    explicit selectCompose(const Param& param = {}) : Screen("res/gui/daochu/xuanzecailiao.json"), param_(param) {
        leaves("btn_back");
        std::vector<Entry> entries = param.tag == Workshop::compose ? recipes() : owned();
        util::powerSort(entries, util::falling(&Entry::isReady),
                        util::falling([](const Entry& one) { return getCardForID(one.card.m_uiCardId).Quality; }),
                        util::falling([](const Entry& one) { return one.card.m_uiCardLv; }),
                        util::falling([](const Entry& one) { return getCardForID(one.card.m_uiCardId).Leader; }),
                        util::falling([](const Entry& one) { return one.card.m_uiCardId; }));
        get<Widget>("lbl_empty").setVisible(entries.empty());
        ListView& list = get<ListView>("lvw_cards");
        fillList(list, entries.size(), [this, entries](std::size_t i) { return row(entries[i]); });
        btnActionThree(list);
    }

private:
    struct Entry {
        std::uint32_t id = 0; // what the workshop hears: a card's id, or its slot
        CardInfo card{};
        bool isReady = false;
    };

    static std::vector<Entry> recipes() {
        std::vector<Entry> entries;
        if (!QueryComposeCardData) return entries;
        for (const ComposableCard& one : QueryComposeCardData->kComCard)
            if (const ComposeRow* recipe = tb::Compose.find(one.uiCardID); recipe && recipe->Activated != 0)
                entries.push_back({std::uint32_t(one.uiCardID.number()), {.m_uiCardId = one.uiCardID}, one.bCan == 1});
        return entries;
    }
    static std::vector<Entry> owned() {
        std::vector<Entry> entries;
        for (const CardInfo& card : player().m_kCards)
            if (card.m_iSlotId != 0 && getCardForID(card.m_uiCardId).Quality >= EQuality::BlueQuality)
                entries.push_back({std::uint32_t(card.m_iSlotId), card, isCanEvolveUp(card.m_iSlotId)});
        return entries;
    }

    Ref<Widget> row(const Entry& entry) {
        Ref<Widget> row = buildLayout("res/gui/daochu/suipian_danwei.json");
        const CardRow& card = getCardForID(entry.card.m_uiCardId);
        row->get<Widget>("pl_icon").add(getMinCardNode(card, entry.card.m_uiCardLv, {.isTouchable = true}));
        row->says("lbl_name", card.Name);
        const bool composes = param_.tag == Workshop::compose;
        row->says("lbl_price", entry.isReady ? (composes ? "可以合成" : "可以进化") : "缺少材料");
        row->get<Button>("btn_deal").setTitle("选择");
        bind(row->get<Widget>("btn_deal"), [this, id = entry.id] {
            game.dispatch(SelectCompose{id, param_.tag});
            leave();
        });
        return row;
    }

    const Param param_;
};

PAGE(selectCompose)
