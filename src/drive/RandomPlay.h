#pragma once

#include "drive/ButtonWatch.h"
#include "engine/drive/Driver.h"
#include "server/LocalServer.h"

#include <deque>
#include <functional>
#include <map>
#include <random>
#include <set>
#include <string>

// Plays as nobody would: touches, drags, types and presses Back at random, and sleeps past midnight. Every other while
// the links break and answers come late, twice, refused or never. It finds
//
//   - crash reports and all other warnings,
//   - traps: whatever is touched, the player gets nowhere,
//   - dead buttons: a tap on one that looks alive shows, sends and says nothing,
//   - veils that stay after the link is back,
//   - goods that only the client or only the server knows of,
//   - memory that grows from login to login, as long as nothing is drawn.
//
// One seed on one date plays the same again.
class RandomPlay {
public:
    RandomPlay(Driver& driver, LocalServer& server, unsigned seed);
    void play(double seconds); // throws at the end when it has found something

private:
    enum class Luck { good, bad };

    void enter();
    void playFor(double seconds, Luck luck);
    void act();
    void fault();
    void heal();
    void checkVeil();
    void checkGoods();
    void checkMemory();
    void checkPlace();

    void sleep();
    void stay();
    void touchWidget();
    void type();

    void command(const std::string& line);
    void find(const std::string& flaw);
    int roll(int low, int high) { return std::uniform_int_distribution(low, high)(random_); }
    std::string anyPoint();
    double now() const; // seconds of play

    Driver& driver_;
    LocalServer& server_;
    std::mt19937 random_;
    std::deque<std::string> road_; // the last commands
    std::map<std::string, int> touched_;
    ButtonWatch buttons_;
    std::set<std::string> spoilt_; // messages that the server plays tricks with
    std::set<std::string> places_; // seen since the last look back
    std::set<std::string> pages_;  // seen at all
    Luck luck_ = Luck::good;
    double slept_ = 0, watched_ = 0; // seconds that don't count as play
    int actions_ = 0, warnings_ = 0;
    std::vector<std::size_t> memory_;
    std::set<std::string> flaws_;
};
