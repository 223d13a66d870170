#pragma once

#include "core/BaseScene.h"
#include "screens/main/CampRing.h"
#include "tables/CharId.h"

#include <deque>
#include <optional>
#include <string>
#include <vector>

// The hub of the game: the player returns here after login, battles and every other scene. It shows the player's
// summary, the line-up and the ways to all features, most of which open as its pages (uiNavi). In files of its own:
//
//   CampRing          the five camps
//   mainButtons       what each button opens, and from which level on
//   mainMarkers       the summary, and what glows or is hidden by the player's record
//   loginGuide        where the tutorial goes on after a login
class mainScene : public BaseScene {
public:
    mainScene();
    void onEnter() override; // also when the player comes back from its pages: draws everything anew
    void onExit() override;
    void onCleanup() override;

    void upDate();          // everything that follows from the player's record
    void updateSmallData(); // currencies, rank and power alone

    // Opens a feature as if its button had been pressed, but without telling the tutorial.
    void jumpToNextView(std::int64_t view, CharId stage = {});
    void TanChu(); // unfolds the row of buttons at the top

private:
    // ---- entry ----------------------------------------------------------------------------------------------------
    void build();
    void decorate();
    void continueGuide();
    void offerLoginReward();
    void offerBinding();

    // ---- the line-up ----------------------------------------------------------------------------------------------
    void pickCamp(int camp);
    void showRing();
    void unlockNewCamp();
    void playJieSuo();

    // ---- buttons --------------------------------------------------------------------------------------------------
    static std::vector<std::int64_t> buttons();
    void press(Widget& button, TouchPhase phase);
    void openView(std::int64_t view);
    void goHome();
    void openDraws();
    void openHarem();
    void openSupport();
    void openStrengthening();
    void fold();

    // ---- markers --------------------------------------------------------------------------------------------------
    void showSummary();
    void showMarkers();
    void showEvents();
    void showStageHints();
    void pulse(bool on);
    void showPowerChange();
    void showNationArena(bool on);
    void listen();
    void listenForOwn();
    void addChatLine(const std::string& name, const std::string& text);

    Widget& widget(std::int64_t tag) const { return layout_->get<Widget>(tag); }
    void show(std::int64_t tag, bool on) { widget(tag).setVisible(on); }
    void glow(std::int64_t tag, bool on, double scale = 1); // asks for attention

    Widget* layout_ = nullptr;
    CampRing* ring_ = nullptr;
    bool swingsIn_ = false, pointsAtNewCamp_ = false; // at the next drawing of the ring
    std::optional<std::int64_t> godValue_;            // the power shown last
    struct ChatLine {
        std::string name, text;
    };
    std::deque<ChatLine> chatLines_;
};

// None while the game is elsewhere, such as in the login.
mainScene* currentMainScene();
