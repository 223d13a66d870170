/*
 * Draws the camps as cards on a ring that the player turns by dragging, and reports a tap as a
 * pick of the front camp. One number, angle_, holds the ring's whole position: dragging, turn and
 * show change it, and placeCards derives each card's place, size, depth and light from it. letGo
 * and swingIn set a target and a speed, which turn follows on each update. What a card shows is
 * separate and comes from redraw. During unlock the ring takes no touches or picks.
 */
#include "screens/main/CampRing.h"

#include "core/DF/colors.h"
#include "core/gameAudio.h"
#include "core/hardCoded.h"
#include "engine/base/utf8.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/grade.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "widgets/effects.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

// 72 degrees, so five cards close the circle.
constexpr double step = 0.4 * std::numbers::pi; // between two camps
constexpr double radius = 240, ringDepth = 260; // the ring is a flat ellipse, seen from its front
constexpr double roomOfCard = 420;              // the height that a card in front needs
constexpr const char* cardLayout = "res/gui/daochu/kapai02_0.json";
constexpr const char* lockedFrame = "res/card/zhuangtai/weikaiqi.png";
constexpr const char* emptyFrame = "res/card/zhuangtai/dianjishangzhen.png";

constexpr std::int64_t levelMark = 175876, star = 310456, redLevel = 4512100, glow = 1;
constexpr std::int64_t campAnchor = 909000; // the tutorial finds the camps by this tag and the following ones

// Camps count from 1 here and in the methods below, while cards_ and m_kCamp count from 0.
bool isOpen(int camp) { return camp <= getUpCardNum(); }
int slotOf(int camp) {
    const auto& camps = player().m_kCamp;
    return std::size_t(camp) <= camps.size() ? camps[std::size_t(camp - 1)].m_uiCardIndex : emptySlot;
}

} // namespace

CampRing::CampRing() {
    name = "campRing";
    place() = {.left = 0, .right = 0, .top = 0, .bottom = 0};
    for (Widget*& card : cards_) card = &add(buildLayout(cardLayout));
    // The value assigned is also the answer to whether this touch is taken.
    listenTouch({.began = [this](const Touch& touch) { return isHeld_ = !isUnlocking_ && isUnder(touch.point); },
                 .moved =
                     [this](const Touch& touch) {
                         if (isLocked) return;
                         // A drag of 800 makes half a turn, so 320 moves the ring on by one camp.
                         angle_ += (touch.point.x - touch.previous.x) * std::numbers::pi / 800;
                         placeCards();
                     },
                 .ended = [this](const Touch&) { letGo(); }});
    onTap([this] {
        const Vec2 way = director.touch().point - director.touch().start;
        // A drag ends in a tap as well, so one that has moved 5 or more in sum doesn't count. The
        // pick is the front camp, even if the finger was on a card beside it.
        if (!isUnlocking_ && std::abs(way.x) + std::abs(way.y) < 5 && onPick) onPick(frontCamp());
    });
    onUpdate([this](double seconds) { turn(seconds); });
}

// ---- turning ------------------------------------------------------------------------------------------------------

int CampRing::frontCamp() const {
    // Relies on the depths that stand has set. The cover of unlock lies at 999 but isn't in
    // cards_, so it can't win.
    const auto front = std::ranges::max_element(cards_, {}, [](const Widget* card) { return card->z(); });
    return int(front - cards_.begin()) + 1;
}

void CampRing::letGo() { // on to the nearest camp; half-way goes to the lower one
    isHeld_ = false;
    // At 0.6 steps this gives ceil(0.1), so 1; at 0.5 the small term keeps rounding errors from
    // lifting the result above 0.
    targetAngle_ = std::ceil(angle_ / step - 0.5 - 1e-9) * step;
    // Distance times 7.5 means the ring arrives after about 0.13 seconds from wherever it was let
    // go.
    speed_ = (targetAngle_ - angle_) * 7.5;
}

void CampRing::turn(double seconds) {
    if (isHeld_ || angle_ == targetAngle_) return;
    angle_ += speed_ * seconds;
    // Stops exactly on the target once it is reached or passed in either direction. Without this
    // the ring would overshoot, and the equality test above would hardly ever end the turn.
    if (speed_ == 0 || (speed_ > 0) == (angle_ >= targetAngle_)) angle_ = targetAngle_;
    placeCards();
}

