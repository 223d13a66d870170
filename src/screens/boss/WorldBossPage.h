#pragma once

#include "model/messages/arena.h"
#include "tables/WorldBoss.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/Countdown.h"
#include "widgets/RankBoard.h"
#include "widgets/Screen.h"

#include <string>
#include <string_view>

// A world boss, whom all players of the server fight together for an hour a day. The page tells how the boss stands and
// who has done most damage, and leads into a fight: free for whoever has rested, at once for diamonds. What a fight has
// brought shows FightBossResult, and a fallen boss KillBossResult.
class WorldBossPage : public Screen {
public:
    struct Boss {
        std::string_view layout, name;
        int type;                 // of its forms and rewards
        std::string_view picture; // before it comes
        const char* hour;         // at which it comes
    };
    void onEnter() override; // also back from a fight

protected:
    explicit WorldBossPage(const Boss& boss);
    virtual void showPicture(const std::string& path) = 0;
    double room() const; // between its life and the way into a fight

private:
    enum Tab { fight, ranks };

    void open(int tab);
    void ask();
    void show(const GetSaberInfo::Answer& state);
    void showForm(CharId id, int level, std::int64_t life, bool isHere);
    void showTimes(const GetSaberInfo::Answer& state);
    void showWays();
    void showRanks(const GetDamageRank::Answer& answer);
    void listRewards();
    void tellDays() const;
    void fightNow(bool isFree);

    const Boss boss_;
    WorldBossStatus status_{};
    bool isKnown_ = false, isAlive_ = false;
    bool isOver_ = false; // for today: the server tells of the other boss by now
    int price_ = 0;       // of the next revival
    std::string picture_;
    Countdown rest_;
    RankBoard ranks_;
    ChoiceGroup tabs_{*this, {"btn_boss", "btn_ranks"}, [this](int tab) { open(tab); }};
};
