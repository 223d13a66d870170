/*
 * Packs the text, the tag and the two answers into one Question and shows it on the dialog layer.
 */
#include "widgets/ask.h"

#include "core/Layers.h"
#include "core/pages.h"

void ask(std::string text, std::function<void()> yes, std::function<void()> no, std::string layoutTag) {
    pages::show("popOneLayout", Question{std::move(text), std::move(layoutTag), std::move(yes), std::move(no)},
                Layers::dialog);
}
