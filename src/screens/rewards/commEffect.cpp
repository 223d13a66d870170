/*
 * Presents one gain, or the rise of the leader, as a timed show. The reward is first turned into a
 * Told, which settles name, pictures, quality and size of the show. play() then runs the flip
 * animation, whose cues lead to showThing(), burstRays() and at last finish(); a gift takes the
 * short way through flipIn() instead. Both ways end by setting isTouchable_, and until then taps
 * are ignored. Where a slot of the draw is given, the card comes from it or flies back to it.
 */
#include "core/events/guide.h"
#include "core/gameAudio.h"
#include "engine/anim/Armature.h"
#include "engine/draw/effects.h"
#include "engine/scene/Action.h"
#include "model/art.h"
#include "model/grade.h"
#include "model/inventory.h"
#include "model/reveals.h"
#include "tables/Harem.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"
#include "widgets/leaderRise.h"
#include "widgets/rarity.h"
#include "widgets/sharePanel.h"

#include <utility>

namespace {

constexpr const char* flipFile = "res/animation/lottery/ue005.ExportJson";

// The lights burn in the colour of the card's quality; gold needs none.
std::optional<Color> tintOf(EQuality quality) {
    switch (quality) {
    case EQuality::WhiteQuality: return Color{255, 255, 255};
    case EQuality::GreenQuality: return Color{22, 206, 22};
    case EQuality::BlueQuality: return Color{0, 50, 255};
    case EQuality::PurpleQuality: return Color{80, 0, 255};
    case EQuality::OrangeQuality: return Color{255, 162, 0};
    // Qualities without a case, gold among them, leave the lights in the colour of their picture.
    default: return std::nullopt;
    }
}

constexpr double largeCard = 1.3;

// What there is to tell of a thing, whatever kind it is.
struct Told {
    // describe() fills some of these by position, so their order has to stay. With an empty art,
    // frame alone holds the whole picture.
    std::string name, frame, art;
    EQuality quality = EQuality::PurpleQuality;
    // From 2 on a second burst follows; 3 adds the flash, which needs a card to shine through.
    int burst = 2; // how large the show is: 1 to 3
    std::string share = shareText();
};

Told tellCard(const Reward& reward) {
    const CardRow& card = getCardForID(reward.id);
    return {.name = card.Name,
            .frame = getCardBacSrc(card.Quality),
            .art = getCardSrcWithLv(card.ID, reward.lv),
            .quality = card.Quality,
            .burst = card.Quality >= EQuality::GoldQuality     ? 3
                     : card.Quality == EQuality::OrangeQuality ? 2
                                                               : 1,
            .share = shareText("小伙伴们，我在《Torvane》里抽中了武将" + card.Name + "，天下英雄皆俯首！")};
}

Told describe(const Reward& reward) {
    // Items and equipment reach 2 at most, so flash() is left to cards.
    const auto burst = [](EQuality quality) { return quality > EQuality::BlueQuality ? 2 : 1; };
    switch (reward.kind) {
    case RewardKind::card: return tellCard(reward);
    case RewardKind::item: {
        const ItemRow& item = getItem(reward.id);
        const EQuality quality = EQuality(item.PinZhi);
        return {item.Name, getMinPropFrame(quality), getItemIcon(item.ID), quality, burst(quality)};
    }
    case RewardKind::equip: {
        const EquipRow& equip = getEquipForID(reward.id);
        return {.name = equip.Name,
                .frame = getMinPropFrame(equip.Quality),
                .art = getEquipIcon(equip.ID),
                .quality = equip.Quality,
                .burst = burst(equip.Quality),
                .share = shareText("小伙伴们，我在《Torvane》里抽到了" + equip.Name + "，神兵在手，天下我有！")};
    }
    // Diamonds and gold have no frame of their own: their picture stands in the place of frame and
    // art stays empty, while burst keeps its default of 2.
    case RewardKind::diamond: return {std::to_string(reward.num) + "钻石", "res/gui/daochu/d2/pc_dagezuanshi.png", ""};
    default:
        return {std::to_string(reward.num) + "金币", "res/icons/ui_icon/pc_dagejinbi.png", "", EQuality::GoldQuality};
    }
}

} // namespace

// One notable thing that the player has got: a card back turns, light bursts, and there it is. A tap goes on.
//
//   HaveTwoCardCommEffect   two of them at once
//   GetItemReward           all else that was received, in rows
//   rewardPreview           what may come
class commEffect : public Screen {
public:
    using Param = Reveal;

