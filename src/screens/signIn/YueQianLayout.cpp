/*
 * Draws the month's sign-in calendar and sends the requests for today's reward or a missed day.
 * Entering asks for the month; that answer sets today_ and isSigned_, and show then rebuilds the
 * cells, the counts and the buttons from them. The answer to a sign-in brings new day states but
 * leaves today_ as it was. Which rewards the month holds comes from QianDaoEnterData, not from the
 * answer's list of days.
 */
#include "core/Layers.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/ui/Layout.h"
#include "model/levels.h"
#include "model/messages/activities.h"
#include "widgets/AskingScreen.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

// The month's calendar: one reward a day for those who sign in, and a second chance for missed days.
class YueQianLayout : public AskingScreen {
public:
    YueQianLayout() : AskingScreen("res/gui/daochu/YueQian.json") {
        get<Widget>("btn_back").onTap([this] { leave(); });
        get<Widget>("btn_sign").onTap([] { lr.req(QianDaoGet{SignIn::today}); });
        get<Widget>("btn_missed").onTap([] { signMissedDay(); });
        get<Button>("btn_missed").setTitle("补签 " + std::to_string(getSundryNum("A034"_id)) + "钻石");
        onAnswer<QianDaoGet>([this](const QianDaoGet::Answer& answer) {
            isSigned_ = answer.uiIsCheckIn == 1;
            show(answer.kCheckInGetInfos);
        });
    }

private:
    void ask() override {
        for (const char* way : {"btn_sign", "btn_missed"}) allow(way, false); // until the month is known
        insist(QianDaoEnter{}, [this](const QianDaoEnter::Answer& answer) {
            today_ = answer.uiToday;
            isSigned_ = answer.uiIsCheckIn == 1;
            show(answer.kCheckInGetInfos);
        });
    }

    static void signMissedDay() {
        constexpr int fromVip = 3;
        // Lower ranks can tap the button too, but get this message and no request goes out.
        if (getVipRank() < fromVip) return say("主人，VIP3才能补签哦~");
        lr.req(QianDaoGet{SignIn::missedDay});
    }

    void show(const std::vector<QianDaoEnter::Day>& days) {
        constexpr std::size_t columns = 5;
        const std::vector<CheckInReward>& rewards = QianDaoEnterData->kCheckInRewardInfos;
        ListView& list = get<ListView>("lvw_days");
        list.clear();
        int count = 0, missed = 0;
        Panel* line = nullptr;
        for (std::size_t i = 0; i < rewards.size(); ++i) {
            // The list of days may be shorter than that of the rewards; days beyond its end count
            // as neither signed nor missed.
            const bool isSigned = i < days.size() && days[i].uiGet == QianDaoEnter::isSigned;
            if (isSigned && int(i) < today_) ++count;
            // Today is not yet missed, so the bound is one lower than for signed days. With today_
            // at 10, indices 0 to 8, days 1 to 9, can be missed, while indices 0 to 9 can count as
            // signed.
            if (i < days.size() && days[i].uiGet == 0 && int(i) < today_ - 1) ++missed;
            // Indices 0, 5, 10 and so on begin a new line, so 31 rewards make seven lines, the
            // last with a single cell.
            if (i % columns == 0) line = &newLine(list);
            line->add(cell(int(i) + 1, rewards[i], isSigned));
        }
        if (!rewards.empty()) says("lbl_pageTitle", "%d月签到活动", rewards.front().m_uiMouth);
        // Day 10 gives 9 / 5 = 1, the second line, and day 11 gives 2, the third. Without the
        // subtraction each fifth day would lead one line too far.
        if (today_ > 0) glideToToday((today_ - 1) / int(columns));
        showCounts(count, missed);
    }

    // The month shows from its beginning; on short screens its last days lie below.
    void glideToToday(int line) {
        constexpr double afterALook = 0.5, seconds = 0.4;
        ListView& list = get<ListView>("lvw_days");
        // Each show starts a glide, so one still waiting from the show before is dropped first.
        list.stopActions();
        list.run(sequence({delay(afterALook), call([&list, line] {
                               // A player who has scrolled during the pause keeps his place. The
                               // line is compared with the row count because today may lie beyond
                               // the rewards listed.
                               const bool isUntouched = list.offset() == 0;
                               if (isUntouched && line < list.count()) list.scrollToRow(line, seconds);
                           })}));
    }

