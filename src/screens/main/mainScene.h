#pragma once

#include "core/BaseScene.h"
#include "screens/main/CampRing.h"
#include "tables/CharId.h"

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <string_view>

class Armature;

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

    void redraw(); // everything that follows from the player's record

    // Opens a feature as if its button had been pressed, but without telling the tutorial.
    void jumpToNextView(std::string_view button, CharId stage = {});
    void unfoldFor(const Widget& button); // the row at the top, if it lies there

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
    void revealCamp();

    // ---- buttons --------------------------------------------------------------------------------------------------
    static const std::map<std::string_view, void (mainScene::*)()>& ownWays(); // of buttons that aren't just a page
    void bindButtons();
    void press(Widget& button, TouchPhase phase);
    void openView(std::string_view button);
    void goHome();
    void openDraws();
    void openMall();
    void leadToDraws();
    void leadToMall();
    void openHarem();
    void openSupport();
    void openStrengthening();
    void fold(); // the row at the top
    void unfold();

    // ---- markers --------------------------------------------------------------------------------------------------
    void showSummary();
    void showPurse(); // the part of the summary that changes most often
    void showMarkers();
    void showEvents();
    void showStageHints();
    void showHours();
    void pulse(bool on);
    void showPowerChange();
    void showNationArena(bool on);
    void listen();
    void listenForOwn();
    void addChatLine(const std::string& name, const std::string& text);

    Widget& widget(std::string_view name) const { return layout_->get<Widget>(name); }
    void show(std::string_view name, bool on) { widget(name).setVisible(on); }
    // A light turns around the button's round picture, and behind it: its name stays clear.
    Armature& light(std::string_view button, std::string_view file, double scale = 1, int z = -1);
    void glow(std::string_view button, bool on); // asks for attention

    static constexpr const char* ringOfFire = "ringOfFire"; // around the draws

    Widget* layout_ = nullptr;
    CampRing* ring_ = nullptr;
    bool isStale_ = false;                            // the record has changed since it was drawn
    bool swingsIn_ = false, pointsAtNewCamp_ = false; // at the next drawing of the ring
    std::optional<std::int64_t> shownPower_{};
    struct ChatLine {
        std::string name, text;
    };
    std::deque<ChatLine> chatLines_;
};

// None while the game is elsewhere, such as in the login.
mainScene* currentMainScene();
