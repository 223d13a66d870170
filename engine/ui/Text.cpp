/*
 * Fits a label into a box, and keeps a text widget's size in step with what its label shows.
 * Changes of text, runs or style pass through textChanged, which measures anew by way of fitted
 * and then lays the label out again; a change of colour leaves the size alone.
 */
#include "engine/ui/Widget.h"
#include "engine/ui/shrinkToFit.h"

#include <algorithm>

void shrinkToFit(Label& label, Rect box) {
    double scale = 1;
    if (label.style().wrapWidth > 0) {
        TextStyle style = label.style();
        style.wrapWidth = std::max(box.width, 1.0);
        if (style != label.style()) label.setStyle(style);
    } else if (label.textSize().width > box.width) {
        // The lower bound also keeps 1 / scale finite for a box without width.
        scale = std::max(box.width / label.textSize().width, 0.05);
    }
    label.setScale(scale);
    // The box is set in the label's own units, before scaling: a text 200 wide in a box of 100 by
    // 20 gets scale 0.5 and a box of 200 by 40.
    if (const Size own = box.size() * (1 / scale); own != label.size()) label.setBox(own);
    label.setAnchor({0, 0});
    label.setPosition(box.origin());
}

Text::Text(std::string text, TextStyle style) : label_(make<Label>(std::move(text), std::move(style))) {
    add(label_);
    textChanged();
}

const std::string& Text::text() const { return label_->text(); }

void Text::setText(const std::string& text) {
    // With runs set, even an equal text has to go on, to take them away.
    if (runs_.empty() && text == label_->text()) return;
    runs_.clear();
    label_->setText(text);
    textChanged();
}

void Text::setRuns(const std::vector<TextRun>& runs) {
    runs_ = runs;
    label_->setRuns(runs);
    textChanged();
}

void Text::setStyle(TextStyle style) {
    label_->setStyle(std::move(style));
    textChanged();
}

void Text::setTextColor(Color color) {
    TextStyle style = label_->style();
    style.color = color;
    label_->setStyle(style);
}

void Text::textChanged() {
    refit();
    onSizeChanged(); // the text may be another one of the same size
}

Size Text::fitted(std::optional<double> width, std::optional<double> height) const {
    // The height follows from the broken lines only when the width alone is given.
    const bool wraps = width && !height && label_->style().wrapWidth > 0;
    const Size own = wraps ? label_->sizeWrappedAt(std::max(*width, 1.0)) : label_->textSize();
    return {width.value_or(own.width), height.value_or(own.height)};
}

void Text::onSizeChanged() { shrinkToFit(*label_, {0, 0, Node::size().width, Node::size().height}); }

Ref<Node> Text::makeTwin() const {
    auto twin = make<Text>(label_->text(), label_->style());
    if (!runs_.empty()) twin->setRuns(runs_);
    return twin;
}
