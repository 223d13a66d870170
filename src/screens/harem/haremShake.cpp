/*
 * Shows the reels, asks the server for spins and plays out what it answers. begin() fetches the
 * counts and clears the locks, spin() sends the locks, turn() sets the reels going, and evaluate()
 * opens the locks and either gives the buttons back or, through win(), leads to the scratch card.
 * rest() is the gate of this course: the buttons are off from the moment a spin is sent until its
 * result is dealt with. Each way out of a spin therefore has to reach rest(false), after a win by
 * way of onEnter().
 */
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/events/player.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/base/random.h"
#include "engine/draw/Texture.h"
#include "engine/draw/effects.h"
#include "model/guideStep.h"
#include "model/harem.h"
#include "model/levels.h"
#include "model/messages/harem.h"
#include "model/params/harem.h"
#include "model/slotGame.h"
#include "screens/harem/SlotReel.h"
#include "tables/Harem.h"
#include "tables/VipExp.h"
#include "widgets/CurrencyBar.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"
#include "widgets/effects.h"

#include <algorithm>
#include <array>
#include <deque>

namespace {

constexpr int reels = SlotResult::reels;

} // namespace

// The harem's slot game. The server decides each spin, and the reels turn to what it says. Between two spins the player
// may lock some of them; three equal ones win a scratch card (smearScene), from which the player comes back here.
class haremShake : public Screen {
public:
    haremShake() : Screen("res/gui/hougong/hougong_yaoqilai.json") {
        showCurrencies(get<Widget>("pl_currencies"));
        const std::vector<CharId> beauties = beautiesOnReels();
        for (int reel = 0; reel < reels; ++reel) {
            Widget& window = part("pl_reel", reel);
            reels_.emplace_back(window, beauties);
            window.add(make<Particles>("res/animation/ue023/ue023_02.plist"), 10)
                .setPosition({window.size().width / 2, window.size().height / 2});
            taught(nameOf("btn_lock", reel), [this, reel] { lock(reel, true); });
            taught(nameOf("btn_unlock", reel), [this, reel] { lock(reel, false); });
        }
        taught("btn_close", [this] { popOut(); });
        taught("btn_spin", [this] { spin(); });
        // The flag is read and cleared only on a result of 0, so a failed reply leaves it set for
        // a later one.
        onReply<HaremGuaItem>([this](const HaremGuaItem::Answer& answer) {
            if (answer.result == 0 && std::exchange(wasFourfold_, false)) begin();
        });
        on<NewDay>([this](const NewDay&) {
            // The button is also off while the first begin() waits for its answer. In both cases
            // the flag stays up until rest(false) finds it and asks anew.
            isOutdated_ = !get<Widget>("btn_spin").isEnabled(); // a spin turns: after it
            if (!isOutdated_) begin();
        });
        // Nothing can be tapped until begin() has its answer, whose handler calls rest(false).
        rest(true);
        begin();
    }

    void onEnter() override { // also back from the scratch card
        Screen::onEnter();
        // On the first entry isAway_ is false, so the buttons stay off here and wait for begin().
        // After a win they were left off, and this turns them on again.
        if (std::exchange(isAway_, false)) rest(false);
    }
    void onCleanup() override {
        Screen::onCleanup();
        textures.remove("res/bigphoto/pc_guaguaka_di01_320_480_rgb.png"); // it fills the screen
    }

private:
    // Reels count from 0 in the code and from 1 in the layout: reel 0 has "btn_lock1".
    static std::string nameOf(std::string_view kind, int reel) { return std::string(kind) + std::to_string(reel + 1); }
    Widget& part(std::string_view kind, int reel) const { return get<Widget>(nameOf(kind, reel)); }

    // How many spins are left; the locks are open again.
    void begin() {
        insist(EnterHaremShake{}, [this](const EnterHaremShake::Answer&) {
            locks_.fill(0);
            mayLock_ = false;
            showSpinsLeft();
            showLocks();
            rest(false);
            after(0.1, [this] { offerLessonNow(*this); });
        });
    }

