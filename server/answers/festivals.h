#pragma once

#include "core/DF/mail.h"
#include "model/messages/festivals.h"
#include "server/calendar.h"
#include "tables/Mall.h"
#include "tables/Panicbuy.h"

// What the festivals share. Each has its day (calendar.h): then it gives out what it has.

enum FestivalRefusal { taken = 8433, notYet = 8434, noMore = 8435, over = 8437 };

struct Festivals {
    Once<CharId> taken{};            // what comes once
    Ledger<CharId, int> exchanges{}; // by what was asked for
    FIELDS(taken, exchanges)
};

// Those of the activity centre last a week; on Monday they begin anew.
struct FestivalWeek {
    Festivals festivals{};
    int metres = 0;                // rowed in the dragon boat
    std::int64_t freeStrokeAt = 0; // in seconds of the clock
    FIELDS(festivals, metres, freeStrokeAt)
};
FestivalWeek& festivalWeek(LocalServer::Account& account);

// When a festival is over, by letter: what the player's place brings.
std::vector<Attachment> attachmentsOf(const Rewards& rewards);
void payRank(LocalServer& server, LocalServer::Account& account, const std::vector<RankReward>& bands, int rank,
             DF::MAILTYPE kind, const std::string& text);
// And at the end of any day or round what was reached in it and not fetched.
void sendUnfetched(LocalServer& server, LocalServer::Account& account, const std::string& event,
                   const Rewards& rewards);

void demandDayOf(GameEvent festival); // whoever is late is refused

// The first of the goods of a festival.
const MallRow& goodsOf(EGoodsState state);
std::vector<ExchangeInfo> exchangesOf(Festivals& mine, EGoodsState state);
// Gives goods for the things that they cost, as often as the player's VIP rank allows. The caller counts.
bool exchange(LocalServer::Account& account, Festivals& mine, const MallRow& goods);

const PanicbuyRow& prizeFrom(int pool); // by the weights of its rows
