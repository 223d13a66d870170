/*
 * Lets the player pick a count by steps or by typing. Both ways go through choose, which clamps
 * the number to the offer and lets show redraw the number, cost and buttons from count_.
 */
#include "screens/shops/CountDialog.h"

#include <algorithm>
#include <charconv>

CountDialog::CountDialog(Offer offer)
    : Screen("res/gui/daochu/daoju_tishi02.json"), offer_(std::move(offer)), count_(offer_.step) {
    says("lbl_name", offer_.name);
    says("lbl_owned", "已拥有 %d", offer_.owned);
    get<Image>("img_coin").setPicture(offer_.coin);
    button("btn_close", [this] { close(); });
    for (const auto& [name, steps] :
         {std::pair{"btn_less10", -10}, {"btn_less", -1}, {"btn_more", 1}, {"btn_more10", 10}})
        button(name, [this, steps] { choose(count_ + steps * offer_.step); });
    EditBox& number = get<EditBox>("edit_count");
    number.setTouchable(offer_.isTyped);
    number.onChange([this](const std::string& text) { typed(text); });
    show();
}

void CountDialog::choose(int count) {
    // The lower bound is applied last and wins a conflict: least 1 and most 0 give 1.
    count_ = std::max(std::min(count, offer_.most), offer_.least);
    show();
}

void CountDialog::typed(const std::string& text) {
    int count = 0;
    const std::errc error = std::from_chars(text.data(), text.data() + text.size(), count).ec;
    // Text that does not start with a number leaves count at 0, which choose lifts to at least
    // least. A number too large for int also leaves it at 0, so that case is turned into most
    // instead.
    choose(error == std::errc::result_out_of_range ? offer_.most : count);
    if (text.empty()) get<EditBox>("edit_count").setText(""); // another number may follow
}

void CountDialog::show() {
    get<EditBox>("edit_count").setText(std::to_string(count_));
    says("lbl_cost", "%d", cost());
    for (const char* less : {"btn_less10", "btn_less"}) get<Widget>(less).setEnabled(count_ > offer_.least);
    for (const char* more : {"btn_more", "btn_more10"}) get<Widget>(more).setEnabled(count_ != offer_.most);
}
