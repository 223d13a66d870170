/*
 * Builds a figure out of interchangeable parts and paints it from back to front. The constructor
 * splits the words, takes the first as the kind of person, settles the colours and the way he
 * looks, and then fills one slot for each place: first by a number derived from who he is, then by
 * the words that name a part. Drawing calls the chosen parts through member pointers, with head
 * and body each tilted and narrowed on the far side. The words are kept as views, so their text
 * must outlive the person. They must also begin with a known kind, which can be tested beforehand.
 */
#include "art/people/Person.h"

#include <algorithm>
#include <cmath>
#include <span>

// Ties a word to the method that draws it and to the slot it fills. The slot decides when it is
// drawn and which other part it replaces.
struct Person::Part {
    const char* name;
    Place place;
    void (Person::*draw)();
};

// Finds a part by its exact name, or gives null for a word that is something else, such as a
// colour. "nothing" and "emptyHands" share a method that draws nothing, but they clear different
// places.
const Person::Part* Person::partOf(std::string_view name) {
    // Static, since parts_ keeps pointers into this table after the call.
    static constexpr Part all[] = {
        {"nothing", behind, &Person::nothing},
        {"spear", behind, &Person::spear},
        {"halberd", behind, &Person::halberd},
        {"glaive", behind, &Person::glaive},
        {"serpentSpear", behind, &Person::serpentSpear},
        {"axe", behind, &Person::axe},
        {"maces", behind, &Person::maces},
        {"swords", behind, &Person::swords},
        {"bow", behind, &Person::bow},
        {"staff", behind, &Person::staff},
        {"standard", behind, &Person::standard},
        {"parasol", behind, &Person::parasol},
        {"branch", behind, &Person::branch},

        {"scales", dress, &Person::scales},
        {"mirrors", dress, &Person::mirrors},
        {"plates", dress, &Person::plates},
        {"robe", dress, &Person::robe},
        {"furs", dress, &Person::furs},
        {"gown", dress, &Person::gown},

        {"shaven", beard, &Person::shaven},
        {"moustache", beard, &Person::moustache},
        {"goatee", beard, &Person::goatee},
        {"bristles", beard, &Person::bristles},
        {"longBeard", beard, &Person::longBeard},
        {"fullBeard", beard, &Person::fullBeard},

        {"topknot", hat, &Person::topknot},
        {"loose", hat, &Person::loose},
        {"feathered", hat, &Person::feathered},
        {"wingedHelmet", hat, &Person::wingedHelmet},
        {"crestedHelmet", hat, &Person::crestedHelmet},
        {"lionHelmet", hat, &Person::lionHelmet},
        {"hood", hat, &Person::hood},
        {"turban", hat, &Person::turban},
        {"official", hat, &Person::official},
        {"silkHat", hat, &Person::silkHat},
        {"beads", hat, &Person::beads},
        {"strawHat", hat, &Person::strawHat},
        {"cowl", hat, &Person::cowl},
        {"tiara", hat, &Person::tiara},
        {"highBun", hat, &Person::highBun},
        {"twinBuns", hat, &Person::twinBuns},
        {"loops", hat, &Person::loops},
        {"sideBun", hat, &Person::sideBun},

        {"emptyHands", front, &Person::nothing},
        {"drawnSword", front, &Person::drawnSword},
        {"featherFan", front, &Person::featherFan},
        {"roundFan", front, &Person::roundFan},
        {"scroll", front, &Person::scroll},
        {"flute", front, &Person::flute},
        {"lute", front, &Person::lute},
    };
    for (const Part& part : all)
        if (part.name == name) return &part;
    return nullptr;
}

// What a kind of person may wear and hold. A name listed twice is chosen more often: a warrior has
// "emptyHands" in two of three entries.
struct Person::Kind {
    const char* name;
    bool isLady;
    // Entries left out are null and end the list, so a place may have up to six names without a
    // gap. It needs at least one, because choose divides by their number, and each must be a name
    // that partOf knows.
    std::array<std::array<const char*, 6>, places> parts; // behind, dress, beard, hat, front: one of each
};

