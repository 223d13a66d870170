#include "core/Layers.h"
#include "core/gameAudio.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "screens/workshop/Show.h"
#include "screens/workshop/shows.h"

#include <utility>

namespace {

class EvolveShow : public Show {
public:
    EvolveShow(Growth growth, std::function<void()> ended) : Show(std::move(ended)), growth_(std::move(growth)) {}

private:
    void begin() override {
        after(0.5, [] {
            gameAudio.stopSound();
            gameAudio.playSoundKey("UE019");
        });
        for (const Weak<Widget>& material : growth_.materials) {
            const Vec2 from = centreOf(*material);
            if (growth_.isRed) light(sparks, "ue008_1", from);
            after(growth_.isRed ? 0.5 : 1.0 / 3, [this, from] { spark(from, centreOf(*growth_.before)); });
        }
        const Node& first = growth_.materials.empty() ? *growth_.before : *growth_.materials.front();
        Armature& clock = light(lights, "ue013_01", centreOf(first), [this] { shine(); });
        clock.setVisible(!growth_.isRed);
        after(1.0 / 3, [clock = Weak<Armature>(&clock)] {
            if (clock) clock->setVisible(false); // the spark has left
        });
        clock.onEvent([this](const std::string& event) {
            if (event == "fram_01") shine();
            if (event == "fram_02") whiten(255);
            if (event == "fram_03") whiten(125);
            if (event == "fram_04") endWhite();
        });
    }

    void whiten(double opacity) { // the whole screen
        if (!white_) {
            Ref<Panel> white = make<Panel>();
            white->setBackground(colors::white);
            white->setAnchor({0, 0});
            white->setSize(director.visibleSize());
            white_ = &director.running()->add(white, Layers::toast);
        }
        white_->setOpacity(opacity);
    }
    void endWhite() const {
        if (white_) white_->removeFromParent();
    }
    void onCleanup() override {
        endWhite();
        Show::onCleanup();
    }

    void shine() { // the one who has grown
        if (std::exchange(hasShone_, true)) return;
        light(lights, "ue013_02", centreOf(*growth_.before), [this] {
            slide();
        }).onEvent([this](const std::string& event) {
            if (event == "frame_02") slide();
        });
    }

    // A trail of copies slides over to the better card.
    void slide() {
        if (std::exchange(hasSlid_, true)) return;
        constexpr int copies = 4;
        const Vec2 from = centreOf(*growth_.before), to = centreOf(*growth_.after);
        for (int i = copies - 1; i >= 0; --i) {
            Widget& ghost = copyOf(*growth_.before);
            ghost.setOpacity(255 - 51 * i);
            ghost.run(sequence({delay(i / 12.0), moveTo(0.2, to)}));
            ghost.run(sequence({delay(0.2), removeSelf()})); // with the first who arrives
        }
        growth_.before->setOpacity(0);
        light(lights, "ue013_03", (from + to) * 0.5);
        after(0.15, [this] { rise(); });
    }

    void rise() {
        Widget& card = *growth_.after;
        const double size = card.scale().x;
        card.setOpacity(255);
        card.run(sequence({scaleTo(0.25, size * 4 / 3), scaleTo(1.0 / 6, size * 5 / 6), scaleTo(1.0 / 12, size)}));
        Widget& glow = copyOf(card); // of his picture and its frame alone
        for (const Ref<Node>& part : glow.get<Image>("img_renwu").parent()->children()) {
            part->setVisible(part->name == "img_renwu" || part->name == "img_biankuang");
            if (auto* picture = dynamic_cast<Image*>(part.get())) picture->setBlend(Blend::add);
        }
        glow.setOpacity(0);
        glow.run(sequence({spawn({fadeIn(1.0 / 6), scaleTo(1.0 / 6, glow.scale().x * 1.5)}),
                           spawn({fadeOut(5.0 / 12), scaleTo(5.0 / 12, glow.scale().x * 2)}), removeSelf()}));
        after(0.9, [this] { end(); });
    }

    Growth growth_;
    Weak<Widget> white_;
    bool hasShone_ = false, hasSlid_ = false;
};

} // namespace

Ref<Node> makeEvolveShow(const Growth& growth, std::function<void()> ended) {
    return make<EvolveShow>(growth, std::move(ended));
}
