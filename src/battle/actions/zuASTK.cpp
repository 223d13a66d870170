#include "battle/fightMainScene.h"
#include "engine/base/missing.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Director.h"
#include "model/harem.h"
#include "model/messages/GroupRecord.h"
#include "tables/CardCut.h"
#include "tables/Heads.h"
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

// Others are seen as on their cards. What the cut-in knows of such pictures is meant for this width.
constexpr double artWidth = 512;
Ref<Sprite> plainPortrait(const CardCutRow& row) {
    const bool exists = !row.Src.empty() && resourceExists(row.Src);
    const Ref<Sprite> portrait = make<Sprite>(exists ? row.Src : "res/card/actor/H009.png");
    const Size file = portrait->frame().size();
    portrait->setSize({artWidth, artWidth * file.height / file.width});
    return portrait;
}

// The strip of it in which the eyes lie.
Ref<Sprite> eyesOf(const CardCutRow& row) {
    const HeadsRow* strip = tb::Heads.find(row.ID);
    const double top = strip ? strip->PixelY : 90, height = strip ? strip->PixelNum : 112;
    const Ref<Sprite> eyes = plainPortrait(row);
    const double unit = eyes->frame().size().width / artWidth;
    eyes->setSource({0, top * unit, artWidth * unit, height * unit});
    eyes->setSize({artWidth, height});
    return eyes;
}

// A famous general fills the screen.
void showFamous(Armature& figure, const cardData& card) {
    const Size screen = director.visibleSize();
    figure.setPosition({screen.width / 2, screen.height / 2 + 60});
    figure.setScale(0.98);
    figure.bone("touxiang").setDisplay(make<Sprite>(famousPortrait(card)));
    figure.bone("touxiang").setScale(Vec2{1, 1} * pictureScale() * 3.3);
    for (const char* light : {"图层 2", "图层 3"}) figure.bone(light).setScale({1, 1.5}); // on long screens, too
}

// Anybody else is a shade behind his own eyes.
void showPlain(Armature& figure, const CardCutRow& row) {
    const Size screen = director.visibleSize();
    figure.setPosition({screen.width / 2 - 30, screen.height / 2 + 100});
    figure.setScale(1.5);
    figure.bone("touxiang").setDisplay(plainPortrait(row));
    figure.bone("touxiang").setScale(Vec2{1, 1} * pictureScale() * 1.4 * 3.3);
    figure.bone("图层 4").setDisplay(eyesOf(row));
    figure.bone("图层 4").setScale({1.98, 1.98});
    figure.bone("图层 4").setOffset({0, screen.height / 2 - 120});
}

} // namespace

// With the ultimate the last wave is won or lost.
bool zuAction::endsBattle() const {
    return scene_->field.isLastFloor() && isAllDead() && std::ranges::none_of(targetCardData, &cardData::isBoss);
}

void zuAction::cutIn() {
    cardData& card = actor();
    const CardCutRow& row = tb::CardCut[card.cardID];
    if (row.MJ) textures.frame(famousPortrait(card)); // it is large, and made while the actor steps forward
    const bool staysThere =
        ownRow_ && (ownRow_->ID == "S220"_id || ownRow_->ID == "S104"_id || ownRow_->ID == "S492"_id);
    if (!staysThere && !card.isBoss)
        wait(moveAt(*card.model, findStrokePos(card.camp), _speedStyle::baseSpeedStrokeMove));
    waitAMoment(6);
    if (endsBattle()) scene_->field.showASTKBG();

    Node& stage = scene_->field.base7();
    const std::string art = row.MJ ? "ue022_dz01" : "ue022_dz04";
    const Keep<Armature> figure(stage.add(makeArmature(skillFile(art))));
    if (row.MJ)
        showFamous(*figure, card);
    else
        showPlain(*figure, drawnAs(card.cardID));
    if (skillRes) figure->bone("skill").setDisplay(brushWord(skillRes->Name, 96));

    ColorLayer& flash = stage.add(make<ColorLayer>(colors::white), 10);
    flash.setOpacity(100);
    flash.run(sequence({blink(0.4, 2), removeSelf()}));
    later(inFrames(0.1), [isLady = row.CardSex == 1] { playFightSound(isLady ? "stroke_girl" : "stroke_boy"); });
    figure->play(art);
    const Effect life{Ref(&*figure), true};
    wait(life.cue());
    for (const char* picture : {"touxiang", "图层 4"}) life->bone(picture).setVisible(false);
    wait(life.ended());
    figure.remove();
    waitAMoment();
}
