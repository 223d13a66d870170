/*
 * Drives a page of three panels, friends, records and ranks, whose contents come from server
 * answers. Choosing a tab only sends a request; the `show` overload for the answer's type then
 * fills the list and opens the panel. The friends' answer is kept in `known_`, since the free
 * gift, the price on the rows and the reward bands of the ranks are read from it later. Sending a
 * gift updates that copy first and then redraws from it.
 */
#include "core/notices.h"
#include "engine/ui/Layout.h"
#include "screens/festivals/FestivalScreen.h"
#include "tables/Panicbuy.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/FighterHead.h"
#include "widgets/RankBoard.h"
#include "widgets/RewardStrip.h"
#include "widgets/ask.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

// Valentine's day: flowers for friends, the first of the day for free. Each bring both sides a hero, and who sends most
// is honoured. A tab opens once the server has answered.
class Valentine : public FestivalScreen {
public:
    explicit Valentine(const Param& part) : FestivalScreen("res/gui/daochu/jiqingsonghua.json", part) {
        leaves("btn_back");
        button("btn_pool", [] { popUp("ValentineReward"); });
        tabs_.callAgain();
    }

private:
    enum Tab { friends, records, ranks };

    void ask() override {
        insist(ValentineFriendList{handle}, [this](const ValentineFriendList::Answer& answer) { show(answer); });
    }
    void ask(int tab) {
        // One generic lambda serves the three requests: the type of the answer picks the `show`
        // overload.
        const auto shows = [this](const auto& answer) { show(answer); };
        if (tab == friends) send<ValentineFriendList>({handle}, shows);
        if (tab == records) send<ValentineGiftList>({handle}, shows);
        if (tab == ranks) send<ValentineRankList>({handle}, shows);
    }
    void open(Tab tab) {
        tabs_.mark(tab);
        // The panels stand in the order of `Tab`, so the running number is the tab's value: for
        // `records`, which is 1, only pl_records is visible. A new tab needs its place in both
        // lists.
        int number = 0;
        for (const char* panel : {"pl_friends", "pl_records", "pl_ranks"})
            get<Widget>(panel).setVisible(number++ == tab);
    }

    // ---- friends --------------------------------------------------------------------------------------------------

    void show(const ValentineFriendList::Answer& answer) {
        // Kept before anything is drawn, because `showFree` and the rows read `known_`, not the
        // answer.
        known_ = answer;
        open(friends);
        says("lbl_received", "今日收礼 %d/5", answer.uiRevCount);
        showFree();
        // The row builder reads the member and not the answer, so it also holds for rows built
        // after this call has returned.
        fillList(get<ListView>("lvw_friends"), known_.kFriendInfo.size(),
                 [this](std::size_t i) { return friendRow(known_.kFriendInfo[i]); });
        slideRowsIn(get<ListView>("lvw_friends"));
        get<Widget>("lbl_empty").setVisible(known_.kFriendInfo.empty());
    }
    void showFree() { says("lbl_free", "免费赠送 %d/1", isFree() ? 1 : 0); }
    // Zero means that the free gift is still to be had; `given` sets it to 1.
    bool isFree() const { return known_.uiIsFree == 0; }

    Ref<Widget> friendRow(const ValentineFriendList::Friend& one) {
        Ref<Widget> row = buildLayout("res/gui/daochu/songhua_danwei01.json");
        row->data = one.uiFriendID;
        showFighter(row->get<Widget>("pl_head"), one.uiLeaderID);
        row->says("lbl_name", one.acCharName);
        bind(row->get<Widget>("btn_send"), [this, id = one.uiFriendID] { give(id); });
        showCounts(*row, one);
        return row;
    }
    void showCounts(Widget& row, const ValentineFriendList::Friend& one) const {
        row.says("lbl_sent", "送出 %d", one.uiSendFriendCount);
        row.says("lbl_got", "收到 %d", one.uiReceiveCount);
        row.says("lbl_cost", isFree() ? "免费" : "200");
        row.get<Widget>("img_diamond").setVisible(!isFree());
    }

