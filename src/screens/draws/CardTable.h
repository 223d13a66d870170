#pragma once

#include "core/BaseScene.h"
#include "engine/scene/Action.h"
#include "model/reveals.h"
#include "widgets/CurrencyBar.h"

#include <functional>
#include <optional>
#include <vector>

// Where prizes lie face down and the player turns them over: heroes, or weapons. The server has chosen them all. The
// table turns the cards of an answer one after another and waits at each noble one until the player has seen it; the
// scenes say what a draw costs, and ask for it.
class CardTable : public BaseScene {
public:
    void onCleanup() override; // lets go of the art

protected:
    CardTable(std::string name, std::string_view layoutFile, ThirdCoin third = ThirdCoin::diamonds);

    Widget& layout() const { return layout_; }
    Widget& placeAt(int place) const { return *places_[std::size_t(place)].widget; } // from 0
    const Reward* prizeAt(int place) const;                                          // none while it lies face down
    std::vector<int> faceDown(int count) const;                                      // among the first

    void deal(std::string_view back, int first, int count); // from the deck, one after another
    void turnBack(int place, std::string_view back);        // face down again
    void gather(std::function<void()> then);                // all cards go
    void dress(int place, const Reward& prize);             // face up, without the show
    void turnOver(std::vector<int> places, Rewards prizes, std::function<void()> ended); // as many as both have

    Reveal::Slot slotOf(int place) const; // for lights and reveals

    // From the request until the first of its cards has shown.
    bool isAsking() const { return isAsking_; }
    void setAsking(bool on) { isAsking_ = on; }
    bool isTurning() const { return isTurning_; } // until the last has, and while they are dealt

private:
    virtual void tapped(int place) = 0;
    virtual Ref<Widget> faceOf(const Reward& prize, Size room) const = 0;
    virtual bool isNoble(const Reward& prize) const = 0;
    virtual void turned() {} // one more lies face up

    struct Place {
        Widget* widget;
        std::optional<Reward> prize{};
    };

    void lay(int place, std::string_view back);
    void turnNext();
    void shown(int place, const Reward& prize);
    void goOn();
    Widget& light(int place, std::string_view picture, Color color, double size);
    Ref<Action> omen(int place, const Reward& prize);
    Ref<Action> flip(int place, const Reward& prize);
    void burst(int place, const Reward& prize);

    Widget& layout_;
    std::vector<Place> places_;
    std::vector<std::string> art_; // of the heroes drawn, which is large; not of those in a camp
    bool isAsking_ = false, isTurning_ = false;

    // The cards of the answer that is being shown.
    std::vector<int> turning_;
    Rewards prizes_;
    std::size_t next_ = 0;
    std::function<void()> ended_;
};
