/*
 * Takes each row of a table of payments through the same four troubles: the page is left, the
 * server refuses, the link breaks, the answer is lost. SetUp enters the game, opens the row's page
 * and notes how often its message has been heard by then. pay() does the tapping, and at the end
 * differences() has to find the same player on both sides. A new way to pay needs a new row, and a
 * new name in leave() if it stays open over the main scene.
 */
#include "core/Layers.h"
#include "engine/ui/Scroll.h"
#include "model/draws.h"
#include "model/messages/social.h"
#include "model/params/activities.h"
#include "model/params/arena.h"
#include "model/params/bossFragments.h"
#include "model/params/shops.h"
#include "screens/main/uiNavi.h"
#include "server/roles.h"
#include "server/samePlayer.h"
#include "tests/support/GameTest.h"

// Every way to pay. The player taps twice and goes, or the link breaks under the answer: they have paid once, and own
// what the server has booked.

namespace {

using Kind = EOpenningActivityType;

void openCentre(Kind kind) { pages::show("ActivityLayout", ActivityTab{kind}, Layers::page); }

void openMall() {
    // The dialog opens only in the answer to dianjiangEnter, so it is not there yet when this
    // function returns. The frames in SetUp give it time.
    lr.req(dianjiangEnter{}, {}, [](int) { pages::show("popBuyLayout", MallPurchase{"A008"_id}, Layers::dialog); });
}

// The message is the name counted among what the server has heard. It may stand in several rows,
// one for each button that sends it.
struct Payment {
    const char *message, *button;
    std::function<void()> open;
    const char* then = nullptr; // a second button, of the dialog that the first one opens
};

const Payment payments[] = {
    {"CardLottery", "pl_card3", [] { pages::pushScene("dianjiangScene", CardDraw{"RK07"_id}); }},
    {"CardLottery", "btn_all", [] { pages::pushScene("dianjiangScene", CardDraw{}); }},
    {"EquipLottery", "pl_card3", [] { pages::pushScene("djShenBingScene"); }},
    {"EquipLottery", "btn_all", [] { pages::pushScene("djShenBingScene"); }},
    {"MallBuy", "btn_confirm", openMall},
    {"MallBuy", "btn_buy", [] { pages::show("popTiliBuzuLayout", {}, Layers::dialog); }},
    {"DiamondExchange", "btn_once", [] { pages::show("diamondToGold", {}, Layers::dialog); }},
    {"DiamondExchange", "btn_once", [] { pages::show("diamondToCampExp", {}, Layers::dialog); }},
    {"getOrderID", "btn_buy", [] { pages::push("recharge"); }},
    {"GetVipGift", "btn_claim", [] { pages::push("vipLayout"); }},
    {"BigWheelGet", "btn_one", [] { openCentre(Kind::ACTIVITY_TYPE_XINGYUNZHUANPAN); }},
    {"BigWheelGet", "btn_ten", [] { openCentre(Kind::ACTIVITY_TYPE_XINGYUNZHUANPAN); }},
    {"ShenMiShangDianEnter", "btn_renew", [] { openCentre(Kind::ACTIVITY_TYPE_SHENMISHANGDIAN); }},
    {"ShenMiShangDianBuy", "btn_buy", [] { openCentre(Kind::ACTIVITY_TYPE_SHENMISHANGDIAN); }, "btn_confirm"},
    {"QiFuActivityOn", "btn_pray1", [] { openCentre(Kind::ACTIVITY_TYPE_BLESS_TREE); }},
    {"QiFuActivityOn", "btn_pray10", [] { openCentre(Kind::ACTIVITY_TYPE_BLESS_TREE); }},
    {"FlashSaleLottery", "btn_buy", [] { pages::push("FlashSale"); }},
    {"DuanWuBuy", "btn_advance", [] { openCentre(Kind::ACTIVITY_TYPE_LONGZHOU); }},
    {"QianDaoGet", "btn_sign", [] { pages::show("YueQianLayout", {}, Layers::page); }},
    {"HaremPapapa", "btn_banquet", [] { pages::pushScene("haremScene"); }},
    {"HaremAddFavorRet", "btn_favour", [] { pages::pushScene("haremScene"); }},
    {"ArenaLottery", "btn_draw", [] { pages::push("areanLayout", ArenaTab{ArenaTab::lottery}); }},
    {"BossSuiFight", "btn_duowuci",
     [] {
         pages::show("BossQiangDuoLieBiaoLayout", FragmentDetails{"A003"_id, 1}, Layers::page);
     }},
    {"MiGongShaiZi", "btn_roll", [] { openCentre(Kind::ACTIVITY_TYPE_MIGONG); }},
};

// Found by googletest through the namespace of Payment, so it has to stay in the same one. Without
// it a failure would print the bytes of the row.
void PrintTo(const Payment& payment, std::ostream* out) { *out << payment.message << " by " << payment.button; }

class PaymentTest : public GameTest, public testing::WithParamInterface<Payment> {
protected:
    void SetUp() override {
        GameTest::SetUp();
        enterAs(veteranRole("子龙"));
        GetParam().open();
        frames(1.5);
        // Noted after the page has opened, because opening may already send the same message, as a
        // shop entered and renewed by one request does.
        before_ = asked();
    }
    std::ptrdiff_t asked() const { return std::ranges::count(server.heard(), GetParam().message); }

