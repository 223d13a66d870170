/*
 * Chooses label, colours and figure for a thing, a skill or an event from the words in its name.
 * The knowledge sits in tables of hints, each a value with its words divided by spaces, and the
 * three public functions look names up in them and give a fallback for names that say nothing. No
 * function keeps state, so the calls are independent of each other.
 */
#include "art/knownThings.h"

#include "art/hints.h"
#include "engine/base/utf8.h"

namespace {

// Special words stand above general ones that they contain, such as 粽叶 above 粽, so that a search
// from the top meets the special one first. New rows should keep to this.
constexpr Hint<const char*> things[] = {
    {"horse", "赤兔 的卢 绝影 乌骓 飞电 狮子 大宛马 黄骠"},
    // spirits
    {"phoenix", "炎雀 朱凰"},
    {"magpie", "风燕 灵鹤"},
    {"carp", "鲤 鲲鹏"},
    {"turtle", "龟 玄武"},
    {"deer", "鹿 麒麟"},
    {"rhino", "犀 白泽"},
    {"rabbit", "兔"},
    {"fox", "狐 狼"},
    {"tiger", "豹 白虎"},
    // goods
    {"shard", "碎片"},
    {"soul", "赤魄 器魂"},
    {"chest", "宝箱 匣 秘宝"},
    {"gift", "锦盒 礼"},
    {"envelope", "红包"},
    {"bag", "袋"},
    {"jar", "罐"},
    {"hammer", "锤"},
    {"key", "钥匙"},
    {"gourd", "丹"},
    {"bun", "粮 糕"},
    {"leaf", "粽叶"},
    {"dumpling", "粽"},
    {"mooncake", "月饼"},
    {"bowl", "元宵 莲蓉"},
    {"pearl", "蛋黄 珠"},
    {"ticket", "牌 令 虎符"},
    {"scroll", "残卷 图谱"},
    {"letter", "荐书"},
    {"book", "手札 兵法"},
    {"crown", "冠"},
    {"hairpin", "簪"},
    {"roundFan", "团扇"},
    {"rouge", "胭脂"},
    {"cloth", "蜀锦"},
    {"lute", "琴"},
    {"lantern", "灯"},
    {"gem", "石 玉璧"},
    // arms
    {"fan", "羽扇"},
    {"wings", "翼 凤羽"},
    {"swords", "双股"},
    {"sword", "剑"},
    {"sabre", "刀"},
    {"halberd", "戟"},
    {"spear", "矛 枪"},
    {"axe", "斧"},
    {"bow", "弓"},
    {"mace", "骨朵"},
    {"flame", "爪"},
    {"robe", "道袍 锦袍"},
    {"armour", "甲 铠"},
};

// The colour of the thing itself, not of its ground. Here too the longer word comes first: 青铜 has
// a colour of its own and stands above 青, as 白金 and 黄金 stand above 金.
constexpr Hint<std::uint32_t> materials[] = {
    {0xD8E4F0, "白金"},  {0xE6B43C, "黄金"},  {0xC4CCD6, "银"},    {0xB87A3C, "青铜"},  {0xD8402E, "赤 朱"},
    {0xE0602A, "炎"},    {0xC8362A, "红"},    {0xE8862A, "橙"},    {0xA24BD6, "紫"},    {0xE6B43C, "金"},
    {0x4FA84A, "绿"},    {0x5E8A3A, "粽"},    {0x3F8A78, "青 龙"}, {0x2F7FD0, "蓝"},    {0x8A7AE0, "雷"},
    {0xDCE4EC, "白 雪"}, {0xE0C890, "月"},    {0x4A5260, "玄"},    {0x4A4450, "乌 黑"}, {0x7A8490, "铁"},
    {0x6AC0A0, "玉"},    {0x8A8E98, "狼 犀"}, {0xB8824A, "鹿"},    {0x5AA8D0, "石"},    {0xE0B050, "桂花"},
    {0xC8364A, "胭脂"},  {0xB83A5A, "锦"},    {0xE0903A, "凤"},    {0x8A5A34, "皮"},    {0x8A8040, "藤"},
    {0xD07030, "丹"},
};

constexpr Hint<const char*> skillSigns[] = {
    {"bow", "箭 弓 弩 矢"}, {"halberd", "戟"},   {"axe", "斧 钺"},  {"spear", "枪 矛"},  {"sword", "剑"},
    {"sabre", "刀"},        {"hammer", "锤"},    {"drum", "鼓"},    {"banner", "旗 幡"}, {"lute", "琴 音 曲"},
    {"horse", "骑 马"},     {"tiger", "虎"},     {"fox", "狼"},     {"magpie", "鹤"},    {"phoenix", "凤 鸟"},
    {"lantern", "灯"},      {"scroll", "计 诏"}, {"map", "图"},     {"book", "赋"},      {"gourd", "妙手 灵方"},
    {"flower", "梅 花 兰"}, {"moon", "月 星"},   {"armour", "甲"},  {"shield", "护"},    {"rock", "石 山"},
    {"bolt", "雷"},         {"flame", "火 焰"},  {"wave", "江 水"}, {"venom", "毒"},     {"gust", "风"},
    {"soul", "魂 鬼 影"},
};

// Compared with the figure of an element, which is an English word, and not with a Chinese name.
constexpr Hint<const char*> elementSigns[] = {
    {"rock", "earth"}, {"spear", "spear"},  {"gust", "wind"},   {"bolt", "thunder"}, {"flame", "fire"},
    {"wave", "water"}, {"venom", "poison"}, {"heart", "charm"}, {"soul", "shadow"},  {"star", "holy"},
};

// The text on the tab, its figure and the figure's colour. An empty `word` means that the event's
// own name is used; it must not be null, since activityTab reads its first character.
struct Tab {
    const char *word, *sign;
    std::uint32_t colour;
};
constexpr Hint<Tab> tabs[] = {
    {{"战力榜", "swords", 0x2F4A6D}, "战力"},
    {{"冲级", "up", 0xE6B43C}, "冲级"},
    {{"后宫", "beauty", 0xD85A8A}, "后宫"},
    {{"连充", "gem", 0x5AC8F0}, "连续充值"},
    {{"累充", "gem", 0x5AC8F0}, "累积充值"},
    {{"日累充", "gem", 0x8AE05A}, "每日累充"},
    {{"日充", "gem", 0x8AE05A}, "每日充值"},
    {{"粽叶", "leaf", 0x5E8A3A}, "粽叶"},
    {{"剥粽", "dumpling", 0x4FA84A}, "剥粽"},
    {{"豪礼", "gift", 0xE6B43C}, "豪礼"},
    {{"双倍", "star", 0xE6B43C}, "双倍"},
    {{"缘分", "heart", 0xE8503A}, "缘分"},
    {{"消费", "coin", 0}, "消费"},
    {{"中秋", "mooncake", 0xC88A3A}, "中秋"},
    {{"煮酒", "jar", 0x7A4A28}, "煮酒"},
    {{"吾王", "beast", 0xE6B43C}, "吾王"},
    {{"绿魔", "beast", 0x4FA84A}, "绿魔"},
    {{"转盘", "wheel", 0}, "转盘"},
    {{"商店", "stall", 0xC8362A}, "商店 商人"},
    {{"迷宫", "map", 0}, "迷宫"},
    {{"龙舟", "dumpling", 0}, "龙舟"},
    {{"登录", "calendar", 0}, "登录"},
    {{"灯谜", "lantern", 0xE85A2A}, "灯谜"},
    {{"许愿", "pearl", 0x3F9AB8}, "许愿"},
    {{"祈福", "deer", 0xE0B070}, "祈福"},
    {{"红包", "envelope", 0}, "红包"},
    {{"抢购", "hourglass", 0xC88A3A}, "抢购"},
};

Color groundOf(EQuality quality) {
    switch (quality) {
    case EQuality::GreenQuality: return Color::hex(0x2F6A3C);
    case EQuality::BlueQuality: return Color::hex(0x2A5480);
    case EQuality::PurpleQuality: return Color::hex(0x5E3480);
    case EQuality::OrangeQuality: return Color::hex(0x9A5220);
    case EQuality::GoldQuality: return Color::hex(0x8A6A1C);
    // Qualities without a case of their own all get the neutral ground below.
    case EQuality::RedQuality: return Color::hex(0x8A2420);
    default: return Color::hex(0x6A6258);
    }
}

} // namespace

