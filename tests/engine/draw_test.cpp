/*
 * Draws small scenes on a screen without a window and compares single pixels with the colours they
 * should have. put() places a node by its box in design units, draw() renders the scene and copies
 * the pixels into shown, and at() reads that copy, so a change isn't seen before the next draw().
 * Other tests count draw calls, or hold back a picture made by a worker to see what shows
 * meanwhile.
 */
#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/base/missing.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/ErasableLayer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/effects.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "engine/ui/Scroll.h"
#include "tests/support/Engine.h"

#include <SDL_image.h>
#include <cstdlib>
#include <future>
#include <thread>

namespace {

// A screen of 64 x 96 pixels, ten design units each, whose pixels can be read back.
class DrawTest : public EngineTest {
protected:
    DrawTest() { open(64, 96); }
    void TearDown() override {
        director.reset();
        app.reset();
        EngineTest::TearDown();
    }
    void open(int width, int height) {
        director.reset();
        // The old app has to go first: the assignment below would build the new one while the old
        // still exists.
        app.reset();
        app = std::make_unique<App>(App::Options{App::Show::offscreen, width, height});
        scene = make<Scene>();
        director.push(scene);
        frame();
    }
    // From the lower left, as nodes count.
    Color at(int x, int y) {
        // The copy begins with the top row, four bytes to a pixel. On a screen 96 high, y = 0 is
        // therefore row 95.
        const std::size_t i = 4 * std::size_t((app->canvas()->pixelHeight() - 1 - y) * app->canvas()->pixelWidth() + x);
        return {std::uint8_t(shown[i]), std::uint8_t(shown[i + 1]), std::uint8_t(shown[i + 2])};
    }
    void draw() {
        director.draw(*app->canvas());
        shown = app->canvas()->pixels();
    }
    // The anchor in the corner makes the box's origin the node's lower left. The parent holds the
    // node from here on, and the reference lasts as long as it stays there.
    Node& put(Ref<Node> node, Rect box, Node* parent = nullptr) {
        node->setAnchor({0, 0});
        node->setPosition(box.origin());
        node->setSize(box.size());
        return (parent ? *parent : *scene).add(node);
    }
    static std::string bytes(const std::vector<Color>& pixels) {
        std::string all;
        for (const Color c : pixels) all += {char(c.r), char(c.g), char(c.b), char(c.a)};
        return all;
    }
    static Frame picture(int width, int height, const std::vector<Color>& pixels) {
        // The bytes are moved into the function because it may run later and on another thread,
        // when the caller's vector is gone.
        return atlas.place(width, height, [all = bytes(pixels)] { return all; });
    }
    void write(const std::string& name, int width, int height, const std::vector<Color>& pixels) {
        std::string data = bytes(pixels);
        // The surface borrows the bytes instead of copying them, so data must live until it is
        // freed.
        SDL_Surface* surface =
            SDL_CreateRGBSurfaceWithFormatFrom(data.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32);
        EXPECT_EQ(IMG_SavePNG(surface, (folder / name).c_str()), 0);
        SDL_FreeSurface(surface);
    }
    int brightPixels() const {
        int count = 0;
        for (std::size_t i = 0; i < shown.size(); i += 4) count += std::uint8_t(shown[i]) > 128;
        return count;
    }

