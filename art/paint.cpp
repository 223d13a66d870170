/*
 * Turns a description of a picture into raw pixel bytes by looking up its kind by name and running
 * the one function that draws it. The emblems are asked first, and a table of function pointers
 * answers for everything else. The chosen function draws on a fresh sheet, whose pixels are then
 * read out and, if asked, turned grey. A separate check consults the same two sources, so callers
 * can test a name before they ask for the picture.
 */
#include "art/paint.h"

#include "art/Sheet.h"
#include "art/boards.h"
#include "art/comic.h"
#include "art/company.h"
#include "art/emblems.h"
#include "art/fortune.h"
#include "art/giants.h"
#include "art/grounds.h"
#include "art/horseman.h"
#include "art/icons.h"
#include "art/mapMarks.h"
#include "art/marks.h"
#include "art/portraits.h"
#include "art/shouts.h"
#include "art/vistas.h"

#include <algorithm>
#include <map>

namespace {

using Paint = void (*)(Sheet&, const Painting&);

// A key need not match the name of its function: "giant" draws giants::head while "head" draws
// portraits::head, and "page" is a board while "comic" is comic::page. A key entered twice raises
// no error; just one of the two entries is kept.
const std::map<std::string, Paint> kinds{
    {"scene", vistas::mountains},
    {"company", company},
    {"portrait", portraits::portrait},
    {"likeness", portraits::likeness},
    {"risen", portraits::risen},
    {"head", portraits::head},
    {"frame", icons::frame},
    {"item", icons::item},
    {"badge", icons::badge},
    {"button", boards::button},
    {"plate", boards::plate},
    {"ribbon", boards::ribbon},
    {"place", boards::place},
    {"slip", boards::slip},
    {"glass", boards::glass},
    {"rim", boards::rim},
    {"drape", boards::drape},
    {"header", boards::header},
    {"panel", boards::panel},
    {"page", boards::page},
    {"inlay", boards::inlay},
    {"banner", boards::banner},
    {"bar", boards::bar},
    {"word", marks::word},
    {"ring", marks::ring},
    {"wheel", marks::wheel},
    {"glow", marks::glow},
    {"streak", marks::streak},
    {"star", marks::star},
    {"arrow", marks::arrow},
    {"cross", marks::cross},
    {"check", marks::check},
    {"ray", marks::ray},
    {"petal", marks::petal},
    {"plain", marks::plain},
    {"medal", icons::medal},
    {"hand", marks::hand},
    {"outline", marks::outline},
    {"lightning", marks::lightning},
    {"rays", marks::rays},
    {"slash", marks::slash},
    {"shard", marks::shard},
    {"flame", marks::flame},
    {"bolt", marks::bolt},
    {"cloud", marks::cloud},
    {"cloudlet", mapMarks::cloudlet},
    {"mirror", mapMarks::mirror},
    {"dart", mapMarks::dart},
    {"comic", comic::page},
    {"horseman", paintHorseman},
    {"glyph", marks::glyph},
    {"earth", grounds::earth},
    {"wasteland", grounds::wasteland},
    {"meadow", grounds::meadow},
    {"flagstones", grounds::flagstones},
    {"planks", grounds::planks},
    {"palace", grounds::palace},
    {"lava", grounds::lava},
    {"altar", grounds::altar},
    {"digit", shouts::digit},
    {"shout", shouts::shout},
    {"torso", giants::torso},
    {"arm", giants::arm},
    {"giant", giants::head},
    {"thing", icons::thingAlone},
    {"back", icons::cardBack},
    {"cutout", portraits::cutout},
    {"die", icons::die},
    {"stamp", icons::stamp},
    {"entry", icons::entry},
    {"tag", icons::tag},
    {"title", boards::title},
    {"ripples", vistas::ripples},
    {"idol", giants::idol},
    {"garden", vistas::garden},
    {"pagoda", vistas::pagoda},
    {"storey", vistas::storey},
    {"court", vistas::court},
    {"treasury", vistas::treasury},
    {"feast", vistas::feast},
    {"lair", vistas::lair},
    {"chart", vistas::chart},
    {"range", vistas::range},
    {"clouds", vistas::clouds},
    {"edge", icons::edge},
    {"vignette", icons::vignette},
    {"lock", icons::lock},
    {"lockedCard", icons::lockedCard},
    {"mist", grounds::mist},
    {"water", grounds::water},
    {"shade", grounds::shade},
    {"giantPortrait", giants::portrait},
    {"fortune", fortune::wheel},
    {"lamps", fortune::lights},
    {"needle", fortune::needle},
};

// Works in place on groups of four bytes and leaves the fourth, alpha, as it was. An incomplete
// group at the end is skipped.
void fade(std::string& pixels) {
    for (std::size_t i = 0; i + 3 < pixels.size(); i += 4) {
        // Goes through unsigned char because plain char may be signed, and a byte above 127 would
        // then count as negative.
        const auto part = [&](std::size_t color) { return int(static_cast<unsigned char>(pixels[i + color])); };
        // The weights add up to 10, so the result stays within a byte: 200, 100, 50 gives (600 +
        // 600 + 50) / 10 = 125. The sum is complete before the first of the three bytes is
        // overwritten.
        pixels[i] = pixels[i + 1] = pixels[i + 2] = char((3 * part(0) + 6 * part(1) + part(2)) / 10);
    }
}

} // namespace

// The kind must be one that isPaintingKind accepts, or the lookup throws std::out_of_range.
std::string paint(const Painting& painting, int density) {
    // A width or height of zero or less becomes 1 for the sheet alone; the drawing function still
    // gets the painting with its own numbers.
    Sheet sheet(std::max(painting.width, 1), std::max(painting.height, 1), density);
    (emblems::exists(painting.kind) ? emblems::paint : kinds.at(painting.kind))(sheet, painting);
    // Read only after the drawing is done, into a string of our own that fade can change.
    std::string pixels = sheet.pixels();
    if (painting.isGrey) fade(pixels);
    return pixels;
}

// Must ask the same sources as paint does: a kind found in neither would make it throw.
bool isPaintingKind(const std::string& kind) { return kinds.contains(kind) || emblems::exists(kind); }
