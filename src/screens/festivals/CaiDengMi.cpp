/*
 * Asks one riddle at a time and marks the player's answer as right or wrong. ask() enters the game
 * and keeps the id that later requests must carry, and show() draws the state it gets then and
 * after each refresh. riddle_ links the two halves: show() sets it, and answer() refuses to go on
 * while it is null.
 */
#include "core/notices.h"
#include "model/rewards.h"
#include "screens/festivals/FestivalScreen.h"
#include "tables/LanternRiddle.h"
#include "tables/Panicbuy.h"
#include "widgets/fitHeight.h"
#include "widgets/icons.h"

#include <algorithm>

// The riddles on the lanterns: one at a time with two answers, and each answer wins something.
class CaiDengMi : public FestivalScreen {
public:
    explicit CaiDengMi(const Param& part) : FestivalScreen("res/gui/daochu/caidengmi.json", part) {
        leaves("btn_back");
        fitHeight(get<Widget>("pl_riddle"));
        countDown(part.time);
        button("btn_answer1", [this] { answer(1); });
        button("btn_answer2", [this] { answer(2); });
        // Disabled until ask() has its answer, since game_ has no value to send before that.
        button("btn_refresh", [this] {
            send(YuanXiaoGussRefresh{game_}, [this](const YuanXiaoGussRefresh::Answer& next) { show(next); });
        }).setEnabled(false);
        // The hand pulses in turns of one second: full size at about half opacity, then 0.6 of its
        // size and fully opaque.
        get<Widget>("img_hand")
            .run(forever(
                sequence({spawn({scaleTo(1, 1), fadeTo(1, 125)}), spawn({scaleTo(1, smallHand), fadeTo(1, 255)})})));
    }

private:
    static constexpr double smallHand = 0.6;

    void ask() override {
        insist(YuanXiaoGussEnter{handle}, [this](const YuanXiaoGussEnter::Answer& answer) {
            game_ = answer.uiActivityID;
            get<Widget>("btn_refresh").setEnabled(true);
            show(answer);
        });
    }

    // A template because entering and refreshing give answers of different types with the same
    // fields.
    template <class State> void show(const State& state) {
        constexpr int price = 100;
        for (const char* mark : {"img_right", "img_wrong"}) get<Widget>(mark).setVisible(false);
        says("lbl_free", "%d/3", state.uiFreeLeftGuessTimes);
        // With 2 free turns left the labels read 2/3 and 0; with none left, 0/3 and 100.
        says("lbl_price", "%d", state.uiFreeLeftGuessTimes > 0 ? 0 : price);
        const LanternRiddleRow* riddle = tb::LanternRiddle.find(state.uiRiddleID);
        // A riddle already guessed, or an id missing from the table, leaves riddle_ null. The hand
        // then appears and the texts stay as they were.
        riddle_ = state.uiIsGuessed == 1 ? nullptr : riddle;
        get<Widget>("img_hand").setVisible(!riddle_);
        if (!riddle_) return;
        says("lbl_question", riddle_->Name);
        get<Button>("btn_answer1").setTitle(riddle_->Answer1);
        get<Button>("btn_answer2").setTitle(riddle_->Answer2);
        showPrize(tb::Panicbuy.find(state.uiPreviewRewardID));
    }
    // Without a row, or with a row that yields no reward, the place stays empty.
    void showPrize(const PanicbuyRow* prize) {
        Panel& place = get<Panel>("pl_prize");
        place.removeChildren();
        if (const auto reward = prize ? rewardOf(*prize) : std::nullopt) place.add(getRewardNode(*reward));
    }

    void answer(int number) {
        if (!riddle_) return say("还没有灯谜哦，先刷新一个吧~");
        // Worked out before sending, from the riddle the player saw; the handler of the answer
        // merely shows the mark.
        const bool isRight = number == riddle_->CorrectIndex;
        send(YuanXiaoGuss{game_, number},
             [this, isRight](const YuanXiaoGuss::Answer&) { judge(get<Widget>(isRight ? "img_right" : "img_wrong")); });
    }
    static void judge(Widget& mark) { // it falls onto the page
        constexpr double seconds = 0.2, high = 5;
        mark.setVisible(true);
        mark.setScale(high);
        mark.setOpacity(0);
        mark.run(spawn({scaleTo(seconds, 1), fadeIn(seconds)}));
    }

    CharId game_{};                            // as the server calls it
    const LanternRiddleRow* riddle_ = nullptr; // none while the player has to fetch one
};

PAGE(CaiDengMi)
