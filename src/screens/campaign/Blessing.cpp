/*
 * Shows the player's present blessing on a panel and sends the wish for another one. The blessing
 * is looked up by the id in the player's data whenever it is needed, so nothing here has to be
 * kept in step with it. A granted wish first redraws the panel through show() and then lets light
 * in the blessing's colour run across it. Tints, button pictures and particles are chosen by the
 * blessing's level.
 */
#include "screens/campaign/Blessing.h"

#include "core/DF/limits.h"
#include "core/gameAudio.h"
#include "core/pages.h"
#include "engine/draw/effects.h"
#include "engine/scene/Action.h"
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/userActions.h"
#include "tables/Bless.h"
#include "widgets/canPay.h"
#include "widgets/effects.h"
#include "widgets/popIn.h"

#include <array>

namespace {

struct Light {
    const char *button, *particles;
    Color tint;
};
// In the order of ZF_LEVEL, from 0: green, blue, purple. A level beyond these makes at() throw, so
// a new level in the table needs a row here.
constexpr std::array<Light, 3> lights{{
    {"res/icons/word/pc_xuyuan_lvse.png", "res/animation/ue011/ue011_l.plist", {162, 255, 0}},
    {"res/icons/word/pc_xuyuan_lanse.png", "res/animation/ue011/ue011_la.plist", {0, 160, 255}},
    {"res/icons/word/pc_xuyuan_zise.png", "res/animation/ue011/ue011_z.plist", {220, 0, 225}},
}};
const Light& lightOf(const BlessRow& blessing) { return lights.at(std::size_t(blessing.ZF_LEVEL)); }

// For "ue011_k" this gives res/animation/ue011/ue011_k/ue011_k.ExportJson.
std::string fileOf(std::string_view light) {
    const std::string name(light);
    return "res/animation/ue011/" + name + "/" + name + ".ExportJson";
}

const BlessRow* current() { return tb::Bless.find(player().m_uiBlessID); }

} // namespace

Blessing::Blessing(Screen& page, Widget& panel)
    : page_(page), panel_(panel), button_(panel.get<Widget>("btn_lingjiang")) {
    button_.onTap([this] { ask(); });
    Particles& sparkle = button_.add(make<Particles>("res/animation/ue011/ue011_xy.plist"), 5);
    sparkle.setPosition({button_.size().width / 2, button_.size().height / 2});
    // Held weakly, because the button owns the sparkle.
    invitation_ = &sparkle;
    panel_.says("lbl_wish", "献上%d金币，求上天助下一战", DF::WISH_GOLD);
    show();
}

Blessing::~Blessing() {
    // These are the two files that light() loads; a further light needs its name here too.
    for (const char* light : {"ue011_k", "ue011"}) armatureFiles.remove(fileOf(light));
}

void Blessing::setEnabled(bool on) {
    button_.setEnabled(on);
    if (!on) panel_.says("lbl_wish", "许愿只庇佑普通和精英关卡的战斗");
    if (invitation_) invitation_->setVisible(on);
}

void Blessing::show() {
    const BlessRow* blessing = current();
    panel_.get<Widget>("pl_noBlessing").setVisible(!blessing);
    panel_.get<Widget>("pl_blessed").setVisible(blessing);
    if (!blessing) return;
    panel_.says("lbl_blessName", blessing->Name);
    panel_.says("lbl_blessDesc", blessing->Desc);
    panel_.get<Image>("img_bless").setPicture(blessing->Src);
    panel_.get<Image>("img_blessLight").setPicture(lightOf(*blessing).button);
    light("ue011_k").setColor(lightOf(*blessing).tint);
}

// The lights behind the blessing's pearl, made when they are first asked for.
Armature& Blessing::light(std::string_view name) {
    Widget& pearl = panel_.get<Widget>("img_blessLight");
    // Found again by the name it was given when made, so that calling show() again recolours one
    // light instead of piling up more.
    if (Armature* there = pearl.find<Armature>(name)) return *there;
    Armature& made = addEffect(pearl, fileOf(name), 0.45, -1);
    made.name = name;
    made.setSpeed(0.5);
    return made;
}

void Blessing::ask() {
    const bool isSent = page_.send(
        BlessPk{},
        [this](const BlessPk::Answer&) {
            gameAudio.stopSound();
            gameAudio.playSoundKey("UE028");
            // show() comes first, as it makes the panel visible over which shine() sends its
            // light.
            show();
            shine();
            restForALook(button_);
        },
        [](int result) {
            // The plain refusal is told when the offer of gold doesn't apply to this result.
            if (!offerGoldAfter(result)) lr.tellRefusal(result);
        });
    // Counted once the request has gone out, whatever the server replies.
    if (isSent) addUserAction(300101);
}

// Light in the blessing's colour sweeps over its panel.
void Blessing::shine() {
    const BlessRow* blessing = current();
    if (!blessing) return;
    light("ue011").setColor(lightOf(*blessing).tint);
    light("ue011").play(0, Armature::Loop::once);
    Widget& block = panel_.get<Widget>("pl_blessed");
    // From here on, this name hides the method light(), so the calls for the armature have to
    // stand above.
    Particles& light = block.add(make<Particles>(lightOf(*blessing).particles), 5);
    light.setPosition({0, block.size().height / 2});
    light.setOpacity(100);
    // On a panel 400 wide the particles travel 450, past the right edge, in 0.8 seconds. They then
    // get 1.5 seconds to fade before the node removes itself.
    light.run(sequence({moveBy(0.8, {block.size().width + 50, 0}), delay(1.5), removeSelf()}));
}
