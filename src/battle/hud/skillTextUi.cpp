/*
 * Builds a short-lived banner for each skill worth naming and lets it cross the screen. A record
 * first passes the checks for repeats, missing names and basic attacks; then the plate, name,
 * face, word and weapon are put together on one node, which animates and removes itself. Only the
 * last record's skill and user are remembered between calls.
 */
#include "battle/hud/skillTextUi.h"

#include "engine/base/missing.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "model/art.h"
#include "tables/Equip.h"
#include "tables/Skill.h"
#include "widgets/icons.h"

namespace {

const char* specialSkillWord(int kind) {
    switch (ESkillTypeS(kind)) {
    case ESkillTypeS::FirstComeS: return "res/fight/speSkillWord/pc_xianshou.png";
    case ESkillTypeS::SecKillS: return "res/fight/speSkillWord/pc_qiangrentou.png";
    case ESkillTypeS::DesperateDogBeatS: return "res/fight/speSkillWord/pc_fansha.png";
    }
    return nullptr;
}

// The record names a piece of equipment by the three digits of its code.
const EquipRow* divineWeapon(int extras) {
    // Drops the two lowest bits and takes the next ten: 148 gives 37, hence "037" and the code
    // G037. Zero means no weapon.
    const int number = extras / 4 % 1024 % 1000;
    const std::string digits = std::to_string(1000 + number).substr(1);
    const EquipRow* weapon = number > 0 ? tb::Equip.find(CharId("G" + digits)) : nullptr;
    return weapon && weapon->EquipType == EEquipType::ET_ShenQi ? weapon : nullptr;
}

// What a card's art shows between its name and its shoulders, in a frame.
Ref<Node> faceOf(const std::string& portrait) {
    constexpr double side = 76;
    const Ref<Sprite> face = make<Sprite>(portrait);
    const Size whole = face->frame().size();
    // Keeps the part from 27 to 91 percent of the width and 14 to 55 percent of the height, then
    // squeezes it into a square.
    face->setSource({whole.width * 0.27, whole.height * 0.14, whole.width * 0.64, whole.height * 0.41});
    face->setSize({side, side});
    const Ref<Node> framed = make<Node>();
    framed->add(face);
    framed->add(make<Sprite>(getMinPropFrame(EQuality::GoldQuality)), 1).setSize({side + 10, side + 10});
    return framed;
}

// On a ground of its own, in its frame, with lightning around it.
Ref<Node> badgeOf(const EquipRow& weapon) {
    const Ref<Node> badge = make<Node>();
    const std::string icon = getEquipIcon(weapon.ID);
    int z = 0;
    for (const std::string& picture :
         {std::string("res/icons/ui_icon/pc_shenqidi.png"), getMinPropFrame(weapon.Quality), icon,
          std::string("res/icons/ui_icon/pc_shenqidishandian.png")}) {
        // A missing picture is left out and uses up no z, so the rest keep their order from ground
        // to lightning.
        if (!resourceExists(picture)) continue;
        Sprite& part = badge->add(make<Sprite>(picture), z++);
        if (picture == icon) part.setSize({84, 84}); // the frame shows around it
    }
    return badge;
}

} // namespace

skillTextUi::skillTextUi() {
    setAnchor({0, 0});
    setSize(director.visibleSize());
}

void skillTextUi::playSkillTextByID(const BattleAction& record, const std::string& portrait) {
    const std::tuple now{record.ActID, record.bActCardF, record.ActCardIdx};
    // The memory is overwritten before any other check, so a basic attack in between lets the same
    // skill be named again. A repeat still passes when EX is 4 or more.
    if (now == std::exchange(lastTimeSkillInfo_, now) && record.EX / 4 == 0) return;
    const SkillRow* skill = tb::Skill.find(record.ActID);
    if (!skill || skill->Name.empty() || record.ActID.text().find("AT") != std::string::npos) return;

    const Size screen = director.visibleSize();
    // The sign mirrors everything: on a screen 1000 wide a friend's banner goes from 1500 through
    // 500 to -500, a foe's the other way.
    const double side = record.bActCardF ? 1 : -1; // friends' names come from the right, below the middle
    Node& banner = add(make<Node>());
    Sprite& plate =
        banner.add(make<Sprite>(record.bActCardF ? "res/fight/ui/pc_jinengdi.png" : "res/fight/ui/pc_jinengdi2.png"));
    plate.setScale({1, 1.1});
    banner.add(make<Label>(
        skill->Name,
        TextStyle{.size = 40, .color = Color::hex(0xFEFEDA), .outline = 2, .outlineColor = Color::hex(0x2A0E08)}));
    // The face is on the side towards which the banner travels, so it comes in first.
    if (!portrait.empty()) banner.add(faceOf(portrait), 5).setPosition({-170 * side, 0});
    if (const char* word = specialSkillWord(record.ActTypeX); word && resourceExists(word)) {
        Sprite& badge = banner.add(make<Sprite>(word), 100);
        badge.setPosition({0, plate.size().height / 2 + badge.size().height / 2 - 20});
    }
    if (const EquipRow* weapon = divineWeapon(record.EX)) banner.add(badgeOf(*weapon), 10).setPosition({0, -100});

    const double y = screen.height / 2 - 50 * side;
    banner.setPosition({screen.width * (0.5 + side), y});
    banner.setOpacity(0);
    banner.run(fadeIn(0.1));
    // In all 1.4 seconds: 0.3 in, 0.9 still, 0.2 out, fading during the last 0.1.
    banner.run(sequence(
        {easeIn(moveTo(0.3, {screen.width / 2, y}), 2.5), delay(0.9),
         spawn({easeIn(moveTo(0.2, {screen.width * (0.5 - side), y}), 2.5), sequence({delay(0.1), fadeOut(0.1)})}),
         removeSelf()}));
}
