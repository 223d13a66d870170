#pragma once

// On the way into the game, and out of it.

struct UpdateSever {};            // another server was picked
struct ZhuceZhanghao {};          // an account has logged in or was registered
struct UpdateMainRemoveAction {}; // the settings switch the account
