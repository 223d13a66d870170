/*
 * Tells what a file of the game shows, from its path and the game's tables. subjectOf() matches
 * the path against known prefixes; several branches cut an id, a digit or a name out of it and
 * leave the rest to a helper, and paths without such a branch are looked up in things(). The
 * result holds a label, a ground colour, a frame and words for a figure, or is empty where nothing
 * fits. Three maps are filled from the tables on first use and then kept, so the tables must have
 * their rows by then, and later changes to them do not show.
 */
#include "art/subjects.h"

#include "art/hints.h"
#include "art/knownPeople.h"
#include "art/knownThings.h"
#include "engine/base/utf8.h"
#include "tables/ActivityTB.h"
#include "tables/Bless.h"
#include "tables/BossFragment.h"
#include "tables/Card.h"
#include "tables/CardCut.h"
#include "tables/Equip.h"
#include "tables/Group.h"
#include "tables/Harem.h"
#include "tables/Item.h"
#include "tables/Skill.h"
#include "tables/Stage.h"
#include "tables/xianling.h"

#include <algorithm>
#include <array>
#include <unordered_map>

namespace {

// Indexed by the nation's number. The remainder keeps a number beyond the table inside it, so 12
// would take the colour of 2.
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
    return colors[std::size_t(nation) % colors.size()];
}

// Her nation's colour, or for those who belong to none the colour of a garden.
Color groundOf(const CardRow& card) {
    constexpr std::array<std::uint32_t, 5> gardens{0x9A4A6A, 0x3F7A80, 0x6A4A96, 0x3A6A9A, 0x4A7A4E};
    if (card.CardSex != 1 || card.CardNation != ECardNation::None) return groundOf(card.CardNation);
    // The last character chooses: '3' is 51 in ASCII and gives 51 % 5 = 1. Ids whose last digits
    // follow one another therefore differ in colour. The id must not be empty.
    return Color::hex(gardens[std::size_t(card.ID.text().back()) % gardens.size()]);
}

// Without a '*', find() gives npos, and npos + 1 wraps to 0, so the whole name comes back; "2*甲"
// becomes "甲".
std::string plainName(const std::string& name) { return name.substr(name.find('*') + 1); } // without its colour mark

std::string figureOf(const CardRow& card) {
    const bool isFighter = card.Occupation == EOccupation::Li || card.Occupation == EOccupation::Min;
    const std::string looks = looksOf(plainName(card.Name));
    // Sex is asked before occupation, so a card with CardSex 1 is a heroine or a lady whatever the
    // switch below would say. Li has no case there and ends as a warrior.
    if (card.CardSex == 1) return (isFighter ? "heroine" : "lady") + looks;
    switch (card.Occupation) {
    case EOccupation::Zhi: return "scholar" + looks;
    case EOccupation::Min: return "rider" + looks;
    case EOccupation::Wang: return "king" + looks;
    default: return "warrior" + looks;
    }
}

// The four whom a new player can be, and what they grow into: seven cards each.
std::optional<Subject> leader(const CardRow& row) {
    static constexpr std::pair<const char*, std::uint32_t> looks[]{
        {"heroine", 0xA8382E}, {"lady", 0x7A3F72}, {"scholar", 0x9AB4B4}, {"warrior", 0x3A5478}};
    // What armour is made of, and robes, in the seven grades.
    static constexpr const char* dress[]{" crimson rose", " steel azure",    " bronze jade", " silver teal",
                                         " black violet", " gilded scarlet", " gilded amber"};
    const std::string id = row.ID.text();
    if (id.front() != 'R') return std::nullopt;
    // Counts from 1, seven cards to a person: "R010" gives 9, hence person 1 and grade 2, the lady
    // in bronze jade. Text that is no number counts as the first card. A number above 28 finds
    // nobody, and card() then treats the row like any other.
    const std::size_t number = std::size_t(std::max(std::atoi(id.c_str() + 1) - 1, 0));
    const std::size_t who = number / std::size(dress), grade = number % std::size(dress);
    if (who >= std::size(looks)) return std::nullopt;
    return Subject{row.Name, Color::hex(looks[who].second), {}, looks[who].first + std::string(dress[grade])};
}

