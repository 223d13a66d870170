/*
 * Lays out a picture, prizes and a grey cover, then runs a fixed course. While tick() counts down,
 * scratch() rubs the cover off and notes picked prizes; at the end of the count reveal() takes the
 * cover away, wishLuck() plays the wishes, and offerEnd() lets a tap close the scene. end() hands
 * picked_ to the player's record and pops the scene. isOpen_ bounds the time for picking and
 * mayEnd_ the time for leaving, so a touch means different things in different phases.
 */
#include "core/BaseScene.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/base/random.h"
#include "engine/draw/ErasableLayer.h"
#include "engine/draw/Texture.h"
#include "engine/native/bridge.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/params/harem.h"
#include "screens/harem/voices.h"
#include "tables/BaoXiang.h"
#include "tables/Harem.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"
#include "widgets/sharePanel.h"

#include <algorithm>
#include <array>
#include <set>

namespace {

constexpr std::array words{"img_zhu", "img_ren", "img_hao", "img_huai"}; // her good wishes

} // namespace

// A scratch card that the slot game has won. Under its grey cover are the beauty's picture and the prizes; the player
// has some seconds to swipe across them. Then the cover goes, she gives her good wishes, and a tap leads back. The
// harem reports what was picked (player().HaremGuaItem).
class smearScene : public BaseScene {
public:
    using Param = ScratchCard;

    // A card won with four equal ones gives 10 seconds, any other 5. picked_ has at least five
    // entries, more if the card has more items, and they start out empty.
    explicit smearScene(const Param& card = {})
        : BaseScene("smearScene", Parts::none), beauty_(tb::Harem.find(card.id)), secondsLeft_(card.num == 4 ? 10 : 5),
          layout_(add(buildLayout("res/gui/hougong/hougong_0.json"))), stage_(layout_.get<Widget>("pl_card")),
          picked_(std::max<std::size_t>(card.item.size(), 5)) {
        // The order makes the layers: picture, prizes, cover. The picture also has to be in before
        // placePrizes(), which measures the stage's first child.
        stage_.add(picture(card.id));
        placePrizes(card.item);
        // Built by the same method as the picture below, so the two lie exactly over each other.
        const Ref<Sprite> grey = picture(card.id);
        grey->setGrey(true);
        cover_ = &stage_.add(make<ErasableLayer>(grey, "res/brush/tumo.png"));
        cover_->setPosition(middle());
        stage_.listenTouch({.began =
                                [this](const Touch&) {
                                    showHints(false);
                                    return true;
                                },
                            .moved = [this](const Touch& touch) { scratch(touch); },
                            .ended =
                                [this](const Touch&) {
                                    if (mayEnd_) end();
                                }});
        FenXiangUI(layout_, shareText("小伙伴们，我在《Torvane》里与" + (beauty_ ? beauty_->Name : "美人") +
                                      "共饮一杯，快来加入！"));
        moveHints();
        layout_.says("lbl_time", "%d", secondsLeft_);
        timer_ = &run(interval(1, [this] { tick(); }));
        // Far longer than the course needs. With 10 seconds on the clock the cover goes after
        // about 11 + 0.8 seconds and a tap may end the scene 3.2 seconds later, at about 15; the
        // rest is time to look.
        constexpr double patience = 30;
        after(patience, [this] { end(); });
    }

    void onEnter() override {
        BaseScene::onEnter();
        constexpr int afterFirstSpin = 10705, afterSecondSpin = 10730, lesson = 10712;
        const int step = GuideStep::stored();
        // The second of these steps is the one that haremShake stores when the player spins during
        // the lesson.
        if (step == afterFirstSpin || step == afterSecondSpin) guideStep.remember(lesson);
    }
    void onCleanup() override {
        BaseScene::onCleanup();
        textures.remove("res/bigphoto/pc_guaguaka_di01_320_480_rgb.png"); // they fill the screen
        director.post([] { textures.removeUnused("res/card/show/"); });   // the harem may show the beauty, too
    }

private:
    struct Prize {
        // The index in the card's items and in picked_, not the spot in the grid, which is drawn
        // at random.
        std::size_t place = 0; // on the card
        const BaoXiangRow* row = nullptr;
        Widget* icon = nullptr;
        std::vector<Rect> cells{};
        std::set<std::size_t> touched{};
    };

