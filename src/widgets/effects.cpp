/*
 * Hangs running animations on widgets and sets nodes in looping motion. addEffect() is the base of
 * the glows and fingers: it centres an armature and starts it, and the functions above it move,
 * hide or name the result. Marks that must stay single are found again by a name or tag on the
 * widget itself, so no list of them is kept here. The level-up show stands apart: it stacks its
 * parts over the running scene, takes its cues from the animation's events and clears up when the
 * burst has played.
 */
#include "widgets/effects.h"

#include "core/game.h"
#include "core/gameAudio.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "model/art.h"
#include "model/inventory.h"

#include <string>

namespace {

constexpr std::int64_t frameGlow = 1; // the tag of a big card's glow
constexpr const char* pointer = "pointer";

std::string file(const std::string& name) { return "res/animation/" + name + "/" + name + ".ExportJson"; }

// Compares whole paths, so a finger is recognised only if its path is spelled as file() builds it.
bool isFinger(std::string_view path) { return path == file("ue044") || path == file("ue045") || path == file("ue046"); }

Ref<Panel> cover(Size size, Color color) {
    Ref<Panel> cover = make<Panel>();
    cover->setBackground(color);
    cover->setAnchor({0, 0});
    cover->setSize(size);
    return cover;
}

// The leader as wide as the scene, stepping out of the dark. It stays while he fades, or his edges would show.
Image& addPortrait(Scene& scene) {
    // The depth lies between the dark cover at 99'996 and the lights from 99'998 on in
    // userLvUpEffect().
    Image& portrait = scene.add(make<Image>(getUserImageBig(getCardIdWithSlot(0))), 99'997);
    const Vec2 middle{portrait.size().width / 2, portrait.size().height / 2};
    Image& edges = portrait.add(make<Image>("res/gui/look/anjiao.png"));
    edges.setSize(portrait.size() * 1.02);
    edges.setPosition(middle);
    Widget& night = portrait.add(cover(portrait.size() * 3, {0, 0, 0, 255}), -1); // long screens reach beyond
    night.setAnchor({0.5, 0.5});
    night.setPosition(middle);
    // The parts don't take over the portrait's opacity, so userLvUpEffect() has to fade them one
    // by one.
    portrait.setCascade(false);
    // Starts 60 below the middle; the rise by 60 in userLvUpEffect() ends in the middle.
    portrait.setPosition({scene.size().width / 2, scene.size().height / 2 - 60});
    // A picture without a width would mean a division by zero.
    if (portrait.size().width > 0) portrait.setScale(scene.size().width / portrait.size().width);
    return portrait;
}

} // namespace

Armature& addEffect(Widget& widget, std::string_view file, double scale, int z) {
    Armature& effect = widget.add(makeArmature(file), z);
    effect.setPosition({widget.size().width / 2, widget.size().height / 2});
    effect.setScale(scale);
    effect.play(0);
    return effect;
}

// The mark stays on the widget during a lesson and is merely made transparent: five times a second
// it looks for "guideCover" in the running scene. It therefore comes back by itself when the cover
// has gone.
Armature& getPointAnime(Widget& widget, double scale, std::string_view file) {
    Armature& effect = addEffect(widget, file, scale);
    if (isFinger(file)) effect.setPosition({0.74 * widget.size().width, 20}); // from below, off the words
    effect.every(0.2, [&effect] { effect.setOpacity(director.running()->find("guideCover") ? 0 : 255); });
    return effect;
}

Armature& pointInRow(Widget& button, Widget& row) {
    Armature& finger = getPointAnime(button, 1, file("ue046"));
    row.setZ(1); // it reaches over the next row
    return finger;
}

// A widget that has a pointer keeps it, even if this call names another file or scale. To change
// it, call unpoint() first.
void pointAt(Widget& widget, std::string_view file, double scale) {
    if (!widget.findNode(pointer)) getPointAnime(widget, scale, file).name = pointer;
}
void unpoint(Widget& widget) {
    if (Node* there = widget.findNode(pointer)) there->removeFromParent();
}

void addBigCardTexiao(Widget& frame) {
    if (!frame.findNode(frameGlow)) addEffect(frame, file("ue026")).tag = frameGlow;
}

Armature& addMoneyAnime(Widget& widget) { return addEffect(widget, file("ue030")); }

// These paths must match those that the effects were loaded by. The second loop is for files one
// folder deeper: "ue004/ue004_01" gives "res/animation/ue004/ue004_01/ue004_01.ExportJson".
void removeTexiao() {
    for (const char* name :
         {"ue002", "ue006", "ue022", "ue026", "ue030", "ue041", "ue042", "ue044", "ue045", "ue046", "ue047", "ue048"})
        armatureFiles.remove(file(name));
    for (const char* name : {"ue004/ue004_01", "ue004/ue004_02", "ue007/ue007_01"}) {
        const std::string path = name;
        armatureFiles.remove("res/animation/" + path + path.substr(path.find('/')) + ".ExportJson");
    }
}

// Without a start, the way back leads to where the node stands at this call. With one, the first
// trip still begins at the node's present place, and later trips at the start.
void streamerAction(Node& node, Vec2 target, std::optional<Vec2> start, double seconds) {
    node.run(forever(sequence({moveTo(seconds, target), moveTo(seconds, start.value_or(node.position()))})));
}

// Both halves cancel out, so the node doesn't drift however long it runs.
void runUpDownAction(Node& node, double distance, double seconds) {
    node.run(forever(sequence({moveBy(seconds, {0, distance}), moveBy(seconds, {0, -distance})})));
}

// Stops every action of the node, not just an earlier swing. The turns add up to zero: with 30
// degrees they are -30, +60, -30, -10, +10, and then comes the pause.
void runLRAction(Node& node, double degrees, double seconds, double pause) {
    node.stopActions();
    node.run(
        forever(sequence({rotateBy(seconds, -degrees), rotateBy(2 * seconds, 2 * degrees), rotateBy(seconds, -degrees),
                          rotateBy(seconds / 3, -degrees / 3), rotateBy(seconds / 3, degrees / 3), delay(pause)})));
}

// Each part is first set aside by the distance and then moved back by as much, so it ends where
// the layout had it. Rows 0, 2, 4 start from the left, the others from the right. Rows without the
// tagged part stay still.
void listAction(ListView& list, double distance) {
    constexpr std::int64_t sliding = 140613;
    for (int i = 0; i < list.count(); ++i) {
        Node* part = list.row(i).findNode(sliding);
        if (!part) continue;
        const double way = i % 2 == 0 ? distance : -distance;
        part->setPosition(part->position() - Vec2{way, 0});
        part->run(easeElasticOut(moveBy(1, {way, 0}), 0.25));
    }
}

// Needs a running scene. The portrait waits unseen until the animation sends "endFlash"; the end
// of the burst then ends the whole show.
void userLvUpEffect(std::function<void()> ended) {
    Scene& scene = *director.running();
    const Size view = scene.size();
    const Vec2 centre{view.width / 2, view.height / 2};

    Widget& dark = scene.add(cover(view, {0, 0, 0, 200}), 99'996);
    dark.setTouchable(true);
    Image& portrait = addPortrait(scene);
    portrait.setVisible(false);

    Armature& burst = scene.add(makeArmature(file("ue009")), 99'998);
    Armature& rays = scene.add(makeArmature(file("ue009")), 99'999);
    for (Armature* light : {&burst, &rays}) {
        light->setPosition(centre);
        if (light->size().height > 0) light->setScale(view.height / light->size().height);
    }
    burst.bone("ue009_03_01").setDisplay(make<Image>("res/icons/word/shengji.png"));

    // The handler is mutable because it remembers the white cover from "flash" to "endFlash". The
    // portrait rises for 1 second and fades for 0.5; its parts wait those 1.5 seconds and fade
    // after it.
    burst.onEvent([&scene, &portrait, view, flash = Weak<Node>()](const std::string& event) mutable {
        if (event == "flash") flash = &scene.add(cover(view, {255, 255, 255, 200}), 9'999'999);
        if (event != "endFlash") return;
        if (flash) flash->removeFromParent();
        portrait.setVisible(true);
        portrait.run(sequence({moveBy(1, {0, 60}), fadeOut(0.5)}));
        for (const Ref<Node>& part : portrait.children()) part->run(sequence({delay(1.5), fadeOut(0.5)}));
    });
    // The burst decides for the rays too, which have no handler. The caller is told after the
    // parts have left the scene.
    burst.onComplete([&dark, &portrait, &burst, &rays, ended = std::move(ended)] {
        for (Node* part : {static_cast<Node*>(&dark), static_cast<Node*>(&portrait), static_cast<Node*>(&burst),
                           static_cast<Node*>(&rays)})
            part->removeFromParent();
        if (ended) ended();
    });
    gameAudio.playSoundKey("UE009");
    // Both lights come from one file but play different movements; the handlers are in place
    // before the burst starts.
    burst.play("ue009_01");
    rays.play("ue003_03");
}
