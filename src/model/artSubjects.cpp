/*
 * Finds the subject of a picture from its path alone. Paths under res/card/ carry a card's code in
 * the file name and go to `card`; others are looked up in `things`, an index from icon path to
 * name that is built at its first use and then kept. At startup `subjectOf` is handed to
 * `standIns`, and a path that it can't place gives no subject.
 */
#include "core/game.h"
#include "engine/art/StandIns.h"
#include "tables/BossFragment.h"
#include "tables/Card.h"
#include "tables/CardCut.h"
#include "tables/Equip.h"
#include "tables/Item.h"
#include "tables/Skill.h"
#include "tables/xianling.h"

#include <array>
#include <unordered_map>

// Tells the stand-ins whom and what a picture shows: a card's name on the colour of its nation, the names of things.

namespace {

using Subject = StandIns::Subject;

Color groundOf(ECardNation nation) {
    static constexpr std::array<Color, 10> colors{{{0x8A, 0x5A, 0x30},
                                                   {0x2F, 0x4A, 0x6D},
                                                   {0x2F, 0x5B, 0x46},
                                                   {0x8C, 0x2F, 0x2A},
                                                   {0xA9, 0x81, 0x2D},
                                                   {0x4B, 0x35, 0x60},
                                                   {0x6B, 0x4A, 0x2E},
                                                   {0x55, 0x50, 0x49},
                                                   {0x55, 0x50, 0x49},
                                                   {0x8A, 0x6A, 0x3A}}};
    // The remainder keeps an unknown nation inside the table: 10 takes colour 0.
    return colors[std::size_t(nation) % colors.size()];
}

std::string figureOf(const CardRow& card) {
    // Asked before the occupation, which therefore plays no part for these cards.
    if (card.CardSex == 1) return "lady";
    switch (card.Occupation) {
    case EOccupation::Zhi: return "scholar";
    case EOccupation::Min: return "rider";
    case EOccupation::Wang: return "king";
    default: return "warrior";
    }
}

// "a*Name" gives "Name". Without a star `find` returns npos, and npos + 1 is 0, so the whole name
// stays.
std::string plainName(const std::string& name) { return name.substr(name.find('*') + 1); } // without its colour mark

std::optional<Subject> card(CharId id) {
    if (const CardRow* row = tb::Card.find(id))
        return Subject{plainName(row->Name), groundOf(row->CardNation), {}, figureOf(*row)};
    // The reduced row gives a name only; ground and figure keep their defaults.
    if (const CardCutRow* row = tb::CardCut.find(id)) return Subject{plainName(row->Name)};
    return std::nullopt;
}

const std::unordered_map<std::string_view, Subject>& things() {
    static const std::unordered_map<std::string_view, Subject> byIcon = [] {
        // The keys are views of the rows' own text, so the tables have to be loaded before the
        // first call and stay in place after it. `try_emplace` keeps the first entry: an icon
        // shared by an item and a skill bears the item's name.
        std::unordered_map<std::string_view, Subject> all;
        for (const ItemRow& row : tb::Item) all.try_emplace(row.Icon, Subject{row.Name});
        for (const EquipRow& row : tb::Equip) all.try_emplace(row.Src, Subject{row.Name});
        for (const BossFragmentRow& row : tb::BossFragment) all.try_emplace(row.Src, Subject{row.Name});
        for (const xianlingRow& row : tb::xianling) all.try_emplace(row.Icon, Subject{row.Name});
        for (const SkillRow& row : tb::Skill) all.try_emplace(row.SkillIcon, Subject{row.Name});
        return all;
    }();
    return byIcon;
}

std::optional<Subject> subjectOf(std::string_view path) {
    constexpr std::string_view cards = "res/card/";
    if (path.starts_with(cards)) { // res/card/head/H001_0.png
        // The prefix guarantees a slash. "H001_0.png" is cut to "H001", so variants of a card
        // share its subject.
        const std::string_view file = path.substr(path.rfind('/') + 1);
        return card(CharId(file.substr(0, 4)));
    }
    const auto found = things().find(path);
    if (found == things().end()) return std::nullopt;
    return found->second;
}

} // namespace

AT_STARTUP(artSubjects) { standIns.setDescribe(subjectOf); }
