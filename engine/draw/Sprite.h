#pragma once

#include "engine/draw/Program.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Node.h"

#include <optional>

// A picture on the screen, as large as the picture itself unless it is given another size.
class Sprite : public Node {
public:
    Sprite() = default;
    explicit Sprite(std::string_view picture) { setPicture(picture); } // a file's path or a sheet frame's name
    explicit Sprite(const Frame& frame) { setFrame(frame); }

    bool setPicture(std::string_view picture); // false, and no change, when there is none of that name
    void setFrame(const Frame& frame);         // takes the frame's size
    const Frame& frame() const { return frame_; }
    // Shows only this part of the picture, in the frame's units from its top left; larger than the picture, it repeats.
    void setSource(Rect source);
    void setCaps(Insets caps) { caps_ = caps; } // nine-slice: these margins keep their size when the sprite stretches
    void setBlend(Blend blend) { blend_ = blend; }
    void setProgram(Ref<Program> program) { program_ = program; }

protected:
    Ref<Node> makeTwin() const override;
    void draw(Canvas& canvas) override;

private:
    Frame frame_;
    std::optional<Rect> source_;
    std::optional<Insets> caps_;
    Blend blend_ = Blend::normal;
    Ref<Program> program_;
};

// A plain coloured rectangle; full-screen ones darken what lies behind a dialog.
class ColorLayer : public Node {
public:
    explicit ColorLayer(Color color); // as large as the screen
    ColorLayer(Color color, Size size);

protected:
    Ref<Node> makeTwin() const override { return make<ColorLayer>(color()); }
    void draw(Canvas& canvas) override;
};
