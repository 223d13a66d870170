/*
 * Gives a benchmark a started game on a network in memory and takes both down again in the
 * destructor.
 */
#pragma once

#include "core/game.h"
#include "engine/App.h"
#include "engine/base/files.h"
#include "engine/net/Network.h"
#include "engine/scene/Director.h"

#include <cstdlib>
#include <filesystem>
#include <string>
#include <unistd.h>

// A game that has just begun, with a folder of its own and nobody who listens.
struct FreshGame {
    // The comma sets the variable before App is built; the 0 keeps a value that the environment
    // already has.
    explicit FreshGame(App::Options options) : app((setenv("SDL_AUDIODRIVER", "dummy", 0), options)) {
        files::setWritablePath(folder);
        files::addSubFolder("res/fight/scene");
        files::addSubFolder("res/fonts");
        setNetwork(makeMemoryNetwork());
        game.startup();
    }
    // app still exists here, since members go only after this body.
    ~FreshGame() {
        game.reset();
        resetEngine();
        setNetwork(nullptr);
        std::filesystem::remove_all(folder);
    }
    FreshGame(const FreshGame&) = delete;

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("torvane-bench-" + std::to_string(::getpid()));
    App app;
};
