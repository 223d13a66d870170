#pragma once

#include "core/MLayoutProt.h"
#include "core/ZuGameRet.h"
#include "core/pages.h"
#include "engine/scene/Action.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widget.h"

#include <functional>
#include <string>
#include <string_view>

// The parent of everything that the player sees and that isn't a scene: pages, pop-ups, dialogs. It builds the widgets
// of a layout file and takes care of what all screens share, so that a screen is little more than its rules:
//
//   class mailLayout : public Screen {
//   public:
//       mailLayout() : Screen("res/gui/daochu/youjian.json"), list_(get<ListView>("lvw_mails")) {
//           button("btn_close", [this] { close(); });
//           onAnswer<GetMail>([this](const GetMail::Answer& answer) { show(answer.mails); });
//           lr.req(GetMail{});
//       }
//   ...
//   PAGE(mailLayout)
//
// Listeners, delays and answers end with the screen.
class Screen : public Widget, public MLayoutProt {
public:
    explicit Screen(std::string_view layoutFile);

    void close();  // at once
    void popOut(); // shrinking, as dialogs do

    // Another page opens above this one, and goes again. Meanwhile it is hidden and hears no answers but those to what
    // it has sent itself.
    virtual void covered() {}
    virtual void uncovered() {}
    void setCovered(bool on);

    void onCleanup() override { endAll(); }

    // Sounds when the touch begins and acts when it ends.
    static void bind(Widget& widget, std::function<void()> act);

protected:
    Widget& button(std::string_view name, std::function<void()> act);
    Widget& leaves(std::string_view name); // the button that leads back to where the page was opened from
    Widget& taught(std::string_view name,
                   std::function<void()> act); // one that lessons point at: they hear of it first

    // Hears of successful answers alone. The text of a refusal shows by itself, unless the message's handler has shown
    // it or `refused` takes care of it.
    template <class Message>
    void onAnswer(std::function<void(const typename Message::Answer&)> accepted,
                  std::function<void(int result)> refused = {}) {
        onReply<Message>([this, accepted = std::move(accepted),
                          refused = std::move(refused)](const typename Message::Answer& answer) {
            if (isCovered_) return;
            if (answer.result == 0) return accepted(answer);
            if (refused)
                refused(answer.result);
            else if (Message::info().refusal == Refusal::screen)
                lr.tellRefusal(answer.result);
        });
    }

    Widget& layout() const { return *layout_; }

private:
    Ref<Widget> layout_;
    bool isCovered_ = false;
};
