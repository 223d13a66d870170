/*
 * Shows players recommended by the server and turns taps into requests to befriend them. ask()
 * fetches a batch and show() replaces the list with it, keeping each player's id in the row's
 * data. addAll() gathers those ids, and added() uses them to drop the rows of players whom the
 * server reports as added, whether one was asked for or the whole list. Each way of adding first
 * passes hasRoomFor().
 */
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/store/Store.h"
#include "model/levels.h"
#include "screens/friends/playerRow.h"
#include "widgets/Screen.h"
#include "widgets/popIn.h"

#include <algorithm>

// Players whom the server recommends as friends, and a field for a name.
class addFriendLayout : public Screen {
public:
    addFriendLayout() : Screen("res/gui/daochu/haoyou_tianjiahaoyou.json") {
        taught("btn_close", [this] { popOut(); });
        button("btn_others", [this] { ask(); });
        button("btn_all", [this] { addAll(); });
        button("btn_name", [this] {
            if (hasRoomFor(1)) lr.req(FollowFriendName{get<EditBox>("edit_name").text()});
        });
        onAnswer<FollowFriend>([this](const FollowFriend::Answer& answer) { added(answer.uiTargetID); });
        // Handles refusals as well as success, since tellOfAddedName() has a text for both.
        onReply<FollowFriendName>([](const FollowFriendName::Answer& answer) { tellOfAddedName(answer.result); });
        onAnswer<OtherPlayerInfo>([](const OtherPlayerInfo::Answer& answer) {
            // The false hides the button for farewells on that page.
            pages::show("friendInfoLayout", PlayerDetails{answer.kSimplayer, false}, Layers::dialog);
        });
        ask();
    }

private:
    void ask() {
        insist(FindGroom{}, [this](const FindGroom::Answer& answer) { show(answer.friendList); });
    }

    void show(const std::vector<FriendInfo>& players) {
        ListView& list = get<ListView>("lvw_players");
        list.clear();
        for (const FriendInfo& other : players) {
            const auto befriend = [id = other.m_uiCID] {
                if (hasRoomFor(1)) follow({id});
            };
            // The type has to stay exactly std::uint32_t, because the std::any_cast in addAll()
            // and added() throws on another type, even on int.
            list.append(playerRow(other, "加好友", befriend, RowOn::dialog)).data = other.m_uiCID;
        }
        get<Widget>("lbl_empty").setVisible(players.empty());
    }

    static bool hasRoomFor(std::size_t more) {
        // Until the friends have been queried their number is taken as 0. With 48 friends and a
        // limit of 50, room for 2 is granted and room for 3 is refused with a notice.
        const std::size_t now = QueryFriendData ? QueryFriendData->friendList.size() : 0;
        const bool hasRoom = now + more <= std::size_t(getFriendCountLimit());
        if (!hasRoom) notice("HARDMSG_0009");
        return hasRoom;
    }

    static void follow(const std::vector<std::uint32_t>& players) {
        lr.req(FollowFriend{players, int(players.size())});
    }

    void addAll() {
        std::vector<std::uint32_t> players;
        const ListView& list = get<ListView>("lvw_players");
        for (int i = 0; i < list.count(); ++i) players.push_back(std::any_cast<std::uint32_t>(list.row(i).data));
        // All or none: with 3 places left and 5 players in the list, no request goes out. An empty
        // list skips the test and gets its own message below.
        if (!players.empty() && !hasRoomFor(players.size())) return;
        players.empty() ? say("都加过啦，换一批看看吧~") : follow(players);
        game.dispatch(GuideBtnMsg{&get<Widget>("btn_all"), this});
    }

    void added(const std::vector<std::uint32_t>& players) {
        ListView& list = get<ListView>("lvw_players");
        // From the end backwards, as removing a row moves the later ones up by one; going forwards
        // would skip the row after each removed one.
        for (int i = list.count(); i-- > 0;)
            if (std::ranges::count(players, std::any_cast<std::uint32_t>(list.row(i).data)) > 0) list.removeRow(i);
        get<Widget>("lbl_empty").setVisible(list.count() == 0);
        notice("HARDMSG_0018");
        store.set(playerKey("GuideIdHaoYou"), 1);
        offerLessonNow(*this);
    }
};

PAGE(addFriendLayout)
