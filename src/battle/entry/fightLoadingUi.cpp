/*
 * Carries a battle from its received waves to the moment it can start. onEnter checks that the
 * waves belong to the fight in fightParam, then asks for later waves, shows the pictures and
 * queues the art. From then on update works through the rest in order: one card painted per frame,
 * then the files, then the waves asked ahead. It ends either in begin, which hands waves_ to the
 * battle scene, or in giveUp, which goes back to login. isLeaving_ shuts that path once an end is
 * chosen, and a waves_ that is still set tells onCleanup to unload the battle's art.
 */
#include "battle/cards/cardModel.h"
#include "battle/entry/BattleKind.h"
#include "battle/field/skillFiles.h"
#include "battle/fightMainScene.h"
#include "core/config.h"
#include "core/game.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/base/missing.h"
#include "engine/base/random.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "model/battles.h"
#include "model/messages/fightParam.h"
#include "tables/CardCut.h"
#include "tables/Stage.h"

#include <array>
#include <cmath>

// Shows while a battle gets ready: its later waves come in where the server can fight them ahead, and its art is
// loaded. Then the battle takes its place.
class fightLoadingUi : public BaseScene {
public:
    fightLoadingUi() : BaseScene("fightLoadingUi") {}

    void onEnter() override {
        BaseScene::onEnter();
        if (waves_) return; // another scene has gone from above it
        waves_ = std::make_shared<Waves>();
        const bool asksAhead = battleKind(tb::Stage.find(fightParam.uiCurrentStageID)).asksAhead;
        const bool isAnothers = asksAhead && waves_->first() != fightParam.uiCurrentGroup; // a late answer
        if (waves_->isEmpty() || isAnothers) {
            lr.forgetRequest();
            // The pop is put off to the next frame, so that the scene isn't taken away from within
            // its own onEnter. No update has been registered yet, so nothing else happens until
            // then.
            nextFrame([] { game.popScene(); });
            return;
        }
        textures.removeUnused();
        showPictures();
        constexpr int mostAhead = 10; // longer ones ask as they go
        if (asksAhead && fightParam.uiMaxGroup <= mostAhead) waves_->askAhead();
        if (FU::firstWave(fightParam.uiCurrentStageID) > 1) loadRushUp();
        const GroupRecord& wave = *waves_->find(waves_->first());
        // Painting takes from the back of the list: enemies come first, then friends, and last the
        // soldiers that loadRushUp may have put in before them.
        for (const auto* camps : {&wave.FCamps, &wave.ECamps})
            cards_.insert(cards_.end(), camps->begin(), camps->end());
        // With preloading switched off the list is empty, filesToCome_ stays 0 and update doesn't
        // wait for files.
        const auto files = config.preloaddisable ? std::vector<std::string>{} : skillFilesOf(wave);
        // The count is complete before the first file is asked for, so a callback may lower it at
        // any time. A failed file counts down as well, or it would hold up the battle for good.
        filesToCome_ = int(files.size());
        for (const std::string& file : files)
            armatureFiles.addLater(file, [here = Weak<fightLoadingUi>(this)](bool) {
                if (here) --here->filesToCome_;
            });
        // Runs on unscaled time, so the shortest showing and the time limit are the same at
        // whatever speed the game is played.
        onUpdate([this](double) { update(director.unscaledSeconds()); });
    }
    void onCleanup() override {
        BaseScene::onCleanup();
        for (const char* picture : pictures_) textures.remove(picture);
        if (waves_) // no battle has taken over
            for (const char* folder : {"res/skills/", "res/fight/"}) armatureFiles.removeUnder(folder);
    }

private:
    // These files aren't counted in filesToCome_, so the battle may begin before they have come.
    // The soldiers do hold it up, by one frame each.
    void loadRushUp() { // past the tower's lower floors
        for (const char* wind : {"ani_assault", "ue025"})
            armatureFiles.addLater("res/fight/ani_assault/" + std::string(wind) + ".ExportJson", [](bool) {});
        for (int number = 1; number <= FU::_soldiers; ++number) cards_.push_back({FU::soldier(number), 1});
    }

