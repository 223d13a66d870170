#pragma once

#include <memory>
#include <string>

class Canvas;

// The program around the game: window or none, the loop, the end. The same game runs headless (no GL: texts measure,
// layouts lie, nothing is drawn), offscreen (makes pictures) and in a window.
class App {
public:
    enum class Show { headless, offscreen, window };
    struct Options {
        Show show = Show::window;
        int width = 448, height = 672; // pixels
        std::string title;
        bool ownTime = false; // the clock moves with the frames alone, so that hours pass in seconds
    };

    explicit App(Options options);
    ~App();
    int run();                                 // frames in real time until the director ends or the window closes
    void step(double seconds);                 // as many frames as that much game time takes, as fast as they go
    Canvas* canvas() const;                    // none when headless
    bool savePicture(const std::string& file); // of the frame as it stands now
    void tell(const std::string& sentence);    // before there is a scene: in a box where there is a window
    static App* current();                     // none in tests that do without

private:
    struct State;
    std::unique_ptr<State> state_;
};

// Puts every global object of the engine back to its first state. Tests begin with it.
void resetEngine();
