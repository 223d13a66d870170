/*
 * Runs the game in a window, offscreen or without any picture, and joins SDL to the director.
 * run() is the loop for players: it takes the events, waits until a frame is due, hands the time
 * that has really passed to the director and shows the result. step() is for programs that drive
 * the game: it moves by frames of fixed length, takes no events and draws nothing. The window, the
 * contexts and the canvas live in State, which stays without them when the app is headless.
 */
#include "engine/App.h"

#include "engine/anim/Armature.h"
#include "engine/base/ahead.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/missing.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Loader.h"
#include "engine/scene/Director.h"
#include "engine/scene/NativeEvents.h"
#include "engine/sound/Audio.h"
#include "engine/store/Store.h"
#include "engine/ui/Widget.h"

#include <SDL.h>
#include <algorithm>
#include <optional>
#include <stdexcept>
#include <thread>

namespace {
App* theApp = nullptr;
}

struct App::State {
    // Filled only with ownTime; step() is then what moves it.
    std::optional<ManualClock> clock;
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    SDL_Window* loadersWindow = nullptr; // nobody sees it
    SDL_GLContext loadersContext = nullptr;
    std::unique_ptr<Canvas> canvas;
    bool isClosed = false, isDown = false;

    // Textures and canvas go while the context that they were made in is still there. The loader
    // that the canvas was given works on the second context, so that one has to wait for the
    // canvas too.
    ~State() {
        textures.reset();
        canvas.reset();
        if (loadersContext) SDL_GL_DeleteContext(loadersContext);
        if (loadersWindow) SDL_DestroyWindow(loadersWindow);
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
    }

