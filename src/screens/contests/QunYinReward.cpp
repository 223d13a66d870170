#include "core/pages.h"
#include "widgets/PlaceRewards.h"

// What each place in a contest between servers brings.
class QunYinReward : public PlaceRewards {
public:
    using Param = DF::EWholeBattleType;

    explicit QunYinReward(const Param& type) : type_(type) {}

    void onEnter() override {
        PlaceRewards::onEnter();
        insist(QunYingReward{type_}, [this](const auto& answer) { show(answer.akWholeBattleInfo); });
    }

private:
    const Param type_;
};

PAGE(QunYinReward)
