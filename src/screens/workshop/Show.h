#pragma once

#include "core/BaseScene.h"
#include "engine/anim/Armature.h"
#include "engine/ui/Widget.h"

#include <functional>
#include <string_view>

// The lights after a success in the workshop. The player's fingers rest until the show ends; then `ended` is called,
// once, whatever animation may have been missing. A show that is taken away with its page calls nobody.
class Show : public Node {
public:
    explicit Show(std::function<void()> ended) : ended_(std::move(ended)) {}
    void onEnter() override;
    void onCleanup() override;

protected:
    static constexpr const char *sparks = "res/animation/com/ue008.ExportJson",
                                *lights = "res/animation/cardUp/ue013.ExportJson";

    virtual void begin() = 0;
    void end();

    Vec2 centreOf(const Node& part) const { return toLocal(part.worldBox().centre()); }
    Widget& copyOf(const Widget& part); // where it stands, and as large
    // Plays once and goes, then calls.
    Armature& light(std::string_view file, std::string_view movement, Vec2 point, std::function<void()> played = {});
    void spark(Vec2 from, Vec2 to, std::function<void()> arrived = {});

private:
    Weak<BaseScene> scene_;
    std::function<void()> ended_;
    bool hasBegun_ = false;
};
