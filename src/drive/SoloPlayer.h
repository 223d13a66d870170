#pragma once

#include "server/LocalServer.h"
#include "tables/Stage.h"
#include "tables/cost.h"

#include <functional>
#include <map>
#include <string>
#include <utility>

// Somebody who plays alone, by the client's own rules and requests: the next stage while it can be won, then whatever
// pays best, and all that is won goes into the line-up. So the tables can be judged by play: tools/weeks.cpp.
class SoloPlayer {
public:
    struct Time {
        std::function<void(double seconds)> pass; // frame by frame
        std::function<void(double seconds)> skip; // at once
    };
    SoloPlayer(LocalServer::Account& account, Time time) : account_(account), time_(std::move(time)) {}

    void playDay(double minutes);
    void sleep(); // until the next morning
    bool fight(const StageRow& stage);

    int fights = 0, defeats = 0;
    std::string firstDefeat{}; // the stage, and the level then

    static int places(); // in the line-up, by the player's level
    static const EquipInfo* worn(int camp, int place);

private:
    template <class Message> bool ask(const Message& message);

    bool mayFight(const StageRow& stage);
    std::pair<std::int64_t, double> worth(const StageRow& stage) const;
    const StageRow* choice();
    bool isNewLevel();

    void grow(); // by all that follows
    void openBag();
    void makeHeroes();
    void lineUp();
    void dress();
    void train();
    void strengthen();
    void court();
    static bool isKnown(CharId card);
    bool hasMaterials(const costRow& price);

    void claim();
    void recharge();
    void draw();
    void shop();
    void takeApart();

    LocalServer::Account& account_;
    Time time_;
    double secondsLeft_ = 0; // of today's play
    int level_ = 1;
    bool hasMonth_ = false, hasLife_ = false;
    std::map<CharId, std::int64_t> beatenAt_{}; // the combat power that didn't suffice
};
