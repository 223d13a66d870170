#pragma once

#include "engine/ui/Widget.h"
#include "model/messages/social.h"

#include <functional>
#include <string>

// Another player in a list: who it is, and a button for what this list is about. Dialogs have narrower ones.
enum class RowOn { page, dialog };
Ref<Widget> playerRow(const FriendInfo& other, const std::string& says, std::function<void()> act,
                      RowOn place = RowOn::page);

// The head of another player's leader in any row with its picture, frame and badge; none leaves them as they are.
void showLeader(Widget& row, CharId leader);

// What friends' screens say of a name that the player has typed.
void tellOfAddedName(int result);
