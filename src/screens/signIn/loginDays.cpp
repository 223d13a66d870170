/*
 * Answers from the player record how far the login rewards have come, and requests the next. With
 * no record the claimed days are 0, so day 1 is asked for.
 */
#include "screens/signIn/loginDays.h"

#include "core/lr.h"
#include "model/messages/activities.h"
#include "model/newDay.h"
#include "tables/Details.h"

namespace loginDays {

constexpr CharId activity = "L001"_id;

int count() { return int(tb::Details.count()); }

int claimed() { return player().m_kLandRewards.empty() ? 0 : player().m_kLandRewards.front().uiDayNum; }
bool isReady() { return hasLoginReward() && player().m_kLandRewards.front().bCanGet; }

bool claim() { return lr.req(LoginReward{activity, claimed() + 1}); }

} // namespace loginDays
