/*
 * Opens the troop page for the harem, with the player's saved troop or an empty one brought to the
 * shape that the page needs.
 */
#include "core/pages.h"
#include "screens/formations/TroopPage.h"
#include "widgets/sharePanel.h"

namespace {

EditedLineUp haremTroop() {
    const TroopFormation troop = player().haremBattle.value_or(TroopFormation{});
    StoredFormation edited{troop.kCamp, troop.kBackup, troop.aiBattleForm};
    // Pads or cuts to 5 camps, so that `front` exists even for an empty troop.
    edited.kCamp.resize(5);
    edited.kCamp.front().uiCardSlot = 0; // the leader
    edited.kBackup.resize(10);
    // An order of any other length, such as an empty one, gives way to this default, which names
    // each of the five camps once.
    if (edited.kBattleForm.size() != 5) edited.kBattleForm = {4, 3, 5, 2, 1};
    return {editFormation(edited),
            {ECardNation::WeiGuo, ECardNation::ShuGuo, ECardNation::WuGUO, ECardNation::HuangJin, ECardNation::DongZhuo,
             ECardNation::NanMan, ECardNation::Ye},
            true};
}

} // namespace

// The harem's troop, which fights the harem's campaign: the leader and beauties alone.
class commonEmbattleLayout : public TroopPage {
public:
    commonEmbattleLayout() : TroopPage(TroopType::harem, haremTroop(), {{"请选择后宫女将", colors::white}}) {
        FenXiangUI(*this, shareText(), ShareHint::none);
    }
};

PAGE(commonEmbattleLayout)
