#pragma once

#include "screens/activities/ActivityPage.h"
#include "widgets/RankBoard.h"

#include <functional>
#include <string>

// Who leads an event, and what the ranks bring at its end. `Message` reads the ranks, `most` of them at most; `score`
// is the field that ranks a player.
template <class Message> class EventRanking : public ActivityOverlay {
protected:
    template <class Score>
    EventRanking(const char* title, const std::vector<RankReward>& bands, int most, Score score, const char* unit)
        : ActivityOverlay("res/gui/daochu/MiGongPaiHangBang.json"),
          ranks_(get<ListView>("lvw_ranks"), most, [](int from) { lr.req(Message{from}); }) {
        get<Image>("img_title").setPicture(title);
        showRankRewards(get<ListView>("lvw_rewards"), bands);
        button("btn_close", [this] { close(); });
        onAnswer<Message>([this, score, unit](const typename Message::Answer& answer) {
            for (const auto& row : answer.kRanks)
                ranks_.add(row.rank, row.name, std::to_string(std::invoke(score, row)) + unit);
        });
        ranks_.ask();
    }

private:
    RankBoard ranks_;
};
