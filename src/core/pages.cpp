/*
 * Maps names to makers and opens what they make. Registration objects fill the map, and make is
 * where every page comes from, so show, push and the scene functions share its notice for an
 * unknown name and its null result. A push goes to the stack handed to onPush only while the main
 * scene is current; otherwise it is a plain show.
 */
#include "core/pages.h"

#include "core/MLayoutProt.h"
#include "core/dialogs.h"
#include "core/game.h"
#include "core/hardCoded.h"
#include "engine/base/log.h"

#include <map>

namespace pages {
namespace {

// A function-local static exists from its first use, so Registration objects of other files can
// fill it in whatever order they are initialised.
std::map<std::string, Make, std::less<>>& registry() {
    static std::map<std::string, Make, std::less<>> pages; // filled before main() begins
    return pages;
}

constexpr std::string_view notice = "popThreeLayout";

Push& mainStack() {
    static Push push;
    return push;
}

} // namespace

// A name registered twice keeps the later maker.
Registration::Registration(const char* name, Make make) { registry()[name] = std::move(make); }

bool exists(std::string_view name) { return registry().contains(name); }

std::vector<std::string> names() {
    std::vector<std::string> all;
    for (const auto& [name, make] : registry()) all.push_back(name);
    return all;
}

Ref<Node> make(std::string_view name, const std::any& param) {
    if (const auto found = registry().find(name); found != registry().end()) {
        Ref<Node> page = found->second(param);
        page->name = name;
        return page;
    }
    logs::warning("there is no page " + std::string(name));
    // Without this test a missing popThreeLayout would have show call make for it again, without
    // end.
    if (name != notice) show(notice, PopText{hardCoded("HARDMSG_0011")}, Layers::toast);
    return nullptr;
}

Node* show(std::string_view name, const std::any& param, int z) {
    const Ref<Node> page = make(name, param);
    Scene* scene = director.running();
    return page && scene ? &scene->add(page, dialogs::inFront(*scene, z)) : nullptr;
}

void onPush(Push push) { mainStack() = std::move(push); }

Node* push(std::string_view name, const std::any& param) {
    const Scene* scene = game.getCurScene();
    if (mainStack() && scene && scene->name == "mainScene") return mainStack()(name, param);
    return show(name, param);
}

Scene* pushScene(std::string_view name, const std::any& param) {
    const Ref<Scene> scene = makeScene(name, param);
    if (!scene) return nullptr;
    if (auto* screen = dynamic_cast<MLayoutProt*>(scene.get())) screen->setWayBack([] { game.popScene(); });
    game.pushScene(scene);
    return scene.get();
}

Ref<Scene> makeScene(std::string_view name, const std::any& param) {
    const Ref<Node> page = make(name, param);
    // The reference cast throws std::bad_cast when the page is no Scene.
    return page ? &dynamic_cast<Scene&>(*page) : nullptr;
}

void replaceScene(std::string_view name, const std::any& param) {
    if (const Ref<Scene> scene = makeScene(name, param)) game.replaceScene(scene);
}

} // namespace pages