    std::unique_ptr<App> app;
    Ref<Scene> scene;
    std::string shown;
};

constexpr Color red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, white{}, black{0, 0, 0};

void expectNear(Color is, Color wanted) {
    // The differences of the three channels are added up, which leaves room for rounding and
    // smoothing. Opacity isn't compared.
    EXPECT_LE(std::abs(is.r - wanted.r) + std::abs(is.g - wanted.g) + std::abs(is.b - wanted.b), 60)
        << int(is.r) << " " << int(is.g) << " " << int(is.b);
}

TEST_F(DrawTest, PicturesStandUprightAndRepeatBeyondTheirEdges) {
    const Frame four = picture(2, 2, {red, green, blue, white}); // red is top left
    put(make<Sprite>(four), {0, 0, 320, 320});
    Ref<Sprite> tiles = make<Sprite>(four);
    // Four columns are taken from a picture of two, beginning with the second: its upper row then
    // reads green, red, green, red, each 16 pixels wide on the screen.
    tiles->setSource({1, 0, 4, 2});
    put(tiles, {0, 480, 640, 320});
    draw();
    expectNear(at(8, 24), red);
    expectNear(at(24, 24), green);
    expectNear(at(8, 8), blue);
    expectNear(at(8, 72), green);
    expectNear(at(24, 72), red);
    expectNear(at(40, 72), green);
}

TEST_F(DrawTest, ChildrenBelowZeroLieBehindTheirParent) {
    Node& parent = put(make<Sprite>(picture(1, 1, {red})), {0, 0, 320, 320});
    // The parent's black must not reach the children, or their blue would turn black too.
    parent.setCascade(false);
    parent.setColor(black);
    const auto child = [&](Rect box, int z) { put(make<Sprite>(picture(1, 1, {blue})), box, &parent).setZ(z); };
    // Twice as wide as the parent, so that its right half shows where the parent doesn't cover it.
    child({0, 0, 640, 160}, -1);
    child({0, 160, 160, 160}, 0);
    draw();
    expectNear(at(8, 4), black);
    expectNear(at(48, 4), blue);
    expectNear(at(8, 24), blue);
    expectNear(at(24, 24), black);
}

TEST_F(DrawTest, ASheetsPictureShowsUprightWithTheMarginsThatWereCutOff) {
    // 3 x 2 pixels within 5 x 4, at the top with two clear columns to the left; turned clockwise in the sheet.
    files::addSearchPath(folder);
    write("sheet.png", 3, 3, {black, white, red, black, blue, green, black, red, blue});
    files::write(folder / "sheet.plist", R"(<plist><dict><key>frames</key><dict>
        <key>plain.png</key><dict><key>frame</key><string>{{2,1},{1,2}}</string><key>rotated</key><false/></dict>
        <key>part.png</key><dict><key>frame</key><string>{{1,0},{3,2}}</string><key>offset</key><string>{1,1}</string>
        <key>rotated</key><true/><key>sourceSize</key><string>{5,4}</string></dict></dict>
        <key>metadata</key><dict><key>size</key><string>{3,3}</string></dict></dict></plist>)");
    ASSERT_TRUE(textures.addSheet("sheet"));
    EXPECT_EQ(textures.frame("plain.png").size(), (Size{1, 2}));
    put(make<Sprite>("part.png"), {0, 0, 500, 400});
    draw();
    // Turned back, the right column of the part becomes its upper row: red, green, blue. Of two
    // spare columns and two spare rows one would lie on each side; the offset of {1,1} moves the
    // part one to the right and one up, so two columns stay clear on the left and two rows below.
    const Color wanted[4][5] = {{black, black, red, green, blue},
                                {black, black, white, blue, red},
                                {black, black, black, black, black},
                                {black, black, black, black, black}};
    for (int y = 0; y < 4; ++y)
        for (int x = 0; x < 5; ++x) expectNear(at(5 + 10 * x, 35 - 10 * y), wanted[y][x]);
    textures.removeSheet("sheet");
    EXPECT_FALSE(textures.frame("part.png"));
}

TEST_F(DrawTest, DepthEnlargesAwayFromTheMiddleOfTheScreen) {
    Node& map = put(make<Node>(), {100, 0, 640, 960}); // moved, as when the view looks at a card on its left
    put(make<ColorLayer>(red), {200, 460, 40, 40}, &map);
    map.setDepth(960 * std::sqrt(3) / 4); // half-way to the eye: twice as large
    // Distances from the middle at 320, 480 are doubled. The left edge stands at 100 + 200 = 300,
    // which is 20 to the left of it, and comes to 280; the lower edge goes from 460 to 440.
    const Rect box = map.children()[0]->worldBox();
    EXPECT_NEAR(box.x, 280, 1e-6);
    EXPECT_NEAR(box.y, 440, 1e-6);
    EXPECT_NEAR(box.width, 80, 1e-6);
    draw();
    expectNear(at(29, 45), red);
    expectNear(at(27, 45), black);
}

TEST_F(DrawTest, OpacityTintGreyAndBlending) {
    put(make<ColorLayer>(white), {0, 0, 320, 960});
    // Half red lies over white on the left and over black on the right. Usual blending gives 255,
    // 127, 127 and 128, 0, 0; adding leaves the white as it is.
    const Frame half = picture(1, 1, {{255, 0, 0, 128}});
    put(make<Sprite>(half), {0, 0, 640, 100});
    Ref<Sprite> glow = make<Sprite>(half);
    glow->setBlend(Blend::add);
    put(glow, {0, 100, 640, 100});
    Node& group = put(make<Node>(), {0, 200, 640, 100});
    group.setOpacity(128);
    put(make<ColorLayer>(green), {0, 0, 640, 100}, &group);
    Node& grey = put(make<Node>(), {320, 300, 320, 100});
    grey.setGrey(true);
    put(make<ColorLayer>(green), {0, 0, 320, 100}, &grey);
    draw();
    expectNear(at(10, 5), {255, 127, 127});
    expectNear(at(50, 5), {128, 0, 0});
    expectNear(at(10, 15), white);
    expectNear(at(50, 15), {128, 0, 0});
    expectNear(at(50, 25), {0, 128, 0});
    // Grey has equal channels, even when it is made from pure green.
    EXPECT_EQ(at(50, 35).r, at(50, 35).g);
}

TEST_F(DrawTest, ClipsAlsoWhereItsParentIsTurned) {
    Node& turned = put(make<Node>(), {320, 480, 0, 0});
    turned.setRotation(45);
    // A square of 200 around the turning point. Turned by 45 degrees its corners reach 141 units
    // up and sideways, so 120 straight up is inside, while 90 to the right and 90 up is outside.
    Node& clip = put(make<ClipNode>(), {-100, -100, 200, 200}, &turned);
    put(make<ColorLayer>(red), {-500, -500, 1500, 1500}, &clip);
    Node& upright = put(make<ClipNode>(), {0, 0, 100, 100});
    put(make<ColorLayer>(blue), {0, 0, 600, 50}, &upright);
    draw();
    expectNear(at(32, 48), red);
    expectNear(at(32, 60), red);   // the corner of the turned square
    expectNear(at(41, 57), black); // within its bounding box, outside of itself
    expectNear(at(5, 2), blue);
    expectNear(at(20, 2), black);
}

TEST_F(DrawTest, StencilsNestAndInvert) {
    // A hole in a cover, that itself shows only on a wider area; something clipped is drawn before.
    Node& clip = put(make<ClipNode>(), {0, 0, 50, 50});
    put(make<ColorLayer>(blue), {0, 0, 640, 960}, &clip);
    const auto shape = [](Rect box) {
        Ref<ColorLayer> layer = make<ColorLayer>(white, box.size());
        layer->setPosition(box.origin());
        return layer;
    };
    Node& area = put(make<StencilNode>(shape({100, 200, 400, 400})), {0, 0, 640, 960});
    // The second argument turns the stencil round: the cover shows everywhere but on the shape,
    // and still within the area around it.
    Node& cover = put(make<StencilNode>(shape({200, 300, 100, 100}), true), {0, 0, 640, 960}, &area);
    put(make<ColorLayer>(red), {0, 0, 640, 960}, &cover);
    // Added after the cover but bound to the area alone: the cover's hole must not last beyond its
    // own children.
    put(make<ColorLayer>(green), {400, 0, 50, 960}, &area);
    draw();
    expectNear(at(2, 2), blue);
    expectNear(at(15, 25), red);
    expectNear(at(25, 35), black);
    expectNear(at(42, 40), green);
    expectNear(at(42, 10), black);
    expectNear(at(55, 40), black);
}

TEST_F(DrawTest, RenderTexturesKeepEachStampAsItWasPlaced) {
    Ref<RenderTexture> mask = make<RenderTexture>(64, 64, white);
    Ref<Sprite> brush = make<Sprite>(picture(1, 1, {colors::clear}));
    // With this blending the clear brush takes the cover away where it is stamped, and the red
    // below shows through.
    brush->setBlend(Blend::mask);
    brush->setSize({10, 10});
    brush->setPosition({10, 50});
    mask->stamp(brush);
    // The same brush is changed between two stamps; the first must keep the place and size it had
    // when it was stamped.
    brush->setScale({3, 1});
    brush->setRotation(90);
    brush->setPosition({50, 20});
    mask->stamp(brush);
    put(make<ColorLayer>(red), {0, 0, 640, 640});
    put(make<Sprite>(Frame{mask->texture(), {0, 0, 64, 64}}), {0, 0, 640, 640});
    draw();
    expectNear(at(30, 30), white);
    expectNear(at(10, 50), red);
    // Three times as long and turned upright, the brush reaches from 5 to 35 around its middle at
    // 20, but isn't wider than before.
    expectNear(at(50, 32), red);
    expectNear(at(60, 20), white);
    mask->clear(colors::clear);
    draw();
    expectNear(at(30, 30), red);

    brush->setFrame(picture(1, 1, {green}));
    brush->setBlend(Blend::add);
    brush->setScale(10);
    mask->stamp(brush);
    draw();
    expectNear(at(50, 20), green); // light that was caught in a picture covers what lies below it
}

struct Faulty : Node {
    void draw(Canvas&) override { throw std::runtime_error("no such row"); }
};

TEST_F(DrawTest, AStampThatFailsIsLeftOutAlone) {
    const ExpectCrashes expected;
    const Ref<RenderTexture> painted = make<RenderTexture>(64, 64, white);
    const Ref<Node> turned = make<Node>();
    // The failure comes from a child within the stamp, so it strikes in the midst of the work. The
    // next stamp, the white ground and the scene around must come out as usual.
    turned->add(make<Faulty>());
    painted->stamp(turned);
    painted->stamp(make<ColorLayer>(blue, Size{32, 64}));
    put(make<ColorLayer>(red), {0, 0, 640, 960});
    put(make<Sprite>(Frame{painted->texture(), {0, 0, 64, 64}}), {0, 0, 640, 640});
    draw();
    expectNear(at(10, 80), red);
    expectNear(at(50, 10), white);
    expectNear(at(10, 10), blue);
}

TEST_F(DrawTest, AStampMayBeTheLastToHoldAnotherPicture) {
    const Ref<RenderTexture> painted = make<RenderTexture>(64, 64, white);
    struct Holder : Node {
        Ref<RenderTexture> other = make<RenderTexture>(64, 64, green);
    };
    // Nobody but the stamp can hold this node from here on. When it lets go, a second render
    // texture ends with it, and the first must not suffer.
    painted->stamp(make<Holder>());
    draw();
    put(make<Sprite>(Frame{painted->texture(), {0, 0, 64, 64}}), {0, 0, 640, 640});
    draw();
    expectNear(at(10, 10), white);
}

TEST_F(DrawTest, AFingerRubsTheCoverAwayAlongItsPath) {
    files::addSearchPath(folder);
    write("brush.png", 40, 40, std::vector<Color>(40 * 40, white));
    put(make<ColorLayer>(red), {0, 0, 640, 960});
    ErasableLayer& cover = scene->add(make<ErasableLayer>(make<ColorLayer>(blue, Size{400, 400}), "brush.png"));
    cover.setPosition({320, 480});
    // The cover spans 120 to 520 across and 280 to 680 upwards, and the points are given in the
    // scene's units. The path in between must be rubbed as well, not just its two ends.
    cover.rub({200, 400}, {320, 520}); // upwards to the right
    draw();
    expectNear(at(26, 46), red);
    expectNear(at(20, 40), red);
    expectNear(at(20, 52), blue);
    expectNear(at(40, 54), blue);
    expectNear(at(10, 46), red);
}

TEST_F(DrawTest, TextsShowOnEveryScreenThatOpens) {
    for (int round = 0; round < 2; ++round) {
        // Each round has a new app; characters that were drawn for the former screen must not be
        // counted on.
        open(320, 480);
        Label& label = scene->add(make<Label>("桃园结义", 100));
        label.setPosition({320, 480});
        draw();
        EXPECT_GT(brightPixels(), 1000);
        expectNear(at(2, 240), black);
    }
}

TEST_F(DrawTest, ABrokenPictureShowsAndIsLoggedOnce) {
    files::addSearchPath(folder);
    files::write(folder / "broken.png", "no picture");
    const int before = logs::warningCount();
    // The frame isn't empty although the file can't be read, and asking again adds no second
    // warning. A name that leads out of the folder gets an empty frame.
    EXPECT_TRUE(textures.frame("broken.png"));
    textures.frame("broken.png");
    EXPECT_EQ(logs::warningCount(), before + 1);
    EXPECT_FALSE(textures.frame("../broken.png"));
}

TEST_F(DrawTest, WhatIsMissingIsMadeUntilItsFileIsThere) {
    // Makes a picture of 3 x 3 pixels while the file to come has 1 x 1, so the size tells which of
    // the two was taken.
    struct : Missing {
        bool exists(std::string_view name) override { return name == "late.png"; }
        Frame picture(std::string_view name) override {
            return exists(name) ? DrawTest::picture(3, 3, std::vector<Color>(9, red)) : Frame{};
        }
    } maker;
    files::addSearchPath(folder);
    setMissing(&maker);
    EXPECT_TRUE(resourceExists("late.png"));
    EXPECT_EQ(textures.frame("late.png").size(), (Size{3, 3}));
    EXPECT_FALSE(resourceExists("never.png"));
    write("late.png", 1, 1, {blue});
    files::addSearchPath(folder, true); // as an update does
    // Without this the made picture would still be kept under its name.
    textures.reset();
    EXPECT_EQ(textures.frame("late.png").size(), (Size{1, 1}));
    // The maker is a local object and must not be asked after this test.
    setMissing(nullptr);
    EXPECT_FALSE(textures.frame("never.png"));
}

TEST_F(DrawTest, AProgramThatDoesNotCompileLeavesThePictureAsUsual) {
    Ref<Sprite> plain = make<Sprite>(picture(1, 1, {red}));
    plain->setProgram(make<Program>("", "void main() { nonsense }"));
    put(plain, {0, 0, 320, 960});
    Ref<Sprite> tinted = make<Sprite>(picture(1, 1, {red}));
    Ref<Program> own = make<Program>("", R"(
precision mediump float;
uniform sampler2D u_texture;
uniform vec4 u_wanted;
varying vec2 v_texCoord;
void main() { gl_FragColor = u_wanted * texture2D(u_texture, v_texCoord).r; })");
    // The picture's red channel is 1, so the product is the wanted colour itself: green shows only
    // if the program and its value are in use.
    own->set("u_wanted", green);
    tinted->setProgram(own);
    put(tinted, {320, 0, 320, 960});
    draw();
    expectNear(at(10, 50), red);
    expectNear(at(50, 50), green);
}

TEST_F(DrawTest, AScreenFullOfSmallPicturesAndTextsTakesFewCalls) {
    files::addSearchPath(folder);
    for (int i = 0; i < 8; ++i)
        ASSERT_TRUE(app->canvas()->save((folder / ("icon" + std::to_string(i) + ".png")).string()));
    for (int i = 0; i < 200; ++i) {
        const Ref<Sprite> icon = make<Sprite>("icon" + std::to_string(i % 8) + ".png");
        // Usual and adding pictures, texts and plain colours alternate, and still none of these
        // changes may cost a call of its own.
        if (i % 7 == 0) icon->setBlend(Blend::add);
        put(icon, {i * 3.0, i * 4.0, 30, 30});
        scene->add(make<Label>(std::to_string(i), 20)).setPosition({i * 3.0, i * 4.0});
        if (i % 10 == 0) put(make<ColorLayer>(red), {i * 3.0, i * 4.0, 5, 5});
    }
    draw();
    EXPECT_LE(app->canvas()->drawCalls(), 2);
}

// A red pixel that somebody beside the game makes as soon as he may.
struct LatePixel {
    LatePixel()
        : pixels(ahead::begin([may = begin.get_future().share()] {
              may.wait_for(std::chrono::seconds(20)); // whoever waits for it in vain goes on
              return std::string("\xFF\0\0\xFF", 4);
          })) {}
    Frame frame() const { return {make<Texture>(1, 1, pixels), {0, 0, 1, 1}}; }
    // Waits until the bytes are there, so that the next draw surely finds them. It may be called
    // once, since a promise takes one value.
    void finish() {
        begin.set_value();
        while (!pixels.areReady()) std::this_thread::yield();
    }
    // Must stand before pixels, whose initializer already takes its future.
    std::promise<void> begin;
    ahead::Bytes pixels;
};

TEST_F(DrawTest, APictureThatIsStillMadeIsLeftOutUntilItIsThere) {
    put(make<ColorLayer>(green), {0, 0, 640, 960});
    draw(); // plain colours have their page from now on
    const ahead::Workers workers(1);
    LatePixel late;
    put(make<Sprite>(late.frame()), {0, 0, 320, 960});
    draw();
    expectNear(at(10, 50), green);
    late.finish();
    draw();
    expectNear(at(10, 50), red);
}

TEST_F(DrawTest, APictureThatNobodyShowsLeavesItsPlaceToTheNext) {
    std::promise<void> begin;
    const ahead::Workers workers(2);
    Frame gone = atlas.place(1, 1, [may = begin.get_future().share()] {
        may.wait_for(std::chrono::seconds(20));
        return std::string("\xFF\0\0\xFF", 4);
    });
    const Rect place = gone.source;
    // The maker may still be waiting, yet the place on the page is free at once. Its red must not
    // come over the green that is put there next.
    gone = {};
    const Frame next = picture(1, 1, {green});
    EXPECT_EQ(next.source, place);
    put(make<Sprite>(next), {0, 0, 640, 960});
    // Draws before each look; after 500 rounds it gives up and leaves the verdict to the check
    // below.
    for (int i = 0; i < 500 && (draw(), at(10, 50).g == 0); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    expectNear(at(10, 50), green); // it waits for nobody
    // Lets the first maker end now instead of after its 20 seconds.
    begin.set_value();
}

TEST_F(DrawTest, LargePicturesComeToTheCardBesideTheGame) {
    const ahead::Workers workers(1);
    // Nearly two million bytes for this picture, and as many for the painted one beside it.
    const Ref<Texture> whole = make<Texture>(700, 700, std::string(4 * 700 * 700, '\xFF'));
    const Ref<RenderTexture> painted = make<RenderTexture>(700, 700, red);
    put(make<Sprite>(Frame{whole, {0, 0, 700, 700}}), {0, 0, 320, 960});
    put(make<Sprite>(Frame{painted->texture(), {0, 0, 700, 700}}), {320, 0, 320, 960});
    draw();
    // The first draw leaves both out instead of holding up the game; the loop then gives them up
    // to 6000 further draws.
    EXPECT_EQ(at(10, 50).r + at(50, 50).r, 0) << "nobody waits for them";
    for (int i = 0; i < 6000 && (at(10, 50).r == 0 || at(50, 50).r == 0); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        draw();
    }
    expectNear(at(10, 50), white);
    expectNear(at(50, 50), red);
}

TEST_F(DrawTest, APictureThatCantBeMadeStaysClear) {
    put(make<ColorLayer>(green), {0, 0, 640, 960});
    draw(); // plain colours have their page from now on
    const ahead::Workers workers(1);
    // The count starts at zero so that the two failures below can be told by it.
    logs::reset();
    for (const int side : {20, 700}) { // on a page, and by itself
        const Frame frame = atlas.place(side, side, []() -> std::string { throw std::runtime_error("no brush"); });
        put(make<Sprite>(frame), {side < 100 ? 0.0 : 320.0, 0, 320, 960});
    }
    for (int i = 0; i < 500 && logs::warningCount() < 2; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        draw();
        frame();
    }
    EXPECT_EQ(logs::warningCount(), 2);
    draw();
    expectNear(at(10, 50), green);
    expectNear(at(50, 50), green);
}

// Twenty clips go into a single call. The content is larger than its clip on all sides, and the
// gap between two rows and the space to the right must stay black.
TEST_F(DrawTest, ClippedRowsCostNoCallsOfTheirOwn) {
    for (int i = 0; i < 20; ++i) {
        Node& clip = put(make<ClipNode>(), {0, i * 40.0, 100, 20});
        put(make<ColorLayer>(red), {-50, -50, 300, 200}, &clip);
    }
    draw();
    EXPECT_EQ(app->canvas()->drawCalls(), 1);
    expectNear(at(5, 5), red);
    expectNear(at(5, 7), black);
    expectNear(at(15, 5), black);
}

TEST_F(DrawTest, WhatComesShowsWithItsPicturesAndTouchesWaitForIt) {
    put(make<ColorLayer>(green), {0, 0, 640, 960});
    draw();
    const ahead::Workers workers(1);
    // In the first round the picture is ready before the director's patience ends, in the second
    // it isn't and the scene comes without it.
    for (const bool isInTime : {true, false}) {
        put(make<ColorLayer>(green), {0, 0, 640, 960});
        LatePixel late;
        int touches = 0;
        const Ref<Scene> next = make<Scene>();
        put(make<ColorLayer>(blue), {0, 0, 640, 960}, next.get());
        put(make<Sprite>(late.frame()), {0, 0, 320, 960}, next.get());
        next->listenTouch({.began = [&touches](const Touch&) { return ++touches > 0; }});
        director.replace(next);
        // Unlike draw(), this hands the director time and canvas together, so it can weigh how
        // long it has kept the old scene.
        const auto show = [this](double seconds) {
            director.frame(seconds, app->canvas());
            shown = app->canvas()->pixels();
        };
        show(0.1);
        Node& dialogue = put(make<ColorLayer>(blue), {320, 0, 320, 960}, next.get());
        director.reveal(Ref<Node>(&dialogue), next); // lets its scene in no sooner
        // The finger comes while the old scene still shows. The touch is kept and reaches the new
        // scene once, after that has appeared.
        director.touchBegan({10, 10});
        show(0.1);
        expectNear(at(50, 50), green);
        EXPECT_EQ(touches, 0);
        if (isInTime) late.finish();
        show(0.3);
        expectNear(at(50, 50), blue);
        // Without its picture the left half shows the blue that lies below.
        expectNear(at(10, 50), isInTime ? red : blue);
        show(0.1);
        EXPECT_EQ(touches, 1);
        // Frees the worker, which would otherwise wait on for the picture.
        if (!isInTime) late.finish();
        // put() builds on this member, so the next round starts from the scene that is now
        // running.
        scene = next;
    }
}

TEST_F(DrawTest, WhoSpeaksOnAPageShowsWithIt) {
    const Ref<Node> before(&put(make<ColorLayer>(green), {0, 0, 640, 960}));
    draw();
    const ahead::Workers workers(1);
    LatePixel late;
    const Ref<Node> page(&put(make<Sprite>(late.frame()), {0, 0, 640, 960})),
        dialogue(&put(make<ColorLayer>(blue), {320, 0, 320, 960}));
    // The page waits for its picture, with the green one left in view. The dialogue has all it
    // needs but must not show alone: its half stays green until the page comes.
    director.reveal(page, before);
    director.reveal(dialogue, scene);
    draw();
    expectNear(at(50, 50), green);
    late.finish();
    draw();
    expectNear(at(10, 50), red);
    expectNear(at(50, 50), blue);
}

struct CountedRow : Widget {
    void draw(Canvas&) override { ++drawn; }
    int drawn = 0;
};

TEST_F(DrawTest, AListDrawsTheRowsInView) {
    auto& list = dynamic_cast<ListView&>(put(make<ListView>(), {0, 0, 640, 900}));
    const auto fill = [&list](int rows) {
        list.clear();
        for (int i = 0; i < rows; ++i) {
            const Ref<CountedRow> row = make<CountedRow>();
            row->setSize({600, 90});
            list.append(row);
        }
    };
    const auto drawn = [&](int row) { return dynamic_cast<CountedRow&>(list.row(row)).drawn; };
    // One list longer than the view and one shorter.
    for (const int rows : {100, 5}) {
        fill(rows);
        draw(); // before anybody has asked where they stand
        EXPECT_EQ(drawn(0), 1);
        EXPECT_EQ(drawn(4), 1);
    }
    fill(100);
    draw();
    // The view is 900 high and a row 90, so about ten rows are in it and row 30 is far below.
    EXPECT_EQ(drawn(30), 0);
    EXPECT_TRUE(list.row(30).isVisible()) << "only left out";
    list.jumpToPercent(100);
    draw();
    // Still the one time from before the jump: at the end of the list the first row is out of
    // view.
    EXPECT_EQ(drawn(0), 1);
    EXPECT_EQ(drawn(99), 1);
}

TEST_F(DrawTest, PicturesStandInALineOfText) {
    files::addSearchPath(folder);
    write("coin.png", 2, 4, std::vector<Color>(8, red));
    Ref<Label> label = make<Label>("", TextStyle{.size = 200, .lineHeight = 200});
    label->setRuns({{"桃", green}, {"", {}, "coin.png"}, {" ", green}});
    const double before = Label("桃", label->style()).size().width;
    // The coin is lower than the line and keeps its own width of 2.
    EXPECT_EQ(label->size().width, before + std::ceil(2 + Label(" ", label->style()).size().width));
    write("tall.png", 200, 400, std::vector<Color>(80000, red));
    label->setRuns({{"桃", green}, {"", {}, "tall.png"}});
    // 200 x 400 shrinks to the line's height of 200 and so to a width of 100.
    EXPECT_EQ(label->size(), (Size{before + 100, 200})) << "no higher than the line";
    put(label, {0, 0, 300, 200});
    draw();
    expectNear(at(21, 1), red);
    expectNear(at(29, 18), red);
    expectNear(at(31, 10), black);
}

TEST_F(DrawTest, AFontMayBeAPictureOfItsCharacters) {
    files::addSearchPath(folder);
    write("marks.png", 3, 2, {red, red, green, red, red, green});
    files::write(folder / "marks.fnt", R"(info face="marks" size=3
common lineHeight=4 base=3 scaleW=3 scaleH=2 pages=1
page id=0 file="marks.png"
char id=43 x=0 y=0 width=2 height=2 xoffset=0 yoffset=1 xadvance=2 page=0
char id=49 x=2 y=0 width=1 height=2 xoffset=1 yoffset=1 xadvance=2 page=0)");
    Label& label = scene->add(make<Label>("+1", TextStyle{.font = "marks.fnt", .size = 400}));
    // The line of 4 is stretched to 400, so one unit of the font is 100 here. Two characters that
    // advance by 2 make the width of 400.
    EXPECT_EQ(label.size(), (Size{400, 400}));
    label.setAnchor({0, 0});
    draw();
    expectNear(at(5, 20), red);
    // The second character starts at 200 and its offset of 1 moves it to 300, which leaves the gap
    // that is checked next. The offset from the top likewise leaves 100 free above and below.
    expectNear(at(35, 20), green);
    expectNear(at(25, 20), black);
    expectNear(at(5, 5), black);
    expectNear(at(5, 35), black);
}

TEST(Texts, BreakWhereChineseAndLatinMay) {
    const struct {
        const char* text;
        // Five characters of 20 fill the width of 100. The full stop gets no room beyond it, an
        // empty line counts, an empty text still has one line, and a Latin word that is too long
        // is broken within.
        int lines;
    } cases[] = {{"", 1},
                 {"一二三四五", 1},
                 {"一二三四五六", 2},
                 {"一二三四五。", 2},
                 {"一\n\n二", 3},
                 {"Wwwwwwwwwwwwwwwwwwwwwwww", 5}};
    for (const auto& one : cases) {
        const Label label(one.text, TextStyle{.size = 20, .wrapWidth = 100});
        EXPECT_EQ(label.lineCount(), one.lines) << one.text;
        EXPECT_LE(label.size().width, 121) << one.text;
    }
}

TEST_F(DrawTest, WhatCanBeTappedGivesWayUnlessItSpansTheScreen) {
    // The screen is 640 wide. While a finger is down the narrower panel draws back from the left
    // edge, and the one that spans the screen must stay, or a gap would open beside it.
    for (const double width : {600.0, 640.0}) {
        const auto panel = make<Panel>();
        panel->setBackground({200, 0, 0});
        panel->onTap([] {});
        put(panel, {0, 100, width, 600});
        draw();
        EXPECT_EQ(at(0, 40), Color(200, 0, 0));
        director.touchBegan({300, 400});
        frame();
        draw();
        EXPECT_EQ(at(0, 40) == Color(200, 0, 0), width == 640) << width;
        director.touchEnded({300, 400});
        // Taken out before the next width is tried, since it would show through beneath.
        panel->removeFromParent();
        frame();
    }
}

TEST(Texts, KeepBlanksAndMeasureWithoutAScreen) {
    const TextStyle style{.size = 20};
    const double word = Label("关羽", style).size().width;
    // Two characters of 20 each, measured without an app. Blanks at the start and an outline must
    // add to that width.
    EXPECT_EQ(word, 40);
    EXPECT_GT(Label("        关羽", style).size().width, word + 30);
    EXPECT_GT(Label("关羽", TextStyle{.size = 20, .outline = 2}).size().width, word);
}

} // namespace
