/*
 * Shows the chat as a list of rows, sends the player's own lines and offers a small menu for the
 * sender of a line. A sent line isn't added here: the push that brings it back makes `show`
 * rebuild the list from the shared chat record. `choose` sets the channel that both the list and
 * `speak` go by, and `pick` remembers the sender on whom the menu's items then act.
 */
#include "core/DF/colors.h"
#include "core/Layers.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/base/bytes.h"
#include "engine/ui/Layout.h"
#include "model/gates.h"
#include "model/levels.h"
#include "screens/chat/Barrage.h"
#include "screens/friends/playerRow.h"
#include "widgets/Screen.h"

// What the players say to all, and to each other. Lines come by the server's push alone, one's own too.
//
//   Barrage              the same lines, flying over every scene
//   AnnouncementLayout   the server's own, on a strip near the top
class chatLayout : public Screen {
public:
    chatLayout()
        : Screen("res/gui/daochu/liaotian.json"), text_(get<EditBox>("edit_text")), name_(get<EditBox>("edit_name")) {
        leaves("btn_back");
        button("btn_world", [this] { choose(MessageType::publicLine); });
        button("btn_private", [this] { choose(MessageType::privateLine); });
        button("btn_send", [this] { speak(); });
        buildMenu();
        onReply<ChatPush>([this](const ChatPush::Answer& answer) {
            if (answer.result == 0)
                show();
            else
                lr.tellRefusal(answer.result);
        });
        // Answers both the profile and the flowers item of the menu, which send the same request.
        onAnswer<OtherPlayerInfo>([](const OtherPlayerInfo::Answer& answer) {
            pages::show("friendInfoLayout", PlayerDetails{answer.kSimplayer, false}, Layers::page);
        });
        onReply<FollowFriendName>([](const FollowFriendName::Answer& answer) { tellOfAddedName(answer.result); });
        button("btn_barrage", [this] { switchBarrage(); });
        showBarrage();
        choose(MessageType::publicLine);
        // Not left to `choose`, which returns before building the list if the world channel is
        // switched off; the page would then open without its lines.
        show();
    }

private:
    void switchBarrage() {
        // The turn comes first, because it changes both the flag behind the title and whether the
        // news mark still shows.
        barrage::turn(!game.BarrageLayerIsOpen);
        showBarrage();
    }
    void showBarrage() {
        get<Button>("btn_barrage").setTitle(game.BarrageLayerIsOpen ? "关闭弹幕" : "开启弹幕");
        get<Widget>("btn_barrage").setVisible(barrage::isOpen());
        get<Widget>("img_barrageNews").setVisible(barrage::isNew());
    }

    void choose(MessageType channel) {
        const bool isPrivate = channel == MessageType::privateLine;
        // A channel that is switched off leaves everything as it was: the channel, the buttons and
        // the list.
        if (!getModuleSwitch(isPrivate ? "PrivateChat" : "WordChat")) return;
        channel_ = channel;
        // The button of the chosen channel is the one that loses its brightness, hence the crossed
        // conditions.
        get<Widget>("btn_world").setBright(isPrivate);
        get<Widget>("btn_private").setBright(!isPrivate);
        name_.setVisible(isPrivate);
        show();
    }

    // Builds all rows anew and goes to the bottom, on each push as well, so somebody who has
    // scrolled up is brought back down when a line arrives.
    void show() {
        ListView& list = get<ListView>("lvw_lines");
        list.clear();
        // The world channel lists private lines too, told apart by colour and prefix; only the
        // private channel filters.
        for (const ChatPush::Answer& line : chat.myChatGGTab)
            if (channel_ != MessageType::privateLine || line.eMessageType == channel_) list.append(row(line));
        get<Widget>("lbl_empty").setVisible(list.count() == 0);
        list.jumpToPercent(100);
    }

