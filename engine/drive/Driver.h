#pragma once

#include "engine/App.h"
#include "engine/base/geometry.h"

#include <functional>
#include <iosfwd>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

class Widget;

// Plays the game by commands, one a line, for everybody who builds a screen and for tests: `tap btn_enter`,
// `until "开始" 5`, `shot login.png`. docs/driving.md lists them.
class Driver {
public:
    struct Failed : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    explicit Driver(App& app) : app_(app) {}
    void command(std::string_view line); // throws Failed with the reason
    int run(std::istream& commands);     // until `quit` or the end; 1 after a failure or an unexpected crash report
    // A command of the game that is driven; it gets the rest of its line.
    using Command = std::function<void(const std::string& rest)>;
    void add(std::string verb, Command command) { added_[std::move(verb)] = std::move(command); }

    // WHAT is a widget's name, #TAG, "TEXT ON IT" or X,Y.
    void tap(std::string_view what);
    void until(std::string_view what, double seconds = 10);
    void pass(double seconds) { app_.step(seconds); }
    bool isHeadless() const { return !app_.canvas(); }
    bool shows(std::string_view what) const;      // visible, and a touch on it would reach it
    std::vector<const Widget*> touchable() const; // all that a finger can reach now
    std::string tree(std::string_view what = {}) const;

private:
    // What stands behind the other verbs of a line.
    void hold(std::string_view rest);
    void drag(std::string_view rest);
    void type(std::string_view text);
    void key(std::string_view name);
    void wait(std::string_view seconds);
    void waitFor(std::string_view rest); // `until`
    void through(std::string_view rest);
    void print(std::string_view what); // `tree`
    void shoot(std::string_view file); // `shot`
    void show(std::string_view layoutFile);

    App& app_;
    double lastTap_ = -1; // when it ended
    std::map<std::string, Command, std::less<>> added_;
};

std::string pointText(Vec2 point); // as commands name it: "320,480"
