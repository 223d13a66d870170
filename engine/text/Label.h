#pragma once

#include "engine/scene/Node.h"

#include <memory>
#include <string>
#include <vector>

enum class Align { left, centre, right };
enum class VerticalAlign { top, centre, bottom };

struct TextStyle {
    std::string font = "res/fonts/heiti.ttf";
    double size = 24;
    Color color{};
    double wrapWidth = 0; // 0: lines break only where the text says so
    Align align = Align::left;
    VerticalAlign verticalAlign = VerticalAlign::centre;
    double outline = 0;
    Color outlineColor = colors::black;
    double lineHeight = 0; // 0: the font's own
    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

// What stands in a label: pieces of different colour, and pictures no higher than a line, flow as one text.
struct TextRun {
    std::string text;
    Color color{};
    std::string picture{}; // in place of the text
};

// A text on the screen. Its size is right as soon as the text is set.
class Label : public Node {
public:
    explicit Label(std::string text = {}, TextStyle style = {});
    Label(std::string text, double size, Color color = {});
    ~Label() override;

    const std::string& text() const { return text_; }
    void setText(std::string text);
    void setRuns(const std::vector<TextRun>& runs);
    const TextStyle& style() const { return style_; }
    void setStyle(TextStyle style);
    // A fixed box: the text stands in it by its alignment. Without one the label is as large as its text.
    void setBox(Size box);
    Size textSize() const; // of the text alone, also inside a fixed box
    Size sizeWrappedAt(double width) const;
    int lineCount() const;

protected:
    Ref<Node> makeTwin() const override;
    void draw(Canvas& canvas) override;

private:
    struct Layout;
    Layout layoutIn(const TextStyle& style) const;
    void arrange();
    std::string text_;
    std::vector<TextRun> runs_;
    TextStyle style_;
    Size box_;
    std::unique_ptr<Layout> layout_;
};