    // Pictures that don't exist are left out, and show then returns null. What it does add is
    // noted in pictures_ for onCleanup to unload.
    void showPictures() {
        const Size screen = director.visibleSize();
        const auto show = [&](const char* picture, int z) -> Sprite* {
            if (!resourceExists(picture)) return nullptr;
            pictures_.push_back(picture);
            return &add(make<Sprite>(picture), z);
        };
        if (Sprite* ground = show("res/bigphoto/pc_guaguaka_di01_320_480_rgb.png", 0)) {
            ground->setPosition({screen.width / 2, screen.height / 2});
            // The larger ratio fills the screen and lets the rest hang over: a 320 x 480 picture
            // on a 640 x 1136 screen is scaled by 2.37, not by 2.
            ground->setScale(std::max(screen.width / ground->size().width, screen.height / ground->size().height));
        }
        constexpr std::array covers{"res/bigphoto/pc_jiazai_tuijianzhenrong.png", "res/bigphoto/pc_jiazai_jinhua.png",
                                    "res/bigphoto/pc_jiazai_tuijianzhenrong2.png"};
        if (Sprite* cover = show(covers.at(std::size_t(chance::between(0, int(covers.size()) - 1))), 1))
            cover->setPosition({screen.width / 2, screen.height / 2});
        if (Sprite* logo = show("res/bigphoto/lr_LOGO_255.png", 2)) {
            // At most half as wide as the screen, and not above 0.8: a logo 500 wide on a screen
            // of 640 gets 0.64.
            logo->setScale(std::min(0.8, 0.5 * screen.width / logo->size().width));
            logo->setAnchor({0, 1});
            logo->setPosition({0, screen.height});
        }
        word_ = &add(make<Label>("", TextStyle{.size = 40, .color = Color::hex(0xF6E3A8), .outline = 2}), 3);
        word_->setAnchor({0, 0});
        word_->setPosition({screen.width - 210, 24});
    }

    void update(double seconds) {
        shown_ += seconds;
        constexpr std::array words{"加载中...", "加载中..", "加载中.", "加载中"};
        // A new text each second, starting from the second one: at 0.5 s the index is 1, at 3.2 s
        // it is 4 % 4 = 0.
        word_->setText(words[std::size_t(shown_ + 1) % words.size()]);
        if (isLeaving_) return;
        if (!cards_.empty()) return paintNextCard();
        if (filesToCome_ > 0) return;
        const bool waits = waves_->isAskingAhead() && !waves_->isScripted();
        constexpr int android = 4;
        if (!waits && shown_ >= (config.targetPlatform == android ? 2.8 : 2)) return begin();
        constexpr double longest = 18;
        // waited_ grows only once cards and files are done, so the 18 seconds are for the server
        // alone.
        if (waits && (waited_ += seconds) > longest) giveUp();
    }

    // Behind the cover, so that the battle begins without a halt.
    void paintNextCard() {
        // A card without a row in CardCut is dropped, but still takes up its frame.
        const BattleCard card = cards_.back();
        cards_.pop_back();
        if (tb::CardCut.find(card.cardID))
            add(make<cardModel>(FU::friends, 1, card.cardID, card.cardLV), -1)
                .setPosition({Director::designWidth / 2, 200});
    }

    void begin() {
        isLeaving_ = true;
        pages::replaceScene("fightMainScene", std::move(waves_));
    }

    // The notice stays readable for 1.2 seconds before login takes over. isLeaving_ keeps update
    // from giving up again meanwhile.
    void giveUp() {
        isLeaving_ = true;
        notice("waitMesOverTime");
        after(1.2, [] {
            lr.forgetRequest();
            game.backToLogin();
        });
    }

    std::shared_ptr<Waves> waves_;
    std::vector<BattleCard> cards_;     // of the first wave, still to be painted
    std::vector<const char*> pictures_; // they fill the screen: the battle has no use for them
    Weak<Label> word_;
    double shown_ = 0, waited_ = 0; // for the waves alone
    int filesToCome_ = 0;
    bool isLeaving_ = false;
};

PAGE(fightLoadingUi)
