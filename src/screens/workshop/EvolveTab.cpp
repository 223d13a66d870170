#include "core/DF/levels.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "model/formations.h"
#include "model/growth.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/params/workshop.h"
#include "screens/workshop/WorkshopTab.h"
#include "widgets/ask.h"
#include "widgets/canPay.h"
#include "widgets/icons.h"

#include <algorithm>

using namespace gameUtil;

// Raises the level of a hero: up to +11 each step uses up another card, from there on red heroes take items.
class EvolveTab : public CardWork {
public:
    EvolveTab(Screen& page, Widget& panel) : CardWork(page, panel, "进化") {
        page.onReply<CardLvUp>([this](const CardLvUp::Answer& answer) { grown(answer.result); });
        page.onReply<HongKaShengJi>([this](const HongKaShengJi::Answer& answer) {
            if (answer.result == 0) grown(0);
        });
    }

    void choose(std::int64_t slot) override {
        slot_ = int(slot);
        material_ = emptySlot;
        refresh();
    }
    void pick() const override { pages::push("selectCompose", WorkshopCardPicker{Workshop::evolve}); }

    void refresh() override {
        clear();
        const CardInfo* card = getBagInfo(slot_);
        if (!card) return suggest();
        layOut(iconOf(*card));
        allow(isCanEvolveUp(slot_));
        if (const std::vector<Cost> price = getRedStep(slot_); !price.empty()) return showRedStep(*card, price);
        showMaterials(*card, getEvolveMaterial(slot_));
    }

private:
    void grown(int result) {
        if (result != 0) return lr.tellRefusal(result);
        material_ = emptySlot;
        refresh();
        celebrate();
        if (const CardInfo* card = getBagInfo(slot_))
            say("进化成功！" + getCardForID(card->m_uiCardId).Name + " +" + std::to_string(card->m_uiCardLv));
    }

    // The first six who can grow now.
    void suggest() {
        panel().says("lbl_facts", hardCoded("HARDMSG_0008"));
        std::vector<CardInfo> cards = player().m_kCards;
        util::powerSort(cards, util::falling([](const CardInfo& one) { return getCardForID(one.m_uiCardId).Quality; }),
                        util::falling(&CardInfo::m_uiCardLv),
                        util::falling([](const CardInfo& one) { return getCardForID(one.m_uiCardId).Leader; }),
                        util::falling(&CardInfo::m_uiCardId));
        int listed = 0;
        for (const CardInfo& card : cards)
            if (listed < 6 && isCanEvolveUp(card.m_iSlotId)) {
                offer(iconOf(card), [this, slot = card.m_iSlotId] { choose(slot); });
                ++listed;
            }
    }

    // ---- by other cards -------------------------------------------------------------------------------------------

    void showMaterials(const CardInfo& card, const std::vector<CardInfo>& materials) {
        if (card.m_uiCardLv >= DF::LEVEL_LIMIT_MAX_CARDLV)
            return panel().says("lbl_facts", hardCoded("HARDMSG_0023")), void();
        if (materials.empty()) return panel().says("lbl_facts", hardCoded("HARDMSG_0022")), void();
        const bool isThere = std::ranges::count(materials, material_, &CardInfo::m_iSlotId) > 0;
        if (!isThere) material_ = materials.front().m_iSlotId;
        for (const CardInfo& one : materials) {
            const Ref<Widget> icon = iconOf(one);
            icon->setGrey(one.m_iSlotId != material_);
            offer(icon, [this, slot = one.m_iSlotId] {
                material_ = slot;
                refresh();
            });
        }
        need(iconOf(*getBagInfo(material_)));
        panel().says("lbl_facts", "+%d  →  +%d", card.m_uiCardLv, evolveCard(slot_));
        panel().says("lbl_gold", "%d", getUpgradeGold(slot_, evolveCard(slot_)));
        const auto [fragment, count] = getFragmentWithSlot(material_, FragmentUse::evolveReturn);
        if (count > 0) panel().says("lbl_held", "返还碎片 %d", count);
    }

    void work() override {
        if (!getBagInfo(slot_) || !isCanEvolveUp(slot_)) return;
        if (const std::vector<Cost> price = getRedStep(slot_); !price.empty()) return growByItems(price);
        if (!canPay(Coin::gold, getUpgradeGold(slot_, evolveCard(slot_)))) return;
        const CardInfo* material = getBagInfo(material_);
        if (!material) return;
        const auto grow = [slot = slot_, used = material_] { lr.req(CardLvUp{slot, used}); };
        if (isCardBattle(material_)) return freeFirst({material_}, grow);
        if (getBagInfo(slot_)->m_uiCardLv >= material->m_uiCardLv) return grow();
        ask(hardCoded("HARDMSG_0097"), grow);
    }

    // ---- red heroes -----------------------------------------------------------------------------------------------

    void showRedStep(const CardInfo& card, const std::vector<Cost>& price) {
        const bool isRed = getCardForID(card.m_uiCardId).Quality == EQuality::RedQuality;
        panel().says("lbl_facts", isRed ? "+%d  →  +%d" : "+%d  →  红色 +%d", card.m_uiCardLv,
                     isRed ? card.m_uiCardLv + 1 : 0);
        for (const Cost& cost : price) {
            if (cost.tType == DF::MAILATTACHTYPE::SAT_GOLD_GIFT) panel().says("lbl_gold", "%d", cost.num);
            if (cost.tType != DF::MAILATTACHTYPE::SAT_ITEM_GIFT) continue;
            const Ref<Widget> icon =
                getItemNode(getItem(cost.id), {.count = cost.num, .showsName = true, .isTouchable = true});
            if (getItemNum(cost.id) < cost.num) stamp(*icon, lacks);
            need(icon);
        }
    }

    void growByItems(const std::vector<Cost>& price) const {
        for (const Cost& cost : price) {
            if (cost.tType == DF::MAILATTACHTYPE::SAT_DIAMOND_GIFT && player().m_uiMoney < cost.num)
                return say("钻石不足");
            if (cost.tType == DF::MAILATTACHTYPE::SAT_GOLD_GIFT && player().m_uiGold < cost.num) return say("金币不足");
        }
        lr.req(HongKaShengJi{slot_});
    }

    int slot_ = emptySlot, material_ = emptySlot;
};

std::unique_ptr<CardWork> makeEvolveTab(Screen& page, Widget& panel) {
    return std::make_unique<EvolveTab>(page, panel);
}
