/*
 * Suggests names and creates a player's role. CreateChar checks the name, gives the account a role
 * with the chosen leader and then trims the mailbox to its first letters. The suggestions aren't
 * compared with existing names, so CreateChar's own check decides.
 */
#include "engine/base/random.h"
#include "model/gates.h"
#include "model/loginResult.h"
#include "model/messages/login.h"
#include "server/answers/Mailbox.h"
#include "server/roles.h"

#include <algorithm>
#include <array>

// A new player's name and leader.

namespace {

constexpr std::array<CharId, 4> leaders{"R008"_id, "R022"_id, "R001"_id, "R015"_id};

std::string freshName() {
    static constexpr std::array surnames{"诸葛", "司马", "夏侯", "公孙", "皇甫", "太史", "上官", "欧阳"};
    static constexpr std::array names{"云", "岚", "昭", "烈", "清", "策", "瑾", "霜", "羽", "安"};
    const auto pick = [](const auto& list) {
        return std::string(list[std::size_t(chance::between(0, int(list.size()) - 1))]);
    };
    return pick(surnames) + pick(names) + pick(names);
}

} // namespace

ANSWER(roleName) {
    for (int i = 0; i < 5; ++i) answer.name.push_back(freshName());
}

ANSWER(CreateChar) {
    // The first test that fails gives the result; 0 means that the name is accepted.
    answer.result = request.acPlayerName.empty()              ? loginResult::nameEmpty
                    : server.findPlayer(request.acPlayerName) ? loginResult::nameTaken
                    : nameOverLength(request.acPlayerName)    ? loginResult::nameTooLong
                                                              : 0;
    if (answer.result != 0) return;
    // The choice counts from 1. Values outside are pulled to the nearest leader, 0 to 1 and 9 to
    // 4, so the index below stays in range.
    const int leader = std::clamp(request.uiCardIndex, 1, int(leaders.size()));
    server.giveRole(account, newRole(request.acPlayerName, leaders[std::size_t(leader - 1)]));
    constexpr std::size_t fromTheHouse = 2; // nobody else knows the player yet
    account.of<Mailbox>().letters.resize(fromTheHouse);
    // Must match the number of letters kept above.
    player(account).m_uiNewMailNum = int(fromTheHouse);
}
