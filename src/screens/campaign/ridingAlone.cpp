/*
 * Runs a ride as a chain of timed steps: `ride` starts the animation, `ask` sends the request two
 * seconds later, and `arrive` shows the gains and a possible meeting and, with the box ticked,
 * sets the next `ask`. The waiting step hangs on `clock_`, so `rest` can break the chain at once.
 * The number of moves lives in the shared `RidingAloneData`; `showMoves` displays it and counts
 * down to the next one. `askMoves` fetches the state afresh on opening, on return to the page and
 * after a refusal for other reasons than a want of moves.
 */
#include "core/DF/results.h"
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/gameAudio.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/gates.h"
#include "model/levels.h"
#include "model/meetings.h"
#include "model/messages/battle.h"
#include "model/params/dialogs.h"
#include "model/params/entrance.h"
#include "tables/VipExp.h"
#include "widgets/Countdown.h"
#include "widgets/Screen.h"
#include "widgets/effects.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

namespace {

// A quarter of an hour.
constexpr int secondsToAMove = 900;

} // namespace

// A ride through the country: each costs a move, brings gold and camp experience, and may lead to a meeting. Noble
// players let the rides follow each other.
class ridingAlone : public Screen {
public:
    using Param = PageEntrance;

    explicit ridingAlone(const Param&) : Screen("res/gui/daochu/qianlizoudanqi.json"), clock_(add(make<Node>())) {
        leaves("btn_back");
        button("btn_ride", [this] { ride(); });
        button("chk_auto", [this] { switchAuto(); });
        runUpDownAction(get<Widget>("img_rider"), 12, 0.3);
        button("btn_rideTab", [this] {
            if (!getModuleSwitch("QLZDQ")) return;
            get<CheckBox>("chk_auto").setSelected(false);
            askMoves();
        });
        askMoves();
    }
    // A page on top breaks off the ride, but the tick in the box stays.
    void covered() override { rest(); }
    void uncovered() override { askMoves(); } // a recharge may have brought more
    void onExit() override {
        Screen::onExit();
        rest();
    }

private:
    // ---- moves ----------------------------------------------------------------------------------------------------

    void askMoves() {
        insist(RidingAlone{.bIsFirst = true}, [this](const RidingAlone::Answer& answer) {
            get<Widget>("btn_rideTab").setBright(false);
            showMoves(answer.uiLeftSecs);
        });
    }

    static int most() { return getVipPrivileges().AdventureTimes; }

    // At the limit no countdown runs and the time reads zero. Below it the countdown, on ending,
    // adds what has come back and calls this method again, until the limit is reached.
    void showMoves(int secondsToNext) {
        says("lbl_moves", "%d/%d", RidingAloneData->uiMoveTimes, most());
        Text& time = get<Text>("lbl_time");
        if (RidingAloneData->uiMoveTimes >= most()) {
            Countdown::stop(time);
            time.setText(util::timeFmt(0));
            return;
        }
        next_ = Countdown(time, secondsToNext, {.format = util::timeFmt}, [this] {
            // More than one move may have come back: with 4 moves, a limit of 6 and 3 returned,
            // min(7, 6) gives 6, and the next call stops the clock. Both values are taken out
            // before `showMoves` replaces `next_`.
            const auto [moves, untilNext] = next_.returned(secondsToAMove);
            RidingAloneData->uiMoveTimes = std::min(RidingAloneData->uiMoveTimes + moves, most());
            showMoves(untilNext);
        });
    }

    // ---- the ride -------------------------------------------------------------------------------------------------

    void ride() {
        // Missing data is treated like a count of zero, before anything starts to move.
        if (!RidingAloneData || RidingAloneData->uiMoveTimes <= 0) return endWithoutMoves();
        // Stays off until `rest`, so that no second ride starts over a running one; with the box
        // ticked that means the whole chain.
        get<Widget>("btn_ride").setEnabled(false);
        gameAudio.playSoundKey("UE041", true);
        rush("img_far", {1.2, 1.25, 1.3, 1});
        rush("img_hills", {1.2, 1.3, 1.4, 1});
        rush("img_road", {1.3, 1.5, 1.7, 1});
        clock_.after(2, [this] {
            // The guide hears of the press only if the request went out.
            if (ask()) game.dispatch(GuideBtnMsg{&get<Widget>("btn_ride"), this});
        });
    }

    // The land comes nearer, again and again.
    void rush(std::string_view layer, const std::array<double, 4>& scales) {
        Actions steps;
        // The first step takes 0.3 seconds and the other three 0.4, so a round lasts 1.5 in every
        // layer and they keep in step. The first scale must not occur again in its list, because
        // it is recognised by its value.
        for (const double scale : scales) steps.push_back(scaleTo(scale == scales.front() ? 0.3 : 0.4, scale));
        get<Widget>(layer).run(forever(sequence(std::move(steps))));
    }

