#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

// Puts the best first and numbers them: rank(rows, &DuanRank::Row::Meter).
template <class Row, class Score> void rank(std::vector<Row>& rows, Score Row::*score) {
    std::ranges::stable_sort(rows, std::greater{}, score);
    int place = 0;
    for (Row& row : rows) row.rank = ++place;
}

template <class Row> int placeOf(const std::string& name, const std::vector<Row>& rows) { // 0: not among them
    const auto own = std::ranges::find(rows, name, &Row::name);
    return own == rows.end() ? 0 : own->rank;
}
