#pragma once

#include "model/PlayerRecord.h"
#include "tables/Task.h"

// Tasks and the daily activity points: what counts, what shows, what can be claimed.

bool getTaskIsReward(CharId task); // its reward was taken
bool taskIsShow(const TaskRow& task);
std::int64_t GetTaskProgress(const TaskRow& task);
std::int64_t taskTarget(const TaskRow& task); // the progress that completes it

// ---- daily activity -----------------------------------------------------------------------------------------------
int getNowActPoint();
bool isHaveActivityGet();
