#include "core/events/dialogs.h"
#include "core/events/guide.h"
#include "core/events/links.h"
#include "core/lr.h"
#include "widgets/Screen.h"
#include "widgets/ask.h"

// A question with a yes and a no.
class popOneLayout : public Screen {
public:
    using Param = Question;

    explicit popOneLayout(Param param) : Screen("res/gui/daochu/tishi01.json"), question_(std::move(param)) {
        says("lbl_tishishuoming", question_.text);
        Widget& yes = button("btn_queding", [this] { answer(true); });
        button("btn_queding_Copy1", [this] { answer(false); });
        yes_ = &yes;
        // A link that comes back while the player thinks has nothing more to say.
        on<GameSeverConnectSucceed>([](const GameSeverConnectSucceed&) {
            lr.hideLinkDialog();
            lr.removeLoadLayout();
        });
    }

    void onEnter() override { offerLesson(*this); }

private:
    void answer(bool yes) {
        if (yes) game.dispatch(GuideBtnMsg{yes_, this}); // the tutorial may have pointed at it
        if (const auto act = yes ? question_.yes : question_.no) act();
        game.dispatch(PointMsg{yes ? 1 : 0, question_.layoutTag, this});
        close();
    }

    Question question_;
    Weak<Widget> yes_;
};

PAGE(popOneLayout)