    // With true the buttons are off; with false they come back, together with the close button
    // that turn() has hidden.
    void rest(bool on) {
        get<Widget>("btn_spin").setEnabled(!on);
        for (int reel = 0; reel < reels; ++reel)
            for (const char* kind : {"btn_lock", "btn_unlock"}) part(kind, reel).setEnabled(!on);
        if (on) return;
        get<Widget>("btn_close").setVisible(true);
        // The flag must be cleared before begin(), because the answer to begin() comes back here;
        // left set, it would ask without end.
        if (std::exchange(isOutdated_, false)) begin();
    }

    void showSpinsLeft() {
        const VipExpRow& vip = getVipPrivileges();
        const EnterHaremShake::Answer& left = *EnterHaremShakeData;
        says("lbl_free", "免费次数 %d/%d", left.uiFreeTimes, vip.KiddleRideFreeTimes);
        says("lbl_paid", "付费次数 %d/%d", left.uiCostTimes, vip.KiddleRideChargeTimes);
        showPrice();
    }

    // What the next spin costs: its locks, and itself once no free one is left.
    int price() const { return priceOfLocks(locked()) + (EnterHaremShakeData->uiFreeTimes <= 0 ? spinPrice : 0); }
    // Depends on the locks as well as on the free spins, so both showLocks() and showSpinsLeft()
    // end with it.
    void showPrice() {
        get<Widget>("pl_spinPrice").setVisible(price() > 0);
        says("lbl_spinPrice", "%d", price());
    }

    // ---- locks ----------------------------------------------------------------------------------------------------

    int locked() const { return int(std::ranges::count(locks_, 1)); }

    void lock(int reel, bool on) {
        // The bool is stored as 1 or 0; locked() and showLocks() compare with 1.
        locks_[std::size_t(reel)] = on;
        showLocks();
        offerLessonNow(*this);
    }

    // What the next lock costs stands below each reel that is open.
    void showLocks() {
        get<Widget>("lbl_lockHint").setVisible(!mayLock_);
        for (int reel = 0; reel < reels; ++reel) {
            const bool isLocked = locks_[std::size_t(reel)] == 1;
            part("btn_lock", reel).setVisible(mayLock_ && !isLocked);
            part("btn_unlock", reel).setVisible(mayLock_ && isLocked);
            part("pl_price", reel).setVisible(mayLock_ && !isLocked && locked() > 0);
            part("lbl_noPrice", reel).setVisible(mayLock_ && !isLocked && locked() == 0);
            // The price grows with the locks already set: with two reels locked, each open one
            // shows 2 * lockPrice. With none locked, lbl_noPrice stands there instead.
            part("pl_price", reel).says("lbl_price", "%d", lockPrice * locked());
        }
        showPrice();
    }

    // ---- a spin ---------------------------------------------------------------------------------------------------

    void spin() {
        constexpr int firstSpinTaught = 10711, cardTaught = 10730;
        // The step stored here is one of the two that smearScene looks for in its onEnter().
        if (GuideStep::stored() == firstSpinTaught) guideStep.remember(cardTaught);
        const EnterHaremShake::Answer& left = *EnterHaremShakeData;
        if (left.uiFreeTimes <= 0 && left.uiCostTimes <= 0) return say("主人，今天的摇奖次数用完啦~");
        if (!canPay(Coin::diamond, price())) return;
        const bool isSent = send(
            HaremShakeMsg{{locks_.begin(), locks_.end()}},
            [this](const HaremShakeMsg::Answer& answer) { turn(answer); },
            [this](int result) {
                // After a refusal no reel turns, so the buttons come back at once. begin() then
                // fetches the counts again and drops the locks, in case the page and the server no
                // longer agree.
                lr.tellRefusal(result);
                rest(false);
                begin();
            });
        // Only a message that went out brings an answer to turn the buttons on again. Without this
        // condition a failed send would leave them off.
        if (isSent) rest(true);
    }

