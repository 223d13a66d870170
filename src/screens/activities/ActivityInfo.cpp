/*
 * Shows one activity with its name, its text and a list of rewards. The constructor fills the list
 * by the activity's type: parts get a button that sends a claim, tiers only show what they are
 * worth, and other types leave the list empty. On entering, the rows are measured and the board is
 * drawn in around them, so they have to be in the list by then.
 */
#include "core/notices.h"
#include "core/pages.h"
#include "engine/ui/Layout.h"
#include "model/messages/activities.h"
#include "widgets/Screen.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"

#include <algorithm>

// What an activity of the older list is about: parts to claim one by one, or what places and deeds are worth. (A record
// of the messages has the pop-up's name.)
class ActivityDetails : public Screen {
public:
    using Param = AcitvityInfo::Answer;

    explicit ActivityDetails(const Param& activity)
        : Screen("res/gui/daochu/jingjichangtishi_0.json"), list_(get<ListView>("lvw_rewards")) {
        button("btn_close", [this] { popOut(); });
        says("title", activity.acActivityName);
        showContent(activity.acActivityContent);
        if (activity.uiActivityType == DF::ACTIVITYTPYE::A_LAST) showParts(activity.kAllActivityInfo);
        if (activity.uiActivityType == DF::ACTIVITYTPYE::A_GATHER) showTiers(activity);
    }

    // The board is no higher than what it holds.
    void onEnter() override {
        Screen::onEnter();
        // With a list 400 high and three rows of 94, the rows take 3 * (94 + 6) = 300, and the
        // board's top and bottom each move in by 50. Rows higher than the list give a spare of 0,
        // and the board keeps its size. Both edges are dereferenced, so the layout must set them.
        double rows = 0;
        for (int i = 0; i < list_.count(); ++i) rows += list_.row(i).size().height + gap;
        const double spare = std::max(list_.size().height - rows, 0.0) / 2;
        Place& board = get<Widget>("pl_board").place();
        board.top = *board.top + spare;
        board.bottom = *board.bottom + spare;
    }

private:
    static constexpr double gap = 6; // between the rows

    void showContent(const std::string& text) {
        constexpr double below = 20;
        auto& view = get<ScrollView>("scl_content");
        const Size size = says("lbl_content", text).size();
        // The height is taken after the text is set, since it depends on it. The width stays the
        // view's own, so there is nothing to scroll sideways.
        view.setInnerSize({view.size().width, size.height + below});
    }

    void showParts(const std::vector<AcitvityInfo::Part>& parts) {
        constexpr std::size_t most = 4;
        constexpr double scale = 0.7, distance = 100;
        for (const AcitvityInfo::Part& part : parts) {
            Widget& row = list_.append(buildLayout("res/gui/daochu/xinnianhongbao_d3.json"));
            // The new row is already counted, so the numbers begin at 1.
            row.says("lbl_number", "%d", list_.count());
            row.says("lbl_text", part.acActivityIntroduce);
            // Attachments are looked up one at a time so that i fixes the place: the third stands
            // at 2 * 100 = 200 whatever the second gave. Those after the fourth are not shown.
            for (std::size_t i = 0; i < std::min(part.kAttachMent.size(), most); ++i)
                for (const Reward& thing : rewardsOf({part.kAttachMent[i]})) { // an unknown one leaves its place empty
                    Widget& icon = row.get<Widget>("pl_icons").add(getRewardNode(thing));
                    icon.setAnchor({0, 0});
                    icon.setPosition({double(i) * distance, 0});
                    icon.setScale(scale);
                }
            Widget& claim = row.get<Widget>("btn_claim");
            claim.setEnabled(part.eActivityRewardStatus == DF::ACTIVITYREWARDSTATUS::GARS_REWARD_CAN_GET);
            // The id is copied because part belongs to the constructor's argument, which may be
            // gone when the button is tapped.
            bind(claim, [this, id = part.uiActivityID] {
                send<AcitvityGet>({id}, [this](const AcitvityGet::Answer&) {
                    notice("HARDMSG_0043");
                    // The pop-up leaves after a claim, so the row's button is not updated here.
                    popOut();
                });
            });
        }
    }

    void showTiers(const AcitvityInfo::Answer& activity) {
        constexpr int byRank = 2;
        // Only the ranked kind lists all its tiers. The others show the first one without a
        // condition, or nothing when there is none.
        if (activity.uiCollectType != byRank) {
            if (!activity.kRewardInfo.empty()) addTier("", activity.kRewardInfo.front());
            return;
        }
        for (const AcitvityInfo::Tier& tier : activity.kRewardInfo) {
            // The check for an empty list must come first, as front() needs an element. An
            // operation of 1 and a value of 3 then read "神兵1~3名奖励", and further conditions are not
            // read.
            const bool isPower =
                !tier.kCondition.empty() && tier.kCondition.front().uiType == DF::ACTIVITYTIAOTPYE::A_SHENBIN;
            addTier(isPower ? "神兵" + std::to_string(tier.kCondition.front().uiOperation) + "~" +
                                  std::to_string(tier.kCondition.front().uiValue) + "名奖励"
                            : "",
                    tier);
        }
    }

    void addTier(const std::string& condition, const AcitvityInfo::Tier& tier) {
        constexpr double icon = 75;
        Widget& row = list_.append(buildLayout("res/gui/daochu/huodong_jiangli.json"));
        row.says("lbl_condition", condition);
        for (const Reward& thing : rewardsOf(tier.kAttachMent))
            row.get<ListView>("lvw_icons").append(iconCell(getRewardNode(thing), icon));
    }

    ListView& list_;
};

static const pages::Registration page("ActivityInfo", pages::maker<ActivityDetails>());
