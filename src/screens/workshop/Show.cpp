#include "screens/workshop/Show.h"

#include "engine/scene/Action.h"
#include "engine/scene/Director.h"

#include <cmath>
#include <numbers>
#include <utility>

void Show::onEnter() {
    if (std::exchange(hasBegun_, true)) return;
    scene_ = dynamic_cast<BaseScene*>(director.running());
    if (scene_) scene_->claimTouches();
    begin();
}

void Show::onCleanup() {
    if (scene_) scene_->releaseTouches();
    scene_ = nullptr;
    for (const char* file : {sparks, lights}) armatureFiles.remove(file);
}

void Show::end() {
    const auto ended = std::exchange(ended_, {});
    removeFromParent();
    if (ended) ended();
}

Widget& Show::copyOf(const Widget& part) {
    Widget& copy = add(part.clone());
    copy.place() = {};
    copy.setSize(part.size());
    copy.setAnchor({0.5, 0.5});
    copy.setPosition(centreOf(part));
    copy.setScale(part.worldBox().width / part.size().width);
    return copy;
}

Armature& Show::light(std::string_view file, std::string_view movement, Vec2 point, std::function<void()> played) {
    Armature& light = add(makeArmature(file));
    light.setPosition(point);
    light.onComplete([&light, played = std::move(played)] {
        light.run(sequence({delay(0.01), removeSelf()}));
        if (played) played();
    });
    light.play(movement);
    return light;
}

void Show::spark(Vec2 from, Vec2 to, std::function<void()> arrived) {
    const Vec2 way = to - from;
    Armature& spark = add(makeArmature(sparks));
    spark.setPosition(from);
    spark.setRotation(std::atan2(way.x, way.y) * 180 / std::numbers::pi);
    spark.play("ue008_2");
    spark.run(sequence({moveTo(1.0 / 6, to), call([arrived = std::move(arrived)] {
                            if (arrived) arrived();
                        }),
                        removeSelf()}));
}
