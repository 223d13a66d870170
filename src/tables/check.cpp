/*
 * Looks for mistakes in the design data and returns them as lines of text that name table, row and
 * column. For each table in TableBase::all(), a Check gathers values that couldn't be read, bad
 * keys, unknown codes, lists of unequal length and IDs that no row has; the rules for cards alone
 * come last, from cardFaults. It reaches rows only by their number and their columns, through
 * TableBase, so it needs no row type. The known codes are taken from the enumerations themselves,
 * and the references from each row's refersTo.
 */
#include "tables/check.h"

#include "engine/base/files.h"
#include "tables/ActivityTB.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <set>
#include <sstream>

namespace tables {
namespace {

// ---- codes --------------------------------------------------------------------------------------------------------
using Codes = std::map<std::type_index, std::set<int>>;

// The compiler calls a member by its name, any other number "(ETarget)7".
template <auto Value> constexpr bool isMember() {
    const std::string_view name = __PRETTY_FUNCTION__;
    // The 8 is the length of "Value = ", so this looks at the first character of the value itself.
    return name[name.find("Value = ") + 8] != '(';
}

template <class E, int... Numbers> void addMembers(Codes& codes, std::integer_sequence<int, Numbers...>) {
    std::set<int>& members = codes[typeid(E)];
    ((isMember<E(Numbers)>() ? void(members.insert(Numbers)) : void()), ...);
}

template <class... Enumerations> Codes codesOf() {
    // Numbers from 0 to 255 are tried, so a member of 256 or more isn't found and has to be added
    // by hand in allCodes. Raising this makes the compiler instantiate isMember more often for
    // each enumeration.
    constexpr int highest = 256; // activities count from 101 on
    Codes codes;
    (addMembers<Enumerations>(codes, std::make_integer_sequence<int, highest>()), ...);
    return codes;
}

const Codes& allCodes() {
    static const Codes codes = [] {
        Codes all = codesOf<EActorType, EQuality, EOccupation, ECardNation, ESkillType, EType, ETarget, EStageType,
                            EDropType, EEVENTTYPE, EShowDrop, EBOSSTYPE, EBlessStyle, EBossGoTo, EZF_LEVEL, EItemType,
                            EEquipType, EDECOMPOSITIONENABLE, EBaoXiangType, EDrawType, EEXCHANGE_TYPE, EChangeToType,
                            ERewardType, ERewardGoodsStyle, EGiftType, EPANICBUY_TYPE, EGoodsStyle, EGoodsNeedType,
                            EGoodsState, ESHOPOPENCON, EACTIVITYTYPE, ETaskClassify, ETaskPriority, ETaskType,
                            EActivityOpenType, EOpenningActivityType>();
        all[typeid(EOpenningActivityType)].merge(std::set{1000, 1001, 1002}); // tabs that the client adds itself
        all[typeid(EEVENTTYPE)].insert(1);                                    // a square with a gift, and no more
        return all;
    }();
    return codes;
}

// ---- references ---------------------------------------------------------------------------------------------------
bool hasFile(const TableBase& table) { return files::find("src/res/" + table.name() + ".json").has_value(); }

// "Card" is CardRes, "CardCut" the reduced CardResCut.
const TableBase* tableCalled(const std::string& name) {
    const std::string file = name == "CardCut" ? "CardResCut" : name + "Res";
    const auto found = std::ranges::find(TableBase::all(), file, &TableBase::name);
    return found == TableBase::all().end() ? nullptr : *found;
}

// "Item" names the column Item, or the columns Item1, Item2 ...
bool isCalled(const book::Column& column, const std::string& name) {
    // After the name only digits may follow, or nothing: "ItemID" fits ItemID and ItemID5 but not
    // ItemIDs or ItemIDs1.
    return column.name.starts_with(name) &&
           column.name.find_first_not_of("0123456789", name.size()) == std::string::npos;
}

// Where the row that a column names may lie; with a code, only if the row's kind has that code.
struct Target {
    const TableBase* table;
    // Without a code the table counts for every row.
    std::optional<std::uint32_t> code;
};

// Lists of one row that run side by side: a count for each ID.
constexpr struct {
    // The names must be those of the columns to the letter, digits included, because idsIn looks
    // for the exact name and expects to find it.
    const char *table, *ids, *others;
} sideBySide[]{{"TaskRes", "ItemIDs", "ItemCounts"},
               {"TaskRes", "CardIDs", "CardLvs"},
               {"TaskRes", "CardIDs", "CardCounts"},
               {"TaskRes", "EquipIDs", "EquipLvs"},
               {"TaskRes", "EquipIDs", "EquipCounts"},
               {"ContinueRewardRes", "ItemID", "ItemRewardCounts"},
               {"ContinueRewardRes", "CardIDs", "CardLVs"},
               {"ContinueRewardRes", "EquipIDs", "EquipLv"},
               {"WorldBossRewardRes", "ItemIDs1", "ItemCounts1"},
               {"costRes", "MaterialIDs", "MaterialCounts"},
               {"leitaijiangliTBRes", "ItemIDs", "ItemCounts"},
               {"BossComposeRes", "Materials", "MaterialNums"},
               {"BossFragmentDropRateRes", "Drops", "DropNums"}};

class Check {
public:
    explicit Check(const TableBase& table) : table_(table) {}

