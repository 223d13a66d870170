#pragma once

#include "engine/base/Ref.h"
#include "engine/base/geometry.h"

#include <string>
#include <variant>
#include <vector>

class Texture;

// A vertex and a fragment shader of one's own for some pictures. The vertex shader gets `a_position`, `a_texCoord`,
// `a_color` and `u_matrix`, the fragment shader `u_texture`. Compiled when first drawn; one that doesn't compile is
// logged, and the picture shows as usual.
class Program : public Object {
public:
    Program(std::string vertexSource, std::string fragmentSource); // an empty vertex source: the usual one
    ~Program() override;

    void set(const std::string& uniform, double value);
    void set(const std::string& uniform, Vec2 value);
    void set(const std::string& uniform, Color value);
    void set(const std::string& uniform, Ref<Texture> value);

private:
    friend class Canvas;
    struct Uniform {
        std::string name;
        std::variant<double, Vec2, Color, Ref<Texture>> value;
    };
    void put(Uniform uniform);

    std::string vertex_, fragment_;
    std::vector<Uniform> uniforms_;
    unsigned id_ = 0;
    int context_ = 0; // the canvas that compiled it
};
