#pragma once

#include "battle/cards/cardData.h"
#include "battle/field/battleMap.h"
#include "battle/field/battleView.h"
#include "battle/field/fightSounds.h"
#include "battle/field/hitWords.h"

#include <array>
#include <functional>
#include <vector>

struct BattleAction;
struct GroupRecord;
struct StageRow;

// Where a battle is fought, with everybody who fights it.
//
//   Battlefield -> view (trembles, dives) -> map (floors, scrolls) -> cards, effects, words
//
// Above the map, and still below the battle's buttons, stand the large hit-point bars.
class Battlefield : public Node {
public:
    struct Setting {
        const StageRow* stage = nullptr; // none against another player
        int waves = 1;
        bool isPvp = false, isSaber = false;
    };
    explicit Battlefield(const Setting& setting);

    // ---- who fights ------------------------------------------------------------------------------------------------
    using Side = std::array<Ref<cardData>, 5>; // by position; some places are empty
    Side friendCardData, enemyCardData;
    Side& sideOf(FU::Camp camp) { return camp == FU::friends ? friendCardData : enemyCardData; }
    Ref<cardData> assistCardData; // who comes to help, and is away the rest of the time
    cardData* cardAt(FU::Camp camp, int position, int clone = 0);
    std::vector<cardData*> everybody() const; // clones too

    // The line-ups of a wave. The player's cards stay who they are from one wave to the next. Enemies are new on each
    // floor, unless the flight to it has already shown them.
    void initFriendCards(const GroupRecord& wave);
    void initEnemyCards(const GroupRecord& wave);
    void initEnemyCardsWithStageRes(int wave); // on the next floor, before the server has sent their fight
    void updateClones(const BattleAction& record);

    // Who comes to help, hidden until an action is his.
    void initAssistanceCard(const GroupRecord& wave);
    std::function<void(bool isHere)> onAssist; // as he comes and goes

    // Somebody has fallen by a hit: what it leaves lies there for a while.
    void leaveBody(const cardData& fallen, bool dropsCard);
    void playCardKillSound(cardData& killer); // what it has done since it last acted
    std::function<void()> onCardDropped;      // the first of each place on each floor

    // ---- where -----------------------------------------------------------------------------------------------------
    battleMap& uiLayoutMap() const { return *map_; } // cards and effects stand on it
    const StageRow* stage() const { return setting_.stage; }
    double flySpan() const { return map_->flySpan(); }
    double getCenterPosY(int floorsUp = 0) const; // the middle of the floor that is fought on
    void standAbove(double height); // on short screens, so that what lines their lower edge hides nobody's life
    double getCenterPosWithCamp(FU::Camp camp, int floorsUp = 0) const;
    Vec2 homeOf(FU::Camp camp, int position, int floorsUp = 0) const;

    int floor() const { return floor_; } // from 0
    bool isLastFloor() const { return floor_ + 1 >= setting_.waves; }
    void climbTo(int floor); // the battle goes on there; the map follows in its own time ...
    Vec2 mapRest() const;    // ... to this place
    int flyTimes = 1;        // the line-up's next arrival: the first is dealt where it stands, later ones fly up
    bool playedLuckyHint = false;

    // ---- what covers it --------------------------------------------------------------------------------------------
    Node& base7();                        // in front of everything on the screen
    Ref<Node> veil(double opacity) const; // for the map: as large as the screen
    void showMapTopItems(bool visible);   // clouds and petals
    void showASTKBG();                    // behind the blow that ends a battle ...
    void fallDark(double seconds);        // ... and after it, or after a boss
    void lighten();                       // the battle goes on all the same

    battleView& view; // also of whatever shakes it
    hitWords& words;
    zuFightSoundManager& voices;
    Node& bossUI;

private:
    void placeEnemy(cardData::Who who, int floorsUp);
    void showLeaderAsBoss(const GroupRecord& wave);
    Vec2 bossPlace(CharId boss) const;
    Vec2 assistPlace(CharId card) const;
    Vec2 clonePlace(FU::Camp camp, int index) const;

    const Setting setting_;
    int floor_ = 0;
    Ref<battleMap> map_;
    std::array<int, 5> enemyFloor_{}; // on which each of them was placed
    std::array<bool, 5> dropCardList_{};
    Weak<Node> base7_, backdrop_, darkness_;
    std::vector<Ref<Node>> mapTopItems_;
};
