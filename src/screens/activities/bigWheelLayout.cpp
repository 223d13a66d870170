/*
 * Runs a wheel of eight slots with its pool, purse and log of winners. show() fills the page from
 * BigWheelEnterData. A spin locks the buttons and sends BigWheelGet; the answer passes through
 * turn(), shine() and end() to rest(), which unlocks them, while a failed request goes to rest()
 * directly. As long as isTurning_ holds, the labels of pool and purse stand still, so that they
 * don't give away the result before the needle stops.
 */
#include "core/events/player.h"
#include "core/gameAudio.h"
#include "core/util.h"
#include "engine/ui/Layout.h"
#include "model/draws.h"
#include "model/levels.h"
#include "model/params/dialogs.h"
#include "model/qualities.h"
#include "model/wheel.h"
#include "screens/activities/ActivityPage.h"
#include "tables/BaoXiang.h"
#include "widgets/Countdown.h"
#include "widgets/canPay.h"
#include "widgets/effects.h"
#include "widgets/iconPlaces.h"
#include "widgets/popIn.h"

#include <algorithm>

namespace {

using Kind = EBaoXiangType;

// What lies in a bag for a player of this level: heroes and equipment the best first, items as the table has them.
Rewards contentsOf(const WheelPrize& bag) {
    Rewards contents;
    // The rows name only an item, so each is dressed as a single prize of the bag's type for
    // rewardOf() to read. Rows it can't read are left out.
    for (const BaoXiangRow* row : prizesShownAt(getPlayerLv(), bag.uiGoodsID))
        if (const auto thing = rewardOf(WheelPrize{.uiType = bag.uiType, .uiGoodsID = row->ItemID, .uiCount = 1}))
            contents.push_back(*thing);
    // A stable sort, so that things of equal quality stay in the table's order.
    if (bag.uiType != Kind::BX_DAOJU) std::ranges::stable_sort(contents, std::greater(), qualityOf);
    return contents;
}

Ref<Widget> iconOf(const WheelPrize& prize, bool isTouchable = true) {
    if (prize.uiType == Kind::BX_TURNPLATE) return getBareRewardNode({.kind = RewardKind::diamond});
    if (prize.uiIsBag != 1) {
        const auto thing = rewardOf(prize);
        // A prize that can't be read gives an empty panel, so callers always have a widget to
        // place.
        return thing ? getBareRewardNode(*thing, isTouchable) : Ref<Widget>(make<Panel>());
    }
    Ref<Widget> question = getMiniIconForPath("res/icons/skill/wenhao.png");
    // The contents are put together at the tap, for the level the player has by then.
    question->onTap([prize] { popUp("rewardPreview", contentsOf(prize)); });
    return question;
}

const char* bagOf(Kind kind) {
    switch (kind) {
    case Kind::BX_KAIPAI: return "卡牌包";
    case Kind::BX_DAOJU: return "道具包";
    case Kind::BX_ZHUANGBEI: return "装备包";
    case Kind::BX_ZUANSHI: return "钻石包";
    case Kind::BX_JINBI: return "金币包";
    case Kind::BX_XIANLING: return "仙灵包";
    case Kind::BX_WING: return "翅膀包";
    default: return "";
    }
}

// Tests the pool first and the bag second, as iconOf() does, so that icon and name agree.
std::string nameOf(const WheelPrize& prize) {
    if (prize.uiType == Kind::BX_TURNPLATE) return "50%奖池";
    if (prize.uiIsBag == 1) return bagOf(prize.uiType);
    const std::optional<Reward> thing = rewardOf(prize);
    // A count of 0 is written as 1; a prize that can't be read has no name.
    return thing ? nameOf(*thing) + "*" + std::to_string(std::max<std::int64_t>(prize.uiCount, 1)) : "";
}

} // namespace