    // From here until the player has what the spin has won, there is no way out.
    void turn(const HaremShakeMsg::Answer& answer) {
        // Matches the longest turn given to spinTo() below: 4 + 6 / 4.0 = 5.5, the shortest being
        // 4 + 1 / 4.0 = 4.25. Change the two together, or the result may be judged while a reel
        // still turns.
        constexpr double untilAllRest = 5.5;
        get<Widget>("btn_close").setVisible(false);
        showSpinsLeft();
        const SlotResult result(answer);
        bool turns = false;
        for (int reel = 0; reel < reels; ++reel) {
            const SlotResult::Reel& shown = result.shown[std::size_t(reel)];
            // A held reel keeps its picture. If every reel was held, turns stays false and the
            // result is judged without a wait.
            if (shown.wasHeld) continue;
            turns = true;
            const HaremRow* beauty = tb::Harem.find(shown.beauty);
            reels_[std::size_t(reel)].spinTo(beauty ? beauty->CardID : CharId{}, 4 + chance::between(1, 6) / 4.0);
            Armature& rush = addEffect(part("pl_reel", reel), "res/animation/ue023/ue023_03/ue023_03.ExportJson");
            rush.setOpacity(150);
            rush.run(sequence({delay(4.6), removeSelf()}));
        }
        if (turns) floatAway(get<Widget>("img_heart"));
        // The values are copied because answer is a mere reference, while this runs up to 5.5
        // seconds later.
        after(turns ? untilAllRest : 0, [this, result, prizes = answer.uiLottryIds, favour = answer.uiAddFavor] {
            evaluate(result, prizes, favour);
        });
    }

    // Takes 2 + 1.5 + 2 = 5.5 seconds, as long as the reels may turn. The two moves cancel out, so
    // the widget is back in its place for the next spin.
    static void floatAway(Widget& widget) {
        widget.run(
            sequence({spawn({fadeOut(2), moveBy(2, {0, 100})}), delay(1.5), spawn({fadeIn(2), moveBy(2, {0, -100})})}));
    }

    void evaluate(const SlotResult& result, const std::vector<CharId>& prizes, int favour) {
        // Has to come before showLocks(), which hides all lock buttons while it is false.
        mayLock_ = true;
        showLocks();
        // On a win the buttons stay off, so that no new spin can start before the card opens;
        // onEnter() turns them on after the return.
        if (result.winsCard())
            win({result.paired, result.count, prizes});
        else
            rest(false);
        const HaremRow* loved = tb::Harem.find(result.paired);
        if (favour > 0) say((loved ? loved->Name : "") + format(hardCoded("haremItemUse"), {favour}));
        offerLessonNow(*this);
    }

    void win(const ScratchCard& card) {
        // Kept until the reply about the picked prizes arrives, when a win on all reels starts
        // again with open locks. After a smaller win the player may keep the locks.
        wasFourfold_ = card.num == reels;
        isAway_ = true;
        for (const char* movement : {"ue049_01", "ue049_02"}) {
            Armature& light = addEffect(layout(), "res/animation/ue049/ue049.ExportJson", 1, 100);
            light.play(movement);
            light.onComplete([&light] { light.removeFromParent(); });
        }
        after(2.1, [card] { pages::pushScene("smearScene", card); });
    }

    // A deque does not move its elements when another is appended at the end, so each reel stays
    // at its address.
    std::deque<SlotReel> reels_;
    std::array<int, reels> locks_{};
    bool mayLock_ = false;     // once the reels have shown something
    bool isAway_ = false;      // at the scratch card
    bool isOutdated_ = false;  // a new day has begun since the server told how many spins are left
    bool wasFourfold_ = false; // which opens the locks
};

PAGE(haremShake)
