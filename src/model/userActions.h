#pragma once

// The binding reminder shows once in a run, to a player whose role has no account.
inline bool isUpdateUserBind = true;

// Tells the server what the player presses. Five actions go together, then each one with all before it.
void addUserAction(int action);
