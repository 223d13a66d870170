#pragma once

#include "model/PlayerRecord.h"
#include "widgets/Screen.h"

#include <vector>

// The word about a success in the workshop or the smithy: what was made, what it can do, and what came back. Its look
// is the layout piece "success"; parts without a word leave their place to the next.
class SuccessPopUp : public Screen {
protected:
    explicit SuccessPopUp(std::string_view layoutFile);

    void showThing(const Ref<Widget>& thing, double scale = 0.86);
    void showSkill(CharId skill); // none: nothing
    void showWords(const std::string& title, const std::string& words, std::string_view icon = {});
    void showFragments(const std::vector<ItemInfo>& fragments);
    void lineUp(); // once all has been shown
};