// The name is searched twice, for material and for shape, and one may fail without the other.
// "黄金宝箱" gives 0xE6B43C and "chest"; a name without any hint gives 0xC89A50 and an empty figure.
Subject thingOf(const std::string& name, EQuality quality) {
    return {name, groundOf(quality), Color::hex(hinted<std::uint32_t>(name, materials, 0xC89A50)),
            hinted<const char*>(name, things, "")};
}

Subject skillSign(const std::string& name, const Subject& element) {
    // Looked up first because it is the fallback for the search by name below. An element that
    // isn't in the table leaves "swords".
    const char* byElement = hinted<const char*>(element.figure, elementSigns, "swords");
    const Color colour = element.ground.value_or(Color::hex(0xE0A040));
    // The ground is the element's colour at 45 percent: a channel of 200 becomes 90, and 255
    // becomes 114. It multiplies before it divides, as 45 / 100 alone would be 0 in whole numbers.
    const auto dark = [](int channel) { return std::uint8_t(channel * 45 / 100); };
    return {name, Color{dark(colour.r), dark(colour.g), dark(colour.b)}, colour,
            hinted<const char*>(name, skillSigns, byElement)};
}

Subject activityTab(const std::string& name) {
    const Tab tab = hinted<Tab>(name, tabs, {"", "firework", 0xE0503A});
    // An event without a hint shows its first four characters, counted as characters and not
    // bytes: "夏日限时狂欢" becomes "夏日限时".
    return {*tab.word ? tab.word : std::string(utf8::firstCharacters(name, 4)), Color::hex(0x8C2F2A),
            Color::hex(tab.colour), tab.sign};
}