    Ref<Widget> row(const ChatPush::Answer& line) {
        const bool isPrivate = line.eMessageType == MessageType::privateLine;
        const Color color = isPrivate ? Color{242, 82, 248} : DF::FONT_COLOR_WHITE;
        Ref<Widget> row = buildLayout("res/gui/daochu/liaotian_danwei02.json");
        row->get<Text>("lbl_name")
            .setRuns({{isPrivate ? "[私聊] " : "[世界] ", color},
                      {line.acSrcName, {249, 235, 196}},
                      {"  VIP" + std::to_string(getVipRankByVipExp(line.uiVipExp)), {246, 208, 0}},
                      {"  " + util::timeFmt(line.iCreateTime), {190, 168, 132}}});
        // The text travels as base64, which `speak` puts on. A line that can't be decoded shows as
        // an empty one instead of failing.
        row->says("lbl_text", bytes::fromBase64(line.acChat).value_or(""));
        row->get<Text>("lbl_text").setTextColor(color);
        // One's own lines open no menu. The handler copies id and name, since the line it was made
        // from may be gone from the record by the time of the touch.
        if (line.uiCID != player().m_uiCID)
            row->get<Widget>("pl_name").onTap([this, id = line.uiCID, name = line.acSrcName] { pick(id, name); });
        return row;
    }

    void speak() {
        // Counted in bytes, as size() does: 20 Chinese characters of three bytes in UTF-8 make 60,
        // which is what the refusal speaks of. Plain Latin letters take one byte, so 60 of them
        // pass.
        constexpr std::size_t mostBytes = 60;
        const bool isPrivate = channel_ == MessageType::privateLine;
        if (isPrivate && name_.text().empty()) return say("主人，想对谁说呢？");
        if (text_.text().empty()) return say("主人，还没有写内容哦~");
        if (text_.text().size() > mostBytes) return say("字数太多啦，最多20个字哦~");
        // A line to all carries 0 as its target, even if somebody was picked before.
        const std::uint32_t target = isPrivate ? chosen_ : 0;
        // The field is emptied only if the line went out, so that a failed attempt needn't be
        // typed again.
        if (send<Message>({channel_, target, name_.text(), bytes::toBase64(text_.text())}, [](const auto&) {}))
            text_.setText("");
    }

    // ---- what can be done with whoever said something -------------------------------------------------------------
    void buildMenu() {
        // Wraps each item so that the menu closes after its action, whichever it is.
        const auto item = [this](const char* name, std::function<void()> act) {
            button(name, [this, act = std::move(act)] {
                act();
                menu_.setVisible(false);
            });
        };
        item("btn_whisper", [this] {
            choose(MessageType::privateLine);
            name_.setVisible(true);
            name_.setText(chosenName_);
        });
        item("btn_profile", [this] { lr.req(OtherPlayerInfo{chosen_}); });
        item("btn_befriend", [this] { lr.req(FollowFriendName{chosenName_}); });
        item("btn_flowers", [this] { lr.req(OtherPlayerInfo{chosen_}); }); // they are sent from there
        item("btn_block", [this] { chat.silenced.push_back(chosen_); });
        // A touch beside it closes it and does what it does there, such as picking somebody else.
        menu_.listenTouch({.began =
                               [this](const Touch& touch) {
                                   if (!menu_.isUnder(touch.point)) menu_.setVisible(false);
                                   return false;
                               },
                           .inFront = true});
    }

    void pick(std::uint32_t id, const std::string& name) {
        constexpr double seconds = 3;
        chosen_ = id;
        chosenName_ = name;
        says("lbl_chosen", name);
        menu_.setVisible(true);
        // Ends the countdown of an earlier pick. Without this, somebody picked two seconds after
        // another would see the menu vanish after one second instead of three.
        menu_.stopActions();
        menu_.run(sequence({delay(seconds), hide()}));
    }

    MessageType channel_ = MessageType::publicLine;
    EditBox &text_, &name_;
    Widget& menu_ = get<Widget>("pl_menu");
    // Outlasts the menu: `speak` still sends it for a private line after the menu has hidden
    // itself.
    std::uint32_t chosen_ = 0; // the sender touched last
    std::string chosenName_;
};

PAGE(chatLayout)
