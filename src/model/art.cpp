/*
 * Turns ids, qualities, levels and names into picture paths, and a few into words or colours. A
 * card goes through `faceOf`, which takes its Card row or else its CardCut row, then usually
 * `artOf`, which follows a borrowed picture; heads and large portraits are named after the file
 * found there. Paths that pass through `orElse` end at a fixed picture when the wanted one is
 * missing. Nothing is kept between calls: tables and the player's concubines are only read.
 */
#include "model/art.h"

#include "core/DF/colors.h"
#include "core/DF/limits.h"
#include "engine/base/files.h"
#include "engine/base/missing.h"
#include "model/harem.h"
#include "tables/BossFragment.h"
#include "tables/Card.h"
#include "tables/CardCut.h"
#include "tables/Equip.h"
#include "tables/Harem.h"
#include "tables/Item.h"
#include "tables/Skill.h"
#include "tables/Vitality.h"

#include <algorithm>
#include <array>

namespace {

constexpr const char* unknownActor = "res/card/actor/wenhao.png";
constexpr const char* unknownHead = "res/card/head/jianying01.png";
constexpr const char* unknownItem = "res/icons/item/icon_tongyong.png";
constexpr std::string_view actorFolder = "res/card/actor/"; // then the code, four characters

// Some names come from the server: they lead nowhere but into the game's own art.
std::string orElse(std::string path, std::string_view fallback) {
    // The fallback itself isn't looked for, so it has to be a picture that exists. An empty path
    // fails the first test, which lets callers pass "" for a missing row.
    return path.starts_with("res/") && files::staysInside(path) && resourceExists(path) ? path : std::string(fallback);
}

// What the art rules need of a card, from whichever table has it.
struct Face {
    // The card whose art this one borrows; empty when it has its own.
    CharId source{};
    std::string src{};
    EQuality quality{};
    bool isWhole = true; // from `Card`; the reduced rows know no red art
};

std::optional<Face> reducedFace(CharId card) {
    if (const CardCutRow* row = tb::CardCut.find(card)) return Face{row->SrcID, row->Src, row->Quality, false};
    return std::nullopt;
}

// Card wins where both tables know the id.
std::optional<Face> faceOf(CharId card) {
    if (const CardRow* row = tb::Card.find(card)) return Face{row->SrcID, row->Src, row->Quality};
    return reducedFace(card);
}

// The art that the card shows: its own or that of the card it borrows from.
std::string artOf(const Face& face) {
    // Borrowing goes one step: the lender's own `src` counts even if it borrows in turn. A lender
    // in neither table leaves the card its own art.
    if (!face.source) return face.src;
    const std::optional<Face> lender = faceOf(face.source);
    return lender ? lender->src : face.src;
}

std::string fileOf(const std::string& src) { // H001.png
    const std::size_t slash = src.rfind('/');
    return slash == std::string::npos ? std::string() : src.substr(slash + 1);
}

// Keeps the folder and the code, 15 + 4 = 19 characters, and puts a new ending on:
// "res/card/actor/H001.png" with "_1" becomes "res/card/actor/H001_1.png". A shorter `src` is kept
// whole, as `substr` stops at its end.
std::string variant(const std::string& src, std::string_view suffix) {
    return src.substr(0, actorFolder.size() + 4) + std::string(suffix) + ".png";
}

template <class IsTop> bool hasGirlAtTop(CharId card, IsTop isTop) {
    // Without a player the answer is no, and `player()` isn't asked. The callers decide through
    // `isTop` which favour level counts.
    return hasPlayer() && std::ranges::any_of(player().m_kConcubines, [&](const Concubine& girl) {
               const HaremRow* row = tb::Harem.find(girl.uiBeautyId);
               return row && row->CardID == card && isTop(*row);
           });
}

std::string qualityWord(EQuality quality) {
    // Values beyond the ends are pulled in: one above RedQuality is drawn as red, one below
    // WhiteQuality as white.
    switch (EQuality(std::clamp(int(quality), int(EQuality::WhiteQuality), int(EQuality::RedQuality)))) {
    case EQuality::GreenQuality: return "lvse";
    case EQuality::BlueQuality: return "lanse";
    case EQuality::PurpleQuality: return "zise";
    case EQuality::OrangeQuality: return "chengse";
    case EQuality::GoldQuality: return "jinse";
    case EQuality::RedQuality: return "hongse";
    default: return "baise";
    }
}

std::string occupationWord(EOccupation occupation) {
    switch (occupation) {
    case EOccupation::Zhi: return "zhi";
    case EOccupation::Min: return "min";
    case EOccupation::Wang: return "wang";
    default: return "li";
    }
}

// The white frame of the same set stands in for a missing one, so each `stem` needs its
// "baise.png".
std::string frame(const std::string& stem, EQuality quality) {
    return orElse(stem + qualityWord(quality) + ".png", stem + "baise.png");
}

} // namespace

