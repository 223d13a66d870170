#pragma once

#include "core/perLogin.h"
#include "engine/store/Store.h"
#include "model/PlayerRecord.h"

#include <string>

// How far the tutorial has led the player. Screens read the step to unlock, lock or choose their own buttons; the
// device remembers it for each player.
class GuideStep {
public:
    static constexpr int none = 0, start = 10001, firstInMainScene = 10011, finished = 999999;
    static constexpr int revival = 10910; // waits for the first boss who wins, whatever lessons come before

    int getCurTaskId() const { return taskId_; }
    void setCurTaskId(int step) { taskId_ = step; } // for now alone
    void remember(int step) {                       // also on this device, once there is a player
        taskId_ = step;
        if (hasPlayer()) store.set(key(), step);
        if (hasPlayer() && step == revival) store.set(revivalKey(), true);
    }
    static int stored() { return int(store.integer(key(), firstInMainScene)); }

    static bool owesRevival() { return store.flag(revivalKey()); } // one that is free
    static void hasRevived() { store.set(revivalKey(), false); }

    // The boss fragments have opened, at camp level 50, and their tutorial is still to come.
    bool BossSuiPianTag = false;
    std::string newsToCome{};   // of a feature (FeatureNews), told in the main scene when no lesson goes on
    bool followsMascot = false; // from then on the main scene no longer takes up the remembered step

private:
    static std::string key() { return playerKey("GuideId"); }
    static std::string revivalKey() { return playerKey("GuideRevival"); }
    int taskId_ = start;
};
inline PerLogin<GuideStep> guideStep;
