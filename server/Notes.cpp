#include "server/Notes.h"

std::string Notes::lastName(std::string_view function) {
    function = function.substr(function.find("Record = "));
    function = function.substr(0, function.find_first_of(";]"));
    return std::string(function.substr(function.find_last_of(": ") + 1));
}