    explicit commEffect(Reveal param)
        : Screen("res/gui/daochu/dkshouji01_111.json"), reveal_(std::move(param)),
          told_(reveal_.rise ? tellLeader() : describe(reveal_.reward)) {
        get<Widget>("pl_touch").onTap([this] { tapped(); });
        // Only cards colour the lights; things and the leader's rise keep the picture's own
        // colour.
        const std::optional<Color> tint = isCard() ? tintOf(told_.quality) : std::nullopt;
        // The two layers of rays turn against each other, a quarter turn every ten seconds.
        for (const auto& [light, way] : {std::pair{"img_guang1", -90.0}, {"img_guang2", 90.0}}) {
            Widget& rays = get<Widget>(light);
            if (tint) rays.setColor(*tint);
            rays.run(forever(rotateBy(10, way)));
        }
        Widget& lights = get<Widget>("pl_guang");
        lights.add(make<Particles>("res/Particle/light006.plist"))
            .setPosition({lights.size().width / 2, lights.size().height / 2});
        // Hidden until finish() or flipIn() shows them, so the name does not give the surprise
        // away.
        for (const char* part : {"pl_guang", "lbl_title", "lbl_subtitle", "pl_name"})
            get<Widget>(part).setVisible(false);
        // One of two cards leaves sharing to the panel that holds both.
        if (!reveal_.isOneOfTwo) FenXiangUI(*this, told_.share);
        if (reveal_.isGift)
            flipIn();
        else
            play();
    }

    void onCleanup() override {
        Screen::onCleanup();
        // The animation's file is released together with the page that played it.
        armatureFiles.remove(flipFile);
    }

private:
    bool isCard() const { return !reveal_.rise && reveal_.reward.kind == RewardKind::card; }
    Vec2 centre() const { return {size().width / 2, size().height / 2}; }

    // Name and old quality are enough here: showLeader() builds the picture itself, so frame and
    // art stay empty.
    Told tellLeader() const {
        return {.name = player().m_acPlayerName, .frame = "", .art = "", .quality = reveal_.rise->before.Quality};
    }

    // ---- the show -------------------------------------------------------------------------------------------------
    void play() {
        gameAudio.stopSound();
        gameAudio.playSoundKey("UE024");
        Armature& flip = add(makeArmature(flipFile), 100);
        flip.setPosition(centre());
        if (isCard()) {
            Ref<Image> back = make<Image>("res/card/zhuangtai/kabei.png");
            back->setScale(largeCard);
            back->run(sequence({turnTo(0.4, 0, 90), hide()}));
            // The card back replaces the display of a bone and so follows the animation's motion.
            // It turns to its edge in 0.4 s and hides. Other things have no back, so both bones
            // are emptied.
            flip.bone("paibei").setDisplay(back);
        } else {
            for (const char* back : {"paibei", "paibei01"}) flip.bone(back).setDisplay(nullptr);
        }
        // The animation's cues drive the show: fra_01 the second burst, fra_03 the thing itself,
        // fra_04 the flash of the highest cards.
        flip.onEvent([this, &flip](const std::string& event) {
            if (event == "fra_01" && told_.burst >= 2) after(0.25, [this] { burstAgain(); });
            if (event == "fra_03") showThing(flip);
            if (event == "fra_04" && told_.burst == 3) flash();
        });
        flip.onComplete([this, &flip] { showThing(flip); }); // a light without cues leaves nobody waiting
        flip.play("ue005_01");
    }

    void burstAgain() {
        Armature& burst = add(makeArmature(flipFile), 120);
        burst.setPosition(centre());
        burst.play("ue005_02");
    }

    void showThing(Armature& flip) {
        // Both the cue and the end of the animation call this. The first call wins, so the rays
        // and finish() are set off once.
        if (std::exchange(isShown_, true)) return;
        if (reveal_.rise) {
            // The leader stands as a widget of its own below the animation, at 90 against 100, so
            // the bone is emptied and the light passes in front.
            flip.bone("kapai").setDisplay(nullptr);
            showLeader();
        } else {
            flip.bone("kapai").setDisplay(thing());
        }
        after(1.0 / 6, [this] { burstRays(); });
    }

    void showLeader() {
        const CharId card = player().m_uiLeaderCard;
        Widget& leader = add(getBigCardNode(getCardForID(card), reveal_.rise->after.RoleLv, BigCard::bare), 90);
        leader.setAnchor({0.5, 0.5});
        leader.setPosition(centre());
        leader.get<Image>("img_renwu").setPicture(getCardSrcWithLv(card, 0, ShownAs::leader));
        leaderFrame_ = &leader.get<Image>("img_biankuang");
        // The frame starts with the old quality; raiseFrame() changes it later.
        leaderFrame_->setPicture(getCardBacSrc(reveal_.rise->before.Quality));
    }

