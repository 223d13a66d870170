/*
 * Opens the chest between battles and hands control back through battle_.goOn. The constructor
 * looks up the card, records it and starts the chest's entrance; showDrop() plays the burst,
 * showContent() then shows either a reward or a boost, and back() continues the climb and closes
 * the page.
 */
#include "battle/hud/fightHud.h"
#include "core/pages.h"
#include "engine/anim/Armature.h"
#include "engine/base/format.h"
#include "model/messages/battle.h"
#include "model/params/battle.h"
#include "model/reveals.h"
#include "model/tower.h"
#include "widgets/Screen.h"
#include "widgets/effects.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"

namespace {

constexpr const char* burstFile = "res/animation/ue031/ue031.ExportJson";

// What helps on the rest of the climb alone.
struct Boost {
    const char* picture;
    std::string name;
};
// For the kinds with a percentage Value is a fraction, so 0.15 reads as 15 percent. Any other kind
// lands in the default, where Value is a number of floors and 3 reads as three of them.
Boost boostOf(const fanPaiRow& card) {
    const std::string share = shortNumber(card.Value * 100) + "％";
    switch (card.DrawType) {
    case EDrawType::DT_GONGJI: return {"A001", "攻击 ＋" + share};
    case EDrawType::DT_XUELIANG: return {"B001", "生命 ＋" + share};
    case EDrawType::DT_WUFANG: return {"C001", "护甲 ＋" + share};
    case EDrawType::DT_MOFANG: return {"D001", "魔抗 ＋" + share};
    case EDrawType::DT_BAOJI: return {"E001", "暴击 ＋" + share};
    case EDrawType::DT_SHANBI: return {"F001", "闪避 ＋" + share};
    default: return {"J001", "冲刺" + shortNumber(card.Value) + "层"};
    }
}

} // namespace

// The chest on each fifth floor of the tower. It opens at a tap, or by itself on a climb that runs alone; then the
// climb goes on.
class towerResults : public Screen {
public:
    using Param = AfterBattle;

    explicit towerResults(const Param& battle)
        : Screen("res/gui/daochu/jiesuan_xinban_s_0_0_0.json"), battle_(battle),
          card_(tb::fanPai.find(TowerAccountRetData->uiFanPaiDropId)) {
        if (!card_) {
            // back() closes the page, which has to wait until the constructor is done.
            nextFrame([this] { back(); });
            return;
        }
        remember();
        // Read once, so that either the animation or the button opens the chest, never both, even
        // if the setting changes meanwhile.
        const bool opensAlone = FU::_trusteeship;
        get<Widget>("lbl_hint").setVisible(!opensAlone);
        get<Widget>("img_pointer").setVisible(!opensAlone);
        get<Widget>("img_light").run(forever(rotateBy(4, 360)));
        runUpDownAction(get<Widget>("img_pointer"), -30, 1);
        Widget& chest = get<Widget>("img_closed");
        chest.setScale(0.3);
        chest.run(sequence({scaleTo(0.3, 1.5), scaleTo(0.3, 0.8), scaleTo(0.3, 1), call([this, opensAlone] {
                                if (opensAlone) showDrop();
                            })}));
        if (!opensAlone) button("btn_chest", [this] { showDrop(); });
    }
    void onCleanup() override {
        Screen::onCleanup();
        // The burst's animation file is dropped with the page, whether or not the chest was
        // opened.
        armatureFiles.remove(burstFile);
    }

private:
    void remember() const { // for the result of the whole climb
        // A missing record, or one with a nonzero result, is replaced by an empty one; otherwise
        // the card joins those already collected.
        if (!TowerFanpanData || TowerFanpanData->result != 0) TowerFanpanData = TowerFanpan::Answer{};
        TowerFanpanData->uiData.push_back(card_->ID);
    }

    void showDrop() {
        // Comes first, as a second tap would start another burst and run showContent() twice.
        get<Widget>("btn_chest").setTouchable(false);
        get<Widget>("img_pointer").setVisible(false);
        get<Widget>("lbl_hint").setVisible(false);
        get<Widget>("img_closed").run(fadeOut(0.5));
        get<Widget>("img_open").run(fadeIn(0.5));
        Armature& burst = addEffect(get<Widget>("btn_chest"), burstFile);
        burst.onComplete([this, &burst] {
            burst.setVisible(false);
            showContent();
        });
        burst.play("ue031", Armature::Loop::once);
    }

    void showContent() {
        get<Widget>("btn_chest").setVisible(false);
        // A card without rewards is a boost; of several rewards only the first is shown.
        if (const Rewards won = rewardsOf(*card_); !won.empty())
            showReward(won.front());
        else
            showBoost();
    }

    void showReward(const Reward& reward) {
        constexpr double seconds = 5; // to look at it
        const Ref<Node> shown = pages::make("commEffect", Reveal{.reward = reward, .closed = [this] { back(); }});
        if (!shown) return back();
        // Added beside the page and one step above it, so that closing the page doesn't take the
        // effect along as a child.
        parent()->add(shown, z() + 1);
        // The effect may be gone before the 5 seconds are up; the weak reference is then empty and
        // only back() remains to be called.
        after(seconds, [this, shown = Weak<Node>(shown.get())] {
            if (shown) shown->removeFromParent();
            back();
        });
    }

    void showBoost() {
        const Boost boost = boostOf(*card_);
        addCentred(*this, getMiniIconForPath("res/icons/ui_icon/" + std::string(boost.picture) + ".png", boost.name))
            .run(sequence(
                {scaleTo(0.3, 1.8), scaleTo(0.3, 1.4), scaleTo(0.3, 1.6), delay(2), call([this] { back(); })}));
    }

    void back() {
        // Taken out before it is called, so the climb continues only once even if both the
        // effect's closing and the timer get here.
        if (const auto goOn = std::exchange(battle_.goOn, nullptr)) goOn();
        close();
    }

    AfterBattle battle_;
    const fanPaiRow* const card_;
};

PAGE(towerResults)
