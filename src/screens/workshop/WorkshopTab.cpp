#include "screens/workshop/WorkshopTab.h"

#include "core/hardCoded.h"
#include "model/formations.h"
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "widgets/ask.h"
#include "widgets/icons.h"

#include <algorithm>

using namespace gameUtil;

Ref<Widget> CardWork::iconOf(const CardInfo& card, bool showsName) {
    return getMinCardNode(getCardForID(card.m_uiCardId), card.m_uiCardLv, {.showsName = showsName});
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
    ask(hardCoded("HARDMSG_0040"), [this, request, then = std::move(then)] {
        page_.send(request, [then](const CardBattle::Answer&) { then(); });
    });
}