    // The frame of a higher quality comes out of a burst of light.
    void raiseFrame() {
        // A reference into reveal_, not to a local, so the delayed call below may still use it.
        const LeaderRise& rise = *reveal_.rise;
        // A rise within the same quality has no new frame to show.
        if (!leaderFrame_ || rise.before.Quality == rise.after.Quality) return;
        const auto burst = [this](Ref<Action> motion, double fading) {
            Image& light = leaderFrame_->add(make<Image>("res/card/zhuangtai/leaderUp.png"));
            light.setPosition({leaderFrame_->size().width / 2, leaderFrame_->size().height / 2});
            light.setBlend(Blend::add);
            light.run(sequence({std::move(motion), fadeOut(fading), removeSelf()}));
        };
        // The first light waits 1 s and fades over 0.5 s. The second swells and shrinks for about
        // 0.83 s, then fades until about 1.42 s. The frame is exchanged at 1 s, while both still
        // cover it.
        burst(delay(1), 0.5);
        burst(sequence({scaleTo(0.25, 1.88), scaleTo(1.0 / 6, 2.12), scaleTo(1.0 / 6, 2.25), scaleTo(1.0 / 6, 1.75),
                        scaleTo(1.0 / 12, 1)}),
              7.0 / 12);
        leaderFrame_->run(
            sequence({delay(1), call([this, &rise] { leaderFrame_->setPicture(getCardBacSrc(rise.after.Quality)); })}));
    }

    // Frame and picture together, as the card's face.
    Ref<Node> thing() const {
        if (isCard()) {
            // The face is built anew from the card's row; told_.art and told_.frame serve only the
            // things that are no cards.
            Ref<Widget> card = getBigCardNode(getCardForID(reveal_.reward.id), reveal_.reward.lv, BigCard::bare);
            card->setAnchor({0.5, 0.5});
            card->setScale(largeCard);
            return card;
        }
        constexpr double large = 2.2; // an icon where a card would be
        Ref<Widget> icon = make<Widget>();
        // The art goes in first, so the frame lies over it.
        if (!told_.art.empty()) icon->add(make<Image>(told_.art));
        icon->add(make<Image>(told_.frame));
        if (reveal_.reward.kind == RewardKind::item) dressItem(*icon);
        icon->setScale(large);
        return icon;
    }

    void dressItem(Widget& icon) const {
        // A slice gets its own frame on top, whatever its number.
        if (getItem(reveal_.reward.id).ItemType == EItemType::IT_SLICE)
            icon.add(make<Image>("res/gui/daochu/d2/jm_touxiangkuang_suipian.png"));
        // Without a positive number there is no plate.
        if (reveal_.reward.num <= 0) return;
        Image& plate = icon.add(make<Image>("res/gui/daochu/d2/pc_shuzidi.png"));
        plate.setPosition({32, -34});
        Text& number = plate.add(make<Text>(std::to_string(reveal_.reward.num), TextStyle{.size = 16}));
        number.setPosition({plate.size().width / 2, plate.size().height / 2});
    }

    void flash() { // the noblest cards shine through their own picture
        // A burst of 3 comes only from tellCard(), so the reward is a card here and cardAt() finds
        // its row. The copy lies over the shown card, grows with added light, fades within 0.55 s
        // and removes itself.
        Widget& card = cardAt(*this);
        card.setPosition(centre());
        card.setScale(largeCard);
        for (const char* part : {"img_renwu", "img_biankuang", "img_zhiyehuizhang"})
            card.get<Image>(part).setBlend(Blend::add);
        card.run(sequence({scaleTo(0.25, 1.5), spawn({scaleTo(0.3, 1.7), fadeOut(0.3)}), removeSelf()}));
    }

    void burstRays() {
        // Each ray stands on its lower end at the centre and makes half a turn while fading for 1
        // s. The two pictures turn in opposite directions.
        const auto rays = [this](const char* picture, std::initializer_list<double> angles, double turn) {
            for (const double angle : angles) {
                Image& ray = add(make<Image>(picture), 50);
                ray.setBlend(Blend::add);
                ray.setAnchor({0.5, 0});
                ray.setPosition(centre());
                ray.setScale(1.5);
                ray.setRotation(angle);
                ray.run(sequence({spawn({rotateBy(1, turn), fadeOut(1)}), removeSelf()}));
            }
        };
        rays("res/bigphoto/ue005_030000.png", {60, 120, -60, -120}, 180);
        rays("res/bigphoto/ue005_040000.png", {85, 145, -35, -95}, -180);
        // Set to the length of the rays' motion, so name and lights appear as the rays vanish.
        after(1, [this] { finish(); });
    }

    // ---- what it is -----------------------------------------------------------------------------------------------
    void finish() {
        for (const char* part : {"pl_guang", "lbl_title", "lbl_subtitle"}) get<Widget>(part).setVisible(true);
        showName();
        if (reveal_.rise) showRise();
        // From here on a tap closes the page. The flag is set before shown() is told, so whoever
        // listens finds the page ready.
        isTouchable_ = true;
        if (reveal_.shown) reveal_.shown();
    }

