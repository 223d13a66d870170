#include "screens/chat/Barrage.h"

#include "core/DF/colors.h"
#include "core/Layers.h"
#include "core/pages.h"
#include "core/perLogin.h"
#include "engine/base/bytes.h"
#include "engine/base/random.h"
#include "engine/store/Store.h"
#include "model/levels.h"
#include "model/messages/social.h"
#include "widgets/Screen.h"

#include <algorithm>
#include <deque>

namespace {

struct FlyingLine {
    std::string text;
    Color color;
    int lane;            // from the top
    double left, bottom; // in its lane
    double speed;        // a frame
    double wait;         // frames until it starts; below 0 it flies
    Weak<Text> label{};  // in the overlay that shows
};

// What is under way goes on in the next scene from where it was.
PerLogin<std::deque<FlyingLine>> BarrageTab;

constexpr int firstLane = 2, lastLane = 12; // the outer ones stay free
constexpr double framesPerSecond = 30, flying = -1;
constexpr const char* switchedOff = "danmu"; // once, on this device

Color colorOf(int vipRank) {
    constexpr Color colors[]{DF::FONT_COLOR_WHITE,  DF::FONT_COLOR_GREEN,  DF::FONT_COLOR_BLUE,
                             DF::FONT_COLOR_PRUPLE, DF::FONT_COLOR_ORANGE, DF::FONT_COLOR_GOLDEN};
    constexpr int last[]{3, 6, 8, 10, 13, 15}; // rank of each colour
    const auto found = std::ranges::lower_bound(last, vipRank);
    return found == std::end(last) ? DF::FONT_COLOR_WHITE : colors[found - last];
}

} // namespace

// The transparent layer over every scene in which the lines of the chat fly from right to left.
class Barrage : public Screen {
public:
    Barrage() : Screen("res/gui/daochu/danmu.json") {
        setTouchable(false);
        onReply<ChatPush>([this](const ChatPush::Answer& line) {
            if (line.result == 0 && chat.hears(line)) take(line);
        });
        // A fast battle doesn't hurry the players' talk.
        onUpdate([this](double) { move(director.unscaledSeconds() * framesPerSecond); });
    }
    void onEnter() override {
        Screen::onEnter();
        setPosition({0, (director.visibleSize().height - size().height) / 2});
    }

private:
    void take(const ChatPush::Answer& line) {
        constexpr double distance = 10; // frames between two lines of a lane
        if (!lr.uiCID || !barrage::isOpen()) return;
        const int lane = chance::between(firstLane, lastLane);
        const auto before = std::find_if(BarrageTab.rbegin(), BarrageTab.rend(),
                                         [lane](const FlyingLine& other) { return other.lane == lane; });
        BarrageTab.push_back({.text = bytes::fromBase64(line.acChat).value_or(""),
                              .color = colorOf(getVipRankByVipExp(line.uiVipExp)),
                              .lane = lane,
                              .left = director.visibleSize().width,
                              .bottom = 10.0 * chance::between(0, 5),
                              .speed = double(chance::between(3, 10)),
                              .wait = before == BarrageTab.rend() ? 0 : before->wait + distance});
    }

    void move(double frames) {
        for (FlyingLine& line : BarrageTab) {
            if (line.wait >= 0) line.wait = std::max(line.wait - frames, flying);
            if (line.wait >= 0) continue;
            if (!line.label) show(line);
            line.left -= line.speed * frames;
            line.label->setPosition({line.left, line.bottom});
        }
        std::erase_if(BarrageTab, [](const FlyingLine& line) {
            const bool isGone = line.label && line.left < -line.label->size().width;
            if (isGone) line.label->removeFromParent();
            return isGone;
        });
    }

    void show(FlyingLine& line) {
        Text& label = get<Widget>("pl_lane" + std::to_string(line.lane))
                          .add(make<Text>(line.text, TextStyle{.size = 34, .color = line.color, .outline = 1}));
        label.setAnchor({0, 0.5});
        line.wait = flying;
        line.label = &label;
    }
};

PAGE(Barrage)

bool barrage::isOpen() {
    constexpr int fromLevel = 19;
    return getPlayerLv() >= fromLevel;
}

bool barrage::isNew() { return isOpen() && store.integer(switchedOff) == 0; }

void barrage::turn(bool on) {
    game.BarrageLayerIsOpen = on;
    Node* shown = director.running()->find("Barrage");
    if (on && !shown) director.running()->add(pages::make("Barrage"), Layers::barrage);
    if (on) return;
    store.set(switchedOff, 1);
    if (shown) shown->removeFromParent();
    BarrageTab.clear();
}