    // Taps the last button as often as told; where a dialog lies between, the first button is
    // tapped just once. So pay(2) with a dialog makes one tap on the page and two on the
    // confirmation. The places are worked out beforehand, and a repeated tap lands on the same
    // spot even if the button has gone.
    void pay(int taps) {
        const Vec2 first = director.running()->get<Widget>(GetParam().button).worldBox().centre();
        tapAt(first);
        Vec2 last = first;
        if (GetParam().then) {
            frames(0.5);
            last = director.running()->get<Widget>(GetParam().then).worldBox().centre();
            tapAt(last);
        }
        for (int i = 1; i < taps; ++i) {
            // A page that took any message for its answer would unlock the button here, and the
            // next tap would pay a second time.
            server.push<ChatPush>({}); // is no answer
            frame();
            tapAt(last);
        }
        frames(0.3);
    }
    void payTwice() {
        pay(2);
        // Leaves only this function when it fails; the test itself goes on.
        ASSERT_EQ(asked(), before_ + 1);
    }
    // A page with its own scene goes with that scene. Over the main scene the layouts are cleared,
    // and dialogs that may still be open are removed by name.
    static void leave() {
        if (!game.isIn({"mainScene"})) return game.popScene();
        uiNavi.clearLayout();
        for (const char* dialog : {"popBuyLayout", "popTiliBuzuLayout", "diamondToGold", "diamondToCampExp",
                                   "ActivityLayout", "SelectBuyNumLayout", "BossQiangDuoLieBiaoLayout"})
            if (Node* open = director.running()->findNode(dialog)) open->removeFromParent();
    }

    std::ptrdiff_t before_ = 0;
};

TEST_P(PaymentTest, IsBookedThoughThePageHasGone) {
    // The answer takes longer than the taps do, so the page is gone before it comes.
    server.delay(GetParam().message, 2);
    payTwice();
    leave();
    frames(5);
    EXPECT_EQ(differences(*account), "");
}

TEST_P(PaymentTest, IsMadeAfterARefusal) {
    server.refuse(GetParam().message, 1);
    pay(1);
    frames(3);
    server.refuse(GetParam().message, 0);
    pay(1);
    frames(5);
    // The refused request was heard too, hence two. The second can only be sent if the refusal has
    // freed the button.
    EXPECT_EQ(asked(), before_ + 2);
    EXPECT_EQ(differences(*account), "");
}

TEST_P(PaymentTest, IsBookedOnceThoughTheLinkBreaks) {
    server.drop(GetParam().message, 1);
    payTwice();
    server.closeLinks();
    // Time enough to connect again and settle the order. The requests are not counted here, since
    // the same order may be sent once more; what counts is that both sides agree.
    frames(20);
    EXPECT_EQ(differences(*account), "");
}

TEST_P(PaymentTest, IsBookedOnceThoughTheAnswerIsLost) {
    server.delay(GetParam().message, 2);
    payTwice();
    server.closeLinks();
    // The delay was there to let the link break before the answer came. What is asked after that
    // is answered at once.
    server.delay(GetParam().message, 0);
    frames(20);
    EXPECT_EQ(differences(*account), "");
}

INSTANTIATE_TEST_SUITE_P(All, PaymentTest, testing::ValuesIn(payments));

} // namespace
