#pragma once

#include "core/BaseScene.h"
#include "model/PlayerRecord.h"
#include "model/params/harem.h"
#include "model/reveals.h"
#include "tables/Harem.h"
#include "tables/Item.h"
#include "widgets/EndlessPager.h"

#include <optional>
#include <vector>

// The harem: the player visits its beauties one after another, brings them presents, courts their favour and invites
// them to a banquet. With their levels the leader rises. In files of their own:
//
//   haremActions   what the player does for the beauty in view, and what comes of it
//   guideHougong   the first visit
//   haremHaoGan    what a beauty's favour brings, step by step (favourSteps)
//   mingceLayout   all of them in a list
//   haremShake     the slot game, with its SlotReel; smearScene is the scratch card that it wins
//   voices         what the beauties say
class haremScene : public BaseScene {
public:
    using Param = HaremVisit;

    explicit haremScene(const Param& visit = {});
    void onEnter() override; // also back from a scratch card
    void onExit() override;
    void onCleanup() override;

private:
    Widget& widget(std::string_view name) const { return layout_.get<Widget>(name); }
    void button(std::string_view name, std::function<void()> act);
    void bindButtons();
    void goBack();

    // ---- who is there ---------------------------------------------------------------------------------------------
    const Concubine& inView() const { return roster_.at(std::size_t(pager_.current())); }
    const HaremRow& beauty() const { return tb::Harem[inView().uiBeautyId]; }
    bool isAtTop() const;
    CharId first() const;
    void ask();
    void updateData();
    void visit(CharId card); // a beauty's card
    void updateBeauty(Widget& page, const Concubine& beauty);
    void arrive();
    void updateBeautyInfo();
    void showBanquets();
    void showFavour();
    void presentRewards();
    bool touchBeauty(const Touch& touch);
    void showControls(bool on);
    void reportPrizes();
    void openRewards();

    // ---- haremActions ---------------------------------------------------------------------------------------------
    struct Standing {
        CharId card{}, beauty{};
        int haremLv = 0;
        std::int64_t favour = 0; // all that she has been given
    };
    Standing standingOf(CharId card) const;
    void sendGift();
    void give(const ItemRow& gift);
    void showCourting();
    void courtFavour();
    void feast();
    void closeCurtains();
    Standing favourCame(const Standing& before); // how she stands now; the player may look at another by then
    void showRise(const LeaderRise& rise);

    const HaremVisit visit_;
    Widget& layout_;
    std::vector<Concubine> roster_;
    EndlessPager pager_;
    CharId greeted_{}; // who has spoken last
    CharId given_{};   // the last present
    bool controlsShow_ = true;
    double volume_ = 1;
};