// Those whom nobody collects.
constexpr Hint<const char*> commoners[] = {
    {"boar", "猪 象"},    {"bear", "熊"},   {"wolf", "狼 貂"}, {"tiger", "猛虎 豹"},
    {"bird", "鹤 雉 凤"}, {"dragon", "龙"}, {"rider", "骑"},   {"warrior", "神将"},
};
constexpr Hint<std::uint32_t> grounds[] = {
    {0xB86A6A, "香猪"},         {0x8A6A1E, "黄巾 太平道"}, {0x6A3A2A, "西凉"},    {0x2A5A5E, "荆州"},
    {0x3A3A6E, "河北"},         {0x7A2A26, "江东"},        {0x2F4A6D, "曹 青州"}, {0x5A4A2A, "虎"},
    {0x2F5B46, "蜀 无当 白耳"}, {0x4A5E2A, "蛮 藤"},       {0x4A2F5E, "鬼"},      {0x3E3468, "幽冥"},
    {0x7A6A3A, "天兵 神"},      {0x5E4630, "傀儡"},        {0x9A7420, "金龙"},    {0x8A3418, "火"},
    {0x3A5A3E, "精"},
};

// The name is held against both hint tables, one for the ground and one for the figure. The
// occupation supplies the usual figure, so even a name that tells nothing yields a complete
// subject.
Subject commonerOf(const std::string& name, EOccupation occupation) {
    const char* usual = occupation == EOccupation::Zhi   ? "adept"
                        : occupation == EOccupation::Min ? "archer"
                                                         : "soldier";
    const Color ground = Color::hex(hinted<std::uint32_t>(name, grounds, 0x554A40));
    return {name, ground, {}, hinted<const char*>(name, commoners, usual)};
}

// The order matters. Leaders go first, as their rows would also pass for ordinary heroes. A beast
// with a card row of its own is drawn as a commoner. Without such a row the cut decides: if its
// source bears the same name it is that hero, else a commoner under the cut's name. The recursion
// is one step deep, because the source comes from tb::Card and so has a row there.
std::optional<Subject> card(CharId id) {
    const CardCutRow* cut = tb::CardCut.find(id);
    const bool isBeast = cut && cut->ActorType == EActorType::YeGuai;
    const CardRow* row = tb::Card.find(id);
    if (const auto own = row ? leader(*row) : std::nullopt) return own;
    if (row && !isBeast) return Subject{plainName(row->Name), groundOf(*row), {}, figureOf(*row)};
    if (row) return commonerOf(plainName(row->Name), row->Occupation);
    const CardRow* source = cut ? tb::Card.find(cut->SrcID) : nullptr;
    if (source && source->Name == cut->Name) return card(source->ID); // a hero who helps out
    if (cut) return commonerOf(plainName(cut->Name), cut->Occupation);
    return std::nullopt;
}

// A skill's element, by how its victims fall.
struct Element {
    const char* name;
    std::uint32_t color;
};
// Indexed by SkillProp, where 0 and 1 are both the blade. The names are also the keys of the blow
// table in art/strikes.cpp, which draws a blade for a name it does not know, so a new element
// needs an entry in both.
constexpr std::array<Element, 12> elements{{{"blade", 0xF0B850},
                                            {"blade", 0xF0B850},
                                            {"earth", 0xC87830},
                                            {"spear", 0xE89030},
                                            {"wind", 0x50C8A0},
                                            {"thunder", 0x6A60FF},
                                            {"fire", 0xFF6A20},
                                            {"water", 0x3090F0},
                                            {"poison", 0x60B828},
                                            {"charm", 0xF04898},
                                            {"shadow", 0xA050F0},
                                            {"holy", 0xF8C838}}};

