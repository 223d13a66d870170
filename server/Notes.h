#pragma once

#include "engine/base/record.h"

#include <any>
#include <map>
#include <string>
#include <string_view>

// What the server's features know of a player beyond the role, each in a record of its own. They outlive the game:
// the server writes them down with the account, under the name of the record.
class Notes {
public:
    template <class Record> Record& of() {
        Note& note = notes_[nameOf<Record>()];
        if (!note.record.has_value()) {
            note.record = fromJson<Record>(note.text.empty() ? "{}" : note.text).value_or(Record{});
            note.write = [](Json& j, const std::any& record) { ::write(j, std::any_cast<const Record&>(record)); };
        }
        return std::any_cast<Record&>(note.record); // throws where two features use one name
    }

    friend bool read(const Json&, Notes&);
    friend bool write(Json&, const Notes&);

private:
    struct Note {
        std::string text{}; // until a feature asks for it
        std::any record{};
        void (*write)(Json&, const std::any&) = nullptr;
    };

    template <class Record> static const std::string& nameOf() {
        static const std::string name = lastName(__PRETTY_FUNCTION__);
        return name;
    }
    static std::string lastName(std::string_view function); // of the type that it is made for

    std::map<std::string, Note, std::less<>> notes_;
};

// A list of things by what they are about, such as how many of each were bought today: bought[goods.ID].
template <class Key, class Value> struct Ledger {
    struct Row {
        Key key{};
        Value value{};
        FIELDS(key, value)
    };
    std::vector<Row> rows{};
    FIELDS(rows)

    Value& operator[](const Key& key) {
        for (Row& row : rows)
            if (row.key == key) return row.value;
        return rows.emplace_back(Row{key}).value;
    }
};

// What comes only once: taken.add(id) is true the first time.
template <class Id> struct Once {
    std::vector<Id> all{};
    FIELDS(all)

    bool has(Id id) const {
        for (const Id one : all)
            if (one == id) return true;
        return false;
    }
    bool add(Id id) {
        if (has(id)) return false;
        all.push_back(id);
        return true;
    }
};