std::string getCardSrc(CharId card) {
    const std::optional<Face> face = faceOf(card);
    return face ? orElse(artOf(*face), unknownActor) : unknownActor;
}

std::string getCardSrcWithLv(CharId card, int cardLv, ShownAs as) {
    const std::optional<Face> face = faceOf(card);
    if (!face) return unknownActor;
    // A borrowed picture is shown as it is, without variants for level or favour. The lender is
    // sought only in the table that the card came from; if it isn't there, the card's own art goes
    // on through the rules below.
    if (face->source &&
        (face->isWhole ? tb::Card.find(face->source) != nullptr : reducedFace(face->source).has_value()))
        return orElse(face->isWhole ? tb::Card[face->source].Src : tb::CardCut[face->source].Src, unknownActor);
    // Red cards from Card keep their plain picture at each level and as leaders, so this has to
    // come before both rules.
    if (face->isWhole && face->quality == EQuality::RedQuality) return orElse(face->src, unknownActor);

    // For a leader quality alone decides: purple and better take "_0", lesser ones the plain art.
    if (as == ShownAs::leader)
        return orElse(face->quality >= EQuality::PurpleQuality ? variant(face->src, "_0") : face->src, unknownActor);
    const bool isLoved = hasGirlAtTop(card, [](const HaremRow& row) { return row.Level == getBeautyMaxLv(row.ID); });
    std::string art = face->src;
    // Favour beats level: a loved beauty gets "_1" even above the middle limit. If the chosen
    // variant has no file, the plain art stays; "_0" isn't tried in place of "_1".
    if (isLoved || cardLv > DF::LEVEL_LIMIT_MID_CARDLV) art = orElse(variant(art, isLoved ? "_1" : "_0"), art);
    return orElse(art, unknownActor);
}

std::string getMinHead(CharId card, int cardLv) {
    constexpr int changedLook = 8; // the favour level that changes a beauty's head
    const CardRow* row = tb::Card.find(card);
    if (!row) return unknownHead;
    const std::string art = artOf({row->SrcID, row->Src});
    // Guards the unsigned subtraction below: under 15 + 4 = 19 characters the length would wrap
    // round, and under 15 `substr` would throw.
    if (art.size() < actorFolder.size() + 4) return unknownHead;
    // "res/card/actor/H001.png" has 23 characters, so 23 - 15 - 4 = 4 are left: "H001".
    const std::string stem = "res/card/head/" + art.substr(actorFolder.size(), art.size() - actorFolder.size() - 4);
    std::string suffix = cardLv > DF::LEVEL_LIMIT_MID_CARDLV ? "_0" : "";
    if (hasGirlAtTop(card, [](const HaremRow& girl) { return girl.Level == changedLook; })) suffix = "_1";
    // Tried in turn: the head with its suffix, the plain head, then `unknownHead`.
    return orElse(stem + suffix + ".png", orElse(stem + ".png", unknownHead));
}

std::string getMinCard(CharId card) {
    const std::optional<Face> face = faceOf(card);
    const std::string file = face ? fileOf(artOf(*face)) : "";
    return file.empty() ? unknownHead : orElse("res/card/head/" + file, unknownHead);
}

