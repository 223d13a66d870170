#pragma once

struct PageEntrance { // of pages that look different by where the player comes from
    int tag = 0;
};
