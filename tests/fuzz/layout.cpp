/*
 * Runs a whole screen from a damaged layout. take resets the engine, stores the input as
 * layout.json in a folder of its own, builds the layout from there into a running scene, and plays
 * a touch over it with frames in between. An input fails if it throws out of take or if the engine
 * has counted a crash by the end.
 */
#include "engine/ui/Layout.h"

#include "engine/App.h"
#include "engine/base/files.h"
#include "engine/base/guard.h"
#include "engine/scene/Director.h"
#include "tests/fuzz/fuzz.h"

#include <cstdlib>
#include <filesystem>
#include <unistd.h>

// The last sample uses a layout.json itself, the name under which take stores it, so references
// between layouts are tried as well.
std::vector<std::string> samples() {
    return {
        R"({"panel": "root", "background": "#10203040", "clip": true, "children": [ // all kinds
            {"image": "i", "picture": "res/a.png", "caps": [1, 2, 3, 4], "blend": "add", "scale": [1, -1]},
            {"text": "t", "says": "刘备", "size": 30, "outline": 2, "wrap": true, "width": "50%", "align": "right"},
            {"button": "b", "says": "确定", "tag": -5, "left": 10, "right": 10, "height": 40, "enabled": false},
            {"check": "c", "selected": true, "x": 5, "y": 6, "anchor": [0, 1]}, {"bar": "p", "percent": 40},
            {"edit": "e", "hint": "名字", "password": true, "digits": true, "max": 10, "top": 3}]})",
        R"({"panel": "root", "flow": "grid", "columns": 3, "gap": 4, "padding": 5, "centred": true, "children": [
            {"list": "l", "axis": "horizontal", "gap": 3, "width": 300, "height": "100%", "children": [
                {"panel": "model", "height": "100%"}, {"panel": "row", "width": "100%"}]},
            {"scroll": "s", "inner": [600, 2000], "children": [{"panel": "deep", "z": 7, "top": -9, "bottom": 1}]},
            {"pages": "v", "children": [{"panel": "one"}, {"panel": "two", "opacity": 20, "hidden": true}]}]})",
        R"({"use": "/layout.json", "name": "n", "with": {"t": {"says": 3}}, "style": "x", "children": [{"use": "a"}]})"};
}

// A layout that doesn't hold together is logged, and its screen still runs.
void take(const std::string& input) {
    // The process id keeps runs that go on side by side from overwriting each other's layout.
    static const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("torvane-fuzz-" + std::to_string(::getpid()));
    resetEngine();
    files::setWritablePath(folder);
    files::addSearchPath(folder, true);
    files::write(folder / "layout.json", input);
    director.push(make<Scene>());
    director.frame(Director::frameSeconds);
    // The clone is shown, not the built node, so copying is tried along with building. The result
    // is used at once: buildLayout has to give a node even for broken text.
    director.running()->add(buildLayout("layout.json")->clone());
    director.touchBegan({320, 480});
    director.touchMoved({300, 300});
    director.frame(Director::frameSeconds);
    director.touchEnded({300, 300});
    director.frame(Director::frameSeconds);
    // A crash that was counted instead of thrown would otherwise pass unseen.
    if (crashCount() > 0) std::abort();
}
