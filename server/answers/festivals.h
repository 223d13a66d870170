#pragma once

#include "model/messages/festivals.h"
#include "server/LocalServer.h"
#include "tables/Mall.h"

// What the festivals share. All of them are open, and every day's goal is reached.

enum FestivalRefusal { taken = 8433, noMore = 8435 };

constexpr int aWeek = 7 * 24 * 3600;

struct Festivals {
    Once<CharId> taken{};            // what comes once
    Ledger<CharId, int> exchanges{}; // by what was asked for
    FIELDS(taken, exchanges)
};

// The first of the goods of a festival.
const MallRow& goodsOf(EGoodsState state);
std::vector<ExchangeInfo> exchangesOf(Festivals& mine, EGoodsState state);
bool exchange(LocalServer::Account& account, const MallRow& goods); // gives goods for the things that they cost
