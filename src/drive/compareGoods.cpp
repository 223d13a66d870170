#include "drive/compareGoods.h"

#include "core/lr.h"
#include "core/session.h"
#include "model/PlayerRecord.h"
#include "server/samePlayer.h"

std::string compareGoods(Driver& driver, LocalServer& server) {
    LocalServer::Account* account = hasPlayer() ? server.findPlayer(player().m_acPlayerName) : nullptr;
    if (!account) return {};
    std::string found;
    for (int look = 0; look < 2; ++look) { // a point of stamina may come back between the answer and the look
        lr.req(updateData{});
        driver.command("wait 1");
        found = differences(*account);
        if (found.empty()) break;
    }
    return found;
}
