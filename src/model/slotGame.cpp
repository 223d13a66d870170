/*
 * Picks the level 1 Harem rows without a nation, and turns a spin's answer into reels, one
 * repeated beauty and her count.
 */
#include "model/slotGame.h"

#include "tables/Harem.h"

#include <algorithm>

std::vector<CharId> beautiesOnReels() {
    std::vector<CharId> cards;
    for (const HaremRow& row : tb::Harem)
        if (row.Level == 1 && row.CardNation == ECardNation::None) cards.push_back(row.CardID);
    return cards;
}

SlotResult::SlotResult(const HaremShakeMsg::Answer& answer) {
    for (std::size_t i = 0; i < std::min(shown.size(), answer.ShakeRet.size()); ++i)
        if (const auto& reel = answer.ShakeRet[i]; reel.size() >= 3) shown[i] = {CharId(reel[1]), reel[2] == 1};
    // Only a second appearance matches: A B B A sets B, then A, who stays; a third changes
    // nothing.
    for (auto reel = shown.begin(); reel != shown.end(); ++reel)
        if (reel->beauty && std::ranges::count(shown.begin(), reel, reel->beauty, &Reel::beauty) == 1)
            paired = reel->beauty;
    if (paired) count = int(std::ranges::count(shown, paired, &Reel::beauty));
}
