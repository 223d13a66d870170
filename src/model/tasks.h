#pragma once

#include "model/PlayerRecord.h"
#include "tables/Task.h"

#include <array>

// Tasks, the album and the daily activity points: what counts, what shows, what can be claimed.
namespace gameUtil {

bool getTaskIsReward(CharId task); // its reward was taken
bool taskIsShow(const TaskRow& task);
std::int64_t GetTaskProgress(const TaskRow& task);
std::int64_t taskTarget(const TaskRow& task); // the progress that completes it

// ---- the album shows each family once: its best collected card, or its lowest while none is -----------------------
bool cardBoxIsShow(CharId card);
int getVolumeNum();
struct AlbumProgress {
    std::array<int, 12> cardNumS{}, cardBoxProgress{}; // by nation, from 1: cards there are, and collected ones
};
AlbumProgress getCardBoxProgress();

// ---- daily activity -----------------------------------------------------------------------------------------------
int getNowActPoint();
bool isHaveActivityGet();

} // namespace gameUtil
