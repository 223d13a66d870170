#pragma once

#include "tables/Table.h"

#include <map>
#include <tuple>

// The rows of a table by some of their columns, as the entries of one pool, in the order of the table. Built when it is
// first asked:
//
//   inline Index BaoXiangOfPool{BaoXiang, &BaoXiangRow::RuKouID};
//   for (const BaoXiangRow* entry : tb::BaoXiangOfPool.all("RK04"_id)) ...
template <class Row, class... Column> class Index {
public:
    Index(const Table<Row>& table, Column Row::*... columns) : table_(table), columns_(columns...) {}

    const std::vector<const Row*>& all(const std::type_identity_t<Column>&... key) const {
        static const std::vector<const Row*> none;
        build();
        const auto found = rows_.find({key...});
        return found == rows_.end() ? none : found->second;
    }
    // The first of them, or none.
    const Row* find(const std::type_identity_t<Column>&... key) const {
        const auto& found = all(key...);
        return found.empty() ? nullptr : found.front();
    }

private:
    void build() const {
        if (table_.loads() == loads_) return; // a table that could not be read is read again by its next use
        loads_ = table_.loads();
        rows_.clear();
        for (const Row& row : table_) {
            const auto key = std::apply([&](auto... column) { return std::tuple(row.*column...); }, columns_);
            rows_[key].push_back(&row);
        }
    }

    const Table<Row>& table_;
    std::tuple<Column Row::*...> columns_;
    mutable int loads_ = 0;
    mutable std::map<std::tuple<Column...>, std::vector<const Row*>> rows_;
};
