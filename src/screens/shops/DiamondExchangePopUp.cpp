/*
 * Sells one kind of goods for diamonds, one request at a time, singly or in a run of five. After
 * start has checked the purse and the daily limit, request sends; exchanged then records the
 * answer, refreshes the page and, within a run, lets goOn send the next. The buttons stay disabled
 * until the run ends or is refused. Member pointers in goods_ choose the player's count and the
 * VIP limit to read.
 */
#include "screens/shops/DiamondExchangePopUp.h"

#include "core/Layers.h"
#include "core/events/player.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/ui/Layout.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/mall.h"
#include "model/params/dialogs.h"
#include "widgets/effects.h"

DiamondExchangePopUp::DiamondExchangePopUp(const Goods& goods) : Screen(goods.layout), goods_(goods) {
    button("btn_close", [this] { popOut(); });
    button("btn_once", [this] { start(0); });
    button("btn_five", [this] { start(1); });
    on<NewDay>([this](const NewDay&) { refresh(); });
    refresh();
}

const ExchangeXRow* DiamondExchangePopUp::priceOf(int exchange) const {
    return getDiamondWithTimes(exchange, goods_.prices);
}

// An exchange without a price row counts as 0, so it adds nothing to the sum for five.
int DiamondExchangePopUp::cost(int exchange) const {
    const ExchangeXRow* price = priceOf(exchange);
    return price ? price->ConsumeDiamond : 0;
}

int DiamondExchangePopUp::left() const { return getVipPrivileges().*goods_.limit - player().*goods_.today; }

void DiamondExchangePopUp::refresh() {
    // The field counts exchanges already made: after 3, the price shown is that of the 4th, and
    // the sum for five covers the 4th to the 8th.
    const int next = player().*goods_.today + 1;
    const ExchangeXRow* price = priceOf(next);
    for (const char* name : {"lbl_price", "lbl_price1"}) says(name, "%d", cost(next));
    says("lbl_amount", "%d", price ? amountOf(*price) : 0);
    says("lbl_left", "%d/%d", left(), getVipPrivileges().*goods_.limit);
    int five = 0;
    for (int i = 0; i < runLength; ++i) five += cost(next + i);
    get<Widget>("pl_five").setVisible(left() >= runLength);
    get<Panel>("pl_ways").lineUpAgain();
    says("lbl_five", "%d", five);
}

void DiamondExchangePopUp::start(int run) {
    // Only the next exchange is compared with the purse, even for a run; a later refusal ends the
    // run through the failure handler in request.
    if (cost(player().*goods_.today + 1) > player().m_uiMoney) {
        pages::show("popNotEnoughLayout", Shortage{}, Layers::page);
        return close();
    }
    if (left() <= 0) return say("今天的兑换次数用完啦~");
    run_ = run;
    setRunning(true);
    // If nothing was sent, no answer would come to enable the buttons again.
    if (!request()) setRunning(false);
}

void DiamondExchangePopUp::setRunning(bool on) {
    for (const char* name : {"btn_once", "btn_five"}) get<Widget>(name).setEnabled(!on);
}

bool DiamondExchangePopUp::request() {
    return send(
        DiamondExchange{goods_.uiExType}, [this](const DiamondExchange::Answer& answer) { exchanged(answer); },
        [this](int result) {
            setRunning(false);
            lr.tellRefusal(result);
        });
}

void DiamondExchangePopUp::goOn() { // as soon as nothing else is asked for
    after(0.5, [this] {
        // A failed attempt leaves run_ alone and tries again half a second later, so the run loses
        // no step.
        if (!request()) goOn();
    });
}

void DiamondExchangePopUp::exchanged(const DiamondExchange::Answer& answer) {
    record(answer);
    refresh();
    // A run starts with run_ at 1; the first answer makes it 2 and the fifth makes it 6, which
    // ends it. A single exchange keeps 0, because the left side of the condition stops the
    // increment.
    if (run_ != 0 && ++run_ <= runLength)
        goOn();
    else
        setRunning(false);
}

void DiamondExchangePopUp::record(const DiamondExchange::Answer& answer) {
    ListView& list = get<ListView>("lvw_record");
    get<Widget>("lbl_empty").setVisible(false);
    Widget& entry = list.append(buildLayout("res/gui/daochu/caikuangtishi.json"));
    entry.says("lbl_paid", "%d", answer.uiPayMoney.value_or(0));
    entry.says("lbl_verb", "%s1次", std::string(goods_.verb));
    entry.get<Image>("img_kind").setPicture(goods_.icon);
    entry.says("lbl_gained", "+%d", answer.uiExParam.value_or(0));
    entry.get<Text>("lbl_crit").setVisible(answer.uiCrit > 1);
    entry.says("lbl_crit", "X%d", answer.uiCrit);
    list.jumpToPercent(100);
    if (answer.uiCrit > 1) celebrate();
}

void DiamondExchangePopUp::celebrate() {
    Widget& board = get<Widget>("pl_effect");
    board.removeChildren();
    addEffect(board, "res/animation/ue043/ue043.ExportJson", 2);
    if (!goods_.burst.empty()) addEffect(board, goods_.burst);
    Widget& word = get<Widget>("img_crit");
    // Hits in a run may follow each other within the 0.9 seconds that the word takes, so the old
    // action is stopped before scale and visibility are set anew.
    word.stopActions();
    word.setScale(6);
    word.run(sequence({show(), scaleTo(0.2, 2), delay(0.7), hide()}));
}
