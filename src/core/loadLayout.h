#pragma once

#include "core/Glass.h"

// Keeps fingers off a scene that waits for an answer. Its veil shows after a second; when no answer comes at all, it
// gives up and says so: to the login screens after 12 s, and in the game after 8 s by the dialog that reconnects.
class loadLayout : public Glass {
public:
    loadLayout();
    static loadLayout* ofCurrentScene(); // none on scenes without one

    void wait(int serverType);         // RequestCore::ServerType
    void rest();                       // an answer has come
    void onExit() override { rest(); } // covered, it would count no time

    static constexpr std::int64_t layerTag = -1'900'000;

private:
    void giveUp(int serverType);
    Weak<Widget> veil_;
};
