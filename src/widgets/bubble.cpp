/*
 * Lays black words over the middle of a bubble picture; nothing here fits the picture to their
 * length.
 */
#include "widgets/bubble.h"

Ref<Widget> getQiPao(const std::string& text) {
    const Ref<Image> bubble = make<Image>("res/icons/ui_icon/pc_tishiqipao.png");
    Text& words = bubble->add(make<Text>(text, TextStyle{.size = 30, .color = colors::black}));
    words.place() = {.centreX = 0, .centreY = 0};
    return bubble;
}