// What a skill throws or calls up, by a character of its name; weapons tell most.
constexpr Hint<const char*> emblems[] = {
    {"shaft", "箭 弩 矢 弓"},
    {"axe", "斧 钺"},
    {"sword", "刀 刃 剑 斩"},
    {"spear", "枪 矛 戟 叉 槊 矟 戈"},
    {"hammer", "锤 鼎 锣"},
    {"feather", "羽 凤 凰 鸟 鹤 鸿"},
    {"flower", "花 梅 英 兰 荆 棘 蒺 藜"},
    {"moon", "月"},
    {"star", "星 日"},
    {"flag", "旗 幡 帆"},
    {"drum", "鼓 金"},
    {"eye", "目 视 瞪 望 顾"},
    {"claw", "虎 狼 狮 爪"},
    {"flame", "火 焰 炎"},
    {"trigram", "卦 阵 门 甲"},
    {"chain", "链 索 锁 连"},
    {"bee", "蜂 蛊 虫"},
    {"note", "琴 曲 音 歌 诗"},
    {"lantern", "灯"},
    {"horseshoe", "马 骑 驹"},
    {"whirl", "龙 风 旋"},
    {"ghost", "魂 鬼 魔 影"},
    {"wave", "水 江 河 浪"},
    {"scroll", "书 令 策 计 赋"},
    {"shield", "护 盾 墙 壁 守"},
    {"rock", "石 山 岩"},
};

Subject elementOf(const SkillRow& row) {
    const Element& element = elements[std::size_t(row.SkillProp) % elements.size()];
    const bool isBasic = row.ID.text().starts_with("AT"); // too many of them to write on each
    const std::string thrown = hinted<const char*>(row.Name, emblems, "");
    // The figure is the element and the emblem with a space between, as in "fire sword". An empty
    // emblem leaves the element and the space.
    return {isBasic ? "" : row.Name, Color::hex(element.color), {}, element.name + (" " + thrown)};
}

const std::unordered_map<std::string, Subject>& strikes() {
    static const std::unordered_map<std::string, Subject> byFile = [] {
        std::unordered_map<std::string, Subject> all;
        // Two passes, since try_emplace keeps what came first: skills without a SrcID claim their
        // files before those that have one. The key is the path up to its first dot, and
        // subjectOf() cuts its path the same way, so the extension plays no part.
        for (const bool borrows : {false, true}) // a file is its owner's first of all
            for (const SkillRow& row : tb::Skill)
                if (bool(row.SrcID) == borrows)
                    all.try_emplace(row.SelfEffect.substr(0, row.SelfEffect.find('.')), elementOf(row));
        return all;
    }();
    return byFile;
}

// A part of a hero ("关羽碎片") shows him.
Subject itemOf(const ItemRow& row) {
    // Where several cards bear one plain name, the first in the table stands for them.
    static const std::unordered_map<std::string, Subject> heroes = [] {
        std::unordered_map<std::string, Subject> all;
        for (const CardRow& card : tb::Card)
            all.try_emplace(plainName(card.Name), Subject{plainName(card.Name), groundOf(card), {}, figureOf(card)});
        return all;
    }();
    Subject thing = thingOf(row.Name, EQuality(row.PinZhi));
    // Cutting at the ending leaves the hero's name. If the ending is absent, find() gives npos and
    // substr() takes the name whole, so an item called just like a hero shows him as well. Label
    // and frame stay the item's; ground and figure are the hero's.
    for (const char* part : {"碎片", "·赤魄"}) {
        const auto hero = heroes.find(row.Name.substr(0, row.Name.find(part)));
        if (hero != heroes.end()) return Subject{row.Name, hero->second.ground, thing.frame, hero->second.figure};
    }
    return thing;
}

const std::unordered_map<std::string, Subject>& things() {
    // The order of the loops is a ranking, because try_emplace leaves a taken key alone: a file
    // that both an item and a skill name shows the item. A new table at the end cannot change what
    // the earlier ones have claimed.
    static const std::unordered_map<std::string, Subject> byIcon = [] {
        std::unordered_map<std::string, Subject> all;
        for (const ItemRow& row : tb::Item) all.try_emplace(row.Icon, itemOf(row));
        for (const EquipRow& row : tb::Equip) all.try_emplace(row.Src, thingOf(row.Name, row.Quality));
        for (const BossFragmentRow& row : tb::BossFragment)
            all.try_emplace(row.Src, thingOf(row.Name, EQuality(row.PinZhi)));
        for (const xianlingRow& row : tb::xianling) all.try_emplace(row.Icon, thingOf(row.Name, row.MEACHINEQUALITY));
        for (const SkillRow& row : tb::Skill) all.try_emplace(row.SkillIcon, skillSign(row.Name, elementOf(row)));
        for (const ActivityTBRow& row : tb::ActivityTB) {
            all.try_emplace(row.PageIcon, activityTab(row.Name));
            all.try_emplace(row.TitleIcon, Subject{row.Name});
        }
        for (const HaremRow& row : tb::Harem) // her name, as she writes it
            if (row.Level == 1)
                all.try_emplace("res/icons/word/fonts_xieyizi_" + row.ImageName + ".png", Subject{row.Name});
        for (const BlessRow& row : tb::Bless)
            all.try_emplace(row.Src, Subject{std::string(utf8::firstCharacters(row.Name, 1))});
        return all;
    }();
    return byIcon;
}

