/*
 * Shows the substitutes' places of a line-up and handles taps on them. refresh() draws each place
 * anew from the model, and nothing about a place is stored here. A tap on an open place goes to
 * the picker, one on a locked place through a question to buy(), whose answer leads back to
 * refresh().
 */
#include "widgets/SubstitutePlaces.h"

#include "model/inventory.h"
#include "model/messages/cards.h"
#include "widgets/ask.h"
#include "widgets/canPay.h"
#include "widgets/cells.h"
#include "widgets/icons.h"

#include <utility>

SubstitutePlaces::SubstitutePlaces(Screen& page, Panel& piece, Options options)
    : page_(page), piece_(piece), options_(std::move(options)) {
    // Places count from 1, as do the widgets "pl_place1" and onwards. The actions keep this
    // object's address.
    for (int place = 1; place <= DF::CAMP_TIBU_NUM; ++place)
        Screen::bind(widget(place), [this, place] { tapped(place); });
    growCells(piece, 18);
    refresh();
}

void SubstitutePlaces::refresh() {
    for (int place = 1; place <= DF::CAMP_TIBU_NUM; ++place) show(place);
}

Widget& SubstitutePlaces::widget(int place) const { return piece_.get<Widget>("pl_place" + std::to_string(place)); }

void SubstitutePlaces::show(int place) {
    Widget& here = widget(place);
    const bool isOpen = isOpenForSubstitute(place, options_.whose);
    here.get<Widget>("pl_lock").setVisible(!isOpen);
    here.says("lbl_lock", "%d级", substitutePlace(place, options_.whose).lv);
    Widget& holder = here.get<Widget>("pl_card");
    holder.removeChildren();
    const CardInfo* card = getBagInfo(options_.slotOf(place));
    // The plus invites a choice, so it shows only on a place that is open and empty. A card is
    // drawn whether or not the place is open.
    here.get<Widget>("img_add").setVisible(isOpen && !card);
    if (card)
        holder.add(
            getMinCardNode(getCardForID(card->m_uiCardId), card->m_uiCardLv, {.showsName = true, .shines = false}));
}

void SubstitutePlaces::tapped(int place) {
    if (isOpenForSubstitute(place, options_.whose)) {
        // Without a picker a tap on an open place does nothing, yet locked places can still be
        // bought.
        if (options_.pick) options_.pick(place);
        return;
    }
    const SubstitutePlace offer = substitutePlace(place, options_.whose);
    // The page may be gone by the time the player agrees. The weak reference is checked before
    // this object is used, so it has to live as long as its page.
    ask(
        format("该替补位%d级开放，是否花费%d钻石提前开启？", {offer.lv, offer.cost}),
        [this, page = Weak<Screen>(&page_), place] {
            if (page) buy(place);
        },
        {}, "BarrackReplace");
}

// The answer's handler marks the place, for this line-up and all others.
void SubstitutePlaces::buy(int place) {
    if (canPay(Coin::diamond, substitutePlace(place, options_.whose).cost))
        page_.send<BuyUnLock>(
            {.uiOpenParam = place - 1}, [this](const BuyUnLock::Answer&) { refresh(); }, silently);
}
