/*
 * Sends one typed message to the player named in the parameter and closes once the request is
 * accepted for sending.
 */
#include "core/notices.h"
#include "model/messages/social.h"
#include "model/params/mail.h"
#include "widgets/Screen.h"

// A short letter to another player. The screen below hears whether it has gone out.
class replyLayout : public Screen {
public:
    using Param = MessageTo;

    explicit replyLayout(const Param& to)
        : Screen("res/gui/daochu/tishi01_1.json"), to_(to), text_(get<EditBox>("edit_text")) {
        says("lbl_to", "发送给：%s", to_.srcName);
        button("btn_send", [this] { send(); });
        for (const char* way : {"btn_close", "btn_back"}) button(way, [this] { close(); });
    }

private:
    void send() {
        constexpr std::size_t mostBytes = 140;
        // Bytes, not characters: at three bytes each in UTF-8, 46 Chinese characters make 138 and
        // pass, 47 make 141 and don't.
        if (text_.text().size() > mostBytes) return say("字数太多啦>_<");
        if (lr.req(Message{.eMessageType = MessageType::mail, .uiTargetCID = to_.srcId, .acChat = text_.text()}))
            close();
    }

    MessageTo to_;
    EditBox& text_;
};

PAGE(replyLayout)
