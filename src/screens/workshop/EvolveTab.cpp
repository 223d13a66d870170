#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/events/player.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/formations.h"
#include "model/growth.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/params/workshop.h"
#include "model/qualities.h"
#include "screens/workshop/WorkshopTab.h"
#include "screens/workshop/shows.h"
#include "widgets/altar.h"
#include "widgets/ask.h"
#include "widgets/canPay.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

// Raises the level of a hero: up to +11 each step uses up another card, from there on red heroes take items. The hero
// stands on the left as he is, on the right as he will be.
class EvolveTab : public CardWork {
public:
    EvolveTab(Screen& page, Widget& panel) : CardWork(page, panel, "进化") {
        page.on<CardsChanged>([this](const CardsChanged&) { // others take the slots of who is gone
            for (int* slot : {&slot_, &material_})
                if (!getBagInfo(*slot)) *slot = emptySlot;
        });
    }

    void choose(std::int64_t slot) override {
        slot_ = int(slot);
        material_ = emptySlot;
        refresh();
    }
    void pick() override { openPicker(Workshop::evolve); }

    void refresh() override {
        if (isPlaying()) return;
        clear();
        enable(false);
        materials_.clear();
        after_.removeChildren();
        showRefund({});
        for (Widget* card : {&before_, &after_}) card->setOpacity(card == &before_ ? 255 : preview);
        const CardInfo* card = getBagInfo(slot_);
        standApart(card ? way_ : Vec2{});
        panel().get<Widget>("img_arrow").setVisible(card);
        if (!card) return suggest();
        offer(iconOf(*card));
        layOutCard(*card);
        after_.add(bigCardOf(grownCard(slot_)));
        enable(isCanEvolveUp(slot_));
        if (const std::vector<Cost> price = getRedStep(slot_); !price.empty()) return showItems(price);
        showMaterials(*card);
    }

private:
    static constexpr double preview = 170;

    // On a tall screen he stands above the hero he will be, and both are larger.
    Vec2 wayApart() {
        Widget& scene = panel().get<Widget>("pl_scene");
        const Size room = scene.parent()->size();
        if (room.height < 1.3 * room.width) return {148, 0};
        scene.setSize({300, 620});
        fitScene(scene);
        panel().get<Widget>("img_arrow").setRotation(90);
        return {0, -152};
    }
    void standApart(Vec2 way) {
        const auto stand = [](Widget& widget, Vec2 point) {
            widget.place().centreX = point.x;
            widget.place().centreY = point.y;
        };
        for (const char* part : {"pl_altar", "btn_choose"}) stand(panel().get<Widget>(part), way * -1);
        stand(after_, way);
    }

    // The first six who can grow now.
    void suggest() {
        panel().says("lbl_facts", "请主人选择要进化的卡牌");
        int listed = 0;
        for (const CardInfo& card : candidates()) {
            if (!isCanEvolveUp(card.m_iSlotId)) continue;
            const Ref<Widget> icon = iconOf(card);
            icon->tag = card.m_iSlotId; // a lesson points at it
            stamp(*icon, canGrow);
            offer(icon, [this, slot = card.m_iSlotId, icon = icon.get()] {
                tellLesson(*icon);
                choose(slot);
                offerLessonNow(page());
            });
            if (++listed == 6) return;
        }
    }

    static std::vector<CardInfo> candidates() {
        std::vector<CardInfo> cards = player().m_kCards;
        noblestFirst(cards);
        constexpr int firstGrowth = 10609; // the lesson in which this hero grows
        if (GuideStep::stored() == firstGrowth)
            if (const auto pupil = std::ranges::find(cards, "W126"_id, &CardInfo::m_uiCardId); pupil != cards.end())
                std::iter_swap(cards.begin(), pupil);
        return cards;
    }

    // ---- by other cards -------------------------------------------------------------------------------------------

    void showMaterials(const CardInfo& card) {
        const std::vector<CardInfo> cards = getEvolveMaterial(slot_);
        panel().says("lbl_gold", "%d", getUpgradeGold(slot_, evolveCard(slot_)));
        if (card.m_uiCardLv >= DF::LEVEL_LIMIT_MAX_CARDLV) {
            panel().says("lbl_facts", "卡牌已升级到满级");
            return;
        }
        if (cards.empty()) return showNeeded(card);
        panel().says("lbl_facts", "选择用来进化的卡牌");
        if (std::ranges::count(cards, material_, &CardInfo::m_iSlotId) == 0) material_ = cards.front().m_iSlotId;
        constexpr std::size_t atOnce = 7;
        fillList(
            materials_, cards.size(), [this, cards](std::size_t i) { return materialIcon(cards[i]); }, atOnce);
        showReturn();
    }

    Ref<Widget> materialIcon(const CardInfo& card) {
        Ref<Widget> icon = iconOf(card);
        icon->data = card.m_iSlotId;
        tint(*icon);
        onRowPress(*icon, [this, slot = card.m_iSlotId] {
            material_ = slot;
            for (int i = 0; i < materials_.count(); ++i) tint(materials_.row(i));
            showReturn();
        });
        return icon;
    }
    void tint(Widget& icon) const {
        const bool isChosen = std::any_cast<int>(icon.data) == material_;
        icon.setColor(isChosen ? Color{255, 255, 255} : Color{125, 125, 125});
    }

    void showReturn() const {
        const auto [fragment, count] = getFragmentWithSlot(material_, FragmentUse::evolveReturn);
        showRefund({{fragment, count}});
    }

