/*
 * Fills tables from their files and turns rows back into text or book form. readRows() takes
 * either a binary book or JSON, then has index() map the IDs to row positions. The column list of
 * the row type drives the schema, the writer and the decoder alike, so a change to a row's FIELDS
 * reaches all three.
 */
#pragma once

#include "tables/Table.h"

// How a table reads and writes its rows. Only the file that holds all tables includes this (all_tables.cpp, which the
// build writes); `used` keeps each function there for the others.
namespace tables {
void reportBad(const TableBase& table, const std::string& why);
} // namespace tables

template <class Row> std::string RowTable<Row>::schema() const {
    return book::schemaText(headName(), book::columnsOf<Row>(), isKeyed());
}
template <class Row> const Record& RowTable<Row>::fields() const { return recordOf<Row>(); }
template <class Row> const std::vector<book::Column>& RowTable<Row>::columns() const { return book::columnsOf<Row>(); }

template <class Row> std::string RowTable<Row>::textOf(std::size_t row) const { return toJson(rows().at(row)); }
template <class Row> std::vector<CharId> RowTable<Row>::idsOf(std::size_t row, const book::Column& column) const {
    return book::idsIn(column, &rows().at(row));
}

// A row type may leave refersTo out: dianmianRow has none and yields "", while mazemapTBRow yields
// its own string.
template <class Row> const char* RowTable<Row>::refersTo() const {
    if constexpr (requires { Row::refersTo; })
        return Row::refersTo;
    else
        return "";
}

// The row count comes first, then the rows one after another, each with its columns in list order.
// column.at is the column's byte offset within the row.
template <class Row> std::string RowTable<Row>::toBook() const {
    book::Writer writer;
    writer.unsignedNumber(rows().size());
    for (const Row& row : rows())
        for (const book::Column& column : book::columnsOf<Row>())
            column.write(writer, reinterpret_cast<const char*>(&row) + column.at);
    return book::sealed(std::move(writer.bytes));
}

// Without a file the old rows and loads_ stay as they are. After an error the half-read rows are
// dropped, and a successful fallBack() starts the whole reading again; the return then keeps this
// outer call from indexing and counting a second time.
template <class Row> [[gnu::used]] void RowTable<Row>::readRows() const {
    const auto file = gLBL.file(*this);
    if (!file) return;
    rows_.clear();
    try {
        if (gLBL.usesBooks()) {
            book::Decoder decoder(headName(), gLBL.schema(*this), *file, book::columnsOf<Row>());
            // The rows must exist before decoding, since the decoder writes into them in place.
            rows_.resize(decoder.count());
            for (Row& row : rows_) decoder.row(&row);
            decoder.finish();
        } else {
            const JsonText text(*file);
            if (!text.valid()) throw book::BadBook(text.error());
            rows_ = text.as<std::vector<Row>>();
        }
    } catch (const std::exception& error) {
        tables::reportBad(*this, error.what());
        rows_.clear();
        if (gLBL.fallBack(*this)) readRows();
        return;
    }
    index();
    ++loads_;
}

// Of rows with the same ID the first wins: for IDs 5, 7, 5 the index holds 5 at 0 and 7 at 1. The
// third is reported but stays in rows_.
template <class Row> void Table<Row>::index() const {
    index_.clear();
    index_.reserve(this->rows_.size());
    for (std::size_t i = 0; i < this->rows_.size(); ++i)
        if (!index_.try_emplace(this->rows_[i].ID, i).second)
            tables::reportBad(*this, "two rows are called " + this->rows_[i].ID.text());
}

template <class Row> [[gnu::used]] Table<Row>::Table(const char* name) : RowTable<Row>(name) {}
template <class Row> Table<Row>::~Table() {}
template <class Row> [[gnu::used]] ListTable<Row>::ListTable(const char* name) : RowTable<Row>(name) {}
template <class Row> ListTable<Row>::~ListTable() {}
