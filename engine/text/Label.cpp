/*
 * Lays a text out in lines and draws it glyph by glyph. The setters store their part and call
 * arrange(), which has layoutIn() turn text or runs into letters with widths, breakLines() cut
 * them into lines and sizeOf() measure those. The result stays in layout_ until the next change,
 * so draw() only places what is there. Layout is in design units, glyphs are made in pixels, and
 * drawing converts between the two. sizeWrappedAt() and widthOfLastLine() break lines the same way
 * without changing a label.
 */
#include "engine/text/Label.h"

#include "engine/base/utf8.h"
#include "engine/draw/Canvas.h"
#include "engine/text/fonts.h"
#include "engine/text/lastLine.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

struct Letter {
    char32_t character;
    Color color;
    double width;
    int picture = -1; // in place of the character
};

struct Line {
    std::size_t first, end; // of the letters
    double width;
};

// Chinese breaks between any two characters, but a line neither begins with closing punctuation nor ends with opening
// one; words and numbers in Latin letters stay whole.
bool mayBreakBefore(char32_t next, char32_t last) {
    static const std::u32string closing = U"，。！？、；：”’）》】…~,.!?;:)%级", opening = U"“‘（《【(";
    // Digits and ASCII punctuation count as well. In "第10关" a line may break before 1 and before
    // 关, but not between 1 and 0.
    const auto isLatin = [](char32_t c) { return c > ' ' && c < 0x2000; };
    if (next == ' ') return false; // stays at the end of its line
    if (closing.find(next) != closing.npos || opening.find(last) != opening.npos) return false;
    return !(isLatin(next) && isLatin(last));
}

// Fills a line as far as it goes, then cuts at the last place allowed. With "ab cd", 10 for each
// letter and a limit of 40, d would reach 50: the line ends before c, 30 wide with its space, and
// c and d make the next, 20 wide.
std::vector<Line> breakLines(const std::vector<Letter>& letters, const TextStyle& style) {
    const double limit = style.wrapWidth > 0 ? style.wrapWidth : 1e9;
    std::vector<Line> lines;
    std::size_t first = 0, breakAt = 0; // where the line begins, and where it could end
    double width = 0, widthAtBreak = 0;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        const char32_t c = letters[i].character;
        // The newline belongs to no line; one at the very end is followed by an empty line.
        if (c == '\n') {
            lines.push_back({first, i, width});
            first = breakAt = i + 1;
            width = widthAtBreak = 0;
            continue;
        }
        if (i > first && mayBreakBefore(c, letters[i - 1].character)) {
            breakAt = i;
            widthAtBreak = width;
        }
        // The small margin keeps rounding errors from breaking a line that just fits. A line takes
        // at least one letter, however narrow the limit, and a space may stick out.
        if (width + letters[i].width > limit + 1e-6 && i > first && c != ' ') {
            if (breakAt == first) { // one word longer than the line
                breakAt = i;
                widthAtBreak = width;
            }
            lines.push_back({first, breakAt, widthAtBreak});
            width -= widthAtBreak;
            first = breakAt;
        }
        width += letters[i].width;
    }
    // Pushed for an empty text as well: sizeOf() and widthOfLastLine() need at least one line.
    lines.push_back({first, letters.size(), width});
    return lines;
}

double lineHeight(const TextStyle& style) {
    return style.lineHeight > 0 ? style.lineHeight : Font::named(style.font).height() * style.size;
}

Size sizeOf(const std::vector<Line>& lines, const TextStyle& style) {
    const double width = std::ranges::max(lines, {}, &Line::width).width;
    return {std::ceil(width + 2 * style.outline),
            std::ceil(lineHeight(style) * double(lines.size()) + 2 * style.outline)};
}

void addLetters(std::vector<Letter>& letters, std::string_view text, Color color, const TextStyle& style) {
    Font& font = Font::named(style.font);
    for (const char32_t c : utf8::decode(text)) letters.push_back({c, color, font.advance(c) * style.size});
}

// To whole pixels.
double snapped(double units, double perUnit) { return std::round(units * perUnit) / perUnit; }

double share(Align align) { return align == Align::left ? 0 : align == Align::centre ? 0.5 : 1; }
double share(VerticalAlign align) { return align == VerticalAlign::top ? 0 : align == VerticalAlign::centre ? 0.5 : 1; }

} // namespace

struct Label::Layout {
    std::vector<Letter> letters;
    std::vector<Frame> pictures;
    std::vector<Line> lines;
    Size size;

    // The letters, or, so much wider, what shows of them as an outline.
    void draw(Canvas& canvas, const TextStyle& style, Size box, double perUnit, double outline) const;
};

Label::Label(std::string text, TextStyle style)
    : text_(std::move(text)), style_(std::move(style)), layout_(new Layout) {
    arrange();
}
Label::Label(std::string text, double size, Color color)
    : Label(std::move(text), TextStyle{.size = size, .color = color}) {}
Label::~Label() = default;

void Label::setText(std::string text) {
    // Runs whose joined text is the same may still look different, so they are replaced all the
    // same.
    if (text == text_ && runs_.empty()) return;
    text_ = std::move(text);
    runs_.clear();
    arrange();
}

void Label::setRuns(const std::vector<TextRun>& runs) {
    runs_ = runs;
    text_.clear();
    for (const TextRun& run : runs) text_ += run.text;
    arrange();
}

