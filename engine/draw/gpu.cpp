/*
 * Creates textures and shader programs through OpenGL ES 2, and keeps a list of those to be freed.
 * forget() only notes an entry and makes no GL call, so it needs no current context;
 * takeForgotten() hands over the whole list and leaves it empty. The usual shaders are put
 * together here as text for a given number of textures, and go through the same build as custom
 * ones.
 */
#include "engine/draw/gpu.h"

#include "engine/base/log.h"

#include <GLES2/gl2.h>
#include <utility>

// ---- textures -------------------------------------------------------------------------------------------------------

unsigned gpu::makeTexture(int width, int height, std::string pixels) {
    unsigned texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    // The default minifying filter expects mipmaps; without them the texture would count as
    // incomplete.
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    // In ES 2, sizes that aren't powers of two work only with clamped edges.
    for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
    // GL reads width times height times 4 bytes, so a shorter string is padded with zeros. An
    // empty one stays empty and passes null, which reserves storage without an upload.
    if (!pixels.empty()) pixels.resize(std::size_t(width) * std::size_t(height) * 4); // nothing reads beyond them
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 pixels.empty() ? nullptr : pixels.data());
    return texture;
}

static std::vector<gpu::Forgotten>& forgotten() {
    static auto& all = *new std::vector<gpu::Forgotten>; // also there for what goes when the program ends
    return all;
}

void gpu::forget(Thing thing, unsigned id, int context, int width, int height) {
    forgotten().push_back({thing, id, context, width, height});
}
std::vector<gpu::Forgotten> gpu::takeForgotten() { return std::exchange(forgotten(), {}); }

// ---- shaders --------------------------------------------------------------------------------------------------------

namespace {

// `a_grey` carries two values, twice the texture unit plus the grey share: 2.5 means unit 1 and
// grey 0.5. The share must stay below 2.
constexpr const char* usualVertex = R"(
attribute vec2 a_position;
attribute vec2 a_texCoord;
attribute vec4 a_color;
attribute float a_grey;
uniform mat4 u_matrix;
varying vec2 v_texCoord;
varying vec4 v_color;
varying float v_grey;
varying float v_unit;
void main() {
    gl_Position = u_matrix * vec4(a_position, 0.0, 1.0);
    v_texCoord = a_texCoord;
    v_color = a_color;
    v_unit = floor(a_grey * 0.5);
    v_grey = a_grey - 2.0 * v_unit;
})";

// For calls that draw from as many textures: u_texture, u_texture1, u_texture2 ...
std::string samplerName(std::size_t unit) { return unit == 0 ? "u_texture" : "u_texture" + std::to_string(unit); }

// Writes a chain of ifs, as ES 2 fragment shaders can't be relied on to index samplers by a
// varying. For two textures, v_unit below 0.5 reads u_texture, and the rest reads u_texture1.
// Comparing with halves tolerates small errors of interpolation.
std::string usualFragment(std::size_t textures) {
    std::string source = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
uniform float u_threshold;
varying vec2 v_texCoord;
varying vec4 v_color;
varying float v_grey;
varying float v_unit;
)";
    for (std::size_t unit = 0; unit < textures; ++unit) source += "uniform sampler2D " + samplerName(unit) + ";\n";
    source += "void main() {\n    vec4 texel;\n";
    for (std::size_t unit = 0; unit < textures; ++unit) {
        if (unit + 1 < textures) source += "    if (v_unit < " + std::to_string(unit) + ".5)\n    ";
        source += "    texel = texture2D(" + samplerName(unit) + ", v_texCoord);\n";
        if (unit + 1 < textures) source += "    else\n";
    }
    // A discarded pixel changes neither colour nor stencil. The grey share mixes towards
    // brightness: pure red at 0.5 becomes (0.65, 0.15, 0.15).
    return source + R"(
    if (texel.a <= u_threshold) discard;
    vec4 color = texel * v_color;
    gl_FragColor = vec4(mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), v_grey), color.a);
})";
}

// Returns the shader even when it failed; linking then fails as well, and buildProgram() returns
// 0.
unsigned compile(GLenum kind, const std::string& source) {
    const unsigned shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        char report[1024] = "";
        glGetShaderInfoLog(shader, sizeof report, nullptr, report);
        logs::warning(std::string("a shader doesn't compile: ") + report);
    }
    return shader;
}

} // namespace

unsigned gpu::buildProgram(const std::string& vertex, const std::string& fragment) {
    const unsigned program = glCreateProgram();
    for (const unsigned shader :
         {compile(GL_VERTEX_SHADER, vertex.empty() ? usualVertex : vertex), compile(GL_FRAGMENT_SHADER, fragment)}) {
        glAttachShader(program, shader);
        // Only marks the shader: GL keeps it for as long as the program has it attached.
        glDeleteShader(shader);
    }
    const char* const inputs[] = {"a_position", "a_texCoord", "a_color", "a_grey"};
    // Takes effect only when done before linking. Every program thus has the same inputs at 0 to
    // 3, and names that a shader lacks do no harm.
    for (unsigned i = 0; i < 4; ++i) glBindAttribLocation(program, i, inputs[i]);
    glLinkProgram(program);
    int linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (linked) {
        // Uniforms are set on the program in use, so this one stays current afterwards. A sampler
        // that the shader lacks has location -1, which GL ignores.
        glUseProgram(program);
        for (std::size_t unit = 0; unit < maxTextures; ++unit)
            glUniform1i(glGetUniformLocation(program, samplerName(unit).c_str()), int(unit));
        return program;
    }
    char report[1024] = "";
    glGetProgramInfoLog(program, sizeof report, nullptr, report);
    logs::warning(std::string("a shader program can't be linked: ") + report);
    glDeleteProgram(program);
    return 0;
}

unsigned gpu::buildUsualProgram(std::size_t textures) { return buildProgram(usualVertex, usualFragment(textures)); }
