/*
 * Shows the player's invitation code, binds somebody else's, and lists the players who were
 * invited. The answer to EnterShareFriend brings the code and the ids of those invited;
 * askForMore() then requests their details in portions, and the handler of that answer appends a
 * row for each. The next portion is asked for when the list is pulled past its end. asked_
 * remembers how many ids have been requested, so rows that are already there needn't be built
 * again.
 */
#include "core/Layers.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/gates.h"
#include "model/messages/activities.h"
#include "model/messages/login.h"
#include "model/params/dialogs.h"
#include "model/params/tasks.h"
#include "screens/friends/playerRow.h"
#include "widgets/Screen.h"
#include "widgets/fitHeight.h"
#include "widgets/popIn.h"
#include "widgets/sharePanel.h"

#include <algorithm>

// The player's own invitation code, a field for somebody else's, and whoever has come by the player's.
class inviteFriend : public Screen {
public:
    inviteFriend() : Screen("res/gui/daochu/haoyou_yaoqinghaoyou.json") {
        button("btn_Close", [this] { popOut(); });
        lowerBoard(get<Widget>("pl_board"));
        button("btn_Bind", [this] { bindCode(); });
        button("btn_Share", [] {
            popUp("shareInvite", EnterShareFriendData ? EnterShareFriendData->code : std::string("xxxxx"));
        }).setVisible(canShare());
        button("btn_GetReward_Buttom", [this] { openTasks(); });
        button("btn_Guide", [] { popUp("popBangzhu", HelpTopic{"好友邀请说明"}); });
        onAnswer<GetInvitedPlayerInfo>([this](const GetInvitedPlayerInfo::Answer& answer) {
            for (const FriendInfo& other : answer.simpleInfo) append(other);
        });
        onAnswer<BindingCode>([this](const BindingCode::Answer&) { showCode(); });
        onReply<PushTaskMsg>([this](const PushTaskMsg::Answer&) { showNews(); });
        onAnswer<OtherPlayerInfo>([](const OtherPlayerInfo::Answer& answer) {
            pages::show("friendInfoLayout", PlayerDetails{answer.kSimplayer, false}, Layers::dialog);
        });
        get<ListView>("lvw_Friend").onScroll([this](ScrollEvent event) {
            if (event == ScrollEvent::bouncedBottom) askForMore();
        });
        showNews();
        // Both calls wait for this answer, since they return at once while EnterShareFriendData is
        // empty.
        insist(EnterShareFriend{}, [this](const EnterShareFriend::Answer&) {
            showCode();
            askForMore();
        });
    }

private:
    void showNews() { get<Widget>("img_news").setVisible(taskBadges.JiangLiRenWuTag || taskBadges.BeiJiangLiRenWuTag); }

    void showCode() {
        if (!EnterShareFriendData) return;
        const EnterShareFriend::Answer& own = *EnterShareFriendData;
        // A non-empty invitedCode means that a code has been bound. The field then gives way to a
        // text with that code, and the button is dimmed and disabled. The answer to BindingCode
        // leads here again, which makes this switch.
        const bool isBound = !own.invitedCode.empty();
        says("lbl_Code", own.code);
        get<Widget>("edit_code").setVisible(!isBound);
        says("lbl_Binded", isBound ? "您已绑定【" + own.invitedCode + "】" : "");
        get<Widget>("btn_Bind").setBright(!isBound);
        get<Widget>("btn_Bind").setEnabled(!isBound);
        // Goes by the ids and not by the rows, which may still be on their way.
        get<Widget>("lbl_empty").setVisible(own.charIds.empty());
    }

    void bindCode() {
        const std::string code = get<EditBox>("edit_code").text();
        // The player's own code is refused without asking the server. If it hasn't arrived yet
        // there is nothing to compare with, and the text goes out as typed.
        if (EnterShareFriendData && code == EnterShareFriendData->code) return say("不能绑定自己的邀请码！");
        lr.req(BindingCode{code});
    }

    // The server tells of twenty players at a time.
    void askForMore() {
        constexpr std::size_t together = 20;
        if (!EnterShareFriendData) return;
        const std::vector<std::uint32_t>& all = EnterShareFriendData->charIds;
        // With 45 ids the portions are 0 to 19, 20 to 39 and 40 to 44. After that end equals
        // asked_ and nothing more is requested.
        const std::size_t end = std::min(asked_ + together, all.size());
        if (asked_ == end) return;
        // Moves on when the request goes out and not when it is answered, so pulling the list
        // again in between doesn't fetch the same players twice. If the request couldn't be sent,
        // asked_ stays and the next pull tries the same portion.
        if (lr.req(GetInvitedPlayerInfo{{all.begin() + long(asked_), all.begin() + long(end)}})) asked_ = end;
    }

    void append(const FriendInfo& other) {
        Ref<Widget> row = playerRow(other, "", {}, RowOn::dialog);
        Widget& nothingToDo = row->get<Widget>("btn_act");
        nothingToDo.setVisible(false);
        // The button for details takes over the hidden one's distance from the right edge, which
        // would otherwise leave a gap.
        row->get<Widget>("btn_info").place().right = nothingToDo.place().right;
        get<ListView>("lvw_Friend").append(row);
    }

    void openTasks() {
        // 5 is opened only if BeiJiangLiRenWuTag is set alone. With both tags, with the other one
        // or with neither it is 4.
        const bool isInvited = !taskBadges.JiangLiRenWuTag && taskBadges.BeiJiangLiRenWuTag;
        if (getModuleSwitch("TaskEnter")) pages::push("rewardLayout", TaskList{isInvited ? 5 : 4});
        // The page closes even if the switch keeps the tasks from opening.
        popOut();
    }

    // Also the index in charIds at which the next portion begins.
    std::size_t asked_ = 0; // of those whom the player has invited
};

PAGE(inviteFriend)
