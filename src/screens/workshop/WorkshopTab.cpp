#include "screens/workshop/WorkshopTab.h"

#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/pages.h"
#include "model/formations.h"
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "widgets/RewardStrip.h"
#include "widgets/ask.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

void CardWork::tellLesson(Widget& pressed) const { game.dispatch(GuideBtnMsg{&pressed, &page_}); }
void CardWork::openPicker(Workshop::Tab work) {
    tellLesson(panel().get<Widget>("img_add"));
    const auto choose = [this, here = Weak<Screen>(&page_)](std::int64_t card) {
        if (here) this->choose(card);
    };
    pages::push("selectCompose", WorkshopCardPicker{work, choose});
}

Ref<Widget> CardWork::iconOf(const CardInfo& card, bool showsName) {
    constexpr double side = 28;
    Ref<Widget> icon = getMinCardNode(getCardForID(card.m_uiCardId), card.m_uiCardLv, {.showsName = showsName});
    const auto mark = [&icon](const char* picture, double top) {
        icon->add(make<Image>(picture), 19).place() = {.left = 3, .top = top, .width = side, .height = side};
    };
    if (card.m_iSlotId != emptySlot && isCardBattle(card.m_iSlotId)) mark("res/gui/look/zaizhen.png", 32);
    if (card.m_uiCardLock != 0) mark("res/gui/daochu/d2/pc_suotou02.png", 60);
    return icon;
}

Ref<Widget> CardWork::bigCardOf(const CardInfo& card) {
    const CardRow& kind = getCardForID(card.m_uiCardId);
    const bool isRed = kind.Quality == EQuality::RedQuality;
    Ref<Widget> node = getBigCardNode(kind, card.m_uiCardLv, isRed ? BigCard::plain : BigCard::withLevel);
    if (isRed) addHongKaMinLvIcon(*node, card.m_uiCardLv, {214, 322});
    return node;
}

void CardWork::layOutCard(const CardInfo& card) {
    const Ref<Widget> picture = bigCardOf(card);
    onPress(*picture, [this] { pick(); });
    layOut(picture);
}

void CardWork::showRefund(const std::vector<ItemInfo>& fragments) const {
    Panel& refund = panel().get<Panel>("pl_refund");
    refund.removeChildren();
    Rewards rewards;
    for (const ItemInfo& one : fragments)
        if (one.m_uiNum > 0) rewards.push_back({.kind = RewardKind::item, .id = one.m_uiItemID, .num = one.m_uiNum});
    if (rewards.empty()) return;
    refund.add(make<Text>("返还", TextStyle{.size = 20, .color = Color::hex(0x7A5C3A)}));
    refund.add(make<RewardStrip>(rewards, RewardStrip::Look{.icon = 30}));
}

void CardWork::play(const Ref<Node>& show) {
    show_ = show;
    page_.add(show, Layers::page);
}

void CardWork::freeFirst(const std::vector<int>& slots, std::function<void()> then) {
    const auto isUsed = [&slots](int slot) { return std::ranges::count(slots, slot) > 0; };
    CardBattle request;
    for (int camp = 0; camp < int(player().m_kCamp.size()); ++camp)
        if (isUsed(player().m_kCamp[std::size_t(camp)].m_uiCardIndex))
            request.akCardSetOutInfo.push_back({camp, emptySlot, 0});
    for (const BackupCamp& place : player().m_kBackupCamp)
        if (isUsed(place.cardSlot)) request.akCardSetOutInfo.push_back({place.index, emptySlot, 1});
    if (request.akCardSetOutInfo.empty()) return then();
    request.uiSize = int(request.akCardSetOutInfo.size());
    ask("素材中有上阵的卡牌，确定要使用吗？", [this, request, then = std::move(then)] {
        page_.send(request, [then](const CardBattle::Answer&) { then(); });
    });
}
