/*
 * Gives the shared daily rewards page its picture, its title and uiCost as the amount to go by,
 * and sends its claims.
 */
#include "screens/activities/DailyRewards.h"

// The centre's page that rewards what a player spends each day.
class MeiRiLeiChongLayout : public DailyRewards {
public:
    explicit MeiRiLeiChongLayout(const Param& event)
        : DailyRewards(event, {"hdbt1201.png", "累计消费", &DayAmount::uiCost}) {
        // Should the table have several rows of this kind, the last one's text stays.
        for (const ActivityTBRow* row : tb::ActivityTBOfKind.all(EOpenningActivityType::ACTIVITY_TYPE_DAILY_ACCUM_COST))
            says("lbl_desc", row->Desc);
    }

private:
    void claim(CharId id, std::function<void()> claimed) override {
        send<MeiRChongZhiGet>({id}, [claimed = std::move(claimed)](const auto&) { claimed(); });
    }
};

ACTIVITY_PAGE(MeiRiLeiChongLayout, MeiRChongZhiEnter, ACTIVITY_TYPE_DAILY_ACCUM_COST)
