/*
 * Combines each deal of the campaign with each fault, for every message the deal sends. For each
 * pair the test puts both sides back to the same player, opens the page, sets the fault and lets
 * deal() press on until the thing has happened. Then it compares the two sides and checks that the
 * button can be pressed again. The rounds share one account and one server, so each has to lift
 * its fault and close its pages before the next begins.
 */
#include "core/Layers.h"
#include "model/messages/battle.h"
#include "model/params/activities.h"
#include "model/params/entrance.h"
#include "model/params/stages.h"
#include "screens/main/uiNavi.h"
#include "server/samePlayer.h"
#include "tests/support/VeteranTest.h"

#include <array>

// What a player starts, claims or buys on the roads of the campaign, while the server refuses, falls silent, answers
// twice or late. In the end it has happened once, both sides know the same player, and the button can be pressed again.

namespace {

// What a player can do on one page. Each message gets its own rounds of faults, and isBattle
// decides how deal() sees the end: by the layer that closes a battle, or by a change in the
// player's record.
struct Deal {
    const char* name;
    std::function<void()> open; // the page with its button
    std::string button;
    std::vector<std::string> messages; // that it sends, in their order
    bool isBattle = true;
};

// Returns the opening as a function, because the table is built before there is a scene to push a
// page on. The stage is held by value and outlives the call.
std::function<void()> list(CharId stage) {
    return [stage] { pages::push("pointsLayout", PointsTarget{.stage = stage}); };
}
// These buttons are found by number, not by name. The # tells button() so: it cuts the sign off
// and turns the rest back into a number.
std::string fightButton(CharId stage) { return "#" + std::to_string(stage.number()); }

const Deal deals[]{
    {"Common", list("N017"_id), fightButton("N017"_id), {"AssistanceFriend", "BattleStart", "BattleDrop"}},
    {"Elite", list("N201"_id), fightButton("N201"_id), {"AssistanceFriend", "BattleStart", "BattleDrop"}},
    {"Boss", list("B001"_id), fightButton("B001"_id), {"AssistanceFriend", "BattleStart", "BattleDrop"}},
    {"Boars", list("K001"_id), fightButton("K001"_id), {"BattleStart", "BattleDrop"}},
    {"Dragon", list("L001"_id), fightButton("L001"_id), {"BattleStart", "BattleDrop"}},
    {"Heroes", [] { pages::push("AFamousLayout"); }, "btn_start", {"BattleStart", "BattleDrop"}},
    {"Tower", [] { pages::pushScene("towerScene"); }, "btn_start", {"BattleStart"}},
    {"Sweep", list("N017"_id), "btn_sweep", {"SaoDang"}, false},
    {"Blessing", list("N017"_id), "btn_lingjiang", {"BlessPk"}, false},
    {"Stars", [] { pages::show("popCollectStarReward", {}, Layers::page); }, "btn_all", {"SendReward"}, false},
    {"Ride", [] { pages::push("ridingAlone", PageEntrance{}); }, "btn_ride", {"RidingAlone"}, false},
    {"Maze",
     [] { pages::show("ActivityLayout", ActivityTab{EOpenningActivityType::ACTIVITY_TYPE_MIGONG}, Layers::page); },
     "btn_roll",
     {"MiGongShaiZi"},
     false},
};

// Sets one trouble for one message. The lost and the doubled one are meant for a single time,
// while a refusal and a delay are lifted by setting them to 0.
struct Fault {
    const char* name;
    std::function<void(LocalServer&, const std::string& message)> begin;
};
const Fault faults[]{{"refused", [](LocalServer& server, const std::string& one) { server.refuse(one, 17); }},
                     {"lost", [](LocalServer& server, const std::string& one) { server.drop(one, 1); }},
                     {"doubled", [](LocalServer& server, const std::string& one) { server.repeat(one, 1); }},
                     {"late", [](LocalServer& server, const std::string& one) { server.delay(one, 3); }}};

} // namespace

