#include "battle/field/hitWords.h"

#include "battle/FU.h"
#include "engine/base/random.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "tables/Skill.h"

#include <array>
#include <cmath>

namespace {

// What is said of a buff; in a picture's name `_z` raises something, `_j` cuts it.
struct BufferWord {
    EBufBit buff;
    const char* word;
    int motion;
    const char* physical = nullptr; // when the skill changes the armour, not the resistance to magic
};
constexpr BufferWord _allToLiteW[] = {{EBufBit::silenced, "jinmo", 0},
                                      {EBufBit::dizzy, "xuanyun", 0},
                                      {EBufBit::attackUp, "gongji_z", 1},
                                      {EBufBit::attackDown, "gongji_j", -1},
                                      {EBufBit::speedUp, "sudu_z", 1},
                                      {EBufBit::speedDown, "sudu_j", -1},
                                      {EBufBit::lifeUp, "shengming_z", 1},
                                      {EBufBit::lifeDown, "shengming_j", -1},
                                      {EBufBit::bound, "jingu", 0},
                                      {EBufBit::transformed, "bianshen", 0},
                                      {EBufBit::armourUp, "mokang_z", 1, "hujia_z"},
                                      {EBufBit::armourDown, "mokang_j", -1, "hujia_j"},
                                      {EBufBit::invincible, "wudi", 0},
                                      {EBufBit::strikesBack, "fanshang", 0},
                                      {EBufBit::immune, "mianyi", 0}};
constexpr std::array _allToLiteWEx{"baoji_z", "baoji_j", "shanbi_z", "shanbi_j", "mianyi"}; // by ExtraWord
std::string wordPicture(const char* word) { return "fonts_" + std::string(word) + ".png"; }

// The colour of a number: green heals, violet is magic, large gold a critical hit that another skill doubled. Every
// other hit is red.
const char* colourOf(bool heals, int critical, int style) {
    if (heals) return "_lvse";
    if (critical == 2) return "_b";
    return style == int(EDamageStyle::Mofa) ? "_zise" : "";
}

// The digits of a number, side by side around the origin.
Ref<Node> numberOf(int amount, const std::string& colour) {
    Ref<Node> number = make<Node>();
    number->setAnchor({0, 0});
    double width = 0;
    for (const char digit : std::to_string(amount)) {
        Sprite& sprite = number->add(make<Sprite>("fonts_xieyizi_shuzi0" + std::string(1, digit) + colour + ".png"));
        sprite.setAnchor({0, 0.5});
        sprite.setPosition({width, 0});
        width += sprite.size().width * 0.82; // they lean into each other
    }
    for (const Ref<Node>& digit : number->children()) digit->setX(digit->position().x - width / 2);
    number->setSize({width, number->children().front()->size().height});
    return number;
}

// Blows often fall together on one card, or on several that were drawn together. A number takes the first place beside
// its card where the others leave it readable, and looks ever farther away for one.
Vec2 placeOfNumber(Vec2 at, double width, const Node& words) {
    const double half = std::min(0.9 * width, Director::designWidth / 2), enough = 1.25 * width; // as it pops up
    Vec2 best;
    double most = -1;
    for (int wider = 0; wider < 150 && most < enough; wider += 6) {
        Vec2 place = at + Vec2{double(chance::between(-20 - wider, 80 + wider)),
                               double(chance::between(-80 - wider, -45 + wider))}; // below the face
        place.x = std::clamp(place.x, half, Director::designWidth - half);
        double room = enough;
        for (const Ref<Node>& other : words.children()) {
            const Vec2 way = other->position() - place;
            room = std::min(room, std::hypot(way.x, 2.5 * way.y)); // they are wide and low
        }
        if (room <= most) continue;
        best = place;
        most = room;
    }
    return best;
}

} // namespace

Ref<Node> greenNumber(int amount) { return numberOf(amount, "_lvse"); }

void hitWords::placeBloodWordWithPos(Vec2 at, double damage, bool isDodged, int critical, int style) {
    if (isDodged) return placeBufferWordWithPosEx(at, dodge);
    const bool heals = damage < 0;
    double amount = std::abs(damage);
    if (amount == 0 || (!heals && amount <= 1) || std::isnan(amount)) return;
    if (amount > 1) amount = std::max(amount + chance::between(-4, 4), 0.0);
    if (critical == 1) placeBufferWordWithPosEx(at, ExtraWord::critical);
    const Ref<Node> number = numberOf(int(std::min(amount, 2e9)), colourOf(heals, critical, style));
    if (critical == 2) {
        Sprite& mark = number->add(make<Sprite>("fonts_xieyizi_baoji_hongse.png"), -1);
        mark.setPosition({0, number->size().height});
    }
    const double size = std::clamp(6.0 / double(children().size() + 1), 0.5, 1.0); // of one among many
    number->setPosition(placeOfNumber(at, number->size().width * size, *this));
    add(number);
    number->setScale(0.8 * size);
    const double fades = heals ? 0.2 : 0.4;
    number->run(sequence({easeExpoOut(scaleTo(0.1, Vec2{1.7, 1.5} * size)), easeExpoIn(scaleTo(0.08, 1.1 * size)),
                          spawn({fadeOut(fades), scaleTo(fades, Vec2{1.11, 1.1} * size)}), removeSelf()}));
}

void hitWords::placeBufferWordWithPos(Vec2 at, EBufBit buff, double delay, int z, const SkillRow* skill) {
    const auto row = std::ranges::find(_allToLiteW, buff, &BufferWord::buff);
    if (row == std::end(_allToLiteW)) return;
    const bool isPhysical = row->physical && skill && skill->WufangRate != 0;
    place(wordPicture(isPhysical ? row->physical : row->word), at, 1.3, delay, z, Motion(row->motion));
}

void hitWords::placeBufferWordWithPosEx(Vec2 at, ExtraWord word) {
    place(wordPicture(_allToLiteWEx.at(std::size_t(word - 1))), at, 1, 0, 100, grows);
}

void hitWords::place(const std::string& picture, Vec2 at, double scale, double seconds, int z, Motion motion) {
    constexpr double stays = 0.4;
    Sprite& word = add(make<Sprite>(picture), z);
    word.setPosition(at - Vec2{0, 40}); // below the face
    word.setScale(scale);
    word.setVisible(false);
    word.run(sequence({delay(seconds), show(), delay(stays),
                       spawn({easeExpoOut(motion == grows ? scaleTo(1, 1.5) : moveBy(1, {1, int(motion) * 100.0})),
                              easeExpoOut(fadeOut(1.5))}),
                       removeSelf()}));
}

Ref<Label> brushWord(std::string text, double size) {
    return make<Label>(std::move(text), TextStyle{.font = "res/fonts/kaiti.ttf",
                                                  .size = size,
                                                  .color = Color::hex(0xF6E3A8),
                                                  .outline = size / 20,
                                                  .outlineColor = Color::hex(0x6A1810)});
}
