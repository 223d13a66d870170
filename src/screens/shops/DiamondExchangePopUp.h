#pragma once

#include "model/PlayerRecord.h"
#include "model/messages/cards.h"
#include "tables/CharId.h"
#include "tables/ExchangeX.h"
#include "tables/VipExp.h"
#include "tables/enums.h"
#include "widgets/Screen.h"

// Sells something for diamonds, a limited number of times a day and dearer each time: gold, or camp experience.
class DiamondExchangePopUp : public Screen {
public:
    struct Goods {
        std::string_view layout;
        int uiExType;
        int PlayerRecord::*today; // exchanges made today
        int VipExpRow::*limit;
        EChangeToType prices;
        std::string_view icon, verb;
        std::string_view burst = ""; // beside the other effects of a critical hit
    };
    explicit DiamondExchangePopUp(const Goods& goods);

private:
    static constexpr int runLength = 5;

    const ExchangeXRow* priceOf(int exchange) const;
    int cost(int exchange) const;
    int left() const;
    void refresh();
    void start(int run);
    void setRunning(bool on);
    bool request();
    void goOn();
    void exchanged(const DiamondExchange::Answer& answer);
    void record(const DiamondExchange::Answer& answer);
    void celebrate();

    Goods goods_;
    int run_ = 0; // which of five exchanges is under way; 0: a single one
};