    Vec2 middle() const { return {stage_.size().width / 2, stage_.size().height / 2}; }

    // Scales by the larger of the two ratios, so the picture fills the stage and may jut out on
    // one axis. A picture of 100 x 200 on a stage of 300 x 400 has the ratios 3 and 2 and becomes
    // 300 x 600. One without a width keeps its size, which avoids a division by zero.
    Ref<Sprite> picture(CharId beauty) const {
        Ref<Sprite> sprite = make<Sprite>(getHaremSuperiorCard(beauty));
        const Size own = sprite->size();
        if (own.width > 0)
            sprite->setSize(own * std::max(stage_.size().width / own.width, stage_.size().height / own.height));
        sprite->setPosition(middle());
        return sprite;
    }

    // ---- what lies under the cover --------------------------------------------------------------------------------

    void placePrizes(const std::vector<CharId>& items) {
        std::vector<Vec2> places;
        // The picture may be lower than the stage; the prizes keep to the smaller height.
        const double height = std::min(stage_.size().height, stage_.children().front()->size().height);
        const double lowest = middle().y - height / 2 + 100;
        // A grid with a margin of 100 on each side. On a stage of 600 x 800 that the picture
        // fills, x is 100, 300 or 500 and y runs from 100 to 700, which makes 21 places.
        for (double x = 100; x <= stage_.size().width - 100; x += 200)
            for (double y = lowest; y <= lowest + height - 200; y += 100) places.push_back({x, y});
        for (std::size_t i = 0; i < items.size() && !places.empty(); ++i) {
            const BaoXiangRow* row = tb::BaoXiang.find(items[i]);
            const Ref<Widget> icon = row ? iconOf(*row) : nullptr;
            // A prize that can't be shown is left out, but i still counts on, so the others keep
            // their index and this entry of picked_ stays empty.
            if (!icon) continue;
            const auto place = places.begin() + chance::between(0, int(places.size()) - 1);
            icon->setAnchor({0.5, 0.5});
            icon->setPosition(*place);
            // A place is used once, so no two prizes share one. When the places run out, the loop
            // ends.
            places.erase(place);
            // The braces are evaluated from left to right: the icon already stands on the stage
            // when its cells are worked out. scratch() compares them with points in the stage's
            // coordinates.
            prizes_.push_back({i, row, &stage_.add(icon), divideSameWithNode(*icon, 4)});
        }
    }

    static Ref<Widget> iconOf(const BaoXiangRow& row) {
        // Diamonds have a fixed picture and goods the icon of their item. Any other type yields
        // null and is not placed.
        if (row.BaoXiangType == EBaoXiangType::BX_ZUANSHI) return make<Image>("res/gui/daochu/d2/pc_tequan.png");
        const ItemRow* item = row.BaoXiangType == EBaoXiangType::BX_DAOJU ? tb::Item.find(row.ItemID) : nullptr;
        return item ? getItemNode(*item) : nullptr;
    }

    void scratch(const Touch& touch) {
        cover_->rub(touch.previous, touch.point);
        // After the time is up the finger still rubs the cover until it goes, but wins nothing
        // more.
        if (!isOpen_) return;
        const Vec2 point = stage_.toLocal(touch.point);
        std::erase_if(prizes_, [&](Prize& prize) { return touches(prize, point) && pick(prize); });
    }

    // A prize is won when the finger has been on two of its quarters.
    static bool touches(Prize& prize, Vec2 point) {
        // touched is a set, so moving about in one quarter counts once. It outlasts the stroke:
        // two strokes through different quarters win the prize, too.
        for (std::size_t i = 0; i < prize.cells.size(); ++i)
            if (prize.cells[i].contains(point)) prize.touched.insert(i);
        return prize.touched.size() >= 2;
    }

    // Returns true so that scratch() drops the prize from its list; its icon is gone, and it can't
    // be picked twice.
    bool pick(const Prize& prize) {
        picked_[prize.place] = prize.row->ID;
        const bool isDiamonds = prize.row->BaoXiangType == EBaoXiangType::BX_ZUANSHI;
        say(isDiamonds ? "钻石" + std::to_string(std::int64_t(prize.row->Value)) : tb::Item[prize.row->ItemID].Name);
        prize.icon->removeFromParent();
        return true;
    }

