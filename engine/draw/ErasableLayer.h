#pragma once

#include "engine/draw/Sprite.h"
#include "engine/draw/effects.h"

// A picture that a brush rubs away, such as dust on a window. The brush is a picture too: what is opaque in it erases.
//
//   ErasableLayer& cover = add(make<ErasableLayer>(picture, "res/brush/tumo.png"));
//   cover.rub(touch.previous, touch.point);
class ErasableLayer : public Sprite {
public:
    ErasableLayer(Ref<Node> cover, std::string_view brush); // as large as the cover is
    void rub(Vec2 from, Vec2 to);                           // points on the screen

private:
    Ref<RenderTexture> left_;
    Ref<Sprite> brush_ = make<Sprite>();
};
