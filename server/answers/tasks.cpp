#include "model/messages/activities.h"
#include "server/dealings.h"
#include "server/people.h"

#include <algorithm>

// Daily activity and tasks.

namespace {

enum Refusal { notDone = 8304 };

} // namespace

ANSWER(vitalityList) {
    answer.m_kVitalities = player(account).m_kVitalities;
    answer.m_kReward = player(account).m_kReward;
    answer.uiWeekScore = player(account).m_uiScore;
}

ANSWER(BuyWeekVitality) {
    constexpr int full = 600, pricePerPoint = 5;
    PlayerRecord& role = player(account);
    const int price = pricePerPoint * (full - role.m_uiScore);
    if (role.m_uiMoney < price) throw Refused{noDiamonds};
    answer.uiScore = role.m_uiScore = full;
    answer.uiMoney = role.m_uiMoney -= price;
}

ANSWER(GetTaskMsg) {
    answer.taskClassify = request.taskClassify;
    for (const TaskRow& task : tb::Task)
        if (task.TaskClassify == request.taskClassify) answer.tasks.push_back({task.ID, 3, 0});
}

// The screen that claims books the rewards.
ANSWER(SendReward) {
    for (const CharId id : request.reward) {
        const TaskRow* task = tb::Task.find(id);
        std::vector<CharId>& claimed = player(account).m_kReward;
        if (!task || std::ranges::find(claimed, id) != claimed.end()) {
            answer.result = notDone;
            continue;
        }
        claimed.push_back(id);
        const ActingFor theirs(account); // some rewards depend on the player
        pay(account, rewardsOf(*task));
    }
}