// What flies up from the cards in battle. In a name, _z raises something and _j cuts it.
constexpr std::pair<std::string_view, const char*> shouts[] = {
    {"baoji_j", "暴击-"},  {"baoji_z", "暴击"},      {"bianshen", "变身"},     {"fanshang", "反伤"},
    {"gongji_j", "攻击-"}, {"gongji_z", "攻击+"},    {"hujia_j", "护甲-"},     {"hujia_z", "护甲+"},
    {"jingu", "禁锢"},     {"jinmo", "沉默"},        {"kuangbao", "狂暴"},     {"mianyi", "免疫"},
    {"mokang_j", "魔抗-"}, {"mokang_z", "魔抗+"},    {"momian", "魔免"},       {"shanbi_j", "闪避-"},
    {"shanbi_z", "闪避"},  {"shengming_j", "生命-"}, {"shengming_z", "生命+"}, {"sudu_j", "速度-"},
    {"sudu_z", "速度+"},   {"wudi", "无敌"},         {"xuanyun", "眩晕"},      {"zhongdu", "中毒"},
};
// The name must begin with "fonts_", as subjectOf() has checked: the 6 below is the length of
// that. The first example leaves "sudu_z.png" and gives the word with a plus, the sign that
// shouts::shout() turns into an arrow. The second is caught by the digits and gives "7", the one
// character after the zero.
std::optional<Subject> shoutOf(std::string_view name) { // "fonts_sudu_z.png", "fonts_xieyizi_shuzi07_zise.png"
    constexpr std::string_view digits = "fonts_xieyizi_shuzi0";
    if (name.starts_with(digits)) return Subject{std::string(name.substr(digits.size(), 1))};
    for (const auto& [word, says] : shouts)
        if (name.substr(6) == std::string(word) + ".png") return Subject{says};
    return std::nullopt;
}

// Which of the bosses, in the light of his body.
std::optional<Subject> bossOf(char digit) {
    constexpr std::array<std::uint32_t, 7> lights{0xFF6A20, 0xB060FF, 0x50D8B0, 0x3FA8E0, 0xF0C040, 0x8A7AFF, 0xF04030};
    // A character below '0' becomes a huge number here, so the upper bound rejects it along with
    // '8' and '9', and the lower bound rejects '0'. '3' gives the third light.
    const std::size_t number = std::size_t(digit - '0');
    if (number < 1 || number > lights.size()) return std::nullopt;
    return Subject{std::to_string(number), Color::hex(lights[number - 1])};
}

// Who comes to help: "res/fight/ui/assistance/pc_yuanzhutouxiang_h001.png".
std::optional<Subject> helperOf(std::string_view file) {
    constexpr std::string_view start = "pc_yuanzhutouxiang_";
    // Takes the four characters after the start, "h001" in the example, which the next line raises
    // to "H001". The file must be at least as long as `start`, since substr() throws beyond the
    // end.
    std::string id(file.substr(start.size(), 4));
    std::ranges::transform(id, id.begin(), [](unsigned char one) { return char(std::toupper(one)); });
    // If the name ends right after "B00", id[3] is the string's closing zero, which bossOf() turns
    // away.
    return id.starts_with("B00") ? bossOf(id[3]) : card(CharId(id));
}

