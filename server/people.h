#pragma once

#include "model/messages/social.h"
#include "server/LocalServer.h"

// The other players of the local server's world: rivals, friends to be, names in rankings. The strongest come first.
const std::vector<OtherPlayer>& people();
const OtherPlayer* person(std::uint32_t id);

// How others see this player: with the main team, or with the cards of these slots.
OtherPlayer seenByOthers(const PlayerRecord& role);
OtherPlayer seenByOthers(const PlayerRecord& role, const std::vector<int>& team);
