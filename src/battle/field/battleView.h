#pragma once

#include "battle/FU.h"
#include "battle/field/battleMap.h"
#include "engine/scene/Action.h"
#include "engine/scene/Node.h"

#include <string_view>
#include <vector>

class cardData;

// How the player sees the field: the view trembles with a blow, dives towards the last ones to fall, and comes back.
class battleView : public Node {
public:
    explicit battleView(Ref<battleMap> map);
    battleMap& map() const { return *map_; }

    void quickShakeScene(double seconds = 0.4, double level = 20);
    void blinkScreen(int strength); // by the heaviest blows
    void stopShake();
    void shakeScreen(double seconds, double level);           // with everything that stands on the screen
    void setShakeCenter(Vec2 point) { shakeCenter_ = point; } // where the map rests
    void updateShake(double seconds);

    // `center` is the middle of the floor that is fought on.
    void moveScreenForASTK(const std::vector<cardData*>& targets, double center, std::string_view special = {});
    void resetScreen();

private:
    struct Shake {
        double left = 0, level = 0;
        Vec2 next(Vec2 center, double seconds); // where it throws the picture
    };
    void move(double seconds, Vec2 way, double depth);

    Ref<battleMap> map_;
    Vec2 shakeCenter_;
    Shake mapShake_, screenShake_;
    Ref<Action> move_;
};
