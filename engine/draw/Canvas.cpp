/*
 * Turns textured quads into vertices on the processor and sends them to the GPU in as few calls as
 * it can. A quad is split into its repetitions, then gather() places, clips and tints it, and
 * send() draws what has gathered. Blending, program, scissor and stencil hold for a whole call, so
 * a change of one while drawing first sends what waits under the old one. Transform, look and clip
 * lie on a stack, and each push needs its pop. begin() resets all this, and end() sends the rest.
 */
#include "engine/draw/Canvas.h"

#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/OnGpu.h"
#include "engine/draw/effects.h"
#include "engine/draw/gpu.h"

#include <GLES2/gl2.h>
#include <SDL_image.h>
#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <vector>

namespace {

struct Vertex {
    float x, y, u, v;
    std::array<std::uint8_t, 4> color;
    float grey; // 1 without colour; above that twice the number of its texture
};

// 32768 vertices keep the highest index at 32767, within the 16 bits that an index has.
constexpr std::size_t maxVertices = 4 * 8192;

// The factors expect colours already multiplied by their alpha, as gather() makes them. Mask
// ignores the source's colour and scales what is there by its alpha: 0.25 leaves a quarter.
void apply(Blend blend) {
    switch (blend) {
    case Blend::normal: return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    case Blend::add: return glBlendFunc(GL_ONE, GL_ONE);
    case Blend::multiply: return glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
    case Blend::replace: return glBlendFunc(GL_ONE, GL_ZERO);
    case Blend::mask: return glBlendFunc(GL_ZERO, GL_SRC_ALPHA);
    }
}

Color tinted(Color a, Color b) {
    // Adding 127 rounds to the nearest, and 255 changes nothing: 200 * 255 + 127 over 255 gives
    // 200 again.
    const auto times = [](int x, int y) { return std::uint8_t((x * y + 127) / 255); };
    return {times(a.r, b.r), times(a.g, b.g), times(a.b, b.b), times(a.a, b.a)};
}

Rect boxOf(const Texture& texture) { return {0, 0, texture.size().width, texture.size().height}; }

} // namespace

struct Canvas::State {
    int width, height; // pixels of what is drawn on
    OnGpu onGpu;
    Size visible{640, 960};
    bool upsideDown = false; // textures have their first row on top

    // What holds for the next thing drawn, and what held before each push.
    struct Setting {
        Transform transform{};
        Look look{};
        std::optional<Rect> clip{}; // in design units
        // Each push clears it in the new setting, so only the pop that matches the turned clip
        // ends the stencil.
        bool hasTurnedClip = false; // pushed here, and held by a stencil
    };
    Setting now;
    std::vector<Setting> before;

    // What has gathered for the next call to the GPU.
    std::vector<Vertex> vertices;
    std::vector<std::uint16_t> indices;
    std::vector<unsigned> textures;
    Blend blend = Blend::normal;
    bool addsLight = false; // needs no other blending, only that it covers nothing
    // Not owned, and read again by send(): the program has to live until the quads gathered under
    // it are sent.
    Program* program = nullptr;
    std::optional<Rect> scissor{}; // for turned quads; straight ones are cut as they come
    double threshold = -1;
    int stencils = 0; // that hold, one bit of the GPU's stencil each

    std::array<unsigned, gpu::maxTextures + 1> usualPrograms{}; // by the number of textures
    unsigned usualProgram(std::size_t count) {
        unsigned& program = usualPrograms[count];
        if (program == 0) program = gpu::buildUsualProgram(count);
        return program;
    }
    Frame white{};                                // what plain colours are drawn with
    bool isTrying = false, lacksPictures = false; // in this frame
    int calls = 0, callsOfLastFrame = 0;
};

Canvas::Canvas(int pixelWidth, int pixelHeight) : state_(new State{pixelWidth, pixelHeight}) {
    // Corners come as lower left, lower right, upper left, upper right, so the two triangles share
    // the edge from 1 to 2. The second quad gets 4, 5, 6, 6, 5, 7.
    for (std::uint16_t i = 0; i < maxVertices / 4; ++i)
        for (const int corner : {0, 1, 2, 2, 1, 3}) state_->indices.push_back(std::uint16_t(i * 4 + corner));
}

Canvas::~Canvas() {
    for (const unsigned program : state_->usualPrograms) glDeleteProgram(program);
    state_->onGpu.sweep();
}