    std::vector<std::string> faults() {
        // A table that can't be read is empty, so no rows despite a source file is reported as one
        // fault, and the other checks are left out. A table without a source file goes on, and its
        // loops over rows have nothing to do.
        if (table_.count() == 0 && hasFile(table_)) return {table_.name() + " can't be read"};
        for (const Unread& value : unreadValues(table_)) add(value.row, value.column, value.why);
        if (table_.isKeyed()) checkKeys();
        for (const book::Column& column : table_.columns()) checkCodes(column);
        for (const auto& [table, ids, others] : sideBySide)
            if (table_.name() == table) checkLengths(ids, others);
        std::istringstream references(table_.refersTo());
        for (std::string reference; std::getline(references, reference, ',');) checkReference(reference);
        // This empties faults_, so a Check is good for one call.
        return std::move(faults_);
    }

private:
    void checkKeys() {
        std::set<CharId> seen;
        for (std::size_t row = 0; row < table_.count(); ++row) {
            const CharId id = idIn(row, "ID");
            if (!id) add(row, "ID", "it is empty");
            // find gives one row for an ID, so a second row with the same ID couldn't be told from
            // the first. Two empty IDs are reported here too, besides being empty.
            if (!seen.insert(id).second) add(row, "ID", "two rows have it");
        }
    }

    void checkCodes(const book::Column& column) {
        if (column.codes == typeid(void)) return;
        const auto codes = allCodes().find(column.codes);
        // An enumeration that a row uses must stand in the list in allCodes, or the whole column
        // is reported here instead of going unchecked.
        if (codes == allCodes().end()) return complain("has codes in " + column.name + " that nobody checks");
        for (std::size_t row = 0; row < table_.count(); ++row)
            if (const int code = int(table_.idsOf(row, column).front().number()); !codes->second.contains(code))
                add(row, column.name, "there is no code " + std::to_string(code));
    }

    // "NeedItemID WipeOutNeedItemID: Item" names columns and the table that their rows lie in, "DropID: CardCut Card"
    // several tables. "ItemID by GiftType: 0=Card 1=Item" chooses the table by the code in GiftType.
    void checkReference(const std::string& reference) {
        const std::size_t colon = reference.find(':');
        std::istringstream names(reference.substr(0, colon)), tables(reference.substr(colon + 1));
        std::vector<Target> targets;
        for (std::string word; tables >> word;) {
            const std::size_t equals = word.find('=');
            const std::string name = word.substr(equals + 1); // all of it when there is no "="
            targets.push_back({tableCalled(name), {}});
            // stoul stops at the "=", so "1=Item" gives 1.
            if (equals != std::string::npos) targets.back().code = std::stoul(word);
            if (!targets.back().table) return complain("refers to a table " + name + " that doesn't exist");
            // One target without a source file drops the whole reference, as IDs meant for that
            // table would otherwise all be reported as missing.
            if (!hasFile(*targets.back().table)) return; // no rows yet
        }
        std::vector<std::string> columns{std::istream_iterator<std::string>(names), {}};
        std::string kind;
        if (const auto by = std::ranges::find(columns, "by"); by != columns.end()) {
            // The word after "by" is the kind's column; cutting from "by" onwards leaves only the
            // columns with IDs.
            kind = columns.back();
            columns.erase(by, columns.end());
        }
        for (const std::string& name : columns) checkColumns(name, kind, targets);
    }

