/*
 * Keeps records lazily as JSON: reading stores only each one's text, and writing serialises the
 * opened ones and passes the rest through.
 */
#include "server/Notes.h"

#include <nlohmann/json.hpp>

std::string Notes::lastName(std::string_view function) {
    // "[with Record = {anonymous}::Sale; ...]" gives "Sale"; without "Record = " the first substr
    // throws.
    function = function.substr(function.find("Record = "));
    function = function.substr(0, function.find_first_of(";]"));
    return std::string(function.substr(function.find_last_of(": ") + 1));
}

bool read(const Json& j, Notes& notes) {
    notes.notes_.clear();
    if (!j.is_object()) return false;
    for (const auto& [name, note] : j.items()) notes.notes_[name].text = jsonText(note);
    return true;
}

bool write(Json& j, const Notes& notes) {
    j = Json::object();
    // A note without a write function was never opened, so its text goes back as it was read.
    for (const auto& [name, note] : notes.notes_)
        if (note.write)
            note.write(j[name], note.record);
        else
            j[name] = Json::parse(note.text);
    return true;
}
