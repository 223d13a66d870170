/*
 * Turns any JSON value into text and back; empty text writes nothing.
 */
#include "core/AnyJson.h"

#include <nlohmann/json.hpp>

bool read(const Json& from, AnyJson& value) {
    value.text = from.dump();
    return true;
}

bool write(Json& to, const AnyJson& value) {
    if (value.text.empty()) return false;
    to = Json::parse(value.text);
    return true;
}
