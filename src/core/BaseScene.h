#pragma once

#include "core/MLayoutProt.h"
#include "engine/scene/NativeEvents.h"
#include "engine/ui/Widget.h"

#include <string>

// The parent of every scene of the game: it carries the overlay of the running request, the touch blocker, the back
// key, and the answers to what the device reports (back from the background, payments, a changed login of the channel's
// kit).
class BaseScene : public Scene, public MLayoutProt {
public:
    // The loading scene and the scratch card stand alone: none of these parts.
    enum class Parts { all, none };
    explicit BaseScene(std::string className, Parts parts = Parts::all);

    void onEnter() override;
    void onExit() override;
    void onCleanup() override;

    // The touch blocker: switched by hand, or claimed by each layout while it moves. The last claim to end lets touches
    // through again, even when they were also blocked by hand.
    void blockTouches(bool on);
    void claimTouches();
    void releaseTouches();

private:
    void addParts();
    void listen();
    void comeToForeground();
    void paySucceeded();
    void askOrderAgain();
    void payEnded(std::string_view notice);
    void loginDataChanged();
    void pressBack();
    void showAnnouncements();

    Weak<Widget> touchBlocker_;
    int claims_ = 0;
    bool startup_ = false;
};
