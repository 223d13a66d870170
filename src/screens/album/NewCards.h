#pragma once

#include "engine/anim/Armature.h"
#include "model/PlayerRecord.h"
#include "widgets/Screen.h"

// Cards that have come into the album, one after another: each shrinks away grey and returns in colour. A tap goes on
// to the next one.
class NewCards : public Screen {
public:
    NewCards(std::vector<VolumeCard> cards, std::function<void()> ended);
    void onCleanup() override;

private:
    void next();
    void play();

    std::vector<VolumeCard> cards_;
    std::size_t next_ = 0;
    std::function<void()> ended_;
    Widget &card_, &glow_;
    Weak<Node> light_;
    bool isNoble_ = false; // then the light stays to its end
};