// The path is returned without looking for the file; an unknown card gives the bare folder.
std::string getUserImageBig(CharId card) {
    const std::optional<Face> face = faceOf(card);
    return "res/card/show/" + (face ? fileOf(artOf(*face)) : "");
}

std::string getHaremCard(CharId beauty) {
    const HaremRow* row = tb::Harem.find(beauty);
    return orElse(row ? "res/card/show/" + row->Src : "", "res/card/show/H081.png");
}

std::string getHaremSuperiorCard(CharId beauty) {
    const HaremRow* row = tb::Harem.find(beauty);
    // The first four characters carry the code, so "H001.png" gives "H001_0.png". Where that file
    // is missing, the ordinary portrait and its own fallback take over.
    const std::string path = row ? "res/card/show/" + row->Src.substr(0, 4) + "_0.png" : "";
    return resourceExists(path) ? path : getHaremCard(beauty);
}

// ---- frames, badges and marks -------------------------------------------------------------------------------------

std::string getCardBacSrc(EQuality quality) { return frame("res/card/biankuang/", quality); }
std::string getMinPropFrame(EQuality quality) { return frame("res/card/mini_frame/jm_touxiangkuang_yinbian", quality); }

std::string getOccupationRes(int cardLv, EOccupation occupation, EQuality quality) {
    std::string tier = "common";
    if (cardLv > DF::LEVEL_LIMIT_MID_CARDLV) tier = "silver";
    // Comes second so that gold replaces silver; a red card has gold at each level.
    if (cardLv >= DF::LEVEL_LIMIT_MAX_CARDLV || quality == EQuality::RedQuality) tier = "gold";
    return "res/card/zhiye/" + tier + "/" + occupationWord(occupation) + ".png";
}

std::string getMiniOccupationRes(EOccupation occupation) {
    // `occupationWord` would turn a value outside this range into "li", so it is stopped here with
    // an empty path.
    if (occupation < EOccupation::Li || occupation > EOccupation::Wang) return {};
    return "res/card/mini_frame/jm_touxiangkuang_zhiye_" + occupationWord(occupation) + ".png";
}

std::string getCardLVRes(int cardLv) { // the second band counts from 1 again
    // A level 7 above the middle limit becomes 7 - 5 = 2 and asks for mark "02". At the top limit
    // "max" replaces the number, and beyond it the first mark is shown.
    std::string mark = "0" + std::to_string(cardLv > DF::LEVEL_LIMIT_MID_CARDLV ? cardLv - 5 : cardLv);
    if (cardLv == DF::LEVEL_LIMIT_MAX_CARDLV) mark = "max";
    const std::string first = "res/icons/word/icon_qianghua_01.png";
    return cardLv > DF::LEVEL_LIMIT_MAX_CARDLV ? first : orElse("res/icons/word/icon_qianghua_" + mark + ".png", first);
}

namespace {
struct Nation {
    const char *name, *file;
};
// A nation's place in the array is its value in ECardNation, so the two orders have to agree.
// Places 0 and 8 have no name, only a picture.
Nation nationOf(ECardNation nation) {
    static constexpr std::array<Nation, 10> nations{{{"", "weiguo"},
                                                     {"魏", "weiguo"},
                                                     {"蜀", "shuguo"},
                                                     {"吴", "wuguo"},
                                                     {"黄巾", "huangjin"},
                                                     {"董", "dong"},
                                                     {"南蛮", "nanman"},
                                                     {"野", "ye"},
                                                     {"", "weiguo"},
                                                     {"袁", "yuan"}}};
    // A negative value turns into a huge index, so one test catches both ends and gives the first
    // entry.
    const std::size_t at = std::size_t(nation);
    return at < nations.size() ? nations[at] : nations[0];
}
} // namespace

std::string getCardNationPng(ECardNation nation) {
    const std::string folder = "res/icons/word/pc_";
    return orElse(folder + nationOf(nation).file + ".png", folder + "weiguo.png");
}

std::string getCardNationForCH(ECardNation nation) { return nationOf(nation).name; }