    static Panel& newLine(ListView& list) {
        Ref<Panel> line = make<Panel>();
        line->setSize({590, 128});
        line->setArrangement({.flow = Flow::row, .gap = 12});
        list.append(line);
        return *line;
    }

    Ref<Widget> cell(int day, const CheckInReward& reward, bool isSigned) const {
        constexpr int highestVip = 15;
        Ref<Widget> cell = buildLayout("res/gui/daochu/YueQianLieBiao.json");
        Widget& icon = cell->get<Widget>("pl_icon").add(getRewardNode(rewardOf(reward)));
        // Only rewards without a goods ID, which rewardOf turns into gold, diamonds or camp
        // experience, get the held preview.
        if (!reward.m_uiRewardGoodsID1) previewHeld(icon, rewardOf(reward));
        cell->says("lbl_day", "%d", day);
        cell->get<Widget>("pl_icon").setGrey(isSigned);
        cell->get<Widget>("img_signed").setVisible(isSigned);
        cell->get<Widget>("img_today").setVisible(day == today_ && !isSigned);
        // A rank limit above 15 hides the multiplier, even if the day is marked as double.
        const bool paysMore = reward.m_uiIsDouble == 1 && reward.m_uiLimitVipLevel <= highestVip;
        const std::string sign = "res/gui/daochu/d2/pc_vip" + std::to_string(reward.m_uiLimitVipLevel) + ".png";
        // Where the rank's picture can't be set, the written label takes its place. For rank 3 and
        // a factor of 2 it reads V3×2; for rank 0 it is just ×2.
        const bool hasSign = paysMore && cell->get<Image>("img_vip").setPicture(sign);
        cell->get<Widget>("pl_vip").setVisible(paysMore && !hasSign);
        const std::string who = reward.m_uiLimitVipLevel > 0 ? "V" + std::to_string(reward.m_uiLimitVipLevel) : "";
        cell->says("lbl_vip", "%s×%d", who, reward.m_uiBet); // everybody or from that rank on
        return cell;
    }

    // Money has no details of its own: what the day brings shows as long as the finger rests on it.
    static void previewHeld(Widget& icon, const Reward& reward) {
        showWhileHeld(icon, [reward] {
            return pages::show("GetItemReward", RewardReveal{{reward}, "签到可获得"}, Layers::dialog);
        });
    }

    static Reward rewardOf(const CheckInReward& day) {
        // A day shows one reward, the first that is set: goods, then gold, then diamonds. Camp
        // experience is what remains, even if its amount is 0. Goods of a style without a kind of
        // its own pass as items.
        if (day.m_uiRewardGoodsID1)
            return {.kind = kindOf(day.m_eRewardGoodsStyle1).value_or(RewardKind::item),
                    .id = day.m_uiRewardGoodsID1,
                    .num = day.m_uiRewardGoodsNum1};
        if (day.m_uiGolds != 0) return {.kind = RewardKind::gold, .num = day.m_uiGolds};
        if (day.m_uiDiamonds != 0) return {.kind = RewardKind::diamond, .num = day.m_uiDiamonds};
        return {.kind = RewardKind::campExp, .num = day.m_uiExp};
    }

    void showCounts(int signedDays, int missed) {
        says("lbl_signed", "已签到 %d 天", signedDays);
        says("lbl_missed", "漏签 %d 天", missed);
        // Both buttons are set again at each show, which also lifts the lock that ask put on them.
        allow("btn_sign", !isSigned_);
        allow("btn_missed", missed > 0);
    }

    void allow(const char* name, bool on) {
        get<Widget>(name).setBright(on);
        get<Widget>(name).setTouchable(on);
    }

    int today_ = 0;
    bool isSigned_ = false;
};

PAGE(YueQianLayout)
