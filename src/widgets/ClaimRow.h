#pragma once

#include "engine/ui/Widget.h"
#include "model/rewards.h"

#include <functional>
#include <string>

// A reward and its condition: what it asks, how far the player is, what it brings, and the button that claims it.
//
//   Widget& row = list.append(getClaimRow({"充值100钻即可领取：", "60/100", rewardsOf(info), Claim::locked},
//                                         [this, id] { send<AcitvityNewGetMsg>({id}, ...); }));
//   setClaim(row, Claim::claimed); // once the server has agreed

enum class Claim { locked, ready, claimed };

struct ClaimRow {
    std::string text{}, progress{};
    Rewards rewards{};
    Claim claim = Claim::locked;
    bool isReached = false; // writes the progress in green, not in red
    std::string picture{};  // before the text
};

Ref<Widget> getClaimRow(const ClaimRow& look, std::function<void()> claim);
void setClaim(Widget& row, Claim claim);