    void open(const Options& options) {
        if (options.show == Show::offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");     // X11's own way to a context knows OpenGL ES on few machines
        SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1"); // the input method shows by itself what is being composed
        const auto need = [](bool works) {
            if (!works) throw std::runtime_error(std::string("there is no screen to draw on: ") + SDL_GetError());
        };
        // A later App in the same process finds the video system running and keeps its driver and
        // attributes.
        if (SDL_WasInit(SDL_INIT_VIDEO) == 0) {
            need(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
            SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
            SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
            SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
            need(SDL_GL_LoadLibrary(nullptr) == 0); // stays for the next window: loading the driver is slow
        }
        window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                                  options.height, SDL_WINDOW_OPENGL);
        need(window != nullptr);
        context = SDL_GL_CreateContext(window);
        need(context != nullptr);
        canvas = std::make_unique<Canvas>(options.width, options.height);
        // The function is kept for later and holds this, which stays valid because State lives on
        // the heap and owns the canvas.
        canvas->helpedBy([this] { return makeLoader(); });
        SDL_StartTextInput();
    }

    // Makes a second context that shares its textures with the first, so that another thread can
    // load pictures. SDL shares with the context that is current, so the main one must be current
    // on entry.
    std::unique_ptr<Loader> makeLoader() {
        SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
        loadersWindow = SDL_CreateWindow("", 0, 0, 1, 1, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
        if (loadersWindow) loadersContext = SDL_GL_CreateContext(loadersWindow);
        SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 0);
        // Creating a context also makes it current, so the main one has to be put back, whether or
        // not the second came about.
        SDL_GL_MakeCurrent(window, context);
        if (!loadersContext) return nullptr; // large pictures take their time then
        return std::make_unique<Loader>([this] {
            SDL_GL_MakeCurrent(loadersWindow, loadersContext);
            // Only a guard: when the thread lets go of it, the context is released from that
            // thread. Deleting it remains the work of ~State().
            return std::shared_ptr<void>(loadersContext, [this](void*) {
                SDL_GL_MakeCurrent(loadersWindow, nullptr);
                SDL_TLSCleanup(); // SDL hasn't begun this thread
            });
        });
    }

    // SDL counts y downwards from the top, the director upwards from the bottom. With 640 × 960
    // units on 320 × 480 pixels, (80, 120) becomes (160, 960 - 240) = (160, 720).
    Vec2 pointAt(int x, int y) const { // in design units
        const Size visible = director.visibleSize();
        return {x * visible.width / canvas->pixelWidth(), visible.height - y * visible.height / canvas->pixelHeight()};
    }

    void take(const SDL_Event& event) {
        switch (event.type) {
        case SDL_QUIT: isClosed = true; break;
        case SDL_MOUSEBUTTONDOWN:
            isDown = true;
            director.touchBegan(pointAt(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            if (isDown) director.touchMoved(pointAt(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            isDown = false;
            director.touchEnded(pointAt(event.button.x, event.button.y));
            break;
        case SDL_TEXTINPUT: director.text(event.text.text); break;
        // Keys count when they are let go, so a short press of Backspace arrives once, from here;
        // the repeats come from the case below.
        case SDL_KEYUP: director.key(keyName(event.key.keysym.sym)); break;
        case SDL_KEYDOWN: // a key that is held down deletes on and on
            if (event.key.repeat && event.key.keysym.sym == SDLK_BACKSPACE) director.key("Backspace");
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_CLOSE) isClosed = true;
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) audio.pauseMusic(); // the game resumes it
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) nativeEvents.raise("lr_come_to_foreground");
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) nativeEvents.raise("on_window_focus");
            break;
        default: break;
        }
    }

    // There the input method offers its characters.
    void placeInput() const {
        const EditBox* box = EditBox::focused();
        if (!box || !window) return;
        const Rect place = box->worldBox();
        // One zoom serves both directions. At 320 pixels for 640 units it is 0.5, and a box whose
        // top is at 720 lies 480 - 360 = 120 pixels below the upper edge.
        const double zoom = canvas->pixelWidth() / director.visibleSize().width;
        const SDL_Rect pixels{int(place.x * zoom), int(canvas->pixelHeight() - place.top() * zoom),
                              int(place.width * zoom), int(place.height * zoom)};
        SDL_SetTextInputRect(&pixels);
    }

    // A phone's back key is Escape on a desktop.
    static std::string keyName(SDL_Keycode key) {
        return key == SDLK_ESCAPE || key == SDLK_AC_BACK ? "Back" : SDL_GetKeyName(key);
    }
};

App::App(Options options) : state_(new State) {
    if (options.ownTime) {
        // Starts at the real time of day, and from then on moves only in step().
        setClock(&state_->clock.emplace(wallTime::milliseconds()));
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"); // nobody asks for events while it is driven: Ctrl-C ends it
    }
    director.setScreenSize(options.width, options.height);
    if (options.show != Show::headless) state_->open(options);
    // Comes last, so current() never gives out an app whose window failed to open.
    theApp = this;
}

App* App::current() { return theApp; }

App::~App() {
    theApp = nullptr;
    // The clock is part of State, which is freed right after this, so nobody may go on using it.
    if (state_->clock) setClock(nullptr);
}

int App::run() {
    // One core is left for this thread: 8 cores give 4 workers, 2 give 1. An unknown number is
    // reported as 0 and also gives 1.
    const ahead::Workers workers(std::clamp(int(std::thread::hardware_concurrency()) - 1, 1, 4));
    double last = theClock().steadySeconds(), due = last;
    while (!director.hasEnded() && !state_->isClosed) {
        for (SDL_Event event; SDL_PollEvent(&event);) state_->take(event);
        const double now = theClock().steadySeconds();
        if (now < due) {
            // The cut-off fraction is made up for by the extra millisecond: 10.5 ms become 11.
            // Then the events are looked at again before the frame.
            SDL_Delay(Uint32((due - now) * 1000) + 1);
            continue;
        }
        due = std::max(due + Director::frameSeconds, now); // a late frame doesn't delay those behind it
        director.frame(now - std::exchange(last, now), canvas());
        if (state_->window) SDL_GL_SwapWindow(state_->window);
        state_->placeInput();
    }
    return 0;
}

void App::step(double seconds) {
    // The small margin keeps rounding from adding a frame: ten times 0.1 adds up to slightly less
    // than 1 and would ask for an eleventh.
    for (double done = 0; done < seconds - 1e-9 && !director.hasEnded(); done += Director::frameSeconds) {
        // Before the frame, so that what runs in it already sees the new time.
        if (state_->clock) state_->clock->advance(Director::frameSeconds);
        director.frame(Director::frameSeconds);
    }
}

Canvas* App::canvas() const { return state_->canvas.get(); }

bool App::savePicture(const std::string& file) {
    if (!canvas()) return false;
    // Draws the scene as it stands; no time passes for it.
    director.draw(*canvas());
    return canvas()->save(file);
}

void App::tell(const std::string& sentence) {
    logs::print(sentence + "\n");
    // The box holds up the caller until somebody closes it; without a window the sentence is only
    // logged.
    if (state_->window) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "", sentence.c_str(), state_->window);
}

// The director goes first, so that the scenes are dropped before the sounds, textures and files
// they use. Call it while the App still exists, as ~FreshGame() does: textures need their context
// to be freed.
void resetEngine() {
    director.reset();
    nativeEvents.reset();
    store.reset();
    credentials.reset();
    audio.reset();
    textures.reset();
    armatureFiles.reset();
    missing().reset();
    files::reset();
}
