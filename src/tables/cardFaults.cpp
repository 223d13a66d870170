#include "tables/Card.h"
#include "tables/CardCut.h"
#include "tables/Harem.h"
#include "tables/check.h"

#include <algorithm>
#include <set>

namespace tables {
namespace {

using Faults = std::vector<std::string>;

// Screens put the paths of a card's other pictures together from the front of this one. Of a boss it is the number of
// its figure.
template <class Row> void checkPictures(const Table<Row>& cards, Faults& faults) {
    for (const Row& card : cards) {
        const bool isBoss = card.ActorType == EActorType::Boss;
        const std::string front = "res/card/actor/" + card.ID.text();
        if (isBoss ? card.Src.size() != 1 || card.Src < "1" || card.Src > "7" : !card.Src.starts_with(front))
            faults.push_back(fault(cards.name(), card.ID.text(), "Src",
                                   isBoss ? "a boss has a number from 1 to 7" : "it begins with " + front));
    }
}

// Battles know a card by its reduced row.
void checkReducedRow(const CardRow& card, Faults& faults) {
    const CardCutRow* reduced = tb::CardCut.find(card.ID);
    if (!reduced) return faults.push_back(fault("CardRes", card.ID.text(), "ID", "it isn't in CardResCut"));
    for (const book::Column& column : tb::CardCut.columns()) {
        const auto same = std::ranges::find(tb::Card.columns(), column.name, &book::Column::name);
        book::Writer full, cut;
        same->write(full, reinterpret_cast<const char*>(&card) + same->at);
        column.write(cut, reinterpret_cast<const char*>(reduced) + column.at);
        if (full.bytes != cut.bytes)
            faults.push_back(fault("CardResCut", card.ID.text(), column.name, "it differs from that in CardRes"));
    }
}

// A W card shows a hero at an earlier rank: as grown up as later, and none of the beauties.
void checkEarlierRanks(Faults& faults) {
    std::set<std::string> heroes;
    for (const CardRow& card : tb::Card)
        if (card.ID.text()[0] != 'W') heroes.insert(card.Name);
    for (const CardRow& card : tb::Card) {
        const std::string id = card.ID.text();
        if (id[0] != 'W') continue;
        if (std::ranges::none_of(heroes, [&](const std::string& hero) { return card.Name.ends_with(hero); }))
            faults.push_back(fault("CardRes", id, "Name", "it ends with the name of a hero"));
        for (const char* young : {"幼", "童", "少年", "少女"})
            if ((card.Name + card.Intro).find(young) != std::string::npos)
                faults.push_back(fault("CardRes", id, "Name", "an earlier rank, not a younger age"));
        if (card.ActorType == EActorType::HouGong || tb::HaremOfCard.find(card.ID))
            faults.push_back(fault("CardRes", id, "ActorType", "it has no place in the harem"));
    }
}

} // namespace

std::vector<std::string> cardFaults() {
    Faults faults;
    checkPictures(tb::Card, faults);
    checkPictures(tb::CardCut, faults);
    for (const CardRow& card : tb::Card) checkReducedRow(card, faults);
    checkEarlierRanks(faults);
    return faults;
}

} // namespace tables
