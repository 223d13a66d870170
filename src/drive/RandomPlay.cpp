/*
 * Drives the game through spells of play that alternate between good and bad luck, starting with
 * good, with a login before each. Input goes through command(), which remembers the latest lines
 * and watches the warning count. The place is checked after each action, the veil and the goods at
 * the end of a spell. A flaw doesn't stop the run: find() prints it and play() throws once the
 * time is up. The choices come from random_, so adding or reordering a roll changes what a given
 * seed plays.
 */
#include "drive/RandomPlay.h"

#include "core/config.h"
#include "core/game.h"
#include "core/loadLayout.h"
#include "drive/Glance.h"
#include "drive/compareGoods.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/Director.h"
#include "engine/ui/Widget.h"
#include "model/PlayerRecord.h"
#include "screens/login/StoredLogin.h"
#include "widgets/Screen.h"

#include <algorithm>
#include <malloc.h>

namespace {

constexpr double spell = 300; // seconds of play from one login to the next
constexpr int lookBack = 400; // actions after which the player must have got somewhere
constexpr std::size_t rememberedCommands = 30;

} // namespace

RandomPlay::RandomPlay(Driver& driver, LocalServer& server, unsigned seed)
    : driver_(driver), server_(server), random_(seed),
      buttons_(driver, server, [this](const std::string& line) { command(line); }), warnings_(logs::warningCount()) {
    // The game's own chance needs the seed too, as random_ covers only the rolls made here.
    chance::seed(seed);
}

void RandomPlay::play(double seconds) {
    const double end = now() + seconds;
    for (bool isLucky = true; now() < end && !director.hasEnded(); isLucky = !isLucky) {
        enter();
        checkMemory();
        playFor(std::min(spell, end - now()), isLucky ? Luck::good : Luck::bad);
    }
    logs::print("saw " + std::to_string(pages_.size()) + " pages\n");
    if (!flaws_.empty()) throw Driver::Failed(std::to_string(flaws_.size()) + " flaws, see above");
}

// Time slept and time spent watching buttons are taken off, so neither uses up a spell or the
// whole run.
double RandomPlay::now() const { return theClock().steadySeconds() - slept_ - watched_; }

// ---- from login to login ------------------------------------------------------------------------------------------

void RandomPlay::enter() {
    storedLogin::keep(config.account, storedLogin::digestOf(config.password));
    // A scene without the login button means that a game is still on, so it is left first.
    if (!driver_.shows("Button_4976_Copy0") && game.getCurScene()) game.backToLogin();
    try {
        command("enter");
    } catch (const Driver::Failed& failure) {
        // A failed login is only recorded; the spell that follows still runs.
        find(std::string("can't log in: ") + failure.what());
    }
}

void RandomPlay::playFor(double seconds, Luck luck) {
    luck_ = luck;
    for (const double end = now() + seconds; now() < end;) {
        if (luck == Luck::bad && roll(1, 10) == 1) fault();
        act();
        if (director.hasEnded()) return find("the game has ended");
        checkPlace();
    }
    // The order matters: the tricks end first, then the wait lets late answers run out, and only
    // then can a veil that is still there count as stuck. luck_ stays bad meanwhile, so requests
    // given up during the wait aren't reported.
    heal();
    command("wait 35"); // until what was never answered is given up
    checkVeil();
    if (luck == Luck::good) checkGoods(); // what comes late tells of older times
}

// ---- what the player does -----------------------------------------------------------------------------------------

void RandomPlay::act() {
    ++actions_;
    if (director.running()->findNode("popExitGame")) return stay();
    // The bounds are cumulative: 78 in 100 touch a widget, 6 tap and 6 drag anywhere, 3 press
    // Back, 2 type, 4 wait and 1 sleeps. A roll of 92, for example, presses Back.
    const int what = roll(1, 100);
    if (what <= 78)
        touchWidget();
    else if (what <= 84)
        command("tap " + anyPoint());
    else if (what <= 90)
        command("drag " + anyPoint() + " " + anyPoint() + " 0." + std::to_string(roll(1, 9)));
    else if (what <= 93)
        command("key Back");
    else if (what <= 95)
        type();
    else if (what <= 99)
        command("wait " + std::to_string(roll(1, 8)));
    else
        sleep();
    command("wait 0." + std::to_string(roll(1, 9)));
}

void RandomPlay::sleep() {
    // One sleep in four lasts one to ten hours, the others ten seconds to a quarter of an hour.
    const int seconds = roll(1, 4) == 1 ? roll(3600, 10 * 3600) : roll(10, 900);
    slept_ += seconds;
    command("sleep " + std::to_string(seconds));
}

// Whoever presses Back is asked whether to end the game.
void RandomPlay::stay() {
    command("wait 1");
    if (driver_.shows("btn_cancel")) command("tap btn_cancel");
    command("wait 1");
}

// Of a few the one that was touched least, so that hidden corners are reached too.
void RandomPlay::touchWidget() {
    const std::vector<const Widget*> all = driver_.touchable();
    if (all.empty()) return command("wait 1");
    const Widget* chosen = nullptr;
    int* touched = nullptr;
    // The three draws may hit the same widget twice. On a tie the earlier one stays: with counts
    // 4, 2 and 2 the second is taken. The pointer to its count stays valid because a std::map
    // doesn't move its entries when others are added.
    for (int i = 0; i < 3; ++i) {
        const Widget* one = all[std::size_t(roll(0, int(all.size()) - 1))];
        int& times = touched_[nameOf(*one)];
        if (touched && *touched <= times) continue;
        chosen = one;
        touched = &times;
    }
    ++*touched;
    if (luck_ == Luck::bad || !buttons_.wants(*chosen)) return command(tapOn(*chosen));
    const double begun = now();
    if (const std::string flaw = buttons_.tap(*chosen); !flaw.empty()) find(flaw);
    // Adding what the tap took sets now() back to where it stood before.
    watched_ += now() - begun;
}

