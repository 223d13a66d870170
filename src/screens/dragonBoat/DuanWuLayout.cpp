/*
 * Shows a river track with reward markers and moves the boat along it by the metres of the whole
 * server. A tap on the advance button goes through advance to a request, and its answer goes to
 * rowed, which stores the new total and then refreshes labels, price, boat, view and markers. The
 * total is shared by nearly all of these steps, so it has to be stored before they run. Claimed
 * rewards are noted in the page's own copy of the enter answer.
 */
#include "engine/scene/Action.h"
#include "engine/ui/Scroll.h"
#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "model/params/dialogs.h"
#include "model/reveals.h"
#include "model/rewards.h"
#include "screens/activities/ActivityPage.h"
#include "widgets/Countdown.h"
#include "widgets/canPay.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <string>

namespace {

// Metres become track units: with 5000 metres between rewards, two markers lie 5000 * 0.032 = 160
// units apart.
constexpr double perMetre = 0.032, perDay = DuanWuEnter::dayLength * perMetre;
constexpr int price = 50;

std::string metres(int number) { return std::to_string(number) + "M"; }

} // namespace

// The dragon-boat race: all players of the server row one boat. A stroke moves it on and brings the rower a gift; each
// 5000 metres open a reward that everybody may take once.
//
//   DuanWuPaiHangLayout   who has rowed the farthest
//   DuanWuDuiHuanLayout   leaves against goods, a tab of its own
//   DuanWuZongZiLayout    the mystery dumplings, another one
class DuanWuLayout : public ActivityPage {
public:
    using Param = DuanWuEnter::Answer;

    // race_ and total_ are set before the body runs, because the markers, the labels and the
    // boat's place are all worked out from them.
    explicit DuanWuLayout(const Param& race)
        : ActivityPage("res/gui/daochu/LongZhou.json"), race_(race), total_(race.uiTotalMeter),
          track_(get<ScrollView>("scv_track")), boat_(get<Widget>("pl_boat")) {
        const ItemRow& gift = getItem(race.uiAdvanceItemID);
        says("lbl_gift", gift.Name);
        Widget& icon = get<Panel>("pl_gift").add(getRewardNode({RewardKind::item, gift.ID, 0}));
        icon.run(sequence({scaleTo(1, 1.2), scaleTo(1, 1)}));
        Countdown(get<Text>("lbl_end"), race.iActivityRemainTime, {.before = "活动剩余：", .last = 1});
        addMarkers();
        showRowed(race.uiSelfMeter);
        showPrice(race.uiFreeCount, race.iRemainTime);
        boat_.setX(placeOfBoat());

        get<Widget>("btn_advance").onTap([this] { advance(); });
        get<Widget>("btn_help").onTap([] { popUp("popBangzhu", HelpTopic{"全民龙舟"}); });
        Widget& ranks = get<Widget>("btn_ranks");
        ranks.onTap([this] { add(pages::make("DuanWuPaiHangLayout", race_.kRankRewards), 10); });
        ranks.run(forever(sequence({scaleTo(1, 1), scaleTo(1, 0.8)})));
    }
    // The height and width of the track are read on entering; the boat is centred across the track
    // and the view is put over it without scrolling.
    void onEnter() override {
        ActivityPage::onEnter();
        boat_.setY(track_.size().height / 2);
        track_.setOffset(viewOfBoat());
    }

private:
    // ---- the track ------------------------------------------------------------------------------------------------

    void addMarkers() {
        // A marker needs both its state and its reward, so the shorter list decides: 7 states and
        // 6 rewards give 6 markers.
        const int days = int(std::min(race_.kDayGets.size(), race_.kDayRewards.size()));
        // One stretch more than there are markers, so that the last one does not lie on the very
        // edge.
        track_.setInnerSize({perDay * (days + 1), 0});
        for (int day = 1; day <= days; ++day) {
            const std::string own = "res/icons/activity/pc_lzbiaochi" + std::to_string(day) + ".png";
            Ref<Image> marker = make<Image>();
            // A day without a picture of its own falls back to that of the first day.
            if (!marker->setPicture(own)) marker->setPicture("res/icons/activity/pc_lzbiaochi1.png");
            marker->name = "reward_longzhou" + std::to_string(day);
            // Days alternate between the two sides of the middle. Day 2, at 160 units a day, gets
            // left = 320 - 42 = 278 and the side of -82.
            marker->place() = {.left = perDay * day - 42, .centreY = day % 2 == 1 ? 92.0 : -82.0};
            marker
                ->add(make<Text>(metres(day * DuanWuEnter::dayLength),
                                 TextStyle{.size = 18, .color = {255, 255, 255}, .outline = 1.5}))
                .place() = {.bottom = -8, .centreX = 0};
            marker->onTap([this, day] { touchMarker(day); });
            track_.inner().add(marker);
            showMarker(day);
        }
    }