    // ---- the course -----------------------------------------------------------------------------------------------

    void moveHints() {
        layout_.get<Widget>("img_call").run(forever(sequence({moveBy(3, {0, -20}), moveBy(3, {0, 20})})));
        layout_.get<Widget>("img_finger").run(forever(sequence({moveBy(1, {-100, -100}), moveBy(1, {100, 100})})));
    }
    void showHints(bool on) {
        for (const char* hint : {"img_call", "img_finger"}) layout_.get<Widget>(hint).setVisible(on);
    }

    void tick() {
        // The 0 is shown for a full second: starting from 5, five ticks count down to 0 and the
        // sixth ends the time.
        if (secondsLeft_ > 0) return void(layout_.says("lbl_time", "%d", --secondsLeft_));
        timer_->stop();
        isOpen_ = false;
        reveal();
    }

    // The swap happens behind full white, so the player doesn't see the cover vanish. The screen
    // is captured after the white has faded again, otherwise the picture would be blank.
    void reveal() {
        constexpr double flash = 0.8;
        ColorLayer& light = add(make<ColorLayer>(colors::white), 9998);
        light.setOpacity(0);
        light.run(sequence({fadeIn(flash), call([this] {
                                cover_->setVisible(false);
                                showHints(false);
                                layout_.get<Widget>("pl_time").setVisible(false);
                                layout_.get<Widget>("pl_frame").setVisible(true);
                                wishLuck();
                            }),
                            fadeOut(flash), call([] {
                                const auto& device = bridge();
                                device.capture->captureScreen(device.system->getPicturePath() + "/guaguaka.jpg");
                            }),
                            removeSelf()}));
    }

    void wishLuck() {
        if (beauty_) harem::speak(*beauty_, harem::Occasion::luck);
        constexpr double grows = 0.2, settles = 0.1, each = grows + settles;
        const double allStand = each * double(words.size());
        for (std::size_t i = 0; i < words.size(); ++i) {
            Widget& word = layout_.get<Widget>(words[i]);
            word.setVisible(true);
            word.setOpacity(0);
            word.setScale(0.5);
            // Times are counted from the start: each is 0.3 and allStand 1.2, so the first word
            // hops at 1.45 and the last at 1.9. A sequence needs waits relative to the step
            // before, hence hops - begins - each, which is 1.15 for the first word and 0.7 for the
            // last.
            const double begins = each * double(i), hops = allStand + 0.1 + 0.15 * double(i + 1);
            word.run(sequence({delay(begins), spawn({fadeIn(grows), scaleTo(grows, 1.5)}), scaleTo(settles, 1),
                               delay(hops - begins - each), moveBy(0.6, {0, 70}), moveBy(0.6, {0, -70})}));
        }
        // Runs at 3.2 seconds, just after the last hop ends at 1.9 + 1.2 = 3.1, so that the fading
        // does not cut into it.
        after(allStand + 2, [this] { offerEnd(); });
    }

    void offerEnd() {
        for (const char* word : words) layout_.get<Widget>(word).run(fadeOut(0.8));
        layout_.get<Widget>("pl_end").setVisible(true);
        layout_.get<Widget>("lbl_end").run(forever(sequence({fadeTo(0.8, 124), fadeTo(0.8, 255)})));
        // Until now the end of a touch did nothing; a finger lifted from scratching must not close
        // the scene.
        mayEnd_ = true;
    }

    void end() {
        // Both a tap and the timer for patience lead here; a second call would pop another scene.
        if (std::exchange(hasEnded_, true)) return;
        // Set before the scene goes. Entries for prizes left on the card are empty.
        player().HaremGuaItem = picked_;
        game.popScene();
    }

    // Null if the card's beauty is not in the table; the shared text and the voice allow for that.
    const HaremRow* beauty_;
    int secondsLeft_;
    // Their order matters: members are initialised as declared, and stage_ is looked up in
    // layout_.
    Widget &layout_, &stage_;
    ErasableLayer* cover_ = nullptr;
    std::vector<Prize> prizes_;
    std::vector<CharId> picked_; // by their places; none: left there
    Action* timer_ = nullptr;
    bool isOpen_ = true, mayEnd_ = false, hasEnded_ = false;
};

PAGE(smearScene)
