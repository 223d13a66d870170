#pragma once

#include <string>

struct Registration { // registerLayout
    std::string account, password;
    bool forBinding = false; // opened to give a guest's role an account
};
