/*
 * Shows the player's place in a race, the daily reward and the bands of places, all from one
 * answer that the page keeps in race_. The first detail entry is the daily reward and the others
 * are the bands. Both kinds go through row(), which chooses the claim state and ties the button to
 * a request. Whether the race has ended decides which of them can be claimed, and the answer to a
 * claim finds its row again through rows_.
 */
#include "screens/activities/ActivityPage.h"
#include "widgets/ClaimRow.h"
#include "widgets/growingList.h"

#include <map>

// The centre's page of the two races, for combat power and for stages of the harem: yesterday's first are rewarded each
// day, and all places at the end.
class ActivityCommonTwo : public ActivityPage {
public:
    using Param = ActivityPanel;

    explicit ActivityCommonTwo(const Param& panel)
        : ActivityPage("res/gui/daochu/xinbanhuodong_02.json"), race_(panel.reward),
          words_(panel.activityType == EOpenningActivityType::ACTIVITY_TYPE_SHENBIN_RATE ? power : harem) {
        showInfo(panel.info);
        // Without entries there is no front() to read, and size() - 1 below would wrap round to a
        // huge count.
        if (race_.uiActivityDetailInfo.empty()) return;
        showTimeLeft(race_.ileftSec, 2);
        says("lbl_rank", race_.uiRank == 0 ? "未上榜" : std::to_string(race_.uiRank));
        showDaily(race_.uiActivityDetailInfo.front());
        // Entry 0 is already shown as the daily reward, so row i takes entry i + 1: five entries
        // give four bands.
        fillList(get<ListView>("lvw_rows"), race_.uiActivityDetailInfo.size() - 1,
                 [this](std::size_t i) { return bandRow(race_.uiActivityDetailInfo[i + 1]); });
    }

private:
    // What each race calls its ranking, by the day and at its end.
    struct Words {
        const char *daily, *final;
    };
    static constexpr Words power{"神兵排行", "神兵榜"}, harem{"后宫关卡排行", "后宫关卡排行"};

    bool hasEnded() const { return race_.ileftSec <= 0; }

    // This reward can be claimed while the race runs and the bands once it has ended, so
    // hasEnded() keeps the two apart.
    void showDaily(const ActivityDetail& daily) {
        const std::string places = "前" + std::to_string(daily.RewardInfo.uiConValue2);
        get<Panel>("pl_daily")
            .add(row(daily, "每日" + (words_.daily + places) + "名在次日可领取：", "",
                     race_.uiRank != 0 && !hasEnded()));
        says("lbl_explanation", "活动结束时，" + (words_.final + places) + "玩家可领取");
    }

    Ref<Widget> bandRow(const ActivityDetail& band) {
        const std::int64_t first = band.RewardInfo.uiConValue1, last = band.RewardInfo.uiConValue2;
        const bool isOne = first == last;
        // A band from 1 to 1 reads "排名1" and names its holder. One from 4 to 10 reads "排名4~10"
        // without a name, and a player in place 7 can claim it after the end.
        return row(band, "排名" + std::to_string(first) + (isOne ? "" : "~" + std::to_string(last)),
                   isOne ? "当前：" + band.acRankName : "",
                   hasEnded() && first <= race_.uiRank && race_.uiRank <= last);
    }

    Ref<Widget> row(const ActivityDetail& reward, const std::string& text, const std::string& holder, bool canClaim) {
        // A reward already had stays claimed whatever canClaim says.
        const Claim claim = reward.uiIsGet == 1 ? Claim::claimed : canClaim ? Claim::ready : Claim::locked;
        Ref<Widget> row = getClaimRow({.text = text,
                                       .progress = holder,
                                       .rewards = getRewardRow(reward.RewardInfo),
                                       .claim = claim,
                                       .isReached = true},
                                      [this, id = reward.uiActivityID] {
                                          send<AcitvityNewGetMsg>({id}, [this, id](const AcitvityNewGetMsg::Answer&) {
                                              setClaim(*rows_.at(id), Claim::claimed);
                                          });
                                      });
        // The claim's answer looks the row up with at(), which throws for an unknown id, so each
        // row is entered here before it is handed out. The map does not own the widgets.
        rows_[reward.uiActivityID] = row.get();
        return row;
    }

    AcitvityNewInfoMsg::Answer race_;
    // Refers to one of the two static constants above, never to a temporary.
    const Words& words_;
    std::map<CharId, Widget*> rows_; // by the id that claims them
};

ACTIVITY_PAGE(ActivityCommonTwo, AcitvityNewInfoMsg, ACTIVITY_TYPE_SHENBIN_RATE, ACTIVITY_TYPE_HAREM_RUSHL)
