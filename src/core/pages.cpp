#include "core/pages.h"

#include "core/Layers.h"
#include "core/game.h"
#include "core/hardCoded.h"
#include "engine/base/log.h"

#include <map>

namespace pages {
namespace {

std::map<std::string, Make, std::less<>>& registry() {
    static std::map<std::string, Make, std::less<>> pages; // filled before main() begins
    return pages;
}

constexpr std::string_view notice = "popThreeLayout";

} // namespace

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
    if (name != notice) show(notice, PopText{hardCoded("HARDMSG_0011")}, Layers::toast);
    return nullptr;
}

Node* show(std::string_view name, const std::any& param, int z) {
    const Ref<Node> page = make(name, param);
    Scene* scene = director.running();
    return page && scene ? &scene->add(page, z) : nullptr;
}

Ref<Scene> makeScene(std::string_view name, const std::any& param) {
    const Ref<Node> page = make(name, param);
    return page ? &dynamic_cast<Scene&>(*page) : nullptr;
}

void replaceScene(std::string_view name, const std::any& param) {
    if (const Ref<Scene> scene = makeScene(name, param)) game.replaceScene(scene);
}

} // namespace pages
