#include "model/params/formations.h"

#include "model/inventory.h"
#include "tests/pages/sample.h"

namespace {

// The leader and the first two of the player's cards, one of them as a substitute.
EditedLineUp lineUp() {
    EditedLineUp edited{.troop = std::make_shared<StoredFormation>(getBuZhenTab("sample"))};
    for (int nation = 1; nation <= 9; ++nation) edited.nationTab.push_back(ECardNation(nation));
    const auto& cards = player().m_kCards;
    if (cards.size() > 2) {
        edited.troop->kCamp[1].uiCardSlot = cards[1].m_iSlotId;
        edited.troop->kBackup[0].uiCardSlot = cards[2].m_iSlotId;
    }
    return edited;
}

} // namespace

SAMPLE(shangZhenLayout) { return LineUpPlace{lineUp()}; }
SAMPLE(tibuLayout) { return LineUpSubstitutes{lineUp(), true}; }
SAMPLE(BuZhenTiBuLayout) { return LineUpSubstitutes{lineUp()}; }
SAMPLE(MiGongTiBuLayout) { return LineUpSubstitutes{lineUp()}; }
