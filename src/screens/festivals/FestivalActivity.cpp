/*
 * Shows a festival's page, put together from its entry in festivals(), and leads to its four
 * parts. ask() fetches the times and handles of the parts, show() stores them in parts_ and starts
 * the countdowns, and open() consults them before it lets the player through. Each Way tells
 * open() how much of this its target must be given.
 */
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/draw/effects.h"
#include "engine/ui/Layout.h"
#include "model/messages/festivals.h"
#include "model/params/activities.h"
#include "model/params/stages.h"
#include "model/stages.h"
#include "screens/tasks/goTo.h"
#include "widgets/AskingScreen.h"
#include "widgets/Countdown.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <array>

namespace {

// What one of a festival's four buttons leads to, and what that page must know of its part.
struct Way {
    // Besides what is copied into the FestivalPart, this decides how open() tests whether a part
    // is still closed.
    enum Needs { nothing, handle, handleAndTime } needs;
    std::function<void(const FestivalPart& part)> open;
    // If set, the festival page is left before the target opens.
    bool leavesFestival = false;
};
struct Festival {
    DF::ACTIVITYTPYE type;
    const char* title;
    const char* layout;
    const char* air; // what falls or rises there
    std::array<Way, 4> ways;
};

// The lambda keeps the bare pointer, so name must outlive the table, as a string literal does.
Way page(const char* name, Way::Needs needs = Way::handle) {
    return {needs, [name](const FestivalPart& part) { pages::push(name, part); }};
}
Way dialog(const char* name) {
    return {Way::handle, [name](const FestivalPart& part) { popUp(name, part); }};
}
// The stage is looked up on the press, not when the table is built. Its row is dereferenced, so
// the type must have one for 1, 1.
Way stages(EStageType type) {
    return {Way::nothing,
            [type](const FestivalPart&) { pages::push("pointsLayout", PointsTarget{getStageID(1, 1, type)->ID}); }};
}

void openHaremStages(const FestivalPart&) {
    constexpr int haremStages = 6;
    goTo(haremStages);
}

const std::vector<Festival>& festivals() {
    using enum DF::ACTIVITYTPYE;
    // Built once and kept until the program ends, which lets the page hold references to its
    // entries. The order of the ways is that of the buttons: the first belongs to btn_part1.
    static const std::vector<Festival> all{
        {A_VALENTINE,
         "情人节",
         "res/gui/daochu/huodong_qingrenjie.json",
         "res/particles/blossoms.json",
         {page("Valentine"),
          dialog("qingyouduzhong"),
          {Way::nothing, openHaremStages, true},
          {Way::nothing, [](const FestivalPart&) { pages::pushScene("haremScene"); }}}},
        {A_CHUNJIE,
         "春节",
         "res/gui/daochu/huodong_chunjie.json",
         "res/particles/goldPaper.json",
         {stages(EStageType::StageNian), page("ChunJieChongZhi"), page("XinNianHongBao"), dialog("NianHuoDaLi")}},
        {A_YUANXIAO,
         "元宵节",
         "res/gui/daochu/huodong_yuanxiaojie.json",
         "res/particles/lanterns.json",
         {page("CaiDengMi", Way::handleAndTime), stages(EStageType::StageYang),
          page("YuanXiaoDuiHuan", Way::handleAndTime), dialog("HaremLiBao")}},
    };
    return all;
}

} // namespace

// The way into a festival: its four parts, and how long each is still closed or open.
//
//   Valentine's day     Valentine, ValentineReward, qingyouduzhong
//   spring festival     ChunJieChongZhi, XinNianHongBao (FestivalDays), NianHuoDaLi (GiftPack)
//   lantern festival    CaiDengMi, YuanXiaoDuiHuan, HaremLiBao (GiftPack)
//
// The mid-autumn festival (ZhongQiuHuoDong) and the dragon-boat festival are pages of the activity centre.
class FestivalActivity : public AskingScreen {
public:
    using Param = FestivalPage;

