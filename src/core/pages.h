#pragma once

#include "core/Layers.h"
#include "engine/scene/Scene.h"

#include <any>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Every scene, page and dialog by its name, so that whoever stands below the screens can open one:
//
//   pages::push("mailLayout");                              // a page: covers the one that shows, until it is left
//   pages::pushScene("haremScene");                         // a scene, likewise
//   pages::show("popOneLayout", Question{text});            // a dialog, above what shows; popUp lets it grow
//
// What is opened is what the player sees next, whatever lies above the one who opens it: core/dialogs.h.
//
// Each tells what it opens the way back, so that a screen only names its button: leaves("btn_back"). A screen's source
// file registers its class: PAGE(mailLayout). A class that takes a parameter names it `Param`.
namespace pages {

using Make = std::function<Ref<Node>(const std::any& param)>;

bool exists(std::string_view name);
std::vector<std::string> names();

// None, with a notice to the player, while the game has no page of that name.
Ref<Node> make(std::string_view name, const std::any& param = {});
Ref<Scene> makeScene(std::string_view name, const std::any& param = {}); // for pages that are scenes
// All of them open nothing when there is no such page.
Node* show(std::string_view name, const std::any& param = {}, int z = Layers::page);
Node* push(std::string_view name, const std::any& param = {}); // one that is on top already takes the new parameter
Scene* pushScene(std::string_view name, const std::any& param = {});
void replaceScene(std::string_view name, const std::any& param = {}); // in place of the scene that runs

// The main scene's stack of pages. Over other scenes pages stand as dialogs do.
using Push = std::function<Node*(std::string_view name, const std::any& param)>;
void onPush(Push push);

struct Registration {
    Registration(const char* name, Make make);
};

template <class Page> Make maker() {
    return [](const std::any& param) -> Ref<Node> {
        if constexpr (requires { typename Page::Param; }) {
            if (param.has_value()) return ::make<Page>(std::any_cast<const typename Page::Param&>(param));
            if constexpr (std::is_default_constructible_v<typename Page::Param>)
                return ::make<Page>(typename Page::Param{});
            else
                throw std::invalid_argument("this page needs its parameter");
        } else {
            return ::make<Page>();
        }
    };
}

} // namespace pages

#define PAGE(Class)                                                                                                    \
    namespace {                                                                                                        \
    const pages::Registration registered_##Class(#Class, pages::maker<Class>());                                       \
    }

// ---- parameters of the dialogs that the core itself opens ---------------------------------------------------------

struct PopText { // popThreeLayout: the short notice that floats up
    std::string text;
};

struct PopReconnection { // popReconnectionLayout: reconnects, or leads back to the login
    std::string text;
    int serverType = 0;
};
