/*
 * Gathers the rewards of all tasks in the list and records their ids, then applies and shows them
 * as one batch.
 */
#include "screens/tasks/taskRewards.h"

#include "tables/Task.h"

void payTasks(const std::vector<CharId>& tasks) {
    Rewards received;
    for (const CharId id : tasks) {
        for (const Reward& reward : rewardsOf(tb::Task[id])) received.push_back(reward);
        player().m_kReward.push_back(id);
    }
    gameUtil::applyRewards(received);
    gameUtil::showRewards(received);
}
