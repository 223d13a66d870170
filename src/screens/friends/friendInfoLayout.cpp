/*
 * Shows another player from the data handed over at opening, and sends flowers, letters and
 * farewells to that player's id. The buttons for flowers and farewells send a request, and the
 * handlers set up in the constructor react once the answer is there. How many flowers are left
 * isn't kept in the page: showFlowers() reads it from OtherPlayerInfoData at opening and after
 * each gift, and works out both prices from it.
 */
#include "core/Layers.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/store/Store.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/social.h"
#include "model/params/mail.h"
#include "tables/ExchangeX.h"
#include "tables/VipExp.h"
#include "widgets/Screen.h"
#include "widgets/ask.h"
#include "widgets/effects.h"
#include "widgets/icons.h"

#include <algorithm>

// Another player: who they are and whom they lead. Flowers, letters and farewells go out from here.
class friendInfoLayout : public Screen {
public:
    using Param = PlayerDetails;

    explicit friendInfoLayout(const Param& param) : Screen("res/gui/daochu/haoyouxinxi.json"), other_(param.info) {
        button("btn_close", [this] { popOut(); });
        button("btn_letter", [this] {
            pages::show("replyLayout", MessageTo{other_.m_uiCID, other_.m_acPlayerName}, Layers::dialog);
        });
        button("btn_delete", [this] { askToDelete(); }).setVisible(param.isFriend);
        button("btn_flower1", [this] { sendFlowers(1); });
        button("btn_flower5", [this] { sendFlowers(5); });
        onAnswer<UnfollowFriend>([this](const UnfollowFriend::Answer&) { close(); });
        onAnswer<Message>([](const Message::Answer&) { notice("sendMail"); });
        onAnswer<SendFriendFllower>([this](const SendFriendFllower::Answer&) { flowersSent(); });
        showPlayer();
        showFlowers();
        // The hint comes back at each opening until flowersSent() has stored false under this key.
        if (getPlayerLv() >= flowersFrom && store.flag(hintKey(), true))
            hint_ = &getPointAnime(get<Widget>("btn_flower1"), 1, "res/animation/ue044/ue044.ExportJson");
    }

private:
    void showPlayer() {
        says("lbl_name", other_.m_acPlayerName);
        says("lbl_level", "等级 %d", getRoleLvByExp(other_.m_uiEXP));
        says("lbl_id", "编号 %d", other_.m_uiCID);
        says("lbl_power", "战力 %d", other_.m_uiShenbing);
        says("lbl_tip", hardCoded("SendFrinedGiftsTips"));
        if (other_.m_uiLeaderID)
            get<Widget>("pl_leader").add(getBigCardNode(getCardForID(other_.m_uiLeaderID), 1, BigCard::bare));
        const std::vector<CardInfo>& cards = other_.m_kOnBattleCard;
        // Entry 0 is left out, as are empty camps and entries from campCount on. If campCount were
        // 6, a list of 8 cards would show entries 1 to 5 at most. An empty list gives an upper
        // bound of 0, so the loop doesn't run.
        for (std::size_t i = 1; i < std::min<std::size_t>(cards.size(), campCount); ++i)
            if (cards[i].m_uiCardId)
                get<Panel>("pl_cards").add(getMinCardNode(getCardForID(cards[i].m_uiCardId), cards[i].m_uiCardLv));
    }

    // ---- flowers: each one of the day costs more ------------------------------------------------------------------
    static int left() { return OtherPlayerInfoData ? OtherPlayerInfoData->SendGiftLeftTimes : 0; }
    static int limit() { return getVipPrivileges().SendFriendGiftCount; }

    static std::int64_t price(int count) {
        // limit() - left() is the number already given today, and the price is that of the next
        // ones. With a limit of 10 and 7 left, 3 have been given, so price(5) covers the fourth to
        // the eighth. Without OtherPlayerInfoData left() is 0, and the price starts after the full
        // limit.
        return priceOfNext(EChangeToType::CHANGERTO_FLOWER, limit() - left(), count);
    }

    void showFlowers() {
        says("lbl_left", "今日还可赠送 %d/%d", left(), limit());
        get<Button>("btn_flower1").setTitle("送1朵 " + std::to_string(price(1)) + "钻石");
        get<Button>("btn_flower5").setTitle("送5朵 " + std::to_string(price(5)) + "钻石");
    }

    void sendFlowers(int count) {
        // Stops here with a message, before a request is made.
        if (getCampLv(0) < flowersFrom) return say("50级以后才能送礼");
        lr.req(SendFriendFllower{other_.m_uiCID, count});
    }

    void flowersSent() {
        say("鲜花赠送成功");
        // The gift has used up part of the day's number, so the count and both prices have to be
        // written again.
        showFlowers();
        // Empty if no hint was put up at opening; the stored flag then stays as it is.
        if (!hint_) return;
        store.set(hintKey(), false);
        hint_->removeFromParent();
    }

    static std::string hintKey() { return playerKey("firstSendGift"); }

    void askToDelete() {
        // The handler takes along the id alone and not the page, so it doesn't matter whether the
        // page is still open when the player confirms.
        ask(hardCoded("DeleteFriend"), [id = other_.m_uiCID] { lr.req(UnfollowFriend{id}); });
    }

    // The message in sendFlowers() spells out 50 as well, so the two have to change together.
    static constexpr int flowersFrom = 50; // the level

    // The page's own copy, so it doesn't depend on how long the opener keeps its data.
    OtherPlayer other_;
    Weak<Node> hint_; // until the first flower has gone out
};

PAGE(friendInfoLayout)
