#pragma once

#include "battle/cards/cardData.h"

#include <array>
#include <string_view>
#include <vector>

struct GroupRecord;

// Where a battle is fought: a tall map with a floor for each wave, on which both sides and every effect stand, what
// floats over them, and the camera that looks at it.
class Battlefield : public Node {
public:
    explicit Battlefield(int waves);

    using Side = std::array<Ref<cardData>, 5>; // by position; some places are empty
    Side friendCardData, enemyCardData;
    Side& sideOf(FU::Camp camp) { return camp == FU::friends ? friendCardData : enemyCardData; }
    Node& uiLayoutMap() const { return *map_; } // cards and effects stand on it
    void placeSide(FU::Camp camp, const GroupRecord& wave, int floorsUp);

    static constexpr double flySpan = 760; // from one floor to the next
    double getCenterPosY(int floorsUp = 0) const;
    double getCeterPosWithCamp(FU::Camp camp, int floorsUp = 0) const;
    void climb();

    void quickShakeScene(double seconds = 0.4, double level = 20);
    // Critical hits are 1, those doubled by another skill 2; the style is an EDamageStyle.
    void placeBloodWordWithPos(Vec2 at, double damage, bool isDodged = false, int critical = 0, int style = 1);
    void moveSceenForASTK(const std::vector<cardData*>& targets, std::string_view special = {});
    void resetScreen();

private:
    int floor_ = 0;
    Ref<Node> base1_, map_;
    double shakeLeft_ = 0, shakeLevel_ = 0;
    Vec2 shakeCenter_;
};
