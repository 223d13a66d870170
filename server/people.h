#pragma once

#include "model/messages/social.h"
#include "server/LocalServer.h"

// The other players of the local server's world. Some lead: rivals and names in rankings, the strongest first.
const std::vector<OtherPlayer>& people();
const std::vector<OtherPlayer>& everybody(); // also who just plays along: friends to be, guests, who talks
const OtherPlayer* person(std::uint32_t id);
const OtherPlayer* person(std::string_view name);

// How others see this player: with the main team, or with the cards of these slots.
OtherPlayer seenByOthers(const PlayerRecord& role);
OtherPlayer seenByOthers(const PlayerRecord& role, const std::vector<int>& team);