// Card n stands at angle_ plus n - 1 steps, so the ring turns back by as much: camp 3 needs -144
// degrees. Setting both angles leaves turn nothing to do.
void CampRing::show(int camp) {
    angle_ = targetAngle_ = -(camp - 1) * step;
    placeCards();
}

void CampRing::swingIn() {
    show(2);
    // Set after show, which would overwrite it. The speed is positive because the angle rises from
    // -72 degrees to 0.
    targetAngle_ = 0;
    speed_ = 3 * std::numbers::pi;
}

void CampRing::placeCards() {
    for (std::size_t i = 0; i < cards_.size(); ++i) stand(*cards_[i], angle_ + double(i) * step);
}

// A height of 420 gives 1; 210 would give 0.5 and is held at 0.55, 630 would give 1.5 and is held
// at 1.3.
double CampRing::fit() const { return std::clamp(size().height / roomOfCard, 0.55, 1.3); }
// About 1.09 in front, 0.60 at 72 degrees and 0.35 at 144. The divisor stays positive because
// ringDepth is less than twice the radius.
double CampRing::scaleAt(double angle) { return radius / (2 * radius - ringDepth * std::cos(angle)); }

Size CampRing::frontCard() const { return cards_.front()->size() * (scaleAt(0) * fit()); }

void CampRing::stand(Widget& card, double angle) {
    const double scale = scaleAt(angle);
    card.setAnchor({0.5, 0.5});
    card.setScale(scale * fit());
    // At rest the depths are 109, 60 and 34, so nearer cards cover those behind. frontCamp reads
    // them too.
    card.setZ(int(100 * scale));
    card.setPosition({size().width / 2 + radius * std::sin(angle), size().height / 2});
    constexpr double legible = 0.5; // the two in the back are smaller
    card.get<Widget>("pl_mingzi").setVisible(scale > legible);
    // The front card has full light, the ones beside it 137 and the back ones 79. The limit at 1
    // keeps the value within a byte.
    const double light = scale > 1 ? 255 : 0.9 * scale * 255;
    const std::uint8_t grey = std::uint8_t(light);
    for (const char* part : {"img_biankuang", "img_renwu", "img_zhiyehuizhang"})
        card.get<Widget>(part).setColor({grey, grey, grey});
}

// ---- the cards ----------------------------------------------------------------------------------------------------

void CampRing::redraw() {
    for (int camp = 1; camp <= campCount; ++camp) drawCamp(camp);
    placeCards();
}

void CampRing::drawCamp(int camp) {
    Widget& card = *cards_[std::size_t(camp - 1)];
    Widget& frame = card.get<Widget>("img_biankuang");
    // Cards are reused, so without this each redraw of a gold or red card would add another
    // effect.
    if (Node* old = frame.findNode(glow)) old->removeFromParent();
    // Hidden first, so that drawHero has to show just the marks that apply and nothing stays from
    // the previous hero.
    for (const std::int64_t tag : {levelMark, star, redLevel}) card.get<Widget>(tag).setVisible(false);

    // drawHero dereferences the bag entry unchecked and depends on this test.
    const bool hasHero = isOpen(camp) && slotOf(camp) != emptySlot && getBagInfo(slotOf(camp));
    for (const char* part : {"lbl_kapaimingzi_0", "img_renwu", "img_zhiyehuizhang"})
        card.get<Widget>(part).setVisible(hasHero);
    if (!hasHero || camp == 1 || camp == 5) frame.tag = campAnchor + camp - 1;
    if (hasHero)
        drawHero(card, camp);
    else
        drawEmpty(card, camp);
    // Comes after the texts are set, since the line depends on their new widths.
    card.get<Panel>("pl_mingzi").lineUpAgain();
}

