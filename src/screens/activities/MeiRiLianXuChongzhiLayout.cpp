/*
 * Gives the shared daily rewards page its picture, its title and uiRecharge as the amount to go
 * by, and sends its claims.
 */
#include "screens/activities/DailyRewards.h"

// The centre's page that rewards what a player recharges each day.
class MeiRiLianXuChongzhiLayout : public DailyRewards {
public:
    explicit MeiRiLianXuChongzhiLayout(const Param& event)
        : DailyRewards(event, {"hdbt1202.png", "连续充值", &DayAmount::uiRecharge}) {
        for (const ActivityTBRow* row :
             tb::ActivityTBOfKind.all(EOpenningActivityType::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE))
            says("lbl_desc", row->Desc);
    }

private:
    void claim(CharId id, std::function<void()> claimed) override {
        // claimed runs only once the server has answered, so the row isn't marked too early.
        send<MeiRLianXuChongZhiGet>({id}, [claimed = std::move(claimed)](const auto&) { claimed(); });
    }
};

ACTIVITY_PAGE(MeiRiLianXuChongzhiLayout, MeiRLianXuChongZhiEnter, ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE)
