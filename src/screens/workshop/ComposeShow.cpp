/*
 * Plays the making of a hero as a chain of timed steps: begin fades the card out and lights the
 * parts, fly sends sparks from them to the card, and appear brings the card back. From there the
 * frame events of the light set the pace of the card's growth, its name and the flash. A second
 * after that light is over, end is called.
 */
#include "core/gameAudio.h"
#include "engine/scene/Action.h"
#include "screens/workshop/Show.h"
#include "screens/workshop/shows.h"

#include <map>
#include <utility>

namespace {

class ComposeShow : public Show {
public:
    // The card's own scale is kept, because the steps below are factors of it and not absolute
    // sizes.
    ComposeShow(const std::vector<Weak<Widget>>& parts, Widget& card, std::function<void()> ended)
        : Show(std::move(ended)), parts_(parts), card_(&card), size_(card.scale().x) {}

private:
    void begin() override {
        gameAudio.stopSound();
        gameAudio.playSoundKey("UE018");
        card_->run(fadeOut(1.0 / 6));
        for (const Weak<Widget>& part : parts_) light(sparks, "ue008_1", centreOf(*part));
        after(0.5, [this] { fly(); });
    }

    void fly() {
        const Vec2 target = centreOf(*card_);
        for (const Weak<Widget>& part : parts_) {
            part->setVisible(false);
            spark(centreOf(*part), target);
        }
        after(1.0 / 6, [this] { appear(); });
    }

    void appear() {
        // The function given here runs when the light is over and puts the card at its own size at
        // once, whatever the last event left. The one in onEvent runs during the light.
        light(sparks, "ue008_3", centreOf(*card_), [this] {
            showName(true);
            scaleCard(1, 0);
            after(1, [this] { end(); });
        }).onEvent([this](const std::string& event) {
            if (event == "frame_01") card_->setScale(0.6 * size_);
            if (event == "frame_08") flash();
            if (event == "frame_01" || event == "frame_10") showName(event == "frame_10"); // once the card rests
            // For each event the factor to reach and the seconds it takes. At frame_01 the card is
            // first set to 0.6 and then grows to 1.6 within a third of a second. Events that
            // aren't listed leave the scale alone.
            static const std::map<std::string, std::pair<double, double>> steps{
                {"frame_01", {1.6, 1.0 / 3}}, {"frame_04", {1.7, 1.0 / 6}},   {"frame_06", {0.9, 1.0 / 12}},
                {"frame_08", {1, 1.0 / 12}},  {"frame_09", {0.95, 1.0 / 12}}, {"frame_10", {1, 1.0 / 12}}};
            if (const auto step = steps.find(event); step != steps.end())
                scaleCard(step->second.first, step->second.second);
        });
    }

    void showName(bool on) { card_->get<Widget>("pl_mingzi").setVisible(on); }

    void scaleCard(double scale, double seconds) {
        // A step may come before the last has ended, and two scalings would pull at the card
        // together. Full opacity is needed since begin has faded the card out.
        card_->stopActions();
        card_->setOpacity(255);
        card_->run(scaleTo(seconds, scale * size_));
    }

    // Works on a copy, which grows, fades and removes itself, so the card's own scaling goes on
    // undisturbed. A picture that the card lacks is passed over.
    void flash() {
        Widget& shine = copyOf(*card_);
        for (const char* part : {"img_renwu", "img_biankuang"})
            if (Image* picture = shine.find<Image>(part)) picture->setBlend(Blend::add);
        shine.setOpacity(125);
        const double size = shine.scale().x;
        shine.run(
            sequence({scaleTo(0.2, 1.4 * size), spawn({scaleTo(0.25, 1.55 * size), fadeOut(0.25)}), removeSelf()}));
    }

    std::vector<Weak<Widget>> parts_;
    Weak<Widget> card_;
    double size_;
};

} // namespace

Ref<Node> makeComposeShow(const std::vector<Weak<Widget>>& parts, Widget& card, std::function<void()> ended) {
    return make<ComposeShow>(parts, card, std::move(ended));
}
