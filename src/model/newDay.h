#pragma once

#include <cstdint>

// What midnight and mealtimes change in the player's record, on both sides of the wire alike.

// The server says that a day has begun. The client's record begins it too, and the screens hear of it: NewDay. Without
// a word it does so by its own clock.
void beginDay();

void noteLogin(); // the record that has come holds what the server's time has brought until now

void forgetDay();  // what counts for a day: acts and their chests, stages won, purchases, points from friends
void forgetWeek(); // the week's points and their chest

std::int64_t weekOf(std::int64_t day);                  // it begins on Monday
std::int64_t mealOf(std::int64_t day, int secondOfDay); // the last banquet that was served; there are two a day
void serveBanquet();                                    // those that nobody came to don't add up

// The login rewards end some day.
bool hasLoginReward();