void Label::setStyle(TextStyle style) {
    style_ = std::move(style);
    arrange();
}

void Label::setBox(Size box) {
    box_ = box;
    arrange();
}

Size Label::textSize() const { return layout_->size; }
int Label::lineCount() const { return int(layout_->lines.size()); }

Size Label::sizeWrappedAt(double width) const {
    TextStyle style = style_;
    style.wrapWidth = width;
    return layoutIn(style).size;
}

Label::Layout Label::layoutIn(const TextStyle& style) const {
    Layout layout;
    if (runs_.empty()) addLetters(layout.letters, text_, style.color, style);
    for (const TextRun& run : runs_) {
        const Frame picture = textures.frame(run.picture);
        if (!picture) {
            addLetters(layout.letters, run.text, run.color, style);
            continue;
        }
        // Shrinks a tall picture to the line but never enlarges one: 60 by 48 in a line of 24
        // becomes 30 wide.
        const double shrink = std::min(lineHeight(style) / picture.size().height, 1.0);
        // The index is taken before the picture is added, so it is the one the picture will get.
        layout.letters.push_back({0xFFFC, colors::white, picture.size().width * shrink, int(layout.pictures.size())});
        layout.pictures.push_back(picture);
    }
    layout.lines = breakLines(layout.letters, style);
    layout.size = sizeOf(layout.lines, style);
    return layout;
}

void Label::arrange() {
    *layout_ = layoutIn(style_);
    setSize(box_.empty() ? layout_->size : box_);
}

Ref<Node> Label::makeTwin() const {
    auto twin = make<Label>(text_, style_);
    // Only if there are runs: setRuns() with none would empty the text.
    if (!runs_.empty()) twin->setRuns(runs_);
    twin->setBox(box_);
    return twin;
}

void Label::draw(Canvas& canvas) {
    if (layout_->letters.empty()) return;
    // Characters are made for the pixels that they cover. A text that only swells for a moment keeps its pictures, an
    // enlarged one gets others, in steps.
    const Transform& place = canvas.transform();
    const double zoom = std::hypot(place.a, place.b);
    // A zoom of 1.1 changes nothing, 1.2 gives glyphs for 1.5, 1.6 for 2, and 4 is the most.
    const double perUnit = canvas.pixelsPerUnit() * (zoom > 1.15 ? std::min(std::ceil(zoom * 2) / 2, 4.0) : 1.0);
    const bool isPlain = place.a == 1 && place.b == 0 && place.c == 0 && place.d == 1;
    const Transform toPixels{.tx = snapped(place.tx, perUnit) - place.tx, .ty = snapped(place.ty, perUnit) - place.ty};
    // Pushed in either case, so that pop() has its match; only a text neither turned nor scaled is
    // moved to whole pixels.
    canvas.push(isPlain ? toPixels : Transform{});
    // All outlines go first, or one would cover the letter next to it.
    if (style_.outline > 0) layout_->draw(canvas, style_, size(), perUnit, style_.outline);
    layout_->draw(canvas, style_, size(), perUnit, 0);
    canvas.pop();
}

void Label::Layout::draw(Canvas& canvas, const TextStyle& style, Size box, double perUnit, double outline) const {
    Font& font = Font::named(style.font);
    const double high = lineHeight(style);
    // y grows upwards. A text 40 high, centred in a box of 100, begins at 70, less the outline.
    double top = box.height - (box.height - size.height) * share(style.verticalAlign) - style.outline;
    for (const Line& line : lines) {
        double pen = style.outline + (box.width - line.width - 2 * style.outline) * share(style.align);
        // Extra line height is split above and below: a top of 100, a line of 30, a font 24 high
        // and an ascent of 20 give 100 - 3 - 20 = 77.
        const double baseline =
            snapped(top - (high - font.height() * style.size) / 2 - font.ascent() * style.size, perUnit);
        for (std::size_t i = line.first; i < line.end; ++i) {
            const Letter& letter = letters[i];
            // Only the drawn place is rounded; pen goes on exactly, so the errors don't add up
            // along the line.
            const double left = snapped(std::exchange(pen, pen + letter.width), perUnit);
            if (letter.picture >= 0) {
                const Frame& picture = pictures[std::size_t(letter.picture)];
                const double height = picture.size().height * letter.width / picture.size().width;
                if (outline == 0) canvas.quad(picture, {left, top - (high + height) / 2, letter.width, height});
                continue;
            }
            // Made at its size in pixels; its measures divided by perUnit are design units again.
            const Font::Glyph& glyph = font.glyph(letter.character, style.size * perUnit, outline * perUnit);
            if (!glyph.frame) continue;
            const Rect place{left + glyph.left / perUnit, baseline + (glyph.top - glyph.height) / perUnit,
                             glyph.width / perUnit, glyph.height / perUnit};
            canvas.quad(glyph.frame, place, outline > 0 ? style.outlineColor : letter.color);
        }
        top -= high;
    }
}

// Leaves the outline out; a text that ends in a newline gives 0.
double widthOfLastLine(std::string_view text, const TextStyle& style) {
    std::vector<Letter> letters;
    addLetters(letters, text, {}, style);
    return breakLines(letters, style).back().width;
}
