#pragma once

#include "engine/ui/Widget.h"
#include "model/messages/social.h"

#include <functional>
#include <string>

// Another player in a list: who it is, and a button for what this list is about.
Ref<Widget> playerRow(const FriendInfo& other, const std::string& says, std::function<void()> act);

// What friends' screens say of a name that the player has typed.
void tellOfAddedName(int result);