// The lucky wheel: eight prizes, one of them half of a pool that grows with every turn. What is won is booked at once;
// the wheel only keeps the player waiting for it.
class bigWheelLayout : public ActivityPage {
public:
    bigWheelLayout() : ActivityPage("res/gui/daochu/XingYunZuanPan.json") {
        button("btn_one", [this] { spinOnce(); });
        button("btn_ten", [this] { spin(BigWheelGet::forDiamonds, 10, priceOfTen); });
        button("btn_pool", [this] {
            // The steps are asked for at each tap, and the popup opens only with their answer.
            send<TotalRewardPool>({}, [](const TotalRewardPool::Answer& steps) {
                pages::show("bigWheelRewardLayout", steps, Layers::popup);
            });
        });
        button("btn_help", [] { popUp("popBangzhu", HelpTopic{"幸运转盘"}, Layers::popup); });
        onReply<TotalRewardPoolSync>([this](const TotalRewardPoolSync::Answer& pool) { setPool(pool.uiMoney); });
        // A win may change the player's purse while the needle still turns. Such a change is
        // passed over here, and rest() catches up on it.
        on<PlayerChanged>([this](const PlayerChanged&) {
            if (!isTurning_) showPurse();
        });
        says("lbl_priceTen", "%d", priceOfTen);
        showPurse();
        if (BigWheelEnterData) show(*BigWheelEnterData);
        moveParts();
    }
    void onEnter() override {
        ActivityPage::onEnter();
        constexpr double needed = 616, gap = 4; // by the pool, the wheel and its buttons; on tablets the list gives way
        Widget& stage = get<Widget>("pl_stage");
        // A stage that is high enough stays as it is. Otherwise it grows to 616 and the log gets
        // the remainder: on a page 900 high, 900 - 616 - 4 = 280.
        if (stage.size().height >= needed) return;
        const double width = stage.size().width;
        stage.setSize({width, needed});
        get<Widget>("lvw_log").setSize({width, size().height - needed - gap});
    }

private:
    void show(const BigWheelEnter::Answer& wheel) {
        Countdown(get<Text>("lbl_time"), wheel.uiLeftTime, {.before = "剩余 ", .format = util::timeFmt});
        showSpins(wheel.uiTurnPlateCount);
        setPool(wheel.uiTotalMoney);
        showLog(wheel.akRewardInfo);
        // Fewer than eight prizes leave the last slots unfilled, and more than eight are cut off,
        // since there is no widget for them.
        for (std::size_t i = 0; i < std::min(wheel.kTurnPlateInfo.size(), slots); ++i) {
            constexpr double scale = 0.62;
            addCentred(slot(i), iconOf(wheel.kTurnPlateInfo[i]), scale);
            slot(i).says("lbl_name", nameOf(wheel.kTurnPlateInfo[i]));
        }
    }

    // Counts from 0 while the widgets count from 1: index 0 is icon01, index 7 is icon08.
    Widget& slot(std::size_t index) const { return get<Widget>("icon0" + std::to_string(index + 1)); }

    void moveParts() {
        Widget& pool = get<Widget>("btn_pool");
        pool.run(forever(sequence({delay(0.2), scaleTo(0.1, 1.2), scaleTo(0.1, 0.8), scaleTo(0.1, 1), delay(3)})));
        runLRAction(get<Widget>("btn_help"));
        run(interval(1, [this] {
            Widget& lamps = get<Widget>("img_frame1");
            lamps.setVisible(!lamps.isVisible());
            // Follows the state img_frame1 has just taken, so exactly one of the two shows,
            // whatever the layout began with.
            get<Widget>("img_frame2").setVisible(!lamps.isVisible());
        }));
    }

    void showSpins(int spins) { says("lbl_spins", "已转%d次", spins); }
    void setPool(std::int64_t diamonds) { // what was told last counts, also while the needle turns
        pool_ = diamonds;
        if (!isTurning_) showPool();
    }
    void showPool() { says("lbl_pool", "%d钻石", pool_); }

    // Read afresh from BigWheelEnterData each time; without that data there are none.
    static int stones() { return BigWheelEnterData ? BigWheelEnterData->uiLuckyStoneCount : 0; }

    void showPurse() {
        says("lbl_diamonds", "%d", player().m_uiMoney);
        says("lbl_stones", "x%d", stones());
        says("lbl_priceOne", "%d", priceOfOne);
        // Stones and price take turns: with at least one stone the price gives way, and spinOnce()
        // chooses its payment by the same count.
        get<Widget>("pl_stones").setVisible(stones() > 0);
        get<Widget>("pl_price").setVisible(stones() <= 0);
    }

    void showLog(const std::vector<WheelWin>& wins) {
        constexpr Color white{255, 255, 255}, red{230, 0, 0};
        ListView& log = get<ListView>("lvw_log");
        log.clear();
        for (const WheelWin& win : wins) {
            const WheelPrize prize{.uiType = win.uiType, .uiGoodsID = win.uiItemID, .uiCount = win.uiCount};
            Widget& row = log.append(buildLayout("res/gui/daochu/XingYunZuanPan_jilu.json"));
            // The row is already in the list when it is numbered, so the first one reads 1.
            row.get<Text>("lbl_winner")
                .setRuns({{std::to_string(log.count()) + ". ", white},
                          {win.uiCharName, red},
                          {" 在幸运转盘中获得了 ", white}});
            row.says("lbl_prize", nameOf(prize));
            constexpr double scale = 0.36;
            row.get<Panel>("pl_icon").add(iconOf(prize, false)).setScale(scale);
        }
        log.jumpToPercent(0);
    }

