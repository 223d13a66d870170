#include "server/firstDay.h"

#include "model/levels.h"
#include "server/calendar.h"

namespace {

struct FirstDay {
    std::int64_t day = 0; // not noted yet
    FIELDS(day)
};

} // namespace

std::int64_t firstDayOf(LocalServer::Account& account) {
    constexpr std::int64_t longAgo = 1; // whoever has come further played before days were noted
    std::int64_t& day = account.of<FirstDay>().day;
    if (day == 0) day = getRoleLvByExp(player(account).m_uiEXP) == 1 ? dayNumber() : longAgo;
    return day;
}