    void checkColumns(const std::string& name, const std::string& kind, const std::vector<Target>& targets) {
        bool isThere = false;
        for (const book::Column& column : table_.columns()) {
            if (!isCalled(column, name)) continue;
            isThere = true;
            // The kind's column carries the same number as the ID's: for "ItemID by GiftType",
            // ItemID3 goes with GiftType3, and ItemID with GiftType.
            const std::string kindColumn = kind.empty() ? "" : kind + column.name.substr(name.size());
            for (std::size_t row = 0; row < table_.count(); ++row) checkRow(row, column, kindColumn, targets);
        }
        if (!isThere) complain("has no column " + name);
    }

    // Only the lengths are compared, so an empty ID within a list still needs its count.
    void checkLengths(const char* ids, const char* others) {
        for (std::size_t row = 0; row < table_.count(); ++row)
            if (idsIn(row, ids).size() != idsIn(row, others).size())
                add(row, others, std::string("it is not as long as ") + ids);
    }

    void checkRow(std::size_t row, const book::Column& column, const std::string& kind,
                  const std::vector<Target>& targets) {
        // With "0=Card 1=Item", a row of code 1 has its IDs looked up in ItemRes only, and a
        // missing one gives "there is no ... in ItemRes". With code 2 no target fits, places stays
        // empty, and each ID that isn't empty is said to have no place in such a row.
        const std::uint32_t code = kind.empty() ? 0 : idIn(row, kind).number();
        std::string places;
        for (const Target& target : targets)
            if (!target.code || target.code == code) places += (places.empty() ? "" : " or ") + target.table->name();
        for (const CharId id : table_.idsOf(row, column)) {
            const auto has = [&](const Target& target) {
                // A ListTable answers has with false for every ID, so a reference has to lead to a
                // table with keys.
                return (!target.code || target.code == code) && target.table->has(id);
            };
            // An empty ID refers to nothing and is no fault; otherwise it is enough that one of
            // the tables has it.
            if (!id || std::ranges::any_of(targets, has)) continue;
            add(row, column.name,
                places.empty() ? id.text() + " has no place in a row of this kind"
                               : "there is no " + id.text() + " in " + places);
        }
    }

    std::vector<CharId> idsIn(std::size_t row, const std::string& name) const {
        return table_.idsOf(row, *std::ranges::find(table_.columns(), name, &book::Column::name));
    }
    CharId idIn(std::size_t row, const std::string& name) const { return idsIn(row, name).front(); }
    void add(std::size_t row, const std::string& column, const std::string& what) {
        // Rows without an ID are numbered from 1, as ListTable counts them, so index 0 is shown as
        // row 1.
        const std::string id = table_.isKeyed() ? idIn(row, "ID").text() : std::to_string(row + 1);
        faults_.push_back(fault(table_.name(), id, column, what));
    }
    // For faults of the table as a whole, which belong to no single row.
    void complain(const std::string& what) { faults_.push_back(table_.name() + " " + what); }

    const TableBase& table_;
    std::vector<std::string> faults_;
};

} // namespace

std::string fault(const std::string& table, const std::string& row, const std::string& column,
                  const std::string& what) {
    return table + ", row " + row + ", column " + column + ": " + what;
}

std::vector<std::string> faults() {
    std::vector<std::string> all;
    for (const TableBase* table : TableBase::all()) std::ranges::move(Check(*table).faults(), std::back_inserter(all));
    // These compare whole tables with each other, such as CardRes with CardResCut, which refersTo
    // can't express.
    std::ranges::move(cardFaults(), std::back_inserter(all));
    return all;
}

} // namespace tables
