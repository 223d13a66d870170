#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

struct Frame;
struct RigFigure;

// Makes resources that aren't there, so that a program runs and shows something before its pictures and sounds are
// ready. What can be made counts as existing; a real file of that name goes before it. This one makes nothing.
class Missing {
public:
    struct Sound {
        double seconds;
        std::function<std::string()> record; // a WAV file; takes its time, and may be called beside the game
    };

    virtual ~Missing() = default;
    virtual bool exists(std::string_view name);
    virtual Frame picture(std::string_view name);
    virtual std::optional<RigFigure> animation(std::string_view name);
    virtual std::optional<std::string> file(std::string_view name); // the text of a particle file, say
    virtual std::optional<Sound> sound(std::string_view name);
    virtual void reset() {} // the program begins anew
};

Missing& missing();
Missing* setMissing(Missing* maker); // none: nothing is made. Gives back the one before

// Whether a resource can be had: a file on the search paths, or one that is made.
bool resourceExists(std::string_view name);
