/*
 * Fills the box, and at the first change keeps only what follows the offered text: "ab" made "abc"
 * leaves "c".
 */
#include "widgets/offerText.h"

void offerText(EditBox& box, const std::string& offered) {
    box.setText(offered);
    box.onChange([&box, offered](const std::string& text) {
        box.setText(text.starts_with(offered) ? text.substr(offered.size()) : "");
        box.onChange({});
    });
}
