/*
 * Divides the album among seven nations and tells when a nation's princess is won. cards() picks a
 * nation's heroes out of the card table, and target() and isWon() count over that choice, so
 * whatever changes which heroes the album shows also moves the goal.
 */
#include "model/albumNations.h"

#include "core/util.h"
#include "model/album.h"
#include "model/inventory.h"

#include <algorithm>

namespace {

// How many heroes each nation's album holds.
enum class CardBoxCollectNum { WEI = 33, SHU = 39, WU = 37, HUANG = 16, DONG = 25, YE = 45, YUAN = 15 };

} // namespace

const std::array<AlbumNation, 7> albumNations{{
    {ECardNation::WeiGuo, "H107"_id, int(CardBoxCollectNum::WEI), "魏国", "魏国"},
    {ECardNation::ShuGuo, "H106"_id, int(CardBoxCollectNum::SHU), "蜀国", "蜀国"},
    {ECardNation::WuGUO, "H108"_id, int(CardBoxCollectNum::WU), "吴国", "吴国"},
    {ECardNation::HuangJin, "H103"_id, int(CardBoxCollectNum::HUANG), "黄巾", "黄巾"},
    {ECardNation::DongZhuo, "H105"_id, int(CardBoxCollectNum::DONG), "董国", "董军"},
    {ECardNation::Ye, "H104"_id, int(CardBoxCollectNum::YE), "野", "野怪"},
    {ECardNation::Yuan, "H109"_id, int(CardBoxCollectNum::YUAN), "袁", "袁军"},
}};

// Cards without a nation belong to Ye, so they have a place in the album too.
bool AlbumNation::holds(CharId card) const {
    const ECardNation home = getCardForID(card).CardNation;
    return home == nation || (home == ECardNation::None && nation == ECardNation::Ye);
}

bool AlbumNation::holdsNew(const VolumeCard& card) const { return card.eStatus == 0 && holds(card.uiCardId); }

bool hasNewCards() {
    return std::ranges::any_of(player().m_kVolume, [](const VolumeCard& card) {
        return std::ranges::any_of(albumNations, [&card](const AlbumNation& one) { return one.holdsNew(card); });
    });
}

// cardBoxIsShow() lets one of a family stand for the others, and it may be one that isn't
// collected yet. Being listed here therefore doesn't mean that the player has the hero.
AlbumNation::Cards AlbumNation::cards() const {
    Cards cards;
    for (const CardRow& card : tb::Card)
        if (card.Visible == 1 && card.ID != princess && holds(card.ID) && cardBoxIsShow(card.ID))
            cards.push_back(&card);
    util::powerSort(cards, util::falling(&CardRow::Quality), util::falling(&CardRow::Leader));
    return cards;
}

// If 33 are wanted but the album shows only 30, then 30 are enough.
int AlbumNation::target() const { return std::min(wanted, int(cards().size())); }

// Once the princess is in the album this turns false for good, however many heroes follow.
bool AlbumNation::isWon() const {
    const auto has = [](const CardRow* card) { return findVolumeForCardID(card->ID); };
    return !findVolumeForCardID(princess) && std::ranges::count_if(cards(), has) >= target();
}
