/*
 * Lists the player's friends and sends them stamina. ask() fetches the friends into the shared
 * QueryFriendData, and show() sorts that data in place and builds the rows from it by index. The
 * answers to following, unfollowing and sending stamina lead back to show(), which draws whatever
 * the shared data holds by then. A hint sits on the first friend who can be sent something, until
 * stamina has once been sent with it showing.
 */
#include "core/events/guide.h"
#include "core/notices.h"
#include "core/util.h"
#include "engine/store/Store.h"
#include "model/gates.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "screens/friends/playerRow.h"
#include "widgets/AskingScreen.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/effects.h"
#include "widgets/growingList.h"
#include "widgets/popIn.h"

// The player's friends, the strongest first. Each can be sent stamina once a day.
//
//   addFriendLayout    new ones, by name or as the server recommends them
//   friendInfoLayout   one of them: flowers, letters, farewells
//   inviteFriend       the codes that bring new players; shareInvite sends one
//   playerRow          a row of all these lists
class friendLayout : public AskingScreen {
public:
    friendLayout() : AskingScreen("res/gui/daochu/haoyou.json") {
        leaves("btn_back");
        button("btn_add", [this] {
            if (!getModuleSwitch("AddFriend")) return;
            game.dispatch(GuideBtnMsg{&get<Widget>("btn_add"), this});
            popUp("addFriendLayout");
        });
        button("btn_invite", [] { popUp("inviteFriend"); }).setVisible(getModuleSwitch("InviteFriend"));
        onAnswer<FollowFriend>([this](const FollowFriend::Answer&) { show(); });
        // Silent, because addFriendLayout reports the result of adding by name itself.
        onAnswer<FollowFriendName>([this](const FollowFriendName::Answer&) { show(); }, silently);
        onAnswer<UnfollowFriend>([this](const UnfollowFriend::Answer&) { show(); });
        onAnswer<SendFriendFllower>([this](const SendFriendFllower::Answer&) { showPoints(); });
        onReply<SendStamina>([this](const SendStamina::Answer& answer) { staminaSent(answer.result); });
        onAnswer<OtherPlayerInfo>([](const OtherPlayerInfo::Answer& answer) {
            // The pages for adding and for inviting handle this same answer. Without the test the
            // player's details would be opened from here as well, and with the button for
            // farewells.
            if (!director.running()->findNode("addFriendLayout") && !director.running()->findNode("inviteFriend"))
                popUp("friendInfoLayout", PlayerDetails{answer.kSimplayer, true});
        });
        showPoints();
        tabs_.mark(0);
    }

private:
    void ask() override { // each day brings new gifts
        // The rows slide in as long as the list is empty; later answers refill it without that
        // movement.
        insist(QueryFriend{}, [this](const QueryFriend::Answer&) { friends_.count() == 0 ? showAnew() : show(); });
    }

    void showAnew() { // from the strongest on
        friends_.clear();
        show();
        slideRowsIn(friends_);
    }

    void show() {
        if (!QueryFriendData) return;
        std::vector<FriendInfo>& friends = QueryFriendData->friendList;
        // Equal power is decided by experience: of two friends with power 900, the one with more
        // experience comes first, and both follow one with 1200. The shared list itself is
        // reordered, so this has to happen before rows are fetched by index.
        util::powerSort(friends, util::falling(&FriendInfo::m_uiShenbing), util::falling(&FriendInfo::m_uiEXP));
        // Emptied before the rows are built, because row() places a hint only while there is none.
        // A hint left from the old rows would keep it off the new ones.
        hint_ = nullptr;
        // Reads the shared list at the time a row is built and holds no copy, so a change in its
        // order or length calls for another show().
        refillList(friends_, friends.size(), [this](std::size_t i) { return row(QueryFriendData->friendList[i]); });
        get<Widget>("lbl_empty").setVisible(friends.empty());
        says("lbl_count", "好友 %d/%d", friends.size(), getFriendCountLimit());
        showPoints();
    }

    void showPoints() { says("lbl_points", "友情点 %d", player().m_uiFriend); }

    Ref<Widget> row(const FriendInfo& other) {
        Ref<Widget> row = playerRow(other, "送体力", [id = other.m_uiCID] { send(id); });
        Widget& button = row->get<Widget>("btn_act");
        button.setBright(other.m_uiIsCanBeSend != 0);
        // Disabled as well as dimmed, unlike the heroes' buttons in the line-ups: a tap on a
        // friend who can't be sent anything has nothing to explain.
        button.setEnabled(other.m_uiIsCanBeSend != 0);
        if (other.m_uiIsCanBeSend != 0 && !hint_ && store.flag(hintKey(), true)) hint_ = &pointInRow(button, *row);
        return row;
    }

    static std::string hintKey() { return playerKey("firstSendStamina"); }

    static void send(std::uint32_t id) {
        if (!getModuleSwitch("FriendStamina")) return;
        // QueryFriendData isn't tested here, as the rows whose buttons lead here are built from
        // it. With no gifts left the player gets a notice and no request goes out.
        if (QueryFriendData->uiSendLeftNum == 0) return notice("SongTiLiOver");
        lr.req(SendStamina{id});
    }

    void staminaSent(int result) {
        // Runs for failures too, and these change nothing on the page.
        if (result != 0) return;
        notice("SongTiLi");
        // Stored before show() builds the rows again, or the hint would move on to the next friend
        // who can be sent something.
        if (hint_) store.set(hintKey(), false);
        show();
    }

    ListView& friends_ = get<ListView>("lvw_friends");
    ChoiceGroup tabs_{*this, {"btn_own", "btn_platform"}, [this](int) { showAnew(); }}; // the same friends in both
    Weak<Node> hint_; // on the first friend who can be sent something
};

PAGE(friendLayout)