    void give(std::uint32_t id) {
        const auto sends = [this, id] {
            send(ValentineSongLi{handle, id}, [this](const ValentineSongLi::Answer& answer) { given(answer); });
        };
        // The free gift goes out at once, a paid one only after the question. The leading ::
        // reaches the free function, which the members called `ask` would otherwise hide.
        if (isFree()) return sends();
        ::ask("今天已经免费送过礼物了，是否花费钻石继续赠送？", sends, {}, "Valentine");
    }
    void given(const ValentineSongLi::Answer& answer) {
        say("礼物赠送成功！");
        // Set after a paid gift too, where it is 1 already, so both kinds share this path.
        known_.uiIsFree = 1;
        showFree();
        for (ValentineFriendList::Friend& one : known_.kFriendInfo) {
            if (one.uiFriendID != answer.uiFriendID) continue;
            one.uiSendFriendCount = answer.uiSendCount;
            one.uiReceiveCount = answer.uiRevCount;
        }
        ListView& list = get<ListView>("lvw_friends");
        // The other friends' rows change as well: after the free gift their price turns from free
        // to 200 and the diamond appears. Row i has to belong to friend i. The loop goes by the
        // rows that exist; one built later takes its numbers from `known_` through `friendRow`.
        for (int i = 0; i < list.count(); ++i) showCounts(list.row(i), known_.kFriendInfo[std::size_t(i)]);
    }

    // ---- records --------------------------------------------------------------------------------------------------

    struct Record {
        std::string text;
        Rewards gifts;
    };

    // Joins two sources in one list: the gifts received, from the answer, come first, then those
    // sent, from ValentineSongLiListData.
    void show(const ValentineGiftList::Answer& answer) {
        constexpr int surprise = 25; // each so many gifts
        std::vector<Record> all;
        for (const ValentineGiftList::Gift& gift : answer.mails) {
            Record& record = all.emplace_back(Record{"收礼：你收到了" + gift.srcName + "1份礼物，你获得", {}});
            // An attachment that gives no reward is left out, but the record and its text stay.
            for (const Attachment& attachment : gift.eAttachMents)
                if (const auto reward = rewardOf(attachment)) record.gifts.push_back(*reward);
        }
        for (const SentFlowers& sent : ValentineSongLiListData) {
            const PanicbuyRow* row = tb::Panicbuy.find(sent.data);
            // A sent gift without a table row or without a reward gets no record at all, as its
            // text would end with nothing gained.
            const auto gift = row ? rewardOf(*row) : std::nullopt;
            if (!gift) continue;
            const std::string& name = sent.uiFriendName;
            all.push_back({"送礼：你赠送了" + name + "1份礼物，" + name + "获得", {*gift}});
        }
        open(records);
        // Counts down to the next multiple of 25: after 30 gifts, 30 % 25 is 5 and 20 are left. At
        // exactly 25 it starts over with 25, so it doesn't show 0.
        says("lbl_surprise", "再送出%d份礼物，将有双份惊喜", surprise - answer.uiSendCount % surprise);
        get<Widget>("lbl_noRecords").setVisible(all.empty());
        // The builder holds its own copy of the records, as the local vector ends with this call.
        fillList(get<ListView>("lvw_records"), all.size(), [all](std::size_t i) {
            Ref<Widget> row = buildLayout("res/gui/daochu/jilu_danwei01.json");
            row->says("lbl_text", all[i].text);
            for (const Reward& gift : all[i].gifts) row->get<Panel>("pl_gifts").add(getRewardNode(gift, false));
            return row;
        });
    }

    // ---- ranks ----------------------------------------------------------------------------------------------------

    void show(const ValentineRankList::Answer& answer) {
        // A copy, since erasing and sorting would change the kept answer, whose bands of other
        // types a later answer may need.
        std::vector<RankReward> bands = known_.uiRankRewardRes;
        std::erase_if(bands, [&](const RankReward& band) { return band.ActivityType != answer.uiExtractType; });
        std::ranges::sort(bands, {}, &RankReward::RankFrom);
        open(ranks);
        board_.clear();
        for (const RankRow& row : answer.kRanks) board_.add(row.rank, row.name, std::to_string(row.count));
        showRankRewards(get<ListView>("lvw_rewards"), bands);
    }

    ValentineFriendList::Answer known_;
    // The base class has loaded the layout before members are initialised, so the board can find
    // its list here. `tabs_` is ready likewise before the constructor's body uses it.
    RankBoard board_{get<ListView>("lvw_ranks")};
    ChoiceGroup tabs_{*this,
                      {"btn_friends", "btn_records", "btn_ranks"},
                      [](int) {},
                      [this](int tab) {
                          ask(tab);
                          return false; // the answer opens it
                      }};
};

PAGE(Valentine)