void RandomPlay::type() {
    static const std::vector<std::string> texts{"1", "99999999999999999999", "-1", "子龙", "%s%d<b>", "🐎", "' or 1=1"};
    command("type " + texts[std::size_t(roll(0, int(texts.size()) - 1))]);
}

std::string RandomPlay::anyPoint() {
    const Size screen = director.visibleSize();
    return pointText({double(roll(0, int(screen.width))), double(roll(0, int(screen.height)))});
}

// ---- what fails ---------------------------------------------------------------------------------------------------

void RandomPlay::fault() {
    const int what = roll(1, 7);
    if (what == 1) return command("close");
    if (what == 7) return command(R"(answer ChatPush {"eMessageType":1,"acSrcName":"子龙","acChat":"aGk="})");
    if (what == 2) {
        command("refuse 1");
        command("close");
        command("wait " + std::to_string(roll(1, 12)));
        return command("refuse 0");
    }
    const auto& heard = server_.heard();
    // Picks among the last 40 entries at most, counted from the end: with 3 heard, the roll of 1
    // to 3 gives index 2, 1 or 0.
    const std::string message =
        heard[heard.size() - std::size_t(roll(1, int(std::min<std::size_t>(heard.size(), 40))))];
    spoilt_.insert(message);
    if (what == 3) command("drop " + message + " 1");
    if (what == 4) command("delay " + message + " " + std::to_string(roll(1, 15)));
    if (what == 5) command("result " + message + " " + std::to_string(roll(1, 60)));
    if (what == 6) command("repeat " + message + " 3");
}

void RandomPlay::heal() {
    // Which trick a message got isn't remembered, so all four are switched off for it. The set is
    // emptied in the same step, ready for the next bad spell.
    for (const std::string& message : std::exchange(spoilt_, {}))
        for (const char* trick : {"drop ", "delay ", "result ", "repeat "}) command(trick + message + " 0");
}

// ---- what must hold -----------------------------------------------------------------------------------------------

void RandomPlay::checkPlace() {
    const std::string here = place();
    places_.insert(here);
    // Cuts before each slash: "a/b/c" gives "a", "/b" and "/c".
    for (std::size_t at = 0; at < here.size();) { // each page of it
        const std::size_t end = std::min(here.find('/', at + 1), here.size());
        pages_.insert(here.substr(at, end - at));
        at = end;
    }
    if (actions_ < lookBack) return;
    // Fewer than three different places in 400 actions count as a trap, and a new login leads out
    // of it. The window isn't reset between spells, so it can span a login.
    if (places_.size() < 3) {
        find("a trap: nothing leads out of " + *places_.begin());
        enter();
    }
    places_.clear();
    actions_ = 0;
}

void RandomPlay::checkVeil() {
    const loadLayout* veil = loadLayout::ofCurrentScene();
    if (veil && veil->isVisible()) find("a veil stays over " + place());
}

void RandomPlay::checkGoods() {
    if (!hasPlayer() || game.isInLogin()) return;
    if (const std::string found = compareGoods(driver_, server_); !found.empty()) find("the goods differ:\n" + found);
}

// Caches fill at first; after that each login begins with what the one before had. Pictures come and go as they please.
void RandomPlay::checkMemory() {
    if (!driver_.isHeadless()) return;
    memory_.push_back(mallinfo2().uordblks);
    const std::size_t count = memory_.size(), half = count / 2;
    // Judges at 16 logins and then at every eighth. At 16 it compares the least of samples 4 to 7
    // with the least of samples 12 to 15, counted from 0; taking the least keeps a single high
    // sample from raising an alarm. From 40 MB, growth up to 52 MB is let pass: a quarter and 2
    // MB.
    if (count < 16 || count % 8 != 0) return;
    const auto least = [this](std::size_t from, std::size_t to) {
        return *std::min_element(memory_.begin() + long(from), memory_.begin() + long(to));
    };
    const std::size_t before = least(half / 2, half), now = least(half + half / 2, count);
    constexpr std::size_t aLittle = 2 << 20; // a new player's own things
    if (now > before + before / 4 + aLittle)
        find("memory grows: " + std::to_string(before >> 20) + " MB, later " + std::to_string(now >> 20) + " MB");
}

void RandomPlay::command(const std::string& line) {
    // Noted before it runs, so a command that throws is already in the list that find() prints.
    road_.push_back(line);
    if (road_.size() > rememberedCommands) road_.pop_front();
    driver_.command(line);
    const int warnings = logs::warningCount();
    const bool isMeant = luck_ == Luck::bad && logs::lastWarning().find("was never answered") != std::string::npos;
    // The exchange stands first so that the count is brought up to date even when the warning is
    // one that bad luck explains. Otherwise the next command would be blamed for it.
    if (warnings > std::exchange(warnings_, warnings) && !isMeant) find("a warning: " + logs::lastWarning());
}

void RandomPlay::find(const std::string& flaw) {
    // Each text is reported once; a repeat is dropped silently.
    if (!flaws_.insert(flaw).second) return;
    std::string text = "FOUND " + flaw + "\n  in " + place() + ", after";
    for (const std::string& line : road_) text += "\n    " + line;
    logs::print(text + "\n");
}
