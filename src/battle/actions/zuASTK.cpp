#include "battle/fightMainScene.h"
#include "engine/base/missing.h"
#include "engine/draw/effects.h"
#include "engine/scene/Director.h"
#include "model/harem.h"
#include "model/messages/GroupRecord.h"
#include "tables/CardCut.h"
#include "tables/Skill.h"

#include <algorithm>

using namespace FU;

// The ultimate: the actor steps forward, and its face fills the screen before the skill begins.

namespace {

const CardCutRow& drawnAs(CharId card) {
    const CardCutRow& row = tb::CardCut[card];
    return tb::CardCut.find(row.SrcID) ? tb::CardCut[row.SrcID] : row;
}

std::string firstOf(std::initializer_list<std::string> pictures) {
    for (const std::string& picture : pictures)
        if (resourceExists(picture)) return picture;
    return "res/card/show/R008.png";
}

// Famous generals have large portraits, leaders one for each of their four kinds.
std::string famousPortrait(const cardData& card) {
    const CardCutRow& row = drawnAs(card.cardID);
    const auto show = [](const std::string& name) { return "res/card/show/" + name + ".png"; };
    if (row.ActorType == EActorType::ZhuJue)
        return firstOf({show(row.ID <= "R008"_id   ? "R001"
                             : row.ID <= "R016"_id ? "R008"
                             : row.ID <= "R024"_id ? "R015"
                                                   : "R022")});
    const std::string code = row.ID.text();
    if (row.ActorType != EActorType::HouGong)
        return card.cardLV < 5 ? firstOf({show(code)}) : firstOf({show(code + "_0"), show(code)});
    const int face = hasPlayer() ? getHaremFaceLv(row.ID, card.cardLV) : 0;
    return firstOf({show(code + (face == 0 ? "" : face == 1 ? "_0" : "_1")), show(code + "_0"), show(code)});
}

// The part of a portrait around its `middle`, from one height to the other: as wide as the screen and a little more,
// and at least so high.
void showFigure(Sprite& portrait, double middle, double from, double to, double height) {
    constexpr double width = 720;
    const Size whole = portrait.frame().size();
    const double high = whole.height * (to - from);
    const double wide = std::min(2 * (1 - middle) * whole.width, high * width / height);
    portrait.setSource({whole.width * middle - wide / 2, whole.height * from, wide, high});
    portrait.setSize({width, width * high / wide});
}

} // namespace

// With the ultimate the last wave is won or lost.
bool zuAction::endsBattle() const {
    return scene_->field.isLastFloor() && isAllDead() && std::ranges::none_of(targetCardData, &cardData::isBoss);
}

void zuAction::cutIn() {
    cardData& card = actor();
    const bool staysThere =
        ownRow_ && (ownRow_->ID == "S220"_id || ownRow_->ID == "S104"_id || ownRow_->ID == "S492"_id);
    if (!staysThere && !card.isBoss)
        wait(moveAt(*card.model, findStrokePos(card.camp), _speedStyle::baseSpeedStrokeMove));
    waitAMoment(6);
    if (endsBattle()) scene_->field.showASTKBG();

    const CardCutRow& row = tb::CardCut[card.cardID];
    const Size screen = director.visibleSize();
    Node& stage = scene_->field.base7();
    const std::string art = row.MJ ? "ue022_dz01" : "ue022_dz04";
    const Keep<Node> show(stage.add(row.MJ ? make<Node>() : Ref<Node>(make<ClipNode>())));
    show->setSize(row.MJ ? screen : Size{screen.width, 330});
    show->setPosition({screen.width / 2, screen.height / 2});
    Armature& figure = show->add(makeArmature(skillFile(art)));
    figure.setPosition({show->size().width / 2, show->size().height / 2});
    const Ref<Sprite> portrait = make<Sprite>(row.MJ ? famousPortrait(card) : card.portrait());
    if (row.MJ)
        showFigure(*portrait, 0.53, 0, 1, 1.05 * screen.height);
    else
        showFigure(*portrait, 0.595, 0.24, 0.66, 330); // the eyes above the skill, without the name on the left
    figure.bone("touxiang").setDisplay(portrait);
    if (skillRes) figure.bone("图层 4").setDisplay(brushWord(skillRes->Name, 96));

    ColorLayer& flash = stage.add(make<ColorLayer>(colors::white), 10);
    flash.setOpacity(100);
    flash.run(sequence({blink(0.4, 2), removeSelf()}));
    later(inFrames(0.1), [isLady = row.CardSex == 1] { playFightSound(isLady ? "stroke_girl" : "stroke_boy"); });
    figure.play(art);
    const Effect life{Ref(&figure), true};
    wait(life.ended());
    show.remove();
    waitAMoment();
}