void Canvas::begin(Size visible, Color background) {
    State& s = *state_;
    s.visible = visible;
    s.calls = 0;
    settle();
    s.onGpu.beginFrame();
    // Render textures go before the window's viewport is set, because drawInto() changes the
    // viewport and leaves it so.
    RenderTexture::drawAll(*this);
    glViewport(0, 0, s.width, s.height);
    glClearColor(background.r / 255.f, background.g / 255.f, background.b / 255.f, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

// A drawing that failed half-way may have left something behind.
void Canvas::settle() {
    State& s = *state_;
    s.now = {};
    s.before.clear();
    s.vertices.clear();
    s.textures.clear();
    s.blend = Blend::normal;
    s.addsLight = false;
    s.program = nullptr;
    s.scissor.reset();
    s.threshold = -1;
    s.stencils = 0;
    s.isTrying = false;
    glColorMask(true, true, true, true);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    glEnable(GL_BLEND);
}

void Canvas::end() {
    send();
    state_->callsOfLastFrame = state_->calls;
}

void Canvas::draw(Node& node) { node.visit(*this); }

bool Canvas::isReady(Texture& texture) { return !isLate(texture, boxOf(texture)); }

// A rehearsal: the node draws as usual, but quad() stops before gathering and notes when a picture
// is late. Pictures that are ready reach the GPU on the way.
bool Canvas::hasPicturesOf(Node& node) {
    state_->isTrying = true;
    state_->lacksPictures = false;
    draw(node);
    state_->isTrying = false;
    return !state_->lacksPictures;
}

// ---- quads ----------------------------------------------------------------------------------------------------------

void Canvas::quad(const Frame& frame, Rect target, Color tint) {
    quad(frame, {0, 0, frame.size().width, frame.size().height}, target, tint);
}

void Canvas::quad(const Frame& frame, Rect part, Rect target, Color tint) {
    // An empty part has to end here, since the target's size is divided by the part's below.
    if (!frame || frame.source.empty() || part.empty() || state_->now.look.opacity <= 0) return;
    if (isLate(*frame.texture, frame.source)) {
        state_->lacksPictures = true;
        return;
    }
    state_->onGpu.bring(*frame.texture, frame.source);
    if (state_->isTrying) return;
    const Size period = frame.size(), whole = frame.texture->size();
    const double scaleX = target.width / part.width, scaleY = target.height / part.height;
    // Rounds down to a multiple of the length, for negative edges too: -30 with a length of 100
    // starts at -100, and 250 at 200.
    const auto firstBefore = [](double edge, double length) { return std::floor(edge / length) * length; };
    // One quad as a rule; where the part reaches beyond the picture, one for each repetition.
    for (double top = firstBefore(part.y, period.height); top < part.top(); top += period.height)
        for (double left = firstBefore(part.x, period.width); left < part.right(); left += period.width) {
            // The texture leaves out the picture's margin, so its content begins that much further
            // in. A repetition of which the part shows only margin is skipped below.
            const Vec2 origin = Vec2{left, top} + frame.margin; // of what the texture holds
            const Size held = frame.source.size() * (1 / frame.density);
            const Rect seen = part.intersection({origin.x, origin.y, held.width, held.height});
            if (seen.empty()) continue;
            const Vec2 ends[] = {
                {seen.x, seen.top()}, {seen.right(), seen.top()}, seen.origin(), {seen.right(), seen.y}};
            Vec2 corners[4], texels[4];
            for (int i = 0; i < 4; ++i) {
                // The part's y runs down and the target's up. With the part {0, 0, 100, 100} and
                // the target {10, 20, 200, 200}, the end (0, 100) lands at x 10 and y 220 - 200 =
                // 20.
                corners[i] = {target.x + (ends[i].x - part.x) * scaleX, target.top() - (ends[i].y - part.y) * scaleY};
                const Vec2 pixel = (ends[i] - origin) * frame.density;
                // A picture on its side lies turned by a quarter: of one 40 wide and 30 high,
                // pixel (0, 0) is found at (30, 0) and pixel (40, 30) at (0, 40) from the source's
                // origin.
                texels[i] =
                    frame.source.origin() + (frame.isOnSide ? Vec2{frame.source.height - pixel.y, pixel.x} : pixel);
                texels[i] = texels[i] * Vec2{1 / whole.width, 1 / whole.height};
            }
            gather(*frame.texture, corners, texels, tint);
        }
}

// What stretches leaves out half a pixel at both ends, or smoothing would draw the margin's colour out into it.
static Rect withoutEdges(Rect part, Rect place) {
    // Only stretched directions are trimmed: a part 10 wide drawn 50 wide is read from 0.5 to 9.5.
    // Parts of 1 or less stay whole, or nothing would be left.
    const double x = place.width > part.width && part.width > 1 ? 0.5 : 0;
    const double y = place.height > part.height && part.height > 1 ? 0.5 : 0;
    return {part.x + x, part.y + y, part.width - 2 * x, part.height - 2 * y};
}

// Corners keep their shape, edges stretch along one direction and the middle along both. With caps
// of 20 on either side and a target 30 wide, shrink is 0.75, the corners take 15 each, and the
// middle has no width left and is skipped.
void Canvas::nineSlice(const Frame& frame, Rect target, Insets caps, Color tint) {
    if (!frame) return;
    const Size picture = frame.size();
    // Margins larger than the target shrink with it.
    const double shrink = std::min({1.0, target.width / std::max(caps.left + caps.right, 1e-9),
                                    target.height / std::max(caps.top + caps.bottom, 1e-9)});
    const double fromX[] = {0, caps.left, picture.width - caps.right, picture.width};
    const double fromY[] = {0, caps.top, picture.height - caps.bottom, picture.height};
    const double toX[] = {0, caps.left * shrink, target.width - caps.right * shrink, target.width};
    const double toY[] = {0, caps.top * shrink, target.height - caps.bottom * shrink, target.height};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const Rect part{fromX[column], fromY[row], fromX[column + 1] - fromX[column], fromY[row + 1] - fromY[row]};
            const Rect place{target.x + toX[column], target.top() - toY[row + 1], toX[column + 1] - toX[column],
                             toY[row + 1] - toY[row]};
            if (!part.empty() && !place.empty()) quad(frame, withoutEdges(part, place), place, tint);
        }
}

void Canvas::fill(Rect target, Color color) {
    // A clear colour shows nothing, except with replace, where it wipes out what is there.
    if (color.a == 0 && state_->blend != Blend::replace) return;
    // A new page of the atlas may still be on its way: what shows already mustn't flicker.
    Frame& white = state_->white;
    const Frame newest = atlas.white();
    // While a render texture is drawn, isLate() calls nothing late, so the newest page would be
    // waited for; the one in use stays unless there is none yet.
    if (!white || (!state_->upsideDown && !isLate(*newest.texture, newest.source))) white = newest;
    quad(white, target, color);
}

// ---- what holds for them --------------------------------------------------------------------------------------------

void Canvas::setBlend(Blend blend) {
    // Colours are multiplied by their alpha, so one without alpha only adds light. Render textures keep the alpha.
    state_->addsLight = blend == Blend::add && !state_->upsideDown;
    // With an alpha of 0 the factors of normal blending come to 1 and 1, the same as add, so
    // additive quads can share a call with ordinary ones.
    if (state_->addsLight) blend = Blend::normal;
    if (blend == state_->blend) return;
    send();
    state_->blend = blend;
}

void Canvas::setProgram(Program* program) {
    if (program == state_->program) return;
    send();
    state_->program = program;
}

void Canvas::push(const Transform& transform) {
    state_->before.push_back(state_->now);
    state_->now.transform = state_->now.transform * transform;
    state_->now.hasTurnedClip = false;
}

void Canvas::pushLook(const Look& own) {
    state_->before.push_back(state_->now);
    state_->now.hasTurnedClip = false;
    Look& look = state_->now.look;
    // Looks combine inwards: 0.5 within 0.5 gives 0.25, and grey once set can't be taken back by
    // an inner look.
    look.opacity *= own.opacity;
    look.tint = tinted(look.tint, own.tint);
    look.grey |= own.grey;
}

void Canvas::pushClip(Rect box) {
    state_->before.push_back(state_->now);
    state_->now.hasTurnedClip = false;
    const Transform& t = state_->now.transform;
    if (t.b != 0 || t.c != 0) { // turned: no box of the screen's own
        // The look is set aside while the box is drawn, because its opacity and tint would change
        // the alpha that the threshold decides by.
        const Look look = std::exchange(state_->now.look, {});
        beginStencil(false, 0);
        fill(box, colors::white);
        useStencil();
        state_->now.look = look;
        state_->now.hasTurnedClip = true;
        return;
    }
    const Vec2 a = t(box.origin()), b = t({box.right(), box.top()});
    // A negative scale swaps the corners, hence min and abs: with -1, x from 0 to 10 becomes a box
    // at -10, 10 wide.
    const Rect clip{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
    state_->now.clip = state_->now.clip ? state_->now.clip->intersection(clip) : clip;
}

void Canvas::pop() {
    State& s = *state_;
    // Needs a push before it. The stencil ends first, as that sends the quads which it still has
    // to cut.
    if (s.now.hasTurnedClip) endStencil();
    s.now = s.before.back();
    s.before.pop_back();
}

const Transform& Canvas::transform() const { return state_->now.transform; }

// Each stencil has a bit of its own; what follows shows where the bits of all that hold are set.
void Canvas::beginStencil(bool inverted, double alphaThreshold) {
    send();
    // With one stencil holding, outer is 1 and own is 2. The mask confines clearing and writing to
    // the own bit, and the shape passes only where the outer one is set. There it writes the
    // reference: 3 sets the own bit; inverted, it is 1 and takes away what clearing had set.
    const int outer = (1 << state_->stencils) - 1, own = outer + 1;
    ++state_->stencils;
    state_->threshold = alphaThreshold;
    glEnable(GL_STENCIL_TEST);
    // glClear obeys the scissor, and the own bit has to be reset everywhere.
    glDisable(GL_SCISSOR_TEST);
    glStencilMask(unsigned(own));
    glClearStencil(inverted ? own : 0);
    glClear(GL_STENCIL_BUFFER_BIT);
    glStencilFunc(GL_EQUAL, outer | (inverted ? 0 : own), unsigned(outer));
    glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    glColorMask(false, false, false, false);
}

void Canvas::useStencil() {
    // Sends the shape while colours are still masked and its threshold holds; only then does the
    // test change to comparing all bits.
    send();
    state_->threshold = -1;
    const int all = (1 << state_->stencils) - 1;
    glStencilFunc(GL_EQUAL, all, unsigned(all));
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    glColorMask(true, true, true, true);
}

void Canvas::endStencil() {
    send();
    // Stencils end in the reverse order of their beginning, since the highest bit is the one given
    // up. useStencil() sets the comparison for those that remain.
    if (--state_->stencils == 0) return glDisable(GL_STENCIL_TEST);
    useStencil();
}

// Draws through a framebuffer made for this one call. Nothing may be waiting for the window, as it
// would be sent into the texture too.
void Canvas::drawInto(Texture& target, const std::function<void()>& draw) {
    State& s = *state_;
    unsigned buffer = 0;
    glGenFramebuffers(1, &buffer);
    const unsigned texture = s.onGpu.bring(target, boxOf(target));
    int window = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &window);
    glBindFramebuffer(GL_FRAMEBUFFER, buffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glViewport(0, 0, target.width_, target.height_);
    const Size visible = std::exchange(s.visible, target.size());
    s.upsideDown = true;
    if (guarded("drawing into a picture", draw)) send();
    // Has to come after send(), as it drops what is still gathered: after a failed drawing, that
    // is what must not reach the window.
    settle();
    s.upsideDown = false;
    s.visible = visible;
    glBindFramebuffer(GL_FRAMEBUFFER, unsigned(window));
    glDeleteFramebuffers(1, &buffer);
}

// ---- the GPU --------------------------------------------------------------------------------------------------------

void Canvas::helpedBy(std::function<std::unique_ptr<Loader>()> makeLoader) {
    state_->onGpu.helpedBy(std::move(makeLoader));
}

// What is drawn into a texture is drawn only once, and can't wait.
bool Canvas::isLate(Texture& texture, Rect part) { return !state_->upsideDown && state_->onGpu.isLate(texture, part); }

// A straight quad, with what belongs to its corners, as far as it lies within the box.
static void cut(Vec2 (&corners)[4], Vec2 (&texels)[4], Rect box) {
    // Taken beforehand, as the loop overwrites the corners. Of a quad from x 0 to 100 cut at 25,
    // the left corners move to 25 and their texels a quarter of the way along.
    const Vec2 origin = corners[0], texel = texels[0], alongX = texels[1] - texel, alongY = texels[2] - texel;
    const double width = corners[1].x - origin.x, height = corners[2].y - origin.y;
    for (int i = 0; i < 4; ++i) {
        corners[i] = {std::clamp(corners[i].x, box.x, box.right()), std::clamp(corners[i].y, box.y, box.top())};
        texels[i] =
            texel + alongX * ((corners[i].x - origin.x) / width) + alongY * ((corners[i].y - origin.y) / height);
    }
}

void Canvas::gather(Texture& texture, Vec2 (&corners)[4], Vec2 (&texels)[4], Color tint) {
    State& s = *state_;
    for (Vec2& corner : corners) corner = s.now.transform(corner);
    std::optional<Rect> scissor;
    if (s.now.clip) {
        const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
        const auto [low, high] = std::ranges::minmax(corners, {}, &Vec2::y);
        const Rect box{left.x, low.y, right.x - left.x, high.y - low.y}, seen = box.intersection(*s.now.clip);
        if (seen.empty()) return;
        const bool isStraight = s.now.transform.b == 0 && s.now.transform.c == 0;
        // A straight quad is cut here and can stay in the common call; a turned one needs the
        // scissor, and changing that starts a new call. What lies wholly within the clip needs
        // neither.
        if (seen != box) isStraight ? cut(corners, texels, seen) : void(scissor = s.now.clip);
    }
    if (scissor != s.scissor) {
        send();
        s.scissor = scissor;
    }
    auto unit = std::ranges::find(s.textures, texture.id_);
    // With a program of its own, a call has one texture for its quads, in unit 0; use() puts the
    // program's other textures from unit 1 on.
    const bool isFull = unit == s.textures.end() && s.textures.size() >= (s.program ? 1 : gpu::maxTextures);
    // The limit is a multiple of 4, so one check before each quad is enough. send() empties the
    // list of textures, which makes the old position invalid.
    if (isFull || s.vertices.size() >= maxVertices) {
        send();
        unit = s.textures.end();
    }
    if (unit == s.textures.end()) unit = s.textures.insert(unit, texture.id_);
    const float source = float(2 * (unit - s.textures.begin()));
    const Look& look = s.now.look;
    const Color color = tinted(tint, look.tint);
    // A colour of 200 with alpha 128 at opacity 0.5 gets an alpha of about 0.251, so 200 becomes
    // 50 and 255 becomes 64. An opacity above 1 could overflow the bytes.
    const double alpha = color.a / 255.0 * look.opacity;
    const auto lit = [alpha](int c) { return std::uint8_t(std::lround(c * alpha)); };
    const std::array<std::uint8_t, 4> light{lit(color.r), lit(color.g), lit(color.b),
                                            s.addsLight ? std::uint8_t(0) : lit(255)};
    for (int i = 0; i < 4; ++i)
        s.vertices.push_back({float(corners[i].x), float(corners[i].y), float(texels[i].x), float(texels[i].y), light,
                              source + (look.grey ? 1.f : 0.f)});
}

unsigned Canvas::use(Program& program) {
    if (program.context_ != state_->onGpu.context) {
        program.context_ = state_->onGpu.context;
        program.id_ = gpu::buildProgram(program.vertex_, program.fragment_);
    }
    // The usual program for one texture can step in, because gather() puts no more than one into
    // such a call.
    if (program.id_ == 0) return state_->usualProgram(1);
    glUseProgram(program.id_);
    int unit = 1;
    for (const Program::Uniform& uniform : program.uniforms_) {
        const int at = glGetUniformLocation(program.id_, uniform.name.c_str());
        if (const double* number = std::get_if<double>(&uniform.value))
            glUniform1f(at, float(*number));
        else if (const Vec2* pair = std::get_if<Vec2>(&uniform.value))
            glUniform2f(at, float(pair->x), float(pair->y));
        else if (const Color* color = std::get_if<Color>(&uniform.value))
            glUniform4f(at, color->r / 255.f, color->g / 255.f, color->b / 255.f, color->a / 255.f);
        else if (const auto* texture = std::get_if<Ref<Texture>>(&uniform.value)) {
            // The unit has to be chosen before bring(), which may bind the texture itself to
            // upload pixels.
            glActiveTexture(GLenum(GL_TEXTURE0 + unit));
            glBindTexture(GL_TEXTURE_2D, state_->onGpu.bring(**texture, boxOf(**texture)));
            glUniform1i(at, unit++);
            glActiveTexture(GL_TEXTURE0);
        }
    }
    return program.id_;
}

void Canvas::send() {
    State& s = *state_;
    if (s.vertices.empty()) return;
    ++s.calls;
    const unsigned program = s.program ? use(*s.program) : s.usualProgram(s.textures.size());
    glUseProgram(program);
    // Maps design units to -1 to 1: at a width of 640, x 320 becomes 0. For a texture y is
    // mirrored, so that the top of the drawing lands in the first row.
    const float x = float(2 / s.visible.width), y = float((s.upsideDown ? -2 : 2) / s.visible.height);
    const float matrix[] = {x, 0, 0, 0, 0, y, 0, 0, 0, 0, 1, 0, -1, s.upsideDown ? 1.f : -1.f, 0, 1};
    glUniformMatrix4fv(glGetUniformLocation(program, "u_matrix"), 1, false, matrix);
    glUniform1f(glGetUniformLocation(program, "u_threshold"), float(s.threshold));
    for (std::size_t unit = s.textures.size(); unit-- > 0;) { // the first one last: it stays active
        glActiveTexture(GLenum(GL_TEXTURE0 + unit));
        glBindTexture(GL_TEXTURE_2D, s.textures[unit]);
    }

    if (s.scissor) {
        const double scaleX = s.width / s.visible.width, scaleY = s.height / s.visible.height;
        const Rect& clip = *s.scissor;
        // Edges are rounded, not sizes, so clips that share an edge meet without gap or overlap:
        // from 10.4 to 20.6 gives 10 and a width of 11.
        const int left = int(std::lround(clip.x * scaleX)), low = int(std::lround(clip.y * scaleY));
        glEnable(GL_SCISSOR_TEST);
        glScissor(left, low, int(std::lround(clip.right() * scaleX)) - left,
                  int(std::lround(clip.top() * scaleY)) - low);
    } else {
        glDisable(GL_SCISSOR_TEST);
    }

    apply(s.blend);
    // The pointers lead into the vector itself and are read by glDrawElements, so it may be
    // emptied only afterwards, and no buffer may be bound to GL_ARRAY_BUFFER.
    const Vertex* first = s.vertices.data();
    for (unsigned input = 0; input < 4; ++input) glEnableVertexAttribArray(input);
    glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), &first->x);
    glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), &first->u);
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), &first->color);
    glVertexAttribPointer(3, 1, GL_FLOAT, false, sizeof(Vertex), &first->grey);
    glDrawElements(GL_TRIANGLES, int(s.vertices.size() / 4 * 6), GL_UNSIGNED_SHORT, s.indices.data());
    s.vertices.clear();
    s.textures.clear();
}

