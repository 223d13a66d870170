/*
 * Builds the moving scenery of a battlefield, each kind as a node that drives itself once it is
 * added. A table looked up by the map's name picks the picture, and a name without a row gives
 * null, which the caller has to expect. Clouds and the river move in update handlers by unscaled
 * time, while petals run actions that start themselves again, so nothing here has to be called
 * afterwards.
 */
#include "battle/field/cloudModel.h"

#include "engine/base/random.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>
#include <string>

namespace {

constexpr const char* folder = "res/fight/scene/top/";

struct Drift { // clouds are small and quick, fog is large and slow
    std::string_view map;
    const char* picture;
    double smallest, largest, slowest, fastest;
};
constexpr Drift _mapTopCloudAnimRes[] = {
    {"n02", "cloud", 0.4, 0.8, 0.5, 0.9},
    {"n03", "fog", 0.8, 1.2, 0.2, 0.5},
    {"n04", "fog", 0.8, 1.2, 0.2, 0.5},
    {"n06", "haze", 0.8, 1.2, 0.2, 0.5},
};
// Names are compared whole, so n06_02 gets embers but not the haze of n06.
constexpr std::pair<std::string_view, const char*> _mapTopFlowerAnimRes[] = {
    {"n01", "petal"}, {"n05", "leaf"}, {"n06_02", "ember"}};

double between(double low, double high) { return low + (high - low) * chance::fraction(); }

// Down along a curve, and again from above.
void fall(Node& petal, double from) {
    const Size screen = director.visibleSize();
    const auto anywhere = [&screen](double beyond) { return between(-beyond, screen.width + beyond); };
    constexpr double end = -200;
    // From 1000 the way down is 1200 and a third is 400, so the curve is drawn towards heights 800
    // and 400 before it ends at -200.
    const double third = (from - end) / 3;
    petal.setPosition({anywhere(300), from});
    petal.run(
        sequence({bezierTo(between(3, 8), {anywhere(300), 2 * third}, {anywhere(300), third}, {anywhere(400), end}),
                  call([&petal, top = screen.height] { fall(petal, top + between(1, 200)); })}));
}

} // namespace

Ref<Node> cloudModel::overMap(std::string_view sceneMap, double totalMapHeight) {
    const auto row = std::ranges::find(_mapTopCloudAnimRes, sceneMap, &Drift::map);
    if (row == std::end(_mapTopCloudAnimRes)) return nullptr;
    constexpr int count = 10;
    constexpr double beyond = 500; // the screen's edges, where they turn
    Ref<Node> layer = make<Node>();
    std::vector<double> speeds;
    for (int i = 0; i < count; ++i) {
        Sprite& cloud = layer->add(make<Sprite>(folder + std::string(row->picture) + ".png"));
        cloud.setOpacity(180);
        cloud.setScale(between(row->smallest, row->largest));
        cloud.setPosition({between(-200, Director::designWidth + 200), between(1, totalMapHeight)});
        speeds.push_back(between(row->slowest, row->fastest) * (chance::between(0, 1) ? 1 : -1));
    }
    // The handler belongs to the layer, so it takes a plain pointer; a Ref would have the layer
    // hold itself. speeds[i] goes with child i, so the clouds have to stay the layer's first
    // children, in this order.
    layer->onUpdate([layer = layer.get(), speeds](double) mutable { // at its own pace, however fast the battle goes
        for (std::size_t i = 0; i < speeds.size(); ++i) {
            Node& cloud = *layer->children()[i];
            cloud.setX(cloud.position().x + speeds[i] * director.unscaledSeconds() * 60);
            // Each way is tested against the edge it leads to, so a cloud that has just turned,
            // still beyond the edge, isn't turned back again.
            const bool isPast =
                speeds[i] > 0 ? cloud.position().x > Director::designWidth + beyond : cloud.position().x < -beyond;
            if (isPast) speeds[i] = -speeds[i];
        }
    });
    return layer;
}

Ref<Node> cloudModel::overScreen(std::string_view sceneMap) {
    const auto row = std::ranges::find(_mapTopFlowerAnimRes, sceneMap, [](const auto& one) { return one.first; });
    if (row == std::end(_mapTopFlowerAnimRes)) return nullptr;
    constexpr int count = 16;
    Ref<Node> layer = make<Node>();
    for (int i = 0; i < count; ++i) {
        Sprite& petal = layer->add(make<Sprite>(folder + std::string(row->second) + ".png"));
        petal.setScale(between(0.6, 1.2));
        petal.setOpacity(between(180, 255));
        petal.run(forever(rotateBy(between(2, 5), chance::between(0, 1) ? 360 : -360)));
        // Different heights at the start keep the petals from coming down in one row.
        fall(petal, between(-50, director.visibleSize().height + 1000));
    }
    return layer;
}

Ref<Node> cloudModel::underMap(std::string_view sceneMap) {
    constexpr std::pair<std::string_view, const char*> _mapBgAnimRes[] = {{"n04", "res/fight/scene/below/river.png"}};
    const auto row = std::ranges::find(_mapBgAnimRes, sceneMap, [](const auto& one) { return one.first; });
    if (row == std::end(_mapBgAnimRes)) return nullptr;
    const Size screen = director.visibleSize();
    Ref<Sprite> river = make<Sprite>(row->second);
    river->setPosition({screen.width / 2, screen.height / 2});
    river->onUpdate([river = river.get(), screen, way = 0.0](double) mutable {
        constexpr double speed = 60;
        // The offset starts again at the picture's height: at 600 that is after 600 / 60 = 10
        // seconds.
        way = std::fmod(way + director.unscaledSeconds() * speed, river->frame().size().height);
        river->setSource({0, -way, screen.width, screen.height});
    });
    return river;
}