// Gives null for an unknown word; the constructor uses the result without a test.
const Person::Kind* Person::kindOf(std::string_view word) {
    static constexpr Kind all[] = {
        {"warrior",
         false,
         {{{"halberd", "spear", "glaive", "axe", "swords", "maces"},
           {"scales", "mirrors", "plates"},
           {"shaven", "moustache", "goatee", "bristles", "fullBeard", "moustache"},
           {"wingedHelmet", "crestedHelmet", "lionHelmet", "topknot", "wingedHelmet"},
           {"emptyHands", "drawnSword", "emptyHands"}}}},
        {"rider",
         false,
         {{{"spear", "halberd", "bow", "swords", "standard"},
           {"mirrors", "scales", "plates"},
           {"shaven", "shaven", "moustache", "goatee"},
           {"crestedHelmet", "topknot", "lionHelmet", "wingedHelmet"},
           {"emptyHands", "drawnSword", "emptyHands"}}}},
        {"scholar",
         false,
         {{{"nothing", "standard", "nothing"},
           {"robe"},
           {"goatee", "moustache", "shaven", "longBeard", "goatee"},
           {"official", "silkHat", "topknot", "loose"},
           {"featherFan", "scroll", "flute", "scroll"}}}},
        {"king",
         false,
         {{{"standard", "swords"}, {"robe"}, {"goatee", "fullBeard", "longBeard"}, {"beads"}, {"emptyHands"}}}},
        {"soldier",
         false,
         {{{"spear", "standard", "axe", "spear"},
           {"plates", "scales"},
           {"moustache", "shaven", "bristles", "goatee"},
           {"turban"},
           {"emptyHands"}}}},
        {"archer",
         false,
         {{{"bow"}, {"furs", "plates"}, {"shaven", "moustache", "bristles"}, {"turban", "strawHat"}, {"emptyHands"}}}},
        {"adept", false, {{{"staff"}, {"robe"}, {"longBeard", "goatee", "shaven"}, {"cowl"}, {"emptyHands"}}}},
        {"lady",
         true,
         {{{"nothing", "parasol", "branch", "nothing", "branch"},
           {"gown"},
           {"shaven"},
           {"highBun", "twinBuns", "loops", "sideBun"},
           {"roundFan", "emptyHands", "lute", "flute", "emptyHands", "scroll"}}}},
        {"heroine",
         true,
         {{{"spear", "swords", "bow", "halberd"},
           {"mirrors", "scales", "plates"},
           {"shaven"},
           {"tiara"},
           {"emptyHands", "drawnSword"}}}},
    };
    // Changes only this lookup. The word itself stays in words_, so says("sadLady") still holds
    // for her.
    if (word == "sadLady") word = "lady";
    for (const Kind& kind : all)
        if (kind.name == word) return &kind;
    return nullptr;
}

