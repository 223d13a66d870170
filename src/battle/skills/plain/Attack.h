#pragma once

#include "battle/zuAction.h"

// A basic attack. Each of its hits brings the marks along, on the one who is hit and on the one who strikes.
class Attack : public zuAction {
protected:
    void mark(cardData& victim) {
        addBuffer(victim);
        addBuffer(actor(), true);
    }
    // A basic attack shows several weapons: whoever borrows it has a row of its own, others the first.
    template <class Row, std::size_t count> const Row& rowOf(const Row (&rows)[count]) const {
        for (const Row& row : rows)
            if (row.code == code()) return row;
        return rows[0];
    }
};