// ---- pictures of it -------------------------------------------------------------------------------------------------

int Canvas::drawCalls() const { return state_->callsOfLastFrame; }
int Canvas::pixelWidth() const { return state_->width; }
int Canvas::pixelHeight() const { return state_->height; }
double Canvas::pixelsPerUnit() const { return state_->upsideDown ? 1 : state_->width / state_->visible.width; }

std::string Canvas::pixels() const {
    const std::size_t row = std::size_t(state_->width) * 4;
    std::string raw(row * std::size_t(state_->height), '\0'), pixels;
    glReadPixels(0, 0, state_->width, state_->height, GL_RGBA, GL_UNSIGNED_BYTE, raw.data());
    pixels.reserve(raw.size());
    // OpenGL gives the rows from the bottom, so they are copied from the last to the first.
    for (std::size_t from = raw.size(); from > 0; from -= row) pixels.append(raw, from - row, row);
    // Blending leaves alphas of its own behind, which would make a saved picture see-through.
    for (std::size_t alpha = 3; alpha < pixels.size(); alpha += 4) pixels[alpha] = '\xFF';
    return pixels;
}

bool Canvas::save(const std::string& file) const {
    std::string data = pixels();
    // The surface only borrows the pixels: data has to outlive it.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(data.data(), state_->width, state_->height, 32,
                                                              state_->width * 4, SDL_PIXELFORMAT_RGBA32);
    const bool saved =
        (file.ends_with(".jpg") ? IMG_SaveJPG(surface, file.c_str(), 85) : IMG_SavePNG(surface, file.c_str())) == 0;
    SDL_FreeSurface(surface);
    if (!saved) logs::warning("the picture " + file + " can't be written");
    return saved;
}