namespace {

struct Shade {
    const char* word; // that asks for it
    std::uint32_t color;
};
// The word's colour, or one by who it is.
std::uint32_t shadeOf(std::span<const Shade> shades, const std::function<bool(std::string_view)>& isSaid, int chosen) {
    // The order of the table decides, not the order of the words: with both "gilded" and "steel"
    // said, steel wins because it comes first.
    for (const Shade& shade : shades)
        if (isSaid(shade.word)) return shade.color;
    // The remainder keeps the index inside the table, provided `chosen` is not negative, which
    // trait ensures.
    return shades[std::size_t(chosen) % shades.size()].color;
}

// What else may be known of somebody.
constexpr std::string_view traits[] = {"whiteHair", "greyHair", "auburn", "smiling", "eyePatch"};

// "fair" stands here four times. Saying it gives the first of them, while a person without a word
// for it may get any of the seven entries.
constexpr Shade skins[] = {{"fair", 0xF2CDA8}, {"tanned", 0xE0AC7E}, {"fair", 0xEFC49C}, {"dark", 0xB97C52},
                           {"fair", 0xF2CDA8}, {"ruddy", 0xC8694A},  {"fair", 0xEBBE94}};
constexpr Shade metals[] = {{"steel", 0x6E8096},   {"gilded", 0xC0912F}, {"black", 0x3C3A46},
                            {"crimson", 0x96302A}, {"bronze", 0x93663A}, {"silver", 0xC4CEDA}};
constexpr Shade silks[] = {{"rose", 0xD0607E},  {"teal", 0x2F8C8A},    {"violet", 0x8058B0}, {"amber", 0xCF8E36},
                           {"azure", 0x4A82C4}, {"scarlet", 0xC03A34}, {"jade", 0x4E9A68},   {"white", 0xE6DCD2}};

// Cuts at single spaces, and the pieces point into `text`. Two spaces in a row yield an empty
// word, which isKnown rejects; one space at the end yields nothing.
std::vector<std::string_view> split(std::string_view text) {
    std::vector<std::string_view> words;
    while (!text.empty()) {
        // Without another space find returns npos, and the minimum makes the rest of the text the
        // last word.
        const std::size_t end = std::min(text.find(' '), text.size());
        words.push_back(text.substr(0, end));
        // Skips the space too, but no further than the end: remove_prefix must not exceed the
        // length.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return words;
}

} // namespace

// The members are initialised in the order in which the class declares them. The body then works
// from the kind down, since the colours need isLady_ and the trim needs the cloth.
Person::Person(Sheet& sheet, Color nation, std::uint32_t who, std::string_view words)
    : s_(sheet), c_(sheet.cr()), pen_(sheet, {1.1, 0.2, 0.34}), who_(who), words_(split(words)), nation_(nation) {
    const Kind& kind = *kindOf(words_.front());
    isLady_ = kind.isLady;
    const auto isSaid = [this](std::string_view word) { return says(word); };
    constexpr std::uint32_t ladiesHair[] = {0x2A2228, 0x3E2820, 0x20222E};
    // A lady's skin is fixed, so words such as "tanned" change nothing for her.
    skin_ = Color::hex(isLady_ ? 0xF8DCC4 : shadeOf(skins, isSaid, trait(6, 7)));
    // The first match wins: with both "whiteHair" and "auburn" said, the hair is white.
    hair_ = Color::hex(says("whiteHair")  ? 0xD8D4CE
                       : says("greyHair") ? 0x8A827C
                       : says("auburn")   ? 0x6A3A26
                       : isLady_          ? ladiesHair[trait(23, 3)]
                                          : 0x2A2228);
    metal_ = Color::hex(shadeOf(metals, isSaid, trait(7, 6)));
    cloth_ = mixed(nation, lighter(nation, 0.2), 0.5);
    // Looks at the first dress the kind lists, not at the one finally worn. A scholar gets silk
    // colours whatever he wears, and a warrior told to wear a "robe" keeps the plain cloth of his
    // nation.
    if (isLady_ || kind.parts[dress][0] == std::string_view("robe"))
        cloth_ = mixed(nation, Color::hex(shadeOf(silks, isSaid, trait(1, 8))), isLady_ ? 0.75 : 0.35);
    trim_ = mixed(cloth_, Color::hex(trait(8, 2) ? 0xF2E2C0 : 0x2E2030), 0.72);
    // The size is 0.55, 0.70, 0.85 or 1.00 and the sign is the side, so nobody looks straight
    // ahead and there is always a nearer half.
    turn_ = (trait(9, 2) ? 1 : -1) * (0.55 + 0.15 * trait(10, 4));
    choose(kind);
}

// Fills every slot from the lists of the kind first, so that draw finds no null pointer, and lets
// the words overrule them afterwards.
void Person::choose(const Kind& kind) {
    for (int place = 0; place < places; ++place) {
        int count = 0;
        while (count < 6 && kind.parts[std::size_t(place)][std::size_t(count)]) ++count;
        // Each place has its own number, 20 to 24, so that the choices don't all follow from one
        // value.
        parts_[std::size_t(place)] = partOf(kind.parts[std::size_t(place)][std::size_t(trait(20 + place, count))]);
    }
    // Words that aren't parts are passed over, and the last one for a place wins. "warrior ruddy
    // longBeard hood glaive" sets beard, hat and what is behind; dress and front stay as chosen
    // above.
    for (const std::string_view word : words_)
        if (const Part* part = partOf(word)) parts_[part->place] = part;
}

// Only the first word may be a kind, so "warrior lady" fails, while a kind alone passes. Each
// further word must be a part, a trait or a colour from one of the three tables.
bool Person::isKnown(std::string_view text) {
    const std::vector<std::string_view> words = split(text);
    if (words.empty() || !kindOf(words.front())) return false;
    return std::all_of(words.begin() + 1, words.end(), [](std::string_view word) {
        const auto named = [word](const Shade& shade) { return shade.word == word; };
        return partOf(word) || std::ranges::find(traits, word) != std::end(traits) ||
               std::ranges::any_of(skins, named) || std::ranges::any_of(metals, named) ||
               std::ranges::any_of(silks, named);
    });
}

bool Person::says(std::string_view word) const { return std::ranges::find(words_, word) != words_.end(); }

// Mixes who somebody is with `which`, so the same pair gives the same answer each time. Changing a
// constant here, or a number passed as `which`, changes how people look. `count` must be above
// zero.
int Person::trait(int which, int count) const {
    std::uint32_t mixed = (who_ + std::uint32_t(which) * 0x9E3779B9U) * 0x85EBCA6BU;
    mixed ^= mixed >> 15;
    // The shift leaves 24 bits, at most 16777215, so the int is never negative and neither is the
    // remainder.
    return int(mixed * 0xC2B2AE35U >> 8) % count;
}

void Person::draw(Place place) { (this->*parts_[place]->draw)(); }

// Whatever belongs to the head has to go through here, the hair behind the shoulders as well, or
// it would not line up with the face. The angle has the opposite sign to the body's in draw: 3
// against -2.5 for a man with turn_ at 1.
void Person::inHead(const std::function<void()>& draw) {
    pen_.at(
        turn_ * 4, 2, turn_ * (isLady_ ? 6 : 3), [&] { turned(isLady_ ? 0.1 : 0.2, draw); }, 1.2);
}

// Runs `draw` twice, each time clipped to one side of x = 0, so it should do nothing but draw.
// What lies more than 400 units to the side is cut off.
void Person::turned(double share, const std::function<void()>& draw) {
    const double ahead = turn_ > 0 ? 1 : -1;
    for (const double side : {ahead, -ahead}) { // the near half covers the seam
        cairo_save(c_);
        // Each half reaches one unit past the middle, so the two overlap there. The clip is set
        // before the scaling and keeps its place.
        cairo_rectangle(c_, side > 0 ? -1 : -400, -400, 401, 900);
        cairo_set_antialias(c_, CAIRO_ANTIALIAS_NONE); // or else what lies below would shine through the seam
        cairo_clip(c_);
        cairo_set_antialias(c_, CAIRO_ANTIALIAS_DEFAULT);
        // With a share of 0.2 and turn_ at 1 the far half shrinks to 0.8 and the near one grows to
        // 1.14. Both scale from x = 0 and so still meet there.
        cairo_scale(c_, 1 + share * std::abs(turn_) * (side == ahead ? -1 : 0.7), 1);
        draw();
        cairo_restore(c_);
    }
}

// Later steps cover earlier ones, so the order is the depth of the picture. Only what is behind is
// mirrored, and the restore ends that before the body is drawn.
void Person::draw() {
    cairo_save(c_);
    if (turn_ < 0) cairo_scale(c_, -1, 1); // what is held stands where he doesn't look
    draw(behind);
    cairo_restore(c_);
    // Before the body, so that the shoulders cover this hair; the rest of the head follows after
    // the dress.
    if (isLady_) inHead([this] { falling(); });
    pen_.at(0, 0, turn_ * -2.5, [this] {
        turned(isLady_ ? 0.12 : 0.24, [this] {
            neck();
            draw(dress);
        });
    });
    inHead([this] {
        face();
        draw(beard);
        draw(hat);
    });
    // Outside both inHead and turned: what is in front neither leans with the body nor narrows.
    draw(front);
}

// ---- strokes ------------------------------------------------------------------------------------------------------

void Person::line(Outline outline, Color colour, double width) {
    cairo_set_line_cap(c_, CAIRO_LINE_CAP_ROUND);
    pen_.trace(outline);
    s_.stroke(colour, width);
}

void Person::dot(double x, double y, double radius, Color colour) {
    s_.circle(x, y, radius);
    s_.fill(colour);
}

// Mirrors at x = 0 of the current coordinates by negating each x, so inside turned the two strokes
// come out at different widths.
void Person::strokes(Vec2 from, Vec2 c1, Vec2 c2, Vec2 to, double width, Color colour) {
    stroke(from, c1, c2, to, width, colour);
    stroke({-from.x, from.y}, {-c1.x, c1.y}, {-c2.x, c2.y}, {-to.x, to.y}, width, colour);
}

// Cairo can only narrow a clip, so the save and restore are what brings the old one back. Inside
// turned the result is the overlap of the outline and the current half.
void Person::clipped(Outline outline, const std::function<void()>& draw) {
    cairo_save(c_);
    pen_.trace(outline);
    cairo_close_path(c_);
    cairo_clip(c_);
    draw();
    cairo_restore(c_);
}

void Person::cloud(double x, double y, double size, Color colour) {
    // Offsets and radius of three puffs, in units of `size`: at size 10 they have radii of 10, 7
    // and 6.5. The first entry names the tuple type that the other two take.
    for (const auto& [dx, dy, r] : {std::tuple{0.0, 0.0, 1.0}, {-1.5, 0.35, 0.7}, {1.4, 0.4, 0.65}}) {
        // Keeps a point left from an earlier path from being joined to the arc. The second arc has
        // no such call, so cairo links it to the end of the first and the curl is one stroke.
        cairo_new_sub_path(c_);
        cairo_arc(c_, x + dx * size, y + dy * size, size * r, pi * 0.9, pi * 2.35);
        cairo_arc(c_, x + dx * size + size * r * 0.2, y + dy * size + size * r * 0.1, size * r * 0.45, pi * 0.3,
                  pi * 1.6);
        s_.stroke(colour, size * 0.2);
    }
    line({{x - 3 * size, y + size}, {x - size, y + 1.4 * size, x + size, y + 0.8 * size, x + 3.2 * size, y + size}},
         colour, size * 0.2);
}

void Person::blossom(double x, double y, double size, Color colour) {
    for (int petal = 0; petal < 5; ++petal) {
        // A fifth of a turn for each petal, the first one straight up.
        const double angle = petal * pi * 0.4 - pi / 2;
        // At size 10 the petals have radius 5 and sit 6.2 from the middle, so neighbours overlap.
        // Petals 0, 2 and 4 are the lighter ones, which puts two light ones side by side.
        dot(x + std::cos(angle) * size * 0.62, y + std::sin(angle) * size * 0.62, size * 0.5,
            petal % 2 ? colour : lighter(colour, 0.18));
    }
    // Last, to cover the gap that the petals leave in the middle: 1.2 wide from the centre at size
    // 10, against a radius of 2.8.
    dot(x, y, size * 0.28, Color::hex(0xF6D66A));
}