    // ---- turning ----------------------------------------------------------------------------------------------------
    void spinOnce() { spin(stones() > 0 ? BigWheelGet::forStone : BigWheelGet::forDiamonds, 1, priceOfOne); }

    void spin(int payment, int times, int price) {
        if (!canPay(Coin::diamond, price)) return;
        // isTurning_ takes on whether the request went out; if it didn't, the buttons stay
        // enabled. It is set now and not in turn(), so that a pool told before the answer is held
        // back as well.
        isTurning_ = send<BigWheelGet>(
            {payment, times}, [this](const BigWheelGet::Answer& answer) { turn(answer); }, [this](int) { rest(); });
        letSpin(!isTurning_);
    }

    void letSpin(bool on) {
        for (const char* name : {"btn_one", "btn_ten"}) get<Widget>(name).setEnabled(on);
    }

    // To the first slot that was hit, after three rounds.
    void turn(const BigWheelGet::Answer& answer) {
        constexpr double rounds = 3 * 360, turning = 2, pause = 0.5;
        // Ten spins may hit several slots. The needle can point at one only, and shine() lights
        // them all.
        const auto hit = std::ranges::find_if(answer.kTurnPlateInfo, [](auto& slot) { return slot.auiRewardFlag > 0; });
        // Eight slots stand 45 degrees apart: a hit at index 2 gives 90. Without a hit the needle
        // goes to 0.
        const double angle =
            hit == answer.kTurnPlateInfo.end() ? 0 : 45.0 * double(hit - answer.kTurnPlateInfo.begin());
        Widget& needle = get<Widget>("img_needle");
        setPool(answer.uiTotalMoney);
        needle.stopActions();
        // Eight ticks, one every 0.25 seconds, fill the 2 seconds of turning. They run beside the
        // rotation.
        needle.run(repeat(8, sequence({call([] { gameAudio.playSoundKey("UE041"); }), delay(turning / 8)})));
        // The turn is relative, so the old angle is taken off: from 90 to 225 it is 1080 - 90 +
        // 225 = 1215, which ends at 1305, three rounds and 225. The calls hold copies of the
        // answer, because they run after this method has returned.
        needle.run(sequence({rotateBy(turning, rounds - angle_ + angle), call([this, answer] { shine(answer); }),
                             delay(pause), call([this, answer] { end(answer); })}));
        // Must match where the needle comes to rest, or the next turn starts from a wrong angle.
        angle_ = angle;
    }

    void shine(const BigWheelGet::Answer& answer) { // all slots that were hit
        gameAudio.playSoundKey("UE042");
        for (std::size_t i = 0; i < std::min(answer.kTurnPlateInfo.size(), slots); ++i) {
            if (answer.kTurnPlateInfo[i].auiRewardFlag <= 0) continue;
            // Lies behind the slot's icon and removes itself when faded, so that glows don't
            // gather from turn to turn.
            Image& glow = slot(i).add(make<Image>("res/card/zhuangtai/guang.png"), -1);
            glow.setBlend(Blend::add);
            glow.setColor({255, 200, 60});
            glow.setPosition({slot(i).size().width / 2, slot(i).size().height / 2});
            glow.setScale(0.2);
            glow.run(
                sequence({scaleTo(0.2, 0.45), scaleTo(0.15, 0.3), scaleTo(0.15, 0.45), fadeOut(0.5), removeSelf()}));
        }
    }

    // Rewards, log and count wait until here, because any of them would tell the result early.
    void end(const BigWheelGet::Answer& answer) {
        showRewards(wonAt(answer));
        showLog(answer.akRewardInfo);
        showSpins(answer.uiTurnPlateCount);
        rest();
    }

    // Ends a turn as well as a failed request. isTurning_ falls first, then the labels take the
    // values that came in meanwhile.
    void rest() {
        isTurning_ = false;
        letSpin(true);
        showPurse();
        showPool();
    }

    static constexpr std::size_t slots = 8;
    // Initialised before the constructor's body, which already writes them on the page.
    const int priceOfOne = getSundryNum("A041"_id), priceOfTen = getSundryNum("A042"_id);
    double angle_ = 0; // of the needle at rest
    std::int64_t pool_ = 0;
    bool isTurning_ = false;
};

ACTIVITY_PAGE(bigWheelLayout, BigWheelEnter, ACTIVITY_TYPE_XINGYUNZHUANPAN)