class RoadsTest : public VeteranTest, public testing::WithParamInterface<Deal> {
protected:
    // Returns null if the running scene has no such button, which canPress() relies on.
    static Widget* button(const std::string& name) {
        const Node& scene = *director.running();
        return name[0] == '#' ? scene.find<Widget>(std::stoll(name.substr(1))) : scene.find<Widget>(name);
    }
    static bool canPress(const std::string& name) {
        const Widget* found = button(name);
        return found && found->isTouchable() && found->isEnabled();
    }
    static bool isOver() { // the battle
        return std::ranges::any_of(std::array{"fightWin", "fightOver", "fightFail", "fightPrompt"},
                                   [](const char* end) { return director.running()->findNode(end); });
    }

    // Does nothing if the button is missing or locked, so that deal() can call it each second
    // without asking first.
    void press(const std::string& name) {
        if (canPress(name)) tap(*button(name));
    }
    // An impatient player presses what there is to press each second, until it is done.
    bool deal(const std::string& message) {
        // The record is compared as text, so a change in any field written there ends a deal that
        // is no battle. That makes true mean something was booked, not merely asked for. False
        // comes after 300 rounds or when the player is thrown back to the login.
        const std::string before = toJson(*account->role);
        const auto asked = [&] { return std::ranges::count(server.heard(), message); };
        const auto earlier = asked();
        for (int second = 0; second < 300; ++second) {
            if (GetParam().isBattle ? isOver() : toJson(*account->role) != before) return true;
            // A talk during the battle waits for a tap and would hold it up.
            if (const Node* talk = director.running()->findNode("fightTalkLayout")) tap(*talk);
            // Presses only where the player can start something, not within a battle. If the
            // choice of a helper has opened in between, its start button takes the place of the
            // first one.
            if (game.isIn({"mainScene", "towerScene"}))
                press(uiNavi.top() == "assistFriend" ? "btn_start" : GetParam().button);
            if (game.isInLogin()) return false;
            frames(1);
            // The refusal holds until the message has been heard once, so the first try does meet
            // it and the next may pass. For the other faults this changes nothing.
            if (asked() > earlier) server.refuse(message, 0);
        }
        return false;
    }
};

TEST_P(RoadsTest, ADealIsMadeOnceHoweverTheServerAnswers) {
    account->role->player->m_uiStamina = 1000; // none comes back meanwhile
    // Copied after the stamina is set, so that each round starts with it.
    const RoleRecord fresh = *account->role;
    for (const std::string& message : GetParam().messages)
        for (const Fault& fault : faults) {
            SCOPED_TRACE(message + " is " + fault.name);
            *account->role = *roleDate = fresh;
            // The day's notes are kept beside the record and have to be cleared too, or limits
            // reached in one round would stop the next.
            account->notesOfToday = {};
            GetParam().open();
            frames(2);
            // Set only when the page stands, so that the fault meets the deal and not a request
            // made by opening the page.
            fault.begin(server, message);
            EXPECT_TRUE(deal(message));
            frames(25); // the mascot of the maze may have a long way
            server.delay(message, 0);
            EXPECT_EQ(differences(*account), "");

            // A battle or the like leaves its scene on top; the button to be checked is in the one
            // below.
            if (!game.isIn({"mainScene", "towerScene"})) game.popScene();
            frames(1);
            // Opened anew only if the button has gone. If the old page is still there, it has to
            // have unlocked its button by itself.
            if (!button(GetParam().button)) GetParam().open();
            frames(1);
            EXPECT_TRUE(canPress(GetParam().button)) << "it is locked";
            uiNavi.clearLayout();
            if (game.isIn({"towerScene"})) game.popScene();
            frames(1);
        }
}

// Each deal gives its name to its test, so the names must differ and consist of letters and
// digits.
INSTANTIATE_TEST_SUITE_P(Campaign, RoadsTest, testing::ValuesIn(deals),
                         [](const auto& deal) { return std::string(deal.param.name); });
