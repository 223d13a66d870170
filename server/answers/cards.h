#pragma once

#include "model/inventory.h"

// Takes a card that went into another one; some of its fragments come back.
void refund(int cardSlot, FragmentUse use);
