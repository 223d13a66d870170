/*
 * Keeps a snapshot of each camp's values and turns the difference to a newer one into rising
 * texts. tell() without arguments takes a new snapshot, compares camp by camp and passes the
 * differences to the other tell(), which writes the lines. That one can also be called directly
 * with known differences; it leaves the snapshot alone, so its caller must call remember() or the
 * same rise would be told again.
 */
#include "screens/barracks/StrengthNews.h"

#include "core/Layers.h"
#include "engine/scene/Director.h"
#include "model/formations.h"
#include "model/inventory.h"

#include <cmath>

namespace {

constexpr Attribute ofFighter[] = {Attribute::Attack, Attribute::HP, Attribute::Speed};
constexpr Attribute ofSpirits[] = {Attribute::Attack, Attribute::HP,   Attribute::Speed, Attribute::WuFang,
                                   Attribute::MoFang, Attribute::Crit, Attribute::Dodge};

} // namespace

std::string nameInCamp(int camp) {
    if (camp == leaderCamp) return "主公";
    const CharId card = getCardIdWithSlot(getCamp(camp).m_uiCardIndex);
    return card ? getCardForID(card).Name : "";
}

std::vector<StrengthNews::Camp> StrengthNews::now() {
    std::vector<Camp> camps;
    for (int camp = 1; camp <= int(player().m_kCamp.size()); ++camp) {
        Camp& here = camps.emplace_back(Camp{getCamp(camp).m_uiCardIndex, {}, {}});
        // Rounded down before comparing, so differences are whole: from 120.9 to 121.1 is told as
        // 1.
        for (const Attribute stat : ofFighter) here.fighter[stat] = std::floor(getProWithIndex(camp, stat));
        for (const Attribute stat : ofSpirits) here.spirits[stat] = getXianLingAddition(camp, stat);
    }
    return camps;
}

// Whoever has just come or gone isn't compared with who was there before.
void StrengthNews::tell() {
    // The new snapshot is in place before anything is told, so each change is measured only once.
    const std::vector<Camp> before = std::exchange(known_, now());
    for (std::size_t i = 0; i < std::min(before.size(), known_.size()); ++i) {
        const Camp &then = before[i], &here = known_[i];
        const std::string who = nameInCamp(int(i) + 1);
        const auto rise = [](const auto& from, const auto& to) {
            // Both maps are filled from the same list, so a stat found in the newer one is in the
            // older too; a stat outside the list counts as unchanged.
            return [&](Attribute stat) { return to.contains(stat) ? to.at(stat) - from.at(stat) : 0; };
        };
        // A change of spirits is told alone, even if the fighter's own values moved as well. With
        // the spirits unchanged and another card in the slot, nothing is said.
        if (then.spirits != here.spirits)
            tell(who, StatWords::spirits, rise(then.spirits, here.spirits));
        else if (then.cardSlot == here.cardSlot)
            tell(who, StatWords::equipment, rise(then.fighter, here.fighter));
    }
}

void StrengthNews::tell(const std::string& who, StatWords words, const RiseOf& riseOf) {
    if (!texts_->parent()) director.running()->add(texts_, Layers::toast);
    // Gains come first, then losses. A change of -30 reaches statLines as 30 in the second round,
    // and the sign is put back for sayChange.
    for (const int sign : {1, -1})
        for (const StatLine& line : statLines(words, [&](Attribute stat) { return sign * riseOf(stat); }))
            texts_->sayChange(who + " " + line.word, sign * line.value);
}
