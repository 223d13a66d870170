#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/Node.h"
#include "engine/scene/Touch.h"
#include "engine/text/Label.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

enum class TouchPhase { began, moved, ended, cancelled }; // ended: released on the widget; otherwise cancelled

// Where a widget stands in its parent: at edges, at the centre, or a share of its size. Layout files set it, and code
// may change it; what isn't set is left to the widget's position and size. Widgets in a row, column or grid are placed
// by that.
struct Place {
    std::optional<double> left, right, top, bottom; // distance from the parent's edge; two opposite ones stretch
    std::optional<double> centreX, centreY;         // distance from the parent's centre
    std::optional<double> width, height;            // own size, in units
    std::optional<double> widthShare, heightShare;  // own size, as a share of the parent's
};

// Part of a screen that layout files describe and fingers touch.
class Widget : public Node, public TouchTarget {
public:
    Widget();

    // Visible (a node's own flag), touchable, enabled and bright are separate: a button may look dimmed and still
    // react, or look alive and rest.
    void setTouchable(bool on) { touchable_ = on; } // whether touches reach it; one that doesn't lets them through
    bool isTouchable() const { return touchable_; }
    void setEnabled(bool on); // off: takes touches without a reaction, and looks disabled
    bool isEnabled() const { return enabled_; }
    virtual void setBright(bool on); // only the look
    bool isBright() const { return bright_; }

    // One touch function a widget: another one takes its place, also while it runs.
    using TouchFunction = std::function<void(Widget&, TouchPhase)>;
    void onTouch(TouchFunction function);
    void onTap(std::function<void()> function); // the release alone

    Place& place();             // changes show when a size is next read, at the latest when the frame is drawn
    Size size() const override; // finishes a pending arrangement first
    void setSize(Size size) override;

    // The same widget once more, with everything below it as it looks now: names, tags, pictures, sizes. What was
    // hooked up by code (touch functions, actions, data) is the caller's to hook up again.
    Ref<Widget> clone() const;
    virtual std::string kind() const { return "widget"; } // as layout files and the driver call it

protected:
    virtual Ref<Widget> makeTwin() const; // of this widget alone, without children
    virtual void touched(TouchPhase phase);
    std::shared_ptr<TouchTarget> touchTarget() override { return {std::shared_ptr<void>(), this}; } // owns nothing
    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    bool isPressed() const { return pressed_; }
    void arrange() const;

private:
    bool touchable_ = false, enabled_ = true, bright_ = true, pressed_ = false;
    Place place_;
    std::shared_ptr<TouchFunction> touch_; // shared, so that it outlives its own replacement
};

// How a panel lines its children up.
enum class Flow { none, row, column, grid };

struct Arrangement {
    Flow flow = Flow::none;
    double gap = 0;
    Insets padding{};
    int columns = 1; // of a grid
    bool centred = false;
    friend bool operator==(const Arrangement&, const Arrangement&) = default;
};

// A plain area: background, frame for others, or the invisible place where something will stand.
class Panel : public Widget {
public:
    void setBackground(Color color);
    void setPicture(std::string_view picture, Insets caps = {});
    void setClipping(bool on) { clipping_ = on; }
    void setArrangement(Arrangement arrangement);
    std::string kind() const override { return "panel"; }

protected:
    Ref<Widget> makeTwin() const override;
    void draw(Canvas& canvas) override;
    void visit(Canvas& canvas) override;

private:
    friend class Arranger;
    Color background_ = colors::clear;
    std::string picture_;
    Frame frame_;
    Insets caps_;
    bool clipping_ = false;
    Arrangement arrangement_;
};

class Image : public Widget {
public:
    Image() = default;
    explicit Image(std::string_view picture) { setPicture(picture); }
    // Takes the picture's own size unless the widget has been given one. False, and no change, when there is none.
    bool setPicture(std::string_view picture);
    const std::string& picture() const { return picture_; }
    void setCaps(Insets caps) { caps_ = caps; }
    void setBlend(Blend blend) { blend_ = blend; }
    std::string kind() const override { return "image"; }

protected:
    Ref<Widget> makeTwin() const override;
    void draw(Canvas& canvas) override;

private:
    std::string picture_;
    Frame frame_;
    Insets caps_;
    Blend blend_ = Blend::normal;
};

class Text : public Widget {
public:
    explicit Text(std::string text = {}, TextStyle style = {});
    const std::string& text() const;
    void setText(const std::string& text);
    void setRuns(const std::vector<TextRun>& runs);
    Label& label() const { return *label_; } // for style, lines and measures
    void setTextColor(Color color);
    std::string kind() const override { return "text"; }

protected:
    Ref<Widget> makeTwin() const override;
    void onSizeChanged() override;

private:
    Ref<Label> label_;
};

class Button : public Widget {
public:
    struct Pictures {
        std::string normal, pressed, disabled; // without the last two the first is darkened
        Insets caps{};
    };
    Button();
    void setPictures(Pictures pictures);
    void setTitle(const std::string& text);
    Label& title() const { return *title_; }
    std::string kind() const override { return "button"; }

protected:
    Ref<Widget> makeTwin() const override;
    void draw(Canvas& canvas) override;
    void onSizeChanged() override;

private:
    Pictures pictures_;
    Ref<Label> title_;
};

class CheckBox : public Widget {
public:
    CheckBox();
    bool isSelected() const { return selected_; }
    void setSelected(bool on) { selected_ = on; }
    void setPictures(std::string off, std::string on);
    std::string kind() const override { return "check"; }

protected:
    Ref<Widget> makeTwin() const override;
    void touched(TouchPhase phase) override; // tells its function first, then toggles
    void draw(Canvas& canvas) override;

private:
    std::string off_, on_;
    bool selected_ = false;
};

class LoadingBar : public Widget {
public:
    double percent() const { return percent_; }
    void setPercent(double percent);
    void setPicture(std::string_view picture, Insets caps = {});
    std::string kind() const override { return "bar"; }

protected:
    Ref<Widget> makeTwin() const override;
    void draw(Canvas& canvas) override;

private:
    double percent_ = 100;
    std::string picture_;
    Frame frame_;
    Insets caps_;
};

// One line that the player types, with composed Chinese input on the desktop.
class EditBox : public Widget {
public:
    enum class Input { any, digits };
    explicit EditBox(Size size = {}, TextStyle style = {});
    const std::string& text() const { return text_; }
    void setText(const std::string& text); // tells nobody
    void setPlaceholder(const std::string& text);
    void setPassword(bool on);
    void setInput(Input input) { input_ = input; }
    void setMaxLength(int characters) { maxLength_ = characters; }
    void onChange(std::function<void(const std::string& text)> function) { change_ = std::move(function); }
    void focus();
    bool hasFocus() const;
    std::string kind() const override { return "edit"; }

protected:
    Ref<Widget> makeTwin() const override;
    void touched(TouchPhase phase) override;
    void draw(Canvas& canvas) override;
    void onExit() override;

private:
    void type(const std::string& typed);
    bool key(const std::string& name);
    void showText();
    std::string text_, placeholder_;
    Ref<Label> label_;
    TextStyle style_;
    bool password_ = false;
    Input input_ = Input::any;
    int maxLength_ = 0; // 0: none
    std::function<void(const std::string&)> change_;
};
