/*
 * Compares a price with what the player's record holds and, where that falls short, opens a way to
 * get more. canPay() reads the amount through owned() and turns to offerMore() on a shortage.
 * Nothing is deducted here.
 */
#include "widgets/canPay.h"

#include "core/DF/results.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/gates.h"
#include "model/params/dialogs.h"
#include "widgets/popIn.h"

#include <stdexcept>

namespace {

// A coin without a case throws, so canPay() must not be asked about one, whatever the price.
std::int64_t owned(Coin coin) {
    const PlayerRecord& all = player();
    switch (coin) {
    case Coin::gold: return all.m_uiGold;
    case Coin::diamond: return all.m_uiMoney;
    case Coin::campExp: return all.m_uiCampExp;
    case Coin::stamina: return all.m_uiStamina;
    case Coin::prestige: return all.m_uiArenaReputation;
    case Coin::friendship: return all.m_uiFriend;
    default: throw std::logic_error("the player's record holds no such coin");
    }
}

// Of the coins that owned() knows, friendship is the one that ends in the default.
void offerMore(Coin coin) {
    switch (coin) {
    case Coin::gold: return popUp("diamondToGold", {}, Layers::dialog);
    case Coin::diamond: return popUp("popNotEnoughLayout", Shortage{}, Layers::dialog);
    case Coin::campExp: return popUp("diamondToCampExp", {}, Layers::dialog);
    case Coin::stamina: return popUp("popTiliBuzuLayout", {}, Layers::dialog);
    case Coin::prestige: return notice("HARDMSG_0048");
    default: return notice("Error12");
    }
}

} // namespace

// Owning exactly the price is enough.
bool canPay(Coin coin, std::int64_t price) {
    if (owned(coin) >= price) return true;
    offerMore(coin);
    return false;
}

// The switch is asked first, so a closed recharge leaves the calling page as it is.
void openRecharge(const std::function<void()>& giveWay, const std::any& param) {
    if (!getModuleSwitch("RechargeEnter")) return;
    if (giveWay) giveWay();
    pages::push("recharge", param);
}

bool offerGoldAfter(int result) {
    if (result == DF::noGold) popUp("diamondToGold");
    return result == DF::noGold;
}
