#pragma once

#include "engine/base/format.h"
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

class ScrollView;
class Text;

// Part of a screen that layout files describe and fingers touch.
class Widget : public Node, public TouchTarget {
public:
    Widget();
    ~Widget() override;

    // Visible (a node's own flag), touchable, enabled and bright are separate: a button may look dimmed and still
    // react, or look alive and rest.
    void setTouchable(bool on) { touchable_ = on; } // whether touches reach it; one that doesn't lets them through
    bool isTouchable() const { return touchable_.value_or(touch_ != nullptr); } // unsaid: once it has a touch function
    void setEnabled(bool on) { enabled_ = on; } // off: takes touches without a reaction, and looks disabled
    bool isEnabled() const { return enabled_; }
    void setBright(bool on) { bright_ = on; } // only the look
    bool isBright() const { return bright_; }

    bool isUnder(Vec2 point) const; // and not cut away there by a panel or a list around it

    // One touch function a widget: another one takes its place, also while it runs.
    using TouchFunction = std::function<void(Widget&, TouchPhase)>;
    void onTouch(TouchFunction function);
    void onTap(std::function<void()> function); // the release alone
    void setYielding(bool on) { yields_ = on; } // gives way under the finger, unless it spans the screen; buttons do
    bool answersTouch() const { return touch_ != nullptr; }

    // Changes show when a size is next read, at the latest when the frame is drawn. What code has moved since the
    // widget was last placed stays moved by as much; a size that code sets takes the place of the one given here.
    Place& place();
    Size size() const override; // finishes a pending arrangement first
    void setSize(Size size) override;

    // Writes into the text of that name below this widget; values fill the slots of `format`:
    //   row->says("lbl_price", "售价 %d", price);
    template <class Key, class... Values> Text& says(const Key& text, std::string_view words, Values&&... values) const;

    Ref<Widget> clone() const { return static_cast<Widget*>(Node::clone().get()); }
    virtual std::string kind() const { return "widget"; } // as layout files and the driver call it
    virtual bool clips() const { return false; }          // what reaches beyond its box doesn't show

protected:
    Ref<Node> makeTwin() const override;
    void copyLook(const Node& from) override;

    virtual void touched(TouchPhase phase);
    std::shared_ptr<TouchTarget> touchTarget() override;
    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    bool letsPass(const Touch& touch) const override;
    bool covers(Vec2 point) const override { return isTouchable() && isUnder(point); }
    bool isPressed() const { return pressed_ && told_; }

    // The size when only the width, only the height or neither is given: pictures and texts have one of their own.
    virtual Size fitted(std::optional<double> width, std::optional<double> height) const;
    virtual const Frame* ownPicture() const { return nullptr; } // whose size that is
    void refit();                                               // after a change of what `fitted` looks at
    void onChildrenChanged() override;
    virtual bool linesUp() const { return false; } // its children stand by a rule of its own, not by their Place
    virtual void lineUp() {}

    void visit(Canvas& canvas) override;
    bool isDimmed() const { return !enabled_ || !bright_; }
    virtual Color shade() const; // tints the widget and all on it while it is dimmed

private:
    friend class Arranger;
    void tell(TouchPhase phase, const Touch& touch);

    std::optional<bool> touchable_;
    bool enabled_ = true, bright_ = true, yields_ = false;
    std::shared_ptr<TouchFunction> touch_; // shared, so that it outlives its own replacement

    // The running touch.
    bool held_ = false;         // it began here
    bool told_ = false;         // and the touch function knows
    bool pressed_ = false;      // the finger is on the widget
    bool listening_ = false;    // the node's own listener has claimed it
    Weak<ScrollView> scroller_; // has taken it over

    Place place_;
    std::optional<double> givenWidth_, givenHeight_;
    struct Home { // where the widget was last placed, and how long it was
        double edge, length;
    };
    std::optional<Home> homeX_, homeY_;
    bool awaitsArranging_ = false;
};

// How a panel lines its children up.
enum class Flow { none, row, column, grid };

struct Arrangement {
    Flow flow = Flow::none;
    double gap = 0;
    Insets padding{};
    int columns = 1; // of a grid
    bool centred = false;
    bool compact = false; // hidden ones leave no gap; after showing or hiding some, lineUpAgain
    friend bool operator==(const Arrangement&, const Arrangement&) = default;
};

// A plain area: background, frame for others, or the invisible place where something will stand.
class Panel : public Widget {
public:
    void setBackground(Color color);
    void setPicture(std::string_view picture, Insets caps = {});
    void setClipping(bool on) { clipping_ = on; }
    void setArrangement(Arrangement arrangement);
    void lineUpAgain();
    std::string kind() const override { return "panel"; }

protected:
    Ref<Node> makeTwin() const override;
    void draw(Canvas& canvas) override;
    void visit(Canvas& canvas) override;
    bool clips() const override { return clipping_; }
    bool linesUp() const override { return arrangement_.flow != Flow::none; }
    void lineUp() override;

private:
    Color background_ = colors::clear;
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
    Ref<Node> makeTwin() const override;
    Size fitted(std::optional<double> width, std::optional<double> height) const override;
    void draw(Canvas& canvas) override;

private:
    std::string picture_;
    Frame frame_;
    Insets caps_;
    Blend blend_ = Blend::normal;
};