    // Rides that follow by themselves enter here, without the two seconds of `ride`. If nothing
    // was sent, neither handler can be counted on to free the button, so `rest` does it.
    bool ask() {
        const bool isSent = send(
            RidingAlone{.bIsFirst = false}, [this](const RidingAlone::Answer& answer) { arrive(answer); },
            [this](int result) {
                if (result == DF::noMoves) return endWithoutMoves();
                lr.tellRefusal(result);
                rest();
                askMoves(); // the refusal names none
            });
        if (!isSent) rest();
        return isSent;
    }

    void arrive(const RidingAlone::Answer& answer) {
        // Without a positive time in the answer, the countdown goes on with what it has left, but
        // at least 1 second: 0 in the answer and 340 left gives 340.
        showMoves(answer.uiLeftSecs > 0 ? answer.uiLeftSecs : std::max<int>(int(next_.left()), 1));
        if (!isAuto()) rest(); // stops all sounds: that of a meeting comes after it
        if (const AdventuresRow* met = tb::Adventures.find(answer.uiAdventureId);
            met && met->RewardType != ERewardType::RWT_NONE)
            meet(*met);
        // The 2.5 seconds outlast the 1.5 for which a meeting stays in this mode, so it is gone
        // before the next request. Moves are looked at only then, as the countdown may have added
        // one meanwhile.
        if (isAuto())
            clock_.after(2.5, [this] {
                if (RidingAloneData->uiMoveTimes > 0)
                    ask();
                else
                    endWithoutMoves();
            });
        say("金币+" + std::to_string(answer.uiAddMoney.value_or(0)) + "  军营经验+" +
            std::to_string(answer.uiAddCampExp.value_or(0)));
    }

    // Stopping `clock_` drops the waiting `ask`. The layers go back to scale 1 because stopping an
    // endless action leaves them at whatever size they had reached.
    void rest() {
        clock_.stopActions();
        gameAudio.stopSound();
        get<Widget>("btn_ride").setEnabled(true);
        for (const char* layer : {"img_far", "img_hills", "img_road"}) {
            get<Widget>(layer).stopActions();
            get<Widget>(layer).setScale(1);
        }
    }
    void endWithoutMoves() {
        rest();
        get<CheckBox>("chk_auto").setSelected(false);
        say("次数不足");
    }

    // ---- rides that follow each other -----------------------------------------------------------------------------

    bool isAuto() const { return get<CheckBox>("chk_auto").isSelected(); }

    // Removing the tick ends the chain. Setting it needs the privilege; without that a dialog
    // opens, and the tick is cleared one frame later, when this press has set it. Ticking starts
    // no ride: it only makes the next `arrive` go on.
    void switchAuto() { // the box still shows what it was
        CheckBox& box = get<CheckBox>("chk_auto");
        if (box.isSelected()) return rest();
        if (getVipPrivileges().AdventureActivated != 0) return;
        pages::show("popNotEnoughLayout", Shortage{"VIP等级不足"}, Layers::page);
        nextFrame([&box] { box.setSelected(false); });
    }

    // ---- meetings -------------------------------------------------------------------------------------------------

    void meet(const AdventuresRow& met) {
        gameAudio.playSoundKey("UE042");
        const Ref<Widget> meeting = buildLayout("res/gui/daochu/qianli_qiyu.json");
        if (!meeting->get<Image>("img_who").setPicture(met.Icon + ".png"))
            meeting->get<Image>("img_who").setPicture("res/card/actor/R099_01.png");
        meeting->says("lbl_words", met.desc);
        Widget& gift = meeting->get<Widget>("pl_gift");
        for (const Reward& reward : rewardsOf(met)) {
            constexpr double above = 400;
            Widget& icon = addCentred(gift, getRewardNode(reward));
            // The icon jumps up by 400 in no time and falls by the same in 0.2 seconds, so it
            // lands where `addCentred` put it.
            icon.run(sequence({moveBy(0, {0, above}), moveBy(0.2, {0, -above})}));
        }
        curSceneAddChild(*director.running(), meeting, Layers::page);
        // The meeting hangs on the running scene, not on this page, so either may be gone before
        // the other. Both are therefore held weakly and tested before use.
        const auto part = [here = Weak<ridingAlone>(this), meeting = Weak<Widget>(meeting.get())] {
            if (meeting) curSceneRemoveChild(*meeting);
            if (here) offerLessonNow(*here);
        };
        if (isAuto())
            meeting->after(1.5, part);
        else
            meeting->onTap(part);
    }

    Node& clock_; // of what comes next in a ride
    Countdown next_;
};

PAGE(ridingAlone)