void CampRing::drawHero(Widget& card, int camp) {
    const CardInfo& owned = *getBagInfo(slotOf(camp));
    const CardRow& row = getCardForID(owned.m_uiCardId);
    const bool isLeader = camp == 1;
    const auto [cardLv, quality] = gradeOf(owned, isLeader);

    Text& name = card.get<Text>("lbl_kapaimingzi");
    const std::string& called = isLeader ? player().m_acPlayerName : row.Name;
    constexpr std::size_t fits = 6;
    constexpr double room = 150; // on its plate: longer names are written smaller
    // Six characters keep their natural width, seven are fitted into 150. The empty value also
    // lifts the limit that a longer name left on this card.
    name.place().width = utf8::length(called) > fits ? std::optional(room) : std::nullopt;
    name.setText(called);
    name.setTextColor(DF::FONT_COLOR_WHITE);
    card.says("lbl_kapaimingzi_0", "Lv%d", getCampLv(camp - 1));
    card.get<Image>("img_renwu")
        .setPicture(getCardSrcWithLv(owned.m_uiCardId, owned.m_uiCardLv, isLeader ? ShownAs::leader : ShownAs::card));
    card.get<Image>("img_zhiyehuizhang")
        .setPicture(getOccupationRes(cardLv, isLeader ? EOccupation::Wang : row.Occupation, quality));

    Image& frame = card.get<Image>("img_biankuang");
    frame.setPicture(getCardBacSrc(quality));
    // The tag is what lets drawCamp find the effect again and remove it.
    if (quality == EQuality::GoldQuality || quality == EQuality::RedQuality)
        addEffect(frame, quality == EQuality::GoldQuality ? "res/animation/ue026/ue026.ExportJson"
                                                          : "res/animation/ue052/ue052.ExportJson")
            .tag = glow;
    if (cardLv <= 0) return;
    // Red cards show their level as text, such as +3, in place of the level picture and star.
    if (quality == EQuality::RedQuality) {
        card.get<Text>(redLevel).setVisible(true);
        return card.get<Text>(redLevel).setText("+" + std::to_string(cardLv));
    }
    card.get<Image>(levelMark).setVisible(true);
    card.get<Image>(levelMark).setPicture(getCardLVRes(cardLv));
    card.get<Widget>(star).setVisible(hasStar(cardLv));
}

void CampRing::drawEmpty(Widget& card, int camp) {
    card.get<Image>("img_biankuang").setPicture(isOpen(camp) ? emptyFrame : lockedFrame);
    Text& name = card.get<Text>("lbl_kapaimingzi");
    name.setTextColor(getColor(EQuality::WhiteQuality));
    if (isOpen(camp)) return name.setText(hardCoded("dianjiShangzhen"));
    const char* const opens[] = {"kaiFang3", "kaiFang9", "kaiFang30"};
    // Camps 3, 4 and 5 take entries 0, 1 and 2; the test keeps a lower camp from giving a negative
    // index.
    if (camp >= 3) name.setText(hardCoded(opens[camp - 3]));
}

// ---- a new camp ---------------------------------------------------------------------------------------------------

void CampRing::unlock(int camp, std::function<void()> ended) {
    isUnlocking_ = true;
    Widget& card = *cards_[std::size_t(camp - 1)];
    card.setVisible(false);

    Widget& cover = add(buildLayout(cardLayout), 999);
    for (const char* part : {"lbl_kapaimingzi", "lbl_kapaimingzi_0", "img_renwu", "img_zhiyehuizhang"})
        cover.get<Widget>(part).setVisible(false);
    for (const std::int64_t tag : {levelMark, star, redLevel}) cover.get<Widget>(tag).setVisible(false);
    Image& frame = cover.get<Image>("img_biankuang");
    frame.setPicture(lockedFrame);
    stand(cover, 0);
    // stand has just set the depth to that of a front card, so it is raised again.
    cover.setZ(999);

    Armature& light = addEffect(cover, "res/animation/ue024/ue024.ExportJson", 1.05, 1000);
    // The names have to match the animation's events letter by letter, rata5 included. The first
    // four tilt the locked frame, and rata5 swaps it for the real card.
    light.onEvent([&frame, &card](const std::string& event) {
        const std::pair<const char*, double> turns[] = {
            {"rota1", -0.71}, {"rota2", 1.16}, {"rota3", -3.59}, {"rota4", 3.59}};
        for (const auto& [name, degrees] : turns)
            if (event == name) frame.setRotation(degrees);
        if (event == "rota4") frame.setScale(1.05);
        if (event != "rata5") return;
        frame.setVisible(false);
        card.setVisible(true);
    });
    light.onComplete([this, &cover, &card, ended = std::move(ended)] {
        // Cleared before the callback runs, so that the callback can start another unlock without
        // having its flag reset here.
        isUnlocking_ = false;
        // Shows the card even if rata5 didn't come.
        card.setVisible(true);
        cover.removeFromParent();
        ended();
    });
    gameAudio.stopSound();
    gameAudio.playSoundKey("UE033");
}