// The step of a goal: "day3.png", "dengji2.png".
std::optional<Subject> stepOf(std::string_view file) {
    if (!file.starts_with("day") && !file.starts_with("dengji")) return std::nullopt;
    // In "dengji2.png" the digit is at 6 and the dot at 7, which leaves "2". Without a digit,
    // min() points at the end and the label is empty; without a dot the rest of the name is taken.
    const std::size_t number = file.find_first_of("0123456789");
    return Subject{std::string(file.substr(std::min(number, file.size()), file.find('.') - number))};
}

// The comic before a chapter's first battle, "mh02_01.png": its last enemy, its name, and how its story begins.
std::optional<Subject> comicOf(std::string_view file) {
    // The view's data() does not end after two characters, but atoi stops at the '_', so
    // "mh02_01.png" gives chapter 2. Something other than a digit must follow the number.
    const auto& stages = tb::StageOfChapter.all(EStageType::StageCommon, std::atoi(file.substr(2, 2).data()));
    if (stages.empty()) return std::nullopt;
    const GroupRow* wave = tb::Group.find(stages.back()->Group.back());
    // The sixth place in the last group of the chapter's last stage. If card() finds nobody there,
    // the comic has no subject, whatever its chapter says.
    std::optional<Subject> enemy = wave ? card(wave->EnemyID[5]) : std::nullopt;
    if (!enemy) return std::nullopt;
    enemy->label += "\n" + stages.front()->ChapterName + "\n";
    constexpr std::u32string_view marks = U"，。！？；：、";
    // Decoded first, because the marks take several bytes in UTF-8 and must be compared as whole
    // characters. A mark gives way to a line break, so "甲，乙" becomes two lines.
    for (const char32_t character : utf8::decode(stages.front()->Desc))
        enemy->label += marks.find(character) != marks.npos ? "\n" : utf8::encode(character);
    return enemy;
}

} // namespace

// The first prefix that fits settles the answer, even an empty one. The activity folder is the
// exception: its prefix is taken off and the search goes on with the bare file name.
std::optional<Subject> subjectOf(std::string_view path) {
    constexpr std::string_view comics = "res/icons/stageCartoon/";
    if (path.starts_with(comics)) return comicOf(path.substr(comics.size()));
    constexpr std::string_view helpers = "res/fight/ui/assistance/";
    if (path.starts_with(helpers)) return helperOf(path.substr(helpers.size()));
    constexpr std::string_view bosses = "res/animation/boss/boss_00"; // "boss_001ani/head.png"
    if (path.starts_with(bosses)) return bossOf(path[bosses.size()]);
    // Matches bare names. Word pictures whose path starts with "res/icons/word/" pass by here and
    // are found through things().
    if (path.starts_with("fonts_")) return shoutOf(path);
    constexpr std::string_view cards = "res/card/";
    if (path.starts_with(cards)) { // res/card/head/H001_0.png
        const std::string_view file = path.substr(path.rfind('/') + 1);
        if (file.starts_with("B00")) return Subject{std::string(file.substr(3, 1))}; // which of the bosses
        // "H001_0.png" gives the card "H001"; what follows the four characters makes no
        // difference.
        return card(CharId(file.substr(0, 4)));
    }
    if (path.starts_with("res/fight/ui/bossStageStartFire/")) return Subject{"", Color::hex(0xFF7A20), {}, "fire"};
    if (path.starts_with("res/skills/")) {
        const auto strike = strikes().find(std::string(path.substr(0, path.find('.'))));
        return strike == strikes().end() ? std::nullopt : std::optional(strike->second);
    }
    constexpr std::string_view skillSounds = "res/sound/skill/"; // S101H.mp3 sounds as its skill looks
    if (path.starts_with(skillSounds)) {
        const SkillRow* skill = tb::Skill.find(CharId(path.substr(skillSounds.size(), 4)));
        return skill ? std::optional(elementOf(*skill)) : std::nullopt;
    }
    constexpr std::string_view activities = "res/icons/activity/"; // whose rows name the files alone
    if (path.starts_with(activities)) path.remove_prefix(activities.size());
    // Comes before the map, so a name that starts with "day" or "dengji" is a step even if a table
    // names the same file.
    if (const auto step = stepOf(path)) return step;
    const auto found = things().find(std::string(path));
    if (found == things().end()) return std::nullopt;
    return found->second;
}
