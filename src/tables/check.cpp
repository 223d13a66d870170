#include "tables/check.h"

#include "engine/base/files.h"
#include "tables/Table.h"

#include <algorithm>
#include <iterator>
#include <set>
#include <sstream>

namespace tables {
namespace {

bool hasFile(const TableBase& table) { return files::find("src/res/" + table.name() + ".json").has_value(); }

// "Card" is CardRes, "CardCut" the reduced CardResCut.
const TableBase* tableCalled(const std::string& name) {
    const std::string file = name == "CardCut" ? "CardResCut" : name + "Res";
    const auto found = std::ranges::find(TableBase::all(), file, &TableBase::name);
    return found == TableBase::all().end() ? nullptr : *found;
}

// "Item" names the column Item, or the columns Item1, Item2 ...
bool isCalled(const book::Column& column, const std::string& name) {
    return column.name.starts_with(name) &&
           column.name.find_first_not_of("0123456789", name.size()) == std::string::npos;
}

class Check {
public:
    explicit Check(const TableBase& table) : table_(table) {}

    std::vector<std::string> faults() {
        if (table_.count() == 0 && hasFile(table_)) return {table_.name() + " can't be read"};
        if (table_.isKeyed()) checkKeys();
        std::istringstream references(table_.refersTo());
        for (std::string reference; std::getline(references, reference, ',');) checkReference(reference);
        return std::move(faults_);
    }

private:
    void checkKeys() {
        std::set<CharId> seen;
        const book::Column& key = *std::ranges::find(table_.columns(), "ID", &book::Column::name);
        for (std::size_t row = 0; row < table_.count(); ++row) {
            const CharId id = table_.idsOf(row, key).front();
            if (!id) add(row, key.name, "it is empty");
            if (!seen.insert(id).second) add(row, key.name, "two rows have it");
        }
    }

    // "NeedItemID WipeOutNeedItemID: Item", or "ItemID: Item Equip" where the row may be in either.
    void checkReference(const std::string& reference) {
        const std::size_t colon = reference.find(':');
        std::istringstream names(reference.substr(0, colon)), targets(reference.substr(colon + 1));
        std::vector<const TableBase*> others;
        for (std::string target; targets >> target;) {
            others.push_back(tableCalled(target));
            if (others.back()) continue;
            faults_.push_back(table_.name() + " refers to a table " + target + " that doesn't exist");
            return;
        }
        if (!std::ranges::all_of(others, [](const TableBase* other) { return hasFile(*other); })) return; // no rows yet
        for (std::string name; names >> name;) checkColumns(name, others);
    }

    void checkColumns(const std::string& name, const std::vector<const TableBase*>& others) {
        bool isThere = false;
        for (const book::Column& column : table_.columns()) {
            if (!isCalled(column, name)) continue;
            isThere = true;
            for (std::size_t row = 0; row < table_.count(); ++row)
                for (const CharId id : table_.idsOf(row, column))
                    if (id && std::ranges::none_of(others, [id](const TableBase* other) { return other->has(id); }))
                        add(row, column.name, "there is no " + id.text() + " in " + others.front()->name());
        }
        if (!isThere) faults_.push_back(table_.name() + " has no column " + name);
    }

    void add(std::size_t row, const std::string& column, const std::string& what) {
        const std::string id = table_.isKeyed() ? rowID(row) : std::to_string(row + 1);
        faults_.push_back(table_.name() + ", row " + id + ", column " + column + ": " + what);
    }
    std::string rowID(std::size_t row) const {
        return table_.idsOf(row, *std::ranges::find(table_.columns(), "ID", &book::Column::name)).front().text();
    }

    const TableBase& table_;
    std::vector<std::string> faults_;
};

} // namespace

std::vector<std::string> faults() {
    std::vector<std::string> all;
    for (const TableBase* table : TableBase::all()) std::ranges::move(Check(*table).faults(), std::back_inserter(all));
    return all;
}

} // namespace tables