// As large as its text, unless it is given a size: then a text that is too wide is written smaller, or, when its style
// wraps, broken at the widget's width.
class Text : public Widget {
public:
    explicit Text(std::string text = {}, TextStyle style = {});
    const std::string& text() const;
    void setText(const std::string& text);
    void setRuns(const std::vector<TextRun>& runs);
    Label& label() const { return *label_; } // for style, lines and measures
    void setStyle(TextStyle style);
    void setTextColor(Color color);
    std::string kind() const override { return "text"; }

protected:
    Ref<Node> makeTwin() const override;
    bool isOwnPart(const Node& node) const override { return &node == label_.get(); }
    Size fitted(std::optional<double> width, std::optional<double> height) const override;
    void onSizeChanged() override;

private:
    void textChanged();
    Ref<Label> label_;
    std::vector<TextRun> runs_;
};

template <class Key, class... Values>
Text& Widget::says(const Key& text, std::string_view words, Values&&... values) const {
    Text& line = get<Text>(text);
    if constexpr (sizeof...(values) == 0)
        line.setText(std::string(words));
    else
        line.setText(format(words, {FormatArg(std::forward<Values>(values))...}));
    return line;
}

class Button : public Widget {
public:
    struct Pictures {
        std::string normal, pressed, disabled; // without the last two the first is darkened
        Insets caps{};
    };
    Button();
    void setPictures(const Pictures& pictures);
    void setTitle(const std::string& text);
    void setTitleStyle(TextStyle style);
    Label& title() const { return *title_; }
    std::string kind() const override { return "button"; }

protected:
    Ref<Node> makeTwin() const override;
    bool isOwnPart(const Node& node) const override { return &node == title_.get(); }
    const Frame* ownPicture() const override { return &normal_; }
    void draw(Canvas& canvas) override;
    Color shade() const override;
    void onSizeChanged() override;

private:
    Frame normal_, pressedLook_, disabledLook_;
    Insets caps_;
    Ref<Label> title_;
};

class CheckBox : public Widget {
public:
    CheckBox();
    bool isSelected() const { return selected_; }
    void setSelected(bool on) { selected_ = on; }
    void setPictures(std::string_view off, std::string_view on);
    std::string kind() const override { return "check"; }

protected:
    Ref<Node> makeTwin() const override;
    void touched(TouchPhase phase) override; // tells its function first, then toggles
    const Frame* ownPicture() const override { return &off_; }
    void draw(Canvas& canvas) override;

private:
    Frame off_, on_;
    bool selected_ = false;
};

class LoadingBar : public Widget {
public:
    double percent() const { return percent_; }
    void setPercent(double percent);
    void setPicture(std::string_view picture, Insets caps = {});
    std::string kind() const override { return "bar"; }

protected:
    Ref<Node> makeTwin() const override;
    const Frame* ownPicture() const override { return &frame_; }
    void draw(Canvas& canvas) override;

private:
    double percent_ = 100;
    Frame frame_;
    Insets caps_;
};

// One line that the player types, with composed Chinese input on the desktop.
class EditBox : public Widget {
public:
    enum class Input { any, digits };
    explicit EditBox(Size size = {}, TextStyle style = {});
    const std::string& text() const { return text_; }
    void setText(const std::string& text);                       // tells nobody
    void offerText(const std::string& text);                     // the first key takes it all away
    void setPicture(std::string_view picture, Insets caps = {}); // behind the text
    void setPlaceholder(const std::string& text);
    void setPassword(bool on);
    void setInput(Input input) { input_ = input; }
    void setMaxLength(int characters) { maxLength_ = characters; }
    void onChange(std::function<void(const std::string& text)> function) { change_ = std::move(function); }
    void focus(); // until Return, Back or a touch anywhere else
    bool hasFocus() const;
    static const EditBox* focused(); // none: the keyboard writes nowhere
    std::string kind() const override { return "edit"; }

protected:
    Ref<Node> makeTwin() const override;
    bool isOwnPart(const Node& node) const override { return &node == label_.get(); }
    void touched(TouchPhase phase) override;
    void draw(Canvas& canvas) override;
    void onSizeChanged() override { showText(); }
    void onExit() override;

private:
    void type(std::string typed);
    bool key(const std::string& name);
    std::string takeWritten(); // what the next key adds to, or shortens
    void change(std::string text);
    void showText();
    bool listens_ = false, isOffered_ = false;
    std::string text_, placeholder_;
    Frame frame_;
    Insets caps_;
    Ref<Label> label_;
    TextStyle style_;
    bool password_ = false;
    Input input_ = Input::any;
    int maxLength_ = 0; // 0: none
    std::function<void(const std::string&)> change_;
};
