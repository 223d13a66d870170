/*
 * Keeps one of several widgets chosen: a tap passes the tests in tapped(), then choose() marks the
 * widget and calls the owner, while mark() alone changes only the state and the look.
 */
#include "widgets/ChoiceGroup.h"

#include "widgets/Screen.h"

#include <utility>

ChoiceGroup::ChoiceGroup(const Widget& parent, const std::vector<std::string_view>& names, Chosen chosen,
                         Allowed allowed)
    : call_(std::move(chosen)), allowed_(std::move(allowed)) {
    for (const std::string_view name : names) {
        widgets_.push_back(&parent.get<Widget>(name));
        // The handlers hold this group's address, so it has to stay where it is while the widgets
        // can be tapped.
        Screen::bind(*widgets_.back(), [this, index = int(widgets_.size()) - 1] { tapped(index); });
    }
    clear();
}

void ChoiceGroup::hush() {
    for (int i = 0; i < int(widgets_.size()); ++i) widgets_[std::size_t(i)]->onTap([this, i] { tapped(i); });
}

void ChoiceGroup::callAgain() {
    again_ = true;
    // Marking again enables the chosen button, which an earlier mark() had disabled.
    mark(chosen_);
}

void ChoiceGroup::tapped(int index) {
    if (!locked_ && (again_ || index != chosen_) && (!allowed_ || allowed_(index))) choose(index);
    // A box turns its tick over when this call has ended.
    if (auto* box = dynamic_cast<CheckBox*>(widgets_[std::size_t(index)])) box->setSelected(index != chosen_);
}

void ChoiceGroup::choose(int index) {
    mark(index);
    if (call_) call_(index);
}

void ChoiceGroup::mark(int index) {
    chosen_ = index;
    for (int i = 0; i < int(widgets_.size()); ++i) {
        Widget& widget = *widgets_[std::size_t(i)];
        if (auto* box = dynamic_cast<CheckBox*>(&widget)) {
            box->setSelected(i == index);
        } else {
            widget.setBright(i != index);
            widget.setEnabled(i != index || again_);
        }
    }
}
