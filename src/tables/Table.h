#pragma once

#include "engine/base/record.h"
#include "tables/CharId.h"
#include "tables/book.h"
#include "tables/enums.h"

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

// The design data of the game: heroes, stages, prices. Each table has a header of its own with its row:
//
//   struct CardRow { CharId ID; std::string Name{}; ...; FIELDS(ID, Name, ...) };
//   namespace tb { inline Table<CardRow> Card{"CardRes"}; }          // tb::Card["H001"_id].Name
//   namespace tb { inline ListTable<VipExpRow> VipExp{"VipExpRes"}; } // tb::VipExp[1], counted from 1
//
// People edit src/res/<Name>.json, one row a line. The build writes the books from it that devices read. A table loads
// when it is first used and stays for the run; its rows never change.
//
// Columns that hold the IDs of other rows are named in the row, and checked when the game is tested:
//
//   static constexpr const char* refersTo = "Group: Group, NeedItemID WipeOutNeedItemID: Item";
class TableBase {
public:
    const std::string& name() const { return name_; } // "CardRes"
    std::string headName() const;                     // "Card"
    virtual void load() const = 0;
    virtual std::size_t count() const = 0;
    virtual void forget() = 0; // tests load another form

    // ---- for the tools that write and check the tables' files -----------------------------------------------------
    virtual std::string schema() const = 0;
    virtual std::string toBook() const = 0;
    virtual const Record& fields() const = 0;
    virtual bool isKeyed() const = 0;
    virtual std::string textOf(std::size_t row) const = 0; // as JSON, to compare and to show
    virtual std::vector<CharId> idsOf(std::size_t row, const book::Column& column) const = 0;
    virtual const std::vector<book::Column>& columns() const = 0;
    virtual const char* refersTo() const = 0;
    virtual bool has(CharId id) const = 0;

    static const std::vector<TableBase*>& all();

protected:
    explicit TableBase(const char* name);
    ~TableBase() = default;

private:
    std::string name_;
};

// Loads tables ahead of time, and knows in which of the two forms this run reads them all.
class BookLoader {
public:
    void load(std::string_view name); // "CardRes"; a name without a table is only logged
    bool usesBooks();
    void reset() { *this = {}; }
    void useBooks(bool on) { usesBooks_ = on; } // tests compare both

    // The table's file in the form in force; none, with a log line, when there is none.
    std::optional<std::string> file(const TableBase& table);
    std::string schema(const TableBase& table); // as the books were written; empty when they have none for it
    // That file made no sense. True when it came with an update, and the one that the program brought counts from now
    // on.
    bool fallBack(const TableBase& table);

private:
    std::string fileName(const TableBase& table);
    void readSchemas();
    std::optional<bool> usesBooks_;
    std::unordered_map<std::string, std::string> schemas_;
};
extern BookLoader gLBL;

// What takes long to compile stands in rows.h, which is compiled once for all tables and not wherever one is used.
template <class Row> class RowTable : public TableBase {
public:
    auto begin() const { return rows().begin(); }
    auto end() const { return rows().end(); }
    std::size_t count() const override { return rows().size(); }
    void load() const override { rows(); }
    int loads() const { // how often so far: what is made of the rows is out of date when this changes
        rows();
        return loads_;
    }

    std::string schema() const override;
    const Record& fields() const override;
    std::string textOf(std::size_t row) const override;
    std::vector<CharId> idsOf(std::size_t row, const book::Column& column) const override;
    const std::vector<book::Column>& columns() const override;
    const char* refersTo() const override;
    std::string toBook() const override;

protected:
    using TableBase::TableBase;
    // A table that can't be read is empty from then on.
    const std::vector<Row>& rows() const {
        if (!std::exchange(isLoaded_, true)) readRows();
        return rows_;
    }
    virtual void index() const {}
    void forgetRows() {
        rows_.clear();
        isLoaded_ = false;
    }
    mutable std::vector<Row> rows_;

private:
    void readRows() const;
    mutable bool isLoaded_ = false;
    mutable int loads_ = 0;
};

// Rows found by their ID.
template <class Row> class Table : public RowTable<Row> {
public:
    explicit Table(const char* name);
    ~Table();

    const Row* find(CharId id) const {
        const auto& rows = this->rows();
        const auto found = index_.find(id);
        return found == index_.end() ? nullptr : &rows[found->second];
    }
    const Row& operator[](CharId id) const {
        if (const Row* row = find(id)) return *row;
        throw std::out_of_range(this->name() + " has no row " + id.text());
    }
    bool isKeyed() const override { return true; }
    bool has(CharId id) const override { return find(id) != nullptr; }
    void forget() override {
        this->forgetRows();
        index_.clear();
    }

private:
    void index() const override;
    mutable std::unordered_map<CharId, std::size_t> index_;
};

// Rows in a fixed order, as a rule one a level; the first is number 1.
template <class Row> class ListTable : public RowTable<Row> {
public:
    explicit ListTable(const char* name);
    ~ListTable();
    const Row& operator[](int number) const { return this->rows().at(std::size_t(number - 1)); }
    bool isKeyed() const override { return false; }
    bool has(CharId) const override { return false; }
    void forget() override { this->forgetRows(); }
};