    void showName() {
        get<Widget>("pl_name").setVisible(true);
        showRarity(says("lbl_name", told_.name), told_.quality);
        const std::string favour = favourRise();
        says("lbl_num", favour);
        get<Widget>("img_heart").setVisible(!favour.empty());
        // The leader shows the level after the rise, a card its own, and other things 0, which
        // hides the level picture.
        showLevel(reveal_.rise ? reveal_.rise->after.RoleLv : isCard() ? reveal_.reward.lv : 0);
        // The nation is left out for one of two cards, and the row is read only for a card.
        const bool hasNation = isCard() && !reveal_.isOneOfTwo;
        showNation(get<Image>("img_nation"),
                   hasNation ? getCardForID(reveal_.reward.id).CardNation : ECardNation::None);
    }

    void showLevel(int level) {
        get<Image>("img_level").setPicture(getCardLVRes(level));
        for (const auto& [part, on] : {std::pair{"img_star", hasStar(level)}, {"img_level", level > 0}}) {
            get<Widget>(part).setVisible(on);
            // For the leader's rise the marks blink: half a second in, half a second still, half a
            // second out.
            if (reveal_.rise) get<Widget>(part).run(forever(sequence({fadeIn(0.5), delay(0.5), fadeOut(0.5)})));
        }
        // Comes last, since the parts shown and hidden above decide how the row is set.
        get<Panel>("pl_name").lineUpAgain();
    }

    void showRise() {
        says("lbl_subtitle", "主角的能力得到了提升");
        raiseFrame();
        Panel& gains = get<Panel>("pl_rises");
        for (const StatRise& rise : reveal_.rise->statRises) gains.add(getShuXingNode(rise));
        showNextLeaderRise(get<Panel>("pl_next"));
    }

    // Gives something like "LV.3 >>> LV.4", and an empty text when either beauty is missing, which
    // also hides the heart. A beauty without a table row counts as level 0.
    std::string favourRise() const { // of the beauty who has raised the leader
        if (!reveal_.rise || !reveal_.rise->oldBeautyId || !reveal_.rise->newBeautyId) return {};
        const auto level = [](CharId beauty) {
            const HaremRow* row = tb::Harem.find(beauty);
            return "LV." + std::to_string(row ? row->Level : 0);
        };
        return level(reveal_.rise->oldBeautyId) + " >>> " + level(reveal_.rise->newBeautyId);
    }

    // ---- to and from a slot of the draw ---------------------------------------------------------------------------
    Widget& cardAt(Node& parent) {
        Widget& card =
            parent.add(getBigCardNode(getCardForID(reveal_.reward.id), reveal_.reward.lv, BigCard::bare), 130);
        card.setAnchor({0.5, 0.5});
        return card;
    }

    // A gift has to be a card and to carry a slot, since both are used without a test. The card
    // grows out of that slot with a full turn in 0.2 s, and no rays or bursts are played.
    void flipIn() {
        says("lbl_subtitle", "附赠卡牌");
        Widget& card = cardAt(*this);
        card.setPosition(reveal_.slot->point);
        card.setScale(reveal_.slot->scale);
        // This call does the work of finish() for a gift, leaving lbl_title hidden.
        card.run(sequence({spawn({scaleTo(0.2, largeCard), turnTo(0.2, 0, 360), moveTo(0.2, centre())}), call([this] {
                               for (const char* part : {"pl_guang", "lbl_subtitle"}) get<Widget>(part).setVisible(true);
                               showName();
                               isTouchable_ = true;
                               if (reveal_.shown) reveal_.shown();
                           })}));
    }

    void flyBack() {
        Scene& scene = *director.running();
        // The copy belongs to the running scene because this page closes at once; as a child of
        // the page it would vanish before reaching the slot. It removes itself after 0.1 s.
        Widget& thing = isCard() ? cardAt(scene) : scene.add(getRewardNode(reveal_.reward, false), 130);
        thing.setPosition(centre());
        thing.run(
            sequence({spawn({moveTo(0.1, reveal_.slot->point), scaleTo(0.1, reveal_.slot->scale)}), removeSelf()}));
    }

    // A gift does not fly back to its slot but gives the guide its chance, on the scene that stays
    // behind. closed() is told after close(), so whatever it opens does not meet this page still
    // open.
    void tapped() {
        if (!isTouchable_) return;
        if (reveal_.isGift)
            offerLessonNow(*director.running());
        else if (reveal_.slot)
            flyBack();
        close();
        if (reveal_.closed) reveal_.closed();
    }

    Reveal reveal_;
    Told told_;
    // Null until showLeader() has run, and so for every reveal that is no rise.
    Image* leaderFrame_ = nullptr;
    bool isShown_ = false, isTouchable_ = false;
};

PAGE(commEffect)
