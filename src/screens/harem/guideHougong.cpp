/*
 * Sets three cards on a ring whose whole state is one angle. A drag, the glide after it and the
 * opening turn all go through turnTo(), which places the cards and notes in chosen_ who is in
 * front. choose() sends that one to the server; the answer shows the reveal, and closing it leads
 * on.
 */
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/hardCoded.h"
#include "core/pages.h"
#include "engine/scene/Touch.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "model/messages/harem.h"
#include "model/reveals.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

#include <array>
#include <cmath>
#include <numbers>

namespace {

constexpr double third = 2 * std::numbers::pi / 3;

} // namespace

// The first visit to the harem. Three beauties stand on a ring that a finger turns; the one in front joins the player,
// and leads on into the harem.
class guideHougong : public Screen {
public:
    guideHougong() : Screen("res/gui/daochu/hougong_xuanzemeizi.json"), ring_(get<Widget>("pl_cards")) {
        for (std::size_t i = 0; i < cards_.size(); ++i)
            cards_[i] = &ring_.add(getBigCardNode(getCardForID(firstBeauties[i]), 0));
        button("btn_choose", [this] { choose(); });
        ring_.listenTouch( // wherever the finger lies
            {.began =
                 [this](const Touch&) {
                     // A glide still under way would go on setting the angle against the finger.
                     ring_.stopActions();
                     return true;
                 },
             .moved = [this](const Touch& touch) { turnTo(angle_ + turnOf(touch.point.x - touch.previous.x)); },
             .ended = [this](const Touch&) { settle(); }});
        // Starts a third of a round back, with the second card in front, and glides to the first.
        turnTo(-third);
        glideTo(0);
    }

private:
    // A drag of 200 turns the ring by 45 degrees, in radians.
    static double turnOf(double way) { return way * 45 / 200 * std::numbers::pi / 180; }

    void turnTo(double angle) {
        angle_ = angle;
        for (std::size_t i = 0; i < cards_.size(); ++i) {
            const double at = angle + double(i) * third, nearness = std::cos(at);
            // In front the cosine is 1 and scale is 240 / 280 * 1.1, about 0.94; the two others,
            // at -0.5, get about 0.46. Size, depth and brightness follow from it, so the front
            // card covers its neighbours and is the lightest.
            const double scale = 240 / (480 - 200 * nearness) * 1.1;
            Widget& card = *cards_[i];
            card.setAnchor({0.5, 0.5});
            card.setPosition({ring_.size().width / 2 + 240 * std::sin(at), ring_.size().height / 2});
            card.setScale(scale * 1.35);
            card.setZ(int(100 * scale));
            const auto light = std::uint8_t(255 * std::min(scale, 1.0));
            card.setColor({light, light, light});
        }
        const int front = inFront();
        // chosen_ starts at -1, so the first call writes the text too; after that it is written
        // just when another comes to the front.
        if (std::exchange(chosen_, front) != front)
            says("lbl_about", hardCoded("hougongGuide" + std::to_string(front + 1)));
    }
    int inFront() const {
        int best = 0;
        for (int i = 1; i < int(cards_.size()); ++i)
            if (std::cos(angle_ + i * third) > std::cos(angle_ + best * third)) best = i;
        return best;
    }

    // Rounds to whole thirds, so that one card ends exactly in front: 1.3 is 0.62 of a third and
    // glides on to 2.09, which brings up the third card.
    void settle() { glideTo(std::round(angle_ / third) * third); }
    void glideTo(double angle) {
        ring_.run(
            progress(0.15, [this, from = angle_, angle](double share) { turnTo(from + (angle - from) * share); }));
    }

    void choose() {
        const CharId card = firstBeauties.at(std::size_t(chosen_));
        // The server is told the place counted from 1, while chosen_ counts from 0.
        send(HaremInfo{chosen_ + 1}, [this, card](const HaremInfo::Answer& answer) {
            const int lv = answer.kCard ? answer.kCard->m_uiCardLv : 0;
            pages::show("commEffect",
                        Reveal{.reward = {.kind = RewardKind::card, .id = card, .lv = lv},
                               .closed =
                                   [here = Weak<guideHougong>(this)] {
                                       // The reveal may be closed when this page is gone already,
                                       // hence the weak reference.
                                       if (here) here->leadOn();
                                   }},
                        Layers::popup);
        });
    }

    // The tutorial speaks, and then opens the harem.
    void leadOn() {
        offerLessonNow(*this);
        // While a talk is open the page stays beneath it.
        if (director.running()->findNode("talkLayout")) return;
        close();
        pages::pushScene("haremScene");
    }

    Widget& ring_;
    std::array<Widget*, firstBeauties.size()> cards_{};
    double angle_ = 0;
    int chosen_ = -1; // who stands in front
};

PAGE(guideHougong)
