#pragma once

#include "core/BaseScene.h"
#include "core/config.h"
#include "core/game.h"
#include "core/pages.h"
#include "engine/ui/Widget.h"
#include "screens/login/StoredLogin.h"
#include "server/LocalServer.h"
#include "tests/support/Engine.h"

#include <algorithm>
#include <array>
#include <string_view>

// The whole client against the local server, on a network in memory.
class GameTest : public EngineTest {
protected:
    GameTest() {
        game.startup();
        config.overlay("server/settings.json");
        account = &server.addAccount(config.account, storedLogin::digestOf(config.password));
    }
    void TearDown() override {
        game.reset();
        EngineTest::TearDown();
    }

    // ---- what a player does -------------------------------------------------------------------------------------
    void tapAt(Vec2 point) {
        director.touchBegan(point);
        frame();
        director.touchEnded(point);
        frame();
    }
    void tap(const Node& widget) { tapAt(widget.worldBox().centre()); }
    void tap(const Node& within, std::string_view name) { tap(within.get<Widget>(name)); }
    void tap(std::string_view name) { tap(*director.running(), name); }
    void enterAs(RoleRecord role) { // logs in and comes to the main scene
        server.giveRole(*account, std::move(role));
        logIn();
        frames(1);
    }
    void enterLogin() {
        pages::replaceScene("createLogin");
        frames(1);
    }
    void logIn() {
        enterLogin();
        tap("Button_4976_Copy0");
        frames(1);
    }
    void giveRole() {
        account->role.emplace();
        account->role->player.emplace();
        account->role->player->m_uiCID = 77;
    }
    void enterGame() { // with a role, on a scene that does nothing by itself
        giveRole();
        logIn();
        game.replaceScene(make<BaseScene>("anyScene"));
        frames(1);
    }
    bool says(std::string_view text) const { // in a notice that floats up
        return std::ranges::any_of(director.running()->children(), [text](const Ref<Node>& child) {
            return child->name == "popThreeLayout" && child->get<Text>("Label_6079").text() == text;
        });
    }
    // Lives through something, tells what was seen, and turns the time back.
    template <class Life> auto foresee(Life life) {
        const LocalServer::Account now = *account;
        const std::int64_t time = clock.wallMilliseconds();
        const auto seen = life();
        clock.setWall(time);
        *account = now;
        ::player() = ::player(*account);
        return seen;
    }
    // The player's record on either side of the wire: whoever changes one by hand changes both.
    std::array<PlayerRecord*, 2> bothSides() { return {&::player(), &::player(*account)}; }
    bool heard(std::string_view message) const { return std::ranges::count(server.heard(), message) > 0; }

    LocalServer server;
    LocalServer::Account* account;
};
