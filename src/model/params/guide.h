#pragma once

#include <string>

struct FeatureNews { // popsixLayout: the mascot's, by the key of its text ("guild011") or dialogue ("F101")
    std::string key{};
    bool isOverMainScene = false;
};
