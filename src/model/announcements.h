#pragma once

#include "core/perLogin.h"
#include "engine/text/Label.h"

#include <deque>
#include <string_view>
#include <vector>

// The announcements that wait to run across the top of the screen, each in pieces of several colours.
inline PerLogin<std::deque<std::vector<TextRun>>> ChatZMDTab;
inline bool announcementsWait = false; // while cards turn over, or the news of them would come before they do

// "#2刘备#8大获全胜": a piece begins with "#" and the digit of its colour.
void addAnnouncementToList(std::string_view text);
