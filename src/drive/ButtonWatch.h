#pragma once

#include "engine/drive/Driver.h"
#include "engine/ui/Widget.h"
#include "server/LocalServer.h"

#include <functional>
#include <optional>
#include <set>
#include <string>

// Finds buttons that look alive and are dead: for two seconds after a tap nothing changes that the player sees, nothing
// is sent and nothing is said. And those that lead astray: what they open comes up beneath something else.
class ButtonWatch {
public:
    using Command = std::function<void(const std::string& line)>; // plays it
    ButtonWatch(Driver& driver, const LocalServer& server, Command command)
        : driver_(driver), server_(server), command_(std::move(command)) {}

    bool wants(const Widget& button) const; // it looks alive, and hasn't been judged at this place
    std::string tap(const Widget& button);  // says what is wrong with it

private:
    enum class Answer { given, none, astray, unclear }; // unclear: the button had gone already, or everything moves

    Answer tapAt(Vec2 point, const Widget* button);
    bool answersWhileHeld(Vec2 point, std::size_t seenBefore);
    std::optional<Vec2> twinOf(const Widget& button) const;

    Driver& driver_;
    const LocalServer& server_;
    Command command_;
    std::set<std::string> judged_;
};

std::string nameOf(const Widget& widget); // with its page: many have a btn_close
std::string tapOn(const Widget& widget);  // the driver's command
