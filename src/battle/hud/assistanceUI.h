#pragma once

#include "engine/draw/Sprite.h"
#include "tables/CharId.h"

#include <optional>

// The friend's card that comes to help: its portrait fills with colour as its rage grows, and it comes when it is full.
class assistanceUI : public Node {
public:
    explicit assistanceUI(CharId card);
    void updateAssistanceUI(int rage); // up to 100

private:
    void cutGrey(double share);

    Ref<Sprite> grey_;
    double share_ = 1;
    Ref<Action> slide_;
};
