#pragma once

#include "model/battles.h"
#include "model/inventory.h"
#include "widgets/Screen.h"

#include <string>
#include <vector>

// Fights of a contest, each with who won and a button to see it again. After the battle the player is back on the list.
// Each kind of contest has one:
//
//   zhanbaoLayout  the national arena's
//   ZhanBaoLayout  that of the contests between servers
class FightReports : public Screen {
public:
    void onEnter() override; // also back from a battle

protected:
    struct Fight {
        int number = 1;
        std::string winner{}, loser{};
        std::uint32_t report{};
    };
    FightReports();
    void show(std::vector<Fight> fights);
    virtual void watch(std::uint32_t report) = 0;

    // What `watch` asks the server for.
    template <class Message> void replay(const Message& request, std::function<void(int result)> refused = {}) {
        fightParam = {.uiOrder = player().m_uiBattleForm, .bIsPvp = true, .bIsNationPvp = true};
        send(
            request, [](const GroupRecord&) { FU::safeCreateFightScene(); }, std::move(refused));
    }

private:
    ListView& list_;
};
