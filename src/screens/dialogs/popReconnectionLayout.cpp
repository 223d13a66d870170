#include "core/JsonNet.h"
#include "core/events/links.h"
#include "core/hardCoded.h"
#include "core/lr.h"
#include "core/pages.h"
#include "widgets/Screen.h"

// Stands between the player and a lost server. After a request without an answer it reconnects by itself and shows a
// spinner; with any other text its button leads back to the login.
class popReconnectionLayout : public Screen {
public:
    using Param = PopReconnection;

    explicit popReconnectionLayout(const Param& param)
        : Screen("res/gui/daochu/tishi01_0.json"), board_(get<Widget>(191)), spinner_(get<Widget>("Panel_6064_0_0")),
          serverType_(param.serverType), reconnects_(param.text == hardCoded("SeverYichang")) {
        says("lbl_tishishuoming", param.text);
        button("btn_queding", [this] { reconnects_ ? reconnect() : backToLogin(); });
        spinner_.get<Widget>("Image_3").run(forever(rotateBy(2, 90)));
        spinner_.setVisible(false);
        if (!reconnects_) return; // the session has ended, whatever the links do
        on<GameSeverConnectSucceed>([this](const GameSeverConnectSucceed&) { reconnected(); });
        on<GameSeverConnectFailure>([this](const GameSeverConnectFailure&) { failed(); });
        on<LoginSeverConnectFailure>([this](const LoginSeverConnectFailure&) { failed(); });
        reconnect();
    }

private:
    void reconnect() {
        if (serverType_ == RequestCore::gameRoad) {
            lr.net->gameConnect(); // first: whoever hears that a request was lost may ask anew
            lr.keepForReconnection();
        }
        spinner_.setVisible(true);
        board_.setVisible(false);
    }

    void reconnected() {
        spinner_.setVisible(false);
        lr.removeLoadLayout();
        lr.hideLinkDialog(); // normally this one
    }

    void failed() {
        lr.forgetRequest();
        game.backToLogin();
    }

    void backToLogin() {
        game.isBeat = false;
        if (game.isInLogin()) return;
        lr.net->GameClose();
        lr.forgetRequest();
        game.backToLogin();
    }

    Widget &board_, &spinner_;
    int serverType_;
    bool reconnects_;
};

PAGE(popReconnectionLayout)