Color getColor(EQuality quality) {
    // Clamped at gold, not at red as in `qualityWord`: a red quality gets the golden colour.
    switch (EQuality(std::clamp(int(quality), int(EQuality::WhiteQuality), int(EQuality::GoldQuality)))) {
    case EQuality::GreenQuality: return DF::FONT_COLOR_GREEN;
    case EQuality::BlueQuality: return DF::FONT_COLOR_BLUE;
    case EQuality::PurpleQuality: return DF::FONT_COLOR_PRUPLE;
    case EQuality::OrangeQuality: return DF::FONT_COLOR_ORANGE;
    case EQuality::GoldQuality: return DF::FONT_COLOR_GOLDEN;
    default: return DF::FONT_COLOR_WHITE;
    }
}

// ---- icons --------------------------------------------------------------------------------------------------------

std::string getItemIcon(CharId item) {
    // The table holds the whole path from "res/" on; a bare file name would end at the fallback.
    const ItemRow* row = tb::Item.find(item);
    return orElse(row ? row->Icon : "", unknownItem);
}

std::string getEquipIcon(CharId equip) {
    const EquipRow* row = tb::Equip.find(equip);
    return orElse(row ? row->Src : "", unknownItem);
}

std::string getBossItemIcon(CharId fragment) {
    const BossFragmentRow* row = tb::BossFragment.find(fragment);
    return orElse(row ? row->Src : "", unknownItem);
}

std::string getSkillIcon(CharId skill) {
    const SkillRow* row = tb::Skill.find(skill);
    return orElse(row ? row->SkillIcon : "", "res/icons/skill/wenhao.png");
}

std::string getVitalityIcon(CharId vitality) {
    const VitalityRow* row = tb::Vitality.find(vitality);
    // A missing row or an empty name means no icon, and the caller gets an empty path.
    // `unknownItem` is left for a name whose file isn't there.
    if (!row || row->Icon.empty()) return {};
    return orElse("res/icons/item/" + row->Icon + ".png", unknownItem);
}

std::string getActivityIcon(std::string_view file) {
    // `file` brings its extension but no folder.
    return orElse(file.empty() ? "" : "res/icons/activity/" + std::string(file), "res/icons/activity/hdfy001.png");
}

std::string getMiGongIcon(std::string_view stem) {
    // `stem` is the other way round: it has to bring its folder, from "res/" on, and gets only the
    // extension here.
    return orElse(stem.empty() ? "" : std::string(stem) + ".png", "res/icons/activity/MG01.png");
}

std::string getShuXingIcon(std::string_view attribute) {
    static constexpr std::pair<std::string_view, std::string_view> icons[] = {
        {"Armor", "icon_tongshuai"}, {"Attack", "icon_gongji"},
        {"Crit", "pc_baoji"},        {"Dodge", "pc_shanbi"},
        {"HP", "icon_shengming"},    {"MoFang", "pc_mokang"},
        {"Speed", "icon_sudu"},      {"Qualification", "icon_tongshuai"},
        {"WuFang", "pc_hujia"}};
    const auto found = std::ranges::find(icons, attribute, [](const auto& icon) { return icon.first; });
    if (found == std::end(icons)) return {};
    return "res/icons/word/" + std::string(found->second) + ".png";
}

std::vector<SkillWord> getSkillTypePngS(int mask) {
    static constexpr std::pair<int, const char*> words[] = {
        {8, "pc_fansha.png"}, {4, "pc_qiangrentou.png"}, {2, "pc_xianshou.png"}};
    const std::string folder = "res/fight/speSkillWord/";
    std::vector<SkillWord> shown;
    // A mask of 16 or more shows no words, even with lower bits set. Below that they come in the
    // order 8, 4, 2: a mask of 6 gives 4, then 2. Bit 1 has no word.
    if (mask >= 16) return shown;
    for (const auto& [bit, file] : words)
        if (mask & bit) shown.push_back({orElse(folder + file, folder + "pc_xianshou.png"), bit});
    return shown;
}
