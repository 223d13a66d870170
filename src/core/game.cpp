/*
 * Keeps a stack of scenes beside the director's own and changes both together, so the top is known
 * in the very frame of a change. Startup loads settings and sound, starts the timer and then runs
 * the functions that modules registered. Reset lets the scenes go first and then clears listeners,
 * shared state, requests and sound.
 */
#include "core/game.h"

#include "core/BaseScene.h"
#include "core/config.h"
#include "core/gameAudio.h"
#include "core/lr.h"
#include "core/pages.h"
#include "core/perLogin.h"
#include "engine/base/log.h"
#include "engine/draw/Texture.h"

#include <algorithm>
#include <map>

Game game;

namespace {

// A static inside a function exists from its first call, so AtStartup objects in other modules can
// register whatever the order in which globals are built.
std::vector<void (*)()>& startupFunctions() {
    static std::vector<void (*)()> functions; // filled before main() begins
    return functions;
}

// Sheets as base paths: base + ".plist" names the frames, base + ".png" is the picture.
const std::map<std::string, std::vector<std::string>, std::less<>> scenesInfoTable{
    {"createLogin", {"res/gui/denglu/dkshouji010"}},
    {"createCharacter", {"res/gui/chuangjian/dkshouji010", "res/gui/chuangjian/dkshouji011"}},
    {"dianjiangScene", {"res/gui/choujiang/dkshouji010"}},
    {"towerScene", {"res/gui/100ceng/dkshouji010"}},
};

} // namespace

AtStartup::AtStartup(void (*function)()) { startupFunctions().push_back(function); }

void Game::startup() {
    config.load();
    gameAudio.load();
    timer.start();
    for (const auto function : startupFunctions()) function();
}

void Game::reset() {
    director.reset(); // scenes leave while what they show is still there
    removeAllEventListeners();
    sceneNameStack_.clear();
    // Assigns the SharedState base alone: the timer and flags return to their defaults, while the
    // stack and the listeners need their own lines above.
    static_cast<SharedState&>(*this) = {};
    lr.reset();
    perLogin::forgetAll();
    gameAudio.reset();
}

// ---- scenes -------------------------------------------------------------------------------------------------------

void Game::pushScene(Ref<Scene> scene) {
    sceneNameStack_.push_back(scene);
    director.push(scene);
}

void Game::popScene() {
    if (sceneNameStack_.size() <= 1) return;
    sceneNameStack_.pop_back();
    director.pop();
}

void Game::replaceScene(Ref<Scene> scene) {
    if (!sceneNameStack_.empty()) sceneNameStack_.pop_back();
    sceneNameStack_.push_back(scene);
    director.replace(scene);
}

void Game::replaceToScene(Ref<Scene> scene, int level) {
    if (!scene) return;
    // With four scenes and level 2, two are kept and replaceScene then swaps the second, so one
    // old scene stays below. A level under 1 counts as 1.
    const auto keep = std::size_t(std::max(level, 1));
    if (sceneNameStack_.size() > keep) sceneNameStack_.resize(keep);
    director.popToLevel(int(keep));
    replaceScene(scene);
}

void Game::backToLogin() { replaceToScene(pages::makeScene("createLogin"), 1); }

Scene* Game::getCurScene() const { return sceneNameStack_.empty() ? nullptr : sceneNameStack_.back().get(); }

bool Game::isIn(std::initializer_list<std::string_view> sceneNames) const {
    // Asks the director, not the stack: a scene just pushed is getCurScene already but may not run
    // yet.
    const Scene* scene = director.running();
    return scene && std::ranges::find(sceneNames, scene->name) != sceneNames.end();
}

void Game::setTouchesBlocked(bool on) {
    if (auto* scene = dynamic_cast<BaseScene*>(director.running()))
        scene->blockTouches(on);
    else
        logs::debug("this scene has no touch blocker");
}

void Game::removeSceneRes(std::string_view sceneName) {
    const auto found = scenesInfoTable.find(sceneName);
    if (found == scenesInfoTable.end()) return;
    for (const std::string& base : found->second) textures.removeSheet(base);
}
