/*
 * Compares the server's time from the login data with a boss's hours: 12:00 to 13:00 for noonBoss,
 * 19:50 to 20:45 for any other kind, both ends excluded, and never without login data.
 */
#include "screens/activities/ownActivities.h"

#include "core/session.h"

bool ownActivities::isBossHour(EOpenningActivityType boss) {
    constexpr int noon = 43200, one = 46800, evening = 71400, night = 74700; // seconds of the day
    if (!AccountLoginData) return false;
    const int now = AccountLoginData->serverTime;
    return boss == noonBoss ? now > noon && now < one : now > evening && now < night;
}