    explicit FestivalActivity(const Param& page)
        : AskingScreen("res/gui/daochu/qingrenjiehuodong.json"), type_(DF::ACTIVITYTPYE(page.uiActivityType)) {
        leaves("btn_back");
        const auto festival = std::ranges::find(festivals(), type_, &Festival::type);
        // A type without an entry gets neither title nor layout nor working parts, just the way
        // back.
        if (festival == festivals().end()) return;
        says("lbl_pageTitle", festival->title);
        get<Widget>("pl_content").add(buildLayout(festival->layout));
        get<Widget>("pl_air").add(make<Particles>(festival->air));
        // Buttons count from 1 and ways from 0. way is held by reference, which is sound because
        // it points into the static table.
        for (int i = 0; i < 4; ++i)
            onLoudPress(get<Widget>(nameOf(i + 1)),
                        [this, number = i + 1, &way = festival->ways[std::size_t(i)]] { open(number, way); });
    }

private:
    struct Part {
        int number; // of its button
        std::uint32_t handle;
        Countdown begins, ends;
    };

    static std::string nameOf(int number) { return "btn_part" + std::to_string(number); }

    void ask() override {
        insist(
            FestivalActivityList{type_}, [this](const FestivalActivityList::Answer& answer) { show(answer); },
            silently);
    }

    void show(const FestivalActivityList::Answer& answer) {
        // A new answer replaces the old parts; otherwise open() would come upon outdated handles
        // first.
        parts_.clear();
        for (const FestivalActivityList::Part& part : answer.kActivityInfo) {
            // uiActivityType serves as the button's number here, and entries without a button are
            // passed over.
            Widget* button = find<Widget>(nameOf(part.uiActivityType));
            if (!button) continue;
            Text& label = button->get<Text>("lbl_time");
            // A start already past counts as 0, which means open. The end is taken as counted from
            // the start: with 60 seconds to the start and 3600 to the end, the part closes in
            // 3660. Once the 60 are over, the label begins a new countdown from 3600.
            const std::int64_t begin = std::max(part.iBeginLeftSeconds, 0), end = part.iEndLeftSeconds;
            const Countdown ends = countTo(label, begin + end);
            const Countdown begins = begin == 0
                                         ? Countdown()
                                         : Countdown(label, begin, {.before = "即将开启：", .format = util::timeFmt},
                                                     [&label, end] { countTo(label, end); });
            parts_.push_back({part.uiActivityType, part.uiActivityListID, begins, ends});
        }
        // Set even if the list was empty, so that open() can tell an empty answer from none yet.
        isKnown_ = true;
    }
    static Countdown countTo(Text& label, std::int64_t end) {
        return {label, end, {.before = "活动时间：", .format = util::timeFmt}};
    }

    void open(int number, const Way& way) {
        const auto isMine = [number](const Part& part) { return part.number == number; };
        const auto isClosed = [&](const Part& part) { return isMine(part) && part.begins.left() > 0; };
        const auto first = std::ranges::find_if(parts_, isMine);
        // A way that needs nothing is refused if any entry of its button is still closed. The
        // others look at the first entry, the one whose handle they pass on. With a first entry
        // open and a second closed, page() goes ahead while stages() is refused.
        const bool isRefused = way.needs == Way::nothing ? std::ranges::any_of(parts_, isClosed)
                                                         : first != parts_.end() && isClosed(*first);
        // Until the list has come every button is refused; after that, a button without an entry
        // is let through with an unfilled FestivalPart.
        if (!isKnown_ || isRefused) return notice("HARDMSG_0111");
        FestivalPart part;
        if (way.needs != Way::nothing && first != parts_.end()) part.uiActivityListID = first->handle;
        if (way.needs == Way::handleAndTime && first != parts_.end()) part.time = int(first->ends.left());
        // Neither way nor part belongs to the page, so both stay valid after leave().
        if (way.leavesFestival) leave();
        way.open(part);
    }

    const DF::ACTIVITYTPYE type_;
    // The order matters when a button has several entries, because open() takes the handle and
    // time of the first.
    std::vector<Part> parts_; // in the server's order
    bool isKnown_ = false;
};

PAGE(FestivalActivity)
