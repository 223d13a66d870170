#pragma once

#include "widgets/Screen.h"

#include <cstdint>
#include <string>

// Asks how many of one thing the player wants, and tells what they cost together. The dialogs of the mall and of the
// shops that change their goods say what is bought; the player steps up and down, or types.
class CountDialog : public Screen {
protected:
    struct Offer {
        std::string name{};
        std::int64_t owned = 0;
        std::int64_t price = 0; // of one
        int step = 1, least = 1, most = 1;
        bool isTyped = false;
        std::string coin = "res/gui/daochu/d2/pc_zuanshi.png";
    };
    explicit CountDialog(Offer offer);

    int count() const { return count_; }
    std::int64_t cost() const { return offer_.price * count_; }

private:
    void choose(int count);
    void typed(const std::string& text);
    void show();

    const Offer offer_;
    int count_;
};