    // Days count from 1 and the lists from 0, hence the day - 1 here and wherever a day picks an
    // entry.
    bool isClaimed(int day) const { return race_.kDayGets[std::size_t(day - 1)].uiIsGet == 1; }
    bool isReached(int day) const { return total_ >= race_.kDayGets[std::size_t(day - 1)].uiMeter; }

    // Grey means either already taken or not reached yet; only the taken ones get a stamp. The
    // stamp is looked up by its name first, so repeated calls do not add a second one.
    void showMarker(int day) {
        Widget& marker = track_.inner().get<Widget>("reward_longzhou" + std::to_string(day));
        marker.setGrey(isClaimed(day) || !isReached(day));
        if (!isClaimed(day) || marker.findNode("img_claimed")) return;
        Widget& stamp = marker.add(make<Image>("res/icons/word/pc_yilingqudd.png"));
        stamp.name = "img_claimed";
        stamp.setScale(0.6);
        stamp.place() = {.centreX = 0, .centreY = 10}; // above the metres
    }

    // A marker that cannot be claimed now, too far away or already taken, only shows what it
    // holds. Otherwise the goal in metres tells the server which reward is meant, day 3 being
    // 15000 with 5000 metres a day.
    void touchMarker(int day) {
        const int goal = day * DuanWuEnter::dayLength;
        if (total_ < goal || isClaimed(day))
            return showRewards(getRewardTab(race_.kDayRewards[std::size_t(day - 1)]),
                               "全服到达" + std::to_string(goal) + "M后可获得");
        // The reward is marked as taken only once the answer is here, and showMarker has to
        // follow, as it reads that mark.
        send(DuanWuZongZiRewardGet{goal}, [this, day](const auto&) {
            race_.kDayGets[std::size_t(day - 1)].uiIsGet = 1;
            showMarker(day);
        });
    }

    // ---- the boat -------------------------------------------------------------------------------------------------

    double placeOfBoat() const { return std::max(total_ * perMetre, boat_.size().width / 2); }

    // The offset of the view's left edge. With the boat at 500 and a track 600 wide it is 200;
    // near the start it can be negative.
    double viewOfBoat() const { return placeOfBoat() - track_.size().width / 2; } // with the boat in the middle

    // A free stroke skips the check of the purse; without one, canPay must agree to the price
    // before the request goes out.
    void advance() {
        if (free_ == 0 && !canPay(Coin::diamond, price)) return;
        send(DuanWuBuy{}, [this](const DuanWuBuy::Answer& answer) { rowed(answer); });
    }

    void rowed(const DuanWuBuy::Answer& answer) {
        // First of all, since showRowed, placeOfBoat, viewOfBoat and showMarker read the total.
        total_ = answer.uiTotalMeter;
        showRowed(answer.uiSelfMeter);
        showPrice(answer.uiFreeCount, answer.iRemainTime);
        constexpr double stroke = 0.8;
        // A stroke may come while the boat is still moving. The old move is stopped, and the new
        // one goes on from wherever the boat is; the view scrolls for the same time so that both
        // arrive together.
        boat_.stopActions();
        boat_.run(easeOut(moveTo(stroke, {placeOfBoat(), boat_.position().y}), 2));
        track_.scrollToOffset(viewOfBoat(), stroke);
        Widget& hull = boat_.get<Widget>("img_boat");
        hull.stopActions();
        hull.run(sequence({scaleTo(1, 1.2), scaleTo(1, 1)}));
        // There may be more states than markers, as addMarkers stops at the shorter list, so a
        // marker is looked for before it is refreshed.
        for (int day = 1; day <= int(race_.kDayGets.size()); ++day)
            if (track_.inner().findNode("reward_longzhou" + std::to_string(day))) showMarker(day);
    }

    void showRowed(int own) {
        says("lbl_own", metres(own));
        for (const char* total : {"lbl_total", "lbl_metres"}) says(total, metres(total_)); // the boat has it too
        says("lbl_diamonds", "%d", player().m_uiMoney);
    }

    // The count of free strokes is kept for advance. The countdown is visible only while there is
    // none, and when it runs out this method calls itself with one free stroke, so the label and
    // the check in advance change without a new answer.
    void showPrice(int free, int untilFree) {
        free_ = free;
        says("lbl_price", free > 0 ? "免费" : std::to_string(price) + "钻石");
        Text& countdown = get<Text>("lbl_free");
        countdown.setVisible(free == 0);
        if (free == 0) Countdown(countdown, untilFree, {.before = "免费倒计时："}, [this] { showPrice(1, 0); });
    }

    Param race_;
    int total_, free_ = 0;
    ScrollView& track_;
    Widget& boat_;
};

ACTIVITY_PAGE(DuanWuLayout, DuanWuEnter, ACTIVITY_TYPE_LONGZHOU)
