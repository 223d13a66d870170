/*
 * A field that the keyboard writes into. The shared pointer writing names the box that has the
 * focus, so giving it to one takes it from another. Input from the director goes through type or
 * key to change, which stores the text, shows it and then calls the change function. showText
 * works out what the label holds from the text, the placeholder and the password setting.
 */
#include "engine/base/clock.h"
#include "engine/base/utf8.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Director.h"
#include "engine/text/lastLine.h"
#include "engine/ui/Widget.h"
#include "engine/ui/shrinkToFit.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

Weak<EditBox> writing; // the one that the keyboard writes into
constexpr Color placeholderColor{150, 140, 125};
constexpr double margin = 12;

} // namespace

EditBox::EditBox(Size size, TextStyle style) : label_(make<Label>("", style)), style_(style) {
    add(label_);
    // A touch anywhere else ends the writing, whatever it hits.
    label_->listenTouch({.began =
                             [this](const Touch& touch) {
                                 if (writing == this && !worldBox().contains(touch.point)) writing = nullptr;
                                 return false;
                             },
                         .inFront = true});
    setTouchable(true);
    setSize(size);
}

// Text set by code doesn't call the change function.
void EditBox::setText(const std::string& text) {
    text_ = text;
    isOffered_ = false;
    showText();
}

void EditBox::offerText(const std::string& text) {
    setText(text);
    // Set after setText, which clears it. The first key or typed text then replaces the offer as a
    // whole.
    isOffered_ = true;
}

void EditBox::setPlaceholder(const std::string& text) {
    placeholder_ = text;
    showText();
}

void EditBox::setPicture(std::string_view picture, Insets caps) {
    frame_ = textures.frame(picture);
    caps_ = caps;
}

void EditBox::setPassword(bool on) {
    password_ = on;
    showText();
}

void EditBox::focus() {
    writing = this;
    // Each box signs up with the director once, however often it is focused; the functions ask
    // hasFocus themselves.
    if (std::exchange(listens_, true)) return;
    director.onText(*this, [this](const std::string& typed) {
        if (hasFocus()) type(typed);
        return hasFocus();
    });
    director.onKey(*this, [this](const std::string& name) { return hasFocus() && key(name); });
}

// A box that isn't shown has no focus, even while writing still points to it.
bool EditBox::hasFocus() const { return writing == this && isShown(); }
const EditBox* EditBox::focused() { return writing.get(); }

void EditBox::onExit() {
    if (writing == this) writing = nullptr;
}

void EditBox::touched(TouchPhase phase) {
    Widget::touched(phase);
    if (phase == TouchPhase::ended) focus();
}

void EditBox::type(std::string typed) {
    // Without the cast, the bytes of characters beyond ASCII could be negative and would count as
    // control characters.
    std::erase_if(typed, [this](char c) {
        const bool isControl = static_cast<unsigned char>(c) < ' ';
        return isControl || (input_ == Input::digits && (c < '0' || c > '9'));
    });
    if (typed.empty()) return;
    // Comes after the filter, so that input of which nothing is left doesn't use up an offer.
    const std::string before = takeWritten();
    const std::size_t length = utf8::length(before), limit = std::size_t(std::max(maxLength_, 0));
    // Counts characters, not bytes: with a limit of 10 and 8 written, 2 more get in. A limit of 0
    // means none.
    if (limit > 0) typed = utf8::firstCharacters(typed, limit > length ? limit - length : 0);
    change(before + typed);
}

bool EditBox::key(const std::string& name) {
    if (name == "Backspace") {
        const std::string before = takeWritten();
        // The max keeps 0 - 1 from wrapping round when the text is empty.
        change(std::string(utf8::firstCharacters(before, std::max<std::size_t>(utf8::length(before), 1) - 1)));
        return true;
    }
    if (name != "Return" && name != "Back") return false;
    writing = nullptr;
    return true;
}

std::string EditBox::takeWritten() { return std::exchange(isOffered_, false) ? "" : text_; }

void EditBox::change(std::string text) {
    if (text == text_) return;
    text_ = std::move(text);
    showText();
    if (const auto function = change_) function(text_); // a copy: it may be replaced in its own call
}

void EditBox::showText() {
    const bool isEmpty = text_.empty();
    std::string shown = isEmpty ? placeholder_ : text_;
    // One dot for each character, however many bytes it has; the placeholder stays readable.
    if (password_ && !isEmpty) {
        shown.clear();
        for (std::size_t i = utf8::length(text_); i > 0; --i) shown += "●";
    }
    TextStyle style = style_;
    if (isEmpty) style.color = placeholderColor;
    label_->setStyle(style);
    label_->setText(shown);
    shrinkToFit(*label_, {margin, 0, std::max(Node::size().width - 2 * margin, 1.0), Node::size().height});
}

Ref<Node> EditBox::makeTwin() const {
    auto twin = make<EditBox>(size(), style_);
    twin->frame_ = frame_;
    twin->caps_ = caps_;
    twin->placeholder_ = placeholder_;
    twin->password_ = password_;
    twin->input_ = input_;
    twin->maxLength_ = maxLength_;
    // Comes after placeholder_ and password_, since showText reads both.
    twin->setText(text_);
    return twin;
}

// The caret blinks behind the text.
void EditBox::draw(Canvas& canvas) {
    if (frame_) canvas.nineSlice(frame_, {0, 0, size().width, size().height}, caps_);
    // The caret shows during the first half of each second.
    if (!hasFocus() || std::fmod(theClock().steadySeconds(), 1) > 0.5) return;
    // Asks text_, because the label holds the placeholder when nothing is written.
    const double written = text_.empty() ? 0 : widthOfLastLine(label_->text(), label_->style()) * label_->scale().x;
    const double room = size().width - 2 * margin, height = style_.size * 1.1;
    // With a room of 200 and 80 written, centred text starts at 60 and right-aligned text at 120.
    const double before =
        style_.align == Align::left ? 0 : (room - written) * (style_.align == Align::centre ? 0.5 : 1);
    const double all = label_->textSize().height, line = all / label_->lineCount();
    // Centres the caret on the last line of a centred block. In a box of 60, two lines of 20 and a
    // caret of 22 give (60 - 40 + 20 - 22) / 2 = 9: the caret reaches from 9 to 31, around the
    // line from 10 to 30.
    const double below = (size().height - all * label_->scale().x + line * label_->scale().x - height) / 2;
    canvas.fill({margin + before + written + 1, below, 2, height}, style_.color);
}
