#pragma once

#include "core/pages.h"
#include "model/messages/activities.h"
#include "model/params/activities.h"
#include "widgets/Screen.h"

#include <any>
#include <functional>
#include <initializer_list>
#include <string_view>
#include <type_traits>

// A page of the activity centre, in the area beside its tabs. Its file says which message brings what the page shows,
// and of which kinds of activity it is the page; the page gets the answer:
//
//   class DuanWuLayout : public ActivityPage {
//   public:
//       using Param = DuanWuEnter::Answer;
//       explicit DuanWuLayout(const Param& race) : ActivityPage("res/gui/daochu/LongZhou.json") { ... }
//   };
//   ACTIVITY_PAGE(DuanWuLayout, DuanWuEnter, ACTIVITY_TYPE_LONGZHOU)
//
// A message with fields is made by the page, in `static ShenMiShangDianEnter request()`.
class ActivityPage : public Screen {
public:
    using Screen::Screen;
    void fill(const Widget& area); // in place of the whole screen

protected:
    void closeCentre(); // before another screen opens
    // A whole page in place of the centre, which comes back when that has gone.
    void openAbove(std::string_view page, const std::any& param = {});

    // On the shared head of such pages, res/gui/pieces/activityBanner.json.
    void showInfo(const ActivityTBRow& info);     // scene, name and what it is about
    void showTimeLeft(int seconds, int last = 0); // the number that the countdown ends with
};

// A ranking or an editor over the whole centre, whose tabs and way out rest meanwhile. The page that opens it adds it
// to itself, and it ends with the page:
//
//   add(pages::make("DuanWuPaiHangLayout", bands), 10);
class ActivityOverlay : public Screen {
public:
    using Screen::Screen;
    void onEnter() override;
    void onExit() override;
};

// The parameter of the pages that share one message, AcitvityNewInfoMsg.
struct ActivityPanel {
    ActivityTBRow info{}; // empty when the server has sent none
    AcitvityNewInfoMsg::Answer reward{};
    EOpenningActivityType activityType{};
};
struct NoRequest {}; // in place of a message: the page gets its ActivityTab at once

// What the centre is for its pages' registrations.
class ActivityCentre : public Screen {
public:
    using Screen::Screen;
    // Unless the player has gone on to another tab.
    virtual void showPage(std::string_view name, const std::any& param, EOpenningActivityType kind) = 0;
    virtual ActivityTBRow infoOf(EOpenningActivityType kind) const = 0;
};

namespace activityPages {

using Open = std::function<bool(ActivityCentre& centre, EOpenningActivityType kind)>; // false: nothing was sent
struct Registration {
    Registration(std::initializer_list<EOpenningActivityType> kinds, Open open);
};
const Open* find(EOpenningActivityType kind);

template <class Page, class Message> Message requestOf(EOpenningActivityType kind) {
    if constexpr (requires { Page::request(); })
        return Page::request();
    else if constexpr (std::is_same_v<Message, AcitvityNewInfoMsg>)
        return {kind};
    else
        return {};
}

template <class Page, class Answer>
std::any paramOf(const ActivityCentre& centre, const Answer& answer, EOpenningActivityType kind) {
    if constexpr (!requires { typename Page::Param; })
        return {};
    else if constexpr (std::is_same_v<typename Page::Param, ActivityPanel>)
        return ActivityPanel{centre.infoOf(kind), answer, kind};
    else
        return typename Page::Param(answer);
}

template <class Page, class Message> Open opener(std::string_view name) {
    return [name](ActivityCentre& centre, EOpenningActivityType kind) {
        if constexpr (std::is_same_v<Message, NoRequest>) {
            centre.showPage(name, ActivityTab{kind}, kind);
            return true;
        } else {
            return centre.send<Message>(requestOf<Page, Message>(kind), [&centre, name, kind](const auto& answer) {
                centre.showPage(name, paramOf<Page>(centre, answer, kind), kind);
            });
        }
    };
}

} // namespace activityPages

#define ACTIVITY_PAGE(Class, Message, ...)                                                                             \
    PAGE(Class)                                                                                                        \
    namespace {                                                                                                        \
    using enum EOpenningActivityType;                                                                                  \
    const activityPages::Registration kindsOf_##Class({__VA_ARGS__}, activityPages::opener<Class, Message>(#Class));   \
    }
