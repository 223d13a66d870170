#pragma once

#include "engine/base/record.h"

// A field whose value may be anything: kept as it came, and handed on untouched.
struct AnyJson {
    std::string text{}; // JSON; empty: there is none
};
bool read(const Json& from, AnyJson& value);
bool write(Json& to, const AnyJson& value);