    // From +5 on only the same hero helps.
    void showNeeded(const CardInfo& card) {
        panel().says("lbl_facts", "缺少同品质的卡牌");
        if (card.m_uiCardLv < DF::LEVEL_LIMIT_MID_CARDLV || slot_ == 0) return;
        panel().says("lbl_facts", "需要同名卡牌");
        const int lv = card.m_uiCardLv + 1 == DF::LEVEL_LIMIT_MAX_CARDLV ? DF::LEVEL_LIMIT_MID_CARDLV + 1 : 0;
        const Ref<Widget> needed =
            getMinCardNode(getCardForID(card.m_uiCardId), lv, {.showsName = true, .isTouchable = true});
        stamp(*needed, lacks);
        need(needed);
    }

    // ---- by items -------------------------------------------------------------------------------------------------

    void showItems(const std::vector<Cost>& price) {
        panel().says("lbl_facts", "进化所需材料");
        for (const Cost& cost : price) {
            if (cost.tType == DF::MAILATTACHTYPE::SAT_GOLD_GIFT) panel().says("lbl_gold", "%d", cost.num);
            if (cost.tType != DF::MAILATTACHTYPE::SAT_ITEM_GIFT) continue;
            const Ref<Widget> icon =
                getItemNode(getItem(cost.id), {.count = cost.num, .showsName = true, .isTouchable = true});
            if (getItemNum(cost.id) < cost.num) stamp(*icon, lacks);
            need(icon);
        }
    }

    // ---- the work -------------------------------------------------------------------------------------------------

    void work() override {
        if (!getBagInfo(slot_) || !isCanEvolveUp(slot_)) return;
        if (const std::vector<Cost> price = getRedStep(slot_); !price.empty()) return growByItems(price);
        if (!canPay(Coin::gold, getUpgradeGold(slot_, evolveCard(slot_)))) return;
        tellLesson(panel().get<Widget>("btn_work"));
        const CardInfo* material = getBagInfo(material_);
        if (!material) return;
        const auto grow = [this, slot = slot_, used = material_] {
            page().send(CardLvUp{slot, used}, [this](const CardLvUp::Answer& answer) {
                celebrate(answer.iStuffSlot, {answer.fragmentId, answer.fragmentNum});
            });
        };
        if (isCardBattle(material_)) return freeFirst({material_}, grow);
        if (getBagInfo(slot_)->m_uiCardLv >= material->m_uiCardLv) return grow();
        ask("素材的等级比卡牌还高，确定要使用吗？", grow);
    }

    void growByItems(const std::vector<Cost>& price) {
        tellLesson(panel().get<Widget>("btn_work"));
        const auto isShort = [&price](DF::MAILATTACHTYPE coin, std::int64_t owned) {
            return std::ranges::any_of(price, [&](const Cost& cost) { return cost.tType == coin && owned < cost.num; });
        };
        if (isShort(DF::MAILATTACHTYPE::SAT_DIAMOND_GIFT, player().m_uiMoney)) return say("钻石不足");
        if (isShort(DF::MAILATTACHTYPE::SAT_GOLD_GIFT, player().m_uiGold)) return say("金币不足");
        page().send(HongKaShengJi{slot_}, [this](const HongKaShengJi::Answer&) { celebrate(emptySlot, {}); });
    }

    void celebrate(int material, const ItemInfo& fragment) { // without one he grew by items
        Growth growth{.before = &before_, .after = &after_, .isRed = material == emptySlot};
        for (const Ref<Node>& item : panel().get<Widget>("pl_needs").children())
            growth.materials.push_back(dynamic_cast<Widget*>(item.get()));
        for (int i = 0; i < materials_.count(); ++i) {
            if (std::any_cast<int>(materials_.row(i).data) != material) continue;
            listViewMoveToItem(materials_, i);
            growth.materials.push_back(&materials_.row(i));
        }
        play(makeEvolveShow(growth, [this, fragment] {
            offerLessonNow(page());
            refresh();
            tellGrowth(fragment);
        }));
    }

    // A hero who has become another says so himself.
    void tellGrowth(const ItemInfo& fragment) const {
        const CardInfo* card = getBagInfo(slot_);
        if (!card || card->m_uiCardLv == 0) return;
        pages::show(
            "evolvePoint",
            Evolved{
                .card = *card, .skill = skillOpenedBy(*card), .fragment = fragment, .rank = cardRankWithSlot(slot_)},
            Layers::page);
    }

    static CharId skillOpenedBy(const CardInfo& card) {
        const std::vector<CharId>& skills = getCardForID(card.m_uiCardId).Skills;
        const std::size_t skill = card.m_uiCardLv == 1 ? 1 : card.m_uiCardLv == 3 ? 2 : card.m_uiCardLv == 5 ? 3 : 0;
        return skill > 0 && skill < skills.size() ? skills[skill] : CharId{};
    }

    int slot_ = emptySlot, material_ = emptySlot;
    Widget &before_ = panel().get<Widget>("pl_centre"), &after_ = panel().get<Widget>("pl_after");
    const Vec2 way_ = wayApart(); // from the middle to the hero he will be
    ListView& materials_ = panel().get<ListView>("lvw_materials");
};

std::unique_ptr<CardWork> makeEvolveTab(Screen& page, Widget& panel) {
    return std::make_unique<EvolveTab>(page, panel);
}
