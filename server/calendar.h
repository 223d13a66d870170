#pragma once

#include "core/DF/activities.h"
#include "server/LocalServer.h"

// What time brings to a player, also while the game is closed: stamina, banquets, and a new day at midnight, of which
// the client is told. Called before each answer.
void letTimePass(LocalServer& server, LocalServer::Account& account);

inline constexpr int aMinute = 60, anHour = 60 * aMinute, aDay = 24 * anHour; // in seconds

int secondOfDay();
std::int64_t dayNumber(); // it begins at midnight
int dayOfWeek();          // 1 is Monday, when a new week begins

// What is left of a pause, in seconds, that ends at this moment of the clock. More than the whole of it can't be: the
// device's clock was ahead when it began, and it is over.
int pauseLeft(std::int64_t end, int pause);

bool hasEnded(const LocalServer::Account& account, GameEvent event); // at midnight: its round is over

// The festivals take turns, a day each, and so does the vote for the beauties.
DF::ACTIVITYTPYE festivalOf(std::int64_t day);
GameEvent eventOf(DF::ACTIVITYTPYE festival);
